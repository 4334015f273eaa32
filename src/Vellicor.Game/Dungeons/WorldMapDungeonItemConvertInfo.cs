namespace Vellicor.Game;

/// <summary>A basic item that can become one of a dungeon's own. Some take either of two.</summary>
public sealed class WorldMapDungeonItemConvertInfo(AssetInfoClass resultItem, AssetInfoClass needItem, AssetInfoClass? needItem2)
{
    public AssetInfoClass needItem { get; } = needItem;
    public AssetInfoClass? needItem2 { get; } = needItem2;
    public AssetInfoClass resultItem { get; } = resultItem;
}
