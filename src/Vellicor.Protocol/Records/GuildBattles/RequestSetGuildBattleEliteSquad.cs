namespace Roveru77;

public class RequestSetGuildBattleEliteSquad : iJsonRecord
{
    public int guildNo;
    public int[]? squad;
}
