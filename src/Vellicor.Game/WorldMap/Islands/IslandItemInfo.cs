namespace Vellicor.Game;

/// <summary>What an island yields every hour of one thing.</summary>
public sealed class IslandItemInfo(eAssetType assetType, eItemID itemID, int ownAmount)
{
    int bonus;

    public eAssetType assetType { get; } = assetType;
    public eItemID itemID { get; } = itemID;
    public int amount => ownAmount + bonus;

    /// <summary>A share on top of what the island yields by itself.</summary>
    public void SetBonus(float share) => bonus = (int)Util.ToLong(ownAmount * share);
}
