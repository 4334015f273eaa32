namespace Vellicor.Desktop;

public class BootClockTests
{
    /// <summary>What the machine has slept since it was switched on counts in both.</summary>
    [Fact]
    public void It_shows_how_long_ago_the_machine_was_switched_on()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Linux tells it in a file.");
        double since = double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0]);
        Assert.InRange(BootClock.Elapsed.TotalSeconds, since - 0.1, since + 10.0);
    }
}
