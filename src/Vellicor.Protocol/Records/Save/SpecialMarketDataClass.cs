namespace Roveru77;

/// <summary>What the player has bought on the special market today.</summary>
public class SpecialMarketDataClass : iJsonRecord
{
    /// <summary>Number of the day on which the player bought these offers. On another day the list is out of date.</summary>
    public int savedDay;

    /// <summary>Numbers of the offers that the player has bought today.</summary>
    public List<int> purchasedItemList = [];
}
