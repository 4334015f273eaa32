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
    public BulletInfo Info { get; } = new();

    /// <summary>The enemies that a projectile has already hit on its flight.</summary>
    readonly List<Unit> alreadyHitEnemies = [];

    /// <summary>Whether the delay before the start is over.</summary>
    bool hasStarted;

    /// <summary>Whether the hit is done, so that the flight ends.</summary>
    bool isFlightOver;

    float sumTimeForDelayFire;
    float sumTime;
    float sumTimeForCurve;
    float sumTimeForDelayDamage;
    float sumTimeForFinishAni;
    /// <summary>Battle seconds from the start of an effect until it ends.</summary>
    float delayDestroyTime;

    /// <summary>Whether this has ended. The manager uses the object again after the step.</summary>
    public bool IsEnded { get; private set; }

    public bool IsSprite => Info.gpt == eGamePrefabType.Bullet;

    /// <summary>Whether this is a sprite with a duration. Such a sprite hits when its duration is over, however far it has flown.</summary>
    bool HitsAfterDuration => IsSprite && Info.duration > 0f;

    /// <summary>Whether this is an effect that moves with the unit.</summary>
    public bool IsAttachedTo(Unit unit) => !IsEnded && Info.parentTransform is not null && Info.target == unit;

    /// <summary>Called after the description has been filled in. Prepares this object for a new projectile or effect.</summary>
    public void Init()
    {
        alreadyHitEnemies.Clear();
        IsEnded = false;
        hasStarted = false;
        isFlightOver = false;
        IsFinishing = false;
        SetElapsedTimesToZero();
        tickCount = 0;
        delayDestroyTime = GetLifeTime();
        StartFlight();
    }

    void SetElapsedTimesToZero()
    {
        sumTimeForDelayFire = 0f;
        sumTime = 0f;
        sumTimeForCurve = 0f;
        sumTimeForDelayDamage = 0f;
        sumTimeForFinishAni = 0f;
        sumTimeForTick = 0f;
    }

    /// <summary>Advances by one step of the battle.</summary>
    /// <param name="battleSeconds">The length of the step in battle seconds.</param>
    /// <param name="realSeconds">The length of the step in real time.</param>
    public void BattleUpdate(float battleSeconds, float realSeconds)
    {
        if (IsEnded)
            return;
        RememberPosition();
        if (Info.bulletType == eBulletType.DelayDamage)
            UpdateDelayedDamage(realSeconds);
        if (!hasStarted)
        {
            if (sumTimeForDelayFire >= Info.startDelayTime)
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
        else if (!isFlightOver)
            FlyEffect(battleSeconds);
    }

    /// <summary>Ends the projectile or effect, with what it does at its end. Nothing happens if it has ended before.</summary>
    public void DoDestroy()
    {
        if (IsEnded)
            return;
        IsEnded = true;
        isFlightOver = true;
        BurstOrFireNextBullet();
        Info.target?.RemoveBullet(Info);
    }

    float GetLifeTime()
    {
        if (Info.duration > 0f)
            return Info.duration + ExtraLifeTime;
        return Info.bulletType is eBulletType.Direct or eBulletType.DelayDamage ? FlashLifeTime : maxLifeTime;
    }

    /// <summary>Called when the delay before the start is over.</summary>
    void StartFire()
    {
        hasStarted = true;
        fireTime = bulletManager.ElapsedTime;
        if (Info.target is not null)
            StartSkillEffect(Info.target);
    }

    /// <summary>Lets the target grow, starts to heal it, or frees it from a debuff, if this is the effect of a skill that does so.</summary>
    void StartSkillEffect(Unit target)
    {
        const float smallGrowth = 0.1f;
        const float largeGrowth = 0.2f;

        switch (Info.skillEffectType)
        {
            case eSkillEffectType.Clean: target.RemoveDebuff(); break;
            case eSkillEffectType.BloodLust: target.StartUpScale(Info.duration, smallGrowth); break;
            case eSkillEffectType.Gigantic: target.StartUpScale(Info.duration, largeGrowth); break;
            case eSkillEffectType.DotHeal when Info.attacker is not null:
                target.StartDotHeal(Info.attacker, Info.skillEffectValue, (int)MathF.Ceiling(Info.duration));
                break;
        }
    }

    void UpdateSprite(float battleSeconds, float realSeconds)
    {
        if (HitsAfterDuration)
            HitOrEndAfterDuration();
        if (isFlightOver)
            return;
        if (IsFinishing)
            EndAfterPictureOfHit(realSeconds);
        else
            FlySprite(battleSeconds);
    }

    void EndAfterPictureOfHit(float realSeconds)
    {
        sumTimeForFinishAni += realSeconds;
        if (sumTimeForFinishAni >= FinishClipTime)
            DoDestroy();
    }

    /// <summary>Lets a sprite with a duration hit when this duration is over. The sprite ends a moment later.</summary>
    void HitOrEndAfterDuration()
    {
        bool isLifeOver = sumTime >= Info.duration + ExtraLifeTime;
        bool isPointless = Info.destroyWhenTargetDead && IsAttackerOrTargetDead();
        if (isLifeOver || isPointless)
        {
            DoDestroy();
            return;
        }
        bool hasHit = isFlightOver;
        bool isTimeToHit = sumTime >= Info.duration;
        if (hasHit || !isTimeToHit)
            return;
        isFlightOver = true;
        if (Info.target is not null)
            HitTarget(Info.target);
    }

    bool IsAttackerOrTargetDead()
    {
        bool isAttackerDead = Info.attacker is not null && Info.attacker.IsDead();
        bool isTargetDead = Info.target is not null && Info.target.IsDead();
        return isAttackerDead || isTargetDead;
    }

    void UpdateDelayedDamage(float realSeconds)
    {
        bool hasHit = isFlightOver;
        if (hasHit)
            return;
        sumTimeForDelayDamage += realSeconds;
        if (sumTimeForDelayDamage < Info.delayDamageTime)
            return;
        isFlightOver = true;
        HitAsEffect();
    }
}
