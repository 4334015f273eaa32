using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The window with guilds that have room for new members. The player can search for names, join a guild, and found one. A player who is in a guild can
/// only look at the others.
/// </summary>
public sealed class GuildList : Component, iShow, iWWWResult, iWindowListener
{
    /// <summary>Seconds after which the list can be reloaded again.</summary>
    const float ReloadTime = 3f;

    const float ListHeight = 720f;

    readonly List<GuildListRow> rows = [];
    ListPanel list = null!;    // assigned by Build
    KitButton searchButton = null!, reloadButton = null!;
    PriceButton createButton = null!;

    /// <summary>The part of a name by which the shown guilds were searched; empty if the server has chosen them.</summary>
    string searchedText = "";

    /// <summary>Whether a request to join a guild is running.</summary>
    bool isJoining;

    float secondsSinceReload;

    bool CanReload => secondsSinceReload >= ReloadTime;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.GuildList)]
    static SceneObject Build() => Kit.Window<GuildList>("길드 목록", (window, body) =>
    {
        window.list = body.List(ListHeight, GuildListRow.Pitch);
        window.list.EmptyNote = Locale.Text("길드가 없습니다.");
        window.reloadButton = body.TitleButton("refresh", window.OnClick_Reload);
        window.searchButton = body.Button("길드 검색", window.OnClick_Search);
        window.createButton = body.PriceButton("길드 창설", eAssetType.Jewel, CreateGuild.GetPrice(), window.OnClick_Create);
    }, WindowSize.Tall);

    /// <summary>Opens the window, or names the stage that the player has to clear before joining a guild.</summary>
    public static void Open(iWindowListener caller)
    {
        const int requiredStage = CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE;
        if (WorldMap.ClearedStage >= requiredStage)
            WindowManager.Instance.Show(caller, eWindowType.GuildList);
        else
            WorldMap.ShowStageRequirement("{0} 스테이지를 클리어해야\r\n길드 가입 및 개설이 가능합니다.", requiredStage);
    }

    public void Show()
    {
        isJoining = false;
        secondsSinceReload = ReloadTime;
        RequestGuilds(search: "");
    }

    /// <summary>Requests a list of guilds from the server.</summary>
    /// <param name="search">A part of the guilds' names. If it is empty, the server chooses guilds whose members are about as strong as the player.</param>
    public void RequestGuilds(string search)
    {
        searchedText = search;
        rows.Clear();
        list.Clear();
        list.IsLoading = true;
        RefreshButtons();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildList, search);
    }

    public void OnClick_Search()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SearchGuild);
    }

    public void OnClick_Create()
    {
        SoundManager.PlayButtonClick();
        if (RequireCanJoin())
            WindowManager.Instance.Show(this, eWindowType.CreateGuild);
    }

    public void OnClick_Reload()
    {
        secondsSinceReload = 0f;
        SoundManager.PlayButtonClick();
        RequestGuilds("");
    }

    /// <summary>Joins a guild, or applies for it if its master must accept new members.</summary>
    public void Join(GuildListInfoClass guild)
    {
        SoundManager.PlayButtonClick();
        if (!RequireCanJoin())
            return;
        if (guild.guildMemberCount >= UserGuildData.MaxMembers)
        {
            Toast.Show("길드원 정원 초과.(최대 길드원 수: {0}명)", UserGuildData.MaxMembers);
            return;
        }

        StartRoutine(coSaveAndJoin(guild.no));
    }

    /// <summary>Saves the game and then asks the server to join, because the server decides by the last save whether the player has cleared enough stages.</summary>
    IEnumerator coSaveAndJoin(int guildNo)
    {
        SetJoining(true);
        var save = new SaveBeforeRequest();
        yield return save.coSave();
        if (!save.Succeeded)
        {
            SetJoining(false);
            yield break;
        }
        var request = new RequestGuildJoinClass { userID = DataManager.GetUserID(), guildNo = guildNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildJoin, request.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.RequestGuildList:
                ShowGuilds(result == eServerResult.OK ? data as GuildListDataClass : null);
                break;
            case eServerAPIType.RequestGuildJoin:
                FinishJoining((data as RequestGuildJoinResultClass)?.result ?? eRequestGuildJoinResult.Error);
                break;
            case eServerAPIType.RequestGuildInfo:
                EnterGuild(data as UserGuildInfo);
                break;
        }
    }

    /// <summary>
    /// Called when a window is closed. Searches for the text that the player has entered there, or closes this list if the player has founded a guild.
    /// </summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (result != eWindowResult.Confirm)
            return;
        if (windowType == eWindowType.SearchGuild)
            RequestGuilds(window.GetRequiredComponent<SearchGuild>().GetSearchText());
        else if (windowType == eWindowType.CreateGuild)
            Close();
    }

    protected override void OnFixedStep()
    {
        if (CanReload)
            return;
        secondsSinceReload += World.DeltaTime;
        RefreshButtons();
    }

    /// <param name="answer">The guilds, or null if the request has failed.</param>
    void ShowGuilds(GuildListDataClass? answer)
    {
        list.IsLoading = false;
        if (answer is null)
        {
            list.ShowFailure(() => RequestGuilds(searchedText));
            return;
        }

        foreach (GuildListInfoClass guild in answer.guildList ?? [])
            rows.Add(GuildListRow.Build(list, guild, Join));
        list.Reposition();
        RefreshButtons();
    }

    void FinishJoining(eRequestGuildJoinResult result)
    {
        if (result == eRequestGuildJoinResult.SuccessJoinImmediately)
        {
            var request = new RequestGuildInfoClass { userID = DataManager.GetUserID(), needToForceUpdate = true };
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildInfo, request.ToJson());
            return;
        }

        SetJoining(false);
        if (result == eRequestGuildJoinResult.SuccessRequestJoin)
            Toast.Show("길드 가입 신청을 완료했습니다.");
        else
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>Called when a guild has accepted the player. Stores the guild and closes the window.</summary>
    /// <param name="guild">The guild. If its data couldn't be requested, this is null; then the window stays open and shows an error.</param>
    void EnterGuild(UserGuildInfo? guild)
    {
        SetJoining(false);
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

    void Close() => WindowManager.Instance.CloseWindow(eWindowType.GuildList, eWindowResult.Confirm);

    /// <summary>Whether the player may join or found a guild. If not, a toast says why.</summary>
    static bool RequireCanJoin()
    {
        if (Guild.IsJoinedGuild())
        {
            Toast.Show("이미 길드에 가입했습니다.");
            return false;
        }
        if (!Guild.CanJoinOrCreate())
        {
            Toast.Show("{0}시간 이후에 길드 개설 및 가입이 가능합니다.", Guild.GetHoursUntilCanJoin());
            return false;
        }
        return true;
    }

    void SetJoining(bool joining)
    {
        isJoining = joining;
        RefreshButtons();
    }

    void RefreshButtons()
    {
        bool canJoin = !isJoining && !Guild.IsJoinedGuild();
        searchButton.IsEnabled = !isJoining;
        reloadButton.IsEnabled = !isJoining && CanReload;
        createButton.ShowPrice(eAssetType.Jewel, CreateGuild.GetPrice(), isOffered: !isJoining, isReady: () => canJoin);
        foreach (GuildListRow row in rows)
            row.SetJoinEnabled(canJoin, explainsWhenDisabled: !isJoining);
    }
}
