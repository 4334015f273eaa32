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

    /// <summary>Whether the player is waiting for the answer, as after a failed request.</summary>
    public bool checkCanConnect;
    public string communityLang = "";

    /// <summary>Number of the latest message in his chat channel that the player has.</summary>
    public int lastChatNo;

    /// <summary>Number of the latest message in his guild's chat that the player has.</summary>
    public int lastGuildChatNo;
}
