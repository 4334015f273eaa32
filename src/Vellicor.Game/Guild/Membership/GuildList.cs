namespace Vellicor.Game;

/// <summary>Guilds that have room, with a search. From here the player joins one, or founds a new one; whoever is in a guild can only look.</summary>
public sealed class GuildList : Component, iShow, iWWWResult, iMessageBox
{
    /// <summary>Seconds from one reload to the next.</summary>
    const float ReloadTime = 3f;

    const float ListHeight = 720f;

    readonly List<GuildListItem> guildList = [];
    ListPanel list = null!;    // bound by Build
    KitButton searchButton = null!, createButton = null!, reloadButton = null!;
    string search = "";
    bool isJoining;
    float sumTime;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eMessageBoxType.GuildList)]
    static SceneObject Build() => Kit.Window<GuildList>("길드 목록", (window, body) =>
    {
        window.list = body.List(ListHeight, GuildListItem.Pitch);
        window.list.EmptyNote = Locale.Text("길드가 없습니다.");
        body.TitleButton("refresh", window.OnClick_Reload, button => window.reloadButton = button);
        body.Button("길드 검색", window.OnClick_Search, button => window.searchButton = button);
        body.MainButton("길드 창설", window.OnClick_Create, button => window.createButton = button);
    }, WindowSize.Tall);

    /// <summary>For who has come far enough to be in a guild.</summary>
    public static void Open(iMessageBox caller)
    {
        const int stage = CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE;
        if (WorldMap.ClearedStage >= stage)
            MessageBoxManager.Instance.Show(caller, eMessageBoxType.GuildList);
        else
            WorldMap.ShowStageRequirement("{0} 스테이지를 클리어해야\r\n길드 가입 및 개설이 가능합니다.", stage);
    }

    public void Show()
    {
        (isJoining, sumTime) = (false, ReloadTime);
        GetGuildList("");
    }

    /// <param name="search">A part of the name; empty for guilds that are about as strong as the player.</param>
    public void GetGuildList(string search)
    {
        this.search = search;
        guildList.Clear();
        list.Clear();
        list.IsLoading = true;
        RefreshButtons();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildList, search);
    }

    public void OnClick_Search()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SearchGuild);
    }

    public void OnClick_Create()
    {
        SoundManager.PlayButtonClick();
        if (CanJoin())
            MessageBoxManager.Instance.Show(this, eMessageBoxType.CreateGuild);
    }

    public void OnClick_Reload()
    {
        sumTime = 0f;
        SoundManager.PlayButtonClick();
        GetGuildList("");
    }

    public void Join(GuildListInfoClass guild)
    {
        SoundManager.PlayButtonClick();
        if (!CanJoin())
            return;
        if (guild.guildMemberCount >= UserGuildData.MaxMembers)
        {
            Toast.Show("길드원 정원 초과.(최대 길드원 수: {0}명)", UserGuildData.MaxMembers);
            return;
        }
        SetJoining(joining: true);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildJoin,
            new RequestGuildJoinClass { userID = DataManager.GetUserID(), guildNo = guild.no }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.RequestGuildList:
                ShowGuilds(result == eServerResult.OK ? data as GuildListDataClass : null);
                break;
            case eServerAPIType.RequestGuildJoin:
                EndJoining((data as RequestGuildJoinResultClass)?.result ?? eRequestGuildJoinResult.Error);
                break;
            case eServerAPIType.RequestGuildInfo:
                Enter(data as UserGuildInfo);
                break;
        }
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result != eMessageBoxResult.Confirm)
            return;
        if (messageBoxType == eMessageBoxType.SearchGuild)
            GetGuildList(window.GetRequiredComponent<SearchGuild>().GetSearchText());
        else if (messageBoxType == eMessageBoxType.CreateGuild)
            Close();
    }

    protected override void OnFixedStep()
    {
        if (sumTime >= ReloadTime)
            return;
        sumTime += World.DeltaTime;
        RefreshButtons();
    }

    void ShowGuilds(GuildListDataClass? answer)
    {
        list.IsLoading = false;
        if (answer is null)
        {
            list.ShowFailure(() => GetGuildList(search));
            return;
        }
        foreach (GuildListInfoClass guild in answer.guildList ?? [])
            guildList.Add(GuildListItem.Build(list, guild, Join));
        list.Reposition();
        RefreshButtons();
    }

    void EndJoining(eRequestGuildJoinResult result)
    {
        if (result == eRequestGuildJoinResult.SuccessJoinImmediately)
        {
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildInfo,
                new RequestGuildInfoClass { userID = DataManager.GetUserID(), needToForceUpdate = true }.ToJson());
            return;
        }
        SetJoining(joining: false);
        if (result == eRequestGuildJoinResult.SuccessRequestJoin)
            Toast.Show("길드 가입 신청을 완료했습니다.");
        else
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>The player is in. Without an answer the next refresh of the guild brings it, and says so.</summary>
    void Enter(UserGuildInfo? guild)
    {
        SetJoining(joining: false);
        if (guild is null)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        Guild.UpdateGuildInfo(guild);
        Toast.Show("길드 가입이 완료되었습니다.");
        DataManager.Instance.SaveNow();
        Close();
    }

    void Close() => MessageBoxManager.Instance.CloseMessageBox(eMessageBoxType.GuildList, eMessageBoxResult.Confirm);

    /// <summary>Says why not: whoever has left a guild, or changed it, must wait for the next one.</summary>
    static bool CanJoin()
    {
        if (Guild.IsJoinedGuild())
            Toast.Show("이미 길드에 가입했습니다.");
        else if (!Guild.CanJoinOrCreate())
            Toast.Show("{0}시간 이후에 길드 개설 및 가입이 가능합니다.", Guild.GetRemainHour());
        return !Guild.IsJoinedGuild() && Guild.CanJoinOrCreate();
    }

    void SetJoining(bool joining)
    {
        isJoining = joining;
        RefreshButtons();
    }

    void RefreshButtons()
    {
        searchButton.IsEnabled = !isJoining;
        reloadButton.IsEnabled = !isJoining && sumTime >= ReloadTime;
        createButton.IsEnabled = !isJoining && !Guild.IsJoinedGuild();
        createButton.Button.IsClickableWhenDisabled = !isJoining;
        foreach (GuildListItem row in guildList)
            row.SetButtonEnable(!isJoining && !Guild.IsJoinedGuild(), explainsItself: !isJoining);
    }
}
