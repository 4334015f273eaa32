namespace Roveru77;

/// <summary>A receipt on its way to the server, and the same record with its verdict.</summary>
public class RequestBillingClass : iJsonRecord
{
    public string? package;
    public string? userID;
    public Version? clientVersion;
    public eSystemOS clientOS;
    public eValidateResult validateResult;
    public ePurchaseResult purchasedResult;
    public eMarketType market;
    public string? productID;
    public string? transactionID;
    public string? receipt;
    public string purchasedToken = "";
    public int billingNo;
}
