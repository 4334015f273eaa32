namespace Roveru77;

public class RequestSendGuildBattleWinClass : iJsonRecord
{
    public int guildNo;

    /// <summary>Number of the battle, from <see cref="SearchGuildBattleResultClass"/>.</summary>
    public int pvpNo;
}
