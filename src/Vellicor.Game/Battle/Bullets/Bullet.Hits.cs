using System.Numerics;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>Hits units, and fires the effects that follow from a hit.</summary>
public sealed partial class Bullet
{
    /// <summary>Battle seconds for which the effect of a hit is drawn.</summary>
    const float FinishEffectTime = 2f;

    /// <summary>Called when a sprite has reached its goal. Hits the target, and lets the sprite show the picture of its hit.</summary>
    void SetDamageByBullet()
    {
        bool waitsForEndOfDuration = HitsAfterDuration && bi.bulletType != eBulletType.CurveToGoal;
        if (waitsForEndOfDuration)
            return;
        IsFinishing = true;
        if (bi.target is not null)
        {
            HitTarget(bi.target);
            if (bi.finishEffect is not null)
                ShowEffect(bi.finishEffect, bi.target.GetHitPos());
        }
        bool hasPictureOfHit = bi.finishAni.Length > 0;
        if (!hasPictureOfHit)
            DoDestroy();
    }

    /// <summary>Called when an effect hits. Without a target, the effect hits all enemies around its goal.</summary>
    void SetDamageByEffect()
    {
        if (bi.target is not null)
        {
            HitTarget(bi.target);
            RunFinishEffect(bi.target.GetHitPos());
            return;
        }

        if (bi.affectRange > 0f && bi.attacker is not null)
        {
            long splashDamage = GetTotalDamage(bi.affectRangeDamageFactor);
            foreach (Unit enemy in UnitManager.Instance.GetInRangeEnemyTeamUnit(bi.attacker, bi.goalPos, bi.affectRange))
                SetDamage(enemy, splashDamage, fixedDamage: 0f);
        }
        RunFinishEffect(bi.goalPos);
    }

    /// <summary>Hits the units around the target with a part of the damage, then the target itself.</summary>
    void HitTarget(Unit target)
    {
        if (bi.affectRange > 0f)
            foreach (Unit neighbour in UnitManager.Instance.GetInRangeSameTeamUnit(target, bi.affectRange))
                SetDamage(neighbour, GetTotalDamage(bi.affectRangeDamageFactor), bi.fixedDamage * bi.affectRangeDamageFactor);
        SetDamage(target, bi.damage, bi.fixedDamage);
    }

    long GetTotalDamage(float factor) => Util.ToLong(bi.damage * factor);

    /// <summary>Damages a unit, and puts the effect on it that follows from the damage.</summary>
    /// <param name="fixedDamage">The ratio of the unit's health that is lost in addition.</param>
    void SetDamage(Unit target, long damage, float fixedDamage)
    {
        target.SetDamage(bi.attacker, bi.damageType, damage, bi.skillEffectType, bi.skillEffectValue, bi.ignoreArmorRate, fixedDamage);
        if (bi.afterDamageEffect is not null && target.IsAlive())
            AddAfterDamageEffect(target, bi.afterDamageEffect);
    }

    void AddAfterDamageEffect(Unit target, AfterDamageEffectInfo info)
    {
        bool isDebuff = info.skillType is eSkillType.Debuff or eSkillType.ActiveDebuff;
        bool isStun = isDebuff && info.skillEffectType is (Stun or Stun2);
        BulletInfo effect = CreateEffectOn(target, info.effectType, target.GetDebuffDuration(info.skillEffectDurationTime, isStun));
        effect.skillType = info.skillType;
        effect.skillEffectType = info.skillEffectType;
        effect.skillEffectValue = info.skillEffectValue;
        bulletManager.CreateBullet(effect);
    }

    /// <summary>Plays the sound of a hit at a position, and fires the effect that follows the hit.</summary>
    void RunFinishEffect(Vector2 pos)
    {
        bool isDoneByHitAtEnd = bi.HitsAtEnd;
        if (isDoneByHitAtEnd || bi.HitsNobody)
            return;
        SoundManager.Instance.PlaySound(bi.hitSound, pos);
        bool weakensUnitsAround = bi.finishSkillEffectType != None;
        if (bi.finishEffect is null)
            FireNextBullet();
        else if (weakensUnitsAround)
            WeakenUnitsAround(canResistStun: true);
        else
            ShowEffect(bi.finishEffect, pos);
    }

    /// <summary>Called when the projectile or effect ends. Some effects hit only now: a black hole, for example, first pulls and then bursts.</summary>
    void HitAtEnd()
    {
        if (!bi.HitsAtEnd)
            return;
        Effect? burst = bi.finishEffect;
        if (burst is null)
        {
            FireNextBullet();
            return;
        }

        ShowEffect(burst, goalPos);
        SoundManager.Instance.PlaySound(bi.hitSound, goalPos);
        bool stunsUnitsAround = bi.finishSkillEffectType == Stun;
        if (stunsUnitsAround)
            WeakenUnitsAround(canResistStun: false);
        if (IsSprite)
            SetDamageByBullet();
        else
            SetDamageByEffect();
    }

    /// <summary>Fires the projectile or effect that follows this one, if the description names one.</summary>
    void FireNextBullet()
    {
        if (bi.NextBullet is not null)
            bulletManager.CreateBullet(bi.NextBullet);
    }

    /// <summary>Stuns the units around the hit, or interrupts their skills.</summary>
    /// <param name="canResistStun">Whether the resistance of each unit shortens a stun.</param>
    void WeakenUnitsAround(bool canResistStun)
    {
        if (bi.target is null)
            return;
        bool isStun = bi.finishSkillEffectType == Stun;
        eEffectType picture = isStun ? eEffectType.StunEffect : eEffectType.InterruptSkillCasting;
        foreach (Unit unit in UnitManager.Instance.GetInRangeSameTeamUnit(bi.target.unitTeam, GetCurPos(), bi.affectRange))
        {
            if (isStun && !unit.CanStun())
                continue;
            float duration = bi.finishSkillEffectValue;    // the value of these effects is their duration
            if (isStun && canResistStun)
                duration = unit.GetDebuffDuration(duration, isStun: true);
            BulletInfo effect = CreateEffectOn(unit, picture, duration);
            effect.attacker = bi.attacker;
            effect.skillEffectType = bi.finishSkillEffectType;
            bulletManager.CreateBullet(effect);
        }
    }

    /// <summary>Fires an effect that is only drawn.</summary>
    void ShowEffect(Effect effect, Vector2 pos)
    {
        BulletInfo info = effect.GetBulletInfo();
        info.HitsNobody = true;
        info.finishTime = FinishEffectTime;
        info.initPos = pos;
        bulletManager.CreateBullet(info);
    }

    /// <summary>Describes an effect that is attached to a unit.</summary>
    static BulletInfo CreateEffectOn(Unit bearer, eEffectType effectType, float seconds)
    {
        BulletInfo effect = EffectManager.GetEffect(effectType).GetBulletInfo();
        effect.HitsNobody = true;
        effect.target = bearer;
        effect.parentTransform = bearer.GetEffectContainer(effect.containerType);
        effect.finishTime = seconds;
        return effect;
    }
}
