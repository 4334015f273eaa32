using static Vellicor.Art.Buildings;

namespace Vellicor.Art;

/// <summary>The ice kingdom: mines 1 to 3 from the bottom up, one on each page.</summary>
static class IceKingdomMap
{
    static readonly Land fields = Land.FromHex(Climate.Snow, "CBDEF0", "E8F3FC", "AFC9E4",
        PlantColors.FromHex("B8D4EC", "86A8D0", "6A6478", "F4FAFF"), PlantColors.FromHex("6A9CB2", "446F90", "5A4A50", "F4FAFF"), 0.7f, "FFFFFF");
    static readonly Land glacier = Land.FromHex(Climate.Snow, "B4D4EE", "D8EDFB", "94BCE0",
        PlantColors.FromHex("A4D0F0", "6C9CD0", "5E6484", "F4FAFF"), PlantColors.FromHex("5C92B8", "3A6494", "4E4A5C", "F4FAFF"), 0.5f, "FFFFFF");
    static readonly Land night = Land.FromHex(Climate.Snow, "B0BEE8", "D2DCF8", "909ED2",
        PlantColors.FromHex("B4BCF0", "7C84CC", "585A86", "F4F6FF"), PlantColors.FromHex("6C84BE", "465896", "4A4668", "EEF2FF"), 0.6f, "FFFFFF");

    public static readonly MapRegion Region = new("ice kingdom", PathColors.Frost, RiverColors.Ice,
        new(fields, "110,640 110,580 117,547 152,523 240,506 380,520 520,500 610,430 580,340 450,310 310,330 190,300 170,226 280,180 420,196 540,160 520,92 380,80 230,96 134,72 110,22",
            ["-30,392 80,380 190,404 320,414 440,400 560,440 640,520 740,530"],
            [new(Mine, 340, 288), new(Alchemist, 640, 130), new(Smithy, 640, 268)], []),
        new(glacier, "110,580 114,540 142,503 198,479 330,470 460,510 590,470 620,370 520,300 380,320 260,290 220,210 320,150 470,170 570,130 500,70 330,62 190,84 122,58 110,22",
            ["740,250 640,232 540,236 430,236 330,226 240,250 130,230 60,180 -30,190"],
            [new(Mine, 400, 432), new(Stall, 180, 400), new(Storehouse, 640, 176)], []),
        new(night, "110,580 116,547 149,523 212,511 350,530 480,500 600,440 580,340 460,310 330,340 210,320 160,250 250,190 400,210 540,190 590,110 470,70 330,100 200,90 124,60 110,22 110,-20",
            ["150,440 200,424 250,436 250,462 190,470 150,456 176,440 220,446"],
            [new(Mine, 430, 444), new(Cellar, 466, 171), new(InfinityGate, 334, 297)], []));
}
