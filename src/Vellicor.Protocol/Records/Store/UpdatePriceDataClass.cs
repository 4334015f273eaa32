namespace Roveru77;

/// <summary>Tells the server the prices in the player's currency.</summary>
public class UpdatePriceDataClass : iJsonRecord
{
    public eSystemOS clientOS;
    public string? currencyCode;
    public PriceDataInfoClass[]? prices;
}

public class PriceDataInfoClass
{
    /// <summary>Id of the product, as the store knows it.</summary>
    public string? itemID;
    public decimal price;
}
