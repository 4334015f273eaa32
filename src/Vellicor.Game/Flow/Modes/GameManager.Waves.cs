using System.Collections;

namespace Vellicor.Game;

/// <summary>How each fight begins and ends, on the ladder and in every other kind of battle.</summary>
public sealed partial class GameManager
{
    const float TimeToNextStage = 2f, TimeToPrepare = 0.2f;

    Routine? startingWave;

    /// <summary>The next fight of the running battle. It replaces one that is being prepared.</summary>
    /// <param name="createUnits">Puts on the field whoever isn't there yet.</param>
    public void StartWave(Action createUnits)
    {
        startingWave?.Stop();
        startingWave = StartRoutine(coStartWave(createUnits));
    }

    /// <summary>Forgets the next fight, whether it waits for its time or is being prepared.</summary>
    public void StopStartCoroutine()
    {
        CancelDelayedCalls();
        startingWave?.Stop();
    }

    /// <summary>One side has no unit left.</summary>
    public void FinishBattle(eBattleResult result)
    {
        finishedBattle = true;
        if (currentGameType != eGameType.Stage)
            FinishMode(result);
        else if (IsInPrologue())
            FinishPrologueBattle();
        else
            FinishStage(result);
    }

    IEnumerator coStartWave(Action createUnits)
    {
        stopBattle = true;
        yield return Wait.Seconds(TimeToPrepare);
        createUnits();
        UnitManager units = UnitManager.Instance;
        units.ResetAllUnitAttackSumTime();
        while (!units.IsAllReadyToBattle())
            yield return null;
        yield return Wait.Seconds(TimeToPrepare);
        stopBattle = finishedBattle = false;
        SetPause(pause: false);
    }
}
