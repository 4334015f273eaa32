namespace Roveru77;

/// <summary>The player's guild. Its number is 0 if he is in none.</summary>
public class UserGuildInfoClass
{
    public int guildNo;
    public int guildMark;
    public string guildName = "";

    /// <summary>Text that only members see.</summary>
    public string guildMessage = "";

    /// <summary>Text that players see who look for a guild.</summary>
    public string guildWelcome = "";
    public int guildMasterNo;
    public long guildExperience;

    /// <summary>Points that the master can spend on research.</summary>
    public int guildPoint;

    /// <summary>Whether the guild's master must accept new members.</summary>
    public bool guildManualJoin;
    /// <summary>When the player last joined, founded or left a guild.</summary>
    public string? joinOrCreateTime;

    public GuildUserInfo[]? guildMemerList;
    public int[]? masterResearchLevel;

    /// <summary>Number of guild battles that the player can still fight today.</summary>
    public int battleTicketCount;

    /// <summary>User numbers of the members who fight the elite battles. Null or empty if none have been chosen.</summary>
    public int[]? eliteSquad;

    /// <summary>Number of players who wait until the guild's master accepts or denies them.</summary>
    public int applicantCount;

    public GuildUserInfo? GetMemberInfo(int userNo)
    {
        foreach (GuildUserInfo member in guildMemerList ?? [])
            if (member.userNo == userNo)
                return member;
        return null;
    }
}
