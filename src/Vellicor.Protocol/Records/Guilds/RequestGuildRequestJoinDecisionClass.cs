namespace Roveru77;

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
