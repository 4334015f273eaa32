using Vellicor.Game;
using Vellicor.LocalServer;

namespace Vellicor.Desktop;

/// <summary>
/// The game server inside the program. It opens the player's world on other threads while the title is already seen, and ends
/// with the game's world.
/// </summary>
sealed class LocalServerHost(World world, string folder) : IServerHost, IDisposable
{
    LocalGameServer? server;
    Task starting = Task.CompletedTask;

    public ServerStart Start(bool beginAnew)
    {
        var start = new ServerStart();
        string region = world.GetService<IMachine>().Region;
        starting = Task.Run(() => Open(start, region, beginAnew));
        return start;
    }

    /// <summary>Ends after the last request.</summary>
    public void Dispose()
    {
        starting.GetAwaiter().GetResult();
        server?.StopAsync().GetAwaiter().GetResult();
    }

    async Task Open(ServerStart start, string region, bool beginAnew)
    {
        try
        {
            server = await LocalGameServer.StartAsync(folder, region: region, beginAnew: beginAnew).ConfigureAwait(false);
            Log.Info("The player's world is open.");
            world.RunInNextFrame(() => start.End(server.Address, server.IsRestored));
        }
        catch (Exception failure)    // the title waits for an end, whatever it is
        {
            world.RunInNextFrame(() =>
            {
                Log.Warning($"The game server can't start: {failure.Message}");
                start.Fail(failure switch
                {
                    DamagedWorldException => eServerTrouble.Damaged,
                    WorldInUseException => eServerTrouble.InUse,
                    NewerWorldException => eServerTrouble.Newer,
                    IOException or UnauthorizedAccessException => eServerTrouble.Closed,
                    _ => eServerTrouble.Other,
                }, LocalGameServer.GetWorldFolder(folder));
            });
        }
    }
}
