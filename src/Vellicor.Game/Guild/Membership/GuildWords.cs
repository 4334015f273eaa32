/*
 * Tests a guild's name and introduction by their printed width, so that wide letters use up the
 * room sooner than narrow ones. A name must pass TypedWord.Accept before its width is tested.
 */
namespace Vellicor.Game;

/// <summary>What may be typed about a guild. Each test says in a toast what is wrong.</summary>
static class GuildWords
{
    public const int MostLetters = 200;

    /// <summary>
    /// Compared with the result of Kit.PrintedWidth, not with a number of letters.
    /// </summary>
    const float ShortestText = 20f, LongestName = 114f, LongestWelcome = 300f;

    public static bool AcceptName(Input input, string hasBlanks, string hasSpecialLetters) =>
        TypedWord.Accept(input, out string name, hasBlanks, hasSpecialLetters) && AcceptWidth(input, name, LongestName, "길드명이 너무 짧습니다.", "길드명이 너무 깁니다.");

    public static bool AcceptWelcome(Input input) =>
        AcceptWidth(input, TypedWord.FirstLine(input), LongestWelcome, "길드 소개가 너무 짧습니다.", "길드 소개가 너무 깁니다.");

    static bool AcceptWidth(Input input, string text, float longest, string tooShort, string tooLong) =>
        TypedWord.AcceptWidth(input, Kit.PrintedWidth(text), ShortestText, longest, tooShort, tooLong);
}
