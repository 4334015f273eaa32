namespace Roveru77;

/// <summary>Asks for a page of a guild ranking.</summary>
public class RequestGuildRankingClass : iJsonRecord
{
    public int guildNo;
    public eGuildBattleType battleType;

    /// <summary>Number of the page, from 0.</summary>
    public int page;

    /// <summary>Number of the season, or 0 for the current one.</summary>
    public int seasonCount;
}
