using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>The methods with which all benchmarks measure time and memory, and print each result beside its goal.</summary>
static partial class Benchmark
{
    /// <summary>Milliseconds that a frame may take at 60 frames a second.</summary>
    public const double MaxFrameTime = 1000.0 / 60.0;

    /// <summary>
    /// Connects the program to the console from which it was started, so that the results appear there. Windows doesn't do this for a program with a
    /// window.
    /// </summary>
    public static void ShowOutput()
    {
        const uint parentProcess = uint.MaxValue;
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(parentProcess);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(uint process);

    /// <returns>Milliseconds that an action takes.</returns>
    public static double MeasureTime(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Measures a frame as if nothing else were running on the computer. Other programs lengthen either the elapsed time or the processor time that
    /// all threads use together, so the smaller one counts.
    /// </summary>
    /// <returns>Milliseconds.</returns>
    public static double MeasureFrame(ProgramWindow window)
    {
        TimeSpan processorTimeBefore = Environment.CpuUsage.TotalTime;
        double elapsedTime = MeasureTime(() => window.RunWithoutWaiting(frames: 1));
        TimeSpan processorTime = Environment.CpuUsage.TotalTime - processorTimeBefore;
        return Math.Min(elapsedTime, processorTime.TotalMilliseconds);
    }

    /// <returns>Bytes that an action allocates on this thread.</returns>
    public static double MeasureAllocation(Action action)
    {
        long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
    }

    /// <summary>
    /// The game's own memory in bytes, without the files that the system has loaded into memory, such as the program itself. The system can remove
    /// these files at any time. Only Linux tells how large they are, so on other systems they are included.
    /// </summary>
    public static double GetMemoryWithoutFiles()
    {
        const string fileMemoryLabel = "RssFile:";
        const string unit = " kB";
        if (!OperatingSystem.IsLinux())
            return Environment.WorkingSet;

        string[] statusLines = File.ReadAllLines("/proc/self/status");
        string fileMemory = statusLines.First(line => line.StartsWith(fileMemoryLabel, StringComparison.Ordinal));
        long fileKilobytes = long.Parse(fileMemory[fileMemoryLabel.Length..^unit.Length], CultureInfo.InvariantCulture);
        return Environment.WorkingSet - 1024.0 * fileKilobytes;
    }

    /// <summary>
    /// Runs frames until the given number of them has been measured. Only frames in which both sides fight are measured, not those in which the party walks to
    /// the next stage.
    /// </summary>
    /// <param name="runFrame">Runs a frame and returns what is measured.</param>
    public static IEnumerable<double> MeasureWhileFighting(int frames, Func<double> runFrame)
    {
        GameManager game = GameManager.Instance;
        UnitManager units = UnitManager.Instance;
        int measuredFrames = 0;
        while (measuredFrames < frames)
        {
            DismissWhatPausesBattle();
            bool hasBothSides = units.GetEnemyList().Count > 0 && units.GetAllyList().Count > 0;
            bool isFighting = hasBothSides && !game.IsPause() && units.HaveAllUnitsAppeared();
            double measurement = runFrame();
            if (!isFighting)
                continue;
            measuredFrames++;
            yield return measurement;
        }
    }

    /// <summary>Closes windows that open by themselves and continues the guide's dialogue, because battles are paused behind them.</summary>
    public static void DismissWhatPausesBattle()
    {
        if (GuideManager.Instance.IsShown())
            GuideManager.Instance.OnClick_Guide();
        if (WindowManager.Instance.GetTopWindowAttribute() is not null)
            WindowManager.Instance.CloseAll();
    }

    public static double GetMedian(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        return sorted[sorted.Length / 2];
    }

    /// <summary>Prints a result with its goal, which is either a minimum or a maximum, and whether the goal was missed.</summary>
    public static void Print(string title, double value, string unit, double min = double.NegativeInfinity, double max = double.PositiveInfinity)
    {
        string goal = double.IsFinite(max) ? $"at most {Format(max)}" : $"at least {Format(min)}";
        bool isReached = value >= min && value <= max;
        string verdict = isReached ? "" : "   MISSED";
        Console.WriteLine($"{title,-50} {Format(value),8} {unit,-18} {goal}{verdict}");
    }

    static string Format(double value)
    {
        bool needsDecimals = value < 100.0 && value % 1.0 != 0.0;
        return value.ToString(needsDecimals ? "0.00" : "#,0", CultureInfo.InvariantCulture);
    }
}
