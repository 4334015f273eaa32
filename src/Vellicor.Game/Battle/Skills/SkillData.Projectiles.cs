using System.Numerics;
using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>This part of the class casts the skills that fly: fireballs, horses and arrows. Velocities are in field units per second of battle time.</summary>
public sealed partial class SkillData
{
    /// <summary>Shoots a projectile at the caster's target.</summary>
    static void ShootProjectile(SkillData skill, Unit caster, BulletInfo projectile)
    {
        const float healDebuffSeconds = 30f;

        Unit? target = caster.GetTarget();
        if (target is null)
            return;

        projectile.startPos = caster.GetFirePos();
        projectile.velocity = 7.5f;
        projectile.target = target;
        switch (skill.skillID)
        {
            case eSkillID.BigFireBall:
                projectile.hitSound = "explosion";
                projectile.hitEffect = EffectManager.GetEffect(BigFireBallExplosion);
                break;
            case eSkillID.SkullMissile:
                float healReduction = skill.GetSkillEffectValue(eSkillEffectType.HealEffectRateReduce);
                projectile.afterDamageEffect =
                    CreateAfterDamageEffect(HitReduce, eSkillEffectType.HealEffectRateReduce, healReduction, healDebuffSeconds);
                projectile.hitEffect = EffectManager.GetEffect(SkullMissileExplosion);
                skill.SetSkillEffect(projectile);
                break;
            default:
                projectile.hitEffect = EffectManager.GetEffect(DarknessArrowExplosion);
                break;
        }
        FireCopy(projectile);
    }

    /// <summary>Shoots a projectile that looks like poison at each of the nearest enemies.</summary>
    static void ShootPoisonMissiles(SkillData skill, Unit caster, BulletInfo projectile)
    {
        projectile.startPos = caster.GetFirePos();
        projectile.velocity = 10f;
        projectile.hitEffect = EffectManager.GetEffect(PoisonExplosion);
        foreach (Unit enemy in UnitManager.Instance.GetNearestEnemies(caster, skill.targetCount))
        {
            projectile.target = enemy;
            FireCopy(projectile);
        }
    }

    /// <summary>Lets a meteor fall on a random enemy. A ring on the ground shows where it will hit.</summary>
    static void CallMeteor(SkillData skill, Unit caster, BulletInfo meteor)
    {
        Unit? target = caster.GetRandomTarget();
        if (target is null)
            return;

        Vector2 hitPosition = target.GetHitPos();
        var offsetInSky = new Vector2(caster.IsAlly() ? 1f : -1f, 5f);
        meteor.startPos = hitPosition + offsetInSky;
        meteor.goalPos = hitPosition;
        meteor.velocity = 9f;
        meteor.hitSound = "explosion";
        meteor.hitEffect = EffectManager.GetEffect(MeteoExplosion);
        if (target.CanBeStunned())
        {
            float stunSeconds = skill.GetSkillEffectValue(eSkillEffectType.Stun);
            meteor.afterDamageEffect = CreateAfterDamageEffect(StunEffect, eSkillEffectType.Stun, value: stunSeconds, seconds: stunSeconds);
        }
        FireCopy(meteor);

        BulletInfo ring = EffectManager.GetEffect(MagicRing).GetBulletInfo();
        ring.attacker = caster;
        ring.startPos = hitPosition;
        ring.hitsNobody = true;
        ring.duration = 1f;
        FireCopy(ring);
    }

    /// <summary>Shoots a magic arrow, or a horse of fire or water, that flies through all enemies on its way and beyond the caster's target.</summary>
    static void ShootThroughEnemies(SkillData skill, Unit caster, BulletInfo projectile)
    {
        Unit? target = caster.GetTarget();
        if (target is null)
            return;

        bool isArrow = skill.skillID == eSkillID.MagicArrow;
        projectile.startPos = caster.GetFirePos();
        projectile.target = target;
        projectile.aimedPos = target.GetHitPos();
        projectile.isPiercing = true;
        projectile.showTrail = isArrow;
        projectile.velocity = isArrow ? 6f : 4f;
        if (skill.skillID == eSkillID.FireHorse && target.CanBeStunned())
        {
            projectile.afterDamageEffect =
                CreateAfterDamageEffect(StunEffect, eSkillEffectType.Stun, skill.skillEffectValue, skill.skillEffectDurationTime);
        }
        FireCopy(projectile);
    }

    /// <summary>Shoots several arrows in an arc at the caster's target, one shortly after the other.</summary>
    static void ShootRapidly(SkillData skill, Unit caster, BulletInfo arrow)
    {
        const string arrowPicture = "MissileN";

        Unit? target = caster.GetTarget();
        if (target is null)
            return;

        MakeIntoArrow(arrow, caster, arrowPicture);
        arrow.bulletType = eBulletType.CurveToGoal;
        arrow.bulletCount = skill.bulletCount;
        arrow.delayPerBullet = 0.07f;
        arrow.timeToGoal = 0.5f;
        arrow.duration = skill.durationTime;
        arrow.target = target;
        FireCopy(arrow);
    }

    /// <summary>Shoots an arrow at each of the nearest enemies.</summary>
    static void ShootAtMany(SkillData skill, Unit caster, BulletInfo arrow)
    {
        const float piercingRange = 0.5f;
        const string fireArrowPicture = "MissileFireN";

        MakeIntoArrow(arrow, caster, fireArrowPicture);
        arrow.velocity = 10f;
        if (caster.RollsPiercingHit())
        {
            arrow.bulletType = eBulletType.FlyToDirection;
            arrow.isPiercing = true;
            arrow.affectRange = piercingRange;
            arrow.affectRangeDamageFactor = 1f;
        }
        foreach (Unit enemy in UnitManager.Instance.GetNearestEnemies(caster, skill.GetTargetCount()))
        {
            arrow.target = enemy;
            arrow.aimedPos = enemy.GetHitPos();
            FireCopy(arrow);
        }
    }

    static void MakeIntoArrow(BulletInfo projectile, Unit caster, string picture)
    {
        projectile.flightPicture = picture;
        projectile.showTrail = true;
        projectile.startPos = caster.GetFirePos();
        projectile.bulletScale = caster.GetScale().X;
    }
}
