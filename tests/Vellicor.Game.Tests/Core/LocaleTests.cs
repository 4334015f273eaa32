namespace Vellicor.Game.Tests;

/// <summary>Tests in which language the game speaks, and how it fills values into its texts. The texts in the code are Korean.</summary>
public sealed class LocaleTests : IDisposable
{
    const string Knight = "나이트";

    /// <summary>Values of the option for the language.</summary>
    const int LanguageOfComputer = 0, Korean = 1, English = 2, Turkish = 19, Unknown = 99;

    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>The code is that of the language's channel in the chat.</summary>
    [Theory]
    //          computer   "knight"  chat
    [InlineData("de",      "Ritter", "DE")]
    [InlineData("zh-Hant", "骑士",   "CN")]
    [InlineData("uk",      "Knight", "EN")]    // The game has no Ukrainian texts.
    public void At_first_the_game_speaks_the_language_of_the_computer_or_else_English(string languageOfComputer, string knight, string chatCode)
    {
        UseComputer(languageOfComputer);

        Assert.Equal(knight, Locale.Text(Knight));
        Assert.Equal(chatCode, Language.Current.ChatCode);
    }

    [Theory]
    //          option   "knight"   chat
    [InlineData(Korean,  "나이트",  "KR")]
    [InlineData(Turkish, "Şövalye", "TR")]
    [InlineData(Unknown, "Ritter",  "DE")]    // An older version of the game may have fewer languages.
    public void The_language_that_the_player_has_chosen_replaces_that_of_his_German_computer(int chosenLanguage, string knight, string chatCode)
    {
        UseComputer("de");

        GameOption.SetOptionValue(eOptionType.GameLanguage, chosenLanguage);

        Assert.Equal(knight, Locale.Text(Knight));
        Assert.Equal(chatCode, Language.Current.ChatCode);
    }

    /// <summary>A computer may lack whole scripts. The game doesn't offer languages then that it couldn't write.</summary>
    [Theory]
    [InlineData(eSupportLanguage.German,   true)]
    [InlineData(eSupportLanguage.Japanese, false)]
    public void With_European_fonts_alone_only_European_languages_can_be_written(eSupportLanguage language, bool canBeWritten)
    {
        const int firstLetterBeyondEurope = 0x0250;

        Assert.Equal(canBeWritten, Find(language).CanBeWritten(letter => letter.Value < firstLetterBeyondEurope));
    }

    [Fact]
    public void The_player_can_choose_each_language_of_the_game()
    {
        IEnumerable<eSupportLanguage> languages = Enum.GetValues<eSupportLanguage>().Where(language => language != eSupportLanguage.Max);

        Assert.Equal(languages.Order(), Language.All.Select(language => language.ID).Order());
    }

    /// <summary>Korean has one word where English needs two. The note behind the "@" says which is meant.</summary>
    [Fact]
    public void A_Korean_word_with_two_meanings_has_a_translation_for_each()
    {
        const string quitGame = "종료", seasonHasEnded = "종료@시즌";

        GameOption.SetOptionValue(eOptionType.GameLanguage, English);
        string[] inEnglish = [Locale.Text(quitGame), Locale.Text(seasonHasEnded)];
        GameOption.SetOptionValue(eOptionType.GameLanguage, Korean);

        Assert.Distinct(inEnglish);
        Assert.Equal("종료", Locale.Text(quitGame));
        Assert.Equal("종료", Locale.Text(seasonHasEnded));
    }

    /// <summary>The object of a Korean sentence ends with 을 behind a consonant and with 를 behind a vowel. Markup and brackets don't count.</summary>
    [Theory]
    //          item                          question: "Buy …?"
    [InlineData("기사의 검",                  "기사의 검을 구입할까요?")]
    [InlineData("기사의 투구",                "기사의 투구를 구입할까요?")]
    [InlineData("[b][FFDB00]투구[-][/b]",     "[b][FFDB00]투구[-][/b]를 구입할까요?")]
    [InlineData("검(장인)",                   "검(장인)을 구입할까요?")]
    [InlineData("티켓 2",                     "티켓 2를 구입할까요?")]
    public void In_a_Korean_question_the_ending_fits_the_item_that_is_filled_in(string item, string question)
    {
        Assert.Equal(question, Locale.Text("{0}을 구입할까요?", item));
    }

    [Theory]
    //          item            "The smithy uses … to enhance gear."
    [InlineData("티타늄 주괴",  "대장간에서 [FFDB00]티타늄 주괴[-]를 강화하는 데 사용됩니다.")]
    [InlineData("천사의 옷감",  "대장간에서 [FFDB00]천사의 옷감[-]을 강화하는 데 사용됩니다.")]
    public void In_a_Korean_sentence_the_ending_also_fits_an_item_in_another_colour(string item, string sentence)
    {
        const string colour = "[FFDB00]";

        Assert.Equal(sentence, Locale.Text("대장간에서 {0}{1}[-]을 강화하는 데 사용됩니다.", colour, item));
    }

    /// <summary>In the code, a line break may consist of two characters.</summary>
    [Fact]
    public void A_text_is_translated_whatever_characters_its_line_breaks_consist_of()
    {
        string text = LocaleData.SourceTexts.First(text => text.Contains('\n'));

        Assert.Equal(text, Locale.Text(text.Replace("\n", "\r\n")));
    }

    [Theory]
    [InlineData(eSupportLanguage.Japanese,          "騎士")]
    [InlineData(eSupportLanguage.ChineseSimplified, "Knight")]    // is empty in this row
    [InlineData(eSupportLanguage.Turkish,           "Knight")]    // lies behind the end of this row
    public void A_text_that_isnt_translated_into_a_language_is_shown_in_English(eSupportLanguage language, string shownText)
    {
        string[] row = ["Knight", "나이트", "騎士", ""];    // English, Korean, Japanese, Chinese

        Assert.Equal(shownText, LocaleData.GetInLanguage(language, row));
    }

    [Fact]
    public void A_text_that_isnt_in_the_language_table_is_empty() => Assert.Empty(Locale.Text("없는 글"));

    void UseComputer(string language)
    {
        world.SetService<IMachine>(new HeadlessDesktop { Language = language });
        GameOption.SetOptionValue(eOptionType.GameLanguage, LanguageOfComputer);
    }

    static Language Find(eSupportLanguage id) => Language.All.Single(language => language.ID == id);
}
