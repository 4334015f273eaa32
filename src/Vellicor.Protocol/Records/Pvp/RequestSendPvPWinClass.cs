namespace Roveru77;

public class RequestSendPvPWinClass : iJsonRecord
{
    public string userID = "";

    /// <summary>Number of the battle, from <see cref="SearchPvPResultClass"/>.</summary>
    public int pvpNo;
}
