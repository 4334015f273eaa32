namespace Roveru77;

public class GuildBattleActivityLogDataClass
{
    public GuildBattleActivityLogInfoClass[]? logList;
}

public class GuildBattleActivityLogInfoClass
{
    public int userNo;
    public int ticket;
}
