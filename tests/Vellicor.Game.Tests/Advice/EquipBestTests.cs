using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>"Auto Equip" makes a hero stronger, or offers nothing. If a test doesn't say otherwise, the hero is the whole party, and all items have grade S.</summary>
public class EquipBestTests
{
    const int RandomRounds = 100;

    static InventoryManager Bag => InventoryManager.Instance;
    static Hero Hero => DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!;
    static bool IsAnythingOffered => Advisor.Instance.GetBetterGear(Hero).Count > 0;

    /// <summary>An item with a higher attack rate counts as much as one that brings the same attack as a fixed amount.</summary>
    [Theory]
    //          worn                   found                  better
    [InlineData(Sword, 80,             Excalibur, 80,         true)]
    [InlineData(Excalibur, 80,         Sword, 80,             false)]
    [InlineData(PlateArmor, 50,        DungeonPlateArmor, 50, true)]
    [InlineData(DungeonPlateArmor, 50, PlateArmor, 50,        false)]
    public void Only_what_makes_a_hero_stronger_is_offered_and_kept(eItemID wornID, int wornLevel, eItemID foundID, int foundLevel, bool isBetter)
    {
        using Headless play = StartWithOneHero();
        ItemInfo wornItem = AddToBag(wornID, wornLevel);
        Hero.EquipFromBag(wornItem, Hero.GetEquipmentSlotType(wornItem));
        ItemInfo foundItem = AddToBag(foundID, foundLevel);
        Assert.Equal(isBetter, foundItem.GetItemBattlePower() > wornItem.GetItemBattlePower());
        Assert.Equal(isBetter, IsAnythingOffered);
        Assert.Equal(isBetter, !Advisor.Instance.IsSpare(foundItem));
    }

    /// <summary>Nearly each find is a little better than something that a hero wears. Marks for all of them would call the player all the time.</summary>
    [Theory]
    [InlineData(51, false)]
    [InlineData(80, true)]
    public void Only_what_makes_a_hero_clearly_stronger_is_marked(int foundLevel, bool isMarked)
    {
        using Headless play = StartWithOneHero();
        Hero.EquipFromBag(AddToBag(Sword, 50), eEquipSlotType.Weapon);
        AddToBag(Sword, foundLevel);
        Assert.True(IsAnythingOffered);
        Assert.Equal((isMarked, isMarked), (Advisor.Instance.ShouldEquipBetterGear(Hero), Hero.IsGearDue));
    }

    /// <summary>The enchantment of the worn sword raises its attack by 30 %. Battle power doesn't show that.</summary>
    [Theory]
    [InlineData(52, eItemAbility.None, false)]
    [InlineData(52, eItemAbility.Splash3, true)]
    [InlineData(70, eItemAbility.None, true)]
    public void An_enchanted_weapon_makes_room_only_for_a_much_better_one(int foundLevel, eItemAbility foundEnchantment, bool isBetter)
    {
        using Headless play = StartWithOneHero();
        ItemInfo wornSword = AddToBag(Sword, 50);
        wornSword.itemAbility = eItemAbility.Splash3;
        Hero.EquipFromBag(wornSword, eEquipSlotType.Weapon);
        AddToBag(Sword, foundLevel).itemAbility = foundEnchantment;
        Assert.Equal(isBetter, IsAnythingOffered);
    }

    /// <summary>The enchanted sword has less battle power than the other one, so that comparing this would choose the wrong one for good.</summary>
    [Fact]
    public void Of_two_better_weapons_the_one_that_hits_harder_is_offered()
    {
        using Headless play = StartWithOneHero();
        Hero.EquipFromBag(AddToBag(Sword, 50), eEquipSlotType.Weapon);
        ItemInfo enchantedSword = AddToBag(Sword, 52);
        enchantedSword.itemAbility = eItemAbility.Splash3;
        AddToBag(Sword, 53);
        Assert.Contains(Advisor.Instance.GetBetterGear(Hero), proposal => proposal.item == enchantedSword);
    }

    /// <summary>The ring in the second slot has the higher battle power, but only because of rates that don't count as strength.</summary>
    [Fact]
    public void A_better_ring_takes_the_place_of_the_one_that_brings_less()
    {
        using Headless play = StartWithOneHero();
        Hero.EquipFromBag(AddToBag(RingTanker, 0), eEquipSlotType.Ring1);
        Hero.EquipFromBag(AddToBag(RingDealer, 3), eEquipSlotType.Ring2);
        AddToBag(RingDealer, 60);
        Assert.Equal(eEquipSlotType.Ring2, Assert.Single(Advisor.Instance.GetBetterGear(Hero)).slot);
    }

    /// <summary>Each round fills the bag with random gear. The other hero of the party would make more of it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(20)]
    public void All_that_is_offered_makes_the_hero_stronger_and_leaves_nothing_better_in_the_bag(int mainServer)
    {
        using Headless play = StartBesideStrongerHero(mainServer);
        Gifts.FillRuneSlots(ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality == S)!);
        for (int i = 0; i < RandomRounds; i++)
        {
            SetRandomGear(play.World.Random);
            long strengthBefore = GetStrength();

            int pieces = EquipAutomatically();

            Assert.True(pieces == 0 || GetStrength() > strengthBefore, $"{strengthBefore} -> {GetStrength()}");
            Assert.False(IsAnythingOffered);
            float expectedStrength = new Outfit(Hero, CombatStats.GetStats).Strength;
            Assert.InRange(expectedStrength / GetStrength(), 0.99f, 1.01f);
        }
    }

    /// <summary>Each round fills the bag with random gear. The other hero of the party would make more of it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Who_takes_everything_off_is_as_strong_again_after_one_touch(ulong seed)
    {
        using Headless play = StartBesideStrongerHero(seed: seed);
        for (int i = 0; i < RandomRounds; i++)
        {
            SetRandomGear(play.World.Random);
            EquipAutomatically();
            long strengthBefore = GetStrength();

            foreach (ItemInfo piece in Hero.GetWornItems().OfType<ItemInfo>().ToList())
                Assert.True(Hero.UnequipIntoBag(piece));
            EquipAutomatically();

            Assert.InRange(GetStrength(), strengthBefore, long.MaxValue);
        }
    }

    /// <summary>Puts on all that is offered, and returns the number of pieces.</summary>
    static int EquipAutomatically()
    {
        List<SelectItemInfo> proposals = Advisor.Instance.GetBetterGear(Hero);
        proposals.ForEach(proposal => Hero.EquipFromBag(proposal.item, proposal.slot));
        return proposals.Count;
    }

    /// <summary>
    /// Gives the hero a random level and a set of gear of all grades, and leaves at least ten other pieces in the bag. Much of it is nearly equal, and items from
    /// raids and jewels in sockets are among it.
    /// </summary>
    static void SetRandomGear(RandomSource random)
    {
        const int pieces = 25, wornPieces = 15;
        Bag.GetItems().Clear();
        Array.Clear(Hero.GetWornItems());
        Hero.level = random.Range(1, 5000);
        int minReinforceLevel = random.Range(0, 75);
        ItemInfo[] kinds = [.. ItemData.Instance.itemList.Where(Hero.CanWear)];
        for (int i = 0; i < pieces; i++)
        {
            ItemInfo kind = kinds[random.Range(0, kinds.Length)];
            int additionalLevels = random.Range(0, 6);
            ItemInfo item = AddToBag(kind.itemID, kind.itemQuality == S ? minReinforceLevel + additionalLevels : additionalLevels, kind.itemQuality);
            if (item.IsRaidItem())
                ItemData.Instance.RerollRaidValues(item);
            if (random.Range(0, 3) == 0)
                item.SetSocketItem(ItemData.Instance.GetRandomJewel(S)!);
            if (i < wornPieces)
                Hero.EquipFromBag(item, Hero.GetEquipmentSlotType(item));
        }
    }

    static Headless StartBesideStrongerHero(int mainServer = 20, ulong seed = 5)
    {
        Headless play = Headless.NewPlayer(seed, mainServer);
        Hero strongerHero = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
        strongerHero.grade = 5;
        GearSetup.SetParty(Hero, strongerHero);
        return play;
    }

    static Headless StartWithOneHero(int mainServer = 20)
    {
        Headless play = Headless.NewPlayer(seed: 5, mainServer);
        GearSetup.SetParty(Hero);
        return play;
    }

    static ItemInfo AddToBag(eItemID id, int reinforceLevel, eItemQuality grade = S)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, grade)!;
        item.reinforceLevel = reinforceLevel;
        Assert.True(Bag.AddNewItem(item));
        return item;
    }

    static long GetStrength() => Strength.GetStrength([Hero], eUserInfoType.Normal);
}
