namespace Vellicor.Game;

/// <summary>Decides when the player's record is saved: regularly, and at once after important changes.</summary>
public sealed partial class DataManager
{
    /// <summary>Seconds that each regular save adds to the time until the next one.</summary>
    const int DelayStep = 5;

    /// <summary>The highest number of seconds that regular saves can add to the time until the next one.</summary>
    const int MaxDelay = 60;

    /// <summary>The result of the last save: OK, ERROR, or NONE while a save is running that was started by <see cref="StartSave"/>.</summary>
    public eServerResult lastSaveResult;

    internal SaveReport SaveReport { get; } = new();

    /// <summary>Seconds between two regular saves, to which <see cref="secondsAddedByRegularSaves"/> is added.</summary>
    float usualSecondsBetweenSaves = 30f;

    float secondsSinceLastSave;

    /// <summary>
    /// Seconds that are added to the usual time between two regular saves. Grows with each regular save. A call of <see cref="StartSave"/> sets it to 0.
    /// </summary>
    int secondsAddedByRegularSaves;

    /// <summary>Reads the time between two regular saves from the options.</summary>
    public void ReadSecondsBetweenSaves() => usualSecondsBetweenSaves = GameOption.GetOptionValue(eOptionType.AutoSaveDelay) switch
    {
        0 => 30f,
        1 => 60f,
        _ => 180f,
    };

    /// <summary>Starts to save the player's record, without waiting for the next regular save.</summary>
    /// <param name="evenDuringPause">Whether to save even while the game is paused or the player is away.</param>
    /// <param name="showsResult">Whether to show the loading indicator during the save, and a message with the result.</param>
    public void StartSave(bool evenDuringPause, bool showsResult, bool forceSaveToServer)
    {
        RestartTimeUntilRegularSave();
        if (userData is null)
            return;
        if (!evenDuringPause && IsPausedOrAway())
            return;

        lastSaveResult = eServerResult.NONE;
        if (showsResult)
            LoadingManager.Instance.SetShowIndicator(show: true, userData);
        bool hasStarted = userData.StartSave(evenDuringPause, showsResult, forceSaveToServer);
        if (hasStarted)
            return;

        lastSaveResult = eServerResult.ERROR;
        if (showsResult)
            LoadingManager.Instance.SetShowIndicator(show: false, userData);
    }

    void RestartTimeUntilRegularSave()
    {
        secondsSinceLastSave = 0f;
        secondsAddedByRegularSaves = 0;
    }

    static bool IsPausedOrAway() => GameManager.Instance.IsPause() || UnattendedTime.Instance.HasUnrewardedAbsence;

    /// <summary>Saves to the server at once, even while the game is paused. For purchases, and for gifts that are only given once.</summary>
    public void SaveNow() => StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: true);

    /// <summary>Counts the time since the last save, and starts a regular save when it is due.</summary>
    void UpdateRegularSave()
    {
        if (UnattendedTime.Instance.HasUnrewardedAbsence)
            return;
        // Counts the time from the end of the last save. If it counted from the start, slow saves could follow each other without a break.
        bool isSaveRunning = !userData.IsFinishedSave();
        if (isSaveRunning)
            secondsSinceLastSave = 0f;
        float secondsBetweenSaves = usualSecondsBetweenSaves + secondsAddedByRegularSaves;
        bool isDue = secondsSinceLastSave >= secondsBetweenSaves;
        if (!isDue)
        {
            secondsSinceLastSave += World.Current.DeltaTime;
            return;
        }

        secondsSinceLastSave = 0f;
        MakeRegularSavesRarer();
        if (GameManager.Instance.Kind.Has(eBattleTrait.Saves))
            userData.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);
    }

    /// <summary>Increases the time until the next regular save. A call of <see cref="StartSave"/> sets the added time to 0 again.</summary>
    void MakeRegularSavesRarer() => secondsAddedByRegularSaves = Math.Min(secondsAddedByRegularSaves + DelayStep, MaxDelay);
}
