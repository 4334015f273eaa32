namespace Vellicor.Game;

/// <summary>Time and speed, and what happens on each fixed step.</summary>
public sealed partial class GameManager
{
    float gameSpeed = 1.5f;
    double sumtimeForBattle;

    public float GetGameSpeed() => gameSpeed;

    /// <summary>Boosters and artifacts set it.</summary>
    public void SetGameSpeed(float speed) => gameSpeed = speed;

    /// <summary>A duration, shortened by the game's speed.</summary>
    public float GetTime(float time) => time / gameSpeed;

    /// <summary>Length of a battle step in the battle's own seconds; 0 while the game is paused.</summary>
    public float GetDeltaTime(bool applyGameSpeed) =>
        IsPause() ? 0f : applyGameSpeed ? World.DeltaTime * gameSpeed : World.DeltaTime;

    /// <summary>The battle's own seconds since its stage was set.</summary>
    public float GameSumTimeForBattle() => (float)sumtimeForBattle;

    protected override void OnFixedStep()
    {
        if (!inited)
            return;
        DataManager.Instance.ForceUpdate();
        if (IsPause())
            return;
        DataManager.Instance.BattleUpdate();
        sumtimeForBattle += gameSpeed * World.DeltaTime;
        if (stopBattle)
            return;
        UnitManager.Instance.BattleUpdate();
        BulletManager.Instance.BattleUpdate();
        DataManager.Instance.userData.userCharacterData.UpdateAutoLevelUp();
        if (hasScreen)
            UIManager.Instance.BattleUpdate();
    }
}
