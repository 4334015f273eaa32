using System.Diagnostics;
using System.Security.Cryptography;
using Microsoft.Xna.Framework.Graphics;
using Vellicor.Art;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Runs the game in a window, together with its own server.</summary>
static class GameStart
{
    /// <summary>The time within which the game has to save itself after the system has closed its window, or after the screen has been lost.</summary>
    static readonly TimeSpan maxQuitTime = TimeSpan.FromSeconds(10);

    /// <summary>Runs the game from its start until the program ends.</summary>
    public static void Run(UserFolders folders)
    {
        folders.FixPermissions();
        using var log = new LogFile(folders.Data);
        using var window = new ProgramWindow(folders);
        World? game = null;
        if (!TryOpen(() => game = StartGame(window, folders)))
            return;

        using var sessionEnd = new SessionEndHandler(
            save: () => window.World?.RunInNextFrame(() => DataManager.Instance.SaveNow()),
            close: window.Close,
            quitWithoutScreen: QuitWithoutWindow);
        bool startsAgain = RunToEnd(game!, window);
        while (startsAgain && !sessionEnd.HasSessionEnded)
        {
            Log.Info("The game starts again in another language.");
            window.RemoveWorld();
            startsAgain = RunToEnd(StartGame(window, folders), window);
        }

        // Logs the end before the session-end handler is disposed. After that, the system may end the program at any moment.
        LogEnd();
    }

    /// <summary>
    /// Runs an action that opens the window. If that is impossible, for example without a desktop or OpenGL, this tells the player why, sets the
    /// program's exit code and returns false.
    /// </summary>
    public static bool TryOpen(Action openWindow)
    {
        try
        {
            openWindow();
            return true;
        }
        catch (Exception exception) when (exception is NoDesktopException or NoSuitableGraphicsDeviceException
            || exception.GetBaseException() is DllNotFoundException)
        {
            WindowFailure.Report(exception);
            Environment.ExitCode = 1;
            return false;
        }
    }

    /// <summary>Runs a game until it ends, and disposes it.</summary>
    /// <returns>Whether the game is to start again at once.</returns>
    static bool RunToEnd(World game, ProgramWindow window)
    {
        using (game)
        {
            RunUntilClosed(window);
            // When the game is disposed, its server copies the world. On a slow disk that takes seconds, in which the window would stand still.
            if (!Quitting.StartsAgain)
                window.Hide();
            return Quitting.StartsAgain;
        }
    }

    /// <summary>Runs the game until the player quits. If the system closes the window, the game still gets time to save.</summary>
    public static void RunUntilClosed(ProgramWindow window)
    {
        window.Run();
        if (Quitting.IsOver)
            return;
        GameManager.Instance.Quit();
        long startOfQuitting = Stopwatch.GetTimestamp();
        window.RunUntil(() => Stopwatch.GetElapsedTime(startOfQuitting) >= maxQuitTime);
    }

    /// <summary>Saves and ends the game after the screen has been lost. The window can't draw frames any more then.</summary>
    public static void QuitWithoutWindow()
    {
        const uint frameMilliseconds = 10;
        Log.Info("The screen is gone: the game is saved and ends.");
        World world = World.Current;
        GameManager.Instance.Quit();
        long startOfQuitting = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(startOfQuitting) < maxQuitTime && !Quitting.IsOver)
        {
            Sdl.Delay(frameMilliseconds);
            world.Step(frameMilliseconds / 1000f);
        }
        world.Settings.Save();
        LogEnd();
    }

    /// <summary>Opens the window, and creates the game on another thread at the same time, because both take long.</summary>
    /// <exception cref="NoDesktopException">There is no desktop. Nothing has been created.</exception>
    public static World StartGame(ProgramWindow window, UserFolders folders)
    {
        BeginToFillCaches();
        Sdl.ConnectToDesktop();

        // The game is created on a thread of its own. A thread of the pool would later run other tasks, which would then find the new world as their current
        // one.
        Task<World> creation = Task.Factory.StartNew(() => CreateGame(window, folders), TaskCreationOptions.LongRunning);
        try
        {
            window.Open();
        }
        catch
        {
            creation.GetAwaiter().GetResult().Dispose();
            throw;
        }
        World game = creation.GetAwaiter().GetResult();
        game.MakeCurrent();
        return game;
    }

    /// <summary>
    /// Lets other threads find the fonts and the registered methods, because both take long. Whoever needs them first waits until they are there.
    /// </summary>
    static void BeginToFillCaches()
    {
        Task.Run(LetterBook.FindFonts);
        Task.Run(FindRegisteredMethods);
    }

    /// <summary>Searches the game for methods that are registered by an attribute. The result is cached, so that the game's world finds it there.</summary>
    static void FindRegisteredMethods() => MethodRegistry.GetFor(typeof(GameScene).Assembly);

    /// <summary>Creates the game's world with its server and its title screen.</summary>
    static World CreateGame(ProgramWindow window, UserFolders folders)
    {
        var world = new World(typeof(GameScene).Assembly)
        {
            // Another running copy of the game may own the settings. The title screen allows writing once it knows that there is none.
            Settings = new Settings(Path.Combine(folders.Data, "settings.json"), mayWriteFile: false),
            Random = CreateRandomSource(),
        };
        world.ExceptionHandler = UnhandledFailure.Handle;
        window.Show(world);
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
