using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>An image that is drawn by code. It has a <see cref="Raster"/> for each size in which it has been shown.</summary>
/// <param name="name">A name that no other image has. Cached pixels are found by it.</param>
/// <param name="drawing">The shapes of the image, or null for a letter without any, such as a space.</param>
/// <param name="recreateFreedDrawing">Creates the shapes again after they were freed. May be called on any thread.</param>
sealed class VectorImage(string name, Picture? drawing, Func<Picture?> recreateFreedDrawing) : Image
{
    /// <summary>
    /// The shapes of the image. They take far more memory than pixels, and are only needed for drawing. So this reference doesn't keep them in memory.
    /// </summary>
    readonly WeakReference<Picture>? weakDrawing = drawing is null ? null : new WeakReference<Picture>(drawing);

    public string Name => name;

    /// <summary>Whether the image shows nothing, like a space.</summary>
    public bool IsEmpty => weakDrawing is null;

    /// <summary>Whether the image is drawn without its colours.</summary>
    public bool IsGrey { get; init; }

    /// <summary>Whether the image is blurred. Its raster is then very small, to be stretched.</summary>
    public bool IsBlurred { get; private init; }

    public bool IsLetter { get; init; }

    /// <summary>The figure that the image shows, or null if it isn't a frame of an animation.</summary>
    public AnimatedFigure? Figure { get; init; }

    public List<Raster> Rasters { get; } = [];

    public Raster? ShownRaster { get; set; }

    /// <summary>The shapes of the image. They are created again if they have been removed from memory.</summary>
    public Picture? GetDrawing()
    {
        if (weakDrawing is not null && weakDrawing.TryGetTarget(out Picture? existingDrawing))
            return existingDrawing;
        return recreateFreedDrawing();
    }

    public VectorImage CreateBlurred() =>
        new($"{name} softened", GetDrawing(), GetDrawing) { Bounds = Bounds, IsGrey = IsGrey, IsBlurred = true };
}
