using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>Lists the monsters of the stage ladder and of dungeons.</summary>
static class Monsters
{
    /// <summary>
    /// The kinds of monsters on the stage ladder: the probability of each kind in tenths, and the groups of monsters that belong to it. All groups of a kind
    /// are equally likely, so the monsters of a small group appear more often than those of a large one.
    /// </summary>
    public static readonly (int Tenths, eUnitID[][] Groups)[] LadderKinds =
    [
        // damage dealers, with a probability of about 4 in 10
        (4, [GetRanges((Ancientdragon, Dyoungeyestalk))]),
        (1,
        [
            GetRanges((Custodian, Dxcommander)),    // tanks
            GetRanges((Grimknight, Dsteerer)),      // knights
            GetRanges((Rogue, Dnightstalker)),      // assassins
        ]),
        // archers, with a probability of about 1 in 10
        (1, [GetRanges((Archer, Dsatyrarcher))]),
        // healers, with a probability of about 1 in 10
        (1, [GetRanges((White, Dlilith))]),
        // buffers, which strengthen their team, with a probability of about 1 in 10
        (1, [GetRanges((Oracle, Dshaman2))]),
        // dark mages, with a probability of about 1 in 10
        (1, [GetRanges((Ancientlich, Dundeadvampirelady))]),
        // mages, with a probability of about 1 in 10
        (1, [GetRanges((SeaserpentBoss, Dxfireshaman))]),
    ];

    public static readonly eUnitID[] DungeonBosses =
    [
        Dshaman2, Dmara43, Minotaur, Siegeyeti, Titaniumdrake, Dchaoswyvern, Dwatergod, Dwyvern, Woseancient, Ddestroyer,
        Wosearch, Warriortt, Warmonger, Ddemondespot, Goblinking, Goblinravager, Emperor, Destroyer, Decimator, Deathmarshal,
        Deathlord, Grimknight, Blackknight, Dgoliath, Dlordofthedeep, Dmystic, Dxfireshaman, Dfireshaman3,
    ];

    public static readonly eUnitID[] MeleeDungeonMonsters =
        GetRanges((Dabaddon, Dwyvern), (Dcamelmaster, Dsquire), (Dkiller, Dironwheel), (Dgiantporcupine, Dveteran));

    public static readonly eUnitID[] RangedDungeonMonsters =
    [
        .. GetRanges((Dbloodmanipulator, Drichnew), (Desoteric, Dmystic), (Dhighlord, Dincarnation)),
        Dsatyrarcher, Baroncrossbow, Hummingbird, Banebow, Xoverlordbow,
    ];

    /// <summary>The monsters of the material dungeon. A monster that is in two of the three lists appears twice as often as others.</summary>
    public static readonly eUnitID[] MaterialDungeonMonsters = [.. DungeonBosses, .. MeleeDungeonMonsters, .. RangedDungeonMonsters];

    /// <summary>Monsters that never appear on ordinary stages of the ladder, because they are bosses or belong to a dungeon.</summary>
    static readonly HashSet<eUnitID> specialMonsters =
    [
        Flameheart, DragonBoss, SeaserpentBoss, Ancientdragon, Youngdragon, Golddragon, Grimknight, Blackknight, Deathlord,
        Deathmarshal, Decimator, Destroyer, Emperor, Gobocaravan, Goblinravager, Goblinking, Slitherblade, Warmonger, Warriortt,
        Wosearch, Ddestroyer, Dtriplehydra, Minotaur, Siegeyeti, Titaniumdrake, Dchaoswyvern, Dwatergod, Dwyvern, Dmara43,
        Dshaman2, Woseancient,
        .. DungeonBosses,
        .. GetRanges((Dabaddon, Dyoungeyestalk), (Dcamelmaster, Dsteerer), (Desoteric, Dspiderdemon), (Dbloodmanipulator, Dundeadvampirelady)),
    ];

    public static bool IsSpecial(eUnitID unit) => specialMonsters.Contains(unit);
    public static bool IsDungeonBoss(eUnitID unit) => DungeonBosses.Contains(unit);

    /// <summary>All monsters from the first to the last one of each range, in the order of <see cref="eUnitID"/>.</summary>
    static eUnitID[] GetRanges(params ReadOnlySpan<(eUnitID First, eUnitID Last)> ranges)
    {
        List<eUnitID> units = [];
        foreach (var (first, last) in ranges)
            for (eUnitID unit = first; unit <= last; unit++)
                units.Add(unit);
        return [.. units];
    }
}
