using System.Globalization;

namespace Vellicor.Desktop;

public class BootClockTests
{
    /// <summary>Linux itself tells in a file how long ago it was started, including the time for which it has slept.</summary>
    [Fact]
    public void The_clock_shows_the_time_since_the_computer_was_switched_on()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux tells it in a file.");
        const double rounding = 0.1;
        double secondsBefore = ReadUptime();
        double seconds = BootClock.Elapsed.TotalSeconds;
        Assert.InRange(seconds, secondsBefore - rounding, ReadUptime() + rounding);

        static double ReadUptime() => double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture);
    }
}
