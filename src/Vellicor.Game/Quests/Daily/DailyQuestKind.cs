using static Vellicor.Game.eDailyQuestID;
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>What a weekday asks for, and what it pays. Both follow how far the player had come when it began.</summary>
sealed record DailyQuestKind(eDailyQuestID ID, string Title, int[] FirstTargets, int[] LaterTargets, Func<bool, DateTime, List<AssetInfoClass>> Rewards)
{
    /// <summary>From this Forest stage on, a quest asks for more.</summary>
    const int LaterStage = 500;

    /// <summary>By weekday, from Sunday on.</summary>
    static readonly DailyQuestKind[] kinds =
    [
        new(UpgradeArtifact,  "유물 업그레이드",     [1, 1, 1],    [1, 2, 3],       (_, _) => [Item(BlessingJewel, A, 3), Item(BlessingJewel, A, 5), Item(BlessingJewel, A, 8)]),
        new(UpgradeHeroLevel, "영웅 실버 레벨업",    [10, 20, 30], [50, 200, 500],  (_, _) => DataManager.GetServerGroup() < 5 ? Amounts(Jewel, 100, 300, 500) : Amounts(Jewel, 20, 30, 50)),
        new(Reborn,           "환생하기",            [1, 2, 3],    [2, 4, 6],       (_, _) => Amounts(Gold, 10_000, 30_000, 50_000)),
        new(ClearDungeon,     "던전 클리어",         [1, 1, 1],    [4, 8, 12],      (_, day) => Stones(day)),
        new(CreatePotion,     "월드맵 포션 만들기",  [1, 1, 1],    [2, 3, 4],       (_, _) => Amounts(ResetTicket, 2, 2, 2)),
        new(UnlockQuests,     "실버 퀘스트 해제",    [1, 2, 3],    [4, 9, 11],      (_, _) => [Item(PromotionStone, C, 20), Item(PromotionStone, B, 10), Item(PromotionStone, A, 10)]),
        new(WinPvPBattle,     "PvP 전투 승리",       [1, 1, 1],    [4, 8, 12],      (asksMore, _) => asksMore ? Amounts(HonorPoint, 50, 70, 100) : Amounts(HonorPoint, 100, 200, 300)),
    ];

    static readonly eItemID[] stones = [AncientStone, DragonHeart, SpritDead];

    /// <summary>Of a quest that begins now.</summary>
    public static bool AsksMoreNow => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= LaterStage;

    public static DailyQuestKind Of(DateTime day) => kinds[(int)day.DayOfWeek];

    /// <summary>Can always be done: tickets come back.</summary>
    public static DailyQuestKind Substitute => kinds[(int)ClearDungeon];

    /// <summary>Whether the player can't go on with this quest, so that the substitute's task takes its place.</summary>
    /// <param name="isReplaced">Whether the current step already asks for the substitute's task.</param>
    public bool MustBeReplaced(bool isReplaced) => ID switch
    {
        // Only a rebirth makes these two possible again.
        UpgradeHeroLevel => DataManager.Instance.userData.userCharacterData.IsAtLimitLevel,
        UnlockQuests => DataManager.Instance.userData.questData.questList.TrueForAll(quest => quest.isOpen),
        // Materials arrive all the time. The task still doesn't change back within a step: that would take away dungeons already cleared for it.
        CreatePotion => isReplaced || !AlchemistCamp.HasMaterialsForAnyPotion(),
        _ => false,
    };

    public int[] Targets(bool asksMore) => asksMore ? LaterTargets : FirstTargets;

    static List<AssetInfoClass> Amounts(eAssetType asset, params ReadOnlySpan<int> steps)
    {
        var rewards = new List<AssetInfoClass>();
        foreach (int amount in steps)
            rewards.Add(Asset(asset, amount));
        return rewards;
    }

    /// <summary>The day of the month says which stone comes first.</summary>
    static List<AssetInfoClass> Stones(DateTime day)
    {
        int first = Util.GetRandom(day.Day, 0, stones.Length);
        return [.. Enumerable.Range(first, stones.Length).Select(place => Item(stones[place % stones.Length], S, 5))];
    }
}
