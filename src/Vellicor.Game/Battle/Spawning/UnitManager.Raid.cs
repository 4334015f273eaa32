using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>This part of the class creates the heroes of a raid, and lets them follow the leader whom the player steers.</summary>
public sealed partial class UnitManager
{
    /// <summary>Multiplies the leader's speed while the player steers it. The leader then moves in real time, and otherwise in battle time.</summary>
    const float SteeringSpeedFactor = 1.5f;

    /// <summary>
    /// How fast a unit with a push power of 1 pushes away another unit at the same position, in field units per second of battle time. Units at some distance
    /// are pushed more slowly.
    /// </summary>
    const float SeparationSpeed = 24f;

    bool isSteering;

    /// <summary>The direction in which the player steers the leader, with length 1 and y going up.</summary>
    Vector2 steeringDirection;

    /// <summary>Creates the heroes that the player has chosen. The first of them leads.</summary>
    public void CreateRaidHeroes()
    {
        List<Hero> heroes = Raid.Instance.GetHeroList(sort: true);
        isSteering = false;
        steeringDirection = default;
        CreateRaidSlots(heroes.Count);
        for (int slotIndex = 0; slotIndex < heroes.Count; slotIndex++)
        {
            Hero hero = heroes[slotIndex];
            CreateHeroUnit(eUnitTeam.Ally, hero, hero.GetUnitPosition(Formation.InUse), group: slotIndex);
        }
        ChooseLeaderAndGiveSlots();
    }

    /// <summary>Makes the first living hero the leader. Called at the start of a raid, and when the leader has died.</summary>
    public void ChooseLeaderAndGiveSlots() => SetRaidLeader(leader: null);

    /// <param name="leader">The new leader, or null for the first living hero.</param>
    public void SetRaidLeader(Unit? leader)
    {
        foreach (Unit unit in allyList)
            unit.SetRaidLeader(isLeader: false);
        Unit? newLeader = leader ?? allyList.Find(unit => unit.IsAlive());
        newLeader?.SetRaidLeader(isLeader: true);
        GiveSlotsToFollowers();
    }

    public Unit? GetRaidLeader()
    {
        foreach (Unit unit in allyList)
            if (unit.IsRaidLeader())
                return unit;
        return null;
    }

    /// <summary>Whether every follower has reached its slot in the formation.</summary>
    public bool HaveFollowersReachedSlots()
    {
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && !unit.IsRaidLeader() && unit.NeedsToFollow())
                return false;
        return true;
    }

    /// <summary>Lets all units of a team walk. Heroes keep their formation.</summary>
    /// <param name="isOrder">Whether the units have been ordered to walk, so that they don't stop for enemies on their way.</param>
    public void LetTeamWalkTo(eUnitTeam team, Vector2 pos, bool isOrder)
    {
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive())
                unit.WalkTo(GetMovePos(unit, pos, looksLeft: false), isOrder);
    }

    /// <summary>Called in each fixed step in which the player steers the leader.</summary>
    public void StartSteering(Vector2 direction)
    {
        steeringDirection = direction;
        isSteering = true;
        foreach (Unit unit in allyList)
            unit.RestartFollowDelay();
    }

    /// <summary>Stops all heroes who are walking, if the player has steered until now. Called in each fixed step in which the player doesn't steer.</summary>
    public void StopSteering()
    {
        if (!isSteering)
            return;
        isSteering = false;
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && unit.unitState == MOVE)
                unit.SetCurState(IDLE);
    }

    void UpdateRaid()
    {
        if (isSteering)
            MoveSteeredLeader();
        PushUnitsApart(eUnitTeam.Ally);
        RaidUI.Instance.BattleUpdate();
    }

    /// <summary>Moves the steered leader, and lets the other heroes follow. The leader moves in real time, whatever the game speed is.</summary>
    void MoveSteeredLeader()
    {
        Unit? leader = GetRaidLeader();
        if (leader is null)
            return;
        Vector2 move = steeringDirection * leader.GetVelocity() * SteeringSpeedFactor * World.DeltaTime;
        leader.WalkTo(leader.GetCurPos() + move, isOrder: true);
        if (Raid.Instance.raidControlType != eRaidControlType.All)
            return;
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && unit != leader)
                unit.SetNeedsToFollow(true);
    }

    void PushUnitsApart(eUnitTeam team)
    {
        List<Unit> units = GetUnits(team);
        float battleSeconds = game.GetDeltaTime(applyGameSpeed: true);
        foreach (Unit pusher in units)
        {
            if (!pusher.IsAlive())
                continue;
            foreach (Unit pushedUnit in units)
                if (pushedUnit != pusher && CanBePushed(pushedUnit) && pusher.CanPush(pushedUnit))
                    Push(pusher, pushedUnit, battleSeconds);
        }
    }

    /// <summary>Whether other units can push a unit aside. They can't push the leader, nor a unit that is attacking.</summary>
    static bool CanBePushed(Unit unit) => !unit.IsRaidLeader() && unit.IsAlive() && unit.unitState is IDLE or MOVE;

    /// <summary>Moves <paramref name="pushedUnit"/> away from <paramref name="pusher"/>, if they stand too close to each other.</summary>
    static void Push(Unit pusher, Unit pushedUnit, float battleSeconds)
    {
        float distance = (pushedUnit.GetCurPos() - pusher.GetCurPos()).Length();
        if (distance > pusher.GetPushRadius())
            return;

        Vector2 awayFromPusher = GetDirectionAwayFrom(pusher, pushedUnit);
        Vector2 pushDirection = IsTouchingTarget(pushedUnit)
            ? SlideAroundCentre(awayFromPusher, pushedUnit.GetCurPos(), centre: pushedUnit.GetTarget()!.GetCurPos())
            : awayFromPusher;
        float closeness = 1f - distance / pusher.GetPushRadius();
        Vector2 move = pushDirection * closeness * SeparationSpeed * pusher.GetPushPower() * battleSeconds;
        pushedUnit.SetCurPos(Raid.Instance.LimitToArena(pushedUnit.GetCurPos() + move));
    }

    /// <summary>The direction from the pusher to the pushed unit. If both stand at the same position, it leads diagonally to the left.</summary>
    static Vector2 GetDirectionAwayFrom(Unit pusher, Unit pushedUnit)
    {
        const float minDistance = 0.001f;
        Vector2 offset = pushedUnit.GetCurPos() - pusher.GetCurPos();
        float distance = offset.Length();
        bool areAtSamePosition = distance <= minDistance;
        if (!areAtSamePosition)
            return offset / distance;

        bool goesUp = pushedUnit.GetUniqueNumber() % 2 == 0;    // so that not all units at this position move the same way
        var upToLeft = new Vector2(-1f, 1f);
        var downToLeft = new Vector2(-1f, -1f);
        return goesUp ? upToLeft : downToLeft;
    }

    static bool IsTouchingTarget(Unit unit)
    {
        Unit? target = unit.GetTarget();
        return target is not null && Vector2.Distance(unit.GetCurPos(), target.GetCurPos()) < target.GetPushRadius();
    }

    /// <summary>Removes the part of a move that leads towards a centre or away from it. The rest of the move leads around the centre.</summary>
    static Vector2 SlideAroundCentre(Vector2 move, Vector2 position, Vector2 centre)
    {
        Vector2 outwards = position - centre;
        if (outwards == Vector2.Zero)
            return move;
        Vector2 moveOutwards = outwards * (Vector2.Dot(move, outwards) / outwards.LengthSquared());
        return move - moveOutwards;
    }
}
