using System.Numerics;

namespace Vellicor.Game;

/// <summary>Who stands where. A list that is given out is good for this step; then it is used again.</summary>
public sealed partial class UnitManager
{
    readonly List<List<Unit>> lists = [];
    int listsInUse;

    /// <summary>A falling unit still counts; it is out once it has fallen.</summary>
    public int GetAliveUnitCount(eUnitTeam team)
    {
        List<Unit> units = GetUnits(team);
        int count = 0;
        for (int i = 0; i < units.Count; i++)
            if (units[i].unitState != eUnitState.DEAD)
                count++;
        return count;
    }

    public List<Unit> GetEnemies(Unit searcher)
    {
        List<Unit> found = GetEmptyList();
        foreach (Unit unit in GetUnits(searcher.GetEnemyTeam()))
            if (unit.IsAlive())
                found.Add(unit);
        return found;
    }

    public Unit? GetRandomEnemy(Unit searcher) => GetEnemies(searcher) is { Count: > 0 } enemies ? PickRandom(enemies) : null;

    /// <summary>Different ones; all of them when there are not more.</summary>
    public List<Unit> GetRandomEnemy(Unit searcher, int count)
    {
        List<Unit> enemies = GetEnemies(searcher);
        if (enemies.Count > count)
            KeepRandom(enemies, count);
        return enemies;
    }

    /// <param name="searchRange">The enemy must be closer than this; 0 for any distance.</param>
    public Unit? GetNearestEnemy(Unit searcher, float searchRange)
    {
        List<Unit> enemies = GetUnits(searcher.GetEnemyTeam());
        Vector2 place = searcher.GetCurPos();
        Unit? nearest = null;
        float least = searchRange > 0f ? searchRange * searchRange : float.MaxValue;
        for (int i = 0; i < enemies.Count; i++)
        {
            float distance = Vector2.DistanceSquared(enemies[i].GetCurPos(), place);
            if (distance < least && enemies[i].IsAlive())
                (nearest, least) = (enemies[i], distance);
        }
        return nearest;
    }

    /// <summary>The nearest first.</summary>
    public List<Unit> GetNearestEnemy(Unit searcher, int cnt)
    {
        List<Unit> enemies = GetEnemies(searcher);
        Sort(enemies, searcher, distance);
        Shorten(enemies, cnt);
        return enemies;
    }

    /// <summary>Enemies of the searcher within the range, its edge included, but for the target.</summary>
    public List<Unit> GetInRangeEnemyTeamUnit(Unit searcher, Unit? target, Vector2 pivotPos, float range)
    {
        List<Unit> found = GetEmptyList();
        foreach (Unit unit in GetUnits(searcher.GetEnemyTeam()))
            if (unit != target && unit.IsAlive() && Vector2.Distance(unit.GetCurPos(), pivotPos) <= range)
                found.Add(unit);
        return found;
    }

    public List<Unit> GetInRangeEnemyTeamUnit(Unit searcher, Vector2 pivotPos, float range) => GetInRangeEnemyTeamUnit(searcher, null, pivotPos, range);

    /// <summary>Closer than the range.</summary>
    public List<Unit> GetInRangeSameTeamUnit(eUnitTeam team, Vector2 pivotPos, float range)
    {
        List<Unit> found = GetEmptyList();
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive() && Vector2.Distance(unit.GetCurPos(), pivotPos) < range)
                found.Add(unit);
        return found;
    }

    /// <summary>Comrades of the unit, without itself.</summary>
    public List<Unit> GetInRangeSameTeamUnit(Unit pivotUnit, float range)
    {
        List<Unit> found = GetInRangeSameTeamUnit(pivotUnit.unitTeam, pivotUnit.GetCurPos(), range);
        found.Remove(pivotUnit);
        return found;
    }

    /// <summary>Within the range, alive or not.</summary>
    public List<Unit> GetRangeInUnit(Vector2 pos, float range, eUnitTeam team)
    {
        List<Unit> found = GetEmptyList();
        foreach (Unit unit in GetUnits(team))
            if (Vector2.Distance(unit.GetCurPos(), pos) <= range)
                found.Add(unit);
        return found;
    }

    /// <summary>The weakest by their share of health. When nobody is hurt, one alone is drawn.</summary>
    public List<Unit> GetSortyMinHPSameTeamUnitList(eUnitTeam team, int searchCount)
    {
        List<Unit> units = GetRandomAlly(team, int.MaxValue);
        if (units.Count == 0 || units.Count < searchCount)
            return units;
        if (searchCount == 1 && GetUnits(team).TrueForAll(isUnhurt))
        {
            KeepRandom(units, 1);
            return units;
        }
        Sort(units, units[0], healthRatio);
        Shorten(units, searchCount);
        return units;
    }

    /// <summary>The first ones of the team.</summary>
    public List<Unit> GetRandomAlly(eUnitTeam team, int searchCount)
    {
        List<Unit> found = GetEmptyList();
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive() && found.Count < searchCount)
                found.Add(unit);
        return found;
    }

    /// <summary>The hero's unit on the field, if it stands there.</summary>
    public Unit? GetHero(UserCharacterInfo hero)
    {
        foreach (Unit unit in allyList)
            if (unit.characterInfo == hero)
                return unit;
        return null;
    }

    /// <summary>The player's own hero in a battle of many players.</summary>
    public UserCharacterInfo? GetMineHero()
    {
        int userNo = DataManager.GetUserNo();
        foreach (Unit unit in allyList)
            if (unit.characterInfo is { } hero && hero.userNo == userNo)
                return hero;
        return null;
    }

    static readonly Predicate<Unit> isUnhurt = unit => unit.IsMaxHp();
    static readonly Func<Unit, Unit, float> healthRatio = (unit, _) => unit.GetHPRatio();
    static readonly Func<Unit, Unit, float> distance = (unit, searcher) => Vector2.DistanceSquared(unit.GetCurPos(), searcher.GetCurPos());

    List<Unit> GetEmptyList()
    {
        if (listsInUse == lists.Count)
            lists.Add([]);
        List<Unit> list = lists[listsInUse++];
        list.Clear();
        return list;
    }

    Unit PickRandom(List<Unit> units) => units[World.Random.Range(0, units.Count)];

    void KeepRandom(List<Unit> units, int count)
    {
        for (int i = 0; i < count; i++)
        {
            int drawn = World.Random.Range(i, units.Count);
            (units[i], units[drawn]) = (units[drawn], units[i]);
        }
        Shorten(units, count);
    }

    static void Shorten(List<Unit> units, int count)
    {
        count = Math.Max(count, 0);
        if (units.Count > count)
            units.RemoveRange(count, units.Count - count);
    }

    /// <summary>The smallest first; equal ones keep their order.</summary>
    static void Sort(List<Unit> units, Unit searcher, Func<Unit, Unit, float> value)
    {
        for (int i = 1; i < units.Count; i++)
        {
            Unit moving = units[i];
            float own = value(moving, searcher);
            int place = i;
            for (; place > 0 && value(units[place - 1], searcher) > own; place--)
                units[place] = units[place - 1];
            units[place] = moving;
        }
    }
}
