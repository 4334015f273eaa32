/*
 * Fills in the BulletInfo handed to a skill and launches it at enemies as a fireball, meteor,
 * piercing shot or arrow. The casting methods find whom to aim at, write start point, timing, look
 * and side effects into bi, and only then call Fire. Those that need one target return without
 * firing when there is none, while ShootMissiles and ShootAtMany loop over the nearest enemies and
 * rewrite just the aim between shots. MakeIntoArrow gives both arrow skills their shared look and
 * start point.
 */
using System.Numerics;
using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>Skills that fly: fireballs, horses, arrows.</summary>
public sealed partial class SkillData
{
    /// <summary>One missile at the caster's target.</summary>
    static void ShootMissile(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetTarget() is not { } target)
            return;
        bi.initPos = caster.GetFirePos();
        bi.velocity = 7.5f;
        bi.target = target;
        switch (skill.skillID)
        {
            case eSkillID.BigFireBall:
                bi.hitSound = "explosion";
                bi.finishEffect = EffectManager.GetEffect(BigFireBallExplosion);
                break;
            case eSkillID.SkullMissile:
                float weaker = skill.GetSkillEffectValue(eSkillEffectType.HealEffectRateReduce);
                // The strength of the debuff comes from the skill, but its length is fixed here at
                // 30 seconds.
                bi.afterDamageEffect = CreateAfterDamageEffect(HitReduce, eSkillEffectType.HealEffectRateReduce, weaker, 30f);
                bi.finishEffect = EffectManager.GetEffect(SkullMissileExplosion);
                skill.SetSkillEffect(bi);
                break;
            default:
                bi.finishEffect = EffectManager.GetEffect(DarknessArrowExplosion);
                break;
        }
        Fire(bi);
    }

    /// <summary>One missile at each of the nearest enemies.</summary>
    static void ShootMissiles(SkillData skill, Unit caster, BulletInfo bi)
    {
        bi.initPos = caster.GetFirePos();
        bi.velocity = 10f;
        bi.finishEffect = EffectManager.GetEffect(PoisonExplosion);
        foreach (Unit enemy in UnitManager.Instance.GetNearestEnemy(caster, skill.targetCount))
        {
            bi.target = enemy;
            Fire(bi);
        }
    }

    /// <summary>A meteor falls where any enemy stands; a ring on the ground shows the place.</summary>
    static void CallMeteor(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetRandomTarget() is not { } target)
            return;
        // The position is read once, so the meteor and the ring share one place even if the target
        // walks on.
        Vector2 place = target.GetHitPos();
        // The meteor starts 5 units up and 1 to the side, which depends on the caster's team. For
        // a hit at (3, 2), an ally's meteor starts at (4, 7) and an enemy's at (2, 7).
        bi.initPos = place + new Vector2(caster.IsAlly() ? 1f : -1f, 5f);
        bi.goalPos = place;
        bi.velocity = 9f;
        bi.hitSound = "explosion";
        bi.finishEffect = EffectManager.GetEffect(MeteoExplosion);
        if (target.CanStun())
            bi.afterDamageEffect = CreateAfterDamageEffect(StunEffect, eSkillEffectType.Stun, skill.GetSkillEffectValue(eSkillEffectType.Stun), skill.skillEffectValue);
        Fire(bi);

        // The ring needs its own BulletInfo, because justEffect and the short finishTime must not
        // apply to the meteor.
        BulletInfo ring = EffectManager.GetEffect(MagicRing).GetBulletInfo();
        ring.attacker = caster;
        ring.initPos = place;
        ring.justEffect = true;
        ring.finishTime = 1f;
        Fire(ring);
    }

    /// <summary>Flies on through all who stand in the way to the caster's target.</summary>
    static void ShootThroughEnemies(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetTarget() is not { } target)
            return;
        bi.initPos = caster.GetFirePos();
        bi.target = target;
        bi.targetPos = target.GetHitPos();
        bi.isPiercing = true;
        bi.showTrail = skill.skillID == eSkillID.MagicArrow;
        // The trail flag set above also picks the speed: 6 for MagicArrow, 4 for the other skills.
        bi.velocity = bi.showTrail ? 6f : 4f;
        if (skill.skillID == eSkillID.FireHorse && target.CanStun())
            bi.afterDamageEffect = CreateAfterDamageEffect(StunEffect, eSkillEffectType.Stun, skill.skillEffectValue, skill.skillEffectDurationTime);
        Fire(bi);
    }

    /// <summary>Five arrows in an arc at one enemy.</summary>
    static void ShootRapidly(SkillData skill, Unit caster, BulletInfo bi)
    {
        if (caster.GetTarget() is not { } target)
            return;
        MakeIntoArrow(bi, caster, "MissileN");
        bi.bulletType = eBulletType.CurveToGoal;
        // The skill's data decides the number of arrows. With 5 arrows and 0.07 seconds between
        // them, the last one starts 4 × 0.07 = 0.28 seconds after the first.
        bi.bulletCount = skill.bulletCount;
        bi.delayPerBullet = 0.07f;
        bi.timeToGoal = 0.5f;
        bi.finishTime = skill.durationTime;
        bi.target = target;
        Fire(bi);
    }

    /// <summary>One arrow at each of the nearest enemies.</summary>
    static void ShootAtMany(SkillData skill, Unit caster, BulletInfo bi)
    {
        MakeIntoArrow(bi, caster, "MissileFireN");
        bi.velocity = 10f;
        // This is asked once before the loop, so either the whole volley pierces or none of it
        // does.
        if (caster.CanFirePiercing())
        {
            bi.bulletType = eBulletType.FlyToDirection;
            bi.isPiercing = true;
            (bi.affectRange, bi.affectRangeDamageFactor) = (0.5f, 1f);
        }
        foreach (Unit enemy in UnitManager.Instance.GetNearestEnemy(caster, skill.GetTargetCount()))
        {
            bi.target = enemy;
            bi.targetPos = enemy.GetHitPos();
            Fire(bi);
        }
    }

    /// <summary>
    /// Sets the start point too, so callers need not do so. The arrow's size follows only the X
    /// part of the caster's scale.
    /// </summary>
    static void MakeIntoArrow(BulletInfo bi, Unit caster, string ani)
    {
        bi.ani = ani;
        bi.showTrail = true;
        bi.initPos = caster.GetFirePos();
        bi.bulletScale = caster.GetScale().X;
    }
}
