namespace Roveru77;

public class SpecialMarketDataClass : iJsonRecord
{
    public int savedDay;
    public List<int> purchasedItemList = [];
}
