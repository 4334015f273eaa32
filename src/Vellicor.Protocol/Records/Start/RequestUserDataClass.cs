namespace Roveru77;

public class RequestUserDataClass : iJsonRecord
{
    public string userID = "";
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
