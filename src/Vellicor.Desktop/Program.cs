using Vellicor.Desktop;

using var window = new ProgramWindow(UserFolders.Usual());
using var world = new World();
window.Show(world);
DemoScene.Build(world);
window.Run();
