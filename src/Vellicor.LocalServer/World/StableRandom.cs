namespace Vellicor.LocalServer;

/// <summary>What a draw is for. The numbers decide what every world looks like: new ones go to the end, none ever changes.</summary>
enum RandomSubject
{
    Names, Region, Portrait, Growth, Climb, Waking, Favourites, Factor,
    PvP, Opponent, Defence, Respect, StageMap, Attendance,
    GuildName, GuildSize, GuildBattle, GuildChat, GuildWork, Islands, IslandAttack, Chat, Deed,
}

/// <summary>
/// A random number that is the same whenever it is asked for: all that happens to other players is worked out from such
/// numbers and the time, and nothing of it is stored.
/// </summary>
readonly struct StableRandom(long seed, RandomSubject subject, long who, long when = 0)
{
    public ulong Bits { get; } = Mix(Mix(Mix((ulong)seed + (ulong)subject) + (ulong)who) + (ulong)when);

    /// <summary>0 up to, but never, 1.</summary>
    public float Ratio => (Bits >> 40) / (float)(1 << 24);

    /// <summary>0 to one less than the end.</summary>
    public int Below(int end) => (int)((Bits >> 32) * (uint)end >> 32);

    public float Between(float least, float most) => least + (most - least) * Ratio;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];

    static ulong Mix(ulong value)
    {
        value += 0x9E3779B97F4A7C15;
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }
}
