namespace Roveru77;

public class IslandRequestedBattleInfoClass
{
    /// <summary>Whether the battle has cost a ticket that the player had bought.</summary>
    public bool usedPurchasedTicket;
}
