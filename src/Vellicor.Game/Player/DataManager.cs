namespace Vellicor.Game;

/// <summary>The player's record: loads it, saves it, and changes the player's currencies.</summary>
public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The player's own record. Null before <see cref="Init"/>.</summary>
    public UserData userData = null!;

    /// <summary>The record of the player who is or was the opponent in the latest battle.</summary>
    public UserData? otherUserData;

    /// <summary>Data that are the same for all players. Null before <see cref="Init"/>.</summary>
    public CommonData commonData = null!;

    /// <summary>Creates and loads the record. Called once the account is chosen, because some tables depend on the main server.</summary>
    public void Init()
    {
        userData = new UserData();
        userData.LoadData();
        commonData = new CommonData();
        ReadSecondsBetweenSaves();
    }

    /// <summary>Called in each fixed step while the game isn't paused.</summary>
    public void BattleUpdate()
    {
        if (userData is null)
            return;
        UpdateRegularSave();
        userData.Update();
        commonData?.Update();
    }

    /// <summary>Called in each fixed step, also while the game is paused.</summary>
    public void UpdateEvenDuringPause()
    {
        if (userData is null)
            return;
        KeepSavingDuringPause();
        userData.UpdateEvenDuringPause();
    }

    /// <summary>
    /// Goes on with regular saves while the player has paused the game, because heroes and gear can still change. Without a pause, <see cref="BattleUpdate"/>
    /// does this. While a battle is entered or left, regular saves wait.
    /// </summary>
    void KeepSavingDuringPause()
    {
        bool isPausedByPlayer = GameManager.Instance.IsPause() && !GameManager.Instance.IsPausedFor(ePauseReason.Mode);
        if (isPausedByPlayer)
            UpdateRegularSave();
    }

    public void SetOtherUserData(SaveDataClass saveData) => otherUserData = new UserData(saveData);

    /// <summary>The number by which the server knows the player, or 0 before the record is loaded.</summary>
    public static int GetUserNo() => Instance.userData?.GetUserNo() ?? 0;

    public void IncreaseAchievementCount(eAchievementID achievement, long increaseCount) =>
        userData.achievementData.IncreaseCount(achievement, increaseCount);
}
