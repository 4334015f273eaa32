using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Puts the children that are switched on into rows and columns.</summary>
public sealed class Grid : Component
{
    public int ColumnCount { get; set; } = 1;
    /// <summary>From the start of one cell to the start of the next.</summary>
    public Vector2 CellPitch { get; set; }

    /// <summary>For rows that differ in height: they stand below one another, so far apart, and the pitch doesn't count.</summary>
    public float? RowGap { get; set; }

    /// <summary>How many children were placed last.</summary>
    public int PlacedCount { get; private set; }
    public int RowCount => (PlacedCount + ColumnCount - 1) / ColumnCount;
    public float Height => RowGap is null ? RowCount * CellPitch.Y : stacked;

    float stacked;

    public void Reposition()
    {
        PlacedCount = 0;
        stacked = 0f;
        for (int i = 0; i < Object.ChildCount; i++)
        {
            SceneObject child = Object.GetChild(i);
            if (!child.ActiveSelf || child.IsDestroyed)
                continue;
            child.LocalPosition = RowGap is null
                ? new Vector3(PlacedCount % ColumnCount * CellPitch.X, PlacedCount / ColumnCount * CellPitch.Y, child.LocalPosition.Z)
                : new Vector3(0f, stacked, child.LocalPosition.Z);
            if (RowGap is { } gap)
                stacked += child.GetRequiredComponent<Graphic>().Height + gap;
            PlacedCount++;
        }
        if (Object.GetComponentInParents<ScrollPanel>() is { } scroll)
            scroll.ContentLength = Height;
    }
}
