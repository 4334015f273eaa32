namespace Vellicor.Game;

/// <summary>An offer of the special market. The "return" in the names of its members is what the player gets, the "need" is what he pays.</summary>
public sealed class SpecialMarketInfo
{
    readonly SpecialMarketData parent;
    readonly SpecialMarketDefinition row;
    readonly AssetInfoClass returnAssetInfo;
    ItemInfo? returnItem;

    public SpecialMarketInfo(SpecialMarketData parent, eSpecialMarketItemID marketItemID)
    {
        this.parent = parent;
        this.marketItemID = marketItemID;
        row = SpecialMarketDefinition.Rows[(int)marketItemID];
        returnAssetInfo = row.CreateGoods();
    }

    public eSpecialMarketItemID marketItemID { get; }

    public eRealStoreItemID GetRealStoreItemID() => row.Product;
    public eAssetType GetNeedAsset() => row.NeedAsset;
    public float GetNeedAmount() => row.NeedAmount;
    public eAssetType GetReturnAsset() => returnAssetInfo.assetType;
    public long GetReturnAmount() => returnAssetInfo.amount;
    public AssetInfoClass GetReturnAssetInfo() => returnAssetInfo;

    /// <summary>The item that the player gets. Null if the offer gives an asset that isn't an item.</summary>
    public ItemInfo? GetReturnItem() => returnItem ??= CreateReturnItem();

    /// <summary>Whether this is one of today's offers and the player hasn't bought it yet.</summary>
    public bool IsOffered()
    {
        parent.CheckReset();
        return parent.GetTodaysOffers().Contains(this);
    }

    public void DoPurchased() => parent.RemoveSellItem(this);

    public string GetItemTitle()
    {
        string name = GetReturnItem()?.GetItemName(needShort: false) ?? Util.GetAssetName(GetReturnAsset());
        bool isEquipment = GetReturnItem() is { itemType: eItemType.Equipment };
        return isEquipment ? name : Phrase.Amount(name, GetReturnAmount(), GetReturnAsset());
    }

    public string GetToolTip() => GetReturnItem()?.GetItemTooltipWithTitle() ?? GetItemTitle();

    public Atlas? GetAtlasForReturn()
    {
        ItemInfo? item = GetReturnItem();
        return item is null ? Util.GetAssetAtlas(GetReturnAsset()) : item.GetAtlas();
    }

    public string GetSpriteForReturn() => GetReturnItem()?.GetSprite() ?? Util.GetAssetSprite(GetReturnAsset());
    public Atlas GetAtlasForNeed() => Util.GetAssetAtlas(GetNeedAsset());
    public string GetSpriteForNeed() => Util.GetAssetSprite(GetNeedAsset());

    /// <summary>The price of an offer for money as the player reads it. Empty if it can't be bought on this machine.</summary>
    public string GetPrice() => IAPManager.Instance.GetPriceString(GetRealStoreItemID());

    ItemInfo? CreateReturnItem()
    {
        if (GetReturnAsset() != eAssetType.Item)
            return null;
        ItemInfo? item = ItemData.Instance.GetItem(returnAssetInfo.itemID);
        if (item is null)
            return null;
        item.itemQuality = returnAssetInfo.itemQuility;
        item.ComputeStatLines();
        return item;
    }
}
