namespace Roveru77;

public class RequestCheckConnectClass : iJsonRecord
{
    public string? package;
    public int userNo;
    public string? userID;
    public eSystemOS clientOS;
    public eSupportLanguage lang;
    public bool requestMailList;
    public bool checkCanConnect;
    public string communityLang = "";
    public int lastChatNo;
    public int lastGuildChatNo;
}
