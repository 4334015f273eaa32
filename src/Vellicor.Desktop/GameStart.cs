using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Begins the game in a window, with its own server.</summary>
static class GameStart
{
    public static World Begin(ProgramWindow window, UserFolders folders)
    {
        var world = new World(typeof(GameScene).Assembly) { Settings = new Settings(Path.Combine(folders.Data, "settings.json"), isOwned: false) };
        world.Failed = Mishap.Catch;
        window.Show(world);
        world.Provide<IWeb>(new Web(world));
        window.Closing = () => GameManager.Instance.Quit();
        GameScene.Start(world, new HomeServer(world, Path.Combine(folders.Data, "World")));
        world.Root.Add<Thrift>();
        return world;
    }
}
