using System.Numerics;

namespace Vellicor.Engine;

public sealed class InputFieldTests : IDisposable
{
    readonly World world = new();

    /// <summary>A field of 200 × 56 units. With the widths of <see cref="PlaceholderImages"/>, a Korean letter is 20 units wide.</summary>
    readonly InputField field;

    public InputFieldTests()
    {
        var size = new Vector2(200f, 56f);
        var fieldObject = new SceneObject("field", world.Root);
        fieldObject.AddComponent<Panel>().Size = size;
        field = fieldObject.AddComponent<InputField>();
        field.Label = new SceneObject("text", fieldObject).AddComponent<Label>();
        field.Label.Size = size;
        field.Caret = new SceneObject("caret", fieldObject).AddComponent<Panel>();
        field.Caret.Size = new Vector2(2f, field.Label.Style.Size);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Letters_are_counted_as_a_person_counts_them()
    {
        field.MaxLetters = 3;
        field.Focus();

        field.Type("가👨‍👩‍👧\nx");    // The family is one letter, and the line break isn't allowed in this field.
        field.Type("more");

        Assert.Equal("가👨‍👩‍👧x", field.Text);
    }

    [Fact]
    public void Backspace_removes_a_letter_that_consists_of_several_characters()
    {
        field.Focus();
        field.Type("가👨‍👩‍👧");

        field.Press(EditKey.Backspace);

        Assert.Equal("가", field.Text);
    }

    /// <summary>
    /// A player may paste a whole log file. The game would stand still if it worked on all of its letters. Each of them needs memory, which shows how many
    /// there were, while the time also depends on what else the computer does.
    /// </summary>
    [Fact]
    public void Letters_for_which_the_field_has_no_room_cost_no_time()
    {
        const int maxLetters = 2000;
        field.MaxLetters = maxLetters;
        field.Focus();

        long memoryForFullField = MeasureMemoryForTyping(letterCount: maxLetters + 1);
        long memoryForLogFile = MeasureMemoryForTyping(letterCount: 1_000_000);

        Assert.InRange(memoryForLogFile, 0, memoryForFullField * 1.1);

        long MeasureMemoryForTyping(int letterCount)
        {
            string text = new('x', letterCount);
            field.Text = "";
            long memoryBefore = GC.GetAllocatedBytesForCurrentThread();
            field.Type(text);
            long usedMemory = GC.GetAllocatedBytesForCurrentThread() - memoryBefore;
            Assert.Equal(maxLetters, field.Text.Length);
            return usedMemory;
        }
    }

    /// <summary>Three letters of 20 units each stand in the field. The exclamation mark is typed afterwards, and shows where the caret is.</summary>
    [Theory]
    //          x of the touch
    [InlineData(1f,   "!가나다")]
    [InlineData(28f,  "가!나다")]
    [InlineData(32f,  "가나!다")]
    [InlineData(190f, "가나다!")]    // far behind them
    public void A_touch_places_the_caret_between_the_nearest_letters(float x, string expectedText)
    {
        field.Focus();
        field.Type("가나");
        world.Compose("다");

        world.Pointer.Press(new Vector2(x, 20f));
        world.Pointer.Release();
        world.Type("다");    // The input method reports the letter late, when the field has already kept it.
        world.Type("!");

        Assert.Equal(expectedText, field.Text);
    }

    /// <summary>
    /// A Korean letter is composed of several keys. The field keeps an unfinished letter when the window loses the focus, and ignores it when the system reports it
    /// late.
    /// </summary>
    [Fact]
    public void A_letter_that_was_kept_is_not_inserted_twice()
    {
        field.Focus();
        world.Compose("가");

        world.CommitComposition();
        world.Compose("");
        world.Type("가");

        Assert.Equal("가", field.Text);
    }

    [Fact]
    public void After_a_letter_that_was_kept_the_player_can_write_the_same_letter_again()
    {
        field.Focus();
        world.Compose("가");

        world.CommitComposition();
        world.Compose("가");
        world.Type("가");

        Assert.Equal("가가", field.Text);
    }

    [Fact]
    public void A_field_that_opens_by_a_double_click_keeps_the_focus()
    {
        Panel opener = new SceneObject("opener", world.Root) { Y = 100f }.AddComponent<Panel>();
        opener.Size = new Vector2(200f, 56f);
        opener.Object.AddComponent<Button>().Clicked = () =>
        {
            opener.Object.SetActive(false);
            world.Pointer.IgnoreRepeatedTouches();    // Every window does this when it opens.
            field.Focus();
        };

        for (int click = 0; click < 2; click++)
        {
            world.Pointer.Press(new Vector2(100f, 120f));
            world.Pointer.Release();
            world.Step(0.1f);
        }
        world.Type("a");

        Assert.Equal("a", field.Text);
    }

    [Fact]
    public void The_caret_stays_where_it_is_when_a_letter_is_refused()
    {
        field.Text = "8000";
        field.ChangedByPlayer = text => field.Text = text.Replace("x", "", StringComparison.Ordinal);
        field.Focus();

        field.Press(EditKey.Home);
        field.Type("x5");

        Assert.Equal("58000", field.Text);
    }

    [Theory]
    //          keys after "three"                                  text with a mark at the caret
    [InlineData(new[] { EditKey.Up },                               "one\ntwo!\nthree")]
    [InlineData(new[] { EditKey.Home, EditKey.Right, EditKey.Up },  "one\nt!wo\nthree")]
    [InlineData(new[] { EditKey.Up, EditKey.Up, EditKey.Down },     "one\ntwo!\nthree")]
    [InlineData(new[] { EditKey.Up, EditKey.Home },                 "one\n!two\nthree")]
    [InlineData(new[] { EditKey.Home, EditKey.Down },               "one\ntwo\n!three")]    // There is no line below.
    public void The_caret_moves_from_line_to_line(EditKey[] keys, string expectedText)
    {
        field.IsMultiline = true;
        field.Label.VerticalAlign = 0f;
        field.Focus();
        field.Type("one\ntwo\nthree");

        PressAndType("!", keys);

        Assert.Equal(expectedText, field.Text);
    }

    /// <summary>The player types "!" at the end of the first line, and "?" at the beginning of the second.</summary>
    [Theory]
    [InlineData("seventeen letters belong", "seventeen letters! ?belong.")]      // The first line ends at a space.
    [InlineData("가나다라마바사아자차카타파", "가나다라마바사아자차!?카타파.")]    // The first line ends within a long word.
    public void Home_and_End_stay_within_a_line_that_was_broken_automatically(string text, string expectedText)
    {
        field.Label.HasMarkup = false;
        field.Label.Fit = TextFit.WrapWhileTyping;
        field.Label.VerticalAlign = 0f;
        field.Focus();
        field.Type(text);
        field.Type(".");

        PressAndType("?", EditKey.Home);
        PressAndType("!", EditKey.Up, EditKey.End);

        Assert.Equal(expectedText, field.Text);
    }

    void PressAndType(string text, params ReadOnlySpan<EditKey> keys)
    {
        foreach (EditKey key in keys)
            field.Press(key);
        field.Type(text);
    }

    /// <summary>The caret stands before "two" when the key is pressed together with the shift key.</summary>
    [Theory]
    [InlineData("Mina", EditKey.SelectAll)]
    [InlineData("one Mina", EditKey.End)]
    [InlineData("Minatwo", EditKey.Home)]
    public void Typing_replaces_the_selected_text(string expectedText, EditKey key)
    {
        string reportedTexts = "";
        field.ChangedByPlayer = text => reportedTexts += $"{text};";
        field.Text = "one two";
        field.Focus();
        for (int i = 0; i < "two".Length; i++)
            field.Press(EditKey.Left);

        field.Press(key, selects: true);
        field.Type("Mina");

        Assert.Equal(expectedText, field.Text);
        Assert.Equal($"{expectedText};", reportedTexts);
    }

    [Fact]
    public void Dragging_over_a_focused_field_selects_text()
    {
        field.Focus();
        field.Type("가나다라");

        world.Pointer.Press(new Vector2(22f, 20f));
        world.Pointer.Move(new Vector2(62f, 20f));
        world.Pointer.Release();
        field.Press(EditKey.Cut);

        Assert.Equal("가라", field.Text);
        Assert.Equal("나다", world.GetService<IClipboard>().Text);
    }

    [Fact]
    public void An_unfinished_letter_already_replaces_the_selected_text()
    {
        field.Focus();
        field.Type("가라");

        field.Press(EditKey.SelectAll);
        world.Compose("마");
        Assert.Equal("마", field.Label.Text);

        world.Type("마");
        Assert.Equal("마", field.Text);
    }
}
