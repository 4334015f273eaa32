namespace Vellicor.Game;

/// <summary>The rules for names and introductions of guilds. If a text breaks one, a toast says what is wrong.</summary>
static class GuildTextRules
{
    /// <summary>
    /// The number of letters that can be typed into a text field. Names and introductions must be much shorter: they are limited by their width.
    /// </summary>
    public const int MaxLetters = 200;

    /// <summary>The font size at which the width of texts is measured.</summary>
    const float FontSize = 18f;

    /// <summary>Limits for the width of names and introductions at <see cref="FontSize"/>, in units of the canvas.</summary>
    const float MinWidth = 20f, MaxNameWidth = 114f, MaxWelcomeWidth = 300f;

    /// <summary>Says how long a guild's name may be, and what it can't contain.</summary>
    public static string DescribeNameRules() => Locale.Text("{0}자 정도, 공백과 특수 문자 불가", GetLetterCounts(MaxNameWidth));

    /// <summary>Says how long a guild's introduction may be.</summary>
    public static string DescribeWelcomeRules() => Locale.Text("{0}자 정도", GetLetterCounts(MaxWelcomeWidth));

    /// <summary>
    /// About how many letters of the player's language are neither too short nor too long, such as "3~12". A usual word tells how wide a letter is.
    /// </summary>
    static string GetLetterCounts(float maxWidth)
    {
        string usualWord = Locale.Text("길드명");
        float letterWidth = Kit.MeasureText(usualWord, FontSize) / usualWord.Length;
        return Phrase.Range((int)MathF.Ceiling(MinWidth / letterWidth), (int)(maxWidth / letterWidth));
    }

    /// <summary>Whether the text can be the name of a new guild.</summary>
    public static bool RequireValidName(InputField input)
    {
        if (!TextInputRules.TryAccept(input, out string name, "길드명에 공백은 포함될 수 없습니다.", "길드명에 특수 문자는 입력할 수 없습니다."))
            return false;
        return RequireWidth(input, name, MaxNameWidth, "길드명이 너무 짧습니다.", "길드명이 너무 깁니다. 여기까지만 입력할 수 있습니다: {0}");
    }

    /// <summary>
    /// Whether guilds can be searched by the text. Its width isn't limited, because some of the server's guilds have longer names than a new guild may get.
    /// </summary>
    public static bool RequireValidSearch(InputField input)
    {
        if (!TextInputRules.TryAccept(input, out string search))
            return false;
        bool isLongEnough = Kit.MeasureText(search, FontSize) >= MinWidth;
        return TextInputRules.Require(input, isLongEnough, "길드명이 너무 짧습니다.");
    }

    public static bool RequireValidWelcome(InputField input)
    {
        string welcome = TextInputRules.KeepFirstLine(input);
        return RequireWidth(input, welcome, MaxWelcomeWidth, "길드 소개가 너무 짧습니다.", "길드 소개가 너무 깁니다. 여기까지만 입력할 수 있습니다: {0}");
    }

    static bool RequireWidth(InputField input, string text, float maxWidth, string tooShort, string tooLong) =>
        TextInputRules.RequireWidth(input, text, FontSize, MinWidth, maxWidth, tooShort, tooLong);
}
