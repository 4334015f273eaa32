using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>Creates the heroes of a raid, and lets them follow the leader whom the player steers. UnitManager.Formation.cs gives them their slots.</summary>
public sealed partial class UnitManager
{
    /// <summary>A steered leader is faster than its own speed by this factor.</summary>
    const float SteeringSpeedFactor = 1.5f;

    /// <summary>
    /// How fast units move apart that stand too close, in field units per battle second. The closer two units are, the faster they move apart. So they neither
    /// tremble where they start to touch nor walk through each other.
    /// </summary>
    const float SeparationSpeed = 24f;

    /// <summary>Whether the player is steering the leader.</summary>
    bool isMoving;

    /// <summary>The direction in which the player steers the leader.</summary>
    Vector2 direction;

    /// <summary>Creates the heroes that the player has chosen. The first of them leads.</summary>
    public void CreateRaidHeroes()
    {
        List<Hero> heroes = Raid.Instance.GetHeroList(sort: true);
        isMoving = false;
        direction = default;
        MakeRaidPositionList(heroes.Count);
        QueueStartPositionsForNextHeroes();
        foreach (Hero hero in heroes)
            CreateHeroUnit(eUnitTeam.Ally, hero, hero.GetUnitPosition(Formation.InUse), NoGroup);
        ChooseLeaderAndGiveSlots();
    }

    /// <summary>
    /// Queues the positions of the raid's formation. Each hero that is created from now on takes the next position from this queue and appears there.
    /// </summary>
    void QueueStartPositionsForNextHeroes()
    {
        startPositionsOfNextHeroes.Clear();
        foreach (RaidPositionInfo slot in raidPositionList)
            startPositionsOfNextHeroes.Enqueue(slot.pos);
    }

    /// <summary>Makes the first living hero the leader, because the raid has just begun or the last leader has died.</summary>
    public void ChooseLeaderAndGiveSlots() => SetRaidLeader(leader: null);

    /// <param name="leader">The new leader, or null for the first living hero.</param>
    public void SetRaidLeader(Unit? leader)
    {
        foreach (Unit unit in allyList)
            unit.SetRaidLeader(leader: false);
        Unit? newLeader = leader ?? allyList.Find(unit => unit.IsAlive());
        newLeader?.SetRaidLeader(leader: true);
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
    public void DoMove(eUnitTeam team, Vector2 pos, bool forceMove)
    {
        foreach (Unit unit in GetUnits(team))
            if (unit.IsAlive())
                unit.DoMove(GetMovePos(unit, pos, setReverse: false), forceMove);
    }

    /// <summary>Called when the player starts to steer the leader, and when the direction changes.</summary>
    public void SetStartMoving(Vector2 direction)
    {
        this.direction = direction;
        isMoving = true;
        foreach (Unit unit in allyList)
            unit.ResetFollowSumTime();
    }

    /// <summary>Called when the player stops steering. Heroes that are attacking go on.</summary>
    public void SetEndMoving()
    {
        if (!isMoving)
            return;
        isMoving = false;
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && unit.unitState == MOVE)
                unit.SetCurState(IDLE);
    }

    void UpdateRaid()
    {
        if (isMoving)
            DoControlMove();
        SeparationPush(eUnitTeam.Ally);
        Raid.Instance.BattleUpdate();
    }

    /// <summary>Moves the steered leader, and lets the others follow. The leader moves in real time, whatever the game speed is.</summary>
    void DoControlMove()
    {
        Unit? leader = GetRaidLeader();
        if (leader is null)
            return;
        Vector2 move = direction * leader.GetVelocity() * SteeringSpeedFactor * World.DeltaTime;
        leader.DoMove(leader.GetCurPos() + move, forceMove: true);
        if (Raid.Instance.GetCurrentRaidControlType() != eRaidControlType.All)
            return;
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && unit != leader)
                unit.SetNeedToFollow(true);
    }

    /// <summary>Moves the units of a team apart that stand too close to each other.</summary>
    void SeparationPush(eUnitTeam team)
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

    /// <summary>Whether a unit makes room for others. The leader doesn't, nor does a unit that is attacking.</summary>
    static bool CanBePushed(Unit unit) => !unit.IsRaidLeader() && unit.IsAlive() && unit.unitState is IDLE or MOVE;

    /// <summary>Moves a unit away from another one, if it stands too close.</summary>
    static void Push(Unit pusher, Unit pushedUnit, float battleSeconds)
    {
        const float minDistance = 0.001f;

        Vector2 pushDirection = pushedUnit.GetCurPos() - pusher.GetCurPos();
        float distance = pushDirection.Length();
        if (distance > pusher.GetPushRadius())
            return;
        if (distance > minDistance)
            pushDirection /= distance;
        else
            pushDirection = GetDiagonalAwayFromSamePosition(pushedUnit);

        Unit? target = pushedUnit.GetTarget();
        bool touchesTarget = target is not null && Vector2.Distance(pushedUnit.GetCurPos(), target.GetCurPos()) < target.GetPushRadius();
        if (touchesTarget)
            pushDirection = SlideAroundCentre(pushDirection, pushedUnit.GetCurPos(), target!.GetCurPos());

        float closeness = 1f - distance / pusher.GetPushRadius();
        Vector2 move = pushDirection * closeness * SeparationSpeed * pusher.GetPushPower() * battleSeconds;
        pushedUnit.SetCurPos(Raid.Instance.GetLimitPos(pushedUnit.GetCurPos() + move));
    }

    /// <summary>
    /// The direction in which a unit is pushed away from another one that stands exactly at the same position: to the left and up for half of the units, to the
    /// left and down for the others.
    /// </summary>
    static Vector2 GetDiagonalAwayFromSamePosition(Unit unit) => new(-1f, unit.GetUnitHashCode() % 2 == 0 ? 1f : -1f);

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
