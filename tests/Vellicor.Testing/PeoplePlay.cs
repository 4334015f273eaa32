
namespace Vellicor.Testing;

/// <summary>Plays a new game whose missions are done, with the game's own server. Touches the buttons of windows by their captions.</summary>
public sealed class PeoplePlay : IDisposable
{
    public PeoplePlay() => Start(Headless.NewGame(seed: 11));

    public Headless Play { get; private set; } = null!;

    /// <summary>The text on the title screen that names the player's account.</summary>
    public string AccountText { get; private set; } = "";

    public static DataManager Data => DataManager.Instance;

    public static WindowManager Windows => WindowManager.Instance;

    /// <summary>The window over all others.</summary>
    public static SceneObject Window => Windows.GetTopWindow()!;

    /// <summary>All visible texts of the top window, one on each line.</summary>
    public static string WindowText => string.Join("\n", Window.GetVisibleTexts());

    /// <summary>Starts the game again. Unless its window has been closed before, the game ends as if it were killed.</summary>
    public void StartAgain(float hoursLater = 0.1f) => Start(Play.StartAgain(hoursLater));

    /// <summary>Touches the only visible button with a caption in the top window.</summary>
    public void Click(string caption)
    {
        IEnumerable<KitButton> buttons = Window.GetComponentsInChildren<KitButton>();
        Touch(buttons.Single(button => button.Object.IsActive && button.HasCaption(caption)).Object);
    }

    public void Touch(SceneObject target)
    {
        Play.World.PressOn(target);
        Play.World.Pointer.Release();
        Play.Step(0.6f);
    }

    /// <summary>Opens the profile of a player, and waits for the server's answer.</summary>
    public void ShowProfile(int userNo)
    {
        Windows.Show(null, eWindowType.PlayerProfile, userNo);
        Play.Step(0.5f);
    }

    public void Dispose() => Play.Dispose();

    void Start(Headless play)
    {
        const double maxSecondsUntilDailyReward = 30.0;

        Play = play;
        play.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);
        AccountText = StartManager.Instance.GetAccountText();
        play.TouchToStart();

        // On the first start of a day, a window with the day's reward opens.
        play.PlayUntil(
            () => Windows.IsTopWindow(eWindowType.AttendanceReward) || play.World.ElapsedTime.TotalSeconds > maxSecondsUntilDailyReward,
            seconds: 35f);
        Windows.CloseAll();
        MissionManager.Instance.SkipAllMissions();
        play.Step(0.5f);
    }
}
