namespace Vellicor.Art;

/// <summary>A random source whose seed is a text. With the same seed, a picture looks the same each time it is drawn.</summary>
sealed class SeededRandom
{
    // The start value of the FNV-1a hash that turns the text of the seed into a number.
    const uint HashStart = 2166136261;

    // The number by which the hash is multiplied after each letter.
    const uint HashFactor = 16777619;

    uint state = HashStart;

    public SeededRandom(string seed)
    {
        foreach (char letter in seed)
            state = (state ^ letter) * HashFactor;

        const uint bitThatAvoidsZero = 1;    // with a state of 0, the generator would return 0 for ever
        state |= bitThatAvoidsZero;
        MixBitsOfSeed();
    }

    /// <summary>Generates two numbers that aren't used. This mixes the bits of the seed, so that similar seeds don't begin with similar numbers.</summary>
    void MixBitsOfSeed()
    {
        NextUInt();
        NextUInt();
    }

    public float NextFloat(float min, float max)
    {
        const float range = 1 << 24;
        return min + (max - min) * (NextUInt() >> 8) / range;
    }

    public bool NextBool(float probability) => NextFloat(0f, 1f) < probability;

    /// <summary>A whole number from 0 to `count` - 1.</summary>
    public int NextInt(int count) => (int)(NextUInt() % (uint)count);

    public T Pick<T>(params T[] choices) => choices[NextInt(choices.Length)];

    /// <summary>The next number of a 32-bit xorshift generator.</summary>
    uint NextUInt()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }
}
