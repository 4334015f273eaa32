using System.Globalization;

namespace Vellicor.Desktop;

public class BootClockTests
{
    /// <summary>Linux itself tells in a file how long ago it was started, including the time for which it has slept.</summary>
    [Fact]
    public void The_clock_shows_the_time_since_the_computer_was_switched_on()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux tells it in a file.");
        string uptime = File.ReadAllText("/proc/uptime").Split(' ')[0];
        double expectedSeconds = double.Parse(uptime, CultureInfo.InvariantCulture);
        Assert.InRange(BootClock.Elapsed.TotalSeconds, expectedSeconds - 0.1, expectedSeconds + 10.0);
    }
}
