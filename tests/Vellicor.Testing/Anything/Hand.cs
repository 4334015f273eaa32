using System.Numerics;
using Vellicor.Game;
using static Vellicor.Testing.eDeed;

namespace Vellicor.Testing;

/// <summary>Does to a game whatever a player's hand can do, also starting it again.</summary>
public sealed class Hand : IDisposable
{
    const float LongestStart = 60f, Instant = 1f / 30f, Glance = 0.5f;

    Line line = null!;    // bound by Enter
    Witness witness = null!;
    Tickets tickets = null!;
    int player;

    readonly IReadOnlyDictionary<string, Action<Headless>> fights;

    /// <summary>Takes over a game that begins.</summary>
    /// <param name="fights">The ways into them.</param>
    public Hand(Headless play, IReadOnlyDictionary<string, Action<Headless>> fights)
    {
        (Play, this.fights) = (play, fights);
        Enter(saved: []);
    }

    public Headless Play { get; private set; }

    public World World => Play.World;

    public Action<string>? Log;
    public void Do(Deed deed)
    {
        Log?.Invoke(deed.ToString());
        if (Play.IsClosed)
            StartAgain(hours: 1f);
        Pointer pointer = World.Pointer;
        switch (deed.What)
        {
            case Touch when PlaceOn(deed) is { } place:
                Log?.Invoke($"on top is {(Touches.At(World, place) is { } top ? Scenery.PathOf(top.Object) : "nothing")}");
                pointer.Press(place);
                Step(Instant);
                var purse = new Purse();
                pointer.Release();
                Step(Instant);
                purse.Look();
                break;
            case Drag when PlaceOn(deed with { X = 0.5f, Y = 0.5f }) is { } place:
                pointer.Press(place);
                for (int step = 1; step <= 4; step++)
                {
                    Step(Instant);
                    pointer.Move(place + new Vector2(deed.X, deed.Y) * step / 4f);
                }
                pointer.Release();
                Step(Instant);
                break;
            case Turn when PlaceOn(deed with { X = 0.5f, Y = 0.5f }) is { } place:
                pointer.Move(place);
                pointer.Wheel(deed.X);
                Step(Instant);
                break;
            case Escape:
                World.PressBack();
                Step(Instant);
                break;
            case Write:
                World.Typing?.Type(deed.On);
                Step(Instant);
                World.Typing?.Press(EditKey.Enter);
                Step(Instant);
                break;
            case Steer:
                World.HeldDirection = new Vector2(deed.X, deed.Y);
                Step(1f);
                World.HeldDirection = Vector2.Zero;
                break;
            case Fight when IsAtHome:
                fights[deed.On](Play);
                break;
            case Watch:
                Step(deed.X);
                break;
            case Server:
                line.State = (eLine)deed.X;
                break;
            case Hide:
                var window = (Alone)World.Service<IWindow>();
                window.IsMinimised = !window.IsMinimised;
                Step(Instant);
                break;
            case Doze:
                World.Step(deed.X);
                break;
            case Close:
                GameManager.Instance.Quit();
                Step(Instant);
                break;
            case Kill:
                StartAgain(deed.X);
                break;
            case eDeed.Rest:
                Rest.Take(this);
                break;
        }
    }

    /// <summary>On the ladder, and nothing lies over it.</summary>
    public static bool IsAtHome => GameManager.Instance.GetCurrentGameType() == eGameType.Stage && !MessageBoxManager.Instance.IsActiveMessageBox()
        && !GuideManager.Instance.IsShow() && !SystemPopupManager.IsShow() && !LoadingManager.Instance.Object.ActiveSelf;

    /// <summary>The server is well, and the window is seen.</summary>
    public void Calm()
    {
        line.State = eLine.Well;
        ((Alone)World.Service<IWindow>()).IsMinimised = false;
    }

    /// <summary>What was saved is there again.</summary>
    public void StartAgain(float hours)
    {
        string[] saved = witness.Saved;
        Play = Play.StartAgain(hours);
        Enter(saved);
    }

    public void Step(float seconds)
    {
        for (; seconds > 0f; seconds -= Glance)
        {
            Play.Step(Math.Min(seconds, Glance));
            tickets.Look();
            if (CharacterInventoryUI.Instance.IsShow() && !GameManager.Instance.IsPause())
                throw new Trouble("The battle goes on behind the heroes' gear.");
        }
    }

    public void Dispose() => Play.Dispose();

    void Enter(string[] saved)
    {
        witness = new Witness(World.Service<IWeb>());
        line = new Line(World, witness);
        World.Provide<IWeb>(line);
        Play.StepUntil(StartManager.Instance.CheckBackToMainServer, LongestStart);
        StartManager.Instance.OnClick_TouchToStart();
        Play.StepUntil(() => DataManager.Instance.userData?.initLoadUserDataResult is eLoadingDataResult.Done, LongestStart);
        string[] loaded = Witness.Record;
        bool isOther = player != 0 && player != DataManager.GetUserNo();    // the account was deleted
        player = DataManager.GetUserNo();
        for (int part = 0; part < saved.Length && !isOther; part++)
            if (saved[part] != loaded[part])
                throw new Trouble($"What was saved comes back as something else: {Difference(saved[part], loaded[part])}");
        Play.StepUntil(() => GameManager.allInited, LongestStart);
        tickets = new Tickets(World);
    }

    static string Difference(string saved, string loaded)
    {
        int same = saved.Zip(loaded).TakeWhile(letters => letters.First == letters.Second).Count(), start = Math.Max(0, same - 60);
        return $"…{saved[start..Math.Min(saved.Length, same + 60)]}… and …{loaded[start..Math.Min(loaded.Length, same + 60)]}…";
    }

    /// <summary>Null when the thing isn't there or can't be seen now.</summary>
    Vector2? PlaceOn(Deed deed)
    {
        if (Scenery.Find(World, deed.On)?.Get<TouchTarget>() is not { Object.IsActive: true } target)
            return null;
        Vector2 place = Scenery.PlaceOn(target, deed.X, deed.Y);
        return new Rect(0f, 0f, Canvas.Width, Canvas.Height).Contains(place) ? place : null;
    }
}
