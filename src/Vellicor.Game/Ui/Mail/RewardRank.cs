namespace Vellicor.Game;

/// <summary>
/// The rank of a reward among all rewards in the player's mails. The lowest rank comes first, because the bag may not have room for everything. Ranks are
/// compared by the first parameter in which they differ, and false is lower than true.
/// </summary>
/// <param name="IsUnwanted">Whether it isn't the item for which the player has opened the mail box.</param>
/// <param name="CanWait">Whether it neither makes a hero clearly stronger nor helps with the next promotion.</param>
/// <param name="NeedsSlot">Whether it needs a new slot in the bag or in the storage.</param>
/// <param name="IsUselessGear">Whether it is a piece of equipment that no hero should wear.</param>
/// <param name="QualitiesBelowBest">The number of qualities above its own. 0 for everything that needs no slot.</param>
/// <param name="IsUseless">Whether no hero should wear it, and no promotion needs it.</param>
readonly record struct RewardRank(bool IsUnwanted, bool CanWait, bool NeedsSlot, bool IsUselessGear, int QualitiesBelowBest, bool IsUseless)
    : IComparable<RewardRank>
{
    /// <summary>The rank of a mail without rewards.</summary>
    static readonly RewardRank last =
        new(IsUnwanted: true, CanWait: true, NeedsSlot: true, IsUselessGear: true, QualitiesBelowBest: int.MaxValue, IsUseless: true);

    /// <param name="wantedItem">The item for which the player has opened the mail box, or null.</param>
    public static RewardRank Get(AssetInfoClass reward, ItemInfo? wantedItem)
    {
        bool isUnwanted = wantedItem is null || !MailData.IsSameItem(reward, wantedItem);
        bool canWait = !Advisor.Instance.IsMailedRewardUrgent(reward);
        bool isUseless = !Advisor.Instance.IsMailedRewardUseful(reward);
        ItemInfo? item = reward.assetType == eAssetType.Item ? ItemData.Instance.GetItem(reward.itemID, reward.itemQuility) : null;
        bool needsSlot = item is not null && !iItemContainer.GetContainer(item).FitsOntoStacks(item, reward.amount);
        if (!needsSlot)
            return new RewardRank(isUnwanted, canWait, NeedsSlot: false, IsUselessGear: false, QualitiesBelowBest: 0, isUseless);

        bool isGear = !item!.canStack;
        return new RewardRank(isUnwanted, canWait, NeedsSlot: true, IsUselessGear: isGear && isUseless, eItemQuality.S - item.itemQuality, isUseless);
    }

    /// <summary>The lowest rank among the rewards of a mail.</summary>
    /// <param name="wantedItem">The item for which the player has opened the mail box, or null.</param>
    public static RewardRank Get(MailInfo mail, ItemInfo? wantedItem) => mail.assetList.Select(reward => Get(reward, wantedItem)).DefaultIfEmpty(last).Min();

    public int CompareTo(RewardRank other) => ToTuple().CompareTo(other.ToTuple());

    (bool, bool, bool, bool, int, bool) ToTuple() => (IsUnwanted, CanWait, NeedsSlot, IsUselessGear, QualitiesBelowBest, IsUseless);
}
