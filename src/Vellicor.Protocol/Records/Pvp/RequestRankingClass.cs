namespace Roveru77;

public class RequestRankingClass : iJsonRecord
{
    public string userID = "";
    public ePvPType pvpType;
    public int page;
    public int seasonCount;
}
