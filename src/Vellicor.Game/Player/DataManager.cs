namespace Vellicor.Game;

public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>How the last save ended; NONE while one that someone waits for is on its way.</summary>
    public eServerResult savedDataResult;

    /// <summary>The player's own record.</summary>
    public UserData userData = null!;

    /// <summary>0 until the player's record is there.</summary>
    public static int GetUserNo() => Instance.userData?.GetUserNo() ?? 0;

    [NotYet]
    public void ForceSaveData(bool passCheckPause, bool needToShowResult, bool forceSaveToServer) { }
}
