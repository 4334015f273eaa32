using Vellicor.Desktop;
using Vellicor.Game;

if (args.Contains("--benchmark"))
{
    Benchmark.Run();
    return;
}
// Frames for the last save when the window was closed from outside.
const int LastFrames = 600;

UserFolders folders = UserFolders.Usual();
using var window = new ProgramWindow(folders);
using var world = new World(typeof(GameScene).Assembly) { Settings = new Settings(Path.Combine(folders.Data, "settings.json")) };
window.Show(world);
world.Provide<IWeb>(new Web(world));
window.Closing = () => GameManager.Instance.Quit();
GameScene.Start(world, new HomeServer(world, Path.Combine(folders.Data, "World")));
window.Run();
if (!Quitting.IsOver)
{
    GameManager.Instance.Quit();
    window.Run(LastFrames);
}
