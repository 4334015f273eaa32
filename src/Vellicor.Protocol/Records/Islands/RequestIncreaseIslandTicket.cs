/*
 * Adds increaseCount island tickets of one type, and tells whether they were purchased.
 */
namespace Roveru77;

public class RequestIncreaseIslandTicket : iJsonRecord
{
    public eIslandTicketType ticketType;
    public bool purchased;
    public int increaseCount;
}
