namespace Vellicor.Game;

/// <summary>
/// Opens all windows and keeps the open ones in a stack. Only the top window can be used: a dark cover lies over the other windows and the screen.
/// The object that has opened a window is told how it was closed, or that it was closed without a result.
/// </summary>
public sealed partial class WindowManager : SingletonComponent<WindowManager>
{
    /// <summary>An open window.</summary>
    /// <param name="Caller">The object that has opened the window; null when it needs no result.</param>
    /// <param name="Attribute">How the rest of the screen behaves while the window is open.</param>
    readonly record struct OpenWindow(iWindowListener? Caller, SceneObject Window, eWindowType Type, WindowAttribute Attribute)
    {
        /// <summary>The caller, or null when it has been destroyed in the meantime.</summary>
        public iWindowListener? Listener => Caller is Component { Object.IsDestroyed: true } ? null : Caller;

        /// <summary>Tells the caller that the window has closed without a result.</summary>
        public void NotifyNoAnswer() => Listener?.OnNoAnswer(Type);
    }

    /// <summary>The open windows, from the lowest to the top window.</summary>
    readonly List<OpenWindow> openWindows = [];

    static SceneObject Build() => CanvasLayer.Get(eCanvasLayer.Windows);

    protected override void OnCreate() => BuildCover();

    /// <summary>
    /// Opens a window that needs no values. The overloads below pass values to the window. An exception is thrown if the window's <see cref="iShow"/> interface
    /// needs other values.
    /// </summary>
    public void Show(iWindowListener? caller, eWindowType windowType) => Open(caller, windowType);

    public void Show<T>(iWindowListener? caller, eWindowType windowType, T value) => Open(caller, windowType, value);

    public void Show<T1, T2>(iWindowListener? caller, eWindowType windowType, T1 first, T2 second) =>
        Open(caller, windowType, first, second);

    public void Show<T1, T2, T3>(iWindowListener? caller, eWindowType windowType, T1 first, T2 second, T3 third) =>
        Open(caller, windowType, first, second, third);

    public void Show<T1, T2, T3, T4>(iWindowListener? caller, eWindowType windowType, T1 first, T2 second, T3 third, T4 fourth) =>
        Open(caller, windowType, first, second, third, fourth);

    /// <summary>Opens a window that says which amount of an asset the player needs but doesn't have.</summary>
    /// <param name="showPlusIcon">Whether the window has a button that leads to the shop for this asset.</param>
    public void Show(iWindowListener? caller, eWindowType windowType, eAssetType asset, long amount, bool showPlusIcon) =>
        Show<eAssetType, long, bool>(caller, windowType, asset, amount, showPlusIcon);

    /// <summary>Asks whether the player wants to spend an amount of an asset. All texts must be in the player's language.</summary>
    /// <param name="giveGoods">Gives the player the goods. It is called after the price has been paid.</param>
    public void Show(iWindowListener? caller, eWindowType windowType, eAssetType asset,
        long amount, string title, string message, string cancel, string ok, Action giveGoods) =>
        Show(caller, windowType, new NeedAssetQuestionInfo(title, asset, amount, message, cancel, ok, giveGoods));

    /// <summary>Closes the top window and tells its caller the result.</summary>
    public void CloseWindow(eWindowResult result)
    {
        if (openWindows.Count == 0)
            return;
        OpenWindow closedWindow = CloseTopWindow();
        closedWindow.Listener?.OnResult(closedWindow.Type, result, closedWindow.Window);
    }

    /// <summary>Closes a window, and all windows above it. Nothing happens when the window isn't open.</summary>
    public void CloseWindow(eWindowType windowType, eWindowResult result)
    {
        while (IsWindowOpen(windowType) && !IsTopWindow(windowType))
            Close();
        if (IsTopWindow(windowType))
            CloseWindow(result);
    }

    /// <summary>The type of the open window that is this object or contains it. Null if the object isn't in an open window.</summary>
    internal eWindowType? FindTypeOfContainingWindow(SceneObject sceneObject)
    {
        for (SceneObject? ancestor = sceneObject; ancestor is not null; ancestor = ancestor.Parent)
        {
            foreach (OpenWindow openWindow in openWindows)
            {
                if (openWindow.Window == ancestor)
                    return openWindow.Type;
            }
        }
        return null;
    }

    /// <summary>
    /// Closes the top window, unless something is running in it, such as a search. Called by the back key and by the close button in the window's corner.
    /// </summary>
    public void CloseWindow()
    {
        if (openWindows.Count > 0 && !IsBusy(openWindows[^1]))
            CloseWindow(eWindowResult.Close);
    }

    /// <summary>The attribute of the top window, which says how the rest of the screen behaves. Null when no window is open.</summary>
    public WindowAttribute? GetTopWindowAttribute() => openWindows.Count > 0 ? openWindows[^1].Attribute : null;

    public void OnClick_Close() => CloseByClick(eWindowResult.Close);
    public void OnClick_Confirm() => CloseByClick(eWindowResult.Confirm);
    public void OnClick_Cancel() => CloseByClick(eWindowResult.Cancel);

    /// <summary>Closes the top window without a result.</summary>
    public void Close()
    {
        UIManager.Instance.HideTooltip();
        if (openWindows.Count > 0)
            CloseTopWindow().NotifyNoAnswer();
    }

    /// <summary>Hides all windows at once, without a result.</summary>
    public void CloseAll()
    {
        foreach (SceneObject window in windows.Values)
            window.SetActive(false);
        OpenWindow[] closedWindows = RemoveAllFromStack();
        PlaceCover();
        UpdateScreenState();
        NotifyCallersFromTopToLowest(closedWindows);
    }

    /// <summary>Removes all windows from the stack, and returns them from the lowest to the top one. None of them waits for the server any longer.</summary>
    OpenWindow[] RemoveAllFromStack()
    {
        OpenWindow[] removedWindows = [.. openWindows];
        openWindows.Clear();
        foreach (OpenWindow removedWindow in removedWindows)
            LoadingManager.Instance.EndWaitOfWindow(removedWindow.Window);
        return removedWindows;
    }

    static void NotifyCallersFromTopToLowest(OpenWindow[] closedWindows)
    {
        for (int i = closedWindows.Length - 1; i >= 0; i--)
            closedWindows[i].NotifyNoAnswer();
    }

    /// <summary>Whether something is running in an open window, so that the player must wait for its end.</summary>
    public bool HasBusyWindow => openWindows.Exists(IsBusy);

    static bool IsBusy(OpenWindow openWindow) => openWindow.Window.GetComponent<iProgress>() is { IsBusy: true };

    public bool IsAnyWindowOpen() => openWindows.Count > 0;
    public eWindowType GetTopWindowType() => openWindows.Count > 0 ? openWindows[^1].Type : eWindowType.None;
    public iWindowListener? GetCurrentCaller() => openWindows.Count > 0 ? openWindows[^1].Listener : null;
    public SceneObject? GetTopWindow() => openWindows.Count > 0 ? openWindows[^1].Window : null;

    public bool IsTopWindow(eWindowType windowType) => GetTopWindowType() == windowType;

    /// <summary>Whether a window of this type is open, either as the top window or below other windows.</summary>
    public bool IsWindowOpen(eWindowType windowType) => openWindows.Exists(openWindow => openWindow.Type == windowType);

    /// <summary>Whether the window is visible. A closing window still counts as visible while it shrinks.</summary>
    public bool IsWindowVisible(eWindowType windowType) =>
        windows.TryGetValue(windowType, out SceneObject? window) && window.ActiveSelf;

    void Open(iWindowListener? caller, eWindowType windowType, params object?[] values)
    {
        eWindowType type = GetTypeOnThisServer(windowType);
        RegisteredMethod<WindowAttribute> registration = FindRegistration(type);
        SceneObject window = GetOrBuildWindow(registration);
        Action fillOpenWindow = WindowFilling.CheckValuesAndGetFillAction(window, values);    // Throws an exception if the window doesn't accept the values.

        // There is only one window of each type. If it is open already, it moves to the top and gets new content.
        OpenWindow? alreadyOpenWindow = RemoveFromStack(type);

        UIManager.Instance.HideTooltip();
        World.FocusedField = null;    // Otherwise the player would go on typing into a field behind the window.
        ShowOnTop(new OpenWindow(caller, window, type, registration.Attribute));
        fillOpenWindow();

        bool hasNewCaller = alreadyOpenWindow is not null && alreadyOpenWindow.Value.Caller != caller;
        if (hasNewCaller)
            alreadyOpenWindow!.Value.NotifyNoAnswer();
    }

    void ShowOnTop(OpenWindow openWindow)
    {
        openWindows.Add(openWindow);
        PlaceCover();
        World.Pointer.IgnoreRepeatedTouches();
        UIManager.Instance.SetCurrentActivePopupType(eActivePopupType.Window);
        Animate(openWindow.Window, PopupAnimationType.Open);
        TopAssetUI.Instance.Show();
        UpdateScreenState();
    }

    static void Animate(SceneObject window, PopupAnimationType type) => UIManager.Instance.PlayPopupAnimation(window, animatedObject: window, type);

    /// <summary>Removes the window of this type from the stack, and returns it. Returns null if it isn't open.</summary>
    OpenWindow? RemoveFromStack(eWindowType type)
    {
        int index = openWindows.FindIndex(openWindow => openWindow.Type == type);
        if (index < 0)
            return null;
        OpenWindow removedWindow = openWindows[index];
        openWindows.RemoveAt(index);
        return removedWindow;
    }

    /// <summary>Closes the top window, without telling its caller.</summary>
    OpenWindow CloseTopWindow()
    {
        UIManager.Instance.HideTooltip();
        OpenWindow closedWindow = RemoveTopWindow();
        OpenWindow? windowHiddenMeanwhile = RemoveNextWindowIfHidden();    // The player must not have to close a window that can't be seen.
        PlaceCover();
        ShrinkInFrontOfOthers(closedWindow.Window);
        UpdateScreenState();
        windowHiddenMeanwhile?.NotifyNoAnswer();
        return closedWindow;
    }

    static void ShrinkInFrontOfOthers(SceneObject window)
    {
        window.SetAsLastChild();
        Animate(window, PopupAnimationType.Close);
    }

    /// <summary>
    /// Called when the top window was removed. If another part of the game has hidden the window below it, removes that one from the stack, too, and returns
    /// it. Otherwise returns null.
    /// </summary>
    OpenWindow? RemoveNextWindowIfHidden()
    {
        bool isHidden = openWindows.Count > 0 && !openWindows[^1].Window.ActiveSelf;
        return isHidden ? RemoveTopWindow() : null;
    }

    OpenWindow RemoveTopWindow()
    {
        OpenWindow topWindow = openWindows[^1];
        openWindows.RemoveAt(openWindows.Count - 1);
        topWindow.Window.GetComponent<iClosed>()?.OnClosed();
        // The routines stop now, although the window stays visible while it shrinks.
        foreach (Component component in topWindow.Window.Components)
            component.StopRoutines();
        LoadingManager.Instance.EndWaitOfWindow(topWindow.Window);
        return topWindow;
    }

    /// <summary>Pauses the battle while a window is open that requires it, and hides the asset bar above the windows when none is open any more.</summary>
    void UpdateScreenState()
    {
        bool mustPause = openWindows.Exists(openWindow => openWindow.Attribute.PausesBattle);
        GameManager.Instance.SetPause(ePauseReason.Window, mustPause);
        if (openWindows.Count > 0)
            return;
        UIManager.Instance.SetCurrentActivePopupType(eActivePopupType.None);
        TopAssetUI.Instance.Hide();
    }

    void CloseByClick(eWindowResult result)
    {
        SoundManager.PlayButtonClick();
        CloseWindow(result);
    }

    /// <summary>
    /// Returns the type of the window that is opened instead of an older one. Some windows are only replaced on some main servers. A window that hasn't been
    /// replaced keeps its type.
    /// </summary>
    static eWindowType GetTypeOnThisServer(eWindowType type) => type switch
    {
        eWindowType.PlayerProfile when DataManager.IsMainServerFrom21 => eWindowType.NewPlayerProfile,
        eWindowType.Achievement => eWindowType.AchievementWindow,
        _ => type,
    };
}
