namespace Roveru77;

/// <summary>How often, and when, the player has bought an offer of the store.</summary>
public class StoreInfoClass
{
    /// <summary>When the player last used this offer of the store. Some offers can only be used again after a wait.</summary>
    public string useTime = "";

    /// <summary>Number of purchases since the store was last reset.</summary>
    public int purchaseCount;
    public string purchaseEventDate = "";
    public int totalPurchaseCount;
}
