using System.Diagnostics;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Starts the game as a new player does, touches the title and watches the first battles.</summary>
static class GameBenchmark
{
    const int SettlingFrames = 600, WatchedFrames = 1800, Frames = 300, HeroLevel = 1000;
    const double Megabyte = 1 << 20;

    /// <summary>Hours that were played in all when memory is measured.</summary>
    static readonly (string Time, double Hours)[] visits = [("ten minutes", 1.0 / 6.0), ("an hour", 1.0), ("a month with an hour a day", 30.0)];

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
        Benchmark.Print("The window is seen after", SinceStart(), "seconds", most: 2.0);
        window.RunUntil(StartManager.Instance.CheckBackToMainServer);
        Benchmark.Print("The title can be touched after", SinceStart(), "seconds", most: 3.0);
        long touch = Stopwatch.GetTimestamp();
        StartManager.Instance.OnClick_TouchToStart();
        window.RunUntil(() => GameManager.allInited && UnitManager.Instance.GetAllyList().Count > 0);
        Benchmark.Print("The party stands on the field after another", Stopwatch.GetElapsedTime(touch).TotalSeconds, "seconds", most: 3.0);
    }

    static void MeasureBattle(ProgramWindow window, World world)
    {
        GuideManager.Instance.SetHide();
        window.Run(SettlingFrames);
        Benchmark.Print("A frame of a battle takes", Benchmark.GetMedian(Benchmark.MeasureFighting(Frames, () => Benchmark.MeasureFrame(window))), "milliseconds", most: Benchmark.MaxFrameTime);
        Benchmark.Print("Its step takes", Benchmark.GetMedian(Benchmark.MeasureFighting(Frames, () => 1000.0 * Benchmark.MeasureTime(() => Step(world)))), "microseconds", most: 500.0);
    }

    /// <summary>Nothing may pile up. Before each look at the memory the game is watched for a while, so that all pictures are there.</summary>
    static void MeasureLongPlay(ProgramWindow window, World world)
    {
        // Nobody trains the party meanwhile, and it shall see more than the first stages.
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
            hero.level = HeroLevel;
        double firstStep = StepTime(), lived = 0.0;
        foreach (var (time, hours) in visits)
        {
            Live(world, hours - lived);
            lived = hours;
            // The music hasn't hurried: it would go on with its old track, while the next one has long been made.
            SoundManager.Instance.PlayBGM();
            window.RunWithoutWaiting(WatchedFrames);
            Benchmark.Print($"After {time} the game takes", Benchmark.GetOwnMemory() / Megabyte, "megabytes", most: 250.0);
            Benchmark.Print("of which textures are", window.TextureMemory / Megabyte, "megabytes", most: 100.0);
            Benchmark.Print("and the party has reached", DataManager.Instance.userData.userSaveData.realMaxStageLevel, "stages", least: 100.0);
        }
        Benchmark.Print("A step then takes, against the first ones", StepTime() / firstStep, "times", most: 1.5);
        Benchmark.Print("A frame without new figures allocates", Benchmark.GetMedian(AllocatedBytes(window)), "bytes", most: 0.0);
        Benchmark.Print("Minimised, it keeps a processor busy for", MeasureRest(window), "percent", most: 5.0);

        double StepTime() => Benchmark.GetMedian(Benchmark.MeasureFighting(10 * Frames, () => Benchmark.MeasureTime(() => Step(world))));
    }

    /// <summary>Whoever comes onto the field for the first time has to be painted; those frames don't count.</summary>
    static IEnumerable<double> AllocatedBytes(ProgramWindow window) =>
        Benchmark.MeasureFighting(5 * Frames, () => Benchmark.MeasureAllocation(() => window.RunWithoutWaiting(1))).Where(_ => window.HasAllPictures);

    /// <summary>Plays unseen and as fast as it goes.</summary>
    static void Live(World world, double hours)
    {
        for (double left = 3600.0 * hours; left > 0.0; left -= world.FixedStepTime)
        {
            Benchmark.KeepPlaying();
            Step(world);
        }
    }

    /// <summary>While the game waits for an answer its time runs slower, or the server would always be too late.</summary>
    static void Step(World world)
    {
        if (((Web)world.GetService<IWeb>()).OpenRequestCount > 0)
            Sdl.Delay(2);
        world.Step(world.FixedStepTime);
    }

    static double MeasureRest(ProgramWindow window)
    {
        const double seconds = 5.0;
        // Figures that were ordered before are still being painted.
        window.RunMinimised(seconds);
        TimeSpan before = Environment.CpuUsage.TotalTime;
        window.RunMinimised(seconds);
        return 100.0 * (Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds;
    }

    /// <summary>Seconds that the process lives.</summary>
    static double SinceStart()
    {
        using Process self = Process.GetCurrentProcess();
        return (TimeProvider.System.GetLocalNow().DateTime - self.StartTime).TotalSeconds;
    }
}
