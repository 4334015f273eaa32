namespace Vellicor.Game;

/// <summary>
/// Reports that go to the server together with a save: the purchases and claims whose goods the save contains, and the number of newly cleared stages.
/// They are repeated with each save until the server has confirmed one that contained them.
/// </summary>
sealed class SaveReport
{
    readonly SavedGoodsClass goods = new();

    /// <summary>
    /// The purchases that were reported to the server with the latest save. Once the server has confirmed this save, they aren't reported again.
    /// </summary>
    RestorePurchaseInfo[] sentPurchases = [];

    /// <summary>
    /// The keys of the requests and mails whose goods the latest save contains. Once the server has confirmed this save, they aren't reported again.
    /// </summary>
    string[] sentClaims = [];

    /// <summary>The number of newly cleared stages in the record that is being sent now.</summary>
    int sentStageClearCount;

    /// <summary>The player's record that is being sent now. Null when the server has confirmed it.</summary>
    UserSaveData? sentRecord;

    /// <summary>Lets the next save report that it contains the goods of this purchase.</summary>
    public void AddPurchase(int billingNo, string productID) => goods.restorePurchaseList =
        [.. goods.restorePurchaseList ?? [], new RestorePurchaseInfo { billingNo = billingNo, productID = productID }];

    /// <summary>
    /// What the next save reports to the server, as JSON: the purchases and claims whose goods it contains. Also contains the keys of requests that the server
    /// hasn't answered yet, because their results aren't in the save.
    /// </summary>
    public string ToJson()
    {
        goods.claims = WWWManager.Instance.Claims.GrantedKeys;
        goods.doubts = WWWManager.Instance.UnfinishedKeys;
        return goods.ToJson();
    }

    /// <summary>
    /// Remembers what the save that is being sent now reports to the server. As soon as the server has confirmed the save, <see cref="RemoveSentReports"/>
    /// removes only these reports.
    /// </summary>
    public void NoteSentReports(UserSaveData savedRecord)
    {
        sentPurchases = goods.restorePurchaseList ?? [];
        sentClaims = WWWManager.Instance.Claims.GrantedKeys ?? [];
        sentStageClearCount = savedRecord.newStageClearCount;
        sentRecord = savedRecord;
    }

    /// <summary>
    /// Called when the server has confirmed a save. Makes sure that the next save doesn't report the same purchases, claimed goods and cleared stages again.
    /// </summary>
    public void RemoveSentReports()
    {
        RestorePurchaseInfo[] newPurchases = [.. (goods.restorePurchaseList ?? []).Except(sentPurchases)];
        goods.restorePurchaseList = newPurchases.Length == 0 ? null : newPurchases;
        IAPManager.Instance.RemoveNotesAndReceipts(sentPurchases.Select(purchase => purchase.billingNo));
        WWWManager.Instance.Claims.EndClaims(sentClaims);
        SubtractSentStages();
    }

    /// <summary>Subtracts the newly cleared stages that the confirmed save has reported. The next save reports those that were cleared since.</summary>
    void SubtractSentStages()
    {
        sentRecord?.newStageClearCount -= sentStageClearCount;
        sentRecord = null;
    }
}
