namespace Roveru77;

public class RequestGuildRankingClass : iJsonRecord
{
    public int guildNo;
    public eGuildBattleType battleType;
    public int page;
    public int seasonCount;
}
