using System.Numerics;

namespace Vellicor.Game;

/// <summary>A cell of the walk grid that can be walked on.</summary>
public sealed class Node(int x, int y, Vector3 localPos)
{
    /// <summary>Its row in the whole grid, from the top of the highest page.</summary>
    public int x { get; } = x;

    /// <summary>Its column.</summary>
    public int y { get; } = y;

    // What the last search left here.
    internal Node? parent;
    internal bool isOpened, isClosed;
    internal int G, F;

    /// <summary>Its place on the forest's land.</summary>
    public Vector3 GetLocalPos() => localPos;

    internal void Reset()
    {
        parent = null;
        isOpened = isClosed = false;
        G = F = 0;
    }
}
