namespace Vellicor.Game;

/// <summary>A currency or an item that an island yields, and the amount for an hour without the guild's bonus.</summary>
public sealed record IslandYield(eAssetType assetType, eItemID itemID, int amount);
