namespace Vellicor.Art;

/// <summary>A repeatable source of chance: the same seed gives the same sound on every machine.</summary>
sealed class SoundChance(uint seed)
{
    uint state = (seed + 1) * 2654435761u | 1u;

    /// <summary>White noise, -1 to 1.</summary>
    public float Noise()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / 2147483648f);
    }

    public float Between(float low, float high) => low + (high - low) * (Noise() * 0.5f + 0.5f);

    /// <summary>1, moved up or down by at most the given share.</summary>
    public float Near(float share) => 1f + Noise() * share;
}
