namespace Roveru77;

public class IslandRequestedBattleInfoClass
{
    public bool usedPurchasedTicket;
}
