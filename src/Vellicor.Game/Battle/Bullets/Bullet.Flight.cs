using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class moves projectiles, and finds the enemies that they meet on their way.</summary>
public sealed partial class Bullet
{
    /// <summary>A sprite, such as an arrow, hits when it is no farther than this from its goal, in field units.</summary>
    const float HitDistance = 0.1f;

    /// <summary>An effect that flies straight ends when it is farther than this from its attacker, in field units.</summary>
    const float MaxEffectDistance = 20f;

    Vector2 curPos;

    /// <summary>The position before the last step. The picture is drawn between this position and the present one.</summary>
    Vector2 previousPos;

    Vector2 firedPos;

    /// <summary>The position to which the bullet flies if it has no target, or if its target dies.</summary>
    Vector2 goalAtStart;

    /// <summary>The direction of a straight flight. It is zero until the first move, which chooses it.</summary>
    Vector2 straightFlightDirection;

    /// <summary>The present position. An effect that is attached to a unit has the unit's position.</summary>
    public Vector2 GetCurPos() => IsAttachedToTarget ? Info.target!.GetCurPos() : curPos;

    /// <summary>Whether the bullet is an effect that moves with its target.</summary>
    bool IsAttachedToTarget => Info.parentObject is not null && Info.target is not null;

    /// <summary>Stores the present position before the first move of a step.</summary>
    public void StorePreviousPosition() => previousPos = curPos;

    void StartFlight()
    {
        straightFlightDirection = default;
        firedPos = Info.startPos;
        goalAtStart = ChooseGoalAtStart();
        bool hasGoal = goalAtStart != default;
        bool appearsAtGoal = Info.bulletType == eBulletType.Direct && hasGoal;
        curPos = appearsAtGoal ? goalAtStart : Info.startPos;
        StorePreviousPosition();
        pictureHeading = GetPresentAim() - curPos;
    }

    /// <summary>Returns the position to which the bullet flies if it has no target, or if its target dies.</summary>
    Vector2 ChooseGoalAtStart()
    {
        bool fliesToGoal = Info.bulletType is eBulletType.FlyToGoal or eBulletType.CurveToGoal;
        if (!fliesToGoal)
            return GetPresentAim();
        bool hasOnlyTarget = Info.goalPos == default && Info.target is not null;
        return hasOnlyTarget ? Info.target!.GetHitPos() : Info.goalPos;
    }

    /// <summary>The position at which the projectile aims now. It moves with a living target.</summary>
    Vector2 GetPresentAim()
    {
        if (Info.bulletType == eBulletType.FlyToDirection)
            return Info.aimedPos;
        return Info.target is null ? Info.goalPos : GetPosOfTargetOrGoal();
    }

    /// <summary>The position of the target while it is alive, and otherwise the position that was chosen at the start of the flight.</summary>
    Vector2 GetPosOfTargetOrGoal()
    {
        bool hasLivingTarget = Info.target is not null && Info.target.IsAlive();
        return hasLivingTarget ? Info.target!.GetHitPos() : goalAtStart;
    }

    void FlySprite(float battleSeconds)
    {
        switch (Info.bulletType)
        {
            case eBulletType.FlyToDirection:
                FlyStraight(battleSeconds);
                bool canStillHit = Vector2.Distance(firedPos, curPos) < Info.maxFlyDistance;
                if (canStillHit)
                    HitPassedEnemies();
                break;
            case eBulletType.FlyToGoal:
                bool isAtGoal = Vector2.Distance(curPos, GetPosOfTargetOrGoal()) <= HitDistance;
                if (!isAtGoal)
                    FlyToGoal(battleSeconds);
                else if (!HitsAfterDuration)
                    HitAndShowPictureOrEnd();
                break;
            case eBulletType.CurveToGoal:
                bool hasLanded = FlyInArc(battleSeconds);
                if (hasLanded)
                    HitAndShowPictureOrEnd();
                break;
        }
    }

    void FlyEffect(float battleSeconds)
    {
        switch (Info.bulletType)
        {
            case eBulletType.Direct:
                isFlightOver = true;
                if (!Info.hitsNobody && !Info.hitsAtEnd)
                    HitTargetOrArea();
                break;
            case eBulletType.FlyToDirection when Info.isPiercing:
                FlyStraight(battleSeconds);
                HitPassedEnemies();
                bool isTooFarAway = Info.attacker is null || Vector2.Distance(Info.attacker.GetHitPos(), curPos) > MaxEffectDistance;
                if (isTooFarAway)
                    End();
                break;
            case eBulletType.FlyToGoal:
                bool hasArrived = FlyToGoal(battleSeconds);
                if (hasArrived)
                    HitAndEnd();
                break;
            case eBulletType.CurveToGoal:
                bool hasLanded = FlyInArc(battleSeconds);
                if (hasLanded)
                    HitAndEnd();
                break;
        }
    }

    void HitAndEnd()
    {
        isFlightOver = true;
        HitTargetOrArea();
        End();
    }

    void FlyStraight(float battleSeconds)
    {
        if (straightFlightDirection == default)
            straightFlightDirection = GetDirection(curPos, GetPresentAim());
        MoveTo(curPos + straightFlightDirection * battleSeconds * Info.velocity);
    }

    /// <summary>Moves towards the goal, but never past it. Returns whether the projectile has arrived.</summary>
    bool FlyToGoal(float battleSeconds)
    {
        Vector2 goal = GetPresentAim();
        Vector2 direction = GetDirection(curPos, goal);
        Vector2 nextPos = curPos + direction * battleSeconds * Info.velocity;
        Vector2 directionAfterMove = GetDirection(nextPos, goal);
        bool hasReachedOrPassedGoal = Vector2.Dot(direction, directionAfterMove) <= 0f;
        MoveTo(hasReachedOrPassedGoal ? goal : nextPos);
        return hasReachedOrPassedGoal;
    }

    /// <summary>Moves the projectile further along its arc. Returns whether its flight time is over, which is when it hits.</summary>
    bool FlyInArc(float battleSeconds)
    {
        const float additionalHeightUpwards = 1f;

        Vector2 goal = GetPresentAim();
        bool fliesUpwards = Info.attacker is not null && Info.attacker.GetCurPos().Y < goal.Y;
        float height = fliesUpwards ? Info.arcHeight + additionalHeightUpwards : Info.arcHeight;

        timeInArc = Math.Min(timeInArc + battleSeconds, Info.timeToGoal);
        float elapsedRatio = timeInArc / Info.timeToGoal;
        float flownRatio = GetFlownRatio(elapsedRatio);
        MoveTo(Util.Bezier(firedPos, goal, flownRatio, height));
        bool isTimeOver = timeInArc >= Info.timeToGoal;
        return isTimeOver;
    }

    /// <summary>
    /// The ratio of the arc that the projectile has flown: the elapsed ratio of its flight time, multiplied by the game speed. So at a speed above 1, the
    /// projectile reaches its goal early, and waits there until its flight time is over.
    /// </summary>
    static float GetFlownRatio(float elapsedRatio) => Math.Clamp(elapsedRatio * GameManager.Instance.GetGameSpeed(), 0f, 1f);

    /// <summary>Hits each enemy that the projectile has passed in its last step, but none of them twice.</summary>
    void HitPassedEnemies()
    {
        if (Info.attacker is null)
            return;
        foreach (Unit enemy in UnitManager.Instance.GetEnemies(Info.attacker))
        {
            bool isNearPath = GetDistanceFromPath(enemy.GetCurPos()) < Info.affectRange;
            if (!isNearPath || alreadyHitEnemies.Contains(enemy))
                continue;
            alreadyHitEnemies.Add(enemy);
            HitUnit(enemy, Info.damage, fixedDamageRatio: 0f);
        }
    }

    /// <summary>The distance of a position from the line on which the projectile has moved in the last step.</summary>
    float GetDistanceFromPath(Vector2 position)
    {
        Vector2 move = curPos - previousPos;
        float progressAtNearestPoint = 0f;
        if (move != default)
            progressAtNearestPoint = Math.Clamp(Vector2.Dot(position - previousPos, move) / move.LengthSquared(), 0f, 1f);
        Vector2 nearestPoint = previousPos + move * progressAtNearestPoint;
        return Vector2.Distance(position, nearestPoint);
    }

    void MoveTo(Vector2 position)
    {
        if (position != curPos)
            pictureHeading = position - curPos;
        curPos = position;
    }

    /// <summary>The direction from one position to another with length 1, or zero if the positions are the same.</summary>
    static Vector2 GetDirection(Vector2 start, Vector2 goal) => start == goal ? default : Vector2.Normalize(goal - start);
}
