namespace Roveru77;

/// <summary>The current season of the resource islands.</summary>
public class IslandAllInfoClass
{
    public int season;
    public string seasonFinishDate = "";

    /// <summary>The islands in the order of their levels, from level 1.</summary>
    public IslandInfoClass?[]? islandList;
    public MyIslandInfoClass? myIslandInfo;
}

/// <summary>The island that the player occupies, or has occupied last.</summary>
public class MyIslandInfoClass
{
    /// <summary>Whether the player occupies an island now.</summary>
    public bool hasDomination;
    public int islandLevel;
    public string dominationTime = "";

    /// <summary>When the player lost the island, or an empty text while he occupies it.</summary>
    public string finishedDominationTime = "";
}
