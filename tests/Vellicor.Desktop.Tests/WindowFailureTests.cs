using System.Diagnostics;

namespace Vellicor.Desktop;

public sealed class WindowFailureTests
{
    /// <summary>SDL would also play where nobody sees it.</summary>
    [Theory]
    [InlineData("")]
    [InlineData(":9999")]    // nobody answers there
    public void Without_a_desktop_the_start_says_so_in_a_line_and_fails(string display)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems always have one.");
        string home = Directory.CreateTempSubdirectory("no-window").FullName;
        var start = new ProcessStartInfo("dotnet", [typeof(GameStart).Assembly.Location])
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = display, ["WAYLAND_DISPLAY"] = null, ["LC_ALL"] = "de_DE.UTF-8", ["HOME"] = home, ["XDG_DATA_HOME"] = null },
        };
        using Process game = Process.Start(start)!;
        bool hasEnded = game.WaitForExit(TimeSpan.FromSeconds(30));
        game.Kill();
        Assert.True(hasEnded);
        Assert.Equal((1, "Error: Es gibt keinen Desktop, auf dem das Spiel sein Fenster öffnen kann.\n"), (game.ExitCode, game.StandardError.ReadToEnd()));
        Assert.Contains("Error: Es gibt keinen Desktop", File.ReadAllText(Path.Combine(home, ".local", "share", "Vellicor", "log.txt")));    // after a double click
        Directory.Delete(home, recursive: true);
    }
}
