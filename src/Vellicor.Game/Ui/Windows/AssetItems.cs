namespace Vellicor.Game;

static class AssetItems
{
    /// <summary>The item that a reward or price of type Item names.</summary>
    public static ItemInfo ToItem(this AssetInfoClass asset)
    {
        ItemInfo item = ItemData.Instance.GetItem(asset.itemID) ?? new ItemInfo();
        item.itemQuality = asset.itemQuility;
        asset.CopyStateTo(item);
        item.SetData();
        return item;
    }

    /// <summary>Gives a piece the level and the rolls with which it was promised.</summary>
    public static void CopyStateTo(this AssetInfoClass asset, ItemInfo item)
    {
        item.reinforceLevel = asset.reinforce;
        item.randomSeed = asset.randomSeed;
        item.randomSeed2 = asset.randomSeed2;
        item.itemSpecialAbility = asset.itemSpecialAbility;
    }
}
