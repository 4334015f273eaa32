using static Vellicor.Protocol.eRealStoreItemID;

namespace Vellicor.Game;

/// <summary>The prices of products for money, and the products that are in the server's sale.</summary>
public sealed partial class IAPManager
{
    /// <summary>The products that are sold if this is the Kestrine edition, a variant of the game with fewer heroes and products.</summary>
    static readonly eRealStoreItemID[] editionProducts =
    [
        DailyJewelPackage, StarterPackage1, Speed2, Jewel1, Jewel2, Jewel3, Jewel4, Jewel5, Jewel6,
        ReinforceTicket, ReturnTicket, IslandShield, IslandTicket, IslandParticipantCancelTicket,
    ];

    /// <summary>The prices without the sale.</summary>
    PriceDataInfoClass[] normalPrices = [];

    SaleProductInfoClass[] sales = [];

    internal static eMarketType Market => Util.GetOS() == eSystemOS.iOS ? eMarketType.AppStore : eMarketType.GooglePlay;

    /// <summary>The id by which the purchase service knows a product. Empty if there is no such product.</summary>
    public static string StoreIDToProductID(eRealStoreItemID storeID) => Global.ProductIds.ElementAtOrDefault((int)storeID - 1) ?? "";

    /// <summary>The product with this id of the purchase service. None if the id is unknown.</summary>
    public static eRealStoreItemID ProductIDToStoreID(string productID) => (eRealStoreItemID)(Global.ProductIds.ToList().IndexOf(productID) + 1);

    /// <summary>The price as the player reads it. Empty if the product can't be bought on this machine.</summary>
    public string GetPriceString(eRealStoreItemID storeItemID) => FindProduct(storeItemID)?.PriceText ?? "";

    /// <summary>Returns the Korean text that says why the player can't buy a product now, or null if nothing is known to prevent the purchase.</summary>
    public string? GetRefusal(eRealStoreItemID storeItemID)
    {
        StoreProduct? product = FindProduct(storeItemID);
        if (product is null)
            return "이 기기에서는 구매할 수 없습니다.";
        // The player may have paid for the product already. If he bought it again, he would pay twice.
        if (HasUnclearPayments)
            return UnclearPaymentText;
        return Service.GetRefusal(product);
    }

    /// <summary>Whether the player can buy a product now. Its price is green then.</summary>
    public bool CanPay(eRealStoreItemID storeItemID)
    {
        StoreProduct? product = FindProduct(storeItemID);
        return product is not null && !HasUnclearPayments && Service.CanPay(product);
    }

    public string GetCurrencyCode() => Service.Products.FirstOrDefault()?.CurrencyCode ?? "";

    /// <summary>The price of a product without the sale, or 0 if it isn't known.</summary>
    public decimal GetPriceWithoutSale(eRealStoreItemID storeItemID) =>
        normalPrices.FirstOrDefault(price => price.itemID == StoreIDToProductID(storeItemID))?.price ?? 0m;

    public int GetSalePercentage(eRealStoreItemID storeItemID) => sales.FirstOrDefault(sale => sale.storeItemID == storeItemID)?.salePercentage ?? 0;

    /// <summary>Whether a product is in the sale and really costs less than before.</summary>
    public bool IsReduced(eRealStoreItemID storeItemID)
    {
        if (!sales.Any(sale => sale.storeItemID == storeItemID))
            return false;
        StoreProduct? product = FindProduct(storeItemID);
        return product is not null && GetPriceWithoutSale(storeItemID) > product.Price;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK)
            return;
        switch (apiType)
        {
            case eServerAPIType.RequestNeedToUpdatePriceData:
                SetNormalPrices((NeedToUpdatePriceDataResult)data);
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestSaleData);
                break;
            case eServerAPIType.RequestSaleData:
                SaleProductInfoClass?[] products = ((SaleProductDataClass)data).saleProductList ?? [];
                sales = [.. products.OfType<SaleProductInfoClass>()];
                break;
        }
    }

    /// <summary>Asks the server for the prices without the sale.</summary>
    void UpdatePriceData()
    {
        string currencyCode = GetCurrencyCode();
        if (currencyCode.Length == 0)
            return;
        var request = new RequestNeedToUpdatePriceData { clientOS = Util.GetOS(), currencyCode = currencyCode };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestNeedToUpdatePriceData, request.ToJson());
    }

    /// <summary>
    /// Stores the prices without the sale, which the server has sent. If it has no valid prices for this currency, the present prices are stored instead.
    /// Unless a sale is running, they are also sent to the server, so that it knows them from then on.
    /// </summary>
    void SetNormalPrices(NeedToUpdatePriceDataResult answer)
    {
        bool hasServerValidPrices = !answer.needToUpdate;
        if (hasServerValidPrices)
        {
            PriceDataInfoClass?[] savedPrices = answer.prices ?? [];
            normalPrices = [.. savedPrices.OfType<PriceDataInfoClass>()];
            return;
        }

        PriceDataInfoClass[] presentPrices = [.. Service.Products.Select(product => new PriceDataInfoClass { itemID = product.ID, price = product.Price })];
        normalPrices = presentPrices;
        bool mayPricesBeReduced = SystemPopupManager.Instance.IsSaleRunning();
        if (!mayPricesBeReduced)
            SendPricesToServer(presentPrices);
    }

    void SendPricesToServer(PriceDataInfoClass[] prices)
    {
        var request = new UpdatePriceDataClass { clientOS = Util.GetOS(), currencyCode = GetCurrencyCode(), prices = prices };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestUpdatePriceData, request.ToJson());
    }

    /// <summary>Finds what the purchase service tells about a product. Null if the product can't be bought on this machine.</summary>
    StoreProduct? FindProduct(eRealStoreItemID storeItemID) =>
        IsSold(storeItemID) ? Service.Products.FirstOrDefault(product => product.ID == StoreIDToProductID(storeItemID)) : null;

    /// <summary>Whether this edition of the game sells a product.</summary>
    static bool IsSold(eRealStoreItemID storeItemID) => DataManager.IsKestrineVersion() ? editionProducts.Contains(storeItemID) : storeItemID != Speed1;
}
