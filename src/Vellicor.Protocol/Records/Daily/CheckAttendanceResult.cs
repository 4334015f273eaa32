namespace Roveru77;

/// <summary>
/// Whether the player can get a reward for playing today. The client sends the record back unchanged when the reward has been given.
/// </summary>
public class CheckAttendanceResult : iJsonRecord
{
    public bool canGetReward;

    /// <summary>Start of the day for which the answer holds.</summary>
    public string checkAttendanceDate = "";

    /// <summary>Number of days on which the player has played. The reward depends on it.</summary>
    public int attendanceCount;
}
