using static Vellicor.Game.eUnitLevelType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Who comes, where, how strong, and with which skills.</summary>
public class MonsterTests
{
    [Theory]
    //          server stage unit                   rank       attack  stamina  defence magic defence
    [InlineData(7,     100,  eUnitID.Fighter,       Normal,    167,    711,     88,     40)]
    [InlineData(1,     50,   eUnitID.Goldmage,      Elite,     138,    1472,    32,     68)]
    [InlineData(7,     500,  eUnitID.Ancientdragon, StageBoss, 3118,   446_136, 1953,   898)]
    public void Monsters_follow_the_stage_and_their_rank(int server, int stage, eUnitID unitID,
        eUnitLevelType rank, long attack, long stamina, long defence, long magicDefence)
    {
        using var field = new Field(eGameType.Stage, stage, mainServer: server);
        Unit monster = field.Units.CreateUnit(eUnitTeam.Enemy, unitID, eUnitPosition.E, null, rank, -1);
        long[] stats = [attack, stamina, defence, magicDefence];
        for (int i = 0; i < stats.Length; i++)
            Assert.InRange(monster.GetStatLongValue((eStatType)i), stats[i] - stats[i] / 100_000, stats[i] + stats[i] / 100_000);    // single precision
        Assert.Equal(monster.GetMaxHP(), monster.GetCurHP());
    }

    [Fact]
    public void Monsters_grow_stronger_when_a_hero_has_fallen()
    {
        using var field = new Field(stage: 100, mainServer: 7);
        Unit monster = field.Units.CreateUnit(eUnitTeam.Enemy, eUnitID.Fighter, eUnitPosition.B, null, Normal, -1);
        Unit[] heroes = [.. Enumerable.Range(0, 3).Select(_ => field.Monster(eUnitTeam.Ally))];
        heroes[0].ProcessDieImmediately();
        Assert.Equal(188, monster.GetStatLongValue(eStatType.Attack));    // 0.8 + 0.2 × 1/2 in place of 0.8
        heroes[1].ProcessDieImmediately();
        heroes[2].ProcessDieImmediately();
        Assert.Equal(167, monster.GetStatLongValue(eStatType.Attack));    // nobody to compare with
    }

    [Theory]
    //          stage ladder               places         rank
    [InlineData(9,    eStageMode.Forest,     "BDF",       Normal)]
    [InlineData(10,   eStageMode.Forest,     "BDEF",      Normal)]
    [InlineData(150,  eStageMode.Forest,     "ABCDEFHI",  Elite)]
    [InlineData(201,  eStageMode.Forest,     "ABCDEFGHI", Normal)]
    [InlineData(5,    eStageMode.IceKingdom, "ABCDEFGHI", Normal)]
    [InlineData(550,  eStageMode.Forest,     "ABCDEFGHI", Elite)]
    [InlineData(500,  eStageMode.Forest,     "E",         StageBoss)]
    public void Waves_fill_their_places(int stage, eStageMode mode, string places, eUnitLevelType rank)
    {
        using var field = new Field(stage: stage);
        field.Game.SetCurrentStageMode(mode, false);
        field.Units.CreateUnit(eUnitTeam.Enemy, destroy: false);
        Assert.Equal(places, string.Concat(field.Units.GetEnemyList().Select(enemy => enemy.unitPosition)));
        Assert.All(field.Units.GetEnemyList(), enemy => Assert.Equal(rank, enemy.unitLevelType));
    }

    [Fact]
    public void No_wave_holds_two_of_a_kind_or_a_special_monster()
    {
        using var field = new Field(stage: 201);
        HashSet<eUnitID> seen = [];
        for (int wave = 0; wave < 100; wave++)
        {
            field.Units.CreateUnit(eUnitTeam.Enemy, destroy: true);
            eUnitID[] kinds = [.. field.Units.GetEnemyList().Select(enemy => enemy.unitID)];
            Assert.Equal(9, kinds.Distinct().Count());
            seen.UnionWith(kinds);
        }
        Assert.DoesNotContain(seen, unit => (int)unit is >= 313 and <= 373 or >= 398 and <= 408 or 122 or 460 or 110);
        Assert.True(seen.Count > 150);    // out of some 270
        Assert.Equal((eUnitID.Ancientdragon, eUnitID.Golddragon, eUnitID.Ancientdragon),
            (field.Units.GetStageBoss(500), field.Units.GetStageBoss(1000), field.Units.GetStageBoss(1500)));
    }

    [Theory]
    [InlineData(eGameType.Stage,           eUnitTeam.Ally,  eUnitPosition.A, -1.07f, 4.33f)]
    [InlineData(eGameType.Stage,           eUnitTeam.Enemy, eUnitPosition.I, 2.87f,  2.71f)]
    [InlineData(eGameType.MaterialDungeon, eUnitTeam.Enemy, eUnitPosition.G, 4.07f,  4.93f)]
    public void Every_place_has_its_point(eGameType type, eUnitTeam team, eUnitPosition place, float x, float y)
    {
        using var field = new Field(type);
        var point = field.Monster(team, place: place).GetCurPos();
        Assert.Equal(x, point.X, 0.001f);
        Assert.Equal(y, point.Y, 0.001f);
    }

    [Theory]
    //          stage rank                 skills
    [InlineData(150,  Normal,              new[] { Blow, ShieldHit }, 1)]
    [InlineData(501,  Normal,              new[] { Blow, ShieldHit, Gigantic, ThundClap, SpikyAura }, 5)]
    public void Monsters_learn_with_the_stages(int stage, eUnitLevelType rank, eSkillID[] skills, int level)
    {
        using var field = new Field(stage: stage);
        Unit monster = field.Units.CreateUnit(eUnitTeam.Enemy, eUnitID.Fighter, eUnitPosition.B, null, rank, -1);
        Assert.Equal(skills, monster.GetSkillList().Select(skill => skill.skillID));
        Assert.All(monster.GetSkillList(), skill => Assert.Equal(level, skill.level));
    }

    /// <summary>Elsewhere rings tell who leads, and whose team it is.</summary>
    [Theory]
    [InlineData(eGameType.Stage,                Elite,               "FF6D6D")]
    [InlineData(eGameType.Stage,                StageBoss,           "FF0000")]
    [InlineData(eGameType.Stage,                Normal,              "")]
    [InlineData(eGameType.Dungeon,              DungeonBoss,         "")]
    [InlineData(eGameType.InfinityDungeon,      InfinityDungeonBoss, "")]
    [InlineData(eGameType.ResourcesIslandVSCom, Elite,               "")]
    public void Only_on_the_ladder_a_ring_tells_the_rank(eGameType type, eUnitLevelType rank, string ring)
    {
        using var field = new Field(type);
        Unit monster = field.Units.CreateUnit(eUnitTeam.Enemy, eUnitID.Fighter, eUnitPosition.B, null, rank, -1);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        Assert.Equal(ring.Length > 0 ? Color.FromHex(ring) : Color.Clear, monster.GetSelectRingColor());
    }

    /// <summary>The player looks at a boss while his party climbs a ladder, whose own monsters are weaker there or far stronger.</summary>
    [Theory]
    [InlineData(eStageMode.Forest)]
    [InlineData(eStageMode.Hellfire)]
    public void A_boss_of_the_map_is_shown_as_strong_as_it_fights(eStageMode ladder)
    {
        using var field = new Field();
        field.Game.SetCurrentStageMode(ladder, needToChangeBG: false);
        long[] shown = field.Units.GetBossStats(eUnitID.Siegeyeti, eUnitLevelType.WorldMapDungeonBoss);
        field.Game.SetCurrentGameType(eGameType.WorldMapDungeon);
        Unit met = field.Units.CreateUnit(eUnitTeam.Enemy, eUnitID.Siegeyeti, eUnitPosition.A, null, eUnitLevelType.WorldMapDungeonBoss, group: 0);
        Assert.Equal(Enumerable.Range(0, 4).Select(stat => met.GetStatLongValue((eStatType)stat)), shown);
    }

    /// <summary>Whoever is tough enters first; a formation of fewer heroes than asked for is sent whole.</summary>
    [Fact]
    public void The_basement_takes_what_a_formation_has()
    {
        using var field = new Field(eGameType.BasementDungeon, stage: 30);
        DataManager data = DataManager.Instance;
        data.otherUserData = new UserData();
        foreach (UserCharacterInfo hero in data.otherUserData.userCharacterData.GetCharacterList())
            hero.allPosition = eUnitPosition.None;
        Assert.False(field.Units.CreateAllBasementUnit());

        eUnitID[] sent = [eUnitID.Archmagef, eUnitID.Horseman, eUnitID.Lord];
        for (int i = 0; i < sent.Length; i++)
            data.otherUserData.userCharacterData.GetHero(sent[i])!.allPosition = (eUnitPosition)(i + 1);
        Assert.True(field.Units.CreateAllBasementUnit());
        Assert.Equal([(eUnitID.Lord, eUnitPosition.B), (eUnitID.Horseman, eUnitPosition.D), (eUnitID.Archmagef, eUnitPosition.F)],
            field.Units.GetEnemyList().Select(enemy => (enemy.unitID, enemy.unitPosition)));
        Assert.Equal(3, field.Units.GetAllyList().Count);
    }

    /// <summary>Up to three friends and the player; each hero has room of its own on its side.</summary>
    [Theory]
    [InlineData(eGameType.WorldMapDungeon)]
    [InlineData(eGameType.GuildHeadHeroBattle)]
    public void Heroes_of_several_players_stand_side_by_side(eGameType type)
    {
        using var field = new Field(type);
        List<UserData> friends = [.. Enumerable.Range(2, 3).Select(number => new UserData { userSaveData = { no = number } })];
        if (type == eGameType.WorldMapDungeon)
            field.Units.CreateWorldMapHero(friends);
        else
            field.Units.CreateGuildBattleRepHero([DataManager.Instance.userData, .. friends], eUnitTeam.Ally);
        List<Unit> heroes = field.Units.GetAllyList();
        Assert.Equal(type == eGameType.WorldMapDungeon ? 16 : 4, heroes.Count);
        Assert.Equal(heroes.Count, heroes.Select(hero => hero.GetCurPos()).Distinct().Count());
        Assert.All(heroes, hero => Assert.InRange(hero.GetCurPos().X, -3.4f, -0.5f));
        if (type == eGameType.GuildHeadHeroBattle)
            Assert.Equal(heroes[0].characterInfo, field.Units.GetMineHero());
        field.Units.DestroyAll();
        Assert.Empty(field.Units.GetUnitList());
    }
}
