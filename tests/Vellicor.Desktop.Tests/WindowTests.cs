using System.Diagnostics;
using System.Numerics;
using SkiaSharp;
using Vellicor.Art;
using Vellicor.Protocol;
using Vellicor.Testing;

namespace Vellicor.Desktop;

public sealed class WindowTests(Screen screen)
{
    static readonly Atlas kitAtlas = new("Kit");

    static Sprite AddSprite(World world, string name, Rect box, Color color)
    {
        Sprite sprite = new SceneObject(name, world.Root) { X = box.X, Y = box.Y }.AddComponent<Sprite>();
        sprite.SetPicture(kitAtlas, name);
        sprite.Size = new Vector2(box.Width, box.Height);
        sprite.Color = color;
        return sprite;
    }

    /// <summary>Draws what the window shows at a given size.</summary>
    static SKBitmap TakePicture(ProgramWindow window, int width, int height)
    {
        string file = Path.GetTempFileName();
        window.SavePicture(file, width, height).GetAwaiter().GetResult();
        SKBitmap picture = SKBitmap.Decode(file);
        File.Delete(file);
        return picture;
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(0.75f)]
    [InlineData(2f)]
    public Task A_picture_of_the_scene_can_have_any_size(float scale) => screen.Show(window =>
    {
        const int marginX = 50;    // The picture is wider than the canvas.
        var red = new SKColor(255, 0, 0);
        var mixedWithGreen = new SKColor(127, 128, 0);
        using var world = new World();
        window.Show(world);
        AddSprite(world, "white", new Rect(100f, 200f, 200f, 100f), new Color(1f, 0f, 0f));
        AddSprite(world, "white", new Rect(200f, 200f, 100f, 100f), new Color(0f, 1f, 0f, 0.5f));

        using SKBitmap picture = TakePicture(window, (int)(Canvas.Width * scale) + 2 * marginX, (int)(Canvas.Height * scale));

        Assert.Equal(red, GetColor(110f, 210f));
        Assert.Equal(red, GetColor(199f, 298f));
        Assert.Equal(mixedWithGreen, GetColor(202f, 210f));
        Assert.NotEqual(red, GetColor(95f, 210f));

        SKColor GetColor(float canvasX, float canvasY) => picture.GetPixel((int)(canvasX * scale) + marginX, (int)(canvasY * scale));
    });

    /// <summary>Most systems hide a window that the player minimises.</summary>
    [Fact]
    public Task A_hidden_window_stays_hidden_until_the_game_brings_it_to_the_front() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        Sdl.HideWindow(window.Handle);
        window.Run(frames: 2);
        Assert.True(IsHidden());

        world.GetService<IWindow>().BringToFront();

        Assert.False(IsHidden());

        bool IsHidden() => Sdl.GetWindowState(window.Handle).HasFlag(Sdl.WindowState.Hidden);
    });

    /// <summary>Shows an image on the whole canvas.</summary>
    sealed class FullScreenImage : Graphic
    {
        public Image? Image { get; set; }

        protected override void Draw(in DrawContext context) =>
            context.DrawWithMargin(Image!, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Color.White);
    }

    [Fact]
    public Task A_picture_file_can_be_decoded_and_shown() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        using var greenPicture = new SKBitmap(8, 8);
        greenPicture.Erase(SKColors.Lime);
        byte[] file = greenPicture.Encode(SKEncodedImageFormat.Png, 100).ToArray();

        new SceneObject("picture", world.Root).AddComponent<FullScreenImage>().Image = world.GetService<IImageSource>().Decode(file);
        using SKBitmap picture = TakePicture(window, 72, 128);

        Assert.Equal(SKColors.Lime, picture.GetPixel(36, 64));
    });

    [Fact]
    public Task A_file_that_is_no_picture_gives_none() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);

        Assert.Null(world.GetService<IImageSource>().Decode([1, 2, 3]));
    });

    [Fact]
    public Task A_missing_picture_is_replaced_by_a_visible_one() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        AddSprite(world, "no such thing", new Rect(0f, 0f, Canvas.Width, Canvas.Height), Color.White);

        using SKBitmap picture = TakePicture(window, 72, 128);

        Assert.True(picture.GetPixel(36, 64).Blue > 100);
    });

    [Fact]
    public Task A_minimised_window_keeps_running_but_draws_nothing() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        window.Run(frames: 2);
        long drawnFrames = window.FrameCount;
        long lastWorldFrame = world.FrameCount + 10;

        long start = Stopwatch.GetTimestamp();
        while (world.FrameCount < lastWorldFrame)
            window.RunMinimised(seconds: 0.01);

        Assert.Equal(drawnFrames, window.FrameCount);

        // At most 30 frames a second, and fewer while the computer is busy. The first frame may begin at once.
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 9 / 30.0, double.MaxValue);
    });

    [Fact]
    public Task The_window_draws_no_more_frames_than_the_game_wants() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        IWindow services = world.GetService<IWindow>();
        services.MaxFrameRate = 10;

        long start = Stopwatch.GetTimestamp();
        window.Run(frames: 4);
        services.MaxFrameRate = 0;

        // Each frame may end a little earlier, because drawing waits for the screen. The first one may begin at once.
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 3 * 0.09, double.MaxValue);
    });

    [Fact]
    public Task A_sound_is_played_to_its_end() => screen.Show(window =>
    {
        bool hasDevice = Environment.GetEnvironmentVariable("ALSOFT_DRIVERS") == "null";
        Assert.SkipUnless(hasDevice, "Perhaps there is no sound device. ./test brings one that nobody hears.");
        using var world = new World();
        window.Show(world);
        IVoice voice = world.GetService<ISounds>().CreateVoice("Button Click")!;
        voice.Play();    // On a busy computer, the sound may be synthesized too late for this.
        window.RunUntil(() => !voice.IsPlaying);

        long start = Stopwatch.GetTimestamp();
        voice.Play();
        window.RunUntil(() => !voice.IsPlaying);

        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0.9 * voice.Length, double.MaxValue);
    });

    [Fact]
    public Task Drawing_the_same_scene_again_allocates_no_memory() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        AddSprite(world, "window", new Rect(100f, 200f, 500f, 600f), Color.White);
        InputFields.Add(world).Text = "Vellicor";

        // The picture is rasterized for each of these sizes.
        foreach (float size in (float[])[300f, 100f, 50f])
            AddSprite(world, "fade down", new Rect(100f, 900f, size, size), Color.White);
        window.RunWithoutWaiting(frames: 120);
        Assert.InRange(AllocationMeter.MeasureAllocation(() => window.RunWithoutWaiting(frames: 100)), 0, 1000);
    });

    /// <summary>When most figures of a battle have gone, the few that are left are spread over many textures. They must then move together.</summary>
    [Fact]
    public Task When_few_figures_are_left_textures_are_removed_and_these_figures_look_the_same() => screen.Show(window =>
    {
        using var world = new World();
        window.Show(world);
        RunUntilTexturesAreRemoved(window);    // Until then, the pictures of other tests are still in memory.
        List<Sprite> figures = ShowFigures(window, world);
        long memoryOfAllFigures = window.TextureMemory;

        HideAllButTen(figures);
        using SKBitmap pictureBefore = TakePicture(window, (int)Canvas.Width, (int)Canvas.Height);
        RunUntilTexturesAreRemoved(window);
        using SKBitmap pictureAfter = TakePicture(window, (int)Canvas.Width, (int)Canvas.Height);

        Assert.InRange(window.TextureMemory, 1, memoryOfAllFigures - 1);
        int maxDifference = pictureBefore.Bytes.Zip(pictureAfter.Bytes, (before, after) => Math.Abs(before - after)).Max();
        Assert.InRange(maxDifference, 0, 1);    // At another position in a texture, the same pixels are mixed with a tiny difference.
    });

    static void RunUntilTexturesAreRemoved(ProgramWindow window) => RunWithAllPictures(window, frames: 1900);

    /// <summary>Shows each frame in which one of 25 figures attacks, and waits until all are drawn.</summary>
    static List<Sprite> ShowFigures(ProgramWindow window, World world)
    {
        var unitAtlas = new Atlas("Unit");
        List<Sprite> figures = [.. Enum.GetNames<eUnitID>().Take(25).SelectMany(GetAttackFrames).Select(AddFigure)];
        RunWithAllPictures(window, frames: 300);
        return figures;

        static IEnumerable<string> GetAttackFrames(string unit)
        {
            for (int frame = 0; PictureBook.Find($"Unit/{unit}/attack/{frame}") is not null; frame++)
                yield return $"{unit}/attack/{frame}";
        }

        Sprite AddFigure(string name, int index)
        {
            var position = new Vector2(index % 10 * 70f, index / 10 * 70f);
            Sprite sprite = new SceneObject(name, world.Root) { X = position.X, Y = position.Y }.AddComponent<Sprite>();
            sprite.SetPicture(unitAtlas, name);
            sprite.Size = new Vector2(130f, 130f);
            return sprite;
        }
    }

    /// <summary>Leaves figures from the whole list, and so from many textures.</summary>
    static void HideAllButTen(List<Sprite> figures)
    {
        int keptInterval = figures.Count / 10;
        for (int i = 0; i < figures.Count; i++)
            figures[i].Object.SetActive(i % keptInterval == 0);
    }

    /// <summary>Waits for the background in each frame, so that the test doesn't depend on the speed of the computer.</summary>
    static void RunWithAllPictures(ProgramWindow window, int frames)
    {
        for (int frame = 0; frame < frames; frame++)
        {
            window.RunWithoutWaiting(frames: 1);
            while (window.IsRasterizing)
                Sdl.Delay(1);
        }
    }
}
