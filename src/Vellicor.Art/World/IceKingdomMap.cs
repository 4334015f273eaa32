/*
 * Describes a snowy map region as plain data: each of three lands is paired in Region with the
 * road, rivers and buildings of one page, from the lowest page up. MapFiles turns the buildings
 * into touch areas and the rivers into lines of foam. Roads matter to the foam too, because river
 * points within 26 units of the main road count as a bridge and are left out.
 */
using static Vellicor.Art.Buildings;

namespace Vellicor.Art;

/// <summary>The ice kingdom. Each of its three pages has a mine: mine 1 is on the lowest page, mine 3 on the highest.</summary>
static class IceKingdomMap
{
    /// <summary>
    /// Region reads the three lands while the class is being initialised, so they must be declared
    /// before it.
    /// </summary>
    static readonly Land snowfield = Land.FromHex(Climate.Snow, ground: "CBDEF0", lightPatch: "E8F3FC", darkPatch: "AFC9E4",
        tree: ObjectColors.FromHex("B8D4EC", "86A8D0", "6A6478", "F4FAFF"),
        pine: ObjectColors.FromHex("6A9CB2", "446F90", "5A4A50", "F4FAFF"), pineRatio: 0.7f,
        flower: "FFFFFF");
    static readonly Land glacier = Land.FromHex(Climate.Snow, ground: "B4D4EE", lightPatch: "D8EDFB", darkPatch: "94BCE0",
        tree: ObjectColors.FromHex("A4D0F0", "6C9CD0", "5E6484", "F4FAFF"),
        pine: ObjectColors.FromHex("5C92B8", "3A6494", "4E4A5C", "F4FAFF"), pineRatio: 0.5f,
        flower: "FFFFFF");
    /// <summary>
    /// The climate has to match that of the other two lands, since Land.Mix takes it from the first
    /// land and ignores the second.
    /// </summary>
    static readonly Land nightGlacier = Land.FromHex(Climate.Snow, ground: "B0BEE8", lightPatch: "D2DCF8", darkPatch: "909ED2",
        tree: ObjectColors.FromHex("B4BCF0", "7C84CC", "585A86", "F4F6FF"),
        pine: ObjectColors.FromHex("6C84BE", "465896", "4A4668", "EEF2FF"), pineRatio: 0.6f,
        flower: "FFFFFF");

    /// <summary>
    /// The river on the highest page is a pond: its ends, 150,440 and 220,446, lie about 70 units
    /// apart, within the 100 that MapFiles.IsPond allows, so it gets no foam. The other two rivers
    /// run from side to side, between x -30 and 740.
    /// </summary>
    public static readonly MapRegion Region = new("ice kingdom", RoadColors.Frost, RiverColors.Ice,
        new(snowfield,
            Road: "110,640 110,580 117,547 152,523 240,506 380,520 520,500 610,430 580,340 450,310 310,330 190,300 170,226 280,180 420,196 540,160 520,92 380,80 230,96 134,72 110,22",
            Rivers:
            [
                "-30,392 80,380 190,404 320,414 440,400 560,440 640,520 740,530",
            ],
            Buildings:
            [
                new(Mine, 340, 288),
                new(Alchemist, 640, 130),
                new(Smithy, 640, 268),
            ],
            Spots: []),
        new(glacier,
            Road: "110,580 114,540 142,503 198,479 330,470 460,510 590,470 620,370 520,300 380,320 260,290 220,210 320,150 470,170 570,130 500,70 330,62 190,84 122,58 110,22",
            Rivers:
            [
                "740,250 640,232 540,236 430,236 330,226 240,250 130,230 60,180 -30,190",
            ],
            Buildings:
            [
                new(Mine, 400, 432),
                new(Stall, 180, 400),
                new(Storehouse, 640, 176),
            ],
            Spots: []),
        new(nightGlacier,
            Road: "110,580 116,547 149,523 212,511 350,530 480,500 600,440 580,340 460,310 330,340 210,320 160,250 250,190 400,210 540,190 590,110 470,70 330,100 200,90 124,60 110,22 110,-20",
            Rivers:
            [
                "150,440 200,424 250,436 250,462 190,470 150,456 176,440 220,446",
            ],
            Buildings:
            [
                new(Mine, 430, 444),
                new(Cellar, 466, 171),
                new(InfinityGate, 334, 297),
            ],
            Spots: []));
}
