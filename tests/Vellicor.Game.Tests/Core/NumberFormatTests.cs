namespace Vellicor.Game.Tests;

public sealed class NumberFormatTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(999, "999")]
    [InlineData(1_000, "1.0a")]
    [InlineData(12_345, "12.3a")]
    [InlineData(99_000, "99.0a")]
    [InlineData(99_001, "99a")]
    [InlineData(999_500, "1000a")]
    [InlineData(1_000_000, "1.0b")]
    [InlineData(2_500_000_000, "2.5c")]
    [InlineData(long.MaxValue, "9.2f")]
    [InlineData(long.MinValue, "9.2f")]
    [InlineData(-5_000, "5.0a")]
    public void Large_amounts_get_a_letter(long value, string text) => Assert.Equal(text, value.ToAbbFormat());

    [Fact]
    public void With_its_sign_a_negative_amount_stays_plain() => Assert.Equal("-5000", (-5_000L).ToAbbFormat(toAbs: false));

    [Theory]
    [InlineData(-1_000, "-1,000")]
    [InlineData(99_999, "99,999")]
    [InlineData(100_000, "100a")]
    [InlineData(1_234_567, "1.2b")]
    [InlineData(1_000_000_000_000_000, "1000000000000000")]
    public void Counters_of_assets_stay_whole_for_longer(long value, string text) => Assert.Equal(text, value.ToAssetAbbFormat());

    [Theory]
    [InlineData(2.9f, 0, "2")]
    [InlineData(-0.5f, 0, "-1")]
    [InlineData(12345678f, 0, "12345678")]
    [InlineData(99f, 1, "99.0")]
    [InlineData(99.5f, 1, "100")]
    [InlineData(0.125f, 2, "0.13")]
    [InlineData(99.95f, 2, "99.95")]
    [InlineData(0.15f, 1, "0.2")]    // 0.1500000059… and not 0.1
    [InlineData(1.005f, 2, "1.01")]  // 1.00499999… in the machine, 1.005 to the player
    [InlineData(-0.04f, 1, "0.0")]
    [InlineData(1.5f, 9, "1.500000")]
    [InlineData(1.5e20f, 1, "150000000000000000000")]
    public void Decimals_by_their_number(float value, int digit, string text) => Assert.Equal(text, value.ToDecimalPointFormat(digit));

    [Theory]
    [InlineData(0f, "0")]
    [InlineData(99.95f, "100.0")]
    [InlineData(0.05f, "0.05")]
    [InlineData(0.005f, "0.005")]
    [InlineData(0.0005f, "0.0005")]
    [InlineData(-3f, "-3.0000")]
    public void Decimals_by_the_size(float value, string text) => Assert.Equal(text, value.ToDecimalPointFormat());

    [Theory]
    [InlineData(0f, "0")]
    [InlineData(10f, "10")]
    [InlineData(100.5f, "100.5")]
    [InlineData(0.995f, "1")]
    [InlineData(1234.567f, "1,234.57")]
    public void Only_needed_decimals(float value, string text) => Assert.Equal(text, value.ToShortestFormat());

    [Theory]
    [InlineData(0f, 1, "0")]
    [InlineData(5f, 0, "5")]
    [InlineData(2.5f, 0, "3")]
    [InlineData(123.4f, 1, "123")]
    [InlineData(12.34f, 1, "12.3")]
    [InlineData(1.234f, 1, "1.23")]
    public void Three_digits_in_all(float value, int count, string text) => Assert.Equal(text, value.ToShortFormat(count));

    [Theory]
    [InlineData(0, "0.0b")]
    [InlineData(1_023, "1,023.0b")]
    [InlineData(1_024, "1.0kb")]
    [InlineData(1_048_575, "1,024.0kb")]
    [InlineData(1_048_576, "1.0mb")]
    [InlineData(1 << 30, "1.0gb")]
    public void Bytes(long value, string text) => Assert.Equal(text, value.ToByteFormat());

    [Theory]
    [InlineData(0f, 0)]
    [InlineData(-0.125f, 3)]
    [InlineData(3.14f, 22)]
    public void Decimals_are_counted_as_the_machine_holds_them(float value, int places) => Assert.Equal(places, value.GetDecimalPlaces());

    [Theory]
    [InlineData(25, "1일간")]
    [InlineData(23, "23시간")]
    [InlineData(0, "0초간")]
    public void Hours_left_are_told_in_the_largest_unit(long hours, string text) => Assert.Equal(text, hours.ToKoreanDuration());

    [Fact]
    public void Whole_numbers_are_grouped_and_others_stand_as_they_are()
    {
        Assert.Equal(["1,234,567", "-5,000", "2", "2.5", "1.234568E+07", "1,200", "0.99"], (string[])
            [1234567.ToNumberFormat(), (-5000L).ToNumberFormat(), 2f.ToNumberFormat(), 2.5f.ToNumberFormat(), 12345678f.ToNumberFormat(),
            1200m.ToNumberFormat(), 0.99m.ToNumberFormat()]);
        Assert.Equal(("-1,234", "1,235"), (Util.RoundToNumberFormat(-1234), Util.RoundToNumberFormat(1234.56m)));
    }

    /// <summary>Each language has its own separators, and its own place for the sign behind or before a percentage.</summary>
    [Theory]
    [InlineData(eSupportLanguage.Korean,            "1,234,567",  "12.3a",  "4.68%",   "이름: 값",  "3위",    "4~20위",  "Lv.3",    "01-05 09:07:00")]
    [InlineData(eSupportLanguage.English,           "1,234,567",  "12.3a",  "4.68%",   "이름: 값",  "3rd",    "4–20",    "Lv.3",    "01-05 09:07:00")]
    [InlineData(eSupportLanguage.German,            "1.234.567",  "12,3a",  "4,68_%",  "이름: 값",  "3.",     "4–20.",   "Lv.3",    "05.01. 09:07:00")]
    [InlineData(eSupportLanguage.French,            "1_234_567",  "12,3a",  "4,68_%",  "이름_: 값", "3e",     "4–20e",   "Niv. 3",  "05/01 09:07:00")]
    [InlineData(eSupportLanguage.Turkish,           "1.234.567",  "12,3a",  "%4,68",   "이름: 값",  "3.",     "4–20.",   "Sv. 3",   "05.01 09:07:00")]
    [InlineData(eSupportLanguage.ChineseSimplified, "1,234,567",  "12.3a",  "4.68%",   "이름：값",  "第3名",  "第4~20名", "3级",     "01-05 09:07:00")]
    public void Languages_write_numbers_and_dates_in_their_own_ways(eSupportLanguage language, params string[] texts)
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));
        Assert.Equal(texts.Select(text => text.Replace('_', '\u00A0')),
            [1_234_567.ToNumberFormat(), 12_345.ToAbbFormat(), Phrase.Percent(4.68f.ToShortFormat(2)),
                Phrase.NameAndValue("이름", "값"), Phrase.Rank(3), Phrase.Ranks(4, 20), Phrase.ShortLevel(3), Phrase.DateAndTime($"{Util.GetNowDateTime().Year}-01-05 09:07:00")]);
    }
}
