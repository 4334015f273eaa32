using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Purchases for money: the service takes the payment, the game server judges the receipt, and the goods, their count and the entry for
/// the next save come in one step. Whatever is cut off in between is made up for at the next start.
/// </summary>
public sealed partial class IAPManager : SingletonMono<IAPManager>, iWWWResult
{
    /// <summary>Seconds until a payment that doesn't end counts as failed. Should it be paid after all, the goods come by themselves.</summary>
    const float LongestPayment = 180f;

    /// <summary>Seconds until receipts that got no verdict are sent again.</summary>
    const float RetryDelay = 30f;

    internal const string NotesKey = "Purchases";

    /// <summary>Told at the end of a payment of which nobody knows how it went, and until that is known.</summary>
    internal const string UnclearPaymentText = "구매를 마치지 못했습니다. 이미 결제했다면 상품이 곧 지급됩니다.";

    readonly HashSet<int> given = [];
    List<PurchaseNote> notes = [];
    PurchaseNote? next;
    Purchase? running;
    int openVerdicts;
    bool isSettling;
    DelayedCall? retry;

    /// <summary>Something may have been paid that hasn't arrived.</summary>
    bool HasUnclearPayments => isSettling || retry is { IsWaiting: true };

    /// <summary>Another server's goods can't be paid here.</summary>
    public IPurchaseService Service { get => field ??= ServerAddress.IsSetByPlayer ? new NoPurchases() : PlayCoins.Instance; set; }

    static string Key => Util.GetServerKey() + NotesKey;

    [StartUp(StartStep.Managers, StartOrder.Purchases)]
    static void StartUp() => Instance.Init();

    public void Init()
    {
        notes = StoredRecord.Read<List<PurchaseNote>>(Key) ?? [];
        UpdatePriceData();
        VerifyOpenPurchases();
    }

    /// <summary>The server has opened its books for the purchase that follows.</summary>
    public void SetBillingNo(int billingNo, PurchaseNote offer) => (next, offer.billingNo, offer.userNo) = (offer, billingNo, DataManager.GetUserNo());

    public void BuyConsumable(iStoreResult caller, eRealStoreItemID storeID)
    {
        if (next is not { } note || running is not null || FindProduct(storeID) is not { } wanted)
        {
            caller.OnResult(storeID, eStorePurchaseResult.Failed);
            return;
        }
        (next, note.productID) = (null, wanted.ID);
        notes.Add(note);
        SaveNotes();
        var purchase = running = new Purchase(caller, storeID, note);
        CallAfter(LongestPayment, GiveUp);
        Service.Buy(wanted, end => EndPayment(purchase, end));
    }

    /// <summary>Nobody knows how this payment went.</summary>
    internal bool IsPaymentUnclear(PurchaseNote offer) => notes.Contains(offer);

    /// <summary>A confirmed save holds these goods, or there are none. Their receipts are closed, even if no verdict ever came.</summary>
    internal void ForgetPurchases(IEnumerable<int> billingNos)
    {
        List<PurchaseNote> over = notes.FindAll(note => billingNos.Contains(note.billingNo));
        if (over.Count == 0)
            return;
        foreach (Receipt receipt in Service.OpenReceipts.Where(receipt => over.Exists(note => note.transactionID == receipt.TransactionID)).ToArray())
            Service.CloseReceipt(receipt);
        notes = [.. notes.Except(over)];
        SaveNotes();
    }

    /// <summary>Hands over what was bought, once for each billing number. Null when it was already, or can't be.</summary>
    internal Delivery? Deliver(int billingNo, string productID)
    {
        if (given.Contains(billingNo))
            return null;
        PurchaseNote? note = notes.Find(note => note.billingNo == billingNo) ?? PurchaseNote.CreateForProduct(productID);
        if (note?.CreateDelivery() is not { } delivery)
        {
            Log.Warning($"A purchase is for a product that isn't sold here ({productID}). It stays in the server's books.");
            return null;
        }
        given.Add(billingNo);
        StoreUI.Instance.AddRestorePurchase(billingNo, productID);
        delivery.Grant();
        SaveNotes();    // a gift's shares mustn't go twice
        DataManager.Instance.SaveNow();
        return delivery;
    }

    /// <summary>Hands over what was paid and never reached a save, and says so.</summary>
    internal void Restore(RestorePurchaseInfo?[] purchases) => StartRoutine(coRestore(purchases));

    /// <summary>Goods need a player; and the player hears of them once the first battle has begun, after the guide.</summary>
    IEnumerator coRestore(RestorePurchaseInfo?[] purchases)
    {
        yield return Wait.Until(() => GameManager.inited);
        string lines = "";
        foreach (RestorePurchaseInfo purchase in purchases.OfType<RestorePurchaseInfo>())
            if (Deliver(purchase.billingNo, purchase.productID ?? "") is { } delivery)
                lines += $"\r\n- {delivery.Title}";
        isSettling = false;
        if (lines.Length == 0)
            yield break;
        yield return Wait.Until(() => GameManager.allInited);
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, Locale.Text("구매 상품이 지급되었습니다.") + lines));
    }

    void EndPayment(Purchase purchase, PaymentEnd end)
    {
        if (purchase.IsPaid)
            return;    // told twice
        purchase.IsPaid = true;
        if (end.Receipt is { } receipt)
        {
            purchase.Note.transactionID = receipt.TransactionID;
            SaveNotes();
            Verify(purchase.Note, receipt, purchase);
            return;
        }
        ForgetPurchases([purchase.Note.billingNo]);
        Answer(purchase, end.IsCancelled ? eStorePurchaseResult.Cancelled : eStorePurchaseResult.Failed);
    }

    void GiveUp()
    {
        if (running is not null)
            Answer(running, eStorePurchaseResult.Failed);
    }

    void Answer(Purchase purchase, eStorePurchaseResult result)
    {
        if (purchase != running)
            return;
        running = null;
        CancelDelayedCalls(GiveUp);
        if (purchase.Caller is not Component { Object.IsDestroyed: true })
            purchase.Caller.OnResult(purchase.StoreID, result);
    }

    /// <summary>Sends the receipts that have no verdict yet, then asks for what was paid and never arrived.</summary>
    void VerifyOpenPurchases()
    {
        isSettling = true;
        foreach (Receipt receipt in Service.OpenReceipts.ToArray())
            if (running is null && GetNote(receipt) is var note && note.userNo == DataManager.GetUserNo())
                Verify(note, receipt, purchase: null);
        if (openVerdicts == 0)
            StoreUI.Instance.RequestRestorePurchase();
    }

    /// <summary>A game that ended in the moment of the payment hasn't noted its number. Where the note itself is lost, the server knows the receipt.</summary>
    PurchaseNote GetNote(Receipt receipt) => notes.Find(note => note.transactionID == receipt.TransactionID)
        ?? notes.Find(note => note.transactionID.Length == 0 && note.productID == receipt.ProductID)
        ?? new() { userNo = DataManager.GetUserNo(), productID = receipt.ProductID };

    void Verify(PurchaseNote note, Receipt receipt, Purchase? purchase)
    {
        openVerdicts++;
        WWWManager.Instance.CallServerAPI(new Verdict((result, verdict) => EndVerdict(note, receipt, purchase, result, verdict)),
            eServerAPIType.VertifyBilling, new RequestBillingClass
        {
            package = Global.PACKAGE,
            userID = DataManager.GetUserID(),
            clientVersion = Global.CLIENT_VERSION,
            clientOS = Util.GetOS(),
            market = Market,
            productID = receipt.ProductID,
            transactionID = receipt.TransactionID,
            receipt = receipt.Text,
            billingNo = note.billingNo,
        }.ToJson());
    }

    void EndVerdict(PurchaseNote note, Receipt receipt, Purchase? purchase, eServerResult result, RequestBillingClass? verdict)
    {
        openVerdicts--;
        bool isPurchased = verdict?.purchasedResult == ePurchaseResult.Purchased;
        if (result == eServerResult.OK)
            Service.CloseReceipt(receipt);
        else
            RetryLater();
        if (result == eServerResult.OK && !isPurchased)
            ForgetPurchases([note.billingNo]);
        if (purchase is null)
        {
            if (openVerdicts == 0)
                StoreUI.Instance.RequestRestorePurchase();
            return;
        }
        Delivery? delivery = isPurchased ? Deliver(note.billingNo, note.productID) : null;
        Answer(purchase, isPurchased ? eStorePurchaseResult.Purchased : eStorePurchaseResult.Failed);
        delivery?.Announce();
    }

    internal void RetryLater()
    {
        retry?.Cancel();
        retry = CallAfter(RetryDelay, VerifyOpenPurchases);
    }

    void SaveNotes()
    {
        StoredRecord.Write(Key, notes);
        World.Settings.Save();
    }

    /// <summary>One payment, from the touch to the answer.</summary>
    sealed record Purchase(iStoreResult Caller, eRealStoreItemID StoreID, PurchaseNote Note)
    {
        public bool IsPaid { get; set; }
    }

    sealed class Verdict(Action<eServerResult, RequestBillingClass?> ended) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => ended(result, data as RequestBillingClass);
    }
}
