using static Vellicor.Game.Tests.StoreTexts;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

/// <summary>Purchases for money, while the game runs.</summary>
public class PurchaseTests : PurchasePlay
{
    /// <summary>The number under which the server has registered the purchase of a test.</summary>
    const int BillingNo = 5;

    /// <summary>The name of <see cref="PurchasePlay.Pack"/> in payments.</summary>
    const string ProductOfPack = "jewel1";

    static readonly Receipt receipt = new(ProductOfPack, "t1", "");

    /// <summary>What a purchase service can tell about a payment.</summary>
    static readonly PaymentResult
        paid = new(receipt),
        cancelled = new(Receipt: null, IsCancelled: true),
        failed = new(Receipt: null),
        paidWithBadReceipt = new(receipt with { TransactionID = "" });

    /// <summary>A purchase service whose payments end as a test says.</summary>
    /// <param name="results">What the service reports for each payment. It reports nothing if there are none.</param>
    sealed class ScriptedService(params PaymentResult[] results) : IPurchaseService
    {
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
            foreach (PaymentResult result in results)
            {
                OpenReceipts = result.Receipt is null ? [] : [result.Receipt];
                ended(result);
            }
        }
    }

    [Fact]
    public void A_paid_pack_comes_once_even_if_the_payment_is_reported_twice()
    {
        using Headless play = StartWithPayments(paid, paid);

        Purchase purchase = Buy(Pack);
        Wait(seconds: 20f);

        Assert.Equal([eWindowResult.Confirm], purchase.Results);
        Assert.Equal(1, Pack.totalPurchaseCount);
        Assert.Equal(Jewels, MailedJewels);
    }

    [Fact]
    public void A_cancelled_payment_buys_nothing_and_needs_no_message()
    {
        using Headless play = StartWithPayments(cancelled);

        Purchase purchase = Buy(Pack);
        Wait(seconds: 1f);

        Assert.Equal([eWindowResult.Cancel], purchase.Results);
        Assert.Equal(0, Pack.totalPurchaseCount);
        Assert.Equal("", ShownMessage);
    }

    [Theory]
    [InlineData("fails")]
    [InlineData("brings a receipt that the server refuses")]
    public void Nothing_is_bought_and_a_message_says_so_if_the_payment(string end)
    {
        using Headless play = StartWithPayments(end == "fails" ? failed : paidWithBadReceipt);

        Purchase purchase = Buy(Pack);
        Wait(seconds: 1f);

        Assert.Equal([eWindowResult.Cancel], purchase.Results);
        Assert.Equal(0, Pack.totalPurchaseCount);
        Assert.Equal(Locale.Text(Messages.Error), ShownMessage);
    }

    [Fact]
    public void During_a_payment_the_window_asks_the_player_to_wait()
    {
        using Headless play = StartWithPayments();

        Buy(Pack);
        Wait(seconds: 1f);

        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Contains(Locale.Text(DontCloseGame), Window.GetVisibleTexts());
    }

    [Fact]
    public void If_a_payment_hasnt_ended_after_three_minutes_a_message_says_that_the_goods_may_still_come()
    {
        using Headless play = StartWithPayments();

        Purchase purchase = Buy(Pack);
        Wait(seconds: 179f);
        int resultsBefore = purchase.Results.Count;
        Wait(seconds: 2f);

        Assert.Equal(0, resultsBefore);
        Assert.Equal([eWindowResult.Cancel], purchase.Results);
        Assert.Equal(Locale.Text(IAPManager.UnclearPaymentText), ShownMessage);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>The connection is lost after the payment, before the server has verified it.</summary>
    [Fact]
    public void Paid_goods_come_when_the_connection_is_back()
    {
        using Headless play = StartWithPayments(paid);
        Purchase purchase = Buy(Pack);
        SetConnection(eServerState.Unreachable);
        Wait(seconds: 5f);
        int purchasesWithoutConnection = Pack.totalPurchaseCount;

        SetConnection(eServerState.Normal);
        Wait(seconds: 100f);

        Assert.Equal([eWindowResult.Cancel], purchase.Results);
        Assert.Equal(0, purchasesWithoutConnection);
        Assert.Equal(Jewels, MailedJewels);
    }

    /// <summary>Until a save has arrived, the server doesn't know that the player has the goods, and tells the game of the payment again.</summary>
    [Fact]
    public void Paid_goods_dont_come_twice_if_the_game_cant_save_them()
    {
        using Headless play = StartWithPayments(paid);
        LetAllSavesFail(play);
        Buy(Pack);
        Wait(seconds: 20f);
        long jewelsAtFirst = MailedJewels;

        IAPManager.Instance.Init();    // asks for payments whose goods no save contains
        Wait(seconds: 100f);

        Assert.Equal(Jewels, jewelsAtFirst);
        Assert.Equal(Jewels, MailedJewels);
    }

    /// <summary>The player touches the button before the server has told how many coins he has.</summary>
    [Theory]
    //          coins  message
    [InlineData("44",  NotEnoughCoins)]
    [InlineData("",    Messages.Error)]    // The server doesn't tell their number.
    public void For_a_price_of_45_coins_nothing_is_bought_with_less(string coins, string message)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>(), coins));

        Purchase purchase = Buy(Pack);
        Wait(seconds: 1f);

        Assert.Equal([eWindowResult.Cancel], purchase.Results);
        Assert.Equal(0, Pack.totalPurchaseCount);
        Assert.Equal(Locale.Text(message), ShownMessage);
    }

    /// <summary>Before each payment, the server registers the purchase.</summary>
    [Fact]
    public void If_the_server_doesnt_answer_before_the_payment_the_player_can_try_again_in_the_same_window()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var server = FaultyServer.LoseAnswersTo(eServerAPIType.RequestBilling);
        Purchase purchase = Buy(Pack);
        Wait(seconds: 1f);
        string messageAfterFirstTry = ShownMessage;

        server.Repair();
        Confirm();
        Wait(seconds: 1f);

        Assert.Equal(Locale.Text(Messages.Error), messageAfterFirstTry);
        Assert.Equal([eWindowResult.Confirm], purchase.Results);
        Assert.Equal(Jewels, MailedJewels);
    }

    /// <summary>On the first day of the game, one of the offers costs coins.</summary>
    [Fact]
    public void What_the_special_market_sells_for_coins_is_paid_and_comes_by_mail()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        FullPurse.Give(play);
        User.specialMarketData.StartNewDayIfDue();
        SpecialMarketInfo offer = User.specialMarketData.GetTodaysOffers().Single(offer => offer.GetPriceAsset() == eAssetType.Cash);

        OpenWindow(eWindowType.PurchaseConfirm, offer);
        Confirm();
        Wait(seconds: 1f);

        Assert.Equal(offer.GetSoldAmount(), CountMailed(offer.GetSoldAsset()));
        Assert.False(offer.IsOffered());
    }

    /// <summary>If the power fails during the payment, only what is on the disk tells that the player must still get the jewels.</summary>
    [Fact]
    public void A_purchase_is_written_to_the_disk_before_the_payment_begins()
    {
        using ServerPlay play = StartPaymentWithCoins();

        Assert.Contains(ProductOfPack, play.ReadSettingsFile());
    }

    /// <summary>If the power fails after the payment, only what is on the disk tells that the player must still get the jewels.</summary>
    [Fact]
    public void After_a_payment_its_receipt_and_a_note_of_the_purchase_are_on_the_disk()
    {
        using ServerPlay play = StartPaymentWithCoins();

        play.Step(seconds: 0.3f);

        string payment = PlayCoins.Instance.OpenReceipts.Single().TransactionID;
        int mentions = play.ReadSettingsFile().Split(payment).Length - 1;
        Assert.Equal(2, mentions);    // in the receipt and in the note
    }

    /// <summary>The server still counts all coins, because it hasn't verified the payment yet.</summary>
    [Fact]
    public void Spent_coins_are_gone_at_once()
    {
        using ServerPlay play = StartPaymentWithCoins();
        play.Step(seconds: 0.3f);

        PlayCoins.Instance.UpdateBalance();
        play.Step(seconds: 0.2f);

        Assert.Contains((1_000_000 - Price).ToNumberFormat(), PlayCoins.Instance.BalanceText);
    }

    /// <summary>The game keeps a receipt and a note of each purchase until the server has a save with the goods.</summary>
    [Fact]
    public void When_a_save_contains_the_goods_their_receipt_and_the_note_of_the_purchase_are_removed()
    {
        using var play = new ServerPlay();
        ScriptedService service = PayForPack();
        bool wasNoted = play.HasSettingWith(receipt.TransactionID);

        ConfirmSaveWithPurchase();

        Assert.True(wasNoted);
        Assert.False(play.HasSettingWith(receipt.TransactionID));
        Assert.Empty(service.OpenReceipts);
    }

    [Fact]
    public void When_a_save_contains_the_goods_the_receipts_of_other_purchases_stay()
    {
        using var play = new ServerPlay();
        ScriptedService service = PayForPack();
        var otherReceipt = new Receipt("speed2", "t2", "");
        service.OpenReceipts = [receipt, otherReceipt];

        ConfirmSaveWithPurchase();

        Assert.Equal([otherReceipt], service.OpenReceipts);
    }

    /// <summary>When the game starts, it asks the server for earlier payments. Until it knows them, the player could pay twice for the same goods.</summary>
    [Fact]
    public void Nothing_is_sold_until_the_server_has_told_of_earlier_payments()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var server = FaultyServer.LoseAnswersTo(eServerAPIType.RequestRestorePurchase);
        IAPManager.Instance.Init();
        Wait(seconds: 5f);
        string? refusalWithoutAnswer = IAPManager.Instance.GetRefusal(eRealStoreItemID.Jewel1);

        server.Repair();
        Wait(seconds: 31f);

        Assert.Equal(IAPManager.UnclearPaymentText, refusalWithoutAnswer);
        Assert.Null(IAPManager.Instance.GetRefusal(eRealStoreItemID.Jewel1));
    }

    /// <summary>For a payment, the gold buff and the triple speed are the same product.</summary>
    [Fact]
    public void Of_two_offers_with_the_same_product_the_chosen_one_is_delivered()
    {
        using Headless play = StartWithPayments();
        Buy(FindOffer(CashGoldBuff));
        Wait(seconds: 181f);    // The game has stopped waiting for the end of the payment.

        FindReceiptFor("speed2");

        Assert.Equal(1, FindOffer(CashGoldBuff).totalPurchaseCount);
        Assert.Equal(0, FindOffer(Speed3x2).totalPurchaseCount);
    }

    /// <summary>If the game ended before it could save, the purchase would be delivered again at the next start. But the server has the other shares already.</summary>
    [Fact]
    public void When_jewels_are_shared_with_the_guild_the_shares_of_others_are_sent_only_once()
    {
        using var play = new ServerPlay();
        StartPayment(new ScriptedService(), PurchaseNote.Create(Pack, GuildGiftOrder.Create(Pack, members: [101, 102])));
        int sharesBefore = CountSharesToSend(play);

        IAPManager.Instance.Deliver(BillingNo, "jewel1");

        Assert.Equal(2, sharesBefore);
        Assert.Equal(0, CountSharesToSend(play));
    }

    [Fact]
    public void A_message_lists_the_goods_of_earlier_payments()
    {
        using var play = new ShellPlay();
        GameManager.HasFirstBattleBegun = true;

        IAPManager.Instance.Restore([new() { billingNo = 5, productID = "jewel1" }, new() { billingNo = 6, productID = "speed2" }]);
        Wait(seconds: 1f);

        Assert.Contains(Locale.Text(GoodsOfEarlierPayments), WindowText);
        Assert.Contains(Pack.GetTitle(), WindowText);
        Assert.Contains(FindOffer(Speed3x2).GetTitle(), WindowText);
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

        Delivery? delivery = IAPManager.Instance.Deliver(BillingNo, product);

        Assert.Equal(FindOffer(offer).GetTitle(), delivery?.Title);
    }

    [Fact]
    public void A_paid_product_that_only_the_special_market_sells_is_delivered_too()
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? delivery = IAPManager.Instance.Deliver(BillingNo, "specialitema");

        Assert.Equal(User.specialMarketData.FindOffer(eSpecialMarketItemID.WorldMapResetTicket5)!.GetTitle(), delivery?.Title);
        Assert.Equal(5, CountMailed(eAssetType.ResetTicket));
    }

    [Fact]
    public void A_delivery_is_saved_at_once_and_doesnt_come_twice()
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? first = IAPManager.Instance.Deliver(BillingNo, "jewel1");
        Delivery? second = IAPManager.Instance.Deliver(BillingNo, "jewel1");

        Assert.NotNull(first);
        Assert.Null(second);
        Assert.False(User.IsFinishedSave());    // is being saved
    }

    [Fact]
    public void A_paid_product_that_the_game_doesnt_know_gives_nothing()
    {
        using Headless play = Headless.NewPlayer(seed: 3);

        Delivery? delivery = IAPManager.Instance.Deliver(BillingNo, "unknown");

        Assert.Null(delivery);
        Assert.True(User.IsFinishedSave());    // there is nothing to save
    }

    [Fact]
    public void In_a_sale_the_store_shows_the_old_price_crossed_out_and_the_percentage()
    {
        using var play = new ShellPlay();
        ReceiveSale(play, normalPrice: 2m, percentage: 50);    // The jewels now cost 1.

        StoreUI.Open(eStoreType.CashShop);

        Assert.Contains("[s]2[/s] 1", StoreUI.Instance.Object.GetVisibleTexts());
        Assert.Contains("50% SALE", StoreUI.Instance.Object.GetVisibleTexts());
        Assert.Contains("5", StoreUI.Instance.Object.GetVisibleTexts());    // the price of what isn't in the sale
    }

    /// <summary>The server would take the low prices for the normal ones, which the store crosses out during a sale.</summary>
    [Theory]
    //          sale is running  tells its prices
    [InlineData(false,           true)]
    [InlineData(true,            false)]
    public void During_a_sale_the_game_doesnt_tell_the_server_its_prices(bool isSaleRunning, bool tellsPrices)
    {
        using var play = new ServerPlay();
        IAPManager.Instance.Service = new ScriptedService();
        ReceiveNews(isSaleRunning);

        ReceiveRequestForPrices();

        Assert.Equal(tellsPrices, play.CountRequests(eServerAPIType.RequestUpdatePriceData) == 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void As_long_as_the_server_knows_no_normal_price_the_present_one_counts(bool isSaleRunning)
    {
        using var play = new ServerPlay();
        IAPManager.Instance.Service = new ScriptedService();
        ReceiveNews(isSaleRunning);

        ReceiveRequestForPrices();

        Assert.Equal(1m, IAPManager.Instance.GetPriceWithoutSale(eRealStoreItemID.Jewel1));
    }

    /// <summary>The server has verified the payment, but its answer is lost. After some time the player tries to buy the same again.</summary>
    [Theory]
    [InlineData(10f)]
    [InlineData(40f)]
    [InlineData(100f)]
    public void Who_tries_again_because_an_answer_was_lost_pays_only_once(float secondsUntilNextTry)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        long coinsAtFirst = FullPurse.CountReal(play);
        var server = FaultyServer.LoseAnswersTo(eServerAPIType.VertifyBilling);

        Buy(Pack);
        Wait(secondsUntilNextTry);
        Buy(Pack);
        Wait(seconds: 2f);
        server.Repair();
        Wait(seconds: 100f);

        Assert.Equal(1, Pack.totalPurchaseCount);
        Assert.Equal(Jewels, MailedJewels);
        Assert.Contains((coinsAtFirst - Price).ToNumberFormat(), ReadCoins());
        Assert.Empty(IAPManager.Instance.Service.OpenReceipts);
    }

    /// <summary>Starts a game whose purchase service reports these results for each payment. Without results, a payment never ends.</summary>
    static Headless StartWithPayments(params PaymentResult[] results)
    {
        Headless play = Headless.NewPlayerWithServer(seed: 3);
        IAPManager.Instance.Service = new ScriptedService(results);
        return play;
    }

    /// <summary>Pays for a purchase that the server has registered.</summary>
    static void StartPayment(IPurchaseService? service, PurchaseNote note)
    {
        if (service is not null)
            IAPManager.Instance.Service = service;
        IAPManager.Instance.SetBillingNo(BillingNo, note);
        IAPManager.Instance.BuyConsumable(new Purchase(), eRealStoreItemID.Jewel1);
    }

    /// <returns>The service, which has a receipt for the payment.</returns>
    static ScriptedService PayForPack()
    {
        var service = new ScriptedService(paid);
        StartPayment(service, PurchaseNote.Create(Pack));
        return service;
    }

    /// <summary>Saves the goods of the registered purchase, and lets the server confirm the save. It has never answered whether the receipt is valid.</summary>
    static void ConfirmSaveWithPurchase()
    {
        SaveReport report = DataManager.Instance.SaveReport;
        report.AddPurchase(BillingNo, ProductOfPack);
        report.NoteSentReports(User.userSaveData);
        report.RemoveSentReports();
    }

    /// <summary>Lets the game look for earlier payments, and find this one.</summary>
    static void FindReceiptFor(string product)
    {
        ((ScriptedService)IAPManager.Instance.Service).OpenReceipts = [new Receipt(product, "t2", "")];
        IAPManager.Instance.Init();
        Wait(seconds: 2f);
    }

    static void LetAllSavesFail(Headless play) =>
        play.World.SetService<IWeb>(new FailingWeb(play.World.GetService<IWeb>(), _ => true, eServerAPIType.SaveUserData));

    /// <summary>Lets the server tell whether there is a sale.</summary>
    static void ReceiveNews(bool isSaleRunning)
    {
        var news = new CheckConnectClass { doSaleEvent = isSaleRunning, finishSaleEventDate = Util.GetAddDayTime(1) };
        SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, news);
    }

    /// <summary>Lets the server tell that it doesn't know the normal prices.</summary>
    static void ReceiveRequestForPrices()
    {
        var request = new NeedToUpdatePriceDataResult { needToUpdate = true };
        IAPManager.Instance.OnResult(eServerAPIType.RequestNeedToUpdatePriceData, eServerResult.OK, request);
    }

    /// <summary>Begins to pay with some of a million coins. The payment itself follows in the next frames.</summary>
    static ServerPlay StartPaymentWithCoins()
    {
        var play = new ServerPlay(hasSettingsFile: true);
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>()));
        StartPayment(service: null, PurchaseNote.Create(Pack));
        return play;
    }

    /// <summary>The number of guild members whose shares must still be sent, as it is stored.</summary>
    static int CountSharesToSend(ServerPlay play)
    {
        string key = play.World.Settings.Keys.Single(key => key.EndsWith(IAPManager.NotesKey, StringComparison.Ordinal));
        return Json.Read<PurchaseNote[]>(play.World.Settings.GetText(key)).Single().gift!.others.Length;
    }

    /// <summary>Lets the server answer the requests for the prices and the sale, which the game sends when it starts.</summary>
    static void ReceiveSale(ShellPlay play, decimal normalPrice, int percentage)
    {
        IAPManager.Instance.Service = new ScriptedService();
        IAPManager.Instance.Init();
        var normalPrices = new NeedToUpdatePriceDataResult { prices = [new() { itemID = "jewel1", price = normalPrice }] };
        play.Server.Answer(eServerAPIType.RequestNeedToUpdatePriceData, normalPrices);
        var sale = new SaleProductDataClass { saleProductList = [new() { storeItemID = eRealStoreItemID.Jewel1, salePercentage = percentage }] };
        play.Server.Answer(eServerAPIType.RequestSaleData, sale);
    }
}
