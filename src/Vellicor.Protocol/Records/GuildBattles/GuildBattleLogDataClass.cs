namespace Roveru77;

/// <summary>The latest battles of a guild.</summary>
public class GuildBattleLogDataClass
{
    public GuildBattleLogInfoClass[]? battleLogList;
}

public class GuildBattleLogInfoClass
{
    public eGuildBattleType battleType;

    /// <summary>The other guild in the battle.</summary>
    public int guildNo;
    public string? guildName;
    public int guildMark;
    public eBattleResult result;
    public string? date;
    public GuildBattleLogUserInfo? attacker;
}

public class GuildBattleLogUserInfo
{
    public int userNo;
    public string? nickname;
}
