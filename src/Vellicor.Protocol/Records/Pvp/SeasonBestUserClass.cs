namespace Roveru77;

public class SeasonBestUserClass
{
    public int userNo;
    public string? nickname;
    public int portrait;
}
