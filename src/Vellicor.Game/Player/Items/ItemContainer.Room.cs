namespace Vellicor.Game;

/// <summary>Answers whether there is room for more items.</summary>
public abstract partial class ItemContainer<T>
{
    /// <summary>Whether there is room for <paramref name="count"/> pieces of an item. Ask this before you charge a price for them.</summary>
    /// <param name="freedSlots">The number of slots that become empty before the items arrive.</param>
    public bool HasRoom(ItemInfo item, long count, int freedSlots = 0) => CountNewSlots(item, count) <= GetEmptySlotCount(freedSlots);

    /// <summary>Whether <paramref name="count"/> pieces of an item need no new slot, because the present stacks have room for them.</summary>
    public bool FitsOntoStacks(ItemInfo item, long count) => CountNewSlots(item, count) == 0;

    /// <summary>Whether there is room for all items among some rewards.</summary>
    /// <param name="freedSlots">The number of slots that become empty before the items arrive.</param>
    public bool HasRoom(IEnumerable<AssetInfoClass> rewards, int freedSlots = 0) => CountNewSlots(rewards) <= GetEmptySlotCount(freedSlots);

    /// <summary>The number of slots that become empty when <paramref name="count"/> pieces of an item are used up.</summary>
    public int CountFreedSlots(ItemInfo item, int count)
    {
        int freedSlots = 0;
        int remainingCount = count;
        foreach (ItemInfo stack in GetStacksInOrderOfUse(item))
        {
            bool isUsedUp = stack.count <= remainingCount;
            if (!isUsedUp)
                break;
            remainingCount -= stack.count;
            freedSlots++;
        }
        return freedSlots;
    }

    /// <summary>The number of new slots that the items among some rewards need, after the present stacks are filled.</summary>
    protected long CountNewSlots(IEnumerable<AssetInfoClass> rewards)
    {
        IEnumerable<AssetInfoClass> itemRewards = rewards.Where(reward => reward.assetType == eAssetType.Item);
        long newSlots = 0;
        foreach (var rewardsOfSameItem in itemRewards.GroupBy(reward => (reward.itemID, reward.itemQuility)))
        {
            ItemInfo item = rewardsOfSameItem.First().ToItem();
            long count = rewardsOfSameItem.Sum(reward => reward.amount);
            newSlots += CountNewSlots(item, count);
        }
        return newSlots;
    }

    /// <summary>The number of new slots that <paramref name="count"/> pieces of an item need, after the present stacks are filled.</summary>
    protected long CountNewSlots(ItemInfo item, long count)
    {
        int maxPerSlot = GetMaxPerSlot(item);
        long roomInStacks = GetItems()
            .Where(stack => stack.CanAddToStack() && HasSameIdAndQuality(stack, item))
            .Sum(stack => (long)maxPerSlot - stack.count);
        long remainingCount = Math.Max(0, count - roomInStacks);
        long fullSlots = remainingCount / maxPerSlot;
        bool needsPartOfSlot = remainingCount % maxPerSlot > 0;
        return needsPartOfSlot ? fullSlots + 1 : fullSlots;
    }

    static int GetMaxPerSlot(ItemInfo item) => item.canStack ? item.GetMaxStackCount() : 1;
}
