using Mode = Roveru77.eServerAPIType;

namespace Vellicor.Game;

/// <summary>Which other players stand on the forest's path: the server chooses them, and tells how they climb.</summary>
public sealed partial class WorldMap : iWWWResult
{
    internal const long OtherUserListPrice = CommonDefinition.CHANGE_STAGE_OTHER_USER_FEE;

    /// <summary>Tells the request for other people that costs jewels from the one that comes with each day. The server doesn't care.</summary>
    const string Paid = "paid";

    const float UPDATE_DELAY = 60f, STAGE_COUNT_UPDATE_DELAY = 20f;

    ArmyUserDataClass? otherUserData;

    /// <summary>Sorted by their stages.</summary>
    readonly List<ArmyUserInfoClass> friendList = [];

    /// <summary>What was counted for others, on its way to the server.</summary>
    List<OtherArmy> uploaded = [];

    // They run on while nobody looks, so that whoever opens the map hears the news at once.
    float sumTimeForUpdate, sumTimeForStageCountUpdate, sumTimeForSendStageProgress;

    /// <summary>Seconds until a list that couldn't be had is asked for again.</summary>
    float restForList;
    bool isAskingForList, isPaid;

    /// <summary>The other players, from whom companions for a battle are chosen.</summary>
    public List<ArmyUserInfoClass> GetBattleFriendList() => friendList;

    public void InitOtherStageUserList() => AskForList(Mode.RequestOtherStageUser);

    /// <summary>Asks for other people.</summary>
    /// <param name="isPaid">The player wants them before the day is over, and pays when they come.</param>
    public void ChangeOtherUserList(bool isPaid)
    {
        if (isAskingForList)
            return;
        this.isPaid = isPaid;
        if (isPaid)
            LoadingManager.Instance.SetShowIndicator(true, this);
        AskForList(Mode.RequestResetOtherStageUser);
    }

    public List<OtherArmy> GetUpdatedOtherUserList() => stageOtherUserList.FindAll(army => army.needToUpdate);

    /// <summary>Tells the server what was counted for the others.</summary>
    public void UpdateOtherUserStageClearCount()
    {
        if (uploaded.Count > 0)
            return;
        sumTimeForStageCountUpdate = 0f;
        if (GetUpdatedOtherUserList() is not { Count: > 0 } updated || !ServerAddress.IsReachable(DataManager.URL))
            return;
        uploaded = updated;
        foreach (OtherArmy army in updated)
            army.needToUpdate = false;
        WWWManager.Instance.CallServerAPI(this, Mode.RequestOtherStageUserClearStageUpdate, new RequestArmyUserClearedStageDataClass
        {
            userID = DataManager.GetUserID(),
            otherUsers = [.. updated.Select(army => new RequestArmyUserClearedStageInfoClass { userNo = army.userData.userNo, clearedStage = army.userData.clearedStageCount })],
        }.ToJson());
    }

    public void OnResult(Mode apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case Mode.RequestOtherStageUser or Mode.RequestResetOtherStageUser:
                OnList(result == eServerResult.OK ? data as ArmyUserDataClass : null);
                break;
            case Mode.RequestOtherStageUserUpdate when result == eServerResult.OK:
                UpdateStages(((ArmyUserUpdateDataClass)data).armyUserList ?? []);
                break;
            case Mode.RequestOtherStageUserClearStageUpdate:
                foreach (OtherArmy army in uploaded)
                    army.needToUpdate |= result != eServerResult.OK;
                uploaded = [];
                break;
        }
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.allInited)
            return;
        float time = World.DeltaTime;
        sumTimeForUpdate += time;
        sumTimeForStageCountUpdate += time;
        sumTimeForSendStageProgress += time;
        restForList -= time;
        sumTimeForTouchDelay -= time;
        if (sumTimeForStageCountUpdate >= STAGE_COUNT_UPDATE_DELAY)
            UpdateOtherUserStageClearCount();
        if (IsShow() && CanBeTouched && currentMapMode == eWorldMapMode.Forest)
            Update_WorldMapMode();
    }

    void Update_WorldMapMode()
    {
        if (sumTimeForUpdate >= UPDATE_DELAY && friendList.Count > 0 && !isAskingForList)
        {
            sumTimeForUpdate = 0f;
            WWWManager.Instance.CallServerAPI(this, Mode.RequestOtherStageUserUpdate);
        }
        if (sumTimeForSendStageProgress >= UPDATE_DELAY)
        {
            sumTimeForSendStageProgress = 0f;
            WWWManager.Instance.CallServerAPI(this, Mode.RequestStageProgress);
        }
        if (!World.EveryFrames(60))
            return;
        PlaceNames();
        UpdateResetTimeInfo();
    }

    /// <summary>After a day the server chooses others.</summary>
    void UpdateResetTimeInfo()
    {
        if (isAskingForList)
            return;
        worldMapUI.ShowTimeUntilListChange(otherUserData);
        if (restForList > 0f)
            return;
        if (otherUserData is null)
            InitOtherStageUserList();
        else if (otherUserData.CanUpdate())
            ChangeOtherUserList(isPaid: false);
    }

    void AskForList(Mode mode)
    {
        (isAskingForList, restForList) = (true, UPDATE_DELAY);
        worldMapUI.SetListChanging(isChanging: true);
        if (isPaid)
            WWWManager.Instance.CallServerAPI(this, mode, Paid);
        else
            WWWManager.Instance.CallServerAPI(this, mode);
    }

    /// <param name="list">Null when the request failed.</param>
    void OnList(ArmyUserDataClass? list)
    {
        if (isPaid)
        {
            LoadingManager.Instance.SetShowIndicator(false, this);
            if (list is null)
            {
                WWWManager.Instance.Claims.Abandon(Mode.RequestResetOtherStageUser);
                Toast.Show(eToastMessage.NeedToConnect);
            }
            else if (list.armyUserList is not { Length: > 0 })
                Toast.Show("지금은 다른 유저가 없습니다.");
        }
        isAskingForList = isPaid = false;
        worldMapUI.SetListChanging(isChanging: false);
        if (list is not null && list != otherUserData)
            ShowList(list);
    }

    /// <summary>The others whom the player has asked for are there, however late the answer comes.</summary>
    internal static bool PayForOtherUserList(string? claim, object answer)
    {
        if (answer is not ArmyUserDataClass { armyUserList.Length: > 0 } list)
            return false;
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -OtherUserListPrice);
        Instance.ShowList(list);
        return true;
    }

    /// <summary>When nobody else is there, those of the last list stay.</summary>
    void ShowList(ArmyUserDataClass list)
    {
        otherUserData = list;
        sumTimeForUpdate = sumTimeForStageCountUpdate = 0f;
        if (list.armyUserList is { Length: > 0 } people)
            UpdateStageUser(people);
        worldMapUI.ShowTimeUntilListChange(list);
    }
}
