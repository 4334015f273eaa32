namespace Vellicor.Game;

/// <summary>What may be typed about a guild. Each test says in a toast what is wrong.</summary>
static class GuildTextRules
{
    public const int MaxLetters = 200;

    /// <summary>The font size at which names and descriptions are measured.</summary>
    const float PrintSize = 18f;

    const float ShortestText = 20f, LongestName = 114f, LongestWelcome = 300f;

    /// <summary>For a new guild.</summary>
    public static bool TryAcceptName(InputField input) =>
        TextInputRules.TryAccept(input, out string name, "길드명에 공백은 포함될 수 없습니다.", "길드명에 특수 문자는 입력할 수 없습니다.")
            && AcceptWidth(input, name, LongestName, "길드명이 너무 짧습니다.", "길드명이 너무 깁니다. 여기까지만 가능합니다: {0}");

    /// <summary>A part of a name, or all of it. The server's own guilds have longer ones than a new guild may get.</summary>
    public static bool TryAcceptSearch(InputField input) =>
        TextInputRules.TryAccept(input, out string part) && TextInputRules.Check(input, Kit.MeasureText(part, PrintSize) >= ShortestText, "길드명이 너무 짧습니다.");

    public static bool TryAcceptWelcome(InputField input) =>
        AcceptWidth(input, TextInputRules.FirstLine(input), LongestWelcome, "길드 소개가 너무 짧습니다.", "길드 소개가 너무 깁니다. 여기까지만 가능합니다: {0}");

    static bool AcceptWidth(InputField input, string text, float longest, string tooShort, string tooLong) =>
        TextInputRules.TryAcceptWidth(input, text, PrintSize, ShortestText, longest, tooShort, tooLong);
}
