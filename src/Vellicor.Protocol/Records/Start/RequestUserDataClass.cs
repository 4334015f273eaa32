namespace Roveru77;

/// <summary>Asks for the player's save.</summary>
public class RequestUserDataClass : iJsonRecord
{
    public string userID = "";

    /// <summary>Id of the player in the game service of his phone, or an empty text.</summary>
    public string userGID = "";
    public string? package;
    public Version? clientVersion;
    public eSystemOS clientOS;
    public string clientOSDetail = "";
    public string deviceModel = "";
    public string deviceType = "";
    public string graphicDeviceName = "";
    public string vendor = "";
}
