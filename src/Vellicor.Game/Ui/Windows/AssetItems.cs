using Roveru77;

namespace Vellicor.Game;

static class AssetItems
{
    /// <summary>The item that a reward or price of type Item names.</summary>
    public static ItemInfo ToItem(this AssetInfoClass asset)
    {
        ItemInfo item = ItemData.Instance.GetItem(asset.itemID) ?? new ItemInfo();
        item.itemQuality = asset.itemQuility;
        item.reinforceLevel = asset.reinforce;
        item.randomSeed = asset.randomSeed;
        item.randomSeed2 = asset.randomSeed2;
        item.itemSpecialAbility = asset.itemSpecialAbility;
        item.SetData();
        return item;
    }
}
