namespace Vellicor.Game;

/// <summary>A row with the icon of an asset or item on the left, a text that says what the amount means, and the amount on the right.</summary>
public sealed class AmountRow : Component
{
    public const float Height = 52f;

    Sprite icon = null!;    // assigned by Build
    Label captionLabel = null!, amountLabel = null!;

    public SceneObject IconObject => icon.Object;

    /// <summary>What the amount means; already translated. Line breaks become spaces.</summary>
    public string Caption { set => captionLabel.Text = value.ReplaceLineEndings(" "); }

    /// <param name="koreanCaption">The text, which the method translates; empty when <see cref="Caption"/> is set later.</param>
    /// <param name="onIconTouched">Called with this row when the player touches the icon.</param>
    public static AmountRow Build(Body body, string koreanCaption, Action<AmountRow> onIconTouched)
    {
        ListRow row = Kit.Row(body.Object, body.ReserveBox(Height), background: "well");
        AmountRow amountRow = row.Object.AddComponent<AmountRow>();
        amountRow.icon = row.AddIcon(atlas: null, name: "");
        amountRow.icon.Object.AddComponent<Button>().Clicked = () => onIconTouched(amountRow);
        amountRow.captionLabel = row.AddTitle();
        amountRow.captionLabel.Style = Theme.ValueName;
        amountRow.amountLabel = row.AddValue();
        if (koreanCaption.Length > 0)
            amountRow.Caption = Locale.Text(koreanCaption);
        return amountRow;
    }

    /// <param name="isShort">Whether the player has less than is needed.</param>
    public void Show(Atlas? atlas, string sprite, long value, bool isShort = false)
    {
        icon.SetPicture(atlas, sprite);
        amountLabel.Text = value.ToNumberFormat();
        amountLabel.Style = Theme.Amount with { Color = isShort ? Theme.ShortageColor : Color.White };
    }
}
