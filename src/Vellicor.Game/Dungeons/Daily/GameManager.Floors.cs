namespace Vellicor.Game;

/// <summary>What the dungeons with several floors share: the way from one floor to the next.</summary>
public sealed partial class GameManager
{
    /// <summary>Without a run, one that has just begun.</summary>
    FloorRun floorRun = new();

    /// <summary>A run over several floors has brought something, and the player keeps it however the run ends.</summary>
    public bool HasClearedFloors => floorRun.ClearedFloors > 0;

    /// <summary>Whoever leaves with gains has had his run.</summary>
    IEnumerable<string> SpentOnFailedRun => HasClearedFloors ? [] : [Locale.Text("오늘의 도전 기회"), .. SpentPotions];

    /// <summary>Of the infinity dungeon. Bosses of its rank also guard islands, as strong as on its first floor.</summary>
    public int GetCurrentInfinityDungeonStage() => floorRun.Floor;

    /// <summary>Shows what the run has brought, and tells where it lies.</summary>
    void FinishFloorRun()
    {
        EndMode();
        DungeonInfoUI.Instance.Show(HasClearedFloors ? eBattleResult.Win : eBattleResult.Lose, floorRun.Gains, justShow: false, "보상은 얼음 왕국의 임시 창고에 있습니다.");
    }

    void ResetFloorRun()
    {
        FloorRunDisplay.Hide();
        floorRun = new();
    }

    /// <param name="pictures">Of the dungeon; the next one slides in.</param>
    /// <param name="duration">Seconds for that.</param>
    void GoToNextFloor(PictureSet pictures, float duration)
    {
        stopBattle = true;
        BulletManager.Instance.DestroyGroundEffect();
        StartRoutine(coSlideToNextPicture(next: true, duration, () => ActiveRandomEnv((eBGTheme)(floorRun.BackgroundIndex = Show(pictures, floorRun.BackgroundIndex + 1)))));
        SetCurrentStage(floorRun.Floor + 1);
    }

    void StartFloorWave(Action createUnits)
    {
        UnitManager.Instance.StopProcess(justStop: true);
        StartWave(createUnits);
    }
}
