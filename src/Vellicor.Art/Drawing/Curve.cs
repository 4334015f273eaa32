using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A smooth line through points, such as a road or a river of the map.</summary>
sealed class Curve
{
    public Curve(IReadOnlyList<SKPoint> points)
    {
        bool[] allSmooth = new bool[points.Count];
        Line = Paths.CreateCurve([.. points], isCorner: allSmooth, isClosed: false);
        using var measure = new SKPathMeasure(Line);
        Samples = new SKPoint[(int)measure.Length + 1];
        for (int i = 0; i < Samples.Length; i++)
            Samples[i] = measure.GetPosition(distance: i);
    }

    public SKPath Line { get; }

    /// <summary>Points along the line from its start to its end, one unit apart.</summary>
    public SKPoint[] Samples { get; }

    /// <summary>Reads points from a text such as "110,602 112,560", which contains the x and the y coordinate of each point.</summary>
    public static IEnumerable<SKPoint> ParsePoints(string text)
    {
        foreach (string pair in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int comma = pair.IndexOf(',');
            yield return new SKPoint(ParseNumber(pair[..comma]), ParseNumber(pair[(comma + 1)..]));
        }
    }

    static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>The index of the sample that is closest to a point.</summary>
    public int FindNearestSample(SKPoint point)
    {
        int nearest = 0;
        for (int i = 1; i < Samples.Length; i++)
            if (SKPoint.DistanceSquared(Samples[i], point) < SKPoint.DistanceSquared(Samples[nearest], point))
                nearest = i;
        return nearest;
    }

    /// <summary>Whether the line passes a point at less than this distance. Only every fifth sample is tested, which is quick and exact enough.</summary>
    public bool IsNear(SKPoint point, float distance)
    {
        const int stride = 5;
        for (int i = 0; i < Samples.Length; i += stride)
            if (SKPoint.DistanceSquared(Samples[i], point) < distance * distance)
                return true;
        return false;
    }

    /// <summary>The direction of the line at a sample, in degrees: 0 is to the right, 90 down.</summary>
    public float GetAngle(int sampleIndex)
    {
        const int samplesOnEachSide = 6;    // so many that small bends don't count
        SKPoint start = Samples[Math.Max(sampleIndex - samplesOnEachSide, 0)];
        SKPoint end = Samples[Math.Min(sampleIndex + samplesOnEachSide, Samples.Length - 1)];
        SKPoint direction = end - start;
        return MathF.Atan2(direction.Y, direction.X) * 180f / MathF.PI;
    }
}
