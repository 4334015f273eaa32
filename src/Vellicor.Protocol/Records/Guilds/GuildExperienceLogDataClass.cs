namespace Roveru77;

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
