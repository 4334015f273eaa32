namespace Roveru77;

/// <summary>How the members of a guild have earned experience for it.</summary>
public class GuildExperienceLogDataClass
{
    public GuildExperienceLogClass[]? logList;
}

public class GuildExperienceLogClass
{
    public int userNo;
    public string? nickname;
    public eGuildExperienceLogType guildExpLogType;
    public string? logTime;
}
