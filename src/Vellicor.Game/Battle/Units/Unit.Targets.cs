using System.Numerics;

namespace Vellicor.Game;

/// <summary>Whom the unit fights.</summary>
public abstract partial class Unit
{
    Unit? target;
    float defaultAttackRange = 1f;

    public Unit? GetTarget() => target;

    /// <param name="force">In raids, also while the old target still stands.</param>
    public void SetTarget(Unit? target, bool force)
    {
        if (force || !IsRaid() || this.target is not { curHP: > 0 })
            this.target = target;
    }

    public Unit? GetRandomTarget() => unitManager.GetRandomEnemy(this);

    /// <param name="searchTargetIsNull">Looks for a new target when the old one is gone.</param>
    public bool IsTargetIsNull(bool searchTargetIsNull)
    {
        if (target is { curHP: > 0 })
            return false;
        target = searchTargetIsNull ? GetEnemy() : null;
        return target is null;
    }

    /// <summary>Stage bosses strike at anybody, all others at the nearest.</summary>
    Unit? GetEnemy()
    {
        if (IsRaid())
            return GetRaidEnemy();
        return unitID == unitManager.GetStageBoss(0) ? unitManager.GetRandomEnemy(this) : unitManager.GetNearestEnemy(this, 0f);
    }

    bool IsTargetInAttackRange()
    {
        if (target is null)
            return false;
        return !IsRaid() && !IsMelee() || Vector2.Distance(curPos, target.curPos) <= GetAttackRange();
    }
}
