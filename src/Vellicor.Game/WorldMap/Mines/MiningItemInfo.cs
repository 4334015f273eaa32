namespace Vellicor.Game;

/// <summary>What a mine may yield, and its chance in percent.</summary>
public sealed record MiningItemInfo(AssetInfoClass asset, int dropPercentage)
{
    public MiningItemInfo(eItemID itemID, eItemQuality quality, int dropPercentage) : this(Reward.Item(itemID, quality), dropPercentage) { }
}
