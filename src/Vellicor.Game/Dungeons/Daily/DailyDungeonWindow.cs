namespace Vellicor.Game;

/// <summary>
/// Before a dungeon of the day: potions and the start on one tab, the rewards on the other. After the run it shows when the dungeon opens again.
/// </summary>
public abstract class DailyDungeonWindow : Component, iShow, iTabControl, iProgress
{
    const float LineHeight = 32f, StartHeight = 84f, RewardHeight = 150f;

    readonly SceneObject[] pages = new SceneObject[2];
    TabControl tabs = null!;    // bound by Build
    PotionSlots potions = null!;
    KitButton startButton = null!;
    ProgressBar closedTime = null!;
    Label[] lines = [];

    /// <summary>The start is on its way.</summary>
    public bool IsBusy { get; private set; }

    protected abstract eWorldMapDungeonType DungeonType { get; }

    /// <summary>So many may come to the temporary storage from a good run.</summary>
    protected virtual int ExpectedBoxes => 0;

    static UserData user => DataManager.Instance.userData;

    DailyDungeonAccess Access => DailyDungeonAccess.Get(DungeonType);

    /// <summary>Whether today's run is still to come.</summary>
    protected bool IsOpen => Access.IsOpen(user);

    public void Show()
    {
        SetBusy(false);
        potions.SetEmptyAllPotion();
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
        UpdateInfo();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].SetActive(i == tabIndex);
    }

    /// <param name="lines">Below the potions, for what this dungeon has to say besides.</param>
    protected static SceneObject Build<T>(string title, string rewards, int lines, Action<T, Body>? more = null)
        where T : DailyDungeonWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "전투 준비", "보상 정보");
        Rect page = body.TakeHeight(MathF.Max(PotionSlots.Height + lines * LineHeight + 8f, RewardHeight));
        for (int i = 0; i < window.pages.Length; i++)
            window.pages[i] = Kit.Container(body.Object, "page", page);
        window.potions = PotionSlots.Build(window.pages[0], new Rect(0f, 0f, page.Width, PotionSlots.Height));
        window.lines = [.. Enumerable.Range(0, lines).Select(i =>
            Kit.Label(window.pages[0], new Rect(0f, PotionSlots.Height + 8f + i * LineHeight, page.Width, LineHeight), "", Theme.ValueName))];
        Kit.TranslatedLabel(window.pages[1], new Rect(0f, 0f, page.Width, page.Height), rewards, Theme.Body, TextAlign.Centre, TextFit.Wrap);
        Rect start = body.TakeHeight(StartHeight);
        window.startButton = Kit.MainButton(body.Object, start, "전투 시작", window.OnClick_BattleStart);
        window.startButton.MarkWhile(() => window.Access.HasUsableRun(user));
        window.closedTime = Kit.ProgressBar(body.Object, new Rect(start.X, start.Centre.Y - 18f, start.Width, 36f));
        window.tabs.Init(window, 0);
        more?.Invoke(window, body);
    }, WindowSize.Medium);

    protected void SetConditionLine(int index, string text) => lines[index].Text = text == "" ? "" : $"* {text}";

    /// <summary>Says what the start needs besides an open door, and whether it is there.</summary>
    protected virtual bool ShowConditions() => true;

    /// <summary>The player wants to enter, and may: <see cref="EnterDungeon"/> has to follow, at once or later.</summary>
    protected abstract void PrepareStart();

    /// <summary>Waits for what the start still needs, or gives the window back.</summary>
    protected void SetBusy(bool isRunning)
    {
        IsBusy = potions.IsLocked = startButton.IsLocked = isRunning;
        LoadingManager.Instance.SetShowIndicator(isRunning, this);
    }

    /// <summary>Drinks the potions and goes in. Both are saved together.</summary>
    protected void EnterDungeon(Action start)
    {
        GameManager.Instance.Potions = potions.UsePortion();
        start();
        DataManager.Instance.SaveNow();
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    protected override void OnFixedStep()
    {
        if (Object.IsActive && !IsBusy && World.EveryFrames(60))
            UpdateInfo();
    }

    void UpdateInfo()
    {
        bool isOpen = IsOpen;
        startButton.Object.SetActive(isOpen);
        startButton.IsEnabled = ShowConditions();
        closedTime.Object.SetActive(!isOpen);
        if (isOpen)
            return;
        closedTime.Text = Phrase.NameAndValue(Locale.Text("남은 시간"), Access.RemainTime(user));
        closedTime.Value = 1f - Access.ElapsedRatio(user);
    }

    public void OnClick_BattleStart()
    {
        SoundManager.PlayButtonClick();
        if (user.materialStorageData.Room is var room && room < ExpectedBoxes)
            Question.Ask(Locale.Text("임시 창고에 남은 칸: {0}\r\n칸이 모자라면 보상이 사라집니다.\r\n그래도 시작할까요?", room), Start);
        else
            Start();
    }

    void Start()
    {
        if (IsOpen && ShowConditions())
            PrepareStart();
        else
            UpdateInfo();
    }
}
