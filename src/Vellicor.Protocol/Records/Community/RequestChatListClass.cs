namespace Roveru77;

public class RequestChatListClass : iJsonRecord
{
    public string? userID;
    public string? communityLang;
    public int lastChatNo;
}
