namespace Roveru77;

/// <summary>Asks where the latest version of the game can be downloaded.</summary>
public class RequestNewAppURLClass : iJsonRecord
{
    public string? package;
    public eSystemOS clientOS;
}
