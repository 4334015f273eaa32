namespace Vellicor.Game;

/// <summary>The back key: closes the front window or screen. When nothing is left to close, it asks whether to quit the game.</summary>
public sealed partial class DeviceManager : iWindowListener
{
    /// <summary>Seconds after a press in which further presses of the back key are ignored.</summary>
    const float BackDelay = 0.5f;

    /// <summary>The tabs to which the back key returns, because a screen was opened from them.</summary>
    readonly Queue<eMainMenu> tabsForBackKey = [];

    /// <summary>Seconds during which the back key is still ignored.</summary>
    float remainingBackDelay;

    /// <summary>Lets the back key return to this tab, because a screen was opened from here.</summary>
    public void LetBackKeyReturnTo(eMainMenu menu) => tabsForBackKey.Enqueue(menu);

    public void ForgetTabsForBackKey() => tabsForBackKey.Clear();

    public void HandleBackKey()
    {
        WindowManager windows = WindowManager.Instance;
        bool isCovered = LoadingManager.Instance.Object.ActiveSelf || SystemPopupManager.IsShown() || GameManager.Instance.IsChangingMode;
        if (isCovered || windows.GetTopWindowAttribute() is { IgnoresBackKey: true })
            return;

        bool wasToolTipShown = GameManager.HasGameBegun && ToolTip.Instance.IsShown();
        HideTooltipAndToast();
        bool isPressedAgainTooSoon = remainingBackDelay > 0f;
        if (isPressedAgainTooSoon)
            return;
        remainingBackDelay = BackDelay;

        if (wasToolTipShown || TryCloseDropDownOrCelebration())
            return;
        bool isBackKeyLockedByPopup = UIManager.Instance.GetCurrentActivePopupType() == eActivePopupType.Popup;
        if (windows.IsAnyWindowOpen())
            CloseWindow(windows);
        else if (!isBackKeyLockedByPopup)
            CloseScreen();
    }

    static bool TryCloseDropDownOrCelebration() => DropDown.TryCloseOpenList() || CelebrationScreen.SkipByBackKey();

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.SimpleConfirm && result == eWindowResult.Confirm)
            GameManager.Instance.Quit();
    }

    /// <summary>Returns to the window's previous page, or closes the window if there is none.</summary>
    static void CloseWindow(WindowManager windows)
    {
        SoundManager.PlayButtonClick();
        iGoBack? windowWithPages = windows.GetTopWindow()?.GetComponent<iGoBack>();
        if (windowWithPages is null || !windowWithPages.TryGoBack())
            windows.CloseWindow();
    }

    /// <summary>
    /// Calls the methods with a <see cref="BackKeyAttribute"/> until one has closed something. If none has, asks the player whether to quit the game.
    /// </summary>
    void CloseScreen()
    {
        SoundManager.PlayButtonClick();
        IReadOnlyList<RegisteredMethod<BackKeyAttribute>> backKeyMethods = World.Registry.GetMethods<BackKeyAttribute>();
        foreach (var (_, method) in backKeyMethods.OrderBy(registered => registered.Attribute.Order))
        {
            var closeIfOpen = method.CreateDelegate<Func<bool>>();
            bool hasClosed = closeIfOpen();
            if (hasClosed)
                return;
        }
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm, Locale.Text("게임을 종료할까요?"), Locale.Text("종료"));
    }

    [BackKey(eBackKeyOrder.ScreenOfTab)]
    static bool CloseScreenOfTab() => BackKeyAttribute.CloseIfOpen(Instance.tabsForBackKey.Count > 0,
        () => MainMenu.Instance.ShowMenuByBackKey(Instance.tabsForBackKey.Dequeue(), reload: true));
}
