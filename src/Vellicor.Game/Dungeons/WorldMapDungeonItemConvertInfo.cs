namespace Vellicor.Game;

/// <summary>A conversion that a dungeon of the map offers: it turns a basic item into one of the dungeon's own items.</summary>
public sealed class WorldMapDungeonItemConvertInfo(AssetInfoClass resultItem, AssetInfoClass needItem, AssetInfoClass? needItem2)
{
    /// <summary>The basic item that the player gives.</summary>
    public AssetInfoClass needItem { get; } = needItem;

    /// <summary>Another basic item that the player can give instead, or null if there is none.</summary>
    public AssetInfoClass? needItem2 { get; } = needItem2;

    public AssetInfoClass resultItem { get; } = resultItem;
}
