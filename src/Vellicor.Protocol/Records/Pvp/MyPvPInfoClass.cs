namespace Roveru77;

/// <summary>The player's PvP results. The arrays are indexed by ePvPType. Their last entry is for the ranking by cleared stages.</summary>
public class MyPvPInfoClass
{
    public int[] rating = new int[9];
    public int[] ranking = new int[9];
    public eRankGrade[] grade = new eRankGrade[9];
    public int totalBattleWin;
    public int totalBattleLose;
}
