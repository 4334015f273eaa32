/*
 * Casts skills that take effect at the enemy's place, by filling in the BulletInfo they are given
 * and passing it to FireCopy. Strike, StrikeGround and BurstOnTarget use the caster's current
 * target and StrikeRandomEnemy a random one, and all four do nothing without a target.
 * ShakeEnemies instead fires once for each of the nearest enemies. Switches on skillID add what is
 * special to a skill, and this has to happen before FireCopy so that the fired effect carries it.
 */
using static Vellicor.Game.eEffectType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>This part of the class casts the skills that don't fly to an enemy, but appear where the enemy is and hurt it there.</summary>
public sealed partial class SkillData
{
    /// <summary>Seconds of battle time for which the effect of a single strike is shown.</summary>
    const float StrikeTime = 2f;

    /// <summary>
    /// Hits the caster's current target once, then may pass the blow on to other enemies. Skills
    /// without a case in the switch, such as Blow, are fired with just the target and the standard
    /// duration.
    /// </summary>
    static void Strike(SkillData skill, Unit caster, BulletInfo strike)
    {
        Unit? target = caster.GetTarget();
        if (target is null)
            return;

        strike.target = target;
        strike.duration = StrikeTime;
        switch (skill.skillID)
        {
            case HPSteel or LastHit:
                skill.SetSkillEffect(strike);
                break;
            case SunderArmor:
                strike.ignoredArmorRatio = skill.skillEffectValue;
                break;
            case ShieldHit:
                strike.startPos = target.GetCurPos();
                // The stun is a BulletInfo of its own that travels with the strike in alsoFires. A
                // target that can't be stunned still takes the strike itself.
                if (target.CanBeStunned())
                {
                    BulletInfo stun = CreateStun(target, seconds: skill.skillEffectValue);
                    stun.replacesSameEffect = true;
                    strike.alsoFires = stun;
                }
                break;
        }
        FireCopy(strike);

        bool usesWeaponAbility = skill.skillID is Blow or ShieldHit;
        // The roll comes second in the condition, so it is made only for Blow and ShieldHit.
        if (usesWeaponAbility && caster.RollsSplashHit())
            caster.SplashOtherEnemies(target, caster.GetAttack());
    }

    /// <summary>Strikes the ground under the caster's target. A poison cloud stays there and hurts enemies for a while.</summary>
    static void StrikeGround(SkillData skill, Unit caster, BulletInfo strike)
    {
        Unit? target = caster.GetTarget();
        if (target is null)
            return;

        AimAt(strike, target);
        strike.duration = skill.durationTime;
        switch (skill.skillID)
        {
            // If the target can't be stunned, no case matches, and ThundClap is still fired with
            // the skill's duration but without the stun settings.
            case ThundClap when target.CanBeStunned():
                strike.hitEffect = EffectManager.GetEffect(StunEffect);
                strike.debuffAroundHit = eSkillEffectType.Stun;
                strike.debuffAroundHitSeconds = skill.skillEffectValue;
                break;
            case Extermination:
                // Replaces the duration set before the switch, as ArrowRain does below with its 5
                // seconds.
                strike.duration = StrikeTime;
                strike.fixedDamageRatio = skill.GetSkillEffectValue(eSkillEffectType.FixedDamage1);
                break;
            case eSkillID.PoisonCloud:
                // The cloud itself hits nobody. It works through the one-second tick and the skill
                // effect set here.
                strike.hitsNobody = true;
                strike.tickInterval = 1f;
                skill.SetSkillEffect(strike);
                break;
            case ArrowRain:
                strike.duration = 5f;
                strike.hitDelay = 0.6f;
                break;
            case BoomInstall:
                strike.hitEffect = EffectManager.GetEffect(InterruptSkillCasting);
                strike.debuffAroundHit = eSkillEffectType.InterruptSkillCasting;
                strike.debuffAroundHitSeconds = skill.GetDurationTime();
                break;
        }
        // The parentheses matter: "not" has to cover the whole list, or it would apply to the
        // first skill only. The four listed skills are drawn behind the figures, and others such
        // as PoisonCloud in front of them.
        strike.isInFrontOfFigures = skill.skillID is not (eSkillID.GroundRockHit or ThundClap or Extermination or ArrowRain);
        FireCopy(strike);
    }

    /// <summary>Lets an explosion or a black hole burst on the caster's target.</summary>
    static void BurstOnTarget(SkillData skill, Unit caster, BulletInfo burst)
    {
        Unit? target = caster.GetTarget();
        if (target is null)
            return;

        AttachTo(burst, target);
        if (skill.skillID == eSkillID.BlackHole)
            MakeIntoBlackHole(burst, skill, target);
        else
            burst.duration = skill.durationTime;
        bool usesWeaponAbility = skill.skillID == eSkillID.ElectricExplosion;
        // The chill is written into the burst, so it must be added before the burst is fired.
        if (usesWeaponAbility && caster.RollsChillingHit())
            caster.AddChillAroundHit(burst);
        FireCopy(burst);
    }

    /// <summary>Turns an effect into a black hole. At its end, it explodes and stuns the units around the target.</summary>
    static void MakeIntoBlackHole(BulletInfo blackHole, SkillData skill, Unit target)
    {
        float holeSeconds = skill.durationTime;
        float stunSeconds = skill.skillEffectValue;
        // The target's own GetDebuffDuration adjusts both times, as for a stun: here how long the
        // hole lasts, and below how long the stun after it lasts. That stun time is worked out
        // once from the central target, not for each unit nearby.
        blackHole.duration = target.GetDebuffDuration(holeSeconds, isStun: true);
        // Moves the hit to the end of the hole's duration, so a shorter hole also explodes sooner.
        blackHole.hitsAtEnd = true;
        blackHole.hitEffect = EffectManager.GetEffect(BlackHoleExplosion);
        blackHole.hitSound = "explosion";
        blackHole.debuffAroundHit = eSkillEffectType.Stun;
        blackHole.debuffAroundHitSeconds = target.GetDebuffDuration(stunSeconds, isStun: true);
    }

    /// <summary>Strikes a random enemy, or creates an area under this enemy that hurts all enemies in it for a while.</summary>
    static void StrikeRandomEnemy(SkillData skill, Unit caster, BulletInfo strike)
    {
        Unit? target = caster.GetRandomTarget();
        if (target is null)
            return;

        AimAt(strike, target);
        switch (skill.skillID)
        {
            case eSkillID.IceExplosion:
                // One number serves as both the time the ice is shown and the time the chill
                // lasts, so the two end up equally long. The strength of the chill is a separate
                // value, skillEffectValue.
                float chillSeconds = skill.GetSkillEffectValue(eSkillEffectType.Chilling);
                AttachTo(strike, target);
                strike.duration = chillSeconds;
                strike.skillEffectType = eSkillEffectType.Chilling;
                strike.skillEffectValue = skill.skillEffectValue;
                // The effect type is written out in full because both enums imported at the top
                // have a member named IceExplosion, and the bare name would be ambiguous.
                strike.afterDamageEffect =
                    CreateAfterDamageEffect(eEffectType.IceExplosion, eSkillEffectType.Chilling, skill.skillEffectValue, chillSeconds);
                break;
            case eSkillID.LightningBolt:
                float electricitySeconds = skill.GetSkillEffectValue(eSkillEffectType.MagicDamageRateIncrease);
                // The bolt is shown for the standard 2 seconds, while the debuff it leaves runs
                // for its own time from the skill.
                strike.duration = StrikeTime;
                strike.afterDamageEffect =
                    CreateAfterDamageEffect(Electricity, eSkillEffectType.MagicDamageRateIncrease, skill.skillEffectValue, electricitySeconds);
                break;
            // Every other skill that gets here becomes an area on the ground: it hits nobody
            // directly, but carries the caster's attack as damage and ticks once per second for
            // the skill's duration.
            default:
                strike.hitsNobody = true;
                strike.duration = skill.durationTime;
                strike.tickInterval = 1f;
                strike.damage = caster.GetAttack();
                strike.isInFrontOfFigures = false;
                skill.SetSkillEffect(strike);
                break;
        }
        FireCopy(strike);
    }

    /// <summary>Shakes the ground under the nearest enemies.</summary>
    static void ShakeEnemies(SkillData skill, Unit caster, BulletInfo impact)
    {
        const float shakingSeconds = 0.5f;

        impact.duration = shakingSeconds;
        foreach (Unit enemy in UnitManager.Instance.GetNearestEnemies(caster, skill.targetCount))
        {
            // The same impact is used for each enemy, so it must be attached anew before each
            // shot. If no enemy is found, nothing is fired.
            AttachTo(impact, enemy);
            FireCopy(impact);
        }
    }
}
