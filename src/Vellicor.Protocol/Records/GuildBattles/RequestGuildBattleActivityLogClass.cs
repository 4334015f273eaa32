namespace Roveru77;

/// <summary>Asks how many guild battles each member has fought.</summary>
public class RequestGuildBattleActivityLogClass : iJsonRecord
{
    public int guildNo;
    public int[]? guildMemberNo;
}
