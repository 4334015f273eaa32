namespace Vellicor.Game;

/// <summary>An item that a victory in a dungeon of the map can give, with the lowest and highest number of pieces.</summary>
/// <param name="dropRate">The chance of the item. With 1, each victory gives it. Of all items with a lower chance, a victory gives at most one.</param>
public sealed class WorldMapDungeonRewardInfo(AssetInfoClass asset, float dropRate = 1f, int minDropCount = 1, int maxDropCount = 1)
{
    public AssetInfoClass asset { get; } = asset;
    public float dropRate { get; } = dropRate;
    public int minDropCount { get; } = minDropCount;
    public int maxDropCount { get; } = maxDropCount;
}
