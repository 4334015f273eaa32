using System.Numerics;

namespace Vellicor.Game;

/// <summary>A cell of the walk grid on which players and workers can walk.</summary>
/// <param name="x">The row of the cell. See <see cref="Row"/>.</param>
/// <param name="y">The column of the cell. See <see cref="Column"/>.</param>
public sealed class Node(int x, int y, Vector3 localPos)
{
    /// <summary>The row of the cell, not the column: counted over all pages, from the top of the highest page.</summary>
    public int Row { get; } = x;

    /// <summary>The column of the cell, not the row.</summary>
    public int Column { get; } = y;

    // The following fields contain the state of the last search by AStar.

    /// <summary>The previous cell on the path that led to this one.</summary>
    internal Node? parent;

    /// <summary>Whether the search has reached the cell, and whether it has already continued from there.</summary>
    internal bool isOpened, isClosed;

    /// <summary>The cost of the path from the start to the cell.</summary>
    internal int G;

    /// <summary>The sum of G and the estimated cost from the cell to the end.</summary>
    internal int F;

    /// <summary>Gets the cell's position on the forest's land.</summary>
    public Vector3 GetLocalPos() => localPos;

    /// <summary>Clears the state of the last search.</summary>
    internal void Reset()
    {
        parent = null;
        isOpened = isClosed = false;
        G = F = 0;
    }
}
