using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Purchases for money. The purchase service takes the payment, and the game server verifies the receipt. Then the player gets the goods, and the purchase
/// is reported with the next save. If the game ends in between, the purchase is completed at the next start.
/// </summary>
public sealed partial class IAPManager : SingletonComponent<IAPManager>, iWWWResult
{
    /// <summary>Seconds after which a payment counts as failed if it hasn't ended. If the payment succeeds later, the player still gets the goods.</summary>
    const float MaxPaymentTime = 180f;

    /// <summary>Seconds before receipts that couldn't be verified are sent again.</summary>
    const float RetryDelay = 30f;

    internal const string NotesKey = "Purchases";

    /// <summary>The message to the player while the game doesn't know whether a payment has succeeded.</summary>
    internal const string UnclearPaymentText = "구매를 마치지 못했습니다. 이미 결제했다면 상품이 곧 지급됩니다.";

    /// <summary>The billing numbers of the purchases whose goods the player has received since the start of the game.</summary>
    readonly HashSet<int> deliveredBillingNos = [];

    /// <summary>The purchases that no confirmed save contains yet. They are stored on the disk.</summary>
    List<PurchaseNote> notes = [];

    /// <summary>The purchase that the server has registered, but whose payment hasn't started yet. Null if there is none.</summary>
    PurchaseNote? noteAwaitingPayment;

    /// <summary>The purchase whose result the caller waits for.</summary>
    Purchase? runningPurchase;

    /// <summary>The number of receipts that the server is verifying.</summary>
    int runningVerifications;

    /// <summary>Whether the purchases of earlier runs of the game are being completed.</summary>
    bool isRestoring;

    DelayedCall? retry;

    /// <summary>Whether the player may have paid for something that he hasn't received yet.</summary>
    bool HasUnclearPayments => isRestoring || retry is { IsWaiting: true };

    /// <summary>The service that takes the payments. On a server that the player has chosen himself, nothing can be bought.</summary>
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

    /// <summary>Called when the server has registered a purchase. <see cref="BuyConsumable"/> has to follow.</summary>
    public void SetBillingNo(int billingNo, PurchaseNote note)
    {
        note.billingNo = billingNo;
        note.userNo = DataManager.GetUserNo();
        noteAwaitingPayment = note;
    }

    /// <summary>Starts the payment of the purchase that was registered last.</summary>
    /// <param name="caller">Is told the result exactly once.</param>
    public void BuyConsumable(iStoreResult caller, eRealStoreItemID storeID)
    {
        PurchaseNote? note = noteAwaitingPayment;
        StoreProduct? product = FindProduct(storeID);
        bool isOtherPurchaseRunning = runningPurchase is not null;
        if (note is null || product is null || isOtherPurchaseRunning)
        {
            caller.OnResult(storeID, eStorePurchaseResult.Failed);
            return;
        }

        noteAwaitingPayment = null;
        note.productID = product.ID;
        notes.Add(note);
        SaveNotes();
        var purchase = new Purchase(caller, storeID, note);
        runningPurchase = purchase;
        CallAfter(MaxPaymentTime, StopWaiting);
        Service.Buy(product, result => FinishPayment(purchase, result));
    }

    /// <summary>Whether the game doesn't know yet if this purchase was paid.</summary>
    internal bool IsPaymentUnclear(PurchaseNote note) => notes.Contains(note);

    /// <summary>
    /// Removes purchases that are completed: a confirmed save contains their goods, or nothing was paid. Also closes their receipts, even if the server has
    /// never answered whether they are valid.
    /// </summary>
    internal void RemoveNotesAndReceipts(IEnumerable<int> billingNos)
    {
        List<PurchaseNote> notesToRemove = notes.FindAll(note => billingNos.Contains(note.billingNo));
        if (notesToRemove.Count == 0)
            return;

        foreach (Receipt receipt in Service.OpenReceipts.ToArray())
            if (notesToRemove.Exists(note => note.transactionID == receipt.TransactionID))
                Service.CloseReceipt(receipt);
        notes = [.. notes.Except(notesToRemove)];
        SaveNotes();
    }

    /// <summary>Gives the player the goods of a paid purchase, but only once for each billing number.</summary>
    /// <returns>Null if the player has the goods already, or if this game doesn't sell the product.</returns>
    internal Delivery? Deliver(int billingNo, string productID)
    {
        if (deliveredBillingNos.Contains(billingNo))
            return null;
        PurchaseNote? storedNote = notes.Find(note => note.billingNo == billingNo);
        PurchaseNote? purchase = storedNote ?? PurchaseNote.CreateForProduct(productID);
        Delivery? delivery = purchase?.CreateDelivery();
        if (delivery is null)
        {
            Log.Warning($"A purchase is for a product that isn't sold here ({productID}). It stays in the server's books.");
            return null;
        }

        deliveredBillingNos.Add(billingNo);
        DataManager.Instance.SaveReport.AddPurchase(billingNo, productID);
        delivery.Grant();
        SaveNotes();    // Grant removes the sent shares of a guild gift from its note, so that they can't be sent twice.
        DataManager.Instance.SaveNow();
        return delivery;
    }

    /// <summary>Gives the player the goods of paid purchases that no save contains yet, and shows a list of them.</summary>
    internal void Restore(RestorePurchaseInfo?[] purchases) => StartRoutine(coRestore(purchases));

    IEnumerator coRestore(RestorePurchaseInfo?[] purchases)
    {
        // The goods can only be given when the player's record is loaded. This is the case when the game has begun.
        yield return Wait.Until(() => GameManager.HasGameBegun);
        string titles = "";
        foreach (RestorePurchaseInfo purchase in purchases.OfType<RestorePurchaseInfo>())
        {
            Delivery? delivery = Deliver(purchase.billingNo, purchase.productID ?? "");
            if (delivery is not null)
                titles += $"\r\n- {delivery.Title}";
        }
        isRestoring = false;
        if (titles.Length == 0)
            yield break;

        // The message that lists the delivered goods waits until the first battle has begun, so that it doesn't disturb the introduction.
        yield return Wait.Until(() => GameManager.HasFirstBattleBegun);
        string message = Locale.Text("구매 상품이 지급되었습니다.") + titles;
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => WindowManager.Instance.Show(caller: null, eWindowType.SimpleOK, message));
    }

    /// <summary>Called by the purchase service when a payment has succeeded or failed.</summary>
    void FinishPayment(Purchase purchase, PaymentResult result)
    {
        if (purchase.IsPaymentFinished)
            return;    // The service has called twice.
        purchase.IsPaymentFinished = true;

        Receipt? receipt = result.Receipt;
        if (receipt is null)
        {
            RemoveNotesAndReceipts([purchase.Note.billingNo]);
            ReportResult(purchase, result.IsCancelled ? eStorePurchaseResult.Cancelled : eStorePurchaseResult.Failed);
            return;
        }
        purchase.Note.transactionID = receipt.TransactionID;
        SaveNotes();
        Verify(purchase.Note, receipt, purchase);
    }

    /// <summary>Called when a payment takes too long.</summary>
    void StopWaiting()
    {
        if (runningPurchase is not null)
            ReportResult(runningPurchase, eStorePurchaseResult.Failed);
    }

    /// <summary>
    /// Tells the caller the result of the running purchase. Does nothing for a purchase that took too long, because its caller was already told that it failed.
    /// </summary>
    void ReportResult(Purchase purchase, eStorePurchaseResult result)
    {
        if (purchase != runningPurchase)
            return;
        runningPurchase = null;
        CancelDelayedCalls(StopWaiting);
        bool isCallerDestroyed = purchase.Caller is Component { Object.IsDestroyed: true };
        if (!isCallerDestroyed)
            purchase.Caller.OnResult(purchase.StoreID, result);
    }

    /// <summary>Lets the server verify all receipts that it hasn't verified yet, and then requests the paid purchases that no save contains.</summary>
    void VerifyOpenPurchases()
    {
        isRestoring = true;    // until coRestore has given the player everything
        // While a purchase is running, one of the receipts may belong to it. FinishPayment lets the server verify that receipt.
        bool mayReceiptBelongToRunningPurchase = runningPurchase is not null;
        Receipt[] receiptsToVerify = mayReceiptBelongToRunningPurchase ? [] : [.. Service.OpenReceipts];
        foreach (Receipt receipt in receiptsToVerify)
        {
            PurchaseNote note = GetNote(receipt);
            if (note.userNo == DataManager.GetUserNo())
                Verify(note, receipt, purchaseJustPaid: null);
        }
        RequestPaidPurchasesIfAllVerified();
    }

    /// <summary>
    /// Requests the paid purchases that no save contains yet. Does nothing while the server is verifying receipts, because this method is called again after
    /// the last of them.
    /// </summary>
    void RequestPaidPurchasesIfAllVerified()
    {
        if (runningVerifications == 0)
            StoreUI.Instance.RequestRestorePurchase();
    }

    /// <summary>
    /// Finds the note that belongs to a receipt: by the transaction, or by the product if the game ended before the transaction was noted. If there is no note,
    /// returns a new one, because the server can also find the purchase by its receipt.
    /// </summary>
    PurchaseNote GetNote(Receipt receipt) => notes.Find(note => note.transactionID == receipt.TransactionID)
        ?? notes.Find(note => note.transactionID.Length == 0 && note.productID == receipt.ProductID)
        ?? new() { userNo = DataManager.GetUserNo(), productID = receipt.ProductID };

    /// <summary>Lets the server verify a receipt.</summary>
    /// <param name="purchaseJustPaid">The purchase whose payment has just succeeded. Null for a receipt that is left from before.</param>
    void Verify(PurchaseNote note, Receipt receipt, Purchase? purchaseJustPaid)
    {
        runningVerifications++;
        var request = new RequestBillingClass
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
        };
        var verification = new Verification((result, answer) => FinishVerification(note, receipt, purchaseJustPaid, result, answer));
        WWWManager.Instance.CallServerAPI(verification, eServerAPIType.VertifyBilling, request.ToJson());
    }

    void FinishVerification(PurchaseNote note, Receipt receipt, Purchase? purchaseJustPaid, eServerResult result, RequestBillingClass? answer)
    {
        runningVerifications--;
        bool hasServerDecided = result == eServerResult.OK;
        bool isValid = answer?.purchasedResult == ePurchaseResult.Purchased;
        if (hasServerDecided)
            CloseDecidedPurchase(note, receipt, isValid);
        else
            RetryLater();

        if (purchaseJustPaid is null)
            RequestPaidPurchasesIfAllVerified();
        else
            FinishRunningPurchase(purchaseJustPaid, isValid);
    }

    void CloseDecidedPurchase(PurchaseNote note, Receipt receipt, bool isValid)
    {
        Service.CloseReceipt(receipt);
        if (!isValid)
            RemoveNotesAndReceipts([note.billingNo]);
    }

    /// <summary>Gives the player the goods if the purchase is valid, and tells the caller the result.</summary>
    void FinishRunningPurchase(Purchase purchase, bool isValid)
    {
        PurchaseNote note = purchase.Note;
        Delivery? delivery = isValid ? Deliver(note.billingNo, note.productID) : null;
        ReportResult(purchase, isValid ? eStorePurchaseResult.Purchased : eStorePurchaseResult.Failed);
        delivery?.Announce();
    }

    internal void RetryLater()
    {
        retry?.Cancel();
        retry = CallAfter(RetryDelay, VerifyOpenPurchases);
    }

    /// <summary>Writes the notes to the disk at once, because the game may end during a payment.</summary>
    void SaveNotes()
    {
        StoredRecord.Write(Key, notes);
        World.Settings.Save();
    }

    /// <summary>A purchase from the start of its payment until the caller is told its result.</summary>
    sealed record Purchase(iStoreResult Caller, eRealStoreItemID StoreID, PurchaseNote Note)
    {
        public bool IsPaymentFinished { get; set; }
    }

    /// <summary>Receives the server's answer to a single receipt.</summary>
    sealed class Verification(Action<eServerResult, RequestBillingClass?> onFinished) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => onFinished(result, data as RequestBillingClass);
    }
}
