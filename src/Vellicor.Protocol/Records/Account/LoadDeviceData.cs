namespace Roveru77;

public class LoadDeviceData : iJsonRecord
{
    public LoadAccountDataClass[]? accountList;
}

public class LoadAccountDataClass : iJsonRecord
{
    public string? userID;
    public string? userGID;
    public string? package;
    public string? nickName;
    public int portraitIndex;
    public int realMaxWaveLevel;
    public eSystemOS os;
    public string? osDetail;
    public string? deviceModel;
    public string? deviceType;
    public Version? clientVersion;
    public bool block;
    public bool needToReLogin;
}
