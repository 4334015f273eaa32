using System.Numerics;

namespace Vellicor.Game;

/// <summary>A red disc with an "N". <see cref="Mark"/> shows and hides it.</summary>
public sealed class Badge : Component;

public static partial class Kit
{
    /// <param name="corner">The upper right corner of the widget that gets the badge. The badge covers a little of the widget.</param>
    public static Badge Badge(SceneObject parent, Vector2 corner)
    {
        const float size = 26f, distanceInside = 8f;
        var centre = new Vector2(corner.X - distanceInside, corner.Y + distanceInside);
        Panel panel = Panel(parent, "badge", new Rect(centre.X - size / 2f, centre.Y - size / 2f, size, size));
        NineSlice(panel.Object, panel.Box, "badge");
        Label(panel.Object, new Rect(0f, 0f, size, size - 1f), "N", Theme.Badge, TextAlign.Centre, TextFit.Overflow);
        return panel.Object.AddComponent<Badge>();
    }
}
