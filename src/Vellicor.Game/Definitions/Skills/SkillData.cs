namespace Vellicor.Game;

/// <summary>One skill of a hero or a monster: its values, its level, its texts, and the time until it can be cast again.</summary>
public sealed partial class SkillData : SkillDataClass
{
    public Atlas? atlas;
    public string icon = "";
    public eSkillType skillType;

    /// <summary>Seconds after a cast until the skill can be cast again, before the caster's stats shorten them.</summary>
    public float coolTime;

    /// <summary>Multiplies the gold that each level costs.</summary>
    public float costFactor = 1f;

    /// <summary>The damage or healing at level 1, as a ratio of the caster's attack.</summary>
    public float baseDamageFactor = 1.5f;

    public int targetCount = 1;

    /// <summary>Multiplies the damage of each single hit. It is less than 1 for skills that fire several arrows.</summary>
    public float damageFactorPerHit = 1f;

    /// <summary>What each level adds to <see cref="baseDamageFactor"/>.</summary>
    public float damageFactorPerLevel = 0.005f;

    /// <summary>The radius around the target in which the skill works, in battlefield units.</summary>
    public float affectRange;

    /// <summary>Units around the target take this ratio of the target's damage.</summary>
    public float affectRangeDamageFactor;

    /// <summary>Seconds that the skill lasts.</summary>
    public float durationTime;

    public eDamageType damageType;
    public eSkillEffectType skillEffectType;
    public float skillEffectValue;
    public float skillEffectDurationTime;
    public eSkillEffectType skillEffectType2;
    public float skillEffectValue2;
    public eBuffType buffType;
    public eTargetType targetType = eTargetType.Enemy;
    public eTargetingType targetingType;
    public int bulletCount;
    /// <summary>The highest level; 0 for no limit.</summary>
    public int limitLevel;
    public List<GrowthRule> growthRules = [];

    /// <summary>The index of this skill among the skills of its hero or monster.</summary>
    public int skillIndex;

    /// <summary>The hero to whom the skill belongs; null for a monster's skill.</summary>
    public Hero? hero;

    public SkillData() { }

    public SkillData(Hero hero, eSkillID skillID, int skillIndex)
    {
        this.hero = hero;
        this.skillID = skillID;
        this.skillIndex = skillIndex;
        RefreshValues();
    }

    /// <summary>Creates the skill of a monster, for one battle.</summary>
    public SkillData(eSkillID skillID, Unit caster, int skillIndex)
    {
        this.skillID = skillID;
        this.skillIndex = skillIndex;
        SetCaster(caster);
        ReadCoolTimeStat();
        RefreshValues();
        lastCoolTime = coolTime;
    }

    /// <summary>Whether the skill's projectile is piercing: it flies on after it has hit an enemy.</summary>
    public bool IsPiercing() => skillID is eSkillID.FireHorse or eSkillID.WaterHorse or eSkillID.MagicArrow;
}
