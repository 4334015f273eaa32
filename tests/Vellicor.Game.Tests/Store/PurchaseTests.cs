using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>Purchases for money. Whatever is lost on the way, the player must pay once and get the goods once.</summary>
public class PurchaseTests
{
    /// <summary>The price in coins and the number of jewels of the offer that most tests buy. Every second purchase gives twice as many.</summary>
    const int Price = 45, Jewels = 500;

    /// <summary>The jewels that the daily package pays on each day.</summary>
    const int DailyJewels = 400;

    static UserData User => DataManager.Instance.userData;
    static StoreInfo Offer => User.storeData.FindOffer(CashToJewel1)!;
    static long MailedJewels => CountMailed(eAssetType.Jewel);
    static long CountMailed(eAssetType type) =>
        User.mailData.mailList.Sum(mail => mail.assetList.Where(asset => asset.assetType == type).Sum(asset => asset.amount));

    /// <summary>A purchase service whose payments end as a test says.</summary>
    /// <param name="ends">The results that the service reports for each payment. It reports none for an empty list.</param>
    sealed class ScriptedService(params PaymentResult[] ends) : IPurchaseService
    {
        public static readonly Receipt Receipt = new("jewel1", "t1", "");

        public IReadOnlyList<StoreProduct> Products { get; } = [new("jewel1", 1m, "XXX", "1"), new("speed2", 5m, "XXX", "5")];
        public IReadOnlyList<Receipt> OpenReceipts { get; set; } = [];
        public string BalanceText => "";
        public bool CanTakeMinutes => true;
        public void UpdateBalance() { }
        public string? GetRefusal(StoreProduct product) => null;
        public bool CanPay(StoreProduct product) => true;
        public void CloseReceipt(Receipt receipt) => OpenReceipts = [.. OpenReceipts.Where(open => open != receipt)];

        public void Buy(StoreProduct product, Action<PaymentResult> ended)
        {
            foreach (PaymentResult end in ends)
            {
                OpenReceipts = end.Receipt is null ? [] : [end.Receipt];
                ended(end);
            }
        }
    }

    /// <summary>Only after a payment without an end, the player is told that the goods may still come.</summary>
    public static TheoryData<string, PaymentResult[], eWindowResult, int, string[]> Payments => new()
    {
        // name           results of the payment                                    result of the window        purchases  toasts
        { "paid",         [new(ScriptedService.Receipt)],                             eWindowResult.Confirm, 1,         [] },
        { "paid, reported twice", [new(ScriptedService.Receipt), new(ScriptedService.Receipt)], eWindowResult.Confirm, 1, [] },
        { "cancelled",    [new(Receipt: null, IsCancelled: true)],                    eWindowResult.Cancel,  0,         [] },
        { "failed",       [default],                                                  eWindowResult.Cancel,  0,         [Messages.Error] },
        { "bad receipt",  [new(ScriptedService.Receipt with { TransactionID = "" })], eWindowResult.Cancel,  0,         [Messages.Error] },
        { "without end",  [],                                                         eWindowResult.Cancel,  0,         [IAPManager.UnclearPaymentText] },
    };

    [Theory, MemberData(nameof(Payments))]
    public void The_end_of_a_payment_is_reported_once(string name, PaymentResult[] ends, eWindowResult windowResult, int purchases, string[] toasts)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        IAPManager.Instance.Service = new ScriptedService(ends);
        var caller = new Caller();
        Buy(caller);
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Contains(Window.GetComponentsInChildren<Label>(),
            label => label.Text.StartsWith("* 게임을 절대 종료하지 마시고", StringComparison.Ordinal));
        play.StepUntil(() => caller.Results.Count > 0, seconds: 200f);
        IEnumerable<string> shownTexts = play.World.Root.GetComponentsInChildren<Label>().Select(label => label.Text);
        string shownToasts = string.Concat(shownTexts.Intersect([Messages.Error, IAPManager.UnclearPaymentText]));
        Assert.Equal((name, string.Concat(toasts)), (name, shownToasts));

        play.Step(20f);
        Assert.Equal((name, windowResult), (name, Assert.Single(caller.Results)));
        Assert.Equal((purchases, purchases * Jewels), (Offer.totalPurchaseCount, MailedJewels));
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>
    /// The connection is lost after the payment. When it is back, the goods come, but the game can't save and so can't tell the server that the player has
    /// them. They must not come again.
    /// </summary>
    [Fact]
    public void A_payment_that_could_not_be_verified_is_delivered_later()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        IWeb server = play.World.GetService<IWeb>();
        var caller = new Caller();
        IAPManager.Instance.Service = new ScriptedService(new PaymentResult(ScriptedService.Receipt));
        Buy(caller);
        play.World.SetService<IWeb>(new NoServer());
        play.Step(5f);
        Assert.Equal((eWindowResult.Cancel, 0), (Assert.Single(caller.Results), Offer.totalPurchaseCount));

        play.World.SetService<IWeb>(new FailingWeb(server, _ => true, eServerAPIType.SaveUserData));
        for (int i = 0; i < 2; i++)
        {
            play.Step(100f);
            Assert.Equal((1, Jewels), (Offer.totalPurchaseCount, MailedJewels));
            IAPManager.Instance.Init();
        }
    }

    /// <summary>The player touches the button before the server has told how many coins he has.</summary>
    [Theory]
    //          coins  toast
    [InlineData("44",  "게임 코인이 부족합니다. 매일 새로 지급됩니다.")]
    [InlineData("",    Messages.Error)]
    public void Without_enough_coins_nothing_is_bought(string coins, string toast)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>(), coins));
        var caller = new Caller();
        Buy(caller);
        play.Step(1f);
        Assert.Equal((eWindowResult.Cancel, toast, 0), (Assert.Single(caller.Results), ShownMessage, Offer.totalPurchaseCount));
    }

    [Fact]
    public void A_purchase_that_the_server_has_not_registered_can_be_tried_again()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.RequestBilling, eAnswerFault.WebPage);
        var caller = new Caller();
        Buy(caller);
        play.Step(1f);
        Assert.Equal((Messages.Error, 0), (ShownMessage, caller.Results.Count));

        server.SetFault(mode: null, fault: null);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        play.Step(1f);
        Assert.Equal((eWindowResult.Confirm, Jewels), (Assert.Single(caller.Results), MailedJewels));
    }

    /// <summary>If the power fails after the payment, only what is on the disk tells that the player must still get the jewels.</summary>
    [Fact]
    public void A_payment_is_written_to_the_disk_before_anything_else_happens()
    {
        using var play = new ServerPlay(hasSettingsFile: true);
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>()));
        IAPManager.Instance.SetBillingNo(billingNo: 5, PurchaseNote.Create(Offer));
        IAPManager.Instance.BuyConsumable(new Caller(), eRealStoreItemID.Jewel1);
        Assert.Contains("jewel1", play.ReadSettingsFile(), StringComparison.Ordinal);

        play.Step(0.3f);
        string transaction = PlayCoins.Instance.OpenReceipts.Single().TransactionID;
        int mentions = play.ReadSettingsFile().Split(transaction).Length - 1;
        Assert.Equal(2, mentions);    // in the receipt, and in the note of what was bought

        // The server still counts all of the million coins, because it hasn't verified the payment yet.
        PlayCoins.Instance.UpdateBalance();
        play.Step(0.2f);
        Assert.Contains((1_000_000 - Price).ToNumberFormat(), PlayCoins.Instance.BalanceText, StringComparison.Ordinal);
    }

    /// <summary>
    /// The server has never answered whether the first receipt is valid, but a confirmed save contains its jewels. Another receipt is still open.
    /// </summary>
    [Fact]
    public void A_saved_purchase_leaves_neither_a_receipt_nor_a_note()
    {
        const int billingNo = 5;
        using var play = new ServerPlay();
        var service = new ScriptedService(new PaymentResult(ScriptedService.Receipt));
        var otherReceipt = new Receipt("speed2", "t2", "");
        IAPManager.Instance.Service = service;
        IAPManager.Instance.SetBillingNo(billingNo, PurchaseNote.Create(Offer));
        IAPManager.Instance.BuyConsumable(new Caller(), eRealStoreItemID.Jewel1);
        service.OpenReceipts = [ScriptedService.Receipt, otherReceipt];
        Assert.True(IsNoted());

        SaveReport report = DataManager.Instance.SaveReport;
        report.AddPurchase(billingNo, ScriptedService.Receipt.ProductID);
        report.NoteSentReports(User.userSaveData);
        report.RemoveSentReports();    // The server has confirmed the save.
        Assert.Equal([otherReceipt], service.OpenReceipts);
        Assert.False(IsNoted());

        bool IsNoted() => play.HasSettingWith(ScriptedService.Receipt.TransactionID);
    }

    /// <summary>Until the game knows of all earlier payments, the player could pay twice. At the start of the game, the server doesn't tell them.</summary>
    [Fact]
    public void Nothing_is_sold_until_the_server_has_told_of_earlier_payments()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.RequestRestorePurchase, eAnswerFault.WebPage);
        IAPManager.Instance.Init();
        play.Step(5f);
        Assert.Equal(IAPManager.UnclearPaymentText, IAPManager.Instance.GetRefusal(eRealStoreItemID.Jewel1));
        server.SetFault(mode: null, fault: null);
        play.Step(31f);
        Assert.Null(IAPManager.Instance.GetRefusal(eRealStoreItemID.Jewel1));
    }

    /// <summary>
    /// The gold buff and the triple speed are the same product. The game ends after the payment, before it knows the transaction. With its note it still finds
    /// out which of them the player has chosen.
    /// </summary>
    [Fact]
    public void Of_two_offers_with_the_same_product_the_chosen_one_is_delivered()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var service = new ScriptedService();
        IAPManager.Instance.Service = service;
        Buy(new Caller(), CashGoldBuff);
        play.Step(181f);
        service.OpenReceipts = [new Receipt("speed2", "t2", "")];
        IAPManager.Instance.Init();
        play.Step(2f);
        Assert.Equal((1, 0), (User.storeData.FindOffer(CashGoldBuff)!.totalPurchaseCount, User.storeData.FindOffer(Speed3x2)!.totalPurchaseCount));
    }

    /// <summary>
    /// If the game ended before it could save, the purchase would be delivered again at the next start. But the server has the other shares already.
    /// </summary>
    [Fact]
    public void The_shares_of_other_guild_members_are_sent_only_once()
    {
        const int billingNo = 5;
        using var play = new ServerPlay();
        IAPManager.Instance.Service = new ScriptedService();
        IAPManager.Instance.SetBillingNo(billingNo, PurchaseNote.Create(Offer, GuildGiftOrder.Create(Offer, members: [101, 102])));
        IAPManager.Instance.BuyConsumable(new Caller(), eRealStoreItemID.Jewel1);
        Assert.Equal(2, CountStoredShares());
        IAPManager.Instance.Deliver(billingNo, "jewel1");
        Assert.Equal(0, CountStoredShares());

        int CountStoredShares()
        {
            string key = play.World.Settings.Keys.Single(key => key.EndsWith(IAPManager.NotesKey, StringComparison.Ordinal));
            return Json.Read<PurchaseNote[]>(play.World.Settings.GetText(key)).Single().gift!.others.Length;
        }
    }

    [Fact]
    public void A_message_lists_the_goods_of_earlier_payments()
    {
        using var play = new ShellPlay();
        GameManager.HasFirstBattleBegun = true;
        IAPManager.Instance.Restore([new() { billingNo = 5, productID = "jewel1" }, new() { billingNo = 6, productID = "speed2" }]);
        play.Step(1f);
        Assert.Contains("구매 상품이 지급되었습니다.\r\n- 보석 A\r\n- 게임 속도 3배속 28일", Window.GetVisibleTexts());
    }

    /// <summary>The settings with the note of the purchase are lost. The server still knows the product, which several offers may sell.</summary>
    [Theory]
    //          product   offer
    [InlineData("jewel1", CashToJewel1)]
    [InlineData("speed1", Speed3x1)]
    [InlineData("speed2", Speed3x2)]    // and not the later CashGoldBuff
    public void A_paid_product_without_a_note_gives_the_first_offer_that_sells_it(string product, eStoreItemID offer)
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? delivery = IAPManager.Instance.Deliver(billingNo: 5, product);

        Assert.Equal(User.storeData.FindOffer(offer)!.GetTitle(), delivery?.Title);
    }

    [Fact]
    public void A_paid_product_that_only_the_special_market_sells_is_delivered_too()
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? delivery = IAPManager.Instance.Deliver(billingNo: 5, "specialitema");

        Assert.Equal(User.specialMarketData.FindOffer(eSpecialMarketItemID.WorldMapResetTicket5)!.GetTitle(), delivery?.Title);
        Assert.Equal(5, CountMailed(eAssetType.ResetTicket));
    }

    [Fact]
    public void A_delivery_is_saved_at_once_and_doesnt_come_twice()
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? first = IAPManager.Instance.Deliver(billingNo: 5, "jewel1");
        Delivery? second = IAPManager.Instance.Deliver(billingNo: 5, "jewel1");

        Assert.NotNull(first);
        Assert.Null(second);
        Assert.False(User.IsFinishedSave());    // is being saved
    }

    [Fact]
    public void A_paid_product_that_the_game_doesnt_know_gives_nothing()
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? delivery = IAPManager.Instance.Deliver(billingNo: 5, "unknown");

        Assert.Null(delivery);
        Assert.True(User.IsFinishedSave());    // there is nothing to save
    }

    /// <summary>Without the sale, the jewels cost twice as much. The game asks for the prices and the sale when it starts.</summary>
    [Fact]
    public void A_sale_shows_the_old_price_and_the_percentage()
    {
        using var play = new ShellPlay();
        IAPManager.Instance.Service = new ScriptedService();
        IAPManager.Instance.Init();
        var normalPrices = new NeedToUpdatePriceDataResult { prices = [new() { itemID = "jewel1", price = 2m }, new() { itemID = "speed2", price = 5m }] };
        play.Server.Answer(eServerAPIType.RequestNeedToUpdatePriceData, Json.Write(normalPrices).ToZip());
        var sale = new SaleProductDataClass { saleProductList = [new() { storeItemID = eRealStoreItemID.Jewel1, salePercentage = 50 }] };
        play.Server.Answer(eServerAPIType.RequestSaleData, Json.Write(sale).ToZip());
        StoreUI.Open(eStoreType.CashShop);
        string[] texts = [.. StoreUI.Instance.Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains("[s]2[/s] 1", texts);
        Assert.Contains("50% SALE", texts);
        Assert.Contains("5", texts);
    }

    /// <summary>The server compares the prices of a sale with these.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_server_that_knows_no_prices_is_told_them_unless_there_is_a_sale(bool isSaleRunning, int reports)
    {
        using var play = new ServerPlay();
        IAPManager.Instance.Service = new ScriptedService();
        var news = new CheckConnectClass { doSaleEvent = isSaleRunning, finishSaleEventDate = Util.GetAddDayTime(1) };
        SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, news);
        IAPManager.Instance.OnResult(eServerAPIType.RequestNeedToUpdatePriceData, eServerResult.OK, new NeedToUpdatePriceDataResult { needToUpdate = true });
        Assert.Equal(reports, play.CountRequests(eServerAPIType.RequestUpdatePriceData));
        Assert.Equal(1m, IAPManager.Instance.GetPriceWithoutSale(eRealStoreItemID.Jewel1));
    }

    /// <summary>The server has verified the receipt, but its answer is lost. After some time the player tries to buy the same again.</summary>
    [Theory]
    [InlineData(10f)]
    [InlineData(40f)]
    [InlineData(100f)]
    public void A_lost_verification_costs_nothing_more(float secondsUntilNextTry)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.VertifyBilling, eAnswerFault.WebPage);
        long coinsBefore = FullPurse.CountReal(play);
        Buy(new Caller());
        play.Step(secondsUntilNextTry);
        Buy(new Caller());
        play.Step(2f);
        server.SetFault(mode: null, fault: null);
        play.Step(100f);
        Assert.Equal((1, Jewels), (Offer.totalPurchaseCount, MailedJewels));
        Assert.Empty(IAPManager.Instance.Service.OpenReceipts);
        IAPManager.Instance.Service.UpdateBalance();
        play.Step(1f);
        Assert.Contains((coinsBefore - Price).ToNumberFormat(), IAPManager.Instance.Service.BalanceText);
    }

    /// <summary>The game ends before the payment is verified, and then another account is used on the same machine.</summary>
    [Fact]
    public void An_open_payment_of_one_account_takes_no_coins_from_another()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.VertifyBilling, eAnswerFault.WebPage);
        Buy(new Caller());
        play.Step(1f);
        int payingUser = DataManager.GetUserNo();

        play = play.StartAgain(hoursLater: 0f);
        play.ChooseAccount(server: 1);
        play.TouchToStart();
        play.Step(2f);
        Assert.NotEqual(payingUser, DataManager.GetUserNo());
        IAPManager.Instance.Service.UpdateBalance();
        play.Step(1f);
        Assert.Contains($" {FullPurse.CountReal(play)} ", IAPManager.Instance.Service.BalanceText);

        play = play.StartAgain(hoursLater: 0f);
        play.ChooseAccount(server: 0);
        play.TouchToStart();
        play.Step(2f);
        Assert.Equal((payingUser, 1, Jewels), (DataManager.GetUserNo(), Offer.totalPurchaseCount, MailedJewels));
        play.Dispose();
    }

    /// <summary>In each pass, the game ends a step later: during the registration, the payment, the verification, the delivery or the save.</summary>
    [Fact]
    public void Whenever_the_game_ends_during_a_purchase_paid_goods_are_delivered_once()
    {
        const int passes = 14;
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            DataManager.Instance.SaveNow();
            play.StepUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);
            long coinsBefore = FullPurse.CountReal(play);
            for (int steps = 0; steps < passes; steps++)
            {
                FullPurse.Give(play);
                Buy(new Caller());
                for (int i = 0; i < steps; i++)
                    play.World.Step(play.World.FixedStepTime);
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
                play.Step(2f);
                int payments = (int)(coinsBefore - FullPurse.CountReal(play)) / Price;
                int bonuses = payments / 2;
                Assert.Equal((steps, payments, (payments + bonuses) * Jewels), (steps, Offer.totalPurchaseCount, MailedJewels));
            }
            // In the first passes, the game ends before the payment.
            Assert.InRange(Offer.totalPurchaseCount, passes / 2, passes - 1);
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <param name="steps">The number of steps between the start of the purchase and the end of the game.</param>
    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    [InlineData(9)]
    [InlineData(300)]
    public void The_first_reward_of_a_daily_package_comes_once_whenever_the_game_ends(int steps)
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            FullPurse.Give(play);
            Buy(new Caller(), DailyJewelPackage);
            for (int i = 0; i < steps; i++)
                play.World.Step(play.World.FixedStepTime);
            play = play.StartAgain(hoursLater: 0f);
            play.TouchToStart();
            play.PlayUntil(() => User.userSaveData.IsSubscriptionDailyJewel(), seconds: 5f);
            play.PlayUntil(() => MailedJewels >= DailyJewels, seconds: 30f);
            int rewardsAtFirst = CountDailyRewards();
            play.Step(100f);
            Assert.Equal((1, 1), (rewardsAtFirst, CountDailyRewards()));
        }
        finally
        {
            play.Dispose();
        }

        static int CountDailyRewards() =>
            User.mailData.mailList.Count(mail => mail.assetList is [{ assetType: eAssetType.Jewel, amount: DailyJewels }, { assetType: eAssetType.HonorPoint, amount: 20 }]);
    }

    /// <summary>The player comes every ten days. He buys the package in the first seconds, before the rewards of the days before have arrived.</summary>
    /// <param name="purchaseDays">The days on which the player buys the package.</param>
    /// <param name="isKilled">Whether the game ends right after the first payment without a chance to save.</param>
    [Theory]
    [InlineData(new[] { 0, 10 }, false)]
    [InlineData(new[] { 0, 40 }, false)]
    [InlineData(new[] { 0 }, true)]
    public void A_daily_package_pays_on_thirty_days(int[] purchaseDays, bool isKilled)
    {
        const int daysBetweenVisits = 10, lastDay = 80, daysOfPackage = 30;
        List<long> rewardsOfVisits = [];
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            for (int day = 0; day <= lastDay; day += daysBetweenVisits)
            {
                play.TouchToStart();
                FullPurse.Give(play);
                if (purchaseDays.Contains(day))
                    Buy(new Caller(), DailyJewelPackage);
                if (isKilled && day == 0)
                    play.StepUntil(() => IAPManager.Instance.Service.OpenReceipts.Count > 0, seconds: 5f);
                else
                {
                    play.Step(70f);
                    long jewels = User.mailData.mailList.Where(mail => mail.title == "매일 보석 패키지").Sum(mail => mail.assetList[0].amount);
                    rewardsOfVisits.Add(jewels / DailyJewels);
                    User.mailData.mailList.Clear();
                    play.CloseWindow();
                }
                play = play.StartAgain(hoursLater: 24f * daysBetweenVisits);
            }
        }
        finally
        {
            play.Dispose();
        }
        Assert.Equal(daysOfPackage * purchaseDays.Length, rewardsOfVisits.Sum());
        Assert.InRange(rewardsOfVisits.Max(), 1, daysBetweenVisits);
    }

    /// <summary>Notes how the purchase window has closed.</summary>
    sealed class Caller : iWindowListener, iStoreResult
    {
        public List<eWindowResult> Results { get; } = [];
        public void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result) { }
        public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => Results.Add(result);
    }

    /// <summary>Opens the question before a purchase and confirms it.</summary>
    static void Buy(iWindowListener caller, eStoreItemID offer = CashToJewel1)
    {
        WindowManager.Instance.Show(caller, eWindowType.PurchaseConfirm, User.storeData.FindOffer(offer)!);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }
}
