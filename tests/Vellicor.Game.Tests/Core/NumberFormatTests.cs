/*
 * Pins down the texts that the formatting methods give for numbers, sizes, durations and dates,
 * mostly in tables of input and expected text. Each family of methods has its own limits and
 * rounding, and the rows sit at the edges where the result changes, such as 99,000 and 99,001. The
 * result also depends on the language of the game: the last test chooses one through GameOption
 * before it formats anything, while the others choose none and expect a decimal point and commas
 * between thousands.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests how the player reads numbers.</summary>
public sealed class NumberFormatTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each row, so each case starts with a fresh
    /// world.
    /// </summary>
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>The letters stand for thousands, millions and so on.</summary>
    [Theory]
    [InlineData(999,           "999")]
    [InlineData(1_000,         "1.0a")]
    [InlineData(12_345,        "12.3a")]
    [InlineData(99_000,        "99.0a")]
    [InlineData(99_001,        "99a")]      // Above 99, there is no room for a decimal.
    [InlineData(999_500,       "1000a")]
    [InlineData(1_000_000,     "1.0b")]
    [InlineData(2_500_000_000, "2.5c")]
    [InlineData(long.MaxValue, "9.2f")]
    public void Large_amounts_are_abbreviated_with_a_letter(long amount, string text) => Assert.Equal(text, amount.ToAbbFormat());

    /// <summary>
    /// long.MinValue has no positive counterpart in a long, so simply negating it would overflow.
    /// The expected text is still that of 9.2 times 10^18, the same as for long.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(-5_000,        "5.0a")]
    [InlineData(long.MinValue, "9.2f")]
    public void An_abbreviated_amount_has_no_sign(long amount, string text) => Assert.Equal(text, amount.ToAbbFormat());

    /// <summary>
    /// By default the same amount gives "5.0a". With toAbs: false the result is plain digits, with
    /// neither a letter nor a separator.
    /// </summary>
    [Fact]
    public void A_negative_amount_that_keeps_its_sign_isnt_abbreviated() => Assert.Equal("-5000", (-5_000L).ToAbbFormat(toAbs: false));

    /// <summary>
    /// Unlike ToAbbFormat, this keeps the sign and writes 99,999 in full. From 100,000 on the
    /// letters begin, without a decimal above 99: 100a. At 10^15 the expected text is plain digits
    /// again, without letter or separators.
    /// </summary>
    [Theory]
    [InlineData(-1_000,                    "-1,000")]
    [InlineData(99_999,                    "99,999")]
    [InlineData(100_000,                   "100a")]
    [InlineData(1_234_567,                 "1.2b")]
    [InlineData(1_000_000_000_000_000,     "1000000000000000")]
    public void The_counters_of_the_asset_bar_abbreviate_from_a_hundred_thousand_on(long amount, string text) => Assert.Equal(text, amount.ToAssetAbbFormat());

    /// <summary>
    /// Halves are rounded away from zero: 0.125 is stored exactly and gives 0.13, where rounding to
    /// even would give 0.12. More than six decimals are cut to six, as the row with 9 shows. 1.5e20
    /// is beyond the range of a long, so a detour through long would break that row; it has no
    /// decimal because it is above 99.
    /// </summary>
    [Theory]
    //          value      decimals  text
    [InlineData(0.125f,    2,        "0.13")]
    [InlineData(99.95f,    2,        "99.95")]
    [InlineData(0.15f,     1,        "0.2")]     // A float stores it as 0.1500000059…
    [InlineData(1.005f,    2,        "1.01")]    // A float stores it as 1.00499999…, but the player expects 1.005 to be rounded up.
    [InlineData(-0.04f,    1,        "0.0")]     // not -0.0
    [InlineData(1.5f,      9,        "1.500000")]
    [InlineData(1.5e20f,   1,        "150000000000000000000")]
    public void A_number_can_be_written_with_a_fixed_number_of_decimals(float value, int decimals, string text) =>
        Assert.Equal(text, value.ToDecimalPointFormat(decimals));

    /// <summary>
    /// Down means towards negative infinity, so -0.5 gives -1, where a cast to int would give 0.
    /// 12345678 is below 2^24, so a float holds it exactly and all eight digits must appear.
    /// </summary>
    [Theory]
    [InlineData(2.9f,      "2")]
    [InlineData(-0.5f,     "-1")]
    [InlineData(12345678f, "12345678")]
    public void Without_decimals_a_number_is_rounded_down(float value, string text) => Assert.Equal(text, value.ToDecimalPointFormat(decimals: 0));

    /// <summary>
    /// The limit belongs to one decimal: 99.95 with two decimals keeps both in the table above. The
    /// whole number is rounded, not cut, so 99.5 becomes 100.
    /// </summary>
    [Theory]
    [InlineData(99f,   "99.0")]
    [InlineData(99.5f, "100")]
    public void With_a_single_decimal_a_number_above_99_has_none(float value, string text) => Assert.Equal(text, value.ToDecimalPointFormat(decimals: 1));

    /// <summary>
    /// Without an argument, the size of the value decides: 0.05 gets two decimals, 0.005 three and
    /// 0.0005 four. 99.95 gets one and is rounded up to 100.0, so the rule for numbers above 99
    /// doesn't apply here. A negative value gets four decimals whatever its size, as -3 shows, and
    /// zero gets none.
    /// </summary>
    [Theory]
    [InlineData(0f,      "0")]
    [InlineData(99.95f,  "100.0")]
    [InlineData(0.05f,   "0.05")]
    [InlineData(0.005f,  "0.005")]
    [InlineData(0.0005f, "0.0005")]
    [InlineData(-3f,     "-3.0000")]
    public void A_small_number_has_as_many_decimals_as_it_takes_to_see_more_than_zeros(float value, string text) =>
        Assert.Equal(text, value.ToDecimalPointFormat());

    /// <summary>
    /// Zeros are dropped only behind the decimal point: 0.995 is rounded to 1.00 and shortened to
    /// 1, but 10 stays 10.
    /// </summary>
    [Theory]
    [InlineData(0f,        "0")]
    [InlineData(10f,       "10")]
    [InlineData(100.5f,    "100.5")]
    [InlineData(0.995f,    "1")]
    [InlineData(1234.567f, "1,234.57")]
    public void In_a_sentence_a_number_has_up_to_two_decimals_and_none_that_is_zero(float value, string text) => Assert.Equal(text, value.ToShortestFormat());

    /// <summary>
    /// The argument isn't the number of decimals here: with decimals: 1, a value below 10 still
    /// gets two, 12.34 gets one and 123.4 none.
    /// </summary>
    [Theory]
    [InlineData(0f,     "0")]
    [InlineData(1.234f, "1.23")]
    [InlineData(12.34f, "12.3")]
    [InlineData(123.4f, "123")]
    public void A_short_number_has_three_digits(float value, string text) => Assert.Equal(text, value.ToShortFormat(decimals: 1));

    /// <summary>
    /// 2.5 goes up to 3; the default rounding of Math.Round, to the even neighbour, would give 2.
    /// </summary>
    [Theory]
    [InlineData(5f,   "5")]
    [InlineData(2.5f, "3")]
    public void A_short_number_can_be_rounded_to_a_whole_one(float value, string text) => Assert.Equal(text, value.ToShortFormat(decimals: 0));

    /// <summary>
    /// The unit is chosen before rounding: 1,048,575 bytes are still below a megabyte, and 1023.999
    /// kilobytes are then rounded to 1,024.0kb. The last product is 2^30 and fits an int; twice as
    /// much would need long constants.
    /// </summary>
    [Theory]
    [InlineData(0,                  "0.0b")]
    [InlineData(1023,               "1,023.0b")]
    [InlineData(1024,               "1.0kb")]
    [InlineData(1024 * 1024 - 1,    "1,024.0kb")]
    [InlineData(1024 * 1024,        "1.0mb")]
    [InlineData(1024 * 1024 * 1024, "1.0gb")]
    public void The_size_of_a_file_has_the_largest_unit_that_fits(long bytes, string text) => Assert.Equal(text, bytes.ToByteFormat());

    /// <summary>A float can store 0.125 exactly, but not 3.14, which it only approximates.</summary>
    [Theory]
    [InlineData(0f,      0)]
    [InlineData(-0.125f, 3)]
    [InlineData(3.14f,   22)]
    public void The_decimals_of_a_float_are_those_that_it_really_stores(float value, int decimals) => Assert.Equal(decimals, value.GetDecimalPlaces());

    /// <summary>
    /// The rest is dropped, not rounded or added: 25 hours are one day. Zero falls through to the
    /// smallest unit, seconds.
    /// </summary>
    [Theory]
    [InlineData(25, "1일간")]     // a day
    [InlineData(23, "23시간")]    // 23 hours
    [InlineData(0,  "0초간")]     // 0 seconds
    public void A_Korean_duration_is_written_in_its_largest_unit(long hours, string text) => Assert.Equal(text, hours.ToKoreanDuration());

    [Fact]
    public void Whole_numbers_have_separators_between_their_thousands()
    {
        Assert.Equal("1,234,567", 1234567.ToNumberFormat());
        Assert.Equal("-5,000", (-5000L).ToNumberFormat());
        // The type alone doesn't bring decimals: a whole float or decimal is written like an
        // integer.
        Assert.Equal("2", 2f.ToNumberFormat());
        Assert.Equal("1,200", 1200m.ToNumberFormat());
    }

    [Fact]
    public void Numbers_with_decimals_keep_all_of_them()
    {
        Assert.Equal("2.5", 2.5f.ToNumberFormat());
        Assert.Equal("0.99", 0.99m.ToNumberFormat());
    }

    [Fact]
    public void Prices_can_be_rounded_to_whole_numbers() => Assert.Equal("1,235", Util.RoundToNumberFormat(1234.56m));

    /// <summary>In this table, "_" stands for a space at which a line can't break.</summary>
    [Theory]
    //          language                            amount       short    percentage  name and value  rank       ranks         level     January 5
    [InlineData(eSupportLanguage.Korean,            "1,234,567", "12.3a", "4.68%",    "Name: 5",      "3위",     "4~20위",     "Lv.3",   "01-05 09:07:00")]
    [InlineData(eSupportLanguage.English,           "1,234,567", "12.3a", "4.68%",    "Name: 5",      "3rd",     "4–20",       "Lv.3",   "01-05 09:07:00")]
    [InlineData(eSupportLanguage.German,            "1.234.567", "12,3a", "4,68_%",   "Name: 5",      "Platz 3", "Platz 4–20", "Lv.3",   "05.01. 09:07:00")]
    [InlineData(eSupportLanguage.French,            "1_234_567", "12,3a", "4,68_%",   "Name_: 5",     "3e",      "4–20e",      "Niv. 3", "05/01 09:07:00")]
    [InlineData(eSupportLanguage.Turkish,           "1.234.567", "12,3a", "%4,68",    "Name: 5",      "#3",      "#4–20",      "Sv. 3",  "05.01 09:07:00")]
    [InlineData(eSupportLanguage.ChineseSimplified, "1,234,567", "12.3a", "4.68%",    "Name：5",      "第3名",   "第4~20名",   "3级",    "01-05 09:07:00")]
    public void Each_language_writes_numbers_and_dates_in_its_own_way(
        eSupportLanguage language, string amount, string shortAmount, string percentage, string nameAndValue, string rank, string ranks, string level, string date)
    {
        // Option value 0 means the language of the computer, so the language at index 0 has the
        // value 1. If a language were missing from the array, FindIndex would return -1 and the
        // row would silently test the computer's language.
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));

        AssertText(amount, 1_234_567.ToNumberFormat());
        AssertText(shortAmount, 12_345.ToAbbFormat());
        // Two steps depend on the language: ToShortFormat picks the decimal separator, and
        // Phrase.Percent places the sign and the space.
        AssertText(percentage, Phrase.Percent(4.68f.ToShortFormat(2)));
        AssertText(nameAndValue, Phrase.NameAndValue("Name", "5"));
        AssertText(rank, Phrase.Rank(3));
        AssertText(ranks, Phrase.Ranks(4, 20));
        AssertText(level, Phrase.ShortLevel(3));
        // The expected texts show no year, so the date is built in the game's current year and the
        // rows hold whenever the test runs.
        AssertText(date, Phrase.DateAndTime($"{Util.GetNowDateTime().Year}-01-05 09:07:00"));

        // Only the expected text is converted, so an ordinary space in the result fails where the
        // table has "_". Ordinary spaces in the table, as in "Platz 3", must be ordinary in the
        // result too.
        static void AssertText(string expected, string text) => Assert.Equal(expected.Replace('_', '\u00A0'), text);
    }
}
