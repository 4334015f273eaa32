namespace Roveru77;

/// <summary>Sends a message to the guild's chat.</summary>
public class RequestGuildChatSendClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public string? message;
}
