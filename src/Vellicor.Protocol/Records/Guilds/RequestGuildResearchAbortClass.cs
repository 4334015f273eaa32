namespace Roveru77;

/// <summary>Stops a research that a member has started.</summary>
public class RequestGuildResearchAbortClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public int researchIndex;
}
