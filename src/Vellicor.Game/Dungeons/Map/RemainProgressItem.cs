using System.Numerics;

namespace Vellicor.Game;

/// <summary>A badge on the map: how long a dungeon stays closed. An open one has none.</summary>
public sealed class RemainProgressItem : Component
{
    const float Height = 24f, Padding = 10f, MaxWidth = 76f;

    Func<string> remainTime = null!;    // bound by Build
    SceneObject content = null!;
    NameLabel plate = null!;

    /// <summary>On the map's land. It is kept free also while the dungeon is open.</summary>
    public Rect ReservedArea => new(Object.X - MaxWidth / 2f, Object.Y, MaxWidth, Height);

    /// <param name="place">The middle of its upper edge, on the map's land.</param>
    /// <param name="remainTime">Empty while the dungeon is open.</param>
    public static RemainProgressItem Build(SceneObject land, Vector3 place, Func<string> remainTime)
    {
        var root = new SceneObject("remaining time", land);
        MapScroll.PlaceOnLand(root, place);
        RemainProgressItem badge = root.AddComponent<RemainProgressItem>();
        badge.remainTime = remainTime;
        badge.content = new SceneObject("content", root);
        badge.plate = new NameLabel(badge.content, y: 0f, Height, Padding, Theme.Small);
        badge.content.SetActive(false);
        return badge;
    }

    public void UpdateInfo()
    {
        string time = remainTime();
        content.SetActive(time.Length > 0);
        plate.Text = time;
    }

    /// <summary>The map is shown.</summary>
    protected override void OnActivate() => UpdateInfo();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60))
            UpdateInfo();
    }
}
