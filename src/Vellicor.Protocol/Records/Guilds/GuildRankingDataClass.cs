namespace Roveru77;

/// <summary>A page of a guild ranking.</summary>
public class GuildRankingDataClass
{
    /// <summary>The player's own guild, wherever it is ranked.</summary>
    public GuildRankingInfoClass? myGuildRanking;
    public GuildRankingInfoClass[]? rankingList;

    /// <summary>Number of guilds on a full page. A page with fewer is the last one.</summary>
    public int paging;
}

public class GuildRankingInfoClass
{
    public int guildNo;
    public int guildMark;
    public string? guildName;
    public eGuildBattleType battleType;
    public int ranking;
    public int rating;
    public eRankGrade rankGrade;
}
