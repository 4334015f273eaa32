using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates the unit's present stats. The first four stats of <see cref="eStatType"/> are amounts: attack, stamina, defence and magic
/// defence. All others are rates.
/// </summary>
public abstract partial class Unit
{
    /// <summary>The index of the first stat in <see cref="eStatType"/> that is a rate. All stats before it are amounts.</summary>
    internal const int IndexOfFirstRate = (int)Resist;

    /// <summary>The monster's attack, stamina, defence and magic defence, before effects on the monster change them.</summary>
    readonly long[] monsterAmounts = new long[IndexOfFirstRate];

    /// <summary>The monster's stats that are percentages, such as resistance and haste, before effects on the monster change them.</summary>
    readonly float[] monsterRates = new float[(int)Max - IndexOfFirstRate];

    /// <summary>The percentage by which the monster's cooldowns are shorter. Only the first value that is set counts, and later ones are ignored.</summary>
    float firstCoolTimeRate;

    /// <summary>The unit's present attack, stamina, defence or magic defence.</summary>
    public long GetStatLongValue(eStatType stat)
    {
        long amount = IsHero() ? statCache?.GetAmount(stat) ?? 0 : monsterAmounts[(int)stat];
        bool isAttackOrDefence = stat != Stamina;
        if (isAttackOrDefence)
            amount = ApplyEffectsToAttackOrDefence(stat, amount);
        amount = Math.Max(amount, 0);
        return game.GetCurrentGameType() switch
        {
            eGameType.BasementDungeon when IsEnemy() => AdaptToBasementFloor(amount),
            eGameType.MaterialDungeon => Util.ToLong(amount - amount * GetPenaltyForGuildmatesHero()),
            _ => amount,
        };
    }

    /// <summary>One of the unit's present rates as a ratio: 0.2 is 20 %.</summary>
    public float GetStatFloatValue(eStatType stat)
    {
        bool isHeroWithoutData = IsHero() && statCache is null;
        if (isHeroWithoutData)
            return 0f;
        float rate = statCache is not null ? statCache.GetRate(stat) : GetMonsterRate(stat);
        if (HasEffects)
            rate = ApplyEffectsToRate(stat, rate);

        eGameType gameType = game.GetCurrentGameType();
        if (gameType == eGameType.BasementDungeon && IsEnemy())
            rate *= GetBasementEnemyStatFactor();
        else if (gameType == eGameType.MaterialDungeon)
            rate -= rate * GetPenaltyForGuildmatesHero();
        return Math.Clamp(rate, 0f, DataManager.GetMaxRate(stat));
    }

    public float GetStatFloatValuePercent(eStatType stat) => GetStatFloatValue(stat) * 100f;

    public void SetStatLongValue(eStatType stat, long value) => monsterAmounts[(int)stat] = value;

    /// <param name="value">The rate in percent.</param>
    public void SetStatFloatValue(eStatType stat, float value)
    {
        monsterRates[(int)stat - IndexOfFirstRate] = value;
        if (stat == Cooltime && firstCoolTimeRate == 0f)
            firstCoolTimeRate = value;
    }

    /// <summary>The unit's attack, with what the ability of a hero's weapon adds.</summary>
    public long GetAttack()
    {
        long attack = GetStatLongValue(Attack);
        return IsHero() ? Util.ToLong(attack * (1f + GetWeaponAbilityValue())) : attack;
    }

    /// <summary>The seconds of battle time between two attacks, without the effects that the unit is under.</summary>
    public float GetBaseAttackInterval()
    {
        float interval = DataManager.GetUsualTime(Haste);
        return Math.Clamp(interval - interval * GetStatFloatValue(Haste), DataManager.GetMinTime(Haste), interval);
    }

    float GetMonsterRate(eStatType stat)
    {
        float percent = stat == Cooltime ? firstCoolTimeRate : monsterRates[(int)stat - IndexOfFirstRate];
        return percent * 0.01f;
    }

    long ApplyEffectsToAttackOrDefence(eStatType stat, long amount)
    {
        if (HasEffects)
        {
            bool isDefence = stat != Attack;
            float decrease = isDefence ? GetEffectValue(DefenceAndCoolTimeReduce) : 0f;
            if (decrease > 0f)
                amount -= Util.ToLong(amount * decrease);
            float increase = GetEffectValue(AttackAndDefenceIncrease);
            if (increase > 0f)
                amount = SaturatingMath.AddRatio(amount, increase);
        }
        if (IsHero() && game.GetCurrentGameType() == eGameType.MaterialDungeon)
            amount -= Util.ToLong(amount * GetAliveCountPenaltyPercentage() / 100f);
        return amount;
    }

    float ApplyEffectsToRate(eStatType stat, float rate)
    {
        switch (stat)
        {
            case Critical:
                return rate + GetEffectValue(RageOfBlood) + GetEffectValue(HitCritical);
            case Cooltime:
                return ReduceCooldownRate(rate) + GetEffectValue(BloodLust);
            case Tough:
                return rate + GetEffectValue(Gigantic) - GetEffectPercentAsRatio(ToughRateReduce);
            case DamageReduce or MagicDamageReduce:
                return rate + GetEffectPercentAsRatio(ReduceDamage) + GetEffectValue(Gigantic) + GetEffectValue(DamageReflect);
            default:
                return rate;
        }
    }

    /// <summary>
    /// Applies a debuff to the ratio by which the unit's cooldowns are shorter. What the debuff subtracts is rounded to a whole number. For ratios up to 1 this
    /// is 0, so they stay as they are.
    /// </summary>
    float ReduceCooldownRate(float rate)
    {
        float decrease = GetEffectValue(DefenceAndCoolTimeReduce);
        if (decrease <= 0f || rate <= 0f)
            return rate;
        long wholeDecrease = Util.ToLong(rate * decrease);
        return rate - wholeDecrease;
    }

    /// <summary>
    /// Adapts the attack, stamina or defence of an opponent's hero to the floor of the basement. Up to floor 14 the result is lower than the given amount, and
    /// from floor 15 on more than five times as high.
    /// </summary>
    static long AdaptToBasementFloor(long amount)
    {
        float factor = (GetEnemyHeroStatBuffPercentage() + 100) / 100f;
        return Util.ToLong(factor < 1f ? amount * factor : amount * factor * 5f);
    }
}
