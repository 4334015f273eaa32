using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>An image that the window can show. Its pixels are printed for each sharpness in which it is seen.</summary>
sealed class PrintedImage(string name, Picture? picture) : Image
{
    /// <summary>Tells the picture from all others: the store of painted pixels goes by it.</summary>
    public string Name => name;

    /// <summary>Null shows nothing, as a space does.</summary>
    public Picture? Picture => picture;

    public bool IsGrey { get; init; }

    /// <summary>Letters stand on whole pixels, or they look woolly.</summary>
    public bool IsLetter { get; init; }

    /// <summary>Whose frame this is; null for still pictures.</summary>
    public Mover? Mover { get; init; }

    public List<Print> Prints { get; } = [];

    /// <summary>The print that was shown last.</summary>
    public Print? Shown { get; set; }
}
