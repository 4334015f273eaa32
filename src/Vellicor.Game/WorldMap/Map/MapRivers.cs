using System.Globalization;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Streaks of foam that flow down a region's rivers. In hellfire, the streaks look like glowing lava.</summary>
sealed class MapRivers : Graphic
{
    /// <summary>The speed of the foam, in units a second.</summary>
    const float Speed = 15f;

    /// <summary>The distance between two streaks along the river.</summary>
    const float StreakPitch = 33f;

    /// <summary>The length at the beginning of a river over which streaks fade in, and at its end over which they fade out.</summary>
    const float FadeLength = 30f;

    const float MaxOpacity = 0.75f;

    /// <summary>The distance between two neighbouring points of a river.</summary>
    const float PointPitch = 12f;

    /// <summary>The distance of the streaks from the river's middle, and their length in relation to the picture. Successive streaks use successive lanes.</summary>
    static readonly (float Offset, float Length)[] lanes = [(-7f, 1f), (5f, 0.6f), (-1f, 0.4f), (8f, 0.8f)];

    static readonly Color lava = Color.FromHex("FFE88A");

    /// <summary>The points of each river on the land, with y going down. A river that passes below a bridge consists of several parts.</summary>
    Vector2[][] riverParts = [];
    Color color;
    Image? foam;

    public static void Build(SceneObject land, string region)
    {
        MapRivers rivers = new SceneObject("rivers", land).AddComponent<MapRivers>();
        string[] lines = (MapFiles.Read("rivers") ?? "").Split('\n');
        rivers.riverParts =
        [
            .. lines.Select(line => line.Split('\t'))
                .Where(columns => columns[0] == region)
                .Select(columns => ParsePoints(columns[1])),
        ];
        rivers.color = region == "hellfire" ? lava : Color.White;
    }

    /// <param name="text">Points such as "12,196 24,195", from the upper left corner of the lowest page.</param>
    static Vector2[] ParsePoints(string text) => [.. text.Split(' ').Select(ParsePoint)];

    static Vector2 ParsePoint(string text)
    {
        string[] coordinates = text.Split(',');
        float x = float.Parse(coordinates[0], CultureInfo.InvariantCulture);
        float y = float.Parse(coordinates[1], CultureInfo.InvariantCulture);
        Vector3 position = MapPages.GetLandPosition(0, x, y);
        return new Vector2(position.X, -position.Y);
    }

    protected override void Draw(in DrawContext context)
    {
        foam ??= World.GetService<IImageSource>().GetPicture("Map/foam");

        // After a whole round through the lanes, the streaks look the same as before, so the movement starts anew.
        float movement = (float)(World.ElapsedTime.TotalSeconds * Speed % (StreakPitch * lanes.Length));
        foreach (Vector2[] points in riverParts)
            DrawStreaks(context, points, movement);
    }

    void DrawStreaks(in DrawContext context, Vector2[] points, float movement)
    {
        float riverLength = (points.Length - 1) * PointPitch;
        for (int streak = -lanes.Length; streak * StreakPitch + movement < riverLength; streak++)
        {
            float distance = streak * StreakPitch + movement;
            if (distance <= 0f)
                continue;
            var lane = lanes[(streak + lanes.Length) % lanes.Length];
            float opacity = Math.Min(1f, Math.Min(distance, riverLength - distance) / FadeLength);
            DrawStreak(context, points, distance, lane, opacity);
        }
    }

    /// <param name="distance">The distance of the streak from the beginning of the river.</param>
    void DrawStreak(in DrawContext context, Vector2[] points, float distance, (float Offset, float Length) lane, float opacity)
    {
        int pointIndex = (int)(distance / PointPitch);
        Vector2 direction = points[pointIndex + 1] - points[pointIndex];
        Vector2 position = points[pointIndex] + direction * (distance / PointPitch - pointIndex);

        // A rotated picture isn't clipped at the edge of the view, so a streak is left out if it could cross this edge.
        var area = new Rect(position.X - PointPitch, position.Y - PointPitch, 2f * PointPitch, 2f * PointPitch);
        Rect bounds = area.TransformBounds(context.Matrix);
        Rect view = context.Clip;
        bool isInsideView = bounds.X >= view.X && bounds.Y >= view.Y && bounds.Right <= view.Right && bounds.Bottom <= view.Bottom;
        if (!isInsideView)
            return;

        Matrix3x2 transform = Matrix3x2.CreateScale(lane.Length, 1f)
            * Matrix3x2.CreateTranslation(0f, lane.Offset)
            * Matrix3x2.CreateRotation(MathF.Atan2(direction.Y, direction.X))
            * Matrix3x2.CreateTranslation(position);
        context.WithTransform(transform).Draw(foam!, foam!.Bounds, color.WithOpacity(opacity * MaxOpacity));
    }
}
