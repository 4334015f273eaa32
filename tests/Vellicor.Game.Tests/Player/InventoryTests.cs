using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public sealed class InventoryTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 2);

    static InventoryManager inventory => InventoryManager.Instance;
    static IReadOnlyList<MailInfoClass> mails => DataManager.Instance.userData.GetMailList();

    public void Dispose() => play.Dispose();

    static ItemInfo New(eItemID id, eItemQuality quality) => ItemData.Instance.GetItem(id, quality)!;

    static int[] Counts(eItemID id) => [.. inventory.GetItemDataList().Where(item => item.itemID == id).Select(item => item.count)];

    /// <summary>Leaves so many free places.</summary>
    static void FillUp(int free)
    {
        while (inventory.GetEmptySlotCount() > free)
            inventory.AddItem(New(Sword, C), 1);
    }

    [Fact]
    public void Stacks_fill_up_before_new_ones_begin()
    {
        int most = New(Essence, S).GetMaxStackCount();
        inventory.AddItem(New(Essence, S), most - 10);
        inventory.AddItem(New(Essence, S), most + 15);
        Assert.Equal([most, most, 5], Counts(Essence));
        inventory.AddItem(New(Essence, A), 1);
        Assert.Equal(2 * most + 5, inventory.GetItemCount(New(Essence, S)));
        inventory.ConsumeItem(New(Essence, S), 10);
        Assert.Equal([most, most - 5, 1], Counts(Essence));
    }

    [Fact]
    public void What_finds_no_room_goes_to_the_mail()
    {
        FillUp(free: 1);
        int most = New(Essence, S).GetMaxStackCount();
        inventory.AddItem(New(Essence, S), most + 7);
        Assert.Equal([most], Counts(Essence));
        AssetInfoClass sent = Assert.Single(Assert.Single(mails).assetList);
        Assert.Equal((Essence, S, 7), (sent.itemID, sent.itemQuility, sent.amount));
        Assert.Contains("우편함", Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text, StringComparison.Ordinal);    // nothing has to be tried again
        inventory.AddItem(New(Essence, S), 5);
        Assert.Equal(12, Assert.Single(mails).assetList.Single().amount);    // not a mail for every find

        ItemInfo socketed = New(Helmet, S);
        socketed.DoMakeSocket();
        inventory.AddItem(socketed, 1);
        Assert.Single(mails);    // a mail would lose the socket
        Assert.Single(Counts(Helmet));
    }

    const eItemID Helmet = PlateHat;

    /// <summary>Beside a stack with room for ten. What is let in needs no mail, and nothing is refused that would fit.</summary>
    /// <param name="free">Below none, a save holds more than there is room for.</param>
    /// <param name="leaving">Swords that make room first.</param>
    [Theory]
    [InlineData(-1, 0, true, 10)]
    [InlineData(-1, 1, false, 11)]
    [InlineData(-1, 2, true, 11)]
    [InlineData(0, 0, false, 6, 6)]
    [InlineData(1, 0, true, 5000, 5000)]
    [InlineData(1, 0, false, 5000, 5010)]
    public void Room_is_promised_for_what_fits(int free, int leaving, bool fits, params int[] coming)
    {
        inventory.AddItem(New(Essence, S), New(Essence, S).GetMaxStackCount() - 10);
        FillUp(free: 0);
        List<ItemInfo> items = inventory.GetItemDataList();
        if (free < 0)
            items.Add(New(Sword, C));
        else
            items.RemoveRange(1, free);
        Assert.Equal(fits, inventory.HasRoom(coming.Select(count => Reward.Item(Essence, S, count)), leaving));
        Assert.Equal(fits, inventory.HasRoom(New(Essence, S), coming.Sum(), leaving));
        items.RemoveRange(1, leaving);
        foreach (int count in coming)
            inventory.AddItem(New(Essence, S), count);
        Assert.Equal(fits, mails.Count == 0);
    }

    [Fact]
    public void A_reward_is_taken_as_far_as_there_is_room()
    {
        FillUp(free: 2);
        AssetInfoClass swords = Reward.Item(Sword, S, 5);
        swords.reinforce = 4;
        Assert.False(Util.AddItem(swords));
        Assert.Equal(3, swords.amount);
        Assert.Equal([4, 4], inventory.GetItemDataList().Where(item => item.itemQuality == S).Select(item => item.reinforceLevel));

        Assert.False(Util.AddItem(Reward.Item(FairyStone, S)));    // not in the catalogue
        Assert.False(Util.AddItem(Reward.Asset(eAssetType.Cash, 1)));
        Assert.True(Util.AddItem(Reward.Item(Flower1, C, 3)));
        Assert.Equal(3, StorageManager.Instance.GetItemCount(Flower1));
        Assert.Empty(mails);
    }

    /// <summary>What selling gives finds the place of what was sold.</summary>
    [Fact]
    public void Selling_works_in_a_full_inventory()
    {
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = eUnitPosition.None);    // nobody needs any of it
        ItemInfo locked = New(Bow, C), enchanted = New(Staff, C), excluded = New(ClothHat, C);
        locked.itemLock = true;
        enchanted.itemAbility = (eItemAbility)1;
        DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = ClothHat, itemQuality = C });
        foreach (ItemInfo kept in new[] { locked, enchanted, excluded, New(Bow, B), New(RingMage, B) })
            inventory.AddItem(kept, 1);
        FillUp(free: 0);
        int swords = Counts(Sword).Length;
        inventory.Dismantle(inventory.GetSellItemList());
        Assert.Empty(Counts(Sword));
        Assert.Equal(swords * 3, inventory.GetItemCount(New(Essence, C)));
        Assert.Equal(5, inventory.GetItemDataList().Count(item => item.equipmentable));
        Assert.Empty(mails);
    }

    /// <summary>Kind, quality and lock; each up and down.</summary>
    [Theory]
    [InlineData("1,0,1,0,0,0,", "2000B 3S 1C 42S")]
    [InlineData("0,1,1,0,0,0,", "42S 3S 1C 2000B")]
    [InlineData("1,0,0,1,0,0,", "3S 42S 2000B 1C")]
    [InlineData("0,1,0,1,0,0,", "1C 2000B 3S 42S")]
    [InlineData("1,0,0,0,0,1,", "1C 3S 42S 2000B")]
    [InlineData("1,0,0,0,0,0,", "42S 1C 2000B 3S")]    // no key: as it was
    public void The_player_chooses_the_order(string option, string expected)
    {
        foreach (ItemInfo item in new[] { New(Essence, S), New(Bow, C), New((eItemID)2000, B), New(Sword, S) })
        {
            item.itemLock = item.itemID == Bow;
            inventory.AddItem(item, 1);
        }
        play.World.Settings.SetText(Util.GetServerKey() + "ItemSortOption", option);
        inventory.Sort();
        Assert.Equal(expected, string.Join(' ', inventory.GetItemDataList().Select(item => $"{(int)item.itemID}{item.itemQuality}")));
    }

    [Fact]
    public void Better_gear_is_found_for_each_slot()
    {
        UserCharacterInfo knight = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = hero == knight ? eUnitPosition.B : eUnitPosition.None);
        Assert.False(Advisor.Instance.GetBetterGear(knight).Count > 0);
        foreach (var (id, quality) in new[] { (Bow, S), (Sword, B), (Sword, A), (RingTanker, B), (RingTanker, S), (RingTanker, A) })
            inventory.AddItem(New(id, quality), 1);
        Assert.True(Advisor.Instance.GetBetterGear(knight).Count > 0);
        Assert.Equal([(Sword, A, eEquipSlotType.Weapon), (RingTanker, S, eEquipSlotType.Ring1), (RingTanker, A, eEquipSlotType.Ring2)],
            Advisor.Instance.GetBetterGear(knight).Select(best => (best.item.itemID, best.item.itemQuality, best.toEquipSlotType)));

        ItemInfo worn = New(Sword, C);
        worn.itemLock = true;
        knight.EquipItem(worn);
        play.Step(play.World.FixedStepTime);
        Assert.DoesNotContain(Advisor.Instance.GetBetterGear(knight), best => best.item.IsWeapon());

        knight.EquipItem(New(RingTanker, A), eEquipSlotType.Ring1);
        knight.EquipItem(New(RingTanker, B), eEquipSlotType.Ring2);
        play.Step(play.World.FixedStepTime);
        SelectItemInfo ring = Assert.Single(Advisor.Instance.GetBetterGear(knight));
        Assert.Equal((S, eEquipSlotType.Ring2), (ring.item.itemQuality, ring.toEquipSlotType));
        Assert.Equal(eEquipSlotType.Ring2, knight.GetEquipmentSlotType(ring.item));
    }

    [Fact]
    public void Saved_items_beyond_the_room_are_kept()
    {
        UserInventoryData saved = DataManager.Instance.userData.userInventoryData;
        string sword = """{"i1":{"a":[3,0,0,1,0],"b":[]}}""", unknown = """{"i1":{"a":[37,0,0,1,0]}}""", used = """{"i1":{"a":[42,0,0,0,0]}}""";
        saved.SetData($"[{string.Join(',', Enumerable.Repeat(sword, 40))},{unknown},{used},null]");
        inventory.Init();
        Assert.Equal(40, inventory.GetItemCount());
        Assert.Equal(0, inventory.GetEmptySlotCount());
    }

    /// <summary>A rare potion stands for the common one of its effect.</summary>
    [Fact]
    public void Potions_are_offered_once_for_each_effect()
    {
        foreach (eItemID potion in new[] { PortionAttackStamina, RarePortionAttackStamina, PortionDefence })
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(potion), 1);
        List<ItemInfo> chosen = [];
        while (StorageManager.Instance.GetPotionItemList(chosen) is [var next, ..])
            chosen.Add(next);
        Assert.Equal([RarePortionAttackStamina, PortionDefence], chosen.Select(potion => potion.itemID));
    }
}
