using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Vellicor.Engine;

/// <summary>How a tag of the markup changes letters.</summary>
[Flags]
public enum LetterFormat : byte { None = 0, Bold = 1, Underline = 2, Strike = 4, Small = 8 }

/// <summary>A letter of a text with the formatting that the tags around it give it.</summary>
/// <param name="Color">Null for the colour of the label's style.</param>
public readonly record struct FormattedLetter(Rune Rune, Color? Color, LetterFormat Format)
{
    /// <summary>
    /// Vowels and tone marks that are drawn above and below this letter, as in Thai. Null if this is itself such a mark: it is then drawn with the
    /// letter before it.
    /// </summary>
    public string? CombiningMarks { get; init; } = "";

    /// <summary>Whether this is a vowel or tone mark that is drawn with the letter before it.</summary>
    [MemberNotNullWhen(false, nameof(CombiningMarks))]
    public bool IsCombiningMark => CombiningMarks is null;

    /// <summary>This letter as a vowel or tone mark that is drawn with the letter before it.</summary>
    public FormattedLetter AsCombiningMark() => this with { CombiningMarks = null };
}

/// <summary>
/// Reads the tags in the game's texts. [RRGGBB] and [RRGGBBAA] begin a colour, [-] returns to the previous one. [b], [u], [s] and [sub] begin bold,
/// underlined, struck-through and small letters, [/b] and so on end them. All other brackets are ordinary text.
/// </summary>
public static class Markup
{
    /// <summary>Length of the longest tag, [RRGGBBAA], without its closing bracket.</summary>
    const int MaxTagLength = 9;

    static readonly (string Name, LetterFormat Format)[] formatTags =
    [
        ("b", LetterFormat.Bold),
        ("u", LetterFormat.Underline),
        ("s", LetterFormat.Strike),
        ("sub", LetterFormat.Small),
    ];

    /// <summary>Fills a list with the letters of a text. Carriage returns are left out.</summary>
    /// <param name="hasMarkup">Whether tags are read. Otherwise they are ordinary text.</param>
    public static void Parse(string text, bool hasMarkup, List<FormattedLetter> letters)
    {
        letters.Clear();
        Stack<Color>? colors = null;
        LetterFormat format = LetterFormat.None;
        int position = 0;
        while (position < text.Length)
        {
            if (hasMarkup && text[position] == '[')
            {
                int tagLength = ParseTag(text.AsSpan(position), ref colors, ref format);
                position += tagLength;
                bool isTag = tagLength > 0;
                if (isTag)
                    continue;
            }

            Rune.DecodeFromUtf16(text.AsSpan(position), out Rune rune, out int charCount);
            position += charCount;
            if (rune.Value == '\r')
                continue;
            Color? color = colors is { Count: > 0 } ? colors.Peek() : null;
            letters.Add(new FormattedLetter(rune, color, format));
        }
    }

    /// <summary>
    /// Keeps the brackets in a text from being read as tags, for names and messages by other players. An invisible carriage return after each opening
    /// bracket does it.
    /// </summary>
    public static string Escape(string text) => text.Replace("[", "[\r", StringComparison.Ordinal);

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        var letters = new List<FormattedLetter>();
        Parse(text, hasMarkup: true, letters);
        var plainText = new StringBuilder(text.Length);
        foreach (FormattedLetter letter in letters)
            plainText.Append(letter.Rune.ToString());
        return plainText.ToString();
    }

    /// <summary>Reads the tag at the start of a text and applies it to colours or format.</summary>
    /// <returns>Length of the tag with its brackets, or 0 if the bracket begins no tag.</returns>
    static int ParseTag(ReadOnlySpan<char> text, ref Stack<Color>? colors, ref LetterFormat format)
    {
        int end = text.IndexOf(']');
        if (end is < 2 or > MaxTagLength)
            return 0;

        ReadOnlySpan<char> tag = text[1..end];
        int length = end + 1;
        if (tag is "-")
        {
            colors?.TryPop(out _);
            return length;
        }
        if (Color.TryParseHex(tag, out Color color))
        {
            colors ??= new Stack<Color>();
            colors.Push(color);
            return length;
        }

        bool isEndTag = tag[0] == '/';
        ReadOnlySpan<char> name = isEndTag ? tag[1..] : tag;
        foreach (var (tagName, tagFormat) in formatTags)
        {
            if (!name.SequenceEqual(tagName))
                continue;
            format = isEndTag ? format & ~tagFormat : format | tagFormat;
            return length;
        }
        return 0;
    }
}
