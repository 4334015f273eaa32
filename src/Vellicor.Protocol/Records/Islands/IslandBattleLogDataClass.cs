namespace Roveru77;

/// <summary>The latest attacks on the player's island.</summary>
public class IslandBattleLogDataClass
{
    public IslandBattleLogInfoClass[]? battleLogList;
}

public class IslandBattleLogInfoClass
{
    public int islandLevel;

    /// <summary>The player who attacked the island.</summary>
    public int userNo;
    public string? nickname;
    public int portraitIndex;
    public eBattleResult result;
    public string? date;
}
