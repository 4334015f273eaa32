using static Vellicor.Game.ServerValue;
using static Vellicor.Protocol.eSkillID;
using As = Vellicor.Game.eBuffType;
using Does = Vellicor.Game.eSkillEffectType;
using On = Vellicor.Game.eTargetType;
using Seeks = Vellicor.Game.eTargetingType;

namespace Vellicor.Game;

static partial class SkillTable
{
    /// <param name="Value">A share, or a percentage where the effect's rule of growth takes one.</param>
    public readonly record struct Effect(eSkillID Skill, Does Does = Does.None, ServerValue Value = default, As As = As.None,
        On On = On.Enemy, Seeks Seeks = Seeks.NearestEnemy, ServerValue Seconds = default, Does Effect2 = Does.None, float Value2 = 0f);

    public static readonly Effect[] Effects =
    [
        new(Blow),
        new(HPSteel,            Does.HPSteel,                  0.05f),
        new(HeroSmash),
        new(ShieldHit,          Does.Stun,                     ByServer(3, 1),      As.Debuff),
        new(Gigantic,           Does.Gigantic,                 30,                  As.Buff,   On.Self,  Seeks.Self),
        new(EarthQuake),
        new(Smoke,              Does.AllDamageHitRateReduce,   30,                  As.Buff,   On.None,  Seeks.Self),
        new(GroundRockHit),
        new(ThundClap,          Does.Stun,                     ByGroup(5, 2, 1),    As.Debuff),
        new(FireHorse,          Does.FirseHorse,               0,                   As.None,   On.Enemy, Seeks.NearestEnemy,   Seconds: ByServer(4, 1)),
        new(WaterHorse),
        new(PoisonCloud,        Does.PoisonCloud,              5,                   As.Debuff, On.None,  Seeks.RandomEnemy),
        new(Slaughter),
        new(LastHit,            Does.LastHit,                  0.5f),
        new(SpikyAura,          Does.DamageReflect,            ByGroup(30, 15, 15), As.Buff,   On.Self,  Seeks.Self),
        new(Meteo,              Does.Stun,                     0,                   As.None,   On.Enemy, Seeks.RandomEnemy),
        new(BigFireBall),
        new(SkullMissile,       Does.HealEffectRateReduce,     50,                  As.None,   On.Enemy, Seeks.NearestEnemy,   Seconds: 30),
        new(RageOfBlood,        Does.RageOfBlood,              0.3f,                As.Buff,   On.Self,  Seeks.Self),
        new(RapidShot),
        new(MultiShot),
        new(ArrowRain),
        new(AttackSpeedBuff,    Does.AttackSpeedUp,            30,                  As.Buff,   On.Self,  Seeks.Self),
        new(MagicArrow),
        new(PhysicsShield,      Does.InvinciblePhysics,        8,                   As.Buff,   On.Ally,  Seeks.MinHPRatioAlly),
        new(MagicShield,        Does.InvincibleMagic,          8,                   As.Buff,   On.Ally,  Seeks.MinHPRatioAlly),
        new(GodShield,          Does.InvincibleAll,            0,                   As.Buff,   On.Ally,  Seeks.MinHPRatioAlly),
        new(MinorHeal,          Does.None,                     0,                   As.None,   On.Ally,  Seeks.MinHPRatioAlly),
        new(IceExplosion,       Does.Chilling,                 0.7f,                As.None,   On.Enemy, Seeks.RandomEnemy),
        new(ElectricExplosion),
        new(LightningBolt,      Does.MagicDamageRateIncrease,  50,                  As.None,   On.Enemy, Seeks.RandomEnemy),
        new(DarkExplosion),
        new(BlackHole,          Does.Stun,                     ByServer(5, 2),      As.Debuff),
        new(DeathExplosion),
        new(Blind,              Does.AttackDamageReduce,       20,                  As.Debuff, On.Enemy, Seeks.RandomEnemy,    Effect2: Does.ToughRateReduce, Value2: 80),
        new(DarknessArrow),
        new(LightExplosion),
        new(Sleep,              Does.Stun,                     3),
        new(HolyDefense,        Does.ReduceDamage,             30,                  As.Buff,   On.Ally,  Seeks.MinHPRatioAlly),
        new(Clean,              Does.HitCritical,              0.1f,                As.Buff,   On.Ally),
        new(BloodLust,          Does.BloodLust,                0.2f,                As.Buff,   On.Ally,  Seeks.ReandomAlly),
        new(DotHeal,            Does.DotHeal,                  10,                  As.Buff,   On.Ally,  Seeks.MinHPRatioAlly),
        new(Blessing,           Does.Blessing,                 0.03f,               As.Buff,   On.Ally,  Seeks.MinHPRatioAlly),
        new(MindControl,        Does.HitCritical,              0,                   As.Buff,   On.Ally,  Seeks.ReandomAlly),
        new(SunderArmor,        Does.IgnoreArmor,              0.5f),
        new(Extermination,      Does.FixedDamage1,             0.03f),
        new(MultiPoisonMissile),
        new(CryOfFear,          Does.DefenceAndCoolTimeReduce, 10,                  As.Debuff, On.Enemy, Seeks.Self),
        new(ShoutOfBattleField, Does.AttackAndDefenceIncrease, 10,                  As.Buff,   On.Ally,  Seeks.Self),
        new(BoomInstall,        Does.InterruptSkillCasting,    0,                   As.None,   On.Enemy, Seeks.RandomEnemy),
        new(HellGate,           Does.HellGate,                 2,                   As.Debuff, On.None,  Seeks.RandomEnemy),
        new(BloodArea,          Does.BloodArea,                0,                   As.Debuff, On.None,  Seeks.RandomEnemy),
    ];
}
