namespace Vellicor.Game;

/// <summary>Makes items from rewards and prices, which only name them.</summary>
static class AssetItems
{
    /// <summary>Creates the item that a reward or price of the type <see cref="eAssetType.Item"/> names.</summary>
    public static ItemInfo ToItem(this AssetInfoClass asset)
    {
        ItemInfo item = ItemData.Instance.GetItem(asset.itemID) ?? new ItemInfo();
        item.itemQuality = asset.itemQuility;
        asset.CopyStateTo(item);
        item.SetData();
        return item;
    }

    /// <summary>Gives the item the reinforce level and the random values that the reward names.</summary>
    public static void CopyStateTo(this AssetInfoClass asset, ItemInfo item)
    {
        item.reinforceLevel = asset.reinforce;
        item.randomSeed = asset.randomSeed;
        item.randomSeed2 = asset.randomSeed2;
        item.itemSpecialAbility = asset.itemSpecialAbility;
    }
}
