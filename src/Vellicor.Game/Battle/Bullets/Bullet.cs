namespace Vellicor.Game;

/// <summary>
/// A projectile, or another effect on the battlefield: a flash, an aura around a unit, or an area on the ground. Some are sprites, which fly and have a
/// second picture for their hit.
/// </summary>
public sealed partial class Bullet(BulletManager bulletManager)
{
    // Battle seconds after which a projectile or an effect ends, if its description gives no duration.
    const float maxLifeTime = 30f;
    const float FlashLifeTime = 2f;

    /// <summary>Battle seconds for which a picture is still shown after the duration that its description gives.</summary>
    const float ExtraLifeTime = 0.5f;

    /// <summary>Seconds in real time for which a sprite that has hit shows its last picture.</summary>
    public const float FinishClipTime = 0.35f;

    /// <summary>The description of this projectile or effect. It is a copy that nobody else changes.</summary>
    public readonly BulletInfo bi = new();

    /// <summary>The enemies that a projectile has already hit on its flight.</summary>
    readonly List<Unit> damagedUnit = [];

    /// <summary>Whether the delay before the start is over.</summary>
    bool fired;

    /// <summary>Whether the hit is done, so that the flight ends.</summary>
    bool hitted;

    /// <summary>Whether a sprite has hit and shows its last picture.</summary>
    bool playedBulletAni;

    float sumTimeForDelayFire;
    float sumTime;
    float sumTimeForCurve;
    float sumTimeForDelayDamage;
    float sumTimeForFinishAni;
    /// <summary>Battle seconds from the start of an effect until it ends.</summary>
    float delayDestroyTime;

    /// <summary>Whether this has ended. The manager uses the object again after the step.</summary>
    public bool IsEnded { get; private set; }

    public bool IsSprite => bi.gpt == eGamePrefabType.Bullet;

    /// <summary>Whether this is a sprite with a duration. Such a sprite hits when its duration is over, however far it has flown.</summary>
    bool HitsAfterDuration => IsSprite && bi.finishTime > 0f;

    /// <summary>Whether this is an effect that moves with the unit.</summary>
    public bool IsAttachedTo(Unit unit) => !IsEnded && bi.parentTransform is not null && bi.target == unit;

    /// <summary>Called after the description has been filled in. Prepares this object for a new projectile or effect.</summary>
    public void Init()
    {
        damagedUnit.Clear();
        IsEnded = false;
        fired = false;
        hitted = false;
        IsFinishing = false;
        sumTimeForDelayFire = 0f;
        sumTime = 0f;
        sumTimeForCurve = 0f;
        sumTimeForDelayDamage = 0f;
        sumTimeForFinishAni = 0f;
        sumTimeForTick = 0f;
        tickCount = 0;
        delayDestroyTime = GetLifeTime();
        StartFlight();
    }

    /// <summary>Advances by one step of the battle.</summary>
    /// <param name="battleSeconds">The length of the step in battle seconds.</param>
    /// <param name="realSeconds">The length of the step in real time.</param>
    public void BattleUpdate(float battleSeconds, float realSeconds)
    {
        if (IsEnded)
            return;
        RememberPosition();
        if (bi.bulletType == eBulletType.DelayDamage)
            UpdateDelayedDamage(realSeconds);
        if (!fired)
        {
            if (sumTimeForDelayFire >= bi.startDelayTime)
                StartFire();
            sumTimeForDelayFire += battleSeconds;
            return;
        }
        float lifeTime = IsSprite ? maxLifeTime : delayDestroyTime;
        if (sumTime >= lifeTime)
        {
            DoDestroy();
            return;
        }

        sumTime += battleSeconds;
        UpdateArea(battleSeconds);
        if (IsSprite)
            UpdateSprite(battleSeconds, realSeconds);
        else if (!hitted)
            FlyEffect(battleSeconds);
    }

    /// <summary>Ends the projectile or effect, with what it does at its end. Nothing happens if it has ended before.</summary>
    public void DoDestroy()
    {
        if (IsEnded)
            return;
        IsEnded = true;
        hitted = true;
        HitAtEnd();
        bi.target?.RemoveBullet(bi);
    }

    float GetLifeTime()
    {
        if (bi.finishTime > 0f)
            return bi.finishTime + ExtraLifeTime;
        return bi.bulletType is eBulletType.Direct or eBulletType.DelayDamage ? FlashLifeTime : maxLifeTime;
    }

    /// <summary>Called when the delay before the start is over.</summary>
    void StartFire()
    {
        fired = true;
        fireTime = bulletManager.ElapsedTime;
        if (bi.target is not null)
            StartSkillEffect(bi.target);
    }

    /// <summary>Lets the target grow, starts to heal it, or frees it from a debuff, if this is the effect of a skill that does so.</summary>
    void StartSkillEffect(Unit target)
    {
        const float smallGrowth = 0.1f;
        const float largeGrowth = 0.2f;

        switch (bi.skillEffectType)
        {
            case eSkillEffectType.Clean: target.RemoveDebuff(); break;
            case eSkillEffectType.BloodLust: target.StartUpScale(bi.finishTime, smallGrowth); break;
            case eSkillEffectType.Gigantic: target.StartUpScale(bi.finishTime, largeGrowth); break;
            case eSkillEffectType.DotHeal when bi.attacker is not null:
                target.StartDotHeal(bi.attacker, bi.skillEffectValue, (int)MathF.Ceiling(bi.finishTime));
                break;
        }
    }

    void UpdateSprite(float battleSeconds, float realSeconds)
    {
        if (HitsAfterDuration)
            UpdateHitAfterDuration();
        if (hitted)
            return;
        if (!IsFinishing)
        {
            FlySprite(battleSeconds);
            return;
        }
        sumTimeForFinishAni += realSeconds;
        if (sumTimeForFinishAni >= FinishClipTime)
            DoDestroy();
    }

    void UpdateHitAfterDuration()
    {
        bool isOver = sumTime >= bi.finishTime + ExtraLifeTime;
        bool isPointless = bi.destroyWhenTargetDead && IsAttackerOrTargetDead();
        if (isOver || isPointless)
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

    bool IsAttackerOrTargetDead()
    {
        bool isAttackerDead = bi.attacker is not null && bi.attacker.IsDead();
        bool isTargetDead = bi.target is not null && bi.target.IsDead();
        return isAttackerDead || isTargetDead;
    }

    void UpdateDelayedDamage(float realSeconds)
    {
        if (hitted)
            return;
        sumTimeForDelayDamage += realSeconds;
        if (sumTimeForDelayDamage < bi.delayDamageTime)
            return;
        hitted = true;
        SetDamageByEffect();
    }
}
