namespace Vellicor.Game;

/// <summary>The player's guild. The server keeps it; the game asks for news every two minutes.</summary>
public sealed partial class UserGuildData : iWWWResult
{
    const float RELOAD_DELAY = 120f;

    /// <summary>Without a guild its number is 0.</summary>
    public UserGuildInfo guildInfo = new();

    /// <summary>The members' teams, for battles. Each guild has its own: nothing of the old one, however late it comes, may fight for the next.</summary>
    public GuildArmy army { get; private set; } = new();

    GuildResearch held = new(guildNo: 0);
    float sumTime;
    HashSet<int> prevGuildMembers = [];
    bool isKnown;

    /// <summary>The guild whose research was asked for last. An answer about another one is of no use.</summary>
    int askedGuildNo;

    /// <summary>In another guild, or in none, research starts anew.</summary>
    GuildResearch research => held.GuildNo == guildInfo.guildNo ? held : held = new(guildInfo.guildNo);

    internal bool IsResearchLoaded => research.IsLoaded;

    public List<UserGuildMasterResearchInfo> masterResearchList => research.MasterResearch;
    public List<UserGuildUserResearchInfo> userResearchList => research.MemberResearch;

    public void Init() => RequestGuildInfo(needToForceUpdate: true);

    public void Update()
    {
        if (sumTime < RELOAD_DELAY)
        {
            sumTime += World.Current.DeltaTime;
            return;
        }
        sumTime = 0f;
        RequestGuildInfo(needToForceUpdate: false);
    }

    public void RequestGuildInfo(bool needToForceUpdate) => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildInfo,
        new RequestGuildInfoClass { userID = DataManager.GetUserID(), needToForceUpdate = needToForceUpdate }.ToJson());

    public void RequestGuildResearchInfo()
    {
        if (!IsJoinedGuild())
            return;
        askedGuildNo = guildInfo.guildNo;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchInfo,
            new RequestGuildInfoClass { userID = DataManager.GetUserID(), guildNo = askedGuildNo }.ToJson());
    }

    /// <summary>The player's time is over: the next research can begin at once, and the server is asked what came of the last one.</summary>
    public void ClearFinishedResearch()
    {
        foreach (UserGuildUserResearchInfo entry in userResearchList)
            if (entry.IsFinished())
                entry.SetAbortResearch();
        RequestGuildResearchInfo();
    }

    /// <summary>The guild's pages show the new list at once; the server's next one has the name too.</summary>
    internal void SetOwnNickname(string nickname)
    {
        if (GetGuildMember(DataManager.GetUserNo()) is not { } own)
            return;
        own.userNickName = nickname;
        guildInfo.guildMemerList = [.. GetGuildMemberList()];
    }

    /// <summary>The player has made or joined a guild.</summary>
    public void UpdateGuildInfo(UserGuildInfo guildInfo)
    {
        sumTime = 0f;
        SetGuildInfo(guildInfo);
    }

    /// <summary>The player is in no guild any more. The wait for the next one begins.</summary>
    public void Leave() => UpdateGuildInfo(new UserGuildInfo { joinOrCreateTime = Util.Now() });

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.RequestGuildInfo)
        {
            sumTime = 0f;
            if (result == eServerResult.OK && data is UserGuildInfo answer)
                TakeNews(answer);
        }
        else if (apiType == eServerAPIType.RequestGuildResearchInfo && askedGuildNo == guildInfo.guildNo && data is UserGuildResearchInfoClass answer)
            SetResearch(answer);
    }

    /// <summary>A master may let the player in at any time. The first answer of a run is no news.</summary>
    void TakeNews(UserGuildInfo answer)
    {
        if (isKnown && !IsJoinedGuild() && answer.guildNo != 0)
            Toast.Show("길드 가입이 완료되었습니다.");
        isKnown = true;
        SetGuildInfo(answer);
    }

    void SetGuildInfo(UserGuildInfo answer)
    {
        bool isOther = answer.guildNo != guildInfo.guildNo;
        guildInfo = answer;
        SetOwnNickname(DataManager.Instance.userData.GetNickName());    // the server learns a new one with the next save
        KeepInSave();
        if (isOther)
            army = new GuildArmy();
        HashSet<int> members = [.. GetGuildMemberList().Select(member => member.userNo)];
        if (IsJoinedGuild())
        {
            RequestGuildResearchInfo();
            GuildGiftOutbox.Instance.SendUnsentGifts();
            if (isOther)
                army.RefreshCurrentBattleInfo();
            // What got lost on the way is asked for again.
            if (army.allyArmyData is null || !members.SetEquals(prevGuildMembers))
                army.GetAllyData();
        }
        else
            CompleteResearchUI.Instance.Dismiss();
        prevGuildMembers = members;
    }

    /// <summary>Others see the player's guild by this save; outside any guild all three are empty.</summary>
    void KeepInSave()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        (save.guildNo, save.guildName, save.guildMark) = IsJoinedGuild() ? (guildInfo.guildNo, guildInfo.guildName, guildInfo.guildMark) : (0, "", 0);
    }

    void SetResearch(UserGuildResearchInfoClass answer)
    {
        research.IsLoaded = true;
        foreach (UserGuildResearchMasterInfoClass entry in answer.masterResearchList ?? [])
            if (masterResearchList.ElementAtOrDefault(entry.index) is { } own)
                (own.index, own.level) = (entry.index, entry.level);
        foreach (UserGuildResearchUserInfoClass entry in answer.userResearchList ?? [])
            if (userResearchList.ElementAtOrDefault(entry.index) is { } own)
                (own.index, own.exp, own.logList) = (entry.index, entry.exp, entry.logList);
        foreach (UserGuildUserResearchInfo entry in userResearchList)
            entry.Update();
    }
}
