using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Vellicor.Desktop;

/// <summary>MonoGame's part: window and graphics device, driven frame by frame.</summary>
sealed class Device : Xna.Game
{
    const int LeastWidth = 270, LeastHeight = 480;

    readonly Xna.GraphicsDeviceManager manager;

    public Device()
    {
        manager = new Xna.GraphicsDeviceManager(this) { PreferredDepthStencilFormat = DepthFormat.None };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>Draws a frame.</summary>
    public Action FrameDrawing { get; set; } = () => { };

    public PresentationParameters Presentation => GraphicsDevice.PresentationParameters;

    /// <summary>Pictures a second of the screen on which the window lies; 0 when the system doesn't know.</summary>
    public int RefreshRate => Sdl.GetScreenMode(Sdl.GetScreenOfWindow(Window.Handle), out Sdl.ScreenMode mode) == 0 ? mode.RefreshRate : 0;

    /// <summary>Makes window and device; the window stays hidden.</summary>
    public void OpenWindow(int width, int height)
    {
        (manager.PreferredBackBufferWidth, manager.PreferredBackBufferHeight) = (width, height);
        SuppressDraw();
        RunOneFrame();
        Window.Title = "Vellicor";
        Window.AllowUserResizing = true;
        Sdl.SetMinimumSize(Window.Handle, LeastWidth, LeastHeight);
    }

    /// <summary>Shows frames as fast as they come, for measuring.</summary>
    public void DisableVSync()
    {
        if (!manager.SynchronizeWithVerticalRetrace)
            return;
        manager.SynchronizeWithVerticalRetrace = false;
        manager.ApplyChanges();
    }

    /// <summary>The window has a new size.</summary>
    public void Resize(int width, int height)
    {
        (Presentation.BackBufferWidth, Presentation.BackBufferHeight) = (width, height);
        GraphicsDevice.Viewport = new Viewport(0, 0, width, height);
    }

    /// <summary>Waits until nothing is being drawn any more. Without a graphics card, a window that is closed meanwhile may hang for ever.</summary>
    public static unsafe void WaitForOpenGL() => ((delegate* unmanaged<void>)Sdl.GetOpenGLFunction("glFinish"))();

    protected override void Draw(Xna.GameTime gameTime) => FrameDrawing();
}
