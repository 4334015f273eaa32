using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// In a raid the player steers a leader, the other heroes follow it in their order, and all of them walk to enemies by
/// themselves after standing idle for a while. These waits are counted in real time.
/// </summary>
public abstract partial class Unit
{
    const float FOLLOW_DELAY = 0.5f, DEALY_FOR_AUTO_WALK = 0.6f;
    const float ChargeDistance = 5f, ChargeSpeed = 5f, ArrivedDistance = 0.1f, PatienceTime = 3f;

    /// <summary>Whoever gets no nearer to its place for so long stands where it is: others have taken the room.</summary>
    const float BlockedTime = 0.6f, MinProgress = 0.05f;

    Vector2 moveGoalPos;
    bool forceMove, canAutoWalk, isLeader, needToFollow, isTrailShown;
    float sumTimeForAutoWalk, sumTimeForFollow, searchRange;

    /// <summary>Since the unit's last order to move; the longer it waits, the farther it reaches.</summary>
    float sumTimeForCannotAttack;

    float nearestToPlace, sumTimeForBlocked;

    public bool IsRaidLeader() => isLeader;
    public bool IsWalkableUnit() => isWalkable;
    public bool IsForceMoveNow() => forceMove;
    public bool IsNeedToFollow() => needToFollow;
    public bool CanFollow() => sumTimeForFollow >= FOLLOW_DELAY;
    public float GetVelocity() => velocity;

    public void SetNeedToFollow(bool follow) =>
        (needToFollow, sumTimeForCannotAttack, nearestToPlace, sumTimeForBlocked) = (follow, 0f, float.MaxValue, 0f);

    public void ResetFollowSumTime()
    {
        if (!needToFollow)
            sumTimeForFollow = 0f;
    }

    public void SetRaidLeader(bool leader)
    {
        isLeader = leader;
        ShowSelected(leader);
        SetSelectRingColor(leader ? new Color(0f, 1f, 0f) : Color.Clear);    // the hero tab marks its chosen hero here, too
        if (!leader)
            return;
        SetReachedGoalPos();
        velocity = 2f;
        Raid.Instance.DoCameraMove(curPos);
    }

    /// <summary>How hard and how far the unit keeps others off.</summary>
    public float GetPushPower() => IsGiant ? 0.28f : unitLevelType == eUnitLevelType.Elite ? 0.24f : 0.16f;
    /// <summary>Whoever fights from farther away makes room.</summary>
    public bool CanPush(Unit other) => isLeader || GetAttackRange() >= other.GetAttackRange();

    public float GetPushRadius() => IsGiant ? 1.4f : unitLevelType == eUnitLevelType.Elite ? 1.2f : 0.8f;

    bool IsGiant => unitLevelType is eUnitLevelType.WorldMapDungeonBoss or eUnitLevelType.RaidBoss;

    /// <summary>Starts a walk.</summary>
    /// <param name="forceMove">An order: nothing on the way holds the unit up.</param>
    public void DoMove(Vector2 pos, bool forceMove)
    {
        if (forceMove)
        {
            if (IsAlly())
                sumTimeForAutoWalk = 0f;
            sumTimeForCannotAttack = 0f;
            canAutoWalk = false;
        }
        SetTarget(null, force: false);
        isTrailShown = false;
        moveGoalPos = Raid.Instance.GetLimitPos(pos);
        this.forceMove = forceMove;    // it decides where the unit looks as it sets off
        SetCurState(MOVE);
        PlayAni(MOVE);
    }

    /// <summary>Pushed aside by another unit, it takes a step.</summary>
    public void PlayMoveAni()
    {
        PlayAni(MOVE);
        SetCurState(IDLE);
    }

    void SetReachedGoalPos()
    {
        isTrailShown = needToFollow = false;
        sumTimeForFollow = 0f;
        SetCurState(IDLE);
    }

    void SetRaidRanges()
    {
        int level = Raid.Instance.GetRaidLevel();
        if (IsAlly())
        {
            defaultAttackRange = IsMelee() ? World.Random.Range(1.5f, 2.2f) : IsRange() ? World.Random.Range(4f, 5.5f) : World.Random.Range(3.5f, 4.2f);
            searchRange = defaultAttackRange + 2f;
            velocity = World.Random.Range(1.5f, 2f);
            return;
        }
        float meleeRange = IsFirstGroup ? Math.Clamp(0.05f * level + 2f, 0f, 3.5f) : Math.Clamp(0.02f * level + 1.5f, 0f, 2.5f);
        defaultAttackRange = IsMelee() ? meleeRange : IsRange() ? 6f : 5f;
        searchRange = 20f;
        velocity = IsFirstGroup ? Math.Clamp(0.05f * level + 1.2f, 0f, 2.5f) : Math.Clamp(0.03f * level + 1f, 0f, 2f);
    }

    void UpdateRaid()
    {
        sumTimeForFollow += World.DeltaTime;
        sumTimeForCannotAttack += World.DeltaTime;
        if (!needToFollow || !CanFollow() || unitManager.GetRaidLeader() is not { } leader)
            return;
        Vector2 place = unitManager.GetRaidUnitOffsetPos(this);
        place = leader.curPos + (leader.isFlipped ? place with { X = -place.X } : place);
        if (IsBlocked(Vector2.Distance(curPos, place)))
            SetReachedGoalPos();
        else
            DoMove(place, forceMove: true);
    }

    bool IsBlocked(float distance)
    {
        bool isNearer = distance < nearestToPlace - MinProgress;
        (nearestToPlace, sumTimeForBlocked) = isNearer ? (distance, 0f) : (nearestToPlace, sumTimeForBlocked + World.DeltaTime);
        return sumTimeForBlocked >= BlockedTime;
    }

    void DoRaidIdle()
    {
        SetTarget(GetEnemy(), force: false);
        if (IsTargetInAttackRange())
        {
            sumTimeForAutoWalk = 0f;
            canAutoWalk = false;
            SetCurState(CanUseSkill() ? SKILL : ATTACK);
            return;
        }
        if (target is null || forceMove)
            return;
        if (sumTimeForAutoWalk >= DEALY_FOR_AUTO_WALK)
            (canAutoWalk, sumTimeForAutoWalk) = (true, 0f);
        else if (IsEnemy() || unitManager.AllHeroesReached())
            sumTimeForAutoWalk += World.DeltaTime;
        if (!canAutoWalk)
            return;
        if (isLeader)
            unitManager.DoMove(unitTeam, target.curPos, forceMove: false);
        else
            DoMove(target.curPos, forceMove: false);
    }

    void DoRaidMove(float delta)
    {
        if (isLeader && forceMove)
        {
            PlayAni(MOVE);
            SetCurPos(moveGoalPos);
            forceMove = false;
            return;
        }
        if (isLeader && !canAutoWalk)
            return;
        if (!forceMove && IsTargetInAttackRange())
        {
            SetCurState(CanUseSkill() ? SKILL : ATTACK);
            return;
        }
        if (IsEnemy() && GetEnemy() is { } nearer)
            SetTarget(nearer, force: true);
        WalkTo(GetMoveGoalPos(), delta);
    }

    void WalkTo(Vector2 goal, float delta)
    {
        Vector2 before = curPos;
        bool charges = IsAlly() && IsMelee() && !forceMove && target is not null && Vector2.Distance(curPos, target.curPos) < ChargeDistance;
        isTrailShown |= charges;
        MoveTowards(goal, charges ? ChargeSpeed : velocity, delta);
        FaceGoal();
        if (curPos != before && Vector2.Distance(before, goal) >= ArrivedDistance)
        {
            PlayAni(MOVE);
            return;
        }
        SetCurPos(goal);
        SetTarget(GetEnemy(), force: false);
        SetReachedGoalPos();
        if (IsAlly() && !isLeader && unitManager.GetRaidLeader() is { } leader)
            isFlipped = leader.isFlipped;
    }

    Vector2 GetMoveGoalPos()
    {
        if (forceMove)
            return moveGoalPos;
        target ??= GetEnemy();
        return target?.curPos ?? curPos;
    }

    /// <summary>Towards where it goes, else towards whom it fights. Straight up, straight down and at a wall it looks on as before.</summary>
    void FaceGoal()
    {
        float goal = unitState == MOVE ? GetMoveGoalPos().X : target?.curPos.X ?? curPos.X;
        if (goal != curPos.X)
            isFlipped = goal < curPos.X;
    }

    /// <summary>Heroes in the leader's train look as far as it takes while the leader fights.</summary>
    Unit? GetRaidEnemy()
    {
        bool helps = IsAlly() && !isLeader && unitManager.GetRaidLeader()?.target is not null;
        return unitManager.GetNearestEnemy(this, helps ? 0f : searchRange);
    }

    float GetAttackRange() => IsRaid() && IsAlly() && sumTimeForCannotAttack > PatienceTime
        ? defaultAttackRange + sumTimeForCannotAttack / PatienceTime
        : defaultAttackRange;

    void LeaveRaid()
    {
        if (isLeader)
        {
            Raid.Instance.StopSteering();
            unitManager.SetRaidLeader(null);
        }
        else
            unitManager.UpdateRaidAllyList();
        Raid.Instance.SetDead(this);
        Raid.Instance.SetSelectHero(unitManager.GetRaidLeader());
    }
}
