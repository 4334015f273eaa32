using static Vellicor.Game.eEffectType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>Skills that hurt where they appear.</summary>
public sealed partial class SkillData
{
    /// <summary>A blow at the caster's target.</summary>
    static void Strike(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetTarget() is not { } target)
            return;
        bi.target = target;
        bi.finishTime = 2f;
        if (skill.skillID is HPSteel or LastHit)
            skill.SetSkillEffect(bi);
        else if (skill.skillID == SunderArmor)
            bi.ignoreArmorRate = skill.skillEffectValue;
        else if (skill.skillID == ShieldHit)
        {
            bi.initPos = target.GetCurPos();
            if (target.CanStun())
            {
                bi.multiBulletInfo = CreateStun(target, skill.skillEffectValue);
                bi.multiBulletInfo.buffType = eBuffType.Debuff;
            }
        }
        Fire(bi);
        if (skill.skillID is Blow or ShieldHit && caster.CanFireSplash())
            Splash(caster, target);
    }

    static void Splash(Unit caster, Unit target)
    {
        long damage = Util.ToLong(caster.GetAttack() * caster.GetWeaponAbilityValue());
        foreach (Unit near in UnitManager.Instance.GetInRangeEnemyTeamUnit(caster, target, caster.GetCurPos(), Unit.SplashRange))
            near.SetDamage(caster, eDamageType.PhysicsDamage, damage);
    }

    /// <summary>A blow or a lasting area where the caster's target stands.</summary>
    static void StrikeGround(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetTarget() is not { } target)
            return;
        AimAt(bi, target);
        bi.finishTime = skill.durationTime;
        switch (skill.skillID)
        {
            case ThundClap when target.CanStun():
                bi.finishEffect = EffectManager.GetEffect(StunEffect);
                bi.finishSkillEffectType = eSkillEffectType.Stun;
                bi.finishSkillEffectValue = skill.skillEffectValue;
                break;
            case Extermination:
                bi.finishTime = 2f;
                bi.fixedDamage = skill.GetSkillEffectValue(eSkillEffectType.FixedDamage1);
                break;
            case eSkillID.PoisonCloud:
                bi.justEffect = true;
                bi.tickTimeToDamage = 1f;
                skill.SetSkillEffect(bi);
                break;
            case ArrowRain:
                bi.finishTime = 5f;
                bi.delayDamageTime = 0.6f;
                break;
            case BoomInstall:
                bi.finishEffect = EffectManager.GetEffect(InterruptSkillCasting);
                bi.finishSkillEffectType = eSkillEffectType.InterruptSkillCasting;
                bi.finishSkillEffectValue = skill.GetDurationTime();
                break;
        }
        bi.addLayerOrder = skill.skillID is not (eSkillID.GroundRockHit or ThundClap or Extermination or ArrowRain);
        Fire(bi);
    }

    /// <summary>Something bursts on the caster's target.</summary>
    static void BurstOnTarget(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetTarget() is not { } target)
            return;
        AttachTo(bi, target);
        bi.finishTime = skill.durationTime;
        if (skill.skillID == eSkillID.ElectricExplosion && caster.CanFireFrozen())
            caster.AddChillingSplash(bi);
        else if (skill.skillID == eSkillID.BlackHole)
        {
            bi.destroyAfterEffect = true;
            bi.finishTime = target.GetDebuffDuration(skill.durationTime, isStun: true);
            bi.finishEffect = EffectManager.GetEffect(BlackHoleExplosion);
            bi.finishSkillEffectType = eSkillEffectType.Stun;
            bi.finishSkillEffectValue = target.GetDebuffDuration(skill.skillEffectValue, isStun: true);
            bi.hitSound = "explosion";
        }
        Fire(bi);
    }

    /// <summary>Any enemy is struck, or the ground under it opens.</summary>
    static void StrikeRandomEnemy(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetRandomTarget() is not { } target)
            return;
        AimAt(bi, target);
        switch (skill.skillID)
        {
            case eSkillID.IceExplosion:
                float chilled = skill.GetSkillEffectValue(eSkillEffectType.Chilling);
                AttachTo(bi, target);
                bi.finishTime = chilled;
                (bi.skillEffectType, bi.skillEffectValue) = (eSkillEffectType.Chilling, skill.skillEffectValue);
                bi.afterDamageEffect = CreateAfterDamageEffect(eEffectType.IceExplosion, eSkillEffectType.Chilling, skill.skillEffectValue, chilled);
                break;
            case eSkillID.LightningBolt:
                bi.finishTime = 2f;
                bi.afterDamageEffect = CreateAfterDamageEffect(Electricity, eSkillEffectType.MagicDamageRateIncrease, skill.skillEffectValue,
                    skill.GetSkillEffectValue(eSkillEffectType.MagicDamageRateIncrease));
                break;
            default:
                bi.justEffect = true;
                bi.finishTime = skill.durationTime;
                bi.tickTimeToDamage = 1f;
                bi.damage = caster.GetAttack();
                bi.addLayerOrder = false;
                skill.SetSkillEffect(bi);
                break;
        }
        Fire(bi);
    }

    /// <summary>The ground shakes under many.</summary>
    static void ShakeEnemies(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.finishTime = 0.5f;
        foreach (Unit enemy in UnitManager.Instance.GetNearestEnemy(caster, skill.targetCount))
        {
            AttachTo(bi, enemy);
            Fire(bi);
        }
    }
}
