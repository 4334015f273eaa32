namespace Vellicor.Game;

/// <summary>What a window or a piece of it does with itself. By the time an answer arrives, another window may lie on top.</summary>
static class ContainingWindow
{
    /// <summary>Closes the window in which the component stands, with all that was opened over it. Nothing happens when it isn't open.</summary>
    public static void CloseContainingWindow(this Component part, eMessageBoxResult result)
    {
        if (MessageBoxManager.Instance.KindOfWindowAround(part.Object) is { } kind)
            MessageBoxManager.Instance.CloseMessageBox(kind, result);
    }
}
