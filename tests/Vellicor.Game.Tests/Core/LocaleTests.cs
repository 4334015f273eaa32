namespace Vellicor.Game.Tests;

public class LocaleTests
{
    [Theory]
    [InlineData(0, "de", "Ritter", "DE")]
    [InlineData(0, "zh-Hant", "骑士", "CN")]
    [InlineData(0, "uk", "Knight", "EN")]
    [InlineData(1, "de", "나이트", "KR")]
    [InlineData(19, "de", "Şövalye", "TR")]
    [InlineData(99, "de", "Ritter", "DE")]
    public void The_chosen_language_goes_before_that_of_the_machine(int choice, string machine, string text, string flag)
    {
        using var world = new World();
        world.SetService<IMachine>(new HeadlessDesktop { Language = machine });
        GameOption.SetOptionValue(eOptionType.GameLanguage, choice);
        Assert.Equal((text, flag), (Locale.Text("나이트"), Language.Current.ChatCode));
    }

    /// <summary>The fonts of a machine may lack whole scripts. These have only the letters of Europe.</summary>
    [Theory]
    [InlineData(eSupportLanguage.German, true)]
    [InlineData(eSupportLanguage.Japanese, false)]
    public void A_language_needs_fonts_with_its_letters(eSupportLanguage language, bool canBeWritten)
    {
        const int firstForeignLetter = 0x0250;
        Assert.Equal(canBeWritten, Language.All.Single(entry => entry.ID == language).CanBeWritten(letter => letter.Value < firstForeignLetter));
    }

    [Fact]
    public void Every_language_has_a_row() =>
        Assert.Equal(Enumerable.Range(0, (int)eSupportLanguage.Max), Language.All.Select(language => (int)language.ID).Order());

    [Fact]
    public void A_note_tells_two_uses_of_a_word_apart()
    {
        using var world = new World();
        Assert.Equal(("종료", "종료"), (Locale.Text("종료"), Locale.Text("종료@시즌")));
        GameOption.SetOptionValue(eOptionType.GameLanguage, 2);
        Assert.Equal(("Quit", "Ended"), (Locale.Text("종료"), Locale.Text("종료@시즌")));
    }

    [Theory]
    [InlineData("기사의 검", "기사의 검을 구입할까요?")]
    [InlineData("기사의 투구", "기사의 투구를 구입할까요?")]
    [InlineData("[b][FFDB00]투구[-][/b]", "[b][FFDB00]투구[-][/b]를 구입할까요?")]
    [InlineData("검(장인)", "검(장인)을 구입할까요?")]
    [InlineData("티켓 2", "티켓 2를 구입할까요?")]
    public void A_Korean_object_ends_as_its_last_letter_asks(string item, string question)
    {
        using var world = new World();
        Assert.Equal(question, Locale.Text("{0}을 구입할까요?", item));
    }

    [Theory]
    [InlineData("티타늄 주괴", "대장간에서 [FFDB00]티타늄 주괴[-]를 강화하는 데 사용됩니다.")]
    [InlineData("천사의 옷감", "대장간에서 [FFDB00]천사의 옷감[-]을 강화하는 데 사용됩니다.")]
    public void It_does_so_behind_the_end_of_a_colour_too(string item, string use)
    {
        using var world = new World();
        Assert.Equal(use, Locale.Text("대장간에서 {0}{1}[-]을 강화하는 데 사용됩니다.", "[FFDB00]", item));
    }

    [Fact]
    public void Line_breaks_are_part_of_a_text()
    {
        using var world = new World();
        string source = LocaleData.SourceTexts.First(text => text.Contains('\n'));
        Assert.Equal(source, Locale.Text(source.Replace("\n", "\r\n")));
    }

    [Theory]
    [InlineData(eSupportLanguage.Japanese, "騎士")]
    [InlineData(eSupportLanguage.ChineseSimplified, "Knight")]
    [InlineData(eSupportLanguage.Turkish, "Knight")]
    public void What_a_language_lacks_is_told_in_English(eSupportLanguage language, string text) =>
        Assert.Equal(text, LocaleData.GetInLanguage(language, ["Knight", "나이트", "騎士", ""]));

    [Fact]
    public void An_unknown_text_shows_as_nothing()
    {
        using var world = new World();
        Assert.Equal("", Locale.Text("없는 글"));
    }
}
