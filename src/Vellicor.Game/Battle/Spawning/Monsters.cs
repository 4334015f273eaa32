using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>Which monsters stand where: on the ladder, in dungeons, and those that only come alone.</summary>
static class Monsters
{
    /// <summary>How often each kind comes on the ladder, in tenths, and its groups. Each group comes equally often, however few are in it.</summary>
    public static readonly (int Tenths, eUnitID[][] Groups)[] LadderKinds =
    [
        (4, [Blocks((Ancientdragon, Dyoungeyestalk))]),
        (1, [Blocks((Custodian, Dxcommander)), Blocks((Grimknight, Dsteerer)), Blocks((Rogue, Dnightstalker))]),
        (1, [Blocks((Archer, Dsatyrarcher))]),
        (1, [Blocks((White, Dlilith))]),
        (1, [Blocks((Oracle, Dshaman2))]),
        (1, [Blocks((Ancientlich, Dundeadvampirelady))]),
        (1, [Blocks((SeaserpentBoss, Dxfireshaman))]),
    ];

    public static readonly eUnitID[] DungeonBosses =
    [
        Dshaman2, Dmara43, Minotaur, Siegeyeti, Titaniumdrake, Dchaoswyvern, Dwatergod, Dwyvern, Woseancient, Ddestroyer,
        Wosearch, Warriortt, Warmonger, Ddemondespot, Goblinking, Goblinravager, Emperor, Destroyer, Decimator, Deathmarshal,
        Deathlord, Grimknight, Blackknight, Dgoliath, Dlordofthedeep, Dmystic, Dxfireshaman, Dfireshaman3,
    ];

    public static readonly eUnitID[] MeleeDungeonMonsters =
        Blocks((Dabaddon, Dwyvern), (Dcamelmaster, Dsquire), (Dkiller, Dironwheel), (Dgiantporcupine, Dveteran));

    public static readonly eUnitID[] RangedDungeonMonsters =
    [
        .. Blocks((Dbloodmanipulator, Drichnew), (Desoteric, Dmystic), (Dhighlord, Dincarnation)),
        Dsatyrarcher, Baroncrossbow, Hummingbird, Banebow, Xoverlordbow,
    ];

    /// <summary>Whoever stands in two of the lists comes twice as often.</summary>
    public static readonly eUnitID[] MaterialDungeonMonsters = [.. DungeonBosses, .. MeleeDungeonMonsters, .. RangedDungeonMonsters];

    /// <summary>Too great, or too strange, for an ordinary wave.</summary>
    static readonly HashSet<eUnitID> special =
    [
        Flameheart, DragonBoss, SeaserpentBoss, Ancientdragon, Youngdragon, Golddragon, Grimknight, Blackknight, Deathlord,
        Deathmarshal, Decimator, Destroyer, Emperor, Gobocaravan, Goblinravager, Goblinking, Slitherblade, Warmonger, Warriortt,
        Wosearch, Ddestroyer, Dtriplehydra, Minotaur, Siegeyeti, Titaniumdrake, Dchaoswyvern, Dwatergod, Dwyvern, Dmara43,
        Dshaman2, Woseancient,
        .. DungeonBosses,
        .. Blocks((Dabaddon, Dyoungeyestalk), (Dcamelmaster, Dsteerer), (Desoteric, Dspiderdemon), (Dbloodmanipulator, Dundeadvampirelady)),
    ];

    public static bool IsSpecial(eUnitID unit) => special.Contains(unit);
    public static bool IsDungeonBoss(eUnitID unit) => DungeonBosses.Contains(unit);

    static eUnitID[] Blocks(params ReadOnlySpan<(eUnitID First, eUnitID Last)> blocks)
    {
        List<eUnitID> units = [];
        foreach (var (first, last) in blocks)
            for (eUnitID unit = first; unit <= last; unit++)
                units.Add(unit);
        return [.. units];
    }
}
