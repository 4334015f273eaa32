/*
 * Describes the forest region purely as data: six lands with their colours, and one MapRegion that
 * lists six pages in the order in which the road passes through them. Each page joins a land to a
 * road, rivers, buildings and spots, with roads and rivers written as strings of "x,y" points. The
 * buildings are the shared objects of the Buildings class, reached through the static import, so a
 * page only adds positions. Nothing is calculated here, which means that positions that belong
 * together have to be kept in step by hand.
 */
using static Vellicor.Art.Buildings;
using static Vellicor.Art.MapSpotKind;

namespace Vellicor.Art;

/// <summary>
/// The region of the map with the forest, through which the first of the three stage ladders leads. It has six pages with 800 stages each. Its caves stand in
/// the order of the dungeons.
/// </summary>
static class ForestMap
{
    /// <summary>
    /// The lands must stay above Region. Static fields are set in the order in which they are
    /// written, so a land declared below it would not have its value yet when Region reads it. The
    /// colours of tree and pine are told apart only by their place in the call, so swapping two of
    /// them compiles but changes the look.
    /// </summary>
    static readonly Land meadow = Land.FromHex(Climate.Forest, ground: "6F9E5A", lightPatch: "8DBA6A", darkPatch: "558650",
        tree: ObjectColors.FromHex("7DB56B", "4B8052", "5A4632", "A5D182"),
        pine: ObjectColors.FromHex("5B9663", "386A4B", "5A4632", "86BE7C"), pineRatio: 0.4f,
        flower: "FFFFFF");
    /// <summary>
    /// Used by the second page, where the huts and the stall stand. It is the only page without a
    /// river, so its list of rivers is empty rather than left out.
    /// </summary>
    static readonly Land village = Land.FromHex(Climate.Forest, ground: "7BA45A", lightPatch: "9CC06A", darkPatch: "5C8A50",
        tree: ObjectColors.FromHex("8CBB63", "568650", "5E4632", "B4D67C"),
        pine: ObjectColors.FromHex("64995E", "3F6E4A", "5A4632", "92C078"), pineRatio: 0.3f,
        flower: "FFE07A");
    /// <summary>
    /// Has the highest pineRatio of the six lands, 0.75, and darker ground than the meadow. The
    /// river of its page does not cross the page: its points circle within x 78 to 170 and y 244 to
    /// 300.
    /// </summary>
    static readonly Land deepForest = Land.FromHex(Climate.Forest, ground: "5B8C5C", lightPatch: "76A868", darkPatch: "44734F",
        tree: ObjectColors.FromHex("64A06C", "3A7052", "4C4034", "8CC486"),
        pine: ObjectColors.FromHex("4A8864", "2C5C4A", "4C4034", "74AE80"), pineRatio: 0.75f,
        flower: "BFD8FF");
    /// <summary>
    /// Has the lowest pineRatio, 0.28, so the orange of its other trees carries the look of the
    /// page.
    /// </summary>
    static readonly Land autumnForest = Land.FromHex(Climate.Forest, ground: "99A056", lightPatch: "BDB868", darkPatch: "7A8648",
        tree: ObjectColors.FromHex("E0913F", "A8582F", "5A4030", "F6BE62"),
        pine: ObjectColors.FromHex("7C9A54", "50703F", "54422F", "A8BC6E"), pineRatio: 0.28f,
        flower: "FFB0A0");
    static readonly Land mistyForest = Land.FromHex(Climate.Forest, ground: "5F9180", lightPatch: "7EAD94", darkPatch: "48756C",
        tree: ObjectColors.FromHex("6BA895", "3F7570", "4A4440", "98CCB4"),
        pine: ObjectColors.FromHex("4C8784", "2D5B62", "463F40", "7CB4AC"), pineRatio: 0.7f,
        flower: "E2C8FF");
    /// <summary>
    /// Used by the last page, which holds three dungeons where the others hold two.
    /// </summary>
    static readonly Land highland = Land.FromHex(Climate.Forest, ground: "8A9A68", lightPatch: "ABB47E", darkPatch: "6C8058",
        tree: ObjectColors.FromHex("8EAE62", "5D7E4C", "584636", "B6CC84"),
        pine: ObjectColors.FromHex("5C8A6A", "3A6250", "504238", "88B28C"), pineRatio: 0.6f,
        flower: "FFFFFF");

    /// <summary>
    /// Pages one to five end their road at 110,22 and the following page starts at 110,580, so the
    /// road keeps the same x from page to page; an end that is moved sideways needs the same move
    /// on the next page. Each dungeon spot has the x of its cave and a y that is 12 larger: the
    /// cave at 630,560 has its spot at 630,572. Dungeon 13 follows the same rule with the dragon
    /// gate instead of a cave. The numbers rise from page to page, so a new dungeon in between
    /// means renumbering those after it.
    /// </summary>
    public static readonly MapRegion Region = new("forest", RoadColors.Sand, RiverColors.Water,
        new(meadow,
            Road: "110,640 110,580 117,549 146,529 200,521 300,520 440,510 546,462 528,392 400,364 250,366 186,318 236,258 330,214 452,158 472,104 384,84 240,88 142,62 110,22",
            Rivers:
            [
                "-30,196 90,188 220,224 330,196 430,168 560,206 740,214",
            ],
            Buildings:
            [
                new(Mine, 420, 326),
                new(Garden, 322, 468, HasSideRoad: false),
                new(LumberCamp, 620, 346, HasSideRoad: false),
                new(Cave, 630, 560),
                new(Cave, 628, 128),
            ],
            Spots:
            [
                new(ProductionObject, 312, 316, "mine wagon", HasSideRoad: true),
                new(ProductionObject, 560, 352, "lumber box", HasSideRoad: true),
                new(ProductionObject, 410, 440, "flower box", HasSideRoad: true),
                new(ProductionObject, 178, 452, "worker base"),
                new(Worker, 178, 494, "worker", HasSideRoad: true),
                new(Worker, 322, 474, "gardener"),
                new(Worker, 628, 368, "logger"),
                new(Dungeon, 630, 572, "dungeon 1"),
                new(Dungeon, 628, 140, "dungeon 2"),
            ]),
        new(village,
            Road: "110,580 114,540 140,506 186,483 290,474 400,512 530,512 612,440 588,346 486,306 432,234 506,160 474,96 350,106 236,146 156,116 112,60 110,22",
            Rivers: [],
            Buildings:
            [
                new(Alchemist, 292, 430),
                new(Smithy, 484, 422),
                new(Stall, 318, 262),
                new(Cave, 166, 330),
                new(Cave, 636, 270),
                new(InfinityGate, 618, 128),
            ],
            Spots:
            [
                new(Worker, 336, 446, "alchemist"),
                new(Worker, 526, 430, "smith"),
                new(Worker, 318, 276, "merchant"),
                new(Dungeon, 166, 342, "dungeon 3"),
                new(Dungeon, 636, 282, "dungeon 4"),
            ]),
        new(deepForest,
            Road: "110,580 116,548 148,525 220,515 360,534 500,500 596,420 604,300 552,196 440,128 316,100 204,124 130,84 110,22",
            Rivers:
            [
                "84,262 128,244 170,262 158,294 108,300 78,282 96,262 130,268",
            ],
            Buildings:
            [
                new(Castle, 388, 330),
                new(Cave, 250, 440),
                new(Cave, 634, 120),
            ],
            Spots:
            [
                new(Dungeon, 250, 452, "dungeon 5"),
                new(Dungeon, 634, 132, "dungeon 6"),
            ]),
        new(autumnForest,
            Road: "110,580 115,546 146,519 206,507 340,534 480,518 582,466 562,398 440,376 300,408 196,388 152,322 222,270 360,288 500,278 588,218 560,142 440,122 330,152 214,130 128,82 110,22",
            Rivers:
            [
                "-30,470 40,452 100,440 250,456 400,446 520,440 620,400 740,420",
            ],
            Buildings:
            [
                new(Windmill, 320, 242, HasSideRoad: false),
                new(Cave, 642, 330),
                new(Cave, 444, 224),
            ],
            Spots:
            [
                new(Dungeon, 642, 342, "dungeon 7"),
                new(Dungeon, 444, 236, "dungeon 8"),
            ]),
        new(mistyForest,
            Road: "110,580 117,549 154,522 236,502 312,430 250,352 326,288 466,326 588,300 612,212 520,152 398,190 290,162 236,94 148,76 110,22",
            Rivers:
            [
                "-30,420 70,410 150,440 250,420 360,400 470,430 600,400 740,440",
            ],
            Buildings:
            [
                new(StoneCircle, 430, 262, HasSideRoad: false),
                new(Cave, 470, 526),
                new(Cave, 150, 252),
            ],
            Spots:
            [
                new(Dungeon, 470, 538, "dungeon 9"),
                new(Dungeon, 150, 264, "dungeon 10"),
            ]),
        // The road ends below the upper edge of this page, because the region's title covers that edge.
        new(highland,
            Road: "110,580 114,548 140,519 194,501 320,520 440,500 520,440 480,396 380,402 290,424 208,404 192,350 240,308 350,312 470,314 534,280 536,216 480,174 380,170 290,176 206,168",
            Rivers:
            [
                "740,340 640,356 540,340 440,352 340,362 260,350 192,350 100,334 -30,310",
            ],
            Buildings:
            [
                new(Ruin, 262, 262, HasSideRoad: false),
                new(Cave, 600, 520),
                new(Cave, 400, 258),
                new(DragonGate, 630, 186),
            ],
            Spots:
            [
                new(Dungeon, 600, 532, "dungeon 11"),
                new(Dungeon, 400, 270, "dungeon 12"),
                new(Dungeon, 630, 198, "dungeon 13"),
            ]))
    {
        // An object initializer runs after the constructor, so the region already has its pages
        // when this is set.
        HasStages = true,
    };
}
