using System.Numerics;

namespace Vellicor.Game;

/// <summary>A filled polygon with eight corners around its middle. Behind it, lines show how far each corner can be from the middle.</summary>
sealed class StatPolygon : Graphic
{
    const int CornerCount = 8;
    const float LineWidth = 2f;

    static readonly Color fillColor = Theme.Gold.WithOpacity(0.65f);
    static readonly Color lineColor = Color.FromHex("435075");

    /// <summary>Where the outline crosses the row that is being drawn: horizontal positions from left to right.</summary>
    readonly float[] crossings = new float[CornerCount];

    float radius;

    /// <summary>The corners relative to the middle, clockwise from the top.</summary>
    public Vector2[] Corners { get; } = new Vector2[CornerCount];

    /// <summary>The point at a distance from the middle in the direction of a corner, relative to the middle.</summary>
    public static Vector2 GetPointTowardsCorner(int index, float distance)
    {
        (float sin, float cos) = MathF.SinCos(index * MathF.Tau / CornerCount);
        return new Vector2(sin, -cos) * distance;
    }

    /// <summary>Fills the polygon row by row with a white image, because sprites can only show rectangles.</summary>
    protected override void Draw(in DrawContext context)
    {
        Image whiteImage = World.GetService<IImageSource>().GetPicture("Kit/white");
        Rect imageCentre = whiteImage.Bounds.Expand(-whiteImage.Bounds.Width / 4f);    // At the edges, neighbouring images of the atlas could shine through.
        for (float y = -radius; y < radius; y++)
        {
            float rowCentreY = y + 0.5f;
            int crossingCount = FindCrossings(rowCentreY);
            for (int i = 0; i + 1 < crossingCount; i += 2)
            {
                float left = crossings[i];
                float right = crossings[i + 1];
                context.DrawPart(whiteImage, imageCentre, new Rect(left, y, right - left, 1f), fillColor);
            }
        }
    }

    /// <summary>Writes into <see cref="crossings"/> where the polygon's outline crosses a horizontal line.</summary>
    /// <returns>The number of crossings. The line is inside the polygon from the first to the second crossing, from the third to the fourth, and so on.</returns>
    int FindCrossings(float y)
    {
        int count = 0;
        for (int i = 0; i < CornerCount; i++)
        {
            Vector2 start = Corners[i];
            Vector2 end = Corners[(i + 1) % CornerCount];
            bool isStartAbove = start.Y <= y;
            bool isEndAbove = end.Y <= y;
            if (isStartAbove == isEndAbove)
                continue;

            float ratioFromStart = (y - start.Y) / (end.Y - start.Y);
            crossings[count] = start.X + ratioFromStart * (end.X - start.X);
            count++;
        }
        Array.Sort(crossings, 0, count);
        return count;
    }

    internal static StatPolygon Build(SceneObject parent, Vector2 centre, float radius)
    {
        StatPolygon polygon = Kit.Container(parent, "graph", new Rect(centre.X, centre.Y, 0f, 0f)).AddComponent<StatPolygon>();
        polygon.radius = radius;
        for (int i = 0; i < CornerCount; i++)
        {
            AddLine(polygon.Object, start: Vector2.Zero, end: GetPointTowardsCorner(i, radius));
            AddSide(polygon.Object, i, radius * 0.5f);
            AddSide(polygon.Object, i, radius);
        }
        return polygon;
    }

    /// <summary>Adds the line from a corner to the next one.</summary>
    static void AddSide(SceneObject parent, int index, float distance) =>
        AddLine(parent, GetPointTowardsCorner(index, distance), GetPointTowardsCorner(index + 1, distance));

    static void AddLine(SceneObject parent, Vector2 start, Vector2 end)
    {
        Vector2 direction = end - start;
        float angleInDegrees = MathF.Atan2(direction.Y, direction.X) * 180f / MathF.PI;
        Sprite line = Kit.NineSlice(parent, new Rect(start.X, start.Y, direction.Length(), LineWidth), "white");
        line.Pivot = new Vector2(0f, 0.5f);
        line.Color = lineColor;
        line.Object.LocalRotation = new Vector3(0f, 0f, angleInDegrees);
    }
}
