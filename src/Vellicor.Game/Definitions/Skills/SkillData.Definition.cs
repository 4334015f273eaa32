using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>The size, duration and strength of the two areas that a raid boss creates. They grow with the raid's level.</summary>
    /// <param name="MinLevel">The lowest level of the raid from which the row holds.</param>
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
    /// Takes the skill's values from the tables. That happens when the skill is created and again at every cast,
    /// because some values depend on the main server, on the raid or on the skill's level.
    /// </summary>
    void RefreshValues()
    {
        int row = (int)skillID;
        if (row < 0 || row >= SkillTable.Basics.Length)
            return;
        DefineBasics(SkillTable.Basics[row]);
        DefineDamage(SkillTable.Damages[row]);
        DefineEffect(SkillTable.Effects[row]);
        DefineGrowth(SkillTable.Growths[row]);
        if (skillID == Meteo)
        {
            float stunSecondsAtSkillLevel = GetGrownValue(eLevelUpIncreaseType.StunDurationTimeIncrease);
            skillEffectValue = stunSecondsAtSkillLevel;
        }
        else if (skillID is HellGate or BloodArea)
            DefineRaidArea();
    }

    void DefineBasics(SkillTable.BasicRow row)
    {
        skillType = row.Type;
        atlas = Util.GetAtlas(row.Atlas);
        icon = row.Icon;
        coolTime = row.CoolTime.Current;
        costFactor = row.CostFactor.Current;
        limitLevel = row.LimitLevel;
    }

    void DefineDamage(SkillTable.DamageRow row)
    {
        damageType = row.Type;
        baseDamageFactor = row.BaseDamageFactor.Current;
        increaseValueFactor = row.DamageFactorPerLevel;
        damagePerTarget = row.DamagePerTarget.Current;
        targetCount = (int)row.TargetCount.Current;
        affectRange = row.AffectRange;
        affectRangeDamageFactor = row.DamageFactorInRange;
        durationTime = row.Duration;
        bulletCount = row.BulletCount;
    }

    void DefineEffect(SkillTable.EffectRow row)
    {
        skillEffectType = row.Effect;
        skillEffectValue = row.Value.Current;
        skillEffectDurationTime = row.Duration.Current;
        skillEffectType2 = row.Effect2;
        skillEffectValue2 = row.Value2;
        buffType = row.Buff;
        targetType = row.WhoIsHit;
        targetingType = row.WhoIsHitFirst;
    }

    /// <summary>Takes the rules of growth from the table. They are taken only once, because they never change.</summary>
    void DefineGrowth(SkillTable.GrowthRow row)
    {
        if (levelUpIncreaseInfoList.Count > 0)
            return;
        foreach (var (type, maxValue) in row.Rules)
            levelUpIncreaseInfoList.Add(new LevelUpIncreaseInfo { increaseType = type, maxValue = maxValue.Current });
    }

    void DefineRaidArea()
    {
        int raidLevel = Raid.Instance.GetLevel();
        RaidArea area = Array.Find(raidAreasFromHighestLevel, row => raidLevel >= row.MinLevel);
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
