namespace Vellicor.Game;

/// <summary>
/// The window for managing the player's guild. Its tabs contain the guild's settings, its members, and the players who apply for it. Every member can
/// look at them, but only the master can change something.
/// </summary>
public sealed class GuildManage : Component, iShow, iTabControl, iWWWResult
{
    const int SettingsTab = 0, MembersTab = 1, ApplicantsTab = 2;
    const float TabHeight = 640f, FooterHeight = 92f;

    TabControl tabs = null!;    // assigned by Build
    SceneObject settingsContent = null!;
    GuildSettings settings = null!;
    InputField guildMessageInput = null!;

    /// <summary>Lists the guild's members, in the second tab.</summary>
    ListPanel memberList = null!;

    /// <summary>Lists the players who apply for the guild, in the third tab.</summary>
    ListPanel applicantList = null!;
    KitButton changeButton = null!;

    /// <summary>The players who apply for the guild; null until the server has sent them.</summary>
    List<GuildUserInfo>? applicants;

    /// <summary>The settings that were sent to the server last.</summary>
    RequestChangeGuildClass sentSettings = new();

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.GuildManage)]
    static SceneObject Build() => Kit.Window<GuildManage>("길드 관리", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "길드 관리", "길드원 관리", "가입 관리");
        window.tabs.Init(window, tabControlIndex: 0);
        window.tabs.MarkWhile(ApplicantsTab, () => Guild.HasApplicants);
        Rect area = body.ReserveBox(TabHeight);
        window.BuildSettings(new SceneObject("settings", body.Object), area);

        // Only the tab with the settings has a button at its lower edge. The lists of members and applicants also use the space of this button.
        Rect listBox = area with { Height = TabHeight + FooterHeight };
        window.memberList = Kit.List(body.Object, listBox, new(listBox.Width, PersonRow.Pitch));
        window.applicantList = Kit.List(body.Object, listBox, new(listBox.Width, PersonRow.Pitch));
        window.applicantList.EmptyNote = Locale.Text("가입 신청한 유저가 없습니다.");

        window.changeButton = body.MainButton("변경하기", window.OnClick_Change);
        window.changeButton.IsClickableWhenDisabled = true;
    }, WindowSize.Tall);

    void BuildSettings(SceneObject area, Rect box)
    {
        settingsContent = area;
        var body = new Body(area, box);
        settings = new GuildSettings(body, emblemsHeight: 266f, hasMessage: true);
        guildMessageInput = settings.MessageInput!;
    }

    public void Show()
    {
        applicants = null;
        ShowApplicantCount();
        if (Guild.IsPlayerMaster())
            RequestApplicants();
        ShowTab(SettingsTab);
    }

    public void ShowTab(int tabIndex) => tabs.OpenTab(tabIndex);

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        settingsContent.SetActive(tabIndex == SettingsTab);
        changeButton.Object.SetActive(tabIndex == SettingsTab);
        memberList.Object.SetActive(tabIndex == MembersTab);
        applicantList.Object.SetActive(tabIndex == ApplicantsTab);

        if (tabIndex == SettingsTab)
            ShowSettings();
        else if (tabIndex == MembersTab)
            ShowMembers();
        else
            RequestApplicants();
    }

    /// <summary>Updates the list of members after somebody was expelled or has become the master.</summary>
    public void RefreshMembers()
    {
        if (tabs.GetActiveIndex() == MembersTab)
            ShowMembers();
    }

    /// <summary>Removes a player whom the master has accepted or denied.</summary>
    public void RemoveApplicant(GuildUserInfo applicant)
    {
        if (applicants?.RemoveAll(entry => entry.userNo == applicant.userNo) > 0)
            ShowApplicants();
    }

    /// <summary>Whether the player is the guild's master. If not, a toast says that only the master can do this.</summary>
    internal static bool RequireMaster()
    {
        if (Guild.IsPlayerMaster())
            return true;
        Toast.Show("길드 마스터만 적용이 가능합니다.");
        return false;
    }

    public void OnClick_Change()
    {
        SoundManager.PlayButtonClick();
        if (!RequireMaster() || !settings.RequireValidInput())
            return;

        changeButton.IsLocked = true;
        sentSettings = new RequestChangeGuildClass
        {
            userID = DataManager.GetUserID(),
            guildNo = Guild.guildInfo.guildNo,
            guildWelcome = settings.Welcome,
            guildMessage = guildMessageInput.Text,
            guildMark = settings.Emblem,
            joinManual = settings.RequiresApproval,
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.ChangeGuild, sentSettings.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.ChangeGuild)
        {
            FinishChange(isAccepted: result == eServerResult.OK);
        }
        else if (data is GuildRequestJoinListClass answer && result == eServerResult.OK)
        {
            applicants = [.. answer.userList ?? []];
            ShowApplicants();
        }
        else
        {
            applicantList.ShowFailure(RequestApplicants);
        }
    }

    void ShowSettings()
    {
        UserGuildInfo guild = Guild.guildInfo;
        settings.Show(guild.guildWelcome, guild.guildMark, guild.guildManualJoin);
        guildMessageInput.Text = guild.guildMessage;

        bool isMaster = Guild.IsPlayerMaster();
        settings.IsEnabled = isMaster;
        guildMessageInput.IsTouchable = isMaster;
        changeButton.IsEnabled = isMaster;
    }

    void ShowMembers()
    {
        memberList.Clear();
        foreach (GuildUserInfo member in Guild.GetGuildMemberList())
            GuildMemberRow.Build(memberList, window: this, member);
        memberList.Reposition();
    }

    void RequestApplicants()
    {
        applicantList.Clear();
        applicantList.IsLoading = true;
        var request = new RequestGuildRequestJoinListClass { guildNo = Guild.guildInfo.guildNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildRequestJoinList, request.ToJson());
    }

    void ShowApplicants()
    {
        Guild.guildInfo.applicantCount = applicants?.Count ?? 0;
        applicantList.Clear();
        applicantList.IsLoading = false;
        List<GuildApplicantRow> rows = [.. (applicants ?? []).Select(applicant => GuildApplicantRow.Build(applicantList, window: this, applicant))];
        rows.FirstOrDefault()?.MarkWhile(() => Guild.HasApplicants);
        applicantList.Reposition();
        ShowApplicantCount();
    }

    /// <summary>Writes the number of applicants behind the tab's name, if there are any.</summary>
    void ShowApplicantCount()
    {
        string caption = Locale.Text("가입 관리");
        int applicantCount = applicants?.Count ?? 0;
        tabs.SetCaption(ApplicantsTab, applicantCount > 0 ? $"{caption} ({applicantCount})" : caption);
    }

    void FinishChange(bool isAccepted)
    {
        changeButton.IsLocked = false;
        if (!isAccepted)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }

        UserGuildInfo guild = Guild.guildInfo;
        guild.guildWelcome = sentSettings.guildWelcome ?? "";
        guild.guildMessage = sentSettings.guildMessage ?? "";
        guild.guildMark = sentSettings.guildMark;
        guild.guildManualJoin = sentSettings.joinManual;
        Guild.UpdateGuildInfo(guild);

        bool canEverybodyJoin = !guild.guildManualJoin;
        bool hasApplicants = applicants?.Count > 0;
        bool willServerAcceptApplicants = canEverybodyJoin && hasApplicants;
        if (willServerAcceptApplicants)
        {
            // The server now accepts the applicants for whom the guild has room. So the lists of applicants and members have to be requested again.
            RequestApplicants();
            Guild.RequestGuildInfo(needToForceUpdate: true);
        }
        Toast.Show("길드 설정을 변경했습니다.");
    }
}
