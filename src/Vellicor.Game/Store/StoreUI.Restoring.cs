namespace Vellicor.Game;

/// <summary>Completes purchases that the player has paid but whose goods no save contains yet.</summary>
public sealed partial class StoreUI : iWWWResult
{
    /// <summary>Requests the paid purchases that no save contains yet.</summary>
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
