namespace Vellicor.Game;

/// <summary>Starts the whole game in a world. The program, the gallery and the tests call this.</summary>
public static class GameScene
{
    /// <param name="host">Provides the game server, unless the player's settings name another one.</param>
    public static void Start(World world, IServerHost host)
    {
        world.MakeCurrent();
        string address = world.Settings.GetText("ServerAddress");
        world.SetService(address.Length > 0 ? new RemoteServer(address) : host);
        GameManager.Instance.StartGame();
    }
}
