namespace Vellicor.Game;

/// <summary>
/// The reward for an absence, in which nobody played. The player has already got it: the currencies by mail, and the resources in the storage.
/// </summary>
/// <param name="Amounts">The amounts of the currencies, in the order of <see cref="Assets"/>.</param>
/// <param name="Found">Ores, wood and flowers. Stored is the number of pieces for which the storage had room. The other pieces were sent by mail.</param>
public sealed record AwayReward(TimeAway Away, long[] Amounts, (ItemInfo Item, int Stored)[] Found)
{
    public static readonly eAssetType[] Assets = [eAssetType.Gold, eAssetType.RebirthPoint, eAssetType.Silver];

    /// <summary>
    /// The resources that the player's workers on the world map find while he is away: ores, wood and flowers. Each entry contains the seconds that the workers
    /// need for one piece, and the method that picks a random kind of this resource.
    /// </summary>
    static readonly (int SecondsPerItem, Func<ItemData, ItemInfo> GetRandomItem)[] resources =
    [
        (1_170, items => items.GetRandomOre()),
        (990, items => items.GetRandomLumber()),
        (810, items => items.GetRandomFlower()),
    ];

    static readonly AwayReward emptyReward = new(
        new TimeAway(Total: 0, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0), Amounts: new long[Assets.Length], Found: []);

    /// <summary>Calculates the reward for an absence and hands it out.</summary>
    /// <param name="latestPart">The part of the absence that isn't rewarded yet.</param>
    /// <param name="earlierReward">The reward for the earlier part of the same absence, which the player already has. An absence has several parts if the
    /// machine wakes up and falls asleep again. Limits and roundings apply to the whole absence.</param>
    /// <returns>The reward for the whole absence.</returns>
    public static AwayReward Grant(TimeAway latestPart, AwayReward? earlierReward = null)
    {
        earlierReward ??= emptyReward;
        TimeAway wholeAbsence = earlierReward.Away.Add(latestPart);

        long[] amounts = CalculateAmounts(wholeAbsence);
        SendNewGains(amounts, earlierReward.Amounts);

        var found = new List<(ItemInfo Item, int Stored)>(earlierReward.Found);
        long secondsRewardedBefore = earlierReward.Away.SecondsRewardedWithResources;
        long secondsRewardedInTotal = wholeAbsence.SecondsRewardedWithResources;
        foreach (ItemInfo item in FindResourcesBetween(secondsRewardedBefore, secondsRewardedInTotal))
        {
            int storedCount = AddToStorage(item);
            found.Add((item, storedCount));
        }
        return new AwayReward(wholeAbsence, amounts, [.. found]);
    }

    /// <summary>The amounts of the currencies for an absence, in the order of <see cref="Assets"/>.</summary>
    static long[] CalculateAmounts(TimeAway away)
    {
        const int stayAtFirstStage = 0;

        UserData player = DataManager.Instance.userData;
        int bestStage = player.GetHighestStageEver(eStageMode.Forest);
        long stageJump = Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump));
        int stagesAheadPerVictory = (int)Math.Max(stayAtFirstStage, stageJump);    // Only the artifact leads the party to other stages.

        long gold = away.GetGold(bestStage, stagesAheadPerVictory);
        int stageWithMaxPoints = bestStage / 2;    // An absence never brings more points than a rebirth at this stage.
        int maxPointsForAbsence = player.GetBaseRebirthPoints(stageWithMaxPoints);
        long rebirthPoints = away.GetRebirthPoint(maxPointsForAbsence);
        long silverOfQuests = player.questData.GetTotalOfflineSilver(away.SecondsRewardedWithQuestSilver);
        long silver = TimeAway.AddSilverForGold(silverOfQuests, gold);
        long[] amountsInOrderOfAssets = [gold, rebirthPoints, silver];
        return amountsInOrderOfAssets;
    }

    /// <summary>
    /// Sends the player a mail with the currencies for an absence. Amounts that he has already got for an earlier part of the same absence are subtracted.
    /// </summary>
    static void SendNewGains(long[] amounts, long[] earlierAmounts)
    {
        var gains = new List<AssetInfoClass>();
        for (int i = 0; i < Assets.Length; i++)
        {
            long newAmount = amounts[i] - earlierAmounts[i];
            if (newAmount > 0)
                gains.Add(Reward.Asset(Assets[i], newAmount));
        }
        Util.SendMail("자동 전투 보상", gains);
    }

    /// <summary>Adds up the rewards for several absences, to show them in one window.</summary>
    public static AwayReward SumForDisplay(IReadOnlyCollection<AwayReward> absences)
    {
        var shownTime = new TimeAway(
            absences.Sum(absence => absence.Away.Total),
            absences.Sum(absence => absence.Away.DoubleSpeed),
            absences.Sum(absence => absence.Away.TripleSpeed),
            absences.Sum(absence => absence.Away.DoubleGold));
        IEnumerable<int> assetIndices = Enumerable.Range(0, Assets.Length);
        long[] totalAmounts = [.. assetIndices.Select(assetIndex => SaturatingMath.Sum(absences, absence => absence.Amounts[assetIndex]))];
        return new AwayReward(shownTime, totalAmounts, [.. absences.SelectMany(absence => absence.Found)]);
    }

    /// <summary>Adds all pieces of an item to the storage. Pieces for which there is no room are sent by mail.</summary>
    /// <returns>The number of pieces for which there was room.</returns>
    static int AddToStorage(ItemInfo item)
    {
        StorageManager storage = StorageManager.Instance;
        int previousCount = storage.GetItemCount(item);
        storage.AddItem(item, item.count);
        return storage.GetItemCount(item) - previousCount;
    }

    /// <summary>Chooses the random resources that workers find during a part of an absence.</summary>
    /// <param name="startSeconds">The seconds of the absence for which the player has already got resources.</param>
    /// <param name="endSeconds">The same sum, with the seconds of this part added.</param>
    static List<ItemInfo> FindResourcesBetween(long startSeconds, long endSeconds)
    {
        var found = new List<ItemInfo>();
        foreach (var (secondsPerItem, getRandomItem) in resources)
        {
            long countAtStart = startSeconds / secondsPerItem;
            long countAtEnd = endSeconds / secondsPerItem;
            for (long i = countAtStart; i < countAtEnd; i++)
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
