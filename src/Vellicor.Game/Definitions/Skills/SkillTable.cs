using static Vellicor.Game.eAtlasType;
using static Vellicor.Game.eSkillType;
using static Vellicor.Game.ServerValue;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>What the skills are. Each table has a row for every skill, in the order of the ids.</summary>
static partial class SkillTable
{
    /// <param name="CoolTime">In seconds.</param>
    /// <param name="Cost">Multiplies the gold for a level.</param>
    /// <param name="LimitLevel">0 for no limit.</param>
    public readonly record struct Kind(eSkillID Skill, eSkillType Type, eAtlasType Atlas, string Icon, ServerValue CoolTime, ServerValue Cost, int LimitLevel = 0);

    public static readonly Kind[] Kinds =
    [
        new(Blow,               Active,       SpellIcon1, "0045_swordstrike_64",  17, 1),
        new(HPSteel,            Active,       SpellIcon2, "s_020",                32, 1),
        new(HeroSmash,          Active,       SpellIcon1, "icon_64x64_45",        32, 2),
        new(ShieldHit,          Active,       SpellIcon1, "0056_shieldbash_64",   24, 1),
        new(Gigantic,           Buff,         SpellIcon2, "1",                    34, 1,    500),
        new(EarthQuake,         Active,       SpellIcon1, "Seismic Slam 01",      55, 3),
        new(Smoke,              ActiveStand,  SpellIcon2, "ff_02",                45, 1.5f, 500),
        new(GroundRockHit,      Active,       SpellIcon1, "icon_64x64_120",       45, 2),
        new(ThundClap,          Active,       SpellIcon1, "Thunder Strike",       45, 2),
        new(FireHorse,          ActiveStand,  SpellIcon2, "s_083",                35, 1),
        new(WaterHorse,         ActiveStand,  SpellIcon2, "sk_n10",               28, 1),
        new(PoisonCloud,        ActiveDebuff, SpellIcon2, "s_016",                70, 5,    600),
        new(Slaughter,          Active,       SpellIcon2, "s_018",                43, 2),
        new(LastHit,            Active,       SpellIcon2, "sk_n09",               21, 1),
        new(SpikyAura,          Buff,         SpellIcon2, "sk_f_09",              39, 1,    700),
        new(Meteo,              ActiveStand,  SpellIcon2, "s_039",                45, 2),
        new(BigFireBall,        ActiveStand,  SpellIcon2, "s_034",                34, 2),
        new(SkullMissile,       ActiveStand,  SpellIcon2, "ff_07",                38, 2),
        new(RageOfBlood,        Buff,         SpellIcon2, "s_061",                28, 1,    500),
        new(RapidShot,          ActiveStand,  SpellIcon2, "s_002",                31, 2),
        new(MultiShot,          ActiveStand,  SpellIcon1, "Multishot",            22, 2),
        new(ArrowRain,          ActiveStand,  SpellIcon1, "icon_64x64_62",        50, 2),
        new(AttackSpeedBuff,    Buff,         SpellIcon1, "icon_64x64_87",        28, 1,    600),
        new(MagicArrow,         ActiveStand,  SpellIcon1, "icon_64x64_63",        19, 1),
        new(PhysicsShield,      Buff,         SpellIcon1, "Elemental Shield",     28, 1),
        new(MagicShield,        Buff,         SpellIcon1, "icon_64x64_73",        29, 1),
        new(GodShield,          Buff,         SpellIcon1, "Divine Aura 01",       ByGroup(65, 88, 88), ByGroup(4, 4.5f, 4.5f), 500),
        new(MinorHeal,          Buff,         SpellIcon1, "0044_holyhand_64",     22, 3),
        new(IceExplosion,       ActiveStand,  SpellIcon1, "icon_64x64_2",         21, 1.5f),
        new(ElectricExplosion,  ActiveStand,  SpellIcon2, "s_025",                 8, 1.5f),
        new(LightningBolt,      ActiveStand,  SpellIcon2, "sk_n05",               39, 1.5f),
        new(DarkExplosion,      ActiveStand,  SpellIcon1, "icon_64x64_81",        28, 1.5f),
        new(BlackHole,          ActiveStand,  SpellIcon1, "Force Push 02",        32, 1),
        new(DeathExplosion,     ActiveStand,  SpellIcon1, "Raise Undead",         39, 1.5f),
        new(Blind,              Debuff,       SpellIcon1, "0043_purpledebuff_64", 36, 3,    500),
        new(DarknessArrow,      ActiveStand,  SpellIcon2, "s_024",                21, 1),
        new(LightExplosion,     ActiveStand,  SpellIcon2, "10",                   18, 1.5f),
        new(Sleep,              Debuff,       SpellIcon2, "p_sk_06",              45, 4,    500),
        new(HolyDefense,        Buff,         SpellIcon1, "Holy Shield",          55, 4,    500),
        new(Clean,              Buff,         SpellIcon2, "y_01",                 38, 3,    600),
        new(BloodLust,          Buff,         SpellIcon2, "s_135",                35, 1,    600),
        new(DotHeal,            Buff,         SpellIcon2, "s_100",                52, 3,    500),
        new(Blessing,           Buff,         SpellIcon2, "s_071",                62, 3,    500),
        new(MindControl,        Buff,         SpellIcon2, "s_100",                38, 3,    500),
        new(SunderArmor,        Active,       SpellIcon1, "Cleave",               32, 2),
        new(Extermination,      Active,       SpellIcon1, "icon_64x64_52",        35, 2),
        new(MultiPoisonMissile, ActiveStand,  SpellIcon2, "s_116",                 7, 1),
        new(CryOfFear,          ActiveStand,  SpellIcon1, "icon_64x64_93",        45, 3,    600),
        new(ShoutOfBattleField, ActiveStand,  SpellIcon1, "icon_64x64_56",        42, 3,    600),
        new(BoomInstall,        Active,       SpellIcon1, "icon_64x64_00",        48, 4),
        new(HellGate,           ActiveDebuff, SpellIcon2, "icon_64x64_129",       40, 5,    600),
        new(BloodArea,          ActiveDebuff, SpellIcon2, "icon_64x64_99",        60, 5,    600),
    ];
}
