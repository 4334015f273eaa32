namespace Vellicor.Game;

/// <summary>This part of the class keeps the list of the other players on the forest's path up to date.</summary>
public sealed partial class WorldMap : iWWWResult
{
    /// <summary>The price in jewels for replacing the other players on the map today. Every new day replaces them for free.</summary>
    internal const long NewPlayersPrice = CommonDefinition.CHANGE_STAGE_OTHER_USER_FEE;

    /// <summary>
    /// The data of a request for new players on the map if the player pays for them. They aren't sent to the server. The game recognises by them that it has to
    /// take the price when the answer arrives.
    /// </summary>
    const string PaidRequestData = "paid";

    /// <summary>
    /// Seconds after which the game asks again which stages the other players on the map have reached. A failed request for new players is also repeated after
    /// this time.
    /// </summary>
    const float RequestInterval = 60f;

    /// <summary>
    /// Seconds after which the game asks for the stages of the other players while the map isn't shown. Without these requests, stages would be missing in the
    /// count for a player's next gift if he has a rebirth in the meantime.
    /// </summary>
    const float BackgroundRequestInterval = 600f;

    /// <summary>
    /// Seconds between two reports to the server about the other players on the map. They tell how many stages each of them has cleared since his last gift.
    /// </summary>
    const float ClearedStagesReportInterval = 20f;

    /// <summary>The server's last answer with the other players on the map, or null before the first one.</summary>
    ArmyUserDataClass? playerList;

    /// <summary>The markers of the players in the report that is being sent to the server. The report says how many stages each of them has cleared.</summary>
    List<OtherPlayerMarker> markersInReport = [];

    // Seconds since the last request of each kind. They are also counted while another tab is shown, so that a request is due when the map is opened.
    float secondsSinceStagesRequest, secondsSinceClearedStagesReport, secondsSinceOwnStageReport;

    /// <summary>Seconds until the game may request new players for the map again.</summary>
    float timeUntilListRequest;

    bool isRequestingList, isPaidRequest;

    /// <summary>The other players on the path, sorted by their stages. The player chooses companions for a battle from this list.</summary>
    public List<ArmyUserInfoClass> PossibleCompanions { get; } = [];

    /// <summary>The time until new players come to the map for free.</summary>
    internal string TimeUntilNewPlayers => playerList?.GetRemainingTimeText() ?? "";

    public void RequestOtherPlayers() => RequestList(eServerAPIType.RequestOtherStageUser);

    /// <summary>Requests new players for the map, who replace the present ones.</summary>
    /// <param name="isPaid">
    /// Whether the player pays for them, because the present ones would stay until the end of the day. The price is taken when the new players arrive. If that day
    /// has ended while he was asked, he pays nothing.
    /// </param>
    public void RequestNewPlayers(bool isPaid)
    {
        if (isRequestingList)
            return;
        bool areNewPlayersFree = playerList is not null && playerList.CanReplacePlayers();
        isPaidRequest = isPaid && !areNewPlayersFree;
        if (isPaidRequest)
            LoadingManager.Instance.SetShowIndicator(true, this);
        RequestList(eServerAPIType.RequestResetOtherStageUser);
    }

    public List<OtherPlayerMarker> GetMarkersToReport() => otherMarkersByStage.FindAll(marker => marker.needsReport);

    /// <summary>
    /// Tells the server how many stages the other players on the map have cleared. After a certain number, each of them leaves gold for the player.
    /// </summary>
    public void ReportClearedStages()
    {
        bool isReportRunning = markersInReport.Count > 0;
        if (isReportRunning)
            return;
        secondsSinceClearedStagesReport = 0f;
        List<OtherPlayerMarker> markersToReport = GetMarkersToReport();
        if (markersToReport.Count == 0 || !ServerAddress.IsReachable(DataManager.URL))
            return;

        markersInReport = markersToReport;
        SetNeedsReport(markersInReport, needsReport: false);
        var report = new RequestArmyUserClearedStageDataClass
        {
            userID = DataManager.GetUserID(),
            otherUsers = [.. markersInReport.Select(marker => CreateReport(marker.OtherPlayer))],
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestOtherStageUserClearStageUpdate, report.ToJson());
    }

    static RequestArmyUserClearedStageInfoClass CreateReport(ArmyUserInfoClass player) => new() { userNo = player.userNo, clearedStage = player.clearedStageCount };

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.RequestOtherStageUser or eServerAPIType.RequestResetOtherStageUser:
                OnPlayerListResult(result == eServerResult.OK ? data as ArmyUserDataClass : null);
                break;
            case eServerAPIType.RequestOtherStageUserUpdate when result == eServerResult.OK:
                UpdateStagesOfOthers(((ArmyUserUpdateDataClass)data).armyUserList ?? []);
                break;
            case eServerAPIType.RequestOtherStageUserClearStageUpdate:
                FinishClearedStagesReport(isAccepted: result == eServerResult.OK);
                break;
        }
    }

    void FinishClearedStagesReport(bool isAccepted)
    {
        if (!isAccepted)
            SetNeedsReport(markersInReport, needsReport: true);
        markersInReport = [];
    }

    static void SetNeedsReport(List<OtherPlayerMarker> markers, bool needsReport)
    {
        foreach (OtherPlayerMarker marker in markers)
            marker.needsReport = needsReport;
    }

    void ScheduleClearedStagesReport(float secondsFromNow) => secondsSinceClearedStagesReport = ClearedStagesReportInterval - secondsFromNow;

    protected override void OnFixedStep()
    {
        if (!GameManager.HasFirstBattleBegun)
            return;
        UpdateTimers(World.DeltaTime);
        if (secondsSinceClearedStagesReport >= ClearedStagesReportInterval)
            ReportClearedStages();
        bool isForestShown = IsShown() && CanBeTouched && CurrentRegion == eMapRegion.Forest;
        RequestStagesIfDue(isForestShown ? RequestInterval : BackgroundRequestInterval);
        if (isForestShown)
            UpdateOtherPlayers();
    }

    void UpdateTimers(float elapsed)
    {
        // These count the seconds since the last request or report of each kind.
        secondsSinceStagesRequest += elapsed;
        secondsSinceClearedStagesReport += elapsed;
        secondsSinceOwnStageReport += elapsed;

        // These count the seconds down until new players may be requested, and until a touch of a marker opens a profile again.
        timeUntilListRequest -= elapsed;
        remainingTouchDelay -= elapsed;
    }

    /// <summary>Keeps the other players up to date while the forest is shown.</summary>
    void UpdateOtherPlayers()
    {
        const int framesBetweenUpdates = 60;
        ReportOwnStageIfDue();
        if (World.EveryFrames(framesBetweenUpdates))
        {
            ArrangeNames();
            UpdatePlayerList();
        }
    }

    /// <summary>Requests the stages of the other players if the last request is at least this number of seconds ago.</summary>
    void RequestStagesIfDue(float interval)
    {
        bool hasOtherPlayers = PossibleCompanions.Count > 0;
        if (secondsSinceStagesRequest < interval || !hasOtherPlayers || isRequestingList)
            return;
        secondsSinceStagesRequest = 0f;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestOtherStageUserUpdate);
    }

    void ReportOwnStageIfDue()
    {
        bool isOwnStageDue = secondsSinceOwnStageReport >= RequestInterval;
        if (isOwnStageDue)
        {
            secondsSinceOwnStageReport = 0f;
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestStageProgress);
        }
    }

    /// <summary>Shows how long the other players still remain on the map, and requests new ones when this time is over.</summary>
    void UpdatePlayerList()
    {
        if (isRequestingList)
            return;
        worldMapUI.ShowTimeUntilNewPlayers(playerList);
        if (timeUntilListRequest <= 0f)
            RequestListIfOutdated();
    }

    void RequestListIfOutdated()
    {
        if (playerList is null)
            RequestOtherPlayers();
        else if (playerList.CanReplacePlayers())
            RequestNewPlayers(isPaid: false);
    }

    void RequestList(eServerAPIType apiType)
    {
        isRequestingList = true;
        timeUntilListRequest = RequestInterval;
        worldMapUI.LockNewPlayersButton(isLocked: true);
        if (isPaidRequest)
            WWWManager.Instance.CallServerAPI(this, apiType, PaidRequestData);
        else
            WWWManager.Instance.CallServerAPI(this, apiType);
    }

    /// <summary>Called when the server has answered the request for other players on the map, or when the request has failed.</summary>
    /// <param name="list">The players, or null if the request failed.</param>
    void OnPlayerListResult(ArmyUserDataClass? list)
    {
        if (isPaidRequest)
            FinishPaidRequest(list);
        isRequestingList = false;
        isPaidRequest = false;
        worldMapUI.LockNewPlayersButton(isLocked: false);

        if (list is null)
            return;

        // If the player has paid jewels to replace the other players on the map, PayForNewPlayers has already shown the new ones.
        bool wasShownWhenPaid = ReferenceEquals(list, playerList);
        if (wasShownWhenPaid)
            return;
        CollectGifts(FindLeavingPlayers(list));
        ShowList(list);
    }

    /// <summary>The markers of the players who aren't on the new list. When it is empty, all players stay.</summary>
    List<OtherPlayerMarker> FindLeavingPlayers(ArmyUserDataClass newList)
    {
        ArmyUserInfoClass[] newPlayers = newList.armyUserList ?? [];
        if (newPlayers.Length == 0)
            return [];
        return otherMarkersByStage.FindAll(marker => !Array.Exists(newPlayers, player => player.userNo == marker.OtherPlayer.userNo));
    }

    /// <summary>
    /// Called when the request to replace the other players on the map for jewels has ended. Tells the player if it has failed, or if there are no other
    /// players.
    /// </summary>
    /// <param name="list">The new players, or null if the request has failed. Then the player pays nothing.</param>
    void FinishPaidRequest(ArmyUserDataClass? list)
    {
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (list is null)
        {
            MakeLateAnswerFree();
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        bool isEmptyAndFree = list.armyUserList is null || list.armyUserList.Length == 0;
        if (isEmptyAndFree)
            Toast.Show("지금은 다른 유저가 없습니다.");
    }

    /// <summary>
    /// Called when the request to replace the other players on the map for jewels has failed. If the server's answer still arrives later, the player pays
    /// nothing.
    /// </summary>
    static void MakeLateAnswerFree() => WWWManager.Instance.Claims.Abandon(eServerAPIType.RequestResetOtherStageUser);

    /// <summary>
    /// Called when the server has answered a paid request for new players, which may be after a restart of the game. Takes the price, gives the player the gold of
    /// those who leave the map, and shows the new ones. The caller saves the game.
    /// </summary>
    /// <param name="claimData">The data of the request: <see cref="PaidRequestData"/>.</param>
    /// <returns>False if the server has sent no players. Then nothing was paid.</returns>
    internal static bool PayForNewPlayers(string? claimData, object answer)
    {
        if (answer is not ArmyUserDataClass { armyUserList.Length: > 0 } list)
            return false;
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -NewPlayersPrice);
        TryTakeGold(Instance.FindLeavingPlayers(list));
        Instance.ShowList(list);
        return true;
    }

    /// <summary>Shows the players of a new list. When the list is empty, those of the previous list stay.</summary>
    void ShowList(ArmyUserDataClass list)
    {
        playerList = list;
        secondsSinceStagesRequest = 0f;
        secondsSinceClearedStagesReport = 0f;
        ArmyUserInfoClass[] players = list.armyUserList ?? [];
        if (players.Length > 0)
            ReplaceMarkers(players);
        worldMapUI.ShowTimeUntilNewPlayers(list);
    }
}
