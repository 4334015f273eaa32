using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Whoever plays alone at home pays with coins that the game gives away, a few more each day. The server's books say how many are left;
/// what has been paid and isn't in the books yet is taken off here.
/// </summary>
public sealed class PlayCoins : SingletonMono<PlayCoins>, IPurchaseService
{
    /// <summary>The code for what is no currency.</summary>
    const string NoCurrency = "XXX";

    /// <summary>Seconds for an answer.</summary>
    const float LongestWait = 30f;

    /// <summary>Seconds from one count to the next: each day brings more.</summary>
    const float CountInterval = 3600f;

    internal const string ReceiptsKey = "CoinReceipts";

    /// <summary>Also those of other accounts on this machine: each settles its own.</summary>
    readonly List<StoredReceipt> kept = [];
    IReadOnlyList<StoreProduct>? products;
    long? coins;

    public IReadOnlyList<StoreProduct> Products => products ??= [.. Global.Products.Select(product => MakeProduct(product.ID, product.Coins))];
    public IReadOnlyList<Receipt> OpenReceipts =>
        [.. from receipt in kept where receipt.userNo == DataManager.GetUserNo() select new Receipt(receipt.product, receipt.transaction, "")];
    public bool CanTakeMinutes => false;

    public string InfoText => coins is { } left
        ? $"{Locale.Text("게임 코인: {0}", left.ToNumberFormat())}  ·  {Locale.Text("실제 돈은 들지 않습니다.")}"
        : Locale.Text("실제 돈은 들지 않습니다.");

    static string Key => Util.GetServerKey() + ReceiptsKey;

    protected override void OnCreate()
    {
        kept.AddRange(StoredRecord.Read<List<StoredReceipt>>(Key) ?? []);
        StartRoutine(coCountHourly());
    }

    public void UpdateInfoText() => StartRoutine(coCount());

    public string? GetRefusal(StoreProduct product) => coins is null || CanPay(product) ? null : "게임 코인이 부족합니다. 매일 새로 지급됩니다.";

    public bool CanPay(StoreProduct product) => coins >= (long)product.Price;

    public void Buy(StoreProduct product, Action<PaymentEnd> ended) => StartRoutine(coBuy(product, ended));

    public void CloseReceipt(Receipt receipt)
    {
        kept.RemoveAll(known => known.transaction == receipt.TransactionID);
        Keep();
    }

    IEnumerator coBuy(StoreProduct product, Action<PaymentEnd> ended)
    {
        coins = null;
        yield return coCount();
        if (CanPay(product))
        {
            var receipt = new Receipt(product.ID, Guid.NewGuid().ToString("N"), "");
            kept.Add(new() { userNo = DataManager.GetUserNo(), product = receipt.ProductID, transaction = receipt.TransactionID });
            Keep();
            coins -= (long)product.Price;
            ended(new PaymentEnd(receipt));
            yield break;
        }
        if (GetRefusal(product) is { } reason)
            Toast.Show(reason);
        ended(new PaymentEnd(Receipt: null, IsCancelled: coins is not null));
    }

    IEnumerator coCountHourly()
    {
        for (; ; )
        {
            yield return coCount();
            yield return Wait.Seconds(CountInterval);
        }
    }

    IEnumerator coCount()
    {
        if (ServerAddress.Parse($"{DataManager.DEFAULT_SERVER_URL}/Coins.htm?user={DataManager.GetUserNo()}") is not { } page)
            yield break;
        WebCall call = World.GetService<IWeb>().Get(page);
        for (float waited = 0f; !call.IsDone && waited < LongestWait; waited += CappedFrameTime)
            yield return null;
        if (!call.IsDone)
            call.Cancel();
        if (call.Error is null && long.TryParse(call.ResponseText, out long left))
            coins = left - OpenReceipts.Sum(receipt => (long)(Products.FirstOrDefault(product => product.ID == receipt.ProductID)?.Price ?? 0m));
    }

    /// <summary>At once: a payment outlives the next moment.</summary>
    void Keep()
    {
        StoredRecord.Write(Key, kept);
        World.Settings.Save();
    }

    static StoreProduct MakeProduct(string id, int price) => new(id, price, NoCurrency, Locale.Text("{0} 코인", price.ToNumberFormat()));

    sealed class StoredReceipt
    {
        public int userNo;
        public string product = "", transaction = "";
    }
}
