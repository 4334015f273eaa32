namespace Vellicor.Game.Tests;

public sealed class ListRowTests : IDisposable
{
    const float Width = 600f;
    const string LongText = "Weltdungeon-Reset-Ticket und Abklingzeit";

    readonly World world = new(typeof(Kit).Assembly);

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("Gold", "12", "5")]
    [InlineData(LongText, "12", "5")]
    [InlineData(LongText, LongText, "1,234,567,890")]
    [InlineData("Gold", LongText, "12,330/14,991")]
    public void Parts_stand_side_by_side_whatever_their_texts_are(string title, string line, string value)
    {
        ListRow row = Kit.Row(world.Root, Width);
        ItemCell cell = row.AddCell();
        Label titleLabel = row.AddTitle(title);
        Label lineLabel = row.AddLine(line);
        Label valueLabel = row.AddValue(value);
        KitButton button = row.AddButton("", onClicked: null);

        world.Step(0.1f);

        Assert.True(GetLettersBox(titleLabel).X >= cell.Object.GetCanvasBounds().Right);
        Assert.True(GetLettersBox(valueLabel).X >= MathF.Max(GetLettersBox(titleLabel).Right, GetLettersBox(lineLabel).Right));
        Assert.True(button.Object.GetCanvasBounds().X >= GetLettersBox(valueLabel).Right);
        Assert.True(button.Object.GetCanvasBounds().Right <= Width);
        Assert.True(GetLettersBox(titleLabel).Y >= 0f);
        Assert.True(GetLettersBox(lineLabel).Y >= GetLettersBox(titleLabel).Bottom);
        Assert.True(GetLettersBox(lineLabel).Bottom <= ListRow.Height);
        Assert.False(titleLabel.IsTruncated || lineLabel.IsTruncated || valueLabel.IsTruncated);
    }

    [Fact]
    public void Texts_get_the_room_of_what_is_hidden_and_give_it_back()
    {
        ListRow row = Kit.Row(world.Root, Width);
        Label title = row.AddTitle("Gold");
        KitButton button = row.AddButton("", onClicked: null);
        world.Step(0.1f);
        float widthBesideButton = title.Width;

        button.Object.SetActive(false);
        world.Step(0.1f);
        Assert.True(title.Width > widthBesideButton + button.Size.X);

        button.Object.SetActive(true);
        world.Step(0.1f);
        Assert.Equal(widthBesideButton, title.Width);
    }

    [Fact]
    public void A_value_that_grows_after_it_was_drawn_takes_room_from_the_title()
    {
        ListRow row = Kit.Row(world.Root, Width);
        Label title = row.AddTitle(LongText);
        Label value = row.AddValue("1");
        world.Step(0.1f);
        world.Draw(new DrawList());

        value.Text = "1,234,567,890";
        world.Step(0.1f);

        Assert.True(GetLettersBox(title).Right <= GetLettersBox(value).X);
    }

    [Fact]
    public void Columns_stand_below_one_another_in_all_rows()
    {
        (string Name, string Amount)[] assets = [("Gold", "5"), (LongText, "1,234,567")];
        Label[] amounts = [.. assets.Select(asset =>
        {
            ListRow row = Kit.Row(world.Root, Width);
            row.AddTitle(asset.Name);
            Label amount = row.AddColumn(width: 120f, asset.Amount);
            row.AddToolButton("info", onClicked: null);
            return amount;
        })];

        world.Step(0.1f);

        Assert.Equal(amounts[0].Object.GetCanvasBounds(), amounts[1].Object.GetCanvasBounds());
    }

    [Theory]
    [InlineData(2)]
    [InlineData(20)]
    public void A_long_title_stays_inside_its_row(int repetitions)
    {
        ListRow row = Kit.Row(world.Root, Width / 2f);
        Label title = row.AddTitle(string.Join(' ', Enumerable.Repeat(LongText, repetitions)));

        world.Step(0.1f);

        Rect letters = GetLettersBox(title);
        Assert.True(letters.Y >= 0f && letters.Bottom <= ListRow.Height);
    }

    /// <summary>A list can contain both kinds of buttons, one below the other.</summary>
    [Theory]
    [InlineData(PersonRow.Height)]
    [InlineData(ListRow.Height)]
    public void Buttons_are_equally_high_with_and_without_a_price(float rowHeight)
    {
        ListRow row = Kit.Row(world.Root, Width, rowHeight);
        KitButton button = row.AddButton("", onClicked: null);
        PriceButton priceButton = row.AddPriceButton("", eAssetType.Gold, price: 1, onClicked: null);

        Assert.Equal(button.Size, priceButton.KitButton.Size);
    }

    /// <summary>The box round the letters of a text, which can be smaller than the label.</summary>
    static Rect GetLettersBox(Label label)
    {
        Rect box = label.Object.GetCanvasBounds();
        float x = label.Align == TextAlign.Right ? box.Right - label.TextSize.X : box.X;
        float y = box.Y + (box.Height - label.TextSize.Y) * label.VerticalAlign;
        return new Rect(x, y, label.TextSize.X, label.TextSize.Y);
    }
}
