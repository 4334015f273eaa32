namespace Roveru77;

public class RequestUserInfoClass : iJsonRecord
{
    public int mainServer;
    public int userNo;
    public eUserInfoType userInfoType;
}
