namespace Vellicor.Game;

/// <summary>
/// The controller of the running game: which battle is fought, whether it stands still, how fast it goes. Each theme has a file
/// of its own.
/// </summary>
public sealed partial class GameManager : SingletonMono_Destroyable<GameManager>
{
    sealed class Shared
    {
        public bool inited, allInited;
    }

    static Shared shared => World.Current.GetSharedState<Shared>();

    /// <summary>The start is complete: battles, timers and the heartbeat run.</summary>
    public static bool inited { get => shared.inited; set => shared.inited = value; }

    /// <summary>The first battle of the ladder has begun.</summary>
    public static bool allInited { get => shared.allInited; set => shared.allInited = value; }

    /// <summary>The chest that shows up on the stage ladder.</summary>
    public StageTreasureBox? stageTreasureBox;

    eGameType currentGameType;
    eStageMode currentStageMode;

    /// <summary>Nobody fights: a battle has ended, or the next one is being prepared.</summary>
    bool stopBattle;

    /// <summary>The running battle has been decided.</summary>
    bool finishedBattle;

    ePauseReason pause;

    public static bool IsInited() => inited;

    public eGameType GetCurrentGameType() => currentGameType;

    /// <summary>The usual battle. All others show the damage meter, and the way out.</summary>
    public bool IsOnLadder => currentGameType == eGameType.Stage;

    public void SetCurrentGameType(eGameType gameType) => currentGameType = gameType;

    /// <summary>What holds in the battle that is being fought.</summary>
    public BattleKind Kind => BattleKind.Get(currentGameType);

    public eStageMode GetCurrentStageMode() => currentStageMode;
    public bool IsFinishedBattle() => finishedBattle;

    /// <summary>Most heroes that can stand on the player's side.</summary>
    public int GetTotalMemberCount() => Kind.MaxHeroes;

    /// <summary>The battle and the work that waits with it stand still.</summary>
    public bool IsPause() => !inited || pause != ePauseReason.None;

    /// <summary>Nothing is earned, and not only because the player has paused the game.</summary>
    public bool EarnsNothing => IsPausedFor(~ePauseReason.Player) || Kind.Has(eBattleTrait.Dummies);

    public bool IsPausedFor(ePauseReason reason) => (pause & reason) != 0;

    /// <summary>A reason lifts only its own pause.</summary>
    public void SetPause(ePauseReason reason, bool pause) => this.pause = pause ? this.pause | reason : this.pause & ~reason;

    public void SetPause(bool pause) => SetPause(ePauseReason.Mode, pause);

    /// <param name="force">Ignored: a pause that somebody else has asked for is never lifted.</param>
    public void SetPause(bool pause, bool force) => SetPause(pause);
}
