namespace Roveru77;

public class GuildAttendanceInfoClass
{
    public GuildMemberAttendanceInfoClass[]? attendance;
}

public class GuildMemberAttendanceInfoClass
{
    public int userNo;
    public bool isAttendance;
}
