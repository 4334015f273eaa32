namespace Vellicor.Protocol;

public enum eSystemPopupType
{
    None = 0,
    Custom = 1,
    Notice = 2,
    /// <summary>The player can't go on without the newer version.</summary>
    MustUpdate = 3,
    /// <summary>The player can download a newer version, or go on without it.</summary>
    ShallUpdate = 4,
    ErrorConnectToServer = 5,
    RetryConnectToServer = 6,
    CriticalError = 7,
    NeedToReLogin = 8,
    Block = 9,
    Lock = 10,
    ABDownload = 11,
    NoticeServerError = 12,
    NewDownload = 13,
    GameQuit = 14,
    ServerMaintance = 15,
    StandbyConnect = 16,
    PrepareServerMaintance = 17,
    Max = 18,
}
