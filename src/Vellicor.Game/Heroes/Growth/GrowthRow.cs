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
        const float valueWidth = 118f, arrow = 32f;
        Rect box = body.TakeHeight(Height);
        Panel panel = Kit.Panel(body.Object, "growth", box);
        GrowthRow row = panel.Object.AddComponent<GrowthRow>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "well");
        float x = box.Width - 2f * valueWidth - arrow - 16f;
        Kit.TranslatedLabel(panel.Object, new Rect(16f, 0f, x - 24f, Height), name, Theme.ValueName, fit: TextFit.Wrap);
        row.now = Kit.Label(panel.Object, new Rect(x, 0f, valueWidth, Height), "", Theme.Value, TextAlign.Centre, TextFit.Wrap);
        row.Icon = Kit.Icon(panel.Object, new Rect(x + valueWidth, (Height - arrow) / 2f, arrow, arrow), "right");
        row.next = Kit.Label(panel.Object, new Rect(x + valueWidth + arrow, 0f, valueWidth, Height),
            "", Theme.Value with { Color = Theme.Bonus }, TextAlign.Centre, TextFit.Wrap);
        return row;
    }
}
