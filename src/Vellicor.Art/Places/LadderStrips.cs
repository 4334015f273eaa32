using static Vellicor.Art.Color;
using static Vellicor.Art.Scenery;

namespace Vellicor.Art;

/// <summary>
/// The pictures of the three stage ladders. Each ladder is one journey: the forest's goes from a morning meadow through deep wood,
/// golden afternoon, marsh and night to a dawn in the hills, and so to the next morning.
/// </summary>
static class LadderStrips
{
    public static readonly Scenery Meadow = new()
    {
        IsWooded = true,
        Sky = Colors("35507A 6F97A8 D9D9A8"), Light = FromHex("FFF3C0"), Far = Colors("8FB2A4 78A08C"),
        Ground = Colors("9CC068 6E9A56 33583F"), Path = Colors("E3CF98 B89A66"), Grass = FromHex("A9C874"),
        Back = Growing.Of(Plant.Pine, "6C9A80 598672 4F705F 84AE90"), Middle = Growing.Of(Plant.Round, "649A66 457551 4F5B45 7FB076"),
        Hedge = Growing.Of(Plant.Bush, "5C925C 3E6E4B 3E6E4B 74A868"), Near = Growing.Of(Plant.Round, "3F7250 2C5641 3A3A30 5A8F58"),
        Small = [Growing.Of(Plant.Flower, "FFFFFF FFFFFF FFFFFF F0AF3C", 0.55f)],
    };

    static readonly Scenery wood = Meadow with
    {
        Sky = Colors("2E5A6E 6CA296 CFE0A0"), Far = Colors("86B49A 6A9C80"), Ground = Colors("86B45C 5E904E 2A503A"),
        Back = Growing.Of(Plant.Pine, "5E9478 4A7C68 46685A 7CAA88"), Middle = Growing.Of(Plant.Round, "6CA458 447A48 4F4B3C 92C068"),
        Small = [Growing.Of(Plant.Mushroom, "D8584E 000000 000000 000000", 0.14f), Growing.Of(Plant.Flower, "FFE07A FFE07A FFE07A E08A3A", 0.4f)],
    };

    public static readonly Scenery DeepWood = wood with
    {
        Sky = Colors("24405E 4E8088 B4CCA0"), Light = FromHex("E4F4C8"), Far = Colors("6E9C94 54847C"), Ground = Colors("6E9E5C 4C7E50 22443A"), Path = Colors("D4C094 A08A62"),
        Back = Growing.Of(Plant.Pine, "4A7C70 3A6660 3A544E 668F80"), Middle = Growing.Of(Plant.Pine, "4E8A62 346450 45453C 74AC74"),
        Hedge = Growing.Of(Plant.Bush, "4A8058 325E48 325E48 669A66"), Near = Growing.Of(Plant.Pine, "35624C 244A40 34342E 4C7C58"),
        Small = [Growing.Of(Plant.Mushroom, "7E6AD0 000000 000000 000000", 0.16f), Growing.Of(Plant.Flower, "C8D8FF C8D8FF C8D8FF F0AF3C", 0.3f)],
    };

    static readonly Scenery goldenWood = wood with
    {
        Sky = Colors("3E5480 B8A08A FFE4A8"), Light = FromHex("FFE6A4"), Far = Colors("B8A880 968C64"), Ground = Colors("BCB45C 908844 44403A"), Path = Colors("E8CE98 BE9A66"), Grass = FromHex("C8B658"),
        Back = Growing.Of(Plant.Pine, "8C9A6C 707E58 5A5240 AEB482"), Middle = Growing.Of(Plant.Round, "D89C4C AC6E3C 5A4436 F2C46E"),
        Hedge = Growing.Of(Plant.Bush, "C08E48 8E6438 8E6438 E2B462"), Near = Growing.Of(Plant.Round, "A4643C 704430 3A3028 C88C52"),
        Small = [Growing.Of(Plant.Mushroom, "D8584E 000000 000000 000000", 0.16f), Growing.Of(Plant.Flower, "FFD06A FFD06A FFD06A B8643A", 0.35f)],
    };

    public static readonly Scenery Swamp = new()
    {
        IsWooded = true,
        Sky = Colors("26404A 5A8074 B8C48A"), Light = FromHex("DDEBA0"), Rays = 0.34f, Far = Colors("7A9A80 5E8270"), Ground = Colors("7E9450 58764A 263E34"), Path = Colors("B8A878 8A7A56"), Grass = FromHex("9AB45C"),
        Back = Growing.Of(Plant.Bare, "5E7A6A 4E6A5E 4E6A5E 5E7A6A"), Middle = Growing.Of(Plant.Round, "6E8E50 4A6A46 4A4438 8EAA5C", 0.75f),
        Hedge = Growing.Of(Plant.Bush, "5E7E48 40603E 40603E 7E9A54"), Near = Growing.Of(Plant.Bare, "3E4E44 2C3C38 2C3C38 3E4E44"),
        Small = [Growing.Of(Plant.Mushroom, "B8C84A 000000 000000 000000", 0.25f), Growing.Of(Plant.Stump, "000000 000000 5E4E3C 000000", 0.07f)],
    };

    static readonly Scenery winter = new()
    {
        IsSnowy = true,
        Sky = Colors("3E5E94 86AED0 E4EEF4"), Light = FromHex("FFFFFF"), Rays = 0.4f, Caps = FromHex("FFFFFF"), Far = Colors("AEC8E0 90B2D2"), Ground = Colors("F0F7FC CFE0F0 7C9CC4"), Path = Colors("D8D4D4 AEB4C8"), Grass = FromHex("B4CCE4"),
        Back = Growing.Of(Plant.SnowPine, "8AACC4 7498B6 6C88A4 DCE8F2"), Middle = Growing.Of(Plant.SnowPine, "6490AC 46708E 54505C F4FAFF"),
        Hedge = Growing.Of(Plant.Bush, "E4EFF8 A8C2DC A8C2DC FFFFFF"), Near = Growing.Of(Plant.SnowPine, "446A8C 2E4E70 3C3C4C B8CCE2"),
        Small = [Growing.Of(Plant.Boulder, "B4CAE2 7E9CC0 7E9CC0 F4FAFF", 0.12f)],
    };

    static readonly Scenery nightWood = DeepWood with
    {
        Sky = Colors("141C46 2E4C7C 76A2AC"), Light = FromHex("C4E4FF"), Stars = true, Rays = 0.4f, Far = Colors("4E7290 3C5C7C"), Ground = Colors("5E8A7C 3E6462 1C3042"), Path = Colors("A8B0B4 747E90"), Grass = FromHex("72A08E"),
        Back = Growing.Of(Plant.Pine, "41647C 335268 2E3C4C 587E92"), Middle = Growing.Of(Plant.Pine, "3C6470 284856 2E3040 608E98"),
        Hedge = Growing.Of(Plant.Bush, "3E686A 2A4A50 2A4A50 5E8E8C"), Near = Growing.Of(Plant.Pine, "264450 19313A 22242E 3E606C"),
        Small = [Growing.Of(Plant.Mushroom, "7FD0F6 000000 000000 000000", 0.2f), Growing.Of(Plant.Flower, "D8E4FF D8E4FF D8E4FF FFE9A0", 0.3f)],
    };

    static readonly Scenery hillWood = Meadow with
    {
        Sky = Colors("46507C B48EA0 FFDAB4"), Light = FromHex("FFE9C4"), Caps = FromHex("F4ECE4"), Far = Colors("A8A0A8 8A9494"), Ground = Colors("A2B46C 78905A 384A40"), Path = Colors("DCCCA4 AC9A78"), Grass = FromHex("AABC74"),
        Back = Growing.Of(Plant.Pine, "7C988C 64827A 56625A 98B2A2"), Middle = Growing.Of(Plant.Pine, "6C9870 4A725A 4F4B3C 90B888"),
        Hedge = Growing.Of(Plant.Boulder, "94A08C 64706A 64706A B8C2AC", 0.7f), Near = Growing.Of(Plant.Boulder, "64706A 445050 445050 808E84"),
        Small = [Growing.Of(Plant.Boulder, "A0A898 6C766E 6C766E C4CABA", 0.12f), Growing.Of(Plant.Flower, "FFE4EE FFE4EE FFE4EE F0AF3C", 0.3f)],
    };

    static readonly Scenery snowWood = winter with { Sky = Colors("34588C 7EB0D0 E8F2EE"), Middle = Growing.Of(Plant.SnowPine, "5C9A9C 3C7480 54505C F4FAFF") };
    static readonly Scenery iceDunes = winter with
    {
        Sky = Colors("4A4E92 A490C4 F4D8DC"), Light = FromHex("FFEAF0"), Far = Colors("C0B8E0 A4A4D4"), Ground = Colors("F2ECFA D4D0EE 8684BC"),
        Back = Growing.Of(Plant.Spikes, "B8BCE8 A0A8DC A0A8DC E4E8FC", 0.6f), Middle = Growing.Of(Plant.Spikes, "9CB4E8 7490D0 7490D0 F0F8FF", 0.6f), Near = Growing.Of(Plant.Boulder, "6A74B0 4A5290 4A5290 8E98CC"),
    };
    static readonly Scenery frozenSwamp = winter with
    {
        Sky = Colors("2C5266 6EA4AC D4EAE0"), Light = FromHex("E0FFF4"), Far = Colors("94C0C4 78A8B0"), Ground = Colors("DCF0F0 AED4DA 5C8C9C"),
        Back = Growing.Of(Plant.Bare, "8AB0BC 7AA2B0 7AA2B0 8AB0BC"), Middle = Growing.Of(Plant.Bare, "7C9CB0 5A7C94 5A7C94 7C9CB0"), Near = Growing.Of(Plant.Bare, "466478 32505F 32505F 466478"),
    };
    static readonly Scenery polarNight = winter with
    {
        Sky = Colors("161E4A 2E5486 78C0B4"), Light = FromHex("A8FFE0"), Stars = true, Far = Colors("5A7CAC 486A9C"), Ground = Colors("BCD0EC 8CA8D4 44588E"), Path = Colors("A8B0CC 7C88B0"), Grass = FromHex("9CB4DC"),
        Back = Growing.Of(Plant.SnowPine, "4E7298 426488 3C5A7C A4BCD8"), Middle = Growing.Of(Plant.SnowPine, "3E6488 2C4A6E 3A3C54 C0D4EC"), Hedge = Growing.Of(Plant.Bush, "A8C0E0 6C88B8 6C88B8 D0E0F4"), Near = Growing.Of(Plant.SnowPine, "2A4468 1C3050 2A2C40 7C94BC"),
    };
    static readonly Scenery iceRocks = winter with
    {
        Middle = Growing.Of(Plant.Boulder, "A4C0DE 6E90BC 6E90BC F4FAFF"), Back = Growing.Of(Plant.Spikes, "B4CCE4 9CB8D6 9CB8D6 E4EEF8", 0.8f), Near = Growing.Of(Plant.Boulder, "5478A4 3A5A84 3A5A84 7C9CC4"),
        Small = [Growing.Of(Plant.Crystal, "7FD0F6 000000 000000 000000", 0.06f), Growing.Of(Plant.Boulder, "B4CAE2 7E9CC0 7E9CC0 F4FAFF", 0.12f)],
    };

    public static readonly Scenery Ashes = new()
    {
        Sky = Colors("24102A 7A2430 F08040"), Light = FromHex("FFB468"), Rays = 0.34f, Far = Colors("8A3434 6A2632"), Ground = Colors("8C4C42 64343A 24121E"), Path = Colors("B08270 7E5450"), Grass = FromHex("A0584A"), Lava = FromHex("FF8A2A"), Caps = FromHex("FF9A4A"),
        Back = Growing.Of(Plant.Spikes, "74303A 5E2430 5E2430 A04A3C"), Middle = Growing.Of(Plant.Spikes, "5C2C3A 3E1C2A 3E1C2A C0603C", 0.8f),
        Hedge = Growing.Of(Plant.Boulder, "5E303A 3C1C2A 3C1C2A A0503C", 0.8f), Near = Growing.Of(Plant.Spikes, "3C1E2C 28121E 28121E 6E3430"),
        Small = [Growing.Of(Plant.Boulder, "70404A 44242E 44242E B0603C", 0.16f)],
    };
    static readonly Scenery burntWood = Ashes with { Back = Growing.Of(Plant.Bare, "702C34 5E2430 5E2430 702C34"), Middle = Growing.Of(Plant.Bare, "4E2430 361824 361824 4E2430"), Near = Growing.Of(Plant.Bare, "341A28 22101A 22101A 341A28") };
    static readonly Scenery embers = burntWood with { Stars = true, Sky = Colors("1E1030 5E2048 E8604A"), Far = Colors("74304A 562440"), Ground = Colors("7A4450 56303E 201020") };
    static readonly Scenery ashDesert = Ashes with { Sky = Colors("3A1A2A 9A4434 FFB060"), Far = Colors("A85A44 84403A"), Ground = Colors("B0705A 7E4A44 341C24"), Path = Colors("CCA084 94685A") };
    static readonly Scenery lavaSwamp = Ashes with
    {
        Sky = Colors("14121E 46303A C87838"), Far = Colors("5E3C3C 442A32"), Ground = Colors("6A4A3C 4A322E 1A1216"), Lava = FromHex("FFB02A"),
        Middle = Growing.Of(Plant.Bare, "40282C 2A181E 2A181E 40282C"), Small = [Growing.Of(Plant.Mushroom, "F07A3A 000000 000000 000000", 0.2f)],
    };

    public static readonly BattleStrip Forest = new("bg{0}", Meadow, wood, DeepWood, goldenWood, Swamp, nightWood, hillWood);
    public static readonly BattleStrip IceKingdom = new("w{0}", winter, snowWood, snowWood with { Sky = Colors("3A4C8C 8EA8D4 F0E8F0") }, iceDunes, frozenSwamp, polarNight, iceRocks);
    public static readonly BattleStrip Hellfire = new("hellfire{0}", Ashes, burntWood, embers, ashDesert, lavaSwamp);
}
