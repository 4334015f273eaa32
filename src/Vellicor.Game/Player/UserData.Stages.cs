using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>The player's progress on the three stage ladders: the present stage, the highest one since the last rebirth, and the highest one ever.</summary>
public sealed partial class UserData
{
    /// <summary>The highest stage that is reported to the leader board.</summary>
    const int MaxReportedStage = 999_999;

    /// <summary>When the player clears every twentieth stage for the first time, other players get a message.</summary>
    const int StagesBetweenMessages = 20;

    /// <summary>The achievements of the game service for cleared stages.</summary>
    static readonly (int Stage, eAchievementType Achievement)[] stageAchievements =
    [
        (10, eAchievementType.STAGE_CLEAR_10),
        (50, eAchievementType.STAGE_CLEAR_50),
        (100, eAchievementType.STAGE_CLEAR_100),
        (300, eAchievementType.STAGE_CLEAR_300),
        (500, eAchievementType.STAGE_CLEAR_500),
    ];

    /// <summary>
    /// How often a treasure chest appears: on average once in OneIn newly cleared stages, for players whose highest stage ever is below BelowStage.
    /// </summary>
    static readonly (int BelowStage, int OneIn)[] chestChances = [(200, 3), (500, 5), (3000, 7), (int.MaxValue, 10)];

    public int GetCurrentStageLevel(eStageMode ladder) =>
        GetStage(ladder, userSaveData.currentStageLevel, userSaveData.iceCurrentStageLevel, userSaveData.hellCurrentStageLevel);
    public int GetHighestStageSinceRebirth(eStageMode ladder) =>
        GetStage(ladder, userSaveData.maxStageLevel, userSaveData.iceMaxStageLevel, userSaveData.hellMaxStageLevel);
    public int GetHighestStageEver(eStageMode ladder) =>
        GetStage(ladder, userSaveData.realMaxStageLevel, userSaveData.iceRealMaxStageLevel, userSaveData.hellRealMaxStageLevel);

    public void SetClearedCurrentStageLevel(eStageMode ladder, int stage) =>
        SetStage(ladder, stage, ref userSaveData.currentStageLevel, ref userSaveData.iceCurrentStageLevel, ref userSaveData.hellCurrentStageLevel);

    public void SetClearedMaxStageLevel(eStageMode ladder, int stage) =>
        SetStage(ladder, stage, ref userSaveData.maxStageLevel, ref userSaveData.iceMaxStageLevel, ref userSaveData.hellMaxStageLevel);

    public void SetClearedRealMaxStageLevel(eStageMode ladder, int stage) =>
        SetStage(ladder, stage, ref userSaveData.realMaxStageLevel, ref userSaveData.iceRealMaxStageLevel, ref userSaveData.hellRealMaxStageLevel);

    public eStageMode GetLadder() => userSaveData.currentStageMode;
    public void SetLadder(eStageMode ladder) => userSaveData.currentStageMode = ladder;

    /// <summary>Resets all ladders to their first stage. Called by a rebirth.</summary>
    public void ResetMaxStageLevel() => userSaveData.maxStageLevel = userSaveData.iceMaxStageLevel = userSaveData.hellMaxStageLevel = 1;

    /// <summary>Notes a cleared stage of the ladder on which the party fights.</summary>
    public void SetClearedStageLevel(int stageLevel)
    {
        eStageMode ladder = GameManager.Instance.GetCurrentLadder();
        foreach (var (stage, achievement) in stageAchievements)
            if (stage == stageLevel)
                GameServiceManager.Instance.ReportAchievement(achievement);

        SetClearedCurrentStageLevel(ladder, stageLevel);
        if (stageLevel >= CAN_REBIRTH_STAGE)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.StageClear);

        bool isHighestSinceRebirth = stageLevel > GetHighestStageSinceRebirth(ladder);
        if (isHighestSinceRebirth)
        {
            SetClearedMaxStageLevel(ladder, stageLevel);
            ShowChestByChance(ladder);
        }
        bool isHighestEver = stageLevel > GetHighestStageEver(ladder);
        if (isHighestEver)
            SetHighestStageEver(ladder, stageLevel);
        CountBoss(ladder, stageLevel);
    }

    /// <summary>Shows a treasure chest on the battlefield, by chance.</summary>
    void ShowChestByChance(eStageMode ladder)
    {
        int highestStage = GetHighestStageEver(ladder);
        int oneIn = Array.Find(chestChances, chance => highestStage < chance.BelowStage).OneIn;
        if (GameManager.HasGameBegun && World.Current.Random.Range(0, oneIn) == 0)
            GameManager.Instance.stageTreasureBox?.Show();
    }

    /// <summary>Notes a stage that was cleared for the first time ever.</summary>
    void SetHighestStageEver(eStageMode ladder, int stage)
    {
        SetClearedRealMaxStageLevel(ladder, stage);
        achievementData.IncreaseCount(eAchievementID.ClearStage, 1);
        if (ladder == Forest)
            ReportHighestStage(stage);
    }

    /// <summary>Reports the player's highest stage in the Forest to the leader board and, for some stages, to other players.</summary>
    void ReportHighestStage(int stage)
    {
        if (stage <= MaxReportedStage)
            GameServiceManager.Instance.ReportScore(eLeaderBoardType.STAGE_CLEAR_RANKING, stage);
        bool isToldToOthers = stage % StagesBetweenMessages == 0;
        if (isToldToOthers)
        {
            var message = new RequestSendEventInfo { userID = DataManager.GetUserID(), eventType = eEventType.StageClear, eventValue = stage };
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, message.ToJson());
        }
    }

    /// <summary>
    /// Counts a defeated boss for its achievement, unless it was counted before the last rebirth. For this, the number of counted bosses is compared with the
    /// number of bosses up to this stage.
    /// </summary>
    void CountBoss(eStageMode ladder, int stage)
    {
        eAchievementID? achievement = ladder switch
        {
            Forest => eAchievementID.ClearBossStage,
            IceKingdom => eAchievementID.IceKingdomClearBossStage,
            Hellfire => eAchievementID.HellClearBossStage,
            _ => null,
        };
        if (achievement is null)
            return;

        eAchievementID id = achievement.Value;
        int defeatedBosses = (stage + UnitManager.StagesPerBoss - 1) / UnitManager.StagesPerBoss;
        long unclaimedBosses = achievementData.GetAccumulateCount(id);
        long levelOfAchievement = achievementData.GetLevel(id);
        long claimedBosses = levelOfAchievement;    // this achievement counts the claimed bosses as its level
        bool isCounted = unclaimedBosses + claimedBosses >= defeatedBosses;
        if (!isCounted)
            achievementData.IncreaseCount(id, 1);
    }

    static int GetStage(eStageMode ladder, int forest, int ice, int hell) =>
        Math.Max(1, ladder switch { Forest => forest, IceKingdom => ice, Hellfire => hell, _ => 1 });

    static void SetStage(eStageMode ladder, int stage, ref int forest, ref int ice, ref int hell)
    {
        switch (ladder)
        {
            case Forest: forest = stage; break;
            case IceKingdom: ice = stage; break;
            case Hellfire: hell = stage; break;
        }
    }
}
