namespace Vellicor.Game;

/// <summary>
/// This part of the class does what is the same in all dungeons with several floors: the infinity dungeon, the material dungeon and the basement dungeon.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>The progress of the present run. Outside of dungeons with several floors, it stands at the first floor, and nothing is cleared.</summary>
    FloorRun floorRun = new();

    /// <summary>
    /// The end of the day on which the player has started the run. The run counts for that day, even if midnight passes before it begins or ends.
    /// </summary>
    string endOfRunDay = "";

    /// <summary>Whether the player has cleared a floor in the present run. The reward for it is kept, however the run ends.</summary>
    public bool HasClearedFloors => floorRun.ClearedFloors > 0;

    /// <summary>
    /// Names what the player loses if the run ends now: today's attempt and the potions. Empty once a floor is cleared, because he then gets a reward.
    /// </summary>
    IEnumerable<string> SpentOnFailedRun => HasClearedFloors ? [] : [Locale.Text("오늘의 도전 기회"), .. SpentPotions];

    /// <summary>
    /// The floor on which the player fights in a dungeon with several floors, or 1 in all other battles. The 1 is also used when bosses of the infinity dungeon
    /// guard resource islands: there they have the cooldowns, haste and resistance of the first floor.
    /// </summary>
    public int GetCurrentFloor() => floorRun.Floor;

    /// <summary>Ends the battle and shows the rewards, which already lie in the temporary storage.</summary>
    void FinishFloorRun()
    {
        StopBattleAndClearField();
        eBattleResult result = HasClearedFloors ? eBattleResult.Win : eBattleResult.Lose;
        BattleResultBanner.Instance.ShowBattleResult(result, floorRun.GainedAssets, "보상은 얼음 왕국의 임시 창고에 있습니다.");
    }

    /// <summary>Hides the display of the run and forgets its progress. Called when the player returns to the ladder.</summary>
    void ResetFloorRun()
    {
        FloorRunDisplay.Hide();
        floorRun = new();
    }

    /// <param name="pictures">The dungeon's backgrounds. The next one of them slides in.</param>
    /// <param name="slideDuration">Seconds that the new background takes to slide in.</param>
    void GoToNextFloor(PictureSet pictures, float slideDuration)
    {
        areUnitsStopped = true;
        BulletManager.Instance.EndEffectsBeforeNextWave();
        StartRoutine(coSlideToNextPicture(toRight: true, slideDuration, () => ShowNextBackground(pictures)));
        SetCurrentStage(floorRun.Floor + 1);
    }

    void ShowNextBackground(PictureSet pictures)
    {
        int nextIndex = pictures.WrapIndex(floorRun.BackgroundIndex + 1);
        ShowPicture(pictures, nextIndex);
        floorRun.BackgroundIndex = nextIndex;

        var themeOfObjectsInFront = (eBGTheme)nextIndex;
        ShowRandomForeground(themeOfObjectsInFront);
    }

    void StartFloorWave(Action createUnits)
    {
        UnitManager.Instance.CancelPlannedActions();
        StartWave(createUnits);
    }
}
