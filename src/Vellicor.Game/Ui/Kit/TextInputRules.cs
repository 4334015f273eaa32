using System.Globalization;

namespace Vellicor.Game;

/// <summary>Names and codes that a player types. Each test says in a toast what is wrong, and leaves the text to be mended.</summary>
public static class TextInputRules
{
    /// <summary>Takes blanks out of a word that has some, and lets the player look at it again. No special letters.</summary>
    public static bool TryAccept(InputField input, out string word, string hasBlanks = "공백은 포함될 수 없습니다.", string hasSpecialLetters = "특수 문자는 입력할 수 없습니다.")
    {
        word = FirstLine(input);
        if (word.Contains(' '))
            input.Text = word.Replace(" ", "");
        return Check(input, !word.Contains(' '), hasBlanks) && Check(input, !Util.CheckingSpecialText(word), hasSpecialLetters);
    }

    /// <summary>Whether the text is neither too short nor too long in print. Wide letters reach the limit earlier than narrow ones.</summary>
    /// <param name="printSize">The font size at which the text is measured, see <see cref="Kit.MeasureText"/>.</param>
    /// <param name="tooLong">The refusal, whose {0} stands for as much of the text as is allowed.</param>
    public static bool TryAcceptWidth(InputField input, string text, float printSize, float minWidth, float maxWidth, string tooShort, string tooLong)
    {
        float width = Kit.MeasureText(text, printSize);
        if (!Check(input, width >= minWidth, tooShort))
            return false;
        return width <= maxWidth || Refuse(input, tooLong, GetFittingStart(text, printSize, maxWidth));
    }

    /// <summary>A text from the clipboard may have several.</summary>
    public static string FirstLine(InputField input)
    {
        string line = input.Text.Split('\r', '\n')[0];
        if (line != input.Text)
            input.Text = line;
        return line;
    }

    public static bool Check(InputField input, bool isRight, string wrong, params ReadOnlySpan<object?> values) => isRight || Refuse(input, wrong, values);

    /// <summary>Tells the player what is wrong, and lets the text be changed.</summary>
    /// <returns>Always false: the text isn't accepted.</returns>
    static bool Refuse(InputField input, string wrong, params ReadOnlySpan<object?> values)
    {
        Toast.Show(wrong, values);
        input.Focus();
        return false;
    }

    /// <summary>As many letters from the start of a text as are no wider than the limit.</summary>
    static string GetFittingStart(string text, float printSize, float maxWidth)
    {
        var letters = new StringInfo(text);
        int count = letters.LengthInTextElements;
        while (count > 0 && Kit.MeasureText(letters.SubstringByTextElements(0, count), printSize) > maxWidth)
            count--;
        return letters.SubstringByTextElements(0, count);
    }
}
