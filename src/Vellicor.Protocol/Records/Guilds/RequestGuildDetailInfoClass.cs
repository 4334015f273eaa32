namespace Roveru77;

/// <summary>Asks for the details of any guild.</summary>
public class RequestGuildDetailInfoClass : iJsonRecord
{
    public int guildNo;
}
