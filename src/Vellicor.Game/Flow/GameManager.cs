namespace Vellicor.Game;

[NotYet]
public sealed partial class GameManager : SingletonMono_Destroyable<GameManager>
{
    sealed class Shared
    {
        public bool inited;
    }

    /// <summary>The start is complete: battles, timers and the heartbeat run.</summary>
    public static bool inited
    {
        get => World.Current.Shared<Shared>().inited;
        set => World.Current.Shared<Shared>().inited = value;
    }

    /// <summary>The chest that shows up on the stage ladder.</summary>
    public StageTreasureBox? stageTreasureBox;

    ePauseReason pause;

    /// <summary>The battle and the work that waits with it stand still.</summary>
    public bool IsPause() => !inited || pause != ePauseReason.None;

    /// <summary>A reason lifts only its own pause.</summary>
    public void SetPause(ePauseReason reason, bool pause) => this.pause = pause ? this.pause | reason : this.pause & ~reason;

    public void SetPause(bool pause, bool force) => SetPause(ePauseReason.Mode, pause);

    public eGameType GetCurrentGameType() => eGameType.Stage;
    public eStageMode GetCurrentStageMode() => eStageMode.Forest;
}
