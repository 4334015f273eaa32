namespace Vellicor.Game;

/// <summary>Builds each window when it is opened for the first time, and places the dark cover behind the top window.</summary>
public sealed partial class WindowManager
{
    /// <summary>Seconds in which the cover fades in or out.</summary>
    const float CoverFadeTime = 0.3f;

    /// <summary>All windows that have been built so far, open or not.</summary>
    readonly Dictionary<eWindowType, SceneObject> windows = [];

    Panel cover = null!;    // BuildCover sets it.

    /// <summary>Fades the dark cover in while a window is open, and out when none is open any more.</summary>
    protected override void OnFrame()
    {
        float targetAlpha = IsAnyWindowOpen() ? 1f : 0f;
        float maxChange = FrameTime / CoverFadeTime;
        cover.Alpha = MoveTowards(targetAlpha, from: cover.Alpha, maxChange);
        cover.Object.SetActive(cover.Alpha > 0f || IsAnyWindowOpen());
    }

    static float MoveTowards(float target, float from, float maxChange) => Math.Clamp(target, from - maxChange, from + maxChange);

    /// <summary>Puts the cover directly behind the top window, so that it covers all other windows.</summary>
    void PlaceCover()
    {
        cover.BlocksTouches = IsAnyWindowOpen();
        if (!IsAnyWindowOpen())
            return;    // OnFrame fades the cover out
        cover.Object.SetActive(true);
        cover.Object.SetAsLastChild();
        openWindows[^1].Window.SetAsLastChild();
    }

    void BuildCover()
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        cover = Kit.Panel(Object, "cover", canvasBounds);
        cover.Alpha = 0f;
        Kit.Picture(cover.Object, canvasBounds, Kit.Atlas, "white").Color = Theme.BackdropColor;
    }

    /// <summary>Returns the window, and builds it first if it doesn't exist yet.</summary>
    SceneObject GetOrBuildWindow(RegisteredMethod<WindowAttribute> registration)
    {
        eWindowType type = registration.Attribute.Type;
        if (windows.TryGetValue(type, out SceneObject? existingWindow) && existingWindow.Exists())
            return existingWindow;

        SceneObject window = registration.Method.BuildObjectOrGetSingleton();
        window.Name = type.ToString();
        window.SetParent(Object);
        window.SetActive(false);
        windows[type] = window;
        return window;
    }

    /// <summary>Finds the method that builds windows of this type.</summary>
    static RegisteredMethod<WindowAttribute> FindRegistration(eWindowType type)
    {
        foreach (RegisteredMethod<WindowAttribute> registration in World.Current.Registry.GetMethods<WindowAttribute>())
        {
            if (registration.Attribute.Type == type)
                return registration;
        }
        throw new ArgumentException($"There is no window {type}.");
    }
}
