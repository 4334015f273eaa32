using System.Globalization;

namespace Vellicor.Game;

/// <summary>
/// Checks names and codes that the player has typed. After a failed check, a toast says what is wrong, and the input field gets the focus so that
/// the player can correct the text.
/// </summary>
public static class TextInputRules
{
    /// <summary>Accepts a single word without special letters. Spaces are removed from the input field, so that the player can check the word.</summary>
    /// <param name="hasBlanks">The message for a text with spaces; source text.</param>
    /// <param name="hasSpecialLetters">The message for a text with special letters; source text.</param>
    public static bool TryAccept(InputField input, out string word, string hasBlanks = "공백은 포함될 수 없습니다.", string hasSpecialLetters = "특수 문자는 입력할 수 없습니다.")
    {
        word = KeepFirstLine(input);
        bool hasSpaces = word.Contains(' ');
        if (hasSpaces)
            input.Text = word.Replace(" ", "");
        if (!Check(input, !hasSpaces, hasBlanks))
            return false;
        return Check(input, !Util.CheckingSpecialText(word), hasSpecialLetters);
    }

    /// <summary>Accepts a text whose width is between two limits. So a text may have more narrow letters than wide ones.</summary>
    /// <param name="printSize">The letter size at which the text is measured, see <see cref="Kit.MeasureText"/>.</param>
    /// <param name="tooShort">Source text.</param>
    /// <param name="tooLong">Source text, whose {0} stands for as much of the player's text as is allowed.</param>
    public static bool TryAcceptWidth(InputField input, string text, float printSize, float minWidth, float maxWidth, string tooShort, string tooLong)
    {
        float width = Kit.MeasureText(text, printSize);
        if (!Check(input, width >= minWidth, tooShort))
            return false;
        if (width <= maxWidth)
            return true;
        return Refuse(input, tooLong, GetFittingStart(text, printSize, maxWidth));
    }

    /// <summary>Removes all lines but the first from the input field, since a text from the clipboard may have several.</summary>
    /// <returns>The first line.</returns>
    public static string KeepFirstLine(InputField input)
    {
        string line = input.Text.Split('\r', '\n')[0];
        if (line != input.Text)
            input.Text = line;
        return line;
    }

    /// <summary>Returns whether a typed text is right. If it isn't, shows a message and focuses the input field.</summary>
    /// <param name="wrong">The message for a text that isn't right; source text.</param>
    /// <param name="values">What stands in place of {0}, {1} … in the message.</param>
    public static bool Check(InputField input, bool isRight, string wrong, params ReadOnlySpan<object?> values) => isRight || Refuse(input, wrong, values);

    /// <summary>Shows a message and focuses the input field.</summary>
    /// <returns>Always false, so that a check can return this result.</returns>
    static bool Refuse(InputField input, string wrong, params ReadOnlySpan<object?> values)
    {
        Toast.Show(wrong, values);
        input.Focus();
        return false;
    }

    /// <summary>The longest start of a text that isn't wider than the limit.</summary>
    static string GetFittingStart(string text, float printSize, float maxWidth)
    {
        var letters = new StringInfo(text);
        int count = letters.LengthInTextElements;
        while (count > 0 && Kit.MeasureText(letters.SubstringByTextElements(0, count), printSize) > maxWidth)
            count--;
        return letters.SubstringByTextElements(0, count);
    }
}
