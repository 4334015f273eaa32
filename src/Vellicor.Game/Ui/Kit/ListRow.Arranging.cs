using System.Numerics;

namespace Vellicor.Game;

/// <summary>Calculates the positions of a row's parts, at the end of each frame in which one of them has changed.</summary>
public sealed partial class ListRow
{
    /// <summary>Free room at the left and right end of a row.</summary>
    const float Inset = 12f;

    /// <summary>Free room between two parts of a row.</summary>
    const float Gap = 8f;

    /// <summary>Additional free room on both sides of texts and values.</summary>
    internal const float TextMargin = 4f;

    /// <summary>Height of framed pictures and of buttons, as a ratio of the row's height.</summary>
    const float PartRatio = 0.75f;

    /// <summary>Height of the shadow that is painted into the picture of a raised row, at its lower edge.</summary>
    const float PaintedShadowOfRaisedRow = 3f;

    /// <summary>Height of an icon without a frame, as a ratio of the row's height.</summary>
    const float IconRatio = 0.64f;

    /// <summary>The ratio of the row's width that a value may take before its letters shrink.</summary>
    const float MaxValueRatio = 0.55f;

    readonly List<RowPart> parts = [];
    KitButton? rowButton;
    Sprite background = null!;    // assigned by Build, like the next three
    SceneObject content = null!;
    Vector2 size;
    float paintedShadowHeight;

    /// <summary>The texts, and the part of the row that contains them. Null in a row without texts.</summary>
    RowTexts? texts;
    RowPart? textPart;

    /// <summary>Whether no part has changed since the positions were calculated.</summary>
    bool isArranged;

    internal static ListRow Build(SceneObject parent, Rect box, string background)
    {
        Panel panel = Kit.Panel(parent, "row", box);
        ListRow row = panel.Object.AddComponent<ListRow>();
        row.background = Kit.NineSlice(panel.Object, panel.Box, background);
        row.content = panel.Object;
        row.size = panel.Size;
        bool isRaised = background != "well";
        row.paintedShadowHeight = isRaised ? PaintedShadowOfRaisedRow : 0f;
        return row;
    }

    internal static ListRow BuildClickable(SceneObject parent, Rect box, Action? onClicked)
    {
        KitButton button = KitButton.Build(parent, box, "row", onClicked);
        ListRow row = button.Object.AddComponent<ListRow>();
        row.rowButton = button;
        row.content = button.Face;
        row.size = button.Size;
        row.paintedShadowHeight = PaintedShadowOfRaisedRow;
        return row;
    }

    /// <summary>Called when a part of the row was shown, hidden or resized.</summary>
    internal void RequestArrangement() => isArranged = false;

    /// <summary>Moves all parts to their positions, unless nothing has changed since the previous call.</summary>
    internal void Arrange()
    {
        if (isArranged)
            return;
        if (textPart is not null)
        {
            textPart.Width = GetWidthForTexts();
            texts!.Arrange(textPart.Width);
        }
        float x = Inset;
        foreach (RowPart part in parts)
        {
            if (!part.Object.ActiveSelf)
                continue;
            part.MoveTo(x);
            x += part.Width + Gap;
        }
        isArranged = true;
    }

    /// <summary>The width that remains for the title and the lines when all other parts have theirs.</summary>
    float GetWidthForTexts()
    {
        float width = size.X - 2f * Inset;
        foreach (RowPart part in parts)
            if (part != textPart && part.Object.ActiveSelf)
                width -= part.Width + Gap;
        return width;
    }

    RowTexts GetOrBuildTexts()
    {
        if (texts is null)
        {
            texts = RowTexts.Build(content, this, size.Y);
            texts.Object.Y = GetTop(size.Y);
            const float widthUntilArranged = 0f;
            textPart = RowPart.Add(texts.Object, this, widthUntilArranged);
            parts.Add(textPart);
        }
        return texts;
    }

    protected override void OnLateFrame() => Arrange();

    /// <summary>Adds a part to the right of all others, and centres it vertically.</summary>
    T AddPart<T>(T part, float width, float height) where T : Component
    {
        part.Object.Y = GetTop(height);
        parts.Add(RowPart.Add(part.Object, this, width));
        return part;
    }

    /// <summary>
    /// The Y position of a part that is centred vertically. The shadow at the lower edge of the background doesn't count as height of the row.
    /// </summary>
    float GetTop(float height) => MathF.Floor((size.Y - paintedShadowHeight - height) / 2f);

    float GetPartHeight(float maxHeight) => MathF.Min(MathF.Floor(size.Y * PartRatio), maxHeight);
}

public static partial class Kit
{
    public static ListRow Row(SceneObject list, float width, float height = ListRow.Height)
    {
        ListRow row = Row(list, new Rect(0f, 0f, width, height));
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        return row;
    }

    /// <summary>A row outside of lists, at a given position.</summary>
    /// <param name="background">A nine-slice: "row" is raised, "well" is sunk.</param>
    public static ListRow Row(SceneObject parent, Rect box, string background = "row") => ListRow.Build(parent, box, background);

    /// <summary>
    /// A row above a list that contains the headings of the columns. Give it a title, and then columns with the same widths as in the list's rows:
    /// then each heading is above its column.
    /// </summary>
    public static ListRow HeadingRow(SceneObject parent, Rect box) =>
        Row(parent, box with { X = box.X + ListPanel.WellInset, Width = box.Width - 2f * ListPanel.WellInset }, background: "");

    /// <summary>A row of a list that can be touched as a whole.</summary>
    /// <param name="onClicked">Can be given later as <see cref="ListRow.Clicked"/>.</param>
    public static ListRow ClickableRow(SceneObject list, float width, float height = ListRow.Height, Action? onClicked = null)
    {
        ListRow row = ClickableRow(list, new Rect(0f, 0f, width, height), onClicked);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        return row;
    }

    /// <summary>A row outside of lists, at a given position, that can be touched as a whole.</summary>
    public static ListRow ClickableRow(SceneObject parent, Rect box, Action? onClicked = null) => ListRow.BuildClickable(parent, box, onClicked);
}
