using System.Numerics;

namespace Vellicor.Game;

public static partial class Util
{
    const float RadiansToDegrees = 57.29578f;

    /// <summary>A point of the quadratic Bézier curve from a to c with the control point b. t goes from 0 to 1.</summary>
    public static Vector2 Bezier(float t, Vector2 a, Vector2 b, Vector2 c) =>
        Vector2.Lerp(Vector2.Lerp(a, b, t), Vector2.Lerp(b, c, t), t);

    /// <summary>A point of the arc on which a projectile flies. The arc's highest point is nearer to the start than to the end.</summary>
    /// <param name="time">From 0 at the start to 1 at the end.</param>
    /// <param name="height">How far the control point lies above the straight line.</param>
    public static Vector2 Bezier(Vector2 start, Vector2 end, float time, float height)
    {
        const float distanceDivisor = 2.7f;    // with 2, the highest point would be in the middle
        Vector2 control = start + (end - start) / distanceDivisor;
        control.Y += height;
        return Bezier(time, start, control, end);
    }

    /// <summary>The points of a projectile's arc, including both ends.</summary>
    /// <param name="lineCount">The number of lines between the points.</param>
    /// <param name="refinesShortArcs">Whether the arc over a short distance is flatter and has more points.</param>
    static List<Vector2> GetArcPoints(Vector2 start, Vector2 end, float height, int lineCount, bool refinesShortArcs)
    {
        const float shortDistance = 8f;
        const float lineFactorOfShortArcs = 1.5f;
        const float heightFactorOfShortArcs = 0.5f;

        bool isShortArc = Vector2.Distance(start, end) < shortDistance;
        if (refinesShortArcs && isShortArc)
        {
            lineCount = (int)MathF.Round(lineCount * lineFactorOfShortArcs);
            height *= heightFactorOfShortArcs;
        }

        lineCount = Math.Max(1, lineCount);
        var points = new List<Vector2>(lineCount + 1);
        for (int i = 0; i <= lineCount; i++)
            points.Add(Bezier(start, end, i / (float)lineCount, height));
        return points;
    }

    /// <summary>The direction from one point to another in degrees, from −180 to 180. 0 is to the right, 90 is up.</summary>
    public static float GetAngle(Vector2 start, Vector2 end) => MathF.Atan2(end.Y - start.Y, end.X - start.X) * RadiansToDegrees;

    /// <summary>The angle in degrees between a direction and a line. It is negative when the line leads up, whatever the direction is.</summary>
    static float GetAngleToLine(Vector2 direction, Vector2 lineStart, Vector2 lineEnd)
    {
        const float nearlyZero = 1e-15f;

        Vector2 line = lineEnd - lineStart;
        float productOfLengths = MathF.Sqrt(direction.LengthSquared() * line.LengthSquared());
        if (productOfLengths < nearlyZero)
            return 0f;

        float cosine = Math.Clamp(Vector2.Dot(direction, line) / productOfLengths, -1f, 1f);
        float angleWithoutSign = MathF.Acos(cosine) * RadiansToDegrees;
        bool leadsUp = line.Y > 0f;
        return leadsUp ? -angleWithoutSign : angleWithoutSign;
    }

    /// <summary>
    /// The rough width of a text, measured in Latin letters and rounded up. Letters of other scripts count as two, and spaces, commas and periods as a fifth.
    /// </summary>
    public static int EstimateTextWidth(string text)
    {
        const float latinWidth = 1f;
        const float punctuationWidth = 0.2f;
        const float koreanWidth = 2f;

        float width = 0f;
        foreach (char letter in text)
        {
            if (char.IsAsciiLetterOrDigit(letter))
                width += latinWidth;
            else if (letter is ' ' or ',' or '.')
                width += punctuationWidth;
            else
                width += koreanWidth;
        }
        return (int)MathF.Ceiling(width);
    }
}
