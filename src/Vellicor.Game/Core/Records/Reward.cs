namespace Vellicor.Game;

/// <summary>
/// Creates records of prices and rewards. The game's tables call these short methods, because a row would be too long with all fields of the record.
/// </summary>
public static class Reward
{
    public static AssetInfoClass Asset(eAssetType assetType, long amount) => new() { assetType = assetType, amount = amount };

    public static AssetInfoClass Item(eItemID itemID, eItemQuality quality, long amount = 1) =>
        new() { assetType = eAssetType.Item, itemID = itemID, itemQuility = quality, amount = amount };

    /// <summary>Adds up rewards of the same kind, so that each kind has one entry.</summary>
    public static List<AssetInfoClass> Sum(IEnumerable<AssetInfoClass> rewards)
    {
        var sums = new List<AssetInfoClass>();
        foreach (AssetInfoClass reward in rewards)
        {
            AssetInfoClass? sameKind = sums.Find(sum =>
                sum.assetType == reward.assetType && sum.itemID == reward.itemID && sum.itemQuility == reward.itemQuility);
            if (sameKind is null)
                sums.Add(reward.Clone());
            else
                sameKind.amount += reward.amount;
        }
        return sums;
    }
}
