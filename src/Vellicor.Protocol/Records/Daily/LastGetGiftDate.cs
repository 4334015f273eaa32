namespace Roveru77;

/// <summary>When the player last got the gift that is given every few hours.</summary>
public class LastGetGiftDate
{
    public string eventFinishDate = "";
    public string lastGetDate = "";

    /// <summary>When the player last bought the monthly package, or an empty text.</summary>
    public string lastPurchaseDate = "";
}
