namespace Roveru77;

public class SendChatMessageInfoClass : iJsonRecord
{
    public eChatType chatType;
    public string? language;
    public string? message;
    public int guildNo;
    public int toUserNo;
}

public class SendChatMessageResultInfoClass
{
    public int no;
}
