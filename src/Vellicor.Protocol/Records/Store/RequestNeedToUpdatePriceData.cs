namespace Roveru77;

/// <summary>Asks whether the server knows the prices in the player's currency.</summary>
public class RequestNeedToUpdatePriceData : iJsonRecord
{
    public eSystemOS clientOS;
    public string? currencyCode;
}

public class NeedToUpdatePriceDataResult
{
    /// <summary>Whether the client has to send its prices in an <see cref="UpdatePriceDataClass"/>.</summary>
    public bool needToUpdate;
    public PriceDataInfoClass[]? prices;
}
