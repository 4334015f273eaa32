namespace Vellicor.Game;

/// <summary>What an island yields every hour of one thing.</summary>
public sealed class IslandItemInfo(eAssetType assetType, eItemID itemID, int amount)
{
    public eAssetType assetType { get; } = assetType;
    public eItemID itemID { get; } = itemID;
    public int amount { get; private set; } = amount;

    /// <summary>Adds a share of what the island yields by itself.</summary>
    public void SetBonus(float share) => this.amount = int.CreateSaturating(amount + Util.ToLong(amount * share));
}
