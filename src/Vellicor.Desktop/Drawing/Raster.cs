using Microsoft.Xna.Framework.Graphics;

namespace Vellicor.Desktop;

/// <summary>The pixels of an image at one sharpness.</summary>
sealed class Raster
{
    /// <summary>Pixels round the drawing: they repeat its edge, so that stretching doesn't mix in a neighbour.</summary>
    public const int Border = 1;
    const int MostPixels = 2048 - 2 * Border;

    public Raster(VectorImage image, float baseSharpness, int level)
    {
        Image = image;
        CanvasScale = baseSharpness;
        Level = level;
        Rect bounds = image.Bounds;
        float sharpness = MathF.Min(baseSharpness * MathF.Pow(2f, level / 2f), MostPixels / MathF.Max(bounds.Width, bounds.Height));
        if (image.IsLetter)
        {
            // The letter's origin lies on a whole pixel.
            int left = (int)MathF.Floor(bounds.X * sharpness), top = (int)MathF.Floor(bounds.Y * sharpness);
            Width = (int)MathF.Ceiling(bounds.Right * sharpness) - left;
            Height = (int)MathF.Ceiling(bounds.Bottom * sharpness) - top;
            (ScaleX, ScaleY, OriginX, OriginY) = (sharpness, sharpness, -left, -top);
        }
        else
        {
            // The whole picture fills whole pixels, so that its edges are not half transparent.
            Width = Math.Max(1, (int)MathF.Ceiling(bounds.Width * sharpness - 0.01f));
            Height = Math.Max(1, (int)MathF.Ceiling(bounds.Height * sharpness - 0.01f));
            (ScaleX, ScaleY) = (Width / bounds.Width, Height / bounds.Height);
            (OriginX, OriginY) = (-bounds.X * ScaleX, -bounds.Y * ScaleY);
        }
    }

    public VectorImage Image { get; }
    /// <summary>Pixels of the window to a unit of the canvas when this was ordered.</summary>
    public float CanvasScale { get; }
    /// <summary>How much larger than on the canvas: in steps of the square root of two.</summary>
    public int Level { get; }

    /// <summary>Size in pixels without the rim.</summary>
    public int Width { get; }
    public int Height { get; }

    /// <summary>With the rim.</summary>
    public int FullWidth => Width + 2 * Border;
    public int FullHeight => Height + 2 * Border;

    /// <summary>From the image's units to pixels of the print.</summary>
    public float ScaleX { get; }
    public float ScaleY { get; }
    public float OriginX { get; }
    public float OriginY { get; }

    /// <summary>Where the pixels are; null until they are ready.</summary>
    public TexturePage? Page { get; private set; }
    public int PageX { get; private set; }
    public int PageY { get; private set; }
    public Texture2D Texture => Page!.Texture;

    /// <summary>From the image's units to the texture, whose width and height are 1.</summary>
    public float TextureScaleX, TextureScaleY, TextureX, TextureY;

    public bool IsQueued { get; set; }
    /// <summary>The frame in which it was last shown or wanted.</summary>
    public long LastFrame { get; set; }
    public int FramesRequested { get; set; }
    /// <summary>There was no room for it; it may be tried again from this frame on.</summary>
    public long NextAttempt { get; set; }

    public void SetPage(TexturePage page, int x, int y)
    {
        (Page, PageX, PageY) = (page, x, y);
        float width = page.Texture.Width, height = page.Texture.Height;
        (TextureScaleX, TextureScaleY) = (ScaleX / width, ScaleY / height);
        (TextureX, TextureY) = ((x + Border + OriginX) / width, (y + Border + OriginY) / height);
    }

    public void RemoveFromPage()
    {
        Page?.Remove(this);
        Page = null;
        IsQueued = false;
    }
}
