using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>What the unit can do at this moment: its own stats, what lies on it, and what the way of playing adds.</summary>
public abstract partial class Unit
{
    const int FirstRate = (int)Resist;

    /// <summary>A monster's attack, stamina, defence and magic defence.</summary>
    readonly long[] statLongValue = new long[FirstRate];

    /// <summary>A monster's rates in percent.</summary>
    readonly float[] statFloatValue = new float[(int)Max - FirstRate];

    /// <summary>The first cool-time that the monster was given counts for its whole life.</summary>
    float prevCoolTime;

    /// <summary>One of the four amounts.</summary>
    public long GetStatLongValue(eStatType stat)
    {
        long amount = IsHero() ? statCache?.GetAmount(stat) ?? 0 : statLongValue[(int)stat];
        if (stat != Stamina)
            amount = ApplyEffects(stat, amount);
        amount = Math.Max(amount, 0);
        return game.GetCurrentGameType() switch
        {
            eGameType.BasementDungeon when IsEnemy() => BesidePlayer(amount),
            eGameType.MaterialDungeon => Util.ToLong(amount - amount * GetMyAllyPenaltyRate()),
            _ => amount,
        };
    }

    /// <summary>One of the rates, as a share.</summary>
    public float GetStatFloatValue(eStatType stat)
    {
        if (IsHero() && statCache is null)
            return 0f;
        float rate = statCache is not null ? statCache.GetRate(stat) : (stat == Cooltime ? prevCoolTime : statFloatValue[(int)stat - FirstRate]) * 0.01f;
        if (bulletList.Count > 0)
            rate = ApplyEffects(stat, rate);
        eGameType gameType = game.GetCurrentGameType();
        if (gameType == eGameType.BasementDungeon && IsEnemy())
            rate *= GetEnemyHeroStatBuffRate();
        else if (gameType == eGameType.MaterialDungeon)
            rate -= rate * GetMyAllyPenaltyRate();
        return Math.Clamp(rate, 0f, DataManager.GetLimitSkillValue(stat));
    }

    public float GetStatFloatValuePercent(eStatType stat) => GetStatFloatValue(stat) * 100f;

    public void SetStatLongValue(eStatType stat, long value) => statLongValue[(int)stat] = value;

    /// <param name="value">In percent.</param>
    public void SetStatFloatValue(eStatType stat, float value)
    {
        statFloatValue[(int)stat - FirstRate] = value;
        if (stat == Cooltime && prevCoolTime == 0f)
            prevCoolTime = value;
    }

    /// <summary>Attack with what the hero's weapon adds.</summary>
    public long GetAttack()
    {
        long attack = GetStatLongValue(Attack);
        return IsHero() ? Util.ToLong(attack * (1f + GetWeaponAbilityValue())) : attack;
    }

    /// <summary>Seconds between two attacks, before what lies on the unit.</summary>
    public float GetBaseAttackSpeed()
    {
        float time = DataManager.GetDefaultValue(Haste);
        return Math.Clamp(time - time * GetStatFloatValue(Haste), DataManager.GetLimitValue(Haste), time);
    }

    long ApplyEffects(eStatType stat, long amount)
    {
        if (bulletList.Count > 0)
        {
            if (stat != Attack && GetEffectValue(DefenceAndCoolTimeReduce) is > 0f and var less)
                amount -= Util.ToLong(amount * less);
            if (GetEffectValue(AttackAndDefenceIncrease) is > 0f and var more)
                amount = SaturatingMath.AddRatio(amount, more);
        }
        if (IsHero() && game.GetCurrentGameType() == eGameType.MaterialDungeon)
            amount -= Util.ToLong(amount * GetAliveCountPenaltyPercentage() / 100f);
        return amount;
    }

    float ApplyEffects(eStatType stat, float rate)
    {
        switch (stat)
        {
            case Critical:
                return rate + GetEffectValue(RageOfBlood) + GetEffectValue(HitCritical);
            case Cooltime:
                // Only whole numbers come off: a share below one half of the rate changes nothing.
                if (GetEffectValue(DefenceAndCoolTimeReduce) is > 0f and var less && rate > 0f)
                    rate -= Util.ToLong(rate * less);
                return rate + GetEffectValue(BloodLust);
            case Tough:
                return rate + GetEffectValue(Gigantic) - GetEffectValue(ToughRateReduce) * 0.01f;
            case DamageReduce or MagicDamageReduce:
                return rate + GetEffectValue(ReduceDamage) * 0.01f + GetEffectValue(Gigantic) + GetEffectValue(DamageReflect);
            default:
                return rate;
        }
    }

    /// <summary>In the basement the opponent's heroes follow the floor; from the floor on where they gain, they gain fivefold.</summary>
    static long BesidePlayer(long amount)
    {
        float factor = (GetEnemyHeroStatBuffPercentage() + 100) / 100f;
        return Util.ToLong(factor < 1f ? amount * factor : amount * factor * 5f);
    }
}
