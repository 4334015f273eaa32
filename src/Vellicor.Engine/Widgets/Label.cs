using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Shows a text in the graphic's box. The text is laid out only when it, its style or the box has changed.</summary>
public sealed partial class Label : Graphic
{
    readonly TextLayout layout = new();

    /// <summary>Whether the layout matches the label's properties, apart from its size.</summary>
    bool isLayoutCurrent;

    /// <summary>The label's size when the layout was made.</summary>
    Vector2 sizeOfLayout;

    string text = "";
    TextStyle style = new(Size: 20f, Color.White);
    TextAlign align;
    TextFit fit;
    float maxScale = 1f;
    bool hasMarkup = true;

    public string Text
    {
        get => text;
        set => SetAndInvalidate(ref text, value);
    }

    public TextStyle Style
    {
        get => style;
        set => SetAndInvalidate(ref style, value);
    }

    public TextAlign Align
    {
        get => align;
        set => SetAndInvalidate(ref align, value);
    }

    /// <summary>Position of the lines in a box that is higher than they are: 0 is the top, 0.5 the middle, 1 the bottom.</summary>
    public float VerticalAlign { get; set; } = 0.5f;

    public TextFit Fit
    {
        get => fit;
        set => SetAndInvalidate(ref fit, value);
    }

    /// <summary>
    /// The largest size of the letters, as a part of the style's font size. For texts that must not look larger than one beside them.
    /// </summary>
    public float MaxScale
    {
        get => maxScale;
        set => SetAndInvalidate(ref maxScale, value);
    }

    /// <summary>Called when the text or its look has changed, so that the widgets beside the label can make room for it.</summary>
    public Action? Changed { get; set; }

    /// <summary>Whether tags such as "[b]" format the text. Must be false for texts that other players have written.</summary>
    public bool HasMarkup
    {
        get => hasMarkup;
        set => SetAndInvalidate(ref hasMarkup, value);
    }

    /// <summary>Letters with a coloured background, such as selected ones. Only for texts without markup.</summary>
    public Range HighlightedRange { get; set; }
    public Color HighlightColor { get; set; }

    /// <summary>The factor by which the text has shrunk to fit the box. 1 for the style's own font size.</summary>
    public float Scale => GetLayout().Scale;

    /// <summary>Width and height of the text itself, which may be smaller or larger than the box.</summary>
    public Vector2 TextSize => GetLayout().Size;

    /// <summary>Whether the text didn't fit and ends in "..".</summary>
    public bool IsTruncated => GetLayout().IsTruncated;

    /// <summary>Whether a word is too long for the box even after shrinking, and continues in the next line.</summary>
    public bool HasBrokenWord => GetLayout().HasBrokenWord;

    /// <summary>Top of the caret in front of a character, relative to the top left corner of the box. Only for texts without markup.</summary>
    /// <param name="charIndex">Index in <see cref="Text"/>, or its length for the end of the text.</param>
    /// <param name="prefersLineEnd">
    /// If a line ends within a word right before this character, the result is the end of that line instead of the start of the next.
    /// </param>
    public Vector2 GetCaretPosition(int charIndex, bool prefersLineEnd)
    {
        TextLayout currentLayout = GetLayout();
        (int line, float x) = FindCaretBefore(currentLayout, charIndex, prefersLineEnd);
        return GetTopOfLine(currentLayout, line) + new Vector2(x, 0f);
    }

    (int Line, float X) FindCaretBefore(TextLayout currentLayout, int charIndex, bool prefersLineEnd)
    {
        // Index of the letter in the layout, which leaves out carriage returns and counts a character as one letter even if the string needs two chars for it.
        int letterIndex = text[..charIndex].EnumerateRunes().Count(rune => rune.Value != '\r');
        return currentLayout.FindCaretBefore(letterIndex, prefersLineEnd);
    }

    /// <summary>The top left corner of a line, relative to that of the box.</summary>
    Vector2 GetTopOfLine(TextLayout currentLayout, int line)
    {
        float lineHeight = currentLayout.Size.Y / currentLayout.LineCount;
        return GetTextOrigin(currentLayout, line) + new Vector2(0f, lineHeight * line);
    }

    /// <summary>
    /// The point from which the letters of a line are placed, relative to the top left corner of the box. x is the start of the line, and y the top of the
    /// whole text.
    /// </summary>
    Vector2 GetTextOrigin(TextLayout currentLayout, int line)
    {
        float freeWidth = Size.X - currentLayout.GetLineWidth(line);
        float x = align switch
        {
            TextAlign.Centre => freeWidth / 2f,
            TextAlign.Right => freeWidth,
            _ => 0f,
        };
        return new Vector2(x, (Size.Y - currentLayout.Size.Y) * VerticalAlign);
    }

    /// <summary>The layout of the text, made anew if anything has changed.</summary>
    TextLayout GetLayout()
    {
        if (isLayoutCurrent && sizeOfLayout == Size)
            return layout;
        layout.Arrange(text, hasMarkup, style, World.GetService<ITextMeasure>(), fit, Size, maxScale);
        isLayoutCurrent = true;
        sizeOfLayout = Size;
        LoadLetterImages();
        return layout;
    }

    void SetAndInvalidate<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isLayoutCurrent = false;
        Changed?.Invoke();
    }
}
