/*
 * Gives an empty price text for every store item id.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class IAPManager : SingletonMono<IAPManager>
{
    public string GetPriceString(eRealStoreItemID storeItemID) => "";
}
