namespace Vellicor.Game;

/// <summary>Decides when the player's record is saved: regularly, and at once after important changes.</summary>
public sealed partial class DataManager
{
    /// <summary>Seconds that each regular save adds to the time until the next one.</summary>
    const int DelayStep = 5;

    /// <summary>The most seconds that regular saves can add to the time until the next one.</summary>
    const int MaxDelay = 60;

    /// <summary>The result of the last save: OK, ERROR, or NONE while a save is running that was started by <see cref="ForceSaveData"/>.</summary>
    public eServerResult savedDataResult;

    internal SaveReport SaveReport { get; } = new();

    /// <summary>Seconds between two regular saves, without the growing delay.</summary>
    float SAVE_TIME_DELAY = 30f;

    /// <summary>Seconds since the last save.</summary>
    float sumTimeForSave;

    /// <summary>Seconds that are added to the time between two regular saves.</summary>
    int delayToSave;

    /// <summary>Reads the time between two regular saves from the options.</summary>
    public void SetSaveDelayTime() => SAVE_TIME_DELAY = GameOption.GetOptionValue(eOptionType.AutoSaveDelay) switch
    {
        0 => 30f,
        1 => 60f,
        _ => 180f,
    };

    /// <summary>Saves the player's record now.</summary>
    /// <param name="passCheckPause">Whether to save even while the game is paused or the player is away.</param>
    /// <param name="needToShowResult">Whether to show the loading indicator during the save, and a message with the result.</param>
    public void ForceSaveData(bool passCheckPause, bool needToShowResult, bool forceSaveToServer)
    {
        sumTimeForSave = 0f;
        delayToSave = 0;
        if (userData is null)
            return;
        bool savesDuringPause = passCheckPause;
        if (!savesDuringPause && IsPausedOrAway())
            return;

        savedDataResult = eServerResult.NONE;
        if (needToShowResult)
            LoadingManager.Instance.SetShowIndicator(show: true, userData);
        bool hasStarted = userData.SaveData(passCheckPause, needToShowResult, forceSaveToServer);
        if (hasStarted)
            return;

        savedDataResult = eServerResult.ERROR;
        if (needToShowResult)
            LoadingManager.Instance.SetShowIndicator(show: false, userData);
    }

    static bool IsPausedOrAway() => GameManager.Instance.IsPause() || UnattendedTime.Instance.IsAway;

    /// <summary>Saves to the server at once, even while the game is paused. For purchases, and for gifts that are only given once.</summary>
    public void SaveNow() => ForceSaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: true);

    /// <summary>Counts the time since the last save, and starts a regular save when it is due.</summary>
    void UpdateRegularSave()
    {
        if (UnattendedTime.Instance.IsAway)
            return;
        // The time counts from the end of the last save. Otherwise, slow saves could follow each other so closely that IsFinishedSave would never be true.
        if (!userData.IsFinishedSave())
            sumTimeForSave = 0f;
        float secondsBetweenSaves = SAVE_TIME_DELAY + delayToSave;
        bool isDue = sumTimeForSave >= secondsBetweenSaves;
        if (!isDue)
        {
            sumTimeForSave += World.Current.DeltaTime;
            return;
        }

        // While nothing important happens, the regular saves become rarer.
        delayToSave = Math.Min(delayToSave + DelayStep, MaxDelay);
        sumTimeForSave = 0f;
        if (GameManager.Instance.Kind.Has(eBattleTrait.Saves))
            userData.SaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
    }
}
