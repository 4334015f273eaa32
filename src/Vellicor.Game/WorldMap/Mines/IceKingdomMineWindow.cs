using System.Numerics;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>One of the six mines: what its miners do, and what they can find.</summary>
public sealed class IceKingdomMineWindow : Component, iShow<IceKingdomMineInfo>, iMessageBox, iTabControl
{
    const float ListHeight = 376f, RowGap = 16f, MinersHeight = 132f;

    readonly SceneObject[] tabMenu = new SceneObject[2];    // bound by Build
    MapFigure[] miners = [];
    StatRow level = null!, miner = null!, speed = null!, store = null!;
    ProgressBar expProgress = null!, speedProgress = null!;
    Label closeInfo = null!;
    SceneObject open = null!, rock = null!;
    TabControl tabs = null!;
    ListPanel list = null!;
    KitButton getButton = null!, addButton = null!;
    IceKingdomMineInfo mine = null!;    // bound by Show

    [Window(Kind.IceKingdomMineWindow)]
    public static SceneObject Build() => Kit.Window<IceKingdomMineWindow>("광산", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "정보", "채광 아이템");
        window.tabs.Init(window, 0);
        Rect box = body.TakeHeight(ListHeight);
        for (int i = 0; i < window.tabMenu.Length; i++)
            window.tabMenu[i] = Kit.Container(body.Object, "page", box);
        window.BuildInfo(box.Width);
        Kit.TranslatedLabel(window.tabMenu[1], new Rect(0f, 0f, box.Width, 52f), "채광 시 마다 다음 아이템 중 한 개를 획득합니다.", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        window.list = Kit.List(window.tabMenu[1], new Rect(0f, 56f, box.Width, ListHeight - 56f), new Vector2(box.Width - RowGap, ListRow.Pitch));
        body.TitleButton("question", window.OnClick_Help);
        body.Button("추가", window.OnClick_AddMiner, button => window.addButton = button);
        body.MainButton("수거", window.OnClick_GetMine, button => window.getButton = button);
    }, WindowSize.Tall);

    public void Show(IceKingdomMineInfo mine)
    {
        this.mine = mine;
        Object.SetTitle(mine.GetMineTitle());
        closeInfo.Text = Locale.Text("광산 {0}의 레벨이 {1} 레벨 이상일때 이용할 수 있습니다.", mine.GetCurrentMineLevel() - 1, IceKingdomMineInfo.ParentLevelToOpen);
        getButton.IsLocked = false;
        Util.DestroyChild(rock);
        miners = [.. new[] { -70f, 70f }.Select(x => IceKingdomMine.BuildMiner(rock, new Vector2(x, 0f), mine.mineLevel, size: 0.85f, looksLeft: x > 0f, () => { }))];
        list.Clear();
        foreach (MiningItemInfo item in mine.GetItemList())
            IceKindomMiningItem.Build(list.Content, tabs.Object.GetRequiredComponent<Panel>().Width - RowGap, item);
        list.Reposition();
        UpdateInfo();
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabMenu.Length; i++)
            tabMenu[i].SetActive(i == tabIndex);
    }

    /// <summary>A miner was added, or the items were shown.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    protected override void OnFrame()
    {
        if (World.EveryFrames(60))
            UpdateInfo();
    }

    void BuildInfo(float width)
    {
        const float pitch = StatRow.Height + 12f;
        open = new SceneObject("open", tabMenu[0]);
        Kit.NineSlice(open, new Rect(0f, 0f, width, MinersHeight - 8f), "well");
        rock = Kit.Container(open, "miners", new Rect(width / 2f, MinersHeight - 24f, 0f, 0f));
        (level, miner, speed, store) = (AddRow(0, "레벨"), AddRow(1, "광부"), AddRow(2, "채광 속도"), AddRow(3, "최대 보관량"));
        (expProgress, speedProgress) = (AddProgress(level), AddProgress(speed));
        closeInfo = Kit.Label(tabMenu[0], new Rect(0f, 0f, width, ListHeight), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);

        StatRow AddRow(int place, string name) => Kit.Stat(open, new Rect(0f, MinersHeight + place * pitch, width, StatRow.Height), name, "");
        ProgressBar AddProgress(StatRow row) => Kit.ProgressBar(row.Object, new Rect(16f, StatRow.Height - 9f, width - 32f, 6f));
    }

    void UpdateInfo()
    {
        open.SetActive(mine.IsOpenMine());
        closeInfo.Object.SetActive(!mine.IsOpenMine());
        IceKingdomMine.ShowMiners(miners, mine);
        bool isHighest = mine.GetLevel() >= Util.MaxMineLevel;
        int items = mine.CanGetMiningItemCount();
        level.Value.Text = Phrase.WithNote(mine.GetLevel().ToString(), isHighest ? Locale.Text("최대") : $"{mine.GetCurrentExp()}/{mine.GetNextLevelUpExp()}");
        expProgress.Value = isHighest ? 1f : mine.GetProgress();
        miner.Value.Text = Locale.Text("{0}명", $"{mine.GetAllocatedMinerCount()}/{miners.Length}");
        speed.Value.Text = Phrase.WithNote($"{mine.GetCurrentMiningMin()}/{Locale.Text("{0}분", mine.GetMiningMin())}", Phrase.Percent(mine.GetCurrentMiningPercentage()));
        speedProgress.Value = mine.GetCurrentMiningPercentage() / 100f;
        store.Value.Text = $"{items}/{mine.GetCurrentMaximumStoreCount()}";
        getButton.IsEnabled = items > 0;
        addButton.IsEnabled = mine.CanAddMiner();
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, Kind.SimpleOK, string.Join("\r\n", from line in (string[])
            [
                "광산에 배치된 광부의 수에 따라 채광량이 증가합니다.",
                "채광된 아이템을 수거할때마다 광산의 경험치가 증가합니다.",
                "오프라인일때도 최대 보관량만큼 채광할 수 있습니다.",
            ] select $"- {Locale.Text(line)}"));
    }

    void OnClick_AddMiner()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.AddIceKingdomMiner, mine);
    }

    void OnClick_GetMine()
    {
        SoundManager.PlayButtonClick();
        StartRoutine(ConnectionCheck.coRunWhenConnected(getButton, GetMine));
    }

    void GetMine()
    {
        if (IceKingdomMineData.Collect([mine]) is { Count: > 0 } found)
            MessageBoxManager.Instance.Show(this, Kind.GetIceKingdomMine, found);
        UpdateInfo();
    }
}
