namespace Roveru77;

/// <summary>Announces a purchase for money.</summary>
public class RequestBillingInfoClass : iJsonRecord
{
    public eMarketType market;
    public string? productID;
}

public class BillingInfoClass
{
    /// <summary>The number that the server has given the purchase.</summary>
    public int billingNo;
}
