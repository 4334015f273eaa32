namespace Vellicor.Game;

[NotYet]
public sealed partial class StoreUI : SingletonMono_Destroyable<StoreUI>
{
    public string GetRestorePurchaseJSON() => "";
    public void ClearRestorePurchase() { }
    public void AddRestorePurchase(int billingNo, string productID) { }
}
