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

    /// <summary>
    /// The lanes in which streaks flow: the distance of the lane from the river's middle, and the length of its streaks in relation to the picture.
    /// The first streak flows in the first lane, the second one in the second lane, and so on.
    /// </summary>
    static readonly (float DistanceFromMiddle, float LengthRatio)[] lanes = [(-7f, 1f), (5f, 0.6f), (-1f, 0.4f), (8f, 0.8f)];

    /// <summary>
    /// The streaks use the lanes in turn. After this many streaks the first lane comes again, so the river looks as before and the animation can repeat.
    /// </summary>
    static int StreaksUntilRepetition => lanes.Length;

    static readonly Color lava = Color.FromHex("FFE88A");

    /// <summary>The points of each river on the land, with y going down. A river that passes below a bridge consists of several parts.</summary>
    readonly List<Vector2[]> riverParts = [];
    Color color;
    Image? foam;

    public static void Build(SceneObject land, string region)
    {
        MapRivers rivers = new SceneObject("rivers", land).AddComponent<MapRivers>();
        string[] lines = (MapFiles.Read("rivers") ?? "").Split('\n');
        foreach (string line in lines)
        {
            string[] columns = line.Split('\t');
            string regionOfRiver = columns[0];
            if (regionOfRiver == region)
                rivers.riverParts.Add(ParsePoints(columns[1]));
        }
        rivers.color = region == "hellfire" ? lava : Color.White;
    }

    /// <param name="text">Points such as "12,196 24,195", from the upper left corner of the lowest page.</param>
    static Vector2[] ParsePoints(string text) => [.. text.Split(' ').Select(ParsePoint)];

    static Vector2 ParsePoint(string text)
    {
        string[] coordinates = text.Split(',');
        float x = float.Parse(coordinates[0], CultureInfo.InvariantCulture);
        float y = float.Parse(coordinates[1], CultureInfo.InvariantCulture);
        return MapScroll.WithYDown(MapPages.GetLandPosition(page: 0, x, y));
    }

    protected override void Draw(in DrawContext context)
    {
        foam ??= World.GetService<IImageSource>().GetPicture("Map/foam");

        float distanceUntilRepetition = StreakPitch * StreaksUntilRepetition;
        float distanceSinceRepetition = (float)(World.ElapsedTime.TotalSeconds * Speed % distanceUntilRepetition);
        foreach (Vector2[] points in riverParts)
            DrawStreaks(context, points, distanceSinceRepetition);
    }

    /// <param name="distanceSinceRepetition">How far each streak has flowed since the animation last began anew, in units of the land.</param>
    void DrawStreaks(in DrawContext context, Vector2[] points, float distanceSinceRepetition)
    {
        float riverLength = (points.Length - 1) * PointPitch;
        int streaksBeforeSource = StreaksUntilRepetition;
        float GetDistanceFromSource(int streak) => (streak - streaksBeforeSource) * StreakPitch + distanceSinceRepetition;

        for (int streak = 0; GetDistanceFromSource(streak) < riverLength; streak++)
        {
            float distanceFromSource = GetDistanceFromSource(streak);
            bool hasLeftSource = distanceFromSource > 0f;
            if (!hasLeftSource)
                continue;

            float distanceToNearestEnd = Math.Min(distanceFromSource, riverLength - distanceFromSource);
            float opacity = Math.Min(1f, distanceToNearestEnd / FadeLength);
            DrawStreak(context, points, distanceFromSource, lanes[streak % lanes.Length], opacity);
        }
    }

    void DrawStreak(in DrawContext context, Vector2[] points, float distanceFromSource, (float DistanceFromMiddle, float LengthRatio) lane, float opacity)
    {
        var (riverPosition, flowDirection) = GetPositionOnRiver(points, distanceFromSource);
        if (!IsInsideView(context, riverPosition))
            return;

        var changeLength = Matrix3x2.CreateScale(lane.LengthRatio, 1f);
        var moveToLane = Matrix3x2.CreateTranslation(0f, lane.DistanceFromMiddle);
        var turnDownstream = Matrix3x2.CreateRotation(MathF.Atan2(flowDirection.Y, flowDirection.X));
        var moveToRiver = Matrix3x2.CreateTranslation(riverPosition);
        DrawContext streakContext = context.WithTransform(changeLength * moveToLane * turnDownstream * moveToRiver);
        streakContext.DrawWithMargin(foam!, foam!.Bounds, color.WithOpacity(opacity * MaxOpacity));
    }

    static (Vector2 Position, Vector2 FlowDirection) GetPositionOnRiver(Vector2[] points, float distanceFromSource)
    {
        float distanceInPoints = distanceFromSource / PointPitch;
        int pointIndex = (int)distanceInPoints;
        float progressToNextPoint = distanceInPoints - pointIndex;
        Vector2 stepToNextPoint = points[pointIndex + 1] - points[pointIndex];
        return (points[pointIndex] + stepToNextPoint * progressToNextPoint, stepToNextPoint);
    }

    /// <summary>
    /// Whether a streak at this position lies completely in the view. A rotated picture isn't clipped at the view's edge, so all other streaks are left out.
    /// </summary>
    static bool IsInsideView(in DrawContext context, Vector2 position)
    {
        var streakArea = new Rect(position.X - PointPitch, position.Y - PointPitch, 2f * PointPitch, 2f * PointPitch);
        Rect bounds = streakArea.TransformBounds(context.Matrix);
        Rect view = context.Clip;
        return bounds.X >= view.X && bounds.Y >= view.Y && bounds.Right <= view.Right && bounds.Bottom <= view.Bottom;
    }
}
