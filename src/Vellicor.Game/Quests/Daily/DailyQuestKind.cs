using static Vellicor.Game.eDailyQuestID;
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>The daily quest of a weekday.</summary>
/// <param name="EasyTargets">How often a beginner must do the task in each of the three steps.</param>
/// <param name="HardTargets">How often an advanced player must do the task in each of the three steps.</param>
/// <param name="GetRewards">Returns the rewards of the three steps. Its parameters: whether the targets are the hard ones, and the day.</param>
sealed record DailyQuestKind(eDailyQuestID ID, string Title, int[] EasyTargets, int[] HardTargets, Func<bool, DateTime, List<AssetInfoClass>> GetRewards)
{
    /// <summary>A player who has cleared this stage of the Forest counts as advanced.</summary>
    const int StageForHardTargets = 500;

    /// <summary>The quests of the weekdays, from Sunday on.</summary>
    static readonly DailyQuestKind[] kinds =
    [
        new(UpgradeArtifact,  "유물 업그레이드",         [1, 1, 1],    [1, 2, 3],       (_, _) => [Item(BlessingJewel, A, 3), Item(BlessingJewel, A, 5), Item(BlessingJewel, A, 8)]),
        new(UpgradeHeroLevel, "영웅 실버 레벨업",        [10, 20, 30], [50, 200, 500],  (_, _) => DataManager.IsMainServerFrom21 ? CreateRewards(Jewel, 20, 30, 50) : CreateRewards(Jewel, 100, 300, 500)),
        new(Reborn,           "환생하기",                [1, 2, 3],    [2, 4, 6],       (_, _) => CreateRewards(Gold, 10_000, 30_000, 50_000)),
        new(ClearDungeon,     "대전 > 던전 클리어",      [1, 1, 1],    [4, 8, 12],      (_, day) => CreateStoneRewards(day)),
        new(CreatePotion,     "월드맵 포션 만들기",      [1, 1, 1],    [2, 3, 4],       (_, _) => CreateRewards(ResetTicket, 2, 2, 2)),
        new(UnlockQuests,     "실버 퀘스트 해제",        [1, 2, 3],    [4, 9, 11],      (_, _) => [Item(PromotionStone, C, 20), Item(PromotionStone, B, 10), Item(PromotionStone, A, 10)]),
        new(WinPvPBattle,     "PvP 전투 승리",           [1, 1, 1],    [4, 8, 12],      (hasHardTargets, _) => hasHardTargets ? CreateRewards(HonorPoint, 50, 70, 100) : CreateRewards(HonorPoint, 100, 200, 300)),
    ];

    static readonly eItemID[] stones = [AncientStone, DragonHeart, SpritDead];

    public static bool HasHardTargetsNow => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) >= StageForHardTargets;

    public static DailyQuestKind Get(DateTime day) => kinds[(int)day.DayOfWeek];

    /// <summary>
    /// The quest whose task replaces one that the player can't do. The player can always do it, because the tickets for dungeons refill by themselves.
    /// </summary>
    public static DailyQuestKind Substitute => kinds[(int)ClearDungeon];

    /// <summary>Whether the player gets the task of <see cref="Substitute"/> in place of this quest's own task.</summary>
    /// <param name="hasBegunSubstitute">Whether the player has already cleared a dungeon for this step because of <see cref="Substitute"/>.</param>
    public bool NeedsOrKeepsSubstitute(bool hasBegunSubstitute) => ID switch
    {
        // When all heroes in the party have their highest level, the player can't do this task and gets the substitute.
        UpgradeHeroLevel => DataManager.Instance.userData.heroData.HasWholePartyMaxLevel,
        // Once all silver quests are open, none can be opened until a rebirth.
        UnlockQuests => DataManager.Instance.userData.questData.questList.TrueForAll(quest => quest.isOpen),
        // A player who lacks materials, jewels or room for potions gets the task to clear dungeons instead. Once he has cleared one, he keeps this task until the
        // step ends, even if he gets what was missing. Otherwise this dungeon would no longer count.
        CreatePotion => hasBegunSubstitute || !AlchemistCamp.CanMakeAnyPotion(),
        _ => false,
    };

    public int[] GetTargets(bool areHard) => areHard ? HardTargets : EasyTargets;

    static List<AssetInfoClass> CreateRewards(eAssetType asset, params ReadOnlySpan<int> amountsOfSteps)
    {
        var rewards = new List<AssetInfoClass>();
        foreach (int amount in amountsOfSteps)
            rewards.Add(Asset(asset, amount));
        return rewards;
    }

    /// <summary>
    /// Creates the rewards for the three steps of a daily quest: a different kind of stone for each step. Their order depends on the day of the month.
    /// </summary>
    static List<AssetInfoClass> CreateStoneRewards(DateTime day)
    {
        int first = Util.GetRandom(day.Day, 0, stones.Length);
        return [.. Enumerable.Range(first, stones.Length).Select(index => Item(stones[index % stones.Length], S, 5))];
    }
}
