namespace Vellicor.Game;

/// <summary>This part of the class stores the unit's present and highest health.</summary>
public abstract partial class Unit
{
    long maxHP;
    long curHP;

    public long GetMaxHP() => maxHP;
    public long GetCurHP() => curHP;
    public bool IsAlive() => curHP > 0;
    public bool IsDead() => curHP <= 0;
    public bool IsMaxHp() => curHP == maxHP;
    public float GetHPRatio() => (float)(curHP / (double)maxHP);

    /// <summary>Whether the unit is a training dummy, which neither acts nor dies.</summary>
    bool IsDummy => IsEnemy() && game.Kind.Has(eBattleTrait.Dummies);

    void LoseHealth(long amount)
    {
        curHP = Math.Max(curHP - amount, 0);
        // A training dummy gets all its health back when it has lost everything. Without health, it would no longer be attacked.
        if (curHP == 0 && IsDummy)
            curHP = maxHP;
    }

    /// <summary>Sets the unit's present health, and sets its highest health to its stamina.</summary>
    public void SetHP(long hp)
    {
        statCache?.Invalidate();
        curHP = Math.Max(hp, 0);
        maxHP = GetStatLongValue(eStatType.Stamina);
        hpBar.UpdateHPBar();
    }

    /// <summary>
    /// Raises the present and the highest health by the same amount, and lets the other stats be calculated again. Called when the hero gains a level during a
    /// battle, and also with 0 when its other stats have changed.
    /// </summary>
    public void RaiseHealth(long increase)
    {
        statCache?.Invalidate();
        maxHP = SaturatingMath.Add(maxHP, increase);
        curHP = SaturatingMath.Add(curHP, increase);
        hpBar.UpdateHPBar();
    }

    /// <summary>Makes the stats of the hero's gear count at once. Called when the gear has changed during a battle.</summary>
    public void UpdateStatsFromGear()
    {
        statCache?.Invalidate();
        UpdateMaxHealth();
    }

    /// <summary>Sets the highest health to the hero's stamina. The present health changes by the same ratio.</summary>
    void UpdateMaxHealth()
    {
        long stamina = GetStatLongValue(eStatType.Stamina);
        if (stamina == maxHP || stamina <= 0 || curHP <= 0)
            return;
        curHP = Math.Clamp(Util.ToLong(GetHPRatio() * stamina), 1, stamina);
        maxHP = stamina;
        hpBar.UpdateHPBar();
    }
}
