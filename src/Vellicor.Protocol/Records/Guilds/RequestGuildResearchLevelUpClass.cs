namespace Roveru77;

/// <summary>
/// Sent when the guild's master buys the next level of a research with guild points, or when a member starts a research that takes some hours.
/// </summary>
public class RequestGuildResearchLevelUpClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public eResearchType researchType;
    public int researchIndex;

    /// <summary>Price of a master's research in guild points, otherwise 0.</summary>
    public int needGuildPointAmount;

    /// <summary>Length of a member's research in hours, otherwise 0.</summary>
    public int needResearchHour;
}

public class GuildResearchLevelUpResultClass
{
    public eResultLevelUpResult result;

    /// <summary>The guild's points after the price has been paid.</summary>
    public int remainGuildPoint;
    public string? startResearchTime;
}
