namespace Vellicor.Game;

/// <summary>
/// A projectile, or another effect on the battlefield: a flash, an aura around a unit, or an area on the ground. Arrows and some magic balls are sprites, which
/// can have a second picture for their hit. All other bullets are called effects.
/// </summary>
public sealed partial class Bullet(BulletManager bulletManager)
{
    /// <summary>Seconds of battle time after which a projectile ends, if its description gives no duration.</summary>
    const float MaxLifeTime = 30f;

    /// <summary>The lifetime of an effect that doesn't fly, in seconds of battle time, if its description gives no duration.</summary>
    const float FlashLifeTime = 2f;

    /// <summary>A bullet lasts for this many seconds of battle time longer than the duration that its description gives.</summary>
    const float ExtraLifeTime = 0.5f;

    /// <summary>Seconds in real time for which a sprite, such as a magic ball, shows the picture of its hit.</summary>
    public const float HitPictureTime = 0.35f;

    /// <summary>The description of this bullet. It is the bullet's own copy.</summary>
    public BulletInfo Info { get; } = new();

    readonly List<Unit> alreadyHitEnemies = [];

    /// <summary>Whether the delay before the start is over.</summary>
    bool isStartDelayOver;

    /// <summary>Whether the bullet has hit, or can't hit any more.</summary>
    bool isFlightOver;

    /// <summary>Seconds of battle time that the bullet has waited for its start.</summary>
    float elapsedStartDelay;

    /// <summary>Seconds of battle time since the start.</summary>
    float timeSinceStart;

    /// <summary>Seconds of battle time that the bullet has flown in an arc.</summary>
    float timeInArc;

    /// <summary>For a bullet that hits a moment after it has appeared: seconds in real time since it appeared.</summary>
    float elapsedHitDelay;

    /// <summary>Seconds in real time since a sprite, such as a magic ball, has hit and changed to the picture of its impact.</summary>
    float timeSinceHit;

    /// <summary>Seconds of battle time from the start of an effect until it ends.</summary>
    float effectLifeTime;

    /// <summary>Whether the bullet has ended. After the step, the manager uses this object for another bullet.</summary>
    public bool IsEnded { get; private set; }

    /// <summary>
    /// Whether this is a sprite: an arrow or a magic ball that flies and can have a second picture for its hit. All other bullets are effects.
    /// </summary>
    public bool IsSprite => Info.prefabType == eGamePrefabType.Bullet;

    /// <summary>Whether this is the sprite of an arrow. No other sprite has a trail.</summary>
    bool IsArrowSprite => IsSprite && Info.showTrail;

    /// <summary>
    /// Whether this is an arrow, a magic ball or another sprite that hits when its duration is over. If it flies in an arc and lands before that, it hits
    /// earlier.
    /// </summary>
    bool HitsAfterDuration => IsSprite && Info.duration > 0f;

    /// <summary>Whether the bullet is an effect that moves with this unit.</summary>
    public bool IsAttachedTo(Unit unit) => !IsEnded && Info.parentObject is not null && Info.target == unit;

    /// <summary>Prepares this object for a new bullet, which <see cref="Info"/> must already describe.</summary>
    public void Init()
    {
        alreadyHitEnemies.Clear();
        IsEnded = false;
        isStartDelayOver = false;
        isFlightOver = false;
        ShowsHitPicture = false;
        SetElapsedTimesToZero();
        tickCount = 0;
        effectLifeTime = GetLifeTime();
        StartFlight();
    }

    void SetElapsedTimesToZero()
    {
        elapsedStartDelay = 0f;
        timeSinceStart = 0f;
        timeInArc = 0f;
        elapsedHitDelay = 0f;
        timeSinceHit = 0f;
        timeSinceTick = 0f;
    }

    /// <summary>Updates the bullet for one step of the battle.</summary>
    /// <param name="battleSeconds">The length of the step in seconds of battle time.</param>
    /// <param name="realSeconds">The length of the step in real time.</param>
    public void BattleUpdate(float battleSeconds, float realSeconds)
    {
        if (IsEnded)
            return;
        StorePreviousPosition();
        if (Info.bulletType == eBulletType.DelayDamage)
            UpdateDelayedDamage(realSeconds);
        if (!isStartDelayOver)
        {
            if (elapsedStartDelay >= Info.startDelay)
                Start();
            elapsedStartDelay += battleSeconds;
            return;
        }
        float lifeTime = IsSprite ? MaxLifeTime : effectLifeTime;
        if (timeSinceStart >= lifeTime)
        {
            End();
            return;
        }

        timeSinceStart += battleSeconds;
        UpdateArea(battleSeconds);
        if (IsSprite)
            UpdateSpriteBullet(battleSeconds, realSeconds);
        else if (!isFlightOver)
            FlyEffect(battleSeconds);
    }

    /// <summary>Ends the bullet, and lets it do what it does at its end, such as an explosion. Does nothing if the bullet has ended before.</summary>
    public void End()
    {
        if (IsEnded)
            return;
        IsEnded = true;
        isFlightOver = true;
        if (Info.hitsAtEnd)
            BurstOrFireNextBullet();
        Info.target?.RemoveBullet(Info);
    }

    float GetLifeTime()
    {
        if (Info.duration > 0f)
            return Info.duration + ExtraLifeTime;
        return Info.bulletType is eBulletType.Direct or eBulletType.DelayDamage ? FlashLifeTime : MaxLifeTime;
    }

    /// <summary>Called when the delay before the start is over. From now on the bullet is drawn.</summary>
    void Start()
    {
        isStartDelayOver = true;
        fireTime = bulletManager.ElapsedTime;
        if (Info.target is not null)
            StartSkillEffect(Info.target);
    }

    /// <summary>Lets the target grow, starts to heal it, or frees it from a debuff, if the skill has such an effect.</summary>
    void StartSkillEffect(Unit target)
    {
        const float smallGrowth = 0.1f;
        const float largeGrowth = 0.2f;

        switch (Info.skillEffectType)
        {
            case eSkillEffectType.Clean: target.RemoveDebuff(); break;
            case eSkillEffectType.BloodLust: target.StartGrowth(Info.duration, smallGrowth); break;
            case eSkillEffectType.Gigantic: target.StartGrowth(Info.duration, largeGrowth); break;
            case eSkillEffectType.DotHeal when Info.attacker is not null:
                target.StartHealOverTime(Info.attacker, Info.skillEffectValue, (int)MathF.Ceiling(Info.duration));
                break;
        }
    }

    void UpdateSpriteBullet(float battleSeconds, float realSeconds)
    {
        if (HitsAfterDuration)
            HitOrEndAfterDuration();
        if (isFlightOver)
            return;
        if (ShowsHitPicture)
            EndAfterPictureOfHit(realSeconds);
        else
            FlySprite(battleSeconds);
    }

    void EndAfterPictureOfHit(float realSeconds)
    {
        timeSinceHit += realSeconds;
        if (timeSinceHit >= HitPictureTime)
            End();
    }

    /// <summary>Lets a sprite with a duration hit its target when this duration is over, and ends the sprite a moment later.</summary>
    void HitOrEndAfterDuration()
    {
        bool isLifeOver = timeSinceStart >= Info.duration + ExtraLifeTime;
        bool endsEarly = Info.endsWithAttackerOrTarget && IsAttackerOrTargetDead();
        if (isLifeOver || endsEarly)
        {
            End();
            return;
        }
        bool isTimeToHit = timeSinceStart >= Info.duration;
        if (isFlightOver || !isTimeToHit)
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
        if (isFlightOver)
            return;
        elapsedHitDelay += realSeconds;
        if (elapsedHitDelay < Info.hitDelay)
            return;
        isFlightOver = true;
        HitTargetOrArea();
    }
}
