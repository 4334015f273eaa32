namespace Roveru77;

/// <summary>Reports the stage on which the player is now.</summary>
public class RequestStageProgressClass : iJsonRecord
{
    public string userID = "";
    public int stage;
}
