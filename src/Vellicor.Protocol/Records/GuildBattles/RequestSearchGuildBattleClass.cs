namespace Roveru77;

/// <summary>Asks for another guild to fight against.</summary>
public class RequestSearchGuildBattleClass : iJsonRecord
{
    public eGuildBattleType battleType;
    public int guildNo;
}
