namespace Roveru77;

/// <summary>The products whose price is reduced.</summary>
public class SaleProductDataClass
{
    public SaleProductInfoClass[]? saleProductList;
}

public class SaleProductInfoClass
{
    public eRealStoreItemID storeItemID;
    public int salePercentage;
    public string endDate = "";
}
