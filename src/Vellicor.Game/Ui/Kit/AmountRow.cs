namespace Vellicor.Game;

/// <summary>An icon, what the amount means, and the amount. A touch on the icon names the thing.</summary>
public sealed class AmountRow : Component
{
    public const float Height = 52f;

    const float Left = 56f, Right = 16f, Gap = 12f;

    Sprite icon = null!;    // bound by Build
    Label name = null!, amount = null!;

    public SceneObject IconObject => icon.Object;

    /// <summary>Already translated. It stands in one line.</summary>
    public string Name { set => name.Text = value.ReplaceLineEndings(" "); }

    public static AmountRow Build(Body body, string name, Action<AmountRow> touched)
    {
        const float iconSize = 32f;
        Rect box = body.TakeHeight(Height);
        Panel panel = Kit.Panel(body.Object, "amount", box);
        AmountRow row = panel.Object.AddComponent<AmountRow>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "well");
        row.icon = Kit.Icon(panel.Object, new Rect(12f, (Height - iconSize) / 2f, iconSize, iconSize), atlas: null, "");
        row.icon.Object.AddComponent<Button>().Clicked = () => touched(row);
        row.name = Kit.Label(panel.Object, new Rect(Left, 0f, box.Width - Left - Right, Height), "", Theme.ValueName);
        row.amount = Kit.Label(panel.Object, new Rect(box.Width * 0.5f, 0f, box.Width * 0.5f - Right, Height), "", Theme.Amount, TextAlign.Right);
        if (name.Length > 0)
            row.Name = Locale.Text(name);
        return row;
    }

    /// <param name="isShort">Less than is needed.</param>
    public void Show(Atlas? atlas, string sprite, long value, bool isShort = false)
    {
        icon.SetPicture(atlas, sprite);
        amount.Text = value.ToNumberFormat();
        amount.Style = Theme.Amount with { Color = isShort ? Theme.ShortageColor : Color.White };
        name.Width = amount.Object.X + amount.Width - amount.TextSize.X - Gap - Left;
    }
}
