using System.Diagnostics;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Starts the game as a new player does, touches the title and watches the first battles.</summary>
static class GameBenchmark
{
    const int SettlingFrames = 600, Frames = 300, Minutes = 10;
    const double Megabyte = 1 << 20;

    public static void Run()
    {
        string home = Directory.CreateTempSubdirectory("vellicor").FullName;
        var folders = new UserFolders(Path.Combine(home, "data"), Path.Combine(home, "cache"));
        using (var window = new ProgramWindow(folders))
        {
            using (World world = GameStart.Begin(window, folders))
            {
                MeasureStart(window);
                MeasureBattle(window, world);
                FullScreenBenchmark.Run(window);
            }
            SceneBenchmark.Run(window);
        }
        Directory.Delete(home, recursive: true);
    }

    static void MeasureStart(ProgramWindow window)
    {
        window.Run(frames: 1);
        Measure.Print("The window is seen after", SinceStart(), "seconds", most: 2.0);
        window.RunUntil(StartManager.Instance.CheckBackToMainServer);
        Measure.Print("The title can be touched after", SinceStart(), "seconds", most: 3.0);
        long touch = Stopwatch.GetTimestamp();
        StartManager.Instance.OnClick_TouchToStart();
        window.RunUntil(() => GameManager.allInited && UnitManager.Instance.GetAllyList().Count > 0);
        Measure.Print("The party stands on the field after another", Stopwatch.GetElapsedTime(touch).TotalSeconds, "seconds", most: 3.0);
    }

    static void MeasureBattle(ProgramWindow window, World world)
    {
        GuideManager.Instance.SetHide();
        window.Run(SettlingFrames);
        void Step() => world.Step(world.FixedStep);
        Measure.Print("A frame of a battle takes", Measure.Median(Measure.Fighting(Frames, () => Measure.Milliseconds(Frame))), "milliseconds", most: 1000.0 / 60.0);
        Measure.Print("Its step takes", Measure.Median(Measure.Fighting(Frames, () => 1000.0 * Measure.Milliseconds(Step))), "microseconds", most: 500.0);
        Console.WriteLine($"{Minutes} minutes of play follow, as fast as they can be drawn ...");
        window.RunFree(Minutes * 3600);
        Measure.Print("Then a steady frame allocates", Measure.Median(Measure.Fighting(Frames, () => Measure.Bytes(Frame))), "bytes", most: 0.0);
        Measure.Print("Textures take", window.TextureBytes / Megabyte, "megabytes", most: 200.0);
        Measure.Print("The whole game takes", Environment.WorkingSet / Megabyte, "megabytes", most: 450.0);
        Measure.Print("Minimised, it keeps a processor busy for", MeasureRest(window), "percent", most: 5.0);

        void Frame() => window.RunFree(1);
    }

    static double MeasureRest(ProgramWindow window)
    {
        const double seconds = 5.0;
        TimeSpan before = Environment.CpuUsage.TotalTime;
        window.RunUnseen(seconds);
        return 100.0 * (Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds;
    }

    /// <summary>Seconds that the process lives.</summary>
    static double SinceStart()
    {
        using Process self = Process.GetCurrentProcess();
        return (TimeProvider.System.GetLocalNow().DateTime - self.StartTime).TotalSeconds;
    }
}
