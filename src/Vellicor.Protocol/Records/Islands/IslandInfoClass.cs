namespace Roveru77;

public class IslandInfoClass
{
    public int maximumUserCount;
    public int currentUserCount;

    /// <summary>Whether the player himself occupies the island.</summary>
    public bool isMine;
    public string? getDate;
}
