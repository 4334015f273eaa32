using System.Diagnostics;
using Vellicor.Game;
using Vellicor.LocalServer;

namespace Vellicor.Desktop;

/// <summary>
/// Runs the game server for a player who plays alone, inside the program. It loads the player's data on other threads while the title screen is
/// being built, and stops when the game's world is disposed.
/// </summary>
/// <param name="folder">Where the server keeps its data.</param>
sealed class LocalServerHost(World world, string folder) : IServerHost, IDisposable
{
    /// <summary>
    /// The time for which a start waits for another server that uses the world. That server may belong to a game whose window has just closed, and which still
    /// copies the world.
    /// </summary>
    static readonly TimeSpan maxWaitForOtherServer = TimeSpan.FromSeconds(5);

    static readonly TimeSpan timeBetweenAttempts = TimeSpan.FromSeconds(0.2);

    LocalGameServer? server;
    Task startTask = Task.CompletedTask;

    public ServerStart Start(bool beginAnew)
    {
        var start = new ServerStart();
        string region = world.GetService<IMachine>().Region;
        string language = Language.Current.ChatCode;
        startTask = Task.Run(() => StartServer(start, region, language, beginAnew));
        return start;
    }

    /// <summary>
    /// Stops the server after the last request has been answered. If the game starts again at once, the server makes no copy of the world, because the window
    /// would stand still meanwhile.
    /// </summary>
    public void Dispose()
    {
        startTask.GetAwaiter().GetResult();
        server?.StopAsync(copiesWorld: !Quitting.StartsAgain).GetAwaiter().GetResult();
    }

    async Task StartServer(ServerStart start, string region, string language, bool beginAnew)
    {
        try
        {
            server = await OpenWorld(region, language, beginAnew).ConfigureAwait(false);
            Log.Info("The player's world is open.");
            world.RunInNextFrame(() =>
            {
                world.SetService<IWeb>(new LocalWeb(world, server));
                start.Succeed(LocalGameServer.Address, restoredTime: server.IsRestored ? server.LastActivityBeforeStart : "");
            });
        }
        catch (Exception exception)
        {
            // Tells the title screen that the game server can't start. It would otherwise wait for the server forever.
            world.RunInNextFrame(() =>
            {
                Log.Warning($"The game server can't start: {exception.Message}");
                start.Fail(GetTrouble(exception), LocalGameServer.GetWorldFolder(folder));
            });
        }
    }

    /// <summary>Starts the server. While another server uses the world, this waits and tries it again.</summary>
    /// <exception cref="WorldInUseException">The other server still uses the world after <see cref="maxWaitForOtherServer"/>.</exception>
    async Task<LocalGameServer> OpenWorld(string region, string language, bool beginAnew)
    {
        long startTime = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return await LocalGameServer.StartAsync(folder, region: region, beginAnew: beginAnew, language: language).ConfigureAwait(false);
            }
            catch (WorldInUseException) when (Stopwatch.GetElapsedTime(startTime) < maxWaitForOtherServer)
            {
                await Task.Delay(timeBetweenAttempts).ConfigureAwait(false);
            }
        }
    }

    static eServerTrouble GetTrouble(Exception exception) => exception switch
    {
        DamagedWorldException => eServerTrouble.Damaged,
        WorldInUseException => eServerTrouble.InUse,
        NewerWorldException => eServerTrouble.Newer,
        IOException or UnauthorizedAccessException => eServerTrouble.FileCannotBeOpened,
        _ => eServerTrouble.Other,
    };
}
