namespace Roveru77;

/// <summary>The current PvP seasons. The arrays are indexed by ePvPType minus 1, because the type Normal has no seasons.</summary>
public class PvPInfoClass
{
    /// <summary>Number of the current season of each type.</summary>
    public int[] seasonCount = new int[7];
    public string?[] seasonFinishDate = new string?[7];
}
