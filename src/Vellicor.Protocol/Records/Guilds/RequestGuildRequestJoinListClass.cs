namespace Roveru77;

/// <summary>Asks for the players who want to join a guild.</summary>
public class RequestGuildRequestJoinListClass : iJsonRecord
{
    public int guildNo;
}
