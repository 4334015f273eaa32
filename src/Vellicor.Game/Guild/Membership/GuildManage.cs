namespace Vellicor.Game;

/// <summary>The guild from behind: its settings, its members, and who asks to join. Everybody may look; the master decides.</summary>
public sealed class GuildManage : Component, iShow, iTabControl, iWWWResult
{
    const int SettingsTab = 0, MembersTab = 1, ApplicantsTab = 2;
    const float PageHeight = 640f, FooterHeight = 92f;

    TabControl tabs = null!;    // bound by Build
    SceneObject settingsPage = null!;
    GuildSettings settings = null!;
    InputField guildMessageInput = null!;
    ListPanel memberList = null!, joinList = null!;
    KitButton changeButton = null!;
    List<GuildUserInfo>? applicants;
    RequestChangeGuildClass requestChangeGuild = new();

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eMessageBoxType.GuildManage)]
    static SceneObject Build() => Kit.Window<GuildManage>("길드 관리", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "길드 관리", "길드원 관리", "가입 관리");
        window.tabs.Init(window, 0);
        Rect page = body.TakeHeight(PageHeight);
        window.BuildSettings(new SceneObject("settings", body.Object), page);
        page = page with { Height = PageHeight + FooterHeight };    // the lists have no button below them
        window.memberList = Kit.List(body.Object, page, new(page.Width, PersonRow.Pitch));
        window.joinList = Kit.List(body.Object, page, new(page.Width, PersonRow.Pitch));
        window.joinList.EmptyNote = Locale.Text("가입 신청한 유저가 없습니다.");
        body.MainButton("변경하기", window.OnClick_Change, button => (window.changeButton = button).Button.IsClickableWhenDisabled = true);
    }, WindowSize.Tall);

    void BuildSettings(SceneObject page, Rect box)
    {
        settingsPage = page;
        var body = new Body(page, box);
        settings = new GuildSettings(body, marksHeight: 266f, afterWelcome: () => guildMessageInput = GuildSettings.AddInput(body, "길드 메시지"));
    }

    public void Show()
    {
        applicants = null;
        ShowApplicantCount();
        if (Guild.IsImMaster())
            RequestApplicants();
        ShowTab(SettingsTab);
    }

    public void ShowTab(int tabIndex) => tabs.SetActiveTab(tabIndex, setActive: true, fireChangedTabEvent: true);

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        settingsPage.SetActive(tabIndex == SettingsTab);
        changeButton.Object.SetActive(tabIndex == SettingsTab);
        memberList.Object.SetActive(tabIndex == MembersTab);
        joinList.Object.SetActive(tabIndex == ApplicantsTab);
        if (tabIndex == SettingsTab)
            ShowSettings();
        else if (tabIndex == MembersTab)
            AddGuildMember();
        else
            RequestApplicants();
    }

    /// <summary>Somebody has left, or another one leads.</summary>
    public void RefreshGuildMember()
    {
        if (tabs.GetActivedIndex() == MembersTab)
            AddGuildMember();
    }

    public void RemoveApplicant(GuildUserInfo applicant)
    {
        if (applicants?.RemoveAll(other => other.userNo == applicant.userNo) > 0)
            AddGuildJoinMember();
    }

    /// <summary>Everybody else is told who may.</summary>
    internal static bool CheckMaster()
    {
        if (Guild.IsImMaster())
            return true;
        Toast.Show("길드 마스터만 적용이 가능합니다.");
        return false;
    }

    public void OnClick_Change()
    {
        SoundManager.PlayButtonClick();
        if (!CheckMaster() || !settings.TryAccept())
            return;
        changeButton.IsLocked = true;
        requestChangeGuild = new()
        {
            userID = DataManager.GetUserID(),
            guildNo = Guild.guildInfo.guildNo,
            guildWelcome = settings.Welcome,
            guildMessage = guildMessageInput.Text,
            guildMark = settings.Mark,
            joinManual = settings.RequiresApproval,
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.ChangeGuild, requestChangeGuild.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.ChangeGuild)
            EndChange(result == eServerResult.OK);
        else if (data is GuildRequestJoinListClass answer && result == eServerResult.OK)
        {
            applicants = [.. answer.userList ?? []];
            AddGuildJoinMember();
        }
        else
            joinList.ShowFailure(RequestApplicants);
    }

    void ShowSettings()
    {
        UserGuildInfo guild = Guild.guildInfo;
        bool isMaster = Guild.IsImMaster();
        settings.Show(guild.guildWelcome, guild.guildMark, guild.guildManualJoin);
        guildMessageInput.Text = guild.guildMessage;
        settings.IsEnabled = guildMessageInput.IsTouchable = changeButton.IsEnabled = isMaster;
    }

    void AddGuildMember()
    {
        memberList.Clear();
        foreach (GuildUserInfo member in Guild.GetGuildMemberList())
            GuildMemberItem.Build(memberList, this, member);
        memberList.Reposition();
    }

    void RequestApplicants()
    {
        joinList.Clear();
        joinList.IsLoading = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildRequestJoinList,
            new RequestGuildRequestJoinListClass { guildNo = Guild.guildInfo.guildNo }.ToJson());
    }

    void AddGuildJoinMember()
    {
        joinList.Clear();
        joinList.IsLoading = false;
        foreach (GuildUserInfo applicant in applicants ?? [])
            GuildMemberJoinItem.Build(joinList, this, applicant);
        joinList.Reposition();
        ShowApplicantCount();
    }

    void ShowApplicantCount() =>
        tabs.SetLabel(ApplicantsTab, applicants is { Count: > 0 } ? $"{Locale.Text("가입 관리")} ({applicants.Count})" : Locale.Text("가입 관리"));

    void EndChange(bool isDone)
    {
        changeButton.IsLocked = false;
        if (!isDone)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        UserGuildInfo guild = Guild.guildInfo;
        (guild.guildWelcome, guild.guildMessage, guild.guildMark, guild.guildManualJoin) =
            (requestChangeGuild.guildWelcome ?? "", requestChangeGuild.guildMessage ?? "", requestChangeGuild.guildMark, requestChangeGuild.joinManual);
        Guild.UpdateGuildInfo(guild);
        if (!guild.guildManualJoin && applicants is { Count: > 0 })    // they are members now
        {
            RequestApplicants();
            Guild.RequestGuildInfo(needToForceUpdate: true);
        }
        Toast.Show("길드 설정을 변경했습니다.");
    }
}
