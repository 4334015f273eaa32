namespace Vellicor.Game;

/// <summary>
/// Controls the running game: which battle is being fought, whether it is paused, and how fast it runs. Each topic has a file of its own.
/// </summary>
public sealed partial class GameManager : SingletonComponent<GameManager>
{
    sealed class StartProgress
    {
        public bool hasGameBegun, hasFirstBattleBegun;
    }

    static StartProgress startProgress => World.Current.GetSharedState<StartProgress>();

    /// <summary>Whether the game has begun: the player's record is loaded, and battles, timers and the heartbeat are running.</summary>
    public static bool HasGameBegun { get => startProgress.hasGameBegun; set => startProgress.hasGameBegun = value; }

    public static bool HasFirstBattleBegun { get => startProgress.hasFirstBattleBegun; set => startProgress.hasFirstBattleBegun = value; }

    public StageTreasureBox? stageTreasureBox;

    eGameType currentGameType;
    eStageMode currentLadder;

    /// <summary>Whether no unit acts, because the battle has ended or the next one is being prepared.</summary>
    bool areUnitsStopped;

    /// <summary>Whether the present battle has a winner.</summary>
    bool isBattleOver;

    ePauseReason pauseReasons;

    public eGameType GetCurrentGameType() => currentGameType;

    /// <summary>Whether the present battle is a stage of the ladder, and not a dungeon, a raid or another special battle.</summary>
    public bool IsOnLadder => currentGameType == eGameType.Stage;

    public void SetCurrentGameType(eGameType gameType) => currentGameType = gameType;

    /// <summary>The rules of the present battle, such as the size of a full team.</summary>
    public BattleKind Kind => BattleKind.Get(currentGameType);

    public eStageMode GetCurrentLadder() => currentLadder;
    public bool IsBattleOver() => isBattleOver;

    /// <summary>Whether the game is paused. Before it has begun, it counts as paused.</summary>
    public bool IsPause() => !HasGameBegun || pauseReasons != ePauseReason.None;

    /// <summary>
    /// Whether the party can't earn anything now, because it fights against dummies or the game is paused. A pause by the player doesn't count.
    /// </summary>
    public bool EarnsNothing => IsPausedFor(~ePauseReason.Player) || Kind.Has(eBattleTrait.Dummies);

    public bool IsPausedFor(ePauseReason reason) => (pauseReasons & reason) != 0;

    /// <summary>Adds or removes a reason for pausing the game. The game goes on when no reason is left.</summary>
    public void SetPause(ePauseReason reason, bool pause)
    {
        if (pause)
            pauseReasons |= reason;
        else
            pauseReasons &= ~reason;
    }

    /// <summary>Pauses the game because a battle is being entered or left, or ends this pause.</summary>
    public void SetPause(bool pause) => SetPause(ePauseReason.Mode, pause);

    /// <param name="force">Has no effect.</param>
    public void SetPause(bool pause, bool force) => SetPause(pause);
}
