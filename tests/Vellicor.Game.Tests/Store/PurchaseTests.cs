using Vellicor.Testing;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

public class PurchaseTests
{
    /// <summary>A purchase for money costs so many coins and gives so many jewels; every second one twice as many.</summary>
    const int Price = 45, Jewels = 500;

    const string Error = "에러가 발생했습니다.";

    static UserData User => DataManager.Instance.userData;
    static StoreInfo Offer => User.storeData.GetStoreInfo(CashToJewel1)!;
    static long MailedJewels =>
        User.mailData.mailList.Sum(mail => mail.assetList.Where(asset => asset.assetType == eAssetType.Jewel).Sum(asset => asset.amount));

    /// <summary>A payment that does what a test says.</summary>
    sealed class Script(params PaymentEnd[] ends) : IPurchaseService
    {
        public static readonly Receipt Receipt = new("jewel1", "t1", "");

        public IReadOnlyList<StoreProduct> Products { get; } = [new("jewel1", 1m, "XXX", "1")];
        public IReadOnlyList<Receipt> OpenReceipts { get; private set; } = [];
        public string InfoText => "";
        public bool CanTakeMinutes => true;
        public void UpdateInfoText() { }
        public string? GetRefusal(StoreProduct product) => null;
        public bool CanPay(StoreProduct product) => true;
        public void CloseReceipt(Receipt receipt) => OpenReceipts = [];

        public void Buy(StoreProduct product, Action<PaymentEnd> ended)
        {
            foreach (PaymentEnd end in ends)
            {
                OpenReceipts = end.Receipt is null ? [] : [end.Receipt];
                ended(end);
            }
        }
    }

    /// <summary>The goods are promised only to whom they may still come.</summary>
    public static TheoryData<string, PaymentEnd[], eMessageBoxResult, int, string[]> Payments => new()
    {
        { "paid",       [new(Script.Receipt)],                            eMessageBoxResult.Confirm, 1, [] },
        { "told twice", [new(Script.Receipt), new(Script.Receipt)],       eMessageBoxResult.Confirm, 1, [] },
        { "cancelled",  [new(Receipt: null, IsCancelled: true)],          eMessageBoxResult.Cancel,  0, [] },
        { "failed",     [default],                                        eMessageBoxResult.Cancel,  0, [Error] },
        { "refused",    [new(Script.Receipt with { TransactionID = "" })], eMessageBoxResult.Cancel, 0, [Error] },
        { "silent",     [],                                               eMessageBoxResult.Cancel,  0, [IAPManager.UnclearPaymentText] },
    };

    [Theory, MemberData(nameof(Payments))]
    public void Every_end_of_a_payment_is_told_once(string what, PaymentEnd[] ends, eMessageBoxResult told, int bought, string[] toasts)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        IAPManager.Instance.Service = new Script(ends);
        var caller = new Caller();
        Ask(caller);
        play.StepUntil(() => caller.Told.Count > 0, seconds: 200f);
        Assert.Equal((what, string.Concat(toasts)), (what, string.Concat(play.World.Root.GetComponentsInChildren<Label>().Select(label => label.Text).Intersect([Error, IAPManager.UnclearPaymentText]))));
        play.Step(20f);
        Assert.Equal((what, told), (what, Assert.Single(caller.Told)));
        Assert.Equal((bought, bought * Jewels), (Offer.totalPurchaseCount, MailedJewels));
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>The line breaks after the payment: the player is told, and the goods come when it is back. No save tells the server that they are there.</summary>
    [Fact]
    public void A_paid_purchase_without_a_verdict_arrives_later()
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        IWeb web = play.World.GetService<IWeb>();
        var caller = new Caller();
        IAPManager.Instance.Service = new Script(new PaymentEnd(Script.Receipt));
        Ask(caller);
        play.World.SetService<IWeb>(new NoServer());
        play.Step(5f);
        Assert.Equal((eMessageBoxResult.Cancel, 0), (Assert.Single(caller.Told), Offer.totalPurchaseCount));
        play.World.SetService<IWeb>(new BrokenLine(web, _ => true, eServerAPIType.SaveUserData));
        for (int i = 0; i < 2; i++)
        {
            play.Step(100f);
            Assert.Equal((1, Jewels), (Offer.totalPurchaseCount, MailedJewels));
            IAPManager.Instance.Init();
        }
    }

    /// <summary>
    /// The server has judged the receipt, and nobody hears of it. The price is paid once, the goods come once, though the player tries again.
    /// </summary>
    [Theory]
    [InlineData(10f)]
    [InlineData(40f)]
    [InlineData(100f)]
    public void Lost_verdicts_cost_nothing(float seconds)
    {
        using Headless play = Headless.NewPlayerWithServer(seed: 3);
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.Answer(eServerAPIType.VertifyBilling, Fault.Page);
        long first = FullPurse.CountReal(play);
        Ask(new Caller());
        play.Step(seconds);
        Ask(new Caller());
        play.Step(2f);
        server.Answer(mode: null, fault: null);
        play.Step(100f);
        Assert.Equal((1, Jewels), (Offer.totalPurchaseCount, MailedJewels));
        Assert.Empty(IAPManager.Instance.Service.OpenReceipts);
        IAPManager.Instance.Service.UpdateInfoText();
        play.Step(1f);
        Assert.Contains((first - Price).ToNumberFormat(), IAPManager.Instance.Service.InfoText);
    }

    /// <summary>The game was killed before the verdict, and somebody else plays on the machine.</summary>
    [Fact]
    public void What_one_account_has_paid_takes_no_coins_from_another()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.Answer(eServerAPIType.VertifyBilling, Fault.Page);
        Ask(new Caller());
        play.Step(1f);
        int payer = DataManager.GetUserNo();
        play = play.StartAgain(hoursLater: 0f);
        play.ChooseAccount(server: 1);
        play.TouchToStart();
        play.Step(2f);
        Assert.NotEqual(payer, DataManager.GetUserNo());
        IAPManager.Instance.Service.UpdateInfoText();
        play.Step(1f);
        Assert.Contains($" {FullPurse.CountReal(play)} ", IAPManager.Instance.Service.InfoText);
        play = play.StartAgain(hoursLater: 0f);
        play.ChooseAccount(server: 0);
        play.TouchToStart();
        play.Step(2f);
        Assert.Equal((payer, 1, Jewels), (DataManager.GetUserNo(), Offer.totalPurchaseCount, MailedJewels));
        play.Dispose();
    }

    /// <summary>From the touch on: question to the books, payment, verdict, goods, save.</summary>
    [Fact]
    public void A_game_killed_at_any_moment_of_a_purchase_delivers_once_what_was_paid()
    {
        const int moments = 14;
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            DataManager.Instance.SaveNow();
            play.StepUntil(() => DataManager.Instance.savedDataResult == eServerResult.OK, seconds: 5f);
            long first = FullPurse.CountReal(play);
            for (int frames = 0; frames < moments; frames++)
            {
                FullPurse.Give(play);
                Ask(new Caller());
                for (int i = 0; i < frames; i++)
                    play.World.Step(play.World.FixedStepTime);
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
                play.Step(2f);
                int paid = (int)(first - FullPurse.CountReal(play)) / Price;
                Assert.Equal((frames, paid, (paid + paid / 2) * Jewels), (frames, Offer.totalPurchaseCount, MailedJewels));
            }
            Assert.InRange(Offer.totalPurchaseCount, moments / 2, moments - 1);    // some were cut off before the payment
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>The first day's share belongs to the purchase.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    [InlineData(9)]
    [InlineData(300)]
    public void A_daily_package_pays_its_first_share_once_whenever_the_game_is_killed(int frames)
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            FullPurse.Give(play);
            Ask(new Caller(), DailyJewelPackage);
            for (int i = 0; i < frames; i++)
                play.World.Step(play.World.FixedStepTime);
            play = play.StartAgain(hoursLater: 0f);
            play.TouchToStart();
            play.PlayUntil(() => User.userSaveData.IsSubscriptionDailyJewel(), seconds: 5f);
            play.PlayUntil(() => MailedJewels >= 400, seconds: 30f);
            int shares = Shares;
            play.Step(100f);
            Assert.Equal((1, 1), (shares, Shares));
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>
    /// Somebody who comes every ten days, and buys in the first seconds, before anything has arrived; once the game is killed right after the
    /// payment.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 10 }, false)]
    [InlineData(new[] { 0, 40 }, false)]
    [InlineData(new[] { 0 }, true)]
    public void A_daily_package_pays_thirty_shares(int[] bought, bool isKilled)
    {
        const int rhythm = 10, days = 80, share = 400;
        List<long> shares = [];
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            for (int day = 0; day <= days; day += rhythm)
            {
                play.TouchToStart();
                FullPurse.Give(play);
                if (bought.Contains(day))
                    Ask(new Caller(), DailyJewelPackage);
                if (isKilled && day == 0)
                    play.StepUntil(() => IAPManager.Instance.Service.OpenReceipts.Count > 0, seconds: 5f);
                else
                {
                    play.Step(70f);
                    shares.Add(User.mailData.mailList.Where(mail => mail.title == "매일 보석 패키지").Sum(mail => mail.assetList[0].amount) / share);
                    User.mailData.mailList.Clear();
                    play.CloseWindow();
                }
                play = play.StartAgain(hoursLater: 24f * rhythm);
            }
        }
        finally
        {
            play.Dispose();
        }
        Assert.Equal(30 * bought.Length, shares.Sum());
        Assert.InRange(shares.Max(), 1, rhythm);
    }

    static int Shares => User.mailData.mailList.Count(mail => mail.assetList.Exists(asset => asset is { assetType: eAssetType.Jewel, amount: 400 }));

    sealed class Caller : iMessageBox
    {
        public List<eMessageBoxResult> Told { get; } = [];
        public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => Told.Add(result);
    }

    static void Ask(iMessageBox caller, eStoreItemID offer = CashToJewel1)
    {
        MessageBoxManager.Instance.Show(caller, eMessageBoxType.PurchaseConfirm, User.storeData.GetStoreInfo(offer)!);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }
}
