using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>The ground that the raid boss takes grows with the raid's level.</summary>
    readonly record struct RaidArea(int FromLevel, float HellRange, float HellSeconds, float BloodRange, float BloodSeconds, float BloodValue);

    static readonly RaidArea[] raidAreas =
    [
        new(100, 2f,   10f, 1.6f, 20f, 3f),
        new(50,  2f,    8f, 1.6f, 18f, 2.5f),
        new(20,  1.8f,  7f, 1.4f, 14f, 2f),
        new(5,   1.6f,  6f, 1.2f, 12f, 1.5f),
        new(0,   1.5f,  5f, 1f,   10f, 1f),
    ];

    /// <summary>
    /// Takes the values from the tables: when the skill is made and again at every cast, since some follow the server, the raid
    /// or the level. The rules of growth stay as they were at first.
    /// </summary>
    void Define()
    {
        if ((uint)skillID >= (uint)SkillTable.Kinds.Length)
            return;
        SkillTable.Kind kind = SkillTable.Kinds[(int)skillID];
        skillType = kind.Type;
        atlas = Util.GetAtlas(kind.Atlas);
        icon = kind.Icon;
        coolTime = kind.CoolTime.Now;
        costFactor = kind.Cost.Now;
        limitLevel = kind.LimitLevel;

        SkillTable.Force force = SkillTable.Forces[(int)skillID];
        damageType = force.Type;
        baseDamageFactor = force.Base.Now;
        increaseValueFactor = force.Growth;
        damagePerTarget = force.EachTarget.Now;
        targetCount = (int)force.Targets.Now;
        affectRange = force.Range;
        affectRangeDamageFactor = force.InRange;
        durationTime = force.Seconds;
        bulletCount = force.Bullets;

        SkillTable.Effect effect = SkillTable.Effects[(int)skillID];
        skillEffectType = effect.Does;
        skillEffectValue = effect.Value.Now;
        skillEffectDurationTime = effect.Seconds.Now;
        skillEffectType2 = effect.Effect2;
        skillEffectValue2 = effect.Value2;
        buffType = effect.As;
        targetType = effect.On;
        targetingType = effect.Seeks;

        if (levelUpIncreaseInfoList.Count == 0)
            foreach (var (type, most) in SkillTable.Growths[(int)skillID].Rules)
                levelUpIncreaseInfoList.Add(new LevelUpIncreaseInfo { increaseType = type, maxValue = most.Now });

        if (skillID == Meteo)
            skillEffectValue = GetSkillEffectValue(skillEffectType);
        else if (skillID is HellGate or BloodArea)
            DefineRaidArea();
    }

    void DefineRaidArea()
    {
        int level = Raid.Instance.GetRaidLevel();
        RaidArea area = Array.Find(raidAreas, area => area.FromLevel <= level);
        if (skillID == HellGate)
            (affectRange, durationTime) = (area.HellRange, area.HellSeconds);
        else
            (affectRange, durationTime, skillEffectValue) = (area.BloodRange, area.BloodSeconds, area.BloodValue);
    }
}
