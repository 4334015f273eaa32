namespace Roveru77;

/// <summary>The player who leads the current PvP season.</summary>
public class SeasonBestUserClass
{
    public int userNo;
    public string? nickname;
    public int portrait;
}
