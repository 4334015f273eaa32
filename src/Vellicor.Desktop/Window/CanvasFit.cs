using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>How the canvas is shown in a window of a given size: as large as possible, in the middle, and starting at a whole pixel.</summary>
readonly struct CanvasFit
{
    /// <summary>Height in pixels that is left free for the window's title bar.</summary>
    public const int TitleBarHeight = 60;

    /// <summary>At the first start, the canvas is scaled by a multiple of this. Many lines then lie on whole pixels, where they look sharp.</summary>
    const float ScaleStep = 1f / 8f;

    const float MinScale = 0.25f;

    /// <param name="width">Width of the window's drawing area in pixels.</param>
    /// <param name="height">Height of the window's drawing area in pixels.</param>
    public CanvasFit(int width, int height)
    {
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        Scale = MathF.Min(Width / Canvas.Width, Height / Canvas.Height);
        float marginX = (Width - Canvas.Width * Scale) / 2f;
        float marginY = (Height - Canvas.Height * Scale) / 2f;
        Offset = new Vector2(MathF.Floor(marginX), MathF.Floor(marginY));
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Pixels for one unit of the canvas.</summary>
    public float Scale { get; }

    /// <summary>Position of the canvas's top left corner in the window, in pixels.</summary>
    public Vector2 Offset { get; }

    /// <summary>
    /// The two parts of the window beside the canvas, in pixels: left and right, or above and below. Both are empty if the window has the canvas's
    /// proportions.
    /// </summary>
    public (Rect First, Rect Second) Margins
    {
        get
        {
            Rect canvas = ToPixels(new Rect(0f, 0f, Canvas.Width, Canvas.Height));
            float right = MathF.Ceiling(canvas.Right);
            float bottom = MathF.Ceiling(canvas.Bottom);
            if (canvas.X > 0f)
                return (new Rect(0f, 0f, canvas.X, Height), new Rect(right, 0f, Width - right, Height));
            return (new Rect(0f, 0f, Width, canvas.Y), new Rect(0f, bottom, Width, Height - bottom));
        }
    }

    public Vector2 ToCanvas(Vector2 pixel) => (pixel - Offset) / Scale;

    /// <summary>Converts a box on the canvas to one in the window.</summary>
    public Rect ToPixels(Rect box) => new(box.X * Scale + Offset.X, box.Y * Scale + Offset.Y, box.Width * Scale, box.Height * Scale);

    /// <summary>The size in which the window opens at the very first start, in pixels.</summary>
    /// <param name="screenWidth">Usable width of the screen in pixels.</param>
    /// <param name="screenHeight">Usable height of the screen in pixels, including the title bar.</param>
    public static (int Width, int Height) ChooseWindowSize(int screenWidth, int screenHeight)
    {
        float maxScale = MathF.Min(screenWidth / Canvas.Width, (screenHeight - TitleBarHeight) / Canvas.Height);
        float scale = MathF.Floor(maxScale / ScaleStep) * ScaleStep;
        scale = MathF.Max(scale, MinScale);
        return ((int)(Canvas.Width * scale), (int)(Canvas.Height * scale));
    }
}
