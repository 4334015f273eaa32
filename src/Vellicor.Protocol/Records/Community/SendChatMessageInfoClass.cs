namespace Roveru77;

public class SendChatMessageInfoClass : iJsonRecord
{
    public eChatType chatType;
    public string? language;
    public string? message;

    /// <summary>The guild that gets the message, or 0 if it isn't for a guild.</summary>
    public int guildNo;

    /// <summary>User number of the player who gets a whispered message, otherwise 0.</summary>
    public int toUserNo;
}

public class SendChatMessageResultInfoClass
{
    /// <summary>The number that the message has got in its channel.</summary>
    public int no;
}
