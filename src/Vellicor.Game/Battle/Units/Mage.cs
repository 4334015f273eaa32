using static Vellicor.Game.eEffectType;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>A unit that attacks with magic projectiles. Their pictures and sounds depend on the caster.</summary>
    public sealed class Mage : Unit
    {
        /// <summary>Describes the projectile of certain bosses, buffers, healers and dark mages. Ordinary mages have other projectiles.</summary>
        /// <param name="Effect">The picture of the projectile in flight.</param>
        /// <param name="Velocity">Field units per second of battle time.</param>
        /// <param name="HitEffect">The effect at the hit.</param>
        /// <param name="SplashRange">The distance up to which units around the target are hit as well.</param>
        /// <param name="SplashRatio">The ratio of the damage that these units take.</param>
        /// <param name="Sound">The sound of the shot, or <see cref="UsualSound"/>.</param>
        /// <param name="HasRandomTarget">Whether the projectile flies at a random enemy instead of the caster's target.</param>
        readonly record struct ProjectileKind(eEffectType Effect, float Velocity, eEffectType HitEffect,
            float SplashRange = 0f, float SplashRatio = 0f, string Sound = UsualSound, bool HasRandomTarget = false);

        /// <summary>The velocity of an ordinary mage's projectiles, in field units per second of battle time.</summary>
        const float MagicBallVelocity = 10f;

        const string FlameSound = "flame-big-miss";

        /// <summary>Used in place of a sound's name. The shot then has the sound that <see cref="SoundManager"/> chooses for this kind of unit.</summary>
        const string UsualSound = "";

        static readonly ProjectileKind poisonMissile = new(PoisonMissile, 10f, PoisonExplosion);
        static readonly ProjectileKind bigFireBall =
            new(BigFireBall, 10f, BigFireBallExplosion, SplashRange: 1f, SplashRatio: 0.4f, Sound: "fire", HasRandomTarget: true);
        static readonly ProjectileKind healBall = new(LightBallA, 6f, HolyFlash);
        static readonly ProjectileKind darkBall = new(ArcaneFlash2, 6f, ArcaneFlashExplosion);
        static readonly ProjectileKind waterBall = new(WaterMissle, 8f, WaterMissleExplosion);

        static readonly string[] fireballHitPictures = ["FireballEnd", "Firebreath", "Fireburst"];

        /// <summary>The description of the unit's projectiles. It is chosen with the first shot, and kept as long as the unit lives.</summary>
        BulletInfo? projectileInfo;

        /// <summary>The sound of a shot, or <see cref="UsualSound"/>.</summary>
        string attackSound = UsualSound;

        protected override void StrikeOrShoot()
        {
            if (!TryFindTarget())
                return;
            switch (unitID)
            {
                case DragonBoss: FireProjectile(bigFireBall); return;
                case SeaserpentBoss: FireProjectile(poisonMissile); return;
            }
            switch (GetJob())
            {
                case eUnitJob.Buffer: FireProjectile(waterBall); break;
                case eUnitJob.Healer: FireProjectile(healBall); break;
                case eUnitJob.DarkMage: FireProjectile(darkBall); break;
                default: FireMagicBall(); break;
            }
        }

        void FireProjectile(ProjectileKind kind)
        {
            projectileInfo ??= CreateProjectile(kind);
            Unit? aimedUnit = kind.HasRandomTarget ? GetRandomTarget() : target;
            Fire(projectileInfo, aimedUnit, kind.SplashRange, kind.SplashRatio);
        }

        void FireMagicBall()
        {
            projectileInfo ??= ChooseMagicBall();
            Fire(projectileInfo, target, splashRange: 0f, splashRatio: 0f);
        }

        void Fire(BulletInfo projectile, Unit? target, float splashRange, float splashRatio)
        {
            projectile.startPos = GetFirePos();
            projectile.attacker = this;
            projectile.target = target;
            projectile.damage = GetAttack();
            RemoveSplashOfLastShot(projectile);
            if (RollsChillingHit())
                AddChillAroundHit(projectile);
            if (rank == eUnitRank.WorldMapDungeonBoss)
                SetSplashDamage(projectile, SplashRange, damageRatio: 1f);
            else if (splashRange > 0f)
                SetSplashDamage(projectile, splashRange, splashRatio);
            BulletManager.Instance.CreateBullet(projectile);

            if (attackSound == UsualSound)
                SoundManager.Instance.PlayAttackSound(unitID, curPos);
            else
                SoundManager.Instance.PlaySound(attackSound, curPos);
        }

        /// <summary>Lets a projectile also hit the units around its target.</summary>
        static void SetSplashDamage(BulletInfo projectile, float range, float damageRatio)
        {
            projectile.affectRange = range;
            projectile.affectRangeDamageFactor = damageRatio;
        }

        /// <summary>
        /// Lets a projectile hit only its target. All shots of a unit share one <see cref="BulletInfo"/>, and the last shot may have hit the units around its
        /// target, too.
        /// </summary>
        static void RemoveSplashOfLastShot(BulletInfo projectile)
        {
            projectile.afterDamageEffect = null;
            projectile.affectRange = 0f;
            projectile.affectRangeDamageFactor = 0f;
        }

        BulletInfo ChooseMagicBall()
        {
            const eUnitID femaleRedMage = Redmagef;
            const eUnitID femaleGreatMage = Greatmagef;
            const eUnitID femaleSilverMage = Silvermagef;

            BulletInfo magicBall = unitID switch
            {
                Archmage => CreateProjectileWithSound(GreenfireFlash, GreenFireExplosion, FlameSound),
                Eldermage or Greatmage => CreateProjectileWithSound(RainbowBall, RainbowExplosion, FlameSound),
                eUnitID.Mage => CreateProjectileFromPictures("Magicball2", "MagicballEnd"),
                femaleRedMage or femaleGreatMage or eUnitID.Enchantress => CreateProjectileWithSound(FireballFlash, FireballExplosion, FlameSound),
                Initiate or Silvermage => CreateProjectileWithSound(IceBallA, IceExplosion, UsualSound),
                femaleSilverMage => CreateProjectileWithSound(ArcaneFlash2, IceExplosion, UsualSound),
                _ => CreateRandomMagicBall(),
            };
            magicBall.damageType = eDamageType.MagicDamage;
            magicBall.velocity = MagicBallVelocity;
            return magicBall;
        }

        /// <summary>Creates one of eight projectiles, each as likely as the others.</summary>
        BulletInfo CreateRandomMagicBall() => World.Random.Range(0, 8) switch
        {
            0 => CreateProjectileWithSound(GreenfireFlash, GreenFireExplosion, FlameSound),
            1 => CreateProjectileWithSound(RainbowBall, RainbowExplosion, FlameSound),
            2 => CreateProjectileWithSound(FireballFlash, FireballExplosion, FlameSound),
            3 => CreateProjectileWithSound(IceBallA, IceExplosion, UsualSound),
            4 => CreateProjectileWithSound(ArcaneFlash2, ArcaneFlashExplosion, "magic-missile-2-miss"),
            5 => CreateProjectileWithSound(FireballFlash, FireballExplosion, FlameSound),
            6 => CreateProjectileFromPictures("Magicball2", "MagicballEnd"),
            _ => CreateProjectileFromPictures("Fireball", fireballHitPictures[World.Random.Range(0, fireballHitPictures.Length)]),
        };

        BulletInfo CreateProjectile(ProjectileKind kind)
        {
            BulletInfo projectile = CreateProjectileWithSound(kind.Effect, kind.HitEffect, kind.Sound);
            projectile.velocity = kind.Velocity;
            projectile.damageType = eDamageType.MagicDamage;
            return projectile;
        }

        BulletInfo CreateProjectileWithSound(eEffectType effect, eEffectType hitEffect, string sound)
        {
            attackSound = sound;
            BulletInfo projectile = EffectManager.GetEffect(effect).GetBulletInfo();
            projectile.hitEffect = EffectManager.GetEffect(hitEffect);
            return projectile;
        }

        static BulletInfo CreateProjectileFromPictures(string flightPicture, string hitPicture) => new() { flightPicture = flightPicture, hitPicture = hitPicture };
    }
}
