namespace Vellicor.Game;

/// <summary>
/// The window with news of the player's guild. Its tabs show the ranks in guild battles, which members were here today, what has brought the guild
/// experience, and the rewards of the battle seasons.
/// </summary>
public sealed class GuildNews : Component, iShow, iTabControl, iWWWResult
{
    public const int LogTab = 2;

    const int BattleTab = 0, AttendanceTab = 1, RewardTab = 3, TabCount = 4;
    const float TabHeight = 700f;

    /// <summary>The ratings of a new guild by eGuildBattleType. They are shown until the server has sent the real ones.</summary>
    static readonly int[] initialRatings = [0, 1000, 1000, 0];

    readonly SceneObject[] tabContents = new SceneObject[TabCount];    // assigned by Build

    /// <summary>The rows of the battle tab, one for each eGuildBattleType.</summary>
    readonly GuildStandingRow[] standingRows = new GuildStandingRow[initialRatings.Length];

    /// <summary>For each tab, whether its content is loaded, so that it isn't requested again until the window is opened the next time.</summary>
    readonly bool[] isTabLoaded = new bool[TabCount];

    TabControl tabs = null!;
    GuildHeader header = null!;

    /// <summary>Shows how many battles the guild has won and lost.</summary>
    Label battleRecord = null!;
    ListPanel attendancePanel = null!, logPanel = null!;
    GuildBattleRewardTable rewardTable = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.GuildNews)]
    static SceneObject Build() => Kit.Window<GuildNews>("길드 정보", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "전투 정보", "출석 정보", "경험치 로그", "보상 정보");
        window.tabs.Init(window, tabControlIndex: 0);
        Rect area = body.ReserveBox(TabHeight);

        window.tabContents[BattleTab] = new SceneObject("battles", body.Object);
        window.BuildStanding(new Body(window.tabContents[BattleTab], area));

        window.attendancePanel = Kit.List(body.Object, area, new(area.Width, PersonRow.Pitch));
        window.tabContents[AttendanceTab] = window.attendancePanel.Object;

        window.logPanel = Kit.List(body.Object, area, new(area.Width, GuildExpLogRow.Pitch));
        window.logPanel.EmptyNote = Locale.Text("길드 경험치 로그가 없습니다.");
        window.tabContents[LogTab] = window.logPanel.Object;

        window.rewardTable = GuildBattleRewardTable.Build(body.Object, area);
        window.tabContents[RewardTab] = window.rewardTable.Object;
    }, WindowSize.Tall);

    void BuildStanding(Body body)
    {
        const float recordHeight = 44f, rowHeight = 132f;

        header = GuildHeader.Build(body.Object, body.ReserveBox(GuildHeader.Height));
        battleRecord = Kit.Label(body.Object, body.ReserveBox(recordHeight), "", Theme.Value, TextAlign.Centre);
        for (int type = 0; type < standingRows.Length; type++)
            standingRows[type] = GuildStandingRow.Build(body.Object, body.ReserveBox(rowHeight), (eGuildBattleType)type);
    }

    public void Show()
    {
        Array.Clear(isTabLoaded);
        header.ShowOwnGuild();
        ShowInitialStanding();
        ShowTab(BattleTab);
    }

    void ShowInitialStanding()
    {
        int[] noRanks = [.. Enumerable.Repeat(CommonDefinition.NOT_RANKED, initialRatings.Length)];
        ShowStanding(new GuildCurrentBattleInfoClass { rankRating = initialRatings, rankRanking = noRanks });
    }

    public void ShowTab(int tabIndex) => tabs.OpenTab(tabIndex);

    /// <summary>Shows a tab. Its content is requested when the tab is opened for the first time, and again after a failure.</summary>
    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].SetActive(i == tabIndex);
        bool isLoaded = isTabLoaded[tabIndex];
        if (!isLoaded)
            LoadTab(tabIndex);
    }

    /// <summary>Fills the tab for which the server has answered. By then the player may have opened another tab.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        int tab = apiType switch
        {
            eServerAPIType.RequestGuildAttendanceInfo => AttendanceTab,
            eServerAPIType.RequestGuildExperienceLog => LogTab,
            _ => BattleTab,
        };
        bool isLoaded = result == eServerResult.OK;
        isTabLoaded[tab] = isLoaded;

        if (isLoaded && data is GuildCurrentBattleInfoClass standing)
            ShowStanding(standing);
        else if (isLoaded && data is GuildAttendanceInfoClass attendanceInfo)
            ShowAttendance(attendanceInfo);
        else if (isLoaded && data is GuildExperienceLogDataClass experienceLog)
            ShowLog(experienceLog);
        else
            ShowFailure(tab);
    }

    void LoadTab(int tab)
    {
        switch (tab)
        {
            case BattleTab:
                RequestStanding();
                break;
            case AttendanceTab:
                ClearList(attendancePanel, isLoading: true);
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildAttendanceInfo);
                break;
            case LogTab:
                ClearList(logPanel, isLoading: true);
                RequestLog();
                break;
            case RewardTab:
                ShowRewards();
                break;
        }
    }

    void RequestStanding()
    {
        var request = new RequestGuildInfoClass { guildNo = Guild.guildInfo.guildNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildCurrentBattleInfo, request.ToJson());
    }

    void RequestLog()
    {
        var request = new RequestGuildExperienceLogClass { guildNo = Guild.guildInfo.guildNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildExperienceLog, request.ToJson());
    }

    /// <summary>Shows the tab with the rewards. It counts as loaded at once, because the table requests the rewards itself.</summary>
    void ShowRewards()
    {
        isTabLoaded[RewardTab] = true;
        rewardTable.Show();
    }

    static void ClearList(ListPanel list, bool isLoading)
    {
        list.Clear();
        list.IsLoading = isLoading;
    }

    void ShowStanding(GuildCurrentBattleInfoClass standing)
    {
        battleRecord.Text = Util.GetBattleRecord(standing.totalWin, standing.totalLose);
        for (int type = 0; type < standingRows.Length; type++)
            standingRows[type].Show(standing.rankGrade[type], standing.rankRating[type], standing.rankRanking[type]);
    }

    void ShowAttendance(GuildAttendanceInfoClass attendanceInfo)
    {
        ClearList(attendancePanel, isLoading: false);
        foreach (GuildUserInfo member in Guild.GetGuildMemberList())
        {
            var entry = attendanceInfo.attendance?.FirstOrDefault(candidate => candidate.userNo == member.userNo);
            AddAttendance(member, isPresent: entry?.isAttendance == true);
        }
        attendancePanel.Reposition();
    }

    /// <summary>Adds a member with a tick, which is nearly transparent if the member wasn't here today.</summary>
    void AddAttendance(GuildUserInfo member, bool isPresent)
    {
        const float width = 100f, captionHeight = 24f, tickSize = 36f, absentOpacity = 0.1f;

        PersonRow row = attendancePanel.AddPerson(member);
        row.Line = member.GetPresenceText(isGuildMaster: member.userNo == Guild.guildInfo.guildMasterNo);

        SceneObject column = row.Row.AddEmptyPart(width, captionHeight + tickSize);
        Kit.TranslatedLabel(column, new Rect(0f, 0f, width, captionHeight), "출석 체크", Theme.Hint with { Size = 16f }, TextAlign.Centre);
        Sprite tick = Kit.Icon(column, new Rect(0f, captionHeight, width, tickSize), "check");
        tick.Color = Color.White.WithOpacity(isPresent ? 1f : absentOpacity);
    }

    void ShowLog(GuildExperienceLogDataClass experienceLog)
    {
        ClearList(logPanel, isLoading: false);
        foreach (GuildExperienceLogClass? entry in experienceLog.logList ?? [])
            if (entry is not null)
                GuildExpLogRow.Build(logPanel, entry);
        logPanel.Reposition();
    }

    void ShowFailure(int tab)
    {
        if (tab == AttendanceTab)
            attendancePanel.ShowFailure(() => LoadTab(AttendanceTab));
        else if (tab == LogTab)
            logPanel.ShowFailure(() => LoadTab(LogTab));
        else if (ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.OccurError);    // an offline player has already been told
    }
}
