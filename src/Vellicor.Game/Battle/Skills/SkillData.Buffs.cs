using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>Skills that help the caster and its comrades.</summary>
public sealed partial class SkillData
{
    static void StrengthenSelf(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.justEffect = true;
        bi.finishTime = skill.GetDurationTime();
        bi.addLayerOrder = skill.skillID is not (Gigantic or RageOfBlood);
        bi.buffType = eBuffType.Buff;
        skill.SetSkillEffect(bi);
        AttachTo(bi, caster);
        Fire(bi);
    }

    /// <summary>Covers all who stand near the caster.</summary>
    static void SpreadSmoke(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.justEffect = true;
        bi.initPos = caster.GetCurPos();
        bi.finishTime = skill.durationTime;
        skill.SetSkillEffect(bi);
        Fire(bi);
    }

    /// <summary>Shields and heals go to those who need them most.</summary>
    static void HelpWeakestAllies(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.finishTime = skill.GetDurationTime();
        bi.addLayerOrder = skill.skillID is not (MinorHeal or Blessing);
        if (skill.skillID != MinorHeal)
        {
            bi.justEffect = true;
            bi.buffType = eBuffType.Buff;
            skill.SetSkillEffect(bi);
        }
        if (skill.skillID == HolyDefense)
            bi.skillEffectValue = skill.skillEffectValue;    // As strong at every level.
        else if (skill.skillID == DotHeal && caster.IsEnemy() && GameManager.Instance.GetCurrentGameType() == eGameType.WorldMapDungeon)
            bi.skillEffectValue = Math.Clamp(bi.skillEffectValue, 0f, 0.1f);
        else if (skill.skillID == GodShield)
            bi.effectType = GetGodShieldEffect();
        foreach (Unit ally in UnitManager.Instance.GetSortyMinHPSameTeamUnitList(caster.GetTeam(), skill.GetTargetCount()))
        {
            if (skill.skillID == Blessing)
                bi.initPos = ally.GetCurPos();    // It lies on the ground and heals all who stand there.
            else
                AttachTo(bi, ally);
            Fire(bi);
        }
    }

    static void HelpFirstAllies(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.justEffect = true;
        bi.finishTime = skill.GetDurationTime();
        bi.addLayerOrder = skill.skillID != Clean;
        bi.buffType = skill.skillID == ShoutOfBattleField ? eBuffType.None : eBuffType.Buff;
        skill.SetSkillEffect(bi);
        foreach (Unit ally in UnitManager.Instance.GetRandomAlly(caster.GetTeam(), skill.GetTargetCount()))
        {
            AttachTo(bi, ally);
            Fire(bi);
        }
    }

    /// <summary>The great shield costs much to draw.</summary>
    static eEffectType GetGodShieldEffect() => GameOption.GetOptionValue(eOptionType.GameGraphics) switch
    {
        0 => eEffectType.GodShieldLow,
        1 => eEffectType.GodShieldMid,
        _ => eEffectType.GodShield,
    };
}
