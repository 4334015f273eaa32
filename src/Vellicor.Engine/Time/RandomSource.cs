namespace Vellicor.Engine;

/// <summary>A source of random numbers that can be repeated, looked into and scripted.</summary>
public sealed class RandomSource(ulong seed)
{
    readonly Queue<float> script = new();

    /// <summary>All that the next numbers depend on.</summary>
    public ulong State { get; set; } = seed;

    /// <summary>The next draws take these shares (0 to below 1) of their range instead.</summary>
    public void QueueValues(params ReadOnlySpan<float> shares)
    {
        foreach (float share in shares)
            script.Enqueue(share);
    }

    /// <summary>From 0 to below 1.</summary>
    public float Value => script.TryDequeue(out float share) ? share : (Next() >> 40) / 16777216f;

    /// <summary>A whole number from `least` to below `end`; `least` when the range is empty.</summary>
    public int Range(int least, int end)
    {
        if (end <= least)
            return least;
        uint width = (uint)(end - (long)least);
        return script.TryDequeue(out float share)
            ? (int)(least + (long)(width * (double)share))
            : (int)(least + (long)((Next() >> 32) * width >> 32));
    }

    public float Range(float least, float most) => least + (most - least) * Value;

    ulong Next()
    {
        State += 0x9E3779B97F4A7C15;
        ulong mixed = (State ^ State >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }
}
