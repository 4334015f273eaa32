namespace Roveru77;

public class RequestAccountListClass : iJsonRecord
{
    public string? package;
    public string? userID;
    public string? userGID;
    public eSystemOS clientOS;
}
