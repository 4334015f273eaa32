using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows that the game waits for the server, as long as anybody does. While it shows, it takes every touch.</summary>
public sealed class LoadingManager : SingletonMono_Destroyable<LoadingManager>
{
    const float IconSize = 72f, Turn = 1.2f;
    /// <summary>A short wait is not worth a flicker: the icon appears only now.</summary>
    const float Hidden = 0.25f;

    readonly List<object> waiting = [];
    Sprite icon = null!;    // bound by Build
    float shownFor;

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

    /// <param name="asker">Who waits. Nobody ends the wait of another.</param>
    public void SetShowIndicator(bool show, object asker)
    {
        waiting.Remove(asker);
        if (show)
            waiting.Add(asker);
        Update();
    }

    /// <summary>It was closed, so it waits no longer.</summary>
    internal void Forget(SceneObject window)
    {
        waiting.RemoveAll(asker => asker is Component part && part.Object == window);
        Update();
    }

    protected override void OnFrame()
    {
        shownFor += FrameTime;
        icon.Color = Color.White.WithOpacity(Math.Clamp((shownFor - Hidden) * 4f, 0f, 1f));
        icon.Object.LocalRotation = new Vector3(0f, 0f, shownFor / Turn * 360f % 360f);
    }

    void Update()
    {
        bool show = waiting.Count > 0;
        if (Object.ActiveSelf == show)
            return;
        shownFor = 0f;
        icon.Color = Color.Clear;
        Object.SetActive(show);
    }
}
