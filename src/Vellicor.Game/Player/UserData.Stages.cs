using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>
/// The player's progress on the three stage ladders: the stage before the one on which the party fights, the highest cleared stage since the last rebirth, and
/// the highest one ever.
/// </summary>
public sealed partial class UserData
{
    /// <summary>The highest stage that is reported to the leader board.</summary>
    const int MaxReportedStage = 999_999;

    /// <summary>Other players get a message when the player clears a stage of the Forest for the first time whose number is a multiple of this one.</summary>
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

    public void SetCurrentStageLevel(eStageMode ladder, int stage)
    {
        switch (ladder)
        {
            case Forest: userSaveData.currentStageLevel = stage; break;
            case IceKingdom: userSaveData.iceCurrentStageLevel = stage; break;
            case Hellfire: userSaveData.hellCurrentStageLevel = stage; break;
        }
    }

    public void SetHighestStageSinceRebirth(eStageMode ladder, int stage)
    {
        switch (ladder)
        {
            case Forest: userSaveData.maxStageLevel = stage; break;
            case IceKingdom: userSaveData.iceMaxStageLevel = stage; break;
            case Hellfire: userSaveData.hellMaxStageLevel = stage; break;
        }
    }

    /// <summary>Sets the result of <see cref="GetHighestStageEver"/>.</summary>
    public void SetHighestStageEver(eStageMode ladder, int stage)
    {
        switch (ladder)
        {
            case Forest: userSaveData.realMaxStageLevel = stage; break;
            case IceKingdom: userSaveData.iceRealMaxStageLevel = stage; break;
            case Hellfire: userSaveData.hellRealMaxStageLevel = stage; break;
        }
    }

    public eStageMode GetLadder() => userSaveData.currentStageMode;
    public void SetLadder(eStageMode ladder) => userSaveData.currentStageMode = ladder;

    /// <summary>Resets all ladders to their first stage. Called by a rebirth.</summary>
    public void ResetMaxStageLevel() => userSaveData.maxStageLevel = userSaveData.iceMaxStageLevel = userSaveData.hellMaxStageLevel = 1;

    /// <summary>Stores a cleared stage of the ladder on which the party fights, and everything that follows from it, such as achievements.</summary>
    public void SetClearedStageLevel(int stageLevel)
    {
        eStageMode ladder = GameManager.Instance.GetCurrentLadder();
        foreach (var (stage, achievement) in stageAchievements)
            if (stage == stageLevel)
                GameServiceManager.Instance.ReportAchievement(achievement);

        SetCurrentStageLevel(ladder, stageLevel);
        if (stageLevel >= CAN_REBIRTH_STAGE)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.StageClear);

        bool isHighestSinceRebirth = stageLevel > GetHighestStageSinceRebirth(ladder);
        if (isHighestSinceRebirth)
        {
            SetHighestStageSinceRebirth(ladder, stageLevel);
            ShowChestByChance(ladder);
        }
        bool isHighestEver = stageLevel > GetHighestStageEver(ladder);
        if (isHighestEver)
            RecordHighestStageEver(ladder, stageLevel);
        CountBoss(ladder, stageLevel);
    }

    void ShowChestByChance(eStageMode ladder)
    {
        int highestStage = GetHighestStageEver(ladder);
        int oneIn = Array.Find(chestChances, chance => highestStage < chance.BelowStage).OneIn;
        if (GameManager.HasGameBegun && World.Current.Random.Range(0, oneIn) == 0)
            GameManager.Instance.stageTreasureBox?.Show();
    }

    /// <summary>Stores a stage that the player has cleared for the first time ever.</summary>
    void RecordHighestStageEver(eStageMode ladder, int stage)
    {
        SetHighestStageEver(ladder, stage);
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
    /// Counts a boss for its achievement when the player has cleared the first stage after it. Bosses that he meets again after a rebirth aren't counted again.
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
        const int firstLevel = 1;    // each boss raises the achievement by a level, as soon as the player claims the reward
        int bossesBelowStage = (stage - 1) / UnitManager.StagesPerBoss;
        int claimedBosses = achievementData.GetLevel(id) - firstLevel;
        long unclaimedBosses = achievementData.GetAccumulateCount(id);
        bool isAnyBossUncounted = claimedBosses + unclaimedBosses < bossesBelowStage;
        if (isAnyBossUncounted)
            achievementData.IncreaseCount(id, 1);
    }

    static int GetStage(eStageMode ladder, int forest, int ice, int hell) =>
        Math.Max(1, ladder switch { Forest => forest, IceKingdom => ice, Hellfire => hell, _ => 1 });
}
