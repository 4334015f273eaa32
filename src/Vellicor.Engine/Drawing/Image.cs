using System.Text;

namespace Vellicor.Engine;

/// <summary>A picture or a letter as the scene knows it. The window's own kind of image knows where its pixels are.</summary>
public class Image
{
    /// <summary>What the image covers round its own origin, in picture units; for a letter the origin lies on the base line.</summary>
    public Rect Bounds { get; init; }

    /// <summary>Width of the edge that keeps its size when the image is stretched, from the rim of its bounds; 0 stretches all of it.</summary>
    public float SliceBorder { get; init; }

    /// <summary>How far the drawing, its shadow for example, reaches beyond the box of the widget that shows it.</summary>
    public float Margin { get; init; }
}

/// <summary>How a letter is drawn.</summary>
/// <param name="Outline">Width of the stroke on the letter's edge; 0 is the letter itself.</param>
/// <param name="IsBold">Thickened by a stroke of its own colour, as titles and numbers are.</param>
public readonly record struct LetterStyle(float Size, float Outline = 0f, bool IsBold = false);

/// <summary>Gives the images that a window can show. No call fails: an unknown name gives a visible stand-in and one line in the log.</summary>
public interface IImageSource
{
    /// <param name="name">"family/name". With <see cref="GreySuffix"/> behind it the picture comes without its colours.</param>
    Image GetPicture(string name);

    /// <param name="carried">What stands above and below the letter, as Thai vowels and tones do.</param>
    Image GetLetter(Rune letter, LetterStyle style, string carried = "");

    /// <summary>A picture that isn't part of the program, from the bytes of its file. Null when they are no picture.</summary>
    Image? Decode(byte[] file);

    const string GreySuffix = "|grey";
}

/// <summary>Knows how wide letters are.</summary>
public interface ITextMeasure
{
    /// <summary>From this letter's origin to the next one's.</summary>
    /// <param name="carried">What stands above and below the letter, as Thai vowels and tones do.</param>
    float GetAdvance(Rune letter, float size, string carried = "");
}

/// <summary>
/// For worlds without a window: every picture is a box of 64 units, a letter half as wide as it is tall, a Hangul or Han letter as wide as tall.
/// </summary>
public sealed class PlaceholderImages : IImageSource, ITextMeasure
{
    static readonly Image box = new() { Bounds = new Rect(-32f, -32f, 64f, 64f) }, letter = new() { Bounds = new Rect(0f, -1f, 1f, 1f) };

    public Image GetPicture(string name) => box;
    public Image GetLetter(Rune rune, LetterStyle style, string carried) => letter;
    public Image? Decode(byte[] file) => box;
    public float GetAdvance(Rune rune, float size, string carried) => rune.Value >= 0x1100 ? size : size / 2f;
}
