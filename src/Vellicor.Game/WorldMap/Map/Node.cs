using System.Numerics;

namespace Vellicor.Game;

/// <summary>A cell of the walk grid on which players and workers can walk.</summary>
public sealed class Node(int row, int column, Vector3 position)
{
    /// <summary>The row of the cell, counted over all pages from the top of the highest page.</summary>
    public int Row { get; } = row;

    public int Column { get; } = column;

    /// <summary>The cell's position on the forest's land.</summary>
    public Vector3 Position { get; } = position;

    // The following fields belong to the last search by AStar.

    /// <summary>The previous cell on the path that led to this one.</summary>
    internal Node? parent;

    /// <summary>Whether the search has reached the cell, and whether it has already continued from there.</summary>
    internal bool isOpened, isClosed;

    /// <summary>
    /// The cost of the path from the start to the cell. If the search reaches the cell again, it replaces this number by the cost of the last step, because the
    /// map's pictures were made for the paths that result from this.
    /// </summary>
    internal int costFromStart;

    /// <summary>The cost from the start and the estimated cost to the end, as calculated when the search first reached the cell.</summary>
    internal int estimatedTotalCost;

    /// <summary>Clears the state of the last search.</summary>
    internal void Reset()
    {
        parent = null;
        isOpened = isClosed = false;
        costFromStart = 0;
        estimatedTotalCost = 0;
    }
}
