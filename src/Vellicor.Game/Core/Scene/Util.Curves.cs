using System.Numerics;

namespace Vellicor.Game;

public static partial class Util
{
    const float RadiansToDegrees = 57.29578f;

    /// <summary>A point of the curve that leaves a towards b and arrives at c.</summary>
    public static Vector2 Bezier(float t, Vector2 a, Vector2 b, Vector2 c) =>
        Vector2.Lerp(Vector2.Lerp(a, b, t), Vector2.Lerp(b, c, t), t);

    /// <summary>A point of the arc on which a shot flies; its highest point lies nearer to the start.</summary>
    public static Vector2 Bezier(Vector2 start, Vector2 end, float time, float height)
    {
        Vector2 control = start + (end - start) / 2.7f;
        control.Y += height;
        return Bezier(time, start, control, end);
    }

    /// <summary>Points along the arc, both ends included. Short ways get a flatter, finer arc when `autoFixedRes` is set.</summary>
    public static List<Vector2> GetBezierList(Vector2 start, Vector2 end, float height, int resolution, bool autoFixedRes)
    {
        const float shortWay = 8f;
        if (autoFixedRes && Vector2.Distance(start, end) < shortWay)
        {
            resolution = (int)MathF.Round(resolution * 1.5f);
            height *= 0.5f;
        }
        resolution = Math.Max(1, resolution);
        var points = new List<Vector2>(resolution + 1);
        for (int i = 0; i <= resolution; i++)
            points.Add(Bezier(start, end, i / (float)resolution, height));
        return points;
    }

    /// <summary>Direction from one point to another in degrees, −180 to 180; 0 is to the right, 90 up.</summary>
    public static float GetAngle(Vector2 start, Vector2 end) => MathF.Atan2(end.Y - start.Y, end.X - start.X) * RadiansToDegrees;

    /// <summary>Angle between `from` and the way from v2 to v1, in degrees; negative when that way leads up.</summary>
    public static float AngleBetweenVector2(Vector2 from, Vector2 v1, Vector2 v2)
    {
        Vector2 way = v1 - v2;
        float lengths = MathF.Sqrt(from.LengthSquared() * way.LengthSquared());
        if (lengths < 1e-15f)
            return 0f;
        float angle = MathF.Acos(Math.Clamp(Vector2.Dot(from, way) / lengths, -1f, 1f)) * RadiansToDegrees;
        return way.Y > 0f ? -angle : angle;
    }

    /// <summary>A rough width of a text: 1 for Latin letters and digits, 0.2 for blanks and stops, 2 for all others, rounded up.</summary>
    public static int GetTextSize(string text)
    {
        float width = 0f;
        foreach (char letter in text)
            width += char.IsAsciiLetterOrDigit(letter) ? 1f : letter is ' ' or ',' or '.' ? 0.2f : 2f;
        return (int)MathF.Ceiling(width);
    }
}
