/*
 * Checks the extension methods that turn flags, numbers and times into text and back. The tests
 * for flags share one array of six defaults, which is handed back when a text has too few flags.
 */
namespace Vellicor.Protocol.Tests;

public class ValueTests
{
    /// <summary>
    /// The text with too few flags yields this very array, not a copy, so no test may change a
    /// result.
    /// </summary>
    static readonly bool[] defaultFlags = new bool[6];

    [Fact]
    public void Flags_are_written_and_read_as_text()
    {
        bool[] flags = [true, false, true, false, false, false];

        Assert.Equal("1,0,1,0,0,0,", flags.ToItemSortOption());
        Assert.Equal(flags, "1,0,1,0,0,0,".ToItemSortOption(defaultFlags));
    }

    /// <summary>
    /// An unknown letter and an empty place both count as true. The comma at the end adds no
    /// seventh flag.
    /// </summary>
    [Fact]
    public void Every_flag_but_a_zero_counts_as_true() =>
        Assert.Equal([true, true, true, false, true, true], "1,x,,0,1,1,".ToItemSellOption(defaultFlags));

    [Theory]
    [InlineData("")]
    [InlineData("1,1,")]
    public void A_text_with_too_few_flags_leaves_the_defaults(string text) => Assert.Same(defaultFlags, text.ToItemSortOption(defaultFlags));

    [Fact]
    public void A_number_is_read_with_its_commas_and_blanks()
    {
        Assert.Equal(1_234, "1,234".ToInt());
        // This number is beyond the range of an int.
        Assert.Equal(-12_345_678_901, " -12,345,678,901 ".ToLong());
    }

    [Fact]
    public void A_number_with_decimals_is_refused_where_a_whole_one_is_expected() => Assert.Throws<FormatException>(() => "1.5".ToInt());

    [Fact]
    public void Any_number_but_0_is_true()
    {
        Assert.True("2".ToBool());
        Assert.False("0".ToBool());
    }

    [Theory]
    [InlineData("2024-03-05 09:00:00", "2024-03-05 09:00:00")]
    [InlineData("2024-3-5 9:00:00", "2024-03-05 09:00:00")]
    public void Times_are_read_and_written_as_text(string text, string expectedText) => Assert.Equal(expectedText, text.ToDateTime().ToStringTime());
}
