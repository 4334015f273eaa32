namespace Vellicor.Game;

/// <summary>The season of the resource islands, as the server tells it every few minutes.</summary>
public sealed class IslandData : iWWWResult
{
    public const int MAX_ISLAND_LEVEL = 6;
    const float UPDATE_TIME = 180f;

    /// <summary>Seconds between two questions for the next season, once one has ended.</summary>
    const float TimeAfterSeason = 10f;

    IslandAllInfoClass islandAllInfo = new();
    bool requestedUpdate, inited;
    float sumTime;

    /// <summary>Of the last answer; 0 before the first.</summary>
    int prevSeason;

    /// <summary>By level.</summary>
    public List<IslandInfo> islandList { get; } = [.. Enumerable.Range(1, MAX_ISLAND_LEVEL).Select(level => new IslandInfo(level))];

    static UserData user => DataManager.Instance.userData;

    public IslandInfo? GetIslandInfo(int level) => islandList.ElementAtOrDefault(level - 1);
    public IslandAllInfoClass GetIslandAllInfo() => islandAllInfo;
    public int GetCurrentSeason() => islandAllInfo.season;
    public MyIslandInfoClass GetMyIslandInfo() => islandAllInfo.myIslandInfo ??= new();
    public bool HasMyIsland() => GetMyIslandInfo().hasDomination;

    /// <summary>How long the season still runs, as the player reads it.</summary>
    public string GetRemainTime() =>
        GameManager.inited && inited ? Util.GetSeasonRemainTime(Util.GetDiffSec(islandAllInfo.seasonFinishDate, Util.Now())) : "-";

    /// <summary>At its end the server knows only the next one. False while nothing is known.</summary>
    public bool IsFinishedSeason() => islandAllInfo.seasonFinishDate.IsTime(out DateTime end) && Util.GetNowDateTime() >= end;

    public void Update()
    {
        if (!GameManager.inited)
            return;
        bool isTime = sumTime >= UPDATE_TIME;
        if (!isTime)
            sumTime += World.Current.DeltaTime;
        if (!requestedUpdate && (isTime || sumTime >= TimeAfterSeason && World.Current.EveryFrames(60) && IsFinishedSeason()))
            UpdateIslandInfo();
    }

    public void UpdateIslandInfo()
    {
        (requestedUpdate, sumTime) = (true, 0f);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetIslandInfo);
    }

    /// <summary>The heartbeat tells the season's number.</summary>
    public void CheckUpdateSeason(int currentSeason)
    {
        if (!inited || currentSeason == prevSeason)
            return;
        WorldMapIsland.Instance.SetParticipant(participant: false);
        UpdateIslandInfo();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetIslandInfo)
            return;
        requestedUpdate = false;
        if (result == eServerResult.OK && data is IslandAllInfoClass answer)
            SetSeason(answer);
        else
            user.islandStorageData.SetCanGetResource(false);
    }

    void SetSeason(IslandAllInfoClass answer)
    {
        (inited, islandAllInfo) = (true, answer);
        if (prevSeason != 0 && prevSeason != answer.season)
        {
            // Nobody takes part in a new season yet.
            WorldMapIsland.Instance.SetParticipant(participant: false);
            WWWManager.Instance.ForgetUncertain((mode, _) => mode is eServerAPIType.DoIslandParticipant
                or eServerAPIType.CheckIslandCanFightWithMonster or eServerAPIType.RequestIslandCanFightWithPlayer);
            if (GameManager.inited)
                SystemPopupManager.Instance.CheckConnect(forceCheck: true);
        }
        prevSeason = answer.season;
        foreach (var (island, news) in islandList.Zip(answer.islandList ?? []))
            if (news is not null)
                (island.maximumUserCount, island.currentUserCount, island.isMine) = (news.maximumUserCount, news.currentUserCount, news.isMine);
        user.islandStorageData.Init();
        WorldMapIsland.Instance.UpdateAll();
    }
}
