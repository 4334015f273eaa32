namespace Roveru77;

/// <summary>The island season. The islands come in the order of their levels.</summary>
public class IslandAllInfoClass
{
    public int season;
    public string seasonFinishDate = "";
    public IslandInfoClass?[]? islandList;
    public MyIslandInfoClass? myIslandInfo;
}

public class MyIslandInfoClass
{
    public bool hasDomination;
    public int islandLevel;
    public string dominationTime = "";
    public string finishedDominationTime = "";
}
