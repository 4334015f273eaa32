namespace Vellicor.Game;

/// <summary>
/// The main screen around the battle. It initialises the controls, updates the tabs in each step of the battle, and knows whether the player has paused the
/// game.
/// </summary>
public sealed partial class UIManager : SingletonComponent<UIManager>, iWindowListener
{
    /// <summary>The duration in seconds of a toast that stays until the next click.</summary>
    const float EndlessToast = 999_999f;

    /// <summary>
    /// Seconds from the return to the stage ladder, after a special battle such as a raid, until the hidden controls come back. In this time the screen is
    /// still fading in.
    /// </summary>
    const float MenuDelay = 0.5f;

    eActivePopupType currentActivePopupType;

    /// <summary>Whether the controls that special battles don't need are hidden.</summary>
    bool areLadderControlsHidden;

    /// <summary>Seconds since the return from the latest special battle. They are only counted until the hidden controls come back.</summary>
    float secondsBackOnLadder;

    /// <summary>The time until which the player counts as active, even if he doesn't touch the game.</summary>
    TimeSpan activeUntil;

    bool isPaused;

    [StartUp(StartStep.Managers, StartOrder.MainScreen)]
    static void StartUp() => Instance.Init();

    /// <summary>Initialises the main screen. The asset bars come first, because the tabs add counters to them.</summary>
    public void Init()
    {
        Object.SetActive(true);
        TopAssetUI.Instance.Init();
        AssetUI.Instance.Init();
        MainMenu.Instance.Init();
        TipMessageManager.Instance.ShowNextTipOrHideBar();
        BuildRegisteredControls();
        ResetNewMessageCount();
        ShowSaveCooldown();
        transferButton.Object.SetActive(Util.IsClosedMainServer(DataManager.GetMainServer()));
        ShowUsualBattlefield();
    }

    /// <summary>Updates the tabs, and the time until the player can save again. Called in each step of a battle.</summary>
    public void BattleUpdate()
    {
        if (GameManager.Instance.IsPause())
            return;
        MainMenu.Instance.BattleUpdate();
        UpdateSaveCooldown();
    }

    protected override void OnFrame()
    {
        if (!GameManager.Instance.IsOnLadder)
            HideLadderControls();
        else if (areLadderControlsHidden)
            ShowLadderControlsAfterDelay();
    }

    void HideLadderControls()
    {
        secondsBackOnLadder = 0f;
        if (areLadderControlsHidden)
            return;
        ShowLadderControls(show: false);
        areLadderControlsHidden = true;
    }

    void ShowLadderControlsAfterDelay()
    {
        secondsBackOnLadder += FrameTime;
        if (secondsBackOnLadder < MenuDelay)
            return;
        ShowLadderControls(show: true);
        areLadderControlsHidden = false;
    }

    /// <summary>Starts or ends the pause by the player. Other reasons for a pause, such as an open window, stay as they are.</summary>
    public void SetPause(bool pause)
    {
        isPaused = pause;
        GameManager.Instance.SetPause(ePauseReason.Player, pause);
    }

    public bool IsPaused() => isPaused;

    /// <summary>
    /// If pause is true, pauses the game until the next click. Otherwise continues the game. Does nothing while <see cref="IsPlayerActive"/> is true.
    /// </summary>
    public void SetPauseWithMessage(bool pause)
    {
        if (IsPlayerActive)
            return;
        SetPause(pause);
        if (pause)
            Toast.Instance.Show(eToastType.NormalMessage, GetPauseText(pause), userNo: 0, EndlessToast);
        else
            Toast.ShowTranslated(GetPauseText(pause));
    }

    /// <summary>The message that the game is paused, or that it continues.</summary>
    internal static string GetPauseText(bool pause) => Locale.Text(pause ? "게임이 일시 정지되었습니다." : "게임 일시 정지가 해제되었습니다.");

    /// <summary>Whether the player counts as active although he may not touch the game, for example while he writes a message or reads a web page.</summary>
    public bool IsPlayerActive => World.ElapsedTime < activeUntil;

    /// <summary>
    /// Lets the player count as active for some time, even if he doesn't touch the game. During this time, the power saving mode doesn't start, for example,
    /// and the result of a battle doesn't close by itself.
    /// </summary>
    /// <param name="duration">The time in seconds.</param>
    public void CountPlayerAsActive(float duration) => activeUntil = World.ElapsedTime + TimeSpan.FromSeconds(duration);

    /// <summary>Remembers whether a popup or a window is open above the main screen.</summary>
    public void SetCurrentActivePopupType(eActivePopupType popupType) => currentActivePopupType = popupType;

    public eActivePopupType GetCurrentActivePopupType() => currentActivePopupType;

    /// <summary>Hides the tooltip. Called when a window is going to cover the object that the tooltip explains.</summary>
    public void HideTooltip()
    {
        if (GameManager.HasGameBegun)
            ToolTip.Instance.Hide();
    }

    /// <summary>Has no effect, because open windows and pages block the clicks on everything behind them.</summary>
    public void SetUICameraEventMask(eLayerType layerType) { }

    /// <summary>Lets a window grow when it opens, or shrink when it closes.</summary>
    /// <param name="window">The object that is activated or deactivated.</param>
    /// <param name="animatedObject">The object that grows or shrinks: the window itself or one of its children.</param>
    public void PlayPopupAnimation(SceneObject window, SceneObject animatedObject, PopupAnimationType type)
    {
        PopupAnimation animation = animatedObject.GetComponent<PopupAnimation>() ?? animatedObject.AddComponent<PopupAnimation>();
        animation.Play(window, type);
    }
}
