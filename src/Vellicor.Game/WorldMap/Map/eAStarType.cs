namespace Vellicor.Game;

public enum eAStarType
{
    /// <summary>Finds the shortest path.</summary>
    Normal = 0,
    /// <summary>Prefers cells that lie near the goal. This finds a path sooner, but not always the shortest.</summary>
    BestFirstSearch = 1,
}
