using static Vellicor.Game.eDamageType;
using static Vellicor.Game.ServerValue;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

static partial class SkillTable
{
    public sealed record Force(eSkillID Skill, eDamageType Type)
    {
        /// <summary>Share of the caster's attack at level 1.</summary>
        public ServerValue Base { get; init; } = 1;
        /// <summary>What each level adds to it, where the skill's damage or healing grows.</summary>
        public float Growth { get; init; } = 0.005f;
        /// <summary>Share of the damage that each target takes.</summary>
        public ServerValue EachTarget { get; init; } = 1;
        public ServerValue Targets { get; init; } = 1;
        /// <summary>Round the target, in field units.</summary>
        public float Range { get; init; }
        /// <summary>Share of the damage for the others within the range.</summary>
        public float InRange { get; init; }
        /// <summary>How long the skill lasts at level 1.</summary>
        public float Seconds { get; init; }
        public int Bullets { get; init; } = 1;
    }

    public static readonly Force[] Forces =
    [
        new(Blow,               PhysicsDamage) { Growth = 0.01f },
        new(HPSteel,            MagicDamage)   { Growth = 0.01f },
        new(HeroSmash,          PhysicsDamage) { Growth = 0.01f, Range = 1, InRange = 0.3f },
        new(ShieldHit,          PhysicsDamage) { Base = 1.5f, Growth = 0.01f },
        new(Gigantic,           None)          { Seconds = 8 },
        new(EarthQuake,         MagicDamage)   { Targets = 9 },
        new(Smoke,              None)          { Seconds = 8 },
        new(GroundRockHit,      MagicDamage)   { Growth = 0.01f, Range = 1.5f, InRange = 0.5f },
        new(ThundClap,          MagicDamage)   { Growth = 0.01f, Range = 1.5f, InRange = 0.5f },
        new(FireHorse,          MagicDamage)   { Growth = 0.01f, Range = 0.5f, InRange = 0.3f, Seconds = 2 },
        new(WaterHorse,         MagicDamage)   { Growth = 0.01f, Range = 0.5f, InRange = 0.3f, Seconds = 2 },
        new(PoisonCloud,        MagicDamage)   { Range = 1.5f, Seconds = 3 },
        new(Slaughter,          PhysicsDamage) { Growth = 0.01f, Range = 1.5f, InRange = 0.5f, Seconds = 3 },
        new(LastHit,            PhysicsDamage) { Growth = 0.01f },
        new(SpikyAura,          MagicDamage)   { Seconds = 8 },
        new(Meteo,              MagicDamage)   { Growth = 0.02f, Range = 1.5f, InRange = 0.5f },
        new(BigFireBall,        MagicDamage)   { Growth = 0.015f, Range = 1.5f, InRange = 0.4f, Seconds = 5 },
        new(SkullMissile,       MagicDamage)   { Range = 1.5f, InRange = 0.1f, Seconds = 5 },
        new(RageOfBlood,        None)          { Seconds = 5 },
        new(RapidShot,          PhysicsDamage) { Growth = 0.01f, EachTarget = 0.8f, Seconds = 4, Bullets = 5 },
        new(MultiShot,          PhysicsDamage) { Base = ByServer(1, 0.5f), Growth = 0.01f, EachTarget = ByServer(0.8f, 0.6f), Targets = ByServer(3, 2), Seconds = 4 },
        new(ArrowRain,          PhysicsDamage) { Growth = 0.01f, Range = 1.5f, InRange = 0.1f },
        new(AttackSpeedBuff,    None)          { Seconds = 5 },
        new(MagicArrow,         MagicDamage)   { Growth = 0.01f, Range = 0.5f, InRange = 0.3f, Seconds = 2 },
        new(PhysicsShield,      None)          { Targets = 3, Seconds = 8 },
        new(MagicShield,        None)          { Targets = 3 },
        new(GodShield,          None)          { Seconds = 4 },
        new(MinorHeal,          Heal)          { Base = 0.5f, Growth = 0.001f, Seconds = 1 },
        new(IceExplosion,       MagicDamage)   { Growth = 0.01f, Range = 1, InRange = 0.2f, Seconds = 3 },
        new(ElectricExplosion,  MagicDamage)   { Growth = 0.01f, Seconds = 2 },
        new(LightningBolt,      MagicDamage)   { Growth = 0.01f, Range = 1.5f, InRange = 0.4f, Seconds = 2 },
        new(DarkExplosion,      MagicDamage)   { Seconds = 2 },
        new(BlackHole,          MagicDamage)   { Growth = 0.01f, Range = 2, InRange = 0.8f, Seconds = 5 },
        new(DeathExplosion,     MagicDamage)   { Growth = 0.01f, Range = 1, InRange = 0.3f, Seconds = 2 },
        new(Blind,              None)          { Targets = 3, Seconds = 3 },
        new(DarknessArrow,      MagicDamage)   { Seconds = 5 },
        new(LightExplosion,     MagicDamage)   { Growth = 0.01f, Range = 1.5f, InRange = 0.3f, Seconds = 2 },
        new(Sleep,              None)          { Growth = 0.05f, Targets = 3 },
        new(HolyDefense,        None)          { Seconds = 8 },
        new(Clean,              None)          { Targets = 3, Seconds = 10 },
        new(BloodLust,          None)          { Targets = 3, Seconds = 6 },
        new(DotHeal,            Heal)          { Seconds = 3 },
        new(Blessing,           Heal)          { Range = 1.5f, InRange = 0.03f, Seconds = 3 },
        new(MindControl,        None)          { Seconds = 8 },
        new(SunderArmor,        PhysicsDamage) { Growth = 0.01f, Range = 1.5f, InRange = 0.3f },
        new(Extermination,      MagicDamage)   { Growth = 0.01f, Range = 1.5f, InRange = 0.5f },
        new(MultiPoisonMissile, MagicDamage)   { Targets = 6 },
        new(CryOfFear,          None)          { Targets = 9, Seconds = 4 },
        new(ShoutOfBattleField, None)          { Targets = 9, Seconds = 4 },
        new(BoomInstall,        PhysicsDamage) { Range = 1.5f, InRange = 0.8f, Seconds = 3 },
        new(HellGate,           MagicDamage),
        new(BloodArea,          MagicDamage),
    ];
}
