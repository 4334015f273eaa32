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

    /// <param name="width">As printed, see <see cref="Kit.MeasureText"/>.</param>
    public static bool TryAcceptWidth(InputField input, float width, float shortest, float longest, string tooShort, string tooLong) =>
        Check(input, width >= shortest, tooShort) && Check(input, width <= longest, tooLong);

    /// <summary>A text from the clipboard may have several.</summary>
    public static string FirstLine(InputField input)
    {
        string line = input.Text.Split('\r', '\n')[0];
        if (line != input.Text)
            input.Text = line;
        return line;
    }

    public static bool Check(InputField input, bool isRight, string wrong)
    {
        if (isRight)
            return true;
        Toast.Show(wrong);
        input.Focus();
        return false;
    }
}
