using static Vellicor.Game.eEffectType;
using static Vellicor.Game.eUnitState;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>Casts bolts whose look, burst and sound depend on who casts them.</summary>
    public sealed class Mage : Unit
    {
        /// <param name="Anybody">It flies at a random enemy, not at the target.</param>
        readonly record struct Bolt(eEffectType Effect, float Velocity, eEffectType Burst,
            float Range = 0f, float InRange = 0f, string Sound = "", bool Anybody = false);

        static readonly Bolt
            poisonMissile = new(PoisonMissile, 10f, PoisonExplosion),
            bigFireBall =   new(BigFireBall,   10f, BigFireBallExplosion, 1f, 0.4f, "fire", Anybody: true),
            healBall =      new(LightBallA,    6f,  HolyFlash),
            darkBall =      new(ArcaneFlash2,  6f,  ArcaneFlashExplosion),
            waterBall =     new(WaterMissle,   8f,  WaterMissleExplosion);

        /// <summary>The looks of an ordinary mage's bolts. Those without an effect are sprites with clips of their own.</summary>
        static readonly (eEffectType Effect, eEffectType Burst, string Sound)[] looks =
        [
            (GreenfireFlash, GreenFireExplosion,   "flame-big-miss"),
            (RainbowBall,    RainbowExplosion,     "flame-big-miss"),
            (FireballFlash,  FireballExplosion,    "flame-big-miss"),
            (IceBallA,       IceExplosion,         ""),
            (ArcaneFlash2,   ArcaneFlashExplosion, "magic-missile-2-miss"),
            (FireballFlash,  FireballExplosion,    "flame-big-miss"),
            (None,           None,                 ""),
            (None,           None,                 ""),
        ];

        static readonly string[] fireEnds = ["FireballEnd", "Firebreath", "Fireburst"];

        /// <summary>The mage's own bolt, chosen with its first one and kept for life.</summary>
        BulletInfo? bi;
        string attackSound = "";

        protected override void ProcessAttack()
        {
            if (IsTargetIsNull(searchTargetIsNull: true))
                return;
            if (unitID == DragonBoss)
                Fire(bigFireBall);
            else if (unitID == SeaserpentBoss)
                Fire(poisonMissile);
            else
                switch (GetJob())
                {
                    case eUnitJob.Buffer: Fire(waterBall); break;
                    case eUnitJob.Healer: Fire(healBall); break;
                    case eUnitJob.DarkMage: Fire(darkBall); break;
                    default: FireMagicBall(); break;
                }
        }

        void Fire(Bolt bolt)
        {
            if (bi is null)
            {
                bi = MakeBolt(bolt.Effect, bolt.Burst, bolt.Sound);
                bi.velocity = bolt.Velocity;
                bi.damageType = eDamageType.MagicDamage;
            }
            Launch(bi, bolt.Anybody ? GetRandomTarget() : target, bolt.Range, bolt.InRange);
        }

        void FireMagicBall()
        {
            bi ??= ChooseBolt();
            Launch(bi, target, range: 0f, inRange: 0f);
        }

        void Launch(BulletInfo bolt, Unit? target, float range, float inRange)
        {
            bolt.initPos = GetFirePos();
            bolt.attacker = this;
            bolt.target = target;
            bolt.damage = GetAttack();
            SetAbility(bolt);
            if (unitLevelType == eUnitLevelType.WorldMapDungeonBoss)
                (range, inRange) = (SplashRange, 1f);
            if (range > 0f)
                (bolt.affectRange, bolt.affectRangeDamageFactor) = (range, inRange);
            BulletManager.Instance.CreateBullet(bolt);
            if (attackSound.Length > 0)
                SoundManager.Instance.PlaySound(attackSound, curPos);
            else
                SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }

        /// <summary>A freezing weapon chills all round the target now and then.</summary>
        void SetAbility(BulletInfo bolt)
        {
            bolt.afterDamageEffect = null;
            bolt.affectRange = bolt.affectRangeDamageFactor = 0f;
            if (CanFireFrozen())
                AddChillingSplash(bolt);
        }

        BulletInfo ChooseBolt()
        {
            BulletInfo bolt = unitID switch
            {
                Archmage => MakeBolt(GreenfireFlash, GreenFireExplosion, "flame-big-miss"),
                Eldermage or Greatmage => MakeBolt(RainbowBall, RainbowExplosion, "flame-big-miss"),
                eUnitID.Mage => MakeSprite("Magicball2", "MagicballEnd"),
                Redmagef or Greatmagef or eUnitID.Enchantress => MakeBolt(FireballFlash, FireballExplosion, "flame-big-miss"),
                Initiate or Silvermage => MakeBolt(IceBallA, IceExplosion, ""),
                Silvermagef => MakeBolt(ArcaneFlash2, IceExplosion, ""),
                _ => MakeAnyBolt(),
            };
            bolt.damageType = eDamageType.MagicDamage;
            bolt.velocity = 10f;
            return bolt;
        }

        /// <summary>Sprites and effects don't hit at quite the same moment, so the choice is one of the rules.</summary>
        BulletInfo MakeAnyBolt()
        {
            int look = World.Random.Range(0, looks.Length);
            var (effect, burst, sound) = looks[look];
            if (effect != None)
                return MakeBolt(effect, burst, sound);
            return look == looks.Length - 1
                ? MakeSprite("Fireball", fireEnds[World.Random.Range(0, fireEnds.Length)])
                : MakeSprite("Magicball2", "MagicballEnd");
        }

        BulletInfo MakeBolt(eEffectType effect, eEffectType burst, string sound)
        {
            attackSound = sound;
            BulletInfo bolt = EffectManager.GetEffect(effect).GetBulletInfo();
            bolt.finishEffect = EffectManager.GetEffect(burst);
            return bolt;
        }

        static BulletInfo MakeSprite(string ani, string finishAni) => new() { ani = ani, finishAni = finishAni };
    }
}
