using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>
/// This part of the class casts a skill in battle. It describes a bullet, and fires it once or several times. A bullet is a projectile, or any other effect
/// that a skill puts on the battlefield.
/// </summary>
public sealed partial class SkillData
{
    /// <summary>How a skill is cast.</summary>
    /// <param name="Effect">The picture of the bullet, or None for arrows, which are sprites.</param>
    /// <param name="Cast">Fires the skill's bullets. Receives the skill, its caster, and a description with what all bullets of the skill have in
    /// common.</param>
    readonly record struct CastDefinition(eSkillID Skill, eEffectType Effect, string Sound, Action<SkillData, Unit, BulletInfo> Cast);

    /// <summary>How each skill is cast, in the order of <see cref="eSkillID"/>.</summary>
    static readonly CastDefinition[] casts =
    [
        //  skill                        effect             sound              cast
        new(eSkillID.Blow,               BloodEffect1Flash, "explosion",       Strike),
        new(eSkillID.HPSteel,            BloodEffect1Flash, "",                Strike),
        new(eSkillID.HeroSmash,          HitEffect1,        "sword-ring",      Strike),
        new(eSkillID.ShieldHit,          HitEffect1,        "ShieldHit",       Strike),
        new(eSkillID.Gigantic,           Gigantic,          "",                StrengthenSelf),
        new(eSkillID.EarthQuake,         GroundImpact,      "",                ShakeEnemies),
        new(eSkillID.Smoke,              Smoke,             "",                SpreadSmoke),
        new(eSkillID.GroundRockHit,      GroundRockHit,     "",                StrikeGround),
        new(eSkillID.ThundClap,          GroundRockHit,     "",                StrikeGround),
        new(eSkillID.FireHorse,          FireHorseMassive,  "",                ShootThroughEnemies),
        new(eSkillID.WaterHorse,         WaterHorseMassive, "",                ShootThroughEnemies),
        new(eSkillID.PoisonCloud,        PoisonCloud,       "",                StrikeGround),
        new(eSkillID.Slaughter,          Gore,              "",                StrikeGround),
        new(eSkillID.LastHit,            BloodEffect1Flash, "",                Strike),
        new(eSkillID.SpikyAura,          SpikyAuraCharacter, "",               StrengthenSelf),
        new(eSkillID.Meteo,              Meteo,             "",                CallMeteor),
        new(eSkillID.BigFireBall,        BigFireBall,       "",                ShootProjectile),
        new(eSkillID.SkullMissile,       SkullMissile,      "",                ShootProjectile),
        new(eSkillID.RageOfBlood,        RageOfBlood,       "",                StrengthenSelf),
        new(eSkillID.RapidShot,          None,              "bow-puny-miss",   ShootRapidly),
        new(eSkillID.MultiShot,          None,              "bow-puny-miss",   ShootAtMany),
        new(eSkillID.ArrowRain,          FireRain,          "crossbow-fire",   StrikeGround),
        new(eSkillID.AttackSpeedBuff,    VisionBuff,        "",                StrengthenSelf),
        new(eSkillID.MagicArrow,         MagicArrow,        "",                ShootThroughEnemies),
        new(eSkillID.PhysicsShield,      RedSparkleShield,  "magic-holy-3",    HelpWeakestAllies),
        new(eSkillID.MagicShield,        BlueSparkleShield, "magic-holy-3",    HelpWeakestAllies),
        new(eSkillID.GodShield,          GodShield,         "magic-holy-3",    HelpWeakestAllies),
        new(eSkillID.MinorHeal,          HealEffect1,       "magic-holy-2",    HelpWeakestAllies),
        new(eSkillID.IceExplosion,       IceExplosion,      "frozen",          StrikeRandomEnemy),
        new(eSkillID.ElectricExplosion,  ElectricExplosion, "electric shock",  BurstOnTarget),
        new(eSkillID.LightningBolt,      LightningBolt,     "lightning",       StrikeRandomEnemy),
        new(eSkillID.DarkExplosion,      DarkExplosion,     "",                BurstOnTarget),
        new(eSkillID.BlackHole,          BlackHole,         "",                BurstOnTarget),
        new(eSkillID.DeathExplosion,     DeathExplosion,    "explosion",       BurstOnTarget),
        new(eSkillID.Blind,              Blind,             "",                WeakenEnemies),
        new(eSkillID.DarknessArrow,      DarknessArrow,     "",                ShootProjectile),
        new(eSkillID.LightExplosion,     MegaFire,          "",                StrikeGround),
        new(eSkillID.Sleep,              SleepyEffect,      "poison",          PutEnemiesToSleep),
        new(eSkillID.HolyDefense,        HolyDefense,       "magic-holy-1",    HelpWeakestAllies),
        new(eSkillID.Clean,              HitCritical,       "",                HelpFirstAllies),
        new(eSkillID.BloodLust,          BloodLust,         "",                HelpFirstAllies),
        new(eSkillID.DotHeal,            DotHeal,           "",                HelpWeakestAllies),
        new(eSkillID.Blessing,           Blessing,          "",                HelpWeakestAllies),
        new(eSkillID.MindControl,        HitCritical,       "",                HelpFirstAllies),
        new(eSkillID.SunderArmor,        HitEffect1,        "",                Strike),
        new(eSkillID.Extermination,      GroundRockHit,     "",                StrikeGround),
        new(eSkillID.MultiPoisonMissile, PoisonMissile,     "",                ShootPoisonMissiles),
        new(eSkillID.CryOfFear,          FearEffect,        "",                WeakenEnemies),
        new(eSkillID.ShoutOfBattleField, StarEffect,        "",                HelpFirstAllies),
        new(eSkillID.BoomInstall,        BombExplosion2,    "",                StrikeGround),
        new(eSkillID.HellGate,           HellGate,          "",                StrikeRandomEnemy),
        new(eSkillID.BloodArea,          BloodArea,         "",                StrikeRandomEnemy),
    ];

    /// <summary>Casts the skill, and starts its cool-down. If there is no enemy, the caster keeps the skill as its current one and casts it later.</summary>
    public void Cast(Unit caster)
    {
        if (!caster.TryFindTarget())
        {
            caster.SetCurState(eUnitState.IDLE);
            return;
        }
        RefreshValues();
        CastDefinition definition = casts[(int)skillID];
        definition.Cast(this, caster, CreateBulletInfo(caster, definition.Effect));
        RestartCoolTime();
        caster.FinishCurrentSkill();
        if (definition.Sound.Length > 0)
            SoundManager.Instance.PlaySound(definition.Sound, caster.GetCurPos());
    }

    /// <summary>How the bullets of the skill move.</summary>
    public eBulletType GetSkillBulletType() => skillID switch
    {
        eSkillID.Meteo or eSkillID.BigFireBall or eSkillID.SkullMissile or eSkillID.DarknessArrow or eSkillID.MultiPoisonMissile => eBulletType.FlyToGoal,
        eSkillID.FireHorse or eSkillID.WaterHorse or eSkillID.MagicArrow => eBulletType.FlyToDirection,
        eSkillID.RapidShot => eBulletType.CurveToGoal,
        eSkillID.MultiShot => eBulletType.Bullet,
        eSkillID.ArrowRain => eBulletType.DelayDamage,
        _ => eBulletType.Direct,
    };

    /// <summary>Fills in what all bullets of the skill have in common.</summary>
    BulletInfo CreateBulletInfo(Unit caster, eEffectType effect)
    {
        BulletInfo bullet = effect == None ? new BulletInfo() : EffectManager.GetEffect(effect).GetBulletInfo();
        bullet.attacker = caster;
        bullet.damage = Util.ToLong(caster.GetAttack() * GetDamageFactor() * damageFactorPerHit);
        bullet.damageType = damageType;
        bullet.skillType = skillType;
        bullet.affectRange = affectRange;
        bullet.affectRangeDamageFactor = affectRangeDamageFactor;
        return bullet;
    }

    /// <summary>Fires a copy, so that the caller can change the description and fire it again.</summary>
    static void FireCopy(BulletInfo bullet) => BulletManager.Instance.CreateBullet(bullet);

    /// <summary>Lets a bullet appear at the position of its target.</summary>
    static void AimAt(BulletInfo bullet, Unit target)
    {
        bullet.target = target;
        bullet.startPos = target.GetCurPos();
    }

    /// <summary>Lets an effect move with its target.</summary>
    static void AttachTo(BulletInfo bullet, Unit target)
    {
        bullet.target = target;
        bullet.parentObject = target.GetEffectContainer(bullet.containerType);
    }

    /// <summary>Adds the buff or debuff of this skill to the description of a bullet.</summary>
    void SetSkillEffect(BulletInfo bullet)
    {
        bullet.skillEffectType = skillEffectType;
        bullet.skillEffectValue = GetSkillEffectValue();
    }

    /// <summary>Describes a debuff for the units that a bullet damages.</summary>
    /// <param name="shownEffect">The effect that is drawn on the unit.</param>
    static AfterDamageEffectInfo CreateAfterDamageEffect(eEffectType shownEffect, eSkillEffectType debuff, float value, float seconds) => new()
    {
        effectType = shownEffect,
        skillType = eSkillType.Debuff,
        skillEffectType = debuff,
        skillEffectValue = value,
        skillEffectDurationTime = seconds,
    };

    /// <summary>Describes a stun, which is drawn as stars around the unit's head.</summary>
    static BulletInfo CreateStun(Unit target, float seconds)
    {
        BulletInfo stun = EffectManager.GetEffect(StunEffect).GetBulletInfo();
        stun.hitsNobody = true;
        stun.skillType = eSkillType.Debuff;
        stun.skillEffectType = eSkillEffectType.Stun;
        stun.target = target;
        stun.parentObject = target.GetEffectContainer(eEffectContainerType.Head);
        stun.duration = target.GetDebuffDuration(seconds, isStun: true);
        return stun;
    }
}
