namespace Vellicor.Game;

/// <summary>The speed and the elapsed time of the battle, and the updates in each fixed step.</summary>
public sealed partial class GameManager
{
    /// <summary>The factor by which battles run faster than real time.</summary>
    float gameSpeed = 1.5f;

    /// <summary>Seconds of battle time since the present stage, floor or battle began.</summary>
    double battleTime;

    public float GetGameSpeed() => gameSpeed;

    /// <summary>Sets the speed of battles. Called by the speed booster.</summary>
    public void SetGameSpeed(float speed) => gameSpeed = speed;

    public float ToRealSeconds(float battleSeconds) => battleSeconds / gameSpeed;

    /// <summary>The length of the present fixed step in seconds, or 0 while the game is paused.</summary>
    /// <param name="applyGameSpeed">Whether to return seconds of battle time instead of real ones.</param>
    public float GetDeltaTime(bool applyGameSpeed)
    {
        if (IsPause())
            return 0f;

        return applyGameSpeed ? World.DeltaTime * gameSpeed : World.DeltaTime;
    }

    /// <summary>Seconds of battle time since the present stage, floor or battle began.</summary>
    public float GetBattleTime() => (float)battleTime;

    protected override void OnFixedStep()
    {
        if (!HasGameBegun)
            return;
        DataManager.Instance.UpdateEvenDuringPause();
        if (IsPause())
            return;

        DataManager.Instance.BattleUpdate();
        battleTime += gameSpeed * World.DeltaTime;
        if (areUnitsStopped)
            return;
        if (IsBattleBeingPrepared)
        {
            BeginBattle();
            return;
        }

        UnitManager.Instance.BattleUpdate();
        BulletManager.Instance.BattleUpdate();
        DataManager.Instance.userData.heroData.UpdateAutoLevelUp();
        if (hasScreen)
            UIManager.Instance.BattleUpdate();
    }
}
