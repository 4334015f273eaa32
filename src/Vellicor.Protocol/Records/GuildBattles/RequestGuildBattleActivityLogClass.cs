namespace Roveru77;

public class RequestGuildBattleActivityLogClass : iJsonRecord
{
    public int guildNo;
    public int[]? guildMemberNo;
}
