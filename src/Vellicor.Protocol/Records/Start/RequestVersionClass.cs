namespace Roveru77;

/// <summary>Asks for the latest version of the game.</summary>
public class RequestVersionClass : iJsonRecord
{
    public string? package;
    public eSCENE requestScene;
    public string? userID;
    public eSystemOS clientOS;
}
