/*
 * Lists which values of a skill rise with its level and where each of them stops. The starting
 * values are in Damages and Effects, and a rule gives only the end, not the step; the one step in
 * the four tables is DamageFactorPerLevel in Damages. To raise a skill, code has to combine its
 * starting value, the step and the limit that OnThisServer gives for the current server.
 * GrowthDefinition is a struct around an array, so copies share the same Rules, and two
 * definitions are equal only if they hold the same array, not merely equal rules.
 */
using static Vellicor.Game.eLevelUpIncreaseType;
using static Vellicor.Game.ValueByServer;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

static partial class SkillTable
{
    /// <summary>What grows with a skill's level.</summary>
    /// <param name="Rules">Each rule names a value that grows, and the highest value that it can reach; 0 means that it grows without end.</param>
    public readonly record struct GrowthDefinition(eSkillID Skill, (eLevelUpIncreaseType Type, ValueByServer MaxValue)[] Rules);

    /// <summary>
    /// A limit belongs to the pair of skill and type, not to the type alone: DamageIncrease is
    /// endless for Blow but ends at 80 for LastHit. Test for 0 before taking a minimum, or an
    /// endless value would be cut to 0. MultiShot shows the join: its target count starts at 3 on
    /// main server 1 and 2 elsewhere, and may rise to 9 or 6. Scales can differ, as HPSteel starts
    /// at the ratio 0.05 in Effects but has the limit 40 here, so convert before comparing.
    /// HellGate and BloodArea have empty arrays rather than null, so a loop over their rules simply
    /// does nothing.
    /// </summary>
    public static readonly GrowthDefinition[] Growths =
    [
        new(Blow,               [(DamageIncrease, 0)]),
        new(HPSteel,            [(HPSteelRate, 40), (DamageIncrease, 0)]),
        new(HeroSmash,          [(DamageIncrease, 0)]),
        new(ShieldHit,          [(DamageIncrease, 0)]),
        new(Gigantic,           [(DamageDecrease, 80)]),
        new(EarthQuake,         [(DamageIncrease, 0)]),
        new(Smoke,              [(EnemyHitRateReduce, 80)]),
        new(GroundRockHit,      [(DamageIncrease, 0)]),
        new(ThundClap,          [(DamageIncrease, 0)]),
        new(FireHorse,          [(DamageIncrease, 0)]),
        new(WaterHorse,         [(DamageIncrease, 0)]),
        new(PoisonCloud,        [(HPReduceRate, 15)]),
        new(Slaughter,          [(DamageIncrease, 0)]),
        new(LastHit,            [(DamageIncrease, 80)]),
        new(SpikyAura,          [(DamageReflectRate, ByGroup(60, 50, 50))]),
        new(Meteo,              [(DamageIncrease, 0), (StunDurationTimeIncrease, ByServer(10, 5))]),
        new(BigFireBall,        [(DamageIncrease, 0)]),
        new(SkullMissile,       [(DamageIncrease, 0)]),
        new(RageOfBlood,        [(SkillDurationTimeIncrease, 10)]),
        new(RapidShot,          [(DamageIncrease, 0)]),
        new(MultiShot,          [(DamageIncrease, 0), (TargetCountIncrease, ByServer(9, 6))]),
        new(ArrowRain,          [(DamageIncrease, 0)]),
        new(AttackSpeedBuff,    [(SkillDurationTimeIncrease, 10), (AttackSpeedIncrease, 60)]),
        new(MagicArrow,         [(DamageIncrease, 0)]),
        new(PhysicsShield,      [(TargetCountIncrease, 9), (SkillDurationTimeIncrease, 7)]),
        new(MagicShield,        [(TargetCountIncrease, 3), (SkillDurationTimeIncrease, 7)]),
        new(GodShield,          [(TargetCountIncrease, 6), (SkillDurationTimeIncrease, 10)]),
        new(MinorHeal,          [(HealAmountIncrease, 0), (TargetCountIncrease, 9)]),
        new(IceExplosion,       [(DamageIncrease, 0), (EnemyHasteDecreaseDurationTimeIncrease, 10)]),
        new(ElectricExplosion,  [(DamageIncrease, 0)]),
        new(LightningBolt,      [(DamageIncrease, 0), (MagicDamageIncreaseDurationTimeIncrease, 10)]),
        new(DarkExplosion,      [(DamageIncrease, 0)]),
        new(BlackHole,          [(DamageIncrease, 0)]),
        new(DeathExplosion,     [(DamageIncrease, 0)]),
        new(Blind,              [(SkillDurationTimeIncrease, 10), (AttackDamageReduce, 80)]),
        new(DarknessArrow,      [(DamageIncrease, 0)]),
        new(LightExplosion,     [(DamageIncrease, 0)]),
        new(Sleep,              [(StunDurationTimeIncrease, ByServer(7, 4)), (TargetCountIncrease, 7)]),
        new(HolyDefense,        [(TargetCountIncrease, 6), (DamageDecrease, 80)]),
        new(Clean,              [(HitCriticalRateIncrease, 50), (TargetCountIncrease, 9)]),
        new(BloodLust,          [(SkillDurationTimeIncrease, 12), (TargetCountIncrease, 9)]),
        new(DotHeal,            [(HealAmountPercentIncrease, 50), (TargetCountIncrease, 9)]),
        new(Blessing,           [(SkillDurationTimeIncrease, 8)]),
        new(MindControl,        [(HitCriticalRateIncrease, 50), (TargetCountIncrease, 9)]),
        new(SunderArmor,        [(DamageIncrease, 0)]),
        new(Extermination,      [(DamageIncrease, 0), (FixedDamage1Increase, 20)]),
        new(MultiPoisonMissile, [(DamageIncrease, 0)]),
        new(CryOfFear,          [(SkillDurationTimeIncrease, 10), (DefenceAndCoolTimeReduce, 30)]),
        new(ShoutOfBattleField, [(SkillDurationTimeIncrease, 10), (AttackAndDefenceIncrease, 30)]),
        new(BoomInstall,        [(SkillDurationTimeIncrease, 10), (DamageIncrease, 0)]),
        new(HellGate,           []),
        new(BloodArea,          []),
    ];
}
