using System.Diagnostics;

namespace Vellicor.Desktop;

public sealed class WindowFailureTests
{
    /// <summary>Without a desktop the game could also run, but nobody would see it.</summary>
    [Theory]
    [InlineData("")]
    [InlineData(":9999")]    // An X server that doesn't exist.
    public void Without_a_desktop_the_program_says_so_and_ends(string display)
    {
        const string message = "Error: Das Spiel kann kein Fenster öffnen, weil kein Desktop gefunden wurde.";
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems always have a desktop.");
        string home = Directory.CreateTempSubdirectory("no-window").FullName;

        var (exitCode, console) = RunGameInGerman(display, home);

        Assert.Equal(1, exitCode);
        Assert.Equal($"{message}\n", console);
        string log = File.ReadAllText(Path.Combine(home, ".local", "share", "Vellicor", "log.txt"));
        Assert.Contains(message, log);    // Nobody sees the console if the program was started by a double click.
        Directory.Delete(home, recursive: true);
    }

    /// <summary>Starts the game as a program of its own, and waits until it has ended.</summary>
    /// <param name="display">The address of the X server that shows the windows.</param>
    static (int ExitCode, string Console) RunGameInGerman(string display, string home)
    {
        var startInfo = new ProcessStartInfo("dotnet", [typeof(GameStart).Assembly.Location])
        {
            RedirectStandardError = true,
            Environment =
            {
                ["DISPLAY"] = display,
                ["WAYLAND_DISPLAY"] = null,
                ["LC_ALL"] = "de_DE.UTF-8",
                ["HOME"] = home,
                ["XDG_DATA_HOME"] = null,
            },
        };
        using Process game = Process.Start(startInfo)!;
        bool hasEnded = game.WaitForExit(TimeSpan.FromMinutes(5));
        game.Kill();
        Assert.True(hasEnded);
        return (game.ExitCode, game.StandardError.ReadToEnd());
    }
}
