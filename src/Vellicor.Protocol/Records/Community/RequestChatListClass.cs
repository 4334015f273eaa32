namespace Roveru77;

/// <summary>Asks for the messages of a language's chat channel that are newer than the given one.</summary>
public class RequestChatListClass : iJsonRecord
{
    public string? userID;
    public string? communityLang;
    public int lastChatNo;
}
