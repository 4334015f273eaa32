using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>Heals, and what a hit gives back to either side.</summary>
public abstract partial class Unit
{
    /// <summary>The ratio of the damage that heals an attacker with the Rage of Blood.</summary>
    internal const float RageHealRatio = 0.1f;

    void ReceiveHeal(Unit healer, long amount)
    {
        if (unitState is eUnitState.DIE or eUnitState.DEAD)
            return;
        amount = Math.Max(amount, 1);
        if (GetEffectValue(HealEffectRateReduce) * 0.01f is > 0f and var less)
            amount = Util.ToLong(amount - amount * less);
        curHP = Math.Clamp(SaturatingMath.Add(curHP, amount), 0, maxHP);
        hpBar.UpdateHPBar();
        hpBar.ShowHPBar(true);
        ShowCombatText(healer, eCombatTextType.Heal, Heal, amount);
    }

    void HealSelf(long amount) => SetDamage(this, Heal, amount);

    /// <summary>Some gear heals the one who is hit, some the one who hits.</summary>
    void RecoverAfterHit(Unit attacker)
    {
        if (statCache?.RecoveryWhenHit is > 0f and var whenHit && World.Random.Value < whenHit)
            HealSelf(ShareOfHealth(eItemSpecialAbility.HPRecoveryWhenDamaged));
        if (attacker.statCache?.RecoveryWhenHitting is > 0f and var whenHitting && World.Random.Value < whenHitting)
            attacker.HealSelf(attacker.ShareOfHealth(eItemSpecialAbility.HPRecoveryWhenAttack));
    }

    long ShareOfHealth(eItemSpecialAbility ability) => Util.ToLong(maxHP * ItemInfo.GetItemSpecialAbilityBaseValueRate(ability));

    /// <summary>What follows from a blow: spikes throw a part of it back, which then counts less, and rage feeds on it.</summary>
    long ReflectDamage(Unit attacker, long total)
    {
        if (GetEffectValue(DamageReflect) is > 0f and var reflected)
        {
            float thrownBack = total * reflected;
            attacker.SetDamage(this, MagicDamage, Util.ToLong(thrownBack));
            total = Util.ToLong(total - thrownBack);
            if (total == 0)
                return 0;
        }
        if (attacker.IsExistEffect(RageOfBlood))
            attacker.HealSelf(Math.Min(Math.Max(Util.ToLong(total * RageHealRatio), 1), Util.ToLong(GetStatLongValue(eStatType.Stamina) * 0.1f)));
        return total;
    }
}
