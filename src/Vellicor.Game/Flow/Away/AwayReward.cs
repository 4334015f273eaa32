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

    /// <summary>Both, for a player who hears of them at once.</summary>
    public AwayReward With(AwayReward later) =>
        new(Away.With(later.Away), [.. Amounts.Zip(later.Amounts, (first, second) => first + second)], [.. Found, .. later.Found]);

    /// <param name="worked">Seconds of it in which the boxes on the map filled as usual.</param>
    /// <param name="quested">Seconds in which quests brought their silver as usual.</param>
    public static AwayReward Give(TimeAway away, long worked = 0, long quested = 0)
    {
        UserData player = DataManager.Instance.userData;
        int bestStage = player.GetClearedRealMaxStageLevel(eStageMode.Forest);
        int jump = (int)Math.Max(0, Util.ToLong(player.userArtifactData.GetAbilityValue(eArtifactAbilityType.StageJump)));
        long gold = away.GetGold(bestStage, jump);
        long[] amounts =
        [
            gold,
            away.GetRebirthPoint(player.GetAmountRebirthPoint(bestStage / 2)),
            TimeAway.GetSilver(player.questData.GetTotalOfflineSilver(away.Total - quested), gold),
        ];
        Util.SendMail("자동 전투 보상", [.. Assets.Zip(amounts, Reward.Asset).Where(asset => asset.amount > 0)]);
        return new(away, amounts, [.. Draw(away.Total - worked).Select(item => (item, Store(item)))]);
    }

    static int Store(ItemInfo item)
    {
        StorageManager storage = StorageManager.Instance;
        int before = storage.GetItemCount(item);
        storage.AddItem(item, item.count);
        return storage.GetItemCount(item) - before;
    }

    static List<ItemInfo> Draw(long seconds)
    {
        var found = new List<ItemInfo>();
        foreach (var (time, draw) in resources)
            for (long count = seconds / time; count > 0; count--)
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
