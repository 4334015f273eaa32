namespace Vellicor.Engine;

/// <summary>
/// The size and the borders of a picture or a letter that can be drawn. What it looks like is known to a derived class in the project of the window.
/// </summary>
public class Image
{
    /// <summary>
    /// The box that the image covers, relative to its origin, in the units in which it is drawn. The origin of a letter lies on the baseline.
    /// </summary>
    public Rect Bounds { get; init; }

    /// <summary>Width of the borders that keep their size when a nine-sliced image is stretched. 0 for an image that isn't nine-sliced.</summary>
    public float SliceBorder { get; init; }

    /// <summary>How far the image reaches beyond the box of the widget that shows it, as shadows do.</summary>
    public float Margin { get; init; }
}
