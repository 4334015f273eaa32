namespace Roveru77;

/// <summary>Sends a short message to a chat channel. The game itself sends <see cref="SendChatMessageInfoClass"/> instead.</summary>
public class RequestSendQuickMessage : iJsonRecord
{
    public eChatType chatType;
    public string? message;
    public int guildNo;

    /// <summary>User number of the player who gets a whispered message, otherwise 0.</summary>
    public int toUserNo;
}
