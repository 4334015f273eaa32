namespace Roveru77;

public class RequestStageProgressClass : iJsonRecord
{
    public string userID = "";
    public int stage;
}
