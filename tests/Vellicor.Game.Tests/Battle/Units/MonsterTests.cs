/*
 * Puts units into a headless battle and checks their number, positions, strength, skills, rings
 * and clean-up. A test opens a Field (or a whole Headless game in one case), chooses battle, stage
 * or level, creates units through the UnitManager and reads their stats. Much of the state lies in
 * singletons such as DataManager, Raid and UIManager, so battle, level and ladder must be set
 * before the units are created, and the Field is disposed at the end. ChooseBattle, CreateMonster
 * and MeasureMonster carry the balance tests, which compare numbers with a tolerance of a quarter.
 * The tests of other players' heroes use PlaceHeroesOfFourPlayers or ChooseOpponent instead.
 */
using System.Numerics;
using static Vellicor.Game.eUnitRank;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Which units a battle has, where they stand, how strong they are, and which skills they have.</summary>
public class MonsterTests
{
    /// <summary>
    /// Passed as the group of a monster that CreateMonster makes on its own.
    /// </summary>
    const int NoGroup = -1;

    /// <summary>Main servers with different rules.</summary>
    const int OldServer = 2, NewServer = 20;

    /// <summary>Stands for a unit without a ring.</summary>
    const string None = "";

    /// <summary>The strength of a monster on up to twenty levels, from the lowest to the highest.</summary>
    static List<(int Level, long Attack, long Health)> MeasureMonstersOfTwentyLevels(eGameType battle, eUnitRank rank, int server, int highestLevel)
    {
        List<(int, long, long)> monsters = [];
        // The step is a twentieth of the highest level, but at least 1, because a step of 0 would
        // never end the loop. A highest level of 1000 gives the levels 1, 51, 101 and so on up to
        // 951, and one of 15 gives each level from 1 to 15.
        for (int level = 1; level <= highestLevel; level += Math.Max(1, highestLevel / 20))
        {
            // Each level gets a Field of its own inside MeasureMonster, so no unit of an easier
            // level can influence a harder one.
            var (attack, health) = MeasureMonster(battle, level, rank, server);
            monsters.Add((level, attack, health));
        }
        return monsters;
    }

    /// <summary>
    /// Lets the game itself choose the monsters, their ranks and their positions, unlike
    /// CreateMonster, which prescribes them. The caller owns the returned Field and must dispose
    /// it.
    /// </summary>
    static Field CreateMonstersOfStage(int stage, eStageMode region = eStageMode.Forest)
    {
        var field = new Field(stage: stage);
        field.Game.ChangeLadder(region, slidesToNewBackground: false);
        field.Units.CreateUnit(eUnitTeam.Enemy, destroy: false);
        // Assert.All passes on an empty list, so a stage without monsters would otherwise satisfy
        // the test of ranks.
        Assert.NotEmpty(field.Units.GetEnemyList());
        return field;
    }

    /// <summary>The monsters of a hundred battles on the same stage.</summary>
    static List<eUnitID[]> MeetHundredWaves()
    {
        // One Field serves for the whole series, so the waves differ only by what the game draws
        // anew each time.
        using var field = new Field(stage: 201);
        List<eUnitID[]> waves = [];
        for (int i = 0; i < 100; i++)
        {
            // Here the former wave has to go first. If it stayed, the second list would hold
            // eighteen monsters instead of nine.
            field.Units.CreateUnit(eUnitTeam.Enemy, destroy: true);
            // Keeps the IDs and not the units, because the units are replaced by the next wave and
            // the Field is disposed before the caller sees the result.
            waves.Add([.. field.Units.GetEnemyList().Select(enemy => enemy.unitID)]);
        }
        return waves;
    }

    /// <summary>The skills that a monster with this job has on stage 500.</summary>
    static eSkillID[] GetSkillsOfMonster(eUnitJob job, eStageMode region)
    {
        using var field = new Field();
        field.Game.ChangeLadder(region, slidesToNewBackground: false);
        // The stage is set after the ladder, so that 500 holds whatever stage the change of ladder
        // selects.
        field.Game.SetCurrentStage(500);
        // Takes the first unit with this job in the order of the enum's values. Both regions
        // therefore get the same unit, and a difference in skills can only come from the region. A
        // job without a unit throws here.
        eUnitID monster = Enum.GetValues<eUnitID>().First(unit => Util.GetUnitJob(unit) == job);
        // The spread copies the IDs into an array while the Field still exists.
        return [.. CreateMonster(field, monster, Normal).GetSkillList().Select(skill => skill.skillID)];
    }

    /// <summary>
    /// Reads the stats with the numbers 0 to 3, so it depends on the order of eStatType, which must
    /// match the order of the arrays that hold the shown stats. The query is lazy: the stats are
    /// read only when the assertion runs through them, and the unit must still exist then.
    /// </summary>
    static IEnumerable<long> GetAttackHealthAndDefences(Unit unit) => Enumerable.Range(0, 4).Select(stat => unit.GetStatLongValue((eStatType)stat));

    /// <summary>Places the heroes of the player and of three others, who fight together.</summary>
    static Field PlaceHeroesOfFourPlayers(eGameType battle)
    {
        var field = new Field(battle);
        UIManager.Instance.Init();
        field.Game.InitBG();
        // The three others get the user numbers 2, 3 and 4, so that they can be told apart.
        List<UserData> others = [.. Enumerable.Range(2, 3).Select(userNo => new UserData { userSaveData = { no = userNo } })];
        // The two methods expect different lists. The one for the map takes only the others and
        // adds the player's team itself. The other one gets the player in the list, and in first
        // place, on which the test of the player's own hero relies.
        if (battle == eGameType.WorldMapDungeon)
            field.Units.CreateTeamsOfFriendsAndPlayer(others);
        else
            field.Units.CreateOneHeroOfEachPlayer([DataManager.Instance.userData, .. others], eUnitTeam.Ally);
        return field;
    }

    /// <summary>
    /// Searches the scene below the root of the world instead of asking the UnitManager, so a flag
    /// that was left behind after its team had gone would still be counted.
    /// </summary>
    static int CountFlags(Field field) => field.Play.World.Root.GetComponentsInChildren<TeamFlag>().Count();

    /// <summary>
    /// Prepares two parties of different sizes, three heroes for ordinary battles and one for the
    /// islands, so that the number of allies shows which party was used.
    /// </summary>
    static Field ChooseBattleWithTwoTeams(eGameType battle)
    {
        var field = new Field(battle);
        field.Game.islandLevel = 2;
        Field.SetParty(level: 1, count: 3);
        // Puts one hero into the team for the islands through a position that is separate from the
        // one in the ordinary party. Without this, the island would have no hero to send.
        DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!.islandPosition = eUnitPosition.C;
        return field;
    }

    /// <summary>Creates all heroes and monsters of the present battle.</summary>
    static void CreateUnitsOfBothSides(Field field)
    {
        // Each kind of battle has a method of its own for creating both sides. Battles other than
        // the two named here are treated as islands, so a test with a further kind needs a case of
        // its own.
        switch (field.Game.GetCurrentGameType())
        {
            case eGameType.Stage: field.Units.CreateAllUnits(); break;
            case eGameType.InfinityDungeon: field.Units.CreateAllUnitsOfInfinityDungeon(); break;
            default: field.Units.CreateAllUnitsOfIsland(); break;
        }
    }

    /// <summary>
    /// Creates exactly one monster of a given kind and rank at a fixed position, so that neither
    /// chance nor the stage decides what is measured. Battle and level still count, and must be set
    /// before.
    /// </summary>
    static Unit CreateMonster(Field field, eUnitID unitID, eUnitRank rank) =>
        field.Units.CreateUnit(eUnitTeam.Enemy, unitID, eUnitPosition.B, null, rank, NoGroup);

    /// <summary>The unit of measure for the strength of all monsters.</summary>
    static (long Attack, long Health) OrdinaryMonsterOfStage100 { get; } = MeasureMonster(eGameType.Stage, level: 100, Normal);

    /// <summary>
    /// How many ordinary monsters of stage 100 a monster outweighs. The level is that of the dungeon, the island or the raid, the floor or the stage. Whoever
    /// balances a battle anew writes the new strength here. A quarter more or less is allowed.
    /// </summary>
    [Theory]
    //          server  battle                          level  rank                 attack  health
    [InlineData(20,     eGameType.Stage,                100,   Elite,               2,      4.8)]
    [InlineData(20,     eGameType.Stage,                500,   StageBoss,           19,     630)]
    [InlineData(2,      eGameType.Stage,                500,   StageBoss,           25,     1400)]
    [InlineData(20,     eGameType.Dungeon,              1,     DungeonBoss,         0.072,  1.1)]
    [InlineData(20,     eGameType.Dungeon,              19,    DungeonBoss,         97,     3700)]
    [InlineData(2,      eGameType.Dungeon,              19,    DungeonBoss,         74,     2800)]
    [InlineData(20,     eGameType.InfinityDungeon,      10,    Elite,               2300,   500_000)]
    [InlineData(20,     eGameType.InfinityDungeon,      10,    InfinityDungeonBoss, 13_000, 4_600_000)]
    [InlineData(20,     eGameType.MaterialDungeon,      7,     MaterialEnemy,       6.5,    14_000)]
    [InlineData(20,     eGameType.ResourcesIslandVSCom, 1,     Elite,               4,      410)]
    [InlineData(20,     eGameType.ResourcesIslandVSCom, 3,     InfinityDungeonBoss, 1900,   520_000)]
    [InlineData(20,     eGameType.WorldMapDungeon,      4,     WorldMapDungeonBoss, 55,     24_000)]
    [InlineData(2,      eGameType.WorldMapDungeon,      4,     WorldMapDungeonBoss, 120,    120_000)]
    [InlineData(20,     eGameType.Raid,                 5,     RaidBoss,            47,     20_000)]
    [InlineData(2,      eGameType.Raid,                 5,     RaidBoss,            160,    310_000)]
    public void Each_kind_of_battle_has_monsters_of_its_own_strength(int server, eGameType battle, int level, eUnitRank rank, float attack, float health)
    {
        // The divisor below is a normal fighter on stage 100 of main server 20. The rows for
        // server 2 are compared with this same monster, so rows of different servers can be
        // compared with each other.
        var monster = MeasureMonster(battle, level, rank, server);

        // The cast makes this a division of floats, without which 0.072 would become 0. An
        // expected 2 accepts everything from 1.5 to 2.5.
        AssertIsAbout(attack, (float)monster.Attack / OrdinaryMonsterOfStage100.Attack, "attack");
        AssertIsAbout(health, (float)monster.Health / OrdinaryMonsterOfStage100.Health, "health");
    }

    /// <summary>
    /// The highest level is where the measuring stops, not necessarily a limit of the game. A row
    /// costs one battle per measured level and server.
    /// </summary>
    [Theory]
    //          battle                          rank                 highest level
    [InlineData(eGameType.Stage,                Normal,              1000)]
    [InlineData(eGameType.Dungeon,              DungeonBoss,         20)]
    [InlineData(eGameType.InfinityDungeon,      InfinityDungeonBoss, 20)]
    [InlineData(eGameType.MaterialDungeon,      MaterialEnemy,       15)]
    [InlineData(eGameType.ResourcesIslandVSCom, Elite,               10)]
    [InlineData(eGameType.WorldMapDungeon,      WorldMapDungeonBoss, 5)]
    [InlineData(eGameType.Raid,                 RaidBoss,            20)]
    public void Monsters_get_stronger_from_level_to_level(eGameType battle, eUnitRank rank, int highestLevel)
    {
        // Both servers are checked within one test, so the messages below name the server to show
        // whose rules failed.
        foreach (int server in (ReadOnlySpan<int>)[OldServer, NewServer])
        {
            var monsters = MeasureMonstersOfTwentyLevels(battle, rank, server, highestLevel);

            // Pairs each level with the next measured one: the levels 1, 51 and 101 give the pairs
            // 1 and 51, then 51 and 101. The last level has no partner, and Zip drops it.
            foreach (var (easier, harder) in monsters.Zip(monsters.Skip(1)))
            {
                // Equal strength fails as well, so rounding must not make two neighbouring levels
                // the same.
                Assert.True(harder.Attack > easier.Attack, $"Server {server}: {easier}, {harder}");
                Assert.True(harder.Health > easier.Health, $"Server {server}: {easier}, {harder}");
            }
        }
    }

    [Fact]
    public void The_same_stage_is_much_harder_in_the_ice_kingdom_and_again_in_hellfire()
    {
        // The order matters: each attack is compared with the one before it.
        long[] attacks = [.. new[] { eStageMode.Forest, eStageMode.IceKingdom, eStageMode.Hellfire }.Select(MeasureAttack)];

        // Both limits are included. If the attack in the forest were 100, the ice kingdom would
        // have to give 200 to 800. As hellfire is measured against the ice kingdom, it may be 4 to
        // 64 times as hard as the forest.
        Assert.InRange(attacks[1], 2 * attacks[0], 8 * attacks[0]);
        Assert.InRange(attacks[2], 2 * attacks[1], 8 * attacks[1]);

        static long MeasureAttack(eStageMode ladder)
        {
            using var field = new Field(stage: 100);
            field.Game.ChangeLadder(ladder, slidesToNewBackground: false);
            // Sets stage 100 once more, because the comparison only holds if the three ladders
            // stand at the same stage after the change.
            field.Game.SetCurrentStage(100);
            return CreateMonster(field, eUnitID.Fighter, Normal).GetStatLongValue(eStatType.Attack);
        }
    }

    [Fact]
    public void Fighters_resist_weapons_better_and_mages_magic()
    {
        // Both monsters stand in the same battle with the same rank, so only their kind can turn
        // the two defences around.
        using var field = new Field(stage: 100);

        Unit fighter = CreateMonster(field, eUnitID.Fighter, Normal);
        Unit mage = CreateMonster(field, eUnitID.Goldmage, Normal);

        Assert.True(fighter.GetStatLongValue(eStatType.Defence) > fighter.GetStatLongValue(eStatType.MagicDefence));
        Assert.True(mage.GetStatLongValue(eStatType.Defence) < mage.GetStatLongValue(eStatType.MagicDefence));
    }

    /// <summary>Whoever balances monsters anew writes the new parts here. A quarter more or less is allowed.</summary>
    [Theory]
    //          stage  rank
    [InlineData(100,   Normal)]
    [InlineData(500,   StageBoss)]
    public void The_armour_of_a_fighter_stops_half_of_the_blow_of_an_equal_fighter_and_a_quarter_of_such_magic(int stage, eUnitRank rank)
    {
        using var field = new Field(stage: stage);

        Unit fighter = CreateMonster(field, eUnitID.Fighter, rank);

        // Kept as a float so that the divisions below give fractions. No blow is struck here: the
        // test compares the bare stats of one fighter, whose own attack stands for that of an
        // equal opponent.
        float attack = fighter.GetStatLongValue(eStatType.Attack);
        // With a quarter of tolerance, 0.55 accepts 0.41 to 0.69, and the 0.25 below accepts 0.19
        // to 0.31, so the two ranges don't overlap.
        AssertIsAbout(0.55f, fighter.GetStatLongValue(eStatType.Defence) / attack, "armour");
        AssertIsAbout(0.25f, fighter.GetStatLongValue(eStatType.MagicDefence) / attack, "armour against magic");
    }

    /// <summary>Fighters stand in front, so they take most of the blows.</summary>
    [Theory]
    [InlineData(eGameType.WorldMapDungeon, WorldMapDungeonBoss, 5)]
    [InlineData(eGameType.Raid,            RaidBoss,            6)]
    public void Of_the_strongest_bosses_fighters_have_more_health_than_archers(eGameType battle, eUnitRank rank, int level)
    {
        // Both are measured on the default main server with the same battle, level and rank, so
        // that only the kind of monster differs.
        var fighter = MeasureMonster(battle, level, rank, monster: eUnitID.Fighter);
        var archer = MeasureMonster(battle, level, rank, monster: eUnitID.Archer);

        // Asks for a clear lead of more than a fifth. With 100 million health for the archer, the
        // fighter needs more than 120 million.
        Assert.True(fighter.Health > 1.2f * archer.Health, $"{fighter}, {archer}");
    }

    /// <summary>
    /// The rates in percent. Those of bosses follow from the level of their battle, those of other monsters from the stage. Whoever balances them anew writes the
    /// new rates here. A quarter more or less is allowed.
    /// </summary>
    [Theory]
    //          server  battle                     level  rank                 resistance  haste  cooldown
    [InlineData(1,      eGameType.Stage,           150,   Elite,               0.4f,       3.4f,  4.7f)]
    [InlineData(20,     eGameType.Stage,           150,   Elite,               0.08f,      0.14f, 0.15f)]
    [InlineData(20,     eGameType.Dungeon,         19,    DungeonBoss,         6.1f,       6.1f,  0.039f)]
    [InlineData(2,      eGameType.Dungeon,         19,    DungeonBoss,         2.5f,       2.5f,  80f)]
    [InlineData(20,     eGameType.InfinityDungeon, 10,    InfinityDungeonBoss, 0.15f,      0.3f,  4.1f)]
    [InlineData(20,     eGameType.MaterialDungeon, 7,     MaterialEnemy,       28f,        28f,   0.004f)]
    [InlineData(20,     eGameType.WorldMapDungeon, 5,     WorldMapDungeonBoss, 0.27f,      13f,   0.57f)]
    [InlineData(2,      eGameType.Raid,            5,     RaidBoss,            1.9f,       19f,   27f)]
    public void In_each_kind_of_battle_monsters_have_their_own_resistance_speed_and_cooldowns(int server, eGameType battle, int level, eUnitRank rank,
        float resistance, float haste, float cooldown)
    {
        using Field field = ChooseBattle(battle, level, server);

        // The kind of monster is the same in each row, so the differences come from server,
        // battle, level and rank.
        Unit monster = CreateMonster(field, eUnitID.Fighter, rank);

        AssertIsAbout(resistance, monster.GetStatFloatValuePercent(eStatType.Resist), "resistance");
        AssertIsAbout(haste, monster.GetStatFloatValuePercent(eStatType.Haste), "haste");
        // The tolerance is relative, so small rates are checked strictly: an expected 0.004
        // percent accepts only 0.003 to 0.005.
        AssertIsAbout(cooldown, monster.GetStatFloatValuePercent(eStatType.Cooltime), "cooldown");
    }

    /// <summary>
    /// The same level of 5 serves for all four battles. On the ladder it is the stage, in the
    /// others the level of the dungeon or the raid.
    /// </summary>
    [Theory]
    [InlineData(eGameType.Stage,           Normal,              true)]
    [InlineData(eGameType.Dungeon,         DungeonBoss,         true)]
    [InlineData(eGameType.WorldMapDungeon, WorldMapDungeonBoss, false)]
    [InlineData(eGameType.Raid,            RaidBoss,            false)]
    public void The_giants_of_the_world_map_and_of_raids_cant_evade(eGameType battle, eUnitRank rank, bool canEvade)
    {
        using Field field = ChooseBattle(battle, level: 5);

        Unit monster = CreateMonster(field, eUnitID.Fighter, rank);

        // Only asks whether the rate is above zero, so a new balance of evasion doesn't touch this
        // test as long as giants stay at zero.
        Assert.Equal(canEvade, monster.GetStatFloatValue(eStatType.Evade) > 0f);
    }

    /// <summary>
    /// Some rates of a monster on stage 500, in percent. Main servers 1 and 2 have their own. Whoever balances them anew writes the new rates here. A quarter more
    /// or less is allowed.
    /// </summary>
    [Theory]
    //          server  stat                      percent
    [InlineData(20,     eStatType.CriticalDamage, 0.25f)]
    [InlineData(20,     eStatType.Hit,            0.51f)]
    [InlineData(20,     eStatType.Tough,          0.43f)]
    [InlineData(20,     eStatType.DamageReduce,   0.13f)]
    [InlineData(2,      eStatType.Critical,       4.4f)]
    [InlineData(2,      eStatType.Evade,          1.8f)]
    [InlineData(7,      eStatType.Evade,          2.7f)]
    public void On_stage_500_monsters_have_these_rates(int server, eStatType stat, float percent)
    {
        using var field = new Field(stage: 500, mainServer: server);

        // The rank is given here and not derived from the stage, so this is a normal monster
        // although stage 500 belongs to a boss.
        Unit monster = CreateMonster(field, eUnitID.Fighter, Normal);

        AssertIsAbout(percent, monster.GetStatFloatValuePercent(stat), $"{stat}");
    }

    /// <summary>
    /// Creates one monster in a battle of its own, reads two numbers and disposes the battle.
    /// Callers can therefore measure several monsters in a row without any of them meeting. The
    /// defaults, main server 20 and a fighter, are those of the yardstick
    /// OrdinaryMonsterOfStage100, so changing them shifts the expected numbers of the balance
    /// tests.
    /// </summary>
    static (long Attack, long Health) MeasureMonster(eGameType battle, int level, eUnitRank rank, int server = 20, eUnitID monster = eUnitID.Fighter)
    {
        using Field field = ChooseBattle(battle, level, server);
        Unit unit = CreateMonster(field, monster, rank);
        return (unit.GetStatLongValue(eStatType.Attack), unit.GetMaxHP());
    }

    /// <summary>Allows a quarter more or less, so that the monsters can be balanced without new numbers here.</summary>
    static void AssertIsAbout(float expected, float actual, string name) =>
        Assert.True(MathF.Abs(actual - expected) <= expected / 4f, $"The monster's {name} is {actual:0.###}, and not about {expected:0.###}.");

    /// <summary>The opponents in the basement, which is a dungeon, are heroes of other players.</summary>
    [Theory]
    //          floor  attack  rates, both in percent of what the same heroes have elsewhere
    [InlineData(1,     30,     30)]
    [InlineData(8,     65,     65)]
    [InlineData(14,    95,     95)]
    [InlineData(15,    510,    102)]
    [InlineData(19,    600,    120)]
    public void On_later_floors_of_the_basement_the_opponents_are_stronger(int floor, int attackPercent, int ratePercent)
    {
        const float usualHaste = 10f;
        using var field = new Field(eGameType.BasementDungeon, floor);
        Unit opponent = field.CreateMonster(eUnitTeam.Enemy);    // has an attack of 100 elsewhere
        // Sets the usual rate, to which the floor is applied when the stat is read. On floor 8, a
        // haste of 10 is read as 6.5, which is 65 percent of the usual.
        opponent.SetStatFloatValue(eStatType.Haste, usualHaste);

        // As the usual attack is 100, the attack is itself the percentage. Between floors 14 and
        // 15 it leaps from 95 to 510, while the rates only go from 95 to 102.
        Assert.Equal(attackPercent, opponent.GetStatLongValue(eStatType.Attack));
        // The tolerance of half a point absorbs the rounding of floats.
        Assert.Equal(ratePercent, 100f * opponent.GetStatFloatValuePercent(eStatType.Haste) / usualHaste, tolerance: 0.5f);
    }

    /// <summary>Starts a game in which the player has chosen a level of a dungeon, an island or a raid.</summary>
    static Field ChooseBattle(eGameType battle, int level, int mainServer = 20)
    {
        // Writes the level to each place from which a kind of battle may take it: stage, island,
        // dungeon and raid. A caller needn't know which one counts for its battle. The caller
        // disposes the returned Field.
        var field = new Field(battle, stage: level, mainServer: mainServer);
        // The dungeons on the map are stored in a list from 0, while levels start at 1, so level 4
        // is the entry with index 3. The list is only accessed for battles on the map, because the
        // level of another battle, such as stage 500, needn't have an entry.
        List<WorldMapDungeonInfo> mapDungeons = DataManager.Instance.userData.worldMapDungeonData.dungeonList;
        field.Game.islandLevel = level;
        field.Game.SetDungeonLevel(new DungeonInfo(eDungeonType.Swamp), level);
        Raid.Instance.level = level;
        if (battle == eGameType.WorldMapDungeon)
            field.Game.SetWorldMapDungeon(DungeonOnMap.Build(new SceneObject("land"), mapDungeons[level - 1]));
        return field;
    }

    /// <summary>
    /// The rank counts as well as the battle: on level 10 of the infinity dungeon, an elite monster
    /// has skills of level 1 and the boss has skills of level 100. In a raid of level 50, the
    /// formula would give 50 × 50 + 100 = 2600, so this row checks the limit of 600.
    /// </summary>
    [Theory]
    //          battle                     its level  rank                 level of its skills
    [InlineData(eGameType.Dungeon,         20,        DungeonBoss,         4)]      // 1.07 ^ 20, rounded up
    [InlineData(eGameType.InfinityDungeon, 10,        Elite,               1)]
    [InlineData(eGameType.InfinityDungeon, 10,        InfinityDungeonBoss, 100)]    // 10 × 10
    [InlineData(eGameType.MaterialDungeon, 7,         MaterialEnemy,       210)]    // 7 × 30
    [InlineData(eGameType.WorldMapDungeon, 4,         WorldMapDungeonBoss, 25)]     // a thirtieth of its own level of 750
    [InlineData(eGameType.Raid,            5,         RaidBoss,            350)]    // 5 × 50, and 100
    [InlineData(eGameType.Raid,            50,        RaidBoss,            600)]    // the highest level of these skills
    public void The_skills_of_bosses_grow_with_the_level_of_their_battle(eGameType battle, int level, eUnitRank rank, int skillLevel)
    {
        using Field field = ChooseBattle(battle, level);

        Unit monster = CreateMonster(field, eUnitID.Flameheart, rank);

        // Without skills, the check below would pass without having compared anything.
        Assert.NotEmpty(monster.GetSkillList());
        Assert.All(monster.GetSkillList(), skill => Assert.Equal(skillLevel, skill.level));
    }

    /// <summary>
    /// The rows share one battle, level and kind of monster, so the number of skills depends on the
    /// rank alone.
    /// </summary>
    [Theory]
    //          rank                 skills
    [InlineData(WorldMapDungeonBoss, 5)]
    [InlineData(Elite,               5)]
    [InlineData(InfinityDungeonBoss, 6)]
    [InlineData(MaterialEnemy,       6)]
    public void Some_bosses_have_a_skill_that_protects_them_in_addition_to_the_five_of_their_job(eUnitRank rank, int skillCount)
    {
        using Field field = ChooseBattle(eGameType.InfinityDungeon, level: 10);

        Unit fighter = CreateMonster(field, eUnitID.Fighter, rank);

        // Shows that the skills of the job come first, and that the protecting skill doesn't push
        // them back.
        Assert.Equal(Blow, fighter.GetSkillList()[0].skillID);    // the first one of a fighter
        Assert.Equal(skillCount, fighter.GetSkillList().Count);
    }

    [Theory]
    //          boss                battle             rank         skills
    [InlineData(eUnitID.Flameheart, eGameType.Dungeon, DungeonBoss, new[] { PhysicsShield, EarthQuake })]
    [InlineData(eUnitID.Kensai,     eGameType.Raid,    RaidBoss,    new[] { Meteo, GroundRockHit })]
    public void The_bosses_of_dungeons_and_raids_have_two_skills_of_their_own(eUnitID boss, eGameType battle, eUnitRank rank, eSkillID[] skills)
    {
        using Field field = ChooseBattle(battle, level: 5);

        Unit monster = CreateMonster(field, boss, rank);

        // Compares the whole sequence, so a third skill or another order fails too.
        Assert.Equal(skills, monster.GetSkillList().Select(skill => skill.skillID));
    }

    [Fact]
    public void In_matches_heroes_have_more_health_the_further_the_player_has_come_so_that_the_fight_lasts()
    {
        // The yardstick already has the highest cleared stage of this test. As it must equal the
        // beginner in a match, this also shows that progress alone gives nothing outside matches.
        var usual = MeasureHero(eGameType.Training, clearedStage: 30_000);
        var beginner = MeasureHero(eGameType.PvP, clearedStage: 1000);
        var advanced = MeasureHero(eGameType.PvP, clearedStage: 3000);
        var veteran = MeasureHero(eGameType.PvP, clearedStage: 30_000);
        var veteranInDungeon = MeasureHero(eGameType.Dungeon, clearedStage: 30_000);

        // Compares attack and health together. At 1000 cleared stages, the bonus hasn't begun.
        Assert.Equal(usual, beginner);
        Assert.InRange(advanced.Health, 5 * usual.Health, 20 * usual.Health);
        // Measured against the advanced player, not the usual hero. Both ranges together allow a
        // veteran 10 to 200 times the usual health.
        Assert.InRange(veteran.Health, 2 * advanced.Health, 10 * advanced.Health);
        // Only health may grow. If attack grew with it, fights wouldn't last longer.
        Assert.Equal(usual.Attack, veteran.Attack);
        Assert.Equal(usual, veteranInDungeon);
    }

    [Fact]
    public void In_the_material_dungeon_heroes_hit_harder_the_more_of_them_live()
    {
        var usual = MeasureHero(eGameType.Training);

        // Each number of heroes is measured in a new battle and includes the measured hero.
        long[] attacks = [.. new[] { 2, 5, 10, 15, 16 }.Select(heroes => MeasureHero(eGameType.MaterialDungeon, livingHeroes: heroes).Attack)];

        // A sequence that equals its sorted copy never falls. Together with the check for distinct
        // values, this means that each step is a real gain.
        Assert.Equal(attacks.Order(), attacks);
        Assert.Distinct(attacks);
        // With sixteen heroes the attack is exactly the usual one, so fewer heroes are a handicap
        // and sixteen are no bonus. With two, a quarter to a half of it remains.
        Assert.Equal(usual.Attack, attacks[^1]);
        Assert.InRange(attacks[0], usual.Attack / 4, usual.Attack / 2);
    }

    /// <summary>Guild members send their heroes, but their research doesn't count for the player.</summary>
    [Fact]
    public void In_the_material_dungeon_the_heroes_of_others_are_weaker_than_the_players()
    {
        // Sixteen living heroes give the full attack, as the test above shows, so the only
        // difference left is whose hero it is.
        var own = MeasureHero(eGameType.MaterialDungeon, livingHeroes: 16);
        var borrowed = MeasureHero(eGameType.MaterialDungeon, livingHeroes: 16, isOwn: false);

        // Multiplies before dividing, because 3 / 4 alone would be 0 in whole numbers.
        Assert.InRange(borrowed.Attack, own.Attack / 2, own.Attack * 3 / 4);
        Assert.InRange(borrowed.Health, own.Health / 2, own.Health * 3 / 4);
    }

    /// <summary>
    /// Measures one hero under chosen conditions in a battle of its own. Health is read here from
    /// the stat Stamina, whereas MeasureMonster takes the maximum of the health points, so the
    /// results of the two methods aren't meant to be compared.
    /// </summary>
    static (long Attack, long Health) MeasureHero(eGameType battle, int clearedStage = 1, int livingHeroes = 1, bool isOwn = true)
    {
        using var field = new Field(battle);
        // Set before the hero is created, so that the hero starts with the player's progress.
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, clearedStage);
        Unit hero = field.CreateHero(eUnitID.Lord, level: 5000);
        if (isOwn)
            hero.hero!.MarkAsOwnHeroAmongAllies();
        // Starts at 1 because the measured hero is one of the living: sixteen heroes mean fifteen
        // companions. The stats are read only after the companions have arrived, because the
        // attack depends on their number.
        for (int i = 1; i < livingHeroes; i++)
            field.CreateMonster(eUnitTeam.Ally);
        return (hero.GetStatLongValue(eStatType.Attack), hero.GetStatLongValue(eStatType.Stamina));
    }

    [Fact]
    public void Monsters_get_stronger_when_a_hero_has_died_but_keep_their_health()
    {
        using var field = new Field(stage: 100);
        Unit monster = CreateMonster(field, eUnitID.Fighter, Normal);
        // Plain units on the side of the allies serve as heroes, since only the number of the
        // living matters here.
        Unit[] heroes = [.. Enumerable.Range(0, 3).Select(_ => field.CreateMonster(eUnitTeam.Ally))];
        // Read after the heroes have come, because their number influences the strength of the
        // monster.
        long previousAttack = monster.GetStatLongValue(eStatType.Attack);
        long previousHealth = monster.GetMaxHP();

        heroes[0].DieAtOnce();
        // Lets the game run for a second, so a rise that isn't there at the moment of death is
        // seen as well.
        Wait(seconds: 1f);

        // One monster for three heroes becomes one for two. The attack must rise by 5 to 30
        // percent, not in proportion to that number, which would be 50 percent.
        Assert.InRange(monster.GetStatLongValue(eStatType.Attack), previousAttack * 1.05, previousAttack * 1.3);
        Assert.Equal(previousHealth, monster.GetMaxHP());
    }

    /// <summary>The strength of monsters follows from their number for each living hero. Without heroes, there is no such number.</summary>
    [Fact]
    public void Monsters_are_as_strong_as_at_first_when_all_heroes_have_died()
    {
        using var field = new Field(stage: 100);
        Unit monster = CreateMonster(field, eUnitID.Fighter, Normal);
        Unit[] heroes = [.. Enumerable.Range(0, 3).Select(_ => field.CreateMonster(eUnitTeam.Ally))];
        long previousAttack = monster.GetStatLongValue(eStatType.Attack);

        // On the way, one monster faces three, two, one and at last no hero. The ratio rises to
        // 1/2 and 1 before a division by zero would follow, so the check also fails if the attack
        // stays at one of the values in between.
        foreach (Unit hero in heroes)
            hero.DieAtOnce();

        Assert.Equal(previousAttack, monster.GetStatLongValue(eStatType.Attack));
    }

    /// <summary>A team has nine positions: A, B and C in front, D, E and F behind them, and G, H and I at the back.</summary>
    [Theory]
    //          stage  region                 positions
    [InlineData(9,     eStageMode.Forest,     "BDF")]
    [InlineData(10,    eStageMode.Forest,     "BDEF")]
    [InlineData(150,   eStageMode.Forest,     "ABCDEFHI")]
    [InlineData(201,   eStageMode.Forest,     "ABCDEFGHI")]
    [InlineData(5,     eStageMode.IceKingdom, "ABCDEFGHI")]    // where only strong players come
    [InlineData(500,   eStageMode.Forest,     "E")]            // a boss who fights alone
    public void The_first_stages_have_fewer_monsters(int stage, eStageMode region, string positions)
    {
        using Field field = CreateMonstersOfStage(stage, region);

        // Joins the names of the positions, so the enum's members must keep their single letters.
        // The order of the list is checked too: the monsters have to come from front to back.
        Assert.Equal(positions, string.Concat(field.Units.GetEnemyList().Select(enemy => enemy.unitPosition)));
    }

    /// <summary>
    /// The stages 149 and 151 guard both sides of an elite stage. 500 is also a multiple of 50, and
    /// there the boss takes precedence, while 550 is elite again.
    /// </summary>
    [Theory]
    //          stage  rank
    [InlineData(149,   Normal)]
    [InlineData(150,   Elite)]
    [InlineData(151,   Normal)]
    [InlineData(500,   StageBoss)]
    [InlineData(550,   Elite)]
    public void Every_50th_stage_has_elite_monsters_and_every_500th_a_boss(int stage, eUnitRank rank)
    {
        using Field field = CreateMonstersOfStage(stage);

        Assert.All(field.Units.GetEnemyList(), enemy => Assert.Equal(rank, enemy.rank));
    }

    [Fact]
    public void The_monsters_of_a_stage_are_all_different()
    {
        Assert.All(MeetHundredWaves(), wave =>
        {
            // Stage 201 fills the nine positions. The length also shows that the former wave has
            // gone.
            Assert.Equal(9, wave.Length);
            Assert.Distinct(wave);
        });
    }

    [Fact]
    public void In_a_hundred_battles_the_player_meets_more_than_half_of_the_270_monsters_of_the_ladder()
    {
        // A hundred waves of nine give 900 monsters, in which the same one may come up in several
        // waves.
        IEnumerable<eUnitID> monsters = MeetHundredWaves().SelectMany(wave => wave).Distinct();

        // Half of 270 is 135, so 150 is somewhat more than half. If each monster were equally
        // likely, about 260 would turn up, which leaves ample room for chance.
        Assert.True(monsters.Count() > 150);
    }

    [Fact]
    public void Bosses_and_monsters_of_dungeons_never_appear_on_ordinary_stages()
    {
        // The battles are fought once, when this line runs. Only the flattening is repeated, so
        // the three checks below look at the same 900 monsters.
        IEnumerable<eUnitID> monsters = MeetHundredWaves().SelectMany(wave => wave);

        Assert.DoesNotContain(monsters, monster => monster is eUnitID.Flameheart or eUnitID.DragonBoss or eUnitID.Golddragon);
        // The ranges compare the numbers of the enum, so a monster whose number lies between the
        // two ends is excluded too, whatever its name. Keep this in mind when adding units.
        Assert.DoesNotContain(monsters, monster => monster is >= eUnitID.Dabaddon and <= eUnitID.Dyoungeyestalk);    // These two ranges belong to dungeons.
        Assert.DoesNotContain(monsters, monster => monster is >= eUnitID.Dcamelmaster and <= eUnitID.Dsteerer);
    }

    /// <summary>
    /// The turns follow from the number of the boss: stages 500, 1000 and 1500 have the first,
    /// second and third, and the odd ones get the same dragon.
    /// </summary>
    [Theory]
    [InlineData(500,  eUnitID.Ancientdragon)]
    [InlineData(1000, eUnitID.Golddragon)]
    [InlineData(1500, eUnitID.Ancientdragon)]
    public void Two_dragons_take_turns_as_bosses_of_the_stages(int stage, eUnitID dragon)
    {
        using var field = new Field();

        Assert.Equal(dragon, field.Units.GetStageBoss(stage));
    }

    [Fact]
    public void The_teams_stand_opposite_each_other_like_mirror_images()
    {
        using var field = new Field();

        Unit[] allies = CreateTeam(field, eUnitTeam.Ally);
        Unit[] enemies = CreateTeam(field, eUnitTeam.Enemy);

        Assert.All(allies, ally => Assert.True(ally.GetCurPos().X < 0f && !ally.IsFlipped()));
        Assert.All(enemies, enemy => Assert.True(enemy.GetCurPos().X > 0f && enemy.IsFlipped()));
        // Both teams were created in the same order of positions, so the n-th ally is compared
        // with the n-th enemy. Multiplying by (-1, 1) turns only the sign of X: an enemy at (2,
        // 0.5) needs an ally at (-2, 0.5). A change of sign is exact, so no tolerance is needed.
        Assert.Equal(allies.Select(ally => ally.GetCurPos()), enemies.Select(enemy => enemy.GetCurPos() * new Vector2(-1f, 1f)));
    }

    [Fact]
    public void No_two_units_of_a_team_stand_in_each_other()
    {
        const float widthOfUnit = 0.7f;
        using var field = new Field();

        Vector2[] positions = [.. CreateTeam(field, eUnitTeam.Enemy).Select(monster => monster.GetCurPos())];

        // A unit must not be compared with itself, and it is recognised by its position. Two units
        // at the very same spot are therefore left out here, which is why the check for distinct
        // positions below is needed as well.
        IEnumerable<float> distances = from position in positions from other in positions where other != position select Vector2.Distance(position, other);
        Assert.True(distances.Min() > widthOfUnit);
        Assert.Distinct(positions);
    }

    [Fact]
    public void The_large_monsters_of_the_material_dungeon_stand_farther_apart()
    {
        float usualHeight = MeasureHeightOfTeam(eGameType.Stage);
        float heightOfLargeTeam = MeasureHeightOfTeam(eGameType.MaterialDungeon);

        Assert.True(heightOfLargeTeam > 1.5f * usualHeight);

        static float MeasureHeightOfTeam(eGameType battle)
        {
            using var field = new Field(battle);
            Unit[] monsters = CreateTeam(field, eUnitTeam.Enemy);
            // The height is the distance between the highest and the lowest position. The size of
            // the monsters themselves isn't part of it.
            return monsters.Max(monster => monster.GetCurPos().Y) - monsters.Min(monster => monster.GetCurPos().Y);
        }
    }

    /// <summary>Creates a unit at each of the nine positions, from the front to the back.</summary>
    static Unit[] CreateTeam(Field field, eUnitTeam team) =>
        [.. Enumerable.Range((int)eUnitPosition.A, 9).Select(position => field.CreateMonster(team, position: (eUnitPosition)position))];

    [Fact]
    public void The_wizard_of_the_prologue_is_much_tougher_than_his_followers()
    {
        using var field = new Field();
        // Set before the units are created, so that they arrive under the conditions of the
        // prologue.
        DataManager.Instance.userData.IsPrologueWanted = true;

        Unit wizard = CreateMonster(field, eUnitID.Darkwizard, Elite);
        Unit follower = CreateMonster(field, eUnitID.Skeleton, Normal);

        Assert.InRange(wizard.GetMaxHP(), 10 * follower.GetMaxHP(), 100 * follower.GetMaxHP());
    }

    /// <summary>
    /// The two skills on stage 150 are the first two of the five on stage 501, so later stages add
    /// to the list and don't replace what is there. The rank stays normal, although 150 is an elite
    /// stage.
    /// </summary>
    [Theory]
    //          stage  skills of a fighter                                level of the skills
    [InlineData(150,   new[] { Blow, ShieldHit },                                 1)]
    [InlineData(501,   new[] { Blow, ShieldHit, Gigantic, ThundClap, SpikyAura }, 5)]
    public void Monsters_of_later_stages_have_more_skills_of_higher_levels(int stage, eSkillID[] skills, int level)
    {
        using var field = new Field(stage: stage);

        Unit fighter = CreateMonster(field, eUnitID.Fighter, Normal);

        Assert.Equal(skills, fighter.GetSkillList().Select(skill => skill.skillID));
        Assert.All(fighter.GetSkillList(), skill => Assert.Equal(level, skill.level));
    }

    /// <summary>The player comes to the ice kingdom after the forest.</summary>
    [Theory]
    //          job                     skills in the ice kingdom                                                as in the forest
    [InlineData(eUnitJob.Knight,        new[] { HeroSmash, GroundRockHit, ShoutOfBattleField, EarthQuake, FireHorse }, false)]
    [InlineData(eUnitJob.WarriorDealer, new[] { RageOfBlood, SunderArmor, Extermination, CryOfFear, EarthQuake },      false)]
    [InlineData(eUnitJob.Assassin,      new[] { LastHit, HPSteel, Slaughter, BoomInstall, PoisonCloud },               false)]
    [InlineData(eUnitJob.Range,         new[] { MagicArrow, MultiShot, AttackSpeedBuff, RapidShot, ArrowRain },        true)]
    public void Some_monsters_have_other_skills_in_the_ice_kingdom_than_in_the_forest(eUnitJob job, eSkillID[] skills, bool areSameAsInForest)
    {
        eSkillID[] skillsInForest = GetSkillsOfMonster(job, eStageMode.Forest);
        eSkillID[] skillsInIceKingdom = GetSkillsOfMonster(job, eStageMode.IceKingdom);

        Assert.Equal(skills, skillsInIceKingdom);
        // The order counts as well: the same five skills in another order would be regarded as
        // different.
        Assert.Equal(areSameAsInForest, skillsInIceKingdom.SequenceEqual(skillsInForest));
    }

    /// <summary>In other battles, rings tell who leads a raid, and to which team a unit belongs.</summary>
    [Theory]
    //          battle                          rank                 ring
    [InlineData(eGameType.Stage,                Elite,               "FF6D6D")]    // pale red
    [InlineData(eGameType.Stage,                StageBoss,           "FF0000")]    // red
    [InlineData(eGameType.Stage,                Normal,              None)]
    [InlineData(eGameType.Dungeon,              DungeonBoss,         None)]
    [InlineData(eGameType.InfinityDungeon,      InfinityDungeonBoss, None)]
    [InlineData(eGameType.ResourcesIslandVSCom, Elite,               None)]
    public void Rings_show_the_rank_of_monsters_only_on_the_stage_ladder(eGameType battle, eUnitRank rank, string ring)
    {
        using var field = new Field(battle);

        Unit monster = CreateMonster(field, eUnitID.Fighter, rank);
        // Rings are read only when the units have fully appeared, for which they have up to two
        // seconds.
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);

        // A unit without a ring reports a clear colour. The empty text is caught first, as it is
        // no colour to be parsed.
        Color expectedColor = ring == None ? Color.Clear : Color.FromHex(ring);
        Assert.Equal(expectedColor, monster.GetRingColor());
    }

    /// <summary>The player looks at a boss while the party is on the stage ladder, where monsters are stronger or weaker depending on the region.</summary>
    [Theory]
    [InlineData(eStageMode.Forest)]
    [InlineData(eStageMode.Hellfire)]
    public void The_shown_stats_of_a_boss_are_those_of_its_battle(eStageMode region)
    {
        using var field = new Field();
        field.Game.ChangeLadder(region, slidesToNewBackground: false);

        // Measured while the game is still on the stage ladder. In hellfire, the stats would be
        // too high if the strength of that region leaked into them.
        long[] shownStats = field.Units.MeasureBossStats(eUnitID.Siegeyeti, WorldMapDungeonBoss);
        // The measuring must leave no unit behind, or the player would find a boss in the running
        // battle.
        Assert.Empty(field.Units.GetUnitList());
        // Only now does the real battle begin, whose boss provides the expected numbers.
        field.Game.SetCurrentGameType(eGameType.WorldMapDungeon);
        Unit boss = field.Units.CreateUnit(eUnitTeam.Enemy, eUnitID.Siegeyeti, eUnitPosition.A, null, WorldMapDungeonBoss, group: 0);

        Assert.Equal(GetAttackHealthAndDefences(boss), shownStats);
    }

    [Theory]
    //          level
    [InlineData(1)]
    [InlineData(20)]
    public void The_shown_stats_of_a_dungeons_boss_are_those_of_the_chosen_level(int level)
    {
        using var field = new Field();
        var dungeon = new DungeonInfo(eDungeonType.Swamp);

        // The level is passed along and not yet chosen in the game, so the result must follow from
        // the argument. The same level is chosen below for the real boss.
        long[] shownStats = field.Units.GetDungeonBossStats(dungeon, level);
        field.Game.SetCurrentGameType(eGameType.Dungeon);
        field.Game.SetDungeonLevel(dungeon, level);
        field.Units.CreateBoss();

        Unit boss = field.Units.GetEnemyList()[0];
        Assert.Equal(GetAttackHealthAndDefences(boss), shownStats);
    }

    /// <summary>The player reads how strong the monsters of islands and dungeons are, while the party fights on the stage ladder.</summary>
    [Fact]
    public void A_look_at_the_strength_of_other_monsters_changes_nothing_in_the_running_battle()
    {
        string battle = PlayAndDescribeBattle(looksAtMonsters: false);

        string battleWithLook = PlayAndDescribeBattle(looksAtMonsters: true);

        // Two separate games are compared as text. This only works because a game started in the
        // same way runs the same way, including what is left to chance. A look that disturbed this
        // course would change the silver, the units or their health.
        Assert.Equal(battle, battleWithLook);
    }

    /// <summary>
    /// Plays twenty seconds and sums up the result. The look at the monsters comes before the time
    /// runs, so that its consequences have the whole battle to show.
    /// </summary>
    static string PlayAndDescribeBattle(bool looksAtMonsters)
    {
        using Headless play = Veteran.Start(stage: 30, strength: 100);
        if (looksAtMonsters)
        {
            WindowManager.Instance.Show(null, eWindowType.WorldMapIslandInformation, 3);
            WindowManager.Instance.CloseAll();
            UnitManager.Instance.GetDungeonBossStats(new DungeonInfo(eDungeonType.Swamp), level: 10);
        }
        play.Step(seconds: 20f);

        long silver = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        UnitManager units = UnitManager.Instance;
        IEnumerable<string> health = units.GetUnitList().Select(unit => $"{unit.unitID} {unit.GetCurHP()}");
        // The number of units created so far also reveals units that were made for the look and
        // removed again, which the list of present units wouldn't show.
        return $"{silver} silver, {units.CreatedUnitCount} units so far: {string.Join(", ", health)}";
    }

    [Fact]
    public void In_the_basement_an_opponent_without_heroes_is_no_opponent()
    {
        using var field = new Field(eGameType.BasementDungeon);
        // With an empty list, each of the opponent's heroes gets position 0 and thus no place in
        // the party.
        ChooseOpponent(heroes: []);

        bool hasBattle = field.Units.TryCreateAllUnitsOfBasement();

        Assert.False(hasBattle);
    }

    /// <summary>The basement is a dungeon, and the opponents there are the heroes of another player.</summary>
    [Fact]
    public void In_the_basement_all_heroes_of_a_small_party_fight_with_the_swordsman_in_front_and_the_mage_behind()
    {
        using var field = new Field(eGameType.BasementDungeon, stage: 30);
        const eUnitID mage = eUnitID.Archmagef, knight = eUnitID.Horseman, swordsman = eUnitID.Lord;
        // Named from back to front on purpose. The heroes get the positions 1, 2 and 3 in the
        // opponent's party, yet the battle must order them by their way of fighting.
        ChooseOpponent(mage, knight, swordsman);

        field.Units.TryCreateAllUnitsOfBasement();

        List<Unit> opponents = field.Units.GetEnemyList();
        Assert.Equal([swordsman, knight, mage], opponents.Select(opponent => opponent.unitID));
        // Three opponents take the same places as the three monsters of the first stages: one in
        // front and two behind.
        Assert.Equal([eUnitPosition.B, eUnitPosition.D, eUnitPosition.F], opponents.Select(opponent => opponent.unitPosition));
    }

    [Fact]
    public void On_the_next_floor_of_the_basement_other_heroes_replace_those_of_the_last()
    {
        using var field = new Field(eGameType.BasementDungeon);
        ChooseOpponent(eUnitID.Lord);
        field.Units.TryCreateAllUnitsOfBasement();

        // Replaces the whole opponent and not only the party, so nothing of the first one is left
        // in DataManager.
        ChooseOpponent(eUnitID.Horseman);
        field.Units.TryCreateAllUnitsOfBasement();

        Assert.Equal([eUnitID.Horseman], field.Units.GetEnemyList().Select(enemy => enemy.unitID));
        // Six would mean that the heroes of the last floor had stayed.
        Assert.Equal(3, field.Units.GetAllyList().Count);    // The player sends three of his heroes to each floor.
    }

    /// <summary>The player fights beside three others.</summary>
    [Theory]
    //          battle                         heroes
    [InlineData(eGameType.WorldMapDungeon,     16)]    // four of each player
    [InlineData(eGameType.GuildHeadHeroBattle, 4)]     // one of each player
    public void The_heroes_of_several_players_stand_at_different_positions_on_the_left(eGameType battle, int heroCount)
    {
        using Field field = PlaceHeroesOfFourPlayers(battle);

        Vector2[] positions = [.. field.Units.GetAllyList().Select(hero => hero.GetCurPos())];
        // Checked before the positions, since missing heroes would make it easier for the others
        // to stand apart.
        Assert.Equal(heroCount, positions.Length);
        Assert.Distinct(positions);
        // Keeps the heroes between the left edge of this range and the middle at 0, beyond which
        // the enemies stand.
        Assert.All(positions, position => Assert.InRange(position.X, -3.4f, -0.5f));
    }

    [Fact]
    public void In_a_dungeon_on_the_map_each_of_three_friends_has_a_flag_beside_his_team()
    {
        using Field field = PlaceHeroesOfFourPlayers(eGameType.WorldMapDungeon);

        // Four teams stand there, so the player's own gets no flag.
        Assert.Equal(3, CountFlags(field));
    }

    [Fact]
    public void In_a_battle_of_guilds_the_game_knows_the_players_own_hero_among_the_others()
    {
        using Field field = PlaceHeroesOfFourPlayers(eGameType.GuildHeadHeroBattle);

        // The player was passed first to the method that creates the heroes, so his unit is the
        // first ally. A change of that order breaks this test.
        Unit unitOfPlayer = field.Units.GetAllyList()[0];
        Assert.Equal(unitOfPlayer.hero, field.Units.FindHeroOfThisPlayer());
    }

    [Fact]
    public void With_all_units_their_flags_and_effects_disappear()
    {
        using Field field = PlaceHeroesOfFourPlayers(eGameType.WorldMapDungeon);
        // Adds an enemy, so that both sides have something to remove.
        field.CreateMonster(eUnitTeam.Enemy);
        Unit hero = field.Units.GetAllyList()[0];
        // Casts a skill for its effect, so that the clean-up has to deal with more than units.
        new SkillData(Smoke, hero, 0).Cast(hero);

        field.Units.DestroyAll();
        // Gives the game a short step before the checks, so that they see the scene after the
        // removal has taken effect.
        field.Play.Step(0.1f);

        Assert.Empty(field.Units.GetUnitList());
        // The same heroes have three flags in the test above, so zero means that these were
        // removed.
        Assert.Equal(0, CountFlags(field));
        Assert.Empty(BulletManager.Instance.GetBulletList());
    }

    /// <summary>The player has one hero in the team for the islands, and three in the one for all other battles.</summary>
    [Theory]
    //          battle                          heroes  monsters
    [InlineData(eGameType.Stage,                3,      3)]
    [InlineData(eGameType.InfinityDungeon,      3,      9)]
    [InlineData(eGameType.ResourcesIslandVSCom, 1,      9)]
    public void The_units_of_a_new_battle_replace_those_of_the_last(eGameType battle, int heroCount, int monsterCount)
    {
        using Field field = ChooseBattleWithTwoTeams(battle);

        CreateUnitsOfBothSides(field);
        // The second call is the point of the test. If the first units stayed, the numbers below
        // would be twice as high, for instance six heroes instead of three on the ladder.
        CreateUnitsOfBothSides(field);

        Assert.Equal(heroCount, field.Units.GetAllyList().Count);
        Assert.Equal(monsterCount, field.Units.GetEnemyList().Count);
        Assert.DoesNotContain(field.Units.GetAllyList(), hero => hero.IsRaidLeader());    // These only exist in raids.
    }

    [Theory]
    [InlineData(eGameType.InfinityDungeon)]
    [InlineData(eGameType.ResourcesIslandVSCom)]
    public void The_companions_of_a_boss_are_no_bosses_themselves(eGameType battle)
    {
        using Field field = ChooseBattleWithTwoTeams(battle);

        // The companions are drawn by chance, so a single attempt could succeed by luck. Each
        // attempt replaces the units of the one before.
        for (int attempt = 0; attempt < 10; attempt++)
        {
            CreateUnitsOfBothSides(field);
            // The rank separates the companions from the boss, who has a higher one and may of
            // course be in the list of bosses.
            List<Unit> companions = field.Units.GetEnemyList().FindAll(enemy => enemy.rank == Elite);
            // Without companions, the next check would have nothing to look at and would pass.
            Assert.NotEmpty(companions);
            Assert.DoesNotContain(companions, companion => Monsters.DungeonBosses.Contains(companion.unitID));
        }
    }

    /// <summary>The same heroes fight in thousands of battles, for each of which they get new units. A game that runs for weeks must forget the old ones.</summary>
    [Fact]
    public void The_units_of_former_battles_dont_stay_in_memory()
    {
        using var field = new Field();
        Field.SetParty(level: 1, count: 3);
        List<WeakReference> formerUnits = CreateUnits();

        // Starts the next battle, which has to push the former units out of the game's own lists.
        CreateUnits();
        // Time has to pass before the collection, so that the game can finish what still refers to
        // the old units.
        field.Play.Step(1f);
        GC.Collect();

        // A unit that is still alive is held by some reference, such as a list, an event or the
        // hero who got a new unit.
        Assert.DoesNotContain(formerUnits, unit => unit.IsAlive);

        // A function of its own, so that the list of units and its references end with the call.
        // In the body of the test, a local variable might keep the units alive and make the test
        // fail without a leak.
        List<WeakReference> CreateUnits()
        {
            field.Units.CreateAllUnits();
            // A weak reference tells whether a unit still exists without keeping it alive itself.
            return field.Units.GetAllyList().ConvertAll(unit => new WeakReference(unit));
        }
    }

    /// <summary>Chooses a player whose party has these heroes.</summary>
    static void ChooseOpponent(params eUnitID[] heroes)
    {
        var opponent = new UserData();
        // Runs through all heroes, since those who aren't chosen need their position reset.
        // IndexOf gives -1 for them, and thus 0. For a mage, a knight and a swordsman in this
        // order, the positions are 1, 2 and 3.
        foreach (Hero hero in opponent.heroData.GetHeroList())
            hero.allPosition = (eUnitPosition)(Array.IndexOf(heroes, hero.unitID) + 1);    // 0, which is none, for all others
        // The basement reads its opponent from here, so this method must be called before the
        // units are created.
        DataManager.Instance.otherUserData = opponent;
    }
}
