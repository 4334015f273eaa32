namespace Roveru77;

/// <summary>
/// The data of a request that writes a short message into a chat channel. The game's own chat doesn't use it, but sends
/// <see cref="SendChatMessageInfoClass"/>.
/// </summary>
public class RequestSendQuickMessage : iJsonRecord
{
    public eChatType chatType;
    public string? message;
    public int guildNo;

    /// <summary>User number of the player who gets a whispered message, otherwise 0.</summary>
    public int toUserNo;
}
