/*
 * Shows the player's guild on four tabs and loads the data of a tab when it is selected. Build
 * creates the pages once, and Show resets them at each opening, fills the battle page with
 * placeholders and selects that tab. From there OnChangedTab activates the page and calls Ask,
 * which sends a request or, for the rewards, fills the page at once. Answers come back through
 * OnResult, which picks the tab from the API type and the Show method from the type of the data.
 * The array inited links both ends: OnResult writes it, and OnChangedTab reads it.
 */
namespace Vellicor.Game;

/// <summary>News of the player's guild: how it stands in battle, who was here today, what earned it experience, and what the seasons pay.</summary>
public sealed class Guildlnfo : Component, iShow, iTabControl, iWWWResult
{
    public const int LogTab = 2;

    /// <summary>
    /// These numbers and LogTab index tabMenu and inited, and must match the order of the captions
    /// that Build passes to Kit.Tabs.
    /// </summary>
    const int BattleTab = 0, AttendanceTab = 1, RewardTab = 3;
    const float PageHeight = 700f;

    /// <summary>Until the server has told the guild's standing. By eGuildBattleType.</summary>
    static readonly int[] firstRatings = [0, 1000, 1000, 0];

    readonly SceneObject[] tabMenu = new SceneObject[4];    // bound by Build
    readonly GuildStandingRow[] standings = new GuildStandingRow[4];
    /// <summary>
    /// Set by the answer and not by the request, so a failed request leaves its tab at false and
    /// the next selection asks again.
    /// </summary>
    readonly bool[] inited = new bool[4];
    TabControl tabs = null!;
    GuildHeader header = null!;
    Label battleRecord = null!;
    ListPanel attendance = null!, log = null!;
    GuildBattleRewardTable rewards = null!;

    /// <summary>
    /// Read anew at each use, so the window keeps no guild data of its own that could grow stale.
    /// </summary>
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eMessageBoxType.Guildlnfo)]
    static SceneObject Build() => Kit.Window<Guildlnfo>("길드 정보", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "전투 정보", "출석 정보", "경험치 로그", "보상 정보");
        window.tabs.Init(window, 0);
        // All four pages share this rectangle, so just one of them may be active at a time.
        Rect page = body.TakeHeight(PageHeight);
        window.tabMenu[BattleTab] = new SceneObject("battles", body.Object);
        window.BuildStanding(new Body(window.tabMenu[BattleTab], page));
        window.attendance = Kit.List(body.Object, page, new(page.Width, PersonRow.Pitch));
        window.log = Kit.List(body.Object, page, new(page.Width, GuildExpLogItem.Pitch));
        window.log.EmptyNote = Locale.Text("길드 경험치 로그가 없습니다.");
        window.rewards = GuildBattleRewardTable.Build(body.Object, page);
        (window.tabMenu[AttendanceTab], window.tabMenu[LogTab], window.tabMenu[RewardTab]) =
            (window.attendance.Object, window.log.Object, window.rewards.Object);
    }, WindowSize.Tall);

    /// <summary>
    /// The record's 44 and the rows' 4 × 132 = 528 use 572 of the 700 in PageHeight, which leaves
    /// at most 128 for the header.
    /// </summary>
    void BuildStanding(Body body)
    {
        const float rowHeight = 132f;
        header = GuildHeader.Build(body.Object, body.TakeHeight(GuildHeader.Height));
        battleRecord = Kit.Label(body.Object, body.TakeHeight(44f), "", Theme.Value, TextAlign.Centre);
        for (int type = 0; type < standings.Length; type++)
            standings[type] = GuildStandingRow.Build(body.Object, body.TakeHeight(rowHeight), (eGuildBattleType)type);
    }

    public void Show()
    {
        // Must come before ShowTab, because OnChangedTab would otherwise skip the request for a
        // tab that was loaded at an earlier opening.
        Array.Clear(inited);
        header.ShowOwnGuild();
        // Placeholders replace the values of the last opening. They go in before the request, so
        // that they can't overwrite its answer.
        ShowStanding(new GuildCurrentBattleInfoClass { rankRating = firstRatings, rankRanking = [.. firstRatings.Select(_ => CommonDefinition.NOT_RANKED)] });
        ShowTab(BattleTab);
    }

    public void ShowTab(int tabIndex) => tabs.SetActiveTab(tabIndex, setActive: true, fireChangedTabEvent: true);

    /// <summary>Each tab asks once while the window is open, and again after a failure.</summary>
    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabMenu.Length; i++)
            tabMenu[i].SetActive(i == tabIndex);
        if (!inited[tabIndex])
            Ask(tabIndex);
    }

    /// <summary>Every answer fills its own tab, whichever is open by now.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        // Everything but attendance and log counts as the battle tab. The reward tab sends no
        // request and so needs no case.
        int tab = apiType switch { eServerAPIType.RequestGuildAttendanceInfo => AttendanceTab, eServerAPIType.RequestGuildExperienceLog => LogTab, _ => BattleTab };
        inited[tab] = result == eServerResult.OK;
        if (result == eServerResult.OK && data is GuildCurrentBattleInfoClass standing)
            ShowStanding(standing);
        else if (result == eServerResult.OK && data is GuildAttendanceInfoClass present)
            ShowAttendance(present);
        else if (result == eServerResult.OK && data is GuildExperienceLogDataClass entries)
            ShowLog(entries);
        else
            ShowFailure(tab);
    }

    void Ask(int tab)
    {
        var own = new RequestGuildInfoClass { guildNo = Guild.guildInfo.guildNo };
        switch (tab)
        {
            case BattleTab:
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildCurrentBattleInfo, own.ToJson());
                break;
            case AttendanceTab:
                Empty(attendance, isLoading: true);
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildAttendanceInfo);
                break;
            case LogTab:
                Empty(log, isLoading: true);
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildExperienceLog,
                    new RequestGuildExperienceLogClass { guildNo = own.guildNo }.ToJson());
                break;
            default:
                // No answer will arrive to set this, so it is set here.
                inited[RewardTab] = true;
                rewards.Show();
                break;
        }
    }

    static void Empty(ListPanel list, bool isLoading)
    {
        list.Clear();
        list.IsLoading = isLoading;
    }

    /// <summary>
    /// Each array in the answer needs an entry for each of the four battle types, because the type
    /// is the index.
    /// </summary>
    void ShowStanding(GuildCurrentBattleInfoClass standing)
    {
        battleRecord.Text = Util.GetBattleRecord(standing.totalWin, standing.totalLose);
        for (int type = 0; type < standings.Length; type++)
            standings[type].Show(standing.rankGrade[type], standing.rankRating[type], standing.rankRanking[type]);
    }

    void ShowAttendance(GuildAttendanceInfoClass present)
    {
        Empty(attendance, isLoading: false);
        // The rows follow the guild's member list, not the answer. A member without an entry, or
        // an answer without a list, gives null, and null == true is false, so the member counts as
        // absent.
        foreach (GuildUserInfo member in Guild.GetGuildMemberList())
            AddAttendance(member, present.attendance?.FirstOrDefault(entry => entry.userNo == member.userNo)?.isAttendance == true);
        attendance.Reposition();
    }

    /// <summary>A tick that is hardly seen stands for who hasn't come yet.</summary>
    void AddAttendance(GuildUserInfo member, bool isPresent)
    {
        const float width = 100f, captionHeight = 24f, tickSize = 36f, opacityOfAbsent = 0.1f;
        PersonRow row = attendance.AddPerson(member);
        row.Line = member.GetPresenceText(isGuildMaster: member.userNo == Guild.guildInfo.guildMasterNo);
        // The place is 24 + 36 = 60 high: the caption takes 0 to 24, and the tick starts at 24.
        SceneObject place = row.Row.AddPlace(width, captionHeight + tickSize);
        Kit.TranslatedLabel(place, new Rect(0f, 0f, width, captionHeight), "출석 체크", Theme.Hint with { Size = 16f }, TextAlign.Centre);
        Sprite tick = Kit.Icon(place, new Rect(0f, captionHeight, width, tickSize), "check");
        tick.Color = Color.White.WithOpacity(isPresent ? 1f : opacityOfAbsent);
    }

    void ShowLog(GuildExperienceLogDataClass entries)
    {
        Empty(log, isLoading: false);
        // A missing list counts as empty, and OfType also drops null entries.
        foreach (GuildExperienceLogClass entry in (entries.logList ?? []).OfType<GuildExperienceLogClass>())
            GuildExpLogItem.Build(log, entry);
        log.Reposition();
    }

    /// <summary>
    /// The lists offer a retry that calls Ask directly, so the player needn't change tabs. The
    /// battle page has no list and keeps the values it shows.
    /// </summary>
    void ShowFailure(int tab)
    {
        if (tab == AttendanceTab)
            attendance.ShowFailure(() => Ask(AttendanceTab));
        else if (tab == LogTab)
            log.ShowFailure(() => Ask(LogTab));
        else if (ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.OccurError);    // offline the player has been told already
    }
}
