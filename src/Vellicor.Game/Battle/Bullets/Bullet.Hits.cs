using System.Numerics;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>Hits units, and fires the effects that follow from a hit.</summary>
public sealed partial class Bullet
{
    /// <summary>Battle seconds for which the effect of a hit is drawn.</summary>
    const float FinishEffectTime = 2f;

    /// <summary>Called when a sprite has reached its goal. Hits the target, and lets the sprite show the picture of its hit.</summary>
    void HitAsSprite()
    {
        bool waitsForEndOfDuration = HitsAfterDuration && Info.bulletType != eBulletType.CurveToGoal;
        if (waitsForEndOfDuration)
            return;
        IsFinishing = true;
        if (Info.target is not null)
        {
            HitTarget(Info.target);
            if (Info.hitEffect is not null)
                ShowEffect(Info.hitEffect, Info.target.GetHitPos());
        }
        bool hasPictureOfHit = Info.hitPicture.Length > 0;
        if (!hasPictureOfHit)
            DoDestroy();
    }

    /// <summary>Called when an effect hits. Without a target, the effect hits all enemies around its goal.</summary>
    void HitAsEffect()
    {
        if (Info.target is not null)
        {
            HitTarget(Info.target);
            RunFinishEffect(Info.target.GetHitPos());
            return;
        }

        if (Info.affectRange > 0f && Info.attacker is not null)
        {
            long splashDamage = GetTotalDamage(Info.affectRangeDamageFactor);
            foreach (Unit enemy in UnitManager.Instance.GetInRangeEnemyTeamUnit(Info.attacker, Info.goalPos, Info.affectRange))
                SetDamage(enemy, splashDamage, fixedDamage: 0f);
        }
        RunFinishEffect(Info.goalPos);
    }

    /// <summary>Hits the units around the target with a part of the damage, then the target itself.</summary>
    void HitTarget(Unit target)
    {
        if (Info.affectRange > 0f)
            foreach (Unit neighbour in UnitManager.Instance.GetInRangeSameTeamUnit(target, Info.affectRange))
                SetDamage(neighbour, GetTotalDamage(Info.affectRangeDamageFactor), Info.fixedDamage * Info.affectRangeDamageFactor);
        SetDamage(target, Info.damage, Info.fixedDamage);
    }

    long GetTotalDamage(float factor) => Util.ToLong(Info.damage * factor);

    /// <summary>Damages a unit, and puts the effect on it that follows from the damage.</summary>
    /// <param name="fixedDamage">The ratio of the unit's health that is lost in addition.</param>
    void SetDamage(Unit target, long damage, float fixedDamage)
    {
        target.SetDamage(Info.attacker, Info.damageType, damage, Info.skillEffectType, Info.skillEffectValue, Info.ignoreArmorRate, fixedDamage);
        if (Info.afterDamageEffect is not null && target.IsAlive())
            AddAfterDamageEffect(target, Info.afterDamageEffect);
    }

    void AddAfterDamageEffect(Unit target, AfterDamageEffectInfo wantedEffect)
    {
        bool isDebuff = wantedEffect.skillType is eSkillType.Debuff or eSkillType.ActiveDebuff;
        bool hasStunningEffect = wantedEffect.skillEffectType is Stun or Stun2;
        float duration = target.GetDebuffDuration(wantedEffect.skillEffectDurationTime, isStun: isDebuff && hasStunningEffect);
        BulletInfo effect = CreateEffectOn(target, wantedEffect.effectType, duration);
        effect.skillType = wantedEffect.skillType;
        effect.skillEffectType = wantedEffect.skillEffectType;
        effect.skillEffectValue = wantedEffect.skillEffectValue;
        bulletManager.CreateBullet(effect);
    }

    /// <summary>Plays the sound of a hit at a position, and fires the effect that follows the hit.</summary>
    void RunFinishEffect(Vector2 pos)
    {
        bool burstsLater = Info.hitsAtEnd;
        if (burstsLater || Info.hitsNobody)
            return;
        SoundManager.Instance.PlaySound(Info.hitSound, pos);
        if (Info.hitEffect is null)
        {
            FireNextBullet();
            return;
        }

        // The debuff shows its own picture on each weakened unit, so no other effect is needed then.
        bool weakensUnitsAround = Info.debuffAroundHit != None;
        if (weakensUnitsAround)
            WeakenUnitsAround(isStunShortenedByResistance: true);
        else
            ShowEffect(Info.hitEffect, pos);
    }

    /// <summary>Called when the projectile or effect ends. Some effects hit only now: a black hole, for example, first pulls and then bursts.</summary>
    void BurstOrFireNextBullet()
    {
        if (!Info.hitsAtEnd)
            return;
        if (Info.hitEffect is null)
            FireNextBullet();
        else
            BurstAndHit(Info.hitEffect);
    }

    void BurstAndHit(Effect burst)
    {
        ShowEffect(burst, goalPos);
        SoundManager.Instance.PlaySound(Info.hitSound, goalPos);
        bool stunsUnitsAround = Info.debuffAroundHit == Stun;
        if (stunsUnitsAround)
            WeakenUnitsAround(isStunShortenedByResistance: false);
        if (IsSprite)
            HitAsSprite();
        else
            HitAsEffect();
    }

    /// <summary>Fires the projectile or effect that follows this one, if the description names one.</summary>
    void FireNextBullet()
    {
        if (Info.nextBullet is not null)
            bulletManager.CreateBullet(Info.nextBullet);
    }

    /// <summary>Stuns the units around the hit, or interrupts their skills.</summary>
    /// <param name="isStunShortenedByResistance">Whether the resistance of each unit shortens a stun.</param>
    void WeakenUnitsAround(bool isStunShortenedByResistance)
    {
        if (Info.target is null)
            return;
        bool isStun = Info.debuffAroundHit == Stun;
        eEffectType shownEffect = isStun ? eEffectType.StunEffect : eEffectType.InterruptSkillCasting;
        foreach (Unit unit in UnitManager.Instance.GetInRangeSameTeamUnit(Info.target.team, GetCurPos(), Info.affectRange))
        {
            if (isStun && !unit.CanStun())
                continue;
            float duration = Info.debuffAroundHitSeconds;
            if (isStun && isStunShortenedByResistance)
                duration = unit.GetDebuffDuration(duration, isStun: true);
            BulletInfo effect = CreateEffectOn(unit, shownEffect, duration);
            effect.attacker = Info.attacker;
            effect.skillEffectType = Info.debuffAroundHit;
            bulletManager.CreateBullet(effect);
        }
    }

    /// <summary>Fires an effect that is only drawn.</summary>
    void ShowEffect(Effect effect, Vector2 pos)
    {
        BulletInfo drawnEffect = effect.GetBulletInfo();
        drawnEffect.hitsNobody = true;
        drawnEffect.duration = FinishEffectTime;
        drawnEffect.initPos = pos;
        bulletManager.CreateBullet(drawnEffect);
    }

    /// <summary>Describes an effect that is attached to a unit.</summary>
    static BulletInfo CreateEffectOn(Unit bearer, eEffectType effectType, float seconds)
    {
        BulletInfo effect = EffectManager.GetEffect(effectType).GetBulletInfo();
        effect.hitsNobody = true;
        effect.target = bearer;
        effect.parentTransform = bearer.GetEffectContainer(effect.containerType);
        effect.duration = seconds;
        return effect;
    }
}
