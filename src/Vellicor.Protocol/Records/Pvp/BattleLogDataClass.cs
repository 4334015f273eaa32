namespace Roveru77;

public class BattleLogDataClass
{
    public BattleLogInfoClass[]? battleLogList;
}

public class BattleLogInfoClass
{
    public ePvPType pvpType;
    public int mainServer;
    public int userNo;
    public string? nickname;
    public int portraitIndex;
    public eBattleResult result;
    public string? date;
}
