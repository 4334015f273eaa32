using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game;

/// <summary>
/// This part of the class moves units in a raid. The player steers a leader, and the other heroes follow in a formation. Units that have been idle for a while
/// walk to enemies by themselves.
/// </summary>
public abstract partial class Unit
{
    /// <summary>Seconds that a hero waits before it follows its leader.</summary>
    const float FollowDelay = 0.5f;

    /// <summary>Seconds after which an idle unit walks to its target by itself.</summary>
    const float AutoWalkDelay = 0.6f;

    /// <summary>The distance to its target, in field units, below which a hero in close combat starts to charge.</summary>
    const float ChargeDistance = 5f;

    /// <summary>The speed of a charging hero in field units per second of battle time.</summary>
    const float ChargeSpeed = 5f;

    /// <summary>The distance to its goal, in field units, below which a walking unit has arrived.</summary>
    const float ArrivalDistance = 0.1f;

    /// <summary>
    /// Seconds without an order to move after which a hero attacks from farther away, so that it doesn't stand idle behind other heroes. Its attack range grows
    /// by one field unit in each period of this length.
    /// </summary>
    const float RangeGrowthTime = 3f;

    /// <summary>Seconds without progress after which a follower stops on the way to its slot, because other units stand in its way.</summary>
    const float MaxBlockedTime = 0.6f;

    /// <summary>
    /// The distance in field units by which a hero must come nearer to its place behind the leader. Otherwise the hero counts as blocked by other units.
    /// </summary>
    const float MinProgress = 0.05f;

    Vector2 moveGoalPos;

    /// <summary>Whether the unit follows an order to move, and doesn't stop for enemies.</summary>
    bool hasMoveOrder;

    /// <summary>Whether the unit has waited long enough to walk to its target by itself.</summary>
    bool canAutoWalk;

    bool isRaidLeader;
    bool needsToFollow;
    bool isTrailShown;

    /// <summary>Seconds for which the unit has been idle, up to <see cref="AutoWalkDelay"/>.</summary>
    float idleSeconds;

    /// <summary>Seconds that the hero has waited before it follows the leader. It may follow from <see cref="FollowDelay"/> on.</summary>
    float followWaitTime;

    /// <summary>The distance up to which the unit looks for enemies, in field units.</summary>
    float searchRange;

    float secondsSinceMoveOrder;

    /// <summary>The shortest distance to its slot that a follower has reached, in field units.</summary>
    float shortestDistanceToSlot;

    /// <summary>Seconds since the hero last came nearer to its place in the formation behind the leader.</summary>
    float blockedTime;

    public bool IsRaidLeader() => isRaidLeader;
    public bool NeedsToFollow() => needsToFollow;
    public bool CanFollow() => followWaitTime >= FollowDelay;
    public float GetVelocity() => velocity;

    public void SetNeedsToFollow(bool follow)
    {
        needsToFollow = follow;
        secondsSinceMoveOrder = 0f;
        shortestDistanceToSlot = float.MaxValue;
        blockedTime = 0f;
    }

    public void RestartFollowDelay()
    {
        if (!needsToFollow)
            followWaitTime = 0f;
    }

    public void SetRaidLeader(bool isLeader)
    {
        const float leaderVelocity = 2f;

        isRaidLeader = isLeader;
        ShowRing(isLeader);
        // Marks the leader with a green ring. All other heroes get a transparent one, because a ring for the hero that is selected in the hero tab would look
        // like a second leader.
        SetRingColor(isLeader ? new Color(0f, 1f, 0f) : Color.Clear);
        if (!isLeader)
            return;
        StopWalking();
        velocity = leaderVelocity;
        Raid.Instance.MoveCamera(curPos);
    }

    /// <summary>
    /// Whether this unit pushes another unit aside that stands too close. The leader pushes all other heroes. Of two followers, the one with the longer attack
    /// range pushes the other one.
    /// </summary>
    public bool CanPush(Unit other) => isRaidLeader || GetAttackRange() >= other.GetAttackRange();

    /// <summary>How strongly the unit pushes others aside.</summary>
    public float GetPushPower()
    {
        if (IsGiant)
            return 0.28f;
        return rank == eUnitRank.Elite ? 0.24f : 0.16f;
    }

    /// <summary>The distance up to which the unit pushes others aside, in field units.</summary>
    public float GetPushRadius()
    {
        if (IsGiant)
            return 1.4f;
        return rank == eUnitRank.Elite ? 1.2f : 0.8f;
    }

    bool IsGiant => rank is eUnitRank.WorldMapDungeonBoss or eUnitRank.RaidBoss;

    /// <summary>Lets the unit walk to a position.</summary>
    /// <param name="isOrder">Whether the unit has been ordered to walk, so that it doesn't stop for enemies on its way.</param>
    public void WalkTo(Vector2 pos, bool isOrder)
    {
        if (isOrder)
            RestartWaitingTimes();
        ForgetDeadTarget();
        isTrailShown = false;
        moveGoalPos = Raid.Instance.LimitToArena(pos);
        // SetCurState needs the new value, because it turns the unit towards its goal.
        hasMoveOrder = isOrder;
        SetCurState(MOVE);
        PlayClip(MOVE);
    }

    /// <summary>Called with an order to move. The unit doesn't walk by itself again before it has been idle for a while.</summary>
    void RestartWaitingTimes()
    {
        if (IsAlly())
            idleSeconds = 0f;
        secondsSinceMoveOrder = 0f;
        canAutoWalk = false;
    }

    /// <summary>Lets the unit seem to walk, although it has no order to move.</summary>
    public void PlayWalkingClip()
    {
        PlayClip(MOVE);
        SetCurState(IDLE);
    }

    void StopWalking()
    {
        isTrailShown = false;
        needsToFollow = false;
        followWaitTime = 0f;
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

        int raidLevel = Raid.Instance.level;
        defaultAttackRange = GetAttackRangeOfRaidMonster(raidLevel);
        searchRange = monsterSearchRange;
        velocity = GetVelocityOfRaidMonster(raidLevel);
    }

    /// <summary>The attack range of a raid's monster in field units. In close combat, it grows with the raid's level.</summary>
    float GetAttackRangeOfRaidMonster(int raidLevel)
    {
        if (IsArcher())
            return 6f;
        if (!IsMelee())
            return 5f;
        return DataManager.IsMainServer1To5 ? Math.Clamp(0.05f * raidLevel + 2f, 0f, 3.5f) : Math.Clamp(0.02f * raidLevel + 1.5f, 0f, 2.5f);
    }

    /// <summary>The speed of a raid's monster in field units per second of battle time. It grows with the raid's level.</summary>
    static float GetVelocityOfRaidMonster(int raidLevel) =>
        DataManager.IsMainServer1To5 ? Math.Clamp(0.05f * raidLevel + 1.2f, 0f, 2.5f) : Math.Clamp(0.03f * raidLevel + 1f, 0f, 2f);

    /// <summary>A random attack range for a hero, in field units.</summary>
    float GetRandomAttackRangeOfHero()
    {
        if (IsMelee())
            return World.Random.Range(1.5f, 2.2f);
        return IsArcher() ? World.Random.Range(4f, 5.5f) : World.Random.Range(3.5f, 4.2f);
    }

    void UpdateRaid()
    {
        followWaitTime += World.DeltaTime;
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

        Vector2 slotOffset = unitManager.GetSlotOffsetOf(this);
        if (leader.isFlipped)
            slotOffset.X = -slotOffset.X;
        Vector2 slotPosition = leader.curPos + slotOffset;
        UpdateBlockedTime(Vector2.Distance(curPos, slotPosition));
        if (blockedTime >= MaxBlockedTime)
            StopWalking();
        else
            WalkTo(slotPosition, isOrder: true);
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
        SetTarget(FindEnemyToAttack(), replacesLivingTarget: false);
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
            unitManager.LetTeamWalkTo(team, target.curPos, isOrder: false);
        else
            WalkTo(target.curPos, isOrder: false);
    }

    /// <summary>
    /// Counts how long a unit has been idle, and decides whether it may walk to its target by itself. For heroes, the time only counts while all of them are in
    /// their slots.
    /// </summary>
    void UpdateAutoWalk()
    {
        if (idleSeconds >= AutoWalkDelay)
        {
            canAutoWalk = true;
            idleSeconds = 0f;
            return;
        }
        bool countsIdleTime = IsEnemy() || unitManager.HaveFollowersReachedSlots();
        if (countsIdleTime)
            idleSeconds += World.DeltaTime;
    }

    void DoRaidMove(float battleSeconds)
    {
        bool isSteered = isRaidLeader && hasMoveOrder;
        if (isSteered)
        {
            MoveLeaderToOrderedPosition();
            return;
        }
        if (isRaidLeader && !canAutoWalk)
            return;
        bool stopsForEnemies = !hasMoveOrder;
        if (stopsForEnemies && IsTargetInAttackRange())
        {
            StartSkillOrAttack();
            return;
        }
        if (IsEnemy())
            TargetNearestHero();
        WalkOneStep(GetMoveGoalPos(), battleSeconds);
    }

    /// <summary>Moves the leader to the goal of the player's order, which is only one step away.</summary>
    void MoveLeaderToOrderedPosition()
    {
        PlayClip(MOVE);
        SetCurPos(moveGoalPos);
        hasMoveOrder = false;
    }

    /// <summary>Lets a monster change its target while it walks, if another hero is nearer now.</summary>
    void TargetNearestHero()
    {
        Unit? nearestHero = FindEnemyToAttack();
        if (nearestHero is not null)
            SetTarget(nearestHero, replacesLivingTarget: true);
    }

    /// <summary>Moves the unit one step towards a goal. When it arrives there, it stops and looks for an enemy.</summary>
    void WalkOneStep(Vector2 goal, float battleSeconds)
    {
        Vector2 start = curPos;
        bool isCharging = CanCharge();
        if (isCharging)
            isTrailShown = true;
        MoveTowards(goal, isCharging ? ChargeSpeed : velocity, battleSeconds);
        FaceGoal();
        bool wasAlreadyAtGoal = curPos == start;
        bool wasNearGoal = Vector2.Distance(start, goal) < ArrivalDistance;
        bool hasArrived = wasAlreadyAtGoal || wasNearGoal;
        if (!hasArrived)
        {
            PlayClip(MOVE);
            return;
        }

        SetCurPos(goal);
        SetTarget(FindEnemyToAttack(), replacesLivingTarget: false);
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

    /// <summary>Turns the unit towards its goal while it walks, and otherwise towards its target.</summary>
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
        bool isIdleHero = IsInRaid() && IsAlly() && secondsSinceMoveOrder > RangeGrowthTime;
        return isIdleHero ? defaultAttackRange + secondsSinceMoveOrder / RangeGrowthTime : defaultAttackRange;
    }

    /// <summary>Closes the gap that a dead hero leaves in the formation. If the dead hero was the leader, another hero takes over.</summary>
    void HandleDeathInRaid()
    {
        if (isRaidLeader)
        {
            Raid.Instance.StopSteering();
            unitManager.ChooseLeaderAndGiveSlots();
        }
        else
            unitManager.GiveSlotsToFollowers();
        RaidUI.Instance.SetDead(this);
        Unit? presentLeader = unitManager.GetRaidLeader();
        RaidUI.Instance.Select(presentLeader);
    }
}
