namespace Vellicor.Art;

static class Interpolation
{
    /// <summary>An S-shaped curve that rises from 0 at time 0 to 1 at time 1. It is 0 before and 1 after.</summary>
    public static float Smoothstep(float time)
    {
        time = Math.Clamp(time, 0f, 1f);
        return time * time * (3f - 2f * time);
    }

    /// <summary>Interpolates linearly between two values: a ratio of 0 gives the start, 1 the end.</summary>
    public static float Lerp(float start, float end, float ratio) => start + (end - start) * ratio;
}
