using System.Globalization;

namespace Vellicor.Art;

/// <summary>Reads a drawing's text from left to right.</summary>
sealed class SketchReader(string text)
{
    int at;

    public char Current => at < text.Length ? text[at] : '\0';

    public bool TryRead(char letter)
    {
        if (Current != letter)
            return false;
        at++;
        return true;
    }

    public void Expect(char letter)
    {
        if (!TryRead(letter))
            throw CreateError($"'{letter}' expected");
    }

    /// <summary>Takes a keyword that ends at a space.</summary>
    public bool TryReadKeyword(string word)
    {
        if (!TryReadText(word + " "))
            return false;
        SkipSpaces();
        return true;
    }

    /// <summary>Takes exactly this, whatever follows.</summary>
    public bool TryReadText(string start)
    {
        if (string.CompareOrdinal(text, at, start, 0, start.Length) != 0)
            return false;
        at += start.Length;
        return true;
    }

    public string ReadName() => While(char.IsAsciiLetterOrDigit, "name");

    /// <summary>A name that may hold a slash and dashes, such as "head/orc".</summary>
    public string ReadPath() => While(letter => char.IsAsciiLetterOrDigit(letter) || letter is '/' or '-', "name");

    public float ReadNumber() => float.Parse(While(letter => char.IsAsciiDigit(letter) || letter == '.', "number"), CultureInfo.InvariantCulture);

    public void SkipSpaces()
    {
        while (Current == ' ')
            at++;
    }

    public void SkipToNextPart()
    {
        while (Current is ' ' or '\n' or '|')
            at++;
    }

    /// <summary>Marks may go on in the next lines.</summary>
    public void SkipToNextDetail()
    {
        int next = at;
        while (next < text.Length && text[next] is ' ' or '\n')
            next++;
        if (next < text.Length && text[next] == '[')
            at = next;
        else
            SkipSpaces();
    }

    public FormatException CreateError(string what) => new($"{what} at: {text[at..Math.Min(at + 60, text.Length)]}");

    string While(Func<char, bool> fits, string what)
    {
        int start = at;
        while (at < text.Length && fits(text[at]))
            at++;
        return at > start ? text[start..at] : throw CreateError($"{what} expected");
    }
}
