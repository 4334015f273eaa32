using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The ways to better items, through their windows.</summary>
public sealed class CraftingTests : IDisposable
{
    readonly ShellPlay play = new();

    static InventoryManager bag => InventoryManager.Instance;
    static long Gold => DataManager.Instance.GetAssetAmount(eAssetType.Gold);

    public void Dispose() => play.Dispose();

    static ItemInfo Add(eItemID id, eItemQuality quality, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.SetItemCount(count);
        Assert.True(bag.AddNewItem(item));
        return item;
    }

    T Open<T>(eMessageBoxType kind, ItemInfo? item) where T : class
    {
        ShellPlay.Windows.Show(play, kind, item);
        return ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();
    }

    static void Fill()
    {
        while (!bag.IsFullInventory())
            Add(RingMage, S);
    }

    [Fact]
    public void The_shop_sells_packs_only_while_all_of_them_find_room()
    {
        play.Give(eAssetType.Gold, 100_000 - Gold);
        Open<ItemShop>(Kind.ItemShop, null);
        ItemShopItem essence = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ItemShopItem>().First();
        essence.OnClick_Purchase();
        Assert.Equal((20, 99_800), (bag.GetItemCount(ItemData.Instance.GetItem(Essence, C)), Gold));
        Fill();
        int room = bag.GetItemDataList()[0].GetMaxStackCount() / 20;
        for (int i = 0; i < room + 5; i++)
            essence.OnClick_Purchase();
        Assert.Equal(100_000 - 10 * bag.GetItemCount(ItemData.Instance.GetItem(Essence, C)), Gold);
        Assert.Empty(DataManager.Instance.userData.mailData.mailList);
    }

    /// <summary>What is locked stays.</summary>
    [Theory]
    [InlineData(25, 100, 2, 90, 5)]
    [InlineData(9, 100, 0, 100, 9)]
    [InlineData(25, 9, 0, 9, 25)]      // the gold is short for both
    public void All_of_a_material_is_converted_at_once(int essences, long gold, int made, long goldLeft, int left)
    {
        play.Give(eAssetType.Gold, gold - Gold);
        ItemInfo essence = Add(Essence, C, essences);
        Add(Essence, C, 500).itemLock = true;
        Open<ItemConvert>(Kind.ItemConvert, essence);
        ConvertItem row = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ConvertItem>().First();
        play.Touch(row.Object.GetComponentsInChildren<PriceButton>().Last().Object);
        Assert.Equal((made, goldLeft, left),
            (bag.GetItemCount(ItemData.Instance.GetItem(Essence, B)), Gold, bag.GetItemCount(ItemData.Instance.GetItem(Essence, C)) - 500));
    }

    /// <summary>Ten pieces make room for one only when they are the last of their stack.</summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(19, 0)]
    [InlineData(20, 2)]
    public void A_full_bag_takes_what_comes_in_the_place_of_its_materials(int essences, int made)
    {
        play.Give(eAssetType.Gold, 1000);
        ItemInfo essence = Add(Essence, C, essences);
        Fill();
        Open<ItemConvert>(Kind.ItemConvert, essence);
        play.Touch(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ConvertItem>().First().Object.GetComponentsInChildren<PriceButton>().Last().Object);
        Assert.Equal((made, 0), (bag.GetItemCount(ItemData.Instance.GetItem(Essence, B)), DataManager.Instance.userData.mailData.mailList.Count));
    }

    /// <summary>Some languages have the word for a grade before its letter.</summary>
    [Theory]
    [InlineData(eSupportLanguage.English, "C ▶ B Grade")]
    [InlineData(eSupportLanguage.German,  "Rang C ▶ B")]
    public void The_arrow_stands_between_the_letters_of_the_grades(eSupportLanguage language, string tab)
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));
        Open<ItemConvert>(Kind.ItemConvert, null);
        Assert.Contains(tab, ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    /// <summary>Stones and grade change together, and the item stays itself.</summary>
    [Fact]
    public void A_promoted_item_keeps_what_it_carries()
    {
        ItemInfo staff = Add(Staff, C);
        (staff.reinforceLevel, staff.itemLock, staff.failedCount) = (5, true, 2);
        staff.DoMakeSocket();
        staff.SetSocketItem(Add(LegendJewel0, S));
        Assert.False(Upgrading.TryPromote(staff));
        Assert.Equal((C, 5), (staff.itemQuality, staff.reinforceLevel));
        Add(PromotionStone, C, 4);
        Assert.True(Upgrading.TryPromote(staff));
        Assert.Equal((B, 0, true, 0, true), (staff.itemQuality, staff.reinforceLevel, staff.itemLock, staff.failedCount, staff.HasSocketItem()));
        Assert.Equal(0, bag.GetItemCount(PromotionStone));
        Assert.False(Upgrading.TryPromote(staff));    // it has to be reinforced again first
    }

    /// <summary>The next grade of a rune is another item, with stats of its own.</summary>
    [Fact]
    public void A_promoted_rune_gives_what_was_promised()
    {
        ItemInfo rune = Add(RareRune1, B);
        while (Upgrading.GetUpgradedItem(rune) is { } promised)
        {
            Assert.True(Lines(promised).Length > Lines(rune).Length);
            rune.reinforceLevel = rune.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);
            Add(PromotionStone, rune.itemQuality, 100);
            Assert.True(Upgrading.TryPromote(rune));
            Assert.Equal(Lines(promised), Lines(rune));
        }
        Assert.Equal(S, rune.itemQuality);

        static ItemStatLine[] Lines(ItemInfo item) => [.. ItemStatLine.Of(item)];
    }

    /// <summary>The piece was locked after it had been chosen.</summary>
    [Theory]
    [InlineData(false, B, 0)]
    [InlineData(true, C, 1)]
    public void Synthesis_uses_up_the_chosen_piece(bool isLocked, eItemQuality quality, int pieces)
    {
        ItemInfo staff = Add(Staff, C), bow = Add(Bow, C);
        staff.reinforceLevel = bow.reinforceLevel = 5;
        Add(SynthesisMaterial, C);
        bow.itemLock = isLocked;
        Assert.Equal(!isLocked, Upgrading.TrySynthesize(staff, bow));
        Assert.Equal((quality, pieces, pieces), (staff.itemQuality, bag.GetItemCount(Bow), bag.GetItemCount(SynthesisMaterial)));
    }

    /// <summary>Only the magic cube makes better jewels.</summary>
    [Theory]
    [InlineData("승급")]
    [InlineData("합성")]
    public void A_jewel_has_no_next_grade(string caption)
    {
        ItemInfo jewel = ItemData.Instance.GetRandomJewel(A)!;
        jewel.reinforceLevel = 5;
        Assert.True(bag.AddNewItem(jewel));
        Add(PromotionStone, A, 12);
        InventoryUI.Instance.ShowItemInfo(jewel);
        play.Step(0.5f);
        play.Touch(DetailItemInfo.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == caption).Object);
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        Assert.False(Upgrading.TryPromote(jewel));
        Assert.Equal(A, jewel.itemQuality);
    }

    [Theory]
    [InlineData(Kind.ItemPromotion, "승급", Kind.NotEnoughItemConfirm)]
    [InlineData(Kind.ItemSynthesis, "합성", Kind.SynthesisItemSelect)]
    public void The_dim_button_of_an_upgrade_leads_to_what_is_missing(eMessageBoxType upgrade, string caption, eMessageBoxType answer)
    {
        ItemInfo staff = Add(Staff, C);
        staff.reinforceLevel = 5;
        ShellPlay.Windows.Show(play, upgrade, staff);
        play.Step(0.5f);
        play.Touch(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == caption).Object);
        Assert.Equal(answer, ShellPlay.Windows.GetCurrentMessageBoxType());
    }

    [Fact]
    public void A_scroll_enchants_a_weapon_once_the_player_agrees()
    {
        ItemInfo sword = Add(Sword, S);
        Add(MagicScrollSplash, ItemData.Instance.GetItem(MagicScrollSplash)!.itemQuality, 2);
        InventoryUI.Instance.ShowItemInfo(sword);
        play.Step(0.5f);
        DetailItemInfo.Instance.OnClick_Enchant();
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        Assert.False(sword.HasAbilityItem());
        ShellPlay.Windows.OnClick_Confirm();
        Assert.Equal((eItemAbility.Splash, 1), (sword.itemAbility, bag.GetItemCount(MagicScrollSplash)));
    }

    /// <summary>A no is only about this one scroll.</summary>
    [Fact]
    public void After_a_no_another_scroll_can_be_chosen()
    {
        InventoryUI.Instance.ShowItemInfo(Add(Sword, S));
        foreach (eItemID scroll in (eItemID[])[MagicScrollSplash, MagicScrollSplash2])
            Add(scroll, S);
        play.Step(0.5f);
        DetailItemInfo.Instance.OnClick_Enchant();
        ListRow[] rows = [.. ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ListRow>()];
        foreach (var (row, answer) in rows.Zip<ListRow, Action>([ShellPlay.Windows.OnClick_Cancel, ShellPlay.Windows.OnClick_Confirm]))
        {
            Assert.Equal(Kind.SelectEnchantScroll, ShellPlay.Windows.GetCurrentMessageBoxType());
            row.Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
            answer();
        }
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        Assert.Equal((1, 0), (bag.GetItemCount(MagicScrollSplash), bag.GetItemCount(MagicScrollSplash2)));
    }

    /// <summary>The first one takes two thirds of a second, the others follow ever faster; the release adds none.</summary>
    [Fact]
    public void A_held_button_goes_on_converting()
    {
        play.Give(eAssetType.Gold, 1000);
        ItemInfo essence = Add(Essence, C, 9999);
        Open<ItemConvert>(Kind.ItemConvert, essence);
        play.Step(0.5f);
        play.World.Pointer.Press(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PriceButton>().First().Object.GetCanvasBounds().Centre);
        play.Step(0.5f);
        Assert.Equal(9999, essence.count);
        play.Step(0.3f);
        Assert.Equal(9989, essence.count);
        play.Step(2.2f);
        int left = essence.count;
        Assert.InRange(left, 9750, 9880);
        play.World.Pointer.Release();
        play.Step(1f);
        Assert.Equal(left, essence.count);
    }
}
