using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Creates the paths of ovals, boxes, stars, bands and smooth curves.</summary>
static class Paths
{
    static readonly Dictionary<(string Text, bool IsClosed), SKPath> cache = [];

    /// <summary>A closed path from text in the notation of <see cref="ShapeExpression"/>, without variables. The path is cached.</summary>
    public static SKPath GetClosedPath(string text) => GetPath(text, isClosed: true);

    /// <summary>An open line from text in the notation of <see cref="ShapeExpression"/>, without variables. The path is cached.</summary>
    public static SKPath GetOpenPath(string text) => GetPath(text, isClosed: false);

    static SKPath GetPath(string text, bool isClosed)
    {
        lock (cache)
        {
            if (!cache.TryGetValue((text, isClosed), out SKPath? path))
            {
                path = ShapeExpression.Read(new SketchReader(text), isClosed).ConstantPath ?? throw new FormatException($"Variables in the shape {text}");
                cache[(text, isClosed)] = path;
            }
            return path;
        }
    }

    public static SKPath CreateOval(float centerX, float centerY, float radiusX, float radiusY)
    {
        var path = new SKPathBuilder();
        path.AddOval(new SKRect(centerX - radiusX, centerY - radiusY, centerX + radiusX, centerY + radiusY));
        return path.Detach();
    }

    /// <param name="radius">Radius of the rounded corners.</param>
    public static SKPath CreateBox(float left, float top, float width, float height, float radius)
    {
        var path = new SKPathBuilder();
        path.AddRoundRect(new SKRoundRect(new SKRect(left, top, left + width, top + height), radius));
        return path.Detach();
    }

    /// <summary>A star around the origin whose first point is at the top.</summary>
    /// <param name="innerRatio">Distance of the inner corners from the centre, as a ratio of the radius.</param>
    public static SKPath CreateStar(float radius, float innerRatio, int points = 5)
    {
        var corners = new SKPoint[points * 2];
        for (int i = 0; i < corners.Length; i++)
        {
            float angle = MathF.PI * i / points;
            float distance = i % 2 == 0 ? radius : radius * innerRatio;
            corners[i] = new SKPoint(MathF.Sin(angle) * distance, -MathF.Cos(angle) * distance);
        }
        using var path = new SKPathBuilder();
        path.AddPoly(corners, close: true);
        return path.Detach();
    }

    /// <summary>A round shape around the origin with random dents and bulges.</summary>
    /// <param name="roughness">How far a dent or a bulge may reach, as a ratio of the radius.</param>
    public static SKPath CreateBlob(SeededRandom random, float radiusX, float radiusY, float roughness)
    {
        const int cornerCount = 12;
        var corners = new SKPoint[cornerCount];
        for (int i = 0; i < cornerCount; i++)
        {
            float angle = MathF.Tau * i / cornerCount;
            float distance = random.NextFloat(1f - roughness, 1f + roughness);
            corners[i] = new SKPoint(MathF.Cos(angle) * radiusX * distance, MathF.Sin(angle) * radiusY * distance);
        }
        return CreateRoundedPolygon(corners);
    }

    /// <summary>A closed curve that touches the middle of each side of the polygon.</summary>
    static SKPath CreateRoundedPolygon(SKPoint[] corners)
    {
        var path = new SKPathBuilder();
        path.MoveTo(GetMiddle(corners[^1], corners[0]));
        for (int i = 0; i < corners.Length; i++)
        {
            SKPoint nextCorner = corners[(i + 1) % corners.Length];
            path.QuadTo(corners[i], GetMiddle(corners[i], nextCorner));
        }
        path.Close();
        return path.Detach();
    }

    /// <summary>The area that a line of this width with round ends covers.</summary>
    public static SKPath CreateBand(SKPath line, float width)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(line);
    }

    /// <summary>A band with round ends, such as an arm or a leg, that bends softly at the second of its three joints.</summary>
    public static SKPath CreateBentBand(ReadOnlySpan<SKPoint> joints, float width)
    {
        const float bend = 0.3f;
        SKPoint start = joints[0];
        SKPoint middle = joints[1];
        SKPoint end = joints[2];
        SKPoint outwards = middle + middle - start - end;
        SKPoint pointBeyondMiddle = middle + outwards.Times(bend);    // pulls the curve near to the middle joint
        var line = new SKPathBuilder();
        line.MoveTo(start);
        line.QuadTo(pointBeyondMiddle, end);
        using SKPath path = line.Detach();
        return CreateBand(path, width);
    }

    /// <summary>A straight shape with round ends whose radius changes from one end to the other.</summary>
    public static SKPath CreateTaper(SKPoint start, float startRadius, SKPoint end, float endRadius)
    {
        SKPoint line = end - start;
        SKPoint forward = line.Times(1f / MathF.Max(line.Length, 0.01f));    // the minimum avoids a division by 0 if both ends are the same
        SKPoint sideways = forward.GetPerpendicular();
        SKPoint startSide = sideways.Times(startRadius);
        SKPoint endSide = sideways.Times(endRadius);
        SKPoint[] pointsAroundStart = [start + startSide, start - forward.Times(startRadius), start - startSide];
        SKPoint[] pointsAroundEnd = [end - endSide, end + forward.Times(endRadius), end + endSide];
        SKPoint[] outline = [.. pointsAroundStart, .. pointsAroundEnd];
        bool[] allSmooth = new bool[outline.Length];
        return CreateCurve(outline, isCorner: allSmooth, isClosed: true);
    }

    /// <summary>A line through all points. It bends smoothly, except at the points that are marked as corners.</summary>
    public static SKPath CreateCurve(ReadOnlySpan<SKPoint> points, ReadOnlySpan<bool> isCorner, bool isClosed)
    {
        var path = new SKPathBuilder();
        path.MoveTo(points[0]);
        int segmentCount = isClosed ? points.Length : points.Length - 1;
        for (int i = 0; i < segmentCount; i++)
        {
            int nextIndex = (i + 1) % points.Length;
            SKPoint start = points[i];
            SKPoint end = points[nextIndex];
            bool isStraight = isCorner[i] && isCorner[nextIndex];
            if (isStraight)
            {
                path.LineTo(end);
                continue;
            }
            SKPoint segment = end - start;
            SKPoint startHandle = GetHandle(points, i, isCorner[i], segment, isClosed);
            SKPoint endHandle = GetHandle(points, nextIndex, isCorner[nextIndex], segment, isClosed);
            path.CubicTo(start + startHandle, end - endHandle, end);
        }
        if (isClosed)
            path.Close();
        return path.Detach();
    }

    /// <summary>
    /// The vector between a point of the curve and its Bézier control point. It points in the direction in which the curve runs. Where a segment starts, the
    /// vector is added to the point; where a segment ends, it is subtracted.
    /// </summary>
    static SKPoint GetHandle(ReadOnlySpan<SKPoint> points, int index, bool isCorner, SKPoint segment, bool isClosed)
    {
        const float cornerRatio = 1f / 3f;
        const float smoothRatio = 0.36f;
        return isCorner ? segment.Times(cornerRatio) : GetDirection(points, index, isClosed).Times(segment.Length * smoothRatio);
    }

    /// <summary>
    /// The direction of a smooth curve at one of its points: from the previous point to the next point, as a vector of length 1. An open curve has no previous
    /// point at its start and no next point at its end, so the point itself is used instead.
    /// </summary>
    static SKPoint GetDirection(ReadOnlySpan<SKPoint> points, int index, bool isClosed)
    {
        int lastIndex = points.Length - 1;
        int previousIndex = index - 1;
        int nextIndex = index + 1;
        if (index == 0)
            previousIndex = isClosed ? lastIndex : 0;
        if (index == lastIndex)
            nextIndex = isClosed ? 0 : lastIndex;
        SKPoint direction = points[nextIndex] - points[previousIndex];
        return direction.Times(1f / MathF.Max(direction.Length, 0.0001f));    // the minimum avoids a division by 0 if both points are the same
    }

    public static SKPath Translate(this SKPath path, float x, float y)
    {
        var translated = new SKPath();
        path.Transform(SKMatrix.CreateTranslation(x, y), translated);
        return translated;
    }

    public static SKPoint GetMiddle(SKPoint start, SKPoint end) => new((start.X + end.X) / 2f, (start.Y + end.Y) / 2f);

    public static SKPoint Times(this SKPoint vector, float factor) => new(vector.X * factor, vector.Y * factor);

    /// <summary>A vector of the same length at a right angle, a quarter turn clockwise.</summary>
    public static SKPoint GetPerpendicular(this SKPoint vector) => new(-vector.Y, vector.X);
}
