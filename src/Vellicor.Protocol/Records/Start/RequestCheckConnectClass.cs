namespace Roveru77;

/// <summary>Asks for news. The game sends this regularly while it runs.</summary>
public class RequestCheckConnectClass : iJsonRecord
{
    /// <summary>Id of the program, as app stores know it.</summary>
    public string? package;
    public int userNo;
    public string? userID;
    public eSystemOS clientOS;
    public eSupportLanguage lang;

    /// <summary>Whether the game is ready to receive mails.</summary>
    public bool requestMailList;

    /// <summary>Whether the game sends this request even if the answer to the one before is still missing.</summary>
    public bool checkCanConnect;
    public string communityLang = "";

    /// <summary>Number of the latest message that the player has got from his chat channel.</summary>
    public int lastChatNo;

    /// <summary>Number of the latest message that the player has got from his guild's chat.</summary>
    public int lastGuildChatNo;
}
