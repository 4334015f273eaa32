using System.Globalization;
using Vellicor.Desktop;
using Vellicor.Gallery;

// Without arguments: a browser; the arrow keys turn the pages.
// --pictures FOLDER [part of a name [language...]]: saves a picture of each scene and prints what is wrong with it.
// --speed [part of a name]: prints what a frame of each scene takes.
// --icon FOLDER: draws the program's icon anew; it lies in src/Vellicor.Desktop.
// --film FILE SCENE [seconds [seconds between two pictures [whole]]]: cuts a scene that goes on into pictures on one sheet.
if (args is ["--icon", var place])
{
    ProgramIcon.Save(place);
    return 0;
}
if (args is not ["--pictures" or "--speed" or "--film", ..])
{
    using ProgramWindow? screen = GameStart.OpenWindow(UserFolders.GetDefault("Vellicor Gallery"));
    if (screen is null)
        return 1;
    new Browser(screen).Run();
    return 0;
}
using ProgramWindow? window = GameStart.OpenWindow();
if (window is null)
    return 1;
switch (args)
{
    case ["--pictures", var folder, ..]:
        IReadOnlyList<string> faults = Pictures.Save(window, folder, args.ElementAtOrDefault(2) ?? "", args.Length > 3 ? args[3..] : ["ko"]);
        foreach (string fault in faults)
            Console.WriteLine(fault);
        return faults.Count > 0 ? 1 : 0;
    case ["--speed", ..]:
        Speed.Print(window, args.ElementAtOrDefault(1) ?? "");
        return 0;
    case ["--film", var file, var scene, ..]:
        Film.Save(window, file, scene, Seconds(3, 10f), Seconds(4, 0.25f), isWhole: args.Length > 5);
        return 0;
    default:
        Console.Error.WriteLine("Which folder, or which file and scene?");
        return 2;
}

float Seconds(int index, float usual) => args.Length > index ? float.Parse(args[index], CultureInfo.InvariantCulture) : usual;
