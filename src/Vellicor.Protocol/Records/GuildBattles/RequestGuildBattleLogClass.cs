namespace Roveru77;

/// <summary>Asks for the latest battles of a guild.</summary>
public class RequestGuildBattleLogClass : iJsonRecord
{
    public int guildNo;
    public eBattleLogType logType;
}
