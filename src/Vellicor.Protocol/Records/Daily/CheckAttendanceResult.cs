namespace Roveru77;

/// <summary>The answer to an attendance check. It goes back unchanged when the reward is taken.</summary>
public class CheckAttendanceResult : iJsonRecord
{
    public string? userID;
    public string? communityLang;
    public int lastChatNo;
}
