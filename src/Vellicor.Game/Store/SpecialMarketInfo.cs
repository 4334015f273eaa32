namespace Vellicor.Game;

/// <summary>An offer of the special market. "Sold" in the names of its members means what the player gets.</summary>
public sealed class SpecialMarketInfo
{
    readonly SpecialMarketData market;
    readonly SpecialMarketDefinition definition;
    readonly AssetInfoClass goods;
    ItemInfo? soldItem;

    public SpecialMarketInfo(SpecialMarketData market, eSpecialMarketItemID marketItemID)
    {
        this.market = market;
        this.marketItemID = marketItemID;
        definition = SpecialMarketDefinition.Offers[(int)marketItemID];
        goods = definition.CreateGoods();
    }

    public eSpecialMarketItemID marketItemID { get; }

    public eRealStoreItemID GetProduct() => definition.Product;
    public eAssetType GetPriceAsset() => definition.PriceAsset;
    public float GetPriceAmount() => definition.PriceAmount;
    public eAssetType GetSoldAsset() => goods.assetType;
    public long GetSoldAmount() => goods.amount;
    public AssetInfoClass GetGoods() => goods;

    /// <summary>The item that the player gets. Null if the offer gives an asset that isn't an item.</summary>
    public ItemInfo? GetSoldItem() => soldItem ??= CreateSoldItem();

    /// <summary>Says what the player must do before he can use the goods, in his language. Null if he can use them now.</summary>
    public string? GetRequirement() => GoodsRequirement.GetText(GetSoldAsset(), goods.itemID);

    /// <summary>Whether this is one of today's offers and the player hasn't bought it yet.</summary>
    public bool IsOffered()
    {
        market.StartNewDayIfDue();
        return market.GetTodaysOffers().Contains(this);
    }

    public void MarkAsBought() => market.RemoveBoughtOffer(this);

    public string GetTitle()
    {
        string name = GetSoldItem()?.GetItemName(needShort: false) ?? Util.GetAssetName(GetSoldAsset());
        bool isEquipment = GetSoldItem() is { itemType: eItemType.Equipment };
        return isEquipment ? name : Phrase.Amount(name, GetSoldAmount(), GetSoldAsset());
    }

    /// <summary>The question whether to buy the goods. For gear, it includes the quality, and a line that compares it with what the party wears.</summary>
    public string GetQuestion()
    {
        if (GetSoldItem() is not { itemType: eItemType.Equipment } gear)
            return PurchaseConfirm.GetQuestion(GetTitle());
        string nameWithQuality = Phrase.WithNote(gear.GetItemNameBBCode(needShort: false), gear.GetItemQualityBBCode());
        return $"{PurchaseConfirm.GetQuestion(nameWithQuality)}\r\n{CompareWithWornGear(gear)}";
    }

    /// <summary>
    /// The gear's first stat beside that of the weakest piece which it could replace in the party: "Attack: 5,062 → 4,218". If nobody in the party can wear it,
    /// only its own value.
    /// </summary>
    static string CompareWithWornGear(ItemInfo gear)
    {
        List<Hero> wearers = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse).FindAll(hero => hero.CanWear(gear));
        if (wearers.Count == 0)
        {
            ItemStatLine mainStat = ItemStatLine.GetLines(gear).First();
            return Phrase.NameAndValue(mainStat.Name, mainStat.Value);
        }
        IEnumerable<ItemInfo?> wornPieces = wearers.Select(hero => hero.GetItem(hero.GetEquipmentSlotType(gear)));
        ItemInfo? weakestPiece = wornPieces.MinBy(piece => piece?.GetItemBattlePower() ?? 0);
        return ItemStatLine.DescribeChangeOfMainStat(weakestPiece, gear);
    }

    public string GetToolTip() => GetSoldItem()?.GetItemTooltipWithTitle() ?? GetTitle();

    public Atlas? GetAtlas()
    {
        ItemInfo? item = GetSoldItem();
        return item is null ? Util.GetAssetAtlas(GetSoldAsset()) : item.GetAtlas();
    }

    public string GetSprite() => GetSoldItem()?.GetSprite() ?? Util.GetAssetSprite(GetSoldAsset());
    public Atlas GetPriceAtlas() => Util.GetAssetAtlas(GetPriceAsset());
    public string GetPriceSprite() => Util.GetAssetSprite(GetPriceAsset());

    /// <summary>The price of an offer for money as the player reads it. Empty if it can't be bought on this machine.</summary>
    public string GetPriceText() => IAPManager.Instance.GetPriceString(GetProduct());

    ItemInfo? CreateSoldItem()
    {
        if (GetSoldAsset() != eAssetType.Item)
            return null;
        ItemInfo? item = ItemData.Instance.GetItem(goods.itemID);
        if (item is null)
            return null;
        item.itemQuality = goods.itemQuility;
        item.ComputeStatLines();
        return item;
    }
}
