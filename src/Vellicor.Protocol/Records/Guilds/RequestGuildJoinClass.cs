namespace Roveru77;

/// <summary>Asks to join a guild.</summary>
public class RequestGuildJoinClass : iJsonRecord
{
    public string userID = "";
    public int guildNo;
}

public class RequestGuildJoinResultClass
{
    public eRequestGuildJoinResult result;
}
