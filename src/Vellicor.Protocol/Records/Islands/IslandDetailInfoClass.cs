namespace Roveru77;

/// <summary>An island with a page of the players who occupy it.</summary>
public class IslandDetailInfoClass
{
    public int maximumUserCount;
    public int currentUserCount;

    /// <summary>Whether the player himself occupies the island.</summary>
    public bool isMine;
    public IslandUserInfo[]? userList;
}

/// <summary>A player who occupies an island.</summary>
public class IslandUserInfo
{
    public int server;
    public int userNo;
    public string? nickname;
    public int portrait;

    /// <summary>Until when nobody can attack the player.</summary>
    public string finishedShieldTime = "";

    /// <summary>When the player occupied the island.</summary>
    public string? getDate;
}
