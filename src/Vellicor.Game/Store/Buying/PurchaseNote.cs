namespace Vellicor.Game;

/// <summary>
/// Which offer a payment is for. Several offers share a product, and the server's books know only that: so the note is kept from before the
/// payment until a confirmed save holds the goods.
/// </summary>
public sealed class PurchaseNote
{
    public int userNo, billingNo;
    public string productID = "", transactionID = "";
    public bool isOfMarket;
    /// <summary>An eStoreItemID, or an eSpecialMarketItemID.</summary>
    public int offer;
    /// <summary>Null for what the player keeps.</summary>
    public GuildGiftOrder? gift;

    public static PurchaseNote Create(StoreInfo offer, GuildGiftOrder? gift = null) => new() { offer = (int)offer.GetStoreItemID(), gift = gift };
    public static PurchaseNote Create(SpecialMarketInfo offer) => new() { isOfMarket = true, offer = (int)offer.marketItemID };

    /// <summary>The first offer of a product, for a purchase whose note was lost; null when there is none.</summary>
    public static PurchaseNote? CreateForProduct(string productID)
    {
        UserData user = DataManager.Instance.userData;
        eRealStoreItemID product = IAPManager.ProductIDToStoreID(productID);
        if (product == eRealStoreItemID.None)
            return null;
        if (user.storeData.itemList.Find(offer => offer.GetRealStoreItemID() == product && offer.GetNeedAsset() == eAssetType.Cash) is { } row)
            return Create(row);
        return user.specialMarketData.Find(product) is { } market ? Create(market) : null;
    }

    /// <summary>Null when the offer doesn't exist here.</summary>
    public Delivery? CreateDelivery()
    {
        UserData user = DataManager.Instance.userData;
        return isOfMarket
            ? user.specialMarketData.GetMarketInfo((eSpecialMarketItemID)offer) is { } market ? Delivery.Create(market) : null
            : user.storeData.GetStoreInfo((eStoreItemID)offer) is not { } row ? null
            : gift is null ? Delivery.Create(row) : Delivery.Create(row, gift);
    }
}
