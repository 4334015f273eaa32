namespace Vellicor.Engine;

/// <summary>A random number generator that gives the same numbers for the same seed. Tests can determine its next results.</summary>
public sealed class RandomSource(ulong seed)
{
    /// <summary>Number of different results of <see cref="Value"/>: 24 random bits fill the mantissa of a float.</summary>
    const float ValueSteps = 1 << 24;

    /// <summary>The next results, if a test has determined them: positions within the range of possible numbers, from 0 to 1.</summary>
    readonly Queue<float> valuesForTests = new();

    /// <summary>The generator's state. Setting it to an earlier value repeats the numbers that followed.</summary>
    public ulong State { get; set; } = seed;

    /// <summary>Determines the next results for a test, in place of random numbers.</summary>
    /// <param name="values">For each result its position in the range of possible numbers: 0 is the lowest number, 0.5 the middle one. Always below 1.</param>
    public void QueueValues(params ReadOnlySpan<float> values)
    {
        foreach (float value in values)
            valuesForTests.Enqueue(value);
    }

    /// <summary>A new random number, at least 0 and below 1.</summary>
    public float Value => valuesForTests.TryDequeue(out float valueForTest) ? valueForTest : (NextBits() >> 40) / ValueSteps;

    /// <summary>A random integer, at least min and below end. If that range is empty, the result is min.</summary>
    public int Range(int min, int end)
    {
        if (end <= min)
            return min;

        uint width = (uint)(end - (long)min);
        if (valuesForTests.TryDequeue(out float ratioForTest))
            return (int)(min + (long)(width * (double)ratioForTest));

        // 32 random bits are taken as a fraction from 0 to 1 and multiplied by the width. The upper 32 bits of the product are its integer part.
        uint randomFraction = (uint)(NextBits() >> 32);
        ulong product = Math.BigMul(randomFraction, width);
        uint distance = (uint)(product >> 32);
        return (int)(min + (long)distance);
    }

    /// <summary>A random number, at least min and below max.</summary>
    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>64 random bits, by the SplitMix64 algorithm.</summary>
    ulong NextBits()
    {
        State += 0x9E3779B97F4A7C15;
        ulong mixed = (State ^ State >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }
}
