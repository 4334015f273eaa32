using System.Numerics;

namespace Vellicor.Engine;

public sealed class TextLayoutTests
{
    /// <summary>With the widths of <see cref="PlaceholderImages"/>, a Latin letter is 10 units wide and an East Asian one 20.</summary>
    static readonly TextStyle style = new(Size: 20f, Color.White);

    readonly TextLayout layout = new();

    /// <summary>Lays out a text and returns its lines.</summary>
    string[] GetLines(string text, TextFit fit, float width, float height = 24f)
    {
        layout.Arrange(text, hasMarkup: true, style, new PlaceholderImages(), fit, new Vector2(width, height));
        IEnumerable<IGrouping<float, PlacedLetter>> lines = layout.PlacedLetters.GroupBy(letter => letter.Y);
        return [.. lines.Select(line => string.Concat(line.Select(placed => placed.Letter.Rune.ToString())))];
    }

    /// <summary>Latin letters are 10 units wide, and East Asian ones 20. A vertical bar stands for the end of a line.</summary>
    [Theory]
    //          text, room for a line, lines
    [InlineData("one two three", 80f, "one two|three")]
    [InlineData("one two", 70f, "one two")]
    [InlineData("abcdefgh ij", 50f, "abcdefgh|ij")]              // The letters shrink so that the word stays whole.
    [InlineData("abcdefghijklmn", 50f, "abcdefghi|jklmn")]       // Smaller letters would be unreadable.
    [InlineData("カード。カード", 80f, "カード。|カード")]
    [InlineData("첫째 줄\r\n둘째", 200f, "첫째 줄|둘째")]
    [InlineData("auto-level -5", 70f, "auto-|level|-5")]
    [InlineData("an E-Mail", 50f, "an|E-Mail")]                  // A word isn't broken after its first letter.
    [InlineData("auto\u00ADlevel", 70f, "auto-|level")]           // A soft hyphen is only visible at the end of a line.
    [InlineData("auto\u00ADlevel", 90f, "auto\u00ADlevel")]
    [InlineData("カード\u00ADカード", 80f, "カード\u00AD|カード")]
    [InlineData("漢字仮名", 40f, "漢字|仮名")]
    [InlineData("漢字S級", 50f, "漢|字S級")]                      // A grade such as "S級" stays whole.
    [InlineData("漢字(仮名)", 65f, "漢字|(仮名)")]               // An opening bracket stays with the text after it.
    [InlineData("โลก (เควสต์)", 70f, "โลก|(เควสต์)")]
    [InlineData("안녕 하세요", 80f, "안녕|하세요")]
    [InlineData("英雄をレベルアップします", 200f, "英雄を|レベルアップします")]    // A Japanese phrase ends where hiragana end.
    [InlineData("お金を10個もらう。もう一度", 220f, "お金を10個もらう。|もう一度")]
    [InlineData("レベルアップ", 60f, "レベルアッ|プ")]           // Smaller letters would be unreadable.
    [InlineData("ป่าใหญ่ เปิด", 62f, "ป่าใหญ่|เปิด")]                // Thai is broken at spaces if possible.
    [InlineData("aa bb cc dd", 95f, "aa bb|cc dd")]              // The last line gets more than one word.
    [InlineData("aa bbbbbb cc ddddd", 170f, "aa bbbbbb|cc ddddd")]
    [InlineData("aa bbbbbb cc dd\u00A0dd", 170f, "aa bbbbbb cc|dd\u00A0dd")]    // Two words that belong together may form the last line.
    [InlineData("aa bbbbbb cc +10\u00A0%", 170f, "aa bbbbbb|cc +10\u00A0%")]
    [InlineData("aa bb cc\ndd ee", 95f, "aa bb cc|dd ee")]
    [InlineData("aaaaaaa bbb", 95f, "aaaaaaa|bbb")]
    [InlineData("aaaaaa bb-cc", 100f, "aaaaaa|bb-cc")]             // A line only ends after a hyphen if it would otherwise be half empty.
    [InlineData("aa bbbbbb-cc", 100f, "aa bbbbbb-|cc")]
    [InlineData("aaaa + bb", 75f, "aaaa|+ bb")]                   // A sign stays with the word after it.
    [InlineData("アイテムを引き継ぎます", 160f, "アイテムを|引き継ぎます")]    // Two joined verbs stay whole.
    [InlineData("「釣り針」が見える", 115f, "「釣り針」が|見える")]    // A particle stays with the word before it.
    [InlineData("毎秒のフレーム数です", 150f, "毎秒の|フレーム数です")]
    [InlineData("もらえる名誉ポイント", 140f, "もらえる|名誉ポイント")]
    [InlineData("デイリーマスターPvP", 170f, "デイリーマスター|PvP")]
    [InlineData("確認後、PvPへ", 120f, "確認後、|PvPへ")]
    [InlineData("残し、その内容を消す", 120f, "残し、|その内容を|消す")]    // "その" (that) stays with its noun.
    [InlineData("攻撃力 (*\u00A0ステージの戦闘)", 130f, "攻撃力|(*\u00A0ステージの|戦闘)")]
    [InlineData("ใช้ไอเทม", 62f, "ใช้|ไอเทม")]                         // A Thai word stays whole.
    [InlineData("กกกกกกไฟล์เหล่านี้", 100f, "กกกกกก|ไฟล์เหล่านี้")]
    public void Lines_end_where_the_language_allows_it(string text, float width, string expectedLines) =>
        Assert.Equal(expectedLines.Split('|'), GetLines(text, TextFit.Wrap, width));

    /// <summary>A letter is 10 units wide and a line 24 high, as long as the text doesn't shrink. A vertical bar stands for the end of a line.</summary>
    [Theory]
    //          text                  width height
    [InlineData("abcdefghij",         85f,  24f, "abcdefghij")]            // shrinks a little
    [InlineData("one two three four", 90f,  48f, "one two|three four")]    // is broken, because there is room for two lines
    [InlineData("one two three four", 100f, 24f, "one two three four")]    // shrinks to the smallest readable size
    [InlineData("one two three four", 85f,  24f, "one two three..")]       // is cut off, because smaller letters would be unreadable
    public void A_text_that_does_not_fit_is_only_cut_off_if_neither_smaller_letters_nor_more_lines_help(
        string text, float width, float height, string expectedLines) =>
        Assert.Equal(expectedLines.Split('|'), GetLines(text, TextFit.Shrink, width, height));

    /// <summary>The second of two letters is written as small print, which usually has 70 % of the size.</summary>
    [Theory]
    //          usual size  size of small print
    [InlineData(30f,        21f)]
    [InlineData(18f,        15f)]    // the smallest size that is easy to read
    [InlineData(12f,        12f)]    // never larger than the rest
    public void Small_print_stays_readable(float size, float expectedSmallSize)
    {
        layout.Arrange("a[sub]b[/sub]", hasMarkup: true, style with { Size = size }, new PlaceholderImages(), TextFit.Overflow, Vector2.Zero);

        Assert.Equal([size, expectedSmallSize], layout.PlacedLetters.Select(letter => letter.Size));
    }

    /// <summary>Four letters stand in the text. Two of them are followed by two marks each.</summary>
    [Fact]
    public void Thai_vowels_and_tone_marks_are_drawn_with_the_letter_before_them()
    {
        const float letterWidth = 10f, spacing = 3f;

        layout.Arrange("เริ่มน้ำ", hasMarkup: false, style with { LetterSpacing = spacing }, new PlaceholderImages(), TextFit.Shrink, Vector2.Zero);

        string?[] marksOfLetters = [.. layout.PlacedLetters.Select(letter => letter.Letter.CombiningMarks)];
        Assert.Equal(["", "ิ่", null, null, "", "้ำ", null, null], marksOfLetters);    // null for what is such a mark itself
        Assert.Equal(4 * (letterWidth + spacing), layout.Size.X);
    }

    [Fact]
    public void A_text_that_fits_in_several_lines_keeps_its_size()
    {
        var roomForTwoLines = new Vector2(70f, 48f);

        layout.Arrange("abcdef ghijkl", hasMarkup: false, style, new PlaceholderImages(), TextFit.Shrink, roomForTwoLines);

        Assert.Equal(2, layout.LineCount);
        Assert.Equal(1f, layout.Scale);
    }

    [Theory]
    [InlineData(47f)]
    [InlineData(30f)]
    public void Two_lines_shrink_just_so_much_that_they_fill_the_height(float height)
    {
        layout.Arrange("abcdef ghijkl", hasMarkup: false, style, new PlaceholderImages(), TextFit.WrapAndShrink, new Vector2(65f, height));

        Assert.Equal(2, layout.LineCount);
        Assert.Equal(height, layout.Size.Y, tolerance: 0.01f);
    }

    /// <summary>The box is six sevenths as wide as the text in one line, and high enough for several lines.</summary>
    [Theory]
    //          size  highest scale  lines  scale
    [InlineData(30f,  1f,            1,     6f / 7f)]    // A large text shrinks.
    [InlineData(16f,  1f,            2,     1f)]
    [InlineData(16f,  0.9f,          2,     0.9f)]       // The text must not be larger than one beside it.
    public void A_small_text_is_broken_into_lines_before_it_shrinks(float size, float maxScale, int expectedLineCount, float expectedScale)
    {
        var box = new Vector2(3f * size, 3f * size);

        layout.Arrange("abc def", hasMarkup: false, style with { Size = size }, new PlaceholderImages(), TextFit.Shrink, box, maxScale);

        Assert.Equal(expectedLineCount, layout.LineCount);
        Assert.Equal(expectedScale, layout.Scale);
    }

    /// <summary>A letter is 10 units wide, as long as the text doesn't shrink.</summary>
    [Theory]
    //          text                  width  lines  shrinks
    [InlineData("abcdef ghijkl",      55f,   2,     true)]     // Both words fit when they are a little smaller.
    [InlineData("one abcdefghijklmn", 100f,  3,     false)]    // The long word has to be broken anyway.
    public void A_text_of_a_player_shrinks_only_if_that_keeps_a_long_word_whole(string text, float width, int expectedLineCount, bool isSmaller)
    {
        layout.Arrange(text, hasMarkup: false, style, new PlaceholderImages(), TextFit.Wrap, new Vector2(width, 24f));

        Assert.Equal(expectedLineCount, layout.LineCount);
        Assert.Equal(isSmaller, layout.Scale < 1f);
    }

    /// <summary>For some of these sizes, the smallest scale times the size is rounded to more than the smallest size. The layout must still end.</summary>
    [Fact]
    public void A_very_long_word_is_broken_in_letters_of_any_size()
    {
        var longWord = new string('W', 70);

        for (float size = 8f; size < 60f; size += 0.5f)
        {
            var styleOfSize = new TextStyle(size, Color.White);
            layout.Arrange(longWord, hasMarkup: false, styleOfSize, new PlaceholderImages(), TextFit.Wrap, new Vector2(100f, 24f));

            Assert.True(layout.HasBrokenWord, $"Size {size}");
        }
    }

    /// <summary>"[-]" ends the latest colour, so that the one before it counts again.</summary>
    [Fact]
    public void Colour_tags_can_be_nested()
    {
        Color green = Color.FromHex("00FF00"), transparentRed = Color.FromHex("FF000080");

        List<FormattedLetter> letters = Parse("a[00FF00]b[FF000080]c[-]d[-]e");

        Assert.Equal("abcde", Read(letters));
        Assert.Equal([null, green, transparentRed, green, null], letters.Select(letter => letter.Color));
    }

    [Fact]
    public void A_tag_for_bold_letters_counts_until_its_end()
    {
        List<FormattedLetter> letters = Parse("a[b]b[/b]c");

        Assert.Equal("abc", Read(letters));
        Assert.Equal([false, true, false], letters.Select(letter => letter.Format == LetterFormat.Bold));
    }

    [Fact]
    public void Brackets_that_are_no_tags_belong_to_the_text() => Assert.Equal("a[x]", Read(Parse("a[x]")));

    [Fact]
    public void In_a_text_without_markup_tags_belong_to_the_text() => Assert.Equal("[00FF00]b", Read(Parse("[00FF00]b", hasMarkup: false)));

    static List<FormattedLetter> Parse(string text, bool hasMarkup = true)
    {
        List<FormattedLetter> letters = [];
        Markup.Parse(text, hasMarkup, letters);
        return letters;
    }

    static string Read(IEnumerable<FormattedLetter> letters) => string.Concat(letters.Select(letter => letter.Rune.ToString()));
}
