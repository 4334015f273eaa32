namespace Roveru77;

/// <summary>The results of a guild in its battles. The arrays are indexed by eGuildBattleType.</summary>
public class GuildCurrentBattleInfoClass
{
    public int totalWin;
    public int totalLose;
    public eRankGrade[] rankGrade = new eRankGrade[4];
    public int[] rankRating = new int[4];
    public int[] rankRanking = new int[4];
}
