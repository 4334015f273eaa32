namespace Vellicor.Game;

/// <summary>Purchases that the server has verified and that no confirmed save has carried yet.</summary>
public sealed partial class StoreUI : iWWWResult
{
    readonly SavedGoodsClass restorePurchase = new();

    /// <summary>What the save on its way carries.</summary>
    RestorePurchaseInfo[] sentPurchases = [];
    string[] sentClaims = [];

    public void AddRestorePurchase(int billingNo, string productID) => restorePurchase.restorePurchaseList =
        [.. restorePurchase.restorePurchaseList ?? [], new RestorePurchaseInfo { billingNo = billingNo, productID = productID }];

    /// <summary>The save's part: which purchases and claims it holds the goods of, and what it can't know of.</summary>
    public string GetRestorePurchaseJSON()
    {
        (restorePurchase.claims, restorePurchase.doubts) = (WWWManager.Instance.Claims.Given, WWWManager.Instance.Unanswered);
        return restorePurchase.ToJson();
    }

    /// <summary>A save goes to the server with what is here now.</summary>
    internal void BeginSave() => (sentPurchases, sentClaims) = (restorePurchase.restorePurchaseList ?? [], WWWManager.Instance.Claims.Given ?? []);

    /// <summary>The server has confirmed the save. What was bought since goes with the next one.</summary>
    public void ClearRestorePurchase()
    {
        RestorePurchaseInfo[] left = [.. (restorePurchase.restorePurchaseList ?? []).Except(sentPurchases)];
        restorePurchase.restorePurchaseList = left.Length == 0 ? null : left;
        IAPManager.Instance.Forget(sentPurchases.Select(purchase => purchase.billingNo));
        WWWManager.Instance.Claims.Forget(sentClaims);
    }

    /// <summary>Asks for what was paid and never reached a save.</summary>
    public void RequestRestorePurchase() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestRestorePurchase);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.JustCheckConnect)
            EndOpening(result);
        if (apiType != eServerAPIType.RequestRestorePurchase)
            return;
        if (result != eServerResult.OK)
            IAPManager.Instance.DelaySettling();
        else
            IAPManager.Instance.Restore(((RestorePurchaseClass)data).restorePurchaseList ?? []);
    }
}
