using System.Numerics;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>This part of the class hits units, and fires the effects that follow from a hit.</summary>
public sealed partial class Bullet
{
    /// <summary>Seconds of battle time for which the effect of a hit is drawn.</summary>
    const float HitEffectTime = 2f;

    /// <summary>Lets a sprite, such as an arrow or a magic ball, hit its target. It then shows the picture of its hit, or ends if it has none.</summary>
    void HitAndShowPictureOrEnd()
    {
        ShowsHitPicture = true;
        if (Info.target is not null)
        {
            HitTarget(Info.target);
            if (Info.hitEffect is not null)
                ShowEffect(Info.hitEffect, Info.target.GetHitPos());
        }
        bool hasPictureOfHit = Info.hitPicture.Length > 0;
        if (!hasPictureOfHit)
            End();
    }

    /// <summary>Called when an effect hits. Without a target, the effect hits all enemies around its goal.</summary>
    void HitTargetOrArea()
    {
        if (Info.target is not null)
        {
            HitTarget(Info.target);
            PlaySoundAndStartEffectsOfHit(Info.target.GetHitPos());
            return;
        }

        if (Info.affectRange > 0f && Info.attacker is not null)
        {
            long splashDamage = MultiplyDamage(Info.affectRangeDamageFactor);
            foreach (Unit enemy in UnitManager.Instance.GetEnemiesInRange(Info.attacker, Info.goalPos, Info.affectRange))
                HitUnit(enemy, splashDamage, fixedDamageRatio: 0f);
        }
        PlaySoundAndStartEffectsOfHit(Info.goalPos);
    }

    /// <summary>Hits the units around the target with a part of the damage, and then the target with all of it.</summary>
    void HitTarget(Unit target)
    {
        if (Info.affectRange > 0f)
            foreach (Unit neighbour in UnitManager.Instance.GetNeighbours(target, Info.affectRange))
                HitUnit(neighbour, MultiplyDamage(Info.affectRangeDamageFactor), Info.fixedDamageRatio * Info.affectRangeDamageFactor);
        HitUnit(target, Info.damage, Info.fixedDamageRatio);
    }

    long MultiplyDamage(float factor) => Util.ToLong(Info.damage * factor);

    /// <summary>Damages a unit. If the bullet has an effect on damaged units, such as a stun, puts it on the unit.</summary>
    /// <param name="fixedDamageRatio">The ratio of the unit's health that is lost in addition.</param>
    void HitUnit(Unit target, long damage, float fixedDamageRatio)
    {
        target.ReceiveHitOrHeal(Info.attacker, Info.damageType, damage, Info.skillEffectType, Info.skillEffectValue, Info.ignoredArmorRatio, fixedDamageRatio);
        if (Info.afterDamageEffect is not null && target.IsAlive())
            AddAfterDamageEffect(target, Info.afterDamageEffect);
    }

    void AddAfterDamageEffect(Unit target, AfterDamageEffectInfo description)
    {
        bool isDebuff = description.skillType is eSkillType.Debuff or eSkillType.ActiveDebuff;
        bool hasStunningEffect = description.skillEffectType is Stun or Stun2;
        float duration = target.GetDebuffDuration(description.skillEffectDurationTime, isStun: isDebuff && hasStunningEffect);
        BulletInfo effect = DescribeEffectOn(target, description.effectType, duration);
        effect.skillType = description.skillType;
        effect.skillEffectType = description.skillEffectType;
        effect.skillEffectValue = description.skillEffectValue;
        bulletManager.CreateBullet(effect);
    }

    /// <summary>Plays the sound of a hit, and starts what follows the hit. Does nothing if the bullet hits nobody, or hits only at its end.</summary>
    void PlaySoundAndStartEffectsOfHit(Vector2 hitPosition)
    {
        bool burstsLater = Info.hitsAtEnd;
        if (burstsLater || Info.hitsNobody)
            return;
        SoundManager.Instance.PlaySound(Info.hitSound, hitPosition);
        StartEffectsOfHit(hitPosition);
    }

    /// <summary>Starts what follows a hit: the next bullet, a debuff on the units around, or the picture of the hit.</summary>
    void StartEffectsOfHit(Vector2 hitPosition)
    {
        bool weakensUnitsAround = Info.debuffAroundHit != None;
        if (weakensUnitsAround)
            StunOrInterruptUnitsAround(isStunShortenedByResistance: true);    // also shows a picture on each weakened unit
        else if (Info.hitEffect is not null)
            ShowEffect(Info.hitEffect, hitPosition);
        else
            FireNextBullet();
    }

    /// <summary>Called at the end of a bullet that hits only then. Lets the bullet explode, or fires the next bullet if it has no explosion.</summary>
    void BurstOrFireNextBullet()
    {
        if (Info.hitEffect is null)
            FireNextBullet();
        else
            BurstAndHit(Info.hitEffect);
    }

    void BurstAndHit(Effect burst)
    {
        ShowEffect(burst, goalAtStart);
        SoundManager.Instance.PlaySound(Info.hitSound, goalAtStart);
        bool stunsUnitsAround = Info.debuffAroundHit == Stun;
        if (stunsUnitsAround)
            StunOrInterruptUnitsAround(isStunShortenedByResistance: false);
        HitTargetOrArea();
    }

    /// <summary>Fires the bullet that follows this one, if there is one in the description.</summary>
    void FireNextBullet()
    {
        if (Info.nextBullet is not null)
            bulletManager.CreateBullet(Info.nextBullet);
    }

    /// <summary>Stuns the units around the hit, or interrupts their skills.</summary>
    /// <param name="isStunShortenedByResistance">Whether the resistance of each unit shortens a stun.</param>
    void StunOrInterruptUnitsAround(bool isStunShortenedByResistance)
    {
        if (Info.target is null)
            return;
        bool isStun = Info.debuffAroundHit == Stun;
        eEffectType shownEffect = isStun ? eEffectType.StunEffect : eEffectType.InterruptSkillCasting;
        foreach (Unit unit in UnitManager.Instance.GetLivingUnitsInRange(Info.target.team, GetCurPos(), Info.affectRange))
        {
            if (isStun && !unit.CanBeStunned())
                continue;
            float duration = Info.debuffAroundHitSeconds;
            if (isStun && isStunShortenedByResistance)
                duration = unit.GetDebuffDuration(duration, isStun: true);
            BulletInfo effect = DescribeEffectOn(unit, shownEffect, duration);
            effect.attacker = Info.attacker;
            effect.skillEffectType = Info.debuffAroundHit;
            bulletManager.CreateBullet(effect);
        }
    }

    /// <summary>Shows an effect that hits nobody.</summary>
    void ShowEffect(Effect effect, Vector2 pos)
    {
        BulletInfo drawnEffect = effect.GetBulletInfo();
        drawnEffect.hitsNobody = true;
        drawnEffect.duration = HitEffectTime;
        drawnEffect.startPos = pos;
        bulletManager.CreateBullet(drawnEffect);
    }

    /// <summary>Describes an effect that is attached to a unit.</summary>
    static BulletInfo DescribeEffectOn(Unit unit, eEffectType effectType, float seconds)
    {
        BulletInfo effect = EffectManager.GetEffect(effectType).GetBulletInfo();
        effect.hitsNobody = true;
        effect.target = unit;
        effect.parentObject = unit.GetEffectContainer(effect.containerType);
        effect.duration = seconds;
        return effect;
    }
}
