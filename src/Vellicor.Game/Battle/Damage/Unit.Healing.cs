using static Vellicor.Game.eDamageType;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>
/// This part of the class heals the unit. After a hit on the unit, some effects and gear also heal the attacker, or reflect damage to the attacker.
/// </summary>
public abstract partial class Unit
{
    /// <summary>An attacker with the effect Rage of Blood is healed by this ratio of the damage that the attacker does.</summary>
    internal const float RageHealRatio = 0.1f;

    /// <summary>The heal after a hit with the effect Rage of Blood is limited to this ratio of the target's stamina.</summary>
    const float MaxRageHealOfStamina = 0.1f;

    void ReceiveHeal(Unit healer, long amount)
    {
        if (unitState is eUnitState.DIE or eUnitState.DEAD)
            return;
        amount = Math.Max(amount, 1);
        float reduction = GetEffectPercentAsRatio(HealEffectRateReduce);
        if (reduction > 0f)
            amount = Util.ToLong(amount - amount * reduction);
        curHP = Math.Clamp(SaturatingMath.Add(curHP, amount), 0, maxHP);
        hpBar.UpdateHPBar();
        hpBar.ShowHPBar(true);
        ShowCombatText(healer, eCombatTextType.Heal, Heal, amount);
    }

    internal void HealSelf(long amount) => ReceiveHitOrHeal(this, Heal, amount);

    /// <summary>Decides by chance whether this unit and its attacker are healed after a hit. Only heroes with special gear have a chance.</summary>
    void RecoverAfterHit(Unit attacker)
    {
        float ownProbability = statCache?.RecoveryWhenHit ?? 0f;
        if (ownProbability > 0f && World.Random.Value < ownProbability)
            HealSelf(GetRecoveryAmount(eItemSpecialAbility.HPRecoveryWhenDamaged));

        float attackerProbability = attacker.statCache?.RecoveryWhenHitting ?? 0f;
        if (attackerProbability > 0f && World.Random.Value < attackerProbability)
            attacker.HealSelf(attacker.GetRecoveryAmount(eItemSpecialAbility.HPRecoveryWhenAttack));
    }

    long GetRecoveryAmount(eItemSpecialAbility ability) => Util.ToLong(maxHP * ItemInfo.GetRecoveredHealthRatio(ability));

    /// <summary>
    /// If an effect on this unit reflects damage, hits the attacker with a part of the damage. Returns the rest, which the damage meter counts for the
    /// attacker.
    /// </summary>
    long ReflectPhysicalDamage(Unit attacker, long damage)
    {
        float reflectedRatio = GetEffectValue(DamageReflect);
        if (reflectedRatio <= 0f)
            return damage;
        float reflectedDamage = damage * reflectedRatio;
        const eDamageType typeThatIsNeverReflected = MagicDamage;
        attacker.ReceiveHitOrHeal(this, typeThatIsNeverReflected, Util.ToLong(reflectedDamage));
        return Util.ToLong(damage - reflectedDamage);
    }

    /// <summary>
    /// Heals an attacker with the effect Rage of Blood by a part of the damage that the attacker has done. The heal is limited to
    /// <see cref="MaxRageHealOfStamina"/> of this unit's stamina.
    /// </summary>
    void HealRagingAttacker(Unit attacker, long damage)
    {
        long heal = Math.Max(Util.ToLong(damage * RageHealRatio), 1);
        long maxHeal = Util.ToLong(GetStatLongValue(eStatType.Stamina) * MaxRageHealOfStamina);
        attacker.HealSelf(Math.Min(heal, maxHeal));
    }
}
