namespace Vellicor.Game;

public abstract partial class Unit
{
    long maxHP, curHP;

    public long GetMaxHP() => maxHP;
    public long GetCurHP() => curHP;
    public bool IsAlive() => curHP > 0;
    public bool IsDead() => curHP <= 0;
    public bool IsMaxHp() => curHP == maxHP;
    public float GetHPRatio() => (float)(curHP / (double)maxHP);

    /// <summary>It trains the player's heroes, and neither acts nor falls.</summary>
    bool IsDummy => IsEnemy() && game.Kind.Has(eBattleTrait.Dummies);

    /// <summary>An empty dummy is as new at once: nobody strikes what has no health.</summary>
    void LoseHealth(long amount)
    {
        curHP = Math.Max(curHP - amount, 0);
        if (curHP == 0 && IsDummy)
            curHP = maxHP;
    }

    /// <summary>Sets the health, and its highest value from the unit's stamina as it is now.</summary>
    public void SetHP(long hp)
    {
        statCache?.Invalidate();
        curHP = Math.Max(hp, 0);
        maxHP = GetStatLongValue(eStatType.Stamina);
        hpBar.UpdateHPBar();
    }

    /// <summary>The hero gained a level while it fights: its health rises with the highest value.</summary>
    public void UpdateHp(long increaseHp)
    {
        statCache?.Invalidate();
        maxHP = SaturatingMath.Add(maxHP, increaseHp);
        curHP = SaturatingMath.Add(curHP, increaseHp);
        hpBar.UpdateHPBar();
    }

    /// <summary>The hero wears something else. The battle may stand still meanwhile, and several pieces may change.</summary>
    public void UpdateStatsFromGear()
    {
        statCache?.Invalidate();
        UpdateMaxHealth();
    }

    /// <summary>Gear, grade and research change a hero while it fights: it keeps its share of health.</summary>
    void UpdateMaxHealth()
    {
        long most = GetStatLongValue(eStatType.Stamina);
        if (most == maxHP || most <= 0 || curHP <= 0)
            return;
        curHP = Math.Clamp(Util.ToLong(GetHPRatio() * most), 1, most);
        maxHP = most;
        hpBar.UpdateHPBar();
    }
}
