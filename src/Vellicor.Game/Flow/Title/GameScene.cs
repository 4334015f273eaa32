namespace Vellicor.Game;

/// <summary>Starts the whole game in a <see cref="World"/>. The program, the gallery and the tests do this.</summary>
public static class GameScene
{
    /// <param name="host">Provides the game server. If the player's settings contain the address of a server, that server is used instead.</param>
    public static void Start(World world, IServerHost host)
    {
        world.MakeCurrent();
        string address = world.Settings.GetText("ServerAddress");
        IServerHost usedHost = address.Length > 0 ? new RemoteServer(address) : host;
        world.SetService<IServerHost>(usedHost);

        // Starts the server now, so that it gets ready while the title screen is being built.
        ServerStart runningStart = usedHost.Start(beginAnew: false);
        world.SetService<ServerStart>(runningStart);
        GameManager.Instance.StartGame();
    }
}
