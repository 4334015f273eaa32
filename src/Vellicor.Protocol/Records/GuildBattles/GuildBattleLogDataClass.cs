namespace Roveru77;

public class GuildBattleLogDataClass
{
    public GuildBattleLogInfoClass[]? battleLogList;
}

public class GuildBattleLogInfoClass
{
    public eGuildBattleType battleType;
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
