using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Units that fight by themselves.</summary>
public class FightTests
{
    const float Step = 1f / 30f;

    /// <summary>
    /// After three battle seconds, two of the clock, the fighter runs, strikes in the middle of its clip, and is home before
    /// its next blow.
    /// </summary>
    [Fact]
    public void A_fighter_runs_strikes_and_goes_home()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.Monster(eUnitTeam.Ally), target = field.Monster(eUnitTeam.Enemy);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        target.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });

        List<eUnitState> states = [fighter.unitState];
        float seconds = 0f, struckAt = 0f, attackedAt = 0f;
        for (; struckAt == 0f || fighter.unitState != IDLE || fighter.GetCurPos() != fighter.initPos; seconds += Step)
        {
            Assert.True(seconds < 5f, string.Join(" ", states));
            field.Play.World.Step(Step);
            if (states[^1] != fighter.unitState)
                states.Add(fighter.unitState);
            if (attackedAt == 0f && fighter.unitState == ATTACKING)
                attackedAt = seconds;
            if (struckAt == 0f && !target.IsMaxHp())
                struckAt = seconds;
        }
        Assert.Equal([IDLE, MOVE, ATTACK, ATTACKING, IDLE, RETURN, IDLE], states);
        Assert.InRange(attackedAt, 2f, 2.4f);
        Assert.InRange(struckAt - attackedAt, 4f / 12f - 2f * Step, 4f / 12f + Step);    // the fifth of eight frames, twelve a second
        Assert.Equal(target.GetMaxHP() - 100, target.GetCurHP());
    }

    [Fact]
    public void A_stun_stops_a_unit_and_its_clock()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.Monster(eUnitTeam.Ally), target = field.Monster(eUnitTeam.Enemy);
        var stun = new BulletInfo { skillEffectType = eSkillEffectType.Stun };
        fighter.AddBullet(stun);
        target.AddBullet(stun);
        field.Play.Step(10f);
        Assert.Equal(IDLE, fighter.unitState);
        Assert.True(target.IsMaxHp());
        fighter.RemoveBullet(stun);
        field.Play.Step(1.5f);
        Assert.Equal(IDLE, fighter.unitState);
        field.Play.StepUntil(() => !target.IsMaxHp(), seconds: 2f);
    }

    [Fact]
    public void A_paused_unit_waits_to_be_told_what_to_do_next()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.Monster(eUnitTeam.Ally), target = field.Monster(eUnitTeam.Enemy);
        target.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        field.Play.StepUntil(() => fighter.unitState == MOVE, seconds: 5f);
        fighter.SetPause(1f);
        Vector2 place = fighter.GetCurPos();
        field.Play.Step(5f);
        Assert.Equal((PAUSE, place, true), (fighter.unitState, fighter.GetCurPos(), target.IsMaxHp()));
        fighter.SetCurState(IDLE);
        field.Play.StepUntil(() => !target.IsMaxHp(), seconds: 5f);
    }

    /// <summary>Silver for stage 100: 2 × log of 100 to the base 1.3, rounded up, and the tenth that every guild of level 1 gives.</summary>
    [Theory]
    [InlineData(eGameType.Stage, 100, 40)]
    [InlineData(eGameType.Stage, 1, 0)]
    [InlineData(eGameType.Dungeon, 100, 0)]
    public void A_fallen_monster_counts_until_it_has_faded_and_pays_on_the_ladder(eGameType type, int stage, long silver)
    {
        using var field = new Field(type, stage);
        field.Monster(eUnitTeam.Ally);
        Unit monster = field.Monster(eUnitTeam.Enemy), other = field.Monster(eUnitTeam.Enemy, place: eUnitPosition.D);
        field.Play.StepUntil(field.Units.IsAllReadyToBattle, seconds: 2f);
        long before = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        monster.SetHP(0);
        field.Play.Step(0.4f);
        Assert.Equal((DIE, 2), (monster.unitState, field.Units.GetAliveUnitCount(eUnitTeam.Enemy)));
        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(2f);
        Assert.Equal(DIE, monster.unitState);
        field.Game.SetPause(ePauseReason.Player, pause: false);
        field.Play.Step(0.4f);
        Assert.False(monster.Exists());
        Assert.Equal([other], field.Units.GetEnemyList());
        field.Play.Step(2f);
        Assert.Equal(silver, DataManager.Instance.GetAssetAmount(eAssetType.Silver) - before);
    }

    [Fact]
    public void The_unit_manager_knows_who_stands_where()
    {
        using var field = new Field();
        UnitManager units = field.Units;
        Unit hero = field.Monster(eUnitTeam.Ally, place: eUnitPosition.E);
        Unit[] enemies = [.. new[] { eUnitPosition.B, eUnitPosition.E, eUnitPosition.H }.Select(place => field.Monster(eUnitTeam.Enemy, place: place))];
        Vector2 middle = enemies[1].GetCurPos();

        Assert.Equal(enemies[0], units.GetNearestEnemy(hero, 0f));
        Assert.Null(units.GetNearestEnemy(hero, 3.07f));
        Assert.Equal([enemies[0], enemies[1]], units.GetNearestEnemy(hero, 2));
        Assert.Equal([enemies[0], enemies[1]], units.GetInRangeEnemyTeamUnit(hero, enemies[2], middle, 0.9300001f));
        Assert.Equal([enemies[0], enemies[2]], units.GetInRangeSameTeamUnit(enemies[1], 1f));

        Assert.Contains(Assert.Single(units.GetSortyMinHPSameTeamUnitList(eUnitTeam.Enemy, 1)), enemies);
        enemies[2].SetHP(100);
        enemies[0].SetHP(5000);
        Assert.Equal([enemies[2], enemies[0]], units.GetSortyMinHPSameTeamUnitList(eUnitTeam.Enemy, 2));
        enemies[2].SetHP(0);
        Assert.Equal(2, units.GetRandomEnemy(hero, 3).Count);
        Assert.Equal([enemies[0], enemies[1]], units.GetRandomEnemy(hero, 2).OrderByDescending(unit => unit == enemies[0]));
    }

    /// <summary>Dungeons, islands and training bring monsters and skills of their own.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon,              1)]
    [InlineData(eGameType.InfinityDungeon,      9)]
    [InlineData(eGameType.ResourcesIslandVSCom, 3)]
    [InlineData(eGameType.MaterialDungeon,      6)]
    [InlineData(eGameType.Training,             0)]
    public void Every_kind_of_battle_can_be_fought(eGameType type, int enemies)
    {
        using var field = new Field(type, stage: 3);
        Field.Party(level: 500);
        UnitManager units = field.Units;
        field.Game.islandLevel = 1;
        field.Game.SetDungeonLevel(new DungeonInfo(eDungeonType.Swamp), 1);
        units.CreateHero(eUnitTeam.Ally);
        switch (type)
        {
            case eGameType.Dungeon: units.CreateBoss(); break;
            case eGameType.InfinityDungeon: units.CreateAllUnitForInfinityDungeon(); break;
            case eGameType.ResourcesIslandVSCom: units.CreateAllUnitForIsland(); break;
            case eGameType.MaterialDungeon: units.CreateMaterialDungeonMonster(); break;
            case eGameType.Training: units.CreateTrainingEnemy(); break;
        }
        Assert.Equal(enemies, units.GetEnemyList().Count);
        field.Play.Step(40f);
        Assert.All(units.GetUnitList(), unit => Assert.InRange(unit.GetCurHP(), 0, unit.GetMaxHP()));
    }

    /// <summary>Triple speed with the best watch. Longer steps would cost the heroes blows.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void Fewer_pictures_make_no_battle_slower(int frameRate, bool savesPower)
    {
        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.GameFPS, frameRate);
        DeviceManager.Instance.SetFrameRate();
        if (savesPower)
            SystemUtil.Instance.ActivePowerSavingMode();
        Assert.InRange(field.Play.World.FixedStepTime, 0f, 1f / 30f);
        field.Game.SetGameSpeed(5.2f);
        field.Play.Step(1f);
        float before = BulletManager.Instance.ElapsedTime;
        field.Play.Step(10f);
        Assert.Equal(52f, BulletManager.Instance.ElapsedTime - before, 0.5f);
    }

    /// <summary>Nine heroes against waves of nine, with all their skills: the same seed gives the same battle, step by step.</summary>
    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        ulong[] first = Fight(seed: 5), second = Fight(seed: 5), other = Fight(seed: 6);
        Assert.Equal(first, second);
        Assert.NotEqual(first[^1], other[^1]);
    }

    static ulong[] Fight(ulong seed)
    {
        using var field = new Field(stage: 210, seed: seed);
        Field.Party(level: 40);
        field.Units.CreateAllUnit();
        List<ulong> hashes = [];
        for (int step = 0; step < 900; step++)
        {
            field.Play.World.Step(Step);
            ulong hash = field.Chance.State;
            foreach (Unit unit in field.Units.GetUnitList())
                hash = hash * 1_000_003 + (ulong)HashCodeOf(unit);
            hashes.Add(hash);
        }
        return [.. hashes];
    }

    static long HashCodeOf(Unit unit) =>
        unit.GetCurHP() * 31 + (int)unit.unitState + BitConverter.SingleToInt32Bits(unit.GetCurPos().X) * 17L
            + BitConverter.SingleToInt32Bits(unit.GetCurPos().Y);
}
