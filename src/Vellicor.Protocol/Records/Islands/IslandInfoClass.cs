namespace Roveru77;

public class IslandInfoClass
{
    public int maximumUserCount;
    public int currentUserCount;
    public bool isMine;
    public string? getDate;
}
