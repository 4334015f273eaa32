/*
 * Carries a message to the chat of the guild in guildNo, without an eChatType.
 */
namespace Roveru77;

public class RequestGuildChatSendClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public string? message;
}
