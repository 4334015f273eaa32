namespace Vellicor.Protocol;

public enum eSystemPopupType
{
    None = 0,
    Custom = 1,
    Notice = 2,
    MustUpdate = 3,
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
