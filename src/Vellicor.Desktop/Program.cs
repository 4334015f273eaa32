using Vellicor.Desktop;

if (args.Contains("--benchmark"))
{
    Benchmark.Run();
    return;
}
using var window = new ProgramWindow(UserFolders.Usual());
using var world = new World();
window.Show(world);
DemoScene.Build(world);
window.Run();
