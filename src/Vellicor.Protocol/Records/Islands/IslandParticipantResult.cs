namespace Roveru77;

/// <summary>Whether the player takes part in the season of the islands, after he has joined or left.</summary>
public class IslandParticipantResult
{
    public bool participant;

    /// <summary>Whether leaving has cost a ticket that the player had bought.</summary>
    public bool usedPurchasedTicket;
}
