using Vellicor.Desktop;
using Vellicor.Gallery;

// Without arguments: a browser; a touch on the arrows in the upper corners turns the pages.
// --pictures FOLDER [part of a name [language...]]: saves a picture of each scene and prints what is wrong with it.
using var window = new ProgramWindow();
if (args is not ["--pictures", var folder, ..])
{
    new Browser(window).Run();
    return 0;
}
IReadOnlyList<string> faults = Pictures.Save(window, folder, args.ElementAtOrDefault(2) ?? "", args.Length > 3 ? args[3..] : ["ko"]);
foreach (string fault in faults)
    Console.WriteLine(fault);
return faults.Count > 0 ? 1 : 0;
