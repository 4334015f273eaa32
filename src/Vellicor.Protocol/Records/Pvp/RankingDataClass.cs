namespace Roveru77;

public class RankingDataClass
{
    public RankingInfoClass? myRanking;
    public RankingInfoClass[]? rankingList;
    public int paging;
}

public class RankingInfoClass
{
    public int mainServer;
    public int userNo;
    public ePvPType pvpType;
    public string? nickName;
    public int portraitIndex;
    public int ranking;
    public int rating;
    public eRankGrade rankGrade;
}
