using static Vellicor.Protocol.eSkillID;
using Job = Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game;

/// <summary>The stat grades and skills of each job.</summary>
public sealed partial class HeroData
{
    /// <summary>The stats that depend on a hero's job, which has a grade from 1 to 5 for each of them. All other stats begin at 0.</summary>
    static readonly eStatType[] gradedStats =
    [
        eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence,
        eStatType.Critical, eStatType.Haste, eStatType.Cooltime, eStatType.Tough,
    ];

    /// <summary>
    /// The stat grades of each job. Each text belongs to one of the <see cref="gradedStats"/>, and its five digits are the stat's grades for heroes with the
    /// price grades 1 to 5. Heroes with the price grade 0 have the same grades as those with 1.
    /// </summary>
    static readonly Dictionary<eUnitJob, string[]> jobGrades = new()
    {
        //                      attack   stamina  defence  magic d. critical haste    cooltime tough
        [Job.WarriorTanker] = ["12234", "55555", "55555", "23445", "11223", "11123", "12234", "55555"],
        [Job.Knight]        = ["33455", "34444", "44445", "12344", "55555", "11233", "12334", "12445"],
        [Job.WarriorDealer] = ["33455", "33345", "34445", "23444", "55555", "12334", "12223", "12233"],
        [Job.Assassin]      = ["44555", "23445", "12344", "12334", "55555", "12334", "12233", "12222"],
        [Job.Buffer]        = ["33455", "22344", "23335", "45555", "12233", "11233", "55555", "11223"],
        [Job.Mage]          = ["55555", "12234", "12334", "44455", "12335", "11233", "55555", "11222"],
        [Job.Healer]        = ["33455", "22344", "23335", "45555", "12233", "11233", "55555", "11223"],
        [Job.DarkMage]      = ["44555", "12334", "12233", "55555", "12345", "11234", "55555", "11124"],
        [Job.Range]         = ["44555", "23344", "12334", "12233", "12345", "55555", "11223", "11223"],
    };

    static readonly Dictionary<eUnitJob, eSkillID[]> jobSkills = new()
    {
        [Job.WarriorTanker] = [Blow, ShieldHit, Gigantic, ThundClap, SpikyAura],
        [Job.Knight]        = [HeroSmash, GroundRockHit, ShoutOfBattleField, FireHorse, EarthQuake],
        [Job.WarriorDealer] = [RageOfBlood, SunderArmor, Extermination, CryOfFear, EarthQuake],
        [Job.Assassin]      = [LastHit, HPSteel, Slaughter, BoomInstall, PoisonCloud],
        [Job.Buffer]        = [Sleep, Clean, WaterHorse, BloodLust, DotHeal],
        [Job.Mage]          = [IceExplosion, ElectricExplosion, BigFireBall, LightningBolt, Meteo],
        [Job.Healer]        = [MinorHeal, HolyDefense, LightExplosion, Blessing, GodShield],
        [Job.DarkMage]      = [DarknessArrow, Blind, DeathExplosion, BlackHole, SkullMissile],
        [Job.Range]         = [MagicArrow, MultiShot, AttackSpeedBuff, RapidShot, ArrowRain],
    };
}
