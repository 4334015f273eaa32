namespace Vellicor.Engine;

public sealed record TextStyle(float Size, Color Color)
{
    /// <summary>Colour at the bottom of the letters, if they have a vertical gradient. Null for letters of one colour.</summary>
    public Color? BottomColor { get; init; }

    /// <summary>Width of the stroke around the letters. Only its outer half is seen.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Color.FromHex("0B0D15");

    /// <summary>Colour of the letters' shadow. Transparent for no shadow; letters with an outline have none either.</summary>
    public Color Shadow { get; init; } = Color.Clear;

    /// <summary>How far the shadow lies below the letters.</summary>
    public float ShadowOffset { get; init; } = 2f;

    /// <summary>Whether the letters are thickened, as in titles and numbers.</summary>
    public bool IsBold { get; init; }

    /// <summary>Additional space after each letter.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Distance between two lines, as a multiple of the font size.</summary>
    public float LineHeight { get; init; } = 1.2f;
}

public enum TextAlign { Left, Centre, Right }

/// <summary>What happens with a text that is wider than its box.</summary>
public enum TextFit
{
    /// <summary>The text stays in one line and reaches beyond the box.</summary>
    Overflow,

    /// <summary>
    /// The text shrinks to 80 %. If that isn't enough, it is broken into as many lines as fit the height, then shrinks to the smallest readable size,
    /// and at last ends in "..".
    /// </summary>
    Shrink,

    /// <summary>The text is broken into as many lines as it needs, whatever the height of the box.</summary>
    Wrap,

    /// <summary>Like <see cref="Wrap"/>, for text fields: typing doesn't change the lines above.</summary>
    WrapWhileTyping,

    /// <summary>The text is broken into lines, and shrinks to the smallest readable size until these fit the height of the box.</summary>
    WrapAndShrink,
}
