namespace Roveru77;

public class IslandBattleLogDataClass
{
    public IslandBattleLogInfoClass[]? battleLogList;
}

public class IslandBattleLogInfoClass
{
    public int islandLevel;
    public int userNo;
    public string? nickname;
    public int portraitIndex;
    public eBattleResult result;
    public string? date;
}
