using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A smooth line through points. The picture is stroked along it, the walk grid is filled along it.</summary>
sealed class Curve
{
    public SKPath Path { get; }
    /// <summary>Points along the line, one unit apart.</summary>
    public SKPoint[] Steps { get; }

    public Curve(IReadOnlyList<SKPoint> points)
    {
        Path = Outline.Through([.. points], new bool[points.Count], isClosed: false);
        using var measure = new SKPathMeasure(Path);
        Steps = new SKPoint[(int)measure.Length + 1];
        for (int i = 0; i < Steps.Length; i++)
            Steps[i] = measure.GetPosition(i);
    }

    /// <summary>Points from a text such as "110,602 112,560".</summary>
    public static IEnumerable<SKPoint> Points(string text) =>
        from pair in text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        let comma = pair.IndexOf(',')
        select new SKPoint(Number(pair[..comma]), Number(pair[(comma + 1)..]));

    public int Nearest(SKPoint place)
    {
        int best = 0;
        for (int i = 1; i < Steps.Length; i++)
            if (SKPoint.DistanceSquared(Steps[i], place) < SKPoint.DistanceSquared(Steps[best], place))
                best = i;
        return best;
    }

    public bool IsNear(SKPoint place, float distance)
    {
        const int stride = 5;
        for (int i = 0; i < Steps.Length; i += stride)
            if (SKPoint.DistanceSquared(Steps[i], place) < distance * distance)
                return true;
        return false;
    }

    /// <summary>Where the line runs at a step, in degrees; 0 is to the right, 90 down.</summary>
    public float Angle(int step)
    {
        SKPoint ahead = Steps[Math.Min(step + 6, Steps.Length - 1)] - Steps[Math.Max(step - 6, 0)];
        return MathF.Atan2(ahead.Y, ahead.X) * 180f / MathF.PI;
    }

    /// <summary>A soft closed shape around the origin, different for every dice.</summary>
    public static SKPath Blob(Dice dice, float width, float height, float rough = 0.14f)
    {
        const int corners = 12;
        var points = new SKPoint[corners];
        for (int i = 0; i < corners; i++)
        {
            float angle = MathF.Tau * i / corners, reach = dice.Between(1f - rough, 1f + rough);
            points[i] = new SKPoint(MathF.Cos(angle) * width * reach, MathF.Sin(angle) * height * reach);
        }
        return Ring(points);
    }

    /// <summary>A closed curve that touches the middle of every side of the polygon.</summary>
    public static SKPath Ring(IReadOnlyList<SKPoint> points)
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
