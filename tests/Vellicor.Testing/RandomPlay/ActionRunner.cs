using System.Numerics;
using Vellicor.Game;
using static Vellicor.Testing.eActionType;

namespace Vellicor.Testing;

/// <summary>
/// Runs actions in a game, and starts the game again when it has ended. After each half second of play, a <see cref="GameMonitor"/> checks the game.
/// </summary>
/// <param name="entrances">For each battle or screen that can be entered from the stage ladder: its name, and how to enter it.</param>
public sealed class ActionRunner(Headless game, IReadOnlyDictionary<string, Action<Headless>> entrances) : IDisposable
{
    /// <summary>Seconds of play between two checks.</summary>
    const float CheckInterval = 0.5f;

    /// <summary>Hours after which the game is started again when the player has closed it.</summary>
    const float HoursClosed = 1f;

    GameMonitor monitor = new(game.World);

    public Headless Game { get; private set; } = game;

    public World World => Game.World;

    public PlayStatistics Statistics { get; } = new();

    /// <summary>Whether the stage ladder is running and nothing covers it.</summary>
    public static bool IsAtHome
    {
        get
        {
            if (!GameManager.HasFirstBattleBegun || GameManager.Instance.GetCurrentGameType() != eGameType.Stage)
                return false;
            bool isCovered = WindowManager.Instance.IsAnyWindowOpen() || GuideManager.Instance.IsShown()
                || SystemPopupManager.IsShown() || LoadingManager.Instance.Object.ActiveSelf;
            return !isCovered;
        }
    }

    /// <summary>Runs one action. Actions that aren't possible at the moment are skipped.</summary>
    public void Run(PlayerAction action)
    {
        if (Game.IsClosed)
            StartAgain(HoursClosed);
        Statistics.CountAction(action);
        bool givesFocus = action.Type is Click or Drag or PressEscape or TypeText or HoldDirection;
        if (givesFocus)
            Window.HasFocus = true;
        if (action.Type is Click or Drag or UseWheel)
            UsePointer(action);
        else
            RunOther(action);
        StepFrame();
    }

    void UsePointer(PlayerAction action)
    {
        bool isClick = action.Type == Click;
        Vector2? position = isClick ? FindPosition(action.Target, action.X, action.Y) : FindPosition(action.Target);
        if (position is null)
            return;
        if (isClick)
            ClickAt(position.Value);
        else if (action.Type == Drag)
            DragFrom(position.Value, new Vector2(action.X, action.Y));
        else
        {
            World.Pointer.Move(position.Value);
            World.Pointer.TurnWheel(action.X);
        }
    }

    void RunOther(PlayerAction action)
    {
        switch (action.Type)
        {
            case PressEscape:
                World.PressBack();
                break;
            case TypeText when World.FocusedField is { } field:
                field.Type(action.Target);
                StepFrame();
                field.Press(EditKey.Enter);
                break;
            case HoldDirection:
                World.HeldDirection = new Vector2(action.X, action.Y);
                Step(1f);
                World.HeldDirection = Vector2.Zero;
                break;
            case Enter when IsAtHome:
                entrances[action.Target](Game);
                break;
            case AskQuestion when GameManager.HasFirstBattleBegun:
                monitor.AskQuestion();
                break;
            case CloseAllWindows when GameManager.HasFirstBattleBegun && !WindowManager.Instance.HasBusyWindow:
                WindowManager.Instance.CloseAll();
                break;
            case LetTimePass:
                Step(action.X);
                break;
            case SetServer:
                monitor.Server.State = Enum.Parse<eServerState>(action.Target);
                break;
            case Minimise:
                Window.IsMinimised = !Window.IsMinimised;
                break;
            case LoseFocus:
                Window.HasFocus = false;
                Step(action.X);
                break;
            case Sleep:
                World.Step(action.X);
                break;
            case CloseGame:
                GameManager.Instance.Quit();
                break;
            case KillGame:
                StartAgain(action.X);
                break;
            case CheckAtHome:
                HomeCheck.Run(this);
                break;
        }
    }

    /// <summary>Lets the server answer normally, and gives the window the focus.</summary>
    public void RestoreConditions()
    {
        monitor.Server.State = eServerState.Normal;
        Window.IsMinimised = false;
        Window.HasFocus = true;
    }

    public void StartAgain(float hours)
    {
        monitor.RememberSave();
        Game = Game.StartAgain(hours);
        monitor = monitor.CreateNext(World);
    }

    /// <summary>Lets the game run for some seconds, and checks it regularly.</summary>
    public void Step(float seconds)
    {
        while (seconds > 0f)
        {
            // Until the player's data has been loaded, each frame is checked: the data must be compared with the last save before the game changes it.
            float interval = monitor.HasPlayer ? CheckInterval : World.FixedStepTime;
            float time = Math.Min(seconds, interval);
            Game.Step(time);
            monitor.Check();
            Statistics.Update(time);
            seconds -= time;
        }
    }

    public void Dispose() => Game.Dispose();

    HeadlessDesktop Window => (HeadlessDesktop)World.GetService<IWindow>();

    void StepFrame() => Step(World.FixedStepTime);

    void ClickAt(Vector2 position)
    {
        World.Pointer.Press(position);
        StepFrame();
        PaymentCheck? paymentCheck = GameManager.HasFirstBattleBegun ? new() : null;
        World.Pointer.Release();
        StepFrame();
        paymentCheck?.Check();
    }

    void DragFrom(Vector2 position, Vector2 distance)
    {
        const int steps = 4;
        World.Pointer.Press(position);
        for (int step = 1; step <= steps; step++)
        {
            StepFrame();
            World.Pointer.Move(position + distance * step / steps);
        }
        World.Pointer.Release();
    }

    /// <summary>Returns the point of a control on the canvas; null when the control doesn't exist or isn't visible. Without a path, the point is on the whole screen.</summary>
    Vector2? FindPosition(string path, float x = 0f, float y = 0f)
    {
        var screen = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        if (path.Length == 0)
            return screen.Centre + new Vector2(x * screen.Width, y * screen.Height);

        TouchTarget? target = SceneSearch.Find(World, path)?.GetComponent<TouchTarget>();
        if (target is null || !target.Object.IsActive)
            return null;
        Vector2 position = SceneSearch.GetPosition(target, x, y);
        return screen.Contains(position) ? position : null;
    }
}
