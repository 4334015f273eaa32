using System.Text;

namespace Vellicor.Engine;

// Breaks the text into lines.
public sealed partial class TextLayout
{
    /// <summary>The smallest width to which lines are shortened to balance them, as a part of the full width.</summary>
    const float MinBalancedWidth = 0.6f;

    /// <summary>By how much of the full width the lines are made shorter in one attempt to balance them.</summary>
    const float BalanceStep = 0.04f;

    readonly List<TextLine> lines = [];

    /// <summary>Whether lines may be a little shorter than possible, so that no single word is left for the last line.</summary>
    bool balancesLines;

    /// <summary>A line of the text.</summary>
    /// <param name="Start">Index of its first letter.</param>
    /// <param name="End">Index after its last letter. A space or line break at the end doesn't belong to the line.</param>
    readonly record struct TextLine(int Start, int End, float Width);

    /// <summary>A position at which a line can end.</summary>
    /// <param name="LineEnd">Index after the last letter of the line.</param>
    /// <param name="NextStart">Index of the first letter of the next line.</param>
    /// <param name="Width">Width of the line if it ends here.</param>
    readonly record struct LineBreak(int LineEnd, int NextStart, float Width);

    /// <summary>The latest positions at which the current line can end, one for each quality.</summary>
    struct LineBreakCandidates
    {
        public LineBreak? Good;
        public LineBreak? InPhrase;
        public LineBreak? InWord;

        public void Add(LineBreakQuality quality, LineBreak lineBreak)
        {
            switch (quality)
            {
                case LineBreakQuality.Good: Good = lineBreak; break;
                case LineBreakQuality.InPhrase: InPhrase = lineBreak; break;
                case LineBreakQuality.InWord: InWord = lineBreak; break;
            }
        }

        /// <summary>The best position that doesn't break a word, or null. A break within a phrase is better than a line that is half empty.</summary>
        public readonly LineBreak? ChooseOutsideOfWords(float maxWidth)
        {
            if (InPhrase is not { } inPhrase)
                return Good;
            float minWidth = MathF.Min(maxWidth / 2f, inPhrase.Width);
            return Good is { } good && good.Width > minWidth ? good : inPhrase;
        }
    }

    float GetMaxLineWidth()
    {
        float maxWidth = 0f;
        foreach (TextLine line in lines)
            maxWidth = MathF.Max(maxWidth, line.Width);
        return maxWidth;
    }

    void BreakLines(float maxWidth)
    {
        lines.Clear();
        HasBrokenWord = false;
        int start = 0;
        while (start <= letters.Count)
        {
            int end = letters.FindIndex(start, static letter => letter.Rune.Value == '\n');
            if (end < 0)
                end = letters.Count;
            BreakParagraph(start, end, maxWidth);
            start = end + 1;
        }
    }

    /// <summary>
    /// Breaks a paragraph into lines. If a single word is left for the last line, the lines are made shorter until the last one has more words.
    /// </summary>
    void BreakParagraph(int start, int end, float maxWidth)
    {
        int firstLine = lines.Count;
        BreakIntoFullLines(start, end, maxWidth);
        bool hasSeveralLines = lines.Count > firstLine + 1;
        bool canBeBalanced = balancesLines && hasSeveralLines && !HasBrokenWord;
        if (canBeBalanced && IsSingleWord(lines[^1]))
            BalanceLines(start, end, firstLine, maxWidth);
    }

    /// <summary>
    /// Breaks a paragraph into the same number of lines with more than one word in the last. If that isn't possible, the lines stay as they are.
    /// </summary>
    void BalanceLines(int start, int end, int firstLine, float maxWidth)
    {
        int lineCountWhenFull = lines.Count;
        float narrowestFullLine = GetNarrowestLineWidth(firstLine);
        float widthRatio = 1f;
        while (widthRatio > MinBalancedWidth)
        {
            widthRatio -= BalanceStep;
            BreakAgain(maxWidth * widthRatio);
            bool isTooNarrow = lines.Count > lineCountWhenFull || HasBrokenWord;
            if (isTooNarrow)
                break;
            bool isMoreBalanced = GetNarrowestLineWidth(firstLine) > narrowestFullLine;
            bool leavesSingleWord = IsSingleWord(lines[^1]);
            if (isMoreBalanced && !leavesSingleWord)
                return;
        }
        RestoreFullLines();

        void RestoreFullLines() => BreakAgain(maxWidth);

        void BreakAgain(float width)
        {
            lines.RemoveRange(firstLine, lines.Count - firstLine);
            HasBrokenWord = false;    // Only texts without broken words are balanced.
            BreakIntoFullLines(start, end, width);
        }
    }

    float GetNarrowestLineWidth(int firstLine)
    {
        float minWidth = float.PositiveInfinity;
        for (int i = firstLine; i < lines.Count; i++)
            minWidth = MathF.Min(minWidth, lines[i].Width);
        return minWidth;
    }

    bool IsSingleWord(TextLine line)
    {
        for (int i = line.Start + 1; i < line.End; i++)
            if (SeparatesWords(i))
                return false;
        return true;
    }

    /// <summary>
    /// Whether one word ends before this letter and another one begins: the letter is a space, or the first letter of a word in a language without spaces.
    /// </summary>
    bool SeparatesWords(int index)
    {
        int letter = letters[index].Rune.Value;
        if (letter == ' ')
            return true;
        if (letter == LineBreaks.HardSpace)
        {
            // A number and its unit count as one word.
            bool joinsNumberAndUnit = Rune.IsDigit(letters[index - 1].Rune);
            return !joinsNumberAndUnit;
        }
        return LineBreaks.GetQualityWithoutSpace(letters, index, isJapanese) is LineBreakQuality.InPhrase or LineBreakQuality.Good;
    }

    /// <summary>Breaks a paragraph into lines, each of which contains as many words as fit.</summary>
    void BreakIntoFullLines(int start, int end, float maxWidth)
    {
        int lineStart = start;
        float width = 0f;
        var candidates = new LineBreakCandidates();
        int i = start;
        while (i < end)
        {
            AddLineBreakBefore(i, lineStart, width, maxWidth, ref candidates);
            float advance = MeasureAdvance(letters[i]);

            // A letter that doesn't fit moves to the next line. A space doesn't, because nobody sees it at the end of a line. A combining mark doesn't either,
            // because it belongs to the letter before it.
            bool canBeMoved = i > lineStart && letters[i].Rune.Value != ' ' && !letters[i].IsCombiningMark;
            if (width + advance <= maxWidth || !canBeMoved)
            {
                width += advance;
                i++;
                continue;
            }

            LineBreak? outsideOfWords = candidates.ChooseOutsideOfWords(maxWidth);
            HasBrokenWord |= outsideOfWords is null;
            LineBreak lineBreak = outsideOfWords ?? candidates.InWord ?? new LineBreak(LineEnd: i, NextStart: i, width);
            lines.Add(new TextLine(lineStart, lineBreak.LineEnd, lineBreak.Width));

            lineStart = lineBreak.NextStart;
            i = lineStart;
            width = 0f;
            candidates = new LineBreakCandidates();
        }
        lines.Add(new TextLine(lineStart, end, width));
    }

    /// <summary>Remembers the position before a letter if the line can end there.</summary>
    /// <param name="width">Width of the line up to this letter.</param>
    void AddLineBreakBefore(int index, int lineStart, float width, float maxWidth, ref LineBreakCandidates candidates)
    {
        if (letters[index].Rune.Value == ' ')
        {
            if (LineBreaks.CanBreakAtSpace(letters, index))
                candidates.Add(LineBreakQuality.Good, new LineBreak(LineEnd: index, NextStart: index + 1, width));
            return;
        }
        if (index == lineStart)
            return;

        if (letters[index - 1].Rune == softHyphen)
        {
            float hyphenatedWidth = width + MeasureAdvance(GetVisibleHyphen(index - 1));
            if (hyphenatedWidth <= maxWidth)
                candidates.Add(LineBreakQuality.InPhrase, new LineBreak(LineEnd: index, NextStart: index, hyphenatedWidth));
            return;
        }
        candidates.Add(LineBreaks.GetQualityWithoutSpace(letters, index, isJapanese), new LineBreak(LineEnd: index, NextStart: index, width));
    }
}
