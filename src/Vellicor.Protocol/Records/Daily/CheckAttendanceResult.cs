namespace Roveru77;

/// <summary>
/// Whether the player can get a reward for playing on a day. To claim the reward, the client sends the record back unchanged.
/// </summary>
public class CheckAttendanceResult : iJsonRecord
{
    public bool canGetReward;

    /// <summary>The day to which this record belongs, as the time at which the day starts.</summary>
    public string checkAttendanceDate = "";

    /// <summary>Number of days in a row on which the player has played, including that day. The reward depends on it.</summary>
    public int attendanceCount;

    /// <summary>Earlier days on which the player was here, but didn't take the reward. It can still be claimed.</summary>
    public CheckAttendanceResult[] earlierDays = [];
}
