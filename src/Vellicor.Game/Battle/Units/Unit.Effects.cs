using System.Runtime.InteropServices;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Game.eUnitRank;

namespace Vellicor.Game;

/// <summary>This part of the class stores the effects that the unit is under: buffs, debuffs, stuns and heals over time.</summary>
public abstract partial class Unit
{
    /// <summary>A stun lasts only this ratio of its usual time on a unit whose attack and defence are raised by a shout.</summary>
    internal const float StunRatioAfterShout = 0.5f;

    /// <summary>Seconds of battle time between two parts of a heal over time.</summary>
    const float HealInterval = 1f;

    /// <summary>A heal that restores health in equal parts, one each second.</summary>
    struct HealOverTime
    {
        public Unit Caster;

        /// <summary>The ratio of the unit's highest health that the whole heal restores.</summary>
        public float HealRatio;

        /// <summary>Seconds of battle time since this heal last restored health.</summary>
        public float Elapsed;

        public int PartCount;
        public int GivenParts;
    }

    static readonly Predicate<HealOverTime> isHealComplete = heal => heal.GivenParts >= heal.PartCount;

    /// <summary>The effects that the unit is under, and the projectiles that fly towards it.</summary>
    readonly List<BulletInfo> effectsOnUnit = [];

    readonly List<HealOverTime> healsOverTime = [];

    /// <summary>Whether the unit is under any effect. Battles check this first, because it is much faster than a search for a certain effect.</summary>
    bool HasEffects => effectsOnUnit.Count > 0;

    public void AddBullet(BulletInfo info) => effectsOnUnit.Add(info);
    public void RemoveBullet(BulletInfo info) => effectsOnUnit.Remove(info);

    /// <summary>Whether the unit is under an effect of this type. Some effects have a second type, which isn't checked here.</summary>
    public bool HasEffect(eSkillEffectType effectType)
    {
        foreach (BulletInfo effect in CollectionsMarshal.AsSpan(effectsOnUnit))
            if (effect.skillEffectType == effectType)
                return true;
        return false;
    }

    /// <summary>The value of the oldest effect of this type, or 0 if the unit has no such effect. Several effects of the same type don't add up.</summary>
    public float GetEffectValue(eSkillEffectType effectType)
    {
        foreach (BulletInfo effect in CollectionsMarshal.AsSpan(effectsOnUnit))
        {
            if (effect.skillEffectType == effectType)
                return effect.skillEffectValue;
            if (effect.secondSkillEffectType == effectType)
                return effect.secondSkillEffectValue;
        }
        return 0f;
    }

    /// <summary>The value of an effect that is given in percent, converted to a ratio: 0.5 for 50 percent.</summary>
    float GetEffectPercentAsRatio(eSkillEffectType effectType) => GetEffectValue(effectType) * 0.01f;

    /// <summary>Ends the oldest harmful effect that the unit is under. Harmful projectiles that still fly towards the unit aren't stopped.</summary>
    public void RemoveDebuff()
    {
        BulletInfo? debuff = effectsOnUnit.Find(effect => effect.parentObject is not null && IsHarmful(effect.skillEffectType));
        if (debuff is not null)
            BulletManager.Instance.EndBullet(debuff);
    }

    /// <summary>Whether the unit can be stunned. Most bosses can't. Bosses of stages can only be stunned on main servers 1 to 5.</summary>
    public bool CanBeStunned() => rank switch
    {
        Normal or Elite or DungeonBoss or eUnitRank.Hero => true,
        StageBoss => DataManager.IsMainServer1To5,
        _ => false,
    };

    /// <summary>The seconds that a debuff lasts on this unit, shortened by the unit's resistance. It is 0 for units that can't be stunned.</summary>
    /// <param name="seconds">The seconds that the debuff lasts on a unit without resistance.</param>
    public float GetDebuffDuration(float seconds, bool isStun)
    {
        if (!CanBeStunned())
            return 0f;
        if (isStun && HasEffect(AttackAndDefenceIncrease))
            seconds *= StunRatioAfterShout;
        return seconds * (1f - GetStatFloatValue(eStatType.Resist));
    }

    /// <summary>Starts to heal the unit in equal parts: the first one now, the others a second apart.</summary>
    /// <param name="healRatio">The ratio of the unit's highest health that all parts together restore.</param>
    public void StartHealOverTime(Unit caster, float healRatio, int partCount)
    {
        if (partCount <= 0)
            return;
        var heal = new HealOverTime { Caster = caster, HealRatio = healRatio, PartCount = partCount };
        GiveNextPart(ref heal);
        healsOverTime.Add(heal);
    }

    static bool IsHarmful(eSkillEffectType effect) => effect is Stun or Stun2 or AttackDamageReduce or Chilling or HitRateReduce or ToughRateReduce
        or HealEffectRateReduce or MagicDamageRateIncrease or DefenceAndCoolTimeReduce or InterruptSkillCasting;

    void UpdateHealsOverTime(float battleSeconds)
    {
        for (int i = 0; i < healsOverTime.Count; i++)
        {
            HealOverTime heal = healsOverTime[i];
            heal.Elapsed += battleSeconds;
            if (heal.Elapsed >= HealInterval)
                GiveNextPart(ref heal);
            healsOverTime[i] = heal;
        }
        healsOverTime.RemoveAll(isHealComplete);
    }

    /// <summary>Heals this unit by the next part of a heal over time, and starts the wait for the part after it.</summary>
    void GiveNextPart(ref HealOverTime heal)
    {
        heal.Elapsed = 0f;
        heal.GivenParts++;
        long partAmount = Util.ToLong(maxHP * heal.HealRatio / heal.PartCount);
        ReceiveHitOrHeal(heal.Caster, eDamageType.Heal, partAmount);
    }
}
