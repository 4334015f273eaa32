using System.Reflection;
using System.Runtime.CompilerServices;
using Vellicor.LocalServer;

namespace Vellicor.Testing;

// Games that begin with the title screen, as for a real player.
public sealed partial class Headless
{
    /// <summary>The longest time in seconds that the title screen may take.</summary>
    const float MaxStartTime = 20f;

    /// <summary>The longest time in seconds until the game ends after the window was closed.</summary>
    const float MaxEndTime = 15f;

    /// <summary>The date and time at which the game was started.</summary>
    DateTime startTime;

    /// <summary>Whether the game has ended.</summary>
    public bool IsClosed => ((HeadlessDesktop)World.GetService<IWindow>()).IsClosed;

    /// <summary>Starts the game for a new player. The title screen appears with the next frames.</summary>
    /// <param name="additionalAssemblies">Assemblies that register further windows, battles or tabs.</param>
    public static Headless NewGame(ulong seed, params IEnumerable<Assembly> additionalAssemblies)
    {
        var game = new Headless(seed, settings: null, additionalAssemblies)
        {
            folder = Directory.CreateTempSubdirectory("vellicor").FullName,
            startTime = firstDay,
        };
        return game.StartGame();
    }

    /// <summary>Starts the game for a player who has set another game server than the built-in one.</summary>
    /// <param name="settings">The settings of an earlier game, so that its player goes on.</param>
    public static Headless NewGameOnServer(string address, Settings? settings = null)
    {
        settings ??= new Settings();
        settings.SetText("ServerAddress", address);
        return new Headless(seed: 1, settings).StartGame();
    }

    /// <summary>Ends this game without warning, and starts the game again for the same player.</summary>
    public Headless StartAgain(float hoursLater)
    {
        string serverFolder = folder!;
        folder = null;    // Otherwise Dispose would delete it.
        Settings settings = World.Settings;
        DateTime nextStart = startTime + World.ElapsedTime + TimeSpan.FromHours(hoursLater);
        Dispose();
        return Continue(seed: 1, serverFolder, settings, nextStart);
    }

    /// <summary>Closes the game, and keeps the player so that other games can continue from here.</summary>
    public SavedPlayer SavePlayer(string name)
    {
        CloseWindow();
        string serverFolder = folder!;
        folder = null;    // Otherwise Dispose would delete it.
        Dispose();
        return new SavedPlayer(name, serverFolder, World.Settings, startTime + World.ElapsedTime);
    }

    internal static Headless Continue(ulong seed, string serverFolder, Settings settings, DateTime time) =>
        new Headless(seed, settings) { folder = serverFolder, startTime = time }.StartGame();

    /// <summary>Chooses the first account on one of the servers of the title screen. If there is none, a new account is created.</summary>
    public void ChooseAccount(int server)
    {
        StepUntil(StartManager.Instance.CanGoBackToMainServers, MaxStartTime);
        ServerAccountManager.Instance.Choose(ServerAccountManager.Instance.GetServerAccountList(server)[0]);
    }

    /// <summary>Clicks the title screen as soon as it accepts clicks, and waits for the first battle.</summary>
    public void TouchToStart()
    {
        StepUntil(StartManager.Instance.CanGoBackToMainServers, MaxStartTime);
        StartManager.Instance.OnClick_TouchToStart();
        StepUntil(() => GameManager.HasFirstBattleBegun, MaxStartTime);
    }

    /// <summary>
    /// Lets the game run until the condition is true, and fails if that takes longer than the given number of seconds.
    /// When the guide appears, its pages are turned at once.
    /// </summary>
    public void PlayUntil(Func<bool> condition, float seconds, [CallerArgumentExpression(nameof(condition))] string description = "") => StepUntil(() =>
    {
        if (GuideManager.Instance.IsShown())
            GuideManager.Instance.OnClick_Guide();
        return condition();
    }, seconds, description);

    /// <summary>Closes the window and waits until the game has ended.</summary>
    public void CloseWindow()
    {
        GameManager.Instance.Quit();
        StepUntil(() => IsClosed, MaxEndTime);
    }

    Headless StartGame()
    {
        World.SetService<IWeb>(new ImmediateWeb(this));
        // Without a time limit for each frame, every start takes the same number of frames.
        PoolingManager.Instance.FrameBudget = TimeSpan.MaxValue;
        GameScene.Start(World, new ServerHost(this));
        return this;
    }

    /// <summary>Starts the player's own server and waits until it is running.</summary>
    sealed class ServerHost(Headless game) : IServerHost
    {
        public ServerStart Start(bool beginAnew)
        {
            var clock = new PlayedTime(game.World, game.startTime);
            game.server = LocalGameServer.StartAsync(game.folder!, clock, "KR", beginAnew, game.seed).GetAwaiter().GetResult();
            var serverStart = new ServerStart();
            serverStart.Succeed(LocalGameServer.Address);
            return serverStart;
        }
    }
}
