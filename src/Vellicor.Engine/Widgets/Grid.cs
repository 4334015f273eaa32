using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Puts the children that are switched on into rows and columns.</summary>
public sealed class Grid : Component
{
    public int Columns { get; set; } = 1;
    /// <summary>From the start of one cell to the start of the next.</summary>
    public Vector2 Pitch { get; set; }

    /// <summary>How many children were placed last.</summary>
    public int Placed { get; private set; }
    public int Rows => (Placed + Columns - 1) / Columns;
    public float Height => Rows * Pitch.Y;

    public void Reposition()
    {
        Placed = 0;
        for (int i = 0; i < Object.ChildCount; i++)
        {
            SceneObject child = Object.Child(i);
            if (!child.ActiveSelf || child.IsDestroyed)
                continue;
            child.LocalPosition = new Vector3(Placed % Columns * Pitch.X, Placed / Columns * Pitch.Y, child.LocalPosition.Z);
            Placed++;
        }
        if (Object.GetAbove<ScrollPanel>() is { } scroll)
            scroll.ContentLength = Height;
    }
}
