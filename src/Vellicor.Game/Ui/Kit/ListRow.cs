namespace Vellicor.Game;

/// <summary>A row of a list: icon, title, second line, progress, one button.</summary>
public sealed class ListRow : Component
{
    public const float Height = 96f, Pitch = 104f;

    Sprite plate = null!;    // bound by Build
    float width;

    public ItemCell Cell { get; private set; } = null!;
    public Label Title { get; private set; } = null!;
    public Label Line { get; private set; } = null!;

    public bool IsChosen { set => plate.SpriteName = value ? "row chosen" : "row"; }

    /// <summary>Where the row's one button stands.</summary>
    public Rect ButtonBox => new(width - 156f, 12f, 144f, 72f);

    public ProgressBar AddProgress() => Kit.ProgressBar(Object, new Rect(98f, Height - 20f, width - 98f - 176f, 8f));

    internal static ListRow Build(SceneObject parent, float width, string title, string line)
    {
        Panel panel = Kit.Panel(parent, "row", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        ListRow row = panel.Object.AddComponent<ListRow>();
        row.width = width;
        row.plate = Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        row.Cell = Kit.Cell(panel.Object, 12f, 12f, 72f, hasGradeFrame: true);
        row.Title = Kit.Label(panel.Object, new Rect(98f, 12f, width - 98f - 170f, 30f), title, Theme.RowTitle with { Size = 23f });
        row.Line = Kit.Label(panel.Object, new Rect(98f, 44f, width - 98f - 170f, 26f), line, Theme.Hint);
        return row;
    }
}

public static partial class Kit
{
    /// <summary>A list row with texts that are translated already.</summary>
    public static ListRow Row(SceneObject parent, float width, string title, string line) => ListRow.Build(parent, width, title, line);
}
