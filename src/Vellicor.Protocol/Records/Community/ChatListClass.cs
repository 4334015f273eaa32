namespace Roveru77;

/// <summary>New messages of a chat channel, from the oldest to the latest.</summary>
public class ChatListClass
{
    /// <summary>Code of the channel's language.</summary>
    public string? lang;
    public ChatInfo[]? chatList;
}

public class ChatInfo
{
    public int mainServer;

    /// <summary>Number of the message. Later messages of a channel have higher numbers.</summary>
    public int chatNo;
    public int userNo;
    public string? userNickname;
    public int portraitIndex;

    /// <summary>The sender's PvP rank, or 0 without one.</summary>
    public int ranking;
    public string? message;
    public string? date;
}
