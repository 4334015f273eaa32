using Vellicor.Desktop;
using Vellicor.Game;

Thrift.LimitNativeHeaps();
if (args.Contains("--benchmark"))
{
    GameBenchmark.Run();
    BattleBenchmark.Run();
    return;
}
// Frames for the last save when the window was closed from outside.
const int LastFrames = 600;

UserFolders folders = UserFolders.Usual();
using var window = new ProgramWindow(folders);
using World world = GameStart.Begin(window, folders);
window.Run();
if (!Quitting.IsOver)
{
    GameManager.Instance.Quit();
    window.Run(LastFrames);
}
