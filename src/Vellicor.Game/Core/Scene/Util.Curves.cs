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

    /// <summary>The direction from one point to another in degrees, from −180 to 180. 0 is to the right, 90 is up.</summary>
    public static float GetAngle(Vector2 start, Vector2 end) => MathF.Atan2(end.Y - start.Y, end.X - start.X) * RadiansToDegrees;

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
