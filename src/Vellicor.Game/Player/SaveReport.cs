namespace Vellicor.Game;

/// <summary>
/// What a save tells the server once: the purchases and claims whose goods it holds, and the stages cleared since the last one. Each save tells it
/// until one is confirmed; what has come since that one left goes with the next.
/// </summary>
sealed class SaveReport
{
    readonly SavedGoodsClass goods = new();

    // What the save on its way carries.
    RestorePurchaseInfo[] sentPurchases = [];
    string[] sentClaims = [];
    UserSaveData? sender;
    int sentStages;

    public void Add(int billingNo, string productID) => goods.restorePurchaseList =
        [.. goods.restorePurchaseList ?? [], new RestorePurchaseInfo { billingNo = billingNo, productID = productID }];

    /// <summary>The save's part: of which purchases and claims it holds the goods, and what it can't know of.</summary>
    public string ToJson()
    {
        (goods.claims, goods.doubts) = (WWWManager.Instance.Claims.GrantedKeys, WWWManager.Instance.UnansweredKeys);
        return goods.ToJson();
    }

    /// <summary>A save goes to the server with what is here now.</summary>
    public void CountAsSent(UserSaveData player)
    {
        (sentPurchases, sentClaims) = (goods.restorePurchaseList ?? [], WWWManager.Instance.Claims.GrantedKeys ?? []);
        (sender, sentStages) = (player, player.newStageClearCount);
    }

    /// <summary>The server has confirmed it.</summary>
    public void Confirm()
    {
        RestorePurchaseInfo[] left = [.. (goods.restorePurchaseList ?? []).Except(sentPurchases)];
        goods.restorePurchaseList = left.Length == 0 ? null : left;
        IAPManager.Instance.Forget(sentPurchases.Select(purchase => purchase.billingNo));
        WWWManager.Instance.Claims.Remove(sentClaims);
        sender?.newStageClearCount -= sentStages;
        sender = null;
    }
}
