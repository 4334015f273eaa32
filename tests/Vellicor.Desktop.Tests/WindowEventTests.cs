using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>Tests what the window does with the events that it gets from the system.</summary>
public sealed class WindowEventTests(Screen screen)
{
    const int LeftButton = 1;
    const ushort LeftControlKey = 0x0040;
    const ushort RightAltKey = 0x0200;

    /// <summary>Lets events occur, and runs a frame in which the window handles them.</summary>
    static void Send(ProgramWindow window, params ReadOnlySpan<SdlEvent> events)
    {
        foreach (SdlEvent sdlEvent in events)
            Assert.Equal(1, Sdl.PushEvent(sdlEvent));
        window.Run(frames: 1);
    }

    static SdlEvent PressMouse(int x, int y) => new() { Type = SdlEventType.MouseDown, Button = LeftButton, X = x, Y = y };
    static SdlEvent ReleaseMouse() => new() { Type = SdlEventType.MouseUp, Button = LeftButton };
    static SdlEvent PressKey(SdlKey key, ushort modifiers = 0) => new() { Type = SdlEventType.KeyDown, Key = key, Modifiers = modifiers };
    static SdlEvent ReleaseKey(SdlKey key) => new() { Type = SdlEventType.KeyUp, Key = key };

    /// <summary>Finished text, from the keyboard or the input method.</summary>
    static SdlEvent Type(string text) => SdlEvent.CreateText(SdlEventType.TextInput, text);

    /// <summary>Unfinished text of the input method. An empty one ends it.</summary>
    static SdlEvent Compose(string unfinishedText) => SdlEvent.CreateText(SdlEventType.TextEditing, unfinishedText);

    static SdlEvent LoseFocus() => new() { Type = SdlEventType.Window, WindowEvent = SdlWindowEvent.FocusLost };

    [Fact]
    public Task A_button_can_be_clicked_with_the_mouse() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        int clickCount = 0;
        Panel panel = new SceneObject("button", world.Root) { X = 600f, Y = 1200f }.AddComponent<Panel>();
        panel.Size = new Vector2(100f, 60f);
        panel.Object.AddComponent<Button>().Clicked = () => clickCount++;
        Send(window, PressMouse(650, 1230), ReleaseMouse());
        Assert.Equal(1, clickCount);
    });

    [Fact]
    public Task Korean_can_be_typed_with_an_input_method() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        InputField field = InputFields.Add(world);
        int submitCount = 0;
        field.Submitted = () => submitCount++;

        // While a letter is unfinished, it is seen but isn't a part of the text, and keys belong to the input method.
        field.Focus();
        Send(window, Compose("ㅎ"), PressKey(SdlKey.Backspace));
        Assert.Equal(("", "ㅎ"), (field.Text, field.Label.Text));
        Send(window, Compose(""), Type("한"), Type("x"), PressKey(SdlKey.Backspace));
        Assert.Equal("한", field.Text);

        Send(window, Compose("글"), PressKey(SdlKey.Enter));
        Assert.Equal((0, "한글"), (submitCount, field.Label.Text));
        Send(window, Compose(""), Type("글"), PressKey(SdlKey.Enter));
        Assert.Equal((1, "한글"), (submitCount, field.Text));

        // A click elsewhere ends the typing, and the unfinished letter stays in the field.
        field.Focus();
        Send(window, Compose("!"), PressMouse(100, 1230));
        Assert.Equal("한글!", field.Text);
        Assert.False(field.IsFocused);

        // Some input methods report that letter again when the next field gets the focus. It must not be inserted twice.
        field.Focus();
        Send(window, Compose(""), Type("!"));
        Assert.Equal("한글!", field.Text);

        // The same letter typed once more does count.
        Send(window, Type("!"), PressKey(SdlKey.Backspace), PressKey(SdlKey.Backspace));
        Assert.Equal("한글", field.Text);
    });

    [Fact]
    public Task An_unfinished_letter_stays_when_another_program_gets_the_focus() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        InputField field = InputFields.Add(world);
        field.Focus();
        Send(window, Compose("간"));
        Send(window, LoseFocus(), Compose(""));
        Assert.Equal("간", field.Text);

        // Some input methods finish the letter only now.
        Send(window, Type("간"));
        Assert.Equal("간", field.Text);
    });

    /// <summary>On Windows, AltGr is reported as control and Alt together. With it, players type letters.</summary>
    [Fact]
    public Task Shortcuts_of_the_clipboard_do_not_react_to_AltGr() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "old" });
        InputField field = InputFields.Add(world);
        field.Text = "a";
        field.Focus();
        Send(window, PressKey(SdlKey.C, LeftControlKey | RightAltKey));
        Send(window, PressKey(SdlKey.V, LeftControlKey));
        Assert.Equal("aold", field.Text);
        Send(window, PressKey(SdlKey.C, LeftControlKey));
        Assert.Equal("aold", world.GetService<IClipboard>().Text);
    });

    [Theory]
    [InlineData('м')]    // Russian
    [InlineData('อ')]    // Thai
    public Task Shortcuts_work_on_keyboards_without_Latin_letters(char letterOfKey) => screen.Show(window =>
    {
        const int scanCodeOfV = 25;
        using var world = new World();
        window.Show(world);
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "old" });
        InputField field = InputFields.Add(world);
        field.Focus();
        Send(window, PressKey((SdlKey)letterOfKey, LeftControlKey) with { ScanCode = scanCodeOfV });
        Assert.Equal("old", field.Text);
    });

    [Fact]
    public Task Direction_keys_count_for_as_long_as_they_are_pressed() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        Assert.Equal(new Vector2(1f, 1f), GetDirectionAfter(PressKey(SdlKey.D), PressKey(SdlKey.Up)));

        // The system repeats the event of a key that stays pressed.
        Assert.Equal(new Vector2(1f, 0f), GetDirectionAfter(PressKey(SdlKey.D), ReleaseKey(SdlKey.Up)));
        Assert.Equal(Vector2.Zero, GetDirectionAfter(PressKey(SdlKey.Left)));
        Assert.Equal(-Vector2.UnitX, GetDirectionAfter(ReleaseKey(SdlKey.D)));
        Assert.Equal(Vector2.Zero, GetDirectionAfter(LoseFocus()));

        // A French keyboard has Q where an American one has A.
        const int scanCodeOfA = 4;
        Assert.Equal(-Vector2.UnitX, GetDirectionAfter(PressKey((SdlKey)'q') with { ScanCode = scanCodeOfA }));
        Assert.Equal(Vector2.Zero, GetDirectionAfter(ReleaseKey((SdlKey)'q') with { ScanCode = scanCodeOfA }));

        // While a text is typed, letters are letters.
        InputFields.Add(world).Focus();
        Assert.Equal(Vector2.Zero, GetDirectionAfter(PressKey(SdlKey.W)));

        Vector2 GetDirectionAfter(params ReadOnlySpan<SdlEvent> events)
        {
            Send(window, events);
            return world.HeldDirection;
        }
    });

    [Theory]
    [InlineData((byte)SdlWindowEvent.FocusGained, false, false)]
    [InlineData((byte)SdlWindowEvent.FocusGained, true, true)]
    [InlineData((byte)SdlWindowEvent.FocusLost, false, true)]
    public Task The_screen_stays_on_while_the_game_is_in_front_and_not_on_battery(byte windowEvent, bool isOnBattery, bool mayTurnOff) =>
        screen.Show(window =>
        {
            using var world = new World();
            window.Show(world);
            world.SetService<IMachine>(new HeadlessDesktop { IsOnBattery = isOnBattery });
            Send(window, new SdlEvent { Type = SdlEventType.Window, WindowEvent = (SdlWindowEvent)windowEvent });
            Assert.Equal(mayTurnOff, Sdl.IsScreenSaverEnabled() != 0);
        });

    [Fact]
    public Task The_game_is_asked_before_the_window_closes() => screen.Show(window =>
    {
        int requestCount = 0;
        window.CloseRequested = () => requestCount++;
        Send(window, new SdlEvent { Type = SdlEventType.Quit });
        window.Run(frames: 2);
        Assert.Equal(1, requestCount);

        // Without a game that answers, the window closes at once, and Run returns.
        window.CloseRequested = null;
        Assert.Equal(1, Sdl.PushEvent(new SdlEvent { Type = SdlEventType.Quit }));
        window.Run();
    });
}
