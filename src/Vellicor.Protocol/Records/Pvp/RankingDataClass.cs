namespace Roveru77;

/// <summary>A page of a ranking of players.</summary>
public class RankingDataClass
{
    /// <summary>The player himself, wherever he is ranked.</summary>
    public RankingInfoClass? myRanking;
    public RankingInfoClass[]? rankingList;

    /// <summary>Number of players on a full page. A page with fewer is the last one.</summary>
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
