namespace Vellicor.Game;

public sealed partial class InventoryManager
{
    /// <summary>Whether the items among some rewards all find room, each kind by itself.</summary>
    /// <param name="freed">Entries that leave before they come.</param>
    public bool HasRoom(IEnumerable<AssetInfoClass> rewards, int freed = 0) =>
        rewards.Where(reward => reward.assetType == eAssetType.Item).Sum(reward => EntriesFor(reward.ToItem(), reward.amount)) <= GetEmptySlotCount() + freed;

    /// <summary>How many new entries so many pieces need.</summary>
    long EntriesFor(ItemInfo item, long amount)
    {
        if (!item.canStack)
            return amount;
        int most = item.GetMaxStackCount();
        long room = Items.Where(entry => entry.CanAddToStack() && IsSame(entry, item)).Sum(entry => most - entry.count);
        return Math.Max(0L, amount - room + most - 1) / most;
    }
}
