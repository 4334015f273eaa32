namespace Vellicor.Game;

/// <summary>
/// The window in which the player prepares a run through a daily dungeon. One tab has the potions and the start button, the other describes the
/// rewards. After the run, a progress bar in place of the button shows when the dungeon opens again.
/// </summary>
public abstract class DailyDungeonWindow : Component, iShow, iTabControl, iProgress
{
    const int FramesBetweenUpdates = 60;

    const float ConditionHeight = 32f, ConditionsTop = PotionSlots.Height + 8f;
    const float MinTabHeight = 150f, StartHeight = 84f, ClosedTimeHeight = 36f;

    readonly SceneObject[] tabContents = new SceneObject[2];

    // Build sets these fields.
    TabControl tabs = null!;
    PotionSlots potionSlots = null!;
    PriceButton startButton = null!;
    ProgressBar timeUntilOpenBar = null!;
    Label[] conditionLabels = [];

    /// <summary>Whether the player has pressed Start and the run hasn't begun yet.</summary>
    public bool IsBusy { get; private set; }

    protected abstract eWorldMapDungeonType DungeonType { get; }

    /// <summary>The number of boxes that a good run brings. The player is warned when the temporary storage has room for fewer.</summary>
    protected virtual int ExpectedBoxes => 0;

    static UserData user => DataManager.Instance.userData;

    DailyDungeonAccess Access => DailyDungeonAccess.Get(DungeonType);

    /// <summary>Whether the player hasn't used up today's run.</summary>
    protected bool IsOpen => Access.IsOpen(user);

    public void Show()
    {
        SetBusy(false);
        potionSlots.EmptyAllSlots();
        tabs.OpenTab(0);
        UpdateStartButtonAndWaitingTime();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].SetActive(i == tabIndex);
    }

    /// <param name="rewardText">The text of the second tab.</param>
    /// <param name="conditionCount">The number of lines below the potions that <see cref="ShowConditions"/> fills.</param>
    /// <param name="addParts">Adds what only this dungeon's window has.</param>
    protected static SceneObject Build<T>(string title, string rewardText, int conditionCount, Action<T, Body>? addParts = null)
        where T : DailyDungeonWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "전투 준비", "보상 정보");

        Rect tabBox = body.ReserveBox(MathF.Max(ConditionsTop + conditionCount * ConditionHeight, MinTabHeight));
        for (int i = 0; i < window.tabContents.Length; i++)
            window.tabContents[i] = Kit.Container(body.Object, "page", tabBox);
        window.BuildPreparation(window.tabContents[0], tabBox.Width, conditionCount);
        var rewardBox = new Rect(0f, 0f, tabBox.Width, tabBox.Height);
        Kit.TranslatedLabel(window.tabContents[1], rewardBox, rewardText, Theme.Body, TextAlign.Centre, TextFit.Wrap);

        Rect startBox = body.ReserveBox(StartHeight);
        window.startButton = Kit.PriceButton(body.Object, startBox, "전투 시작", eAssetType.Cash, price: 0, window.OnClick_BattleStart);
        window.startButton.SetPrice(Locale.Text("하루 1회"));
        window.startButton.KitButton.MarkWhile(() => window.Access.HasUsableRun(user));
        var timeUntilOpenBox = new Rect(startBox.X, startBox.Centre.Y - ClosedTimeHeight / 2f, startBox.Width, ClosedTimeHeight);
        window.timeUntilOpenBar = Kit.ProgressBar(body.Object, timeUntilOpenBox);

        window.tabs.Init(window, 0);
        addParts?.Invoke(window, body);
    }, WindowSize.Medium);

    void BuildPreparation(SceneObject tab, float width, int conditionCount)
    {
        potionSlots = PotionSlots.Build(tab, new Rect(0f, 0f, width, PotionSlots.Height));
        conditionLabels = new Label[conditionCount];
        for (int i = 0; i < conditionCount; i++)
        {
            var box = new Rect(0f, ConditionsTop + i * ConditionHeight, width, ConditionHeight);
            conditionLabels[i] = Kit.Label(tab, box, "", Theme.ValueName);
        }
    }

    protected void SetConditionLine(int index, string text) => conditionLabels[index].Text = text == "" ? "" : $"* {text}";

    /// <summary>Whether the player fulfils the conditions that this dungeon has besides the daily run.</summary>
    protected virtual bool FulfilsConditions => true;

    /// <summary>Updates the lines below the potions, which name the conditions of this dungeon.</summary>
    protected virtual void ShowConditions() { }

    /// <summary>
    /// Called when the player has pressed Start and fulfils all conditions. Does what the dungeon needs before the run, such as a request for an
    /// opponent, and then calls <see cref="EnterDungeon"/>.
    /// </summary>
    protected abstract void PrepareStart();

    /// <summary>Locks or unlocks the window's buttons, and shows or hides the loading indicator.</summary>
    protected void SetBusy(bool isBusy)
    {
        IsBusy = isBusy;
        potionSlots.IsLocked = isBusy;
        startButton.KitButton.IsLocked = isBusy;
        LoadingManager.Instance.SetShowIndicator(isBusy, this);
    }

    /// <summary>Starts the run with the chosen potions. They and today's attempt are taken when the run begins.</summary>
    protected void EnterDungeon(Action startRun)
    {
        GameManager.Instance.Potions = potionSlots.GetPotionsForRun();
        startRun();
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    protected override void OnFixedStep()
    {
        if (Object.IsActive && !IsBusy && World.EveryFrames(FramesBetweenUpdates))
            UpdateStartButtonAndWaitingTime();
    }

    void UpdateStartButtonAndWaitingTime()
    {
        bool isOpen = IsOpen;
        startButton.Object.SetActive(isOpen);
        startButton.IsPayable = FulfilsConditions;
        ShowConditions();
        timeUntilOpenBar.Object.SetActive(!isOpen);
        if (isOpen)
            return;

        timeUntilOpenBar.Text = Phrase.NameAndValue(Locale.Text("남은 시간"), Access.GetTimeUntilOpen(user));
        float remainingRatio = 1f - Access.GetElapsedRatio(user);
        timeUntilOpenBar.Value = remainingRatio;
    }

    public void OnClick_BattleStart()
    {
        SoundManager.PlayButtonClick();
        int roomForBoxes = user.materialStorageData.FreeBoxCount;
        if (roomForBoxes < ExpectedBoxes)
            Question.Ask(Locale.Text("임시 창고에 남은 칸: {0}\r\n칸이 모자라면 보상이 사라집니다.\r\n그래도 시작할까요?", roomForBoxes), Start);
        else
            Start();
    }

    void Start()
    {
        UpdateStartButtonAndWaitingTime();    // If the run can't start any more, the window shows why.
        if (IsOpen && FulfilsConditions)
            PrepareStart();
    }
}
