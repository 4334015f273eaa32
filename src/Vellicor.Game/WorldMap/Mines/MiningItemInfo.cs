namespace Vellicor.Game;

/// <summary>An item that a mine's workers can find.</summary>
/// <param name="dropPercentage">The chance, in percent, that a worker's next find is this item. The chances of all items in a mine add up to 100.</param>
public sealed record MiningItemInfo(AssetInfoClass asset, int dropPercentage)
{
    public MiningItemInfo(eItemID itemID, eItemQuality quality, int dropPercentage) : this(Reward.Item(itemID, quality), dropPercentage) { }
}
