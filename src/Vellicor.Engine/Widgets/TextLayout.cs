using System.Numerics;
using System.Text;

namespace Vellicor.Engine;

/// <summary>A letter in its place: the start of its base line, from the top left of the text.</summary>
public readonly record struct PlacedLetter(FormattedLetter Letter, float X, float Y, float Width, float Size);

/// <summary>Puts letters into lines.</summary>
public sealed class TextLayout
{
    /// <summary>From the top of a line to its base line, as a share of the size, in a line as high as the letters.</summary>
    const float Ascent = 0.82f;
    const float LeastShrink = 0.8f, SubSize = 0.7f;

    /// <summary>Letters don't get smaller than this to keep a word or a text whole.</summary>
    const float LeastSize = 11f;

    /// <summary>Nor does the small print, unless the text around it is smaller. A line of smaller letters than these rather becomes two.</summary>
    const float SmallSize = 15f;

    /// <summary>How much shorter lines may be so that no word stands alone in the last one.</summary>
    const float LeastRoom = 0.6f;

    static readonly Rune hyphen = new('-');

    /// <summary>Not seen unless a line ends there: then it is a hyphen, which Japanese doesn't write.</summary>
    static readonly Rune softHyphen = new('\u00AD');

    readonly List<FormattedLetter> letters = [];
    readonly List<PlacedLetter> placed = [];
    readonly List<(int Start, int End, float Width)> lines = [];
    bool isJapanese;

    /// <summary>Lines may be a little shorter so that no word stands alone in the last one.</summary>
    bool isEven;

    public IReadOnlyList<PlacedLetter> Letters => placed;
    /// <summary>Width of the widest line, height of all lines.</summary>
    public Vector2 Size { get; private set; }
    /// <summary>What the letters were shrunk to.</summary>
    public float Scale { get; private set; } = 1f;
    /// <summary>A word is wider than the box even in small letters, and goes on in the next line.</summary>
    public bool BreaksWord { get; private set; }
    /// <summary>The text did not fit and ends in "..".</summary>
    public bool IsCut { get; private set; }
    public int LineCount => lines.Count;

    /// <param name="most">The largest <see cref="Scale"/>.</param>
    public void Arrange(string text, bool markup, TextStyle style, ITextMeasure measure, TextFit fit, Vector2 box, float most = 1f)
    {
        Markup.Parse(text, markup, letters);
        JoinThai();
        isJapanese = letters.Exists(static letter => LineBreaks.IsKana(letter.Rune));
        bool isWritten = fit == TextFit.WrapWhileTyping || !markup && fit == TextFit.Wrap;
        // While somebody types, the lines above stay as they are.
        isEven = fit != TextFit.WrapWhileTyping;
        Scale = most;
        IsCut = false;
        float width = fit is TextFit.Wrap or TextFit.WrapWhileTyping or TextFit.WrapAndShrink && box.X > 0f ? box.X : float.PositiveInfinity;
        Break(style, measure, width);
        KeepWords(style, measure, width, isWritten ? LeastShrink : 0f);
        if (isWritten && BreaksWord)
        {
            // Players type words without end: one of them doesn't make their whole text small.
            Scale = most;
            Break(style, measure, width);
        }
        if (fit == TextFit.Shrink && box.X > 0f && Widest() > box.X)
            Shrink(style, measure, box, most);
        if (fit == TextFit.WrapAndShrink)
            KeepLines(style, measure, box, least: 1);
        Place(style, measure);
    }

    void Shrink(TextStyle style, ITextMeasure measure, Vector2 box, float most)
    {
        float inOneLine = Scale * box.X / Widest(), least = MathF.Max(LeastShrink, MathF.Min(most, SmallSize / style.Size));
        Scale = MathF.Max(least, inOneLine);
        Break(style, measure, float.PositiveInfinity);
        if (Widest() <= box.X + 0.5f)
            return;
        // In several lines there is room again.
        int paragraphs = lines.Count;
        Scale = most;
        Break(style, measure, box.X);
        KeepWords(style, measure, box.X, 0f);
        int room = KeepLines(style, measure, box, paragraphs);
        // Where a word is long, its line can be as small as the whole text in one.
        if (Scale < inOneLine)
        {
            Scale = inOneLine;
            Break(style, measure, float.PositiveInfinity);
            return;
        }
        if (lines.Count <= room)
            return;
        isEven = false;
        Break(style, measure, box.X);
        CutAfter(room, style, measure, box.X);
    }

    /// <summary>Smaller letters rather than more lines than stand in the box.</summary>
    /// <returns>How many do.</returns>
    int KeepLines(TextStyle style, ITextMeasure measure, Vector2 box, int least)
    {
        float smallest = LeastSize / style.Size;
        while (true)
        {
            int room = Math.Max(least, (int)(box.Y / (style.Size * Scale * style.LineHeight)));
            if (lines.Count <= room || Scale <= smallest)
                return room;
            Scale = MathF.Max(Scale * 0.96f, smallest);
            Break(style, measure, box.X);
        }
    }

    /// <summary>Smaller letters rather than a word in two pieces.</summary>
    /// <param name="smallest">The least <see cref="Scale"/>.</param>
    void KeepWords(TextStyle style, ITextMeasure measure, float room, float smallest)
    {
        // The very value that ends the loop: a product of it may be rounded to a hair more than the least size.
        float least = MathF.Max(LeastSize / style.Size, smallest);
        while (BreaksWord && Scale > least)
        {
            Scale = MathF.Max(Scale * 0.96f, least);
            Break(style, measure, room);
        }
    }

    float Widest()
    {
        float widest = 0f;
        foreach (var line in lines)
            widest = MathF.Max(widest, line.Width);
        return widest;
    }

    float Advance(FormattedLetter letter, TextStyle style, ITextMeasure measure)
    {
        if (letter.Rune == softHyphen || letter.CombiningMarks is not { } carried)
            return 0f;
        return measure.GetAdvance(letter.Rune, SizeOf(letter, style), carried) + style.LetterSpacing * Scale;
    }

    float SizeOf(FormattedLetter letter, TextStyle style)
    {
        float size = style.Size * Scale;
        return letter.Format.HasFlag(LetterFormat.Small) ? MathF.Min(size, MathF.Max(size * SubSize, SmallSize)) : size;
    }

    /// <summary>Thai vowels and tones belong to the letter before them, which the font draws with them.</summary>
    void JoinThai()
    {
        for (int i = 1, first = 0; i < letters.Count; i++)
        {
            if (!IsCarried(letters[i].Rune))
            {
                first = i;
                continue;
            }
            letters[first] = letters[first] with { CombiningMarks = $"{letters[first].CombiningMarks}{letters[i].Rune}" };
            letters[i] = letters[i] with { CombiningMarks = null };
        }
    }

    static bool IsCarried(Rune rune) => rune.Value is 0x0E31 or >= 0x0E33 and <= 0x0E3A or >= 0x0E47 and <= 0x0E4E;

    void Break(TextStyle style, ITextMeasure measure, float room)
    {
        lines.Clear();
        BreaksWord = false;
        for (int start = 0, end; start <= letters.Count; start = end + 1)
        {
            end = letters.FindIndex(start, static letter => letter.Rune.Value == '\n');
            end = end < 0 ? letters.Count : end;
            BreakParagraph(start, end, style, measure, room);
        }
    }

    void BreakParagraph(int start, int end, TextStyle style, ITextMeasure measure, float room)
    {
        int first = lines.Count;
        BreakLines(start, end, style, measure, room);
        if (!isEven || lines.Count == first + 1 || BreaksWord || !IsOneWord(lines[^1]))
            return;
        int count = lines.Count;
        float shortest = Shortest(first);
        for (float share = 1f; share > LeastRoom; )
        {
            share -= 0.04f;
            lines.RemoveRange(first, lines.Count - first);
            BreakLines(start, end, style, measure, room * share);
            if (lines.Count > count || BreaksWord)
                break;
            if (Shortest(first) > shortest && !IsOneWord(lines[^1]))
                return;
        }
        lines.RemoveRange(first, lines.Count - first);
        BreaksWord = false;
        BreakLines(start, end, style, measure, room);
    }

    float Shortest(int first)
    {
        float shortest = float.PositiveInfinity;
        for (int i = first; i < lines.Count; i++)
            shortest = MathF.Min(shortest, lines[i].Width);
        return shortest;
    }

    /// <summary>A number with its unit is one.</summary>
    bool IsOneWord((int Start, int End, float Width) line)
    {
        for (int i = line.Start + 1; i < line.End; i++)
            if (letters[i].Rune.Value == ' ' || letters[i].Rune.Value == LineBreaks.HardSpace && !Rune.IsDigit(letters[i - 1].Rune)
                || LineBreaks.Before(letters, i, isJapanese) >= LineBreakQuality.InPhrase)
                return false;
        return true;
    }

    void BreakLines(int start, int end, TextStyle style, ITextMeasure measure, float room)
    {
        float width = 0f;
        // Where the line could end: its end, the start of the next line, its width.
        (int End, int Next, float Width)? good = null, inPhrase = null, inWord = null;
        for (int i = start; i < end; i++)
        {
            Rune rune = letters[i].Rune;
            if (rune.Value == ' ')
                good = LineBreaks.At(letters, i) ? (i, i + 1, width) : good;
            else if (i > start && letters[i - 1].Rune == softHyphen)
            {
                float hyphenated = width + Advance(Hyphenated(i - 1), style, measure);
                inPhrase = hyphenated <= room ? (i, i, hyphenated) : inPhrase;
            }
            else if (i > start && LineBreaks.Before(letters, i, isJapanese) is var quality and not LineBreakQuality.Never)
            {
                ref var place = ref quality == LineBreakQuality.Well ? ref good : ref quality == LineBreakQuality.InPhrase ? ref inPhrase : ref inWord;
                place = (i, i, width);
            }
            float advance = Advance(letters[i], style, measure);
            if (width + advance > room && i > start && rune.Value != ' ' && letters[i].CombiningMarks is not null)
            {
                // A place early in a line would leave most of it empty.
                if (inPhrase is { } phrase && !(good?.Width > MathF.Min(room / 2f, phrase.Width)))
                    good = phrase;
                BreaksWord |= good is null;
                var (lineEnd, next, lineWidth) = good ?? inWord ?? (i, i, width);
                lines.Add((start, lineEnd, lineWidth));
                (start, width, good, inPhrase, inWord) = (next, 0f, null, null, null);
                i = next - 1;
                continue;
            }
            width += advance;
        }
        lines.Add((start, end, width));
    }

    FormattedLetter Hyphenated(int place) => isJapanese ? letters[place] : letters[place] with { Rune = hyphen };

    void CutAfter(int room, TextStyle style, ITextMeasure measure, float width)
    {
        IsCut = true;
        lines.RemoveRange(room, lines.Count - room);
        (int start, int end, float lineWidth) = lines[^1];
        var dot = new FormattedLetter(new Rune('.'), letters[Math.Max(start, end - 1)].Color, LetterFormat.None);
        float dots = 2f * Advance(dot, style, measure);
        while (end > start && lineWidth + dots > width)
            lineWidth -= Advance(letters[--end], style, measure);
        letters.RemoveRange(end, letters.Count - end);
        letters.Add(dot);
        letters.Add(dot);
        lines[^1] = (start, letters.Count, lineWidth + dots);
    }

    void Place(TextStyle style, ITextMeasure measure)
    {
        placed.Clear();
        float size = style.Size * Scale, height = size * style.LineHeight;
        for (int line = 0; line < lines.Count; line++)
        {
            float x = 0f, y = line * height + (height - size) / 2f + size * Ascent;
            for (int i = lines[line].Start; i < lines[line].End; i++)
            {
                FormattedLetter letter = letters[i].Rune == softHyphen && i == lines[line].End - 1 ? Hyphenated(i) : letters[i];
                float advance = Advance(letter, style, measure);
                placed.Add(new PlacedLetter(letter, x, y, advance, SizeOf(letter, style)));
                x += advance;
            }
        }
        Size = new Vector2(Widest(), lines.Count * height);
    }

    /// <summary>Number of placed letters up to the end of a line, and the line's width.</summary>
    public (int End, float Width) Line(int index)
    {
        int end = 0;
        for (int i = 0; i <= index; i++)
            end += lines[i].End - lines[i].Start;
        return (end, lines[index].Width);
    }

    /// <summary>The line in which this letter of the text stands, and how far from its start. A space at which a line was broken stands at its end.</summary>
    /// <param name="endsLine">Of the two places where a word was broken, the one behind it.</param>
    public (int Line, float X) Find(int letter, bool endsLine)
    {
        int line = lines.FindLastIndex(each => each.Start <= letter);
        if (endsLine && line > 0 && lines[line - 1].End == letter)
            line--;
        (int start, int end, _) = lines[line];
        int first = Line(line).End - (end - start);
        return (line, placed[first..(first + Math.Min(letter, end) - start)].Sum(each => each.Width));
    }
}
