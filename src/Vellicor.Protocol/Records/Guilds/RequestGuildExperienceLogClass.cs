namespace Roveru77;

/// <summary>Asks how the members of a guild have earned experience for it.</summary>
public class RequestGuildExperienceLogClass : iJsonRecord
{
    public int guildNo;
}
