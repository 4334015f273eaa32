using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>The player's achievements: long-term goals, and rewards for stages of the Forest.</summary>
public sealed class AchievementData
{
    public List<AchievementInfo> normalAchievementList { get; } =
        [.. Enumerable.Range(0, (int)eAchievementID.Max).Select(id => new AchievementInfo((eAchievementID)id))];

    public List<StageClearAchievementInfo> stageClearAchievementList { get; } =
    [
        new(50,     Item(Sword, A)),
        new(100,    Item(Bow, A)),
        new(300,    Item(Staff, A)),
        new(500,    Asset(Jewel, 100)),
        new(1000,   Asset(Jewel, 100)),
        new(1100,   Item(Sword, S)),
        new(1200,   Item(Bow, S)),
        new(1300,   Item(Staff, S)),
        new(1500,   Asset(Jewel, 300)),
        new(2000,   Item(BlessingJewel, A, 20)),
        new(3000,   Item(BlessingJewel, A, 30)),
        new(4000,   Item(BlessingJewel, A, 40)),
        new(5000,   Item(BlessingJewel, A, 50)),
        new(6000,   Asset(Jewel, 500)),
        new(7000,   Asset(Jewel, 500)),
        new(8000,   Asset(Jewel, 500)),
        new(9000,   Asset(Jewel, 500)),
        new(10_000, Asset(Jewel, 1000)),
        new(15_000, Asset(Jewel, 1000)),
        new(20_000, Asset(Jewel, 1000)),
        new(30_000, Asset(Jewel, 1000)),
        new(40_000, Asset(Jewel, 1000)),
        new(50_000, Asset(Jewel, 1000)),
    ];

    /// <summary>Whether the player should claim the reward of any achievement or stage.</summary>
    public bool HasMark() => AchievementWindow.VisibleAchievements.Any(entry => entry.HasMark) || stageClearAchievementList.Exists(entry => entry.HasMark);

    public void IncreaseCount(eAchievementID achievement, long increaseCount) => Find(achievement)?.IncreaseCount(increaseCount);
    public long GetAccumulateCount(eAchievementID achievement) => Find(achievement)?.accumulateCount ?? 0;
    public int GetLevel(eAchievementID achievement) => Find(achievement)?.level ?? 0;

    public string ToJson() => $"{Json.Write(normalAchievementList)}|{Json.Write(stageClearAchievementList)}";

    /// <summary>Reads the progress of the achievements, and which rewards for cleared stages were claimed. Older saves only contain the achievements.</summary>
    public void LoadSave(string? data)
    {
        string[] savedLists = data?.Split('|') ?? [];
        LoadAchievements(savedLists.ElementAtOrDefault(0));
        LoadClaimedStages(savedLists.ElementAtOrDefault(1));
    }

    void LoadAchievements(string? savedList)
    {
        foreach (var (achievement, saved) in SavePart.PairWithSavedRecords<AchievementInfo, AchievementInfoClass>(savedList, normalAchievementList))
            LoadAchievement(achievement, saved);
    }

    void LoadClaimedStages(string? savedList)
    {
        foreach (var (stage, saved) in SavePart.PairWithSavedRecords<StageClearAchievementInfo, StageClearAchievementInfoClass>(savedList, stageClearAchievementList))
            stage.claimed = saved.claimed;
    }

    static void LoadAchievement(AchievementInfo achievement, AchievementInfoClass saved)
    {
        if (!achievement.IsListed)
            return;
        achievement.level = Math.Clamp(saved.level, 0, GetMaxLevel(achievement.GetAchievementID()));
        achievement.accumulateCount = saved.accumulateCount;
        achievement.UpdateForLevel(skipTitleUpdate: false);
    }

    /// <summary>
    /// The highest level that an achievement can have in a save. An achievement about bosses begins at level 1 and rises by a level with each boss whose reward
    /// the player claims, so the number of defeated bosses limits its level.
    /// </summary>
    static int GetMaxLevel(eAchievementID achievement) => achievement switch
    {
        eAchievementID.ClearBossStage => GetLevelWithAllBosses(eStageMode.Forest),
        eAchievementID.IceKingdomClearBossStage => GetLevelWithAllBosses(eStageMode.IceKingdom),
        eAchievementID.HellClearBossStage => GetLevelWithAllBosses(eStageMode.Hellfire),
        _ => int.MaxValue,
    };

    /// <summary>
    /// The level of an achievement about bosses when the player has claimed all its rewards: 1 plus the number of bosses before his highest cleared stage.
    /// </summary>
    static int GetLevelWithAllBosses(eStageMode ladder) =>
        (int)MathF.Ceiling((float)DataManager.Instance.userData.GetHighestStageEver(ladder) / UnitManager.StagesPerBoss);

    AchievementInfo? Find(eAchievementID achievement) => normalAchievementList.ElementAtOrDefault((int)achievement);
}
