using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The smith, the alchemist and the enchantress, used through their windows on the world map.</summary>
public sealed class StationTests : ItemWindowPlay
{
    public StationTests()
    {
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        play.Step(0.1f);
    }

    static RecipeList Recipes => Window.GetComponentsInChildren<RecipeList>().First();

    /// <param name="recipe">The index of the recipe that is chosen.</param>
    void Open(eWindowType station, int recipe, long jewels)
    {
        SetJewels(jewels);
        ShellPlay.Windows.Show(play, station);
        Recipes.ChooseRow(recipe);
        play.Step(0.3f);
    }

    /// <summary>Touches one of the visible buttons with a price. The first one makes a single piece, the alchemist's second one as many as possible.</summary>
    void TouchPriceButton(int index)
    {
        play.Touch(Window.GetComponentsInChildren<PriceButton>().Where(button => button.Object.IsActive).ElementAt(index).Object);
        play.Step(0.3f);
    }

    static void AddMaterials(EnchantInfo enchantment)
    {
        foreach (var (id, count) in enchantment.Materials)
            Bag.AddItem(ItemData.Instance.GetItem(id), count);
    }

    [Theory]
    [InlineData(10, 40, 15, 1, 0, eWindowType.Smithy)]
    [InlineData(25, 100, 100, 1, 85, eWindowType.Smithy)]
    [InlineData(9, 40, 15, 0, 15, eWindowType.NotEnoughItemConfirm)]
    [InlineData(10, 39, 15, 0, 15, eWindowType.NotEnoughItemConfirm)]
    [InlineData(10, 40, 14, 0, 14, eWindowType.NotEnoughAssetConfirm)]
    public void The_smith_takes_metal_of_grade_S_from_the_bag_and_ore_from_the_storage(int metal, int ore, long jewels,
        int expectedProducts, long expectedJewels, eWindowType expectedWindow)
    {
        const int metalOfGradeA = 500;
        Bag.AddItem(GetItem(Metal, S), metal);
        Bag.AddItem(GetItem(Metal, A), metalOfGradeA);
        Storage.AddItem(ItemData.Instance.GetItem(Ore1), ore);
        bool isMetalUsedUp = metal == 10;
        if (isMetalUsedUp)
            FillBag(RingMage, S);    // the product gets the slot that the metal leaves
        Open(eWindowType.Smithy, 0, jewels);
        play.Touch(Window.GetComponentsInChildren<PriceButton>().Single().Object);
        play.Step(0.3f);

        Assert.Equal(expectedWindow, WindowType);
        Assert.Equal(expectedProducts, Bag.GetItemCount(ReinforcedMetal));
        Assert.Equal(expectedJewels, Jewels);
        Assert.Equal(metal - 10 * expectedProducts, Count(Metal, S));
        Assert.Equal(ore - 40 * expectedProducts, Storage.GetItemCount(Ore1));
        Assert.Equal(metalOfGradeA, Count(Metal, A));
    }

    [Theory]
    [InlineData(1000, 20)]    // the most that one touch makes
    [InlineData(25, 2)]
    public void The_alchemist_brews_as_many_potions_as_the_player_can_pay(long jewels, int expectedPotions)
    {
        const int materialCount = 900;
        Storage.AddItem(ItemData.Instance.GetItem(Lumber1), materialCount);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), materialCount);
        Open(eWindowType.AlchemistCamp, 1, jewels);
        TouchPriceButton(1);
        Assert.Equal(expectedPotions, Storage.GetItemCount(PortionDefence));
        Assert.Equal(materialCount - 40 * expectedPotions, Storage.GetItemCount(Lumber1));
        Assert.Equal(jewels - 10 * expectedPotions, Jewels);
        Assert.Equal("포션을 제작했습니다.", ShownMessage);
    }

    [Fact]
    public void The_alchemist_sells_potions_for_the_shown_price()
    {
        const int shopTab = 1;
        Open(eWindowType.AlchemistCamp, 0, jewels: 0);
        Window.GetComponentsInChildren<TabControl>().First().OpenTab(shopTab);
        PriceButton purchaseButton = Window.GetComponentsInChildren<AlchemistPotionRow>().First().Object.GetComponentsInChildren<PriceButton>().Single();
        play.GiveAsset(purchaseButton.Asset, purchaseButton.Price);
        play.Step(0.3f);
        play.Touch(purchaseButton.Object);
        ItemInfo potion = Assert.Single(Storage.GetItems());
        Assert.Equal((potion.GetAmountForPurchase(), 0), (potion.count, CountOwned(purchaseButton.Asset)));
        string ownedCount = Phrase.NameAndValue(Locale.Text("보유량"), potion.count);
        Assert.Contains(ownedCount, Window.GetComponentsInChildren<AlchemistPotionRow>().First().Object.GetVisibleTexts());
        Assert.Contains(Locale.Text("아이템을 구매했습니다."), Toast.Instance.Object.GetVisibleTexts());
    }

    /// <summary>This recipe takes more than one stack can hold.</summary>
    [Fact]
    public void The_alchemist_takes_materials_from_several_stacks()
    {
        const int recipe = 6;
        Storage.AddItem(ItemData.Instance.GetItem(Lumber1), 450);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 401);
        Open(eWindowType.AlchemistCamp, recipe, jewels: 1000);
        string recipeTitle = Recipes.Object.GetComponentsInChildren<KitButton>().ElementAt(recipe).Caption!.Text;
        Assert.EndsWith("[2]", recipeTitle, StringComparison.Ordinal);
        Label makeAllCaption = Window.GetComponentsInChildren<PriceButton>().ElementAt(1).KitButton.Caption!;
        Assert.Contains("2", makeAllCaption.Text, StringComparison.Ordinal);
        Assert.Equal([50, 100], Window.GetComponentsInChildren<PriceButton>().Take(2).Select(button => button.Price));

        TouchPriceButton(1);
        Assert.Equal(2, Storage.GetItemCount(RarePortionDefence));
        Assert.Equal(50, Storage.GetItemCount(Lumber1));
        Assert.Equal(1, Storage.GetItemCount(Flower1));
        Assert.Equal(900, Jewels);
        Assert.DoesNotContain(makeAllCaption.Text, char.IsDigit);    // the caption has no number while nothing can be made
    }

    [Theory]
    [InlineData(eWindowType.AlchemistCamp, 3, PortionHasteCriticalDamage)]
    [InlineData(eWindowType.Smithy, 0, ReinforcedMetal)]
    public void Only_the_alchemist_remembers_the_last_recipe(eWindowType station, int expectedRecipe, eItemID expectedProduct)
    {
        Open(station, 3, jewels: 0);
        CloseWindows();
        ShellPlay.Windows.Show(play, station);
        Assert.Equal(expectedRecipe, Recipes.ChosenIndex);
        Assert.Equal(expectedProduct, Window.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID);
    }

    /// <summary>In a full storage, the first potion would need a new slot for 400 jewels. The third one fits onto its stack.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_alchemist_begins_with_a_potion_for_which_there_is_room(bool wasOpenedBefore)
    {
        const int recipeWithRoom = 2;    // PortionCriticalTough
        if (wasOpenedBefore)
        {
            Open(eWindowType.AlchemistCamp, recipe: 0, jewels: 0);
            CloseWindows();
        }
        foreach (eItemID material in (eItemID[])[Lumber2, Flower4, Flower2])
            Storage.AddItem(ItemData.Instance.GetItem(material), 100);
        Storage.AddItem(ItemData.Instance.GetItem(PortionCriticalTough), 1);
        while (!Storage.IsFull())
            Storage.AddNewItem(ItemData.Instance.GetItem(Ore1)!);
        SetJewels(1000);

        ShellPlay.Windows.Show(play, eWindowType.AlchemistCamp);
        Assert.Equal(recipeWithRoom, Recipes.ChosenIndex);
        TouchPriceButton(0);
        Assert.Equal(2, Storage.GetItemCount(PortionCriticalTough));
    }

    /// <summary>Without an empty slot, only as many potions are made or sold as fit onto their stack. The player doesn't pay for any others.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_full_storage_takes_only_what_fits_onto_a_stack(int roomOnStack)
    {
        ItemInfo potion = ItemData.Instance.GetItem(PortionDefence)!;
        int maxPotions = potion.GetMaxStackCount();
        Storage.AddItem(potion, maxPotions - roomOnStack);
        Storage.AddItem(ItemData.Instance.GetItem(Lumber1), 199);
        Storage.AddItem(ItemData.Instance.GetItem(Flower1), 199);
        while (!Storage.IsFull())
            Storage.AddNewItem(ItemData.Instance.GetItem(Ore1)!);

        Open(eWindowType.AlchemistCamp, 1, jewels: 1000);
        for (int i = 0; i < 2; i++)
        {
            TouchPriceButton(1);
            bool isLargerStorageOffered = ShellPlay.Windows.IsTopWindow(eWindowType.NeedAssetQuestion);
            if (isLargerStorageOffered)
                ShellPlay.Windows.OnClick_Cancel();
        }
        long jewelsAfterBrewing = 1000 - 10 * roomOnStack;
        Assert.Equal(maxPotions, Storage.GetItemCount(potion));
        Assert.Equal(199 - 40 * roomOnStack, Storage.GetItemCount(Lumber1));
        Assert.Equal(jewelsAfterBrewing, Jewels);

        ShowSecondTab();
        TouchPriceButton(1);
        Assert.Equal(eWindowType.NeedAssetQuestion, WindowType);    // a larger storage is offered
        ShellPlay.Windows.OnClick_Cancel();
        Assert.Equal(jewelsAfterBrewing, Jewels);
        Assert.Empty(Mails);

        Storage.ConsumeItem(potion, 1);
        TouchPriceButton(1);
        Assert.Equal(maxPotions, Storage.GetItemCount(potion));
        Assert.Equal(jewelsAfterBrewing - 100, Jewels);
    }

    static void ShowSecondTab() => Window.GetComponentsInChildren<TabControl>().First().OpenTab(1);

    [Theory]
    [InlineData("OK", 0, 0, 0, 1)]
    [InlineData("OK", 1, 5000, 29, 0)]     // a material is used up elsewhere before the answer arrives
    [InlineData("no", 0, 5000, 30, 0)]
    [InlineData(null, 0, 5000, 30, 0)]     // the server doesn't answer at all
    public void The_enchantress_is_paid_only_for_a_scroll_that_she_sends(string? answer, int materialsLost, long expectedJewels, int expectedMaterials, int expectedScrolls)
    {
        AddMaterials(EnchantInfo.All[0]);
        Open(eWindowType.Enchantress, 0, jewels: 5000);
        TouchPriceButton(0);
        TouchPriceButton(0);    // does nothing, because the first touch still waits for the server
        Bag.ConsumeItem(LivingFire, materialsLost);
        if (answer is not null)
            play.Server.Answer(answer);
        if (materialsLost > 0)
            Assert.True(WaitForMessage("재료가 부족합니다."));
        play.Step(6f);

        Assert.Equal(expectedJewels, Jewels);
        Assert.Equal(expectedMaterials, Bag.GetItemCount(LivingFire));
        Assert.Equal(expectedScrolls, Mails.Count);
        Assert.Equal(expectedScrolls > 0 ? eWindowType.ProductionWindow : eWindowType.Enchantress, WindowType);
        foreach (MailInfo mail in Mails)
        {
            AssetInfoClass scroll = mail.assetList[0];
            Assert.Equal(S, scroll.itemQuility);
            Assert.Equal(1L, scroll.amount);
            Assert.Contains(scroll.itemID, (eItemID[])[MagicScrollSplash, MagicScrollSplash2, MagicScrollSplash3]);
        }
        Assert.DoesNotContain(Window.GetComponentsInChildren<KitButton>(), button => button.IsLocked);
    }

    [Fact]
    public void The_battle_is_paused_only_after_the_enchantress_has_started()
    {
        AddMaterials(EnchantInfo.All[0]);
        Open(eWindowType.Enchantress, 0, jewels: 4999);
        TouchPriceButton(0);
        ShellPlay.Windows.OnClick_Confirm();    // closes the window that says that a jewel is missing
        Assert.False(GameManager.Instance.IsPause());

        play.GiveAsset(eAssetType.Jewel, 1);
        TouchPriceButton(0);
        Assert.True(GameManager.Instance.IsPause());
        play.Server.Answer("no");
        Assert.True(GameManager.Instance.IsPause());

        CloseWindows();
        play.Step(0.5f);
        Assert.False(GameManager.Instance.IsPause());
    }

    /// <summary>When jewels are missing, a plus button leads from a workshop to the store. In a shop, the same window has no such button.</summary>
    [Theory]
    [InlineData(eWindowType.ItemShop, false)]
    [InlineData(eWindowType.AlchemistCamp, false)]
    [InlineData(eWindowType.Smithy, true)]
    public void Only_workshops_lead_to_the_store_when_jewels_are_missing(eWindowType window, bool hasPlusButton)
    {
        Bag.AddItem(GetItem(Metal, S), 10);
        Storage.AddItem(ItemData.Instance.GetItem(Ore1), 40);
        SetJewels(0);
        if (window == eWindowType.ItemShop)
            ShellPlay.Windows.Show<ItemInfo?>(play, window, GetItem(PromotionStone, A));
        else
            ShellPlay.Windows.Show(play, window);
        if (window == eWindowType.AlchemistCamp)
            ShowSecondTab();
        play.Step(0.5f);

        PriceButton jewelButton = Window.GetComponentsInChildren<PriceButton>().Last(button => button.Object.IsActive && button.Asset == eAssetType.Jewel);
        jewelButton.KitButton.Button.Click();
        play.Step(0.5f);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, WindowType);
        Assert.Equal(hasPlusButton, Window.GetComponentsInChildren<KitButton>().Any(IsVisiblePlusButton));
    }

    static bool IsVisiblePlusButton(KitButton button) => button.Object.IsActive && button.Icon?.SpriteName == "plus";

    [Theory]
    [InlineData(eAssetType.Jewel)]
    [InlineData(eAssetType.Gold)]
    [InlineData(eAssetType.Silver)]
    [InlineData(eAssetType.ResetTicket)]
    public void The_plus_button_opens_the_store_tab_that_sells_the_missing_currency(eAssetType asset)
    {
        Assert.False(Payment.RequireAffordable(play, asset, long.MaxValue));
        play.Step(0.5f);
        play.Touch(Window.GetComponentsInChildren<KitButton>().Single(IsVisiblePlusButton).Object);
        play.Step(0.5f);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        var storeTab = (eStoreType)StoreUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetActiveIndex();
        Assert.Contains(DataManager.Instance.userData.storeData.GetOffers(storeTab), offer => offer.GetSoldAsset() == asset);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_scroll_is_made_after_the_player_has_closed_the_window_or_chosen_another_one(bool isWindowClosed)
    {
        foreach (EnchantInfo enchantment in EnchantInfo.All)
            AddMaterials(enchantment);
        Open(eWindowType.Enchantress, 0, jewels: 5000);
        TouchPriceButton(0);
        if (isWindowClosed)
            ShellPlay.Windows.CloseWindow();
        else
            Recipes.ChooseRow(1);
        play.Server.Answer("OK");
        Assert.Equal(5000, Jewels);
        Assert.Empty(Mails);
    }

    [Fact]
    public void The_enchantress_counts_the_players_scrolls_of_all_grades()
    {
        Bag.AddItem(GetItem(MagicScrollSplash, S), 4);
        Bag.AddItem(GetItem(MagicScrollSplash2, S), 2);
        Bag.AddItem(GetItem(MagicScrollSplash3, S), 1);
        Bag.AddItem(GetItem(MagicScrollFrozen, S), 9);
        Open(eWindowType.Enchantress, 0, jewels: 0);
        Assert.Equal(4 + 2 + 1, Window.GetComponentsInChildren<ItemSlot>().First().GetItem()!.count);
    }

    [Fact]
    public void Scrolls_have_their_grades_with_the_chances_that_the_player_is_told()
    {
        int[] countsByGrade = new int[3];
        for (int i = 0; i < 100_000; i++)
            countsByGrade[EnchantInfo.All[0].ChooseRandomStrength()]++;
        Assert.Equal([79, 20, 1], countsByGrade.Select(count => (int)MathF.Round(count / 1000f)));
    }

    [Theory]
    [InlineData(eEnchantID.Splash, 10, 30)]
    [InlineData(eEnchantID.Piercing, 10, 30)]
    [InlineData(eEnchantID.None, 0, 0)]
    public void Scrolls_of_an_enchantment_differ_in_strength(eEnchantID enchantment, int expectedMin, int expectedMax)
    {
        Assert.Equal(expectedMin, Enchantress.GetMinAbilityPercentage(enchantment));
        Assert.Equal(expectedMax, Enchantress.GetMaxAbilityPercentage(enchantment));
    }
}
