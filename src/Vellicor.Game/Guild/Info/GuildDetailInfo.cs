using System.Numerics;

namespace Vellicor.Game;

/// <summary>Any guild, as others see it: its yard and levels, its members, and its research.</summary>
public sealed class GuildDetailInfo : Component, iShow<int>, iTabControl
{
    const int HomeTab = 0, MembersTab = 1, MasterResearchTab = 2, UserResearchTab = 3;
    const float PageHeight = 660f;

    readonly ListPanel[] lists = new ListPanel[4];    // bound by Build
    readonly bool[] inited = new bool[4];
    GuildHeader header = null!;
    GuildYard yard = null!;
    TabControl tabs = null!;

    /// <summary>In place of all, while the guild isn't known.</summary>
    ListPanel waiting = null!;
    GuildView? guild;
    LatestRequest inquiry = null!;

    static UserGuildData Own => DataManager.Instance.userData.userGuildData;

    [Window(eMessageBoxType.GuildDetailInfo, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<GuildDetailInfo>("길드 정보", (window, body) =>
    {
        window.inquiry = new LatestRequest(window);
        float top = body.NextY;
        window.header = GuildHeader.Build(body.Object, body.TakeHeight(GuildHeader.Height));
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "길드 홈", "길드원 목록", "길드 마스터 연구", "길드원 연구");
        window.tabs.Init(window, 0);
        Rect page = body.TakeHeight(PageHeight);
        window.yard = GuildYard.Build(body.Object, page.X, page.Y);
        float scale = page.Width / GuildYard.Width, below = GuildYard.Height * scale + 8f;
        window.yard.Object.LocalScale = new Vector3(scale, scale, 1f);
        window.lists[HomeTab] =
            Kit.List(body.Object, page with { Y = page.Y + below, Height = page.Height - below }, new(page.Width, GuildLevelInfoItem.Pitch));
        window.lists[MembersTab] = Kit.List(body.Object, page, new(page.Width, PersonRow.Pitch));
        window.lists[MasterResearchTab] = Kit.List(body.Object, page, new(page.Width, ListRow.Pitch));
        window.lists[UserResearchTab] = Kit.List(body.Object, page, new(page.Width, GuildResearchUserItem.Pitch));
        window.waiting = Kit.List(body.Object, page with { Y = top, Height = page.Bottom - top }, Vector2.One);
    }, WindowSize.Tall);

    /// <summary>The player's own guild is known; any other is asked for.</summary>
    public void Show(int guildNo)
    {
        inquiry.Forget();
        bool isOwn = Own.IsJoinedGuild() && guildNo == Own.guildInfo.guildNo;
        SetGuild(isOwn ? GuildView.FromOwnGuild(Own) : null);
        if (isOwn)
            return;
        waiting.IsLoading = true;
        inquiry.Request<GuildDetailInfoClass>(eServerAPIType.RequestGuildDetailInfo, new RequestGuildDetailInfoClass { guildNo = guildNo }.ToJson(),
            answer => SetGuild(GuildView.FromGuild(answer)), failed: () => waiting.ShowFailure(() => Show(guildNo)));
    }

    public void ShowTab(int tabIndex) => tabs.SetActiveTab(tabIndex, setActive: true, fireChangedTabEvent: true);

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        yard.Object.SetActive(tabIndex == HomeTab && guild is not null);
        for (int i = 0; i < lists.Length; i++)
            lists[i].Object.SetActive(i == tabIndex && guild is not null);
        AddItem(tabIndex);
    }

    /// <param name="shown">Null while it isn't known.</param>
    void SetGuild(GuildView? shown)
    {
        guild = shown;
        Array.Clear(inited);
        waiting.Object.SetActive(shown is null);
        header.Object.SetActive(shown is not null);
        tabs.Object.SetActive(shown is not null);
        header.Show(shown?.Mark ?? 0, shown?.Name ?? "", shown?.Experience ?? 0);
        yard.Show(shown?.Members ?? [], shown?.MasterNo ?? 0, shown?.EliteSquad);
        foreach (ListPanel list in lists)
            list.Clear();
        ShowTab(HomeTab);
    }

    void AddMember(ListPanel list, GuildUserInfo member)
    {
        string presence = member.GetPresenceText(isGuildMaster: member.userNo == guild!.MasterNo);
        list.AddPerson(member).Line = member.userNo == DataManager.GetUserNo() ? presence : $"{presence}  |  {member.GetStageText()}";
    }

    /// <summary>Each tab is filled when it is first looked at.</summary>
    void AddItem(int tab)
    {
        if (guild is null || inited[tab])
            return;
        inited[tab] = true;
        ListPanel list = lists[tab];
        if (tab == HomeTab)
            GuildLevelInfoItem.BuildAll(list, guild.LevelInfo);
        else if (tab == MembersTab)
            foreach (GuildUserInfo member in guild.Members)
                AddMember(list, member);
        else if (tab == MasterResearchTab)
            foreach (UserGuildMasterResearchInfo research in guild.MasterResearch)
                GuildResearchMasterItem.Build(list.Content, list.RowWidth, research, parent: null);
        else
            foreach (UserGuildUserResearchInfo research in guild.UserResearch)
                GuildResearchUserItem.Build(list.Content, list.RowWidth, research, parent: null);
        list.Reposition();
    }
}
