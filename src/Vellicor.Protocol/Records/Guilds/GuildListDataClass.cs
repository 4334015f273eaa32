namespace Roveru77;

/// <summary>The guilds that a search has found.</summary>
public class GuildListDataClass
{
    public GuildListInfoClass[]? guildList;
}

public class GuildListInfoClass
{
    public int no;
    public string? guildName;
    public int guildMark;
    public int guildLevel;
    public string? guildMasterNickName;
    public string? welcomeText;
    public int guildExp;
    public int guildMemberCount;

    /// <summary>Whether the guild's master must accept new members.</summary>
    public bool guildManualJoin;
    public int guildMasterUserNo;
}
