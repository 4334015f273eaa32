namespace Vellicor.Game;

/// <summary>The list of other players on the forest's path. The server chooses them for a day, and reports the stages that they reach.</summary>
public sealed partial class WorldMap : iWWWResult
{
    /// <summary>The price in jewels for replacing the other players on the map today. Every new day replaces them for free.</summary>
    internal const long OtherUserListPrice = CommonDefinition.CHANGE_STAGE_OTHER_USER_FEE;

    /// <summary>
    /// The data of a request for new players on the map for which the player pays. The server ignores it. It lets the game tell paid and free requests apart in
    /// its own records.
    /// </summary>
    const string PaidRequestData = "paid";

    /// <summary>
    /// Seconds after which the game asks again which stages the other players on the map have reached. A failed request for new players is also repeated after
    /// this time.
    /// </summary>
    const float UPDATE_DELAY = 60f;

    /// <summary>
    /// Seconds between two reports to the server. They say how many stages each of the other players on the map has cleared for the next gift.
    /// </summary>
    const float STAGE_COUNT_UPDATE_DELAY = 20f;

    /// <summary>The server's last answer with the other players on the map, or null before the first one.</summary>
    ArmyUserDataClass? otherUserData;

    /// <summary>The other players on the path, sorted by their stages.</summary>
    readonly List<ArmyUserInfoClass> battleFriendList = [];

    /// <summary>The players whose numbers of cleared stages are being sent to the server.</summary>
    List<OtherArmy> armiesInReport = [];

    // Seconds since the last request of each kind. They are also counted while another tab is shown, so that a request is due when the map is opened.
    float sumTimeForUpdate, sumTimeForStageCountUpdate, sumTimeForSendStageProgress;

    /// <summary>Seconds until the game may request new players for the map again.</summary>
    float timeUntilListRequest;

    bool isRequestingList, isPaidRequest;

    /// <summary>Gets the other players on the path, from whom the player chooses companions for a battle.</summary>
    public List<ArmyUserInfoClass> GetBattleFriendList() => battleFriendList;

    public void InitOtherStageUserList() => RequestList(eServerAPIType.RequestOtherStageUser);

    /// <summary>Requests new players for the map, who replace the present ones.</summary>
    /// <param name="isPaid">
    /// Whether the player pays for them, because the present ones would stay until the end of the day. The price is taken when the new players arrive.
    /// </param>
    public void ChangeOtherUserList(bool isPaid)
    {
        if (isRequestingList)
            return;
        isPaidRequest = isPaid;
        if (isPaid)
            LoadingManager.Instance.SetShowIndicator(true, this);
        RequestList(eServerAPIType.RequestResetOtherStageUser);
    }

    public List<OtherArmy> GetUpdatedOtherUserList() => stageOtherUserList.FindAll(army => army.needToUpdate);

    /// <summary>
    /// Reports to the server how many stages the other players on the map have cleared for their next gifts. The game counts these stages itself.
    /// </summary>
    public void ReportClearedStages()
    {
        bool isReportRunning = armiesInReport.Count > 0;
        if (isReportRunning)
            return;
        sumTimeForStageCountUpdate = 0f;
        List<OtherArmy> armiesToReport = GetUpdatedOtherUserList();
        if (armiesToReport.Count == 0 || !ServerAddress.IsReachable(DataManager.URL))
            return;

        armiesInReport = armiesToReport;
        SetNeedsReport(armiesInReport, needsReport: false);
        var report = new RequestArmyUserClearedStageDataClass
        {
            userID = DataManager.GetUserID(),
            otherUsers = [.. armiesInReport.Select(army => CreateReport(army.userData))],
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestOtherStageUserClearStageUpdate, report.ToJson());

        static RequestArmyUserClearedStageInfoClass CreateReport(ArmyUserInfoClass user) => new() { userNo = user.userNo, clearedStage = user.clearedStageCount };
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.RequestOtherStageUser or eServerAPIType.RequestResetOtherStageUser:
                OnListResult(result == eServerResult.OK ? data as ArmyUserDataClass : null);
                break;
            case eServerAPIType.RequestOtherStageUserUpdate when result == eServerResult.OK:
                UpdateStages(((ArmyUserUpdateDataClass)data).armyUserList ?? []);
                break;
            case eServerAPIType.RequestOtherStageUserClearStageUpdate:
                FinishReport(isAccepted: result == eServerResult.OK);
                break;
        }
    }

    void FinishReport(bool isAccepted)
    {
        if (!isAccepted)
            SetNeedsReport(armiesInReport, needsReport: true);
        armiesInReport = [];
    }

    static void SetNeedsReport(List<OtherArmy> armies, bool needsReport)
    {
        foreach (OtherArmy army in armies)
            army.needToUpdate = needsReport;
    }

    void ScheduleStageCountReport(float secondsFromNow) => sumTimeForStageCountUpdate = STAGE_COUNT_UPDATE_DELAY - secondsFromNow;

    protected override void OnFixedStep()
    {
        if (!GameManager.allInited)
            return;
        UpdateTimers(World.DeltaTime);
        if (sumTimeForStageCountUpdate >= STAGE_COUNT_UPDATE_DELAY)
            ReportClearedStages();
        bool isForestShown = IsShown() && CanBeTouched && currentMapMode == eWorldMapMode.Forest;
        if (isForestShown)
            UpdateOtherPlayers();
    }

    void UpdateTimers(float elapsed)
    {
        // Seconds since the last request or report of each kind
        sumTimeForUpdate += elapsed;
        sumTimeForStageCountUpdate += elapsed;
        sumTimeForSendStageProgress += elapsed;

        // Seconds until new players may be requested, and until a touch of a marker opens a profile again
        timeUntilListRequest -= elapsed;
        remainingTouchDelay -= elapsed;
    }

    /// <summary>Keeps the other players up to date while the forest is shown.</summary>
    void UpdateOtherPlayers()
    {
        const int framesBetweenUpdates = 60;
        SendDueRequests();
        if (World.EveryFrames(framesBetweenUpdates))
        {
            ArrangeNames();
            UpdateResetTimeInfo();
        }
    }

    /// <summary>Requests the stages of the other players, and reports the player's own one.</summary>
    void SendDueRequests()
    {
        bool areOtherStagesDue = sumTimeForUpdate >= UPDATE_DELAY;
        bool hasOtherPlayers = battleFriendList.Count > 0;
        if (areOtherStagesDue && hasOtherPlayers && !isRequestingList)
        {
            sumTimeForUpdate = 0f;
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestOtherStageUserUpdate);
        }
        bool isOwnStageDue = sumTimeForSendStageProgress >= UPDATE_DELAY;
        if (isOwnStageDue)
        {
            sumTimeForSendStageProgress = 0f;
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestStageProgress);
        }
    }

    /// <summary>Shows how long the other players still remain on the map, and requests new ones when their day is over.</summary>
    void UpdateResetTimeInfo()
    {
        if (isRequestingList)
            return;
        worldMapUI.ShowTimeUntilListChange(otherUserData);
        if (timeUntilListRequest <= 0f)
            RequestListIfOutdated();
    }

    void RequestListIfOutdated()
    {
        if (otherUserData is null)
            InitOtherStageUserList();
        else if (otherUserData.CanUpdate())
            ChangeOtherUserList(isPaid: false);
    }

    void RequestList(eServerAPIType apiType)
    {
        isRequestingList = true;
        timeUntilListRequest = UPDATE_DELAY;
        worldMapUI.SetListChanging(isChanging: true);
        if (isPaidRequest)
            WWWManager.Instance.CallServerAPI(this, apiType, PaidRequestData);
        else
            WWWManager.Instance.CallServerAPI(this, apiType);
    }

    /// <summary>Called when the server has answered the request for other players on the map, or when the request has failed.</summary>
    /// <param name="list">The players, or null if the request failed.</param>
    void OnListResult(ArmyUserDataClass? list)
    {
        if (isPaidRequest)
            FinishPaidRequest(list);
        isRequestingList = false;
        isPaidRequest = false;
        worldMapUI.SetListChanging(isChanging: false);

        // When the player has paid for new players on the map, PayForOtherUserList has already shown them, and they needn't be shown again.
        bool wasShownWhenPaid = ReferenceEquals(list, otherUserData);
        if (list is not null && !wasShownWhenPaid)
            ShowList(list);
    }

    /// <summary>
    /// Ends a request for new players on the map for which the player wanted to pay. Hides the loading sign. If the request has failed, tells the player, who
    /// then hasn't paid anything.
    /// </summary>
    void FinishPaidRequest(ArmyUserDataClass? list)
    {
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (list is null)
        {
            CancelPaymentForLateAnswer();
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        bool isEmpty = list.armyUserList is null || list.armyUserList.Length == 0;
        if (isEmpty)
            Toast.Show("지금은 다른 유저가 없습니다.");
    }

    /// <summary>Makes sure that an answer which still comes later costs nothing, since the player is told that the request has failed.</summary>
    static void CancelPaymentForLateAnswer() => WWWManager.Instance.Claims.Abandon(eServerAPIType.RequestResetOtherStageUser);

    /// <summary>Takes the price for a list and shows the players, also when the answer comes only after a restart of the game.</summary>
    /// <param name="claimData">The data that was sent with the request.</param>
    /// <returns>False when the list is empty, so that nothing was paid.</returns>
    internal static bool PayForOtherUserList(string? claimData, object answer)
    {
        if (answer is not ArmyUserDataClass { armyUserList.Length: > 0 } list)
            return false;
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -OtherUserListPrice);
        Instance.ShowList(list);
        return true;
    }

    /// <summary>Shows the players of a new list. When the list is empty, those of the previous list stay.</summary>
    void ShowList(ArmyUserDataClass list)
    {
        otherUserData = list;
        sumTimeForUpdate = 0f;
        sumTimeForStageCountUpdate = 0f;
        ArmyUserInfoClass[] users = list.armyUserList ?? [];
        if (users.Length > 0)
            UpdateStageUser(users);
        worldMapUI.ShowTimeUntilListChange(list);
    }
}
