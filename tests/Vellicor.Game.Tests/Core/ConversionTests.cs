using System.Text;

namespace Vellicor.Game.Tests;

public class ConversionTests
{
    [Fact]
    public void The_seeded_draw_gives_every_day_its_number()
    {
        int[] days = [1, 2, 0, 2, 0, 1, 0, 1, 2, 1, 2, 0, 2, 0, 1, 0, 1, 2, 1, 2, 0, 2, 0, 1, 0, 1, 2, 1, 2, 0, 2];
        Assert.Equal(days, Enumerable.Range(1, 31).Select(day => Util.GetRandom(day, 0, 3)));
    }

    [Theory]
    [InlineData(7, 7, 7)]
    [InlineData(7, 8, 7)]
    public void An_empty_range_gives_its_start(int from, int to, int drawn) => Assert.Equal(drawn, Util.GetRandom(12345, from, to));

    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(int.MaxValue)]
    [InlineData(0)]
    public void Every_seed_draws_within_the_whole_range(int seed) =>
        Assert.InRange(Util.GetRandom(seed, -2_000_000_000, 2_000_000_000), -2_000_000_000, 1_999_999_999);

    [Theory]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    [InlineData(-2.5f, -2)]
    [InlineData(1e30f, long.MaxValue)]
    [InlineData(-1e30f, long.MaxValue)]
    [InlineData(float.NaN, long.MaxValue)]
    [InlineData(9.223372e18f, long.MaxValue)]
    public void A_float_that_does_not_fit_becomes_the_largest_number(float value, long whole) => Assert.Equal(whole, Util.ToLong(value));

    [Theory]
    [InlineData(2.5, 2)]
    [InlineData(1e30, 0)]
    [InlineData(double.NaN, 0)]
    public void A_double_that_does_not_fit_becomes_nothing(double value, long whole) => Assert.Equal(whole, Util.ToLong(value));

    [Fact]
    public void The_upper_limit_wins() => Assert.Equal(1, Util.Clamp(5, 10, 1));

    [Theory]
    [InlineData("a<br>b", "a\rb")]
    [InlineData("x<p class='y'>y</p>z", "x\r\ryz")]
    [InlineData("<head><title>t</title></HEAD>body", "body")]
    [InlineData("&lt;b&gt;&nbsp;", "<b>")]
    [InlineData("a<br><br><br><br>b", "a\r\r\rb")]
    [InlineData("a\r\n  b\tc", "a bc")]
    [InlineData("a  b", "a b")]
    public void Chat_loses_its_markup(string source, string plain) => Assert.Equal(plain, Util.ToPlainText(source));

    [Theory]
    [InlineData("기사a", true, false, true)]
    [InlineData("기사1", false, true, true)]
    [InlineData("기사é", false, false, false)]
    public void Letters_are_of_a_kind(string text, bool english, bool number, bool either) =>
        Assert.Equal((english, number, either), (Util.HasLatinLetter(text), Util.HasDigit(text), Util.HasLatinLetterOrDigit(text)));

    [Fact]
    public void Texts_come_back_from_Base64()
    {
        Assert.Equal(("6riw7IKs", "기사"), (Util.EncodeBase64("기사"), Util.DecodeBase64("6riw7IKs")));
        Assert.Equal(("rjA=", "기"), (Util.EncodeBase64("기", Encoding.BigEndianUnicode), Util.DecodeBase64("rjA=", Encoding.BigEndianUnicode)));
    }

    [Theory]
    [InlineData("기사단_1.", false)]
    [InlineData("기사#1", true)]
    [InlineData("기사'단", true)]
    [InlineData("a\\b", true)]
    public void Names_have_no_special_letters(string name, bool special) => Assert.Equal(special, Util.HasSpecialCharacters(name));
}
