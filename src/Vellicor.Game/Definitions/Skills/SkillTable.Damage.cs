/*
 * Holds the numbers behind each skill's damage or healing, its reach and its running time, as
 * fixed rows that contain no logic of their own. The rows are built once, when the class is
 * initialized together with its other three tables, and their Skill ties them to the rows for the
 * same skill in Effects, Growths and Basics. Values of type ValueByServer carry the numbers for
 * all servers at once, and the choice is made only when OnThisServer is read, so building the
 * table needs no known server. A new skill needs a row in all four tables, at the same position in
 * each.
 */
using static Vellicor.Game.eDamageType;
using static Vellicor.Game.ValueByServer;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

static partial class SkillTable
{
    /// <summary>How much damage or healing a skill causes, and to whom. A ratio of 1 is 100 %.</summary>
    public sealed record DamageDefinition(eSkillID Skill, eDamageType Type)
    {
        /// <summary>The skill's damage at level 1, as a ratio of the caster's attack.</summary>
        public ValueByServer BaseDamageFactor { get; init; } = 1;

        /// <summary>What each level adds to <see cref="BaseDamageFactor"/>. It is only used by skills whose damage or healing grows with their level.</summary>
        public float DamageFactorPerLevel { get; init; } = 0.005f;

        /// <summary>Multiplies the damage of each single hit. It is less than 1 for skills that fire several arrows.</summary>
        public ValueByServer DamageFactorPerHit { get; init; } = 1;

        /// <summary>How many units the skill hits at level 1.</summary>
        public ValueByServer TargetCount { get; init; } = 1;

        /// <summary>The radius around the target in which the skill works, in battlefield units.</summary>
        public float AffectRange { get; init; }

        /// <summary>Units around the target take this ratio of the target's damage.</summary>
        public float DamageFactorAroundTarget { get; init; }

        /// <summary>How many seconds the skill lasts at level 1.</summary>
        public float Duration { get; init; }

        /// <summary>How many arrows or other bullets one cast fires.</summary>
        public int BulletCount { get; init; } = 1;
    }

    /// <summary>
    /// A row names only what differs from the record's defaults, so an omitted value isn't always
    /// 0: EarthQuake still gains 0.005 per level, and HellGate keeps a base of 1, one target and
    /// one bullet. Rows of type None also carry the base of 1, so check Type before reading it as
    /// damage. By the summaries, Blow at level 11 has 1 + 10 × 0.01 = 1.1. MultiShot at level 1
    /// gives 1 × 0.8 = 0.8 per hit to 3 units on main server 1, but 0.5 × 0.6 = 0.3 to 2 units
    /// elsewhere.
    /// </summary>
    public static readonly DamageDefinition[] Damages =
    [
        new(Blow,               PhysicsDamage) { DamageFactorPerLevel = 0.01f },
        new(HPSteel,            MagicDamage)   { DamageFactorPerLevel = 0.01f },
        new(HeroSmash,          PhysicsDamage) { DamageFactorPerLevel = 0.01f, AffectRange = 1, DamageFactorAroundTarget = 0.3f },
        new(ShieldHit,          PhysicsDamage) { BaseDamageFactor = 1.5f, DamageFactorPerLevel = 0.01f },
        new(Gigantic,           None)          { Duration = 8 },
        new(EarthQuake,         MagicDamage)   { TargetCount = 9 },
        new(Smoke,              None)          { Duration = 8 },
        new(GroundRockHit,      MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.5f },
        new(ThundClap,          MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.5f },
        new(FireHorse,          MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 0.5f, DamageFactorAroundTarget = 0.3f, Duration = 2 },
        new(WaterHorse,         MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 0.5f, DamageFactorAroundTarget = 0.3f, Duration = 2 },
        new(PoisonCloud,        MagicDamage)   { AffectRange = 1.5f, Duration = 3 },
        new(Slaughter,          PhysicsDamage) { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.5f, Duration = 3 },
        new(LastHit,            PhysicsDamage) { DamageFactorPerLevel = 0.01f },
        new(SpikyAura,          MagicDamage)   { Duration = 8 },
        new(Meteo,              MagicDamage)   { DamageFactorPerLevel = 0.02f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.5f },
        new(BigFireBall,        MagicDamage)   { DamageFactorPerLevel = 0.015f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.4f, Duration = 5 },
        new(SkullMissile,       MagicDamage)   { AffectRange = 1.5f, DamageFactorAroundTarget = 0.1f, Duration = 5 },
        new(RageOfBlood,        None)          { Duration = 5 },
        new(RapidShot,          PhysicsDamage) { DamageFactorPerLevel = 0.01f, DamageFactorPerHit = 0.8f, Duration = 4, BulletCount = 5 },
        new(MultiShot,          PhysicsDamage) { BaseDamageFactor = ByServer(1, 0.5f), DamageFactorPerLevel = 0.01f, DamageFactorPerHit = ByServer(0.8f, 0.6f), TargetCount = ByServer(3, 2), Duration = 4 },
        new(ArrowRain,          PhysicsDamage) { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.1f },
        new(AttackSpeedBuff,    None)          { Duration = 5 },
        new(MagicArrow,         MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 0.5f, DamageFactorAroundTarget = 0.3f, Duration = 2 },
        new(PhysicsShield,      None)          { TargetCount = 3, Duration = 8 },
        new(MagicShield,        None)          { TargetCount = 3 },
        new(GodShield,          None)          { Duration = 4 },
        new(MinorHeal,          Heal)          { BaseDamageFactor = 0.5f, DamageFactorPerLevel = 0.001f, Duration = 1 },
        new(IceExplosion,       MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1, DamageFactorAroundTarget = 0.2f, Duration = 3 },
        new(ElectricExplosion,  MagicDamage)   { DamageFactorPerLevel = 0.01f, Duration = 2 },
        new(LightningBolt,      MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.4f, Duration = 2 },
        new(DarkExplosion,      MagicDamage)   { Duration = 2 },
        new(BlackHole,          MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 2, DamageFactorAroundTarget = 0.8f, Duration = 5 },
        new(DeathExplosion,     MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1, DamageFactorAroundTarget = 0.3f, Duration = 2 },
        new(Blind,              None)          { TargetCount = 3, Duration = 3 },
        new(DarknessArrow,      MagicDamage)   { Duration = 5 },
        new(LightExplosion,     MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.3f, Duration = 2 },
        new(Sleep,              None)          { DamageFactorPerLevel = 0.05f, TargetCount = 3 },
        new(HolyDefense,        None)          { Duration = 8 },
        new(Clean,              None)          { TargetCount = 3, Duration = 10 },
        new(BloodLust,          None)          { TargetCount = 3, Duration = 6 },
        new(DotHeal,            Heal)          { Duration = 3 },
        new(Blessing,           Heal)          { AffectRange = 1.5f, DamageFactorAroundTarget = 0.03f, Duration = 3 },
        new(MindControl,        None)          { Duration = 8 },
        new(SunderArmor,        PhysicsDamage) { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.3f },
        new(Extermination,      MagicDamage)   { DamageFactorPerLevel = 0.01f, AffectRange = 1.5f, DamageFactorAroundTarget = 0.5f },
        new(MultiPoisonMissile, MagicDamage)   { TargetCount = 6 },
        new(CryOfFear,          None)          { TargetCount = 9, Duration = 4 },
        new(ShoutOfBattleField, None)          { TargetCount = 9, Duration = 4 },
        new(BoomInstall,        PhysicsDamage) { AffectRange = 1.5f, DamageFactorAroundTarget = 0.8f, Duration = 3 },
        new(HellGate,           MagicDamage),
        new(BloodArea,          MagicDamage),
    ];
}
