using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>The three stage ladders: where the player stands, how far since the last rebirth, and how far ever.</summary>
public sealed partial class UserData
{
    const int MaxScore = 999_999, StagesForEvent = 20;

    static readonly (int Stage, eArchivementType Archivement)[] praisedStages =
    [
        (10, eArchivementType.STAGE_CLEAR_10),
        (50, eArchivementType.STAGE_CLEAR_50),
        (100, eArchivementType.STAGE_CLEAR_100),
        (300, eArchivementType.STAGE_CLEAR_300),
        (500, eArchivementType.STAGE_CLEAR_500),
    ];

    /// <summary>The further a ladder has been climbed, the rarer its chests: one in so many stages.</summary>
    static readonly (int BelowStage, int OneIn)[] chestChances = [(200, 3), (500, 5), (3000, 7), (int.MaxValue, 10)];

    public int GetCurrentStageLevel(eStageMode mode) =>
        StageOf(mode, userSaveData.currentStageLevel, userSaveData.iceCurrentStageLevel, userSaveData.hellCurrentStageLevel);
    public int GetClearedMaxStageLevel(eStageMode mode) =>
        StageOf(mode, userSaveData.maxStageLevel, userSaveData.iceMaxStageLevel, userSaveData.hellMaxStageLevel);
    public int GetClearedRealMaxStageLevel(eStageMode mode) =>
        StageOf(mode, userSaveData.realMaxStageLevel, userSaveData.iceRealMaxStageLevel, userSaveData.hellRealMaxStageLevel);

    public void SetClearedCurrentStageLevel(eStageMode mode, int stage) =>
        SetStage(mode, stage, ref userSaveData.currentStageLevel, ref userSaveData.iceCurrentStageLevel, ref userSaveData.hellCurrentStageLevel);

    public void SetClearedMaxStageLevel(eStageMode mode, int stage) =>
        SetStage(mode, stage, ref userSaveData.maxStageLevel, ref userSaveData.iceMaxStageLevel, ref userSaveData.hellMaxStageLevel);

    public void SetClearedRealMaxStageLevel(eStageMode mode, int stage) =>
        SetStage(mode, stage, ref userSaveData.realMaxStageLevel, ref userSaveData.iceRealMaxStageLevel, ref userSaveData.hellRealMaxStageLevel);

    public eStageMode GetStageMode() => userSaveData.currentStageMode;
    public void SetStageMode(eStageMode mode) => userSaveData.currentStageMode = mode;

    /// <summary>A rebirth starts every ladder anew.</summary>
    public void ResetMaxStageLevel() => userSaveData.maxStageLevel = userSaveData.iceMaxStageLevel = userSaveData.hellMaxStageLevel = 1;

    /// <summary>A stage of the ladder that is being played was won.</summary>
    public void SetClearedStageLevel(int stageLevel)
    {
        eStageMode mode = GameManager.Instance.GetCurrentStageMode();
        foreach (var (stage, archivement) in praisedStages)
            if (stage == stageLevel)
                GameServiceManager.Instance.ReportArchivement(archivement);
        SetClearedCurrentStageLevel(mode, stageLevel);
        if (stageLevel >= CAN_REBIRTH_STAGE)
            MissionManager.Instance.TryComplete(eMissionID.StageClear);
        if (stageLevel > GetClearedMaxStageLevel(mode))
        {
            SetClearedMaxStageLevel(mode, stageLevel);
            OfferChest(mode);
        }
        if (stageLevel > GetClearedRealMaxStageLevel(mode))
            SetRecord(mode, stageLevel);
        CountBosses(mode, stageLevel);
    }

    void OfferChest(eStageMode mode)
    {
        int climbed = GetClearedRealMaxStageLevel(mode);
        int oneIn = Array.Find(chestChances, chance => climbed < chance.BelowStage).OneIn;
        if (GameManager.inited && World.Current.Random.Range(0, oneIn) == 0)
            GameManager.Instance.stageTreasureBox?.Show();
    }

    void SetRecord(eStageMode mode, int stage)
    {
        SetClearedRealMaxStageLevel(mode, stage);
        archivementData.IncreaseCount(eArchivementID.ClearStage, 1);
        if (mode != Forest)
            return;
        if (stage <= MaxScore)
            GameServiceManager.Instance.ReportScore(eLeaderBoardType.STAGE_CLEAR_RANKING, stage);
        if (stage % StagesForEvent == 0)
        {
            var news = new RequestSendEventInfo { userID = DataManager.GetUserID(), eventType = eEventType.StageClear, eventValue = stage };
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
        }
    }

    /// <summary>The achievement counts what was claimed already as its level.</summary>
    void CountBosses(eStageMode mode, int stage)
    {
        eArchivementID? bosses = mode switch
        {
            Forest => eArchivementID.ClearBossStage,
            IceKingdom => eArchivementID.IceKingdomClearBossStage,
            Hellfire => eArchivementID.HellClearBossStage,
            _ => null,
        };
        int passed = (stage + UnitManager.StagesForBoss - 1) / UnitManager.StagesForBoss;
        if (bosses is { } id && archivementData.GetAccumulateCount(id) + archivementData.GetLevel(id) < passed)
            archivementData.IncreaseCount(id, 1);
    }

    static int StageOf(eStageMode mode, int forest, int ice, int hell) =>
        Math.Max(1, mode switch { Forest => forest, IceKingdom => ice, Hellfire => hell, _ => 1 });

    static void SetStage(eStageMode mode, int stage, ref int forest, ref int ice, ref int hell)
    {
        switch (mode)
        {
            case Forest: forest = stage; break;
            case IceKingdom: ice = stage; break;
            case Hellfire: hell = stage; break;
        }
    }
}
