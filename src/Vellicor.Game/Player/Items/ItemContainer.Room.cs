namespace Vellicor.Game;

public abstract partial class ItemContainer<T>
{
    /// <summary>All of it would find room. Whoever takes a price asks this first.</summary>
    /// <param name="freed">Entries that leave before it comes.</param>
    public bool HasRoom(ItemInfo item, long count, int freed = 0) => CountNewEntries(item, count) <= GetEmptySlotCount(freed);

    /// <summary>The same for all items among some rewards together.</summary>
    public bool HasRoom(IEnumerable<AssetInfoClass> rewards, int freed = 0) =>
        rewards.Where(reward => reward.assetType == eAssetType.Item).GroupBy(reward => (reward.itemID, reward.itemQuility))
            .Sum(kind => CountNewEntries(kind.First().ToItem(), kind.Sum(reward => reward.amount))) <= GetEmptySlotCount(freed);

    /// <summary>How many entries leave when so many pieces of an item are used up.</summary>
    public int CountFreedSlots(ItemInfo item, int count) => GetInOrderOfUse(item).TakeWhile(entry => (count -= entry.count) >= 0).Count();

    /// <summary>What the stacks that there are can't take.</summary>
    long CountNewEntries(ItemInfo item, long count)
    {
        int most = GetMaxPerEntry(item);
        long rest = count - GetItemDataList().Where(entry => entry.CanAddToStack() && IsSame(entry, item)).Sum(entry => (long)most - entry.count);
        return (Math.Max(0, rest) + most - 1) / most;
    }

    /// <summary>Pieces in one entry.</summary>
    static int GetMaxPerEntry(ItemInfo item) => item.canStack ? item.GetMaxStackCount() : 1;
}
