using System.Numerics;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    const byte LeftButton = 1, SizeChanged = 6, PointerLeft = 11, FocusGained = 12, FocusLost = 13;

    readonly KeyEventSorter typedKeys = new();
    readonly List<SdlEvent> heard = [];

    /// <summary>Direction keys that are down, and where they point together.</summary>
    readonly HashSet<SdlKey> heldKeys = [];
    Vector2 heldWay;

    internal bool HasFocus { get; private set; }

    void ReadEvents()
    {
        World?.MakeCurrent();
        foreach (SdlEvent past in heard)
            if (past.Type == SdlEventType.LongTextEditing)
                Sdl.Free(past.LongText);
        heard.Clear();
        while (Sdl.TryGetEvent(out SdlEvent next))
        {
            if (next is { Type: SdlEventType.Window, WindowEvent: >= Moved and <= Restored })
                framesToRest = RestFrames;
            if (next.Type != SdlEventType.System)
                heard.Add(next);
            else if (X11Keys.ReadKeyPress(next) is { } press)
                heard.Add(press);
        }
        // Windows itself says a key again that has finished a word and still counts.
        bool isInOrder = World is not { FocusedField: not null } || OperatingSystem.IsWindows();
        foreach (SdlEvent next in isInOrder ? heard : typedKeys.Sort(heard, World!.IsComposing))
        {
            if (World is { } world)
                world.RunGuarded(next, Take);
            else
                Take(next);
        }
    }

    void Take(SdlEvent next)
    {
        switch (next.Type)
        {
            case SdlEventType.Quit: AskToClose(); break;
            case SdlEventType.Window when next.WindowEvent == SizeChanged: Resize(next.NewWidth, next.NewHeight); break;
            case SdlEventType.Window when next.WindowEvent == PointerLeft: World?.Pointer.Move(new Vector2(-1f, -1f)); break;
            case SdlEventType.Window when next.WindowEvent == FocusGained: TakeKeys(); break;
            case SdlEventType.Window when next.WindowEvent == FocusLost: LeaveKeys(); break;
            case SdlEventType.MouseMotion: World?.Pointer.Move(PlaceOf(next)); break;
            case SdlEventType.MouseDown when next.Button == LeftButton: World?.Pointer.Press(PlaceOf(next)); break;
            case SdlEventType.MouseUp when next.Button == LeftButton: World?.Pointer.Release(); break;
            case SdlEventType.MouseWheel: World?.Pointer.Wheel(next.WheelY); break;
            case SdlEventType.TextEditing or SdlEventType.LongTextEditing: World?.Compose(next.Text); break;
            case SdlEventType.TextInput: World?.Type(next.Text); break;
            case SdlEventType.KeyDown when World is not { IsComposing: true }: PressKey(next); break;
            case SdlEventType.KeyUp: Steer(next.PhysicalKey, isHeld: false); break;
        }
    }

    void AskToClose()
    {
        if (CloseRequested is null)
            Close();
        else
            CloseRequested();
    }

    Vector2 PlaceOf(in SdlEvent happened) => Fitting.ToCanvas(new Vector2(happened.X, happened.Y));

    void PressKey(SdlEvent pressed)
    {
        if (pressed.Key == SdlKey.Escape)
            World?.PressBack();
        else if (World?.FocusedField is { } field && EditKeyOf(pressed) is { } key)
            field.Press(key, selects: pressed.HasShiftKey);
        else if (World?.FocusedField is null)
            Steer(pressed.PhysicalKey, isHeld: true);
    }

    void Steer(SdlKey key, bool isHeld)
    {
        Vector2 way = key switch
        {
            SdlKey.Left or SdlKey.A => -Vector2.UnitX,
            SdlKey.Right or SdlKey.D => Vector2.UnitX,
            SdlKey.Up or SdlKey.W => Vector2.UnitY,
            SdlKey.Down or SdlKey.S => -Vector2.UnitY,
            _ => Vector2.Zero,
        };
        if (way == Vector2.Zero || (isHeld ? !heldKeys.Add(key) : !heldKeys.Remove(key)))
            return;
        heldWay += isHeld ? way : -way;
        World?.HeldDirection = heldWay;
    }

    void Resize(int width, int height)
    {
        device.Resize(width, height);
        services.UpdateTextInput();
    }

    void TakeKeys()
    {
        HasFocus = true;
        services.UpdateTextInput();
    }

    /// <summary>Another program hears of their release, and the input help forgets what it was composing.</summary>
    void LeaveKeys()
    {
        HasFocus = false;
        World?.CommitComposition();
        heldKeys.Clear();
        heldWay = Vector2.Zero;
        World?.HeldDirection = heldWay;
    }

    static EditKey? EditKeyOf(in SdlEvent pressed) => pressed.Key switch
    {
        SdlKey.Backspace => EditKey.Backspace,
        SdlKey.Delete => EditKey.Delete,
        SdlKey.Left => EditKey.Left,
        SdlKey.Right => EditKey.Right,
        SdlKey.Up => EditKey.Up,
        SdlKey.Down => EditKey.Down,
        SdlKey.Home => EditKey.Home,
        SdlKey.End => EditKey.End,
        SdlKey.Enter or SdlKey.KeypadEnter => pressed.HasShiftKey ? EditKey.NewLine : EditKey.Enter,
        SdlKey.A when pressed.HasCommandKey => EditKey.SelectAll,
        SdlKey.X when pressed.HasCommandKey => EditKey.Cut,
        SdlKey.C when pressed.HasCommandKey => EditKey.Copy,
        SdlKey.V when pressed.HasCommandKey => EditKey.Paste,
        _ => null,
    };
}
