using System.Reflection;
using Vellicor.Game;
using Vellicor.LocalServer;

namespace Vellicor.Testing;

// The whole game, from its title on.
public sealed partial class Headless
{
    const float LongestStart = 20f, LongestEnd = 15f;

    DateTime start;

    /// <summary>The window is gone.</summary>
    public bool IsClosed => ((HeadlessDesktop)World.GetService<IWindow>()).IsClosed;

    /// <summary>A new player starts the game; the title screen is on its way.</summary>
    /// <param name="rooms">Assemblies that bring rooms of their own, such as a kind of battle.</param>
    public static Headless NewGame(ulong seed, params IEnumerable<Assembly> rooms) =>
        new Headless(seed, settings: null, rooms) { folder = Directory.CreateTempSubdirectory("vellicor").FullName, start = firstDay }.Begin();

    /// <summary>The same player starts the game again. This run has to be closed.</summary>
    public Headless StartAgain(float hoursLater)
    {
        string home = folder!;
        folder = null;
        Settings settings = World.Settings;
        DateTime next = start + World.ElapsedTime + TimeSpan.FromHours(hoursLater);
        Dispose();
        return new Headless(seed: 1, settings) { folder = home, start = next }.Begin();
    }

    /// <summary>Closes the game. Others can go on from where it stands.</summary>
    public Career Leave(string name)
    {
        CloseWindow();
        string home = folder!;
        folder = null;
        Dispose();
        return new Career(name, home, World.Settings, start + World.ElapsedTime);
    }

    internal static Headless GoOn(ulong seed, string home, Settings settings, DateTime time) =>
        new Headless(seed, settings) { folder = home, start = time }.Begin();

    /// <summary>Chooses on the title the account on the normal server or on the beginners', a new one where there is none.</summary>
    public void ChooseAccount(int server)
    {
        StepUntil(StartManager.Instance.CheckBackToMainServer, LongestStart);
        ServerAccountManager.Instance.Choose(ServerAccountManager.Instance.GetSreverAccountList(server)[0]);
    }

    /// <summary>Touches the title as soon as it can be touched, and waits for the first battle.</summary>
    public void TouchToStart()
    {
        StepUntil(StartManager.Instance.CheckBackToMainServer, LongestStart);
        StartManager.Instance.OnClick_TouchToStart();
        StepUntil(() => GameManager.allInited, LongestStart);
    }

    /// <summary>Plays on as a player does who turns the guide's pages as they come.</summary>
    /// <param name="seconds">After so long it fails.</param>
    public void PlayUntil(Func<bool> condition, float seconds) => StepUntil(() =>
    {
        if (GuideManager.Instance.IsShow())
            GuideManager.Instance.OnClick_Guide();
        return condition();
    }, seconds);

    /// <summary>Closes the window and waits until the game lets go.</summary>
    public void CloseWindow()
    {
        GameManager.Instance.Quit();
        StepUntil(() => IsClosed, LongestEnd);
    }

    Headless Begin()
    {
        World.SetService<IWeb>(new PromptWeb(World));
        PoolingManager.Instance.FrameBudget = TimeSpan.MaxValue;    // each start takes as many frames as the last
        GameScene.Start(World, new Home(this));
        return this;
    }

    /// <summary>The player's own server, there at once.</summary>
    sealed class Home(Headless play) : IServerHost
    {
        public ServerStart Start(bool beginAnew)
        {
            play.server = LocalGameServer.StartAsync(play.folder!, new PlayedTime(play.World, play.start), "KR", beginAnew, play.seed).GetAwaiter().GetResult();
            var start = new ServerStart();
            start.End(play.server.Address);
            return start;
        }
    }
}
