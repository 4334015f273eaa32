namespace Vellicor.Game;

/// <summary>The part of the store that completes purchases which the server has verified but which no confirmed save contains yet.</summary>
public sealed partial class StoreUI : iWWWResult
{
    /// <summary>Requests the purchases that the player has paid but that no save contains.</summary>
    public void RequestRestorePurchase() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestRestorePurchase);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.JustCheckConnect)
            FinishOpeningBox(result);
        if (apiType != eServerAPIType.RequestRestorePurchase)
            return;
        if (result != eServerResult.OK)
            IAPManager.Instance.RetryLater();
        else
            IAPManager.Instance.Restore(((RestorePurchaseClass)data).restorePurchaseList ?? []);
    }
}
