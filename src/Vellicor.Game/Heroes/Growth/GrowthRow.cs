namespace Vellicor.Game;

/// <summary>A value as it is, and as it will be.</summary>
public sealed class GrowthRow : Component
{
    const float Height = 84f;

    Label now = null!, next = null!;    // bound by Build

    /// <summary>For effects.</summary>
    public Sprite Icon { get; private set; } = null!;

    public void Show(string now, string next) => (this.now.Text, this.next.Text) = (now, next);

    public static GrowthRow Build(Body body, string name)
    {
        const float valueWidth = 118f;
        ListRow row = Kit.Row(body.Object, body.TakeHeight(Height), background: "well");
        GrowthRow growth = row.Object.AddComponent<GrowthRow>();
        row.AddTitle(Locale.Text(name), TextFit.Wrap).Style = Theme.ValueName;
        growth.now = row.AddColumn(valueWidth, align: TextAlign.Centre);
        growth.now.Fit = TextFit.Wrap;
        growth.Icon = row.AddArrow();
        growth.next = row.AddColumn(valueWidth, align: TextAlign.Centre);
        growth.next.Fit = TextFit.Wrap;
        growth.next.Style = Theme.Value with { Color = Theme.Bonus };
        return growth;
    }
}
