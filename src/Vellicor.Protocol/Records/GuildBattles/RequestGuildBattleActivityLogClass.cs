namespace Roveru77;

/// <summary>Asks how many battle tickets members of a guild have left today.</summary>
public class RequestGuildBattleActivityLogClass : iJsonRecord
{
    public int guildNo;
    public int[]? guildMemberNo;
}
