using System.Numerics;

namespace Vellicor.Game;

/// <summary>Where it is, where it goes, and whom it meets on its way.</summary>
public sealed partial class Bullet
{
    const float Reached = 0.1f, MaxDistanceOfEffect = 20f;

    /// <summary>Its place, and where it was one step earlier: it is shown between the two.</summary>
    Vector2 curPos, previousPos;

    Vector2 firedPos, goalPos, flyDirection;

    /// <summary>What is attached to a unit stands where the unit stands.</summary>
    public Vector2 GetCurPos() => bi.parentTransform is not null && bi.target is { } bearer ? bearer.GetCurPos() : curPos;

    /// <summary>At the start of a step.</summary>
    public void RememberPosition() => previousPos = curPos;

    void StartFlight()
    {
        flyDirection = default;
        firedPos = curPos = bi.initPos;
        bool seeksGoal = bi.bulletType is eBulletType.FlyToGoal or eBulletType.CurveToGoal;
        goalPos = seeksGoal && bi.goalPos == default && bi.target is not null ? bi.target.GetHitPos() : seeksGoal ? bi.goalPos : GetTargetPos();
        if (bi.bulletType == eBulletType.Direct && goalPos != default)
            curPos = goalPos;
        if (bi.target is not null)
            bi.goalPos = bi.target.GetHitPos();
        RememberPosition();
        heading = GetTargetPos() - curPos;
    }

    /// <summary>What it aims at. When its target has died, the place that it started for.</summary>
    Vector2 GetTargetPos() => bi.bulletType == eBulletType.FlyToDirection ? bi.targetPos : bi.target is null ? bi.goalPos : GetGoalPos();

    Vector2 GetGoalPos() => bi.target is { } target && target.IsAlive() ? target.GetHitPos() : goalPos;

    void FlySprite(float delta)
    {
        switch (bi.bulletType)
        {
            case eBulletType.FlyToDirection:
                FlyStraight(delta);
                if (Vector2.Distance(firedPos, curPos) < bi.maxFlyDistance)
                    HitPassed();
                break;
            case eBulletType.FlyToGoal when Vector2.Distance(curPos, GetGoalPos()) <= Reached:
                SetDamageByBullet();
                break;
            case eBulletType.FlyToGoal:
                Approach(delta);
                break;
            case eBulletType.CurveToGoal when FlyInArc(delta):
                SetDamageByBullet();
                break;
        }
    }

    void FlyEffect(float delta)
    {
        switch (bi.bulletType)
        {
            case eBulletType.Direct:
                hitted = true;
                if (!bi.justEffect && !bi.destroyAfterEffect)
                    SetDamageByEffect();
                break;
            case eBulletType.FlyToDirection when bi.isPiercing:
                FlyStraight(delta);
                HitPassed();
                if (bi.attacker is null || Vector2.Distance(bi.attacker.GetHitPos(), curPos) > MaxDistanceOfEffect)
                    DoDestroy();
                break;
            case eBulletType.FlyToGoal when Approach(delta):
            case eBulletType.CurveToGoal when FlyInArc(delta):
                hitted = true;
                SetDamageByEffect();
                DoDestroy();
                break;
        }
    }

    void FlyStraight(float delta)
    {
        if (flyDirection == default)
            flyDirection = Towards(curPos, GetTargetPos());
        MoveTo(curPos + flyDirection * delta * bi.velocity);
    }

    /// <returns>It has arrived. It never flies past its goal.</returns>
    bool Approach(float delta)
    {
        Vector2 goal = GetTargetPos(), next = curPos + Towards(curPos, goal) * delta * bi.velocity;
        bool arrives = Vector2.Dot(Towards(curPos, goal), Towards(next, goal)) <= 0f;
        MoveTo(arrives ? goal : next);
        return arrives;
    }

    /// <returns>Its time is over. At higher game speeds it is at its goal earlier, and waits there.</returns>
    bool FlyInArc(float delta)
    {
        Vector2 goal = GetTargetPos();
        sumTimeForCurve = Math.Min(sumTimeForCurve + delta, bi.timeToGoal);
        float height = bi.attacker is { } attacker && attacker.GetCurPos().Y < goal.Y ? bi.curveHeight + 1f : bi.curveHeight;
        float share = Math.Clamp(sumTimeForCurve / bi.timeToGoal * GameManager.Instance.GetGameSpeed(), 0f, 1f);
        MoveTo(Util.Bezier(firedPos, goal, share, height));
        return sumTimeForCurve >= bi.timeToGoal;
    }

    /// <summary>Every enemy once, also whoever stands between two steps: the faster the game, the farther they lie apart.</summary>
    void HitPassed()
    {
        if (bi.attacker is not { } attacker)
            return;
        foreach (Unit enemy in UnitManager.Instance.GetEnemies(attacker))
        {
            if (damagedUnit.Contains(enemy) || DistanceFromLastStep(enemy.GetCurPos()) >= bi.affectRange)
                continue;
            damagedUnit.Add(enemy);
            SetDamage(enemy, bi.damage, fixedDamage: 0f);
        }
    }

    float DistanceFromLastStep(Vector2 place)
    {
        Vector2 step = curPos - previousPos;
        float share = step == default ? 0f : Math.Clamp(Vector2.Dot(place - previousPos, step) / step.LengthSquared(), 0f, 1f);
        return Vector2.Distance(place, previousPos + step * share);
    }

    void MoveTo(Vector2 next)
    {
        if (next != curPos)
            heading = next - curPos;
        curPos = next;
    }

    static Vector2 Towards(Vector2 from, Vector2 to) => from == to ? default : Vector2.Normalize(to - from);
}
