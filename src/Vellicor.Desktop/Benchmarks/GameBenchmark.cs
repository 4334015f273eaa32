using System.Diagnostics;
using Vellicor.Game;
using Vellicor.LocalServer;

namespace Vellicor.Desktop;

/// <summary>Starts the game as a new player does, and measures the start, the first battles and many hours of play.</summary>
static class GameBenchmark
{
    const double Megabyte = 1 << 20;
    const int HeroLevel = 1000;

    /// <summary>Frames that the first battle runs before it is measured.</summary>
    const int SettlingFrames = 600;

    /// <summary>Frames that are drawn before memory is measured, so that all pictures of the current battle are there.</summary>
    const int WatchedFrames = 1800;

    const int MeasuredFrames = 300;

    /// <summary>The playing times after which the memory is measured. The title is what the benchmark prints for them.</summary>
    static readonly (string Title, double Hours)[] memoryChecks =
    [
        ("ten minutes", 1.0 / 6.0),
        ("an hour", 1.0),
        ("a month with an hour a day", 30.0),
    ];

    public static void Run()
    {
        string home = Directory.CreateTempSubdirectory("vellicor").FullName;
        var folders = new UserFolders(Path.Combine(home, "data"), Path.Combine(home, "cache"));
        using (var window = new ProgramWindow(folders))
        {
            using (World world = GameStart.StartGame(window, folders))
            {
                MeasureStart(window);
                MeasureBattle(window, world);
                MeasureLongPlay(window, world);
                ChatBenchmark.Run(window);
                LargestBattlesBenchmark.Run(window);
                MarksBenchmark.Run();
            }
            SceneBenchmark.Run(window);
        }
        Directory.Delete(home, recursive: true);
    }

    static void MeasureStart(ProgramWindow window)
    {
        window.Run(frames: 1);
        Benchmark.Print("The window is seen after", GetSecondsSinceStart(), "seconds", max: 1.0);

        window.RunUntil(IsTitleReady);
        Benchmark.Print("The title can be touched after", GetSecondsSinceStart(), "seconds", max: 1.5);

        long touchTime = Stopwatch.GetTimestamp();
        StartManager.Instance.OnClick_TouchToStart();
        window.RunUntil(IsPartyOnField);
        Benchmark.Print("The party stands on the field after another", Stopwatch.GetElapsedTime(touchTime).TotalSeconds, "seconds", max: 3.0);

        // The title is ready when it shows the account. Only then can the player go back to the list of servers.
        static bool IsTitleReady() => StartManager.Instance.CanGoBackToMainServers();

        static bool IsPartyOnField() => GameManager.HasFirstBattleBegun && UnitManager.Instance.GetAllyList().Count > 0;
    }

    static void MeasureBattle(ProgramWindow window, World world)
    {
        GuideManager.Instance.Hide();
        window.Run(SettlingFrames);

        IEnumerable<double> frameTimes = Benchmark.MeasureWhileFighting(MeasuredFrames, () => Benchmark.MeasureFrame(window));
        Benchmark.Print("A frame of a battle takes", Benchmark.GetMedian(frameTimes), "milliseconds", max: Benchmark.MaxFrameTime);

        double stepMicroseconds = 1000.0 * MeasureStepTime(world, MeasuredFrames);
        Benchmark.Print("Its step takes", stepMicroseconds, "microseconds", max: 500.0);
    }

    /// <summary>Plays for many hours, to see whether anything piles up in memory or makes the game slower.</summary>
    static void MeasureLongPlay(ProgramWindow window, World world)
    {
        // Gives the heroes a high level, with which they get beyond the first stages. Nobody trains them while this benchmark plays.
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.level = HeroLevel;

        const int measuredSteps = 10 * MeasuredFrames;
        double firstStepTime = MeasureStepTime(world, measuredSteps);
        double playedHours = 0.0;
        foreach (var (title, hours) in memoryChecks)
        {
            PlayWithoutDrawing(world, hours - playedHours);
            playedHours = hours;
            MeasureMemory(window, title);
        }
        double latestStepTime = MeasureStepTime(world, measuredSteps);
        Benchmark.Print("A step then takes, against the first ones", latestStepTime / firstStepTime, "times", max: 1.5);
        Benchmark.Print("A frame without new figures allocates", Benchmark.GetMedian(MeasureAllocations(window)), "bytes", max: 0.0);
        Benchmark.Print("Minimised, it keeps a processor busy for", MeasureMinimisedLoad(window), "percent", max: 5.0);
    }

    static void MeasureMemory(ProgramWindow window, string playedTime)
    {
        FreePreviousMusic();
        window.RunWithoutWaiting(WatchedFrames);
        Benchmark.Print($"After {playedTime} the game takes", Benchmark.GetMemoryWithoutFiles() / Megabyte, "megabytes", max: 250.0);
        Benchmark.Print("of which textures are", window.TextureMemory / Megabyte, "megabytes", max: 100.0);
        Benchmark.Print("and the party has reached", DataManager.Instance.userData.userSaveData.realMaxStageLevel, "stages", min: 100.0);
    }

    /// <summary>Starts another piece of music, which removes the present one from memory. Otherwise the next measurement could find two pieces there.</summary>
    static void FreePreviousMusic() => SoundManager.Instance.PlayBGM();

    /// <returns>Milliseconds that a step of a battle takes.</returns>
    static double MeasureStepTime(World world, int steps)
    {
        double MeasureStep() => Benchmark.MeasureTime(() => Step(world));
        return Benchmark.GetMedian(Benchmark.MeasureWhileFighting(steps, MeasureStep));
    }

    /// <returns>Bytes that each measured frame allocates. Frames in which new pictures were created are left out.</returns>
    static IEnumerable<double> MeasureAllocations(ProgramWindow window)
    {
        double RunFrame() => Benchmark.MeasureAllocation(() => window.RunWithoutWaiting(frames: 1));
        return Benchmark.MeasureWhileFighting(5 * MeasuredFrames, RunFrame).Where(_ => window.HasAllPictures && !window.IsPreparingAnimations);
    }

    static void PlayWithoutDrawing(World world, double hours)
    {
        double remainingSeconds = 3600.0 * hours;
        while (remainingSeconds > 0.0)
        {
            Benchmark.DismissWhatPausesBattle();
            Step(world);
            remainingSeconds -= world.FixedStepTime;
        }
    }

    /// <summary>
    /// Runs one fixed step. While the game waits for an answer of the server, this method waits a little, too. Otherwise hours would be played before the
    /// answer arrives.
    /// </summary>
    static void Step(World world)
    {
        const uint waitMilliseconds = 2;
        var web = (LocalWeb)world.GetService<IWeb>();
        if (web.OpenRequestCount > 0)
            Sdl.Delay(waitMilliseconds);
        world.Step(world.FixedStepTime);
    }

    /// <returns>Percent of one processor that the minimised game uses.</returns>
    static double MeasureMinimisedLoad(ProgramWindow window)
    {
        // The first run isn't measured, because some pictures are still being rasterized in the background.
        const double settlingSeconds = 5.0, measuredSeconds = 5.0;
        window.RunMinimised(settlingSeconds);

        TimeSpan processorTimeBefore = Environment.CpuUsage.TotalTime;
        window.RunMinimised(measuredSeconds);
        TimeSpan processorTime = Environment.CpuUsage.TotalTime - processorTimeBefore;
        return 100.0 * processorTime.TotalSeconds / measuredSeconds;
    }

    static double GetSecondsSinceStart()
    {
        using Process process = Process.GetCurrentProcess();
        return (TimeProvider.System.GetLocalNow().DateTime - process.StartTime).TotalSeconds;
    }
}
