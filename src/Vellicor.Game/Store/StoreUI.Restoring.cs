using Roveru77;

namespace Vellicor.Game;

/// <summary>Purchases that the server has verified and that no confirmed save has carried yet.</summary>
public sealed partial class StoreUI
{
    readonly RestorePurchaseClass restorePurchase = new();

    /// <summary>What the save on its way carries.</summary>
    RestorePurchaseInfo[] sentPurchases = [];

    public void AddRestorePurchase(int billingNo, string productID) => restorePurchase.restorePurchaseList =
        [.. restorePurchase.restorePurchaseList ?? [], new RestorePurchaseInfo { billingNo = billingNo, productID = productID }];

    /// <summary>The save's part.</summary>
    public string GetRestorePurchaseJSON()
    {
        sentPurchases = restorePurchase.restorePurchaseList ?? [];
        return restorePurchase.ToJson();
    }

    /// <summary>The server has confirmed the save. What was bought since goes with the next one.</summary>
    public void ClearRestorePurchase()
    {
        RestorePurchaseInfo[] left = [.. (restorePurchase.restorePurchaseList ?? []).Except(sentPurchases)];
        restorePurchase.restorePurchaseList = left.Length == 0 ? null : left;
    }
}
