namespace Vellicor.Game;

/// <summary>The season of the resource islands, as the server has described it in its last answer. It is requested again every few minutes.</summary>
public sealed class IslandData : iWWWResult
{
    public const int MAX_ISLAND_LEVEL = 6;

    /// <summary>Seconds between two requests for the season.</summary>
    const float RequestInterval = 180f;

    /// <summary>Seconds between two requests after the season has ended, until the server describes the next season.</summary>
    const float RequestIntervalAfterSeason = 10f;

    IslandAllInfoClass seasonInfo = new();

    /// <summary>Whether the season was requested and the server hasn't answered yet.</summary>
    bool isRequesting;

    float secondsSinceRequest;

    /// <summary>Whether the server has described the season since the game was started.</summary>
    internal bool IsSeasonKnown { get; private set; }

    /// <summary>The islands in the order of their levels.</summary>
    public List<IslandInfo> islandList { get; } = [.. Enumerable.Range(1, MAX_ISLAND_LEVEL).Select(level => new IslandInfo(level))];

    static UserData user => DataManager.Instance.userData;

    public IslandInfo? GetIslandInfo(int level) => islandList.ElementAtOrDefault(level - 1);

    /// <summary>Gets the number of the season, or 0 while it isn't known.</summary>
    public int GetCurrentSeason() => seasonInfo.season;

    public MyIslandInfoClass GetMyIslandInfo() => seasonInfo.myIslandInfo ??= new();
    public bool HasMyIsland() => GetMyIslandInfo().hasDomination;

    /// <summary>Gets the remaining time of the season as the player reads it.</summary>
    public string GetRemainingTimeText()
    {
        if (!GameManager.HasGameBegun || !IsSeasonKnown)
            return "-";
        return Util.GetSeasonRemainTime(Util.GetDiffSec(seasonInfo.seasonFinishDate, Util.Now()));
    }

    /// <summary>Whether the season that the server has last described is over. False while no season is known.</summary>
    public bool IsSeasonOver() => seasonInfo.seasonFinishDate.IsTime(out DateTime end) && Util.GetNowDateTime() >= end;

    /// <summary>
    /// Whether red dots lead the player to the new season. Each season begins without the player, even after taking part until the end of the last one.
    /// </summary>
    internal bool ShouldJoinSeason => IsSeasonKnown && !IsSeasonOver() && user.userSaveData.tookPartInIslands && !user.IsParticipantIslandNow();

    /// <summary>Requests the season from the server every few minutes, and more often when it is over. Called in each fixed step.</summary>
    public void Update()
    {
        if (!GameManager.HasGameBegun)
            return;
        bool isUpdateDue = secondsSinceRequest >= RequestInterval;
        if (!isUpdateDue)
            secondsSinceRequest += World.Current.DeltaTime;
        if (isRequesting)
            return;
        if (isUpdateDue || ShouldRequestNextSeason())
            RequestSeasonAndRestartTimer();
    }

    /// <summary>Whether the season is over, so that the next one is requested sooner than usual. This is only checked every 60 frames.</summary>
    bool ShouldRequestNextSeason()
    {
        const int framesBetweenChecks = 60;
        return secondsSinceRequest >= RequestIntervalAfterSeason && World.Current.EveryFrames(framesBetweenChecks) && IsSeasonOver();
    }

    public void RequestSeasonAndRestartTimer()
    {
        isRequesting = true;
        secondsSinceRequest = 0f;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetIslandInfo);
    }

    /// <summary>
    /// Called when the server has told the game the number of the current season. If it is a new season, the player no longer takes part, and has to join
    /// again.
    /// </summary>
    public void LeaveEndedSeason(int currentSeason)
    {
        if (!IsSeasonKnown || currentSeason == GetCurrentSeason())
            return;
        WorldMapIsland.Instance.StoreParticipation(participant: false);
        RequestSeasonAndRestartTimer();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetIslandInfo)
            return;
        isRequesting = false;
        if (result == eServerResult.OK && data is IslandAllInfoClass answer)
            SetSeason(answer);
        else
            user.islandStorageData.PauseFilling();
    }

    void SetSeason(IslandAllInfoClass answer)
    {
        int previousSeason = GetCurrentSeason();
        bool isNewSeason = previousSeason != 0 && previousSeason != answer.season;
        seasonInfo = answer;
        IsSeasonKnown = true;
        if (isNewSeason)
            StartNewSeason();
        if (user.IsParticipantIslandNow())
            user.userSaveData.tookPartInIslands = true;

        foreach (var (island, newInfo) in islandList.Zip(answer.islandList ?? []))
        {
            if (newInfo is null)
                continue;
            island.maximumUserCount = newInfo.maximumUserCount;
            island.currentUserCount = newInfo.currentUserCount;
            island.isMine = newInfo.isMine;
        }
        user.islandStorageData.ContinueFilling();
        WorldMapIsland.Instance.UpdateAll();
    }

    /// <summary>
    /// Called when a new season has begun, in which the player doesn't take part at first. Unanswered requests to join or leave the season, or to fight, belong
    /// to the old season and are forgotten.
    /// </summary>
    static void StartNewSeason()
    {
        WorldMapIsland.Instance.StoreParticipation(participant: false);
        WWWManager.Instance.ForgetUncertain((apiType, _) => apiType is eServerAPIType.DoIslandParticipant
            or eServerAPIType.CheckIslandCanFightWithMonster or eServerAPIType.RequestIslandCanFightWithPlayer);
        if (GameManager.HasGameBegun)
            SystemPopupManager.Instance.SendHeartbeat(forceCheck: true);
    }
}
