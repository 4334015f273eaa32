namespace Roveru77;

public class RequestSendPvPWinClass : iJsonRecord
{
    public string userID = "";
    public int pvpNo;
}
