using System.Numerics;

namespace Vellicor.Desktop;

public sealed partial class ProgramWindow
{
    const byte LeftButton = 1;

    /// <summary>A position outside of the canvas, for a pointer that has left the window.</summary>
    static readonly Vector2 outsideOfCanvas = new(-1f, -1f);

    readonly KeyEventSorter keyEventSorter = new();

    /// <summary>The events of the current frame. The memory of long texts that belong to them is freed in the next frame.</summary>
    readonly List<SdlEvent> frameEvents = [];

    readonly HashSet<SdlKey> pressedDirectionKeys = [];

    /// <summary>The sum of the directions of all direction keys that are pressed, with y going up.</summary>
    Vector2 heldDirection;

    /// <summary>Whether the window has the keyboard focus.</summary>
    internal bool HasFocus { get; private set; }

    void HandleEvents()
    {
        World?.MakeCurrent();
        ReadEvents();

        // Whether the player is typing a text. On Linux and macOS, an input method may then report keys and letters in the wrong order.
        bool isTyping = World is { FocusedField: not null };
        bool mayInputMethodMixUpKeys = isTyping && !OperatingSystem.IsWindows();
        List<SdlEvent> events = mayInputMethodMixUpKeys ? keyEventSorter.SortWithoutInputMethodKeys(frameEvents, World!.IsComposing) : frameEvents;
        foreach (SdlEvent sdlEvent in events)
        {
            if (World is not null)
                World.RunGuarded(sdlEvent, HandleEvent);
            else
                HandleEvent(sdlEvent);
        }
    }

    /// <summary>Replaces the events of the previous frame by those that have arrived since.</summary>
    void ReadEvents()
    {
        foreach (SdlEvent previousEvent in frameEvents)
            if (previousEvent.Type == SdlEventType.LongTextEditing)
                Sdl.Free(previousEvent.LongText);
        frameEvents.Clear();

        while (Sdl.TryGetEvent(out SdlEvent sdlEvent))
        {
            placement?.HandleEvent(sdlEvent);

            bool isFromX11 = sdlEvent.Type == SdlEventType.System;
            if (!isFromX11)
                frameEvents.Add(sdlEvent);
            else if (X11Keys.ConvertToRawKeyPress(sdlEvent) is { } keyPress)
                frameEvents.Add(keyPress);
        }
    }

    void HandleEvent(SdlEvent sdlEvent)
    {
        switch (sdlEvent.Type)
        {
            case SdlEventType.Quit: RequestClose(); break;
            case SdlEventType.Window: HandleWindowEvent(sdlEvent); break;

            case SdlEventType.MouseMotion: World?.Pointer.Move(GetCanvasPosition(sdlEvent)); break;
            case SdlEventType.MouseDown when sdlEvent.Button == LeftButton: World?.Pointer.Press(GetCanvasPosition(sdlEvent)); break;
            case SdlEventType.MouseUp when sdlEvent.Button == LeftButton: World?.Pointer.Release(); break;
            case SdlEventType.MouseWheel: World?.Pointer.TurnWheel(sdlEvent.WheelY); break;

            case SdlEventType.TextEditing or SdlEventType.LongTextEditing: World?.Compose(sdlEvent.Text); break;
            case SdlEventType.TextInput: World?.Type(sdlEvent.Text); break;
            case SdlEventType.KeyDown when World is not { IsComposing: true }: HandleKeyDown(sdlEvent); break;
            case SdlEventType.KeyUp: HandleDirectionKey(sdlEvent.PhysicalKey, isPressed: false); break;
        }
    }

    void HandleWindowEvent(in SdlEvent sdlEvent)
    {
        switch (sdlEvent.WindowEvent)
        {
            case SdlWindowEvent.SizeChanged:
                device.Resize(sdlEvent.NewWidth, sdlEvent.NewHeight);
                services.UpdateTextInput();
                break;
            case SdlWindowEvent.PointerLeft:
                World?.Pointer.Move(outsideOfCanvas);
                break;
            case SdlWindowEvent.FocusGained:
                HasFocus = true;
                services.UpdateTextInput();
                break;
            case SdlWindowEvent.FocusLost:
                HandleFocusLost();
                break;
        }
    }

    void HandleFocusLost()
    {
        HasFocus = false;

        // Without the focus, the input method forgets letters that aren't finished. So the text field keeps them as they are.
        World?.CommitComposition();

        // Without the focus, the window won't hear when the player releases an arrow key. So all arrow keys count as released now.
        pressedDirectionKeys.Clear();
        heldDirection = Vector2.Zero;
        World?.HeldDirection = heldDirection;
    }

    void RequestClose()
    {
        if (CloseRequested is null)
            Close();
        else
            CloseRequested();
    }

    Vector2 GetCanvasPosition(in SdlEvent mouseEvent) => CanvasFit.ToCanvas(new Vector2(mouseEvent.X, mouseEvent.Y));

    void HandleKeyDown(SdlEvent keyEvent)
    {
        if (keyEvent.Key == SdlKey.Escape)
        {
            World?.PressBack();
            return;
        }

        ITextReceiver? field = World?.FocusedField;
        if (field is null)
            HandleDirectionKey(keyEvent.PhysicalKey, isPressed: true);
        else if (GetEditKey(keyEvent) is { } editKey)
            field.Press(editKey, selects: keyEvent.HasShiftKey);
    }

    void HandleDirectionKey(SdlKey key, bool isPressed)
    {
        Vector2 direction = key switch
        {
            SdlKey.Left or SdlKey.A => -Vector2.UnitX,
            SdlKey.Right or SdlKey.D => Vector2.UnitX,
            SdlKey.Up or SdlKey.W => Vector2.UnitY,
            SdlKey.Down or SdlKey.S => -Vector2.UnitY,
            _ => Vector2.Zero,
        };
        if (direction == Vector2.Zero)
            return;

        // Whether the key was really pressed or released just now. The system repeats the event of a key that stays pressed, and these repetitions are ignored.
        bool hasChanged = isPressed ? pressedDirectionKeys.Add(key) : pressedDirectionKeys.Remove(key);
        if (!hasChanged)
            return;
        heldDirection += isPressed ? direction : -direction;
        World?.HeldDirection = heldDirection;
    }

    static EditKey? GetEditKey(in SdlEvent keyEvent) => keyEvent.Key switch
    {
        SdlKey.Backspace => EditKey.Backspace,
        SdlKey.Delete => EditKey.Delete,
        SdlKey.Left => EditKey.Left,
        SdlKey.Right => EditKey.Right,
        SdlKey.Up => EditKey.Up,
        SdlKey.Down => EditKey.Down,
        SdlKey.Home => EditKey.Home,
        SdlKey.End => EditKey.End,
        SdlKey.Enter or SdlKey.KeypadEnter => keyEvent.HasShiftKey ? EditKey.NewLine : EditKey.Enter,
        SdlKey.A when keyEvent.HasCommandKey => EditKey.SelectAll,
        SdlKey.X when keyEvent.HasCommandKey => EditKey.Cut,
        SdlKey.C when keyEvent.HasCommandKey => EditKey.Copy,
        SdlKey.V when keyEvent.HasCommandKey => EditKey.Paste,
        _ => null,
    };
}
