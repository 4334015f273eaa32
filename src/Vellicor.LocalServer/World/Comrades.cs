namespace Vellicor.LocalServer;

/// <summary>
/// The most strength that each member of the player's guild ever had. The others are measured by the player's own history: without this, members
/// would grow weaker whenever the player climbs faster than the player's team grows.
/// </summary>
sealed class Comrades
{
    public Dictionary<int, long> best = [];

    /// <summary>Notes how strong the members are. To be called before the player's history goes on: nothing else weakens them.</summary>
    public static void Note(Call call)
    {
        foreach (int userNo in call.Mates)
            if (call.People.Find(userNo) is { } citizen)
                call.Comrades.best[userNo] = new Person(call, citizen).UsualPower;
        State.Keep(call, call.Comrades);
    }
}
