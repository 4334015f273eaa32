namespace Roveru77;

/// <summary>Chat lines in the order of their numbers.</summary>
public class ChatListClass
{
    public string? lang;
    public ChatInfo[]? chatList;
}

public class ChatInfo
{
    public int mainServer;
    public int chatNo;
    public int userNo;
    public string? userNickname;
    public int portraitIndex;
    public int ranking;
    public string? message;
    public string? date;
}
