/*
 * Pushes made-up SDL events into the event queue, lets a shared window run frames, and checks what
 * reaches the world: clicks, typed text, the clipboard, the held direction, the screen saver and
 * requests to close. A test runs inside screen.Show, normally makes a world of its own, shows it
 * in the window, and then calls Send, so the world must be in place before the first event. The
 * world is disposed with the test, but the window outlives it, so what the window remembers must
 * be reset by the tests that depend on it.
 */
using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>Tests what the window does with the events that it gets from the system.</summary>
public sealed class WindowEventTests(Screen screen)
{
    const int LeftButton = 1;
    /// <summary>
    /// Modifiers are bits and can be combined: 0x0040 | 0x0200 gives 0x0240, control and right Alt
    /// held together.
    /// </summary>
    const ushort LeftControlKey = 0x0040;
    const ushort RightAltKey = 0x0200;

    /// <summary>Lets events occur, and runs a frame in which the window handles them.</summary>
    static void Send(ProgramWindow window, params ReadOnlySpan<SdlEvent> events)
    {
        // SDL returns 1 only if the event was queued. Without this check, a test that expects
        // nothing to happen could pass because its event was dropped.
        foreach (SdlEvent sdlEvent in events)
            Assert.Equal(1, Sdl.PushEvent(sdlEvent));
        // The frame runs after all events are queued, so the events of one call are handled
        // together and in their order. Use separate calls where a frame must pass in between.
        window.Run(frames: 1);
    }

    static SdlEvent PressMouse(int x, int y) => new() { Type = SdlEventType.MouseDown, Button = LeftButton, X = x, Y = y };
    /// <summary>
    /// No position is set here, so a click is located by its press alone.
    /// </summary>
    static SdlEvent ReleaseMouse() => new() { Type = SdlEventType.MouseUp, Button = LeftButton };
    /// <summary>
    /// ScanCode isn't set here. Tests in which the place of a key matters add it using "with".
    /// </summary>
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
        // The button covers 600 to 700 across and 1200 to 1260 down, so the press at (650, 1230)
        // hits its middle.
        Panel panel = new SceneObject("button", world.Root) { X = 600f, Y = 1200f }.AddComponent<Panel>();
        panel.Size = new Vector2(100f, 60f);
        panel.Object.AddComponent<Button>().Clicked = () => clickCount++;

        Send(window, PressMouse(650, 1230), ReleaseMouse());

        Assert.Equal(1, clickCount);
    });

    /// <summary>Starts to type into a text field, and fills it.</summary>
    static InputField Focus(ProgramWindow window, World world, string text = "")
    {
        window.Show(world);
        InputField field = InputFields.Add(world);
        // The text is set before the field gets the focus, and what is typed or pasted later is
        // added at its end.
        field.Text = text;
        field.Focus();
        return field;
    }

    /// <summary>While a letter is unfinished, the player sees it, but it isn't a part of the text, and keys belong to the input method.</summary>
    [Fact]
    public Task Korean_can_be_typed_with_an_input_method() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world);

        // Backspace arrives while the letter is still unfinished, so it must neither shorten the
        // text nor remove the letter from the label.
        Send(window, Compose("ㅎ"), PressKey(SdlKey.Backspace));
        Assert.Equal("", field.Text);
        Assert.Equal("ㅎ", field.Label.Text);

        // The input method first clears its unfinished letter and then delivers the finished one,
        // so the field holds one letter and not both.
        Send(window, Compose(""), Type("한"));
        Assert.Equal("한", field.Text);
    });

    [Fact]
    public Task Backspace_removes_a_finished_letter() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world);
        Send(window, Type("한"), Type("x"));

        // No letter is unfinished now, so the key reaches the field and removes only the "x".
        Send(window, PressKey(SdlKey.Backspace));

        Assert.Equal("한", field.Text);
    });

    [Fact]
    public Task Enter_finishes_a_letter_before_it_submits_the_text() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world);
        int submitCount = 0;
        field.Submitted = () => submitCount++;

        // This Enter belongs to the input method, which uses it to finish the letter.
        Send(window, Compose("글"), PressKey(SdlKey.Enter));
        Assert.Equal(0, submitCount);

        // All three events share a frame. Enter comes last, so the text is already complete when
        // it is submitted.
        Send(window, Compose(""), Type("글"), PressKey(SdlKey.Enter));
        Assert.Equal(1, submitCount);
        Assert.Equal("글", field.Text);
    });

    [Fact]
    public Task A_click_elsewhere_ends_the_typing_and_keeps_the_unfinished_letter() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world, "한글");

        // The press alone takes the focus away; no release is needed.
        Send(window, Compose("!"), PressMouse(100, 1230));

        Assert.Equal("한글!", field.Text);
        Assert.False(field.IsFocused);
    });

    /// <summary>Some input methods report it once more when a field gets the focus.</summary>
    [Fact]
    public Task A_letter_that_was_kept_isnt_inserted_twice_but_can_be_typed_again() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world, "한글");
        Send(window, Compose("!"), PressMouse(100, 1230));

        field.Focus();
        // This is the late report of the letter that the click has already kept. If it counted,
        // the text would be "한글!!" here.
        Send(window, Compose(""), Type("!"));
        Assert.Equal("한글!", field.Text);

        // Only one report is ignored. The same letter must count when it comes again.
        Send(window, Type("!"));
        Assert.Equal("한글!!", field.Text);
    });

    [Fact]
    public Task An_unfinished_letter_stays_when_another_program_gets_the_focus() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world);

        Send(window, Compose("간"));
        // The empty composition arrives after the focus is lost, and must not erase the letter
        // that was kept.
        Send(window, LoseFocus(), Compose(""));
        Assert.Equal("간", field.Text);

        Send(window, Type("간"));    // Some input methods finish the letter only now.
        Assert.Equal("간", field.Text);
    });

    /// <summary>
    /// On Windows, AltGr is reported as control and Alt together. With it, players type letters. Nothing is selected here, so control and C copy the whole text.
    /// </summary>
    [Fact]
    public Task Shortcuts_of_the_clipboard_do_not_react_to_AltGr() => screen.Show(window =>
    {
        using var world = new World();
        Focus(window, world, text: "typed text");
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "copied before" });

        Send(window, PressKey(SdlKey.C, LeftControlKey | RightAltKey));
        Assert.Equal("copied before", world.GetService<IClipboard>().Text);

        // The same key with control alone does copy. This shows that the check above didn't pass
        // just because the shortcut was broken.
        Send(window, PressKey(SdlKey.C, LeftControlKey));
        Assert.Equal("typed text", world.GetService<IClipboard>().Text);
    });

    [Fact]
    public Task Control_and_V_insert_what_was_copied() => screen.Show(window =>
    {
        using var world = new World();
        InputField field = Focus(window, world, text: "typed and ");
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "copied" });

        Send(window, PressKey(SdlKey.V, LeftControlKey));

        Assert.Equal("typed and copied", field.Text);
    });

    [Theory]
    [InlineData('м')]    // Russian
    [InlineData('อ')]    // Thai
    public Task Shortcuts_work_on_keyboards_without_Latin_letters(char letterOfKey) => screen.Show(window =>
    {
        // Scan codes name the place of a key, whatever letter is printed on it. The key code below
        // is the foreign letter, so only the scan code can lead to V.
        const int scanCodeOfV = 25;
        using var world = new World();
        InputField field = Focus(window, world);
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "copied before" });

        Send(window, PressKey((SdlKey)letterOfKey, LeftControlKey) with { ScanCode = scanCodeOfV });

        Assert.Equal("copied before", field.Text);
    });

    /// <summary>All tests share a window, and this one may remember keys that an earlier test has pressed.</summary>
    static void ShowWithReleasedKeys(ProgramWindow window, World world)
    {
        window.Show(world);
        // Losing the focus makes the window forget held keys, so the direction starts at zero.
        Send(window, LoseFocus());
    }

    [Fact]
    public Task Direction_keys_count_for_as_long_as_they_are_pressed() => screen.Show(window =>
    {
        using var world = new World();
        ShowWithReleasedKeys(window, world);

        // Letters and arrows can be mixed: D gives 1 across, and Up gives 1 upwards.
        Send(window, PressKey(SdlKey.D), PressKey(SdlKey.Up));
        Assert.Equal(new Vector2(1f, 1f), world.HeldDirection);

        // D is pressed a second time without a release, yet it must count once: 1 and not 2.
        Send(window, PressKey(SdlKey.D), ReleaseKey(SdlKey.Up));    // The system repeats the event of a key that stays pressed.
        Assert.Equal(new Vector2(1f, 0f), world.HeldDirection);

        // D is still held, so Left cancels it: 1 - 1 = 0.
        Send(window, PressKey(SdlKey.Left));
        Assert.Equal(Vector2.Zero, world.HeldDirection);
    });

    [Fact]
    public Task No_direction_key_counts_when_another_program_gets_the_focus() => screen.Show(window =>
    {
        using var world = new World();
        ShowWithReleasedKeys(window, world);

        Send(window, PressKey(SdlKey.D));
        // No release of D is sent, so only the loss of the focus can reset the direction.
        Send(window, LoseFocus());

        Assert.Equal(Vector2.Zero, world.HeldDirection);
    });

    [Fact]
    public Task The_place_of_a_direction_key_counts_and_not_its_letter() => screen.Show(window =>
    {
        const int scanCodeOfA = 4;    // Here, a French keyboard has the letter Q.
        using var world = new World();
        ShowWithReleasedKeys(window, world);

        Send(window, PressKey((SdlKey)'q') with { ScanCode = scanCodeOfA });
        Assert.Equal(-Vector2.UnitX, world.HeldDirection);

        // The release carries the same scan code as the press, so that it ends the same direction.
        Send(window, ReleaseKey((SdlKey)'q') with { ScanCode = scanCodeOfA });
        Assert.Equal(Vector2.Zero, world.HeldDirection);
    });

    [Fact]
    public Task While_a_text_is_typed_letters_are_no_direction_keys() => screen.Show(window =>
    {
        using var world = new World();
        Focus(window, world);

        Send(window, PressKey(SdlKey.W));

        Assert.Equal(Vector2.Zero, world.HeldDirection);
    });

    [Theory]
    //                                            on battery  may turn off
    [InlineData((byte)SdlWindowEvent.FocusGained, false,      false)]
    [InlineData((byte)SdlWindowEvent.FocusGained, true,       true)]
    [InlineData((byte)SdlWindowEvent.FocusLost,   false,      true)]
    public Task The_screen_stays_on_while_the_game_is_in_front_and_not_on_battery(byte windowEvent, bool isOnBattery, bool mayTurnOff) =>
        screen.Show(window =>
        {
            using var world = new World();
            window.Show(world);
            // The machine must be replaced before the event is sent, because the result is checked
            // after that one frame.
            world.SetService<IMachine>(new HeadlessDesktop { IsOnBattery = isOnBattery });

            Send(window, new SdlEvent { Type = SdlEventType.Window, WindowEvent = (SdlWindowEvent)windowEvent });

            // SDL's screen saver setting decides whether the screen may turn off; any value but 0
            // means that it may.
            Assert.Equal(mayTurnOff, Sdl.IsScreenSaverEnabled() != 0);
        });

    [Fact]
    public Task The_game_is_asked_before_the_window_closes() => screen.Show(window =>
    {
        int requestCount = 0;
        window.CloseRequested = () => requestCount++;

        Send(window, new SdlEvent { Type = SdlEventType.Quit });
        // The additional frames also show that one event leads to one request, and not to one in
        // each frame.
        window.Run(frames: 2);    // It is still open.

        Assert.Equal(1, requestCount);
    });

    [Fact]
    public Task Without_a_game_that_answers_the_window_closes_at_once() => screen.Show(window =>
    {
        // The window is shared, so a handler from another test might still be set.
        window.CloseRequested = null;
        // The event is pushed without Send, because the endless Run below must handle it itself.
        // That Run returns at all is what the test proves.
        Assert.Equal(1, Sdl.PushEvent(new SdlEvent { Type = SdlEventType.Quit }));

        window.Run();    // returns when the window has closed
    });
}
