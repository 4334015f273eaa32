namespace Roveru77;

public class GuildDetailInfoClass
{
    public string? guildName;
    public int guildMark;
    public int guildMasterNo;
    public int guildExp;
    public GuildUserInfo[]? memberList;
    public UserGuildResearchMasterInfoClass[]? masterResearchList;
    public UserGuildResearchUserInfoClass[]? userResearchList;
    public int[]? eliteSquad;
}
