using System.Numerics;

namespace Vellicor.Game;

/// <summary>A projectile in flight, a flash, an aura or an area on the ground.</summary>
public sealed partial class Bullet(BulletManager manager)
{
    const float maxLifeTime = 30f, TimeOfFlash = 2f, TimeAfterFinish = 0.5f;

    /// <summary>How long the picture of a sprite that has hit is shown, in seconds.</summary>
    public const float FinishClipTime = 0.35f;

    /// <summary>Its own record.</summary>
    public readonly BulletInfo bi = new();

    readonly List<Unit> damagedUnit = [];
    bool fired, hitted, playedBulletAni;
    float sumTimeForDelayFire, sumTime, sumTimeForCurve, sumTimeForDelayDamage, sumTimeForFinishAni, delayDestroyTime;

    /// <summary>Its end has been dealt with; nobody needs to look at it any more.</summary>
    public bool IsEnded { get; private set; }

    public bool IsSprite => bi.gpt == eGamePrefabType.Bullet;

    /// <summary>What it bears on it.</summary>
    public bool IsAttachedTo(Unit unit) => !IsEnded && bi.parentTransform is not null && bi.target == unit;

    /// <summary>Starts with what its record says.</summary>
    public void Init()
    {
        damagedUnit.Clear();
        fired = hitted = playedBulletAni = IsEnded = false;
        sumTimeForDelayFire = sumTime = sumTimeForCurve = sumTimeForDelayDamage = sumTimeForFinishAni = sumTimeForTick = 0f;
        delayDestroyTime = bi.finishTime > 0f
            ? bi.finishTime + TimeAfterFinish
            : bi.bulletType is eBulletType.Direct or eBulletType.DelayDamage ? TimeOfFlash : maxLifeTime;
        ticks = 0;
        StartFlight();
    }

    /// <summary>One step of the battle.</summary>
    /// <param name="delta">Its length in battle seconds.</param>
    /// <param name="seconds">Its length in real ones.</param>
    public void BattleUpdate(float delta, float seconds)
    {
        if (IsEnded)
            return;
        RememberPosition();
        if (bi.bulletType == eBulletType.DelayDamage)
            StepDelayedDamage(seconds);
        if (!fired)
        {
            if (sumTimeForDelayFire >= bi.startDelayTime)
                StartFire();
            sumTimeForDelayFire += delta;
            return;
        }
        if (sumTime >= (IsSprite ? maxLifeTime : delayDestroyTime))
        {
            DoDestroy();
            return;
        }
        sumTime += delta;
        StepArea(delta);
        if (IsSprite)
            StepSprite(delta, seconds);
        else if (!hitted)
            FlyEffect(delta);
    }

    /// <summary>Ends it, with what it does at its end. A second call does nothing.</summary>
    public void DoDestroy()
    {
        if (IsEnded)
            return;
        IsEnded = hitted = true;
        FinishAtEnd();
        bi.target?.RemoveBullet(bi);
    }

    void StartFire()
    {
        fired = true;
        firedAt = manager.ElapsedTime;
        if (bi.target is not { } target)
            return;
        switch (bi.skillEffectType)
        {
            case eSkillEffectType.Clean: target.RemoveDebuff(); break;
            case eSkillEffectType.BloodLust: target.StartUpScale(bi.finishTime, 0.1f); break;
            case eSkillEffectType.Gigantic: target.StartUpScale(bi.finishTime, 0.2f); break;
            case eSkillEffectType.DotHeal when bi.attacker is { } healer:
                target.StartDotHeal(healer, bi.skillEffectValue, (int)MathF.Ceiling(bi.finishTime));
                break;
        }
    }

    /// <summary>Sprites that last a while hit at the end of their time, wherever they are.</summary>
    bool IsTimed => IsSprite && bi.finishTime > 0f;

    void StepSprite(float delta, float seconds)
    {
        if (IsTimed)
            UpdateTimedHit();
        if (hitted)
            return;
        if (!playedBulletAni)
            FlySprite(delta);
        else if ((sumTimeForFinishAni += seconds) >= FinishClipTime)
            DoDestroy();
    }

    void UpdateTimedHit()
    {
        if (bi.destroyWhenTargetDead && (bi.attacker is { } attacker && attacker.IsDead() || bi.target is { } target && target.IsDead())
            || sumTime >= bi.finishTime + TimeAfterFinish)
        {
            DoDestroy();
            return;
        }
        if (hitted || sumTime < bi.finishTime)
            return;
        hitted = true;
        if (bi.target is not null)
            HitTarget(bi.target);
    }

    void StepDelayedDamage(float seconds)
    {
        if (hitted || (sumTimeForDelayDamage += seconds) < bi.delayDamageTime)
            return;
        hitted = true;
        SetDamageByEffect();
    }
}
