namespace Vellicor.Game;

/// <summary>
/// What the player's guild needs for its battles: its ranks and ratings, the members' heroes, and the formations. Everything is requested from the
/// server. Nothing tells the screens when an answer has arrived: they read these values at regular intervals.
/// </summary>
public sealed class GuildArmy : iWWWResult
{
    /// <summary>
    /// All guild members but the player. A member's save is only read when that member's heroes are needed: reading all nineteen at once would take longer than
    /// a frame.
    /// </summary>
    readonly List<(int UserNo, Lazy<UserData> Data)> otherMembers = [];

    /// <summary>The requests that haven't been answered yet.</summary>
    readonly HashSet<eServerAPIType> runningRequests = [];

    /// <summary>The requests for whose answers the player waits. If one of them fails, the player is told. Other requests fail silently.</summary>
    readonly HashSet<eServerAPIType> requestsAwaitedByPlayer = [];

    /// <summary>The guild's ranks and ratings; null until the server has sent them.</summary>
    public GuildCurrentBattleInfoClass? Standing { get; private set; }

    /// <summary>
    /// The saves of the other members, and two formations: the members who defend the guild, and those whom the player takes into attacks. Null until the
    /// server has sent them.
    /// </summary>
    public GuildArmyInfoClass? Teams { get; private set; }

    /// <summary>Whether the last request for ranks and ratings has failed.</summary>
    public bool HasStandingRequestFailed { get; private set; }

    static UserData Player => DataManager.Instance.userData;

    static string ArmyRequest => new RequestGuildArmyClass { guildNo = Player.userGuildData.guildInfo.guildNo }.ToJson();

    /// <summary>Requests the guild's ranks and ratings.</summary>
    public void RefreshStanding()
    {
        var request = new RequestGuildInfoClass { guildNo = Player.userGuildData.guildInfo.guildNo };
        SendRequest(eServerAPIType.RequestGuildCurrentBattleInfo, request.ToJson());
    }

    /// <summary>Requests the members' heroes and the formations.</summary>
    public void RefreshTeams() => SendRequest(eServerAPIType.RequestGuildArmy, ArmyRequest);

    /// <summary>Requests the guild's ranks and ratings because the player wants to see them. If that fails, the player is told.</summary>
    public void RequestStanding()
    {
        requestsAwaitedByPlayer.Add(eServerAPIType.RequestGuildCurrentBattleInfo);
        if (!runningRequests.Contains(eServerAPIType.RequestGuildCurrentBattleInfo))
            RefreshStanding();
    }

    /// <summary>Requests the members' heroes because the player can't go on without them. A loading sign is shown until the server has answered.</summary>
    public void RequestTeams()
    {
        LoadingManager.Instance.SetShowIndicator(true, this);
        requestsAwaitedByPlayer.Add(eServerAPIType.RequestGuildArmy);
        if (!runningRequests.Contains(eServerAPIType.RequestGuildArmy))
            RefreshTeams();
    }

    /// <summary>Requests the members' heroes if they aren't loaded yet.</summary>
    /// <param name="windowRequest">Sends the request. It belongs to the window that needs the heroes, and drops the answer if the window is closed by
    /// then.</param>
    /// <param name="onLoaded">Called as soon as the heroes are loaded, which may be at once.</param>
    /// <param name="onFailed">Called if the request has failed.</param>
    public void LoadTeamsIfMissing(LatestRequest windowRequest, Action onLoaded, Action onFailed)
    {
        if (Teams is not null)
        {
            onLoaded();
            return;
        }

        windowRequest.Request<GuildArmyInfoClass>(eServerAPIType.RequestGuildArmy, ArmyRequest, answer =>
        {
            SetArmy(answer);
            onLoaded();
        }, onFailed);
    }

    public IEnumerable<int> GetUserNos() => [DataManager.GetUserNo(), .. otherMembers.Select(member => member.UserNo)];

    /// <summary>Gets the member with this user number, including the heroes. The result is null if the guild has no such member.</summary>
    public UserData? GetMember(int userNo)
    {
        if (userNo == DataManager.GetUserNo())
            return Player;
        return otherMembers.Find(member => member.UserNo == userNo).Data?.Value;
    }

    /// <summary>All members with the heroes that fight for them, the player first.</summary>
    public List<GuildBattleMember> GetBattleMembers()
    {
        List<GuildBattleMember> members = [];
        foreach (int userNo in GetUserNos())
        {
            UserData user = GetMember(userNo)!;
            members.Add(new GuildBattleMember(user.GetUserNo(), user.GetNickName(), user.GetHeadHero()));
        }
        return members;
    }

    /// <summary>The formation in which the guild defends itself: the user number for each position, or 0 for an empty one.</summary>
    public int[] GetDefenceFormation() => Teams?.guildDefaultDefencePosition?.positionList ?? [];

    /// <summary>The formation in which the player attacks with the guild: the user number for each position, or 0 for an empty one.</summary>
    public int[] GetAttackFormation() => Teams?.position?.positionList ?? [];

    /// <summary>The members in the order of the attack formation; null for an empty position.</summary>
    public List<UserData?> GetAttackers() => [.. GetAttackFormation().Select(GetMember)];

    public void SaveDefenceFormation(int[] position)
    {
        Teams ??= new GuildArmyInfoClass();
        Teams.guildDefaultDefencePosition = new() { positionList = position };
        SaveFormation(eServerAPIType.SaveGuildDefaultBattlePosition, Teams.guildDefaultDefencePosition);
    }

    public void SaveAttackFormation(int[] position)
    {
        Teams ??= new GuildArmyInfoClass();
        Teams.position = new() { positionList = position };
        SaveFormation(eServerAPIType.SaveGuildBattlePosition, Teams.position);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        runningRequests.Remove(apiType);
        bool wasPlayerWaiting = requestsAwaitedByPlayer.Remove(apiType);
        bool hasFailed = result != eServerResult.OK;
        switch (apiType)
        {
            case eServerAPIType.RequestGuildCurrentBattleInfo:
                HasStandingRequestFailed = hasFailed;
                if (data is GuildCurrentBattleInfoClass standing)
                    Standing = standing;
                break;
            case eServerAPIType.RequestGuildArmy:
                LoadingManager.Instance.SetShowIndicator(false, this);
                if (data is GuildArmyInfoClass army)
                    SetArmy(army);
                break;
        }

        bool wasSavingFormation = apiType is eServerAPIType.SaveGuildDefaultBattlePosition or eServerAPIType.SaveGuildBattlePosition;
        if (hasFailed && (wasPlayerWaiting || wasSavingFormation))
            ShowError();
    }

    /// <summary>Tells the player that a request has failed. A player who is offline has already been told.</summary>
    static void ShowError()
    {
        if (ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.OccurError);
    }

    void SendRequest(eServerAPIType apiType, string request)
    {
        runningRequests.Add(apiType);
        WWWManager.Instance.CallServerAPI(this, apiType, request);
    }

    void SaveFormation(eServerAPIType apiType, GuildArmyPositionInfoClass position) =>
        WWWManager.Instance.CallServerAPI(this, apiType, position.ToJson());

    void SetArmy(GuildArmyInfoClass army)
    {
        Teams = army;
        otherMembers.Clear();
        foreach (SaveDataClass save in army.ally ?? [])
        {
            var heroesReadWhenNeeded = new Lazy<UserData>(() => new UserData(save));
            otherMembers.Add((ReadUserNo(save), heroesReadWhenNeeded));
        }
    }

    /// <summary>Reads the user number alone, without the rest of the save.</summary>
    static int ReadUserNo(SaveDataClass save) => Json.Read<UserSaveDataOrgClass>(save._userSaveData ?? "{}").no;
}
