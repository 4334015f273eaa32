namespace Vellicor.Game;

/// <summary>The player's guild as the server has described it last. The server is asked for news every two minutes.</summary>
public sealed partial class UserGuildData : iWWWResult
{
    /// <summary>Seconds from one request for the guild's current data to the next.</summary>
    const float ReloadDelay = 120f;

    /// <summary>The guild itself. Its number is 0 while the player is in none.</summary>
    public UserGuildInfo guildInfo = new();

    /// <summary>The members' teams for battles. A new guild gets a new object, so that a late answer about the old guild can't change it.</summary>
    public GuildArmy army { get; private set; } = new();

    /// <summary>The research that <see cref="CurrentResearch"/> returned last. It is replaced there when the player has changed the guild.</summary>
    GuildResearch cachedResearch = new(guildNo: 0);

    /// <summary>Seconds since the guild was last requested or updated.</summary>
    float secondsSinceUpdate;

    /// <summary>The user numbers of the members when the guild was last updated.</summary>
    HashSet<int> previousMembers = [];

    /// <summary>Whether the server has described the player's guild since the game was started.</summary>
    bool hasNews;

    /// <summary>The number of the guild whose research was requested last. The answer is ignored if the player has changed the guild since then.</summary>
    int requestedResearchGuildNo;

    /// <summary>The research of the player's current guild. After a change of the guild it is empty until the server has answered.</summary>
    GuildResearch CurrentResearch
    {
        get
        {
            if (cachedResearch.GuildNo != guildInfo.guildNo)
                cachedResearch = new GuildResearch(guildInfo.guildNo);
            return cachedResearch;
        }
    }

    internal bool IsResearchLoaded => CurrentResearch.IsLoaded;

    public List<MasterResearchInfo> masterResearchList => CurrentResearch.MasterResearch;
    public List<MemberResearchInfo> memberResearchList => CurrentResearch.MemberResearch;

    public void Init() => RequestGuildInfo(needToForceUpdate: true);

    public void Update()
    {
        if (secondsSinceUpdate < ReloadDelay)
        {
            secondsSinceUpdate += World.Current.DeltaTime;
            return;
        }

        RestartReloadTimer();
        RequestGuildInfo(needToForceUpdate: false);
    }

    /// <param name="needToForceUpdate">Whether the server must read the guild anew instead of sending what it has cached.</param>
    public void RequestGuildInfo(bool needToForceUpdate)
    {
        var request = new RequestGuildInfoClass { userID = DataManager.GetUserID(), needToForceUpdate = needToForceUpdate };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildInfo, request.ToJson());
    }

    public void RequestGuildResearchInfo()
    {
        if (!IsJoinedGuild())
            return;

        requestedResearchGuildNo = guildInfo.guildNo;
        var request = new RequestGuildInfoClass { userID = DataManager.GetUserID(), guildNo = requestedResearchGuildNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchInfo, request.ToJson());
    }

    /// <summary>
    /// Removes the player's research whose time is over, so that the next one can start at once. Then asks the server for the experience that the
    /// finished research has brought.
    /// </summary>
    public void ClearFinishedResearch()
    {
        foreach (MemberResearchInfo research in memberResearchList)
            if (research.IsFinished())
                research.RemoveOwnLog();
        RequestGuildResearchInfo();
    }

    /// <summary>
    /// Changes the player's name in the list of members. The list is replaced by a copy, because the tabs of the guild's home only update their content when
    /// the list is another object.
    /// </summary>
    internal void SetOwnNickname(string nickname)
    {
        GuildUserInfo? ownEntry = GetGuildMember(DataManager.GetUserNo());
        if (ownEntry is null)
            return;
        ownEntry.userNickName = nickname;
        guildInfo.guildMemerList = [.. GetGuildMemberList()];
    }

    /// <summary>Replaces the guild after the player has founded, joined, changed or left one.</summary>
    public void UpdateGuildInfo(UserGuildInfo guildInfo)
    {
        RestartReloadTimer();
        SetGuildInfo(guildInfo);
    }

    void RestartReloadTimer() => secondsSinceUpdate = 0f;

    /// <summary>Notes that the player has left the guild. From now on the player has to wait before joining the next one.</summary>
    public void Leave() => UpdateGuildInfo(new UserGuildInfo { joinOrCreateTime = Util.Now() });

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.RequestGuildInfo)
        {
            RestartReloadTimer();
            if (result == eServerResult.OK && data is UserGuildInfo news)
                HandleNews(news);
        }
        else if (apiType == eServerAPIType.RequestGuildResearchInfo)
        {
            bool isForCurrentGuild = requestedResearchGuildNo == guildInfo.guildNo;
            if (isForCurrentGuild && data is UserGuildResearchInfoClass research)
                SetResearch(research);
        }
    }

    /// <summary>
    /// Stores the guild that the server has described. If the player was in no guild until now, a guild has accepted the application, and the player is
    /// told. The first answer after the start of the game tells nothing new: the player may have been in this guild for a long time.
    /// </summary>
    void HandleNews(UserGuildInfo news)
    {
        bool wasAccepted = hasNews && !IsJoinedGuild() && news.guildNo != 0;
        if (wasAccepted)
            Toast.Show("길드 가입이 완료되었습니다.");
        hasNews = true;
        SetGuildInfo(news);
    }

    void SetGuildInfo(UserGuildInfo newInfo)
    {
        bool isOtherGuild = newInfo.guildNo != guildInfo.guildNo;
        guildInfo = newInfo;
        ReplaceOutdatedOwnNickname();
        CopyGuildNameToSave();
        if (isOtherGuild)
            army = new GuildArmy();

        HashSet<int> members = [.. GetGuildMemberList().Select(member => member.userNo)];
        bool haveMembersChanged = !members.SetEquals(previousMembers);
        previousMembers = members;

        if (IsJoinedGuild())
            UpdateGuildParts(isOtherGuild, haveMembersChanged);
        else
            FinishedResearchNotice.Instance.Dismiss();
    }

    /// <summary>Puts the player's present name into the server's list of members. The server learns a new name only with the next save.</summary>
    void ReplaceOutdatedOwnNickname() => SetOwnNickname(DataManager.Instance.userData.GetNickName());

    /// <summary>
    /// Requests the data that the server doesn't send with the guild itself: research, the ranks in battles, and the members' teams. Also sends gifts that are
    /// still waiting.
    /// </summary>
    void UpdateGuildParts(bool isOtherGuild, bool haveMembersChanged)
    {
        RequestGuildResearchInfo();
        GuildGiftOutbox.Instance.SendUnsentGifts();
        if (isOtherGuild)
            army.RefreshStanding();

        // The teams are also missing when the last request for them has failed.
        bool areTeamsMissing = army.Teams is null;
        if (areTeamsMissing || haveMembersChanged)
            army.RefreshTeams();
    }

    /// <summary>Copies the guild's number, name and emblem to the player's save, from which other players read them.</summary>
    void CopyGuildNameToSave()
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        bool isInGuild = IsJoinedGuild();
        save.guildNo = isInGuild ? guildInfo.guildNo : 0;
        save.guildName = isInGuild ? guildInfo.guildName : "";
        save.guildMark = isInGuild ? guildInfo.guildMark : 0;
    }

    void SetResearch(UserGuildResearchInfoClass answer)
    {
        CurrentResearch.IsLoaded = true;
        foreach (UserGuildResearchMasterInfoClass entry in answer.masterResearchList ?? [])
        {
            MasterResearchInfo? research = masterResearchList.ElementAtOrDefault(entry.index);
            if (research is null)
                continue;
            research.level = entry.level;
        }

        foreach (UserGuildResearchUserInfoClass entry in answer.userResearchList ?? [])
        {
            MemberResearchInfo? research = memberResearchList.ElementAtOrDefault(entry.index);
            if (research is null)
                continue;
            research.exp = entry.exp;
            research.logList = entry.logList;
        }

        foreach (MemberResearchInfo research in memberResearchList)
            research.RememberFinishTime();
    }
}
