namespace Vellicor.Game;

/// <summary>An offer of the special market.</summary>
public sealed class SpecialMarketInfo
{
    readonly SpecialMarketData parent;
    readonly SpecialMarketRow row;
    readonly AssetInfoClass returnAssetInfo;

    public SpecialMarketInfo(SpecialMarketData parent, eSpecialMarketItemID marketItemID)
    {
        (this.parent, this.marketItemID, row) = (parent, marketItemID, SpecialMarketRow.Rows[(int)marketItemID]);
        returnAssetInfo = row.Return();
    }

    public eSpecialMarketItemID marketItemID { get; }

    public eRealStoreItemID GetRealStoreItemID() => row.Product;
    public eAssetType GetNeedAsset() => row.NeedAsset;
    public float GetNeedAmount() => row.NeedAmount;
    public eAssetType GetReturnAsset() => returnAssetInfo.assetType;
    public long GetReturnAmount() => returnAssetInfo.amount;
    public AssetInfoClass GetReturnAssetInfo() => returnAssetInfo;

    /// <summary>The item that the offer gives; null when it gives none.</summary>
    public ItemInfo? GetReturnItem() => returnItem ??= MakeItem();
    ItemInfo? returnItem;

    /// <summary>It is one of today's, and hasn't been bought.</summary>
    public bool IsOffered()
    {
        parent.CheckReset();
        return parent.GetMarketItemList().Contains(this);
    }

    public void DoPurchased() => parent.RemoveSellItem(this);

    public string GetItemTitle()
    {
        string name = GetReturnItem()?.GetItemName(needShort: false) ?? Util.GetAssetString(GetReturnAsset());
        return GetReturnItem() is { itemType: eItemType.Equipment }
            ? name
            : Phrase.Amount(name, GetReturnAmount(), GetReturnAsset());
    }

    public string GetToolTip() => GetReturnItem()?.GetItemTooltipWithTitle() ?? GetItemTitle();

    public Atlas? GetAtlasForReturn() => GetReturnItem() is { } item ? item.GetAtlas() : Util.GetAssetAtlas(GetReturnAsset());
    public string GetSpriteForReturn() => GetReturnItem()?.GetSprite() ?? Util.GetAssetSprite(GetReturnAsset());
    public Atlas GetAtlasForNeed() => Util.GetAssetAtlas(GetNeedAsset());
    public string GetSpriteForNeed() => Util.GetAssetSprite(GetNeedAsset());

    /// <summary>Of an offer for money.</summary>
    public string GetPrice() => IAPManager.Instance.GetPriceString(GetRealStoreItemID());

    ItemInfo? MakeItem()
    {
        if (GetReturnAsset() != eAssetType.Item || ItemData.Instance.GetItem(returnAssetInfo.itemID) is not { } item)
            return null;
        item.itemQuality = returnAssetInfo.itemQuility;
        item.SetData();
        return item;
    }
}
