namespace Roveru77;

public class RequestBillingInfoClass : iJsonRecord
{
    public eMarketType market;
    public string? productID;
}

public class BillingInfoClass
{
    public int billingNo;
}
