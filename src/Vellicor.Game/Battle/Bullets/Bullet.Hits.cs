using System.Numerics;
using static Vellicor.Game.eSkillEffectType;

namespace Vellicor.Game;

/// <summary>Whom it hits, and what follows from the hit.</summary>
public sealed partial class Bullet
{
    const float TimeOfFinishEffect = 2f;

    void SetDamageByBullet()
    {
        if (IsTimed && bi.bulletType != eBulletType.CurveToGoal)
            return;
        playedBulletAni = true;
        if (bi.target is { } target)
        {
            HitTarget(target);
            if (bi.finishEffect is not null)
                Show(bi.finishEffect, target.GetHitPos());
        }
        if (bi.finishAni.Length == 0)
            DoDestroy();
    }

    void SetDamageByEffect()
    {
        if (bi.target is { } target)
        {
            HitTarget(target);
            RunFinishEffect(target.GetHitPos());
            return;
        }
        if (bi.affectRange > 0f && bi.attacker is { } attacker)
            foreach (Unit enemy in UnitManager.Instance.GetInRangeEnemyTeamUnit(attacker, bi.goalPos, bi.affectRange))
                SetDamage(enemy, GetTotalDamage(bi.affectRangeDamageFactor), fixedDamage: 0f);
        RunFinishEffect(bi.goalPos);
    }

    /// <summary>The target and, more weakly, all round it.</summary>
    void HitTarget(Unit target)
    {
        if (bi.affectRange > 0f)
            foreach (Unit near in UnitManager.Instance.GetInRangeSameTeamUnit(target, bi.affectRange))
                SetDamage(near, GetTotalDamage(bi.affectRangeDamageFactor), bi.fixedDamage * bi.affectRangeDamageFactor);
        SetDamage(target, bi.damage, bi.fixedDamage);
    }

    long GetTotalDamage(float factor) => Util.ToLong(bi.damage * factor);

    void SetDamage(Unit target, long damage, float fixedDamage)
    {
        target.SetDamage(bi.attacker, bi.damageType, damage, bi.skillEffectType, bi.skillEffectValue, bi.ignoreArmorRate, fixedDamage);
        if (bi.afterDamageEffect is { } left && target.IsAlive())
            LeaveBehind(left, target);
    }

    void LeaveBehind(AfterDamageEffectInfo left, Unit target)
    {
        bool isStun = left.skillType is eSkillType.Debuff or eSkillType.ActiveDebuff && left.skillEffectType is Stun or Stun2;
        BulletInfo effect = MakeFor(target, left.effectType, target.GetDebuffDuration(left.skillEffectDurationTime, isStun));
        effect.skillType = left.skillType;
        effect.skillEffectType = left.skillEffectType;
        effect.skillEffectValue = left.skillEffectValue;
        manager.CreateBullet(effect);
    }

    void RunFinishEffect(Vector2 pos)
    {
        if (bi.destroyAfterEffect || bi.justEffect)
            return;
        SoundManager.Instance.PlaySound(bi.hitSound, pos);
        if (bi.finishEffect is not null && bi.finishSkillEffectType != None)
            DamageSurroundings(adjustsDuration: true);
        else if (bi.finishEffect is not null)
            Show(bi.finishEffect, pos);
        else if (bi.finishBulletInfo is { } next)
            manager.CreateBullet(next);
    }

    /// <summary>Some do their work only when they end: a black hole pulls, then bursts.</summary>
    void FinishAtEnd()
    {
        if (!bi.destroyAfterEffect)
            return;
        if (bi.finishEffect is null)
        {
            if (bi.finishBulletInfo is { } next)
                manager.CreateBullet(next);
            return;
        }
        Show(bi.finishEffect, goalPos);
        SoundManager.Instance.PlaySound(bi.hitSound, goalPos);
        if (bi.finishSkillEffectType == Stun)
            DamageSurroundings(adjustsDuration: false);
        if (IsSprite)
            SetDamageByBullet();
        else
            SetDamageByEffect();
    }

    /// <summary>Stuns the units round the place, or breaks off their skills.</summary>
    /// <param name="adjustsDuration">Each unit shortens a stun in its own way.</param>
    void DamageSurroundings(bool adjustsDuration)
    {
        if (bi.target is null)
            return;
        bool stuns = bi.finishSkillEffectType == Stun;
        foreach (Unit near in UnitManager.Instance.GetInRangeSameTeamUnit(bi.target.unitTeam, GetCurPos(), bi.affectRange))
        {
            if (stuns && !near.CanStun())
                continue;
            float seconds = stuns && adjustsDuration ? near.GetDebuffDuration(bi.finishSkillEffectValue, isStun: true) : bi.finishSkillEffectValue;
            BulletInfo effect = MakeFor(near, stuns ? eEffectType.StunEffect : eEffectType.InterruptSkillCasting, seconds);
            effect.attacker = bi.attacker;
            effect.skillEffectType = bi.finishSkillEffectType;
            manager.CreateBullet(effect);
        }
    }

    void Show(Effect effect, Vector2 pos)
    {
        BulletInfo burst = effect.GetBulletInfo();
        burst.justEffect = true;
        burst.finishTime = TimeOfFinishEffect;
        burst.initPos = pos;
        manager.CreateBullet(burst);
    }

    /// <summary>An effect that lies on a unit.</summary>
    static BulletInfo MakeFor(Unit bearer, eEffectType effectType, float seconds)
    {
        BulletInfo effect = EffectManager.GetEffect(effectType).GetBulletInfo();
        effect.justEffect = true;
        effect.target = bearer;
        effect.parentTransform = bearer.GetEffectContainer(effect.containerType);
        effect.finishTime = seconds;
        return effect;
    }
}
