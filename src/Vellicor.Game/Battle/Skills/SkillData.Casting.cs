using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>
/// Casts a skill in battle: fills in the description of a projectile or an effect, and fires it once or several times. The methods in the last column of
/// the table choose the targets.
/// </summary>
public sealed partial class SkillData
{
    /// <summary>How a skill is cast.</summary>
    /// <param name="Effect">The picture of the projectile or effect, or None for arrows, which are sprites.</param>
    /// <param name="Cast">Fires the skill. Gets the skill, its caster, and the description that all its projectiles share.</param>
    readonly record struct CastRow(eSkillID Skill, eEffectType Effect, string Sound, Action<SkillData, Unit, BulletInfo> Cast);

    /// <summary>All skills, in the order of <see cref="eSkillID"/>.</summary>
    static readonly CastRow[] casts =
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
        new(eSkillID.BigFireBall,        BigFireBall,       "",                ShootMissile),
        new(eSkillID.SkullMissile,       SkullMissile,      "",                ShootMissile),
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
        new(eSkillID.DarknessArrow,      DarknessArrow,     "",                ShootMissile),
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
        new(eSkillID.MultiPoisonMissile, PoisonMissile,     "",                ShootMissiles),
        new(eSkillID.CryOfFear,          FearEffect,        "",                WeakenEnemies),
        new(eSkillID.ShoutOfBattleField, StarEffect,        "",                HelpFirstAllies),
        new(eSkillID.BoomInstall,        BombExplosion2,    "",                StrikeGround),
        new(eSkillID.HellGate,           HellGate,          "",                StrikeRandomEnemy),
        new(eSkillID.BloodArea,          BloodArea,         "",                StrikeRandomEnemy),
    ];

    /// <summary>Casts the skill, and starts its cooldown. If there is no enemy, the caster keeps the skill for later.</summary>
    public void SetAndUseSkill(Unit caster)
    {
        if (!caster.TryFindTarget())
        {
            caster.SetCurState(eUnitState.IDLE);
            return;
        }
        RefreshValues();
        CastRow row = casts[(int)skillID];
        row.Cast(this, caster, CreateBulletInfo(caster, row.Effect));
        StartCooldown();
        caster.FinishCurrentSkill();
        if (row.Sound.Length > 0)
            SoundManager.Instance.PlaySound(row.Sound, caster.GetCurPos());
    }

    /// <summary>How the projectiles or effects of the skill move.</summary>
    public eBulletType GetSkillBulletType() => skillID switch
    {
        eSkillID.Meteo or eSkillID.BigFireBall or eSkillID.SkullMissile or eSkillID.DarknessArrow or eSkillID.MultiPoisonMissile => eBulletType.FlyToGoal,
        eSkillID.FireHorse or eSkillID.WaterHorse or eSkillID.MagicArrow => eBulletType.FlyToDirection,
        eSkillID.RapidShot => eBulletType.CurveToGoal,
        eSkillID.MultiShot => eBulletType.Bullet,
        eSkillID.ArrowRain => eBulletType.DelayDamage,
        _ => eBulletType.Direct,
    };

    /// <summary>Fills in what all projectiles and effects of the skill have in common.</summary>
    BulletInfo CreateBulletInfo(Unit caster, eEffectType effect)
    {
        BulletInfo projectile = effect == None ? new BulletInfo() : EffectManager.GetEffect(effect).GetBulletInfo();
        projectile.attacker = caster;
        float damageRatioPerTarget = damagePerTarget;
        projectile.damage = Util.ToLong(caster.GetAttack() * GetDamageFactor() * damageRatioPerTarget);
        projectile.damageType = damageType;
        projectile.skillType = skillType;
        projectile.affectRange = affectRange;
        projectile.affectRangeDamageFactor = affectRangeDamageFactor;
        return projectile;
    }

    /// <summary>Fires a copy, so that the caller can change the description and fire it again.</summary>
    static void FireCopy(BulletInfo projectile) => BulletManager.Instance.CreateBullet(projectile);

    /// <summary>Lets a projectile or an effect appear at the position of its target.</summary>
    static void AimAt(BulletInfo projectile, Unit target)
    {
        projectile.target = target;
        projectile.initPos = target.GetCurPos();
    }

    /// <summary>Lets an effect move with its target.</summary>
    static void AttachTo(BulletInfo projectile, Unit target)
    {
        projectile.target = target;
        projectile.parentTransform = target.GetEffectContainer(projectile.containerType);
    }

    /// <summary>Adds the buff or debuff of this skill to the description of a projectile or an effect.</summary>
    void SetSkillEffect(BulletInfo projectile)
    {
        projectile.skillEffectType = skillEffectType;
        projectile.skillEffectValue = GetSkillEffectValue();
    }

    /// <summary>Describes a debuff. A projectile puts it on each unit that it has damaged.</summary>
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
        stun.parentTransform = target.GetEffectContainer(eEffectContainerType.Head);
        stun.duration = target.GetDebuffDuration(seconds, isStun: true);
        return stun;
    }
}
