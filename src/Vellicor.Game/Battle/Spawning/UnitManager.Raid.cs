using System.Numerics;
using static Vellicor.Game.eUnitState;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>Raids: the heroes' order round their leader, the leader's steering, and room for everybody.</summary>
public sealed partial class UnitManager
{
    const int RaidPlaces = 28;
    const float RaidPlaceDistance = 1.2f, SteeringHaste = 1.5f;

    /// <summary>The closer two stand, the faster they part: so nobody trembles at the rim, and nobody walks through another.</summary>
    const float Firmness = 24f;

    /// <summary>Behind a leader who looks to the right, by number. The first is the leader's own.</summary>
    static readonly Vector2[] raidPlaces =
    [
        new(0f, 0f),
        new(-1f, 0f),    new(-0.5f, 0.5f), new(-0.5f, -0.5f), new(-2f, 0f),    new(-1.5f, 0.5f), new(-1.5f, -0.5f),
        new(-3f, 0f),    new(-2.5f, 0.5f), new(-2.5f, -0.5f), new(-1f, 1f),    new(-1f, -1f),
        new(-2f, 1f),    new(-2f, -1f),    new(-4f, 0f),      new(-3.5f, 0.5f), new(-3.5f, -0.5f), new(-3f, 1f), new(-3f, -1f),
        new(-2.5f, 1.5f), new(-2.5f, -1.5f), new(-5f, 0f),    new(-4.5f, 0.5f), new(-4.5f, -0.5f), new(-4f, 1f), new(-4f, -1f),
        new(-3.5f, 1.5f), new(-3.5f, -1.5f),
    ];

    readonly List<RaidPositionInfo> raidPositionList = [];
    readonly Queue<Vector2> freeRaidPositions = [];

    bool isMoving;
    Vector2 direction;

    /// <summary>The chosen heroes in their order; the first of them leads.</summary>
    public void CreateRaidHero()
    {
        List<UserCharacterInfo> heroes = Raid.Instance.GetHeroList(sort: true);
        (isMoving, direction) = (false, default);
        MakeRaidPositionList(heroes.Count);
        freeRaidPositions.Clear();
        foreach (RaidPositionInfo place in raidPositionList)
            freeRaidPositions.Enqueue(place.pos);
        foreach (UserCharacterInfo hero in heroes)
            CreateHeroUnit(eUnitTeam.Ally, hero, hero.GetUnitPosition(Formation.InUse), NoGroup);
        SetRaidLeader(null);
    }

    /// <summary>
    /// Where a follower walks, as seen from the leader. Whoever finds no place in the order walks on its flanks: a tail would not fit into the
    /// arena.
    /// </summary>
    public static Vector2 GetRaidUnitPosOffset(int index)
    {
        if (index < raidPlaces.Length)
            return raidPlaces[index] * RaidPlaceDistance;
        const int lines = 4;
        int late = index - raidPlaces.Length, line = late / 2 % lines;
        var place = new Vector2(-1f - late / (2 * lines) - line % 2 * 0.5f, 2f + line * 0.5f);
        return (late % 2 == 0 ? place : place with { Y = -place.Y }) * RaidPlaceDistance;
    }

    /// <param name="leader">Null for the first who stands.</param>
    public void SetRaidLeader(Unit? leader)
    {
        foreach (Unit unit in allyList)
            unit.SetRaidLeader(false);
        (leader ?? allyList.Find(unit => unit.IsAlive()))?.SetRaidLeader(true);
        UpdateRaidAllyList();
    }

    public Unit? GetRaidLeader()
    {
        foreach (Unit unit in allyList)
            if (unit.IsRaidLeader())
                return unit;
        return null;
    }

    /// <summary>Gives each follower a place: whoever is tough stands in front.</summary>
    public void UpdateRaidAllyList()
    {
        foreach (RaidPositionInfo place in raidPositionList)
            place.allocatedUnit = null;
        int next = 1;
        IEnumerable<Unit> followers = allyList.Where(unit => unit.IsAlive() && !unit.IsRaidLeader());
        foreach (UserCharacterInfo hero in Raid.InOrder(followers.Select(unit => unit.characterInfo).OfType<UserCharacterInfo>()))
            if (next < raidPositionList.Count)
                raidPositionList[next++].allocatedUnit = GetHero(hero);
    }

    public Vector2 GetRaidUnitOffsetPos(Unit unit)
    {
        foreach (RaidPositionInfo place in raidPositionList)
            if (place.allocatedUnit == unit)
                return place.pos;
        return Vector2.Zero;
    }

    /// <summary>Every follower has come to its place.</summary>
    public bool AllHeroesReached()
    {
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && !unit.IsRaidLeader() && unit.IsNeedToFollow())
                return false;
        return true;
    }

    /// <summary>A whole side walks; heroes keep their formation.</summary>
    public void DoMove(eUnitTeam team, Vector2 pos, bool forceMove)
    {
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive())
                unit.DoMove(GetMovePos(unit, pos, setReverse: false), forceMove);
    }

    /// <summary>Where a unit goes when its side walks to a place.</summary>
    /// <param name="setReverse">The formation looks the other way.</param>
    public Vector2 GetMovePos(Unit unit, Vector2 pos, bool setReverse)
    {
        if (!unit.IsAlly() || unit.characterInfo is not { } hero)
            return pos;
        Vector2 offset = GetMoveOffset(hero.GetUnitPosition(Formation.InUse));
        return pos + (setReverse ? offset with { X = -offset.X } : offset);
    }

    /// <summary>The player leads. Called again, it changes the direction.</summary>
    public void SetStartMoving(Vector2 direction)
    {
        (this.direction, isMoving) = (direction, true);
        foreach (Unit unit in allyList)
            unit.ResetFollowSumTime();
    }

    /// <summary>The player lets go. Whoever strikes goes on.</summary>
    public void SetEndMoving()
    {
        if (!isMoving)
            return;
        isMoving = false;
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && unit.unitState == MOVE)
                unit.SetCurState(IDLE);
    }

    void MakeRaidPositionList(int heroes)
    {
        raidPositionList.Clear();
        for (int i = 0; i < Math.Max(heroes, RaidPlaces); i++)
            raidPositionList.Add(new RaidPositionInfo(i, GetRaidUnitPosOffset(i)));
        raidPositionList.Sort((a, b) => (Hundredths(b.pos.X), Hundredths(b.pos.Y)).CompareTo((Hundredths(a.pos.X), Hundredths(a.pos.Y))));

        static int Hundredths(float value) => (int)(value * 100f);
    }

    Vector2 DequeueRaidPosition() => freeRaidPositions.TryDequeue(out Vector2 place) ? place : Vector2.Zero;

    void UpdateRaid()
    {
        if (isMoving)
            DoControlMove();
        SeparationPush(eUnitTeam.Ally);
        Raid.Instance.BattleUpdate();
    }

    /// <summary>In real time: the leader obeys the hand, not the game's speed.</summary>
    void DoControlMove()
    {
        if (GetRaidLeader() is not { } leader)
            return;
        leader.DoMove(leader.GetCurPos() + direction * leader.GetVelocity() * SteeringHaste * World.DeltaTime, forceMove: true);
        if (Raid.Instance.GetCurrentRaidControlType() != eRaidControlType.All)
            return;
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && unit != leader)
                unit.SetNeedToFollow(true);
    }

    /// <summary>Those who stand or walk give way to one who stands too close. Nobody is pushed out of a blow; who touches its target moves round it.</summary>
    void SeparationPush(eUnitTeam team)
    {
        List<Unit> units = GetUnits(team);
        float delta = game.GetDeltaTime(applyGameSpeed: true);
        foreach (Unit pusher in units)
        {
            if (!pusher.IsAlive())
                continue;
            foreach (Unit pushed in units)
            {
                if (pushed == pusher || pushed.IsRaidLeader() || !pushed.IsAlive() || pushed.unitState is not (IDLE or MOVE) || !pusher.CanPush(pushed))
                    continue;
                Vector2 way = pushed.GetCurPos() - pusher.GetCurPos();
                float distance = way.Length();
                if (distance > pusher.GetPushRadius())
                    continue;
                way = distance > 0.001f ? way / distance : new Vector2(-1f, pushed.GetUnitHashCode() % 2 == 0 ? 1f : -1f);
                if (pushed.GetTarget() is { } target && Vector2.Distance(pushed.GetCurPos(), target.GetCurPos()) < target.GetPushRadius())
                    way = Around(target.GetCurPos(), pushed.GetCurPos(), way);
                float closeness = 1f - distance / pusher.GetPushRadius();
                pushed.SetCurPos(Raid.Instance.GetLimitPos(pushed.GetCurPos() + way * closeness * Firmness * pusher.GetPushPower() * delta));
            }
        }
    }

    /// <summary>What is left of a way for somebody who keeps the distance to a place.</summary>
    static Vector2 Around(Vector2 centre, Vector2 place, Vector2 way)
    {
        Vector2 outwards = place - centre;
        return outwards == Vector2.Zero ? way : way - outwards * (Vector2.Dot(way, outwards) / outwards.LengthSquared());
    }

    /// <summary>How far from the goal of the whole side a hero's own one lies. The order is a little wider in one minute than in another.</summary>
    static Vector2 GetMoveOffset(eUnitPosition slot)
    {
        if (slot is < A or > I)
            return Vector2.Zero;
        float width = Util.GetRandom(Util.GetNowMin() + (int)slot, 7, 11) * 0.1f;
        float back = ((int)slot - 1) / 3 switch { 0 => 0f, 1 => width, _ => width + 1f };
        return new Vector2(-back, GetRow(slot) * width);
    }
}
