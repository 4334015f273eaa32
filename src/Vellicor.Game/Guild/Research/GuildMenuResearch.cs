namespace Vellicor.Game;

/// <summary>
/// The research tab of the guild's home. It has two lists: the research that the master raises with guild points, and the research on which the members
/// spend their time.
/// </summary>
public sealed class GuildMenuResearch : Component, iGuildMenu
{
    public const int MasterTab = 0, MemberTab = 1;

    const int TabCount = 2;

    /// <summary>Frames between two updates of the rows.</summary>
    const int UpdateInterval = 60;

    const float HeadHeight = 56f, Gap = 8f;

    readonly List<MasterResearchRow> masterRows = [];
    readonly List<MemberResearchRow> memberRows = [];
    readonly KitButton[] tabButtons = new KitButton[TabCount];
    readonly ListPanel[] lists = new ListPanel[TabCount];
    Label guildPointLabel = null!;    // assigned by Build
    int currentTabIndex = -1;

    /// <summary>The research for which the rows were built. When the player enters another guild, there is a new list, and the rows are built again.</summary>
    List<MasterResearchInfo>? shownResearch;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>
    /// Which list the player has opened last: <see cref="MasterTab"/> or <see cref="MemberTab"/>. It is −1 until the research tab is opened for the first time.
    /// </summary>
    public static int RememberedTab
    {
        get => World.Current.Settings.GetInt(TabKey, -1);
        set => World.Current.Settings.SetInt(TabKey, value);
    }

    static string TabKey => DataManager.GetMainServer() + "GuildMenuResearchTab";

    /// <summary>Whether the buttons of all rows are locked, because a request about a research is running.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            UpdateRows();
        }
    }

    [GuildMenu(eGuildMenu.Research)]
    static SceneObject Build()
    {
        Rect area = WorldMapGuild.TabArea;
        var root = new SceneObject(nameof(GuildMenuResearch));
        GuildMenuResearch menu = root.AddComponent<GuildMenuResearch>();
        menu.BuildHead(area with { Height = HeadHeight });

        float listOffset = HeadHeight + Gap;
        Rect listBox = area with { Y = area.Y + listOffset, Height = area.Height - listOffset };
        menu.lists[MasterTab] = Kit.List(root, listBox, new(area.Width, ListRow.Pitch), hasBackground: false);
        menu.lists[MemberTab] = Kit.List(root, listBox, new(area.Width, MemberResearchRow.Pitch), hasBackground: false);
        return root;
    }

    /// <summary>
    /// Builds the row above the lists: two buttons that choose a list, the field with the guild's points, and the buttons for the log and the ranking.
    /// </summary>
    void BuildHead(Rect row)
    {
        const float tabWidth = 202f, pointsWidth = 152f;

        Rect masterBox = row with { Width = tabWidth };
        Rect memberBox = masterBox with { X = masterBox.Right + Gap };
        tabButtons[MasterTab] = Kit.Button(Object, masterBox, "길드 마스터 연구", () => OnClick_Tab(MasterTab));
        tabButtons[MemberTab] = Kit.Button(Object, memberBox, "길드원 연구", () => OnClick_Tab(MemberTab));
        tabButtons[MemberTab].MarkWhile(() => currentTabIndex != MemberTab && Guild.CanStartResearch);
        // As long as the player can start a research, which is quickly done, no mark leads away from it.
        tabButtons[MasterTab].MarkWhile(() => currentTabIndex != MasterTab && !Guild.CanStartResearch && Guild.ResearchToRaise is not null);
        Kit.EqualizeSizes(tabButtons.Select(tab => tab.Caption!));

        BuildPoints(row with { X = memberBox.Right + Gap, Width = pointsWidth });

        Rect rankingBox = row with { X = row.Right - row.Height, Width = row.Height };
        Rect logBox = rankingBox with { X = rankingBox.X - row.Height - Gap };
        Kit.SquareButton(Object, logBox, "book", OnClick_GuildPointLog, "button secondary");
        Kit.SquareButton(Object, rankingBox, "ranking", OnClick_GuildResearchRanking, "button secondary");
    }

    /// <summary>Builds the field with the guild's points. A touch explains what they are for.</summary>
    void BuildPoints(Rect box)
    {
        KitButton pointsButton = KitButton.Build(Object, box, "well", onClicked: null);
        const float margin = 10f, iconSize = 36f, amountX = margin + iconSize + 6f, amountRightMargin = 12f;
        Kit.Icon(pointsButton.Face, new Rect(margin, margin, iconSize, iconSize), "guild");
        var amountBox = new Rect(amountX, 0f, box.Width - amountX - amountRightMargin, box.Height);
        guildPointLabel = Kit.Label(pointsButton.Face, amountBox, "", Theme.Amount, TextAlign.Right);
        pointsButton.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            string explanation = Locale.Text("길드 마스터가 길드 마스터\r\n전용 연구에 사용하며,\r\n길드전 보상 등으로\r\n획득할 수 있습니다.");
            ToolTip.Instance.Show(pointsButton.Object, $"{Locale.Text("길드 포인트")}\r\n[sub]{explanation}[/sub]");
        };
    }

    /// <summary>
    /// Opens the list that was open last. The first time, this is the master's research for the master, and the members' research for all others.
    /// </summary>
    public void Show()
    {
        bool areRowsOutdated = shownResearch != Guild.masterResearchList;
        if (areRowsOutdated)
            BuildRows();

        bool isTabRemembered = RememberedTab >= 0;
        int firstTab = Guild.IsPlayerMaster() ? MasterTab : MemberTab;
        ShowTab(isTabRemembered ? RememberedTab : firstTab);
        UpdateRows();
    }

    /// <summary>
    /// Updates the guild's points and all rows. The other rows may change, too, because some research can only start when another one has reached a certain
    /// level.
    /// </summary>
    void UpdateRows()
    {
        guildPointLabel.Text = Guild.guildInfo.guildPoint.ToNumberFormat();
        foreach (MasterResearchRow row in masterRows)
            row.UpdateRow();
        foreach (MemberResearchRow row in memberRows)
            row.UpdateRow();
    }

    protected override void OnFrame()
    {
        if (!World.EveryFrames(UpdateInterval))
            return;
        if (Guild.memberResearchList.Exists(research => research.IsFinished()))
            Guild.ClearFinishedResearch();
        UpdateRows();
    }

    void BuildRows()
    {
        shownResearch = Guild.masterResearchList;
        masterRows.Clear();
        memberRows.Clear();
        foreach (ListPanel list in lists)
            list.Clear();

        BuildMasterRows(lists[MasterTab].Content);
        BuildMemberRows(lists[MemberTab].Content);
        foreach (ListPanel list in lists)
            list.Reposition();
    }

    void BuildMasterRows(SceneObject list)
    {
        foreach (MasterResearchInfo research in Guild.masterResearchList)
            masterRows.Add(MasterResearchRow.Build(list, WorldMapGuild.TabArea.Width, research, tab: this));
    }

    /// <summary>Builds the rows for the research of the members, and a note above them.</summary>
    void BuildMemberRows(SceneObject list)
    {
        float rowWidth = WorldMapGuild.TabArea.Width;
        foreach (MemberResearchInfo research in Guild.memberResearchList)
            memberRows.Add(MemberResearchRow.Build(list, rowWidth, research, tab: this));

        // A red dot reminds the player to start a research. It is on the first one, because the others may still be locked.
        memberRows.FirstOrDefault()?.MarkWhile(() => Guild.CanStartResearch);

        const float noteMargin = 12f, noteHeight = 48f;
        var noteBox = new Rect(noteMargin, 0f, rowWidth - 2f * noteMargin, noteHeight);
        Kit.TranslatedLabel(list, noteBox, "* 던전 연구는 월드맵 지하 던전과 개인 레이드 던전에는 적용되지 않습니다.", Theme.Hint, fit: TextFit.Wrap);
    }

    void ShowTab(int tabIndex)
    {
        if (tabIndex == currentTabIndex)
            return;
        currentTabIndex = tabIndex;
        RememberedTab = tabIndex;
        for (int i = 0; i < lists.Length; i++)
        {
            tabButtons[i].IsChosen = i == tabIndex;
            lists[i].Object.SetActive(i == tabIndex);
            lists[i].Scroll.ResetView();
        }
        if (tabIndex == MasterTab)
            ScrollToMarkedResearch();
    }

    void ScrollToMarkedResearch()
    {
        int markedIndex = Guild.masterResearchList.FindIndex(research => research == Guild.ResearchToRaise);
        if (markedIndex >= 0)
            lists[MasterTab].ScrollTo(masterRows[markedIndex].Object);
    }

    void OnClick_Tab(int tabIndex)
    {
        SoundManager.PlayButtonClick();
        ShowTab(tabIndex);
    }

    /// <summary>Opens the log of the guild's experience. It also tells where guild points come from, because both are gained together.</summary>
    void OnClick_GuildPointLog()
    {
        Open(eWindowType.GuildNews);
        WindowManager.Instance.GetTopWindow()?.GetComponent<GuildNews>()?.ShowTab(GuildNews.LogTab);
    }

    void OnClick_GuildResearchRanking() => Open(eWindowType.GuildResearchRanking);

    static void Open(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(null, window);
    }
}
