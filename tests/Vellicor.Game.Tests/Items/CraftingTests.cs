using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The windows that sell and convert materials, and those that upgrade and enchant equipment.</summary>
public sealed class CraftingTests : ItemWindowPlay
{
    [Fact]
    public void The_shop_sells_packs_only_while_all_of_them_find_room()
    {
        const int packSize = 20, packPrice = 200;
        SetGold(100_000);
        ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemShop, null);
        ItemShopRow essenceOffer = FindOffer(Essence, C);
        essenceOffer.OnClick_Purchase();
        Assert.Equal("아이템을 구매했습니다.", ShownMessage);
        Assert.Equal(packSize, Count(Essence, C));
        Assert.Equal(100_000 - packPrice, Gold);

        FillBag(RingMage, S);
        int packsInStack = Bag.GetItems()[0].GetMaxStackCount() / packSize;
        for (int i = 0; i < packsInStack + 5; i++)
            essenceOffer.OnClick_Purchase();
        Assert.Equal(100_000 - packPrice / packSize * Count(Essence, C), Gold);
        Assert.Empty(Mails);
    }

    [Fact]
    public void The_shop_asks_before_the_first_three_purchases_with_jewels()
    {
        SetJewels(40);
        ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemShop, GetItem(PromotionStone, C));
        ItemShopRow offer = FindOffer(PromotionStone, C);
        for (int i = 0; i < 4; i++)
        {
            offer.OnClick_Purchase();
            bool isAsked = i < 3;
            Assert.Equal(isAsked ? eWindowType.NeedAssetQuestion : eWindowType.ItemShop, WindowType);
            if (isAsked)
                GetWindow<NeedAssetQuestion>().OnClick_Purchase();
        }
        Assert.Equal((80, 0L), (Bag.GetItemCount(PromotionStone), Jewels));
    }

    [Theory]
    [InlineData(25, 100, 2, 90, 5,  "")]
    [InlineData(9, 100,  0, 100, 9, "잠금이 설정된 아이템입니다.")]    // too little essence
    [InlineData(25, 9,   0, 9, 25,  Messages.NotEnough)]               // gold for one piece is missing too
    public void All_of_a_material_but_its_locked_stacks_is_converted_at_once(
        int essenceCount, long gold, int expectedProducts, long expectedGold, int expectedEssence, string expectedToast)
    {
        const int lockedCount = 500;
        SetGold(gold);
        ItemInfo essence = Add(Essence, C, essenceCount);
        Add(Essence, C, lockedCount).itemLock = true;
        ShellPlay.Windows.Show(play, eWindowType.ItemConvert, essence);
        int possibleProducts = essenceCount / 10;
        Assert.Equal(5 * possibleProducts, Window.GetComponentsInChildren<PriceButton>().ElementAt(1).Price);
        TouchConvertAll();
        Assert.Equal(5 * (expectedEssence / 10), Window.GetComponentsInChildren<PriceButton>().ElementAt(1).Price);
        Assert.Equal(expectedProducts, Count(Essence, B));
        Assert.Equal(expectedGold, Gold);
        Assert.Equal(expectedEssence, Count(Essence, C) - lockedCount);
        Assert.Equal(expectedToast, ShownMessage);
    }

    [Theory]
    [InlineData(10, 1)]    // the whole stack is used up and leaves its slot
    [InlineData(19, 0)]    // nine pieces keep the slot
    [InlineData(20, 2)]
    public void In_a_full_bag_the_product_needs_the_slot_of_its_material(int essenceCount, int expectedProducts)
    {
        play.GiveAsset(eAssetType.Gold, 1000);
        ItemInfo essence = Add(Essence, C, essenceCount);
        FillBag(RingMage, S);
        ShellPlay.Windows.Show(play, eWindowType.ItemConvert, essence);
        TouchConvertAll();
        Assert.Equal(expectedProducts, Count(Essence, B));
        Assert.Empty(Mails);
    }

    [Fact]
    public void A_missing_material_leads_from_its_conversion_to_the_shop()
    {
        ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemConvert, null);
        play.Step(0.5f);
        TouchConvertAll();
        Assert.Equal("재료가 부족합니다.", ShownMessage);
        play.Touch(Window.GetComponentsInChildren<ItemSlot>().First().Object);
        Assert.Equal(eWindowType.ItemShop, WindowType);
    }

    /// <summary>A bag without an empty slot contains a stack of essence, which holds 9999 pieces. The shop sells 20 pieces for 200 gold.</summary>
    /// <param name="gold">What the player can spend.</param>
    [Theory]
    [InlineData(9974, 5, 9999, 200, true)]      // a pack and the mail fill the stack
    [InlineData(9974, 5, 9999, 199, false)]
    [InlineData(9975, 5, 10_000, 200, false)]   // the last piece has no room
    [InlineData(9984, 0, 9999, 200, false)]     // nor have all pieces of a pack
    public void Materials_can_be_had_if_mails_and_shop_have_them_and_the_bag_has_room(int countInBag, int countInMails, int neededCount, long gold, bool isPossible)
    {
        Add(Essence, C, countInBag);
        FillBag(Powder, S);
        if (countInMails > 0)
            Util.SendMail("", Reward.Item(Essence, C, countInMails));
        Assert.Equal(isPossible, ItemShop.CanObtainAll([(GetItem(Essence, C), neededCount)], new Budget(gold, Jewels: 0)));
    }

    [Fact]
    public void What_no_shop_sells_can_be_had_from_the_mails()
    {
        Assert.False(ItemShop.CanObtainAll([(GetItem(MagicStone, A), 1)], new Budget(long.MaxValue, long.MaxValue)));
        Util.SendMail("", GetItem(MagicStone, A));
        Assert.True(ItemShop.CanObtainAll([(GetItem(MagicStone, A), 1)], new Budget(0, 0)));
    }

    /// <summary>Some languages put the word for "grade" before its letter.</summary>
    [Theory]
    [InlineData(eSupportLanguage.English, "C ▶ B Grade")]
    [InlineData(eSupportLanguage.German,  "Rang C ▶ B")]
    public void The_arrow_stands_between_the_letters_of_the_grades(eSupportLanguage languageId, string expectedTab)
    {
        int languageIndex = Array.FindIndex(Language.All, language => language.ID == languageId);
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + languageIndex);
        ShellPlay.Windows.Show<ItemInfo?>(play, eWindowType.ItemConvert, null);
        Assert.Contains(expectedTab, Window.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    [Fact]
    public void A_promoted_item_keeps_its_lock_and_its_jewel_but_not_its_level()
    {
        ItemInfo staff = Add(Staff, C, level: 5);
        staff.itemLock = true;
        staff.failedCount = 2;
        staff.MakeSocket();
        staff.SetSocketItem(Add(LegendJewel0, S));

        bool isPromotedWithoutStones = Upgrading.TryPromote(staff);
        Assert.False(isPromotedWithoutStones);
        Assert.Equal(C, staff.itemQuality);
        Assert.Equal(5, staff.reinforceLevel);

        Add(PromotionStone, C, 4);
        Assert.True(Upgrading.TryPromote(staff));
        Assert.Equal(B, staff.itemQuality);
        Assert.True(staff.itemLock);
        Assert.True(staff.HasSocketItem());
        Assert.Equal(0, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(0, Bag.GetItemCount(PromotionStone));

        bool isPromotedWithoutLevels = Upgrading.TryPromote(staff);
        Assert.False(isPromotedWithoutLevels);
    }

    /// <summary>Unlike other equipment, a promoted rune becomes a different item with other stats.</summary>
    [Fact]
    public void A_promoted_rune_has_the_stats_that_the_window_has_shown()
    {
        ItemInfo rune = Add(RareRune1, B);
        while (Upgrading.GetUpgradedItem(rune) is { } shownRune)
        {
            Assert.True(GetStats(shownRune).Length > GetStats(rune).Length);
            rune.reinforceLevel = rune.GetMaxReinforceLevel(applyLimitLevel: true);
            Add(PromotionStone, rune.itemQuality, 100);
            Assert.True(Upgrading.TryPromote(rune));
            Assert.Equal(GetStats(shownRune), GetStats(rune));
        }
        Assert.Equal(S, rune.itemQuality);

        static ItemStatLine[] GetStats(ItemInfo item) => [.. ItemStatLine.GetLines(item)];
    }

    [Theory]
    [InlineData(false, B, 0)]
    [InlineData(true, C, 1)]
    public void Synthesis_uses_up_the_chosen_item_unless_it_was_locked_meanwhile(bool isLocked, eItemQuality expectedQuality, int expectedCount)
    {
        ItemInfo staff = Add(Staff, C, level: 5);
        ItemInfo bow = Add(Bow, C, level: 5);
        Add(SynthesisMaterial, C);
        ShellPlay.Windows.Show(play, eWindowType.ItemSynthesis, staff);
        KitButton synthesisButton = Captions.FindButton(Window, Captions.Synthesize);
        synthesisButton.Button.Click();
        ChooseRow(Window.GetComponentsInChildren<ListRow>().Single());
        Assert.True(synthesisButton.IsEnabled);
        bow.itemLock = isLocked;
        synthesisButton.Button.Click();
        AssertUpgradeIsShown(isLocked ? eWindowType.ItemSynthesis : eWindowType.ItemPromotionProgress, title: "아이템 합성");
        Assert.Equal(expectedQuality, staff.itemQuality);
        Assert.DoesNotContain(Window.GetComponentsInChildren<ItemSlot>(), slot => slot.GetItem() == bow);
        Assert.Equal(expectedCount, Bag.GetItemCount(Bow));
        Assert.Equal(expectedCount, Bag.GetItemCount(SynthesisMaterial));
    }

    [Fact]
    public void A_promotion_shows_the_item_before_and_after_it()
    {
        ItemInfo staff = Add(Staff, C, level: 5);
        Add(PromotionStone, C, 4);
        ShellPlay.Windows.Show(play, eWindowType.ItemPromotion, staff);
        AssertUpgradeIsShown(eWindowType.ItemPromotion, title: "아이템 승급");
        Assert.Contains("×4", Window.GetVisibleTexts());
        Captions.FindButton(Window, Captions.Promote).Button.Click();
        AssertUpgradeIsShown(eWindowType.ItemPromotionProgress, title: "아이템 승급");
        Assert.Equal(B, staff.itemQuality);
    }

    /// <summary>The new grade begins without levels, so the staff is weaker at first.</summary>
    [Theory]
    [InlineData(eWindowType.ItemPromotion)]
    [InlineData(eWindowType.ItemSynthesis)]
    public void Before_the_player_pays_for_a_new_grade_he_reads_what_becomes_of_the_stats(eWindowType upgradeWindow)
    {
        ItemInfo staff = Add(Staff, C, level: 5);
        ItemInfo promotedStaff = Add(Staff, B);
        string powerChange = $"{GetSpellPower(staff)} → {GetSpellPower(promotedStaff)}";

        ShellPlay.Windows.Show(play, upgradeWindow, staff);

        Assert.Contains(Window.GetVisibleTexts(), text => text.Contains(powerChange, StringComparison.Ordinal));

        static long GetSpellPower(ItemInfo item) => item.GetStatLongValue(eStatType.Attack, eStatValueCalcType.Value);
    }

    /// <summary>Asserts that the window shows an item of grade C, and beside it the same item with grade B.</summary>
    static void AssertUpgradeIsShown(eWindowType window, string title)
    {
        Assert.Equal(window, WindowType);
        if (window == eWindowType.ItemPromotionProgress)
            Assert.False(ShellPlay.Windows.IsWindowOpen(eWindowType.ItemPromotion) || ShellPlay.Windows.IsWindowOpen(eWindowType.ItemSynthesis));
        Assert.Contains(title, Window.GetVisibleTexts());
        IEnumerable<ItemInfo> shownItems = Window.GetComponentsInChildren<ItemSlot>().Where(slot => !slot.IsEmpty()).Select(slot => slot.GetItem()!);
        Assert.Equal([(Staff, C), (Staff, B)], shownItems.Take(2).Select(item => (item.itemID, item.itemQuality)));
    }

    [Fact]
    public void A_synthesis_uses_up_an_item_of_the_same_kind()
    {
        foreach (eItemID id in (eItemID[])[Bow, ClothHat, RingMage, RareRune0])
            Add(id, B, level: 5);
        eItemID[] upgradedItems = [Sword, PlateArmor, NecklaceMage, RareRune1];
        IEnumerable<eItemID> usedUpItems = upgradedItems.Select(id => Assert.Single(Bag.GetItemsForSynthesis(GetItem(id, B).CopyAtLevel(5))).itemID);
        Assert.Equal([Bow, ClothHat, RingMage, RareRune0], usedUpItems);
    }

    /// <summary>Better socket jewels only come from the magic cube.</summary>
    [Theory]
    [InlineData(Captions.Promote)]
    [InlineData(Captions.Synthesize)]
    public void A_socket_jewel_has_no_next_grade(string caption)
    {
        ItemInfo jewel = ItemData.Instance.GetRandomJewel(A)!;
        jewel.reinforceLevel = 5;
        Assert.True(Bag.AddNewItem(jewel));
        Add(PromotionStone, A, 12);
        ItemDetails.Instance.Show(jewel);
        play.Step(0.5f);
        play.Touch(Captions.FindButton(ItemDetails.Instance.Object, caption).Object);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.False(Upgrading.TryPromote(jewel));
        Assert.Equal(A, jewel.itemQuality);
    }

    [Theory]
    [InlineData(eWindowType.ItemPromotion, Captions.Promote, eWindowType.NotEnoughItemConfirm)]
    [InlineData(eWindowType.ItemSynthesis, Captions.Synthesize, eWindowType.SynthesisItemSelect)]
    public void The_disabled_button_of_an_upgrade_leads_to_what_is_missing(eWindowType upgradeWindow, string caption, eWindowType expectedWindow)
    {
        ItemInfo staff = Add(Staff, C, level: 5);
        ShellPlay.Windows.Show(play, upgradeWindow, staff);
        play.Step(0.5f);
        play.Touch(Captions.FindButton(Window, caption).Object);
        Assert.Equal(expectedWindow, WindowType);
    }

    /// <summary>Armour takes no jewels that raise the attack or the rate of critical hits. Scrolls are made for one kind of weapon.</summary>
    [Theory]
    [InlineData(Sword,    3, new[] { MagicScrollSplash })]
    [InlineData(Bow,      3, new[] { MagicScrollPiercing })]
    [InlineData(Staff,    3, new[] { MagicScrollFrozen })]
    [InlineData(PlateHat, 1, new eItemID[0])]
    public void An_item_takes_only_jewels_and_scrolls_that_fit_it(eItemID id, int fittingJewels, eItemID[] fittingScrolls)
    {
        foreach (eStatType stat in (eStatType[])[eStatType.Attack, eStatType.Critical, eStatType.Stamina])
        {
            ItemInfo jewel = ItemData.Instance.itemList.First(item => item.IsJewel() && item.statLines.TrueForAll(line => line.statType == stat));
            Assert.True(Bag.AddNewItem(jewel.Copy()));
        }
        foreach (eItemID scroll in (eItemID[])[MagicScrollSplash, MagicScrollPiercing, MagicScrollFrozen])
            Add(scroll, S);

        ItemInfo item = GetItem(id, S);
        Assert.Equal(fittingJewels, Bag.GetJewelsForSocketOf(item).Count);
        Assert.Equal(fittingScrolls, Bag.GetScrollsFor(item).Select(scroll => scroll.itemID));
    }

    [Fact]
    public void A_scroll_enchants_a_weapon_once_the_player_confirms()
    {
        ItemInfo sword = Add(Sword, S);
        Add(MagicScrollSplash, ItemData.Instance.GetItem(MagicScrollSplash)!.itemQuality, 2);
        ItemDetails.Instance.Show(sword);
        play.Step(0.5f);
        ItemDetails.Instance.OnClick_Enchant();
        ChooseRow(Window.GetComponentsInChildren<ListRow>().First());
        Assert.False(sword.HasAbility());
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        ShellPlay.Windows.OnClick_Confirm();
        Assert.Equal(eServerResult.NONE, DataManager.Instance.lastSaveResult);    // a save is running
        Assert.Equal(eItemAbility.Splash, sword.itemAbility);
        Assert.Equal(1, Bag.GetItemCount(MagicScrollSplash));
    }

    /// <summary>The sword is enchanted and has a socket with a jewel.</summary>
    [Theory]
    [InlineData("enchant it anew",        "스플래쉬(하급)")]
    [InlineData("dismantle it",           "소켓, 상급 파워의 보석, 스플래쉬(하급)")]
    [InlineData("use it for a synthesis", "소켓, 상급 파워의 보석, 스플래쉬(하급)")]
    public void Before_a_precious_item_is_changed_or_used_up_the_player_reads_what_is_lost(string deed, string expectedLosses)
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        ItemInfo sword = Add(Sword, C, level: 5);
        sword.SetItemAbility(MagicScrollSplash);
        sword.MakeSocket();
        sword.SetSocketItem(GetItem(LegendJewel0, S));
        if (deed == "enchant it anew")
        {
            Add(MagicScrollSplash2, S);
            ItemDetails.Instance.Show(sword);
            ItemDetails.Instance.OnClick_Enchant();
            ChooseRow(Window.GetComponentsInChildren<ListRow>().First());
        }
        else if (deed == "dismantle it")
        {
            ShellPlay.Windows.Show(play, eWindowType.SingleDismantling, sword);
        }
        else
        {
            ShellPlay.Windows.Show(play, eWindowType.ItemSynthesis, Add(Sword, C, level: 5));
            play.Step(0.5f);
            play.Touch(Captions.FindButton(Window, Captions.Synthesize).Object);
            ChooseRow(Window.GetComponentsInChildren<ListRow>().First());
        }

        const string start = "함께 사라집니다: ";
        IEnumerable<string> lines = Window.GetComponentsInChildren<Label>().SelectMany(label => Markup.Strip(label.Text).Split('\n'));
        Assert.Equal(start + expectedLosses, Assert.Single(lines, line => line.StartsWith(start, StringComparison.Ordinal)));
    }

    [Fact]
    public void After_rejecting_a_scroll_the_player_can_choose_another_one()
    {
        ItemDetails.Instance.Show(Add(Sword, S));
        Add(MagicScrollSplash, S);
        Add(MagicScrollSplash2, S);
        play.Step(0.5f);
        ItemDetails.Instance.OnClick_Enchant();
        ListRow[] rows = [.. Window.GetComponentsInChildren<ListRow>()];
        Assert.Equal(2, rows.Length);

        Assert.Equal(eWindowType.SelectEnchantScroll, WindowType);
        Captions.FindIconButton(Window, "question").Button.Click();
        Assert.Equal(eWindowType.SimpleOK, WindowType);
        ShellPlay.Windows.OnClick_Confirm();
        ChooseRow(rows[0]);
        ShellPlay.Windows.OnClick_Cancel();

        Assert.Equal(eWindowType.SelectEnchantScroll, WindowType);
        ChooseRow(rows[1]);
        ShellPlay.Windows.OnClick_Confirm();

        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(1, Bag.GetItemCount(MagicScrollSplash));
        Assert.Equal(0, Bag.GetItemCount(MagicScrollSplash2));
    }

    [Fact]
    public void A_button_that_is_held_down_converts_faster_and_faster()
    {
        play.GiveAsset(eAssetType.Gold, 1000);
        ItemInfo essence = Add(Essence, C, 9999);
        ShellPlay.Windows.Show(play, eWindowType.ItemConvert, essence);
        play.Step(0.5f);
        SceneObject convertButton = Window.GetComponentsInChildren<PriceButton>().First().Object;
        play.World.PressOn(convertButton);

        // The first conversion follows after two thirds of a second.
        play.Step(0.5f);
        Assert.Equal(9999, essence.count);
        play.Step(0.3f);
        Assert.Equal(9989, essence.count);

        play.Step(2.2f);
        int countBeforeRelease = essence.count;
        Assert.InRange(countBeforeRelease, 9750, 9880);
        play.World.Pointer.Release();
        play.Step(1f);
        Assert.Equal(countBeforeRelease, essence.count);
    }

    /// <summary>Touches the button of the first row that converts all of the material.</summary>
    void TouchConvertAll()
    {
        ConversionRow row = Window.GetComponentsInChildren<ConversionRow>().First();
        play.Touch(row.Object.GetComponentsInChildren<PriceButton>().Last().Object);
    }
}
