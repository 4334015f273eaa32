/*
 * Defines the landscapes of the battle pictures as data and joins them into one strip for each
 * ladder. Meadow, Swamp, winter and Ashes are written out in full; the others are copies made with
 * `with`, which replace some properties and keep the rest, so a change to a base spreads to each
 * copy that does not set that property itself. Static fields are initialised from top to bottom: a
 * base has to stand above its copies, and the strips have to come last. Within a strip, the order
 * of the arguments is the order of the pictures.
 */
using static Vellicor.Art.Color;

namespace Vellicor.Art;

/// <summary>
/// The battle pictures of the three stage ladders, which lead through the forest, the ice kingdom and the hellfire. The pictures of the forest show a journey
/// of one day: it begins in the morning on a meadow, leads through forests, a swamp and the night, and ends at dawn in the hills.
/// </summary>
static class LadderStrips
{
    /// <summary>
    /// Base of wood and hillWood, and through wood of DeepWood, goldenWood and nightWood. Its grass
    /// colour, for example, reaches wood and DeepWood unchanged, while the other three set their
    /// own. GroundColors needs three values, because its constructor reads them by index, from the
    /// horizon down.
    /// </summary>
    public static readonly Scenery Meadow = new()
    {
        IsWooded = true,
        SkyColors = new("35507A 6F97A8 D9D9A8"),
        LightColor = FromHex("FFF3C0"),
        BackdropColors = new("8FB2A4 78A08C"),
        GroundColors = new("9CC068 6E9A56 33583F"),
        RoadColors = new("E3CF98 B89A66"),
        GrassColor = FromHex("A9C874"),
        BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "6C9A80 598672 4F705F 84AE90"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.RoundTree, "649A66 457551 4F5B45 7FB076"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "5C925C 3E6E4B 3E6E4B 74A868"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.RoundTree, "3F7250 2C5641 3A3A30 5A8F58"),
        SmallObjects = [SceneryObject.CreateFlowers(petals: "FFFFFF", center: "F0AF3C", density: 0.55f)],
    };

    /// <summary>
    /// Keeps the meadow's light, road, grass, hedge and edge tree. The list of small objects is
    /// replaced as a whole and not extended, so the white flowers of the meadow do not appear here.
    /// </summary>
    static readonly Scenery wood = Meadow with
    {
        SkyColors = new("2E5A6E 6CA296 CFE0A0"),
        BackdropColors = new("86B49A 6A9C80"),
        GroundColors = new("86B45C 5E904E 2A503A"),
        BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "5E9478 4A7C68 46685A 7CAA88"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.RoundTree, "6CA458 447A48 4F4B3C 92C068"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Mushroom, "D8584E", density: 0.14f),
            SceneryObject.CreateFlowers(petals: "FFE07A", center: "E08A3A", density: 0.4f),
        ],
    };

    /// <summary>
    /// Turns the middle row and the picture edge from round trees to pines. Only the wooded flag
    /// and the grass colour still come from Meadow by way of wood. It is also the base of
    /// nightWood.
    /// </summary>
    public static readonly Scenery DeepWood = wood with
    {
        SkyColors = new("24405E 4E8088 B4CCA0"),
        LightColor = FromHex("E4F4C8"),
        BackdropColors = new("6E9C94 54847C"),
        GroundColors = new("6E9E5C 4C7E50 22443A"),
        RoadColors = new("D4C094 A08A62"),
        BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "4A7C70 3A6660 3A544E 668F80"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.Pine, "4E8A62 346450 45453C 74AC74"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "4A8058 325E48 325E48 669A66"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Pine, "35624C 244A40 34342E 4C7C58"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Mushroom, "7E6AD0", density: 0.16f),
            SceneryObject.CreateFlowers(petals: "C8D8FF", center: "F0AF3C", density: 0.3f),
        ],
    };

    /// <summary>
    /// Takes the kinds of trees and bushes from wood but gives each of them new colours, along with
    /// the sky, light, ground, road and grass. Later changes to the colours of wood therefore do
    /// not show here.
    /// </summary>
    static readonly Scenery goldenWood = wood with
    {
        SkyColors = new("3E5480 B8A08A FFE4A8"),
        LightColor = FromHex("FFE6A4"),
        BackdropColors = new("B8A880 968C64"),
        GroundColors = new("BCB45C 908844 44403A"),
        RoadColors = new("E8CE98 BE9A66"),
        GrassColor = FromHex("C8B658"),
        BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "8C9A6C 707E58 5A5240 AEB482"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.RoundTree, "D89C4C AC6E3C 5A4436 F2C46E"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "C08E48 8E6438 8E6438 E2B462"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.RoundTree, "A4643C 704430 3A3028 C88C52"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Mushroom, "D8584E", density: 0.16f),
            SceneryObject.CreateFlowers(petals: "FFD06A", center: "B8643A", density: 0.35f),
        ],
    };

    /// <summary>
    /// Stands on its own, without a base, so changes to the meadow or the woods do not reach it. A
    /// bare tree is drawn with a body and a shade colour only, which is why its four values hold
    /// just two different colours. The middle row has a density of 0.75.
    /// </summary>
    public static readonly Scenery Swamp = new()
    {
        IsWooded = true,
        SkyColors = new("26404A 5A8074 B8C48A"),
        LightColor = FromHex("DDEBA0"),
        RayOpacity = 0.34f,
        BackdropColors = new("7A9A80 5E8270"),
        GroundColors = new("7E9450 58764A 263E34"),
        RoadColors = new("B8A878 8A7A56"),
        GrassColor = FromHex("9AB45C"),
        BackRow = SceneryObject.FromHex(LandscapeObject.BareTree, "5E7A6A 4E6A5E 4E6A5E 5E7A6A"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.RoundTree, "6E8E50 4A6A46 4A4438 8EAA5C", density: 0.75f),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "5E7E48 40603E 40603E 7E9A54"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.BareTree, "3E4E44 2C3C38 2C3C38 3E4E44"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Mushroom, "B8C84A", density: 0.25f),
            SceneryObject.CreateStumps(trunk: "5E4E3C", density: 0.07f),
        ],
    };

    /// <summary>
    /// Base of all the other ice pictures. The snow flag, the ray opacity of 0.4 and the white
    /// summits are set only here, so a change to one of them alters the whole ladder.
    /// </summary>
    static readonly Scenery winter = new()
    {
        IsSnowy = true,
        SkyColors = new("3E5E94 86AED0 E4EEF4"),
        LightColor = FromHex("FFFFFF"),
        RayOpacity = 0.4f,
        SummitColor = FromHex("FFFFFF"),
        BackdropColors = new("AEC8E0 90B2D2"),
        GroundColors = new("F0F7FC CFE0F0 7C9CC4"),
        RoadColors = new("D8D4D4 AEB4C8"),
        GrassColor = FromHex("B4CCE4"),
        BackRow = SceneryObject.FromHex(LandscapeObject.SnowyPine, "8AACC4 7498B6 6C88A4 DCE8F2"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.SnowyPine, "6490AC 46708E 54505C F4FAFF"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "E4EFF8 A8C2DC A8C2DC FFFFFF"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.SnowyPine, "446A8C 2E4E70 3C3C4C B8CCE2"),
        SmallObjects = [SceneryObject.FromHex(LandscapeObject.Boulder, "B4CAE2 7E9CC0 7E9CC0 F4FAFF", density: 0.12f)],
    };

    /// <summary>
    /// Builds on DeepWood for its pines, bushes and edge tree, but replaces every colour set there,
    /// and the grass too, since daylight colours would stand out at night. A new colour in DeepWood
    /// that is not repeated here would show up in the night picture.
    /// </summary>
    static readonly Scenery nightWood = DeepWood with
    {
        SkyColors = new("141C46 2E4C7C 76A2AC"),
        LightColor = FromHex("C4E4FF"),
        IsNight = true,
        RayOpacity = 0.4f,
        BackdropColors = new("4E7290 3C5C7C"),
        GroundColors = new("5E8A7C 3E6462 1C3042"),
        RoadColors = new("A8B0B4 747E90"),
        GrassColor = FromHex("72A08E"),
        BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "41647C 335268 2E3C4C 587E92"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.Pine, "3C6470 284856 2E3040 608E98"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "3E686A 2A4A50 2A4A50 5E8E8C"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Pine, "264450 19313A 22242E 3E606C"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Mushroom, "7FD0F6", density: 0.2f),
            SceneryObject.CreateFlowers(petals: "D8E4FF", center: "FFE9A0", density: 0.3f),
        ],
    };

    /// <summary>
    /// Goes back to Meadow instead of wood, so changes to the woods do not affect it. Boulders
    /// replace the hedge, at a density of 0.7, and the tree on the picture edge. It is the only
    /// forest picture that sets a summit colour.
    /// </summary>
    static readonly Scenery hillWood = Meadow with
    {
        SkyColors = new("46507C B48EA0 FFDAB4"),
        LightColor = FromHex("FFE9C4"),
        SummitColor = FromHex("F4ECE4"),
        BackdropColors = new("A8A0A8 8A9494"),
        GroundColors = new("A2B46C 78905A 384A40"),
        RoadColors = new("DCCCA4 AC9A78"),
        GrassColor = FromHex("AABC74"),
        BackRow = SceneryObject.FromHex(LandscapeObject.Pine, "7C988C 64827A 56625A 98B2A2"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.Pine, "6C9870 4A725A 4F4B3C 90B888"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Boulder, "94A08C 64706A 64706A B8C2AC", density: 0.7f),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Boulder, "64706A 445050 445050 808E84"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Boulder, "A0A898 6C766E 6C766E C4CABA", density: 0.12f),
            SceneryObject.CreateFlowers(petals: "FFE4EE", center: "F0AF3C", density: 0.3f),
        ],
    };

    /// <summary>
    /// Differs from winter only in the sky and the middle row, whose trees keep the last two
    /// colours of winter's and change the first two.
    /// </summary>
    static readonly Scenery snowWood = winter with
    {
        SkyColors = new("34588C 7EB0D0 E8F2EE"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.SnowyPine, "5C9A9C 3C7480 54505C F4FAFF"),
    };

    /// <summary>
    /// Replaces the trees of winter with stone needles and boulders. Hedge, road, grass, summits
    /// and small boulders still come from winter.
    /// </summary>
    static readonly Scenery iceDunes = winter with
    {
        SkyColors = new("4A4E92 A490C4 F4D8DC"),
        LightColor = FromHex("FFEAF0"),
        BackdropColors = new("C0B8E0 A4A4D4"),
        GroundColors = new("F2ECFA D4D0EE 8684BC"),
        BackRow = SceneryObject.FromHex(LandscapeObject.StoneNeedles, "B8BCE8 A0A8DC A0A8DC E4E8FC", density: 0.6f),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.StoneNeedles, "9CB4E8 7490D0 7490D0 F0F8FF", density: 0.6f),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Boulder, "6A74B0 4A5290 4A5290 8E98CC"),
    };

    /// <summary>
    /// Puts bare trees in both rows and on the picture edge, each with two different colours, as in
    /// Swamp. Road, grass, hedge and small objects stay those of winter.
    /// </summary>
    static readonly Scenery frozenSwamp = winter with
    {
        SkyColors = new("2C5266 6EA4AC D4EAE0"),
        LightColor = FromHex("E0FFF4"),
        BackdropColors = new("94C0C4 78A8B0"),
        GroundColors = new("DCF0F0 AED4DA 5C8C9C"),
        BackRow = SceneryObject.FromHex(LandscapeObject.BareTree, "8AB0BC 7AA2B0 7AA2B0 8AB0BC"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.BareTree, "7C9CB0 5A7C94 5A7C94 7C9CB0"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.BareTree, "466478 32505F 32505F 466478"),
    };

    /// <summary>
    /// Sets darker colours for everything that winter colours, except the summits and the small
    /// boulders, which keep their daylight values. The ray opacity is inherited as well.
    /// </summary>
    static readonly Scenery polarNight = winter with
    {
        SkyColors = new("161E4A 2E5486 78C0B4"),
        LightColor = FromHex("A8FFE0"),
        IsNight = true,
        BackdropColors = new("5A7CAC 486A9C"),
        GroundColors = new("BCD0EC 8CA8D4 44588E"),
        RoadColors = new("A8B0CC 7C88B0"),
        GrassColor = FromHex("9CB4DC"),
        BackRow = SceneryObject.FromHex(LandscapeObject.SnowyPine, "4E7298 426488 3C5A7C A4BCD8"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.SnowyPine, "3E6488 2C4A6E 3A3C54 C0D4EC"),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Bush, "A8C0E0 6C88B8 6C88B8 D0E0F4"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.SnowyPine, "2A4468 1C3050 2A2C40 7C94BC"),
    };

    /// <summary>
    /// Keeps the sky, light, ground, road, grass and hedge of winter and changes only what stands
    /// on the ground. The boulder at the end of the list repeats winter's entry, because setting
    /// the list drops the inherited one.
    /// </summary>
    static readonly Scenery iceRocks = winter with
    {
        MiddleRow = SceneryObject.FromHex(LandscapeObject.Boulder, "A4C0DE 6E90BC 6E90BC F4FAFF"),
        BackRow = SceneryObject.FromHex(LandscapeObject.StoneNeedles, "B4CCE4 9CB8D6 9CB8D6 E4EEF8", density: 0.8f),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.Boulder, "5478A4 3A5A84 3A5A84 7C9CC4"),
        SmallObjects =
        [
            SceneryObject.FromHex(LandscapeObject.Crystal, "7FD0F6", density: 0.06f),
            SceneryObject.FromHex(LandscapeObject.Boulder, "B4CAE2 7E9CC0 7E9CC0 F4FAFF", density: 0.12f),
        ],
    };

    /// <summary>
    /// Base of all the other hellfire pictures. GroundPainter draws cracks wherever the lava colour
    /// is not fully transparent, so setting it here gives cracks to the whole ladder.
    /// </summary>
    public static readonly Scenery Ashes = new()
    {
        SkyColors = new("24102A 7A2430 F08040"),
        LightColor = FromHex("FFB468"),
        RayOpacity = 0.34f,
        BackdropColors = new("8A3434 6A2632"),
        GroundColors = new("8C4C42 64343A 24121E"),
        RoadColors = new("B08270 7E5450"),
        GrassColor = FromHex("A0584A"),
        LavaColor = FromHex("FF8A2A"),
        SummitColor = FromHex("FF9A4A"),
        BackRow = SceneryObject.FromHex(LandscapeObject.StoneNeedles, "74303A 5E2430 5E2430 A04A3C"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.StoneNeedles, "5C2C3A 3E1C2A 3E1C2A C0603C", density: 0.8f),
        HedgeRow = SceneryObject.FromHex(LandscapeObject.Boulder, "5E303A 3C1C2A 3C1C2A A0503C", density: 0.8f),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.StoneNeedles, "3C1E2C 28121E 28121E 6E3430"),
        SmallObjects = [SceneryObject.FromHex(LandscapeObject.Boulder, "70404A 44242E 44242E B0603C", density: 0.16f)],
    };

    /// <summary>
    /// Swaps the stone needles for bare trees in three places. The boulders in the hedge row and
    /// among the small objects remain, as do all colours of sky, ground and lava.
    /// </summary>
    static readonly Scenery burntWood = Ashes with
    {
        BackRow = SceneryObject.FromHex(LandscapeObject.BareTree, "702C34 5E2430 5E2430 702C34"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.BareTree, "4E2430 361824 361824 4E2430"),
        ObjectOnPictureEdge = SceneryObject.FromHex(LandscapeObject.BareTree, "341A28 22101A 22101A 341A28"),
    };

    /// <summary>
    /// Builds on burntWood and not on Ashes, so the bare trees stay. Road, light and lava keep the
    /// values of Ashes, passed on through burntWood.
    /// </summary>
    static readonly Scenery embers = burntWood with
    {
        IsNight = true,
        SkyColors = new("1E1030 5E2048 E8604A"),
        BackdropColors = new("74304A 562440"),
        GroundColors = new("7A4450 56303E 201020"),
    };

    /// <summary>
    /// Changes only sky, backdrop, ground and road; the rocks and the lava are those of Ashes.
    /// </summary>
    static readonly Scenery ashDesert = Ashes with
    {
        SkyColors = new("3A1A2A 9A4434 FFB060"),
        BackdropColors = new("A85A44 84403A"),
        GroundColors = new("B0705A 7E4A44 341C24"),
        RoadColors = new("CCA084 94685A"),
    };

    /// <summary>
    /// Only the middle row becomes bare trees, while the back row, the hedge and the picture edge
    /// keep the rocks of Ashes. Mushrooms replace the small boulders, and the lava gets a yellower
    /// colour of its own.
    /// </summary>
    static readonly Scenery lavaSwamp = Ashes with
    {
        SkyColors = new("14121E 46303A C87838"),
        BackdropColors = new("5E3C3C 442A32"),
        GroundColors = new("6A4A3C 4A322E 1A1216"),
        LavaColor = FromHex("FFB02A"),
        MiddleRow = SceneryObject.FromHex(LandscapeObject.BareTree, "40282C 2A181E 2A181E 40282C"),
        SmallObjects = [SceneryObject.FromHex(LandscapeObject.Mushroom, "F07A3A", density: 0.2f)],
    };

    /// <summary>
    /// Seven pictures. Inserting a scenery in the middle moves all later ones by one place.
    /// </summary>
    public static readonly BattleStrip Forest = new("bg{0}", Meadow, wood, DeepWood, goldenWood, Swamp, nightWood, hillWood);
    /// <summary>
    /// Seven pictures as well. The third is the second with another sky, made on the spot because
    /// nothing else uses it.
    /// </summary>
    public static readonly BattleStrip IceKingdom = new("w{0}", winter, snowWood, snowWood with { SkyColors = new("3A4C8C 8EA8D4 F0E8F0") }, iceDunes, frozenSwamp, polarNight, iceRocks);
    /// <summary>
    /// Five pictures, all derived from Ashes.
    /// </summary>
    public static readonly BattleStrip Hellfire = new("hellfire{0}", Ashes, burntWood, embers, ashDesert, lavaSwamp);
}
