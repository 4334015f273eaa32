namespace Roveru77;

/// <summary>Who has given respect to the player.</summary>
public class RespectLogClass
{
    public RespectLogInfoClass[]? logList;
}

public class RespectLogInfoClass
{
    public int userNo;
    public string userNickName = "";
    public int portrait;
    public string? date;
}
