namespace Roveru77;

public class RequestGuildInfoClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public bool needToForceUpdate;
}
