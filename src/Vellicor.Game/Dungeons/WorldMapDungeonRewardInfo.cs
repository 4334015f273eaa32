namespace Vellicor.Game;

/// <summary>An item that a dungeon may give.</summary>
/// <param name="dropRate">1: it always comes. Of the others, a win gives one at most.</param>
public sealed class WorldMapDungeonRewardInfo(AssetInfoClass asset, float dropRate = 1f, int minDropCount = 1, int maxDropCount = 1)
{
    public AssetInfoClass asset { get; } = asset;
    public float dropRate { get; } = dropRate;
    public int minDropCount { get; } = minDropCount;
    public int maxDropCount { get; } = maxDropCount;
}
