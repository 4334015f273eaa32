namespace Vellicor.Game;

/// <summary>The reward for a time away, which the player has already got by mail and in the storage.</summary>
/// <param name="Amounts">The amounts of the currencies in <see cref="Assets"/>.</param>
/// <param name="Found">Ores, wood and flowers. Stored is the number for which there was room in the storage; the others were sent by mail.</param>
public sealed record AwayReward(TimeAway Away, long[] Amounts, (ItemInfo Item, int Stored)[] Found)
{
    public static readonly eAssetType[] Assets = [eAssetType.Gold, eAssetType.RebirthPoint, eAssetType.Silver];

    /// <summary>The kinds of resources that workers find, and the seconds that each find takes.</summary>
    static readonly (int SecondsPerItem, Func<ItemData, ItemInfo> GetRandomItem)[] resources =
    [
        (1_170, items => items.GetRandomMine()),
        (990, items => items.GetRandomLumber()),
        (810, items => items.GetRandomFlower()),
    ];

    static readonly AwayReward emptyReward = new(
        new TimeAway(Total: 0, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0), Amounts: new long[Assets.Length], Found: []);

    /// <summary>Calculates the reward for a time away and hands it out.</summary>
    /// <param name="earlierPart">
    /// The reward for the earlier part of the same absence, which the player already has. An absence has several parts if the machine wakes up and falls asleep
    /// again. Limits and roundings apply to the whole absence.
    /// </param>
    /// <returns>The reward for the whole absence.</returns>
    public static AwayReward Grant(TimeAway away, AwayReward? earlierPart = null)
    {
        earlierPart ??= emptyReward;
        away = earlierPart.Away.Add(away);

        UserData player = DataManager.Instance.userData;
        int bestStage = player.GetClearedRealMaxStageLevel(eStageMode.Forest);
        int stagesPerVictory = (int)Math.Max(0, Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump)));
        long gold = away.GetGold(bestStage, stagesPerVictory);
        long[] amounts =
        [
            gold,
            away.GetRebirthPoint(player.GetAmountRebirthPoint(bestStage / 2)),
            TimeAway.GetSilver(player.questData.GetTotalOfflineSilver(away.WithoutQuests), gold),
        ];

        List<AssetInfoClass> newGains = [.. Assets
            .Select((asset, index) => Reward.Asset(asset, amounts[index] - earlierPart.Amounts[index]))
            .Where(asset => asset.amount > 0)];
        if (newGains.Count > 0)
            Util.SendMail("자동 전투 보상", newGains);

        List<ItemInfo> newItems = FindResources(earlierPart.Away.WithoutMines, away.WithoutMines);
        return new(away, amounts, [.. earlierPart.Found, .. newItems.Select(item => (item, AddToStorage(item)))]);
    }

    /// <summary>Adds up the rewards for several absences, to show them in one window.</summary>
    public static AwayReward Sum(IReadOnlyCollection<AwayReward> absences)
    {
        var time = new TimeAway(
            absences.Sum(absence => absence.Away.Total),
            absences.Sum(absence => absence.Away.DoubleSpeed),
            absences.Sum(absence => absence.Away.TripleSpeed),
            absences.Sum(absence => absence.Away.DoubleGold));
        long[] amounts = [.. Assets.Select((_, i) => SaturatingMath.Sum(absences, absence => absence.Amounts[i]))];
        return new AwayReward(time, amounts, [.. absences.SelectMany(absence => absence.Found)]);
    }

    /// <summary>Adds an item to the storage.</summary>
    /// <returns>The number of pieces for which there was room. The others are sent by mail.</returns>
    static int AddToStorage(ItemInfo item)
    {
        StorageManager storage = StorageManager.Instance;
        int previousCount = storage.GetItemCount(item);
        storage.AddItem(item, item.count);
        return storage.GetItemCount(item) - previousCount;
    }

    /// <summary>The random resources that workers find between two moments of an absence, given in seconds since its start.</summary>
    static List<ItemInfo> FindResources(long startSeconds, long endSeconds)
    {
        var found = new List<ItemInfo>();
        foreach (var (secondsPerItem, getRandomItem) in resources)
        {
            long count = endSeconds / secondsPerItem - startSeconds / secondsPerItem;
            for (long i = 0; i < count; i++)
                AddPiece(found, getRandomItem(ItemData.Instance));
        }
        return found;
    }

    static void AddPiece(List<ItemInfo> items, ItemInfo newItem)
    {
        ItemInfo? sameItem = items.Find(item => item.itemID == newItem.itemID && item.itemQuality == newItem.itemQuality);
        if (sameItem is not null)
        {
            sameItem.count++;
            return;
        }
        newItem.count = 1;
        items.Add(newItem);
    }
}
