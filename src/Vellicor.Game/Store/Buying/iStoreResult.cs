namespace Vellicor.Game;

/// <summary>Implemented by windows that start a purchase for money.</summary>
public interface iStoreResult
{
    /// <summary>Called exactly once, when the purchase has ended. After a successful purchase, the player has the goods already.</summary>
    void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result);
}
