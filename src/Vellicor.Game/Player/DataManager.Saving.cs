namespace Vellicor.Game;

/// <summary>When the player's record is saved: now and then by itself, and at once after what matters.</summary>
public sealed partial class DataManager
{
    const int DelayStep = 5, MaxDelay = 60;

    /// <summary>How the last save ended, ERROR also when it was refused; NONE while one that someone waits for is on its way.</summary>
    public eServerResult savedDataResult;

    internal SaveReport SaveReport { get; } = new();

    /// <summary>Seconds between two saves that nobody asked for.</summary>
    float SAVE_TIME_DELAY = 30f;

    float sumTimeForSave;

    /// <summary>Each save that nobody asked for puts the next one off a little more.</summary>
    int delayToSave;

    public void SetSaveDelayTime() => SAVE_TIME_DELAY = GameOption.GetOptionValue(eOptionType.AutoSaveDelay) switch
    {
        0 => 30f,
        1 => 60f,
        _ => 180f,
    };

    /// <param name="passCheckPause">Also while the game is paused or the player away. Without it nobody waits for the end, but somebody may for another save's.</param>
    /// <param name="needToShowResult">The player waits for it and is told how it ended.</param>
    public void ForceSaveData(bool passCheckPause, bool needToShowResult, bool forceSaveToServer)
    {
        (sumTimeForSave, delayToSave) = (0f, 0);
        if (userData is null || !passCheckPause && (GameManager.Instance.IsPause() || UnattendedTime.Instance.IsAway))
            return;
        savedDataResult = eServerResult.NONE;
        if (needToShowResult)
            LoadingManager.Instance.SetShowIndicator(true, userData);
        if (userData.SaveData(passCheckPause, needToShowResult, forceSaveToServer))
            return;
        savedDataResult = eServerResult.ERROR;
        if (needToShowResult)
            LoadingManager.Instance.SetShowIndicator(false, userData);
    }

    /// <summary>What was paid for or given once is saved on the server at once, also while the game is paused.</summary>
    public void SaveNow() => ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: true);

    void CountToSave()
    {
        if (UnattendedTime.Instance.IsAway)
            return;
        // The time counts from the end of the last one. With the next one right after it, whoever waits for an end would never see one.
        if (!userData.IsFinishedSave())
            sumTimeForSave = 0f;
        if (sumTimeForSave < SAVE_TIME_DELAY + delayToSave)
        {
            sumTimeForSave += World.Current.DeltaTime;
            return;
        }
        sumTimeForSave = 0f;
        delayToSave = Math.Min(delayToSave + DelayStep, MaxDelay);
        if (GameManager.Instance.Kind.Has(eBattleTrait.Saves))
            userData.SaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
    }
}
