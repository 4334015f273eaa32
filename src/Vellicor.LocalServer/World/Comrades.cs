namespace Vellicor.LocalServer;

/// <summary>
/// The most strength that each member of the player's guild ever had. The others are measured by the player's own history: without this, members
/// would grow weaker whenever the player climbs faster than the player's team grows.
/// </summary>
sealed class Comrades
{
    public Dictionary<int, long> best = [];

    /// <returns>What the member has now, and never less than before.</returns>
    public long Grow(Call call, int userNo, long power)
    {
        long known = best.GetValueOrDefault(userNo);
        if (power <= known)
            return known;
        best[userNo] = power;
        State.Keep(call, this);
        return power;
    }
}
