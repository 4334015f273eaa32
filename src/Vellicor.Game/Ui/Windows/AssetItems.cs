namespace Vellicor.Game;

/// <summary>Creates the items that rewards and prices describe.</summary>
static class AssetItems
{
    /// <summary>Creates the item that a reward or price describes. Its type must be <see cref="eAssetType.Item"/>.</summary>
    public static ItemInfo ToItem(this AssetInfoClass asset)
    {
        ItemInfo item = ItemData.Instance.GetItem(asset.itemID) ?? new ItemInfo();
        item.itemQuality = asset.itemQuility;
        asset.CopyStateTo(item);
        item.ComputeStatLines();
        return item;
    }

    /// <summary>Copies the reinforce level and the random values from a reward to an item.</summary>
    public static void CopyStateTo(this AssetInfoClass asset, ItemInfo item)
    {
        item.reinforceLevel = asset.reinforce;
        item.randomSeed = asset.randomSeed;
        item.randomSeed2 = asset.randomSeed2;
        item.itemSpecialAbility = asset.itemSpecialAbility;
    }
}
