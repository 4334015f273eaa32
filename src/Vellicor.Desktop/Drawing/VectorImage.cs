using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>An image that the window can show. Its pixels are printed for each sharpness in which it is seen.</summary>
/// <param name="name">Tells the picture from all others: the store of painted pixels goes by it.</param>
/// <param name="find">Gives the drawing again, on any thread.</param>
sealed class VectorImage(string name, Picture? picture, Func<Picture?> find) : Image
{
    /// <summary>Shapes take far more memory than their pixels and are needed only to paint, so nothing here holds them.</summary>
    readonly WeakReference<Picture>? drawing = picture is null ? null : new(picture);

    public string Name => name;

    /// <summary>Shows nothing, as a space does.</summary>
    public bool IsEmpty => drawing is null;

    public Picture? GetDrawing() => drawing?.TryGetTarget(out Picture? held) == true ? held : find();

    public bool IsGrey { get; init; }

    /// <summary>Painted small and without any edges, to be stretched.</summary>
    public bool IsBlurred { get; private init; }

    public VectorImage CreateBlurred() => new($"{name} softened", GetDrawing(), GetDrawing) { Bounds = Bounds, IsGrey = IsGrey, IsBlurred = true };

    /// <summary>Letters stand on whole pixels, or they look woolly.</summary>
    public bool IsLetter { get; init; }

    /// <summary>Whose frame this is; null for still pictures.</summary>
    public AnimatedFigure? Figure { get; init; }

    public List<Raster> Rasters { get; } = [];

    /// <summary>The print that was shown last.</summary>
    public Raster? ShownRaster { get; set; }
}
