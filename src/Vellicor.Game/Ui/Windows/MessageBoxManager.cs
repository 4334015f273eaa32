namespace Vellicor.Game;

/// <summary>
/// Opens every window by its kind and keeps the open ones in a stack. The top one takes the touches, the others and the
/// screen lie behind a dark cover. Whoever opened a window hears how it was closed, or that no answer will come.
/// </summary>
public sealed partial class MessageBoxManager : SingletonMono_Destroyable<MessageBoxManager>
{
    readonly record struct OpenBox(iMessageBox? Caller, SceneObject Window, eMessageBoxType Type, WindowAttribute Mark)
    {
        /// <summary>Who opened the window, unless that has gone meanwhile.</summary>
        public iMessageBox? Listener => Caller is Component { Object.IsDestroyed: true } ? null : Caller;

        public void TellNoAnswer() => Listener?.OnNoAnswer(Type);
    }

    readonly List<OpenBox> stack = [];

    static SceneObject Build() => CanvasLayer.Get(eCanvasLayer.Windows);

    protected override void OnCreate() => BuildCover();

    /// <summary>Opens a window. One that takes data can't be opened without it, nor with other data.</summary>
    public void Show(iMessageBox? caller, eMessageBoxType messageBoxType) => Open(caller, messageBoxType);

    public void Show<T>(iMessageBox? caller, eMessageBoxType messageBoxType, T value) => Open(caller, messageBoxType, value);

    public void Show<T1, T2>(iMessageBox? caller, eMessageBoxType messageBoxType, T1 first, T2 second) =>
        Open(caller, messageBoxType, first, second);

    public void Show<T1, T2, T3>(iMessageBox? caller, eMessageBoxType messageBoxType, T1 first, T2 second, T3 third) =>
        Open(caller, messageBoxType, first, second, third);

    public void Show<T1, T2, T3, T4>(iMessageBox? caller, eMessageBoxType messageBoxType, T1 first, T2 second, T3 third, T4 fourth) =>
        Open(caller, messageBoxType, first, second, third, fourth);

    /// <summary>Tells that an amount of an asset is missing.</summary>
    /// <param name="showPlusIcon">With a way to where the asset comes from.</param>
    public void Show(iMessageBox? caller, eMessageBoxType messageBoxType, eAssetType asset, long amount, bool showPlusIcon) =>
        Show<eAssetType, long, bool>(caller, messageBoxType, asset, amount, showPlusIcon);

    /// <summary>Asks whether to spend an amount of an asset. The texts are translated already.</summary>
    /// <param name="give">Hands over what was paid for.</param>
    public void Show(iMessageBox? caller, eMessageBoxType messageBoxType, eAssetType asset,
        long amount, string title, string message, string cancel, string ok, Action give) =>
        Show(caller, messageBoxType, new NeedAssetQuestionInfo(title, asset, amount, message, cancel, ok, give));

    /// <summary>Closes the top window and tells who opened it.</summary>
    public void CloseMessageBox(eMessageBoxResult result)
    {
        if (stack.Count == 0)
            return;
        OpenBox closed = Shut();
        closed.Listener?.OnResult(closed.Type, result, closed.Window);
    }

    /// <summary>Closes a window that others may have been opened over; they go with it. Nothing happens when it isn't open.</summary>
    public void CloseMessageBox(eMessageBoxType messageBoxType, eMessageBoxResult result)
    {
        while (IsShowInAllMessageBox(messageBoxType) && !IsShowMessageBox(messageBoxType))
            Close();
        if (IsShowMessageBox(messageBoxType))
            CloseMessageBox(result);
    }

    /// <summary>The kind of the open window that this is or lies in.</summary>
    internal eMessageBoxType? KindOfWindowAround(SceneObject thing)
    {
        for (SceneObject? around = thing; around is not null; around = around.Parent)
            foreach (OpenBox box in stack)
                if (box.Window == around)
                    return box.Type;
        return null;
    }

    /// <summary>The back key. What was paid for runs to its end first.</summary>
    public void CloseMessageBox()
    {
        if (stack.Count > 0 && stack[^1].Window.GetComponent<iProgress>() is not { IsBusy: true })
            CloseMessageBox(eMessageBoxResult.Close);
    }

    /// <summary>What the top window asks of the rest of the screen; null when none is open.</summary>
    public WindowAttribute? GetCurrentWindow() => stack.Count > 0 ? stack[^1].Mark : null;

    public void OnClick_Close() => Click(eMessageBoxResult.Close);
    public void OnClick_Confirm() => Click(eMessageBoxResult.Confirm);
    public void OnClick_Cancel() => Click(eMessageBoxResult.Cancel);

    /// <summary>Closes the top window without a result.</summary>
    public void Close()
    {
        UIManager.Instance.HideAllInfoMessage();
        if (stack.Count > 0)
            Shut().TellNoAnswer();
    }

    /// <summary>Hides every window at once, without a result.</summary>
    public void CloseAll()
    {
        foreach (SceneObject window in windows.Values)
            window.SetActive(false);
        OpenBox[] closed = [.. stack];
        stack.Clear();
        foreach (OpenBox box in closed)
            LoadingManager.Instance.Forget(box.Window);
        PlaceCover();
        Settle();
        foreach (OpenBox box in closed.Reverse())
            box.TellNoAnswer();
    }

    /// <summary>Something runs in an open window, and the player has to wait for its end.</summary>
    public bool HasRunning => stack.Exists(box => box.Window.GetComponent<iProgress>() is { IsBusy: true });

    public bool IsActiveMessageBox() => stack.Count > 0;
    public eMessageBoxType GetCurrentMessageBoxType() => stack.Count > 0 ? stack[^1].Type : eMessageBoxType.None;
    public iMessageBox? GetCurrentCaller() => stack.Count > 0 ? stack[^1].Listener : null;
    public SceneObject? GetCurrentMessageBoxObject() => stack.Count > 0 ? stack[^1].Window : null;

    /// <summary>The top window is of this kind.</summary>
    public bool IsShowMessageBox(eMessageBoxType messageBoxType) => GetCurrentMessageBoxType() == messageBoxType;
    public bool IsShowInAllMessageBox(eMessageBoxType messageBoxType) => stack.Exists(box => box.Type == messageBoxType);

    /// <summary>The window can be seen, open or still closing.</summary>
    public bool IsVisibleMessageBox(eMessageBoxType messageBoxType) => windows.TryGetValue(messageBoxType, out SceneObject? window) && window.ActiveSelf;

    void Open(iMessageBox? caller, eMessageBoxType messageBoxType, params object?[] values)
    {
        eMessageBoxType type = Effective(messageBoxType);
        RegisteredMethod<WindowAttribute> mark = Find(type);
        SceneObject window = WindowOf(mark);
        Action fill = WindowFilling.Find(window, values);
        int replaced = stack.FindIndex(box => box.Type == type);
        OpenBox? before = replaced < 0 ? null : stack[replaced];
        if (replaced >= 0)
            stack.RemoveAt(replaced);
        UIManager.Instance.HideAllInfoMessage();
        World.FocusedField = null;    // letters belong to what lies on top
        stack.Add(new OpenBox(caller, window, type, mark.Attribute));
        PlaceCover();
        World.Pointer.IgnoreRepeatedTouches();
        UIManager.Instance.SetCurrentActivePopupType(eActivePopupType.MessageBox);
        UIManager.Instance.PopupAnimation(window, window, PopupAnimationType.Open);
        TopAssetUI.Instance.Show();
        Settle();
        fill();
        if (before is { } other && other.Caller != caller)
            other.TellNoAnswer();
    }

    /// <summary>Takes the top window away. Its opener isn't told yet.</summary>
    OpenBox Shut()
    {
        UIManager.Instance.HideAllInfoMessage();
        OpenBox closed = Pop();
        // A window that others have hidden meanwhile leaves with the one above it.
        OpenBox? hidden = stack.Count > 0 && !stack[^1].Window.ActiveSelf ? Pop() : null;
        PlaceCover();
        closed.Window.SetAsLastChild();
        UIManager.Instance.PopupAnimation(closed.Window, closed.Window, PopupAnimationType.Close);
        Settle();
        hidden?.TellNoAnswer();
        return closed;
    }

    OpenBox Pop()
    {
        OpenBox top = stack[^1];
        stack.RemoveAt(stack.Count - 1);
        top.Window.GetComponent<iClosed>()?.OnClosed();
        // It can be seen for a moment longer, but whoever has closed it has called off what ran there.
        foreach (Component part in top.Window.Components)
            part.StopRoutines();
        LoadingManager.Instance.Forget(top.Window);
        return top;
    }

    /// <summary>The battle waits as long as a window is open that wants it to.</summary>
    void Settle()
    {
        GameManager.Instance.SetPause(ePauseReason.Window, stack.Exists(box => box.Mark.Pauses));
        if (stack.Count > 0)
            return;
        UIManager.Instance.SetCurrentActivePopupType(eActivePopupType.None);
        TopAssetUI.Instance.Hide();
    }

    void Click(eMessageBoxResult result)
    {
        SoundManager.PlayButtonClick();
        CloseMessageBox(result);
    }

    static eMessageBoxType Effective(eMessageBoxType type) => type switch
    {
        eMessageBoxType.ShowUserInfo when DataManager.GetServerGroup() > 4 => eMessageBoxType.ShowUserInfo2,
        eMessageBoxType.Archivement => eMessageBoxType.Archivement2,
        _ => type,
    };
}
