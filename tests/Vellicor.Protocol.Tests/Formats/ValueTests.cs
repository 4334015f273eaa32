namespace Vellicor.Protocol.Tests;

public class ValueTests
{
    [Fact]
    public void Options_of_flags_come_back()
    {
        bool[] flags = [true, false, true, false, false, false], otherwise = new bool[6];
        Assert.Equal("1,0,1,0,0,0,", flags.ToItemSortOption());
        Assert.Equal(flags, "1,0,1,0,0,0,".ToItemSortOption(otherwise));
        Assert.Equal([true, true, true, false, true, true], "1,x,,0,1,1,".ToItemSellOption(otherwise));
        Assert.Same(otherwise, "".ToItemSortOption(otherwise));
        Assert.Same(otherwise, "1,1,".ToItemSortOption(otherwise));
    }

    [Fact]
    public void Separators_in_a_number_are_read_over()
    {
        Assert.Equal((1_234, -12_345_678_901, true, false), ("1,234".ToInt(), " -12,345,678,901 ".ToLong(), "2".ToBool(), "0".ToBool()));
        Assert.Throws<FormatException>(() => "1.5".ToInt());
    }

    [Theory]
    [InlineData("2024-03-05 09:00:00", "2024-03-05 09:00:00")]
    [InlineData("2024-3-5 9:00:00", "2024-03-05 09:00:00")]
    public void Times_come_back(string text, string time) => Assert.Equal(time, text.ToDateTime().ToStringTime());
}
