using Vellicor.Desktop;
using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>Takes pictures of the scenes and finds what is wrong with them.</summary>
public static class Pictures
{
    /// <summary>Until what appears slowly stands in its place.</summary>
    const int Frames = 60;

    /// <param name="part">Only scenes with this in their name; empty for all.</param>
    /// <returns>One line for each fault: bad layout, missing pictures and texts.</returns>
    public static IReadOnlyList<string> Save(ProgramWindow window, string folder, string part, params IEnumerable<string> languages)
    {
        var faults = new List<string>();
        var files = new List<Task>();
        foreach (string language in languages)
        {
            Directory.CreateDirectory(Path.Combine(folder, language));
            foreach (string name in Gallery.Names.Where(name => name.Contains(part, StringComparison.Ordinal)))
                faults.AddRange(Save(window, Path.Combine(folder, language, name + ".png"), name, language, files).Select(fault => $"{name} ({language}): {fault}"));
        }
        Task.WhenAll(files).GetAwaiter().GetResult();
        return faults;
    }

    /// <summary>What is wrong with the scenes in a wider font than this machine has. It takes no window to see that.</summary>
    public static IReadOnlyList<string> FaultsInWiderFont(string language)
    {
        var images = new ImageLibrary();
        var faults = new List<string>();
        foreach (string name in Gallery.Names)
        {
            var log = new LogKeeper();
            using World world = Open(name, language, log, world =>
            {
                world.SetService<IImageSource>(images);
                world.SetService<ITextMeasure>(new WiderLetters(images));
            });
            world.Draw(new DrawList());    // some texts and pictures are first asked for there
            faults.AddRange(Faults(world, log).Select(fault => $"{name}: {fault}"));
        }
        return faults;
    }

    static List<string> Save(ProgramWindow window, string file, string name, string language, List<Task> files)
    {
        var log = new LogKeeper();
        using World world = Open(name, language, log, window.Show);
        files.Add(window.SavePicture(file));
        return Faults(world, log);
    }

    static List<string> Faults(World world, LogKeeper log) =>
        [.. LayoutCheck.FindFaults(world), .. log.Lines.Where(line => !line.StartsWith(nameof(LogLevel.Info), StringComparison.Ordinal)).Distinct()];

    static World Open(string name, string language, LogKeeper log, Action<World> prepare)
    {
        World opened = Gallery.Open(name, world =>
        {
            prepare(world);
            world.SetService<IMachine>(new HeadlessDesktop { Language = language });
            world.SetService<ILog>(log);
        });
        for (int i = 0; i < Frames; i++)
            opened.Step(1f / 60f);
        return opened;
    }
}
