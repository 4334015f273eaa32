using System.Numerics;

namespace Vellicor.Game;

/// <summary>Creates the units on the battlefield, lets them act, searches for units, and decides when a battle is over.</summary>
public sealed partial class UnitManager : SingletonComponent<UnitManager>
{
    /// <summary>Seconds after a touch in which no other touch selects a unit.</summary>
    const float PickingDelay = 0.2f;

    /// <summary>The distance in field units within which a touch selects a unit.</summary>
    const float AllyPickRadius = 1f, EnemyPickRadius = 0.5f;

    /// <summary>All units in the order in which they were created. Each of them is also in the list of its team.</summary>
    readonly List<Unit> unitList = [];

    readonly List<Unit> allyList = [];
    readonly List<Unit> enemyList = [];

    GameManager game = null!;
    float secondsSinceAcceptedTouch = PickingDelay;

    /// <summary>Whether <see cref="BattleUpdate"/> has already stored the units' previous positions in this fixed step.</summary>
    bool hasBattleStoredPositions;

    /// <summary>The number of fixed steps since the battlefield was created.</summary>
    public long StepCount { get; private set; }

    /// <summary>The number of units that have been created since the start of the game. When it changes, there is a new unit.</summary>
    public int CreatedUnitCount { get; private set; }

    public IReadOnlyList<Unit> GetUnitList() => unitList;
    public List<Unit> GetAllyList() => allyList;
    public List<Unit> GetEnemyList() => enemyList;

    public int TakeUniqueNumber() => ++CreatedUnitCount;

    protected override void OnCreate() => game = GameManager.Instance;

    public bool HaveAllUnitsAppeared()
    {
        for (int i = 0; i < unitList.Count; i++)
            if (!unitList[i].hasAppeared)
                return false;
        return true;
    }

    /// <summary>Lets all units act for one step of the battle, then checks whether a side has won.</summary>
    public void BattleUpdate()
    {
        const int framesBetweenLabelUpdates = 60;

        if (!HaveAllUnitsAppeared())
            return;
        TakeBackBorrowedLists();
        StorePreviousPositions();
        hasBattleStoredPositions = true;
        secondsSinceAcceptedTouch += World.DeltaTime;
        float battleSeconds = game.GetDeltaTime(applyGameSpeed: true);
        for (int i = 0; i < unitList.Count; i++)
            unitList[i].BattleUpdate(battleSeconds);
        if (game.GetCurrentGameType() == eGameType.MaterialDungeon && World.EveryFrames(framesBetweenLabelUpdates))
            game.UpdateBuffLabel(eBuffInfo.AliveAllyCountPenalty);
        CheckForVictory();
        if (game.GetCurrentGameType() == eGameType.Raid)
            UpdateRaid();
    }

    /// <summary>Lets every unit wait for a whole attack interval before its next attack.</summary>
    public void RestartAttackIntervals()
    {
        foreach (Unit unit in unitList)
            unit.RestartAttackInterval();
    }

    /// <summary>Called when the player touches the battlefield. Selects the nearest unit, if one is near enough.</summary>
    public void PickUnit(Vector2 pos)
    {
        if (secondsSinceAcceptedTouch < PickingDelay)
            return;
        secondsSinceAcceptedTouch = 0f;

        Unit? nearestUnit = null;
        float minDistance = float.MaxValue;
        foreach (Unit unit in unitList)
        {
            float distance = Vector2.Distance(unit.GetCurPos(), pos);
            float pickRadius = unit.IsAlly() ? AllyPickRadius : EnemyPickRadius;
            if (distance >= minDistance || distance >= pickRadius)
                continue;
            nearestUnit = unit;
            minDistance = distance;
        }
        nearestUnit?.OnTouched();
    }

    /// <summary>Updates the units' clips, and lets units appear and fade away. Runs after BattleUpdate, and also while no battle is fought.</summary>
    protected override void OnFixedStep()
    {
        StepCount++;
        TakeBackBorrowedLists();
        if (!hasBattleStoredPositions)
            StorePreviousPositions();
        hasBattleStoredPositions = false;

        float realSeconds = World.DeltaTime;
        float battleSeconds = game.GetDeltaTime(applyGameSpeed: true);
        int index = 0;
        while (index < unitList.Count)
        {
            Unit unit = unitList[index];
            unit.FixedUpdate(realSeconds, battleSeconds);
            // A dead unit that has faded away removes itself from the list, and the next unit moves up to its index.
            bool isStillInList = index < unitList.Count && unitList[index] == unit;
            if (isStillInList)
                index++;
        }
    }

    /// <summary>Stores the position of each unit before the unit moves in this fixed step. Figures are drawn between this position and the new one.</summary>
    void StorePreviousPositions()
    {
        for (int i = 0; i < unitList.Count; i++)
            unitList[i].StorePreviousPosition();
    }

    /// <summary>Finishes the battle when a side has no units left. The player loses if both sides have none, or if a stage takes too long.</summary>
    void CheckForVictory()
    {
        if (game.IsBattleOver())
            return;
        if (CountUnitsOnField(eUnitTeam.Ally) == 0 || game.IsStageTooLong)
            game.FinishBattle(eBattleResult.Lose);
        else if (CountUnitsOnField(eUnitTeam.Enemy) == 0)
            game.FinishBattle(eBattleResult.Win);
    }
}
