using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Arranges the children of its object in rows and columns. Children that are switched off leave no gap.</summary>
public sealed class Grid : Component
{
    public int ColumnCount { get; set; } = 1;

    /// <summary>Distance from the start of a cell to that of the next, to the right and down.</summary>
    public Vector2 CellPitch { get; set; }

    /// <summary>
    /// If set, the children form a single column in which each is as high as its graphic, with this gap between them. <see cref="CellPitch"/> is then
    /// ignored.
    /// </summary>
    public float? RowGap { get; set; }

    /// <summary>Number of children that the latest <see cref="Reposition"/> has arranged.</summary>
    public int PlacedCount { get; private set; }

    public int RowCount => (PlacedCount + ColumnCount - 1) / ColumnCount;

    /// <summary>Height of all rows together, including a gap after the last.</summary>
    public float Height => IsSingleColumn ? columnHeight : RowCount * CellPitch.Y;

    /// <summary>Whether the children stand one below the other, each with its own height, instead of in cells of the same size.</summary>
    bool IsSingleColumn => RowGap is not null;

    /// <summary>Height of all children together if <see cref="RowGap"/> is set.</summary>
    float columnHeight;

    /// <summary>Arranges the children, and tells the <see cref="ScrollPanel"/> around them how long its content is now.</summary>
    public void Reposition()
    {
        PlacedCount = 0;
        columnHeight = 0f;
        for (int i = 0; i < Object.ChildCount; i++)
        {
            SceneObject child = Object.GetChild(i);
            if (!child.ActiveSelf || child.IsDestroyed)
                continue;
            if (IsSingleColumn)
                PlaceBelowPrevious(child);
            else
                PlaceInNextCell(child);
            PlacedCount++;
        }

        if (Object.GetComponentInParents<ScrollPanel>() is { } scrollPanel)
            scrollPanel.ContentLength = Height;
    }

    void PlaceBelowPrevious(SceneObject child)
    {
        child.LocalPosition = new Vector3(0f, columnHeight, child.LocalPosition.Z);
        columnHeight += child.GetRequiredComponent<Graphic>().Height + RowGap!.Value;
    }

    void PlaceInNextCell(SceneObject child)
    {
        int column = PlacedCount % ColumnCount;
        int row = PlacedCount / ColumnCount;
        child.LocalPosition = new Vector3(column * CellPitch.X, row * CellPitch.Y, child.LocalPosition.Z);
    }
}
