using static Vellicor.Protocol.eRealStoreItemID;

namespace Vellicor.Game;

/// <summary>What the products cost, and which of them the server has in its sale.</summary>
public sealed partial class IAPManager
{
    /// <summary>The edition of its own sells fewer.</summary>
    static readonly eRealStoreItemID[] editionProducts =
    [
        DailyJewelPackage, StarterPackage1, Speed2, Jewel1, Jewel2, Jewel3, Jewel4, Jewel5, Jewel6,
        ReinforceTicket, ReturnTicket, IslandShield, IslandTicket, IslandParticipantCancelTicket,
    ];

    PriceDataInfoClass[] orgPrices = [];
    SaleProductInfoClass[] sales = [];

    internal static eMarketType Market => Util.GetOS() == eSystemOS.iOS ? eMarketType.AppStore : eMarketType.GooglePlay;

    /// <summary>Empty for what is no product.</summary>
    public static string StoreIDToProductID(eRealStoreItemID storeID) => Global.ProductIds.ElementAtOrDefault((int)storeID - 1) ?? "";

    /// <summary>None for an unknown text.</summary>
    public static eRealStoreItemID ProductIDToStoreID(string productID) => (eRealStoreItemID)(Global.ProductIds.ToList().IndexOf(productID) + 1);

    /// <summary>Empty when the product isn't sold here.</summary>
    public string GetPriceString(eRealStoreItemID storeItemID) => FindProduct(storeItemID)?.PriceText ?? "";

    /// <summary>What keeps the player from buying it, as a source text; null when nothing is known to.</summary>
    public string? GetRefusal(eRealStoreItemID storeItemID) =>
        FindProduct(storeItemID) is not { } product ? "이 기기에서는 구매할 수 없습니다."
        : HasUnclearPayments ? UnclearPaymentText    // whoever buys again would pay twice, and have twice what is sold once
        : Service.GetRefusal(product);

    /// <summary>Its price is green.</summary>
    public bool CanPay(eRealStoreItemID storeItemID) => FindProduct(storeItemID) is { } product && !HasUnclearPayments && Service.CanPay(product);

    public string GetCurrencyCode() => Service.Products.FirstOrDefault()?.CurrencyCode ?? "";

    public decimal GetOrgPrice(eRealStoreItemID storeItemID) =>
        orgPrices.FirstOrDefault(price => price.itemID == StoreIDToProductID(storeItemID))?.price ?? 0m;

    public int GetSalePercentage(eRealStoreItemID storeItemID) => sales.FirstOrDefault(sale => sale.storeItemID == storeItemID)?.salePercentage ?? 0;

    /// <summary>In the sale, and cheaper than without it.</summary>
    public bool IsSale(eRealStoreItemID storeItemID) =>
        sales.Any(sale => sale.storeItemID == storeItemID) && FindProduct(storeItemID) is { } product && GetOrgPrice(storeItemID) > product.Price;

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK)
            return;
        switch (apiType)
        {
            case eServerAPIType.RequestNeedToUpdatePriceData:
                TakePrices((NeedToUpdatePriceDataResult)data);
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestSaleData);
                break;
            case eServerAPIType.RequestSaleData:
                sales = [.. (((SaleProductDataClass)data).saleProductList ?? []).OfType<SaleProductInfoClass>()];
                break;
        }
    }

    void UpdatePriceData()
    {
        if (GetCurrencyCode().Length > 0)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestNeedToUpdatePriceData,
                new RequestNeedToUpdatePriceData { clientOS = Util.GetOS(), currencyCode = GetCurrencyCode() }.ToJson());
    }

    /// <summary>The server keeps the prices from before the sale, and wants new ones now and then.</summary>
    void TakePrices(NeedToUpdatePriceDataResult answer)
    {
        if (!answer.needToUpdate)
        {
            orgPrices = [.. (answer.prices ?? []).OfType<PriceDataInfoClass>()];
            return;
        }
        orgPrices = [.. Service.Products.Select(product => new PriceDataInfoClass { itemID = product.ID, price = product.Price })];
        if (!SystemPopupManager.Instance.DoSaleEvent())
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestUpdatePriceData,
                new UpdatePriceDataClass { clientOS = Util.GetOS(), currencyCode = GetCurrencyCode(), prices = orgPrices }.ToJson());
    }

    StoreProduct? FindProduct(eRealStoreItemID storeItemID) =>
        IsSold(storeItemID) ? Service.Products.FirstOrDefault(product => product.ID == StoreIDToProductID(storeItemID)) : null;

    static bool IsSold(eRealStoreItemID storeItemID) => DataManager.IsKestrineVersion() ? editionProducts.Contains(storeItemID) : storeItemID != Speed1;
}
