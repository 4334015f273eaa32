using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Takes times and prints them beside their aims.</summary>
static partial class Benchmark
{
    /// <summary>Milliseconds for a frame at sixty a second.</summary>
    public const double MaxFrameTime = 1000.0 / 60.0;

    /// <summary>Windows gives a program with a window no console: the one from which it was started will do.</summary>
    public static void ShowOutput()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(parentProcess);
    }

    const uint parentProcess = uint.MaxValue;

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(uint process);

    public static double MeasureTime(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Milliseconds that a frame takes on a machine with nothing else to do: no more than the time that passes, and no more than
    /// all processors together work for it. Others on the machine lengthen the one or the other.
    /// </summary>
    public static double MeasureFrame(ProgramWindow window)
    {
        TimeSpan worked = Environment.CpuUsage.TotalTime;
        double passed = MeasureTime(() => window.RunWithoutWaiting(1));
        return Math.Min(passed, (Environment.CpuUsage.TotalTime - worked).TotalMilliseconds);
    }

    public static double MeasureAllocation(Action action)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>
    /// Bytes that the game takes from others. What is mapped from files, such as its own program, the system can give away at any time;
    /// systems other than Linux don't tell it apart, and there it counts.
    /// </summary>
    public static double GetOwnMemory()
    {
        const string mapped = "RssFile:";
        string? line = OperatingSystem.IsLinux() ? File.ReadLines("/proc/self/status").First(line => line.StartsWith(mapped, StringComparison.Ordinal)) : null;
        return Environment.WorkingSet - 1024.0 * (line is null ? 0 : long.Parse(line[mapped.Length..^" kB".Length], CultureInfo.InvariantCulture));
    }

    /// <summary>Measures frames while both sides of a battle fight; the ways from one stage to the next don't count.</summary>
    public static IEnumerable<double> MeasureFighting(int frames, Func<double> measureFrame)
    {
        UnitManager units = UnitManager.Instance;
        GameManager game = GameManager.Instance;
        while (frames > 0)
        {
            KeepPlaying();
            bool isFighting = !game.IsPause() && units.GetEnemyList().Count > 0 && units.GetAllyList().Count > 0 && units.IsAllReadyToBattle();
            double measured = measureFrame();
            if (!isFighting)
                continue;
            frames--;
            yield return measured;
        }
    }

    /// <summary>Turns the guide's pages and closes what comes by itself: battles wait behind them.</summary>
    public static void KeepPlaying()
    {
        if (GuideManager.Instance.IsShow())
            GuideManager.Instance.OnClick_Guide();
        if (MessageBoxManager.Instance.GetCurrentWindow() is not null)
            MessageBoxManager.Instance.CloseAll();
    }

    public static double GetMedian(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        return sorted[sorted.Length / 2];
    }

    public static void Print(string what, double value, string unit, double least = double.NegativeInfinity, double most = double.PositiveInfinity)
    {
        string aim = double.IsFinite(most) ? $"at most {Text(most)}" : $"at least {Text(least)}";
        string verdict = value >= least && value <= most ? "" : "   MISSED";
        Console.WriteLine($"{what,-50} {Text(value),8} {unit,-18} {aim}{verdict}");
    }

    static string Text(double value) => value.ToString(value < 100.0 && value % 1.0 != 0.0 ? "0.00" : "#,0", CultureInfo.InvariantCulture);
}
