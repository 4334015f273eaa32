namespace Vellicor.Game;

/// <summary>Short forms for the rows of tables that name prices and rewards.</summary>
public static class Reward
{
    public static AssetInfoClass Asset(eAssetType assetType, long amount) => new() { assetType = assetType, amount = amount };

    public static AssetInfoClass Item(eItemID itemID, eItemQuality quality, long amount = 1) =>
        new() { assetType = eAssetType.Item, itemID = itemID, itemQuility = quality, amount = amount };

    /// <summary>One entry for each kind.</summary>
    public static List<AssetInfoClass> Sum(IEnumerable<AssetInfoClass> rewards)
    {
        var sums = new List<AssetInfoClass>();
        foreach (AssetInfoClass reward in rewards)
            if (sums.Find(sum => (sum.assetType, sum.itemID, sum.itemQuility) == (reward.assetType, reward.itemID, reward.itemQuility)) is { } known)
                known.amount += reward.amount;
            else
                sums.Add(reward.Clone());
        return sums;
    }
}
