namespace Vellicor.Game;

/// <summary>
/// The main screen round the battle: initialises what stands on it, steps the tabs' screens with each battle step, and knows
/// whether the player has paused the game.
/// </summary>
public sealed partial class UIManager : SingletonMono_Destroyable<UIManager>, iMessageBox
{
    const float Endless = 999_999f;

    /// <summary>After another battle the ladder's menu comes back with the clear screen.</summary>
    const float MenuDelay = 0.5f;

    eActivePopupType currentActivePopupType;
    float ladderTime = MenuDelay;
    TimeSpan busyUntil;
    bool pause;

    [StartUp(StartStep.Managers, StartOrder.MainScreen)]
    static void StartUp() => Instance.Init();

    /// <summary>Asset bars come first: screens add their counters when they start.</summary>
    public void Init()
    {
        Object.SetActive(true);
        TopAssetUI.Instance.Init();
        AssetUI.Instance.Init();
        MainMenu.Instance.Init();
        TipMassageManager.Instance.Init();
        AddPieces();
        SetShowNewMessageIcon(show: false, eChatType.Normal);
        ShowSaveCooldown();
        transferButton.Object.SetActive(Util.IsNeedToMoveServer(DataManager.GetMainServer()));
        ResetEnvironment();
    }

    /// <summary>On each step of a battle, while the game isn't paused.</summary>
    public void BattleUpdate()
    {
        if (GameManager.Instance.IsPause())
            return;
        MainMenu.Instance.BattleUpdate();
        UpdateSaveCooldown();
    }

    protected override void OnFrame()
    {
        float before = ladderTime;
        ladderTime = GameManager.Instance.IsOnLadder ? MathF.Min(ladderTime + FrameTime, MenuDelay) : 0f;
        if (ladderTime != before && (ladderTime == 0f || ladderTime == MenuDelay))
            ShowTopRightMenu(show: ladderTime > 0f);
    }

    /// <summary>The player pauses the game, or goes on.</summary>
    public void SetPause(bool pause)
    {
        this.pause = pause;
        GameManager.Instance.SetPause(ePauseReason.Player, pause);
    }

    public bool IsPause() => pause;

    /// <summary>A pause that lasts until the next touch, and its end.</summary>
    public void SetPauseByIcon(bool pause)
    {
        if (IsBusy)
            return;
        SetPause(pause);
        if (pause)
            Toast.Instance.Show(eToastType.NormalMessage, PauseNews(pause), userNo: 0, Endless);
        else
            Toast.ShowTranslated(PauseNews(pause));
    }

    internal static string PauseNews(bool pause) => Locale.Text(pause ? "게임이 일시 정지 되었습니다." : "게임 일시 정지가 해제 되었습니다.");

    /// <summary>The player writes, or looks at a page outside the game: neither a pause nor a way home interrupts it.</summary>
    public bool IsBusy => World.ElapsedTime < busyUntil;

    public void SetDontPause(float duration) => busyUntil = World.ElapsedTime + TimeSpan.FromSeconds(duration);

    /// <summary>What the back key closes next.</summary>
    public void SetCurrentActivePopupType(eActivePopupType popupType) => currentActivePopupType = popupType;

    public eActivePopupType GetCurrentActivePopupType() => currentActivePopupType;

    /// <summary>Hides what explains something that is about to be covered.</summary>
    public void HideAllInfoMessage()
    {
        if (GameManager.inited)
            ToolTip.Instance.Hide();
    }

    /// <summary>Touches follow from what is open; nothing has to be set.</summary>
    public void SetUICameraEventMask(eLayerType layerType) { }

    /// <param name="go">What is switched on or off.</param>
    /// <param name="child">What grows or shrinks: the same object or one below it.</param>
    public void PopupAnimation(SceneObject go, SceneObject child, PopupAnimationType pat) =>
        (child.GetComponent<PopupAnimation>() ?? child.AddComponent<PopupAnimation>()).Play(go, pat);
}
