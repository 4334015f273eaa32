using System.Numerics;

namespace Vellicor.Game;

/// <summary>A badge on the map that shows how long a dungeon stays closed. It is hidden while the dungeon is open.</summary>
public sealed class ClosedDungeonBadge : Component
{
    const int FramesBetweenUpdates = 60;

    const float Height = 24f, Padding = 10f, MaxWidth = 76f;

    // Build sets these fields.
    Func<string> getTimeUntilOpen = null!;
    SceneObject content = null!;
    NameLabel label = null!;

    /// <summary>The area on the land of the map that the badge needs at most. Nothing else may stand there, even while the badge is hidden.</summary>
    public Rect ReservedArea => new(Object.X - MaxWidth / 2f, Object.Y, MaxWidth, Height);

    /// <param name="position">The middle of the badge's upper edge on the land of the map.</param>
    /// <param name="getTimeUntilOpen">Returns the text of the badge, or an empty text while the dungeon is open.</param>
    public static ClosedDungeonBadge Build(SceneObject land, Vector3 position, Func<string> getTimeUntilOpen)
    {
        var root = new SceneObject("remaining time", land);
        MapScroll.PlaceOnLand(root, position);
        ClosedDungeonBadge badge = root.AddComponent<ClosedDungeonBadge>();
        badge.getTimeUntilOpen = getTimeUntilOpen;
        badge.content = new SceneObject("content", root);
        badge.label = new NameLabel(badge.content, y: 0f, Height, Padding, Theme.Small);
        badge.content.SetActive(false);
        return badge;
    }

    public void UpdateTimeUntilOpen()
    {
        string timeUntilOpen = getTimeUntilOpen();
        content.SetActive(timeUntilOpen.Length > 0);
        label.Text = timeUntilOpen;
    }

    /// <summary>Called when the player opens the map.</summary>
    protected override void OnActivate() => UpdateTimeUntilOpen();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            UpdateTimeUntilOpen();
    }
}
