namespace Roveru77;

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
