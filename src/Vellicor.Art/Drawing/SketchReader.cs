using System.Globalization;

namespace Vellicor.Art;

/// <summary>Reads the text of a sketch from left to right. <see cref="Sketch"/> describes its notation.</summary>
sealed class SketchReader(string text)
{
    int position;

    /// <summary>The character that is read next, or '\0' at the end of the text.</summary>
    public char Current => position < text.Length ? text[position] : '\0';

    /// <summary>Reads the given character if it comes next. Otherwise returns false and leaves the position unchanged.</summary>
    public bool TryRead(char character)
    {
        if (Current != character)
            return false;
        position++;
        return true;
    }

    /// <summary>Reads the given character, or throws if another character comes next.</summary>
    public void Expect(char character)
    {
        if (!TryRead(character))
            throw CreateError($"'{character}' expected");
    }

    /// <summary>Reads the given word if it comes next and is followed by a space. Otherwise returns false and leaves the position unchanged.</summary>
    public bool TryReadWord(string word)
    {
        if (!TryReadPrefix(word + " "))
            return false;
        SkipSpaces();
        return true;
    }

    /// <summary>Reads the given text if it comes next, whatever follows. Otherwise returns false and leaves the position unchanged.</summary>
    public bool TryReadPrefix(string prefix)
    {
        if (string.CompareOrdinal(text, position, prefix, 0, prefix.Length) != 0)
            return false;
        position += prefix.Length;
        return true;
    }

    public string ReadName() => ReadWhile(char.IsAsciiLetterOrDigit, "name");

    /// <summary>Reads the name of a sketch, such as "head/orc", which may contain slashes and dashes.</summary>
    public string ReadPath() => ReadWhile(character => char.IsAsciiLetterOrDigit(character) || character is '/' or '-', "name");

    /// <summary>Reads a number without a sign.</summary>
    public float ReadNumber()
    {
        string digits = ReadWhile(character => char.IsAsciiDigit(character) || character == '.', "number");
        return float.Parse(digits, CultureInfo.InvariantCulture);
    }

    public void SkipSpaces()
    {
        while (Current == ' ')
            position++;
    }

    /// <summary>Skips all that stands between two parts of a sketch: spaces, line ends and "|".</summary>
    public void SkipToNextPart()
    {
        while (Current is ' ' or '\n' or '|')
            position++;
    }

    /// <summary>Skips spaces, and also line ends if a detail in brackets follows them.</summary>
    public void SkipBlanksBeforeDetail()
    {
        int afterBlanks = position;
        while (afterBlanks < text.Length && IsSpaceOrLineEnd(text[afterBlanks]))
            afterBlanks++;
        bool isDetail = afterBlanks < text.Length && text[afterBlanks] == '[';
        if (isDetail)
            position = afterBlanks;
        else
            SkipSpaces();
    }

    static bool IsSpaceOrLineEnd(char character) => character is ' ' or '\n';

    /// <summary>An exception that quotes the text from the current position.</summary>
    public FormatException CreateError(string message)
    {
        const int quoteLength = 60;
        return new($"{message} at: {text[position..Math.Min(position + quoteLength, text.Length)]}");
    }

    string ReadWhile(Func<char, bool> isAllowed, string whatIsRead)
    {
        int start = position;
        while (position < text.Length && isAllowed(text[position]))
            position++;
        if (position == start)
            throw CreateError($"{whatIsRead} expected");
        return text[start..position];
    }
}
