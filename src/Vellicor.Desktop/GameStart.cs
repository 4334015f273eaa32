using System.Security.Cryptography;
using Microsoft.Xna.Framework.Graphics;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Begins the game in a window, with its own server.</summary>
static class GameStart
{
    /// <summary>Frames for the last save when the window was closed from outside.</summary>
    const int MaxQuitFrames = 600;

    /// <summary>From the title to the end of the program.</summary>
    public static void Run(UserFolders folders)
    {
        folders.FixPermissions();
        using var log = new LogFile(folders.Data);
        using ProgramWindow? window = OpenWindow(folders);
        if (window is null)
            return;
        using var session = new SessionEndHandler(() => window.World?.RunInNextFrame(() => DataManager.Instance.SaveNow()), window.Close, QuitWithoutWindow);
        using (StartGame(window, folders))
            RunUntilClosed(window);
        LogEnd();    // the system may end the program as soon as it is let go
    }

    /// <summary>
    /// Null without a desktop, without OpenGL, as in some virtual machines, or when the program's file was taken out of its folder.
    /// The player has been told then, and the program ends in failure.
    /// </summary>
    public static ProgramWindow? OpenWindow(UserFolders? folders = null)
    {
        try
        {
            if (WindowFailure.CanOpenWindow())
                return new ProgramWindow(folders);
            WindowFailure.Report(failure: null);
        }
        catch (Exception failure) when (failure is NoSuitableGraphicsDeviceException || failure.GetBaseException() is DllNotFoundException)
        {
            WindowFailure.Report(failure);
        }
        Environment.ExitCode = 1;
        return null;
    }

    /// <summary>Until the player quits, or the system ends the program: what was played is saved then, too.</summary>
    public static void RunUntilClosed(ProgramWindow window)
    {
        window.Run();
        if (Quitting.IsOver)
            return;
        GameManager.Instance.Quit();
        window.Run(MaxQuitFrames);
    }

    /// <summary>The same without a window.</summary>
    public static void QuitWithoutWindow()
    {
        const uint frameTime = 10;
        Log.Info("The screen is gone: the game is saved and ends.");
        World world = World.Current;
        GameManager.Instance.Quit();
        for (int frame = 0; frame < MaxQuitFrames && !Quitting.IsOver; frame++)
        {
            Sdl.Delay(frameTime);
            world.Step(frameTime / 1000f);
        }
        world.Settings.Save();
        LogEnd();
    }

    /// <summary>Where this line is missing, the game never opened, was killed, or crashed outside its own code.</summary>
    static void LogEnd() => Log.Info("The game has ended.");

    public static World StartGame(ProgramWindow window, UserFolders folders)
    {
        var world = new World(typeof(GameScene).Assembly)
        {
            Settings = new Settings(Path.Combine(folders.Data, "settings.json"), isOwned: false),
            // Each start has its own luck: nobody shall find the same things again by closing the game.
            Random = new(BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong)))),
        };
        world.ExceptionHandler = UnhandledFailure.Handle;
        window.Show(world);
        world.SetService<IWeb>(new Web(world));
        window.CloseRequested = () => GameManager.Instance.Quit();
        GameScene.Start(world, new LocalServerHost(world, Path.Combine(folders.Data, "World")));
        world.Root.AddComponent<MemoryTrimmer>();
        return world;
    }
}
