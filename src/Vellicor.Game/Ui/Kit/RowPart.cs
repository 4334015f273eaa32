namespace Vellicor.Game;

/// <summary>A component of each object in a <see cref="ListRow"/>. It tells the row when the object is shown or hidden, and moves the object.</summary>
sealed class RowPart : Component
{
    ListRow row = null!;    // assigned by Add

    /// <summary>Width of the object. A value is often narrower: only its letters take room in the row.</summary>
    float width;

    /// <summary>The text whose letters decide how wide the part is; null for a part of fixed width.</summary>
    Label? value;

    /// <summary>The width that the part takes in the row.</summary>
    public float Width
    {
        get => value is null ? width : value.TextSize.X + 2f * ListRow.TextMargin;
        set => width = value;
    }

    public static RowPart Add(SceneObject rowObject, ListRow row, float width)
    {
        RowPart part = rowObject.AddComponent<RowPart>();
        part.row = row;
        part.width = width;
        row.RequestArrangement();
        return part;
    }

    /// <summary>Adds a part that is as wide as the letters of its text.</summary>
    /// <param name="value">A label that is as wide as the text may become. Its text is aligned to the right.</param>
    public static RowPart AddValue(Label value, ListRow row)
    {
        RowPart part = Add(value.Object, row, value.Width + ListRow.TextMargin);
        part.value = value;
        value.Changed = row.RequestArrangement;
        return part;
    }

    /// <summary>
    /// Moves the object so that its visible part begins at x. A label may be wider than its text, which is at the label's right end. Such a label begins
    /// further left than x.
    /// </summary>
    /// <param name="x">Distance from the row's left end.</param>
    public void MoveTo(float x) => Object.X = x + Width - width;

    protected override void OnActivate() => row.RequestArrangement();

    protected override void OnDeactivate() => row.RequestArrangement();
}
