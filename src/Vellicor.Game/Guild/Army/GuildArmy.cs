namespace Vellicor.Game;

/// <summary>
/// What the battles of one guild need: its standing, the members' teams, and who stands where. The screens show it, and ask it to be renewed.
/// </summary>
public sealed class GuildArmy : iWWWResult
{
    /// <summary>Reading nineteen teams would cost a frame, so each waits until somebody needs it.</summary>
    readonly List<(int UserNo, Lazy<UserData> Data)> others = [];

    /// <summary>What is on its way, and what the player waits for: of the rest nobody hears when it fails.</summary>
    readonly HashSet<eServerAPIType> asked = [], wanted = [];

    /// <summary>Null until the server has told it.</summary>
    public GuildCurrentBattleInfoClass? guildCurrentBattleInfo { get; private set; }

    /// <summary>The others' teams and both formations; null until the server has told them.</summary>
    public GuildArmyInfoClass? allyArmyData { get; private set; }

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The last answer about the standing got lost.</summary>
    public bool HasStandingFailed { get; private set; }

    public void RefreshCurrentBattleInfo() =>
        Ask(eServerAPIType.RequestGuildCurrentBattleInfo, new RequestGuildInfoClass { guildNo = Player.userGuildData.guildInfo.guildNo }.ToJson());

    static string ArmyRequest => new RequestGuildArmyClass { guildNo = Player.userGuildData.guildInfo.guildNo }.ToJson();

    public void GetAllyData() => Ask(eServerAPIType.RequestGuildArmy, ArmyRequest);

    /// <summary>The player wants to know how the guild stands.</summary>
    public void RequestStanding()
    {
        if (RequestOnce(eServerAPIType.RequestGuildCurrentBattleInfo))
            RefreshCurrentBattleInfo();
    }

    /// <summary>The player can't go on without the members' teams.</summary>
    public void RequestTeams()
    {
        LoadingManager.Instance.SetShowIndicator(true, this);
        if (RequestOnce(eServerAPIType.RequestGuildArmy))
            GetAllyData();
    }

    /// <summary>For a window that can't do without the army: goes on at once when it is known.</summary>
    public void RunWhenLoaded(LatestRequest window, Action known, Action failed)
    {
        if (allyArmyData is not null)
            known();
        else
            window.Request<GuildArmyInfoClass>(eServerAPIType.RequestGuildArmy, ArmyRequest, answer =>
            {
                SetArmy(answer);
                known();
            }, failed);
    }

    /// <summary>Everybody, the player first.</summary>
    public IEnumerable<int> GetUserNos() =>
        [DataManager.GetUserNo(), .. others.Select(member => member.UserNo)];

    /// <summary>A member with their heroes; null for somebody who isn't in the army.</summary>
    public UserData? GetMember(int userNo) => userNo == DataManager.GetUserNo() ? Player : others.Find(member => member.UserNo == userNo).Data?.Value;

    /// <summary>Whom each member sends, the player's own hero first.</summary>
    public List<GuildBattleHeroInfo> GetAllyHeroList() =>
        [.. GetUserNos().Select(no => GetMember(no)!)
            .Select(member => new GuildBattleHeroInfo(member.GetUserNo(), member.GetNickName(), member.GetHeadHero()))];

    /// <summary>Where the members stand when other guilds attack, by user number; 0 is an empty place.</summary>
    public int[] GetDefaultDefencePosition() => allyArmyData?.guildDefaultDefencePosition?.positionList ?? [];

    /// <summary>Where they stand when they attack.</summary>
    public int[] GetAllyPosition() => allyArmyData?.position?.positionList ?? [];

    /// <summary>The attackers by their places; null where nobody stands.</summary>
    public List<UserData?> GetAttackers() => [.. GetAllyPosition().Select(GetMember)];

    public void SetDefaultDefencePosition(int[] position) =>
        Save(eServerAPIType.SaveGuildDefaultBattlePosition, (allyArmyData ??= new()).guildDefaultDefencePosition = new() { positionList = position });

    public void SetPosition(int[] position) =>
        Save(eServerAPIType.SaveGuildBattlePosition, (allyArmyData ??= new()).position = new() { positionList = position });

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        asked.Remove(apiType);
        bool isWanted = wanted.Remove(apiType) || apiType is eServerAPIType.SaveGuildDefaultBattlePosition or eServerAPIType.SaveGuildBattlePosition;
        if (apiType == eServerAPIType.RequestGuildCurrentBattleInfo)
            HasStandingFailed = result != eServerResult.OK;
        else if (apiType == eServerAPIType.RequestGuildArmy)
            LoadingManager.Instance.SetShowIndicator(false, this);
        if (data is GuildCurrentBattleInfoClass standing)
            guildCurrentBattleInfo = standing;
        else if (data is GuildArmyInfoClass army)
            SetArmy(army);
        else if (isWanted && result != eServerResult.OK && ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.OccurError);    // offline the player has been told already
    }

    /// <returns>False when the answer is on its way.</returns>
    bool RequestOnce(eServerAPIType mode)
    {
        wanted.Add(mode);
        return !asked.Contains(mode);
    }

    void Ask(eServerAPIType mode, string request)
    {
        asked.Add(mode);
        WWWManager.Instance.CallServerAPI(this, mode, request);
    }

    void Save(eServerAPIType mode, GuildArmyPositionInfoClass position) => WWWManager.Instance.CallServerAPI(this, mode, position.ToJson());

    void SetArmy(GuildArmyInfoClass army)
    {
        allyArmyData = army;
        others.Clear();
        foreach (SaveDataClass save in army.ally ?? [])
            others.Add((Json.Read<UserSaveDataOrgClass>(save._userSaveData ?? "{}").no, new(() => new UserData(save))));
    }
}
