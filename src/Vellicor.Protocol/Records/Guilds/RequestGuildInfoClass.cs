namespace Roveru77;

/// <summary>Asks for the player's own guild. Other requests about it use the same record.</summary>
public class RequestGuildInfoClass : iJsonRecord
{
    public string? userID;
    public int guildNo;

    /// <summary>Whether the server must read the guild anew, as right after the player has joined it.</summary>
    public bool needToForceUpdate;
}
