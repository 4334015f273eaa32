/*
 * Describes what each skill does beyond its damage, whom it is meant for and how its targets are
 * picked, again as plain rows without logic. Strengths and durations that differ by server stay
 * unresolved in the row until OnThisServer is read. The number of targets isn't here but in
 * Damages, and the limit up to which a strength may grow is in Growths, so a complete picture of a
 * skill joins the rows with the same Skill. The enums of this table have aliases instead of static
 * imports because their names overlap: HPSteel and LastHit are both skills and effects, and Self
 * is both a target and a targeting.
 */
using static Vellicor.Game.ValueByServer;
using static Vellicor.Protocol.eSkillID;
using Buff = Vellicor.Game.eBuffType;
using EffectType = Vellicor.Game.eSkillEffectType;
using Target = Vellicor.Game.eTargetType;
using Targeting = Vellicor.Game.eTargetingType;

namespace Vellicor.Game;

static partial class SkillTable
{
    /// <summary>What a skill does to units besides damage, to which units, and how it chooses them.</summary>
    /// <param name="Value">The strength of the effect: a ratio, or a percentage for effects that grow with the skill's level.</param>
    /// <param name="TargetType">Whether the skill is for enemies, for allies or for the caster.</param>
    /// <param name="TargetingType">How the skill chooses its targets when there are more units than it can hit.</param>
    /// <param name="Buff">Whether the skill is shown as a buff or as a debuff.</param>
    /// <param name="Duration">How many seconds the effect lasts, for effects that have a duration of their own.</param>
    /// <param name="Effect2">A second effect, for the few skills that have one.</param>
    /// <param name="Value2">The strength of the second effect.</param>
    public readonly record struct EffectDefinition(eSkillID Skill, EffectType Effect = EffectType.None, ValueByServer Value = default, Buff Buff = Buff.None,
        Target TargetType = Target.Enemy, Targeting TargetingType = Targeting.NearestEnemy, ValueByServer Duration = default,
        EffectType Effect2 = EffectType.None, float Value2 = 0f);

    /// <summary>
    /// A row with only a skill, such as Blow, has no effect and aims at the nearest enemy; those
    /// defaults come from the constructor, so default(EffectDefinition) skips them and holds zeros.
    /// The scale of Value depends on the effect: HPSteel has the ratio 0.05, Gigantic the
    /// percentage 30, and the stun of Sleep starts at 3, in the unit of its
    /// StunDurationTimeIncrease limit. ByGroup counts main server 1 in the first group, so
    /// ThundClap has 5 there and on the rest of that group, 2 in the second and 1 later. Only Blind
    /// has a second effect, and Value2 is a plain float, equal on all servers.
    /// </summary>
    public static readonly EffectDefinition[] Effects =
    [
        //  Skill               Effect                               Value                Buff         Target        Targeting
        new(Blow),
        new(HPSteel,            EffectType.HPSteel,                  0.05f),
        new(HeroSmash),
        new(ShieldHit,          EffectType.Stun,                     ByServer(3, 1),      Buff.Debuff),
        new(Gigantic,           EffectType.Gigantic,                 30,                  Buff.Buff,   Target.Self,  Targeting.Self),
        new(EarthQuake),
        new(Smoke,              EffectType.AllDamageHitRateReduce,   30,                  Buff.Buff,   Target.None,  Targeting.Self),
        new(GroundRockHit),
        new(ThundClap,          EffectType.Stun,                     ByGroup(5, 2, 1),    Buff.Debuff),
        new(FireHorse,          EffectType.FireHorse,               0,                   Buff.None,   Target.Enemy, Targeting.NearestEnemy, Duration: ByServer(4, 1)),
        new(WaterHorse),
        new(PoisonCloud,        EffectType.PoisonCloud,              5,                   Buff.Debuff, Target.None,  Targeting.RandomEnemy),
        new(Slaughter),
        new(LastHit,            EffectType.LastHit,                  0.5f),
        new(SpikyAura,          EffectType.DamageReflect,            ByGroup(30, 15, 15), Buff.Buff,   Target.Self,  Targeting.Self),
        new(Meteo,              EffectType.Stun,                     0,                   Buff.None,   Target.Enemy, Targeting.RandomEnemy),
        new(BigFireBall),
        new(SkullMissile,       EffectType.HealEffectRateReduce,     50,                  Buff.None,   Target.Enemy, Targeting.NearestEnemy, Duration: 30),
        new(RageOfBlood,        EffectType.RageOfBlood,              0.3f,                Buff.Buff,   Target.Self,  Targeting.Self),
        new(RapidShot),
        new(MultiShot),
        new(ArrowRain),
        new(AttackSpeedBuff,    EffectType.AttackSpeedUp,            30,                  Buff.Buff,   Target.Self,  Targeting.Self),
        new(MagicArrow),
        new(PhysicsShield,      EffectType.InvinciblePhysics,        8,                   Buff.Buff,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(MagicShield,        EffectType.InvincibleMagic,          8,                   Buff.Buff,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(GodShield,          EffectType.InvincibleAll,            0,                   Buff.Buff,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(MinorHeal,          EffectType.None,                     0,                   Buff.None,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(IceExplosion,       EffectType.Chilling,                 0.7f,                Buff.None,   Target.Enemy, Targeting.RandomEnemy),
        new(ElectricExplosion),
        new(LightningBolt,      EffectType.MagicDamageRateIncrease,  50,                  Buff.None,   Target.Enemy, Targeting.RandomEnemy),
        new(DarkExplosion),
        new(BlackHole,          EffectType.Stun,                     ByServer(5, 2),      Buff.Debuff),
        new(DeathExplosion),
        new(Blind,              EffectType.AttackDamageReduce,       20,                  Buff.Debuff, Target.Enemy, Targeting.RandomEnemy,  Effect2: EffectType.ToughRateReduce, Value2: 80),
        new(DarknessArrow),
        new(LightExplosion),
        new(Sleep,              EffectType.Stun,                     3),
        new(HolyDefense,        EffectType.ReduceDamage,             30,                  Buff.Buff,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(Clean,              EffectType.HitCritical,              0.1f,                Buff.Buff,   Target.Ally),
        new(BloodLust,          EffectType.BloodLust,                0.2f,                Buff.Buff,   Target.Ally,  Targeting.RandomAlly),
        new(DotHeal,            EffectType.DotHeal,                  10,                  Buff.Buff,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(Blessing,           EffectType.Blessing,                 0.03f,               Buff.Buff,   Target.Ally,  Targeting.MinHPRatioAlly),
        new(MindControl,        EffectType.HitCritical,              0,                   Buff.Buff,   Target.Ally,  Targeting.RandomAlly),
        new(SunderArmor,        EffectType.IgnoreArmor,              0.5f),
        new(Extermination,      EffectType.FixedDamage1,             0.03f),
        new(MultiPoisonMissile),
        new(CryOfFear,          EffectType.DefenceAndCoolTimeReduce, 10,                  Buff.Debuff, Target.Enemy, Targeting.Self),
        new(ShoutOfBattleField, EffectType.AttackAndDefenceIncrease, 10,                  Buff.Buff,   Target.Ally,  Targeting.Self),
        new(BoomInstall,        EffectType.InterruptSkillCasting,    0,                   Buff.None,   Target.Enemy, Targeting.RandomEnemy),
        new(HellGate,           EffectType.HellGate,                 2,                   Buff.Debuff, Target.None,  Targeting.RandomEnemy),
        new(BloodArea,          EffectType.BloodArea,                0,                   Buff.Debuff, Target.None,  Targeting.RandomEnemy),
    ];
}
