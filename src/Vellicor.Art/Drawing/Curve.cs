using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A smooth line through points. The picture is stroked along it, the walk grid is filled along it.</summary>
sealed class Curve
{
    public SKPath Path { get; }
    /// <summary>Points along the line, one unit apart.</summary>
    public SKPoint[] Samples { get; }

    public Curve(IReadOnlyList<SKPoint> points)
    {
        Path = Paths.CreateCurve([.. points], new bool[points.Count], isClosed: false);
        using var measure = new SKPathMeasure(Path);
        Samples = new SKPoint[(int)measure.Length + 1];
        for (int i = 0; i < Samples.Length; i++)
            Samples[i] = measure.GetPosition(i);
    }

    /// <summary>Points from a text such as "110,602 112,560".</summary>
    public static IEnumerable<SKPoint> ParsePoints(string text) =>
        from pair in text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        let comma = pair.IndexOf(',')
        select new SKPoint(Number(pair[..comma]), Number(pair[(comma + 1)..]));

    public int FindNearestSample(SKPoint place)
    {
        int best = 0;
        for (int i = 1; i < Samples.Length; i++)
            if (SKPoint.DistanceSquared(Samples[i], place) < SKPoint.DistanceSquared(Samples[best], place))
                best = i;
        return best;
    }

    public bool IsNear(SKPoint place, float distance)
    {
        const int stride = 5;
        for (int i = 0; i < Samples.Length; i += stride)
            if (SKPoint.DistanceSquared(Samples[i], place) < distance * distance)
                return true;
        return false;
    }

    /// <summary>Where the line runs at a step, in degrees; 0 is to the right, 90 down.</summary>
    public float GetAngle(int step)
    {
        SKPoint ahead = Samples[Math.Min(step + 6, Samples.Length - 1)] - Samples[Math.Max(step - 6, 0)];
        return MathF.Atan2(ahead.Y, ahead.X) * 180f / MathF.PI;
    }

    /// <summary>A soft closed shape around the origin, different for every random.</summary>
    public static SKPath CreateBlob(SeededRandom random, float width, float height, float rough = 0.14f)
    {
        const int corners = 12;
        var points = new SKPoint[corners];
        for (int i = 0; i < corners; i++)
        {
            float angle = MathF.Tau * i / corners, reach = random.NextFloat(1f - rough, 1f + rough);
            points[i] = new SKPoint(MathF.Cos(angle) * width * reach, MathF.Sin(angle) * height * reach);
        }
        return CreateRoundedPolygon(points);
    }

    /// <summary>A closed curve that touches the middle of every side of the polygon.</summary>
    public static SKPath CreateRoundedPolygon(IReadOnlyList<SKPoint> points)
    {
        var path = new SKPathBuilder();
        path.MoveTo(Middle(points[^1], points[0]));
        for (int i = 0; i < points.Count; i++)
            path.QuadTo(points[i], Middle(points[i], points[(i + 1) % points.Count]));
        path.Close();
        return path.Detach();
    }

    static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2f, (a.Y + b.Y) / 2f);

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
