using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Takes the place of real money on the built-in server. The player pays with coins, of which the game gives away some each day. The server counts them, but
/// it doesn't know a payment before it has verified the receipt. Until then, this class subtracts the price from the server's number.
/// </summary>
public sealed class PlayCoins : SingletonComponent<PlayCoins>, IPurchaseService
{
    /// <summary>The international currency code for "no currency".</summary>
    const string NoCurrency = "XXX";

    /// <summary>Seconds to wait for the server's answer.</summary>
    const float MaxWait = 30f;

    /// <summary>Seconds between two requests for the number of coins, which increases each day.</summary>
    const float UpdateInterval = 3600f;

    internal const string ReceiptsKey = "CoinReceipts";

    /// <summary>The receipts of purchases about which the server hasn't decided yet, of all accounts on this machine.</summary>
    readonly List<StoredReceipt> storedReceipts = [];

    IReadOnlyList<StoreProduct>? products;

    /// <summary>The number of coins that the player has left, or null while it isn't known.</summary>
    long? coins;

    public IReadOnlyList<StoreProduct> Products => products ??= [.. Global.Products.Select(product => CreateProduct(product.ID, product.Coins))];

    /// <summary>The receipts of the present account's purchases about which the server hasn't decided yet.</summary>
    public IReadOnlyList<Receipt> OpenReceipts =>
    [
        .. storedReceipts.Where(receipt => receipt.userNo == DataManager.GetUserNo())
            .Select(receipt => new Receipt(receipt.product, receipt.transaction, Text: "")),
    ];

    public bool CanTakeMinutes => false;

    public string BalanceText
    {
        get
        {
            string noMoneyText = Locale.Text("실제 돈은 들지 않습니다.");
            return coins.HasValue ? $"{Locale.Text("게임 코인: {0}", coins.Value.ToNumberFormat())}  ·  {noMoneyText}" : noMoneyText;
        }
    }

    static string Key => Util.GetServerKey() + ReceiptsKey;

    protected override void OnCreate()
    {
        storedReceipts.AddRange(StoredRecord.Read<List<StoredReceipt>>(Key) ?? []);
        StartRoutine(coUpdateCoinsHourly());
    }

    public void UpdateBalance() => StartRoutine(coUpdateCoins());

    public string? GetRefusal(StoreProduct product) => coins is null || CanPay(product) ? null : "게임 코인이 부족합니다. 매일 새로 지급됩니다.";

    public bool CanPay(StoreProduct product) => coins >= (long)product.Price;

    public void Buy(StoreProduct product, Action<PaymentResult> onEnded) => StartRoutine(coBuy(product, onEnded));

    public void CloseReceipt(Receipt receipt)
    {
        storedReceipts.RemoveAll(stored => stored.transaction == receipt.TransactionID);
        SaveReceipts();
    }

    static readonly PaymentResult paymentFailed = new(Receipt: null, IsCancelled: false);

    /// <summary>Requests the present number of coins, and then pays if there are enough.</summary>
    IEnumerator coBuy(StoreProduct product, Action<PaymentResult> onEnded)
    {
        coins = null;
        yield return coUpdateCoins();
        if (CanPay(product))
        {
            Receipt receipt = CreateReceipt(product);
            coins -= (long)product.Price;
            onEnded(new PaymentResult(receipt));
            yield break;
        }

        bool isNumberOfCoinsKnown = coins.HasValue;
        if (!isNumberOfCoinsKnown)
        {
            onEnded(paymentFailed);
            yield break;
        }
        string tooFewCoins = GetRefusal(product)!;
        Toast.Show(tooFewCoins);
        onEnded(new PaymentResult(Receipt: null, IsCancelled: true));
    }

    /// <summary>Creates a receipt, and stores it until the server has verified the purchase.</summary>
    Receipt CreateReceipt(StoreProduct product)
    {
        var receipt = new Receipt(product.ID, Guid.NewGuid().ToString("N"), Text: "");
        storedReceipts.Add(new StoredReceipt { userNo = DataManager.GetUserNo(), product = receipt.ProductID, transaction = receipt.TransactionID });
        SaveReceipts();
        return receipt;
    }

    IEnumerator coUpdateCoinsHourly()
    {
        while (true)
        {
            yield return coUpdateCoins();
            yield return Wait.Seconds(UpdateInterval);
        }
    }

    /// <summary>Requests the number of coins from the server. If there is no answer, the number stays as it is.</summary>
    IEnumerator coUpdateCoins()
    {
        Uri? address = ServerAddress.Parse($"{DataManager.GameServerAddress}/Coins.htm?user={DataManager.GetUserNo()}");
        if (address is null)
            yield break;

        WebCall call = World.GetService<IWeb>().Get(address);
        for (float elapsed = 0f; !call.IsDone && elapsed < MaxWait; elapsed += CappedFrameTime)
            yield return null;
        if (!call.IsDone)
            call.Cancel();
        if (call.Error is null && long.TryParse(call.ResponseText, out long coinsOnServer))
        {
            long coinsOfOpenPurchases = OpenReceipts.Sum(GetPrice);
            coins = coinsOnServer - coinsOfOpenPurchases;
        }
    }

    long GetPrice(Receipt receipt) => (long)(Products.FirstOrDefault(product => product.ID == receipt.ProductID)?.Price ?? 0m);

    /// <summary>Writes the receipts to the disk at once, because the player would lose a payment if the game ended now.</summary>
    void SaveReceipts()
    {
        StoredRecord.Write(Key, storedReceipts);
        World.Settings.Save();
    }

    static StoreProduct CreateProduct(string id, int price) => new(id, price, NoCurrency, Locale.Text("{0} 코인", price.ToNumberFormat()));

    sealed class StoredReceipt
    {
        public int userNo;
        public string product = "";
        public string transaction = "";
    }
}
