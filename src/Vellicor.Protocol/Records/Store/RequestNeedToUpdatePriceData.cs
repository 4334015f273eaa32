namespace Roveru77;

public class RequestNeedToUpdatePriceData : iJsonRecord
{
    public eSystemOS clientOS;
    public string? currencyCode;
}

public class NeedToUpdatePriceDataResult
{
    public bool needToUpdate;
    public PriceDataInfoClass[]? prices;
}
