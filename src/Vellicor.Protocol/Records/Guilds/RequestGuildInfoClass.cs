namespace Roveru77;

public class RequestGuildInfoClass : iJsonRecord
{
    public int guildNo;
    public eLeaveGuildType leaveGuildType;
    public string? commanderUserID;
    public string? userID;
    public int userNo;
}
