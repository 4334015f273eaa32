namespace Roveru77;

/// <summary>The answer to an attendance check. It goes back unchanged when the reward is taken.</summary>
public class CheckAttendanceResult : iJsonRecord
{
    public bool canGetReward;
    public string checkAttendanceDate = "";
    public int attendanceCount;
}
