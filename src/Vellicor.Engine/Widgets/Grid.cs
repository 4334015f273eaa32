using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Puts the children that are switched on into rows and columns.</summary>
public sealed class Grid : Component
{
    public int Columns { get; set; } = 1;
    /// <summary>From the start of one cell to the start of the next.</summary>
    public Vector2 Pitch { get; set; }

    /// <summary>For rows that differ in height: they stand below one another, so far apart, and the pitch doesn't count.</summary>
    public float? Gap { get; set; }

    /// <summary>How many children were placed last.</summary>
    public int Placed { get; private set; }
    public int Rows => (Placed + Columns - 1) / Columns;
    public float Height => Gap is null ? Rows * Pitch.Y : stacked;

    float stacked;

    public void Reposition()
    {
        Placed = 0;
        stacked = 0f;
        for (int i = 0; i < Object.ChildCount; i++)
        {
            SceneObject child = Object.Child(i);
            if (!child.ActiveSelf || child.IsDestroyed)
                continue;
            child.LocalPosition = Gap is null
                ? new Vector3(Placed % Columns * Pitch.X, Placed / Columns * Pitch.Y, child.LocalPosition.Z)
                : new Vector3(0f, stacked, child.LocalPosition.Z);
            if (Gap is { } gap)
                stacked += child.Need<Graphic>().Height + gap;
            Placed++;
        }
        if (Object.GetAbove<ScrollPanel>() is { } scroll)
            scroll.ContentLength = Height;
    }
}
