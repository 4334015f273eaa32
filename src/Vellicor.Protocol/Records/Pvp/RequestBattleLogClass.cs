namespace Roveru77;

public class RequestBattleLogClass : iJsonRecord
{
    public string? userID;
    public eBattleLogType logType;
}
