namespace Vellicor.Game;

/// <summary>The part of the store that completes purchases which the server has verified but which no confirmed save contains yet.</summary>
public sealed partial class StoreUI : iWWWResult
{
    /// <summary>Requests the purchases that the player has paid but that no save contains.</summary>
    public void RequestRestorePurchase() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestRestorePurchase);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.JustCheckConnect:
                FinishOpeningBox(result);
                break;
            case eServerAPIType.RequestRestorePurchase when result == eServerResult.OK:
                IAPManager.Instance.Restore(((RestorePurchaseClass)data).restorePurchaseList ?? []);
                break;
            case eServerAPIType.RequestRestorePurchase:
                IAPManager.Instance.RetryLater();
                break;
        }
    }
}
