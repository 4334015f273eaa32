namespace Roveru77;

/// <summary>The player's guild; guildNo 0 without one.</summary>
public class UserGuildInfoClass
{
    public int guildNo;
    public int guildMark;
    public string guildName = "";
    public string guildMessage = "";
    public string guildWelcome = "";
    public int guildMasterNo;
    public long guildExperience;
    public int guildPoint;
    public bool guildManualJoin;
    public string? joinOrCreateTime;
    public GuildUserInfo[]? guildMemerList;
    public int[]? masterResearchLevel;
    public int battleTicketCount;
    public int[]? eliteSquad;

    public GuildUserInfo? GetMemberInfo(int userNo)
    {
        foreach (GuildUserInfo member in guildMemerList ?? [])
            if (member.userNo == userNo)
                return member;
        return null;
    }
}
