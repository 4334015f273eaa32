namespace Roveru77;

/// <summary>Asks for the player's latest PvP battles.</summary>
public class RequestBattleLogClass : iJsonRecord
{
    public string? userID;
    public eBattleLogType logType;
}
