/*
 * Gives each skill its name, type and icon along with the cooldown, price factor and level limit,
 * and serves as the first of four tables that together define a skill. Damages, Effects and
 * Growths add the rest, and all four list the same skills in the same order, so the same index
 * leads to the same skill in each. Insert, remove or move a row in all of them together, or code
 * that relies on the position would mix the values of different skills. The rows are only data;
 * numbers that depend on the server are chosen by ValueByServer at each read of OnThisServer, so
 * they follow a change of server.
 */
using static Vellicor.Game.eAtlasType;
using static Vellicor.Game.eSkillType;
using static Vellicor.Game.ValueByServer;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>The fixed values of all skills, in four tables. Each table has one definition for every skill, in the order of <see cref="eSkillID"/>.</summary>
static partial class SkillTable
{
    /// <summary>The name, type and icon of a skill, how often it can be cast, and how far it can be raised.</summary>
    /// <param name="Name">The name in Korean, which is translated when it is shown. It is empty for some skills that heroes don't have.</param>
    /// <param name="CoolTime">Seconds until the skill can be cast again.</param>
    /// <param name="CostFactor">Multiplies the gold that each level costs.</param>
    /// <param name="LimitLevel">The highest level; 0 when there is no limit.</param>
    public readonly record struct BasicDefinition(eSkillID Skill, string Name, eSkillType Type,
        eAtlasType Atlas, string Icon, ValueByServer CoolTime, ValueByServer CostFactor, int LimitLevel = 0);

    /// <summary>
    /// Most cooldowns and cost factors are single numbers that convert to the same value for all
    /// servers. GodShield is the exception: it has 65 seconds and a factor of 4 in the first group,
    /// including main server 1, and 88 seconds and 4.5 in all later ones, so a level with a base
    /// price of 1,000 gold costs 4,000 or 4,500. LimitLevel is a plain int and can't differ by
    /// server. In these rows, no skill with a LimitLevel has an endless rule in Growths; the
    /// reverse doesn't hold, as LastHit, PhysicsShield and MagicShield have only limited rules but
    /// no highest level.
    /// </summary>
    public static readonly BasicDefinition[] Basics =
    [
        //  Skill               Name               Type          Atlas       Icon                    CoolTime, CostFactor, LimitLevel
        new(Blow,               "강타",            Active,       SpellIcon1, "0045_swordstrike_64",  17, 1),
        new(HPSteel,            "생명력 스틸",     Active,       SpellIcon2, "s_020",                32, 1),
        new(HeroSmash,          "영웅의 일격",     Active,       SpellIcon1, "icon_64x64_45",        32, 2),
        new(ShieldHit,          "방패 가격",       Active,       SpellIcon1, "0056_shieldbash_64",   24, 1),
        new(Gigantic,           "거대화",          Buff,         SpellIcon2, "1",                    34, 1,    500),
        new(EarthQuake,         "지진",            Active,       SpellIcon1, "Seismic Slam 01",      55, 3),
        new(Smoke,              "연막",            ActiveStand,  SpellIcon2, "ff_02",                45, 1.5f, 500),
        new(GroundRockHit,      "지면 강타",       Active,       SpellIcon1, "icon_64x64_120",       45, 2),
        new(ThundClap,          "썬더 클랩",       Active,       SpellIcon1, "Thunder Strike",       45, 2),
        new(FireHorse,          "화마 돌진",       ActiveStand,  SpellIcon2, "s_083",                35, 1),
        new(WaterHorse,         "수마 돌진",       ActiveStand,  SpellIcon2, "sk_n10",               28, 1),
        new(PoisonCloud,        "독구름",          ActiveDebuff, SpellIcon2, "s_016",                70, 5,    600),
        new(Slaughter,          "학살",            Active,       SpellIcon2, "s_018",                43, 2),
        new(LastHit,            "마지막 일격",     Active,       SpellIcon2, "sk_n09",               21, 1),
        new(SpikyAura,          "스파이크 아우라", Buff,         SpellIcon2, "sk_f_09",              39, 1,    700),
        new(Meteo,              "메테오",          ActiveStand,  SpellIcon2, "s_039",                45, 2),
        new(BigFireBall,        "화염구",          ActiveStand,  SpellIcon2, "s_034",                34, 2),
        new(SkullMissile,       "해골 미사일",     ActiveStand,  SpellIcon2, "ff_07",                38, 2),
        new(RageOfBlood,        "피의 분노",       Buff,         SpellIcon2, "s_061",                28, 1,    500),
        new(RapidShot,          "화살 다발",       ActiveStand,  SpellIcon2, "s_002",                31, 2),
        new(MultiShot,          "멀티샷",          ActiveStand,  SpellIcon1, "Multishot",            22, 2),
        new(ArrowRain,          "화살 비",         ActiveStand,  SpellIcon1, "icon_64x64_62",        50, 2),
        new(AttackSpeedBuff,    "공속 버프",       Buff,         SpellIcon1, "icon_64x64_87",        28, 1,    600),
        new(MagicArrow,         "마법 화살",       ActiveStand,  SpellIcon1, "icon_64x64_63",        19, 1),
        new(PhysicsShield,      "물리 방패",       Buff,         SpellIcon1, "Elemental Shield",     28, 1),
        new(MagicShield,        "마법 방패",       Buff,         SpellIcon1, "icon_64x64_73",        29, 1),
        new(GodShield,          "신의 방패",       Buff,         SpellIcon1, "Divine Aura 01",       ByGroup(65, 88, 88), ByGroup(4, 4.5f, 4.5f), 500),
        new(MinorHeal,          "치유",            Buff,         SpellIcon1, "0044_holyhand_64",     22, 3),
        new(IceExplosion,       "냉기 폭발",       ActiveStand,  SpellIcon1, "icon_64x64_2",         21, 1.5f),
        new(ElectricExplosion,  "전격 폭발",       ActiveStand,  SpellIcon2, "s_025",                 8, 1.5f),
        new(LightningBolt,      "라이트닝",        ActiveStand,  SpellIcon2, "sk_n05",               39, 1.5f),
        new(DarkExplosion,      "암흑 폭발",       ActiveStand,  SpellIcon1, "icon_64x64_81",        28, 1.5f),
        new(BlackHole,          "블랙홀",          ActiveStand,  SpellIcon1, "Force Push 02",        32, 1),
        new(DeathExplosion,     "죽음의 폭발",     ActiveStand,  SpellIcon1, "Raise Undead",         39, 1.5f),
        new(Blind,              "블라인드",        Debuff,       SpellIcon1, "0043_purpledebuff_64", 36, 3,    500),
        new(DarknessArrow,      "어둠의 화살",     ActiveStand,  SpellIcon2, "s_024",                21, 1),
        new(LightExplosion,     "섬광",            ActiveStand,  SpellIcon2, "10",                   18, 1.5f),
        new(Sleep,              "수면",            Debuff,       SpellIcon2, "p_sk_06",              45, 4,    500),
        new(HolyDefense,        "신성한 방패",     Buff,         SpellIcon1, "Holy Shield",          55, 4,    500),
        new(Clean,              "마인드 컨트롤",   Buff,         SpellIcon2, "y_01",                 38, 3,    600),
        new(BloodLust,          "블러드 러스트",   Buff,         SpellIcon2, "s_135",                35, 1,    600),
        new(DotHeal,            "재생",            Buff,         SpellIcon2, "s_100",                52, 3,    500),
        new(Blessing,           "축복",            Buff,         SpellIcon2, "s_071",                62, 3,    500),
        new(MindControl,        "",                Buff,         SpellIcon2, "s_100",                38, 3,    500),
        new(SunderArmor,        "방어구 가르기",   Active,       SpellIcon1, "Cleave",               32, 2),
        new(Extermination,      "몰살",            Active,       SpellIcon1, "icon_64x64_52",        35, 2),
        new(MultiPoisonMissile, "독 발사",         ActiveStand,  SpellIcon2, "s_116",                 7, 1),
        new(CryOfFear,          "공포의 외침",     ActiveStand,  SpellIcon1, "icon_64x64_93",        45, 3,    600),
        new(ShoutOfBattleField, "전장의 함성",     ActiveStand,  SpellIcon1, "icon_64x64_56",        42, 3,    600),
        new(BoomInstall,        "폭탄 설치",       Active,       SpellIcon1, "icon_64x64_00",        48, 4),
        new(HellGate,           "",                ActiveDebuff, SpellIcon2, "icon_64x64_129",       40, 5,    600),
        new(BloodArea,          "",                ActiveDebuff, SpellIcon2, "icon_64x64_99",        60, 5,    600),
    ];
}
