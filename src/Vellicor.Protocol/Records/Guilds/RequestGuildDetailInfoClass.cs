namespace Roveru77;

public class RequestGuildDetailInfoClass : iJsonRecord
{
    public int guildNo;
}
