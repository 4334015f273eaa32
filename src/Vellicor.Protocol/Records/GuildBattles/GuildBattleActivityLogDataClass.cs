namespace Roveru77;

/// <summary>How many guild battles each member has fought.</summary>
public class GuildBattleActivityLogDataClass
{
    public GuildBattleActivityLogInfoClass[]? logList;
}

public class GuildBattleActivityLogInfoClass
{
    public int userNo;

    /// <summary>Number of battle tickets that the member has used.</summary>
    public int ticket;
}
