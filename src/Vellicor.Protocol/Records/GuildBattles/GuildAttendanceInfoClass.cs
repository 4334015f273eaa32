namespace Roveru77;

/// <summary>Which members of a guild have played today.</summary>
public class GuildAttendanceInfoClass
{
    public GuildMemberAttendanceInfoClass[]? attendance;
}

public class GuildMemberAttendanceInfoClass
{
    public int userNo;
    public bool isAttendance;
}
