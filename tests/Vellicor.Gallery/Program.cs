using Vellicor.Desktop;
using Vellicor.Gallery;

// Without arguments: a browser; the arrow keys or a touch at the left and right edge turn the pages.
// --pictures FOLDER [part of a name]: saves a picture of each scene and prints what is wrong with it.
using var window = new ProgramWindow();
if (args is ["--pictures", var folder, ..])
    return Pictures.Save(window, folder, args.Length > 2 ? args[2] : "");
new Browser(window).Run();
return 0;
