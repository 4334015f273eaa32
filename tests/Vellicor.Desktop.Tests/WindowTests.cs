using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;
using Vellicor.Art;
using Vellicor.Protocol;
using Vellicor.Testing;

namespace Vellicor.Desktop;

public sealed class WindowTests(Screen screen)
{
    const int Width = 720, Height = 1280;

    static readonly Atlas kit = new("Kit");

    static Sprite AddSprite(World world, string name, Rect box, Color color)
    {
        Sprite sprite = new SceneObject(name, world.Root) { X = box.X, Y = box.Y }.AddComponent<Sprite>();
        sprite.SetPicture(kit, name);
        (sprite.Size, sprite.Color) = (new Vector2(box.Width, box.Height), color);
        return sprite;
    }

    static SKBitmap Picture(ProgramWindow window, int width, int height)
    {
        string file = Path.GetTempFileName();
        window.SavePicture(file, width, height).GetAwaiter().GetResult();
        SKBitmap picture = SKBitmap.Decode(file);
        File.Delete(file);
        return picture;
    }

    [Fact]
    public Task A_picture_shows_the_scene_in_any_size() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        AddSprite(world, "white", new Rect(100f, 200f, 200f, 100f), new Color(1f, 0f, 0f));
        AddSprite(world, "white", new Rect(200f, 200f, 100f, 100f), new Color(0f, 1f, 0f, 0.5f));
        foreach (float scale in (float[])[1f, 0.75f, 2f])
        {
            using SKBitmap picture = Picture(window, (int)(720f * scale) + 100, (int)(1280f * scale));
            Assert.Equal(new SKColor(255, 0, 0), At(110f, 210f));
            Assert.Equal(new SKColor(255, 0, 0), At(199f, 298f));
            Assert.Equal(new SKColor(127, 128, 0), At(202f, 210f));
            Assert.NotEqual(new SKColor(255, 0, 0), At(95f, 210f));

            SKColor At(float x, float y) => picture.GetPixel((int)(x * scale) + 50, (int)(y * scale));
        }
    });

    /// <summary>Most systems hide what the player minimises.</summary>
    [Fact]
    public Task A_hidden_window_comes_back_when_the_game_calls_and_not_by_itself() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        Sdl.HideWindow(window.Handle);
        window.Run(2);
        bool wasHidden = IsHidden();
        world.GetService<IWindow>().BringToFront();
        Assert.Equal((true, false), (wasHidden, IsHidden()));

        bool IsHidden() => Sdl.GetWindowState(window.Handle).HasFlag(Sdl.WindowState.Hidden);
    });

    [Fact]
    public Task A_picture_from_outside_is_shown_and_rubbish_is_none() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        using var drawn = new SKBitmap(8, 8);
        drawn.Erase(SKColors.Lime);
        Assert.Null(world.GetService<IImageSource>().Decode([1, 2, 3]));
        new SceneObject("picture", world.Root).AddComponent<Shown>().Image = world.GetService<IImageSource>().Decode(drawn.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        using SKBitmap picture = Picture(window, 72, 128);
        Assert.Equal(SKColors.Lime, picture.GetPixel(36, 64));
    });

    sealed class Shown : Graphic
    {
        public Image? Image { get; set; }
        protected override void Draw(in DrawContext context) => context.Draw(Image!, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Color.White);
    }

    [Fact]
    public Task A_name_without_picture_shows_a_stand_in() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        AddSprite(world, "no such thing", new Rect(0f, 0f, 720f, 1280f), Color.White);
        using SKBitmap picture = Picture(window, 72, 128);
        Assert.True(picture.GetPixel(36, 64).Blue > 100);
    });

    [Fact]
    public Task Pointer_keys_and_composed_text_reach_the_world() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        int clicks = 0;
        AddSprite(world, "white", new Rect(600f, 1200f, 100f, 60f), Color.White).Object.AddComponent<Button>().Clicked = () => clicks++;
        InputField field = AddField(world);

        Happen(new SdlEvent { Type = SdlEventType.MouseDown, Button = 1, X = 650, Y = 1230 }, new SdlEvent { Type = SdlEventType.MouseUp, Button = 1 });
        window.Run(1);
        Assert.Equal(1, clicks);

        field.Focus();
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, "ㅎ"), new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Backspace });
        window.Run(1);
        Assert.Equal(("", "ㅎ"), (field.Text, field.Label.Text));
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, ""), SdlEvent.CreateText(SdlEventType.TextInput, "한"),
            SdlEvent.CreateText(SdlEventType.TextInput, "x"), new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Backspace });
        window.Run(1);
        Assert.Equal("한", field.Text);

        int sent = 0;
        field.Submitted = () => sent++;
        var enter = new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Enter };
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, "글"), enter);    // belongs to the input help
        window.Run(1);
        Assert.Equal((0, "한글"), (sent, field.Label.Text));
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, ""), SdlEvent.CreateText(SdlEventType.TextInput, "글"), enter);
        window.Run(1);
        Assert.Equal((1, "한글"), (sent, field.Text));
        field.Focus();
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, "!"), new SdlEvent { Type = SdlEventType.MouseDown, Button = 1, X = 100, Y = 1230 });
        window.Run(1);
        Assert.Equal("한글!", field.Text);    // what was seen in the field stays there
        Assert.False(field.IsFocused);

        // The input help gives the same letters when the next field asks for text.
        field.Focus();
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, ""), SdlEvent.CreateText(SdlEventType.TextInput, "!"));
        window.Run(1);
        Assert.Equal("한글!", field.Text);
        Happen(SdlEvent.CreateText(SdlEventType.TextInput, "!"), new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Backspace },
            new SdlEvent { Type = SdlEventType.KeyDown, Key = SdlKey.Backspace });
        window.Run(1);
        Assert.Equal("한글", field.Text);
    });

    [Fact]
    public Task Letters_half_typed_stay_when_another_program_takes_the_keys() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        InputField field = AddField(world);
        field.Focus();
        Happen(SdlEvent.CreateText(SdlEventType.TextEditing, "간"));
        window.Run(1);
        Happen(new SdlEvent { Type = SdlEventType.Window, WindowEvent = SdlWindowEvent.FocusLost }, SdlEvent.CreateText(SdlEventType.TextEditing, ""));
        window.Run(1);
        Assert.Equal("간", field.Text);
        Happen(SdlEvent.CreateText(SdlEventType.TextInput, "간"));    // some input helps finish them late
        window.Run(1);
        Assert.Equal("간", field.Text);
    });

    [Fact]
    public Task AltGr_leaves_the_clipboard_alone() => screen.Show(window =>
    {
        const ushort leftControl = 0x0040, rightAlt = 0x0200;
        using var world = new World();
        window.Show(world);
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "old" });
        InputField field = AddField(world);
        field.Text = "a";
        field.Focus();
        Happen(Pressed(SdlKey.C, leftControl | rightAlt));
        window.Run(1);
        Happen(Pressed(SdlKey.V, leftControl));
        window.Run(1);
        Assert.Equal("aold", field.Text);
        Happen(Pressed(SdlKey.C, leftControl));
        window.Run(1);
        Assert.Equal("aold", world.GetService<IClipboard>().Text);

        static SdlEvent Pressed(SdlKey key, ushort held) => new() { Type = SdlEventType.KeyDown, Key = key, Modifiers = held };
    });

    [Theory]
    [InlineData('м')]    // Russian
    [InlineData('อ')]    // Thai
    public Task Layouts_without_Latin_letters_have_the_same_shortcuts(char letter) => screen.Show(window =>
    {
        const int placeOfV = 25;
        const ushort leftControl = 0x0040;
        using var world = new World();
        window.Show(world);
        world.SetService<IClipboard>(new HeadlessDesktop { Text = "old" });
        InputField field = AddField(world);
        field.Focus();
        Happen(new SdlEvent { Type = SdlEventType.KeyDown, Key = (SdlKey)letter, ScanCode = placeOfV, Modifiers = leftControl });
        window.Run(1);
        Assert.Equal("old", field.Text);
    });

    [Fact]
    public Task Held_keys_point_a_way_until_they_are_let_go() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        Assert.Equal(new Vector2(1f, 1f), After(Down(SdlKey.D), Down(SdlKey.Up)));
        Assert.Equal(new Vector2(1f, 0f), After(Down(SdlKey.D), Up(SdlKey.Up)));    // the system repeats a held key
        Assert.Equal(Vector2.Zero, After(Down(SdlKey.Left)));
        Assert.Equal(-Vector2.UnitX, After(Up(SdlKey.D)));
        Assert.Equal(Vector2.Zero, After(new SdlEvent { Type = SdlEventType.Window, WindowEvent = SdlWindowEvent.FocusLost }));
        Assert.Equal(-Vector2.UnitX, After(new SdlEvent { Type = SdlEventType.KeyDown, Key = (SdlKey)'q', ScanCode = 4 }));    // French
        Assert.Equal(Vector2.Zero, After(new SdlEvent { Type = SdlEventType.KeyUp, Key = (SdlKey)'q', ScanCode = 4 }));
        AddField(world).Focus();
        Assert.Equal(Vector2.Zero, After(Down(SdlKey.W)));

        Vector2 After(params ReadOnlySpan<SdlEvent> events)
        {
            Happen(events);
            window.Run(1);
            return world.HeldDirection;
        }

        static SdlEvent Down(SdlKey key) => new() { Type = SdlEventType.KeyDown, Key = key };
        static SdlEvent Up(SdlKey key) => new() { Type = SdlEventType.KeyUp, Key = key };
    });

    [Theory]
    [InlineData((byte)SdlWindowEvent.FocusGained, false, false)]    // comes to the front
    [InlineData((byte)SdlWindowEvent.FocusGained, true, true)]
    [InlineData((byte)SdlWindowEvent.FocusLost, false, true)]     // goes behind another window
    public Task The_screen_stays_on_for_who_watches(byte change, bool isOnBattery, bool mayGoDark) => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        world.SetService<IMachine>(new HeadlessDesktop { IsOnBattery = isOnBattery });
        Happen(new SdlEvent { Type = SdlEventType.Window, WindowEvent = (SdlWindowEvent)change });
        window.Run(1);
        Assert.Equal(mayGoDark, Sdl.IsScreenSaverEnabled() != 0);
    });

    [Fact]
    public Task Closing_the_window_asks_the_game_first() => screen.Show(window =>
    {
        int asked = 0;
        window.CloseRequested = () => asked++;
        Happen(new SdlEvent { Type = SdlEventType.Quit });
        window.Run(3);
        window.CloseRequested = null;
        Assert.Equal(1, asked);
        Happen(new SdlEvent { Type = SdlEventType.Quit });
        window.Run();    // ends by itself
    });

    [Fact]
    public Task A_minimised_window_lives_on_and_draws_nothing() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        window.Run(2);
        long drawn = window.FrameCount, lived = world.FrameCount;
        window.RunMinimised(seconds: 0.3);
        Assert.Equal(drawn, window.FrameCount);
        // Thirty frames a second at most, and however slow the machine is, more than one.
        Assert.InRange(world.FrameCount - lived, 2, 11);
    });

    [Fact]
    public Task A_steady_frame_allocates_nothing() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        AddSprite(world, "window", new Rect(100f, 200f, 500f, 600f), Color.White);
        AddField(world).Text = "Vellicor";
        foreach (float size in (float[])[300f, 100f, 50f])    // each gets pixels of its own
            AddSprite(world, "fade down", new Rect(100f, 900f, size, size), Color.White);
        window.RunWithoutWaiting(120);
        Assert.InRange(Memory.TakenBy(() => window.RunWithoutWaiting(100)), 0, 1000);
    });

    [Fact]
    public Task What_few_figures_need_moves_together_and_looks_the_same() => screen.Show(window =>
    {
        const int units = 25, few = 10, untilPainted = 300, untilForgotten = 1900;
        using var world = new World();
        window.Show(world);
        RunPainted(untilForgotten);    // what other tests have shown
        var figures = new Atlas("Unit");
        List<Sprite> crowd = [.. Enum.GetNames<eUnitID>().Take(units).SelectMany(FramesOf).Select(AddFigure)];
        RunPainted(untilPainted);
        long taken = window.TextureMemory;
        for (int i = 0; i < crowd.Count; i++)
            crowd[i].Object.SetActive(i % (crowd.Count / few) == 0);
        using SKBitmap before = Picture(window, Width, Height);
        RunPainted(untilForgotten);
        using SKBitmap after = Picture(window, Width, Height);
        // Elsewhere in a texture the same pixels are mixed a hair differently.
        Assert.InRange(before.Bytes.Zip(after.Bytes, (one, other) => Math.Abs(one - other)).Max(), 0, 1);
        Assert.InRange(window.TextureMemory, 1, taken - 1);

        // The painters keep pace, however busy the machine is.
        void RunPainted(int frames)
        {
            for (; frames > 0; frames--)
            {
                window.RunWithoutWaiting(1);
                while (window.IsRasterizing)
                    Sdl.Delay(1);
            }
        }

        static IEnumerable<string> FramesOf(string id) =>
            Enumerable.Range(0, int.MaxValue).Select(frame => $"{id}/attack/{frame}").TakeWhile(name => PictureBook.Find($"Unit/{name}") is not null);

        Sprite AddFigure(string name, int i)
        {
            Sprite sprite = new SceneObject(name, world.Root) { X = i % 10 * 70f, Y = i / 10 * 70f }.AddComponent<Sprite>();
            sprite.SetPicture(figures, name);
            sprite.Size = new Vector2(130f, 130f);
            return sprite;
        }
    });

    static InputField AddField(World world)
    {
        InputField field = AddSprite(world, "well", new Rect(100f, 100f, 400f, 56f), Color.White).Object.AddComponent<InputField>();
        field.Label = new SceneObject("text", field.Object).AddComponent<Label>();
        field.Caret = new SceneObject("caret", field.Object).AddComponent<Panel>();
        return field;
    }

    static void Happen(params ReadOnlySpan<SdlEvent> events)
    {
        foreach (SdlEvent happened in events)
            Assert.Equal(1, Sdl.PushEvent(happened));
    }
}
