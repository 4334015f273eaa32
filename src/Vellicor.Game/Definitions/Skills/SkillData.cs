namespace Vellicor.Game;

/// <summary>One skill of a hero or a monster: what it is, its level and, in battle, its cool-down.</summary>
public sealed partial class SkillData : SkillDataClass
{
    public Atlas? atlas;
    public string icon = "";
    public eSkillType skillType;
    /// <summary>In seconds, like all times here.</summary>
    public float coolTime;
    public float costFactor = 1f;
    public float baseDamageFactor = 1.5f;
    public int targetCount = 1;
    public float damagePerTarget = 1f;
    public float increaseValueFactor = 0.005f;
    public float affectRange;
    public float affectRangeDamageFactor;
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
    public List<LevelUpIncreaseInfo> levelUpIncreaseInfoList = [];

    /// <summary>Its place among the skills of its owner.</summary>
    public int skillIndex;

    /// <summary>The owner, none for a monster's skill. The hero's items may add levels.</summary>
    public UserCharacterInfo? hero;

    public SkillData() { }

    public SkillData(UserCharacterInfo hero, eSkillID skillID, int skillIndex)
    {
        this.hero = hero;
        this.skillID = skillID;
        this.skillIndex = skillIndex;
        Define();
    }

    /// <summary>For one battle of a monster.</summary>
    public SkillData(eSkillID skillID, Unit caster, int skillIndex)
    {
        this.skillID = skillID;
        this.skillIndex = skillIndex;
        SetCaster(caster);
        SetBaseCoolTime();
        Define();
        lastCoolTime = coolTime;
    }

    public eSkillType GetSkillType() => skillType;
    public eTargetingType GetTargetingType() => targetingType;
    public Atlas? GetAtlas() => atlas;
    public string GetIcon() => icon;

    /// <summary>It flies on through those that it hits.</summary>
    public bool IsPenetrationSkill() => skillID is eSkillID.FireHorse or eSkillID.WaterHorse or eSkillID.MagicArrow;
}
