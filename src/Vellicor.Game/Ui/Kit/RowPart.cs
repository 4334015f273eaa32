namespace Vellicor.Game;

/// <summary>Marks an object that stands in a <see cref="ListRow"/>. It tells the row when the object is shown or hidden, and moves it.</summary>
sealed class RowPart : Component
{
    ListRow row = null!;    // bound by Add
    float width;

    /// <summary>A text whose part is only as wide as its letters.</summary>
    Label? value;

    /// <summary>The width that the part takes in the row.</summary>
    public float Width
    {
        get => value is null ? width : value.TextSize.X + 2f * ListRow.TextMargin;
        set => width = value;
    }

    public static RowPart Add(SceneObject thing, ListRow row, float width)
    {
        RowPart part = thing.AddComponent<RowPart>();
        part.row = row;
        part.width = width;
        return part;
    }

    /// <summary>The same for a text that is aligned right in a box of the largest width that it may take.</summary>
    public static RowPart AddValue(Label value, ListRow row)
    {
        RowPart part = Add(value.Object, row, value.Width + ListRow.TextMargin);
        part.value = value;
        value.Changed = row.RequestArrangement;
        return part;
    }

    /// <param name="x">Distance from the row's left end to the part.</param>
    public void MoveTo(float x) => Object.X = x + Width - width;

    protected override void OnActivate() => row.RequestArrangement();

    protected override void OnDeactivate() => row.RequestArrangement();
}
