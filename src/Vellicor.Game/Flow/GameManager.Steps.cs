namespace Vellicor.Game;

public sealed partial class GameManager
{
    float gameSpeed = 1.5f;

    public float GetGameSpeed() => gameSpeed;
    public void SetGameSpeed(float speed) => gameSpeed = speed;

    /// <summary>A duration, shortened by the game's speed.</summary>
    public float GetTime(float time) => time / gameSpeed;

    /// <summary>Length of a battle step in the battle's own seconds; 0 while the game is paused.</summary>
    public float GetDeltaTime(bool applyGameSpeed) =>
        IsPause() ? 0f : Math.Clamp(applyGameSpeed ? World.DeltaTime * gameSpeed : World.DeltaTime, 0f, 0.2f);

    /// <summary>The battle's own seconds since it began.</summary>
    public float GameSumTimeForBattle() => 0f;

    public int GetCurrentStage() => 1;
    public int GetCurrentIslandLevel() => 1;
    public int GetCurrentInfinityDungeonStage() => 1;
    public int GetDungeonLevel() => 1;
    public int GetTotalMemberCount() => 9;
    public bool IsFinishedBattle() => false;

    /// <summary>One side has no unit left.</summary>
    public void FinishBattle(eBattleResult result) { }

    /// <summary>Shows how much weaker the heroes are because others fell.</summary>
    public void UpdateAllyCountDebuffInfo() { }
}
