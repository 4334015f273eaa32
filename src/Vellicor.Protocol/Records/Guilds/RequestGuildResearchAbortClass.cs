namespace Roveru77;

public class RequestGuildResearchAbortClass : iJsonRecord
{
    public string? userID;
    public int guildNo;
    public int researchIndex;
}
