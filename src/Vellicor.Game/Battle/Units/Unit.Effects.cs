using System.Runtime.InteropServices;
using static Vellicor.Game.eSkillEffectType;
using static Vellicor.Game.eUnitLevelType;

namespace Vellicor.Game;

/// <summary>What lies on the unit: buffs, debuffs, stuns, heals over time.</summary>
public abstract partial class Unit
{
    /// <summary>The ratio of its time that a stun lasts on a unit whose attack and defence are raised by a shout.</summary>
    internal const float StunRatioAfterShout = 0.5f;

    /// <summary>A heal that comes back every second.</summary>
    struct RegularHeal
    {
        public Unit Caster;
        public float Percent, Elapsed;
        public int Ticks, Given;
    }

    readonly List<BulletInfo> bulletList = [];
    readonly List<RegularHeal> dotHeals = [];

    public void AddBullet(BulletInfo bi) => bulletList.Add(bi);
    public void RemoveBullet(BulletInfo bi) => bulletList.Remove(bi);

    /// <summary>Whether something with this first effect lies on the unit.</summary>
    public bool IsExistEffect(eSkillEffectType effect)
    {
        foreach (BulletInfo bi in CollectionsMarshal.AsSpan(bulletList))
            if (bi.skillEffectType == effect)
                return true;
        return false;
    }

    /// <summary>The strength of the first effect of its kind; several don't add up. 0 when there is none.</summary>
    public float GetEffectValue(eSkillEffectType effect)
    {
        foreach (BulletInfo bi in CollectionsMarshal.AsSpan(bulletList))
        {
            if (bi.skillEffectType == effect)
                return bi.skillEffectValue;
            if (bi.skillEffectType2 == effect)
                return bi.skillEffectValue2;
        }
        return 0f;
    }

    /// <summary>Ends one harmful effect that lies on the unit.</summary>
    public void RemoveDebuff()
    {
        // What is still in flight towards the unit doesn't lie on it yet.
        if (bulletList.Find(bi => bi.parentTransform is not null && IsHarmful(bi.skillEffectType)) is { } harmful)
            BulletManager.Instance.RemoveBullet(harmful);
    }

    /// <summary>Bosses can't be stunned, stage bosses only in the first group of servers.</summary>
    public bool CanStun() => unitLevelType switch
    {
        Normal or Elite or DungeonBoss or Hero => true,
        StageBoss => IsFirstGroup,
        _ => false,
    };

    /// <summary>How long a debuff of some seconds lasts on this unit.</summary>
    public float GetDebuffDuration(float time, bool isStun)
    {
        if (!CanStun())
            return 0f;
        if (isStun && IsExistEffect(AttackAndDefenceIncrease))
            time *= StunRatioAfterShout;
        return time * (1f - GetStatFloatValue(eStatType.Resist));
    }

    /// <summary>Heals a share of the unit's health in equal parts, the first at once and then one each second.</summary>
    public void StartDotHeal(Unit caster, float healPercent, int duration)
    {
        if (duration <= 0)
            return;
        var heal = new RegularHeal { Caster = caster, Percent = healPercent, Ticks = duration };
        GiveHeal(ref heal);
        dotHeals.Add(heal);
    }

    static bool IsHarmful(eSkillEffectType effect) => effect is Stun or Stun2 or AttackDamageReduce or Chilling or HitRateReduce or ToughRateReduce
        or HealEffectRateReduce or MagicDamageRateIncrease or DefenceAndCoolTimeReduce or InterruptSkillCasting;

    void UpdateDotHeals(float delta)
    {
        for (int i = 0; i < dotHeals.Count; i++)
        {
            RegularHeal heal = dotHeals[i];
            heal.Elapsed = Math.Clamp(heal.Elapsed + delta, 0f, 1f);
            if (heal.Elapsed >= 1f)
                GiveHeal(ref heal);
            dotHeals[i] = heal;
        }
        dotHeals.RemoveAll(over);
    }

    static readonly Predicate<RegularHeal> over = heal => heal.Given >= heal.Ticks;

    void GiveHeal(ref RegularHeal heal)
    {
        heal.Elapsed = 0f;
        heal.Given++;
        SetDamage(heal.Caster, eDamageType.Heal, Util.ToLong(maxHP * heal.Percent / heal.Ticks));
    }
}
