namespace Roveru77;

/// <summary>Reports that the player has won a PvP battle.</summary>
public class RequestSendPvPWinClass : iJsonRecord
{
    public string userID = "";

    /// <summary>Number of the battle, from <see cref="SearchPvPResultClass"/>.</summary>
    public int pvpNo;
}
