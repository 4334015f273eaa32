using System.Globalization;
using Vellicor.Desktop;
using Vellicor.Gallery;

// Without arguments, a window shows the scenes, and the arrow keys change the scene. The other uses are:
// --pictures FOLDER [part of a name [language...]]: saves a picture of each scene, and prints the faults in the scenes.
// --speed [part of a name]: prints how long a frame of each scene takes.
// --icon FOLDER: creates the files with the program's icon. They belong into src/Vellicor.Desktop.
// --film FILE SCENE [seconds [seconds between two pictures [whole]]]: saves a moving scene as a sheet of pictures.
if (args is ["--icon", var iconFolder])
{
    ProgramIcon.Save(iconFolder);
    return 0;
}
if (args is not ["--pictures" or "--speed" or "--film", ..])
{
    using var browserWindow = new ProgramWindow(UserFolders.GetDefault("Vellicor Gallery"));
    if (!GameStart.TryOpen(browserWindow.Open))
        return 1;
    new Browser(browserWindow).Run();
    return 0;
}
using var window = new ProgramWindow();
if (!GameStart.TryOpen(window.Open))
    return 1;
switch (args)
{
    case ["--pictures", var folder, ..]:
        IReadOnlyList<string> faults = Pictures.Save(window, folder, args.ElementAtOrDefault(2) ?? "", args.Length > 3 ? args[3..] : ["ko"]);
        foreach (string fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine($"The pictures are in {folder}, in a folder for each language.");
        return faults.Count > 0 ? 1 : 0;
    case ["--speed", ..]:
        Speed.Print(window, args.ElementAtOrDefault(1) ?? "");
        return 0;
    case ["--film", var file, var scene, ..]:
        Film.Save(window, file, scene, GetSeconds(3, defaultValue: 10f), GetSeconds(4, defaultValue: 0.25f), isWhole: args.Length > 5);
        return 0;
    default:
        Console.Error.WriteLine("Which folder, or which file and scene?");
        return 2;
}

float GetSeconds(int index, float defaultValue) => args.Length > index ? float.Parse(args[index], CultureInfo.InvariantCulture) : defaultValue;
