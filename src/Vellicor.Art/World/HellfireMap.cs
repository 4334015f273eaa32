/*
 * Holds the data of a map region and no logic: three lands give colours and trees, and Region
 * joins each to the road, rivers and buildings of one page. MapFiles reads Region to write touch
 * areas and river lines, with the region's name in each row, so renaming it changes those files.
 * Pages are listed from the lowest, which has index 0.
 */
using static Vellicor.Art.Buildings;

namespace Vellicor.Art;

/// <summary>The hellfire region. Each of its three pages has a mine: mine 4 is on the lowest page, mine 6 on the highest.</summary>
static class HellfireMap
{
    /// <summary>
    /// The lands have to stay above Region: static fields are set in the order of the text, and
    /// Region would otherwise receive null.
    /// </summary>
    static readonly Land ashLand = Land.FromHex(Climate.Ash, ground: "6E474A", lightPatch: "8C5A54", darkPatch: "523239",
        tree: ObjectColors.FromHex("64484E", "3C2832", "3C2832", "A0706A"),
        pine: ObjectColors.FromHex("80585E", "4C3040", "3C2832", "E08A5A"), pineRatio: 0.6f,
        flower: "FFB04A");
    static readonly Land emberLand = Land.FromHex(Climate.Ash, ground: "7A4038", lightPatch: "9C5440", darkPatch: "58282E",
        tree: ObjectColors.FromHex("6A4040", "3E222A", "3C2832", "B8704E"),
        pine: ObjectColors.FromHex("86504A", "4E2A34", "3C2832", "FF9A5A"), pineRatio: 0.7f,
        flower: "FFB04A");
    /// <summary>
    /// All three lands share climate and flower colour. Land.Mix keeps the first land's climate and
    /// switches the flower colour at a ratio of 0.5, so a difference would not blend.
    /// </summary>
    static readonly Land violetLand = Land.FromHex(Climate.Ash, ground: "543650", lightPatch: "6E4A68", darkPatch: "3C263C",
        tree: ObjectColors.FromHex("5A4260", "32223C", "3C2832", "9A6E9C"),
        pine: ObjectColors.FromHex("6E5078", "3E2A4A", "3C2832", "E07A8A"), pineRatio: 0.65f,
        flower: "FFB04A");

    /// <summary>
    /// Each page's road passes 110,580 at the bottom and 110,22 at the top, so the roads of
    /// neighbouring pages line up at x 110; move such an end on both pages. The ruin turns off the
    /// side road that a building has by default.
    /// </summary>
    public static readonly MapRegion Region = new("hellfire", RoadColors.Cinder, RiverColors.Lava,
        new(ashLand,
            Road: "110,640 110,580 116,539 151,503 224,480 360,500 500,520 612,460 600,360 470,330 340,360 220,340 160,260 260,200 400,180 520,210 590,140 500,76 350,90 210,84 128,60 110,22",
            Rivers:
            [
                "-30,420 80,410 200,420 320,432 440,430 540,420 640,400 740,410",
            ],
            Buildings:
            [
                new(Mine, 396, 305),
                new(Alchemist, 640, 268),
                new(Smithy, 279, 297),
            ],
            Spots: []),
        new(emberLand,
            Road: "110,580 117,551 154,531 240,519 360,470 500,490 610,440 590,340 470,310 380,240 260,270 170,220 220,140 360,130 490,170 600,130 540,70 380,56 230,70 130,62 110,22",
            Rivers:
            [
                "740,250 640,236 560,250 440,270 330,330 250,380 130,370 60,390 -30,380",
            ],
            Buildings:
            [
                new(Mine, 480, 444),
                new(Enchantress, 650, 70),
                new(Stall, 640, 552),
            ],
            Spots: []),
        new(violetLand,
            Road: "110,580 114,545 143,515 204,499 330,520 470,510 600,450 570,360 430,350 300,380 190,340 170,250 290,210 430,240 570,220 600,130 490,90 350,120 220,96 126,64 110,22 110,-20",
            Rivers:
            [
                "-30,190 60,170 150,172 250,160 360,164 470,170 560,172 650,190 740,180",
            ],
            Buildings:
            [
                new(Mine, 440, 470),
                new(Ruin, 420, 319, HasSideRoad: false),
                new(Storehouse, 640, 330),
            ],
            Spots: []));
}
