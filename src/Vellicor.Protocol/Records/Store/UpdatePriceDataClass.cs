namespace Roveru77;

public class UpdatePriceDataClass : iJsonRecord
{
    public eSystemOS clientOS;
    public string? currencyCode;
    public PriceDataInfoClass[]? prices;
}

public class PriceDataInfoClass
{
    public string? itemID;
    public decimal price;
}
