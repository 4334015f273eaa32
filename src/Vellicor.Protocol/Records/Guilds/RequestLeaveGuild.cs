namespace Roveru77;

/// <summary>Lets the player leave his guild, or lets its master banish a member.</summary>
public class RequestLeaveGuild : iJsonRecord
{
    public int guildNo;
    public eLeaveGuildType leaveGuildType;

    /// <summary>The user ID of the player who sends the request: the member who leaves, or the master who removes a member.</summary>
    public string? commanderUserID;

    /// <summary>The user ID of a player who leaves the guild himself. Null if the master removes a member.</summary>
    public string? userID;

    /// <summary>The user number of the member whom the master removes. 0 if a player leaves himself.</summary>
    public int userNo;
}
