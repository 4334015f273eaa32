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
    /// Stores the power of the simulated members of the player's guild, so that it can't fall later. Has to be called before <see cref="Yardstick.Update"/>,
    /// which can lower the power that is calculated for them.
    /// </summary>
    public static void RecordPowers(RequestContext context)
    {
        foreach (int userNo in context.GuildMembers)
            if (context.Citizens.Find(userNo) is { } citizen)
                context.Comrades.best[userNo] = new CitizenProfile(context, citizen).UsualPower;
        State.Write(context, context.Comrades);
    }
}
