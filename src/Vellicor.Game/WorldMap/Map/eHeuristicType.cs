namespace Vellicor.Game;

/// <summary>How the distance between two cells is estimated.</summary>
public enum eHeuristicType
{
    /// <summary>The sum of columns and rows.</summary>
    Manhattan = 0,
    /// <summary>The length of the straight line.</summary>
    Euclidean = 1,
    /// <summary>The number of columns or of rows, whichever is larger.</summary>
    Chebyshev = 2,
}
