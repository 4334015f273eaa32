namespace Roveru77;

public class RequestGuildExperienceLogClass : iJsonRecord
{
    public int guildNo;
}
