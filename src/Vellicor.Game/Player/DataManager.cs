namespace Vellicor.Game;

/// <summary>Holds all player state, saves it from time to time, and is the only way to an asset.</summary>
public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The player's own record; not there until <see cref="Init"/>.</summary>
    public UserData userData = null!;

    /// <summary>The player who was looked at or fought last.</summary>
    public UserData? otherUserData;

    /// <summary>Comes with the record.</summary>
    public CommonData commonData = null!;

    /// <summary>Once the account is chosen: some of the record's tables depend on the server.</summary>
    public void Init()
    {
        userData = new UserData();
        userData.LoadData();
        commonData = new CommonData();
        SetSaveDelayTime();
    }

    /// <summary>On each fixed step while the game isn't paused.</summary>
    public void BattleUpdate()
    {
        if (userData is null)
            return;
        CountToSave();
        userData.Update();
        commonData?.Update();
    }

    /// <summary>On each fixed step, paused or not.</summary>
    public void ForceUpdate()
    {
        if (userData is null)
            return;
        // Heroes are raised and gear is forged in a pause, too. A battle that is being entered or left is saved afterwards.
        if (GameManager.Instance.IsPause() && !GameManager.Instance.IsPausedFor(ePauseReason.Mode))
            CountToSave();
        userData.ForceUpdate();
    }

    public void SetOtherUserData(SaveDataClass saveData) => otherUserData = new UserData(saveData);

    /// <summary>0 until the player's record is there.</summary>
    public static int GetUserNo() => Instance.userData?.GetUserNo() ?? 0;

    public void IncreaseArchivementCount(eArchivementID archivement, long increseCount) =>
        userData.archivementData.IncreaseCount(archivement, increseCount);
}
