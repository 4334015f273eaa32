namespace Vellicor.Game;

/// <summary>A row of the title screen's lists: an icon and a name. Callers add an arrow at the right end.</summary>
static class TitleRow
{
    /// <summary>Height of the row, and the distance from its top to the top of the next row.</summary>
    public const float Height = 60f, Pitch = 68f;

    /// <param name="name">The text of the row, which is shown as it is. Markup in the text has no effect.</param>
    public static ListRow Build(SceneObject parent, float width, string icon, string name)
    {
        ListRow row = Kit.ClickableRow(parent, width, Height);
        row.AddIcon(icon);
        row.AddTitle(name).HasMarkup = false;
        return row;
    }
}
