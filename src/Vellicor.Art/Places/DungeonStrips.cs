using static Vellicor.Art.Color;
using static Vellicor.Art.Scenery;

namespace Vellicor.Art;

/// <summary>Halls, caves, arenas and shores.</summary>
static class DungeonStrips
{
    static readonly Scenery hall = new()
    {
        Backdrop = Backdrop.Hall, Rays = 0.22f, Grass = default, Sky = [], Light = default, Far = [], Ground = [], Path = [],
    };
    static readonly Scenery cave = new()
    {
        Backdrop = Backdrop.Cave, Sky = Colors("201822 4A3634 7A5844"), Light = FromHex("FFD08A"), Rays = 0.26f, Far = Colors("5E463E 4A3634"),
        Ground = Colors("A07C5C 74563F 2A1E22"), Path = Colors("C8A27A 94704F"), Grass = default,
        Middle = Growing.Of(Plant.Boulder, "7E6250 543F3A 543F3A A4826A", 0.8f), Hedge = Growing.Of(Plant.Boulder, "8A6A54 5A423A 5A423A B08C6C", 0.7f), Near = Growing.Of(Plant.Boulder, "4E3A36 34262A 34262A 6A5046"),
        Small = [Growing.Of(Plant.Boulder, "9A7860 6A4E42 6A4E42 C09C78", 0.42f), Growing.Of(Plant.Crystal, "FFC24A 000000 000000 000000", 0.12f)],
    };

    static Scenery Hall(string sky, string walls, string ground, string path, string light, string glow, params Growing[] small) => hall with
    {
        Near = new(Plant.Pillar, new Leaf(Colors(walls)[0].Darken(0.3f), Colors(walls)[0].Darken(0.5f), default, Colors(walls)[0].Darken(0.1f))),
        Sky = Colors(sky), Far = Colors(walls), Ground = Colors(ground), Path = Colors(path), Light = FromHex(light), Glow = FromHex(glow), Small = small,
    };

    static readonly Growing vines = Growing.Of(Plant.Bush, "5C925C 3E6E4B 3E6E4B 74A868", 0.3f), toadstools = Growing.Of(Plant.Mushroom, "8C6AE0 000000 000000 000000", 0.2f);
    static readonly Growing stones = Growing.Of(Plant.Boulder, "9A94A4 6A6478 6A6478 BCB6C0", 0.22f), frost = Growing.Of(Plant.Crystal, "8CE0F8 000000 000000 000000", 0.14f);
    static readonly Growing blood = Growing.Of(Plant.Crystal, "FF5A6A 000000 000000 000000", 0.12f), violet = Growing.Of(Plant.Crystal, "C07CFF 000000 000000 000000", 0.16f);

    /// <summary>Fourteen floors going down. Numbers 1, 8 and 11 also serve the duels.</summary>
    public static readonly BattleStrip Infinity = new("infinitydungeonbg{0}",
        Hall("1C1A38 2E2A54 3E3870", "3A3566 5A5490", "7A72A8 5A5288 241F42", "A89CD0 7A70A8", "B8A8FF", "FFB04A"),
        Hall("16282E 24443C 34604A", "34584E 547C66", "7C9A78 587A60 1E3630", "B0C09A 84987A", "D0F0B0", "FFC05A", vines),
        Hall("142A34 1E4648 2E625E", "2C5450 4A7872", "6E9890 4E7A76 1A3438", "A4C0B4 78988E", "B0F0D8", "8CF0A8", vines, toadstools),
        Hall("3A2420 5E3E2E 86603E", "7A5A3E A88258", "D0AC78 A4804F 4A3026", "EACB96 C09C68", "FFE0A0", "FF9A3A", stones),
        Hall("16241E 2A4230 425E3A", "3A5438 5C7A4C", "7E9458 5A7444 20301F", "B4B880 8C9260", "D8F08A", "B4F04A", toadstools),
        Hall("1A2C54 2E4E86 5080B4", "4A74A8 7CA6D0", "B4D2EC 86ACD4 344E7E", "DCEAF6 AAC4E0", "DCF4FF", "7FE0FF", frost),
        Hall("26242C 3C3A46 56525E", "56525E 7E7A86", "A09AA0 767280 2E2C38", "C8C0BC 9A9490", "F0E4D0", "FFB04A", stones),
        Hall("202050 3A3C86 5C68B8", "505CA8 8490D0", "A8B4E8 7C88C8 2E3470", "D0D8F8 A0A8DC", "D8E0FF", "A8C8FF", frost),
        Hall("0E2C40 164E64 2A7C8C", "24687C 4A98A4", "7CC0C0 50949C 163C50", "C4E4D4 90BCB0", "B0FFF0", "5AF0E0", stones),
        Hall("30101E 561C2C 803038", "6A2A38 944450", "A8606A 7A3E4C 30141F", "D09890 A06A68", "FFB8A0", "FF6A3A", blood),
        Hall("2C1C10 54381C 86602C", "7C5A2C B08844", "C8A25A 987436 3C2814", "F0D490 C4A05C", "FFF0B0", "FFD24A", stones),
        Hall("1A1030 32205A 523690", "4A3284 7450B8", "8C70C8 6448A0 22143F", "C0A8EC 8E74C4", "E0C8FF", "D08CFF", violet),
        Hall("0E0E1A 1C1C30 2E2E48", "2C2C44 484862", "62627E 44445E 12121E", "8C8CA4 62627C", "A8B0E0", "6A8CFF", violet),
        Hall("0A0820 1E1450 46289A", "3C2880 6A48C0", "7C58CC 503A98 160E38", "C4A0FF 8C6AD8", "FFD8FF", "FF8CF0", violet, frost));

    /// <summary>The basement dungeon.</summary>
    public static readonly BattleStrip Mine = new("mine{0}",
        cave with { Backdrop = Backdrop.Mine },
        cave with { Backdrop = Backdrop.Mine, Sky = Colors("1C1E1C 3C4234 66684A"), Far = Colors("525640 3E4436"), Ground = Colors("8E8A5E 66643F 22251F"), Path = Colors("BCAE7C 8C7E54"), Small = [toadstools, Growing.Of(Plant.Bush, "6A8A50 4A6A40 4A6A40 8AA860", 0.3f)] },
        cave with { Backdrop = Backdrop.Mine, Sky = Colors("16182C 2E3458 4E5C8C"), Light = FromHex("A8E8FF"), Far = Colors("424E7A 343C62"), Ground = Colors("7C84B0 565C86 1C1E38"), Path = Colors("A8B0D0 7880A6"),
            Middle = Growing.Of(Plant.Boulder, "626C9C 444C78 444C78 8C98C4", 0.8f), Hedge = Growing.Of(Plant.Boulder, "6C76A6 4A5280 4A5280 96A2CC", 0.7f), Near = Growing.Of(Plant.Boulder, "363C62 24284A 24284A 525A88"), Small = [frost, violet] });

    static readonly Scenery arena = new()
    {
        Backdrop = Backdrop.Arena, Sky = Colors("35507A 7EA0B8 F0DCB0"), Light = FromHex("FFEFC0"), Far = Colors("A89080 7E6664"),
        Ground = Colors("D8B884 B4905F 5A3E34"), Path = Colors("ECD4A0 C8A672"), Grass = default, Small = [Growing.Of(Plant.Boulder, "C8A87E 94765A 94765A E4C89E", 0.3f)],
        Near = Growing.Of(Plant.Pillar, "8C7468 6A5550 6A5550 A89080"),
    };
    static readonly Scenery siege = LadderStrips.Meadow with { Backdrop = Backdrop.Fortress, Back = Growing.None, Middle = Growing.None };
    static readonly Scenery shore = LadderStrips.Meadow with
    {
        Backdrop = Backdrop.Sea, Sky = Colors("2E6CB4 74BEDC F4ECC8"), Light = FromHex("FFF8D8"), Far = Colors("3C94BC 74D0CC"), Ground = Colors("F2DCA4 DCBE84 8A6A4C"), Path = Colors("FBEBC0 E0C48C"), Grass = FromHex("9CBC68"),
        Back = Growing.None, Middle = Growing.Of(Plant.Palm, "7CC46A 3F8A56 A87A4A B4E07C", 0.36f), Hedge = Growing.Of(Plant.Bush, "7CB860 4E8A50 4E8A50 9CD070", 0.5f), Near = Growing.Of(Plant.Palm, "4A8A5A 2E6448 5E4634 6CA868"),
        Small = [Growing.Of(Plant.Boulder, "D8C09A A08A70 A08A70 F0E0C0", 0.12f), Growing.Of(Plant.Flower, "FF8AA8 FF8AA8 FF8AA8 FFE07A", 0.2f)],
    };

    /// <summary>Pictures that stand alone; each joins itself.</summary>
    static readonly BattleStrip[] single =
    [
        new("dungeonbg1", LadderStrips.Swamp with { Sky = Colors("141C2A 304E4C 7C9464"), Light = FromHex("B8F08A"), Rays = 0.2f, Ground = Colors("5E7446 42583C 18262A"), Near = Growing.Of(Plant.Bare, "28342F 1A2526 1A2526 28342F") }),
        new("dungeonbg2", cave with { Sky = Colors("1E1418 54302A A05A34"), Light = FromHex("FFC46A"), Far = Colors("6E4034 52302C"), Ground = Colors("B07A4C 7C5038 2C1A1E"), Path = Colors("E0B070 AC7C4C"), Small = [Growing.Of(Plant.Boulder, "F2C24A A8742A A8742A FFF0A8", 0.34f), blood] }),
        new("dungeonbg3", LadderStrips.Ashes with { Sky = Colors("120818 48122C C8402E"), Light = FromHex("FF8A5A"), Far = Colors("5E1E30 441628"), Ground = Colors("6A3038 461E2C 160A14"), Path = Colors("94605A 643C42") }),
        new("pvpbg1", arena),
        new("guild_pvp01", siege),
        new("guild_pvp02", siege with { Sky = Colors("3A3460 B06A6C FFC88A"), Light = FromHex("FFDCA0"), Far = Colors("A88088 8A6A7A"), Ground = Colors("B8A860 8A8450 3E4034"), Path = Colors("E8C890 B8905C"), Grass = FromHex("C4B468") }),
        new("guild_pvp03", siege with { Sky = Colors("0E1434 24366A 5A7CA8"), Light = FromHex("C8DCFF"), Rays = 0.26f, Stars = true, Far = Colors("46608C 38507A"), Ground = Colors("5A7C74 3E5E60 16282F"), Path = Colors("A4A8B4 747C90"), Grass = FromHex("6C9484"), Glow = FromHex("FFC46A"),
            Hedge = Growing.Of(Plant.Bush, "3E6A64 2A4C4E 2A4C4E 548078"), Near = Growing.Of(Plant.Round, "2A4C50 1C363E 22282E 3C6464"), Small = [] }),
        new("worldmapbg1", LadderStrips.DeepWood with { Sky = Colors("2C4A5A 6A9A80 D4DC9A"), Small = [stones, Growing.Of(Plant.Stump, "000000 000000 6E5640 000000", 0.14f)] }),
        new("worldmapbg2", LadderStrips.DeepWood with { Sky = Colors("1C1838 463A78 A87CB8"), Light = FromHex("F0C8FF"), Stars = true, Far = Colors("5E5490 4A4478"), Ground = Colors("5C7078 42545F 1A2034"), Path = Colors("B0A0B4 7C7088"), Grass = FromHex("7C94A4"),
            Back = Growing.Of(Plant.Pine, "46507C 3A4470 34385A 5E689A"), Middle = Growing.Of(Plant.Pine, "3E5C78 2C4460 34344A 5C7C98"), Hedge = Growing.Of(Plant.Bush, "40586E 2C4056 2C4056 587488"), Near = Growing.Of(Plant.Pine, "283C56 1C2A42 20202E 3C5470"), Small = [violet, toadstools] }),
        new("islandbf1", shore),
        new("islandbf2", shore with { Sky = Colors("4A4C94 E08A88 FFE0A0"), Light = FromHex("FFE4B0"), Far = Colors("6A6AB0 E0A0A0"), Ground = Colors("F0CC9C CC9C78 704C4C") }),
        new("islandbf3", shore with { Sky = Colors("22406A 5A94A8 D0DCC0"), Far = Colors("2C6C94 58A8B0"), Ground = Colors("A0B870 749456 34503C"), Path = Colors("E8D4A0 BCA06C"), Middle = Growing.Of(Plant.Palm, "6CB45E 3A7C4C 8A6440 A0D070", 0.7f) }),
    ];

    public static IEnumerable<BattleStrip> All => [LadderStrips.Forest, LadderStrips.IceKingdom, LadderStrips.Hellfire, Infinity, Mine, .. single];
}
