namespace Vellicor.LocalServer;

/// <summary>
/// What a random value decides. The calculation uses the number of the enum member, so every world would change if the order did. New members must be added at
/// the end.
/// </summary>
enum RandomSubject
{
    Names, Region, Portrait, Growth, Climb, Waking, Favourites, Factor,
    PvP, Opponent, Defence, Respect, StageMap, Attendance,
    GuildName, GuildSize, GuildBattle, GuildChat, GuildWork, Islands, IslandAttack, Chat, CitizenEvent,
}

/// <summary>
/// A random value that is the same each time it is calculated from the same numbers. Nearly all that happens to simulated players follows from such
/// values and the time, so it needn't be stored.
/// </summary>
/// <param name="seed">The seed of the world.</param>
/// <param name="owner">Whom or what the value belongs to: the number of a player, a guild or a main server.</param>
/// <param name="salt">With another salt, the same owner and subject get another value. Mostly a time in ticks or the number of a day.</param>
readonly struct StableRandom(long seed, RandomSubject subject, long owner, long salt = 0)
{
    public ulong Bits { get; } = Mix(Mix(Mix((ulong)seed + (ulong)subject) + (ulong)owner) + (ulong)salt);

    /// <summary>The value as a fraction, from 0 up to but not including 1.</summary>
    public float GetFloat() => (Bits >> 40) / (float)(1 << 24);

    /// <summary>The value as a whole number, from 0 up to but not including the end.</summary>
    public int GetInt(int end) => (int)((Bits >> 32) * (uint)end >> 32);

    public float GetFloat(float min, float max) => min + (max - min) * GetFloat();

    /// <summary>True with the given probability, from 0 to 1.</summary>
    public bool GetBool(float probability) => GetFloat() < probability;

    /// <summary>Gets a salt for a second random value that is independent of the first one.</summary>
    public static long GetOtherSalt(long firstSalt) => -firstSalt;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[GetInt(choices.Count)];

    /// <summary>Spreads the bits of a number evenly, with the constants of the SplitMix64 generator.</summary>
    static ulong Mix(ulong value)
    {
        value += 0x9E3779B97F4A7C15;
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }
}
