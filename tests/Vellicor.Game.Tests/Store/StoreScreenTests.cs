/*
 * Touches the rows, buttons and windows of the store and checks what the player then sees, owns
 * and receives by mail. The base class has prepared a far advanced player on main server 20 at
 * noon of the 1st of March 2026. Each test first sets the state that decides the outcome, such as
 * the assets owned, earlier purchases, a running wait or the speed, and then touches an offer. A
 * free box needs one more step: nothing is opened until the test has answered the connection check
 * in place of the server.
 */
using static Vellicor.Game.Tests.StoreTexts;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>What a touch on an offer of the store does.</summary>
public sealed class StoreScreenTests : StorePlay
{
    /// <summary>
    /// Must exceed each price in coins that these tests touch, including that of whatever the
    /// special market happens to sell.
    /// </summary>
    const int ManyCoins = 1_000_000;

    [Fact]
    public void A_free_box_stays_closed_until_its_wait_is_over()
    {
        // A use at this very moment leaves the whole wait still to come.
        FindOffer(RandomArmorB).useTime = Util.Now();

        TouchOffer(RandomArmorB);

        // Only the beginning is compared, so the rest of the message may depend on the clock.
        Assert.StartsWith(Locale.Text(TimeLeft), ShownMessage);
        Assert.Empty(Mails);
    }

    [Fact]
    public void A_free_box_shows_its_contents_sends_them_by_mail_and_waits_again()
    {
        EndWait(RandomArmorB);

        TouchOffer(RandomArmorB);
        // The touch alone only sends the request. The mail and the window with the contents come
        // after this answer.
        AnswerConnectionCheck();

        eItemID mailedItem = Assert.Single(Assert.Single(Mails).assetList).itemID;
        Assert.Equal(eWindowType.RandomBoxOpen, ShownWindow);
        Assert.Equal(mailedItem, Window.GetComponentsInChildren<ItemSlot>().Single().GetItem()?.itemID);
        Assert.False(FindOffer(RandomArmorB).IsUsableNow());
    }

    [Fact]
    public void A_free_box_opens_once_even_if_it_is_touched_again_before_the_server_answers()
    {
        EndWait(RandomArmorB);

        TouchOffer(RandomArmorB);
        Wait(seconds: 1.5f);
        // By now, much more than the 0.6 seconds have passed after which a repeated touch is still
        // ignored as hasty. So the request that is still unanswered is what has to prevent a
        // second opening.
        StoreUI.Instance.BuyOrUse(FindOffer(RandomArmorB));
        AnswerConnectionCheck();

        Assert.Equal(1, Play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // the first step when a box is opened
        Assert.Single(Mails);
    }

    [Fact]
    public void Without_a_connection_a_free_box_stays_closed_and_can_be_opened_later()
    {
        EndWait(RandomArmorB);

        TouchOffer(RandomArmorB);
        // Has to be read before the answer is lost, because that ends the loading display.
        bool isWaitingForServer = LoadingManager.Instance.Object.ActiveSelf;
        Play.Server.LoseAnswer(eServerAPIType.JustCheckConnect);

        Assert.True(isWaitingForServer);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Equal(Messages.CheckConnection, ShownMessage);
        Assert.Empty(Mails);
        // The failed attempt must not have started the wait, or the player would lose a use
        // without getting anything.
        Assert.True(FindOffer(RandomArmorB).IsUsableNow());
    }

    [Fact]
    public void At_first_the_alarm_of_a_free_box_with_armour_is_on()
    {
        Assert.True(StoreUI.IsAlarmOn(FindOffer(RandomArmorB)));
    }

    /// <summary>All heroes wear better gear than the free boxes contain, but each has an empty place for a ring.</summary>
    [Fact]
    public void The_alarm_of_a_free_box_is_off_if_no_hero_would_wear_anything_from_it()
    {
        WearBestGearButOneRing();

        Assert.False(StoreUI.IsAlarmOn(FindOffer(RandomWeaponB)));
        Assert.False(StoreUI.IsAlarmOn(FindOffer(RandomArmorB)));
        Assert.True(StoreUI.IsAlarmOn(FindOffer(RandomAccessoryB)));
        Assert.True(StoreUI.IsAlarmOn(FindOffer(RandomJewel1)));
    }

    [Theory]
    //          offer        running speed  message
    [InlineData(FreeSpeed2X, 2,             DoubleSpeedIsOn)]
    [InlineData(FreeSpeed2X, 3,             TripleSpeedIsOn)]
    [InlineData(PaidSpeed2X, 3,             TripleSpeedIsOn)]
    public void Who_already_plays_as_fast_gets_no_double_speed_and_a_message_says_why(eStoreItemID offer, int runningSpeed, string message)
    {
        // More than the 1000 jewels that the paid offer costs, so a lack of jewels can't be the
        // reason for the refusal.
        Own(eAssetType.Jewel, 5000);
        StartSpeed(runningSpeed);

        TouchOffer(offer);

        Assert.Equal(Locale.Text(message), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_touch_on_a_possible_content_of_a_box_explains_it()
    {
        MoneyOfferRow.ShowPossibleContents(FindOffer(RandomScrollBox));

        Touch(Window.GetComponentsInChildren<ItemCell>().First());

        string aboutScroll = ItemData.Instance.GetItem(eItemID.MagicScrollSplash)!.tooltip;
        // Relies on the splash scroll being the first cell of the window.
        Assert.Contains(aboutScroll, ToolTip.Instance.Object.Read());
    }

    [Theory]
    //          earlier purchases  is asked
    [InlineData(2,                 true)]
    [InlineData(3,                 false)]
    public void After_three_purchases_the_gold_buff_is_bought_without_a_question(int earlierPurchases, bool isAsked)
    {
        Own(eAssetType.Jewel, 5000);
        CountPurchases(GoldBuff, earlierPurchases);

        TouchOffer(GoldBuff);

        Assert.Equal(isAsked, ShownWindow == eWindowType.PurchaseConfirm);
        // The jewels are untouched only while the question is open. With three earlier purchases,
        // the price of 300 is paid at once, and 4700 remain.
        Assert.Equal(isAsked, CountOwned(eAssetType.Jewel) == 5000);
    }

    [Fact]
    public void A_hasty_second_touch_buys_nothing_more()
    {
        Own(eAssetType.Jewel, 5000);
        CountPurchases(GoldBuff, 3);    // From now on, it is bought without a question.
        // Found once and kept, because OpenRow would open the tab anew between the two touches.
        SceneObject button = GetButton(OpenRow(GoldBuff));

        Touch(button);
        Touch(button);    // 0.6 seconds later

        // Three counted purchases and one real one. A second real one would make it five, and cost
        // another 300 jewels.
        Assert.Equal(4, FindOffer(GoldBuff).purchaseCount);
        Assert.Equal(5000 - FindOffer(GoldBuff).GetPriceAmount(), CountOwned(eAssetType.Jewel));
        Assert.Equal(Locale.Text(Bought, FindOffer(GoldBuff).GetTitle()), ShownMessage);
    }

    [Fact]
    public void Two_free_offers_can_be_used_one_right_after_the_other()
    {
        // The protection against hasty touches must not hold back a different offer, however soon
        // it is touched.
        TouchOffer(AdvertisementGoldBuff);
        TouchOffer(AdvertisementJewel);

        Assert.False(FindOffer(AdvertisementGoldBuff).IsUsableNow());
        Assert.False(FindOffer(AdvertisementJewel).IsUsableNow());
        Assert.Equal(Locale.Text(RewardReceived), ShownMessage);
    }

    [Fact]
    public void What_a_free_offer_gives_is_saved_at_once()
    {
        Player.loadingState = eLoadingDataResult.Done;
        // Has to be true before the touch. Otherwise, the unfinished save at the end would prove
        // nothing about the offer.
        bool wasSaved = Player.IsFinishedSave();

        TouchOffer(AdvertisementJewel);

        Assert.True(wasSaved);
        Assert.False(Player.IsFinishedSave());    // is being saved
    }

    [Fact]
    public void After_each_ten_uses_the_free_jewels_are_one_more()
    {
        int jewelsAtFirst = FindOffer(AdvertisementJewel).GetSoldAmount();
        for (int use = 1; use <= 10; use++)
        {
            // Each use starts a wait of 25 minutes, which would block the next round.
            EndWait(AdvertisementJewel);
            TouchOffer(AdvertisementJewel);
            Wait(seconds: 1f);
        }

        // The first ten uses give the same amount, 10 * 30 = 300. Only the eleventh would give 31.
        Assert.Equal(10 * jewelsAtFirst, CountOwned(eAssetType.Jewel));
        Assert.Equal(jewelsAtFirst + 1, FindOffer(AdvertisementJewel).GetSoldAmount());
    }

    /// <summary>The bonus for every second pack of jewels begins anew on the 1st and the 15th of each month.</summary>
    [Fact]
    public void The_number_of_purchases_is_reset_while_the_store_is_open()
    {
        StoreUI.Open(eStoreType.CashShop);
        CountPurchases(CashToJewel1, 2);

        // Leads from the 1st to the 15th of March, when the next count begins. The store stays
        // open, so it has to notice the new day by itself within the following second.
        SkipTime(days: 14);
        Wait(seconds: 1f);

        Assert.Equal(0, FindOffer(CashToJewel1).purchaseCount);
    }

    [Fact]
    public void An_offer_disappears_from_the_list_when_its_limit_is_reached()
    {
        // Exactly the price of one ticket on this main server.
        Own(eAssetType.HonorPoint, 300);
        CountPurchases(HonorResetTicket, 9);    // It can be bought ten times.
        // Has to be found before the purchase, because Rows leaves out inactive rows, and the test
        // needs this one after it has disappeared.
        SceneObject row = OpenRow(HonorResetTicket);

        Touch(GetButton(row));
        ConfirmPurchase();

        Assert.False(row.IsActive);
        Assert.Equal(Locale.Text(Bought, FindOffer(HonorResetTicket).GetTitle()), ShownMessage);
    }

    /// <summary>The monthly package can be bought again four weeks after the last purchase. Its row says when.</summary>
    [Theory]
    //          days since the last purchase  is buyable
    [InlineData(27,                           false)]
    [InlineData(28,                           true)]
    public void A_touch_on_the_monthly_package_asks_no_question_until_it_can_be_bought_again(int days, bool isBuyable)
    {
        OwnCoins(ManyCoins);
        // Puts the last purchase exactly 27 or 28 days back, to the second. Exactly 28 days are
        // already enough.
        EventGift.Instance.GetGiftInfo().lastPurchaseDate = Util.GetAddTime(-days * (long)Util.DaySeconds);

        TouchOffer(MonthlyPackage);

        Assert.Equal(isBuyable, ShownWindow == eWindowType.PurchaseConfirm);
        Assert.Equal("", ShownMessage);
    }

    /// <summary>The server tells the number of coins after the prices have appeared.</summary>
    [Theory]
    [InlineData("in the store")]
    [InlineData("at the special market")]
    [InlineData("in the question before a purchase")]
    public void A_price_in_coins_becomes_green_when_the_player_has_enough(string place)
    {
        OwnCoins(0);
        PriceButton price = ShowPriceInCoins(place);
        bool wasGreen = price.IsPayable;

        // The price is already visible and isn't opened again, so the button has to follow the new
        // balance by itself.
        OwnCoins(ManyCoins);
        Wait(seconds: 1f);

        Assert.False(wasGreen);
        Assert.True(price.IsPayable);
    }

    [Theory]
    [InlineData("in the store")]
    [InlineData("at the special market")]
    [InlineData("in the question before a purchase")]
    public void Without_enough_coins_a_touch_on_the_price_says_so(string place)
    {
        OwnCoins(0);
        PriceButton price = ShowPriceInCoins(place);
        // Remembered instead of written down, because it differs from place to place. The refusal
        // must neither close that window nor open another one.
        eWindowType shownWindow = ShownWindow;

        Touch(price);

        Assert.Equal(Locale.Text(NotEnoughCoins), ShownMessage);
        Assert.Equal(shownWindow, ShownWindow);
    }

    /// <summary>
    /// The question before a purchase is no case here, because it is itself what the touch has to
    /// lead to.
    /// </summary>
    [Theory]
    [InlineData("in the store")]
    [InlineData("at the special market")]
    public void With_enough_coins_a_touch_on_the_price_leads_to_the_question_before_the_purchase(string place)
    {
        OwnCoins(ManyCoins);
        PriceButton price = ShowPriceInCoins(place);

        Touch(price);

        Assert.Equal(eWindowType.PurchaseConfirm, ShownWindow);
    }

    /// <summary>Triple speed begins, and double speed would have no effect any more.</summary>
    [Fact]
    public void An_offer_that_stops_being_buyable_during_the_question_costs_nothing()
    {
        Own(eAssetType.Jewel, 5000);
        TouchOffer(PaidSpeed2X);

        // Changes the situation behind the open question. ConfirmPurchase also checks that the
        // question is still there, so the refusal comes only with the confirmation.
        StartSpeed(3);
        ConfirmPurchase();

        Assert.Equal(5000, CountOwned(eAssetType.Jewel));
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(Locale.Text(NothingToBuy), ShownMessage);
    }

    /// <summary>
    /// Clears the time of the last use, so that the offer can be used at once without moving the
    /// clock.
    /// </summary>
    static void EndWait(eStoreItemID offer) => FindOffer(offer).useTime = "";

    /// <summary>Tells the game that the server can be reached. Before it opens a free box, it asks for that.</summary>
    void AnswerConnectionCheck() => Play.Server.Answer(eServerAPIType.JustCheckConnect, "OK");

    /// <summary>Lets the game run twice or three times as fast for a day.</summary>
    static void StartSpeed(int speed)
    {
        // Sets both times, one a day ahead and the other a day back, so that a speed that was
        // running before can't remain beside the wanted one.
        Player.userSaveData.finishSpeedTime = Util.GetAddDayTime(speed == 2 ? 1 : -1);
        Player.userSaveData.finish3xSpeedTime = Util.GetAddDayTime(speed == 3 ? 1 : -1);
    }

    /// <summary>
    /// Dresses only the heroes of the formation in use. The same ring goes into every place, even
    /// that of the weapon, since only its quality has to beat the boxes. Then the second place for
    /// a ring is emptied.
    /// </summary>
    static void WearBestGearButOneRing()
    {
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
        {
            Array.Fill(hero.GetWornItems(), ItemData.Instance.GetItem(eItemID.RingMage, eItemQuality.A));
            hero.GetWornItems()[(int)eEquipSlotType.Ring2] = null;
        }
        // The places were changed directly in the array, so the game gets a moment to run before
        // the alarms are read.
        Wait(seconds: 0.1f);
    }

    /// <summary>Opens a place in which something is sold for coins.</summary>
    static PriceButton ShowPriceInCoins(string place)
    {
        // Any text other than the first two opens the question before a purchase.
        switch (place)
        {
            case "in the store":
                return OpenRow(CashToJewel1).GetComponentsInChildren<PriceButton>().Single();
            case "at the special market":
                // May let many days pass in the game, until an offer for coins is on sale.
                SpecialMarketInfo offer = WaitForMarketOffer(offer => offer.GetPriceAsset() == eAssetType.Cash);
                return OpenWindow(eWindowType.SpecialMarket).Find<SpecialMarketRow>(offer.GetTitle()).Object.GetComponentsInChildren<PriceButton>().Single();
            default:
                // Opened directly and not by a touch in the store, because without enough coins a
                // touch gives only a message.
                return OpenWindow(eWindowType.PurchaseConfirm, FindOffer(CashToJewel1)).GetComponentsInChildren<PriceButton>().Single();
        }
    }
}
