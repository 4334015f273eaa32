namespace Roveru77;

/// <summary>Sends a text to the server's log.</summary>
public class SendGameLogClass : iJsonRecord
{
    public string? log;
}
