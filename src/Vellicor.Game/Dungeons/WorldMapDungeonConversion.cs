namespace Vellicor.Game;

/// <summary>A conversion that a dungeon of the map offers: it turns a basic item into one of the dungeon's own items.</summary>
public sealed class WorldMapDungeonConversion(AssetInfoClass resultItem, AssetInfoClass basicItem, AssetInfoClass? otherBasicItem)
{
    /// <summary>The item that the player gives away to get <see cref="resultItem"/>.</summary>
    public AssetInfoClass basicItem { get; } = basicItem;

    /// <summary>An item that the player can give in place of <see cref="basicItem"/>, or null if there is none.</summary>
    public AssetInfoClass? otherBasicItem { get; } = otherBasicItem;

    public AssetInfoClass resultItem { get; } = resultItem;
}
