namespace Roveru77;

/// <summary>Asks for an opponent.</summary>
public class RequestSearchPvPClass : iJsonRecord
{
    public string userID = "";
    public ePvPType pvpType;
}
