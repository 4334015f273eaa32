namespace Roveru77;

/// <summary>Asks for the save of another player, to show his profile.</summary>
public class RequestUserInfoClass : iJsonRecord
{
    public int mainServer;
    public int userNo;
    public eUserInfoType userInfoType;
}
