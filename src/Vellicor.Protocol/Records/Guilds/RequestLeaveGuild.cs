namespace Roveru77;

public class RequestLeaveGuild : iJsonRecord
{
    public int guildNo;
    public eLeaveGuildType leaveGuildType;
    public string? commanderUserID;
    public string? userID;
    public int userNo;
}
