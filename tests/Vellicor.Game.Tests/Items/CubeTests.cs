using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The magic cube, used through its window.</summary>
public sealed class CubeTests : ItemWindowPlay
{
    const int JewelExchange = 0, StoneConversion = 2, LevelTransfer = 3, PurifiedCrystals = 5, Obsidian = 6, BlessingJewels = 7, MergeOfSame = 8, MergeForSlot = 9;
    const long StartGold = 300_000, StartJewels = 10_000;

    static CubeSlot[] Slots => [.. Window.GetComponentsInChildren<CubeSlot>()];

    void Open(int recipe)
    {
        SetGold(StartGold);
        SetJewels(StartJewels);
        ShellPlay.Windows.Show(play, eWindowType.MagicCube);
        Window.GetComponentsInChildren<RecipeList>().First().ChooseRow(recipe);
    }

    void Press(string caption)
    {
        play.Touch(Captions.FindButton(Window, caption).Object);
        play.Step(0.1f);
    }

    void SelectAutomaticallyAndStart()
    {
        Press(Captions.SelectMaterialsAutomatically);
        Press(Captions.Spin);
    }

    /// <summary>Chooses an item for an empty slot.</summary>
    void PutIntoSlot(int slot, ItemInfo item)
    {
        play.Touch(Slots[slot].Object);
        string name = item.GetItemNameBBCode(needShort: false);
        ChooseRow(Window.GetComponentsInChildren<ListRow>().First(row => row.Title.Text == name));
    }

    /// <summary>The four least reinforced jewels are used up, and a third of their levels is kept.</summary>
    [Theory]
    [InlineData("OK", 1, 12, 100_000)]
    [InlineData("no", 5, 0, StartGold)]
    [InlineData(null, 5, 0, StartGold)]    // the server doesn't answer at all
    public void Jewels_are_drawn_only_when_the_server_answers(string? answer, int expectedUsableJewels, int expectedLevel, long expectedGold)
    {
        foreach (int level in (int[])[30, 9, 10, 9, 9])
        {
            ItemInfo jewel = ItemData.Instance.GetRandomJewel(A)!;
            jewel.reinforceLevel = level;
            Assert.True(Bag.AddNewItem(jewel));
        }
        FillBag(RingMage, B);    // the used jewels make room for the new one
        Open(JewelExchange);
        Press(Captions.SelectMaterialsAutomatically);
        Assert.Contains("+12", Slots.Last().Object.GetVisibleTexts());

        Press(Captions.Spin);
        if (answer is not null)
            play.Server.Answer(answer);
        play.Step(6f);
        Assert.Equal(expectedUsableJewels, Bag.GetItems().Count(item => item.itemQuality == A));
        Assert.Equal(expectedGold, Gold);
        if (answer != "OK")
            Assert.DoesNotContain(Window.GetComponentsInChildren<KitButton>(), button => button.IsLocked);    // the player can try again
        ItemInfo? drawnJewel = Bag.GetItems().Find(item => item.itemQuality == S);
        Assert.Equal(expectedLevel, drawnJewel?.reinforceLevel ?? 0);
    }

    [Fact]
    public void Another_choice_for_one_jewel_keeps_the_others()
    {
        Open(JewelExchange);
        Press(Captions.SelectMaterialsAutomatically);
        Assert.Equal("알맞은 아이템이 인벤토리에 없습니다.", ShownMessage);

        for (int i = 0; i < 5; i++)
            Assert.True(Bag.AddNewItem(ItemData.Instance.GetRandomJewel(A)!));
        Press(Captions.SelectMaterialsAutomatically);
        CubeSlot[] slots = [.. Slots.Take(4)];
        ItemInfo?[] jewels = [.. slots.Select(slot => slot.Item)];
        slots[0].Object.GetComponentsInChildren<KitButton>().Single().Button.Click();
        Assert.Equal([null, jewels[1], jewels[2], jewels[3]], slots.Select(slot => slot.Item));

        play.Touch(slots[0].Object);
        Assert.Equal(2, Window.GetComponentsInChildren<ListRow>().Count());    // the fifth jewel, and the one that was taken out
    }

    /// <summary>These recipes have no slots. The bag is full, so that the product needs the slot of a material.</summary>
    [Theory]
    [InlineData(PurifiedCrystals, PurifiedCrystal,        eAssetType.Jewel,      100, SmudgedCrystal, 10, MagicPowder, 20)]
    [InlineData(Obsidian,         BrilliantIceCrystal,    eAssetType.Jewel,      20,  IceCrystal,     4,  MagicPowder, 10)]
    [InlineData(BlessingJewels,   ReinforcedBlessingJewel, eAssetType.HonorPoint, 50, BlessingJewel,  2,  MagicStone,  10)]
    public void The_cube_makes_rare_materials_out_of_common_ones(
        int recipe, eItemID product, eAssetType asset, long price, eItemID firstMaterial, int firstCount, eItemID secondMaterial, int secondCount)
    {
        Open(recipe);
        play.GiveAsset(asset, price - CountOwned(asset));
        Bag.AddItem(ItemData.Instance.GetItem(firstMaterial), firstCount);
        Bag.AddItem(ItemData.Instance.GetItem(secondMaterial), secondCount - 1);
        FillBag(RingMage, S);
        IEnumerable<string> texts = Window.GetVisibleTexts();
        Assert.Superset(new HashSet<string> { $"×{firstCount}", $"×{secondCount}" }, texts.ToHashSet());

        Assert.Equal(0, Slots.Last().Item!.count);    // what the player already owns
        Press(Captions.Spin);
        Assert.Equal("재료가 부족합니다.", ShownMessage);
        Assert.Equal(0, Bag.GetItemCount(product));

        Bag.AddItem(ItemData.Instance.GetItem(secondMaterial), 1);
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        Press(Captions.Spin);
        Assert.Equal(eServerResult.NONE, DataManager.Instance.lastSaveResult);    // a save is running
        Assert.Equal((1, 0, 0), (Bag.GetItemCount(product), Bag.GetItemCount(firstMaterial), Bag.GetItemCount(secondMaterial)));
        Assert.Equal(0, CountOwned(asset));
        Assert.Empty(Mails);
    }

    /// <summary>Levels stay within a kind, such as weapons or runes. One recipe merges two of the same raid item, the other one any two for the same slot.</summary>
    [Theory]
    [InlineData(LevelTransfer, Sword,        "Bow, DragonSlayer")]
    [InlineData(LevelTransfer, RaidClothHat, "RaidClothHat, RaidPlateHat")]
    [InlineData(LevelTransfer, LegendRune0,  "LegendRune1")]
    [InlineData(LevelTransfer, LegendJewel0, "LegendJewel1")]
    [InlineData(MergeOfSame,   RaidClothHat, "RaidClothHat")]
    [InlineData(MergeForSlot,  RaidClothHat, "RaidClothHat, RaidPlateHat")]
    public void The_second_slot_takes_what_fits_the_first_one(int recipe, eItemID firstItem, string expectedItems)
    {
        foreach (eItemID id in (eItemID[])[Bow, DragonSlayer, RaidClothHat, RaidPlateHat, RaidPlateArmor, LegendRune1, LegendJewel1])
            Add(id, S);
        ItemInfo first = Add(firstItem, S, level: 20);
        Open(recipe);
        play.Touch(Slots[1].Object);
        Assert.False(ShellPlay.Windows.IsTopWindow(eWindowType.CubeItemSelect));
        Assert.Equal(recipe == LevelTransfer ? "이전할 아이템을 선택해 주세요." : "아이템 A를 먼저 선택해 주세요.", ShownMessage);

        PutIntoSlot(0, first);
        play.Touch(Slots[1].Object);
        IEnumerable<string> expectedNames = expectedItems.Split(", ").Select(id => GetItem(Enum.Parse<eItemID>(id), S).GetItemNameBBCode(needShort: false));
        Assert.Equal(expectedNames.Order(), Window.GetComponentsInChildren<ListRow>().Select(row => row.Title.Text).Order());
    }

    /// <summary>80 % of the levels are transferred.</summary>
    [Theory]
    [InlineData(true,  21, 17, 1100)]
    [InlineData(false, 10, 8,  1000)]    // the lowest price
    public void A_transfer_offers_only_items_that_gain_levels_and_asks_before_a_locked_item_loses_them(
        bool isLocked, int sourceLevel, int transferredLevel, long expectedPrice)
    {
        ItemInfo source = Add(Sword, S, level: sourceLevel);
        ItemInfo target = Add(Bow, S, level: 3);
        Add(Staff, S, level: transferredLevel);
        source.itemLock = isLocked;
        OpenTab(eMainMenu.Inventory);
        play.Step(0.1f);
        Open(LevelTransfer);
        PutIntoSlot(0, source);

        play.Touch(Slots[1].Object);
        ListRow offeredRow = Assert.Single(Window.GetComponentsInChildren<ListRow>());
        Assert.Equal(target.GetItemNameBBCode(needShort: false), offeredRow.Title.Text);
        ChooseRow(offeredRow);

        Assert.Equal(expectedPrice, Window.GetComponentsInChildren<PriceButton>().Single().Price);
        Press(Captions.Spin);
        Assert.Equal(isLocked, ShellPlay.Windows.IsTopWindow(eWindowType.SimpleConfirm));
        if (isLocked)
            ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.1f);
        play.Server.Answer("OK");
        play.Step(3f);
        Assert.Equal(transferredLevel, target.reinforceLevel);
        Assert.Equal(0, source.reinforceLevel);
        Assert.Equal(StartJewels - expectedPrice, Jewels);
        SceneObject bowInBag = InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().Single(cell => cell.GetItem() == target).Object;
        Assert.Contains($"+{transferredLevel}", bowInBag.GetVisibleTexts());
    }

    /// <summary>In a full bag, the product has only the slot of the used stack, which holds 9999 pieces.</summary>
    [Theory]
    [InlineData(150, false, 300)]
    [InlineData(4999, true, 9998)]
    [InlineData(5000, true, 0)]
    public void A_stack_is_converted_as_a_whole(int stoneCount, bool isBagFull, int expectedPowder)
    {
        ItemInfo stones = Add(PromotionStone, A, stoneCount);
        if (isBagFull)
            FillBag(RingMage, S);
        Open(StoneConversion);
        CubeSlot slot = Slots[0];
        SelectAutomaticallyAndStart();

        bool hasStarted = expectedPowder > 0;
        Assert.Equal(hasStarted ? 1 : 0, play.Server.CountRequests(eServerAPIType.JustCheckConnect));
        if (hasStarted)
            play.Server.Answer("OK");
        play.Step(3f);
        Assert.Equal(expectedPowder, Bag.GetItemCount(DustOfSoul));
        Assert.Equal(hasStarted ? 0 : stoneCount, stones.count);
        Assert.Equal(hasStarted, slot.Item is null);
    }

    [Fact]
    public void No_other_recipe_can_be_chosen_until_the_server_has_answered()
    {
        Add(PromotionStone, A);
        Open(StoneConversion);
        RecipeList recipes = Window.GetComponentsInChildren<RecipeList>().First();
        SceneObject firstRecipe = recipes.Object.GetComponentsInChildren<KitButton>().First().Object;
        SelectAutomaticallyAndStart();
        play.Touch(firstRecipe);
        play.Server.Answer("OK");
        play.Step(4f);
        Assert.Equal(StoneConversion, recipes.ChosenIndex);
        Assert.Equal(2, Bag.GetItemCount(DustOfSoul));

        ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.5f);
        play.Touch(firstRecipe);
        Assert.Equal(0, recipes.ChosenIndex);
    }

    /// <summary>The server's answer arrives while the window's closing animation is still playing.</summary>
    [Fact]
    public void Closing_the_window_cancels_the_recipe()
    {
        Add(PromotionStone, A);
        Open(StoneConversion);
        SelectAutomaticallyAndStart();
        ShellPlay.Windows.CloseWindow();
        play.Server.Answer("OK");
        play.Step(3f);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(1, Bag.GetItemCount(PromotionStone));
    }

    /// <summary>
    /// The cube spins for three seconds. The player can cancel for the first 1.8 seconds. After 2.1 seconds the price is paid and the item is made, unless
    /// something has got lost by then.
    /// </summary>
    [Theory]
    [InlineData(1.7f, true, "", false)]
    [InlineData(1.9f, true, "", true)]
    [InlineData(1.9f, false, "stones", false)]
    [InlineData(1.9f, false, "gold", false)]
    [InlineData(1.9f, false, "room", false)]
    public void Nothing_is_paid_before_the_cube_makes_something(float seconds, bool isCancelTouched, string lost, bool isMade)
    {
        const int stoneCount = 5000;    // gives more powder than fits into one slot
        ItemInfo stones = Add(PromotionStone, A, stoneCount);
        Open(StoneConversion);
        SelectAutomaticallyAndStart();
        play.Server.Answer("OK");
        play.Step(seconds);
        ShellPlay.Windows.CloseWindow();    // does nothing while the cube spins
        Assert.Equal(StartGold, Gold);
        Assert.Equal(stoneCount, Bag.GetItemCount(PromotionStone));

        if (isCancelTouched)
            Press(Captions.Cancel);
        if (lost == "stones")
            Bag.RemoveItem(stones);
        if (lost == "gold")
            play.GiveAsset(eAssetType.Gold, -290_000);
        if (lost == "room")
            FillBag(RingMage, S);

        long goldBefore = Gold;
        play.Step(1.5f);
        Assert.Equal(isMade ? 10_000 : 0, Bag.GetItemCount(DustOfSoul));
        Assert.Equal(isMade ? 20_000 : 0, goldBefore - Gold);
        Assert.Equal(isMade ? eWindowType.MagicCubeProgress : eWindowType.MagicCube, WindowType);
        bool isToastShown = Toast.Instance.Object.GetComponentsInChildren<Label>().First().Object.IsActive;
        Assert.Equal(lost.Length > 0, isToastShown);
    }

    [Theory]
    [InlineData(true, false, 0, "잠금이 설정된 아이템입니다.")]
    [InlineData(false, true, 0, "잠금이 설정된 아이템입니다.")]
    [InlineData(false, false, 80, "+80")]
    public void A_merge_asks_before_something_is_lost_and_keeps_the_renewed_item_in_its_slot(bool isRenewedLocked, bool isUsedLocked, int levelOfUsed, string expectedWarning)
    {
        const eItemSpecialAbility oldAbility = eItemSpecialAbility.MagicDamageReduceRateIncrease;    // the cube never gives this one
        ItemInfo renewedItem = Add(RaidClothHat, S);
        ItemInfo usedItem = Add(RaidClothHat, S, level: levelOfUsed);
        renewedItem.itemSpecialAbility = oldAbility;
        long statsBefore = GetStats();
        renewedItem.itemLock = isRenewedLocked;
        usedItem.itemLock = isUsedLocked;
        Open(MergeOfSame);
        CubeSlot[] slots = Slots;
        PutIntoSlot(0, renewedItem);
        PutIntoSlot(1, usedItem);

        Press(Captions.Spin);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(Locale.Text(expectedWarning), StringComparison.Ordinal));
        ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.1f);
        play.Server.Answer("OK");
        play.Step(3f);
        Assert.Same(renewedItem, slots[0].Item);
        Assert.False(renewedItem.itemSpecialAbility is eItemSpecialAbility.None or oldAbility);
        Assert.True(GetStats() > statsBefore);
        Assert.Null(slots[1].Item);
        Assert.DoesNotContain(usedItem, Bag.GetItems());

        long GetStats() => renewedItem.statLines.Sum(line => line.statLongValue);
    }

    [Fact]
    public void Items_in_the_slots_show_a_tooltip_and_can_be_taken_out()
    {
        ItemInfo source = Add(Sword, S, level: 21);
        ItemInfo target = Add(Bow, S, level: 3);
        Open(LevelTransfer);
        CubeSlot[] slots = Slots;
        PutIntoSlot(0, source);
        PutIntoSlot(1, target);

        play.Touch(slots[1].Object.GetCanvasBounds().Centre);
        Assert.Equal(eWindowType.MagicCube, WindowType);
        Assert.Same(target, slots[1].Item);
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(),
            label => label.Text.Contains(target.GetItemName(needShort: false), StringComparison.Ordinal));

        Assert.NotNull(slots[^1].Item);    // the result
        TakeOut(1);
        Assert.Same(source, slots[0].Item);
        Assert.Null(slots[1].Item);
        Assert.Null(slots[^1].Item);

        // Without the source, the target is taken out too.
        PutIntoSlot(1, target);
        TakeOut(0);
        Assert.Null(slots[0].Item);
        Assert.Null(slots[1].Item);

        PutIntoSlot(0, source);
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.MagicCube);
        Assert.All(slots, slot => Assert.Null(slot.Item));

        void TakeOut(int slot)
        {
            play.Step(0.4f);
            play.Touch(slots[slot].Object.GetComponentsInChildren<KitButton>().Single().Object);
        }
    }
}
