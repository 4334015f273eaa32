namespace Roveru77;

/// <summary>A receipt that the server has to check. The server answers with the same record, which then contains its verdict.</summary>
public class RequestBillingClass : iJsonRecord
{
    public string? package;
    public string? userID;
    public Version? clientVersion;
    public eSystemOS clientOS;
    public eValidateResult validateResult;

    /// <summary>Whether the server has found the purchase to be valid. Only set in the server's answer.</summary>
    public ePurchaseResult purchasedResult;
    public eMarketType market;
    public string? productID;
    public string? transactionID;
    public string? receipt;
    public string purchasedToken = "";

    /// <summary>The server's number for the purchase, from <see cref="BillingInfoClass"/>.</summary>
    public int billingNo;
}
