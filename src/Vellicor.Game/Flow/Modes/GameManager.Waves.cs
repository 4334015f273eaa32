using System.Collections;

namespace Vellicor.Game;

/// <summary>Starts and ends the waves of all battles. A stage of the ladder is a single wave.</summary>
public sealed partial class GameManager
{
    /// <summary>Seconds of battle time between the end of a stage and the next one.</summary>
    const float TimeToNextStage = 2f;

    /// <summary>
    /// Before a wave begins, the game waits twice for this number of seconds: before the new units appear, and once more when all units have taken their
    /// positions.
    /// </summary>
    const float TimeToPrepare = 0.2f;

    Routine? waveStartRoutine;

    /// <summary>Starts the next wave of the present battle. A wave that is still being prepared is cancelled.</summary>
    /// <param name="createUnits">Creates the new units.</param>
    public void StartWave(Action createUnits)
    {
        waveStartRoutine?.Stop();
        waveStartRoutine = StartRoutine(coStartWave(createUnits));
    }

    /// <summary>Cancels the next wave, even if it is already being prepared.</summary>
    void CancelNextWave()
    {
        CancelDelayedCalls();
        waveStartRoutine?.Stop();
    }

    /// <summary>Called when one side has no unit left.</summary>
    public void FinishBattle(eBattleResult result)
    {
        isBattleOver = true;
        if (currentGameType != eGameType.Stage)
            FinishBattleAwayFromLadder(result);
        else if (IsInPrologue())
            FinishPrologueBattle();
        else
            FinishStage(result);
    }

    IEnumerator coStartWave(Action createUnits)
    {
        StopUnits();
        yield return Wait.Seconds(TimeToPrepare);
        createUnits();
        UnitManager units = UnitManager.Instance;
        units.RestartAttackIntervals();
        while (!units.HaveAllUnitsAppeared())
            yield return null;
        yield return Wait.Seconds(TimeToPrepare);
        LetUnitsFight();
    }

    void StopUnits() => areUnitsStopped = true;

    void LetUnitsFight()
    {
        areUnitsStopped = false;
        isBattleOver = false;
        SetPause(pause: false);
    }
}
