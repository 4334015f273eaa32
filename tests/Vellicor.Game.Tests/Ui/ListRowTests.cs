/*
 * Builds single rows in an empty world and measures where their parts end up. Apart from the
 * comparison of button sizes, the tests step the world before they measure the labels, because
 * added parts and changed texts only get their final places then. Overlaps are judged by the
 * letters and not by the label boxes: GetLettersBox works out the area that the text covers, and
 * AssertFromLeftToRight compares such areas in pairs.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the rows of which most lists consist. A row arranges its parts by itself.</summary>
public sealed class ListRowTests : IDisposable
{
    const float Width = 600f;
    const string LongText = "Weltdungeon-Reset-Ticket und Abklingzeit";

    readonly World world = new(typeof(Kit).Assembly);

    public void Dispose() => world.Dispose();

    /// <summary>From left to right: a picture, the title with a line below it, a value, and a button.</summary>
    [Theory]
    //          title     line      value
    [InlineData("Gold",   "12",     "5")]
    [InlineData(LongText, "12",     "5")]
    [InlineData(LongText, LongText, "1,234,567,890")]
    [InlineData("Gold",   LongText, "12,330/14,991")]
    public void The_parts_of_a_list_row_never_overlap_however_long_their_texts_are(string title, string line, string value)
    {
        ListRow row = Kit.Row(world.Root, Width);
        // This is measured before the other parts exist, so the test also relies on the picture
        // staying where it is when they are added.
        Rect picture = row.AddCell().Object.GetCanvasBounds();
        Label titleLabel = row.AddTitle(title);
        Label lineLabel = row.AddLine(line);
        Label valueLabel = row.AddValue(value);
        KitButton button = row.AddButton("", onClicked: null);

        world.Step(0.1f);

        AssertFromLeftToRight(picture, GetLettersBox(titleLabel), GetLettersBox(valueLabel), button.Object.GetCanvasBounds());
        AssertFromLeftToRight(picture, GetLettersBox(lineLabel), GetLettersBox(valueLabel), button.Object.GetCanvasBounds());
        // Y grows downwards, so the line has to start at or below the lower edge of the title's
        // last letters.
        Assert.True(GetLettersBox(lineLabel).Y >= GetLettersBox(titleLabel).Bottom);
    }

    [Theory]
    //          title     line      value
    [InlineData("Gold",   "12",     "5")]
    [InlineData(LongText, "12",     "5")]
    [InlineData(LongText, LongText, "1,234,567,890")]
    [InlineData("Gold",   LongText, "12,330/14,991")]
    public void The_texts_of_a_list_row_fit_into_it_and_none_is_cut_off(string title, string line, string value)
    {
        ListRow row = Kit.Row(world.Root, Width);
        Label[] labels = [row.AddTitle(title), row.AddLine(line), row.AddValue(value)];

        world.Step(0.1f);

        Assert.All(labels, label => Assert.False(label.IsTruncated));
        // Canvas positions are compared with the row's height directly, which only works while the
        // row stands at the top of the canvas.
        Assert.All(labels, label => Assert.InRange(GetLettersBox(label).Y, 0f, ListRow.Height));
        Assert.All(labels, label => Assert.InRange(GetLettersBox(label).Bottom, 0f, ListRow.Height));
    }

    [Fact]
    public void The_title_of_a_list_row_uses_the_room_of_a_hidden_button_until_the_button_comes_back()
    {
        ListRow row = Kit.Row(world.Root, Width);
        Label title = row.AddTitle("Gold");
        KitButton button = row.AddButton("", onClicked: null);
        world.Step(0.1f);
        float widthBesideButton = title.Width;

        button.Object.SetActive(false);
        world.Step(0.1f);
        float widthWithoutButton = title.Width;
        button.Object.SetActive(true);
        world.Step(0.1f);

        // The title must gain more than the button's own width, so the gap beside the button has
        // to be freed too. Afterwards the width must return to exactly the old value.
        Assert.True(widthWithoutButton > widthBesideButton + button.Size.X);
        Assert.Equal(widthBesideButton, title.Width);
    }

    [Fact]
    public void When_the_value_of_a_list_row_gets_longer_the_title_makes_room_for_it()
    {
        ListRow row = Kit.Row(world.Root, Width);
        Label title = row.AddTitle(LongText);
        Label value = row.AddValue("1");
        world.Step(0.1f);
        // The row is arranged and drawn once with the short value, so that the longer text meets a
        // finished layout and has to trigger a new one.
        world.Draw(new DrawList());

        value.Text = "1,234,567,890";
        world.Step(0.1f);

        Assert.True(GetLettersBox(title).Right <= GetLettersBox(value).X);
    }

    [Fact]
    public void The_columns_of_two_list_rows_stand_one_below_the_other_whatever_the_rows_contain()
    {
        Label amountOfGold = AddRowWithAmount("Gold", "5");
        Label amountOfTickets = AddRowWithAmount(LongText, "1,234,567");

        world.Step(0.1f);

        // Both rows are added without a position and so lie on the same spot. That is why the
        // whole bounds can be equal, and not just the left edge and the width.
        Assert.Equal(amountOfGold.Object.GetCanvasBounds(), amountOfTickets.Object.GetCanvasBounds());

        Label AddRowWithAmount(string name, string amount)
        {
            ListRow row = Kit.Row(world.Root, Width);
            row.AddTitle(name);
            Label column = row.AddColumn(width: 120f, amount);
            row.AddToolButton("info", onClicked: null);
            return column;
        }
    }

    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    public void The_title_of_a_list_row_stays_inside_the_row_however_many_lines_it_needs(int lines)
    {
        ListRow row = Kit.Row(world.Root, Width / 2f);
        // The number counts copies of the text, not lines. The text has 40 characters, so 20
        // copies with 19 spaces make 819 characters in a row of half the usual width.
        Label title = row.AddTitle(string.Join(' ', Enumerable.Repeat(LongText, lines)));

        world.Step(0.1f);

        Assert.InRange(GetLettersBox(title).Y, 0f, ListRow.Height);
        Assert.InRange(GetLettersBox(title).Bottom, 0f, ListRow.Height);
    }

    /// <summary>A list can contain both kinds of buttons, one below the other.</summary>
    [Theory]
    [InlineData(PersonRow.Height)]
    [InlineData(ListRow.Height)]
    public void Buttons_with_a_price_are_as_large_as_those_without(float rowHeight)
    {
        ListRow row = Kit.Row(world.Root, Width, rowHeight);

        KitButton button = row.AddButton("", onClicked: null);
        PriceButton priceButton = row.AddPriceButton("", eAssetType.Gold, price: 1, onClicked: null);

        // No step comes before this, so both buttons must have their size as soon as they are
        // added.
        Assert.Equal(button.Size, priceButton.KitButton.Size);
    }

    /// <summary>Fails if one of the boxes begins before the previous one ends, or if the last one reaches out of the row.</summary>
    static void AssertFromLeftToRight(params Rect[] boxes)
    {
        // Each box is paired with its right neighbour, so four boxes give three comparisons. Boxes
        // may touch. The final check takes the row to begin at x = 0, and it needs at least one
        // box.
        foreach (var (left, right) in boxes.Zip(boxes.Skip(1)))
            Assert.True(left.Right <= right.X, $"{left} reaches into {right}.");
        Assert.True(boxes[^1].Right <= Width);
    }

    /// <summary>The box round the letters of a text, which can be smaller than the label.</summary>
    static Rect GetLettersBox(Label label)
    {
        Rect box = label.Object.GetCanvasBounds();
        // Only right-aligned text is measured from the right edge; any other alignment counts as
        // starting at the left.
        float x = label.Align == TextAlign.Right ? box.Right - label.TextSize.X : box.X;
        // The alignment is the share of the free height that lies above the text: with a box 40
        // high, text 20 high and an alignment of 0.5, the letters begin 10 below the top.
        float y = box.Y + (box.Height - label.TextSize.Y) * label.VerticalAlign;
        return new Rect(x, y, label.TextSize.X, label.TextSize.Y);
    }
}
