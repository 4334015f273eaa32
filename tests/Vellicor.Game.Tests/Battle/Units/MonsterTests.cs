using System.Numerics;
using static Vellicor.Game.eUnitRank;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Which units a battle has, where they stand, how strong they are, and which skills they have.</summary>
public class MonsterTests
{
    const int NoGroup = -1;

    static Unit CreateMonster(Field field, eUnitID unitID, eUnitRank rank) =>
        field.Units.CreateUnit(eUnitTeam.Enemy, unitID, eUnitPosition.B, null, rank, NoGroup);

    [Theory]
    //          server ladder                 stage unit                   rank       attack  stamina  defence magic defence
    [InlineData(7,     eStageMode.Forest,     100,  eUnitID.Fighter,       Normal,    167,    711,     88,     40)]
    [InlineData(1,     eStageMode.Forest,     50,   eUnitID.Goldmage,      Elite,     138,    1472,    32,     68)]
    [InlineData(7,     eStageMode.Forest,     500,  eUnitID.Ancientdragon, StageBoss, 3118,   446_136, 1953,   898)]
    [InlineData(7,     eStageMode.IceKingdom, 100,  eUnitID.Fighter,       Normal,    715,    7615,    376,    173)]
    [InlineData(7,     eStageMode.Hellfire,   100,  eUnitID.Fighter,       Normal,    2144,   45_687,  1128,   519)]
    public void The_stats_of_monsters_follow_from_the_stage_and_their_rank(int server, eStageMode ladder, int stage, eUnitID unitID,
        eUnitRank rank, long attack, long stamina, long defence, long magicDefence)
    {
        using var field = new Field(eGameType.Stage, stage, mainServer: server);
        field.Game.ChangeLadder(ladder, slidesToNewBackground: false);
        field.Game.SetCurrentStage(stage);
        Unit monster = CreateMonster(field, unitID, rank);
        long[] expectedAmounts = [attack, stamina, defence, magicDefence];
        for (int stat = 0; stat < expectedAmounts.Length; stat++)
        {
            // Large amounts are rounded, because they are calculated in single precision.
            long tolerance = expectedAmounts[stat] / 100_000;
            Assert.InRange(monster.GetStatLongValue((eStatType)stat), expectedAmounts[stat] - tolerance, expectedAmounts[stat] + tolerance);
        }
        Assert.Equal(monster.GetMaxHP(), monster.GetCurHP());
    }

    /// <summary>The level is that of the dungeon or island, or the floor. Resistance, haste and cooldown are percentages.</summary>
    [Theory]
    //          server battle                          level monster           rank                 attack     stamina        resistance haste    cooldown
    [InlineData(1,     eGameType.Stage,                150,  eUnitID.Fighter,  Elite,               742,        8936,          0.399f,    3.363f,  4.735f)]
    [InlineData(20,    eGameType.Dungeon,              1,    eUnitID.Fighter,  DungeonBoss,         12,        792,           1.1f,      1.1f,    0f)]
    [InlineData(20,    eGameType.Dungeon,              5,    eUnitID.Fighter,  DungeonBoss,         1068,      117_288,       1.611f,    1.611f,  0.006f)]
    [InlineData(20,    eGameType.Dungeon,              19,   eUnitID.Fighter,  DungeonBoss,         16_278,    2_659_344,     6.116f,    6.116f,  0.039f)]
    [InlineData(20,    eGameType.Dungeon,              20,   eUnitID.Fighter,  DungeonBoss,         23_166,    5_905_624,     6.727f,    6.727f,  0.052f)]
    [InlineData(2,     eGameType.Dungeon,              19,   eUnitID.Fighter,  DungeonBoss,         12_306,    1_960_960,     2.527f,    2.527f,  80f)]
    [InlineData(2,     eGameType.Dungeon,              20,   eUnitID.Fighter,  DungeonBoss,         18_504,    3_405_312,     2.653f,    2.653f,  80f)]
    [InlineData(20,    eGameType.InfinityDungeon,      10,   eUnitID.Fighter,  Elite,               385_572,   355_273_332,   1.59f,     3.74f,   4.074f)]
    [InlineData(20,    eGameType.InfinityDungeon,      10,   eUnitID.Fighter,  InfinityDungeonBoss, 2_120_646, 3_256_672_200, 0.15f,     0.3f,    4.074f)]
    [InlineData(2,     eGameType.InfinityDungeon,      10,   eUnitID.Fighter,  Elite,               359_866,   276_323_704,   7.951f,    0f,      0f)]
    [InlineData(2,     eGameType.InfinityDungeon,      10,   eUnitID.Fighter,  InfinityDungeonBoss, 1_812_186, 2_968_506_056, 0.15f,     0.3f,    0.3f)]
    [InlineData(20,    eGameType.MaterialDungeon,      7,    eUnitID.Fighter,  MaterialEnemy,       1090,      9_710_814,     28f,       28f,     0.004f)]
    [InlineData(20,    eGameType.ResourcesIslandVSCom, 1,    eUnitID.Fighter,  Elite,               660,       292_784,       0.025f,    0.04f,   0.042f)]
    [InlineData(20,    eGameType.ResourcesIslandVSCom, 3,    eUnitID.Fighter,  InfinityDungeonBoss, 310_518,   373_089_440,   0.015f,    0.03f,   1.404f)]
    [InlineData(20,    eGameType.WorldMapDungeon,      4,    eUnitID.Fighter,  WorldMapDungeonBoss, 9260,      17_179_438,    0.209f,    10.443f, 0.433f)]
    [InlineData(20,    eGameType.WorldMapDungeon,      5,    eUnitID.Fighter,  WorldMapDungeonBoss, 22_813,    108_673_006,   0.268f,    13.385f, 0.569f)]
    [InlineData(20,    eGameType.WorldMapDungeon,      5,    eUnitID.Goldmage, WorldMapDungeonBoss, 22_220,    70_566_887,    0.268f,    13.385f, 0.569f)]
    [InlineData(2,     eGameType.WorldMapDungeon,      4,    eUnitID.Fighter,  WorldMapDungeonBoss, 19_327,    87_713_776,    1.621f,    16.209f, 23.046f)]
    [InlineData(2,     eGameType.WorldMapDungeon,      5,    eUnitID.Fighter,  WorldMapDungeonBoss, 45_289,    406_293_541,   2.041f,    20.413f, 29.344f)]
    [InlineData(20,    eGameType.Raid,                 5,    eUnitID.Fighter,  RaidBoss,            7857,      14_188_226,    0.162f,    8.117f,  0.328f)]
    [InlineData(20,    eGameType.Raid,                 6,    eUnitID.Fighter,  RaidBoss,            15_503,    49_470_249,    0.194f,    9.713f,  0.399f)]
    [InlineData(20,    eGameType.Raid,                 6,    eUnitID.Archer,   RaidBoss,            15_323,    37_611_549,    0.194f,    25.949f, 0.399f)]
    [InlineData(2,     eGameType.Raid,                 5,    eUnitID.Fighter,  RaidBoss,            27_493,    217_079_123,   1.861f,    18.605f, 26.628f)]
    [InlineData(2,     eGameType.Raid,                 6,    eUnitID.Fighter,  RaidBoss,            54_875,    828_607_993,   2.238f,    22.379f, 32.312f)]
    public void Each_kind_of_battle_has_monsters_of_its_own_strength(int server, eGameType battle, int level, eUnitID unitID, eUnitRank rank,
        long attack, long stamina, float resistance, float haste, float cooldown)
    {
        const double tolerance = 1e-5;
        const float rateTolerance = 0.0006f;

        using Field field = ChooseBattle(battle, level, server);
        Unit monster = CreateMonster(field, unitID, rank);
        Assert.InRange((double)monster.GetStatLongValue(eStatType.Attack) / attack, 1 - tolerance, 1 + tolerance);
        Assert.InRange((double)monster.GetStatLongValue(eStatType.Stamina) / stamina, 1 - tolerance, 1 + tolerance);
        Assert.Equal(resistance, monster.GetStatFloatValuePercent(eStatType.Resist), rateTolerance);
        Assert.Equal(haste, monster.GetStatFloatValuePercent(eStatType.Haste), rateTolerance);
        Assert.Equal(cooldown, monster.GetStatFloatValuePercent(eStatType.Cooltime), rateTolerance);
        bool canEvade = rank is not (WorldMapDungeonBoss or RaidBoss);
        Assert.Equal(canEvade, monster.GetStatFloatValue(eStatType.Evade) > 0f);
    }

    /// <summary>The rates of a monster on stage 500 in percent.</summary>
    [Theory]
    //          server stat                    percent
    [InlineData(20,    eStatType.CriticalDamage, 0.246f)]
    [InlineData(20,    eStatType.Hit,            0.507f)]
    [InlineData(20,    eStatType.Tough,          0.434f)]
    [InlineData(20,    eStatType.DamageReduce,   0.132f)]
    [InlineData(2,     eStatType.Critical,       4.426f)]
    [InlineData(2,     eStatType.Evade,          1.794f)]
    [InlineData(7,     eStatType.Evade,          2.692f)]
    public void The_rates_of_monsters_grow_with_the_stage(int server, eStatType stat, float percent)
    {
        using var field = new Field(stage: 500, mainServer: server);
        Assert.Equal(percent, CreateMonster(field, eUnitID.Fighter, Normal).GetStatFloatValuePercent(stat), 0.0006f);
    }

    /// <summary>The attack and the rates of the opponent's heroes, in percent of what the same heroes have elsewhere.</summary>
    [Theory]
    //          floor attack rates
    [InlineData(1,    30,    30)]
    [InlineData(8,    65,    65)]
    [InlineData(14,   95,    95)]
    [InlineData(15,   510,   102)]
    [InlineData(19,   600,   120)]
    public void Opponents_in_the_basement_grow_with_its_floors(int floor, int attackPercent, int ratePercent)
    {
        using var field = new Field(eGameType.BasementDungeon, floor);
        Unit opponent = field.CreateMonster(eUnitTeam.Enemy);
        opponent.SetStatFloatValue(eStatType.Haste, 10f);
        Assert.Equal((attackPercent, ratePercent),
            ((int)opponent.GetStatLongValue(eStatType.Attack), (int)MathF.Round(10f * opponent.GetStatFloatValuePercent(eStatType.Haste))));
    }

    /// <summary>Starts a game in which the player has chosen a level of a dungeon, an island or a raid.</summary>
    static Field ChooseBattle(eGameType battle, int level, int mainServer = 20)
    {
        var field = new Field(battle, stage: level, mainServer: mainServer);
        List<WorldMapDungeonInfo> mapDungeons = DataManager.Instance.userData.worldMapDungeonData.dungeonList;
        field.Game.islandLevel = level;
        field.Game.SetDungeonLevel(new DungeonInfo(eDungeonType.Swamp), level);
        Raid.Instance.level = level;
        if (battle == eGameType.WorldMapDungeon)
            field.Game.SetWorldMapDungeon(DungeonOnMap.Build(new SceneObject("land"), mapDungeons[level - 1]));
        return field;
    }

    [Theory]
    //          battle                     level monster             rank                 first skill skills skill level
    [InlineData(eGameType.Dungeon,         20,   eUnitID.Flameheart, DungeonBoss,         PhysicsShield, 2,  4)]      // 1.07 ^ 20, rounded up
    [InlineData(eGameType.InfinityDungeon, 10,   eUnitID.Fighter,    Elite,               Blow,          5,  1)]
    [InlineData(eGameType.InfinityDungeon, 10,   eUnitID.Fighter,    InfinityDungeonBoss, Blow,          6,  100)]
    [InlineData(eGameType.MaterialDungeon, 7,    eUnitID.Fighter,    MaterialEnemy,       Blow,          6,  210)]
    [InlineData(eGameType.WorldMapDungeon, 4,    eUnitID.Fighter,    WorldMapDungeonBoss, Blow,          5,  25)]     // a thirtieth of its own level of 750
    [InlineData(eGameType.Raid,            5,    eUnitID.Kensai,     RaidBoss,            Meteo,         2,  350)]
    [InlineData(eGameType.Raid,            50,   eUnitID.Kensai,     RaidBoss,            Meteo,         2,  600)]    // No skill of a monster has a higher level.
    public void The_skills_of_bosses_grow_with_the_level_of_their_battle(eGameType battle, int level, eUnitID unitID, eUnitRank rank, eSkillID firstSkill,
        int skillCount, int skillLevel)
    {
        using Field field = ChooseBattle(battle, level);
        IReadOnlyList<SkillData> skills = CreateMonster(field, unitID, rank).GetSkillList();
        Assert.Equal((firstSkill, skillCount), (skills[0].skillID, skills.Count));
        Assert.All(skills, skill => Assert.Equal(skillLevel, skill.level));
    }

    /// <summary>In percent of what the hero has in a training. The heroes of guild members, who fight for a player without any research, lose 40 %.</summary>
    [Theory]
    //          battle                     cleared stage heroes is own  attack stamina
    [InlineData(eGameType.PvP,             1000,         1,     true,   100,   100)]
    [InlineData(eGameType.PvP,             1001,         1,     true,   100,   500)]
    [InlineData(eGameType.PvP,             3000,         1,     true,   100,   1000)]
    [InlineData(eGameType.PvP,             30_000,       1,     true,   100,   4000)]
    [InlineData(eGameType.Dungeon,         3000,         1,     true,   100,   100)]
    [InlineData(eGameType.MaterialDungeon, 1,            16,    true,   100,   100)]
    [InlineData(eGameType.MaterialDungeon, 1,            15,    true,   80,    100)]
    [InlineData(eGameType.MaterialDungeon, 1,            10,    true,   60,    100)]
    [InlineData(eGameType.MaterialDungeon, 1,            5,     true,   50,    100)]
    [InlineData(eGameType.MaterialDungeon, 1,            2,     true,   40,    100)]
    [InlineData(eGameType.MaterialDungeon, 1,            16,    false,  60,    60)]
    public void Some_kinds_of_battle_change_the_strength_of_heroes(eGameType battle, int clearedStage, int heroes, bool isOwn, int attack, int stamina)
    {
        long[] usualAmounts = GetAmounts(eGameType.Training);
        long[] amounts = GetAmounts(battle);
        Assert.Equal([attack, stamina], amounts.Select((amount, stat) => (int)MathF.Round(100f * amount / usualAmounts[stat])));

        long[] GetAmounts(eGameType type)
        {
            using var field = new Field(type);
            DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, clearedStage);
            Unit hero = field.CreateHero(eUnitID.Lord, level: 5000);
            if (isOwn)
                hero.hero!.MarkAsOwnHeroAmongAllies();
            for (int i = 1; i < heroes; i++)
                field.CreateMonster(eUnitTeam.Ally);
            return [hero.GetStatLongValue(eStatType.Attack), hero.GetStatLongValue(eStatType.Stamina)];
        }
    }

    [Fact]
    public void Monsters_get_stronger_when_a_hero_has_died()
    {
        using var field = new Field(stage: 100, mainServer: 7);
        Unit monster = CreateMonster(field, eUnitID.Fighter, Normal);
        Unit[] heroes = [.. Enumerable.Range(0, 3).Select(_ => field.CreateMonster(eUnitTeam.Ally))];
        heroes[0].DieAtOnce();
        Assert.Equal(188, monster.GetStatLongValue(eStatType.Attack));    // the factor is 0.8 + 0.2 × 1 monster / 2 heroes instead of 0.8
        long healthBefore = monster.GetMaxHP();
        field.Play.Step(1f);
        Assert.Equal(healthBefore, monster.GetMaxHP());    // A living monster keeps its health.
        heroes[1].DieAtOnce();
        heroes[2].DieAtOnce();
        Assert.Equal(167, monster.GetStatLongValue(eStatType.Attack));    // without heroes, the factor is 0.8 again
    }

    [Theory]
    //          stage region                 positions    rank
    [InlineData(9,    eStageMode.Forest,     "BDF",       Normal)]
    [InlineData(10,   eStageMode.Forest,     "BDEF",      Normal)]
    [InlineData(150,  eStageMode.Forest,     "ABCDEFHI",  Elite)]
    [InlineData(201,  eStageMode.Forest,     "ABCDEFGHI", Normal)]
    [InlineData(5,    eStageMode.IceKingdom, "ABCDEFGHI", Normal)]
    [InlineData(550,  eStageMode.Forest,     "ABCDEFGHI", Elite)]
    [InlineData(500,  eStageMode.Forest,     "E",         StageBoss)]
    public void The_stage_decides_which_positions_have_monsters_and_their_rank(int stage, eStageMode region, string positions, eUnitRank rank)
    {
        using var field = new Field(stage: stage);
        field.Game.ChangeLadder(region, slidesToNewBackground: false);
        field.Units.CreateUnit(eUnitTeam.Enemy, destroy: false);
        Assert.Equal(positions, string.Concat(field.Units.GetEnemyList().Select(enemy => enemy.unitPosition)));
        Assert.All(field.Units.GetEnemyList(), enemy => Assert.Equal(rank, enemy.rank));
    }

    [Fact]
    public void A_stage_has_no_two_monsters_of_a_kind_and_no_special_ones()
    {
        using var field = new Field(stage: 201);
        HashSet<eUnitID> foundMonsters = [];
        for (int wave = 0; wave < 100; wave++)
        {
            field.Units.CreateUnit(eUnitTeam.Enemy, destroy: true);
            eUnitID[] monsters = [.. field.Units.GetEnemyList().Select(enemy => enemy.unitID)];
            Assert.Equal(9, monsters.Distinct().Count());
            foundMonsters.UnionWith(monsters);
        }
        // These numbers belong to bosses and to the monsters of dungeons.
        Assert.DoesNotContain(foundMonsters, unit => (int)unit is >= 313 and <= 373 or >= 398 and <= 408 or 122 or 460 or 110);
        Assert.True(foundMonsters.Count > 150);    // of about 270
        Assert.Equal((eUnitID.Ancientdragon, eUnitID.Golddragon, eUnitID.Ancientdragon),
            (field.Units.GetStageBoss(500), field.Units.GetStageBoss(1000), field.Units.GetStageBoss(1500)));
    }

    [Theory]
    [InlineData(eGameType.Stage,           eUnitTeam.Ally,  eUnitPosition.A, -1.07f, 4.33f)]
    [InlineData(eGameType.Stage,           eUnitTeam.Enemy, eUnitPosition.I, 2.87f,  2.71f)]
    [InlineData(eGameType.MaterialDungeon, eUnitTeam.Enemy, eUnitPosition.G, 4.07f,  4.93f)]
    public void Each_position_of_the_formation_has_a_point_on_the_field(eGameType type, eUnitTeam team, eUnitPosition position, float x, float y)
    {
        using var field = new Field(type);
        Unit unit = field.CreateMonster(team, position: position);
        Assert.Equal(x, unit.GetCurPos().X, 0.001f);
        Assert.Equal(y, unit.GetCurPos().Y, 0.001f);
        Assert.Equal(team == eUnitTeam.Enemy, unit.IsFlipped());    // Both sides look at each other.
    }

    [Fact]
    public void The_wizard_of_the_prologue_is_much_tougher_than_his_followers()
    {
        using var field = new Field();
        DataManager.Instance.userData.IsPrologueWanted = true;
        Unit wizard = CreateMonster(field, eUnitID.Darkwizard, Elite);
        Unit follower = CreateMonster(field, eUnitID.Skeleton, Normal);
        Assert.InRange(wizard.GetMaxHP(), 10 * follower.GetMaxHP(), 100 * follower.GetMaxHP());
    }

    [Theory]
    //          stage skills                                               level
    [InlineData(150,  new[] { Blow, ShieldHit },                           1)]
    [InlineData(501,  new[] { Blow, ShieldHit, Gigantic, ThundClap, SpikyAura }, 5)]
    public void Monsters_of_later_stages_have_more_and_better_skills(int stage, eSkillID[] skills, int level)
    {
        using var field = new Field(stage: stage);
        Unit monster = CreateMonster(field, eUnitID.Fighter, Normal);
        Assert.Equal(skills, monster.GetSkillList().Select(skill => skill.skillID));
        Assert.All(monster.GetSkillList(), skill => Assert.Equal(level, skill.level));
    }

    [Theory]
    //          job                     skills in the ice kingdom
    [InlineData(eUnitJob.Knight,        new[] { HeroSmash, GroundRockHit, ShoutOfBattleField, EarthQuake, FireHorse })]
    [InlineData(eUnitJob.WarriorDealer, new[] { RageOfBlood, SunderArmor, Extermination, CryOfFear, EarthQuake })]
    [InlineData(eUnitJob.Assassin,      new[] { LastHit, HPSteel, Slaughter, BoomInstall, PoisonCloud })]
    [InlineData(eUnitJob.Range,         new[] { MagicArrow, MultiShot, AttackSpeedBuff, RapidShot, ArrowRain })]
    public void Some_monsters_have_other_skills_beyond_the_forest(eUnitJob job, eSkillID[] skills)
    {
        using var field = new Field();
        field.Game.ChangeLadder(eStageMode.IceKingdom, slidesToNewBackground: false);
        field.Game.SetCurrentStage(500);
        eUnitID monster = Enum.GetValues<eUnitID>().First(unit => Util.GetUnitJob(unit) == job);
        Assert.Equal(skills, CreateMonster(field, monster, Normal).GetSkillList().Select(skill => skill.skillID));
    }

    /// <summary>In other battles, rings tell who leads a raid, and to which team a unit belongs.</summary>
    [Theory]
    //          game type                       rank                 ring colour
    [InlineData(eGameType.Stage,                Elite,               "FF6D6D")]
    [InlineData(eGameType.Stage,                StageBoss,           "FF0000")]
    [InlineData(eGameType.Stage,                Normal,              "")]
    [InlineData(eGameType.Dungeon,              DungeonBoss,         "")]
    [InlineData(eGameType.InfinityDungeon,      InfinityDungeonBoss, "")]
    [InlineData(eGameType.ResourcesIslandVSCom, Elite,               "")]
    public void Rings_show_the_rank_of_monsters_only_on_the_stage_ladder(eGameType type, eUnitRank rank, string ringColor)
    {
        using var field = new Field(type);
        Unit monster = CreateMonster(field, eUnitID.Fighter, rank);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        Assert.Equal(ringColor.Length > 0 ? Color.FromHex(ringColor) : Color.Clear, monster.GetRingColor());
    }

    /// <summary>The player looks at a boss while the party is on the stage ladder, where monsters are stronger or weaker depending on the region.</summary>
    [Theory]
    [InlineData(eStageMode.Forest)]
    [InlineData(eStageMode.Hellfire)]
    public void The_shown_stats_of_a_boss_are_those_of_its_battle(eStageMode region)
    {
        using var field = new Field();
        field.Game.ChangeLadder(region, slidesToNewBackground: false);
        long[] shownAmounts = field.Units.MeasureBossStats(eUnitID.Siegeyeti, WorldMapDungeonBoss);
        Assert.Empty(field.Units.GetUnitList());
        field.Game.SetCurrentGameType(eGameType.WorldMapDungeon);
        Unit boss = field.Units.CreateUnit(eUnitTeam.Enemy, eUnitID.Siegeyeti, eUnitPosition.A, null, WorldMapDungeonBoss, group: 0);
        Assert.Equal(Enumerable.Range(0, 4).Select(stat => boss.GetStatLongValue((eStatType)stat)), shownAmounts);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void The_shown_stats_of_a_dungeons_boss_are_those_of_the_chosen_level(int level)
    {
        using var field = new Field();
        var dungeon = new DungeonInfo(eDungeonType.Swamp);
        long[] shownAmounts = field.Units.GetDungeonBossStats(dungeon, level);
        field.Game.SetCurrentGameType(eGameType.Dungeon);
        field.Game.SetDungeonLevel(dungeon, level);
        field.Units.CreateBoss();
        Assert.Equal(Enumerable.Range(0, 4).Select(stat => field.Units.GetEnemyList()[0].GetStatLongValue((eStatType)stat)), shownAmounts);
    }

    [Fact]
    public void In_the_basement_an_opponent_without_heroes_is_no_opponent()
    {
        using var field = new Field(eGameType.BasementDungeon);
        ChooseOpponent(heroes: []);

        bool hasBattle = field.Units.TryCreateAllUnitsOfBasement();

        Assert.False(hasBattle);
    }

    [Fact]
    public void In_the_basement_all_heroes_of_a_small_party_fight_and_stand_in_the_order_of_their_jobs()
    {
        using var field = new Field(eGameType.BasementDungeon, stage: 30);
        ChooseOpponent(eUnitID.Archmagef, eUnitID.Horseman, eUnitID.Lord);

        field.Units.TryCreateAllUnitsOfBasement();

        Assert.Equal([(eUnitID.Lord, eUnitPosition.B), (eUnitID.Horseman, eUnitPosition.D), (eUnitID.Archmagef, eUnitPosition.F)],
            field.Units.GetEnemyList().Select(enemy => (enemy.unitID, enemy.unitPosition)));
    }

    [Fact]
    public void On_the_next_floor_of_the_basement_other_heroes_replace_those_of_the_last()
    {
        using var field = new Field(eGameType.BasementDungeon);
        ChooseOpponent(eUnitID.Lord);
        field.Units.TryCreateAllUnitsOfBasement();

        ChooseOpponent(eUnitID.Horseman);
        field.Units.TryCreateAllUnitsOfBasement();

        Assert.Equal([eUnitID.Horseman], field.Units.GetEnemyList().Select(enemy => enemy.unitID));
        Assert.Equal(3, field.Units.GetAllyList().Count);    // The player sends three of his heroes to each floor.
    }

    [Theory]
    //          game type                      heroes
    [InlineData(eGameType.WorldMapDungeon,     16)]    // four of each player
    [InlineData(eGameType.GuildHeadHeroBattle, 4)]     // one of each player
    public void Heroes_of_several_players_stand_at_different_positions(eGameType type, int heroCount)
    {
        using var field = new Field(type);
        UIManager.Instance.Init();
        field.Game.InitBG();
        List<UserData> friends = [.. Enumerable.Range(2, 3).Select(userNo => new UserData { userSaveData = { no = userNo } })];
        if (type == eGameType.WorldMapDungeon)
            field.Units.CreateTeamsOfFriendsAndPlayer(friends);
        else
            field.Units.CreateOneHeroOfEachPlayer([DataManager.Instance.userData, .. friends], eUnitTeam.Ally);

        List<Unit> heroes = field.Units.GetAllyList();
        Assert.Equal(heroCount, heroes.Count);
        Assert.Equal(heroes.Count, heroes.Select(hero => hero.GetCurPos()).Distinct().Count());
        Assert.All(heroes, hero => Assert.InRange(hero.GetCurPos().X, -3.4f, -0.5f));
        if (type == eGameType.GuildHeadHeroBattle)
            Assert.Equal(heroes[0].hero, field.Units.FindHeroOfThisPlayer());
        else
            Assert.Equal(friends.Count, CountFlags());

        field.CreateMonster(eUnitTeam.Enemy);
        new SkillData(Smoke, heroes[0], 0).Cast(heroes[0]);
        field.Units.DestroyAll();
        field.Play.Step(0.1f);
        Assert.Equal((0, 0, 0), (field.Units.GetUnitList().Count, CountFlags(), BulletManager.Instance.GetBulletList().Count));

        int CountFlags() => field.Play.World.Root.GetComponentsInChildren<TeamFlag>().Count();
    }

    /// <summary>The player has one team for the islands, and another one for all other battles.</summary>
    [Theory]
    //          battle                          heroes monsters
    [InlineData(eGameType.Stage,                3,     3)]
    [InlineData(eGameType.InfinityDungeon,      3,     9)]
    [InlineData(eGameType.ResourcesIslandVSCom, 1,     9)]
    public void The_units_of_a_new_battle_replace_those_of_the_last(eGameType battle, int heroCount, int monsterCount)
    {
        using var field = new Field(battle);
        field.Game.islandLevel = 2;
        Field.SetParty(level: 1, count: 3);
        DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!.islandPosition = eUnitPosition.C;
        for (int i = 0; i < 10; i++)
        {
            switch (battle)
            {
                case eGameType.Stage: field.Units.CreateAllUnits(); break;
                case eGameType.InfinityDungeon: field.Units.CreateAllUnitsOfInfinityDungeon(); break;
                default: field.Units.CreateAllUnitsOfIsland(); break;
            }
            Assert.Equal((heroCount, monsterCount), (field.Units.GetAllyList().Count, field.Units.GetEnemyList().Count));
            Assert.DoesNotContain(field.Units.GetEnemyList(), enemy => enemy.rank == Elite && Monsters.DungeonBosses.Contains(enemy.unitID));
        }
        Assert.DoesNotContain(field.Units.GetAllyList(), hero => hero.IsRaidLeader());
    }

    /// <summary>The same heroes fight in thousands of battles, for each of which they get new units. A game that runs for weeks must forget the old ones.</summary>
    [Fact]
    public void Heroes_forget_their_units_of_former_battles()
    {
        using var field = new Field();
        Field.SetParty(level: 1, count: 3);
        List<WeakReference> formerUnits = CreateUnits();
        CreateUnits();
        field.Play.Step(1f);
        GC.Collect();
        Assert.Equal(0, formerUnits.Count(unit => unit.IsAlive));

        List<WeakReference> CreateUnits()
        {
            field.Units.CreateAllUnits();
            return field.Units.GetAllyList().ConvertAll(unit => new WeakReference(unit));
        }
    }

    /// <summary>Chooses a player whose party has these heroes.</summary>
    static void ChooseOpponent(params eUnitID[] heroes)
    {
        var opponent = new UserData();
        foreach (Hero hero in opponent.heroData.GetHeroList())
            hero.allPosition = (eUnitPosition)(Array.IndexOf(heroes, hero.unitID) + 1);    // 0, which is none, for all others
        DataManager.Instance.otherUserData = opponent;
    }
}
