/*
 * Starts a headless game and brings it past the title, the attendance reward and the missions, so
 * that tests begin on the main screen. Begin does this for a new game as well as for a restart,
 * and replaces Play and Account each time; callers must not hold on to an old Play after
 * StartAgain.
 */
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>A player on the main screen who touches the buttons of windows by their captions.</summary>
sealed class PeoplePlay : IDisposable
{
    public PeoplePlay() => Begin(Headless.NewGame(seed: 11));

    public Headless Play { get; private set; } = null!;

    /// <summary>Which account the title offered.</summary>
    public string Account { get; private set; } = "";

    public static DataManager Data => DataManager.Instance;
    public static MessageBoxManager Windows => MessageBoxManager.Instance;
    public static SceneObject Window => Windows.GetCurrentMessageBoxObject()!;

    /// <summary>Everything that can be read in the top window.</summary>
    public static string Page => string.Join("\n", Window.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive).Select(label => label.Text));

    public void StartAgain(float hoursLater = 0.1f) => Begin(Play.StartAgain(hoursLater));

    /// <summary>
    /// Takes the key of a text, not its translation. Single makes the test fail if no active
    /// button, or more than one, has this caption.
    /// </summary>
    public void Click(string caption) =>
        Touch(Window.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption)).Object);

    public void Touch(SceneObject thing)
    {
        Play.World.Pointer.Press(thing.GetCanvasBounds().Centre);
        Play.World.Pointer.Release();
        // Lets the game react before the caller looks at the result.
        Play.Step(0.6f);
    }

    public void Dispose() => Play.Dispose();

    void Begin(Headless play)
    {
        Play = play;
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        // Must be read here, before the touch that leaves the title.
        Account = StartManager.Instance.GetServerText();
        play.TouchToStart();
        // A start without a reward goes on too, as soon as the world has run for more than 30
        // seconds. That is below the limit of 35, so the wait ends by its own condition.
        play.PlayUntil(() => Windows.IsShowMessageBox(eMessageBoxType.AttendanceReward) || play.World.ElapsedTime.TotalSeconds > 30, seconds: 35f);
        Windows.CloseAll();
        MissionManager.Instance.PassAllMission();
        play.Step(0.5f);
    }
}
