namespace Vellicor.LocalServer;

/// <summary>
/// The most strength that each member of the player's guild ever had. The others are measured by the player's own history: without this, members
/// would grow weaker whenever the player climbs faster than the player's team grows.
/// </summary>
sealed class Comrades
{
    public Dictionary<int, long> best = [];

    /// <summary>Notes how strong the members are. To be called before the player's history goes on: nothing else weakens them.</summary>
    public static void RecordPowers(RequestContext context)
    {
        foreach (int userNo in context.GuildMembers)
            if (context.Citizens.Find(userNo) is { } citizen)
                context.Comrades.best[userNo] = new CitizenProfile(context, citizen).UsualPower;
        State.Write(context, context.Comrades);
    }
}
