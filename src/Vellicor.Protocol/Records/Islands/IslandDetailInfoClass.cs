namespace Roveru77;

public class IslandDetailInfoClass
{
    public int maximumUserCount;
    public int currentUserCount;
    public bool isMine;
    public IslandUserInfo[]? userList;
}

public class IslandUserInfo
{
    public int server;
    public int userNo;
    public string? nickname;
    public int portrait;
    public string finishedShieldTime = "";
    public string? getDate;
}
