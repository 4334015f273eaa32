using System.Numerics;
using System.Text;

namespace Vellicor.Engine;

/// <summary>A letter of a laid-out text.</summary>
/// <param name="X">Start of the letter on its baseline, from the left edge of the text.</param>
/// <param name="Y">The baseline, from the top of the text.</param>
/// <param name="Width">Distance to the next letter.</param>
/// <param name="Size">Font size after shrinking.</param>
public readonly record struct PlacedLetter(FormattedLetter Letter, float X, float Y, float Width, float Size);

/// <summary>Arranges the letters of a text in lines, and shrinks or truncates the text if it doesn't fit its box.</summary>
public sealed partial class TextLayout
{
    /// <summary>Distance from the top of a letter to its baseline, as a part of the font size.</summary>
    const float Ascent = 0.82f;

    /// <summary>Size of small print, as a part of the font size around it.</summary>
    const float SmallPrintRatio = 0.7f;

    /// <summary>The smallest font size to which a text shrinks so that it fits its box or that a word stays whole.</summary>
    const float MinSize = 11f;

    /// <summary>
    /// The smallest font size that is easy to read. Small print and texts that shrink to stay in one line keep it: below it, two lines are easier to read.
    /// </summary>
    public const float MinComfortableSize = 15f;

    /// <summary>
    /// A text may shrink to this scale to stay in one line. A text that a player has written, such as a chat message, may shrink to it to keep a long word
    /// whole.
    /// </summary>
    const float MinComfortableScale = 0.8f;

    /// <summary>The factor by which a text shrinks in each attempt to make it fit.</summary>
    const float ShrinkStep = 0.96f;

    /// <summary>By how many units a line may be wider than its box, so that rounding doesn't break it.</summary>
    const float WidthTolerance = 0.5f;

    static readonly Rune hyphen = new('-');

    /// <summary>An invisible letter at which a word may be broken. At the end of a line it looks like a hyphen.</summary>
    static readonly Rune softHyphen = new('\u00AD');

    readonly List<FormattedLetter> letters = [];

    // The parameters that Arrange was called with most recently.
    TextStyle style = null!;
    ITextMeasure measure = null!;

    /// <summary>Whether lines are broken by the rules for Japanese. They are if the text contains any kana, which only Japanese uses.</summary>
    bool isJapanese;

    /// <summary>The letters in the order of the text. Spaces and line breaks at the end of a line are left out.</summary>
    public List<PlacedLetter> PlacedLetters { get; } = [];

    /// <summary>Width of the widest line, and height of all lines together.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The factor by which the text has shrunk. 1 for the style's own font size.</summary>
    public float Scale { get; private set; } = 1f;

    /// <summary>Whether a word is too long for its box even after shrinking, and continues in the next line.</summary>
    public bool HasBrokenWord { get; private set; }

    /// <summary>Whether the text didn't fit and ends in "..".</summary>
    public bool IsTruncated { get; private set; }

    public int LineCount => lines.Count;

    /// <summary>Lays out a text.</summary>
    /// <param name="hasMarkup">Whether tags such as "[b]" format the text. Otherwise they are shown as they are.</param>
    /// <param name="box">Width and height that are available. What they mean depends on the <see cref="TextFit"/>.</param>
    /// <param name="maxScale">The largest <see cref="Scale"/>.</param>
    public void Arrange(string text, bool hasMarkup, TextStyle style, ITextMeasure measure, TextFit fit, Vector2 box, float maxScale = 1f)
    {
        this.style = style;
        this.measure = measure;
        Markup.Parse(text, hasMarkup, letters);
        AttachCombiningMarks();
        isJapanese = letters.Exists(static letter => LineBreaks.IsKana(letter.Rune));
        IsTruncated = false;

        // Lines are balanced, but not in a text field. There a typed letter must not change the lines above it.
        balancesLines = fit != TextFit.WrapWhileTyping;

        bool wraps = fit is TextFit.Wrap or TextFit.WrapWhileTyping or TextFit.WrapAndShrink;
        float maxWidth = wraps && box.X > 0f ? box.X : float.PositiveInfinity;
        Scale = maxScale;
        BreakLines(maxWidth);
        bool isWrittenByPlayer = fit == TextFit.WrapWhileTyping || !hasMarkup && fit == TextFit.Wrap;
        if (isWrittenByPlayer)
            ShrinkALittleForWholeWords(maxWidth);
        else
            ShrinkForWholeWords(maxWidth, minScale: 0f);

        if (fit == TextFit.Shrink && box.X > 0f && GetMaxLineWidth() > box.X)
            ShrinkIntoBox(box, maxScale);
        if (fit == TextFit.WrapAndShrink)
            ShrinkForHeight(box, minLineCount: 1);
        PlaceLetters();
    }

    public float GetLineWidth(int lineIndex) => lines[lineIndex].Width;

    /// <summary>Number of letters in all lines before the given one. It is also the index of that line's first letter in <see cref="PlacedLetters"/>.</summary>
    public int CountLettersBeforeLine(int lineIndex)
    {
        int count = 0;
        for (int i = 0; i < lineIndex; i++)
            count += lines[i].End - lines[i].Start;
        return count;
    }

    /// <summary>The line in which a caret before a letter stands, and the caret's distance from the start of that line.</summary>
    /// <param name="letterIndex">Index in the whole text, or its length for the end of the text.</param>
    /// <param name="prefersLineEnd">
    /// If a line ends within a word right before this letter, the caret stands at the end of that line instead of the start of the next.
    /// </param>
    public (int Line, float X) FindCaretBefore(int letterIndex, bool prefersLineEnd)
    {
        int lineIndex = lines.FindLastIndex(line => line.Start <= letterIndex);
        bool isAlsoEndOfPreviousLine = lineIndex > 0 && lines[lineIndex - 1].End == letterIndex;
        if (prefersLineEnd && isAlsoEndOfPreviousLine)
            lineIndex--;

        TextLine line = lines[lineIndex];
        int letterCountBeforeCaret = Math.Min(letterIndex, line.End) - line.Start;
        List<PlacedLetter> lettersBeforeCaret = PlacedLetters.GetRange(CountLettersBeforeLine(lineIndex), letterCountBeforeCaret);
        return (lineIndex, lettersBeforeCaret.Sum(letter => letter.Width));
    }

    /// <summary>Shrinks the text until no word is broken, or until it has its smallest size.</summary>
    void ShrinkForWholeWords(float maxWidth, float minScale)
    {
        // The text isn't shrunk below MinSize, even if the caller allows it.
        minScale = MathF.Max(MinSize / style.Size, minScale);
        while (HasBrokenWord && Scale > minScale)
        {
            Scale = MathF.Max(Scale * ShrinkStep, minScale);
            BreakLines(maxWidth);
        }
    }

    /// <summary>
    /// Shrinks a player's text a little if that keeps a word whole. A word that is still too long doesn't make the whole text small.
    /// </summary>
    void ShrinkALittleForWholeWords(float maxWidth)
    {
        float maxScale = Scale;
        ShrinkForWholeWords(maxWidth, MinComfortableScale);
        if (!HasBrokenWord)
            return;
        Scale = maxScale;
        BreakLines(maxWidth);
    }

    /// <summary>Shrinks the text until its lines fit the height of the box, or until it has its smallest size.</summary>
    /// <param name="minLineCount">Number of lines that are allowed even if the box is lower.</param>
    void ShrinkForHeight(Vector2 box, int minLineCount)
    {
        float minScale = MinSize / style.Size;
        while (lines.Count > GetMaxLineCount(box.Y, minLineCount) && Scale > minScale)
        {
            // The next step would often be smaller than the present lines need.
            float scaleForPresentLines = box.Y / (lines.Count * style.Size * style.LineHeight);
            Scale = MathF.Max(minScale, MathF.Max(Scale * ShrinkStep, scaleForPresentLines));
            BreakLines(box.X);
        }
    }

    /// <summary>Number of lines of the current size that fit a height, but at least the given minimum.</summary>
    int GetMaxLineCount(float height, int minLineCount)
    {
        const float tolerance = 0.001f;    // so that rounding doesn't cost a line that fits exactly
        float lineHeight = style.Size * Scale * style.LineHeight;
        return Math.Max(minLineCount, (int)(height / lineHeight + tolerance));
    }

    /// <summary>
    /// Fits a text that is wider than its box. Tries in this order to shrink it a little, to break it into several lines, to shrink these lines, and to
    /// truncate the text.
    /// </summary>
    void ShrinkIntoBox(Vector2 box, float maxScale)
    {
        float scaleOfOneLine = Scale * box.X / GetMaxLineWidth();
        float minScaleOfOneLine = MathF.Max(MinComfortableScale, MathF.Min(maxScale, MinComfortableSize / style.Size));
        Scale = MathF.Max(minScaleOfOneLine, scaleOfOneLine);
        BreakLines(float.PositiveInfinity);
        if (GetMaxLineWidth() <= box.X + WidthTolerance)
            return;

        int paragraphCount = lines.Count;    // The width wasn't limited so far, so each paragraph is still a single line.
        Scale = maxScale;    // Broken into more lines, the text may have its full size again.
        BreakLines(box.X);
        ShrinkForWholeWords(box.X, minScale: 0f);
        ShrinkForHeight(box, minLineCount: paragraphCount);

        // A long word may have forced the lines to become smaller than the text would be on a single line. Then the single line is better.
        if (Scale < scaleOfOneLine)
        {
            Scale = scaleOfOneLine;
            BreakLines(float.PositiveInfinity);
            return;
        }
        int maxLineCount = GetMaxLineCount(box.Y, minLineCount: paragraphCount);
        if (lines.Count <= maxLineCount)
            return;

        balancesLines = false;
        BreakLines(box.X);
        Truncate(maxLineCount, box.X);
    }

    /// <summary>Removes all lines after the given number, and ends the last one in "..".</summary>
    void Truncate(int lineCount, float maxWidth)
    {
        IsTruncated = true;
        lines.RemoveRange(lineCount, lines.Count - lineCount);
        int start = lines[^1].Start;
        int end = lines[^1].End;
        float width = lines[^1].Width;
        Color? lastColor = letters[Math.Max(start, end - 1)].Color;
        var dot = new FormattedLetter(new Rune('.'), lastColor, LetterFormat.None);
        float dotsWidth = 2f * MeasureAdvance(dot);

        while (end > start && width + dotsWidth > maxWidth)
        {
            end--;
            width -= MeasureAdvance(letters[end]);
        }
        letters.RemoveRange(end, letters.Count - end);
        letters.Add(dot);
        letters.Add(dot);
        lines[^1] = new TextLine(start, letters.Count, width + dotsWidth);
    }

    /// <summary>Works out the position of each letter from the lines.</summary>
    void PlaceLetters()
    {
        PlacedLetters.Clear();
        float size = style.Size * Scale;
        float lineHeight = size * style.LineHeight;
        float spaceAboveLetters = (lineHeight - size) / 2f;
        for (int lineIndex = 0; lineIndex < lines.Count; lineIndex++)
        {
            TextLine line = lines[lineIndex];
            float x = 0f;
            float baseline = lineIndex * lineHeight + spaceAboveLetters + size * Ascent;
            for (int i = line.Start; i < line.End; i++)
            {
                bool isHyphenated = letters[i].Rune == softHyphen && i == line.End - 1;
                FormattedLetter letter = isHyphenated ? GetVisibleHyphen(i) : letters[i];
                float advance = MeasureAdvance(letter);
                PlacedLetters.Add(new PlacedLetter(letter, x, baseline, advance, GetSize(letter)));
                x += advance;
            }
        }
        Size = new Vector2(GetMaxLineWidth(), lines.Count * lineHeight);
    }

    /// <summary>
    /// Distance from this letter to the next. 0 for soft hyphens, which are invisible, and for marks that are drawn together with the letter before them.
    /// </summary>
    float MeasureAdvance(FormattedLetter letter)
    {
        if (letter.Rune == softHyphen || letter.IsCombiningMark)
            return 0f;
        return measure.GetAdvance(letter.Rune, GetSize(letter), letter.CombiningMarks) + style.LetterSpacing * Scale;
    }

    float GetSize(FormattedLetter letter)
    {
        float size = style.Size * Scale;
        bool isSmallPrint = letter.Format.HasFlag(LetterFormat.Small);
        return isSmallPrint ? MathF.Min(size, MathF.Max(size * SmallPrintRatio, MinComfortableSize)) : size;
    }

    /// <summary>Replaces a soft hyphen at the end of a line by a visible one. Japanese writes none.</summary>
    FormattedLetter GetVisibleHyphen(int index) => isJapanese ? letters[index] : letters[index] with { Rune = hyphen };

    /// <summary>Adds Thai vowels and tone marks to the letter before them, because the font draws them together.</summary>
    void AttachCombiningMarks()
    {
        int baseIndex = 0;
        for (int i = 1; i < letters.Count; i++)
        {
            FormattedLetter letter = letters[i];
            if (!IsThaiCombiningMark(letter.Rune))
            {
                baseIndex = i;
                continue;
            }

            FormattedLetter baseLetter = letters[baseIndex];
            letters[baseIndex] = baseLetter with { CombiningMarks = $"{baseLetter.CombiningMarks}{letter.Rune}" };
            letters[i] = letter.AsCombiningMark();
        }
    }

    static bool IsThaiCombiningMark(Rune rune) => rune.Value is 0x0E31 or >= 0x0E33 and <= 0x0E3A or >= 0x0E47 and <= 0x0E4E;
}
