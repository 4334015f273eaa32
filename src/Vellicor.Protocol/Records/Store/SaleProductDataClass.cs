/*
 * Lists store items on sale, each with its own percentage and end; the list is null until filled.
 */
namespace Roveru77;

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
