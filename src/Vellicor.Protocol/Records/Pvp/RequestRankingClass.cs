namespace Roveru77;

/// <summary>Asks for a page of a ranking of players.</summary>
public class RequestRankingClass : iJsonRecord
{
    public string userID = "";
    public ePvPType pvpType;

    /// <summary>Number of the page, from 0.</summary>
    public int page;

    /// <summary>Number of the season, or 0 for the current one.</summary>
    public int seasonCount;
}
