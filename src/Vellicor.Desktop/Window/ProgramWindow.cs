using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>
/// The program's window. It shows one world at a time, feeds it pointer, keys and typed text, and gives it pictures, letters,
/// sounds and what the machine offers.
/// </summary>
public sealed partial class ProgramWindow : IDisposable
{
    readonly Device device;
    readonly TextureCache textures;
    readonly Batcher batcher;
    readonly LetterboxBackground letterbox;
    readonly ImageLibrary images = new();
    readonly DrawList drawList = new();
    readonly WindowPlacement? placement;
    readonly WindowServices services;
    readonly Mixer mixer = new();
    readonly Machine machine;
    readonly FramePacer pace = new();
    TimeSpan latestFrame;
    volatile bool isClosed;

    /// <param name="folders">Where the window's place and painted pictures are kept; null keeps nothing and starts with 720 × 1280.</param>
    public ProgramWindow(UserFolders? folders = null)
    {
        Sdl.SetHints();
        device = new Device { FrameDrawing = DrawFrame };
        placement = folders is null ? null : new WindowPlacement(new Settings(Path.Combine(folders.Data, "window.json")));
        OpenWindow();
        textures = new TextureCache(device.GraphicsDevice, folders is null ? null : new PixelCache(folders.Cache, GetArtBuildId()));
        batcher = new Batcher(device.GraphicsDevice, textures);
        letterbox = new LetterboxBackground(batcher);
        services = new WindowServices(this, device);
        machine = new Machine(folders);
        Sdl.StopTextInput();
        SetIcon();
        KeepRunningWhileHeld();
    }

    /// <summary>The world that is shown, or null.</summary>
    public World? World { get; private set; }

    /// <summary>The player wants to close the window. The game may ask first; without this the window just closes.</summary>
    public Action? CloseRequested { get; set; }

    internal CanvasFit Fitting => new(device.Presentation.BackBufferWidth, device.Presentation.BackBufferHeight);

    /// <summary>Gives a world all that the window has and shows it from now on. Call it before the scene is built.</summary>
    public void Show(World world)
    {
        if (World != world)
        {
            mixer.StopAll();
            services.TextInputArea = null;
        }
        World = world;
        world.SetService<IImageSource>(images);
        world.SetService<ITextMeasure>(images);
        world.SetService<ISounds>(mixer);
        world.SetService<IMachine>(machine);
        world.SetService<IWindow>(services);
        world.SetService<IClipboard>(services);
        world.SetService<IBrowser>(services);
    }

    /// <summary>Opens the window and lives until it is closed, or for a number of frames.</summary>
    public void Run(int frames = int.MaxValue) => RunUntil(() => frames-- <= 0);

    /// <summary>The same until something has happened; asked before each frame.</summary>
    public void RunUntil(Func<bool> isOver)
    {
        latestFrame = BootClock.Elapsed;
        while (!isClosed && !isOver())
        {
            FetchEvents();
            RunFrame();
            ShowWindow();
            pace.Wait(services.MaxFrameRate, device.RefreshRate, services.IsMinimised);
        }
        isClosed = false;
    }

    void RunFrame()
    {
        TimeSpan now = BootClock.Elapsed;
        float time = (float)(now - latestFrame).TotalSeconds;
        latestFrame = now;
        ReadEvents();
        KeepScreenOn();
        NotePlace();
        World?.Step(time);
        mixer.Update(time);
        if (services.IsMinimised)
            device.SuppressDraw();
        device.RunOneFrame();
    }

    /// <summary>Ends <see cref="Run"/> after this frame, without asking. Any thread may call it.</summary>
    public void Close() => isClosed = true;

    public void Dispose()
    {
        Sdl.HideWindow(device.Window.Handle);
        mixer.FadeOutAndStop();
        batcher.Dispose();
        textures.Dispose();
        Device.WaitForOpenGL();
        device.Dispose();
    }

    /// <summary>Who only watches the heroes touches nothing, and sees them all the same. Behind other windows and on battery the system decides.</summary>
    void KeepScreenOn()
    {
        if (HasFocus && World?.GetService<IMachine>().IsOnBattery != true)
            Sdl.DisableScreenSaver();
        else
            Sdl.EnableScreenSaver();
    }

    void SetIcon()
    {
        const int size = 64;
        using SKImage drawn = PictureBook.Find("Icon/hero")!.Render(1f);
        using var icon = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        drawn.ReadPixels(icon.PeekPixels());
        Sdl.SetIcon(device.Window.Handle, icon.GetPixelSpan(), size);
    }

    static string GetArtBuildId() => typeof(PictureBook).Module.ModuleVersionId.ToString("N");
}
