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

    /// <summary>Direction from one point to another in degrees, −180 to 180; 0 is to the right, 90 up.</summary>
    public static float GetAngle(Vector2 start, Vector2 end) => MathF.Atan2(end.Y - start.Y, end.X - start.X) * RadiansToDegrees;
}
