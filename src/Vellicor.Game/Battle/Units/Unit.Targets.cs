using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class chooses the enemy that the unit attacks.</summary>
public abstract partial class Unit
{
    Unit? target;

    /// <summary>The distance from which the unit attacks, in field units. Outside of raids it only matters in close combat.</summary>
    float defaultAttackRange = 1f;

    public Unit? GetTarget() => target;

    /// <param name="replacesLivingTarget">Whether the new target also replaces a living one in a raid. In other battles it always does.</param>
    public void SetTarget(Unit? target, bool replacesLivingTarget)
    {
        bool hasLivingTarget = this.target is not null && this.target.IsAlive();
        if (replacesLivingTarget || !IsInRaid() || !hasLivingTarget)
            this.target = target;
    }

    public Unit? GetRandomTarget() => unitManager.GetRandomEnemy(this);

    /// <summary>Whether the unit has no living target.</summary>
    /// <param name="looksForTarget">Whether the unit looks for a new target first.</param>
    public bool HasNoTarget(bool looksForTarget)
    {
        ForgetDeadTarget();
        return looksForTarget ? !TryFindTarget() : target is null;
    }

    /// <summary>Looks for a new target, unless the present one is alive. Returns false if there is no enemy.</summary>
    public bool TryFindTarget()
    {
        ForgetDeadTarget();
        target ??= FindEnemyToAttack();
        return target is not null;
    }

    void ForgetDeadTarget()
    {
        if (target is not null && target.IsDead())
            target = null;
    }

    /// <summary>Finds an enemy to attack: a random one for the boss of a stage, and the nearest one for all others.</summary>
    Unit? FindEnemyToAttack()
    {
        if (IsInRaid())
            return GetRaidEnemy();
        const float anyDistance = 0f;
        return IsStageBoss ? unitManager.GetRandomEnemy(this) : unitManager.GetNearestEnemy(this, anyDistance);
    }

    bool IsTargetInAttackRange()
    {
        if (target is null)
            return false;
        bool reachesEverybody = !IsInRaid() && !IsMelee();
        return reachesEverybody || Vector2.Distance(curPos, target.curPos) <= GetAttackRange();
    }
}
