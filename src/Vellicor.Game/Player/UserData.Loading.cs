using System.Runtime.InteropServices;

namespace Vellicor.Game;

/// <summary>Loads the player's record from the server.</summary>
public sealed partial class UserData
{
    /// <summary>The state of loading. The records of other players aren't loaded this way and stay at Loading.</summary>
    public eLoadingDataResult loadingState;

    /// <summary>When the booster for double speed ends, as it was known at the start of the game. The reward for the time offline depends on it.</summary>
    string doubleSpeedEndAtStart = "";

    /// <summary>When the booster for triple speed ends, as it was known at the start of the game. The reward for the time offline depends on it.</summary>
    string tripleSpeedEndAtStart = "";

    /// <summary>When the gold booster ends, as it was known at the start of the game. The reward for the time offline depends on it.</summary>
    string doubleGoldEndAtStart = "";

    /// <summary>When the time offline began: at the last save, or at the last activity in the game if that was earlier.</summary>
    string lastSaveTimeAtStart = "";

    public string GetDoubleSpeedEndAtStart() => doubleSpeedEndAtStart;
    public string GetTripleSpeedEndAtStart() => tripleSpeedEndAtStart;
    public string GetDoubleGoldEndAtStart() => doubleGoldEndAtStart;
    public string GetLastSaveTimeAtStart() => lastSaveTimeAtStart;

    /// <summary>Requests the player's record from the server.</summary>
    public void LoadData()
    {
        string playerIDInGameService = GameServiceManager.Instance.GetID();
        var request = new RequestUserDataClass
        {
            userID = DataManager.GetUserID(),
            userGID = playerIDInGameService,
            package = Global.PACKAGE,
            clientVersion = Global.CLIENT_VERSION,
            clientOS = Util.GetOS(),
            clientOSDetail = RuntimeInformation.OSDescription,
            deviceModel = DeviceModel,
            deviceType = "Desktop",
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.LoadUserData, request.ToJson());
    }

    static string DeviceModel => RuntimeInformation.RuntimeIdentifier;

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.LoadUserData:
                bool isRecordRead = result == eServerResult.OK && Game.SaveData.TryRead(this, (SaveDataClass)data);
                FinishLoading(isRecordRead);
                break;
            case eServerAPIType.SaveUserData:
                FinishSaving(result, data);
                break;
        }
    }

    /// <param name="isComplete">Whether all parts of the record could be read.</param>
    void FinishLoading(bool isComplete)
    {
        if (!isComplete)
        {
            loadingState = eLoadingDataResult.Error;    // the title screen shows an error
            return;
        }

        // Whether the last activity in the game was earlier than the last save. If so, the time offline begins with the activity.
        bool wasUnattended = userSaveData.lastWorkTime.Length > 0 && string.CompareOrdinal(userSaveData.lastWorkTime, userSaveData.lastSaveTime) < 0;
        if (wasUnattended)
            userSaveData.lastSaveTime = userSaveData.lastWorkTime;
        StoredTimes.ClampToNow(this);
        userGuildData.RequestGuildInfo(needToForceUpdate: true);
        islandData.RequestSeasonAndRestartTimer();

        doubleSpeedEndAtStart = userSaveData.finishSpeedTime;
        tripleSpeedEndAtStart = userSaveData.finish3xSpeedTime;
        doubleGoldEndAtStart = userSaveData.finishGoldBuffTime;
        lastSaveTimeAtStart = userSaveData.lastSaveTime;

        if (this == DataManager.Instance.userData)
        {
            Util.SaveAccountNickname(userSaveData.nickName);
            World.Current.Settings.SetInt(Util.GetUserNoKey(), userSaveData.no);
        }
        loadingState = eLoadingDataResult.Done;
    }
}
