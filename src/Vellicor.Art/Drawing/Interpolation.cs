namespace Vellicor.Art;

static class Interpolation
{
    /// <summary>Rises from 0 to 1 while `time` does, slowly at both ends. Before and after, it stays at 0 and 1.</summary>
    public static float Smoothstep(float time)
    {
        time = Math.Clamp(time, 0f, 1f);
        return time * time * (3f - 2f * time);
    }

    /// <summary>`start` at a ratio of 0, `end` at a ratio of 1.</summary>
    public static float Lerp(float start, float end, float ratio) => start + (end - start) * ratio;
}
