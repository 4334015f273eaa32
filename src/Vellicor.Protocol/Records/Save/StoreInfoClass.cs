namespace Roveru77;

public class StoreInfoClass
{
    public string useTime = "";
    public int purchaseCount;
    public string purchaseEventDate = "";
    public int totalPurchaseCount;
}
