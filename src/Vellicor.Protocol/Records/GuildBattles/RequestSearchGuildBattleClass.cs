namespace Roveru77;

public class RequestSearchGuildBattleClass : iJsonRecord
{
    public eGuildBattleType battleType;
    public int guildNo;
}
