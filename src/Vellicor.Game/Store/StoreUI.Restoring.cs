namespace Vellicor.Game;

/// <summary>Purchases that the server has verified and that no confirmed save has carried yet.</summary>
public sealed partial class StoreUI : iWWWResult
{
    static SaveReport Report => DataManager.Instance.SaveReport;

    public void AddRestorePurchase(int billingNo, string productID) => Report.Add(billingNo, productID);
    public string GetRestorePurchaseJSON() => Report.ToJson();
    public void ClearRestorePurchase() => Report.Confirm();

    /// <summary>Asks for what was paid and never reached a save.</summary>
    public void RequestRestorePurchase() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestRestorePurchase);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.JustCheckConnect)
            EndOpening(result);
        if (apiType != eServerAPIType.RequestRestorePurchase)
            return;
        if (result != eServerResult.OK)
            IAPManager.Instance.RetryLater();
        else
            IAPManager.Instance.Restore(((RestorePurchaseClass)data).restorePurchaseList ?? []);
    }
}
