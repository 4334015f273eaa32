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
if (args is ["--film", var file, var scene, ..])
{
    using var camera = new ProgramWindow();
    float Seconds(int index, float usual) => args.Length > index ? float.Parse(args[index], CultureInfo.InvariantCulture) : usual;
    Film.Save(camera, file, scene, Seconds(3, 10f), Seconds(4, 0.25f), isWhole: args.Length > 5);
    return 0;
}
if (args is ["--speed", ..])
{
    using var measured = new ProgramWindow();
    Speed.Print(measured, args.ElementAtOrDefault(1) ?? "");
    return 0;
}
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
