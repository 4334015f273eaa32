namespace Roveru77;

/// <summary>Asks for the messages of the guild's chat that are newer than the given one.</summary>
public class RequestGuildChatListClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public int lastChatNo;
}
