namespace Roveru77;

/// <summary>What any player can see of a guild.</summary>
public class GuildDetailInfoClass
{
    public string? guildName;
    public int guildMark;
    public int guildMasterNo;
    public int guildExp;
    public GuildUserInfo[]? memberList;
    public UserGuildResearchMasterInfoClass[]? masterResearchList;
    public UserGuildResearchUserInfoClass[]? userResearchList;

    /// <summary>User numbers of the members who fight the elite battles.</summary>
    public int[]? eliteSquad;
}
