/*
 * Checks how text is laid out in a box, how markup becomes letters, and how an input field edits
 * its text. The layout tests call Arrange with a box, then read the lines, sizes and scale that
 * the layout keeps until the next call. Their expected values are worked out from the fixed letter
 * widths of PlaceholderImages. The tests of the field each create a World, build the field in it
 * with the helper Field, and drive it with keys, typed or composed text and touches. They mostly
 * type a marker such as "!" and compare the whole text, which shows where the caret was.
 */
using System.Numerics;

namespace Vellicor.Engine;

public sealed class TextTests
{
    static readonly TextStyle style = new(20f, Color.White);    // every Latin letter is 10 wide, Hangul 20

    /// <summary>
    /// Letters with the same Y form a line, and GroupBy returns the lines in the order in which
    /// their first letters come. The space or line break at which a line ends is not among the
    /// letters, so expected lines carry no space at their end.
    /// </summary>
    static string[] Lines(string text, TextFit fit, float width, float height = 24f)
    {
        var layout = new TextLayout();
        layout.Arrange(text, hasMarkup: true, style, new PlaceholderImages(), fit, new Vector2(width, height));
        return [.. layout.Letters.GroupBy(letter => letter.Y).Select(line => string.Concat(line.Select(letter => letter.Letter.Rune.ToString())))];
    }

    /// <summary>
    /// "one two" needs 70 and fits in 80, while the whole text would need 130. Wrap may also shrink
    /// the letters: "abcdefgh" needs 80 and fits in 50 at a scale of 0.625. Fourteen letters would
    /// need a scale of 0.36, so that word is broken after nine, which fit at about 0.56; ten would
    /// need 0.5.
    /// </summary>
    [Theory]
    [InlineData("one two three", 80f, "one two|three")]
    [InlineData("one two", 70f, "one two")]
    [InlineData("abcdefgh ij", 50f, "abcdefgh|ij")]              // smaller letters keep a word whole
    [InlineData("abcdefghijklmn", 50f, "abcdefghi|jklmn")]       // as small as can be read
    [InlineData("カード。カード", 80f, "カード。|カード")]
    [InlineData("첫째 줄\r\n둘째", 200f, "첫째 줄|둘째")]
    [InlineData("auto-level -5", 70f, "auto-|level|-5")]
    [InlineData("an E-Mail", 50f, "an|E-Mail")]                  // no letter is left alone
    [InlineData("auto\u00ADlevel", 70f, "auto-|level")]           // a soft hyphen is seen only at the end of a line
    [InlineData("auto\u00ADlevel", 90f, "auto\u00ADlevel")]
    [InlineData("カード\u00ADカード", 80f, "カード\u00AD|カード")]
    [InlineData("漢字仮名", 40f, "漢字|仮名")]
    [InlineData("漢字S級", 50f, "漢|字S級")]                      // a grade stays whole
    [InlineData("漢字(仮名)", 65f, "漢字|(仮名)")]               // a bracket goes with what it opens
    [InlineData("โลก (เควสต์)", 70f, "โลก|(เควสต์)")]
    [InlineData("안녕 하세요", 80f, "안녕|하세요")]
    [InlineData("英雄をレベルアップします", 200f, "英雄を|レベルアップします")]    // a Japanese phrase ends before letters of another kind
    [InlineData("お金を10個もらう。もう一度", 220f, "お金を10個もらう。|もう一度")]
    [InlineData("レベルアップ", 60f, "レベルアッ|プ")]           // as small as can be read
    [InlineData("ป่าใหญ่ เปิด", 62f, "ป่าใหญ่|เปิด")]                // Thai prefers spaces
    [InlineData("aa bb cc dd", 95f, "aa bb|cc dd")]              // no word alone in the last line
    [InlineData("aa bbbbbb cc ddddd", 170f, "aa bbbbbb|cc ddddd")]
    [InlineData("aa bbbbbb cc dd\u00A0dd", 170f, "aa bbbbbb cc|dd\u00A0dd")]    // two words that belong together may
    [InlineData("aa bbbbbb cc +10\u00A0%", 170f, "aa bbbbbb|cc +10\u00A0%")]
    [InlineData("aa bb cc\ndd ee", 95f, "aa bb cc|dd ee")]
    [InlineData("aaaaaaa bbb", 95f, "aaaaaaa|bbb")]
    [InlineData("aaaaaa bb-cc", 100f, "aaaaaa|bb-cc")]             // a hyphen only ends a line that would be half empty
    [InlineData("aa bbbbbb-cc", 100f, "aa bbbbbb-|cc")]
    [InlineData("aaaa + bb", 75f, "aaaa|+ bb")]                   // a sign goes with what it marks
    [InlineData("アイテムを引き継ぎます", 160f, "アイテムを|引き継ぎます")]    // two verbs in one
    [InlineData("「釣り針」が見える", 115f, "「釣り針」が|見える")]    // a particle goes with what it follows
    [InlineData("毎秒のフレーム数です", 150f, "毎秒の|フレーム数です")]
    [InlineData("もらえる名誉ポイント", 140f, "もらえる|名誉ポイント")]
    [InlineData("デイリーマスターPvP", 170f, "デイリーマスター|PvP")]
    [InlineData("確認後、PvPへ", 120f, "確認後、|PvPへ")]
    [InlineData("残し、その内容を消す", 120f, "残し、|その内容を|消す")]    // which one belongs to what it points at
    [InlineData("攻撃力 (*\u00A0ステージの戦闘)", 130f, "攻撃力|(*\u00A0ステージの|戦闘)")]
    [InlineData("ใช้ไอเทม", 62f, "ใช้|ไอเทม")]                         // a Thai word stays whole
    [InlineData("กกกกกกไฟล์เหล่านี้", 100f, "กกกกกก|ไฟล์เหล่านี้")]
    public void Text_breaks_where_its_script_breaks(string text, float width, string lines) =>
        Assert.Equal(lines.Split('|'), Lines(text, TextFit.Wrap, width));

    /// <summary>
    /// Ten letters need 100 and fit in 85 at 0.85. Eighteen need 180: in a width of 90 they take
    /// two lines, and the longer one, "three four", still shrinks to 0.9. In 100 by 24 there is
    /// room for one line only, at about 0.56. A width of 85 would need 0.47, so the end gives way
    /// to two dots.
    /// </summary>
    [Theory]
    [InlineData("abcdefghij", 85f, 24f, "abcdefghij")]        // shrinks a little
    [InlineData("one two three four", 90f, 48f, "one two|three four")]
    [InlineData("one two three four", 100f, 24f, "one two three four")]    // as small as can be read
    [InlineData("one two three four", 85f, 24f, "one two three..")]
    public void Text_that_does_not_fit_shrinks_then_breaks_then_shrinks_more_then_ends_in_dots(string text, float width, float height, string lines) =>
        Assert.Equal(lines.Split('|'), Lines(text, TextFit.Shrink, width, height));

    /// <summary>
    /// Small print has 0.7 of the usual size, but at least 15 and at most the usual size. 30 gives
    /// 21, 18 would give 12.6 and is raised to 15, and 12 stays 12 because 15 would be larger than
    /// the text around it.
    /// </summary>
    [Theory]
    [InlineData(30f, 21f)]
    [InlineData(18f, 15f)]    // as small as can be read
    [InlineData(12f, 12f)]
    public void Small_print_is_never_too_small(float size, float small)
    {
        var layout = new TextLayout();
        layout.Arrange("a[sub]b[/sub]", hasMarkup: true, style with { Size = size }, new PlaceholderImages(), TextFit.Overflow, Vector2.Zero);
        Assert.Equal([size, small], layout.Letters.Select(letter => letter.Size));
    }

    /// <summary>
    /// The text has eight characters but only four that take up room. The marks are handed to the
    /// letter before them, and each mark keeps its own entry with null, so that the entries still
    /// match the characters one to one.
    /// </summary>
    [Fact]
    public void Thai_vowels_and_tones_are_drawn_with_the_letter_that_carries_them()
    {
        var layout = new TextLayout();
        layout.Arrange("เริ่มน้ำ", hasMarkup: false, style with { LetterSpacing = 3f }, new PlaceholderImages(), TextFit.Shrink, Vector2.Zero);
        Assert.Equal(["", "ิ่", null, null, "", "้ำ", null, null], layout.Letters.Select(letter => letter.Letter.CombiningMarks));
        // Each of the four letters takes 10 and a spacing of 3, the last one too, which makes 52.
        // Marks add neither width nor spacing, and a box of zero size does not shrink the text.
        Assert.Equal(4 * 13f, layout.Size.X);
    }

    /// <summary>
    /// In one line the text needs 130 and would have to shrink to fit in 70. Two lines need 60 by
    /// 48, which the box holds, so the scale must stay exactly 1.
    /// </summary>
    [Fact]
    public void Several_lines_are_as_large_as_their_box_lets_them()
    {
        var layout = new TextLayout();
        layout.Arrange("abcdef ghijkl", hasMarkup: false, style, new PlaceholderImages(), TextFit.Shrink, new Vector2(70f, 48f));
        Assert.Equal((2, 1f), (layout.LineCount, layout.Scale));
    }

    /// <summary>The box holds six sevenths of the text in one line.</summary>
    [Theory]
    [InlineData(30f, 1f, 1, 6f / 7f)]
    [InlineData(16f, 1f, 2, 1f)]
    [InlineData(16f, 0.9f, 2, 0.9f)]    // as small as the texts beside it
    public void Small_letters_rather_stand_in_two_lines(float size, float most, int lines, float scale)
    {
        // A letter is half as wide as its size, so seven letters need 3.5 sizes and the box offers
        // 3, hence six sevenths. At size 30 that leaves letters of about 25.7, at size 16 only
        // about 13.7, so the smaller text takes two lines instead. With a highest scale of 0.9 the
        // text still needs 3.15 sizes, so it is broken as well.
        var layout = new TextLayout();
        layout.Arrange("abc def", hasMarkup: false, style with { Size = size }, new PlaceholderImages(), TextFit.Shrink, new Vector2(3f * size, 3f * size), most);
        Assert.Equal((lines, scale), (layout.LineCount, layout.Scale));
    }

    /// <summary>
    /// Six letters need 60 and fit in 55 at about 0.92, so both words stay whole. Fourteen letters
    /// would fit in 100 at 0.71, but without markup the layout does not go that far: it keeps the
    /// full size and gives "one", ten letters and four letters.
    /// </summary>
    [Theory]
    [InlineData("abcdef ghijkl", 55f, 2, true)]
    [InlineData("one abcdefghijklmn", 100f, 3, false)]
    public void A_long_word_makes_what_a_player_types_only_a_little_smaller(string text, float width, int lines, bool isSmaller)
    {
        var layout = new TextLayout();
        layout.Arrange(text, hasMarkup: false, style, new PlaceholderImages(), TextFit.Wrap, new Vector2(width, 24f));
        Assert.Equal((lines, isSmaller), (layout.LineCount, layout.Scale < 1f));
    }

    /// <summary>Sizes of which some, times their scale, are rounded to more than the least size.</summary>
    [Fact]
    public void A_word_without_end_breaks_in_letters_of_any_size()
    {
        // One layout serves all sizes, so each call of Arrange must start afresh and leave nothing
        // behind from the size before.
        var layout = new TextLayout();
        for (float size = 8f; size < 60f; size += 0.5f)
        {
            // Even at size 8 the 70 letters need 280 in a box of 100, so the word has to be broken
            // at every size. Steps of 0.5 are exact in a float, so the loop meets just the sizes
            // from 8 to 59.5.
            layout.Arrange(new string('W', 70), hasMarkup: false, new TextStyle(size, Color.White), new PlaceholderImages(), TextFit.Wrap, new Vector2(100f, 24f));
            Assert.True(layout.BreaksWord);
        }
    }

    [Fact]
    public void Markup_colours_nest_and_unknown_brackets_stay()
    {
        var letters = new List<FormattedLetter>();
        Markup.Parse("a[00FF00]b[FF000080]c[-]d[-]e[b]f[/b][x]", hasMarkup: true, letters);
        Assert.Equal("abcdef[x]", string.Concat(letters.Select(letter => letter.Rune.ToString())));
        // Each "[-]" takes back only the latest colour: d is green again, and e has none.
        Assert.Equal([null, Color.FromHex("00FF00"), Color.FromHex("FF000080"), Color.FromHex("00FF00"), null], letters.Take(5).Select(letter => letter.Color));
        Assert.Equal(LetterFormat.Bold, letters[5].Format);
        // The list still holds nine letters from the first call. Parse replaces them instead of
        // adding to them: the eight characters of the tag and the b make nine again, not eighteen.
        Markup.Parse("[00FF00]b", hasMarkup: false, letters);
        Assert.Equal(9, letters.Count);
    }

    /// <summary>
    /// Builds a field of 200 by 56 with a label of the same size and a caret as its children. The
    /// label has to be set before the caret, whose height is read from the label's style. Tests
    /// that touch the field rely on this size and on its place at the origin.
    /// </summary>
    static InputField Field(World world)
    {
        var field = new SceneObject("field", world.Root);
        field.AddComponent<Panel>().Size = new Vector2(200f, 56f);
        InputField input = field.AddComponent<InputField>();
        input.Label = new SceneObject("text", field).AddComponent<Label>();
        input.Label.Size = new Vector2(200f, 56f);
        input.Caret = new SceneObject("caret", field).AddComponent<Panel>();
        input.Caret.Size = new Vector2(2f, input.Label.Style.Size);
        return input;
    }

    [Fact]
    public void Typing_counts_letters_as_a_person_does()
    {
        using var world = new World();
        InputField input = Field(world);
        input.MaxLetters = 3;
        input.Focus();
        // The family is one letter to a person, though it consists of several code points. The
        // line break is dropped and does not count, so x is the third letter and nothing of "more"
        // is taken.
        input.Type("가👨‍👩‍👧\nx");
        input.Type("more");
        Assert.Equal("가👨‍👩‍👧x", input.Text);
        input.Press(EditKey.Left);
        // The caret stands before x, and one press must remove the whole family, not just its last
        // code point.
        input.Press(EditKey.Backspace);
        Assert.Equal("가x", input.Text);
    }

    /// <summary>A whole log lies on the clipboard, and the field holds a few lines.</summary>
    [Fact]
    public void A_text_that_is_much_too_long_is_taken_without_delay()
    {
        using var world = new World();
        InputField input = Field(world);
        input.MaxLetters = 2000;
        input.Focus();
        long start = System.Diagnostics.Stopwatch.GetTimestamp();
        // Only 2000 of a million letters can be kept. The time limit below is generous, and is
        // there to catch work that is repeated for each refused letter.
        input.Type(new string('x', 1_000_000));
        Assert.Equal(2000, input.Text.Length);
        Assert.InRange(System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalSeconds, 0.0, 3.0);
    }

    /// <summary>
    /// With Hangul 20 wide, the middle of the second letter is at 30. A touch at 28 therefore puts
    /// the caret before it and one at 32 after it, while 190 lies beyond the text and means its
    /// end.
    /// </summary>
    [Theory]
    [InlineData(1f, "!가나다")]
    [InlineData(28f, "가!나다")]
    [InlineData(32f, "가나!다")]
    [InlineData(190f, "가나다!")]
    public void A_touch_puts_the_caret_between_the_letters_that_it_meets(float x, string text)
    {
        using var world = new World();
        InputField input = Field(world);
        input.Focus();
        input.Type("가나");
        // This letter is still being composed when the touch comes. The touch makes it part of the
        // text, so the same letter arriving afterwards must not be inserted again at the new
        // caret.
        world.Compose("다");
        world.Pointer.Press(new Vector2(x, 20f));
        world.Pointer.Release();
        world.Type("다");    // the input help gives late what the field has kept
        world.Type("!");
        Assert.Equal(text, input.Text);
    }

    [Fact]
    public void A_field_that_a_double_click_has_opened_takes_letters()
    {
        using var world = new World();
        InputField input = Field(world);
        Panel opener = new SceneObject("opener", world.Root) { Y = 100f }.AddComponent<Panel>();
        opener.Size = new Vector2(200f, 56f);
        opener.Object.AddComponent<Button>().Clicked = () =>
        {
            opener.Object.SetActive(false);
            world.Pointer.IgnoreRepeatedTouches();    // as each window does that opens
            input.Focus();
        };
        // The first click hides the opener and focuses the field. The second, 0.1 seconds later,
        // lands at the same place, now outside the field, and must not take the focus away.
        for (int i = 0; i < 2; i++)
        {
            world.Pointer.Press(new Vector2(100f, 120f));
            world.Pointer.Release();
            world.Step(0.1f);
        }
        // Goes through the world and not straight to the field, so it arrives only if the field
        // still has the focus.
        world.Type("a");
        Assert.Equal("a", input.Text);
    }

    [Fact]
    public void A_refused_letter_leaves_the_caret_where_it_is()
    {
        using var world = new World();
        InputField input = Field(world);
        input.Text = "8000";
        // Sets the text while the field is still reporting the change. This does not call the
        // handler again, because only changes by the player are reported.
        input.ChangedByPlayer = typed => input.Text = typed.Replace("x", "", StringComparison.Ordinal);
        input.Focus();
        input.Press(EditKey.Home);
        // The x is taken out again, so the 5 must land before the 8. A caret that had moved on for
        // the x would give "85000".
        input.Type("x5");
        Assert.Equal("58000", input.Text);
    }

    [Fact]
    public void The_caret_moves_from_line_to_line()
    {
        using var world = new World();
        InputField input = Field(world);
        input.IsMultiline = true;
        input.Label.VerticalAlign = 0f;
        input.Focus();
        input.Type("one\ntwo\nthree");
        // Home and Right lead behind the t of "three", Up and Down to "two" and back in the same
        // column. The second Down finds no further line and leaves the caret where it is.
        Type("!", EditKey.Home, EditKey.Right, EditKey.Up, EditKey.Down, EditKey.Down);
        Type("?", EditKey.Up, EditKey.End);
        Type(".", EditKey.Home);
        Assert.Equal("one\n.two?\nt!hree", input.Text);

        // Presses the keys first and then types, so the text marks the place that the keys have
        // reached.
        void Type(string text, params ReadOnlySpan<EditKey> keys)
        {
            foreach (EditKey key in keys)
                input.Press(key);
            input.Type(text);
        }
    }

    /// <summary>
    /// In a width of 200, the first text breaks at the space after 17 letters, and End stops before
    /// that space. The second breaks after ten Hangul letters with no space between, so the end of
    /// one line and the start of the next are the same position in the text. End must still count
    /// as the upper line, which puts "!" before "?".
    /// </summary>
    [Theory]
    [InlineData("seventeen letters belong", "seventeen letters! ?belong.")]    // a space ends the line
    [InlineData("가나다라마바사아자차카타파", "가나다라마바사아자차!?카타파.")]    // a word without end does
    public void The_caret_stays_in_a_line_that_ends_by_itself(string text, string expected)
    {
        using var world = new World();
        InputField input = Field(world);
        input.Label.HasMarkup = false;
        input.Label.Fit = TextFit.WrapWhileTyping;
        input.Label.VerticalAlign = 0f;
        input.Focus();
        input.Type(text);
        input.Type(".");
        input.Press(EditKey.Home);
        input.Type("?");
        input.Press(EditKey.Up);
        input.Press(EditKey.End);
        input.Type("!");
        Assert.Equal(expected, input.Text);
    }

    [Theory]
    [InlineData("Mina", EditKey.SelectAll)]
    [InlineData("one Mina", EditKey.End)]
    [InlineData("Minatwo", EditKey.Home)]
    public void What_is_typed_replaces_what_is_selected(string expected, EditKey key)
    {
        using var world = new World();
        InputField input = Field(world);
        string told = "";
        input.ChangedByPlayer = text => told += $"{text};";
        input.Text = "one two";
        input.Focus();
        // The caret starts at the end, so three steps put it before "two". End then selects "two",
        // and Home selects "one " with its space.
        for (int i = 0; i < 3; i++)
            input.Press(EditKey.Left);
        input.Press(key, selects: true);
        input.Type("Mina");
        Assert.Equal(expected, input.Text);
        // The handler is told once, with the finished text. Neither setting the text from code nor
        // removing the selection counts as a change of its own.
        Assert.Equal($"{expected};", told);
    }

    [Fact]
    public void A_drag_over_a_field_in_use_selects()
    {
        using var world = new World();
        InputField input = Field(world);
        input.Focus();
        input.Type("가나다라");
        // The touch at 22 is nearest to the edge at 20 and the one at 62 to the edge at 60, so
        // exactly the second and third letters are selected.
        world.Pointer.Press(new Vector2(22f, 20f));
        world.Pointer.Move(new Vector2(62f, 20f));
        world.Pointer.Release();
        input.Press(EditKey.Cut);
        Assert.Equal("가라", input.Text);
        Assert.Equal("나다", world.GetService<IClipboard>().Text);
        input.Press(EditKey.SelectAll);
        world.Compose("마");
        // Composing replaces the selection on the label at once, before the letter is finished.
        Assert.Equal("마", input.Label.Text);
        world.Type("마");
        Assert.Equal("마", input.Text);
    }
}
