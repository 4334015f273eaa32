namespace Vellicor.Testing;

/// <summary>
/// What happens to a player without his doing, such as a lost connection or another day. Tests of the game use these words without the name of this class.
/// </summary>
public static class Moments
{
    /// <summary>From now on, the server answers late, not at all, or again as usual.</summary>
    public static void SetConnection(eServerState state)
    {
        World world = World.Current;
        if (world.GetService<IWeb>() is not UnreliableServer server)
        {
            server = new UnreliableServer(world, world.GetService<IWeb>());
            world.SetService<IWeb>(server);
        }
        server.State = state;
    }

    /// <summary>Lets the game's clock jump forward. A game with a server of its own soon gets the server's time back: there, the player comes back later.</summary>
    public static void SkipTime(double days = 0.0, double hours = 0.0, double minutes = 0.0) =>
        TimeManager.serverTime += TimeSpan.FromDays(days) + TimeSpan.FromHours(hours) + TimeSpan.FromMinutes(minutes);

    /// <summary>Lets the game's clock jump to the next midnight.</summary>
    public static void BeginNextDay() => TimeManager.serverTime = TimeManager.serverTime.Date.AddDays(1.0);
}
