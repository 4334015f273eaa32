/*
 * Plays the smith, the alchemist and the enchantress the way a player does: a test gives the
 * player items and currency, opens a station's window, touches buttons by their captions, and then
 * compares bag, storage, currency, mails and the shown window. Gear, metal and scrolls are counted
 * in the bag, while ore, wood, flowers and potions lie in the storage. Smith and alchemist finish
 * within the touch, but the enchantress first asks the server, so her tests must answer the
 * request or let time pass before they look at the result. Stocks have to be in place before a
 * window is opened or a button is touched, and the storage is filled up last, because no slot is
 * free afterwards.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The smith, the alchemist and the enchantress, used through their windows on the world map.</summary>
public sealed class StationTests : ItemWindowPlay
{
    /// <summary>
    /// MakeAll is the bare caption of the button. When materials suffice, the caption also contains
    /// the possible number, so a comparison with the whole text holds only without materials.
    /// </summary>
    const string MakeAll = "모두 제작", BuyPotions = "포션 구입", PotionsAreMade = "포션을 제작했습니다.", OwnedPotions = "보유량";

    /// <summary>
    /// The window writes these names directly before the chance in brackets, as in 상급(1%).
    /// </summary>
    const string StrongScroll = "상급", NormalScroll = "중급", WeakScroll = "하급";

    /// <summary>How the server can fail to say that the connection is fine.</summary>
    const string Refusal = "no", NoAnswer = "";

    /// <summary>
    /// xUnit creates a new instance for each test case, so this runs before every single one,
    /// including each row of a theory. The map is initialised before its tab is opened.
    /// </summary>
    public StationTests()
    {
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        Wait(seconds: 0.1f);
    }

    /// <summary>
    /// Single throws unless the open window has exactly one recipe list, so this works for the
    /// windows of the stations, but not while another window is on top.
    /// </summary>
    static RecipeList Recipes => Window.GetComponentsInChildren<RecipeList>().Single();

    /// <summary>
    /// The list can contain other buttons too, so only direct children of the object named "rows"
    /// count as recipes. The last of them differs from the recipe that a window of the smith begins
    /// with.
    /// </summary>
    static KitButton LastRecipe => Recipes.Object.GetComponentsInChildren<KitButton>().Last(row => row.Object.Parent!.Name == "rows");

    /// <summary>
    /// Relies on the product's slot being the first one in the window, before the slots of
    /// materials. An empty slot would make the test fail with an exception here.
    /// </summary>
    static eItemID ShownProduct => Window.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID;

    /// <summary>
    /// Stocks exceed the price, so the remainders show exactly what was taken: 25 - 10 = 15 metals,
    /// 100 - 40 = 60 ores and 100 - 15 = 85 jewels. The 500 metals of grade A must stay untouched,
    /// although they are far more plentiful.
    /// </summary>
    [Fact]
    public void The_smith_makes_reinforced_metal_of_10_metals_of_grade_S_40_ores_and_15_jewels()
    {
        Own(Metal, S, count: 25);
        Own(Metal, A, count: 500);
        Store(Ore1, 100);
        Own(eAssetType.Jewel, 100);

        OpenWindow(eWindowType.Smithy).Touch(Captions.Make);

        Assert.Equal(1, CountOwned(ReinforcedMetal));
        Assert.Equal(15, Count(Metal, S));
        Assert.Equal(500, Count(Metal, A));
        Assert.Equal(60, Storage.GetItemCount(Ore1));
        Assert.Equal(85, Jewels);
    }

    [Fact]
    public void In_a_full_bag_the_smiths_product_gets_the_slot_of_the_used_metal()
    {
        // Exactly ten metals, so that the smith uses up the whole stack and its slot becomes free.
        // With an eleventh one the stack would remain and the product would find no room. The
        // rings come last, because they take the slots that are left.
        Own(Metal, S, count: 10);
        Store(Ore1, 40);
        Own(eAssetType.Jewel, 15);
        FillBag(RingMage, S);

        OpenWindow(eWindowType.Smithy).Touch(Captions.Make);

        Assert.Equal(1, CountOwned(ReinforcedMetal));
    }

    /// <summary>
    /// Each row lacks a single piece of one ingredient and has exactly enough of the others, so the
    /// window that appears can only be about that one. Items and currency lead to different
    /// windows.
    /// </summary>
    [Theory]
    //          metal  ore  jewels  says what is missing
    [InlineData(9,     40,  15,     eWindowType.NotEnoughItemConfirm)]
    [InlineData(10,    39,  15,     eWindowType.NotEnoughItemConfirm)]
    [InlineData(10,    40,  14,     eWindowType.NotEnoughAssetConfirm)]
    public void If_anything_is_missing_the_smith_takes_nothing_and_a_window_says_what_it_is(int metal, int ore, long jewels, eWindowType window)
    {
        Own(Metal, S, count: metal);
        Store(Ore1, ore);
        Own(eAssetType.Jewel, jewels);

        OpenWindow(eWindowType.Smithy).Touch(Captions.Make);

        // The stocks are compared with the given numbers, which shows that nothing is taken before
        // everything has been checked.
        Assert.Equal(window, ShownWindow);
        Assert.Equal(0, CountOwned(ReinforcedMetal));
        Assert.Equal(metal, Count(Metal, S));
        Assert.Equal(ore, Storage.GetItemCount(Ore1));
        Assert.Equal(jewels, Jewels);
    }

    /// <summary>The product reinforces gear from level 30 on.</summary>
    [Fact]
    public void The_smith_says_for_which_gear_his_product_is_when_the_player_has_none_yet()
    {
        // Level 29 is one below the level from which the product is useful, so the player owns
        // gear, but none that fits.
        Own(Sword, S, level: 29);
        string requirement = GoodsRequirement.GetText(eAssetType.Item, ReinforcedMetal)!;

        OpenWindow(eWindowType.Smithy);

        Assert.Contains(requirement, WindowText);
    }

    /// <summary>A potion takes 40 pieces of wood, 40 flowers and 10 jewels.</summary>
    [Theory]
    //          jewels  potions
    [InlineData(25,     2)]
    [InlineData(1000,   20)]    // the most that one touch makes
    public void The_alchemist_brews_as_many_potions_as_the_player_can_pay(long jewels, int potions)
    {
        // 900 pieces suffice for 22 potions (22 * 40 = 880), so wood and flowers don't set the
        // limit in either row. With 25 jewels the price of 10 does, which allows 2 potions and
        // leaves 5 jewels. With 1000 jewels it is the maximum of 20, which leaves 100 pieces of
        // each material and 800 jewels.
        Store(Lumber1, 900);
        Store(Flower1, 900);
        Own(eAssetType.Jewel, jewels);
        OpenAlchemist(PortionDefence);

        Touch(Window.Find<PriceButton>(MakeAll));

        Assert.Equal(potions, Storage.GetItemCount(PortionDefence));
        Assert.Equal(900 - 40 * potions, Storage.GetItemCount(Lumber1));
        Assert.Equal(900 - 40 * potions, Storage.GetItemCount(Flower1));
        Assert.Equal(jewels - 10 * potions, Jewels);
        Assert.Equal(PotionsAreMade, ShownMessage);
    }

    [Fact]
    public void The_alchemist_sells_potions_for_the_shown_price()
    {
        // The price and its currency are read from the button itself, and the player gets exactly
        // that much. The purchase must therefore bring the balance to 0, and the test stays valid
        // when the price changes.
        AlchemistPotionRow offer = OpenPotionShop(PortionDefence);
        PriceButton buyButton = offer.Object.GetComponentsInChildren<PriceButton>().Single();
        Own(buyButton.Asset, buyButton.Price);

        offer.Touch(Captions.Buy);

        // Nothing was stored before, so the one stack in the storage must be the purchase.
        ItemInfo potions = Assert.Single(Storage.GetItems());
        Assert.Equal(PortionDefence, potions.itemID);
        Assert.Equal(potions.GetAmountForPurchase(), potions.count);
        Assert.Equal(0, CountOwned(buyButton.Asset));
        // The row has to show the new amount at once, without being opened again.
        Assert.Contains(Phrase.NameAndValue(Locale.Text(OwnedPotions), potions.count), offer.Object.GetVisibleTexts());
        Assert.True(WaitForMessage(ItemTexts.ItemIsBought));
    }

    /// <summary>Each of these potions takes 200 pieces of wood, 200 flowers and 50 jewels. A stack holds 199 pieces.</summary>
    [Fact]
    public void A_potion_can_take_its_materials_from_several_stacks()
    {
        // 450 pieces of wood fill two stacks and begin a third one (199 + 199 + 52), and 401
        // flowers leave 3 in the third. One potion already needs 200, more than a stack holds. Two
        // potions take 400 of each material and 100 jewels, so 50, 1 and 900 remain.
        Store(Lumber1, 450);
        Store(Flower1, 401);
        Own(eAssetType.Jewel, 1000);
        OpenAlchemist(RarePortionDefence);

        Touch(Window.Find<PriceButton>(MakeAll));

        Assert.Equal(2, Storage.GetItemCount(RarePortionDefence));
        Assert.Equal(50, Storage.GetItemCount(Lumber1));
        Assert.Equal(1, Storage.GetItemCount(Flower1));
        Assert.Equal(900, Jewels);
    }

    /// <summary>Each of these potions takes 200 pieces of wood, 200 flowers and 50 jewels.</summary>
    [Fact]
    public void The_alchemist_says_for_how_many_potions_the_materials_suffice()
    {
        // Wood for 2 potions and 50 pieces more, flowers for 2 and one more, jewels for 20: the
        // scarcest material decides, and the remainders are rounded away.
        Store(Lumber1, 2 * 200 + 50);
        Store(Flower1, 2 * 200 + 1);
        Own(eAssetType.Jewel, 1000);

        OpenAlchemist(RarePortionDefence);

        KitButton chosenRecipe = Recipes.Object.GetComponentsInChildren<KitButton>().Single(row => row.IsChosen);
        // The recipe's row ends with the possible number in brackets. OpenAlchemist relies on the
        // same form when it looks for a row.
        Assert.EndsWith("[2]", chosenRecipe.Caption!.Text, StringComparison.Ordinal);
        Assert.Contains("2", Window.Find<PriceButton>(MakeAll).KitButton.Caption!.Text, StringComparison.Ordinal);
    }

    /// <summary>Each of these potions takes 200 pieces of wood, 200 flowers and 50 jewels.</summary>
    [Fact]
    public void The_alchemist_names_the_price_of_one_potion_and_that_of_all_that_he_can_make()
    {
        Store(Lumber1, 2 * 200 + 50);
        Store(Flower1, 2 * 200 + 1);
        Own(eAssetType.Jewel, 1000);

        OpenAlchemist(RarePortionDefence);

        // The button for one potion shows 50 jewels, and the one for all shows the price of the
        // two potions that the materials allow, not of the 20 that the jewels would.
        Assert.Equal(50, ReadPrice(Window, Captions.Make));
        Assert.Equal(2 * 50, Window.Find<PriceButton>(MakeAll).Price);
    }

    [Fact]
    public void Without_materials_the_button_for_all_potions_names_no_number()
    {
        OpenAlchemist(PortionDefence);

        // Compares the whole caption, so that even a zero behind it would be noticed.
        Assert.Equal(MakeAll, Window.Find<PriceButton>(MakeAll).KitButton.Caption!.Text);
    }

    [Fact]
    public void The_alchemist_remembers_the_last_potion()
    {
        // Choosing the recipe is enough to be remembered; no potion is brewed here.
        OpenAlchemist(PortionHasteCriticalDamage);

        CloseWindows();
        OpenWindow(eWindowType.AlchemistCamp);

        Assert.Equal(PortionHasteCriticalDamage, ShownProduct);
    }

    [Fact]
    public void The_smith_always_begins_with_his_first_product()
    {
        OpenWindow(eWindowType.Smithy);
        Wait(seconds: 0.4f);
        Touch(LastRecipe);
        // Makes sure that the touch has really changed the choice. Otherwise the last assertion
        // would hold even if the smith remembered his product.
        Assert.NotEqual(ReinforcedMetal, ShownProduct);

        CloseWindows();
        OpenWindow(eWindowType.Smithy);

        Assert.Equal(ReinforcedMetal, ShownProduct);
    }

    /// <summary>
    /// The rows differ in whether a remembered recipe exists. In the second one it is a potion
    /// without a stack in the full storage, so it must give way to one that can be stored.
    /// </summary>
    [Theory]
    [InlineData("has never seen the alchemist")]
    [InlineData("has made another potion last time")]
    public void If_the_storage_is_full_the_alchemist_begins_with_a_potion_that_fits_onto_its_stack(string player)
    {
        if (player == "has made another potion last time")
        {
            // Has to happen before the storage is filled, since it only makes the alchemist
            // remember another recipe.
            OpenAlchemist(PortionDefence);
            CloseWindows();
        }
        FillStorageWithMaterialsForTwoPotionsAndOneOfThem(PortionCriticalTough);

        OpenWindow(eWindowType.AlchemistCamp);
        // Read before the touch, so that it is the choice with which the window opened, and not
        // one that changed after brewing.
        eItemID firstShownPotion = ShownProduct;
        Touch(Captions.Make);

        Assert.Equal(PortionCriticalTough, firstShownPotion);
        // One potion was there already, and the touch adds one to its stack.
        Assert.Equal(1 + 1, Storage.GetItemCount(PortionCriticalTough));
    }

    /// <summary>A potion takes 40 pieces of wood, 40 flowers and 10 jewels.</summary>
    [Fact]
    public void For_a_full_storage_the_alchemist_brews_only_the_potions_that_fit_onto_their_stack()
    {
        // 199 pieces of wood would pay for 4 potions, but the stack has room for 3. That leaves
        // 199 - 120 = 79 pieces and 970 jewels. The rest of the wood keeps its slot occupied, so
        // brewing doesn't make room for a new stack.
        FillStorageWithPotionsAndTheirMaterials(roomForPotions: 3);
        OpenAlchemist(PortionDefence);

        Touch(Window.Find<PriceButton>(MakeAll));

        Assert.Equal(199 - 3 * 40, Storage.GetItemCount(Lumber1));
        Assert.Equal(1000 - 3 * 10, Jewels);
    }

    [Fact]
    public void If_no_potion_fits_into_the_storage_the_alchemist_takes_nothing_and_a_window_offers_a_larger_storage()
    {
        // The potions' stack is full, and the 4 payable potions would still leave 39 pieces of
        // each material. No slot could become free, so not even one potion has a place.
        FillStorageWithPotionsAndTheirMaterials(roomForPotions: 0);
        OpenAlchemist(PortionDefence);

        Touch(Window.Find<PriceButton>(MakeAll));

        Assert.Equal(eWindowType.NeedAssetQuestion, ShownWindow);
        Assert.Equal(1000, Jewels);
    }

    [Fact]
    public void For_a_full_storage_the_alchemist_sells_a_potion_that_fits_onto_its_stack()
    {
        const long price = 100;
        // The stack lacks one piece, which is what a purchase brings. Hence it is exactly full
        // afterwards, although the storage has no empty slot.
        int fullStack = AddAlmostFullStack(PortionDefence, room: 1);
        FillStorage();
        Own(eAssetType.Jewel, 1000);

        OpenPotionShop(PortionDefence).Touch(Captions.Buy);

        Assert.Equal(fullStack, Storage.GetItemCount(PortionDefence));
        Assert.Equal(1000 - price, Jewels);
        // The potion must go onto its stack and not take a detour by mail, and the shop stays
        // open.
        Assert.Empty(Mails);
        Assert.Equal(eWindowType.AlchemistCamp, ShownWindow);
    }

    [Fact]
    public void If_a_potion_doesnt_fit_into_the_storage_the_alchemist_offers_a_larger_storage_in_place_of_it()
    {
        // With no room on the stack and no empty slot, neither jewels nor potions may change, and
        // nothing may come by mail instead.
        int fullStack = AddAlmostFullStack(PortionDefence, room: 0);
        FillStorage();
        Own(eAssetType.Jewel, 1000);

        OpenPotionShop(PortionDefence).Touch(Captions.Buy);

        Assert.Equal(fullStack, Storage.GetItemCount(PortionDefence));
        Assert.Equal(1000, Jewels);
        Assert.Empty(Mails);
        Assert.Equal(eWindowType.NeedAssetQuestion, ShownWindow);
    }

    /// <summary>
    /// The window begins with the splash enchantment, whose strength is drawn at random, so each of
    /// its three scrolls is accepted. The 5000 jewels are exactly the price, hence 0 remain.
    /// </summary>
    [Fact]
    public void The_enchantress_takes_jewels_and_materials_and_sends_a_scroll_by_mail()
    {
        OpenEnchantressWithMaterials(jewels: 5000);

        Touch(Captions.Make);
        AnswerAndWait("OK");

        // Single also proves that there is just one mail; the scroll is its first attachment.
        AssetInfoClass scroll = Assert.Single(Mails).assetList[0];
        Assert.Contains(scroll.itemID, (eItemID[])[MagicScrollSplash, MagicScrollSplash2, MagicScrollSplash3]);
        Assert.Equal(S, scroll.itemQuility);
        Assert.Equal(1, scroll.amount);
        Assert.Equal(0, Jewels);
        Assert.Equal(0, CountOwned(LivingFire));
        Assert.Equal(eWindowType.ProductionWindow, ShownWindow);
    }

    [Fact]
    public void An_impatient_second_touch_doesnt_pay_the_enchantress_twice()
    {
        const long price = 5000;
        // Jewels for two scrolls, so that a lack of them can't be what stops the second payment.
        OpenEnchantressWithMaterials(jewels: 2 * price);

        Touch(Captions.Make);
        Touch(Captions.Make);    // The first touch still waits for the server.
        AnswerAndWait("OK");

        Assert.Single(Mails);
        Assert.Equal(price, Jewels);
    }

    /// <summary>
    /// Refusal is sent as an answer, while NoAnswer sends nothing and lets the time in
    /// AnswerAndWait pass. Both must leave jewels and materials as they were.
    /// </summary>
    [Theory]
    [InlineData(Refusal)]
    [InlineData(NoAnswer)]
    public void Without_a_connection_the_enchantress_takes_nothing_and_the_player_can_try_again(string answer)
    {
        OpenEnchantressWithMaterials(jewels: 5000);

        Touch(Captions.Make);
        AnswerAndWait(answer);

        Assert.Empty(Mails);
        Assert.Equal(5000, Jewels);
        Assert.Equal(30, CountOwned(LivingFire));
        // A button that stayed locked after the request would keep the player from trying again.
        Assert.DoesNotContain(Window.GetComponentsInChildren<KitButton>(), button => button.IsLocked);
    }

    [Fact]
    public void If_a_material_is_used_up_elsewhere_before_the_server_answers_no_scroll_is_made()
    {
        OpenEnchantressWithMaterials(jewels: 5000);

        Touch(Captions.Make);
        // One of the 30 pieces vanishes between the touch and the answer. The materials must
        // therefore be checked again when the answer comes, and the 29 others and the jewels stay.
        Bag.ConsumeItem(LivingFire, 1);
        play.Server.Answer("OK");

        Assert.True(WaitForMessage(ItemTexts.MaterialIsMissing));
        Assert.Empty(Mails);
        Assert.Equal(5000, Jewels);
        Assert.Equal(29, CountOwned(LivingFire));
    }

    /// <summary>
    /// The request is already on its way when the player closes the window or chooses another
    /// recipe. A good answer that comes later must not be applied to the old choice.
    /// </summary>
    [Theory]
    [InlineData("closed the window")]
    [InlineData("chosen another scroll")]
    public void No_scroll_is_made_if_the_player_has_changed_his_mind_before_the_server_answers(string change)
    {
        OpenEnchantressWithMaterials(jewels: 5000);

        Touch(Captions.Make);
        if (change == "closed the window")
            ShellPlay.Windows.CloseWindow();
        else
            Touch(LastRecipe);
        play.Server.Answer("OK");

        Assert.Equal(5000, Jewels);
        Assert.Empty(Mails);
    }

    /// <summary>
    /// The pause begins with the touch and doesn't end with the server's refusal, but when the
    /// windows are closed. The half second gives the battle time to go on.
    /// </summary>
    [Fact]
    public void The_battle_pauses_when_the_enchantress_starts_until_the_player_leaves_her()
    {
        OpenEnchantressWithMaterials(jewels: 5000);
        Assert.False(GameManager.Instance.IsPause());

        Touch(Captions.Make);
        Assert.True(GameManager.Instance.IsPause());
        play.Server.Answer(Refusal);
        Assert.True(GameManager.Instance.IsPause());

        CloseWindows();
        Wait(seconds: 0.5f);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void The_battle_goes_on_if_the_player_cant_pay_the_enchantress()
    {
        // One jewel less than the price. The request isn't made, so the battle must not pause, and
        // OK leads back to the window of the enchantress.
        OpenEnchantressWithMaterials(jewels: 4999);

        Touch(Captions.Make);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        Touch(Captions.OK);

        Assert.Equal(eWindowType.Enchantress, ShownWindow);
        Assert.False(GameManager.Instance.IsPause());
    }

    [Fact]
    public void The_enchantress_counts_the_players_scrolls_of_all_strengths()
    {
        // Different counts make it visible which kinds are added: 4 + 2 + 1 = 7. The nine frozen
        // scrolls would give 16.
        Own(MagicScrollSplash, S, count: 4);
        Own(MagicScrollSplash2, S, count: 2);
        Own(MagicScrollSplash3, S, count: 1);
        Own(MagicScrollFrozen, S, count: 9);    // another enchantment

        OpenWindow(eWindowType.Enchantress);

        int shownCount = Window.GetComponentsInChildren<ItemSlot>().First().GetItem()!.count;
        Assert.Equal(4 + 2 + 1, shownCount);
    }

    [Fact]
    public void Scrolls_have_their_strengths_with_the_chances_that_the_player_is_told()
    {
        // Indexed by strength, with EnchantInfo.Strong, Normal and Weak as positions. Of 100,000
        // draws, 1%, 20% and 79% are 1000, 20,000 and 79,000. The ranges allow 500 on either side,
        // about four standard deviations for the two larger counts.
        int[] scrolls = new int[3];
        for (int i = 0; i < 100_000; i++)
            scrolls[EnchantInfo.All[0].ChooseRandomStrength()]++;

        OpenWindow(eWindowType.Enchantress);

        Window.AssertShows($"{StrongScroll}(1%)", $"{NormalScroll}(20%)", $"{WeakScroll}(79%)");
        Assert.InRange(scrolls[EnchantInfo.Strong], 500, 1500);
        Assert.InRange(scrolls[EnchantInfo.Normal], 19_500, 20_500);
        Assert.InRange(scrolls[EnchantInfo.Weak], 78_500, 79_500);
    }

    /// <summary>
    /// Without an enchantment both ends are 0, which also satisfies the factor of three.
    /// </summary>
    [Theory]
    //          enchantment          weakest  strongest
    [InlineData(eEnchantID.Splash,   10,      30)]
    [InlineData(eEnchantID.Piercing, 10,      30)]
    [InlineData(eEnchantID.None,     0,       0)]
    public void The_strongest_scroll_gives_three_times_as_much_as_the_weakest(eEnchantID enchantment, int weakestPercentage, int strongestPercentage)
    {
        Assert.Equal(weakestPercentage, Enchantress.GetMinAbilityPercentage(enchantment));
        Assert.Equal(strongestPercentage, Enchantress.GetMaxAbilityPercentage(enchantment));
    }

    [Fact]
    public void When_jewels_are_missing_the_smith_leads_to_the_store()
    {
        // Metal and ore are exactly enough and no jewels are given, so jewels are what is missing.
        Own(Metal, S, count: 10);
        Store(Ore1, 40);

        OpenWindow(eWindowType.Smithy).Touch(Captions.Make);

        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        Assert.True(Window.ShowsSprite("plus"));
    }

    /// <summary>
    /// Two shops are tried without any jewels, the alchemist's and the one for promotion stones.
    /// The window about missing jewels is the same as at the smith's, but without the button to the
    /// store.
    /// </summary>
    [Fact]
    public void When_jewels_are_missing_in_a_shop_it_doesnt_lead_to_another_one()
    {
        OpenPotionShop(PortionDefence).Touch(Captions.Buy);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        Assert.False(Window.ShowsSprite("plus"));

        CloseWindows();
        OpenShop(PromotionStone, A).Touch(Captions.Buy);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        Assert.False(Window.ShowsSprite("plus"));
    }

    [Theory]
    [InlineData(eAssetType.Jewel)]
    [InlineData(eAssetType.Gold)]
    [InlineData(eAssetType.Silver)]
    [InlineData(eAssetType.ResetTicket)]
    public void The_plus_button_opens_the_store_tab_that_sells_the_missing_currency(eAssetType asset)
    {
        // No balance reaches long.MaxValue, so each currency counts as missing, whatever the
        // player owns.
        Payment.RequireAffordable(play, asset, long.MaxValue);
        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);

        Touch("plus");
        Wait(seconds: 0.5f);

        Assert.Equal(eWindowType.None, ShownWindow);
        var storeTab = (eStoreType)StoreUI.Instance.Object.GetComponentsInChildren<TabControl>().First().GetActiveIndex();
        // The test asks the opened tab for an offer of the missing currency and names no tab, so
        // offers can move to another tab without breaking it.
        Assert.Contains(DataManager.Instance.userData.storeData.GetOffers(storeTab), offer => offer.GetSoldAsset() == asset);
    }

    /// <summary>Puts materials or potions into the kingdom's storage.</summary>
    static void Store(eItemID id, int count) => Storage.AddItem(ItemData.Instance.GetItem(id), count);

    /// <summary>Fills the empty slots of the storage with ore.</summary>
    static void FillStorage()
    {
        // AddNewItem begins a new slot for each ore, which lets the loop end. Stacks that exist
        // already keep their free room.
        while (!Storage.IsFull())
            Storage.AddNewItem(ItemData.Instance.GetItem(Ore1)!);
    }

    /// <summary>Leaves no empty slot beside a potion and the materials for it and for another one. The player can pay for both.</summary>
    static void FillStorageWithMaterialsForTwoPotionsAndOneOfThem(eItemID potion)
    {
        // Fifty pieces of each material make two kinds of potion possible, but just one of them
        // gets a stack here. It must be stored before FillStorage takes the remaining slots.
        foreach (eItemID material in (eItemID[])[Lumber2, Flower4, Flower2])
            Store(material, 50);
        Store(potion, 1);
        FillStorage();
        Own(eAssetType.Jewel, 1000);
    }

    /// <summary>Leaves no empty slot beside a stack of potions, 199 pieces of wood and 199 flowers. The player has 1000 jewels.</summary>
    static void FillStorageWithPotionsAndTheirMaterials(int roomForPotions)
    {
        // The potions' stack comes first; afterwards there is no slot for it. With roomForPotions
        // 3, the stack lacks three pieces, and with 0 it is full.
        AddAlmostFullStack(PortionDefence, roomForPotions);
        Store(Lumber1, 199);
        Store(Flower1, 199);
        FillStorage();
        Own(eAssetType.Jewel, 1000);
    }

    /// <summary>Puts a stack into the storage that has room for only a few more pieces.</summary>
    /// <returns>How many pieces a full stack has.</returns>
    static int AddAlmostFullStack(eItemID id, int room)
    {
        // The size comes from the item's data, so the tests don't depend on a fixed number for
        // potions.
        int fullStack = ItemData.Instance.GetItem(id)!.GetMaxStackCount();
        Store(id, fullStack - room);
        return fullStack;
    }

    /// <summary>Opens the alchemist's window and chooses a potion.</summary>
    static void OpenAlchemist(eItemID potion)
    {
        OpenWindow(eWindowType.AlchemistCamp);
        Wait(seconds: 0.4f);
        // The bracket after the name keeps a potion whose name merely begins in the same way from
        // matching, which would make Single throw. Rows without a caption are passed over.
        string title = $"{ItemData.Instance.GetItem(potion)!.GetItemName(needShort: false)} [";    // ends with the possible number
        Touch(Recipes.Object.GetComponentsInChildren<KitButton>().Single(row => row.Caption?.Text.StartsWith(title, StringComparison.Ordinal) == true));
    }

    /// <summary>Opens the alchemist's shop, and returns the row that sells a potion.</summary>
    static AlchemistPotionRow OpenPotionShop(eItemID potion)
    {
        OpenWindow(eWindowType.AlchemistCamp);
        Touch(Window.Find<Button>(BuyPotions));
        // The titles in the shop contain BBCode, unlike the captions of the recipes, so the name
        // is compared in that form.
        string name = ItemData.Instance.GetItem(potion)!.GetItemNameBBCode(needShort: false);
        return Window.GetComponentsInChildren<AlchemistPotionRow>().Single(row => row.Object.GetRequiredComponent<ListRow>().Title.Text == name);
    }

    /// <summary>Gives the player the materials for one scroll of each kind, which also costs 5000 jewels, and opens the window of the enchantress.</summary>
    static void OpenEnchantressWithMaterials(long jewels)
    {
        // Adds up the materials over the enchantments. The fire is needed by the first one alone:
        // its scroll uses up all 30 pieces.
        foreach (var (material, count) in EnchantInfo.All.SelectMany(enchantment => enchantment.Materials))
            Own(material, count: count);
        Own(eAssetType.Jewel, jewels);
        OpenWindow(eWindowType.Enchantress);
        Wait(seconds: 0.4f);
    }

    /// <summary>Answers the request of the enchantress, and waits until the scroll is there or the player can try again.</summary>
    void AnswerAndWait(string answer)
    {
        // Without an answer the request stays open, and the six seconds must be long enough for
        // the window to give up by itself. The same time covers the making of the scroll after a
        // good answer.
        if (answer != NoAnswer)
            play.Server.Answer(answer);
        Wait(seconds: 6f);
    }
}
