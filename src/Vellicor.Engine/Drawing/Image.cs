namespace Vellicor.Engine;

/// <summary>A picture or a letter that can be drawn. The window derives from this class to remember where its pixels are.</summary>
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
