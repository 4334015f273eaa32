using System.Runtime.InteropServices;

namespace Vellicor.Game;

public sealed partial class UserData
{
    /// <summary>Loading for a record that nobody loads, such as another player's.</summary>
    public eLoadingDataResult initLoadUserDataResult;

    // As they were when the record was loaded: what happened offline is worked out from them.
    string before2XSpeedTime = "", before3XSpeedTime = "", beforeGoldTime = "", beforeLastSaveTime = "";

    public string GetBefore2XTime() => before2XSpeedTime;
    public string GetBefore3XTime() => before3XSpeedTime;
    public string GetBefore2XGoldTime() => beforeGoldTime;
    public string GetBeforeLastSaveTime() => beforeLastSaveTime;

    /// <summary>Asks the server for the player's state.</summary>
    public void LoadData()
    {
        var request = new RequestUserDataClass
        {
            userID = DataManager.GetUserID(),
            userGID = GameServiceManager.Instance.GetID(),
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
                FinishLoading(result == eServerResult.OK && Game.SaveData.TryRead(this, (SaveDataClass)data));
                break;
            case eServerAPIType.SaveUserData:
                EndSaving(result);
                break;
        }
    }

    void FinishLoading(bool isWhole)
    {
        if (!isWhole)
        {
            initLoadUserDataResult = eLoadingDataResult.Error;    // the title tells of it
            return;
        }
        // The server only knows when a save came.
        if (userSaveData.lastWorkTime.Length > 0 && string.CompareOrdinal(userSaveData.lastWorkTime, userSaveData.lastSaveTime) < 0)
            userSaveData.lastSaveTime = userSaveData.lastWorkTime;
        StoredTimes.ClampToNow(this);
        userGuildData.RequestGuildInfo(needToForceUpdate: true);
        islandData.UpdateIslandInfo();
        before2XSpeedTime = userSaveData.finishSpeedTime;
        before3XSpeedTime = userSaveData.finish3xSpeedTime;
        beforeGoldTime = userSaveData.finishGoldBuffTime;
        beforeLastSaveTime = userSaveData.lastSaveTime;
        if (this == DataManager.Instance.userData)
        {
            Util.SaveAccountNickname(userSaveData.nickName);
            World.Current.Settings.SetInt(Util.GetUserNoKey(), userSaveData.no);
        }
        initLoadUserDataResult = eLoadingDataResult.Done;
    }
}
