/*
 * Holds the fixed table from which a player's hero records are built, and looks up unit names from
 * it. The constructor walks the table by rising price grade and makes one Hero per row, leaving
 * out rows that the Kestrine edition lacks. A row with a start position yields a hero who is
 * already owned and placed in the party. PlaceStartTeam reads the same positions again when a
 * loaded save leaves the party empty. The names go into a dictionary that GetSourceName reads, and
 * Hero.GetHeroName passes its result through Locale.Text.
 */
using static Vellicor.Protocol.eUnitID;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>The list of all heroes with their prices and names.</summary>
public sealed partial class HeroData
{
    /// <param name="Name">The hero's Korean name.</param>
    /// <param name="StartPosition">The position in the party, for the four heroes that a new player owns.</param>
    /// <param name="IsInKestrineEdition">Whether the Kestrine edition has this hero.</param>
    readonly record struct HeroDefinition(eUnitID Unit, int PriceGrade, string Name, eUnitPosition StartPosition = None, bool IsInKestrineEdition = true);

    /// <summary>
    /// Row order matters within a price grade: the constructor's OrderBy is stable, so Marksman,
    /// the first row with 0, heads the hero list, and GrandKnight comes first among those with 1.
    /// The price grade also picks the digit in jobGrades: for "12234", grade 4 gives 3, while 0 and
    /// 1 both give 1. A saved price grade other than 0 replaces the one given here. Each unit needs
    /// a job with an entry in jobSkills, or building the list throws.
    /// </summary>
    static readonly HeroDefinition[] roster =
    [
        //  hero                 price grade, name, start position
        new(GrandKnight,         1,  "키프트", B),
        new(Necromancer,         1,  "테르스미스", D),
        new(Windlasher,          1,  "살란", E),
        new(Marksman,            0,  "바트", F),
        new(Master,              0,  "토렌크"),
        new(Whitemage,           0,  "애레인"),
        new(Druid,               0,  "크리스틴"),
        new(Lord,                0,  "마르가르"),
        new(Champion,            0,  "듀란"),
        new(Bowrider,            2,  "카이"),
        new(Hknight,             3,  "프렌크"),
        new(Spearmanx,           0,  "테론"),
        new(Archmagef,           0,  "이제클"),
        new(NightBlade,          4,  "제니스"),
        new(eUnitID.Enchantress, 3,  "로딘비"),
        new(Redmage,             0,  "위르드", IsInKestrineEdition: false),
        new(OrcAssassin,         0,  "카딘"),
        new(Shaman,              0,  "바르톰"),
        new(Whitecleric,         0,  "케인"),
        new(Masterofdarkness,    5,  "베디오르"),
        new(Ranger,              2,  "토니"),
        new(Elfranger,           2,  "로딘"),
        new(Horseman,            2,  "지프렌"),
        new(Fencer,              0,  "칼브"),
        new(Masterbowman,        2,  "샤크"),
        new(Heavycamelrider,     3,  "히모"),
        new(Scribe,              3,  "세이"),
        new(Seeress,             2,  "세레스"),
        new(Hunteress,           4,  "아마존"),
        new(Greatmagef,          2,  "비부스", IsInKestrineEdition: false),
        new(Sentry,              5,  "글란"),
        new(Shyde,               2,  "라라"),
        new(Blackknight,         4,  "가이스"),
        new(Goldenwarrior,       3,  "브릭"),
        new(Fanatic,             3,  "프나틱"),
        new(Fireslicer1,         3,  "로민"),
        new(Xslayer,             5,  "킹크"),
        new(Slicer,              2,  "아르빈"),
        new(Mountedbowman,       3,  "스타인"),
        new(Strongbowbow,        2,  "브리엘"),
        new(Darkwizard,          4,  "아도레"),
        new(Prophetess,          4,  "리스", IsInKestrineEdition: false),
        new(Enlightenedarchmage, 2,  "에메르"),
        new(Msorcerer,           4,  "티린"),
        new(Tempestmage,         0,  "브리카"),
        new(Menchantress,        2,  "아스니스", IsInKestrineEdition: false),
        new(Xadept,              2,  "세르"),
        new(Celestial,           5,  "아르나"),
        new(Rogueknightfemale,   3,  "리오"),
        new(Blizzard,            4,  "산드라"),
        new(Acolyte,             3,  "베스"),
        new(Cotinga,             3,  "라바니"),
        new(Assassinbow,         4,  "테오"),
        new(Icefairy,            5,  "실리"),
        new(Woodlandenchanter,   4,  "프리아"),
        new(Efraim,              4,  "테스"),
        new(Adeptn,              3,  "아나"),
        new(Elvengs,             3,  "엘로스"),
        new(Archnecromancer,     5,  "사타"),
        new(Elvishbladedancer,   5,  "듀인"),
        new(Mysticdeadshot,      5,  "비엘"),
        new(Zealot,              0,  "나르드"),
        new(Vanquisher,          3,  "딘"),
        new(Wisp,                3,  "린"),
        new(Humanqueen,          4,  "린다"),
        new(Grandknightx,        5,  "라딘칼"),
        new(Melime,              5,  "멜라임"),
        new(Sylpharcher,         5,  "어빌리"),
        new(Chaosrider,          5,  "퓨론"),
        new(Gryphonbow,          5,  "루번"),
        new(Elynia,              5,  "엘리아"),
        new(Highelvesfaerie,     5,  "루크"),
        new(Commanderx,          5,  "지크"),
        new(Bloodswordsman,      5,  "샤크"),
    ];

    /// <summary>Units that have a hero's name, though no player can own them.</summary>
    static readonly HeroDefinition[] otherNamedUnits = [new(Highlord, 0, "비부스"), new(Navenger, 0, "우이스"), new(Sylph, 0, "슈이키")];

    /// <summary>
    /// Must stay below both arrays, because static fields are initialized in textual order and
    /// Concat would throw on a null one. A unit may occur only once across the two arrays, as
    /// ToDictionary throws on a repeated key. Names may repeat: Greatmagef and Highlord share one.
    /// Heroes left out of the Kestrine edition still get their names here.
    /// </summary>
    static readonly Dictionary<eUnitID, string> names = roster.Concat(otherNamedUnits).ToDictionary(hero => hero.Unit, hero => hero.Name);

    /// <summary>A hero's Korean name, or an empty text for units without a name.</summary>
    public static string GetSourceName(eUnitID unitID) => names.GetValueOrDefault(unitID, "");
}
