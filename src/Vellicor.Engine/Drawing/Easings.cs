namespace Vellicor.Engine;

/// <summary>How things move: from a share of the time (0 to 1) to a share of the way.</summary>
public delegate float Easing(float time);

/// <summary>The curves that are used all over the game.</summary>
public static class Easings
{
    /// <summary>Quick at first, soft at the end.</summary>
    public static readonly Easing Out = t => 1f - (1f - t) * (1f - t) * (1f - t);
    /// <summary>Soft at both ends.</summary>
    public static readonly Easing InOut = t => t * t * (3f - 2f * t);
    /// <summary>Opens a window: a little too far, then back. Goes above 1.</summary>
    public static readonly Easing Open = CreateThrough((0f, 0f), (0.7f, 1.05f), (1f, 1f));
    /// <summary>Lets a toast or tooltip appear.</summary>
    public static readonly Easing Pop = CreateThrough((0f, 0f), (0.7f, 1.08f), (1f, 1f));

    /// <summary>Goes through the given points, slowing down before each.</summary>
    public static Easing CreateThrough(params (float Time, float Value)[] points) => time =>
    {
        int next = 1;
        while (next < points.Length - 1 && time > points[next].Time)
            next++;
        (float fromTime, float from) = points[next - 1];
        (float toTime, float to) = points[next];
        float share = Math.Clamp((time - fromTime) / (toTime - fromTime), 0f, 1f);
        return from + (to - from) * Out(share);
    };
}
