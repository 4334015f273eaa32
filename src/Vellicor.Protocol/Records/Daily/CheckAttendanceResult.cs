namespace Roveru77;

/// <summary>
/// Whether the player can get a reward for playing today. To claim the reward, the client sends the record back unchanged.
/// </summary>
public class CheckAttendanceResult : iJsonRecord
{
    public bool canGetReward;

    /// <summary>The day to which this record belongs, as the time at which the day starts.</summary>
    public string checkAttendanceDate = "";

    /// <summary>Number of days in a row on which the player has played, including today. The reward depends on it.</summary>
    public int attendanceCount;
}
