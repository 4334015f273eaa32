using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// Moves units in a raid. The player steers a leader, and the other heroes follow in a formation. Units that have been idle for a while walk to
/// enemies by themselves. These waiting times are counted in real time, not in battle seconds.
/// </summary>
public abstract partial class Unit
{
    /// <summary>Seconds that a hero waits before it follows its leader.</summary>
    const float FOLLOW_DELAY = 0.5f;

    /// <summary>Seconds after which an idle unit walks to its target by itself.</summary>
    const float DEALY_FOR_AUTO_WALK = 0.6f;

    /// <summary>The distance to its target, in field units, below which a hero in close combat starts to charge.</summary>
    const float ChargeDistance = 5f;

    /// <summary>The speed of a charging hero in field units per battle second.</summary>
    const float ChargeSpeed = 5f;

    /// <summary>The distance to its goal, in field units, below which a walking unit has arrived.</summary>
    const float ArrivalDistance = 0.1f;

    /// <summary>
    /// Seconds without an order to move after which a hero attacks from farther away, so that it doesn't stand idle behind other heroes. Its attack
    /// range is then longer by one field unit for each such period since the order.
    /// </summary>
    const float RangeGrowthTime = 3f;

    /// <summary>Seconds without progress after which a follower stops on the way to its slot, because other units stand in its way.</summary>
    const float MaxBlockedTime = 0.6f;

    /// <summary>The distance in field units that counts as progress on the way to the slot.</summary>
    const float MinProgress = 0.05f;

    Vector2 moveGoalPos;

    /// <summary>Whether the unit follows an order to move, and doesn't stop for enemies.</summary>
    bool hasMoveOrder;

    /// <summary>Whether the unit has waited long enough to walk to its target by itself.</summary>
    bool canAutoWalk;

    bool isRaidLeader;
    bool needsToFollow;
    bool isTrailShown;

    /// <summary>Seconds for which the unit has been idle, up to the delay after which it walks to its target by itself.</summary>
    float idleSeconds;

    float sumTimeForFollow;

    /// <summary>The distance up to which the unit looks for enemies, in field units.</summary>
    float searchRange;

    /// <summary>Seconds since the unit's last order to move.</summary>
    float secondsSinceMoveOrder;

    /// <summary>The shortest distance to its slot that a follower has reached, in field units.</summary>
    float shortestDistanceToSlot;

    /// <summary>Seconds since a follower last came nearer to its slot.</summary>
    float blockedTime;

    public bool IsRaidLeader() => isRaidLeader;
    public bool NeedsToFollow() => needsToFollow;
    public bool CanFollow() => sumTimeForFollow >= FOLLOW_DELAY;
    public float GetVelocity() => velocity;

    public void SetNeedToFollow(bool follow)
    {
        needsToFollow = follow;
        secondsSinceMoveOrder = 0f;
        shortestDistanceToSlot = float.MaxValue;
        blockedTime = 0f;
    }

    public void ResetFollowSumTime()
    {
        if (!needsToFollow)
            sumTimeForFollow = 0f;
    }

    public void SetRaidLeader(bool leader)
    {
        const float leaderVelocity = 2f;

        isRaidLeader = leader;
        ShowSelected(leader);
        // The hero tab shows a ring under the hero that is selected there. In a raid, it would look like a second leader, so the rings of followers are transparent.
        SetSelectRingColor(leader ? new Color(0f, 1f, 0f) : Color.Clear);
        if (!leader)
            return;
        StopWalking();
        velocity = leaderVelocity;
        Raid.Instance.DoCameraMove(curPos);
    }

    /// <summary>Whether this unit pushes another unit aside that stands too close. The leader pushes all others. Of two followers, the one with the longer attack range does.</summary>
    public bool CanPush(Unit other) => isRaidLeader || GetAttackRange() >= other.GetAttackRange();

    /// <summary>How strongly the unit pushes others aside.</summary>
    public float GetPushPower()
    {
        if (IsGiant)
            return 0.28f;
        return unitLevelType == eUnitLevelType.Elite ? 0.24f : 0.16f;
    }

    /// <summary>The distance up to which the unit pushes others aside, in field units.</summary>
    public float GetPushRadius()
    {
        if (IsGiant)
            return 1.4f;
        return unitLevelType == eUnitLevelType.Elite ? 1.2f : 0.8f;
    }

    bool IsGiant => unitLevelType is eUnitLevelType.WorldMapDungeonBoss or eUnitLevelType.RaidBoss;

    /// <summary>Lets the unit walk to a position.</summary>
    /// <param name="forceMove">Whether this is an order, so that the unit doesn't stop for enemies on its way.</param>
    public void DoMove(Vector2 pos, bool forceMove)
    {
        if (forceMove)
            RestartWaitingTimes();
        SetTarget(null, force: false);
        isTrailShown = false;
        moveGoalPos = Raid.Instance.GetLimitPos(pos);
        // SetCurState needs the new value, because it turns the unit towards its goal.
        hasMoveOrder = forceMove;
        SetCurState(MOVE);
        PlayAni(MOVE);
    }

    /// <summary>Called with an order to move. The unit doesn't walk by itself again before it has been idle for a while.</summary>
    void RestartWaitingTimes()
    {
        if (IsAlly())
            idleSeconds = 0f;
        secondsSinceMoveOrder = 0f;
        canAutoWalk = false;
    }

    /// <summary>Plays the clip for walking while another unit pushes this one aside.</summary>
    public void PlayMoveAni()
    {
        PlayAni(MOVE);
        SetCurState(IDLE);
    }

    void StopWalking()
    {
        isTrailShown = false;
        needsToFollow = false;
        sumTimeForFollow = 0f;
        SetCurState(IDLE);
    }

    /// <summary>Sets how far the unit attacks and looks for enemies, and how fast it walks.</summary>
    void SetRaidRangesAndVelocity()
    {
        const float monsterSearchRange = 20f;

        if (IsAlly())
        {
            defaultAttackRange = GetRandomAttackRangeOfHero();
            searchRange = defaultAttackRange + 2f;
            velocity = World.Random.Range(1.5f, 2f);
            return;
        }

        int raidLevel = Raid.Instance.GetLevel();
        defaultAttackRange = GetAttackRangeOfRaidMonster(raidLevel);
        searchRange = monsterSearchRange;
        velocity = GetVelocityOfRaidMonster(raidLevel);
    }

    /// <summary>The attack range of a raid's monster in field units. In close combat, it grows with the raid's level.</summary>
    float GetAttackRangeOfRaidMonster(int raidLevel)
    {
        if (IsRange())
            return 6f;
        if (!IsMelee())
            return 5f;
        return IsOnFirstServerGroup ? Math.Clamp(0.05f * raidLevel + 2f, 0f, 3.5f) : Math.Clamp(0.02f * raidLevel + 1.5f, 0f, 2.5f);
    }

    /// <summary>The speed of a raid's monster in field units per battle second. It grows with the raid's level.</summary>
    static float GetVelocityOfRaidMonster(int raidLevel) =>
        IsOnFirstServerGroup ? Math.Clamp(0.05f * raidLevel + 1.2f, 0f, 2.5f) : Math.Clamp(0.03f * raidLevel + 1f, 0f, 2f);

    /// <summary>A random attack range for a hero, in field units.</summary>
    float GetRandomAttackRangeOfHero()
    {
        if (IsMelee())
            return World.Random.Range(1.5f, 2.2f);
        return IsRange() ? World.Random.Range(4f, 5.5f) : World.Random.Range(3.5f, 4.2f);
    }

    void UpdateRaid()
    {
        sumTimeForFollow += World.DeltaTime;
        secondsSinceMoveOrder += World.DeltaTime;
        if (needsToFollow && CanFollow())
            FollowLeader();
    }

    /// <summary>Sends a follower to its slot in the formation around the leader, or stops it if other units block its way.</summary>
    void FollowLeader()
    {
        Unit? leader = unitManager.GetRaidLeader();
        if (leader is null)
            return;

        Vector2 slotOffset = unitManager.GetRaidUnitOffsetPos(this);
        if (leader.isFlipped)
            slotOffset.X = -slotOffset.X;
        Vector2 slotPosition = leader.curPos + slotOffset;
        UpdateBlockedTime(Vector2.Distance(curPos, slotPosition));
        if (blockedTime >= MaxBlockedTime)
            StopWalking();
        else
            DoMove(slotPosition, forceMove: true);
    }

    void UpdateBlockedTime(float distanceToSlot)
    {
        bool isNearer = distanceToSlot < shortestDistanceToSlot - MinProgress;
        if (isNearer)
        {
            shortestDistanceToSlot = distanceToSlot;
            blockedTime = 0f;
        }
        else
            blockedTime += World.DeltaTime;
    }

    void DoRaidIdle()
    {
        SetTarget(FindEnemyToAttack(), force: false);
        if (IsTargetInAttackRange())
        {
            idleSeconds = 0f;
            canAutoWalk = false;
            StartSkillOrAttack();
            return;
        }
        if (target is null || hasMoveOrder)
            return;

        UpdateAutoWalk();
        if (!canAutoWalk)
            return;
        if (isRaidLeader)
            unitManager.DoMove(team, target.curPos, forceMove: false);
        else
            DoMove(target.curPos, forceMove: false);
    }

    /// <summary>Counts the time that an idle unit waits before it walks to its target by itself. Heroes wait until all of them are in their slots.</summary>
    void UpdateAutoWalk()
    {
        const float autoWalkDelay = DEALY_FOR_AUTO_WALK;
        if (idleSeconds >= autoWalkDelay)
        {
            canAutoWalk = true;
            idleSeconds = 0f;
            return;
        }
        bool mayCountTime = IsEnemy() || unitManager.HaveFollowersReachedSlots();
        if (mayCountTime)
            idleSeconds += World.DeltaTime;
    }

    void DoRaidMove(float battleSeconds)
    {
        bool isSteered = isRaidLeader && hasMoveOrder;
        if (isSteered)
        {
            MoveToNextPositionOfSteering();
            return;
        }
        if (isRaidLeader && !canAutoWalk)
            return;
        bool mayStopToFight = !hasMoveOrder;
        if (mayStopToFight && IsTargetInAttackRange())
        {
            StartSkillOrAttack();
            return;
        }
        if (IsEnemy())
            TargetNearestHero();
        WalkTo(GetMoveGoalPos(), battleSeconds);
    }

    /// <summary>Moves the leader to the goal of the player's order, which is only one step away.</summary>
    void MoveToNextPositionOfSteering()
    {
        PlayAni(MOVE);
        SetCurPos(moveGoalPos);
        hasMoveOrder = false;
    }

    /// <summary>Lets a monster change its target while it walks, if another hero is nearer now.</summary>
    void TargetNearestHero()
    {
        Unit? nearestHero = FindEnemyToAttack();
        if (nearestHero is not null)
            SetTarget(nearestHero, force: true);
    }

    /// <summary>Moves the unit one step towards a goal. At the goal, the unit stops and looks for an enemy.</summary>
    void WalkTo(Vector2 goal, float battleSeconds)
    {
        Vector2 start = curPos;
        bool isCharging = CanCharge();
        if (isCharging)
            isTrailShown = true;
        MoveTowards(goal, isCharging ? ChargeSpeed : velocity, battleSeconds);
        FaceGoal();
        bool wasAlreadyThere = curPos == start;
        bool wasOneStepAway = Vector2.Distance(start, goal) < ArrivalDistance;
        bool hasArrived = wasAlreadyThere || wasOneStepAway;
        if (!hasArrived)
        {
            PlayAni(MOVE);
            return;
        }

        SetCurPos(goal);
        SetTarget(FindEnemyToAttack(), force: false);
        StopWalking();
        Unit? leader = unitManager.GetRaidLeader();
        if (IsAlly() && !isRaidLeader && leader is not null)
            isFlipped = leader.isFlipped;
    }

    /// <summary>Whether the unit is a hero in close combat who is near its target, and isn't following an order.</summary>
    bool CanCharge()
    {
        if (!IsAlly() || !IsMelee() || hasMoveOrder || target is null)
            return false;
        return Vector2.Distance(curPos, target.curPos) < ChargeDistance;
    }

    /// <summary>The position to which the unit walks: that of its order, or of its target.</summary>
    Vector2 GetMoveGoalPos()
    {
        if (hasMoveOrder)
            return moveGoalPos;
        target ??= FindEnemyToAttack();
        return target?.curPos ?? curPos;
    }

    /// <summary>Turns the unit towards its goal while it walks, and towards its target while it fights.</summary>
    void FaceGoal()
    {
        float facedX = curPos.X;
        if (unitState == MOVE)
            facedX = GetMoveGoalPos().X;
        else if (target is not null)
            facedX = target.curPos.X;
        if (facedX != curPos.X)
            isFlipped = facedX < curPos.X;
    }

    /// <summary>Finds the nearest enemy. While the leader has a target, the other heroes look for enemies at any distance.</summary>
    Unit? GetRaidEnemy()
    {
        const float anyDistance = 0f;
        bool helpsLeader = IsAlly() && !isRaidLeader && unitManager.GetRaidLeader()?.target is not null;
        return unitManager.GetNearestEnemy(this, helpsLeader ? anyDistance : searchRange);
    }

    float GetAttackRange()
    {
        bool isIdleHero = IsRaid() && IsAlly() && secondsSinceMoveOrder > RangeGrowthTime;
        return isIdleHero ? defaultAttackRange + secondsSinceMoveOrder / RangeGrowthTime : defaultAttackRange;
    }

    /// <summary>Closes the gap that a dead hero leaves in the formation. If the dead hero was the leader, another hero takes over.</summary>
    void LeaveRaid()
    {
        if (isRaidLeader)
        {
            Raid.Instance.StopSteering();
            unitManager.ChooseLeaderAndGiveSlots();
        }
        else
            unitManager.GiveSlotsToFollowers();
        Raid.Instance.SetDead(this);
        Unit? presentLeader = unitManager.GetRaidLeader();
        Raid.Instance.SetSelectHero(presentLeader);
    }
}
