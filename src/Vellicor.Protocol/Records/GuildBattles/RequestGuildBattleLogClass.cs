namespace Roveru77;

public class RequestGuildBattleLogClass : iJsonRecord
{
    public int guildNo;
    public eBattleLogType logType;
}
