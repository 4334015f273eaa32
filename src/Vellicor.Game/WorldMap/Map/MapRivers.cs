using System.Globalization;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Foam that flows down a region's rivers, and under their bridges.</summary>
sealed class MapRivers : Graphic
{
    const float Speed = 15f, Pitch = 33f, FadeLength = 30f, Strength = 0.75f;

    /// <summary>From one point of a piece to the next.</summary>
    const float Stride = 12f;

    /// <summary>How far from the river's middle the streaks lie, one after the other, and how long they are.</summary>
    static readonly (float Side, float Length)[] lanes = [(-7f, 1f), (5f, 0.6f), (-1f, 0.4f), (8f, 0.8f)];

    static readonly Color lava = Color.FromHex("FFE88A");

    Vector2[][] pieces = [];
    Color color;
    Image? foam;

    public static void Build(SceneObject land, string region)
    {
        MapRivers rivers = new SceneObject("rivers", land).AddComponent<MapRivers>();
        rivers.pieces = [.. (MapFiles.Read("rivers") ?? "").Split('\n').Select(line => line.Split('\t'))
            .Where(row => row[0] == region).Select(row => Points(row[1]))];
        rivers.color = region == "hellfire" ? lava : Color.White;
    }

    static Vector2[] Points(string text) => [.. text.Split(' ').Select(point => point.Split(',')).Select(point =>
    {
        Vector3 place = MapPages.GetLandPosition(0, float.Parse(point[0], CultureInfo.InvariantCulture), float.Parse(point[1], CultureInfo.InvariantCulture));
        return new Vector2(place.X, -place.Y);
    })];

    protected override void Draw(in DrawContext context)
    {
        foam ??= World.GetService<IImageSource>().GetPicture("Map/foam");
        float way = (float)(World.ElapsedTime.TotalSeconds * Speed % (Pitch * lanes.Length));
        foreach (Vector2[] piece in pieces)
        {
            float length = (piece.Length - 1) * Stride;
            // A streak keeps its lane from one end to the other.
            for (int streak = -lanes.Length; streak * Pitch + way < length; streak++)
                if (streak * Pitch + way is > 0f and var at)
                    DrawStreak(context, piece, at, lanes[(streak + lanes.Length) % lanes.Length], Math.Min(1f, Math.Min(at, length - at) / FadeLength));
        }
    }

    void DrawStreak(in DrawContext context, Vector2[] piece, float at, (float Side, float Length) lane, float strength)
    {
        int point = (int)(at / Stride);
        Vector2 step = piece[point + 1] - piece[point], place = piece[point] + step * (at / Stride - point);
        // What is turned isn't cut at the view's edge.
        Rect box = new Rect(place.X - Stride, place.Y - Stride, 2f * Stride, 2f * Stride).TransformBounds(context.Matrix), view = context.Clip;
        if (box.X < view.X || box.Y < view.Y || box.Right > view.Right || box.Bottom > view.Bottom)
            return;
        Matrix3x2 flow = Matrix3x2.CreateScale(lane.Length, 1f) * Matrix3x2.CreateTranslation(0f, lane.Side)
            * Matrix3x2.CreateRotation(MathF.Atan2(step.Y, step.X)) * Matrix3x2.CreateTranslation(place);
        context.WithTransform(flow).Draw(foam!, foam!.Bounds, color.WithOpacity(strength * Strength));
    }
}
