using System.Numerics;

namespace Vellicor.Game;

/// <summary>A badge on the map: how long a dungeon stays closed. An open one has none.</summary>
public sealed class RemainProgressItem : Component
{
    const float Height = 24f, Padding = 10f;

    Func<string> remainTime = null!;    // bound by Build
    SceneObject content = null!;
    Sprite plate = null!;
    Label label = null!;

    /// <param name="place">The middle of its upper edge, on the map's land.</param>
    /// <param name="remainTime">Empty while the dungeon is open.</param>
    public static RemainProgressItem Build(SceneObject land, Vector3 place, Func<string> remainTime)
    {
        var root = new SceneObject("remaining time", land);
        MapScroll.Put(root, place);
        RemainProgressItem badge = root.Add<RemainProgressItem>();
        badge.remainTime = remainTime;
        badge.content = new SceneObject("content", root);
        badge.plate = Kit.Plate(badge.content, new Rect(0f, 0f, 0f, Height), "name plate");
        badge.label = Kit.Raw(badge.content, new Rect(0f, 0f, 0f, Height - 1f), "", Look.Small, TextAlign.Centre, TextFit.Free);
        badge.content.SetActive(false);
        return badge;
    }

    public void UpdateInfo()
    {
        string time = remainTime();
        content.SetActive(time.Length > 0);
        if (label.Text == time)
            return;
        label.Text = time;
        plate.Width = label.Width = label.TextSize.X + 2f * Padding;
        content.X = -plate.Width / 2f;
    }

    /// <summary>The map is shown.</summary>
    protected override void OnActivate() => UpdateInfo();

    protected override void OnFixedStep()
    {
        if (World.Every(60))
            UpdateInfo();
    }
}
