namespace Roveru77;

/// <summary>Lets the player leave his guild, or lets its master banish a member.</summary>
public class RequestLeaveGuild : iJsonRecord
{
    public int guildNo;
    public eLeaveGuildType leaveGuildType;

    /// <summary>Who gives the order: the player himself in both cases.</summary>
    public string? commanderUserID;

    /// <summary>The player who leaves of his own accord, otherwise null.</summary>
    public string? userID;

    /// <summary>The banished member, otherwise 0.</summary>
    public int userNo;
}
