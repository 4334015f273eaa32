using Vellicor.Desktop;
using Vellicor.Gallery;

// Without arguments: a browser; the arrow keys turn the pages.
// --pictures FOLDER [part of a name [language...]]: saves a picture of each scene and prints what is wrong with it.
if (args is not ["--pictures", var folder, ..])
{
    using var screen = new ProgramWindow(UserFolders.Usual("Vellicor Gallery"));
    new Browser(screen).Run();
    return 0;
}
using var window = new ProgramWindow();
IReadOnlyList<string> faults = Pictures.Save(window, folder, args.ElementAtOrDefault(2) ?? "", args.Length > 3 ? args[3..] : ["ko"]);
foreach (string fault in faults)
    Console.WriteLine(fault);
return faults.Count > 0 ? 1 : 0;
