using System.Globalization;

namespace Vellicor.Game;

/// <summary>
/// Checks names and codes that the player has typed. After a failed check, a toast says what is wrong, and the input field gets the focus so that
/// the player can correct the text.
/// </summary>
public static class TextInputRules
{
    /// <summary>
    /// Whether the player has typed a single word without special letters. If not, a message says what is wrong. If there are spaces, they are also removed
    /// from the input field.
    /// </summary>
    /// <param name="messageForSpaces">The Korean text of the message for a text with spaces.</param>
    /// <param name="messageForSpecialLetters">The Korean text of the message for a text with special letters.</param>
    public static bool TryAccept(InputField input, out string word,
        string messageForSpaces = "공백은 포함될 수 없습니다.", string messageForSpecialLetters = "특수 문자는 입력할 수 없습니다.")
    {
        word = KeepFirstLine(input);
        bool hasSpaces = word.Contains(' ');
        if (hasSpaces)
            input.Text = word.Replace(" ", "");
        if (!Require(input, !hasSpaces, messageForSpaces))
            return false;
        bool hasSpecialLetters = Util.HasSpecialCharacters(word);
        return Require(input, !hasSpecialLetters, messageForSpecialLetters);
    }

    /// <summary>
    /// Whether a text is neither too short nor too long. Its printed width counts, not the number of its letters. If it isn't accepted, a message says why.
    /// </summary>
    /// <param name="printSize">The letter size at which the text is measured, see <see cref="Kit.MeasureText"/>.</param>
    /// <param name="messageForTooShort">The Korean text, which the method translates.</param>
    /// <param name="messageForTooLong">The Korean text of a message. Its placeholder {0} is replaced by the part of the player's text that isn't too
    /// long.</param>
    public static bool RequireWidth(InputField input, string text, float printSize, float minWidth, float maxWidth, string messageForTooShort, string messageForTooLong)
    {
        float width = Kit.MeasureText(text, printSize);
        if (!Require(input, width >= minWidth, messageForTooShort))
            return false;
        if (width <= maxWidth)
            return true;
        string allowedPart = GetFittingStart(text, printSize, maxWidth);
        ShowMessageAndFocus(input, messageForTooLong, allowedPart);
        return false;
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

    /// <summary>Returns <paramref name="isValid"/>. If the typed text isn't valid, also shows a message and focuses the input field.</summary>
    /// <param name="message">The Korean text of the message for a text that isn't valid.</param>
    /// <param name="values">The values for the placeholders {0}, {1} … in the message.</param>
    public static bool Require(InputField input, bool isValid, string message, params ReadOnlySpan<object?> values)
    {
        if (!isValid)
            ShowMessageAndFocus(input, message, values);
        return isValid;
    }

    static void ShowMessageAndFocus(InputField input, string message, params ReadOnlySpan<object?> values)
    {
        Toast.Show(message, values);
        input.Focus();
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
