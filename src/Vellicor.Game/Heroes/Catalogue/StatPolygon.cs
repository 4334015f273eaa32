using System.Numerics;

namespace Vellicor.Game;

/// <summary>A filled polygon with eight corners around its middle. Behind it, lines show how far each corner can be from the middle.</summary>
sealed class StatPolygon : Graphic
{
    const int CornerCount = 8;
    const float LineWidth = 2f;

    static readonly Color fillColor = Theme.Gold.WithOpacity(0.65f);
    static readonly Color lineColor = Color.FromHex("435075");

    /// <summary>Memory for the result of <see cref="FindCrossings"/>, which is used again for each line.</summary>
    readonly float[] crossingBuffer = new float[CornerCount];

    float radius;

    /// <summary>The corners relative to the middle, clockwise from the top.</summary>
    public Vector2[] Corners { get; } = new Vector2[CornerCount];

    /// <summary>The point that lies at this distance from the middle, in the direction of a corner. Its coordinates are relative to the middle.</summary>
    public static Vector2 GetPointTowardsCorner(int index, float distance)
    {
        float angle = index * MathF.Tau / CornerCount;
        return new Vector2(MathF.Sin(angle), -MathF.Cos(angle)) * distance;
    }

    /// <summary>
    /// Fills the polygon with horizontal strips that are one unit high. Each strip is a stretched white image, because images can only be drawn as rectangles.
    /// </summary>
    protected override void Draw(in DrawContext context)
    {
        Image whiteImage = World.GetService<IImageSource>().GetPicture("Kit/white");
        Rect whiteArea = GetAreaWithoutEdges(whiteImage);
        for (float y = -radius; y < radius; y++)
        {
            float rowCentreY = y + 0.5f;
            ReadOnlySpan<float> crossings = FindCrossings(rowCentreY);
            for (int i = 0; i + 1 < crossings.Length; i += 2)
            {
                float left = crossings[i];
                float right = crossings[i + 1];
                context.DrawPart(whiteImage, whiteArea, new Rect(left, y, right - left, 1f), fillColor);
            }
        }
    }

    /// <summary>The middle part of an image. Its edges are left out, because neighbouring images of the atlas could shine through there.</summary>
    static Rect GetAreaWithoutEdges(Image image)
    {
        float edgeWidth = image.Bounds.Width / 4f;
        return image.Bounds.Expand(-edgeWidth);
    }

    /// <summary>Finds the horizontal positions at which the polygon's outline crosses a horizontal line.</summary>
    /// <returns>
    /// The positions from left to right, valid until the next call. The line is inside the polygon from the first to the second crossing, from the third to the
    /// fourth, and so on.
    /// </returns>
    ReadOnlySpan<float> FindCrossings(float lineY)
    {
        int count = 0;
        for (int i = 0; i < CornerCount; i++)
        {
            Vector2 start = Corners[i];
            Vector2 end = Corners[(i + 1) % CornerCount];
            bool isStartAboveLine = start.Y <= lineY;    // Y grows downwards
            bool isEndAboveLine = end.Y <= lineY;
            if (isStartAboveLine == isEndAboveLine)
                continue;

            float ratioFromStart = (lineY - start.Y) / (end.Y - start.Y);
            crossingBuffer[count] = start.X + ratioFromStart * (end.X - start.X);
            count++;
        }
        Array.Sort(crossingBuffer, 0, count);
        return crossingBuffer.AsSpan(0, count);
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

    /// <summary>Adds a side of a polygon: the line from a corner to the next one. Both lie at the given distance from the middle.</summary>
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
