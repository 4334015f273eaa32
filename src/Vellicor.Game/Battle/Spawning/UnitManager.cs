using System.Numerics;

namespace Vellicor.Game;

/// <summary>Owns the units on the battlefield: makes them, steps them, answers who stands where, and says when a battle is over.</summary>
public sealed partial class UnitManager : SingletonMono_Destroyable<UnitManager>
{
    const float PickingDelay = 0.2f, AllyPickRadius = 1f, EnemyPickRadius = 0.5f;

    /// <summary>Of growing, shrinking and falling units.</summary>
    public readonly Easing curveForScale = Easings.InOut;

    /// <summary>In the order in which they came; each stands in one of the two teams' lists as well.</summary>
    readonly List<Unit> unitList = [], allyList = [], enemyList = [];

    GameManager game = null!;
    float sumTimeForPicking = PickingDelay;
    bool placesRemembered;

    /// <summary>Fixed steps since the field was made.</summary>
    public long StepCount { get; private set; }

    public IReadOnlyList<Unit> GetUnitList() => unitList;
    public List<Unit> GetAllyList() => allyList;
    public List<Unit> GetEnemyList() => enemyList;

    /// <summary>Grows whenever somebody comes to the field.</summary>
    public int CreatedUnitCount { get; private set; }

    public int NextHashCode() => ++CreatedUnitCount;

    protected override void OnCreate() => game = GameManager.Instance;

    /// <summary>Once everybody has appeared.</summary>
    public bool IsAllReadyToBattle()
    {
        for (int i = 0; i < unitList.Count; i++)
            if (!unitList[i].readyToBattle)
                return false;
        return true;
    }

    /// <summary>On each step of a battle: everybody acts, then it is seen whether a side has lost.</summary>
    public void BattleUpdate()
    {
        if (!IsAllReadyToBattle())
            return;
        RememberPositions();
        sumTimeForPicking += World.DeltaTime;
        float delta = game.GetDeltaTime(applyGameSpeed: true);
        for (int i = 0; i < unitList.Count; i++)
            unitList[i].BattleUpdate(delta);
        if (game.GetCurrentGameType() == eGameType.MaterialDungeon && World.EveryFrames(60))
            game.UpdateBuffLabel(eBuffInfo.AliveAllyCountPenalty);
        CheckForVictory();
        if (game.GetCurrentGameType() == eGameType.Raid)
            UpdateRaid();
    }

    /// <summary>Every unit waits a whole interval before its first attack.</summary>
    public void ResetAllUnitAttackSumTime()
    {
        foreach (Unit unit in unitList)
            unit.ResetAttackSumTime();
    }

    /// <summary>Touches the unit nearest to a place of the field.</summary>
    public void PickUnit(Vector2 pos)
    {
        if (sumTimeForPicking < PickingDelay)
            return;
        sumTimeForPicking = 0f;
        Unit? nearest = null;
        float least = float.MaxValue;
        foreach (Unit unit in unitList)
        {
            float distance = Vector2.Distance(unit.GetCurPos(), pos);
            if (distance >= least || distance >= (unit.IsAlly() ? AllyPickRadius : EnemyPickRadius))
                continue;
            (nearest, least) = (unit, distance);
        }
        nearest?.Picking();
    }

    /// <summary>Clips, appearance and death go on also while no battle runs.</summary>
    protected override void OnFixedStep()
    {
        StepCount++;
        RememberPositions();
        placesRemembered = false;
        float seconds = World.DeltaTime, delta = game.GetDeltaTime(applyGameSpeed: true);
        for (int i = 0; i < unitList.Count; i++)
        {
            Unit unit = unitList[i];
            unit.FixedUpdate(seconds, delta);
            if (i < unitList.Count && unitList[i] != unit)
                i--;    // It has left the field.
        }
    }

    /// <summary>Before the first move of a step, so that figures can glide from place to place.</summary>
    void RememberPositions()
    {
        listsInUse = 0;
        if (placesRemembered)
            return;
        placesRemembered = true;
        for (int i = 0; i < unitList.Count; i++)
            unitList[i].RememberPosition();
    }

    /// <summary>When both sides fall in one step, the player has lost; so he has when neither falls for too long.</summary>
    void CheckForVictory()
    {
        if (game.IsFinishedBattle())
            return;
        if (GetAliveUnitCount(eUnitTeam.Ally) == 0 || game.IsStageTooLong)
            game.FinishBattle(eBattleResult.Lose);
        else if (GetAliveUnitCount(eUnitTeam.Enemy) == 0)
            game.FinishBattle(eBattleResult.Win);
    }
}
