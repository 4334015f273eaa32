using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>The part of the window that MonoGame provides: the native window and its graphics device. The program runs it frame by frame.</summary>
sealed class MonoGameDevice : Xna.Game
{
    /// <summary>The smallest width of the window in pixels.</summary>
    const int MinWidth = 270;

    /// <summary>The smallest height of the window in pixels.</summary>
    const int MinHeight = 480;

    readonly Xna.GraphicsDeviceManager manager;

    public MonoGameDevice()
    {
        manager = new Xna.GraphicsDeviceManager(this) { PreferredDepthStencilFormat = DepthFormat.None };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>Called to draw each frame.</summary>
    public Action FrameDrawing { get; set; } = () => { };

    public PresentationParameters Presentation => GraphicsDevice.PresentationParameters;

    /// <summary>Refresh rate in hertz of the screen on which the window lies, or 0 if the system doesn't know it.</summary>
    public int RefreshRate
    {
        get
        {
            int screen = Sdl.GetScreenOfWindow(Window.Handle);
            bool isKnown = Sdl.GetScreenMode(screen, out Sdl.ScreenMode mode) == 0;
            return isKnown ? mode.RefreshRate : 0;
        }
    }

    /// <summary>Creates the window and the graphics device. The window stays hidden.</summary>
    public void OpenWindow(int width, int height)
    {
        manager.PreferredBackBufferWidth = width;
        manager.PreferredBackBufferHeight = height;
        InitializeWithoutDrawing();
        Window.Title = "Vellicor";
        Window.AllowUserResizing = true;
        Sdl.SetMinimumSize(Window.Handle, MinWidth, MinHeight);
    }

    /// <summary>Lets MonoGame create the window and the graphics device, which happens in its first frame.</summary>
    void InitializeWithoutDrawing()
    {
        SuppressDraw();
        RunOneFrame();
    }

    /// <summary>Draws frames as fast as possible from now on, instead of waiting for the screen. For benchmarks.</summary>
    public void DisableVSync()
    {
        if (!manager.SynchronizeWithVerticalRetrace)
            return;
        manager.SynchronizeWithVerticalRetrace = false;
        manager.ApplyChanges();
    }

    /// <summary>Adapts the drawing area to a new size of the window.</summary>
    public void Resize(int width, int height)
    {
        Presentation.BackBufferWidth = width;
        Presentation.BackBufferHeight = height;
        GraphicsDevice.Viewport = new Viewport(0, 0, width, height);
    }

    /// <summary>Waits until OpenGL has drawn everything. With software drawing, closing the window before that can hang forever.</summary>
    public static unsafe void WaitForOpenGL() => ((delegate* unmanaged<void>)Sdl.GetOpenGLFunction("glFinish"))();

    protected override void Draw(Xna.GameTime gameTime) => FrameDrawing();
}
