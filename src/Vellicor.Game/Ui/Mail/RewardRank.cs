namespace Vellicor.Game;

/// <summary>
/// The rank of a reward among all rewards in the player's mails. The lowest rank comes first, because the bag may not have room for everything. Ranks are
/// compared by the first parameter in which they differ, and false is lower than true.
/// </summary>
/// <param name="IsUnwanted">Whether it isn't the item for which the player has opened the mail box.</param>
/// <param name="IsUseless">Whether no hero should wear it, and no promotion needs it.</param>
/// <param name="NeedsSlot">Whether it needs a new slot in the bag or in the storage.</param>
/// <param name="IsGear">Whether it is a piece of equipment.</param>
/// <param name="QualitiesBelowBest">The number of qualities above its own. 0 for everything that needs no slot.</param>
readonly record struct RewardRank(bool IsUnwanted, bool IsUseless, bool NeedsSlot, bool IsGear, int QualitiesBelowBest) : IComparable<RewardRank>
{
    /// <summary>The rank of a mail without rewards.</summary>
    static readonly RewardRank last = new(IsUnwanted: true, IsUseless: true, NeedsSlot: true, IsGear: true, int.MaxValue);

    /// <param name="wantedItem">The item for which the player has opened the mail box, or null.</param>
    public static RewardRank Get(AssetInfoClass reward, ItemInfo? wantedItem)
    {
        bool isUnwanted = wantedItem is null || !MailData.IsSameItem(reward, wantedItem);
        bool isUseless = !Advisor.Instance.IsMailedRewardUseful(reward);
        ItemInfo? item = reward.assetType == eAssetType.Item ? ItemData.Instance.GetItem(reward.itemID, reward.itemQuility) : null;
        bool needsSlot = item is not null && !iItemContainer.GetContainer(item).FitsOntoStacks(item, reward.amount);
        return needsSlot
            ? new RewardRank(isUnwanted, isUseless, NeedsSlot: true, IsGear: !item!.canStack, eItemQuality.S - item.itemQuality)
            : new RewardRank(isUnwanted, isUseless, NeedsSlot: false, IsGear: false, QualitiesBelowBest: 0);
    }

    /// <summary>The lowest rank among the rewards of a mail.</summary>
    /// <param name="wantedItem">The item for which the player has opened the mail box, or null.</param>
    public static RewardRank Get(MailInfo mail, ItemInfo? wantedItem) => mail.assetList.Select(reward => Get(reward, wantedItem)).DefaultIfEmpty(last).Min();

    public int CompareTo(RewardRank other) => ToTuple().CompareTo(other.ToTuple());

    (bool, bool, bool, bool, int) ToTuple() => (IsUnwanted, IsUseless, NeedsSlot, IsGear, QualitiesBelowBest);
}
