namespace Vellicor.Game;

/// <summary>The guild's research: what its master pays with guild points, and what the members do with their time.</summary>
public sealed class GuildMenuResearch : Component, iGuildMenu
{
    /// <summary>The two lists.</summary>
    public const int MasterTab = 0, MemberTab = 1;

    const int Interval = 60;

    readonly List<GuildResearchMasterItem> masterList = [];
    readonly List<GuildResearchUserItem> userList = [];
    readonly KitButton[] tabs = new KitButton[2];
    readonly ListPanel[] lists = new ListPanel[2];
    Label guildPointAmount = null!;    // bound by Build
    int currentTabIndex = -1;
    List<UserGuildMasterResearchInfo>? shown;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The list that was open last; −1 before the first choice.</summary>
    public static int RememberedTab
    {
        get => World.Current.Settings.GetInt(TabKey, -1);
        set => World.Current.Settings.SetInt(TabKey, value);
    }

    static string TabKey => DataManager.GetMainServer() + "GuildMenuResearchTab";

    /// <summary>A request is under way. Until its answer no other is sent.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            UpdateItem();
        }
    }

    [GuildMenu(eGuildMenu.Research)]
    static SceneObject Build()
    {
        const float height = 56f, gap = 8f, tabWidth = 202f, pointWidth = 152f;
        Rect page = WorldMapGuild.Page;
        var root = new SceneObject(nameof(GuildMenuResearch));
        GuildMenuResearch menu = root.AddComponent<GuildMenuResearch>();
        menu.tabs[MasterTab] = Kit.Button(root, new Rect(page.X, page.Y, tabWidth, height), "길드 마스터 연구", () => menu.OnClick_Tab(MasterTab));
        menu.tabs[MemberTab] = Kit.Button(root, new Rect(page.X + tabWidth + gap, page.Y, tabWidth, height), "길드원 연구", () => menu.OnClick_Tab(MemberTab));
        menu.tabs[MemberTab].MarkWhile(() => menu.currentTabIndex != MemberTab && Guild.CanStartResearch);
        Kit.EqualizeSizes(menu.tabs.Select(tab => tab.Caption!));
        menu.BuildPoints(new Rect(page.X + 2f * (tabWidth + gap), page.Y, pointWidth, height));
        Kit.SquareButton(root, new Rect(page.Right - 2f * height - gap, page.Y, height, height), "book", menu.OnClick_GuildPointLog, "button secondary");
        Kit.SquareButton(root, new Rect(page.Right - height, page.Y, height, height), "ranking", menu.OnClick_GuildResearchRanking, "button secondary");
        var list = new Rect(page.X, page.Y + height + gap, page.Width, page.Height - height - gap);
        menu.lists[MasterTab] = Kit.List(root, list, new(page.Width, ListRow.Pitch), hasWell: false);
        menu.lists[MemberTab] = Kit.List(root, list, new(page.Width, GuildResearchUserItem.Pitch), hasWell: false);
        return root;
    }

    public void Show()
    {
        if (shown != Guild.masterResearchList)
            AddItem();
        ShowTab(RememberedTab >= 0 ? RememberedTab : Guild.IsImMaster() ? MasterTab : MemberTab);
        UpdateItem();
    }

    /// <summary>A research may open others, and a bonus may change with it.</summary>
    public void UpdateItem()
    {
        guildPointAmount.Text = Guild.guildInfo.guildPoint.ToNumberFormat();
        foreach (GuildResearchMasterItem row in masterList)
            row.UpdateLevel();
        foreach (GuildResearchUserItem row in userList)
            row.UpdateLevel();
    }

    protected override void OnFrame()
    {
        if (!World.EveryFrames(Interval))
            return;
        if (Guild.userResearchList.Exists(research => research.IsFinished()))
            Guild.ClearFinishedResearch();
        UpdateItem();
    }

    void BuildPoints(Rect box)
    {
        KitButton points = KitButton.Build(Object, box, "well", clicked: null);
        Kit.Icon(points.Content, new Rect(10f, 10f, 36f, 36f), "guild");
        guildPointAmount = Kit.Label(points.Content, new Rect(52f, 0f, box.Width - 64f, box.Height), "", Theme.Amount, TextAlign.Right);
        points.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            string info = Locale.Text("길드 마스터가 길드 마스터\r\n전용 연구에 사용하며,\r\n길드전 보상등으로\r\n획득할 수 있습니다.");
            ToolTip.Instance.Show(points.Object, $"{Locale.Text("길드 포인트")}\r\n[sub]{info}[/sub]");
        };
    }

    /// <summary>The rows stay as long as the guild does.</summary>
    void AddItem()
    {
        shown = Guild.masterResearchList;
        masterList.Clear();
        userList.Clear();
        foreach (ListPanel list in lists)
            list.Clear();
        foreach (UserGuildMasterResearchInfo research in Guild.masterResearchList)
            masterList.Add(GuildResearchMasterItem.Build(lists[MasterTab].Content, WorldMapGuild.Page.Width, research, this));
        foreach (UserGuildUserResearchInfo research in Guild.userResearchList)
            userList.Add(GuildResearchUserItem.Build(lists[MemberTab].Content, WorldMapGuild.Page.Width, research, this));
        userList.FirstOrDefault()?.MarkWhile(() => Guild.CanStartResearch);    // the others have to be opened first
        Kit.TranslatedLabel(lists[MemberTab].Content, new Rect(12f, 0f, WorldMapGuild.Page.Width - 24f, 48f),
            "* 던전 연구는 월드맵 지하 던전과 개인 레이드 던전에는 적용되지 않습니다.", Theme.Hint, fit: TextFit.Wrap);
        foreach (ListPanel list in lists)
            list.Reposition();
    }

    void ShowTab(int tabIndex)
    {
        if (tabIndex == currentTabIndex)
            return;
        currentTabIndex = RememberedTab = tabIndex;
        for (int i = 0; i < lists.Length; i++)
        {
            tabs[i].IsChosen = i == tabIndex;
            lists[i].Object.SetActive(i == tabIndex);
            lists[i].Scroll.ResetView();
        }
    }

    void OnClick_Tab(int tabIndex)
    {
        SoundManager.PlayButtonClick();
        ShowTab(tabIndex);
    }

    /// <summary>Whatever earns experience earns as many points.</summary>
    void OnClick_GuildPointLog()
    {
        Open(eMessageBoxType.Guildlnfo);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()?.GetComponent<Guildlnfo>()?.ShowTab(Guildlnfo.LogTab);
    }

    void OnClick_GuildResearchRanking() => Open(eMessageBoxType.GuildResearchRanking);

    static void Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, window);
    }
}
