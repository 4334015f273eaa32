namespace Roveru77;

public class GuildRankingDataClass
{
    public GuildRankingInfoClass? myGuildRanking;
    public GuildRankingInfoClass[]? rankingList;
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
