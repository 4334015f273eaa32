namespace Roveru77;

public class IslandRequestedBattleVsPlayerClass
{
    public bool usedPurchasedTicket;
    public SaveDataClass? opponent;
    public int battleLogNo;
}
