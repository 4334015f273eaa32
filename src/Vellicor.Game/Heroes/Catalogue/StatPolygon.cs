using System.Numerics;

namespace Vellicor.Game;

/// <summary>A filled shape with eight corners round its middle, on a web of lines.</summary>
sealed class StatPolygon : Graphic
{
    const int Count = 8;
    const float LineWidth = 2f;

    static readonly Color fill = Theme.Gold.WithOpacity(0.65f), web = Color.FromHex("435075");

    readonly float[] crossings = new float[Count];
    float radius;

    public Vector2[] Corners { get; } = new Vector2[Count];

    /// <summary>A place on the way to a corner, from the middle.</summary>
    public static Vector2 GetPointTowardsCorner(int index, float distance)
    {
        (float sin, float cos) = MathF.SinCos(index * MathF.Tau / Count);
        return new Vector2(sin, -cos) * distance;
    }

    /// <summary>Row by row: a shape like this has no picture of its own.</summary>
    protected override void Draw(in DrawContext context)
    {
        Image white = World.GetService<IImageSource>().GetPicture("Kit/white");
        Rect inside = white.Bounds.Expand(-white.Bounds.Width / 4f);
        for (float y = -radius; y < radius; y++)
        {
            int count = Cross(y + 0.5f);
            for (int i = 0; i + 1 < count; i += 2)
                context.Draw(white, inside, new Rect(crossings[i], y, crossings[i + 1] - crossings[i], 1f), fill);
        }
    }

    /// <summary>Finds where the outline crosses a row, from left to right.</summary>
    int Cross(float y)
    {
        int count = 0;
        for (int i = 0; i < Count; i++)
        {
            Vector2 from = Corners[i], to = Corners[(i + 1) % Count];
            if (from.Y <= y != to.Y <= y)
                crossings[count++] = from.X + (y - from.Y) / (to.Y - from.Y) * (to.X - from.X);
        }
        Array.Sort(crossings, 0, count);
        return count;
    }

    internal static StatPolygon Build(SceneObject parent, Vector2 middle, float radius)
    {
        StatPolygon polygon = Kit.Container(parent, "graph", new Rect(middle.X, middle.Y, 0f, 0f)).AddComponent<StatPolygon>();
        polygon.radius = radius;
        for (int i = 0; i < Count; i++)
        {
            AddLine(polygon.Object, default, GetPointTowardsCorner(i, radius));
            foreach (float share in (ReadOnlySpan<float>)[0.5f, 1f])
                AddLine(polygon.Object, GetPointTowardsCorner(i, radius * share), GetPointTowardsCorner(i + 1, radius * share));
        }
        return polygon;
    }

    static void AddLine(SceneObject parent, Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        Sprite line = Kit.NineSlice(parent, new Rect(from.X, from.Y, way.Length(), LineWidth), "white");
        line.Pivot = new Vector2(0f, 0.5f);
        line.Color = web;
        line.Object.LocalRotation = new Vector3(0f, 0f, MathF.Atan2(way.Y, way.X) * 180f / MathF.PI);
    }
}
