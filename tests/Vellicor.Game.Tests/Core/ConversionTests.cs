using System.Text;

namespace Vellicor.Game.Tests;

/// <summary>Tests how numbers are drawn and rounded, and how texts are converted and checked.</summary>
public class ConversionTests
{
    /// <summary>Items store only the seed of their values. With another random generator, all items of all players would change.</summary>
    [Fact]
    public void The_same_seeds_give_the_same_numbers_in_every_version_of_the_game()
    {
        int[] numbersSinceFirstVersion = [1, 2, 0, 2, 0, 1, 0, 1, 2, 1, 2, 0, 2, 0, 1, 0, 1, 2, 1, 2, 0, 2, 0, 1, 0, 1, 2, 1, 2, 0, 2];

        IEnumerable<int> numbers = Enumerable.Range(1, 31).Select(seed => Util.GetRandom(seed, minValue: 0, maxValue: 3));

        Assert.Equal(numbersSinceFirstVersion, numbers);
    }

    /// <summary>The upper end itself is never drawn.</summary>
    [Theory]
    //          from  to
    [InlineData(7,    7)]
    [InlineData(7,    8)]
    public void If_there_is_no_choice_the_random_number_is_the_lowest(int from, int to) => Assert.Equal(from, Util.GetRandom(12345, from, to));

    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(0)]
    [InlineData(int.MaxValue)]
    public void Every_seed_gives_a_number_within_the_range(int seed)
    {
        const int min = -2_000_000_000, max = 2_000_000_000;

        Assert.InRange(Util.GetRandom(seed, min, max), min, max - 1);
    }

    /// <summary>Amounts in the game are calculated as floats, and stored as whole numbers.</summary>
    [Theory]
    [InlineData(2.4f,  2)]
    [InlineData(2.6f,  3)]
    [InlineData(2.5f,  2)]
    [InlineData(3.5f,  4)]
    [InlineData(-2.5f, -2)]
    public void A_float_is_rounded_to_the_nearest_whole_number_and_a_half_to_the_even_one(float value, long rounded) =>
        Assert.Equal(rounded, Util.ToLong(value));

    [Theory]
    [InlineData(1e30f)]
    [InlineData(-1e30f)]
    [InlineData(9.223372e18f)]    // 2 to the power of 63, which is one more than the largest long
    [InlineData(float.NaN)]
    public void A_float_that_doesnt_fit_into_a_long_becomes_the_largest_one(float value) => Assert.Equal(long.MaxValue, Util.ToLong(value));

    [Fact]
    public void A_double_is_rounded_like_a_float() => Assert.Equal(2, Util.ToLong(2.5));

    [Theory]
    [InlineData(1e30)]
    [InlineData(double.NaN)]
    public void A_double_that_doesnt_fit_into_a_long_becomes_0(double value) => Assert.Equal(0, Util.ToLong(value));

    [Fact]
    public void If_the_limits_of_a_number_contradict_each_other_the_upper_one_counts() => Assert.Equal(1, Util.Clamp(5, min: 10, max: 1));

    /// <summary>Other players could hide something in their messages, or make them very long.</summary>
    [Theory]
    //          message                            shown
    [InlineData("a<br>b",                          "a\rb")]
    [InlineData("x<p class='y'>y</p>z",            "x\r\ryz")]
    [InlineData("<head><title>t</title></HEAD>body", "body")]
    [InlineData("&lt;b&gt;&nbsp;",                 "<b>")]
    [InlineData("a<br><br><br><br>b",              "a\r\r\rb")]    // three empty lines at most
    [InlineData("a\r\n  b\tc",                     "a bc")]
    [InlineData("a  b",                            "a b")]
    public void A_chat_message_is_shown_without_its_HTML(string message, string shownText) => Assert.Equal(shownText, Util.ToPlainText(message));

    [Theory]
    //          text     letter digit
    [InlineData("기사a", true,  false)]
    [InlineData("기사1", false, true)]
    [InlineData("기사é", false, false)]
    public void Only_the_letters_from_A_to_Z_and_the_digits_from_0_to_9_count_as_Latin(string text, bool hasLetter, bool hasDigit)
    {
        Assert.Equal(hasLetter, Util.HasLatinLetter(text));
        Assert.Equal(hasDigit, Util.HasDigit(text));
        Assert.Equal(hasLetter || hasDigit, Util.HasLatinLetterOrDigit(text));
    }

    [Fact]
    public void A_text_is_the_same_after_it_was_written_in_Base64_and_read_again()
    {
        Assert.Equal("기사", Util.DecodeBase64(Util.EncodeBase64("기사")));
        Assert.Equal("기사", Util.DecodeBase64(Util.EncodeBase64("기사", Encoding.BigEndianUnicode), Encoding.BigEndianUnicode));
    }

    /// <summary>The server expects this encoding.</summary>
    [Fact]
    public void Texts_in_Base64_are_encoded_as_UTF_8() => Assert.Equal(Convert.ToBase64String("기사"u8), Util.EncodeBase64("기사"));

    [Theory]
    [InlineData("기사단_1.", false)]
    [InlineData("기사#1",    true)]
    [InlineData("기사'단",   true)]
    [InlineData("a\\b",      true)]
    public void A_name_may_contain_letters_digits_and_simple_signs_but_no_special_characters(string name, bool hasSpecialCharacters) =>
        Assert.Equal(hasSpecialCharacters, Util.HasSpecialCharacters(name));
}
