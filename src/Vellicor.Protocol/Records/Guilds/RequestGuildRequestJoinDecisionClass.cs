namespace Roveru77;

/// <summary>Accepts or refuses a player who asks to join the guild.</summary>
public class RequestGuildRequestJoinDecisionClass : iJsonRecord
{
    public int guildNo;
    public int userNo;
    public bool accept;
}

public class RequestGuildRequestJoinDecisionResultClass
{
    public eRequestGuildRequestJoinDecisionResult result;
}
