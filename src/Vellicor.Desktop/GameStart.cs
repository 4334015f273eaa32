using System.Security.Cryptography;
using Microsoft.Xna.Framework.Graphics;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Runs the game in a window, together with its own server.</summary>
static class GameStart
{
    /// <summary>Frames within which the game has to save itself after its window was closed from outside.</summary>
    const int MaxQuitFrames = 600;

    /// <summary>Runs the game from its start until the program ends.</summary>
    public static void Run(UserFolders folders)
    {
        folders.FixPermissions();
        using var log = new LogFile(folders.Data);
        using ProgramWindow? window = OpenWindow(folders);
        if (window is null)
            return;

        using var sessionEnd = new SessionEndHandler(
            save: () => window.World?.RunInNextFrame(() => DataManager.Instance.SaveNow()),
            close: window.Close,
            quitWithoutScreen: QuitWithoutWindow);
        using (StartGame(window, folders))
            RunUntilClosed(window);

        // The system may end the program as soon as the session-end handler is disposed at the end of this method. So the log is finished before.
        LogEnd();
    }

    /// <summary>
    /// Opens the window. If that is impossible, for example without a desktop or OpenGL, this tells the player why, sets the program's exit code and
    /// returns null.
    /// </summary>
    public static ProgramWindow? OpenWindow(UserFolders? folders = null)
    {
        try
        {
            if (WindowFailure.CanOpenWindow())
                return new ProgramWindow(folders);
            WindowFailure.ReportMissingDesktop();
        }
        catch (Exception exception) when (exception is NoSuitableGraphicsDeviceException || exception.GetBaseException() is DllNotFoundException)
        {
            WindowFailure.Report(exception);
        }
        Environment.ExitCode = 1;
        return null;
    }

    /// <summary>Runs the game until the player quits. If the system closes the window, the game still gets time to save.</summary>
    public static void RunUntilClosed(ProgramWindow window)
    {
        window.Run();
        if (Quitting.IsOver)
            return;
        GameManager.Instance.Quit();
        window.Run(MaxQuitFrames);
    }

    /// <summary>Saves and ends the game after the screen has been lost. The window can't draw frames any more then.</summary>
    public static void QuitWithoutWindow()
    {
        const uint frameMilliseconds = 10;
        Log.Info("The screen is gone: the game is saved and ends.");
        World world = World.Current;
        GameManager.Instance.Quit();
        for (int frame = 0; frame < MaxQuitFrames && !Quitting.IsOver; frame++)
        {
            Sdl.Delay(frameMilliseconds);
            world.Step(frameMilliseconds / 1000f);
        }
        world.Settings.Save();
        LogEnd();
    }

    /// <summary>Creates the game's world with its server, and shows its title screen in the window.</summary>
    public static World StartGame(ProgramWindow window, UserFolders folders)
    {
        var world = new World(typeof(GameScene).Assembly)
        {
            Settings = new Settings(Path.Combine(folders.Data, "settings.json"), mayWriteFile: false),
            Random = CreateRandomSource(),
        };
        world.ExceptionHandler = UnhandledFailure.Handle;
        window.Show(world);
        world.SetService<IWeb>(new Web(world));
        window.CloseRequested = () => GameManager.Instance.Quit();
        GameScene.Start(world, new LocalServerHost(world, Path.Combine(folders.Data, "World")));
        world.Root.AddComponent<MemoryTrimmer>();
        return world;
    }

    /// <summary>A random source that differs with each start. Otherwise a player could find the same items again by restarting the game.</summary>
    static RandomSource CreateRandomSource() => new(BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong))));

    /// <summary>Logs that the program ends as it should. In the log of a crash or a killed program this line is missing.</summary>
    static void LogEnd() => Log.Info("The game has ended.");
}
