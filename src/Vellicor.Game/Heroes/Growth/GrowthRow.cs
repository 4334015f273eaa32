namespace Vellicor.Game;

/// <summary>A row that shows a value before and after an upgrade, with an arrow in between.</summary>
public sealed class GrowthRow : Component
{
    const float Height = 84f;

    Label currentValue = null!, nextValue = null!;    // assigned by Build

    /// <summary>The arrow between the values, on which the effect of an upgrade is shown.</summary>
    public Sprite Icon { get; private set; } = null!;

    public void Show(string currentValue, string nextValue)
    {
        this.currentValue.Text = currentValue;
        this.nextValue.Text = nextValue;
    }

    /// <param name="name">The Korean source text of the value's name.</param>
    public static GrowthRow Build(Body body, string name)
    {
        const float valueWidth = 118f;

        ListRow row = Kit.Row(body.Object, body.ReserveBox(Height), background: "well");
        GrowthRow growth = row.Object.AddComponent<GrowthRow>();
        row.AddTitle(Locale.Text(name)).Style = Theme.ValueName;
        growth.currentValue = row.AddColumn(valueWidth, align: TextAlign.Centre);
        growth.currentValue.Fit = TextFit.Wrap;
        growth.Icon = row.AddArrow();
        growth.nextValue = row.AddColumn(valueWidth, align: TextAlign.Centre);
        growth.nextValue.Fit = TextFit.Wrap;
        growth.nextValue.Style = Theme.Value with { Color = Theme.Bonus };
        return growth;
    }
}
