namespace Roveru77;

/// <summary>The answer to a heartbeat.</summary>
public class CheckConnectClass : iJsonRecord
{
    public eSystemPopupType systemPopup;
    public int systemPopupID;
    public string systemMessageTitle = "";
    public string systemMessageContent = "";
    public string systemMessageButton = "";
    public string startTime = "";
    public string finishTime = "";
    public Version? serverMinVersion;
    public Version? serverVersion;
    public MailInfoClass[]? mailList;
    public string serverTime = "";
    public int lastChatNo;
    public string? chatNickname;
    public string? chatMessage;
    public string serverURL = "";
    public int islandSeason;
    public bool participateIsland;
    public int islandTicket;
    public int islandParticipantTicket;
    public int myIslandLostLogNo;
    public int lastGuildChatNo;
    public bool doSaleEvent;
    public string? finishSaleEventDate;
    public bool S3TotalPvPEnable;
    public int ServerCheckTime;
    public bool useAdService;
}
