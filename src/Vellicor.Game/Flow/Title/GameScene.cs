namespace Vellicor.Game;

/// <summary>Begins the whole game in a world. The program, the gallery and the tests all start it here.</summary>
public static class GameScene
{
    /// <param name="host">Where the game finds its server, unless the settings name another one.</param>
    public static void Start(World world, IServerHost host)
    {
        world.MakeCurrent();
        string address = world.Settings.GetText("ServerAddress");
        world.SetService(address.Length > 0 ? new KnownServer(address) : host);
        GameManager.Instance.Begin();
    }
}
