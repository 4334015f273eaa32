namespace Roveru77;

public class IslandParticipantResult
{
    public bool participant;
    public bool usedPurchasedTicket;
}
