using System.Text;

namespace Vellicor.Engine;

/// <summary>How a letter is drawn.</summary>
/// <param name="Size">Font size in units.</param>
/// <param name="Outline">Width of the stroke if only the letter's outline is drawn, or 0 for the letter itself.</param>
/// <param name="IsBold">Whether the letter is thickened, as in titles and numbers.</param>
public readonly record struct LetterStyle(float Size, float Outline = 0f, bool IsBold = false);

/// <summary>Gives the images that can be drawn. An unknown name gives a visible placeholder and a line in the log, never an exception.</summary>
public interface IImageSource
{
    /// <summary>Added to the name of a picture to get the picture without its colours.</summary>
    const string GreySuffix = "|grey";

    /// <param name="name">Atlas and picture, such as "Kit/white", perhaps followed by <see cref="GreySuffix"/>.</param>
    Image GetPicture(string name);

    /// <param name="combiningMarks">Vowels and tone marks that are drawn above or below the letter, as in Thai.</param>
    Image GetLetter(Rune letter, LetterStyle style, string combiningMarks = "");

    /// <summary>Decodes a picture file that isn't part of the program. Returns null if the bytes are no picture.</summary>
    Image? Decode(byte[] file);
}

/// <summary>Measures letters, so that texts can be laid out.</summary>
public interface ITextMeasure
{
    /// <summary>Distance from the origin of a letter to that of the next one, in units.</summary>
    /// <param name="combiningMarks">Vowels and tone marks that are drawn above or below the letter, as in Thai.</param>
    float GetAdvance(Rune letter, float size, string combiningMarks = "");
}

/// <summary>Images and letter widths for worlds without a window. Nothing is ever drawn, but all widgets get a plausible size.</summary>
public sealed class PlaceholderImages : IImageSource, ITextMeasure
{
    const float PictureSize = 64f;

    /// <summary>From this Unicode character on, letters count as being as wide as they are high. Korean and Chinese letters are.</summary>
    const int FirstWideLetter = 0x1100;

    static readonly Image picture = new() { Bounds = new Rect(-PictureSize / 2f, -PictureSize / 2f, PictureSize, PictureSize) };
    static readonly Image letterImage = new() { Bounds = new Rect(0f, -1f, 1f, 1f) };

    public Image GetPicture(string name) => picture;
    public Image GetLetter(Rune letter, LetterStyle style, string combiningMarks) => letterImage;
    public Image? Decode(byte[] file) => picture;
    public float GetAdvance(Rune letter, float size, string combiningMarks) => letter.Value >= FirstWideLetter ? size : size / 2f;
}
