namespace Vellicor.Engine;

/// <summary>How a text is written.</summary>
public sealed record TextStyle(float Size, Color Color)
{
    /// <summary>The colour at the foot of the letters, when it differs from that at their top.</summary>
    public Color? BottomColor { get; init; }
    /// <summary>Width of the stroke round the letters; half of it shows.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; } = Color.FromHex("0B0D15");
    /// <summary>Colour of the letters' own shadow, below them; clear for none.</summary>
    public Color Shadow { get; init; } = Color.Clear;
    public float ShadowOffset { get; init; } = 2f;
    /// <summary>Thickened letters, as in titles and numbers.</summary>
    public bool IsBold { get; init; }
    public float LetterSpacing { get; init; }
    /// <summary>From line to line, as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.2f;
}

public enum TextAlign { Left, Centre, Right }

/// <summary>What happens with a text that is wider than its box.</summary>
public enum TextFit
{
    /// <summary>The box is only where it stands.</summary>
    Overflow,
    /// <summary>It shrinks to 80 %, then breaks into lines if the box is high enough, then shrinks as far as can be read, then ends in "..".</summary>
    Shrink,
    /// <summary>It breaks into as many lines as it needs.</summary>
    Wrap,
    /// <summary>The same while somebody types: the lines above stay as they are.</summary>
    WrapWhileTyping,
    /// <summary>It breaks into lines and shrinks as far as can be read until they stand in the box.</summary>
    WrapAndShrink,
}
