using System.Numerics;

namespace Vellicor.Desktop;

/// <summary>How the canvas lies in a window of some size: as large as fits, in the middle, on whole pixels.</summary>
readonly struct CanvasFit
{
    /// <summary>What a title bar may take, in pixels.</summary>
    public const int TitleBarHeight = 60;

    public CanvasFit(int width, int height)
    {
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        Scale = MathF.Min(Width / Canvas.Width, Height / Canvas.Height);
        Offset = new Vector2(MathF.Floor((Width - Canvas.Width * Scale) / 2f), MathF.Floor((Height - Canvas.Height * Scale) / 2f));
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Pixels to one unit of the canvas.</summary>
    public float Scale { get; }

    /// <summary>The canvas's top left corner in pixels.</summary>
    public Vector2 Offset { get; }

    /// <summary>What the canvas leaves free of the window, in pixels: to its left or above it, and to its right or below it. Usually empty.</summary>
    public (Rect Before, Rect Behind) Margins
    {
        get
        {
            Rect canvas = ToPixels(new Rect(0f, 0f, Canvas.Width, Canvas.Height));
            float right = MathF.Ceiling(canvas.Right), bottom = MathF.Ceiling(canvas.Bottom);
            return canvas.X > 0f
                ? (new Rect(0f, 0f, canvas.X, Height), new Rect(right, 0f, Width - right, Height))
                : (new Rect(0f, 0f, Width, canvas.Y), new Rect(0f, bottom, Width, Height - bottom));
        }
    }

    public Vector2 ToCanvas(Vector2 pixel) => (pixel - Offset) / Scale;

    public Rect ToPixels(Rect box) => new(box.X * Scale + Offset.X, box.Y * Scale + Offset.Y, box.Width * Scale, box.Height * Scale);

    /// <summary>The largest handy size for a first window on a screen with this much room.</summary>
    public static (int Width, int Height) ChooseWindowSize(int roomWidth, int roomHeight)
    {
        // In steps of an eighth, lines of the layout fall on whole pixels more often.
        float scale = MathF.Floor(8f * MathF.Min(roomWidth / Canvas.Width, (roomHeight - TitleBarHeight) / Canvas.Height)) / 8f;
        scale = MathF.Max(scale, 0.25f);
        return ((int)(Canvas.Width * scale), (int)(Canvas.Height * scale));
    }
}
