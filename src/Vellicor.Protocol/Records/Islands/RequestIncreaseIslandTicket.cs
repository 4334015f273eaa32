namespace Roveru77;

/// <summary>Adds tickets for the islands.</summary>
public class RequestIncreaseIslandTicket : iJsonRecord
{
    public eIslandTicketType ticketType;
    public bool purchased;
    public int increaseCount;
}
