namespace Vellicor.Game;

/// <summary>A row that shows a value before and after an upgrade, with an arrow in between.</summary>
public sealed class GrowthRow : Component
{
    const float Height = 84f;

    Label currentValueLabel = null!, nextValueLabel = null!;    // assigned by Build

    /// <summary>The arrow between the two values. The visual effect of an upgrade is shown on it.</summary>
    public Sprite Arrow { get; private set; } = null!;

    public void Show(string currentValue, string nextValue)
    {
        currentValueLabel.Text = currentValue;
        nextValueLabel.Text = nextValue;
    }

    /// <param name="name">The value's name in Korean.</param>
    public static GrowthRow Build(Body body, string name)
    {
        const float valueWidth = 118f;

        ListRow row = Kit.Row(body.Object, body.ReserveBox(Height), background: "well");
        GrowthRow growthRow = row.Object.AddComponent<GrowthRow>();
        row.AddTitle(Locale.Text(name)).Style = Theme.ValueName;
        growthRow.currentValueLabel = row.AddColumn(valueWidth, align: TextAlign.Centre);
        growthRow.currentValueLabel.Fit = TextFit.Wrap;
        growthRow.Arrow = row.AddArrow();
        growthRow.nextValueLabel = row.AddColumn(valueWidth, align: TextAlign.Centre);
        growthRow.nextValueLabel.Fit = TextFit.Wrap;
        growthRow.nextValueLabel.Style = Theme.Value with { Color = Theme.Bonus };
        return growthRow;
    }
}
