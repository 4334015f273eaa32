namespace Vellicor.Art;

/// <summary>A random generator for sounds. The same seed gives the same sound on every machine.</summary>
sealed class SoundRandom(uint seed)
{
    uint state = (seed + 1) * 2654435761u | 1u;

    /// <summary>The next random sample of white noise, from -1 to 1, made from the next number of a 32-bit xorshift generator.</summary>
    public float NextNoise()
    {
        const float rangeOfInt = 2147483648f;    // int values lie between minus this number and this number
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / rangeOfInt);
    }

    public float NextBetween(float min, float max) => min + (max - min) * (NextNoise() * 0.5f + 0.5f);

    /// <summary>A random factor that changes a value by at most the given ratio: from 0.9 to 1.1 for a deviation of 0.1.</summary>
    public float NextFactorAroundOne(float maxDeviation) => 1f + NextNoise() * maxDeviation;
}
