namespace Vellicor.Game;

/// <summary>What an island yields every hour of one thing, without the help of a guild.</summary>
public sealed record IslandItemInfo(eAssetType assetType, eItemID itemID, int amount);
