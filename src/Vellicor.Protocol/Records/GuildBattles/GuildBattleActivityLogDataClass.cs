namespace Roveru77;

/// <summary>How many battle tickets each member of a guild has left today.</summary>
public class GuildBattleActivityLogDataClass
{
    public GuildBattleActivityLogInfoClass[]? logList;
}

public class GuildBattleActivityLogInfoClass
{
    public int userNo;

    /// <summary>Number of battle tickets that the member has left today.</summary>
    public int ticket;
}
