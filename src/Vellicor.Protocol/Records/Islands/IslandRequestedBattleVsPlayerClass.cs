namespace Roveru77;

/// <summary>The opponent in a battle for another player's place on an island.</summary>
public class IslandRequestedBattleVsPlayerClass
{
    public bool usedPurchasedTicket;
    public SaveDataClass? opponent;

    /// <summary>Number of the battle, by which the client later reports that it has won.</summary>
    public int battleLogNo;
}
