/*
 * Asks for a PvP opponent, who comes in SearchPvPResultClass with the battle's number.
 */
namespace Roveru77;

public class RequestSearchPvPClass : iJsonRecord
{
    public string userID = "";
    public ePvPType pvpType;
}
