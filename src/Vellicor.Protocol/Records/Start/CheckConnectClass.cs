namespace Roveru77;

/// <summary>The server's answer when the game regularly asks for news: notices, mails, chat messages, and the state of the islands.</summary>
public class CheckConnectClass : iJsonRecord
{
    public eSystemPopupType systemPopup;

    /// <summary>Number of the notice. The game shows each notice only once.</summary>
    public int systemPopupID;
    public string systemMessageTitle = "";
    public string systemMessageContent = "";
    public string systemMessageButton = "";

    /// <summary>Start of what the notice announces, such as maintenance.</summary>
    public string startTime = "";
    public string finishTime = "";

    /// <summary>The oldest version of the game that can still be played.</summary>
    public Version? serverMinVersion;

    /// <summary>The latest version of the game.</summary>
    public Version? serverVersion;

    /// <summary>New mails for the player.</summary>
    public MailInfoClass[]? mailList;
    public string serverTime = "";

    /// <summary>Number of the latest message in the player's chat channel.</summary>
    public int lastChatNo;

    /// <summary>
    /// Sender of the latest chat message that the player hasn't got yet. If there are new messages in both the guild's chat and the player's chat channel, the
    /// one from the guild is chosen.
    /// </summary>
    public string? chatNickname;
    /// <summary>Text of the message that <see cref="chatNickname"/> has sent.</summary>
    public string? chatMessage;

    /// <summary>The address to which the game must send its requests from now on, or an empty text.</summary>
    public string serverURL = "";

    /// <summary>Number of the current season of the islands, or 0 if there is none.</summary>
    public int islandSeason;
    public bool participateIsland;
    public int islandTicket;
    public int islandParticipantTicket;

    /// <summary>Number of the latest battle in which the player has lost his island.</summary>
    public int myIslandLostLogNo;
    public int lastGuildChatNo;
    public bool doSaleEvent;
    public string? finishSaleEventDate;
    public bool S3TotalPvPEnable;

    /// <summary>The game regularly tests whether its server answers. This is the time between two tests, in seconds.</summary>
    public int ServerCheckTime;
    public bool useAdService;
}
