namespace Vellicor.Game;

/// <summary>Keeps the unit's health.</summary>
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
        // A dummy without health would no longer be attacked.
        if (curHP == 0 && IsDummy)
            curHP = maxHP;
    }

    /// <summary>Sets the unit's health, and its maximum to the present stamina.</summary>
    public void SetHP(long hp)
    {
        statCache?.Invalidate();
        curHP = Math.Max(hp, 0);
        maxHP = GetStatLongValue(eStatType.Stamina);
        hpBar.UpdateHPBar();
    }

    /// <summary>Called when the hero gains a level during a battle. Its health rises by as much as the maximum.</summary>
    public void UpdateHp(long increaseHp)
    {
        statCache?.Invalidate();
        maxHP = SaturatingMath.Add(maxHP, increaseHp);
        curHP = SaturatingMath.Add(curHP, increaseHp);
        hpBar.UpdateHPBar();
    }

    /// <summary>Called when the hero changes its gear during a battle.</summary>
    public void UpdateStatsFromGear()
    {
        statCache?.Invalidate();
        UpdateMaxHealth();
    }

    /// <summary>Sets the highest health to the present stamina. The hero keeps the ratio of its health.</summary>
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
