namespace Vellicor.LocalServer;

/// <summary>
/// Remembers the highest power of each member of the player's guild, so that no member grows weaker. Without it, this could happen, because the power of
/// simulated players is calculated from how strong the player was at their stages. The database knows the class and its field by their names.
/// </summary>
sealed class Comrades
{
    /// <summary>The highest power that a member has had, by user number.</summary>
    public Dictionary<int, long> best = [];

    /// <summary>
    /// Stores how strong the members of the player's guild are now. Has to be called before the <see cref="Yardstick"/> measures a new save of the player,
    /// because after that the calculated power of the members can be lower.
    /// </summary>
    public static void RecordPowers(RequestContext context)
    {
        foreach (int userNo in context.GuildMembers)
            if (context.Citizens.Find(userNo) is { } citizen)
                context.Comrades.best[userNo] = new CitizenProfile(context, citizen).UsualPower;
        State.Write(context, context.Comrades);
    }
}
