using System.Text;

namespace Vellicor.Engine;

/// <summary>One letter of a text with what the markup around it says.</summary>
public readonly record struct FormattedLetter(Rune Rune, Color? Color, LetterFormat Format)
{
    /// <summary>The vowels and tones above and below it, as in Thai; null for such a one itself, which is drawn with the letter before it.</summary>
    public string? CombiningMarks { get; init; } = "";
}

[Flags]
public enum LetterFormat : byte { None = 0, Bold = 1, Underline = 2, Strike = 4, Small = 8 }

/// <summary>
/// Reads the markup of the game's texts: [RRGGBB] or [RRGGBBAA] starts a colour, [-] returns to the one before;
/// [b] [u] [s] [sub] and their ends. Anything else in brackets is text.
/// </summary>
public static class Markup
{
    static readonly (string Name, LetterFormat Mark)[] marks = [("b", LetterFormat.Bold), ("u", LetterFormat.Underline), ("s", LetterFormat.Strike), ("sub", LetterFormat.Small)];

    public static void Parse(string text, bool markup, List<FormattedLetter> letters)
    {
        letters.Clear();
        Stack<Color>? colors = null;
        LetterFormat current = LetterFormat.None;
        for (int i = 0; i < text.Length;)
        {
            if (markup && text[i] == '[' && ReadTag(text.AsSpan(i), ref colors, ref current) is var length and > 0)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out Rune rune, out int used);
            i += used;
            if (rune.Value != '\r')
                letters.Add(new FormattedLetter(rune, colors is { Count: > 0 } ? colors.Peek() : null, current));
        }
    }

    /// <summary>Lets what another player wrote stand in a text with markup as it is: no tag begins with a carriage return, and none is seen.</summary>
    public static string Escape(string text) => text.Replace("[", "[\r", StringComparison.Ordinal);

    /// <summary>The text without its markup.</summary>
    public static string Strip(string text)
    {
        var letters = new List<FormattedLetter>();
        Parse(text, markup: true, letters);
        var plain = new StringBuilder(text.Length);
        foreach (FormattedLetter letter in letters)
            plain.Append(letter.Rune.ToString());
        return plain.ToString();
    }

    static int ReadTag(ReadOnlySpan<char> text, ref Stack<Color>? colors, ref LetterFormat current)
    {
        int end = text.IndexOf(']');
        if (end is < 2 or > 9)
            return 0;
        ReadOnlySpan<char> tag = text[1..end];
        if (tag is "-")
        {
            colors?.TryPop(out _);
            return end + 1;
        }
        if (Color.TryParseHex(tag, out Color color))
        {
            (colors ??= new Stack<Color>()).Push(color);
            return end + 1;
        }
        bool ends = tag[0] == '/';
        foreach (var (name, mark) in marks)
        {
            if (!tag[(ends ? 1 : 0)..].SequenceEqual(name))
                continue;
            current = ends ? current & ~mark : current | mark;
            return end + 1;
        }
        return 0;
    }
}
