namespace Vellicor.Game;

/// <summary>How the distance between two cells is estimated.</summary>
public enum eHeuristicType
{
    /// <summary>The number of columns between the cells plus the number of rows.</summary>
    Manhattan = 0,
    /// <summary>The length of the straight line between the cells.</summary>
    Euclidean = 1,
    /// <summary>The number of columns between the cells or the number of rows, whichever is larger.</summary>
    Chebyshev = 2,
}
