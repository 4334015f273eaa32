using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>An image in pixels, drawn for one size. It lies on a <see cref="TexturePage"/>, with a border around it.</summary>
sealed class Raster
{
    /// <summary>
    /// Width in pixels of the border that repeats the outermost pixels of the drawing. Without it, a stretched image would mix in the colours of its
    /// neighbours.
    /// </summary>
    public const int Border = 1;

    /// <summary>The largest width and height in pixels, without the border.</summary>
    const int MaxSize = 2048 - 2 * Border;

    public Raster(VectorImage image, float canvasScale, int sizeLevel)
    {
        Image = image;
        CanvasScale = canvasScale;
        SizeLevel = sizeLevel;

        Rect bounds = image.Bounds;
        float maxScale = MaxSize / MathF.Max(bounds.Width, bounds.Height);
        float scale = MathF.Min(canvasScale * MathF.Pow(2f, sizeLevel / 2f), maxScale);
        if (image.IsLetter)
        {
            // The edges of the raster in pixels, counted from the letter's origin, which lies on a whole pixel. They are rounded outwards, so that nothing of
            // the letter is cut off.
            int left = (int)MathF.Floor(bounds.X * scale);
            int top = (int)MathF.Floor(bounds.Y * scale);
            Width = (int)MathF.Ceiling(bounds.Right * scale) - left;
            Height = (int)MathF.Ceiling(bounds.Bottom * scale) - top;
            ScaleX = scale;
            ScaleY = scale;
            OriginX = -left;
            OriginY = -top;
        }
        else
        {
            // The size in pixels is rounded up, so that the picture has no half transparent edges. But if it exceeds a whole number by less than this, the
            // reason is only a rounding error, and it is rounded down.
            const float tolerance = 0.01f;
            Width = Math.Max(1, (int)MathF.Ceiling(bounds.Width * scale - tolerance));
            Height = Math.Max(1, (int)MathF.Ceiling(bounds.Height * scale - tolerance));
            ScaleX = Width / bounds.Width;
            ScaleY = Height / bounds.Height;
            OriginX = -bounds.X * ScaleX;
            OriginY = -bounds.Y * ScaleY;
        }
    }

    public VectorImage Image { get; }

    /// <summary>The scale of the canvas for which the raster was made, in pixels a unit.</summary>
    public float CanvasScale { get; }

    /// <summary>
    /// How much larger the raster is than the image in its original size. Each level is larger by the square root of two, and 0 is the original size.
    /// </summary>
    public int SizeLevel { get; }

    // Width and height in pixels, without the border.
    public int Width { get; }
    public int Height { get; }

    // Width and height in pixels, with the border.
    public int FullWidth => Width + 2 * Border;
    public int FullHeight => Height + 2 * Border;

    // Width and height in pixels of one unit of the image.
    public float ScaleX { get; }
    public float ScaleY { get; }

    // Where the image's origin lies in the drawing: the distance from the left and from the top edge, in pixels.
    public float OriginX { get; }
    public float OriginY { get; }

    /// <summary>The page with the pixels, or null if there are none yet.</summary>
    public TexturePage? Page { get; private set; }

    // Position of the raster's top left corner on the page, in pixels. The border belongs to the raster.
    public int PageX { get; private set; }
    public int PageY { get; private set; }

    public Texture2D Texture => Page!.Texture;

    // x * TextureScaleX + TextureX converts a position in the image to one on the texture, where positions go from 0 to 1. The same holds for y. These are
    // fields instead of properties, because they are read for every quad of every frame.
    public float TextureScaleX;
    public float TextureScaleY;
    public float TextureX;
    public float TextureY;

    /// <summary>Whether a raster that has no page yet waits to be drawn or is being drawn.</summary>
    public bool IsQueued { get; set; }

    /// <summary>The latest frame in which the raster was shown, or was needed but missing.</summary>
    public long LastFrame { get; set; }

    /// <summary>Number of frames in a row in which the raster was needed but missing.</summary>
    public int FramesRequested { get; set; }

    /// <summary>The frame from which on the game tries again to create the raster, after there was no memory for it.</summary>
    public long NextAttempt { get; set; }

    /// <param name="x">Left edge on the page in pixels, including the border.</param>
    /// <param name="y">Top edge on the page in pixels, including the border.</param>
    public void SetPage(TexturePage page, int x, int y)
    {
        Page = page;
        PageX = x;
        PageY = y;
        float pageWidth = page.Texture.Width;
        float pageHeight = page.Texture.Height;
        TextureScaleX = ScaleX / pageWidth;
        TextureScaleY = ScaleY / pageHeight;
        TextureX = (x + Border + OriginX) / pageWidth;
        TextureY = (y + Border + OriginY) / pageHeight;
    }

    public void RemoveFromPage()
    {
        Page?.Remove(this);
        Page = null;
        IsQueued = false;
    }
}
