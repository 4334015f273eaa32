using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>The size, duration and strength of the two areas that a raid boss creates. They grow with the raid's level.</summary>
    /// <param name="MinLevel">The lowest raid level for which these values hold.</param>
    /// <param name="BloodAreaStrength">The strength of the blood area.</param>
    readonly record struct RaidArea(int MinLevel, float HellGateRadius, float HellGateSeconds, float BloodAreaRadius, float BloodAreaSeconds, float BloodAreaStrength);

    static readonly RaidArea[] raidAreasFromHighestLevel =
    [
        // The lowest raid level, the radius and seconds of the hell gate, then the radius, seconds and strength of the blood area.
        new(100, 2f,   10f, 1.6f, 20f, 3f),
        new(50,  2f,    8f, 1.6f, 18f, 2.5f),
        new(20,  1.8f,  7f, 1.4f, 14f, 2f),
        new(5,   1.6f,  6f, 1.2f, 12f, 1.5f),
        new(0,   1.5f,  5f, 1f,   10f, 1f),
    ];

    /// <summary>
    /// Takes the skill's values from the tables. Called when the skill is created, and again at every cast,
    /// because some values depend on the main server, on the raid or on the skill's level.
    /// </summary>
    void RefreshValues()
    {
        int index = (int)skillID;
        if (index < 0 || index >= SkillTable.Basics.Length)
            return;
        DefineBasics(SkillTable.Basics[index]);
        DefineDamage(SkillTable.Damages[index]);
        DefineEffect(SkillTable.Effects[index]);
        DefineGrowth(SkillTable.Growths[index]);
        if (skillID == Meteo)
        {
            float stunSecondsAtSkillLevel = GetGrownValue(eLevelUpIncreaseType.StunDurationTimeIncrease);
            skillEffectValue = stunSecondsAtSkillLevel;
        }
        else if (skillID is HellGate or BloodArea)
            DefineRaidArea();
    }

    void DefineBasics(SkillTable.BasicDefinition definition)
    {
        skillType = definition.Type;
        atlas = Util.GetAtlas(definition.Atlas);
        icon = definition.Icon;
        coolTime = definition.CoolTime.OnThisServer;
        costFactor = definition.CostFactor.OnThisServer;
        limitLevel = definition.LimitLevel;
    }

    void DefineDamage(SkillTable.DamageDefinition definition)
    {
        damageType = definition.Type;
        baseDamageFactor = definition.BaseDamageFactor.OnThisServer;
        damageFactorPerLevel = definition.DamageFactorPerLevel;
        damageFactorPerHit = definition.DamageFactorPerHit.OnThisServer;
        targetCount = (int)definition.TargetCount.OnThisServer;
        affectRange = definition.AffectRange;
        affectRangeDamageFactor = definition.DamageFactorAroundTarget;
        durationTime = definition.Duration;
        bulletCount = definition.BulletCount;
    }

    void DefineEffect(SkillTable.EffectDefinition definition)
    {
        skillEffectType = definition.Effect;
        skillEffectValue = definition.Value.OnThisServer;
        skillEffectDurationTime = definition.Duration.OnThisServer;
        skillEffectType2 = definition.Effect2;
        skillEffectValue2 = definition.Value2;
        buffType = definition.Buff;
        targetType = definition.TargetType;
        targetingType = definition.TargetingType;
    }

    /// <summary>Takes the rules of growth from the table. They are taken only once, because they never change.</summary>
    void DefineGrowth(SkillTable.GrowthDefinition definition)
    {
        if (growthRules.Count > 0)
            return;
        foreach (var (type, maxValue) in definition.Rules)
            growthRules.Add(new GrowthRule { increaseType = type, maxValue = maxValue.OnThisServer });
    }

    void DefineRaidArea()
    {
        int raidLevel = Raid.Instance.level;
        RaidArea area = Array.Find(raidAreasFromHighestLevel, candidate => raidLevel >= candidate.MinLevel);
        if (skillID == HellGate)
        {
            affectRange = area.HellGateRadius;
            durationTime = area.HellGateSeconds;
            return;
        }
        affectRange = area.BloodAreaRadius;
        durationTime = area.BloodAreaSeconds;
        skillEffectValue = area.BloodAreaStrength;
    }
}
