using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>This part of the class casts the skills that help the caster and its allies.</summary>
public sealed partial class SkillData
{
    /// <summary>A heal over time restores at most this ratio of health to a boss in a dungeon of the world map.</summary>
    const float MaxDotHealOfWorldMapBoss = 0.1f;

    static void StrengthenSelf(SkillData skill, Unit caster, BulletInfo buff)
    {
        buff.hitsNobody = true;
        buff.duration = skill.GetDurationTime();
        buff.isInFrontOfFigures = skill.skillID is not (Gigantic or RageOfBlood);
        buff.replacesSameEffect = true;
        skill.SetSkillEffect(buff);
        AttachTo(buff, caster);
        FireCopy(buff);
    }

    /// <summary>Covers the area around the caster with smoke, in which enemies often miss.</summary>
    static void SpreadSmoke(SkillData skill, Unit caster, BulletInfo smoke)
    {
        smoke.hitsNobody = true;
        smoke.startPos = caster.GetCurPos();
        smoke.duration = skill.durationTime;
        skill.SetSkillEffect(smoke);
        FireCopy(smoke);
    }

    /// <summary>Protects or heals the allies with the lowest ratio of health.</summary>
    static void HelpWeakestAllies(SkillData skill, Unit caster, BulletInfo buff)
    {
        buff.duration = skill.GetDurationTime();
        buff.isInFrontOfFigures = skill.skillID is not (MinorHeal or Blessing);
        bool isHeal = skill.skillID == MinorHeal;
        if (!isHeal)
        {
            buff.hitsNobody = true;
            buff.replacesSameEffect = true;
            skill.SetSkillEffect(buff);
        }

        bool isWorldMapBoss = caster.IsEnemy() && GameManager.Instance.GetCurrentGameType() == eGameType.WorldMapDungeon;
        if (skill.skillID == HolyDefense)
        {
            float valueAtAllLevels = skill.skillEffectValue;
            buff.skillEffectValue = valueAtAllLevels;
        }
        else if (skill.skillID == DotHeal && isWorldMapBoss)
            buff.skillEffectValue = Math.Clamp(buff.skillEffectValue, 0f, MaxDotHealOfWorldMapBoss);
        else if (skill.skillID == GodShield)
            buff.effectType = GetGodShieldEffect();

        foreach (Unit ally in UnitManager.Instance.GetWeakestUnits(caster.team, skill.GetTargetCount()))
        {
            bool liesOnGround = skill.skillID == Blessing;    // A blessing heals all allies who stand on it.
            if (liesOnGround)
                buff.startPos = ally.GetCurPos();
            else
                AttachTo(buff, ally);
            FireCopy(buff);
        }
    }

    /// <summary>Puts a buff on the first living allies in the list of their team.</summary>
    static void HelpFirstAllies(SkillData skill, Unit caster, BulletInfo buff)
    {
        buff.hitsNobody = true;
        buff.duration = skill.GetDurationTime();
        buff.isInFrontOfFigures = skill.skillID != Clean;
        buff.replacesSameEffect = skill.skillID != ShoutOfBattleField;
        skill.SetSkillEffect(buff);
        foreach (Unit ally in UnitManager.Instance.GetFirstLivingUnits(caster.team, skill.GetTargetCount()))
        {
            AttachTo(buff, ally);
            FireCopy(buff);
        }
    }

    /// <summary>The effect of the skill God Shield. With lower graphics settings it is a simpler one, because the best one takes long to draw.</summary>
    static eEffectType GetGodShieldEffect() => GameOption.GetOptionValue(eOptionType.GameGraphics) switch
    {
        0 => eEffectType.GodShieldLow,
        1 => eEffectType.GodShieldMid,
        _ => eEffectType.GodShield,
    };
}
