/*
 * Checks what the store's rows, its question window and its explanations show, and compares it
 * with the data of the offers. A test usually changes the data first (use times, purchase counts,
 * coins, the clock), then opens a row, a tab or a window and reads the visible texts. Tests that
 * hold on to a row while the data changes wait a moment before they read it again, because an open
 * row catches up only as game time passes. Expected texts come from Locale and from the offers
 * themselves where possible, so that they follow changes of wording. The helpers at the end find
 * the row of an offer and write its price the way the store does.
 */
using static Vellicor.Game.Tests.StoreTexts;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>What the rows of the store say, and what a touch on them explains.</summary>
public sealed class OfferRowTests : StorePlay
{
    /// <summary>
    /// Must cover both starter packages and the pack Jewel6, since the tests that use it expect
    /// that the player can then pay for them.
    /// </summary>
    const int ManyCoins = 1_000_000;

    [Theory]
    [InlineData(eStoreType.FreeShop)]
    [InlineData(eStoreType.GoldShop)]
    [InlineData(eStoreType.HonorShop)]
    [InlineData(eStoreType.JewelShop)]
    [InlineData(eStoreType.CashShop)]
    public void Each_offer_of_a_tab_has_a_row_with_its_picture_its_title_and_its_price(eStoreType tab)
    {
        // An empty use time makes a free offer ready. Otherwise its button could show the time to
        // wait instead of the word for free, which DescribePrice expects. This comes before the
        // store opens, so that the rows start with the right text.
        Player.storeData.GetOffers(eStoreType.FreeShop).ForEach(offer => offer.useTime = "");

        StoreUI.Open(tab);

        List<StoreInfo> offers = Player.storeData.GetOffers(tab);
        // Equal counts alone would also fit a doubled row beside a missing one. FindRow closes
        // that gap below, because it accepts exactly one row for each offer.
        Assert.Equal(offers.Count, Rows.Count());
        // Two rows at the same height would cover each other, although each has the right texts.
        Assert.Distinct(Rows.Select(row => row.Y));
        Assert.All(offers, offer =>
        {
            SceneObject row = FindRow(offer);
            Assert.True(row.ShowsSprite(offer.GetSprite()));
            Assert.Contains(DescribePrice(offer), row.GetVisibleTexts());
        });
    }

    /// <summary>
    /// Each number is searched for as a part of the row's whole text, so the words around it may
    /// change. Its form may not: 2000 without the comma would fail.
    /// </summary>
    [Theory]
    //          offer                 what its row names
    [InlineData(StarterPackage1,      new[] { "2,000", "+5" })]
    [InlineData(StarterPackage2,      new[] { "8,000", "+10" })]
    [InlineData(LiteDailyJewelPackage, new[] { "200", "10", "30" })]
    [InlineData(DailyJewelPackage,    new[] { "400", "20", "30" })]
    [InlineData(MonthlyPackage,       new[] { "80,000", "2,000", "72", "120" })]
    [InlineData(RandomBoxSWeapon30,   new[] { "+30" })]
    [InlineData(RandomBoxSArmor30,    new[] { "+30" })]
    [InlineData(CashToJewel3,         new[] { "5,200" })]
    [InlineData(BlessingJewelPackage, new[] { "300", "3%" })]
    public void The_row_of_a_package_names_the_numbers_and_the_levels_of_what_it_contains(eStoreItemID offer, string[] numbers)
    {
        string row = OpenRow(offer).Read();

        Assert.All(numbers, number => Assert.Contains(number, row));
    }

    [Fact]
    public void The_row_of_room_for_more_tickets_says_how_many_the_player_can_own_then()
    {
        Assert.Contains("2 → 3", OpenRow(IncreaseMaxCountForDungeonTicket).Read());
    }

    [Theory]
    [InlineData(Speed3x2)]
    [InlineData(CashGoldBuff)]
    public void A_buff_for_four_weeks_says_that_its_time_also_runs_while_the_game_is_closed(eStoreItemID buff)
    {
        Assert.Contains(Locale.Text(TimeRunsWithoutGame), OpenRow(buff).Read());
    }

    [Theory]
    [InlineData(eStoreType.CashShop,  true)]
    [InlineData(eStoreType.JewelShop, false)]
    public void Only_where_offers_cost_coins_the_store_says_that_they_are_no_real_money(eStoreType tab, bool saysSo)
    {
        StoreUI.Open(tab);

        Assert.Equal(saysSo, StoreUI.Instance.Object.GetVisibleTexts().Contains(Locale.Text(CoinsAreNoMoney)));
    }

    [Fact]
    public void The_store_opens_with_the_tab_that_was_open_last()
    {
        // The row's title stands for its tab: if the store came back with another tab, this title
        // wouldn't be among the visible texts.
        SceneObject row = OpenRow(GoldToSilver1);
        string title = row.GetVisibleTexts().First();

        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.Store);

        Assert.Contains(title, StoreUI.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void While_the_store_is_open_the_player_sees_his_honour_points_and_reset_tickets()
    {
        OpenTab(eMainMenu.Store);
        Wait(seconds: 0.1f);

        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.HonorPoint));
        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.ResetTicket));
        // Without this line, a display that shows a counter for each kind of asset would pass too.
        Assert.Null(AssetUI.Instance.FindCounter(eAssetType.RebirthPoint));
    }

    [Fact]
    public void The_button_of_a_free_box_shows_how_long_the_player_must_wait_for_it()
    {
        // The use time is when the box was last opened. Three of the 24 hours have passed, so 21
        // are left.
        FindOffer(RandomWeaponB).useTime = Util.GetAddTime(-3 * Util.HourSeconds);    // of a whole day

        Assert.Contains(Locale.Text(Hours, 21), OpenRow(RandomWeaponB).GetVisibleTexts());
    }

    [Fact]
    public void The_button_of_the_free_double_speed_shows_how_long_the_present_one_runs()
    {
        // The extra second keeps the time left from dropping below ten minutes while the row
        // opens. 601 seconds are still shown as 10 minutes, but 599 would be shown as 9.
        Player.userSaveData.finishSpeedTime = Util.GetAddTime(10 * Util.MinuteSeconds + 1);

        Assert.Contains(Locale.Text(Minutes, 10), OpenRow(FreeSpeed2X).GetVisibleTexts());
    }

    [Theory]
    [InlineData(BlessingJewel)]
    [InlineData(BlessingJewelPackage)]
    public void An_offer_with_a_limit_says_how_often_it_can_still_be_bought(eStoreItemID offer)
    {
        // The limit is read from the offer instead of being written here, because the two offers
        // needn't have the same one.
        int purchasesAtFirst = FindOffer(offer).GetRemainingPurchases();
        SceneObject row = OpenRow(offer);
        // The text must be read before the purchases are counted, as the same row shows the
        // smaller number afterwards.
        string textAtFirst = row.Read();

        CountPurchases(offer, 3);
        Wait(seconds: 1f);

        Assert.Contains(Locale.Text(LimitedTimes, purchasesAtFirst), textAtFirst);
        Assert.Contains(Locale.Text(LimitedTimes, purchasesAtFirst - 3), row.Read());
    }

    [Fact]
    public void A_price_that_rises_with_a_purchase_is_shown_at_once()
    {
        SceneObject row = OpenRow(BlessingJewel);

        // Purchases 1 to 10 cost 100 each, so the row must now show the price of the eleventh,
        // 200. It isn't opened again, which is what "at once" in the test's name means.
        CountPurchases(BlessingJewel, 10);    // The first ten cost 100.
        Wait(seconds: 1f);

        Assert.Contains("200", row.GetVisibleTexts());
    }

    [Fact]
    public void A_starter_package_disappears_when_it_has_been_bought()
    {
        // The row is fetched while the package is still for sale, and kept, so that the test can
        // see this very object being switched off.
        SceneObject row = OpenRow(StarterPackage1);

        CountPurchases(StarterPackage1, 1);
        Wait(seconds: 1f);

        Assert.False(row.IsActive);
    }

    [Fact]
    public void A_ribbon_on_each_pack_of_jewels_promises_three_for_two()
    {
        Assert.Contains(Locale.Text(ThreePacksForTwo), OpenRow(CashToJewel1).GetVisibleTexts());
        Assert.Contains(Locale.Text(ThreePacksForTwo), OpenRow(CashToJewel6).GetVisibleTexts());
    }

    /// <summary>Two circles stand for two purchases. The second pack contains the jewels twice.</summary>
    [Fact]
    public void After_a_pack_of_jewels_its_row_promises_the_bonus_for_the_next_one()
    {
        // Counted before the purchase, to show that the circle isn't bright from the start.
        int brightCirclesAtFirst = CountBrightCircles(OpenRow(CashToJewel3));

        CountPurchases(CashToJewel3, 1);
        SceneObject row = OpenRow(CashToJewel3);

        Assert.Equal(0, brightCirclesAtFirst);
        Assert.Equal(1, CountBrightCircles(row));
        Assert.Contains(Locale.Text(NextPackIsDoubled), row.Read());
    }

    /// <summary>On the 1st and the 15th of each month, the purchases are counted anew.</summary>
    [Fact]
    public void The_row_of_a_pack_of_jewels_says_until_when_its_bonus_holds()
    {
        CountPurchases(CashToJewel3, 1);

        Assert.Contains(BonusEndsInMiddleOfMonth, OpenRow(CashToJewel3).Read());
    }

    [Fact]
    public void A_bonus_that_an_event_gift_has_promised_holds_without_an_end()
    {
        // The bonus is granted here without a counted purchase. That is why the row must promise
        // the doubled pack but must not name the day on which purchases are counted anew.
        FindOffer(CashToJewel4).DoubleNextPurchase();

        string row = OpenRow(CashToJewel4).Read();

        Assert.Contains(Locale.Text(NextPackIsDoubled), row);
        Assert.DoesNotContain(BonusEndsInMiddleOfMonth, row);
    }

    /// <summary>The package pays at midnight.</summary>
    [Fact]
    public void The_row_of_a_running_daily_package_tells_when_it_pays_again_and_when_it_ends()
    {
        // The time until midnight depends on the clock, so the test fixes it. From 12:30 there are
        // 11 hours and 30 minutes left, which the row shows as 11h. The clock is set before the
        // end of the package is reckoned.
        TimeManager.serverTime = new DateTime(2026, 3, 1, 12, 30, 0);
        Player.userSaveData.dailyJewelPackageFinishTime = Util.GetAddDayTime(10);
        SceneObject row = OpenRow(DailyJewelPackage);
        string textOfRunningPackage = row.Read();

        // A package that ends now no longer pays, so the hours until the next payment must vanish
        // from the row that is already open.
        Player.userSaveData.dailyJewelPackageFinishTime = Util.Now();
        Wait(seconds: 1f);

        Assert.Contains(Phrase.NameAndValue(Locale.Text(TimeLeft), Locale.Text(Days, 10)), textOfRunningPackage);
        Assert.Contains("11h", textOfRunningPackage);
        Assert.DoesNotContain("11h", row.Read());
    }

    [Fact]
    public void The_monthly_package_says_when_it_can_be_bought_again()
    {
        // Three of the 28 days have passed, so 25 are left.
        EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddDayTime(-3);    // It can be bought every four weeks.

        Assert.Contains(Phrase.NameAndValue(Locale.Text(TimeUntilNextPurchase), Locale.Text(Days, 25)), OpenRow(MonthlyPackage).GetVisibleTexts());
    }

    [Theory]
    [InlineData(RandomWeaponAS2)]
    [InlineData(JewelToGold1)]
    [InlineData(CashToJewel1)]
    public void The_question_before_a_purchase_names_the_offer_and_its_price(eStoreItemID id)
    {
        OpenWindow(eWindowType.PurchaseConfirm, FindOffer(id));

        Assert.Contains(FindOffer(id).GetTitle(), WindowText);
        Assert.Contains(DescribePrice(FindOffer(id)), Window.GetVisibleTexts());
    }

    [Fact]
    public void The_question_before_a_random_box_tells_the_odds_of_both_qualities()
    {
        OpenWindow(eWindowType.PurchaseConfirm, FindOffer(RandomWeaponAS2));

        Assert.Contains(Phrase.NameAndValue(Locale.Text(OddsOfQuality, "A"), Phrase.Percent(70)), WindowText);
        Assert.Contains(Phrase.NameAndValue(Locale.Text(OddsOfQuality, "S"), Phrase.Percent(30)), WindowText);
    }

    [Fact]
    public void The_question_before_a_pack_of_jewels_says_how_many_it_contains()
    {
        OpenWindow(eWindowType.PurchaseConfirm, FindOffer(CashToJewel3));

        Assert.Contains("5,200", WindowText);
    }

    [Fact]
    public void The_switch_beside_a_free_offer_turns_its_red_dot_on()
    {
        SceneObject row = OpenRow(FreeCoin);
        Wait(seconds: 1f);
        bool hasMarkAtFirst = row.ShowsMark();

        // Single also checks that the row has exactly one switch; with none or several it throws.
        Touch(row.GetComponentsInChildren<Toggle>().Single());
        Wait(seconds: 1f);

        Assert.False(hasMarkAtFirst);
        Assert.True(row.ShowsMark());
    }

    [Fact]
    public void A_free_offer_has_no_red_dot_while_the_player_must_wait_for_it()
    {
        SceneObject row = OpenRow(FreeCoin);
        // The switch is turned on first. If it stayed off, the dot would be missing for that
        // reason, and the test would say nothing about the waiting time.
        Touch(row.GetComponentsInChildren<Toggle>().Single());

        FindOffer(FreeCoin).useTime = Util.Now();
        Wait(seconds: 1f);

        Assert.False(row.ShowsMark());
    }

    [Fact]
    public void A_free_box_that_can_be_opened_marks_the_whole_store()
    {
        // If another free offer were still ready, the store would be marked anyway, and the box
        // opened below would prove nothing.
        UseAllFreeOffers();
        bool hasMarkWithoutFreeOffer = StoreUI.Instance.HasMark();

        FindOffer(RandomJewel1).useTime = "";

        Assert.False(hasMarkWithoutFreeOffer);
        Assert.True(StoreUI.Instance.HasMark());
    }

    /// <summary>Of what is sold for coins, only the starter packages are worth a red dot. Each is sold once.</summary>
    [Fact]
    public void Starter_packages_mark_the_store_as_soon_as_the_player_has_enough_coins_until_he_has_bought_them()
    {
        // Ready free offers mark the store as well, so they must be out of the way before the
        // coins are given.
        UseAllFreeOffers();

        OwnCoins(ManyCoins);
        bool isMarkedWithCoins = StoreUI.Instance.HasMark();
        // Both packages must be counted as bought. With one left and enough coins, the mark would
        // stay.
        CountPurchases(StarterPackage1, 1);
        CountPurchases(StarterPackage2, 1);

        Assert.True(isMarkedWithCoins);
        Assert.False(StoreUI.Instance.HasMark());
    }

    /// <summary>The server gives the player coins each day. Their number must be up to date when he wants to spend them.</summary>
    [Theory]
    [InlineData("the tab with the offers for coins")]
    [InlineData("the special market")]
    [InlineData("the question before a purchase")]
    public void New_coins_count_as_soon_as_the_player_opens(string place)
    {
        // The store starts on another tab, so that showing the tab with the offers for coins is a
        // real change.
        StoreUI.Open(eStoreType.FreeShop);
        OwnCoins(0);
        // From here on, the game's own number is out of date: it still counts 0 coins while the
        // server has a million. Only a new question to the server can make the pack affordable.
        SetCoinsOnServer(ManyCoins);
        bool couldPayBefore = IAPManager.Instance.CanPay(eRealStoreItemID.Jewel6);

        // Any text other than the first two leads to the last branch, so a new place needs a
        // branch of its own.
        if (place == "the tab with the offers for coins")
            StoreUI.Instance.ShowTab((int)eStoreType.CashShop);
        else if (place == "the special market")
            OpenWindow(eWindowType.SpecialMarket);
        else
            OpenWindow(eWindowType.PurchaseConfirm, FindOffer(CashToJewel6));
        // Leaves time for the server's answer with the new number of coins.
        Wait(seconds: 0.2f);

        Assert.False(couldPayBefore);
        Assert.True(IAPManager.Instance.CanPay(eRealStoreItemID.Jewel6));
    }

    [Fact]
    public void A_touch_on_the_picture_of_an_offer_explains_what_it_gives()
    {
        Touch(OpenRow(BlessingJewel).GetComponentsInChildren<ItemCell>().First());

        string aboutBlessingJewels = ItemData.Instance.GetItem(eItemID.BlessingJewel)!.tooltip;
        Assert.Equal(aboutBlessingJewels, ToolTip.Instance.Object.Read());
    }

    [Theory]
    //          offer              what the explanation names
    [InlineData(IslandShieldJewel, "24")]     // hours
    [InlineData(DailyJewelPackage, "400")]    // jewels on each day
    public void A_touch_on_the_picture_of_a_package_tells_how_much_it_gives(eStoreItemID offer, string number)
    {
        Touch(OpenRow(offer).GetComponentsInChildren<ItemCell>().First());

        Assert.Contains(number, ToolTip.Instance.Object.Read());
    }

    /// <summary>
    /// The percentages are those of the groups in the box, and each set adds up to 100: 96 + 4 and
    /// 50 + 35 + 15.
    /// </summary>
    [Theory]
    //          offer               odds            one of the items
    [InlineData(RandomBoxSWeapon30, new[] { 96, 4 },      eItemID.DragonSlayer)]
    [InlineData(RandomBoxSArmor30,  new[] { 96, 4 },      eItemID.RaidPlateArmor)]
    [InlineData(RandomScrollBox,    new[] { 50, 35, 15 }, eItemID.MagicScrollSplash)]
    public void The_question_mark_of_a_random_box_shows_what_it_can_contain_and_the_odds(eStoreItemID box, int[] percentages, eItemID item)
    {
        OpenRow(box).Touch("question");

        Assert.All(percentages, percentage => Assert.Contains(Locale.Text(OddsOfGroup, percentage), WindowText));
        Assert.Contains(ItemData.Instance.GetItem(item)!.GetItemName(needShort: false), WindowText);
    }

    /// <summary>The items get their level when the player looks at them. When he looks again, they must not get it once more.</summary>
    [Theory]
    //          box                 one of the items
    [InlineData(RandomBoxSWeapon30, eItemID.DragonSlayer)]
    [InlineData(RandomBoxSArmor30,  eItemID.RaidPlateArmor)]
    public void The_question_mark_of_a_box_with_enhanced_gear_always_shows_it_with_level_30(eStoreItemID box, eItemID item)
    {
        OpenRow(box).Touch("question");
        // The texts are copied into an array at once, because the window they come from is closed
        // before they are compared.
        string[] textsAtFirst = [.. Window.GetVisibleTexts()];
        CloseWindows();
        OpenRow(box).Touch("question");

        string name = ItemData.Instance.GetItem(item, eItemQuality.S)!.GetItemNameBBCode(needShort: false);
        Assert.Contains($"{name} +30", textsAtFirst);
        // If looking added the level again, the second window would differ from the first, for
        // example with +60 instead of +30.
        Assert.Equal(textsAtFirst, Window.GetVisibleTexts());
    }

    [Fact]
    public void The_question_mark_of_a_daily_package_says_that_it_pays_by_mail()
    {
        OpenRow(DailyJewelPackage).Touch("question");

        Assert.Contains(Locale.Text(DailyPackageComesByMail), WindowText);
    }

    /// <summary>The text that purchases are counted anew on the 1st and the 15th of each month.</summary>
    static string BonusEndsInMiddleOfMonth => Locale.Text(PurchasesAreReset, 15);

    /// <summary>
    /// A row is known by its first text, which must equal the first line of the offer's title.
    /// Single throws if no row or more than one fits, so two offers in a tab must not share that
    /// line.
    /// </summary>
    static SceneObject FindRow(StoreInfo offer) => Rows.Single(row => row.GetVisibleTexts().First() == offer.GetTitle().Split("\r\n")[0]);

    /// <summary>The price as the store writes it.</summary>
    static string DescribePrice(StoreInfo offer)
    {
        if (offer.IsFree())
            return Locale.Text(Free);
        // Prices in coins are taken as the offer's ready text. Other prices are numbers, whose
        // fraction the cast drops before they are formatted.
        return offer.GetPriceAsset() == eAssetType.Cash ? offer.GetPriceText() : ((long)offer.GetPriceAmount()).ToNumberFormat();
    }

    /// <summary>
    /// A use time of now starts the waiting time of each free offer, so that none is ready. An
    /// empty one does the opposite.
    /// </summary>
    static void UseAllFreeOffers() => Player.storeData.GetOffers(eStoreType.FreeShop).ForEach(offer => offer.useTime = Util.Now());

    static int CountBrightCircles(SceneObject row)
    {
        // Looks only at the direct children of the row, and knows the circles by the name of their
        // sprite.
        IEnumerable<Sprite> circles = row.Children.Select(child => child.GetComponent<Sprite>()).OfType<Sprite>().Where(sprite => sprite.SpriteName == "badge");
        // If the sprite got another name, the count of bright circles would be 0, which is just
        // what the test expects before a purchase. This check makes it fail instead.
        Assert.Equal(2, circles.Count());
        // Only pure white counts as bright; a circle with any other tint is taken as dark.
        return circles.Count(circle => circle.Color == Color.White);
    }
}
