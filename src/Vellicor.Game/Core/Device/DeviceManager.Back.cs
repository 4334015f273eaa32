namespace Vellicor.Game;

/// <summary>The back key closes what lies in front. When nothing is left to close, it asks whether to end the game.</summary>
public sealed partial class DeviceManager : iMessageBox
{
    /// <summary>The key is deaf for so long after it was used.</summary>
    const float BackDelay = 0.5f;

    readonly Queue<eMainManu> backMenuQueue = [];
    float deafTime;

    /// <summary>A screen was opened from this tab: the back key returns there.</summary>
    public void AddBackMenuQueue(eMainManu menu) => backMenuQueue.Enqueue(menu);

    public void ClearBackMenuQueue() => backMenuQueue.Clear();

    public void CloseActivePopup()
    {
        MessageBoxManager windows = MessageBoxManager.Instance;
        // What lies above the windows isn't closed by the key, and nothing below it either.
        if (LoadingManager.Instance.Object.ActiveSelf || SystemPopupManager.IsShow() || GameManager.Instance.IsChangingMode
            || windows.GetCurrentWindow() is { IgnoresBackKey: true })
            return;
        bool explains = GameManager.inited && ToolTip.Instance.IsShow();
        HideHints();
        if (deafTime > 0f)
            return;
        deafTime = BackDelay;
        if (explains || DropDown.CloseOpened() || CelebrationScreen.SkipByBackKey())
            return;
        if (windows.IsActiveMessageBox())
            CloseWindow(windows);
        else if (UIManager.Instance.GetCurrentActivePopupType() != eActivePopupType.Popup)
            CloseScreen();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.SimpleConfirm && result == eMessageBoxResult.Confirm)
            GameManager.Instance.Quit();
    }

    static void CloseWindow(MessageBoxManager windows)
    {
        SoundManager.PlayButtonClick();
        if (windows.GetCurrentMessageBoxObject()?.GetComponent<iGoBack>() is not { } window || !window.TryGoBack())
            windows.CloseMessageBox();
    }

    void CloseScreen()
    {
        SoundManager.PlayButtonClick();
        if (!World.Registry.GetMethods<BackKeyAttribute>().OrderBy(room => room.Attribute.Order).Any(room => room.Method.CreateDelegate<Func<bool>>()()))
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm, Locale.Text("게임을 종료할까요?"), Locale.Text("종료"));
    }

    [BackKey(eBackKeyOrder.ScreenOfTab)]
    static bool CloseScreenOfTab() => BackKeyAttribute.Close(Instance.backMenuQueue.Count > 0,
        () => MainMenu.Instance.ShowMenuByBackKey(Instance.backMenuQueue.Dequeue(), reload: true));
}
