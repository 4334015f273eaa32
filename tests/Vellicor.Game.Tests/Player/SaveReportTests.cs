/*
 * Follows one payment whose outcome stays unknown until the server has saved its goods. The stub
 * service holds a single open receipt, and the test plays the sending and confirming of a save by
 * calling the save report directly. The payment must then no longer be unclear, and the receipt
 * must be gone.
 */
namespace Vellicor.Game.Tests;

/// <summary>What a save reports to the server besides the player's record.</summary>
public sealed class SaveReportTests : IDisposable
{
    readonly ServerPlay play = new();

    /// <summary>A purchase service that never tells how the payment has ended.</summary>
    sealed class SilentService : IPurchaseService
    {
        public IReadOnlyList<StoreProduct> Products { get; } = [new("jewel1", 1m, "XXX", "1")];
        public IReadOnlyList<Receipt> OpenReceipts { get; set; } = [new("jewel1", "t1", "")];
        public string BalanceText => "";
        public bool CanTakeMinutes => true;
        public void UpdateBalance() { }
        public string? GetRefusal(StoreProduct product) => null;
        public bool CanPay(StoreProduct product) => true;
        /// <summary>
        /// Empties the whole list whichever receipt is passed, which is enough for the single
        /// receipt "t1".
        /// </summary>
        public void CloseReceipt(Receipt receipt) => OpenReceipts = [];
        /// <summary>
        /// Never calls ended, so the purchase stays without a result.
        /// </summary>
        public void Buy(StoreProduct product, Action<PaymentResult> ended) { }
    }

    sealed class Caller : iStoreResult
    {
        public void OnResult(eRealStoreItemID storeID, eStorePurchaseResult result) { }
    }

    public void Dispose() => play.Dispose();

    /// <summary>Otherwise, the game would ask the server about the payment at each start.</summary>
    [Fact]
    public void A_payment_is_settled_when_the_server_has_saved_its_goods()
    {
        const int billingNo = 7;

        var service = new SilentService();
        var note = new PurchaseNote();
        IAPManager.Instance.Service = service;
        IAPManager.Instance.SetBillingNo(billingNo, note);
        IAPManager.Instance.BuyConsumable(new Caller(), eRealStoreItemID.Jewel1);
        // Buy has reported no transaction, so the note gets the receipt's "t1" by hand.
        note.transactionID = service.OpenReceipts[0].TransactionID;
        Assert.True(IAPManager.Instance.IsPaymentUnclear(note));

        DataManager.Instance.SaveReport.AddPurchase(billingNo, "jewel1");
        // The purchase has to be added before this call, so that it counts as sent and the next
        // call removes it.
        DataManager.Instance.SaveReport.NoteSentReports(DataManager.Instance.userData.userSaveData);
        DataManager.Instance.SaveReport.RemoveSentReports();
        Assert.False(IAPManager.Instance.IsPaymentUnclear(note));
        Assert.Empty(service.OpenReceipts);
    }
}
