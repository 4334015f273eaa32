namespace Roveru77;

/// <summary>Purchases that have been paid, and whose goods the client has still to deliver.</summary>
public class RestorePurchaseClass : iJsonRecord
{
    public RestorePurchaseInfo[]? restorePurchaseList;
}

public class RestorePurchaseInfo
{
    public int billingNo;
    public string? productID;
}
