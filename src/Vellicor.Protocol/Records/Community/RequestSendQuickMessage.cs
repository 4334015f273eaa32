namespace Roveru77;

public class RequestSendQuickMessage : iJsonRecord
{
    public eChatType chatType;
    public string? message;
    public int guildNo;
    public int toUserNo;
}
