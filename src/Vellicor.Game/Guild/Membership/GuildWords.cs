namespace Vellicor.Game;

/// <summary>What may be typed about a guild. Each test says in a toast what is wrong.</summary>
static class GuildWords
{
    public const int MostLetters = 200;

    const float ShortestText = 20f, LongestName = 114f, LongestWelcome = 300f;

    /// <summary>Takes blanks out of a name that has some, and lets the player look at it again.</summary>
    public static bool AcceptName(Input input, string hasBlanks, string hasSpecialLetters)
    {
        string name = FirstLine(input);
        if (name.Contains(' '))
            input.Text = name.Replace(" ", "");
        return Test(!name.Contains(' '), hasBlanks) && Test(!Util.CheckingSpecialText(name), hasSpecialLetters)
            && AcceptWidth(name, LongestName, "길드명이 너무 짧습니다.", "길드명이 너무 깁니다.");
    }

    public static bool AcceptWelcome(Input input) =>
        AcceptWidth(FirstLine(input), LongestWelcome, "길드 소개가 너무 짧습니다.", "길드 소개가 너무 깁니다.");

    static bool AcceptWidth(string text, float longest, string tooShort, string tooLong)
    {
        float width = Kit.PrintedWidth(text);
        return Test(width >= ShortestText, tooShort) && Test(width <= longest, tooLong);
    }

    /// <summary>A text from the clipboard may have several.</summary>
    static string FirstLine(Input input)
    {
        string line = input.Text.Split('\r', '\n')[0];
        if (line != input.Text)
            input.Text = line;
        return line;
    }

    static bool Test(bool isRight, string wrong)
    {
        if (!isRight)
            Toast.Tell(wrong);
        return isRight;
    }
}
