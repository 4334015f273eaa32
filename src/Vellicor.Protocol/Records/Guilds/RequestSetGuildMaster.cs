namespace Roveru77;

/// <summary>Makes another member the master of the guild.</summary>
public class RequestSetGuildMaster : iJsonRecord
{
    public int guildNo;
    public int userNo;
}
