namespace Roveru77;

public class RequestGuildChatListClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public int lastChatNo;
}
