namespace Vellicor.Game;

/// <summary>What the heroes earned in a time away. When this has been made, it lies in the mail box and in the storage.</summary>
/// <param name="Amounts">Of <see cref="Assets"/>.</param>
/// <param name="Found">Ore, wood and flowers, and how many of each found room in the storage; the rest came by mail.</param>
public sealed record AwayReward(TimeAway Away, long[] Amounts, (ItemInfo Item, int Stored)[] Found)
{
    public static readonly eAssetType[] Assets = [eAssetType.Gold, eAssetType.RebirthPoint, eAssetType.Silver];

    /// <summary>A unit of each comes in so many seconds.</summary>
    static readonly (int Seconds, Func<ItemData, ItemInfo> Draw)[] resources =
    [
        (1_170, items => items.GetRandomMine()),
        (990, items => items.GetRandomLumber()),
        (810, items => items.GetRandomFlower()),
    ];

    /// <summary>Nothing yet.</summary>
    static readonly AwayReward none = new(new(0, 0, 0, 0), new long[Assets.Length], []);

    /// <param name="before">
    /// What the player was given since he left. A machine may wake and fall asleep again many times in a night: it is rounded and limited as one.
    /// </param>
    /// <returns>All of it.</returns>
    public static AwayReward Grant(TimeAway away, AwayReward? before = null)
    {
        before ??= none;
        away = before.Away.Plus(away);
        UserData player = DataManager.Instance.userData;
        int bestStage = player.GetClearedRealMaxStageLevel(eStageMode.Forest);
        int jump = (int)Math.Max(0, Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump)));
        long gold = away.GetGold(bestStage, jump);
        long[] amounts =
        [
            gold,
            away.GetRebirthPoint(player.GetAmountRebirthPoint(bestStage / 2)),
            TimeAway.GetSilver(player.questData.GetTotalOfflineSilver(away.WithoutQuests), gold),
        ];
        List<AssetInfoClass> gains = [.. Assets.Select((asset, i) => Reward.Asset(asset, amounts[i] - before.Amounts[i])).Where(asset => asset.amount > 0)];
        if (gains.Count > 0)
            Util.SendMail("자동 전투 보상", gains);
        return new(away, amounts, [.. before.Found, .. Draw(before.Away.WithoutMines, away.WithoutMines).Select(item => (item, Store(item)))]);
    }

    /// <summary>What several absences have brought, for a player who is told of all at once.</summary>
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

    static int Store(ItemInfo item)
    {
        StorageManager storage = StorageManager.Instance;
        int before = storage.GetItemCount(item);
        storage.AddItem(item, item.count);
        return storage.GetItemCount(item) - before;
    }

    static List<ItemInfo> Draw(long from, long to)
    {
        var found = new List<ItemInfo>();
        foreach (var (time, draw) in resources)
            for (long count = to / time - from / time; count > 0; count--)
            {
                ItemInfo item = draw(ItemData.Instance);
                if (found.Find(known => known.itemID == item.itemID && known.itemQuality == item.itemQuality) is { } known)
                    known.count++;
                else
                {
                    item.count = 1;
                    found.Add(item);
                }
            }
        return found;
    }
}
