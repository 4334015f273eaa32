namespace Vellicor.Game;

/// <summary>
/// Stores to which offer a payment belongs, because the server only knows the paid product, which several offers can share. The note is written to the disk
/// before the payment, and removed when a confirmed save contains the goods.
/// </summary>
public sealed class PurchaseNote
{
    public int userNo;

    /// <summary>The number under which the server has registered the purchase.</summary>
    public int billingNo;

    public string productID = "";

    /// <summary>The transaction in the receipt. Empty until the payment has succeeded.</summary>
    public string transactionID = "";

    /// <summary>Whether the offer is one of the special market and not of the store.</summary>
    public bool isOfMarket;

    /// <summary>The offer as eStoreItemID, or as eSpecialMarketItemID if it is one of the special market.</summary>
    public int offerID;

    /// <summary>How the player shares the jewels with guild members. Null for goods that he keeps himself.</summary>
    public GuildGiftOrder? gift;

    public static PurchaseNote Create(StoreInfo offer, GuildGiftOrder? gift = null) => new() { offerID = (int)offer.GetStoreItemID(), gift = gift };
    public static PurchaseNote Create(SpecialMarketInfo offer) => new() { isOfMarket = true, offerID = (int)offer.marketItemID };

    /// <summary>Creates a note for a purchase whose own note was lost, with the first offer that sells the product. Null if no offer does.</summary>
    public static PurchaseNote? CreateForProduct(string productID)
    {
        eRealStoreItemID product = IAPManager.ProductIDToStoreID(productID);
        if (product == eRealStoreItemID.None)
            return null;

        UserData user = DataManager.Instance.userData;
        StoreInfo? storeOffer = user.storeData.offers.Find(offer => offer.GetProduct() == product && offer.GetPriceAsset() == eAssetType.Cash);
        if (storeOffer is not null)
            return Create(storeOffer);
        SpecialMarketInfo? marketOffer = user.specialMarketData.FindOfferOfProduct(product);
        return marketOffer is null ? null : Create(marketOffer);
    }

    /// <summary>Prepares the goods of the offer. Null if the offer doesn't exist on this main server.</summary>
    public Delivery? CreateDelivery()
    {
        UserData user = DataManager.Instance.userData;
        if (isOfMarket)
        {
            var marketOfferID = (eSpecialMarketItemID)offerID;
            SpecialMarketInfo? marketOffer = user.specialMarketData.FindOffer(marketOfferID);
            return marketOffer is null ? null : Delivery.Create(marketOffer);
        }

        var storeOfferID = (eStoreItemID)offerID;
        StoreInfo? storeOffer = user.storeData.FindOffer(storeOfferID);
        if (storeOffer is null)
            return null;
        return gift is null ? Delivery.Create(storeOffer) : Delivery.Create(storeOffer, gift);
    }
}
