namespace Vellicor.Protocol.Tests;

public class ValueTests
{
    [Fact]
    public void Flags_are_written_and_read_as_text()
    {
        bool[] flags = [true, false, true, false, false, false];
        bool[] defaultFlags = new bool[6];
        Assert.Equal("1,0,1,0,0,0,", flags.ToItemSortOption());
        Assert.Equal(flags, "1,0,1,0,0,0,".ToItemSortOption(defaultFlags));

        // Everything but a zero counts as true.
        Assert.Equal([true, true, true, false, true, true], "1,x,,0,1,1,".ToItemSellOption(defaultFlags));
        Assert.Same(defaultFlags, "".ToItemSortOption(defaultFlags));
        Assert.Same(defaultFlags, "1,1,".ToItemSortOption(defaultFlags));
    }

    [Fact]
    public void Numbers_may_contain_commas()
    {
        Assert.Equal(1_234, "1,234".ToInt());
        Assert.Equal(-12_345_678_901, " -12,345,678,901 ".ToLong());
        Assert.True("2".ToBool());
        Assert.False("0".ToBool());
        Assert.Throws<FormatException>(() => "1.5".ToInt());
    }

    [Theory]
    [InlineData("2024-03-05 09:00:00", "2024-03-05 09:00:00")]
    [InlineData("2024-3-5 9:00:00", "2024-03-05 09:00:00")]
    public void Times_are_read_and_written_as_text(string text, string expectedText) => Assert.Equal(expectedText, text.ToDateTime().ToStringTime());
}
