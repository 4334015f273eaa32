namespace Vellicor.Game;

/// <summary>Short forms for the rows of tables that name prices and rewards.</summary>
public static class Reward
{
    public static AssetInfoClass Asset(eAssetType assetType, long amount) => new() { assetType = assetType, amount = amount };

    public static AssetInfoClass Item(eItemID itemID, eItemQuality quality, long amount = 1) =>
        new() { assetType = eAssetType.Item, itemID = itemID, itemQuility = quality, amount = amount };
}
