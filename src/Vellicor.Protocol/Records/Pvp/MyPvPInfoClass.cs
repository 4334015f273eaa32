namespace Roveru77;

/// <summary>The player's standing. Entries go by ePvPType; the last one is the ranking by cleared stage.</summary>
public class MyPvPInfoClass
{
    public int[] rating = new int[9];
    public int[] ranking = new int[9];
    public eRankGrade[] grade = new eRankGrade[9];
    public int totalBattleWin;
    public int totalBattleLose;
}
