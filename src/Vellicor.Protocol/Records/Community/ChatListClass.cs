namespace Roveru77;

/// <summary>Chat lines in the order of their numbers.</summary>
public class ChatListClass
{
    public int guildNo;
    public int guildMark;
    public string guildName = "";
    public string guildMessage = "";
    public string guildWelcome = "";
    public int guildMasterNo;
    public long guildExperience;
    public int guildPoint;
    public bool guildManualJoin;
    public string? joinOrCreateTime;
    public GuildUserInfo[]? guildMemerList;
    public int[]? masterResearchLevel;
    public int battleTicketCount;
    public int[]? eliteSquad;
}

public class ChatInfo
{
    public int mainServer;
    public int chatNo;
    public int userNo;
    public string? userNickname;
    public int portraitIndex;
    public int ranking;
    public string? message;
    public string? date;
}
