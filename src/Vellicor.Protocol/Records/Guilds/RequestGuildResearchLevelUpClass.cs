namespace Roveru77;

public class RequestGuildResearchLevelUpClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public eResearchType researchType;
    public int researchIndex;
    public int needGuildPointAmount;
    public int needResearchHour;
}

public class GuildResearchLevelUpResultClass
{
    public eResultLevelUpResult result;
    public int remainGuildPoint;
    public string? startResearchTime;
}
