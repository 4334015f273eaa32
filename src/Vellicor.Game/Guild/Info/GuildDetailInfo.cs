using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that describes any guild: its yard and the rewards of its level, its members, and its research.</summary>
public sealed class GuildDetailInfo : Component, iShow<int>, iTabControl
{
    const int HomeTab = 0, MembersTab = 1, MasterResearchTab = 2, MemberResearchTab = 3, TabCount = 4;
    const float TabHeight = 660f;

    readonly ListPanel[] lists = new ListPanel[TabCount];    // assigned by Build

    /// <summary>Whether the list of each tab is filled. That happens when the tab is opened for the first time.</summary>
    readonly bool[] isTabFilled = new bool[TabCount];

    GuildHeader header = null!;
    GuildYard yard = null!;
    TabControl tabs = null!;

    /// <summary>Covers the whole window until the server has described the guild.</summary>
    ListPanel loadingPanel = null!;

    /// <summary>The guild that is shown; null until the server has described it.</summary>
    GuildView? guild;

    LatestRequest guildRequest = null!;

    static UserGuildData OwnGuild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.GuildDetailInfo, HidesAssets = true)]
    static SceneObject Build() => Kit.Window<GuildDetailInfo>("길드 정보", (window, body) =>
    {
        window.guildRequest = new LatestRequest(window);
        float top = body.NextY;
        window.header = GuildHeader.Build(body.Object, body.ReserveBox(GuildHeader.Height));
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "길드 홈", "길드원 목록", "길드 마스터 연구", "길드원 연구");
        window.tabs.Init(window, tabControlIndex: 0);

        Rect area = body.ReserveBox(TabHeight);
        window.BuildHome(body.Object, area);
        window.lists[MembersTab] = Kit.List(body.Object, area, new(area.Width, PersonRow.Pitch));
        window.lists[MasterResearchTab] = Kit.List(body.Object, area, new(area.Width, ListRow.Pitch));
        window.lists[MemberResearchTab] = Kit.List(body.Object, area, new(area.Width, MemberResearchRow.Pitch));

        Rect wholeWindow = area with { Y = top, Height = area.Bottom - top };
        window.loadingPanel = Kit.List(body.Object, wholeWindow, Vector2.One);
    }, WindowSize.Tall);

    /// <summary>Builds the picture of the guild's yard with its members, and below it the list of rewards for the guild's levels.</summary>
    void BuildHome(SceneObject parent, Rect area)
    {
        const float gap = 8f;

        yard = GuildYard.Build(parent, area.X, area.Y);
        float yardScale = area.Width / GuildYard.Width;
        yard.Object.LocalScale = new Vector3(yardScale, yardScale, 1f);

        float listOffset = GuildYard.Height * yardScale + gap;
        Rect listBox = area with { Y = area.Y + listOffset, Height = area.Height - listOffset };
        lists[HomeTab] = Kit.List(parent, listBox, new(area.Width, GuildLevelRow.Pitch));
    }

    /// <summary>Shows the player's own guild at once, and any other guild as soon as the server has described it.</summary>
    public void Show(int guildNo)
    {
        guildRequest.Forget();
        bool isOwnGuild = OwnGuild.IsJoinedGuild() && guildNo == OwnGuild.guildInfo.guildNo;
        if (isOwnGuild)
        {
            SetGuild(GuildView.FromOwnGuild(OwnGuild));
            return;
        }

        SetGuild(newGuild: null);
        loadingPanel.IsLoading = true;
        guildRequest.Request<GuildDetailInfoClass>(
            eServerAPIType.RequestGuildDetailInfo,
            new RequestGuildDetailInfoClass { guildNo = guildNo }.ToJson(),
            onAnswered: answer => SetGuild(GuildView.FromOtherGuild(answer)),
            onFailed: () => loadingPanel.ShowFailure(() => Show(guildNo)));
    }

    public void ShowTab(int tabIndex) => tabs.OpenTab(tabIndex);

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        bool isLoaded = guild is not null;
        yard.Object.SetActive(tabIndex == HomeTab && isLoaded);
        for (int i = 0; i < lists.Length; i++)
            lists[i].Object.SetActive(i == tabIndex && isLoaded);
        FillTab(tabIndex);
    }

    /// <param name="newGuild">The guild to show, or null to empty the window while the server is asked.</param>
    void SetGuild(GuildView? newGuild)
    {
        guild = newGuild;
        Array.Clear(isTabFilled);

        bool isLoaded = newGuild is not null;
        loadingPanel.Object.SetActive(!isLoaded);
        header.Object.SetActive(isLoaded);
        tabs.Object.SetActive(isLoaded);

        header.Show(newGuild?.Emblem ?? 0, newGuild?.Name ?? "", newGuild?.Experience ?? 0);
        yard.Show(newGuild?.Members ?? [], newGuild?.MasterNo ?? 0, newGuild?.EliteSquad);
        foreach (ListPanel list in lists)
            list.Clear();
        ShowTab(HomeTab);
    }

    /// <summary>Fills the list of a tab that is opened for the first time.</summary>
    void FillTab(int tab)
    {
        bool isFilled = isTabFilled[tab];
        if (guild is null || isFilled)
            return;

        isTabFilled[tab] = true;
        AddRows(lists[tab], tab, guild);
        lists[tab].Reposition();
    }

    void AddRows(ListPanel list, int tab, GuildView guild)
    {
        switch (tab)
        {
            case HomeTab:
                GuildLevelRow.BuildAll(list, guild.LevelInfo);
                break;
            case MembersTab:
                foreach (GuildUserInfo member in guild.Members)
                    AddMember(list, member);
                break;
            case MasterResearchTab:
                foreach (MasterResearchInfo research in guild.MasterResearch)
                    MasterResearchRow.Build(list.Content, list.RowWidth, research, tab: null);
                break;
            case MemberResearchTab:
                foreach (MemberResearchInfo research in guild.MemberResearch)
                    MemberResearchRow.Build(list.Content, list.RowWidth, research, tab: null);
                break;
        }
    }

    void AddMember(ListPanel list, GuildUserInfo member)
    {
        bool isPlayer = member.userNo == DataManager.GetUserNo();
        string presence = member.GetPresenceText(isGuildMaster: member.userNo == guild!.MasterNo);
        list.AddPerson(member).Line = isPlayer ? presence : $"{presence}\n{member.GetStageText()}";
    }
}
