namespace Vellicor.Game;

/// <summary>A row of the title screen's lists: icon, text, an arrow on the right.</summary>
static class TitleRow
{
    public const float Height = 60f, Pitch = 68f;

    /// <summary>Free for marks before the arrow.</summary>
    public const float MarkWidth = 100f;

    /// <param name="text">Already translated.</param>
    public static KitButton Build(SceneObject parent, float width, string icon, string text, string arrow = "right")
    {
        KitButton row = KitButton.Build(parent, new Rect(0f, 0f, width, Height), "row", clicked: null);
        Kit.Icon(row.Content, new Rect(14f, 9f, 40f, 40f), icon);
        row.Caption = Kit.Label(row.Content, new Rect(68f, 0f, width - 68f - 58f, Height - 4f), text, Theme.RowTitle with { Size = 23f });
        row.Caption.HasMarkup = false;    // players' names stand here
        Kit.Icon(row.Content, new Rect(width - 56f, 13f, 32f, 32f), arrow);
        return row;
    }
}
