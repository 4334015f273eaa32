using System.Numerics;

namespace Vellicor.Game;

/// <summary>The loading indicator. It is visible while any component waits for the server, and blocks all touches.</summary>
public sealed class LoadingManager : SingletonComponent<LoadingManager>
{
    const float IconSize = 72f;

    /// <summary>Seconds for a full rotation of the icon.</summary>
    const float RotationTime = 1.2f;

    /// <summary>Seconds before the icon appears. Without this delay, it would flicker when the server answers quickly.</summary>
    const float HiddenTime = 0.25f;

    /// <summary>Seconds in which the icon fades in.</summary>
    const float FadeTime = 0.25f;

    /// <summary>The windows and other objects that wait for the server.</summary>
    readonly List<object> waitingObjects = [];
    Sprite icon = null!;    // assigned by Build

    /// <summary>Seconds since the wait began.</summary>
    float elapsed;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(LoadingManager), CanvasLayer.Get(eCanvasLayer.Loading));
        root.AddComponent<Panel>().BlocksTouches = true;
        LoadingManager manager = root.AddComponent<LoadingManager>();
        manager.icon = Kit.Icon(root, new Rect(Canvas.Width / 2f, Canvas.Height / 2f, IconSize, IconSize), "refresh");
        manager.icon.Pivot = new Vector2(0.5f, 0.5f);
        root.SetActive(false);
        return root;
    }

    /// <summary>Starts or ends the wait of a component. The indicator disappears when no component waits any more.</summary>
    /// <param name="show">Whether the component waits for the server.</param>
    public void SetShowIndicator(bool show, object waitingObject)
    {
        waitingObjects.Remove(waitingObject);
        if (show)
            waitingObjects.Add(waitingObject);
        ShowOrHide();
    }

    /// <summary>Called when a window is closed. The loading indicator no longer stays visible for this window.</summary>
    internal void EndWaitOfWindow(SceneObject window)
    {
        waitingObjects.RemoveAll(waitingObject => waitingObject is Component component && component.Object == window);
        ShowOrHide();
    }

    protected override void OnFrame()
    {
        elapsed += FrameTime;
        icon.Color = Color.White.WithOpacity(Math.Clamp((elapsed - HiddenTime) / FadeTime, 0f, 1f));
        icon.Object.LocalRotation = new Vector3(0f, 0f, elapsed / RotationTime * 360f % 360f);
    }

    void ShowOrHide()
    {
        bool isAnyoneWaiting = waitingObjects.Count > 0;
        if (Object.ActiveSelf == isAnyoneWaiting)
            return;
        elapsed = 0f;
        icon.Color = Color.Clear;
        Object.SetActive(isAnyoneWaiting);
    }
}
