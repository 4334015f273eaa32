namespace Vellicor.Engine;

/// <summary>An easing function: converts the elapsed time of an animation (0 to 1) to the progress of its movement (0 to 1).</summary>
public delegate float Easing(float time);

/// <summary>The easings that all animations of the game use.</summary>
public static class Easings
{
    /// <summary>Starts fast and slows down.</summary>
    public static readonly Easing Out = time => 1f - (1f - time) * (1f - time) * (1f - time);

    /// <summary>Speeds up and slows down again.</summary>
    public static readonly Easing InOut = time => time * time * (3f - 2f * time);

    /// <summary>For opening windows: grows a little beyond the final size, then returns to it.</summary>
    public static readonly Easing Open = CreateThrough((0f, 0f), (0.7f, 1.05f), (1f, 1f));

    /// <summary>For toasts and tooltips: like <see cref="Open"/>, but goes further beyond the final size.</summary>
    public static readonly Easing Pop = CreateThrough((0f, 0f), (0.7f, 1.08f), (1f, 1f));

    /// <summary>Creates an easing that goes from point to point and slows down before each of them.</summary>
    /// <param name="points">At least two points, in the order of their times.</param>
    public static Easing CreateThrough(params (float Time, float Value)[] points) => time =>
    {
        int next = 1;
        while (next < points.Length - 1 && time > points[next].Time)
            next++;

        var start = points[next - 1];
        var end = points[next];
        float elapsed = Math.Clamp((time - start.Time) / (end.Time - start.Time), 0f, 1f);
        return start.Value + (end.Value - start.Value) * Out(elapsed);
    };
}
