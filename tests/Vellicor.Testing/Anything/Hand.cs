/*
 * Carries out deeds on a running game: Do turns a deed into pointer, key, window or server changes
 * and then lets a frame pass. A deed whose condition doesn't hold is passed over without an error,
 * so a list of deeds still runs when some are left out. Time given to Step is cut into pieces, and
 * guard and diary look after each. StartAgain replaces Play and guard together, which is why World
 * and Window are read through Play each time and not kept.
 */
using System.Numerics;
using Vellicor.Game;
using static Vellicor.Testing.eDeed;

namespace Vellicor.Testing;

/// <summary>
/// Does to a game whatever a player can do to it, and starts it again when it has ended. Some things have to hold all the time; it looks after
/// them.
/// </summary>
/// <param name="places">The ways there from the ladder.</param>
public sealed class Hand(Headless play, IReadOnlyDictionary<string, Action<Headless>> places) : IDisposable
{
    /// <summary>
    /// Glance is in seconds of game time, LaterStart in hours.
    /// </summary>
    const float Glance = 0.5f, LaterStart = 1f;

    Guard guard = new(play.World);

    public Headless Play { get; private set; } = play;

    public World World => Play.World;

    public Diary Diary { get; } = new();

    /// <summary>On the ladder, and nothing lies over it.</summary>
    public static bool IsAtHome => GameManager.allInited && GameManager.Instance.GetCurrentGameType() == eGameType.Stage
        && !MessageBoxManager.Instance.IsActiveMessageBox()
        && !GuideManager.Instance.IsShow() && !SystemPopupManager.IsShow() && !LoadingManager.Instance.Object.ActiveSelf;

    public void Do(Deed deed)
    {
        if (Play.IsClosed)
            StartAgain(LaterStart);
        // Noted before it is done, so that the diary also holds a deed that throws.
        Diary.Note(deed);
        // This only gives the focus back, and never takes it: after Leave the window stays without
        // it through a Watch, until one of these deeds or Calm.
        Window.HasFocus |= deed.What is Touch or Drag or Escape or Write or Steer;
        switch (deed.What)
        {
            case Touch when PlaceOn(deed.On, deed.X, deed.Y) is { } place: TouchAt(place); break;
            case Drag when PlaceOn(deed.On) is { } place: DragFrom(place, new Vector2(deed.X, deed.Y)); break;
            case Turn when PlaceOn(deed.On) is { } place:
                World.Pointer.Move(place);
                World.Pointer.Wheel(deed.X);
                break;
            case Escape: World.PressBack(); break;
            case Write when World.FocusedField is { } field:
                field.Type(deed.On);
                Step();
                field.Press(EditKey.Enter);
                break;
            case Steer:
                World.HeldDirection = new Vector2(deed.X, deed.Y);
                Step(1f);
                World.HeldDirection = Vector2.Zero;
                break;
            case Go when IsAtHome: places[deed.On](Play); break;
            case Ask when GameManager.allInited: guard.Ask(); break;
            case Sweep when GameManager.allInited && !MessageBoxManager.Instance.HasRunning: MessageBoxManager.Instance.CloseAll(); break;
            case Watch: Step(deed.X); break;
            case Server: guard.Line.State = Enum.Parse<eLine>(deed.On); break;
            case Hide: Window.IsMinimised = !Window.IsMinimised; break;
            case Leave:
                Window.HasFocus = false;
                Step(deed.X);
                break;
            // The whole time goes to the world in one piece, past the guard, which looks again
            // only in the frame at the end.
            case Doze: World.Step(deed.X); break;
            case Close: GameManager.Instance.Quit(); break;
            case Kill: StartAgain(deed.X); break;
            case eDeed.Rest: Rest.Take(this); break;
        }
        Step();
    }

    /// <summary>The server is well, and the window is seen and has the keys.</summary>
    public void Calm()
    {
        guard.Line.State = eLine.Well;
        (Window.IsMinimised, Window.HasFocus) = (false, true);
    }

    public void StartAgain(float hours)
    {
        // The old guard has to finish while Play is still the old game; Next then gets the new
        // World, because that property already reads the new Play.
        guard.Keep();
        Play = Play.StartAgain(hours);
        guard = guard.Next(World);
    }

    public void Step(float seconds)
    {
        // With a player, 1.2 seconds become pieces of 0.5, 0.5 and about 0.2; without one, each
        // piece is at most a frame. Zero seconds do nothing, and nobody looks.
        while (seconds > 0f)
        {
            // The record is compared as it comes, before the game has changed it.
            float time = Math.Min(seconds, guard.HasPlayer ? Glance : World.FixedStepTime);
            Play.Step(time);
            guard.Look();
            Diary.Look(time);
            seconds -= time;
        }
    }

    public void Dispose() => Play.Dispose();

    HeadlessDesktop Window => (HeadlessDesktop)World.GetService<IWindow>();

    /// <summary>A frame.</summary>
    void Step() => Step(World.FixedStepTime);

    void TouchAt(Vector2 place)
    {
        World.Pointer.Press(place);
        Step();
        // Counted between press and release, so that only what the release and the frame after it
        // change is held against the touch.
        Purse? purse = GameManager.allInited ? new() : null;
        World.Pointer.Release();
        Step();
        purse?.Look();
    }

    void DragFrom(Vector2 place, Vector2 way)
    {
        const int steps = 4;
        World.Pointer.Press(place);
        for (int step = 1; step <= steps; step++)
        {
            Step();
            // A way of 100 goes 25, 50, 75, 100, with a frame before each move. The last move and
            // the release share the frame that ends Do.
            World.Pointer.Move(place + way * step / steps);
        }
        World.Pointer.Release();
    }

    /// <summary>Null when the thing isn't there, or can't be seen now.</summary>
    Vector2? PlaceOn(string thing, float x = 0f, float y = 0f)
    {
        var screen = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        // Without a name, x and y are shares of the screen from its middle: 0.5 reaches an edge.
        if (thing.Length == 0)
            return screen.Centre + new Vector2(x * screen.Width, y * screen.Height);
        if (Scenery.Find(World, thing)?.GetComponent<TouchTarget>() is not { Object.IsActive: true } target)
            return null;
        Vector2 place = Scenery.PlaceOn(target, x, y);
        return screen.Contains(place) ? place : null;
    }
}
