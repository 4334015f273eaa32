/*
 * Looks up what belongs to a hero's job: its name and icon, its weapon and armour, and the stats
 * it can train. GetWords turns the job into a row of jobWords. The weapon or armour type in that
 * row then serves as the index into the small arrays of icons and names, which are read through
 * GetOrEmpty. Unknown jobs get the Max row, whose types lead to empty entries. The tables
 * therefore depend on the numeric order of their enums.
 */
using static Vellicor.Protocol.eStatType;
using Job = Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game;

/// <summary>Names and icons of the heroes' jobs, and what each job wears.</summary>
public static partial class Util
{
    /// <summary>The texts, icons and rules of a job.</summary>
    /// <param name="FirstExtraStat">A stat that heroes of this job can raise in addition to the four base stats.</param>
    /// <param name="SecondExtraStat">Another stat that heroes of this job can raise in addition to the four base stats.</param>
    readonly record struct JobWords(eUnitJob Job, string Name, string Icon,
        eWeaponType Weapon, eArmorType Armor, eStatType FirstExtraStat, eStatType SecondExtraStat);

    /// <summary>
    /// GetWords finds a row by its position, not by the Job in it, so the order must be that of
    /// eUnitJob. A new job needs its row at its own number, with Max still at the index that equals
    /// Job.Max. The unqualified Max in the last row is the stat, not the job.
    /// </summary>
    static readonly JobWords[] jobWords =
    [
        new(Job.WarriorTanker,  "탱커",      "class_Shield",    eWeaponType.Sword,  eArmorType.Plate,    Tough,           DamageReduce),
        new(Job.Knight,         "나이트",    "class_spear",     eWeaponType.Sword,  eArmorType.Plate,    CriticalDamage,  Tough),
        new(Job.WarriorDealer,  "딜러 전사",  "class_Sword",     eWeaponType.Sword,  eArmorType.Chain,    CriticalDamage,  Hit),
        new(Job.Assassin,       "어쌔신",    "class_Assassin",  eWeaponType.Sword,  eArmorType.Chain,    Evade,           Critical),
        new(Job.Buffer,         "버퍼",      "class_Buffer",    eWeaponType.Staff,  eArmorType.Leather,  Critical,        Cooltime),
        new(Job.Mage,           "마법사",    "class_Staff",     eWeaponType.Staff,  eArmorType.Fabric,   Critical,        Cooltime),
        new(Job.Healer,         "힐러",      "class_Life",      eWeaponType.Staff,  eArmorType.Fabric,   Critical,        Cooltime),
        new(Job.DarkMage,       "흑마법사",   "class_Darkmage",  eWeaponType.Staff,  eArmorType.Fabric,   Critical,        Cooltime),
        new(Job.Range,          "궁수",      "class_Bow",       eWeaponType.Bow,    eArmorType.Leather,  Critical,        Haste),
        new(Job.Max,            "",         "",                eWeaponType.None,   eArmorType.None,     Max,             Max),
    ];

    /// <summary>
    /// This and the next two arrays are indexed by eWeaponType and must keep the same order:
    /// nothing, sword, bow, staff.
    /// </summary>
    static readonly string[] weaponIcons = ["", "class_sword", "class_Bow", "class_Staff"];
    static readonly string[] abilityWeaponIcons = ["", "ability_sword", "ability_bow", "ability_staff"];
    static readonly string[] weaponNames = ["", "도검", "활", "스태프"];

    /// <summary>
    /// Indexed by eArmorType, like armorNames: nothing, cloth, leather, chain, plate.
    /// </summary>
    static readonly string[] armorIcons =
        ["", "icon_item_armor_cloth", "icon_item_armor_leather", "icon_item_armor_chain", "icon_item_armor_plate"];

    static readonly string[] armorNames = ["", "천 계열 방어구", "가죽 계열 방어구", "사슬 계열 방어구", "판금 계열 방어구"];

    public static string GetJobName(eUnitJob job) => Locale.Text(GetWords(job).Name);
    public static string GetJobIcon(eUnitJob job) => GetWords(job).Icon;

    public static eWeaponType GetWeaponType(eUnitJob job) => GetWords(job).Weapon;
    /// <summary>
    /// Takes two steps: Healer has a Staff in its row, and Staff selects "class_Staff". Jobs with
    /// the same weapon share this icon, while GetJobIcon differs between them.
    /// </summary>
    public static string GetWeaponIcon(eUnitJob job) => GetOrEmpty(weaponIcons, (int)GetWeaponType(job));
    public static string GetAbilityWeaponIcon(eUnitJob job) => GetOrEmpty(abilityWeaponIcons, (int)GetWeaponType(job));
    public static string GetWeaponName(eUnitJob job) => Locale.Text(GetOrEmpty(weaponNames, (int)GetWeaponType(job)));

    public static eArmorType GetArmorType(eUnitJob job) => GetWords(job).Armor;
    public static string GetArmorIcon(eUnitJob job) => GetOrEmpty(armorIcons, (int)GetArmorType(job));
    public static string GetArmorName(eUnitJob job) => GetArmorTypeName(GetArmorType(job));
    /// <summary>
    /// Takes the type directly from the caller, so the range check in GetOrEmpty also covers
    /// numbers that no row of jobWords contains.
    /// </summary>
    public static string GetArmorTypeName(eArmorType armorType) => Locale.Text(GetOrEmpty(armorNames, (int)armorType));

    /// <summary>Whether heroes of this job can raise a stat by training.</summary>
    public static bool CanStatLevelUp(eUnitJob job, eStatType stat)
    {
        JobWords words = GetWords(job);
        bool isBaseStat = IsWholeAmount(stat);
        // The Max row has Max as both extra stats. Without the first condition, an unknown job
        // could train the stat Max. For a Knight, CriticalDamage and Tough pass here, but Evade
        // doesn't.
        bool isExtraStat = stat != Max && (stat == words.FirstExtraStat || stat == words.SecondExtraStat);
        return isBaseStat || isExtraStat;
    }

    static JobWords GetWords(eUnitJob job)
    {
        // With ten rows, 0 to 9 are known; 10 or -1 gives the Max row.
        bool isKnown = job >= 0 && (int)job < jobWords.Length;
        return jobWords[isKnown ? (int)job : (int)Job.Max];
    }
}
