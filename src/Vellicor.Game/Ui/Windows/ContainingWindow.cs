namespace Vellicor.Game;

/// <summary>Closes a window from a component inside it.</summary>
static class ContainingWindow
{
    /// <summary>
    /// Closes the window that contains the component, together with all windows above it. Nothing happens when the window isn't open any more,
    /// for example because the answer of the server came late.
    /// </summary>
    public static void CloseContainingWindow(this Component component, eWindowResult result)
    {
        eWindowType? type = WindowManager.Instance.FindTypeOfContainingWindow(component.Object);
        if (type is not null)
            WindowManager.Instance.CloseWindow(type.Value, result);
    }
}
