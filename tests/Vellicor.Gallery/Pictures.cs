using Vellicor.Desktop;
using Vellicor.Testing;

namespace Vellicor.Gallery;

/// <summary>Saves pictures of the scenes, and finds faults in the scenes.</summary>
public static class Pictures
{
    /// <summary>Frames after which a scene has finished its opening animations.</summary>
    const int SettlingFrames = 60;

    const float FrameTime = 1f / 60f;

    /// <summary>Saves a picture of each scene in each language.</summary>
    /// <param name="part">Only scenes with this text in their name are saved. An empty text means all scenes.</param>
    /// <returns>One line for each fault: texts that overlap, don't fit or are too small to read, and missing pictures and texts.</returns>
    public static IReadOnlyList<string> Save(ProgramWindow window, string folder, string part, params IEnumerable<string> languages)
    {
        var faults = new List<string>();
        var savingTasks = new List<Task>();
        foreach (string language in languages)
        {
            Directory.CreateDirectory(Path.Combine(folder, language));
            foreach (string name in Gallery.Names.Where(name => name.Contains(part, StringComparison.Ordinal)))
            {
                string file = Path.Combine(folder, language, name + ".png");
                List<string> sceneFaults = SaveScene(window, file, name, language, savingTasks);
                faults.AddRange(sceneFaults.Select(fault => $"{name} ({language}): {fault}"));
            }
        }
        Task.WhenAll(savingTasks).GetAwaiter().GetResult();
        return faults;
    }

    /// <summary>Finds faults that only appear with a wider font than this computer has. Needs no window.</summary>
    public static IReadOnlyList<string> FindFaultsInWiderFont(string language)
    {
        var images = new ImageLibrary();
        var widerLetters = new WiderLetters(images);
        var faults = new List<string>();
        foreach (string name in Gallery.Names)
        {
            var log = new LogKeeper();
            using World world = OpenWithoutWindow(name, language, log, images, widerLetters);

            // Some texts and pictures are requested only when the scene is drawn.
            world.Draw(new DrawList());
            faults.AddRange(FindFaults(world, log).Select(fault => $"{name}: {fault}"));
        }
        return faults;
    }

    /// <summary>Finds the titles of rows in a scene that had to shrink so much that they look smaller than other titles. Tries all languages, without a window.</summary>
    public static IReadOnlyList<string> FindSmallTitles(string name)
    {
        const float minInconspicuousScale = 0.94f;
        var images = new ImageLibrary();
        var smallTitles = new List<string>();
        foreach (Language language in Language.All)
        {
            string code = language.Codes.Split(' ')[0];
            using World world = OpenWithoutWindow(name, code, new LogKeeper(), images, images);
            foreach (ListRow row in world.Root.GetComponentsInChildren<ListRow>())
                if (row.Object.IsActive && row.Title is { Scale: < minInconspicuousScale } title)
                    smallTitles.Add($"{title.Text} ({code})");
        }
        return smallTitles;
    }

    /// <summary>Finds texts that have shrunk so much that they are hard to read. Needs no window.</summary>
    public static IReadOnlyList<string> FindSmallTexts(string language)
    {
        var images = new ImageLibrary();
        var smallTexts = new List<string>();
        foreach (string name in Gallery.Names)
        {
            using World world = OpenWithoutWindow(name, language, new LogKeeper(), images, images);
            smallTexts.AddRange(LayoutCheck.FindSmallTexts(world).Select(text => $"{name} ({language}): {text}"));
        }
        return smallTexts;
    }

    static World OpenWithoutWindow(string name, string language, LogKeeper log, ImageLibrary images, ITextMeasure letters) =>
        OpenScene(name, language, log, world =>
        {
            world.SetService<IImageSource>(images);
            world.SetService(letters);
        });

    static List<string> SaveScene(ProgramWindow window, string file, string name, string language, List<Task> savingTasks)
    {
        var log = new LogKeeper();
        using World world = OpenScene(name, language, log, window.Show);
        savingTasks.Add(window.SavePicture(file));
        return [.. FindFaults(world, log), .. LayoutCheck.FindSmallTexts(world)];
    }

    /// <summary>Finds faults in the layout, and adds the warnings and errors of the log.</summary>
    static List<string> FindFaults(World world, LogKeeper log)
    {
        IEnumerable<string> warnings = log.Lines.Where(line => !line.StartsWith(nameof(LogLevel.Info), StringComparison.Ordinal));
        return [.. LayoutCheck.FindFaults(world), .. warnings.Distinct()];
    }

    /// <summary>Opens a scene, and lets its opening animations finish.</summary>
    static World OpenScene(string name, string language, LogKeeper log, Action<World> prepare)
    {
        World openedWorld = Gallery.Open(name, world =>
        {
            prepare(world);
            world.SetService<IMachine>(new HeadlessDesktop { Language = language });
            world.SetService<ILog>(log);
        });
        for (int frame = 0; frame < SettlingFrames; frame++)
            openedWorld.Step(FrameTime);
        return openedWorld;
    }
}
