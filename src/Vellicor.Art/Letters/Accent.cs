using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Where an accent stands. With <see cref="AccentPosition.Above"/> and <see cref="AccentPosition.Below"/>, it doesn't touch the letter.</summary>
enum AccentPosition
{
    Above,
    Below,

    /// <summary>The accent touches the bottom of the letter, as a cedilla does.</summary>
    AttachedBelow,

    /// <summary>The accent touches the letter at its upper right corner, as a Vietnamese horn does.</summary>
    UpperRight,
}

/// <summary>An accent that can be added to several letters.</summary>
/// <param name="Weight">Width of the accent's strokes as a ratio of the width of the letter's own strokes.</param>
/// <param name="Strokes">An SVG path in <see cref="Glyph"/> units. Its origin is the point of the letter at which the accent stands.</param>
/// <param name="LetterPairs">Each letter without the accent, followed by the same letter with the accent.</param>
sealed record Accent(AccentPosition Position, float Weight, string Strokes, string LetterPairs)
{
    /// <summary>How far the accent is moved right and down, in <see cref="Glyph"/> units, if the letter already has another accent above.</summary>
    public SKPoint SecondAccentOffset { get; init; } = new(165f, 95f);
}
