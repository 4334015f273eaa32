namespace Roveru77;

public class RequestSendGuildBattleWinClass : iJsonRecord
{
    public int guildNo;
    public int pvpNo;
}
