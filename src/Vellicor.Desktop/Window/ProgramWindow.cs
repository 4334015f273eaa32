using SkiaSharp;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>
/// The program's window. It shows a <see cref="Vellicor.Engine.World"/>, which is a running game, and passes the input of mouse and keyboard on to it.
/// The game gets its pictures, sounds and desktop services from the window.
/// </summary>
public sealed partial class ProgramWindow : IDisposable
{
    readonly UserFolders? folders;
    readonly ImageLibrary images = new();
    readonly DrawList drawList = new();
    readonly WindowServices services;
    readonly Mixer mixer = new(new SoundDevice());
    readonly FramePacer pacer = new();

    // The method Open assigns the device and the next three fields.
    MonoGameDevice device = null!;
    TextureCache textures = null!;
    Batcher batcher = null!;
    LetterboxBackground letterbox = null!;

    /// <summary>The computer, or null until a world is shown.</summary>
    Machine? machine;

    /// <summary>When the latest frame began, on the clock of <see cref="BootClock"/>.</summary>
    TimeSpan latestFrameTime;

    /// <summary>Whether the window is to close after this frame. Other threads may set it.</summary>
    volatile bool isClosingRequested;

    /// <param name="folders">
    /// Where the window remembers its position and its rasterized pictures. With null it remembers nothing and opens with 720 × 1280 pixels.
    /// </param>
    public ProgramWindow(UserFolders? folders = null)
    {
        this.folders = folders;
        services = new WindowServices(this);
    }

    /// <summary>The world that is shown, or null.</summary>
    public World? World { get; private set; }

    /// <summary>Whether the system has opened the window. It may still be hidden.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>
    /// Called when the player wants to close the window. The game may ask him whether he is sure. If this is null, the window just closes.
    /// </summary>
    public Action? CloseRequested { get; set; }

    internal CanvasFit CanvasFit => new(device.Presentation.BackBufferWidth, device.Presentation.BackBufferHeight);

    /// <summary>Opens the window, which stays hidden until its first frame is drawn. Does nothing if it is already open.</summary>
    /// <exception cref="NoDesktopException">There is no desktop.</exception>
    public void Open()
    {
        if (IsOpen)
            return;
        Sdl.ConnectToDesktop();
        device = new MonoGameDevice { FrameDrawing = DrawFrame };
        OpenAtLastPosition();

        PixelCache? pixelCache = folders is null ? null : new PixelCache(folders.Cache, GetArtBuildId());
        textures = new TextureCache(device.GraphicsDevice, pixelCache);
        batcher = new Batcher(device.GraphicsDevice, textures);
        letterbox = new LetterboxBackground(batcher);
        Sdl.StopTextInput();
        KeepRunningWhileDragged();
        WarmUpDrawing();
        IsOpen = true;
    }

    /// <summary>
    /// Shows a world, which is a running game, from now on. Gives the world the window's pictures, sounds and desktop services such as the clipboard, so this
    /// must be called before the world's scene is built. Another thread may call it for the first world while the window opens.
    /// </summary>
    public void Show(World world)
    {
        bool replacesOtherWorld = World is not null && World != world;
        if (replacesOtherWorld)
            RemoveWorld();
        World = world;
        world.SetService<IImageSource>(images);
        world.SetService<ITextMeasure>(images);
        world.SetService<ISounds>(mixer);
        world.SetService<IMachine>(machine ??= new Machine(folders));
        world.SetService<IWindow>(services);
        world.SetService<IClipboard>(services);
        world.SetService<IBrowser>(services);
    }

    /// <summary>
    /// Stops showing the world. The window keeps its last frame. After this call, another thread may call <see cref="Show"/> for the next world.
    /// </summary>
    public void RemoveWorld()
    {
        mixer.StopAll();
        services.TextInputArea = null;
        World = null;
    }

    /// <summary>Runs the window's world until the window is closed or the given number of frames has passed.</summary>
    public void Run(int frames = int.MaxValue) => RunUntil(() => frames-- <= 0);

    /// <summary>Runs the window's world until the window is closed or a condition holds. The condition is tested before each frame.</summary>
    public void RunUntil(Func<bool> condition)
    {
        latestFrameTime = BootClock.Elapsed;
        while (!isClosingRequested && !condition())
        {
            PumpEvents();
            RunFrame();
            ShowWindowOnce();
            pacer.Wait(services.MaxFrameRate, device.RefreshRate, services.IsMinimised);
        }
        AllowNextRun();
    }

    /// <summary>
    /// Forgets the request to close the window. Otherwise the next call of <see cref="Run"/> would end at once. The game calls it once more after such a
    /// request, to have time to save.
    /// </summary>
    void AllowNextRun() => isClosingRequested = false;

    /// <summary>Closes the window after this frame, without asking the player. Any thread may call it.</summary>
    public void Close() => isClosingRequested = true;

    /// <summary>Hides the window and ends all sounds, because the game is over and only its last data are still being written.</summary>
    public void Hide()
    {
        Sdl.HideWindow(device.Window.Handle);
        mixer.FadeOutAndStop();
    }

    public void Dispose()
    {
        if (!IsOpen)
            return;
        Hide();
        batcher.Dispose();
        textures.Dispose();
        MonoGameDevice.WaitForOpenGL();
        device.Dispose();
    }

    void RunFrame()
    {
        TimeSpan now = BootClock.Elapsed;
        float frameTime = (float)(now - latestFrameTime).TotalSeconds;
        latestFrameTime = now;

        HandleEvents();
        UpdateScreenSaver();
        RememberPlacement();
        World?.Step(frameTime);
        mixer.Update(frameTime);
        if (services.IsMinimised)
            device.SuppressDraw();
        device.RunOneFrame();
    }

    /// <summary>
    /// Keeps the screen on while the game is in front, because a player who watches his heroes touches neither mouse nor keyboard. On battery the
    /// system decides.
    /// </summary>
    void UpdateScreenSaver()
    {
        bool keepsScreenOn = HasFocus && World?.GetService<IMachine>().IsOnBattery != true;
        if (keepsScreenOn)
            Sdl.DisableScreenSaver();
        else
            Sdl.EnableScreenSaver();
    }

    void SetIcon()
    {
        const int size = 64;
        using SKImage picture = PictureBook.Find("Icon/hero")!.Render(1f);
        using var icon = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        picture.ReadPixels(icon.PeekPixels());
        Sdl.SetIcon(device.Window.Handle, icon.GetPixelSpan(), size);
    }

    /// <summary>An id that changes with every build of the code that draws the pictures. Cached pixels of another build are useless.</summary>
    static string GetArtBuildId() => typeof(PictureBook).Module.ModuleVersionId.ToString("N");
}
