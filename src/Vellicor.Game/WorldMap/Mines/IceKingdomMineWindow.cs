using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window of a mine in the ice kingdom or hellfire. One tab shows the miners' work, the other the items that they can find.</summary>
public sealed class IceKingdomMineWindow : Component, iShow<IceKingdomMineInfo>, iWindowListener, iTabControl
{
    const int InfoTab = 0, ItemsTab = 1, TabCount = 2;
    const float TabHeight = 376f, ListRightMargin = 16f;

    /// <summary>The height of the picture with the miners, and of the hint above the list of items.</summary>
    const float MinersHeight = 132f, HintHeight = 52f;

    const float MinerSize = 0.85f;

    /// <summary>The x coordinates of the miners, from the middle of the picture.</summary>
    static readonly float[] minerPositions = [-70f, 70f];

    /// <summary>The parent of each tab's widgets. Only the one of the open tab is active.</summary>
    readonly SceneObject[] tabContents = new SceneObject[TabCount];    // assigned by Build
    TabControl tabs = null!;

    /// <summary>
    /// The part of the first tab that is shown while the mine is open. While the mine is closed, <see cref="closedMineLabel"/> is shown instead.
    /// </summary>
    SceneObject openMineContent = null!;
    Label closedMineLabel = null!;

    SceneObject minerContainer = null!;
    MapFigure[] miners = [];

    /// <summary>The rows with the mine's level, the number of miners, the time for an item, and the number of items.</summary>
    StatRow levelRow = null!, minerCountRow = null!, miningTimeRow = null!, itemCountRow = null!;
    ProgressBar expBar = null!, miningTimeBar = null!;
    ListPanel itemList = null!;
    KitButton collectButton = null!, addMinerButton = null!;
    IceKingdomMineInfo mine = null!;    // set by Show

    [Window(eWindowType.IceKingdomMineWindow)]
    public static SceneObject Build() => Kit.Window<IceKingdomMineWindow>("광산", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "정보", "채광 아이템");
        window.tabs.Init(window, tabControlIndex: 0);
        Rect tabArea = body.ReserveBox(TabHeight);
        for (int i = 0; i < window.tabContents.Length; i++)
            window.tabContents[i] = Kit.Container(body.Object, "page", tabArea);
        window.BuildInfoTab(tabArea.Width);
        window.BuildItemsTab(tabArea.Width);
        body.TitleButton("question", window.OnClick_Help);
        window.addMinerButton = body.Button("추가", window.OnClick_AddMiner);
        window.collectButton = body.MainButton("수거", window.OnClick_Collect);
    }, WindowSize.Tall);

    public void Show(IceKingdomMineInfo mine)
    {
        this.mine = mine;
        Object.SetTitle(mine.GetMineTitle());
        int previousMineNumber = mine.GetNumberInRegion() - 1;
        closedMineLabel.Text = Locale.Text("광산 {0}의 레벨이 {1} 레벨 이상일 때 이용할 수 있습니다.", previousMineNumber, IceKingdomMineInfo.LevelToOpenNextMine);
        collectButton.IsLocked = false;

        Util.DestroyChildren(minerContainer);
        miners = [.. minerPositions.Select(BuildMiner)];
        ListItems();
        ShowMineState();
        tabs.OpenTab(InfoTab);
    }

    /// <summary>Lists the items that the miners can find.</summary>
    void ListItems()
    {
        float rowWidth = tabs.Object.GetRequiredComponent<Panel>().Width - ListRightMargin;
        itemList.Clear();
        foreach (MiningItemInfo item in mine.Items)
            MineFindRow.Build(itemList.Content, rowWidth, item);
        itemList.Reposition();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].SetActive(i == tabIndex);
    }

    /// <summary>Updates the miners and items after the window in which a miner is hired, and after the one that shows the collected items.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ShowMineState();

    protected override void OnFrame()
    {
        const int framesBetweenUpdates = 60;
        if (World.EveryFrames(framesBetweenUpdates))
            ShowMineState();
    }

    void BuildInfoTab(float width)
    {
        const float gapBelowMiners = 8f, feetAboveLowerEdge = 24f;
        SceneObject infoTab = tabContents[InfoTab];
        openMineContent = new SceneObject("open", infoTab);
        Kit.NineSlice(openMineContent, new Rect(0f, 0f, width, MinersHeight - gapBelowMiners), "well");
        minerContainer = Kit.Container(openMineContent, "miners", new Rect(width / 2f, MinersHeight - feetAboveLowerEdge, 0f, 0f));

        levelRow = AddStatRow(index: 0, "레벨", width);
        minerCountRow = AddStatRow(index: 1, "광부", width);
        miningTimeRow = AddStatRow(index: 2, "채광 속도", width);
        itemCountRow = AddStatRow(index: 3, "최대 보관량", width);
        expBar = AddProgressBar(levelRow, width);
        miningTimeBar = AddProgressBar(miningTimeRow, width);

        closedMineLabel = Kit.Label(infoTab, new Rect(0f, 0f, width, TabHeight), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
    }

    /// <param name="index">The position of the row below the miners, from 0 at the top.</param>
    StatRow AddStatRow(int index, string koreanName, float width)
    {
        const float rowPitch = StatRow.Height + 12f;
        var area = new Rect(0f, MinersHeight + index * rowPitch, width, StatRow.Height);
        return Kit.Stat(openMineContent, area, koreanName, "");
    }

    /// <summary>Adds a progress bar at the lower edge of a row.</summary>
    static ProgressBar AddProgressBar(StatRow row, float rowWidth)
    {
        const float height = 6f, marginBelow = 3f, marginBeside = 16f;
        return Kit.ProgressBar(row.Object, new Rect(marginBeside, StatRow.Height - marginBelow - height, rowWidth - 2f * marginBeside, height));
    }

    void BuildItemsTab(float width)
    {
        const float listY = HintHeight + 4f;
        SceneObject itemsTab = tabContents[ItemsTab];
        Kit.TranslatedLabel(itemsTab, new Rect(0f, 0f, width, HintHeight), "채광 시마다 다음 아이템 중 한 개를 획득합니다.", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        itemList = Kit.List(itemsTab, new Rect(0f, listY, width, TabHeight - listY), new Vector2(width - ListRightMargin, ListRow.Pitch));
    }

    /// <param name="x">The position from the middle of the picture. Miners on the right look to the left.</param>
    MapFigure BuildMiner(float x) =>
        IceKingdomMine.BuildMiner(minerContainer, new Vector2(x, 0f), mine.mineLevel, MinerSize, looksLeft: x > 0f, onClicked: () => { });

    void ShowMineState()
    {
        openMineContent.SetActive(mine.IsOpenMine());
        closedMineLabel.Object.SetActive(!mine.IsOpenMine());
        IceKingdomMine.ShowMiners(miners, mine);
        ShowLevel();
        ShowMiningProgress();

        int itemCount = mine.GetCollectableItemCount();
        itemCountRow.Value.Text = $"{itemCount}/{mine.GetMaxItemCount()}";
        collectButton.IsEnabled = itemCount > 0;
        addMinerButton.IsEnabled = mine.CanAddMiner();
    }

    void ShowLevel()
    {
        bool hasMaxLevel = mine.GetLevel() >= Util.MaxMineLevel;
        string experience = $"{mine.GetCurrentExp()}/{mine.GetExpForNextLevel()}";
        string levelNote = hasMaxLevel ? Locale.Text("최대") : experience;
        levelRow.Value.Text = Phrase.WithNote(mine.GetLevel().ToString(), levelNote);
        expBar.Value = hasMaxLevel ? 1f : mine.GetProgress();
    }

    void ShowMiningProgress()
    {
        minerCountRow.Value.Text = Locale.Text("{0}명", $"{mine.GetAllocatedMinerCount()}/{miners.Length}");
        string minutes = $"{mine.GetMinutesOnNextItems()}/{Locale.Text("{0}분", mine.GetMinutesPerItem())}";
        miningTimeRow.Value.Text = Phrase.WithNote(minutes, Phrase.Percent(mine.GetPercentageOfNextItems()));
        miningTimeBar.Value = mine.GetPercentageOfNextItems() / 100f;
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        string[] lines =
        [
            "광산에 배치된 광부의 수에 따라 채광량이 증가합니다.",
            "수거한 아이템마다 광산의 경험치가 증가합니다.",
            "오프라인일 때도 최대 보관량만큼 채광할 수 있습니다.",
        ];
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, string.Join("\r\n", lines.Select(line => $"- {Locale.Text(line)}")));
    }

    void OnClick_AddMiner()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.AddIceKingdomMiner, mine);
    }

    void OnClick_Collect()
    {
        SoundManager.PlayButtonClick();
        StartRoutine(ConnectionCheck.coRunWhenConnected(collectButton, CollectItems));
    }

    void CollectItems()
    {
        List<AssetInfoClass> items = IceKingdomMineData.Collect([mine]);
        if (items.Count > 0)
            WindowManager.Instance.Show(this, eWindowType.GetIceKingdomMine, items);
        ShowMineState();
    }
}
