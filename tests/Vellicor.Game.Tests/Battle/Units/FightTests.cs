using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Units that fight by themselves.</summary>
public class FightTests
{
    /// <summary>The length of a fixed step in seconds.</summary>
    const float Step = 1f / 30f;

    static BulletInfo CreateStun() => new() { skillEffectType = eSkillEffectType.Stun };

    /// <summary>A unit attacks after three battle seconds, which take two seconds in real time. The hit comes in the middle of its clip.</summary>
    [Fact]
    public void A_unit_in_close_combat_runs_to_its_target_hits_it_and_returns()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        target.AddBullet(CreateStun());

        List<eUnitState> states = [fighter.unitState];
        float attackTime = 0f;
        float hitTime = 0f;
        for (float seconds = 0f; hitTime == 0f || fighter.unitState != IDLE || fighter.GetCurPos() != fighter.homePos; seconds += Step)
        {
            Assert.True(seconds < 5f, string.Join(" ", states));
            field.Play.World.Step(Step);
            if (states[^1] != fighter.unitState)
                states.Add(fighter.unitState);
            if (attackTime == 0f && fighter.unitState == ATTACKING)
                attackTime = seconds;
            if (hitTime == 0f && !target.IsMaxHp())
                hitTime = seconds;
        }
        Assert.Equal([IDLE, MOVE, ATTACK, ATTACKING, IDLE, RETURN, IDLE], states);
        Assert.InRange(attackTime, 2f, 2.4f);
        Assert.InRange(hitTime - attackTime, 4f / 12f - 2f * Step, 4f / 12f + Step);    // after four frames, at twelve frames per second
        Assert.Equal(target.GetMaxHP() - 100, target.GetCurHP());
    }

    [Theory]
    [InlineData(eUnitPosition.B)]    // The fighter has nearly reached it.
    [InlineData(eUnitPosition.H)]
    public void A_unit_whose_last_target_dies_on_the_way_returns(eUnitPosition targetPosition)
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy, position: targetPosition);
        field.Play.StepUntil(() => fighter.unitState == MOVE, seconds: 5f);
        field.Play.Step(0.1f);
        target.SetHP(0);
        field.Play.Step(3f);
        Assert.Equal((IDLE, fighter.homePos), (fighter.unitState, fighter.GetCurPos()));
    }

    /// <summary>The blow of this fighter also hits the enemies beside its target.</summary>
    [Fact]
    public void A_blow_at_a_target_that_has_just_died_hits_nobody()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally, eUnitID.Flameheart);
        Unit nextToTarget = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.C);
        Unit target = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.B);
        nextToTarget.AddBullet(CreateStun());
        target.AddBullet(CreateStun());
        field.Play.StepUntil(() => fighter.unitState == ATTACKING, seconds: 5f);
        target.SetHP(0);
        field.Play.StepUntil(() => fighter.unitState != ATTACKING, seconds: 2f);
        Assert.True(nextToTarget.IsMaxHp());
    }

    [Fact]
    public void A_stunned_unit_does_not_attack_and_its_waiting_time_stands_still()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        BulletInfo stun = CreateStun();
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

    [Theory]
    //          haste effect                         value seconds
    [InlineData(0f,   eSkillEffectType.None,         0f,   3f)]
    [InlineData(50f,  eSkillEffectType.None,         0f,   1.5f)]
    [InlineData(0f,   eSkillEffectType.AttackSpeedUp, 0.4f, 1.8f)]
    [InlineData(50f,  eSkillEffectType.BloodLust,    0.2f, 1.2f)]
    [InlineData(0f,   eSkillEffectType.Chilling,     0.7f, 5.1f)]
    [InlineData(0f,   eSkillEffectType.Chilling,     3f,   10f)]
    public void Haste_and_effects_decide_how_often_a_unit_attacks(float haste, eSkillEffectType effect, float value, float expectedSeconds)
    {
        using var field = new Field();
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        fighter.SetStatFloatValue(eStatType.Haste, haste);
        fighter.AddBullet(new BulletInfo { skillEffectType = effect, skillEffectValue = value });
        Assert.Equal(expectedSeconds, fighter.GetAttackInterval(), 0.001f);
    }

    /// <summary>
    /// The hero attacks about twenty times without skills. The best enchantment works in 30 % of the attacks, and in none of the others. Chilled enemies lose a
    /// single point of health.
    /// </summary>
    [Theory]
    //          hero               enchantment             hurts others chills
    [InlineData(eUnitID.Lord,      eItemAbility.None,      false,       false)]
    [InlineData(eUnitID.Lord,      eItemAbility.Splash3,   true,        false)]
    [InlineData(eUnitID.Marksman,  eItemAbility.None,      false,       false)]
    [InlineData(eUnitID.Marksman,  eItemAbility.Piercing3, true,        false)]
    [InlineData(eUnitID.Archmagef, eItemAbility.None,      false,       false)]
    [InlineData(eUnitID.Archmagef, eItemAbility.Frozen3,   false,       true)]
    public void Enchanted_weapons_also_reach_the_enemies_around_their_target(eUnitID heroID, eItemAbility enchantment, bool hurtsOthers, bool chills)
    {
        using var field = new Field(eGameType.Dungeon);
        Unit hero = field.CreateHero(heroID, level: 500);
        foreach (SkillData skill in hero.GetSkillList())
            skill.SetAuto(false);
        ItemInfo weapon = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        weapon.itemAbility = enchantment;
        hero.hero!.GetWornItems()[(int)eEquipSlotType.Weapon] = weapon;
        eUnitPosition[] positions = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.H];
        Unit[] enemies = [.. positions.Select(position => field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000_000_000, position: position))];
        foreach (Unit enemy in enemies)
            enemy.AddBullet(CreateStun());

        int chilledSeconds = 0;
        for (int second = 0; second < 60; second++)
        {
            field.Play.Step(1f);
            if (Array.Exists(enemies, enemy => enemy.HasEffect(eSkillEffectType.Chilling)))
                chilledSeconds++;
        }
        long[] losses = [.. enemies.Select(enemy => enemy.GetMaxHP() - enemy.GetCurHP())];
        Assert.Equal((hurtsOthers, chills), (losses[1..].Max() > 100, chilledSeconds > 0));
        Assert.InRange(losses[1..].Max(), 0, losses[0] / 2);
        Assert.InRange(chilledSeconds, 0, 30);
    }

    /// <summary>The attack of 100 loses 10 by the target's defence against weapons, or 20 by the one against magic.</summary>
    [Theory]
    //          attacker                rank                           target next behind
    [InlineData(eUnitID.Fighter,        eUnitRank.Normal,              90,    0,   0)]
    [InlineData(eUnitID.Fighter,        eUnitRank.WorldMapDungeonBoss, 90,    90,  0)]
    [InlineData(eUnitID.Flameheart,     eUnitRank.Normal,              90,    90,  0)]
    [InlineData(eUnitID.Ancientdragon,  eUnitRank.Normal,              90,    80,  0)]     // breathes fire at those in front of it
    [InlineData(eUnitID.Archer,         eUnitRank.Normal,              90,    0,   0)]
    [InlineData(eUnitID.Archer,         eUnitRank.DungeonBoss,         90,    0,   90)]    // its arrows fly through the target
    [InlineData(eUnitID.Goldmage,       eUnitRank.Normal,              80,    0,   0)]
    [InlineData(eUnitID.Goldmage,       eUnitRank.WorldMapDungeonBoss, 80,    80,  0)]
    [InlineData(eUnitID.White,          eUnitRank.Normal,              80,    0,   0)]
    [InlineData(eUnitID.Oracle,         eUnitRank.Normal,              80,    0,   0)]
    [InlineData(eUnitID.Ancientlich,    eUnitRank.Normal,              80,    0,   0)]
    [InlineData(eUnitID.SeaserpentBoss, eUnitRank.Normal,              80,    0,   0)]
    [InlineData(eUnitID.DragonBoss,     eUnitRank.Normal,              20,    80,  0)]     // aims at random, and 40 % of its fire reach the unit beside
    public void Each_kind_of_unit_attacks_in_its_own_way(eUnitID attacker, eUnitRank rank, long targetLoss, long nextLoss, long behindLoss)
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally, attacker, rank: rank);
        fighter.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.InterruptSkillCasting });
        Unit next = field.CreateMonster(eUnitTeam.Enemy, defence: 10, position: eUnitPosition.C);
        Unit target = field.CreateMonster(eUnitTeam.Enemy, defence: 10, position: eUnitPosition.B);
        Unit behind = field.CreateMonster(eUnitTeam.Enemy, defence: 10, position: eUnitPosition.H);
        Unit[] enemies = [target, next, behind];
        foreach (Unit enemy in enemies)
        {
            enemy.SetStatLongValue(eStatType.MagicDefence, 20);
            enemy.AddBullet(CreateStun());
        }
        field.Random.QueueValues(Enumerable.Repeat(0f, 1000).ToArray());    // A random target is the enemy that was created first, and a dragon's fire is magic.
        field.Play.StepUntil(() => Array.Exists(enemies, enemy => !enemy.IsMaxHp()), seconds: 6f);
        field.Play.Step(0.5f);
        Assert.Equal([targetLoss, nextLoss, behindLoss], enemies.Select(enemy => enemy.GetMaxHP() - enemy.GetCurHP()));
    }

    [Fact]
    public void After_a_skill_with_a_random_target_the_nearest_enemy_is_attacked_again()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit mage = field.CreateMonster(eUnitTeam.Ally, eUnitID.Ancientlich);
        Unit nearestEnemy = field.CreateMonster(eUnitTeam.Enemy);
        Unit farEnemy = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.H);
        nearestEnemy.AddBullet(CreateStun());
        farEnemy.AddBullet(CreateStun());
        field.Play.StepUntil(() => mage.GetTarget() == nearestEnemy, seconds: 3f);

        field.Random.QueueValues(Enumerable.Repeat(0.9f, 100).ToArray());    // chooses the last enemy
        mage.GetSkillList().First(skill => skill.targetingType == eTargetingType.RandomEnemy).BecomeReady();
        field.Play.StepUntil(() => mage.GetTarget() == farEnemy, seconds: 3f);
        field.Play.StepUntil(() => mage.GetTarget() == nearestEnemy, seconds: 3f);
    }

    [Fact]
    public void The_dragon_of_a_boss_stage_attacks_one_hero_after_the_other()
    {
        using var field = new Field(stage: 500);
        Unit dragon = field.CreateMonster(eUnitTeam.Enemy, field.Units.GetStageBoss(500), rank: eUnitRank.StageBoss);
        eUnitPosition[] positions = [eUnitPosition.A, eUnitPosition.E, eUnitPosition.I];
        Unit[] heroes = [.. positions.Select(position => field.CreateMonster(eUnitTeam.Ally, health: 1_000_000, position: position))];
        foreach (Unit hero in heroes)
            hero.AddBullet(CreateStun());
        HashSet<Unit?> attackedHeroes = [];
        field.Play.StepUntil(() =>
        {
            if (dragon.unitState == ATTACK)
            {
                attackedHeroes.Add(dragon.GetTarget());
                Assert.InRange(Vector2.Distance(dragon.GetCurPos(), dragon.GetTarget()!.GetCurPos()), 1.01f, 1.5f);    // Others come nearer.
            }
            return attackedHeroes.Count == heroes.Length;
        }, seconds: 60f);
    }

    /// <summary>The skill gets ready while the fighter strikes its target, away from its own position.</summary>
    [Theory]
    [InlineData(eSkillID.Gigantic,  false)]    // strengthens the fighter
    [InlineData(eSkillID.Blow,      false)]    // strikes the target
    [InlineData(eSkillID.FireHorse, true)]     // flies through all enemies
    public void A_fighter_returns_home_before_it_shoots_and_casts_other_skills_at_once(eSkillID skillID, bool returnsFirst)
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy, health: 1_000_000).AddBullet(CreateStun());
        field.Play.StepUntil(() => fighter.unitState == ATTACKING, seconds: 5f);
        var skill = new SkillData(skillID, fighter, 0) { isReady = true };
        fighter.QueueSkill(skill);
        bool hasReturned = false;
        field.Play.StepUntil(() =>
        {
            hasReturned |= fighter.unitState == RETURN;
            return !skill.isReady;
        }, seconds: 5f);
        Assert.Equal(returnsFirst, hasReturned);
    }

    [Fact]
    public void A_paused_unit_stands_still_and_hits_nobody()
    {
        using var field = new Field(eGameType.Dungeon);
        var (fighter, target) = StartAttack(field);
        Vector2 position = fighter.GetCurPos();

        fighter.SetPause(duration: 1f);
        field.Play.Step(seconds: 5f);

        Assert.Equal(PAUSE, fighter.unitState);    // Only another state ends it, whatever the duration is.
        Assert.Equal(position, fighter.GetCurPos());
        Assert.True(target.IsMaxHp());
    }

    [Fact]
    public void A_paused_unit_fights_on_when_it_gets_another_state()
    {
        using var field = new Field(eGameType.Dungeon);
        var (fighter, target) = StartAttack(field);
        fighter.SetPause(duration: 1f);
        field.Play.Step(seconds: 5f);

        fighter.SetCurState(IDLE);

        field.Play.StepUntil(() => !target.IsMaxHp(), seconds: 5f);
    }

    /// <summary>Stage 100 pays 2 × log₁.₃ 100 silver, rounded up, and a tenth more because every guild of level 1 adds it.</summary>
    [Theory]
    //          game type          stage  silver
    [InlineData(eGameType.Stage,   100,   40)]
    [InlineData(eGameType.Stage,   1,     0)]
    [InlineData(eGameType.Dungeon, 100,   0)]
    public void A_dead_monster_counts_until_it_has_faded_away_and_then_pays_silver(eGameType type, int stage, long expectedSilver)
    {
        using var field = new Field(type, stage);
        field.CreateMonster(eUnitTeam.Ally);
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, eUnitID.Darkwizard);    // His death only ends the battle in the prologue.
        Unit otherMonster = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.D);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        long silverBefore = CountOwned(eAssetType.Silver);
        monster.SetHP(0);
        field.Play.Step(0.4f);
        Assert.Equal((DIE, 2), (monster.unitState, field.Units.CountUnitsOnField(eUnitTeam.Enemy)));

        // In a pause, the monster doesn't fade away.
        field.Game.SetPause(ePauseReason.Player, pause: true);
        field.Play.Step(2f);
        Assert.Equal(DIE, monster.unitState);

        field.Game.SetPause(ePauseReason.Player, pause: false);
        field.Play.Step(0.4f);
        Assert.False(monster.Exists());
        Assert.Equal([otherMonster], field.Units.GetEnemyList());
        field.Play.Step(2f);
        Assert.Equal(expectedSilver, CountOwned(eAssetType.Silver) - silverBefore);
    }

    /// <summary>The unit is the third of its side. Its neighbours appear one after the other.</summary>
    [Theory]
    //          speed seconds until it has appeared, and until it has faded away
    [InlineData(1.5f, 0.33f,                             0.56f)]
    [InlineData(5f,   0.08f,                             0.12f)]
    public void In_a_fast_game_units_appear_and_fade_away_sooner(float gameSpeed, float appearanceSeconds, float deathSeconds)
    {
        using var field = new Field(eGameType.Dungeon);
        field.Game.SetGameSpeed(gameSpeed);
        Unit unit = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.C);
        Assert.Equal(appearanceSeconds, MeasureSecondsUntil(() => unit.hasAppeared), 0.1f);
        unit.SetHP(0);
        Assert.Equal(deathSeconds, MeasureSecondsUntil(() => !unit.Exists()), 0.1f);

        float MeasureSecondsUntil(Func<bool> condition)
        {
            float seconds = 0f;
            for (; !condition() && seconds < 5f; seconds += field.Play.World.FixedStepTime)
                field.Play.World.Step(field.Play.World.FixedStepTime);
            return seconds;
        }
    }

    [Fact]
    public void The_unit_manager_finds_near_weak_and_random_units()
    {
        using var field = new Field();
        UnitManager units = field.Units;
        Unit hero = field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.E);
        eUnitPosition[] positions = [eUnitPosition.B, eUnitPosition.E, eUnitPosition.H];
        Unit[] enemies = [.. positions.Select(position => field.CreateMonster(eUnitTeam.Enemy, position: position))];
        Vector2 middle = enemies[1].GetCurPos();

        Assert.Equal(enemies[0], units.GetNearestEnemy(hero, 0f));
        Assert.Null(units.GetNearestEnemy(hero, 3.07f));
        Assert.Equal([enemies[0], enemies[1]], units.GetNearestEnemies(hero, 2));
        Vector2 frontPosition = enemies[0].GetCurPos();
        enemies[0].SetCurPos(frontPosition + new Vector2(9f, 0f));
        Assert.Equal([enemies[1], enemies[2]], units.GetNearestEnemies(hero, 2));
        enemies[0].SetCurPos(frontPosition);
        Assert.Equal([enemies[0], enemies[1]], units.GetEnemiesInRange(hero, enemies[2], middle, 0.9300001f));
        Assert.Equal([enemies[0], enemies[2]], units.GetNeighbours(enemies[1], 1f));

        field.Random.QueueValues(0.9f);    // While nobody is hurt, a single unit is chosen at random.
        Assert.Equal([enemies[2]], units.GetWeakestUnits(eUnitTeam.Enemy, 1));
        Assert.Equal([enemies[0], enemies[1]], units.GetWeakestUnits(eUnitTeam.Enemy, 2));
        enemies[2].SetHP(100);
        enemies[0].SetHP(5000);
        Assert.Equal([enemies[2], enemies[0]], units.GetWeakestUnits(eUnitTeam.Enemy, 2));

        hero.SetTarget(enemies[2], replacesLivingTarget: true);
        enemies[2].SetHP(0);
        Assert.True(hero.TryFindTarget());
        Assert.Equal(enemies[0], hero.GetTarget());
        Assert.Equal(2, units.GetRandomEnemies(hero, 3).Count);
        Assert.Equal([enemies[0], enemies[1]], units.GetRandomEnemies(hero, 2).OrderByDescending(unit => unit == enemies[0]));
    }

    [Theory]
    //          game type                       enemies
    [InlineData(eGameType.Dungeon,              1)]
    [InlineData(eGameType.InfinityDungeon,      9)]
    [InlineData(eGameType.ResourcesIslandVSCom, 3)]
    [InlineData(eGameType.MaterialDungeon,      6)]
    [InlineData(eGameType.Training,             0)]
    public void Every_kind_of_battle_can_be_fought(eGameType type, int expectedEnemies)
    {
        using var field = new Field(type, stage: 3);
        Field.SetParty(level: 500);
        UnitManager units = field.Units;
        field.Game.islandLevel = 1;
        field.Game.SetDungeonLevel(new DungeonInfo(eDungeonType.Swamp), 1);
        units.CreateHeroes(eUnitTeam.Ally);
        switch (type)
        {
            case eGameType.Dungeon: units.CreateBoss(); break;
            case eGameType.InfinityDungeon: units.CreateAllUnitsOfInfinityDungeon(); break;
            case eGameType.ResourcesIslandVSCom: units.CreateAllUnitsOfIsland(); break;
            case eGameType.MaterialDungeon: units.CreateMaterialDungeonMonsters(); break;
            case eGameType.Training: units.CreateTrainingDummies(); break;
        }
        Assert.Equal(expectedEnemies, units.GetEnemyList().Count);
        Assert.InRange(units.GetAllyList().Count, 0, 9);
        field.Play.Step(40f);
        Assert.All(units.GetUnitList(), unit => Assert.InRange(unit.GetCurHP(), 0, unit.GetMaxHP()));
    }

    /// <summary>With the best booster and artifact, the game is 5.2 times as fast. If steps got longer with fewer frames, heroes would attack less often.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void A_battle_is_as_fast_with_a_low_frame_rate(int frameRateOption, bool savesPower)
    {
        const float gameSpeed = 5.2f;

        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.GameFPS, frameRateOption);
        DeviceManager.Instance.ApplyFrameRateOption();
        if (savesPower)
            PowerSavingManager.Instance.StartPowerSaving();
        Assert.InRange(field.Play.World.FixedStepTime, 0f, 1f / 30f);

        field.Game.SetGameSpeed(gameSpeed);
        field.Play.Step(1f);
        float battleTimeBefore = BulletManager.Instance.ElapsedTime;
        field.Play.Step(10f);
        Assert.Equal(10f * gameSpeed, BulletManager.Instance.ElapsedTime - battleTimeBefore, 0.5f);
    }

    /// <summary>Nine heroes fight against waves of nine monsters with all their skills.</summary>
    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        ulong[] firstBattle = Fight(seed: 5);
        ulong[] secondBattle = Fight(seed: 5);
        ulong[] battleWithOtherSeed = Fight(seed: 6);
        Assert.Equal(firstBattle, secondBattle);
        Assert.NotEqual(firstBattle[^1], battleWithOtherSeed[^1]);
    }

    /// <summary>Plays a battle, and returns a hash of its state after each step.</summary>
    static ulong[] Fight(ulong seed)
    {
        using var field = new Field(stage: 210, seed: seed);
        Field.SetParty(level: 40);
        field.Units.CreateAllUnits();
        List<ulong> hashes = [];
        for (int step = 0; step < 900; step++)
        {
            field.Play.World.Step(Step);
            ulong hash = field.Random.State;
            foreach (Unit unit in field.Units.GetUnitList())
                hash = hash * 1_000_003 + (ulong)GetHash(unit);
            hashes.Add(hash);
        }
        return [.. hashes];
    }

    static long GetHash(Unit unit) =>
        unit.GetCurHP() * 31 + (int)unit.unitState + BitConverter.SingleToInt32Bits(unit.GetCurPos().X) * 17L
            + BitConverter.SingleToInt32Bits(unit.GetCurPos().Y);

    /// <summary>Lets a unit run to an enemy who can't fight back.</summary>
    static (Unit Fighter, Unit Target) StartAttack(Field field)
    {
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        target.AddBullet(CreateStun());
        field.Play.StepUntil(() => fighter.unitState == MOVE, seconds: 5f);
        return (fighter, target);
    }
}
