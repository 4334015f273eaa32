/*
 * Keeps one window for each type, built on first use, and a dark cover that fades in and out
 * behind them. Find looks up the build method registered for a type, and WindowOf runs it and
 * stores the window, still hidden, under this object. BuildCover must run before OnFrame and
 * PlaceCover, which use the cover.
 */
namespace Vellicor.Game;

/// <summary>The windows themselves, each built when it is first opened, and the dark cover behind the top one.</summary>
public sealed partial class MessageBoxManager
{
    const float CoverTime = 0.3f;

    readonly Dictionary<eMessageBoxType, SceneObject> windows = [];
    Panel cover = null!;    // bound by BuildCover

    protected override void OnFrame()
    {
        float goal = IsActiveMessageBox() ? 1f : 0f, step = FrameTime / CoverTime;
        // Moves by at most one step towards the goal: with a step of 0.1, an alpha of 0.5 becomes
        // 0.6 while a window is open, otherwise 0.4.
        cover.Alpha = Math.Clamp(goal, cover.Alpha - step, cover.Alpha + step);
        cover.Object.SetActive(cover.Alpha > 0f || IsActiveMessageBox());
    }

    /// <summary>The cover lies right behind the top window, above all others.</summary>
    void PlaceCover()
    {
        // Touches pass again as soon as no window is open, even while the cover still fades.
        cover.BlocksTouches = IsActiveMessageBox();
        if (!IsActiveMessageBox())
            return;
        cover.Object.SetActive(true);
        cover.Object.SetAsLastChild();
        stack[^1].Window.SetAsLastChild();
    }

    void BuildCover()
    {
        cover = Kit.Panel(Object, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.Alpha = 0f;
        Kit.Picture(cover.Object, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white").Color = Theme.BackdropColor;
    }

    SceneObject WindowOf(RegisteredMethod<WindowAttribute> mark)
    {
        eMessageBoxType type = mark.Attribute.Type;
        // A stored window whose object no longer exists is built anew and replaces the old entry.
        if (windows.TryGetValue(type, out SceneObject? known) && known.Exists())
            return known;
        SceneObject window = mark.Method.Build();
        window.Name = type.ToString();
        window.SetParent(Object);
        window.SetActive(false);
        return windows[type] = window;
    }

    static RegisteredMethod<WindowAttribute> Find(eMessageBoxType type)
    {
        foreach (RegisteredMethod<WindowAttribute> window in World.Current.Registry.GetMethods<WindowAttribute>())
            if (window.Attribute.Type == type)
                return window;
        throw new ArgumentException($"There is no window {type}.");
    }
}
