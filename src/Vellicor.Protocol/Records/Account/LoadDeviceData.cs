namespace Roveru77;

/// <summary>The accounts that belong to a device.</summary>
public class LoadDeviceData : iJsonRecord
{
    public LoadAccountDataClass[]? accountList;
}

public class LoadAccountDataClass : iJsonRecord
{
    public string? userID;

    /// <summary>Id of the player in the game service of his phone.</summary>
    public string? userGID;
    public string? package;
    public string? nickName;
    public int portraitIndex;

    /// <summary>The highest stage that the player has ever cleared.</summary>
    public int realMaxWaveLevel;
    public eSystemOS os;
    public string? osDetail;
    public string? deviceModel;
    public string? deviceType;
    public Version? clientVersion;
    public bool block;
    public bool needToReLogin;
}
