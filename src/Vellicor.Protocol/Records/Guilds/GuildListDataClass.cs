namespace Roveru77;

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
    public bool guildManualJoin;
    public int guildMasterUserNo;
}
