using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// This part of the class searches for units, such as the nearest enemies or the weakest allies. Callers must not store the returned lists, because later
/// searches fill the same lists again.
/// </summary>
public sealed partial class UnitManager
{
    static readonly Predicate<Unit> isUnhurt = unit => unit.IsMaxHp();
    static readonly Func<Unit, Unit, float> getHealthRatio = (unit, _) => unit.GetHPRatio();
    static readonly Func<Unit, Unit, float> getSquaredDistance =
        (unit, searcher) => Vector2.DistanceSquared(unit.GetCurPos(), searcher.GetCurPos());

    /// <summary>The lists that the search methods lend to their callers. They are used again in each step.</summary>
    readonly List<List<Unit>> reusableLists = [];

    /// <summary>How many of the first lists in <see cref="reusableLists"/> are lent. The others are free.</summary>
    int borrowedListCount;

    /// <summary>The number of a team's units. A dying unit still counts until it has faded away.</summary>
    public int CountUnitsOnField(eUnitTeam team)
    {
        List<Unit> units = GetUnits(team);
        int count = 0;
        for (int i = 0; i < units.Count; i++)
            if (units[i].unitState != eUnitState.DEAD)
                count++;
        return count;
    }

    /// <summary>
    /// The team that has nobody left alive, or null while both fight. If both have fallen, the one that fell first. The player's team loses if both fell at once.
    /// </summary>
    public eUnitTeam? FindFallenTeam()
    {
        float allyTime = GetTimeOfFall(eUnitTeam.Ally);
        float enemyTime = GetTimeOfFall(eUnitTeam.Enemy);
        if (float.IsPositiveInfinity(allyTime) && float.IsPositiveInfinity(enemyTime))
            return null;
        return enemyTime < allyTime ? eUnitTeam.Enemy : eUnitTeam.Ally;
    }

    /// <summary>The battle time at which the last unit of a team has died. Infinity while one of them is alive.</summary>
    float GetTimeOfFall(eUnitTeam team) =>
        GetUnits(team).Select(unit => unit.IsAlive() ? float.PositiveInfinity : unit.TimeOfDeath).DefaultIfEmpty().Max();

    /// <summary>All living enemies of a unit.</summary>
    public List<Unit> GetEnemies(Unit searcher)
    {
        List<Unit> enemies = BorrowListUntilNextUpdate();
        foreach (Unit unit in GetUnits(searcher.GetEnemyTeam()))
            if (unit.IsAlive())
                enemies.Add(unit);
        return enemies;
    }

    public Unit? GetRandomEnemy(Unit searcher)
    {
        List<Unit> enemies = GetEnemies(searcher);
        return enemies.Count > 0 ? enemies[World.Random.Range(0, enemies.Count)] : null;
    }

    /// <summary>Returns random living enemies of a unit, each of them once. If there are no more than <paramref name="count"/>, all are returned.</summary>
    public List<Unit> GetRandomEnemies(Unit searcher, int count)
    {
        List<Unit> enemies = GetEnemies(searcher);
        if (enemies.Count > count)
            KeepRandomUnits(enemies, count);
        return enemies;
    }

    /// <param name="searchRange">The distance within which the enemy must be, in field units. 0 stands for any distance.</param>
    public Unit? GetNearestEnemy(Unit searcher, float searchRange)
    {
        List<Unit> enemies = GetUnits(searcher.GetEnemyTeam());
        Vector2 position = searcher.GetCurPos();
        Unit? nearestEnemy = null;
        float minSquaredDistance = searchRange > 0f ? searchRange * searchRange : float.MaxValue;
        for (int i = 0; i < enemies.Count; i++)
        {
            float squaredDistance = Vector2.DistanceSquared(enemies[i].GetCurPos(), position);
            if (squaredDistance >= minSquaredDistance || !enemies[i].IsAlive())
                continue;
            nearestEnemy = enemies[i];
            minSquaredDistance = squaredDistance;
        }
        return nearestEnemy;
    }

    /// <summary>Returns the nearest living enemies of a unit, the nearest one first.</summary>
    public List<Unit> GetNearestEnemies(Unit searcher, int maxCount)
    {
        List<Unit> enemies = GetEnemies(searcher);
        SortStably(enemies, searcher, getSquaredDistance);
        KeepFirstUnits(enemies, maxCount);
        return enemies;
    }

    /// <summary>The living enemies of a unit that are within a distance from a position.</summary>
    /// <param name="excludedUnit">An enemy that isn't returned, because the attack itself hits it. Null to return all.</param>
    public List<Unit> GetEnemiesInRange(Unit searcher, Unit? excludedUnit, Vector2 centre, float range)
    {
        List<Unit> enemies = BorrowListUntilNextUpdate();
        foreach (Unit unit in GetUnits(searcher.GetEnemyTeam()))
            if (unit != excludedUnit && unit.IsAlive() && Vector2.Distance(unit.GetCurPos(), centre) <= range)
                enemies.Add(unit);
        return enemies;
    }

    public List<Unit> GetEnemiesInRange(Unit searcher, Vector2 centre, float range) =>
        GetEnemiesInRange(searcher, excludedUnit: null, centre, range);

    public List<Unit> GetLivingUnitsInRange(eUnitTeam team, Vector2 centre, float range)
    {
        List<Unit> units = BorrowListUntilNextUpdate();
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive() && Vector2.Distance(unit.GetCurPos(), centre) < range)
                units.Add(unit);
        return units;
    }

    /// <summary>The living units around a unit that belong to the same team, without the unit itself.</summary>
    public List<Unit> GetNeighbours(Unit unit, float range)
    {
        List<Unit> neighbours = GetLivingUnitsInRange(unit.team, unit.GetCurPos(), range);
        neighbours.Remove(unit);
        return neighbours;
    }

    /// <summary>All units of a team that are within a distance from a position, including dead ones.</summary>
    public List<Unit> GetUnitsInRange(Vector2 pos, float range, eUnitTeam team)
    {
        List<Unit> units = BorrowListUntilNextUpdate();
        foreach (Unit unit in GetUnits(team))
            if (Vector2.Distance(unit.GetCurPos(), pos) <= range)
                units.Add(unit);
        return units;
    }

    /// <summary>
    /// The units of a team with the lowest ratio of health, the weakest one first. If one unit is wanted and nobody is hurt, a random one is returned.
    /// </summary>
    public List<Unit> GetWeakestUnits(eUnitTeam team, int maxCount)
    {
        List<Unit> livingUnits = GetFirstLivingUnits(team, maxCount: int.MaxValue);
        if (livingUnits.Count == 0 || livingUnits.Count < maxCount)
            return livingUnits;

        bool isWholeTeamUnhurt = GetUnits(team).TrueForAll(isUnhurt);    // A dead unit counts as hurt.
        if (maxCount == 1 && isWholeTeamUnhurt)
        {
            KeepRandomUnits(livingUnits, count: 1);
            return livingUnits;
        }
        SortFromWeakest(livingUnits);
        KeepFirstUnits(livingUnits, maxCount);
        return livingUnits;
    }

    public List<Unit> GetFirstLivingUnits(eUnitTeam team, int maxCount)
    {
        List<Unit> units = BorrowListUntilNextUpdate();
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive() && units.Count < maxCount)
                units.Add(unit);
        return units;
    }

    /// <summary>The unit of one of the player's heroes, or null if the hero isn't on the field.</summary>
    public Unit? GetUnitOf(Hero hero)
    {
        foreach (Unit unit in allyList)
            if (unit.hero == hero)
                return unit;
        return null;
    }

    /// <summary>The hero of the player at this machine, in a battle to which each member of the guild sends one hero.</summary>
    public Hero? FindHeroOfThisPlayer()
    {
        int userNo = DataManager.GetUserNo();
        foreach (Unit unit in allyList)
            if (unit.hero is not null && unit.hero.userNo == userNo)
                return unit.hero;
        return null;
    }

    /// <summary>
    /// Lets new searches fill the <see cref="reusableLists"/> again. The results of earlier searches must not be used any more. Called in each step by
    /// <see cref="BattleUpdate"/> and <see cref="OnFixedStep"/>.
    /// </summary>
    void TakeBackBorrowedLists() => borrowedListCount = 0;

    /// <summary>Lends an empty list that isn't in use. The caller must not keep it beyond the present update.</summary>
    List<Unit> BorrowListUntilNextUpdate()
    {
        if (borrowedListCount == reusableLists.Count)
            reusableLists.Add([]);
        List<Unit> list = reusableLists[borrowedListCount];
        borrowedListCount++;
        list.Clear();
        return list;
    }

    /// <summary>Moves randomly chosen units to the beginning of a list, and removes the others.</summary>
    void KeepRandomUnits(List<Unit> units, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int chosenIndex = World.Random.Range(i, units.Count);
            (units[i], units[chosenIndex]) = (units[chosenIndex], units[i]);
        }
        KeepFirstUnits(units, count);
    }

    static void KeepFirstUnits(List<Unit> units, int count)
    {
        count = Math.Max(count, 0);
        if (units.Count > count)
            units.RemoveRange(count, units.Count - count);
    }

    static void SortFromWeakest(List<Unit> units)
    {
        Unit ignoredSearcher = units[0];
        SortStably(units, ignoredSearcher, getHealthRatio);
    }

    /// <summary>Sorts units by a value, the smallest one first. Units with equal values keep their order, which List.Sort doesn't guarantee.</summary>
    static void SortStably(List<Unit> units, Unit searcher, Func<Unit, Unit, float> getValue)
    {
        for (int i = 1; i < units.Count; i++)
        {
            Unit unit = units[i];
            float value = getValue(unit, searcher);
            int index = i;
            while (index > 0 && getValue(units[index - 1], searcher) > value)
            {
                units[index] = units[index - 1];
                index--;
            }
            units[index] = unit;
        }
    }
}
