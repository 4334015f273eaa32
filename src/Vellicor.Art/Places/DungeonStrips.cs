/*
 * Holds the colours and objects of the battle backgrounds outside the stage ladder as data, and
 * joins them with the ladder strips in the sequence All. Apart from the halls, which CreateHall
 * builds, a scenery here is a template or a copy of one, in which a with expression replaces the
 * parts that differ. The templates come from this class or from LadderStrips. Static fields are
 * initialised from top to bottom, so a template or a shared object has to stand above the strips
 * that read it. Other classes reach the single pictures only through All, whereas Infinity and
 * Mine are also public fields.
 */
using SkiaSharp;
using static Vellicor.Art.Color;

namespace Vellicor.Art;

/// <summary>The backgrounds of all battles that don't belong to the stage ladder: in dungeons, in arenas, before castles and on islands.</summary>
static class DungeonStrips
{
    /// <summary>
    /// The template of the three mines and of dungeonbg2. A with expression keeps whatever it
    /// doesn't name: the first mine changes nothing but the backdrop, whereas the third keeps only
    /// RayOpacity and GrassColor. A colour changed here therefore shows in some of these pictures
    /// and not in others. The backdrop also has an effect outside this class: EnvironmentPictures
    /// treats Cave and Mine as places between walls and takes the objects laid over them from the
    /// rock area, unless the scenery is snowy.
    /// </summary>
    static readonly Scenery cave = new()
    {
        Backdrop = Backdrop.Cave,
        SkyColors = new("201822 4A3634 7A5844"),
        LightColor = FromHex("FFD08A"),
        RayOpacity = 0.26f,
        BackdropColors = new("5E463E 4A3634"),
        GroundColors = new("A07C5C 74563F 2A1E22"),
        RoadColors = new("C8A27A 94704F"),
        GrassColor = default,
        MiddleRow = SceneryObject.FromHex(LandscapeObject.Boulder, "7E6250 543F3A 543F3A A4826A", density: 0.8f),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Boulder, "8A6A54 5A423A 5A423A B08C6C", density: 0.7f),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Boulder, "4E3A36 34262A 34262A 6A5046"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Boulder, "9A7860 6A4E42 6A4E42 C09C78", density: 0.42f),
            SceneryObject.FromHex(LandscapeObject.Crystal, "FFC24A", density: 0.12f),
        ],
    };

    /// <summary>
    /// The shape is a bush, whatever the name says; only the colours are its own. This object and
    /// the five below must stay above Infinity, because CreateHall runs while that field is
    /// initialised and receives the objects as they are at that moment.
    /// </summary>
    static readonly SceneryObject vines = SceneryObject.FromHex(LandscapeObject.Bush, "5C925C 3E6E4B 3E6E4B 74A868", density: 0.3f);
    /// <summary>
    /// A mushroom takes a single colour, as the crystals do, while bushes and boulders take four.
    /// Besides the halls 3 and 5, the second mine and worldmapbg2 use it, so a new colour has to
    /// suit all four places.
    /// </summary>
    static readonly SceneryObject mushrooms = SceneryObject.FromHex(LandscapeObject.Mushroom, "8C6AE0", density: 0.2f);
    /// <summary>
    /// The third of the four colours repeats the second, because a boulder has no trunk that would
    /// need its own. The grey must go with very different grounds: tan in hall 4, grey in hall 7,
    /// teal in hall 9, gold in hall 11, and the wood of worldmapbg1.
    /// </summary>
    static readonly SceneryObject stones = SceneryObject.FromHex(LandscapeObject.Boulder, "9A94A4 6A6478 6A6478 BCB6C0", density: 0.22f);
    /// <summary>
    /// Stands alone in the halls 6 and 8. In hall 14 and in the third mine it is combined with
    /// violetCrystals, where the two densities come to 0.3 together, so raising either one fills
    /// those two places first.
    /// </summary>
    static readonly SceneryObject iceCrystals = SceneryObject.FromHex(LandscapeObject.Crystal, "8CE0F8", density: 0.14f);
    /// <summary>
    /// Used by hall 10 and by dungeonbg2. There its density of 0.12 stands against 0.34 for the
    /// golden boulders, which keeps the red an accent.
    /// </summary>
    static readonly SceneryObject redCrystals = SceneryObject.FromHex(LandscapeObject.Crystal, "FF5A6A", density: 0.12f);
    /// <summary>
    /// Shared by the halls 12 to 14, the third mine and worldmapbg2. For a change in just one of
    /// them, give that place its own SceneryObject instead of editing this one.
    /// </summary>
    static readonly SceneryObject violetCrystals = SceneryObject.FromHex(LandscapeObject.Crystal, "C07CFF", density: 0.16f);

    /// <summary>The halls of the endless dungeon from the highest to the deepest. Duels take place in the halls 1, 8 and 11.</summary>
    public static readonly BattleStrip Infinity = new("infinitydungeonbg{0}",
        //         sky                     walls            ground                  road             light     fire      small objects
        CreateHall("1C1A38 2E2A54 3E3870", "3A3566 5A5490", "7A72A8 5A5288 241F42", "A89CD0 7A70A8", "B8A8FF", "FFB04A"),
        CreateHall("16282E 24443C 34604A", "34584E 547C66", "7C9A78 587A60 1E3630", "B0C09A 84987A", "D0F0B0", "FFC05A", vines),
        CreateHall("142A34 1E4648 2E625E", "2C5450 4A7872", "6E9890 4E7A76 1A3438", "A4C0B4 78988E", "B0F0D8", "8CF0A8", vines, mushrooms),
        CreateHall("3A2420 5E3E2E 86603E", "7A5A3E A88258", "D0AC78 A4804F 4A3026", "EACB96 C09C68", "FFE0A0", "FF9A3A", stones),
        CreateHall("16241E 2A4230 425E3A", "3A5438 5C7A4C", "7E9458 5A7444 20301F", "B4B880 8C9260", "D8F08A", "B4F04A", mushrooms),
        CreateHall("1A2C54 2E4E86 5080B4", "4A74A8 7CA6D0", "B4D2EC 86ACD4 344E7E", "DCEAF6 AAC4E0", "DCF4FF", "7FE0FF", iceCrystals),
        CreateHall("26242C 3C3A46 56525E", "56525E 7E7A86", "A09AA0 767280 2E2C38", "C8C0BC 9A9490", "F0E4D0", "FFB04A", stones),
        CreateHall("202050 3A3C86 5C68B8", "505CA8 8490D0", "A8B4E8 7C88C8 2E3470", "D0D8F8 A0A8DC", "D8E0FF", "A8C8FF", iceCrystals),
        CreateHall("0E2C40 164E64 2A7C8C", "24687C 4A98A4", "7CC0C0 50949C 163C50", "C4E4D4 90BCB0", "B0FFF0", "5AF0E0", stones),
        CreateHall("30101E 561C2C 803038", "6A2A38 944450", "A8606A 7A3E4C 30141F", "D09890 A06A68", "FFB8A0", "FF6A3A", redCrystals),
        CreateHall("2C1C10 54381C 86602C", "7C5A2C B08844", "C8A25A 987436 3C2814", "F0D490 C4A05C", "FFF0B0", "FFD24A", stones),
        CreateHall("1A1030 32205A 523690", "4A3284 7450B8", "8C70C8 6448A0 22143F", "C0A8EC 8E74C4", "E0C8FF", "D08CFF", violetCrystals),
        CreateHall("0E0E1A 1C1C30 2E2E48", "2C2C44 484862", "62627E 44445E 12121E", "8C8CA4 62627C", "A8B0E0", "6A8CFF", violetCrystals),
        CreateHall("0A0820 1E1450 46289A", "3C2880 6A48C0", "7C58CC 503A98 160E38", "C4A0FF 8C6AD8", "FFD8FF", "FF8CF0", violetCrystals, iceCrystals));

    /// <summary>The mines of the basement dungeon.</summary>
    public static readonly BattleStrip Mine = new("mine{0}",
        cave with { Backdrop = Backdrop.Mine },
        cave with
        {
            Backdrop = Backdrop.Mine,
            SkyColors = new("1C1E1C 3C4234 66684A"),
            BackdropColors = new("525640 3E4436"),
            GroundColors = new("8E8A5E 66643F 22251F"),
            RoadColors = new("BCAE7C 8C7E54"),
            SmallObjects = [mushrooms, SceneryObject.FromHex(LandscapeObject.Bush, "6A8A50 4A6A40 4A6A40 8AA860", density: 0.3f)],
        },
        cave with
        {
            Backdrop = Backdrop.Mine,
            SkyColors = new("16182C 2E3458 4E5C8C"),
            LightColor = FromHex("A8E8FF"),
            BackdropColors = new("424E7A 343C62"),
            GroundColors = new("7C84B0 565C86 1C1E38"),
            RoadColors = new("A8B0D0 7880A6"),
            MiddleRow = SceneryObject.FromHex(LandscapeObject.Boulder, "626C9C 444C78 444C78 8C98C4", density: 0.8f),
            HedgeRow = SceneryObject.FromHex(LandscapeObject.Boulder, "6C76A6 4A5280 4A5280 96A2CC", density: 0.7f),
            ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Boulder, "363C62 24284A 24284A 525A88"),
            SmallObjects = [iceCrystals, violetCrystals],
        });

    /// <summary>
    /// Used unchanged for pvpbg1. MiddleRow and HedgeRow aren't set, so they keep what a new
    /// Scenery starts with; siege has to clear its rows because it copies a template that may fill
    /// them. Backdrop.Arena counts as a place between walls in EnvironmentPictures: unless the
    /// scenery is snowy, "forest/1" laid over this picture turns into "rock area/1".
    /// </summary>
    static readonly Scenery arena = new()
    {
        Backdrop = Backdrop.Arena,
        SkyColors = new("35507A 7EA0B8 F0DCB0"),
        LightColor = FromHex("FFEFC0"),
        BackdropColors = new("A89080 7E6664"),
        GroundColors = new("D8B884 B4905F 5A3E34"),
        RoadColors = new("ECD4A0 C8A672"),
        GrassColor = default,
        SmallObjects = [SceneryObject.FromHex(LandscapeObject.Boulder, "C8A87E 94765A 94765A E4C89E", density: 0.3f)],
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Pillar, "8C7468 6A5550 6A5550 A89080"),
    };

    /// <summary>
    /// The template of the three guild_pvp pictures, the first of which uses it as it is. Both rows
    /// are set to None explicitly, since a with expression would otherwise carry over those of the
    /// meadow and place them before the fortress. The hedge row, the small objects and the colours
    /// still come from LadderStrips.Meadow, so an edit there also changes guild_pvp01. The night
    /// picture guild_pvp03 replaces nearly all of them, because daylight greens would not fit its
    /// sky.
    /// </summary>
    static readonly Scenery siege = LadderStrips.Meadow with
    {
        Backdrop = Backdrop.Fortress,
        BackRow = SceneryObject.None,
        MiddleRow = SceneryObject.None,
    };

    /// <summary>
    /// The template of the three islandbf pictures. It overrides nearly every visible part of the
    /// meadow, but properties not named here, such as RayOpacity, still follow LadderStrips.Meadow.
    /// BackdropColors gives the far colour first: 3C94BC is far and 74D0CC near. The variants
    /// replace only what differs: islandbf2 changes four colour settings and keeps the plants,
    /// while islandbf3 raises the density of the palms from 0.36 to 0.7 and so has to repeat the
    /// whole MiddleRow with its new colours.
    /// </summary>
    static readonly Scenery shore = LadderStrips.Meadow with
    {
        Backdrop = Backdrop.Sea,
        SkyColors = new("2E6CB4 74BEDC F4ECC8"),
        LightColor = FromHex("FFF8D8"),
        BackdropColors = new("3C94BC 74D0CC"),
        GroundColors = new("F2DCA4 DCBE84 8A6A4C"),
        RoadColors = new("FBEBC0 E0C48C"),
        GrassColor = FromHex("9CBC68"),
        BackRow = SceneryObject.None,
        MiddleRow = SceneryObject.FromHex(LandscapeObject.Palm, "7CC46A 3F8A56 A87A4A B4E07C", density: 0.36f),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "7CB860 4E8A50 4E8A50 9CD070", density: 0.5f),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Palm, "4A8A5A 2E6448 5E4634 6CA868"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Boulder, "D8C09A A08A70 A08A70 F0E0C0", density: 0.12f),
            SceneryObject.CreateFlowers(petals: "FF8AA8", center: "FFE07A", density: 0.2f),
        ],
    };

    /// <summary>Landscapes that consist of a single picture. Its right edge fits its left one, so that it can be repeated.</summary>
    static readonly BattleStrip[] singlePictures =
    [
        new("dungeonbg1", LadderStrips.Swamp with
        {
            SkyColors = new("141C2A 304E4C 7C9464"),
            LightColor = FromHex("B8F08A"),
            RayOpacity = 0.2f,
            GroundColors = new("5E7446 42583C 18262A"),
            ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.BareTree, "28342F 1A2526 1A2526 28342F"),
        }),
        new("dungeonbg2", cave with
        {
            SkyColors = new("1E1418 54302A A05A34"),
            LightColor = FromHex("FFC46A"),
            BackdropColors = new("6E4034 52302C"),
            GroundColors = new("B07A4C 7C5038 2C1A1E"),
            RoadColors = new("E0B070 AC7C4C"),
            SmallObjects = [SceneryObject.FromHex(LandscapeObject.Boulder, "F2C24A A8742A A8742A FFF0A8", density: 0.34f), redCrystals],
        }),
        new("dungeonbg3", LadderStrips.Ashes with
        {
            SkyColors = new("120818 48122C C8402E"),
            LightColor = FromHex("FF8A5A"),
            BackdropColors = new("5E1E30 441628"),
            GroundColors = new("6A3038 461E2C 160A14"),
            RoadColors = new("94605A 643C42"),
        }),
        new("pvpbg1", arena),
        new("guild_pvp01", siege),
        new("guild_pvp02", siege with
        {
            SkyColors = new("3A3460 B06A6C FFC88A"),
            LightColor = FromHex("FFDCA0"),
            BackdropColors = new("A88088 8A6A7A"),
            GroundColors = new("B8A860 8A8450 3E4034"),
            RoadColors = new("E8C890 B8905C"),
            GrassColor = FromHex("C4B468"),
        }),
        new("guild_pvp03", siege with
        {
            SkyColors = new("0E1434 24366A 5A7CA8"),
            LightColor = FromHex("C8DCFF"),
            RayOpacity = 0.26f,
            IsNight = true,
            BackdropColors = new("46608C 38507A"),
            GroundColors = new("5A7C74 3E5E60 16282F"),
            RoadColors = new("A4A8B4 747C90"),
            GrassColor = FromHex("6C9484"),
            FireColor = FromHex("FFC46A"),
            HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "3E6A64 2A4C4E 2A4C4E 548078"),
            ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.RoundTree, "2A4C50 1C363E 22282E 3C6464"),
            SmallObjects = [],
        }),
        new("worldmapbg1", LadderStrips.DeepWood with
        {
            SkyColors = new("2C4A5A 6A9A80 D4DC9A"),
            SmallObjects = [stones, SceneryObject.CreateStumps(trunk: "6E5640", density: 0.14f)],
        }),
        new("worldmapbg2", LadderStrips.DeepWood with
        {
            SkyColors = new("1C1838 463A78 A87CB8"),
            LightColor = FromHex("F0C8FF"),
            IsNight = true,
            BackdropColors = new("5E5490 4A4478"),
            GroundColors = new("5C7078 42545F 1A2034"),
            RoadColors = new("B0A0B4 7C7088"),
            GrassColor = FromHex("7C94A4"),
            BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "46507C 3A4470 34385A 5E689A"),
            MiddleRow = SceneryObject.FromHex(LandscapeObject.Pine, "3E5C78 2C4460 34344A 5C7C98"),
            HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "40586E 2C4056 2C4056 587488"),
            ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Pine, "283C56 1C2A42 20202E 3C5470"),
            SmallObjects = [violetCrystals, mushrooms],
        }),
        new("islandbf1", shore),
        new("islandbf2", shore with
        {
            SkyColors = new("4A4C94 E08A88 FFE0A0"),
            LightColor = FromHex("FFE4B0"),
            BackdropColors = new("6A6AB0 E0A0A0"),
            GroundColors = new("F0CC9C CC9C78 704C4C"),
        }),
        new("islandbf3", shore with
        {
            SkyColors = new("22406A 5A94A8 D0DCC0"),
            BackdropColors = new("2C6C94 58A8B0"),
            GroundColors = new("A0B870 749456 34503C"),
            RoadColors = new("E8D4A0 BCA06C"),
            MiddleRow = SceneryObject.FromHex(LandscapeObject.Palm, "6CB45E 3A7C4C 8A6440 A0D070", density: 0.7f),
        }),
    ];

    /// <summary>All battle landscapes: those of the stage ladders, those of dungeons, and those that consist of a single picture.</summary>
    public static IEnumerable<BattleStrip> All => [LadderStrips.Forest, LadderStrips.IceKingdom, LadderStrips.Hellfire, Infinity, Mine, .. singlePictures];

    /// <summary>Creates the scenery of a hall, whose pillars have the colour of its walls. Colours are hex values, separated by spaces.</summary>
    static Scenery CreateHall(string skyHexes, string wallHexes, string groundHexes, string roadHexes, string lightHex, string fireHex,
        params SceneryObject[] smallObjects)
    {
        // Parsed once, because both the backdrop and the pillars need the result. The string must
        // yield two colours, the far one first: DepthColors reads the elements 0 and 1, so a
        // single colour would fail with an index out of range. As the halls are created in a
        // static initialiser, that exception would make the whole class unusable, not just one
        // hall.
        var wallColors = new DepthColors(wallHexes);
        // The pillars follow the far colour, which for the first hall is 3A3566 out of "3A3566
        // 5A5490". Even the highlight is darkened, by 0.1, followed by the body with 0.3 and the
        // shade with 0.5. This keeps the three tones in order and sets the pillars off from the
        // wall. No trunk colour is set for them.
        SKColor wallColor = wallColors.Far;
        var pillarColors = new ObjectColors
        {
            Body = wallColor.Darken(0.3f),
            Shade = wallColor.Darken(0.5f),
            Highlight = wallColor.Darken(0.1f),
        };
        // The backdrop gets the same wallColors from which the pillars were derived, so a new wall
        // colour changes both together. The rows of objects are not set, which leaves them at the
        // defaults of Scenery. A call without small objects, as for the first hall, passes an
        // empty array and not null.
        return new()
        {
            Backdrop = Backdrop.Hall,
            SkyColors = new(skyHexes),
            LightColor = FromHex(lightHex),
            RayOpacity = 0.22f,
            BackdropColors = wallColors,
            GroundColors = new(groundHexes),
            RoadColors = new(roadHexes),
            GrassColor = default,
            FireColor = FromHex(fireHex),
            ObjectOnPictureEdge = new(LandscapeObject.Pillar, pillarColors),
            SmallObjects = smallObjects,
        };
    }
}
