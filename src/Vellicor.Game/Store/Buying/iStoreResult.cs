namespace Vellicor.Game;

/// <summary>Whoever asked for a purchase for money. It hears of the end exactly once; by then the goods are there.</summary>
public interface iStoreResult
{
    void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result);
}

public enum eStorePurchaseResult
{
    Purchased = 0,
    Failed = 1,
    Cancelled = 2,
}
