/*
 * Lets units fight on a Field and checks how they move, aim, strike, cast, die and share a battle
 * with others. A typical test creates units, often stuns the enemies so that they can't interfere,
 * steps the game until a state is reached, and then compares health, position or state. Stats
 * without chance and queued random values make the results exact. The helpers at the end build the
 * usual line-ups and measure time in fixed steps. Each test disposes of its Field when it ends,
 * and those that need several battles play them one after the other.
 */
using System.Numerics;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game.Tests.Battle;

/// <summary>Units that fight by themselves.</summary>
public class FightTests
{
    /// <summary>The length of a fixed step in seconds.</summary>
    const float Step = 1f / 30f;

    /// <summary>Pauses a unit until it gets another state. The duration has no effect.</summary>
    static void Pause(Unit unit) => unit.SetPause(duration: 1f);

    /// <summary>
    /// Gives the dragon three targets that neither strike back nor leave their places. With a
    /// million points of health, they are meant to outlast the whole test.
    /// </summary>
    static void PlaceThreeHarmlessHeroes(Field field)
    {
        foreach (eUnitPosition position in (eUnitPosition[])[eUnitPosition.A, eUnitPosition.E, eUnitPosition.I])
            field.CreateMonster(eUnitTeam.Ally, health: 1_000_000, position: position).AddBullet(CreateStun());
    }

    /// <summary>Measures a unit in the middle of its team. Its neighbours appear a moment earlier or later.</summary>
    static (float SecondsToAppear, float SecondsToFadeAway) MeasureAppearanceAndDeath(float gameSpeed)
    {
        // The field is disposed of when the method returns, so two measurements in a row don't
        // share a game.
        using var field = new Field(eGameType.Dungeon);
        field.Game.SetGameSpeed(gameSpeed);
        Unit unit = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.C);
        float secondsToAppear = MeasureSecondsUntil(field, () => unit.hasAppeared);
        // The measurement of the fading starts here, right after the death, and ends when the unit
        // no longer exists.
        unit.SetHP(0);
        float secondsToFadeAway = MeasureSecondsUntil(field, () => !unit.Exists());
        return (secondsToAppear, secondsToFadeAway);
    }

    /// <summary>
    /// Creates a new object at each call. Whoever wants to end the stun has to keep the object and
    /// pass it to RemoveBullet.
    /// </summary>
    static BulletInfo CreateStun() => new() { skillEffectType = eSkillEffectType.Stun };

    [Fact]
    public void A_unit_in_close_combat_runs_to_its_target_hits_it_and_returns()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = field.CreateMonster(eUnitTeam.Enemy);
        target.AddBullet(CreateStun());

        // The list begins with the present state, and the condition below adds a state only when
        // it differs from the last one. So it holds the order of the states and not their length.
        List<eUnitState> states = [fighter.unitState];
        field.Play.StepUntil(() =>
        {
            if (states[^1] != fighter.unitState)
                states.Add(fighter.unitState);
            // IDLE alone wouldn't do as the end, because the fighter is also idle at the start and
            // between the blow and the way back.
            return states.Contains(RETURN) && fighter.unitState == IDLE;
        }, seconds: 6f);

        Assert.Equal([IDLE, MOVE, ATTACK, ATTACKING, IDLE, RETURN, IDLE], states);
        Assert.Equal(fighter.homePos, fighter.GetCurPos());
        // An attack of 100 against a defence of 0 takes exactly 100, so this also proves that
        // there was only one blow.
        Assert.Equal(100, GetLoss(target));
    }

    /// <summary>A unit waits for three seconds of battle, which runs at one and a half times real time. Then it runs to its target.</summary>
    [Fact]
    public void The_first_attack_comes_after_two_seconds()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        field.CreateMonster(eUnitTeam.Enemy);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);

        float seconds = MeasureSecondsUntil(field, () => fighter.unitState == ATTACKING);

        // Three seconds of battle at 1.5 times the speed last 3 / 1.5 = 2 real seconds, and the
        // other 0.4 are left for the run. If the attack never came, the measurement would end at
        // about 5 and fail here.
        Assert.InRange(seconds, 2f, 2.4f);
    }

    /// <summary>A blow lands after four pictures, of which twelve are shown in a second.</summary>
    [Fact]
    public void A_blow_lands_in_the_middle_of_its_movement()
    {
        using var field = new Field(eGameType.Dungeon);
        var (fighter, target) = StartAttack(field);
        field.Play.StepUntil(() => fighter.unitState == ATTACKING, seconds: 2f);

        float seconds = MeasureSecondsUntil(field, () => !target.IsMaxHp());

        // Four pictures at twelve a second take 0.333 seconds. The tolerance of two steps is 0.067
        // seconds, so anything from about 0.27 to 0.4 passes.
        Assert.Equal(4f / 12f, seconds, tolerance: 2f * Step);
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
        // Takes the fighter some way from home before the target dies. Otherwise there would be no
        // way back to check.
        field.Play.Step(seconds: 0.1f);

        target.SetHP(0);
        field.Play.Step(seconds: 3f);

        Assert.Equal(IDLE, fighter.unitState);
        Assert.Equal(fighter.homePos, fighter.GetCurPos());
    }

    /// <summary>The blow of this fighter also hits the enemies beside its target.</summary>
    [Fact]
    public void A_blow_at_a_target_that_has_just_died_hits_nobody()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally, eUnitID.Flameheart);
        // This enemy stands beside the target, within reach of the broad blow, and would lose
        // health if the blow still landed.
        Unit nextToTarget = CreateStunnedEnemy(field, eUnitPosition.C);
        Unit target = CreateStunnedEnemy(field, eUnitPosition.B);
        field.Play.StepUntil(() => fighter.unitState == ATTACKING, seconds: 5f);

        // The fighter has begun its movement, but the blow lands only in the middle of it. The
        // target thus dies between the two, and the wait below lasts until the movement is over.
        target.SetHP(0);
        field.Play.StepUntil(() => fighter.unitState != ATTACKING, seconds: 2f);

        Assert.True(nextToTarget.IsMaxHp());
    }

    [Fact]
    public void A_stunned_unit_does_not_attack()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = CreateStunnedEnemy(field, eUnitPosition.B);

        fighter.AddBullet(CreateStun());
        // A fighter that isn't stunned attacks after little more than two seconds, so ten are
        // ample to notice a forbidden attack.
        field.Play.Step(seconds: 10f);

        Assert.Equal(IDLE, fighter.unitState);
        Assert.True(target.IsMaxHp());
    }

    /// <summary>
    /// If the time under the stun counted, the fighter would attack as soon as the stun ends. It
    /// has to wait for the usual two seconds instead: after 1.5 it is still idle, and the hit
    /// follows within the next two.
    /// </summary>
    [Fact]
    public void After_a_stun_a_unit_has_to_wait_as_long_as_before_it()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit target = CreateStunnedEnemy(field, eUnitPosition.B);
        // Kept in a variable because the same object has to be removed later.
        BulletInfo stun = CreateStun();
        fighter.AddBullet(stun);
        field.Play.Step(seconds: 10f);

        fighter.RemoveBullet(stun);

        field.Play.Step(seconds: 1.5f);
        Assert.Equal(IDLE, fighter.unitState);
        // This wait is the last check: the test relies on StepUntil to fail if the target isn't
        // hurt in time.
        field.Play.StepUntil(() => !target.IsMaxHp(), seconds: 2f);
    }

    /// <summary>Without anything, a unit attacks every three seconds.</summary>
    [Theory]
    //          haste  effect                          strength  seconds
    [InlineData(0f,    eSkillEffectType.None,          0f,       3f)]
    [InlineData(50f,   eSkillEffectType.None,          0f,       1.5f)]    // half of them
    [InlineData(0f,    eSkillEffectType.AttackSpeedUp, 0.4f,     1.8f)]    // 40 % less
    [InlineData(50f,   eSkillEffectType.BloodLust,     0.2f,     1.2f)]    // half, and then 20 % less
    [InlineData(0f,    eSkillEffectType.Chilling,      0.7f,     5.1f)]    // 70 % more
    [InlineData(0f,    eSkillEffectType.Chilling,      3f,       10f)]     // the longest time
    public void Haste_shortens_the_time_between_two_attacks_and_cold_makes_it_longer(float hastePercent, eSkillEffectType effect, float strength, float seconds)
    {
        using var field = new Field();
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);

        // Haste is given in percent, but the strength of an effect as a fraction: 50 and 0.4 stand
        // for 50 % and 40 %.
        fighter.SetStatFloatValue(eStatType.Haste, hastePercent);
        fighter.GiveEffect(effect, strength);

        // Haste and effect are multiplied, not added: 3 × 0.5 × 0.8 = 1.2 seconds, whereas adding
        // 50 % and 20 % would give 0.9. A cold of 3 would give 3 × (1 + 3) = 12 seconds, but the
        // interval ends at 10.
        Assert.Equal(seconds, fighter.GetAttackInterval(), tolerance: 0.001f);
    }

    /// <summary>The enchantments of a sword and a bow hurt the enemies around the target, and that of a staff slows them down.</summary>
    [Theory]
    //          hero               enchantment             hurts others  chills
    [InlineData(eUnitID.Lord,      eItemAbility.None,      false,        false)]
    [InlineData(eUnitID.Lord,      eItemAbility.Splash3,   true,         false)]
    [InlineData(eUnitID.Marksman,  eItemAbility.None,      false,        false)]
    [InlineData(eUnitID.Marksman,  eItemAbility.Piercing3, true,         false)]
    [InlineData(eUnitID.Archmagef, eItemAbility.None,      false,        false)]
    [InlineData(eUnitID.Archmagef, eItemAbility.Frozen3,   false,        true)]
    public void Enchanted_weapons_also_reach_the_enemies_around_their_target(eUnitID hero, eItemAbility enchantment, bool hurtsOthers, bool chills)
    {
        const long slightestHurt = 100;    // Whoever is only chilled loses a single point of health each time.

        var (_, lossOfOthers, chilledSeconds) = FightForAMinute(hero, enchantment);

        // Both sides are truth values, so a row with false also fails if the weapon does more than
        // it should. The rows without an enchantment prove that the effect comes from the
        // enchantment and not from the hero.
        Assert.Equal(hurtsOthers, lossOfOthers > slightestHurt);
        Assert.Equal(chills, chilledSeconds > 0);
    }

    /// <summary>The best enchantments work in 30 % of the attacks.</summary>
    [Theory]
    [InlineData(eUnitID.Lord,      eItemAbility.Splash3)]
    [InlineData(eUnitID.Marksman,  eItemAbility.Piercing3)]
    [InlineData(eUnitID.Archmagef, eItemAbility.Frozen3)]
    public void An_enchantment_works_in_less_than_half_of_the_attacks(eUnitID hero, eItemAbility enchantment)
    {
        var (lossOfTarget, lossOfOthers, chilledSeconds) = FightForAMinute(hero, enchantment);

        // Only the upper limits matter here, since a loss of 0 would pass as well. That the
        // enchantments work at all is shown by the test before this one.
        Assert.InRange(lossOfOthers, 0, lossOfTarget / 2);
        // 30 is half of the 60 seconds that are looked at, each of which counts at most once.
        Assert.InRange(chilledSeconds, 0, 30);
    }

    /// <summary>
    /// Each unit attacks with a strength of 100. Of that, the defence of the enemies takes 10 from weapons and 20 from magic.
    /// </summary>
    [Theory]
    //          attacker                rank                           target next behind
    [InlineData(eUnitID.Fighter,        eUnitRank.Normal,              90,    0,   0)]     // a swordsman
    [InlineData(eUnitID.Fighter,        eUnitRank.WorldMapDungeonBoss, 90,    90,  0)]     // The blow of a giant is broader.
    [InlineData(eUnitID.Flameheart,     eUnitRank.Normal,              90,    90,  0)]     // always strikes so broadly
    [InlineData(eUnitID.Ancientdragon,  eUnitRank.Normal,              90,    80,  0)]     // also breathes fire at those in front of it
    [InlineData(eUnitID.Archer,         eUnitRank.Normal,              90,    0,   0)]
    [InlineData(eUnitID.Archer,         eUnitRank.DungeonBoss,         90,    0,   90)]    // The arrows of a boss fly through the target.
    [InlineData(eUnitID.Goldmage,       eUnitRank.Normal,              80,    0,   0)]     // a mage
    [InlineData(eUnitID.Goldmage,       eUnitRank.WorldMapDungeonBoss, 80,    80,  0)]
    [InlineData(eUnitID.White,          eUnitRank.Normal,              80,    0,   0)]     // a healer
    [InlineData(eUnitID.Oracle,         eUnitRank.Normal,              80,    0,   0)]     // strengthens its team
    [InlineData(eUnitID.Ancientlich,    eUnitRank.Normal,              80,    0,   0)]     // a dark mage
    [InlineData(eUnitID.SeaserpentBoss, eUnitRank.Normal,              80,    0,   0)]
    [InlineData(eUnitID.DragonBoss,     eUnitRank.Normal,              20,    80,  0)]     // aims at random, and 40 % of its fire reach the unit beside
    public void It_depends_on_the_kind_of_unit_whether_its_attack_only_hits_the_target(eUnitID attacker, eUnitRank rank, long lossOfTarget, long lossOfNext,
        long lossOfUnitBehind)
    {
        using var field = new Field(eGameType.Dungeon);
        // The order of creation matters: an attacker that aims at random takes the first enemy,
        // which is this one. The row of DragonBoss follows from that: this unit loses 100 - 20 =
        // 80, and the one at B gets 40 % of the fire, 40 - 20 = 20. Units that aim at the nearest
        // enemy choose B although it was created later.
        Unit next = CreateStunnedEnemy(field, eUnitPosition.C, defence: 10, magicDefence: 20);
        Unit target = CreateStunnedEnemy(field, eUnitPosition.B, defence: 10, magicDefence: 20);
        Unit behind = CreateStunnedEnemy(field, eUnitPosition.H, defence: 10, magicDefence: 20);

        Unit fighter = field.CreateMonster(eUnitTeam.Ally, attacker, rank: rank);
        LetFighterAttackOnce(field, fighter);

        // The losses also tell the kind of damage: 100 - 10 = 90 comes from a weapon and 100 - 20
        // = 80 from magic. For Ancientdragon, 90 and 80 show a bite on the target and fire on its
        // neighbour.
        Assert.Equal(lossOfTarget, GetLoss(target));
        Assert.Equal(lossOfNext, GetLoss(next));
        Assert.Equal(lossOfUnitBehind, GetLoss(behind));
    }

    [Fact]
    public void After_a_skill_with_a_random_target_the_nearest_enemy_is_attacked_again()
    {
        using var field = new Field(eGameType.Dungeon);
        Unit mage = field.CreateMonster(eUnitTeam.Ally, eUnitID.Ancientlich);
        Unit nearestEnemy = CreateStunnedEnemy(field, eUnitPosition.B);
        Unit farEnemy = CreateStunnedEnemy(field, eUnitPosition.H);
        // The mage has to aim at the nearest enemy first, so that both later changes of the target
        // can be seen.
        field.Play.StepUntil(() => mage.GetTarget() == nearestEnemy, seconds: 3f);

        // With two enemies, 0.9 × 2 = 1.8 leads to index 1, the far one. A hundred values are
        // queued because other rules may draw some of them before the skill chooses its target.
        field.Random.QueueValues(Enumerable.Repeat(0.9f, 100).ToArray());    // chooses the last enemy
        // First throws if this mage has no skill with a random target, so another unit can't be
        // put here without checking its skills.
        mage.GetSkillList().First(skill => skill.targetingType == eTargetingType.RandomEnemy).BecomeReady();
        field.Play.StepUntil(() => mage.GetTarget() == farEnemy, seconds: 3f);

        // Nothing is checked after this, so the test relies on StepUntil to fail if the mage stays
        // with the far enemy.
        field.Play.StepUntil(() => mage.GetTarget() == nearestEnemy, seconds: 3f);
    }

    [Fact]
    public void The_dragon_of_a_boss_stage_attacks_one_hero_after_the_other_from_a_distance()
    {
        const float closeCombat = 1f;    // All other fighters come at least as near.
        using var field = new Field(stage: 500);
        Unit dragon = field.CreateMonster(eUnitTeam.Enemy, field.Units.GetStageBoss(500), rank: eUnitRank.StageBoss);
        PlaceThreeHarmlessHeroes(field);

        // The targets are the keys, so a second attack on the same hero only replaces his
        // distance. Three entries mean that three different heroes have been attacked.
        Dictionary<Unit, float> distancesFromTargets = [];
        field.Play.StepUntil(() =>
        {
            // The distance is taken at the moment of the attack, since the dragon may stand
            // elsewhere before and after it.
            if (dragon.unitState == ATTACK)
                distancesFromTargets[dragon.GetTarget()!] = Vector2.Distance(dragon.GetCurPos(), dragon.GetTarget()!.GetCurPos());
            return distancesFromTargets.Count == 3;
        }, seconds: 60f);

        // The lower limit lies just above close combat, so a dragon that came as near as other
        // fighters would fail. The upper one proves that it still approaches its targets.
        Assert.All(distancesFromTargets.Values, distance => Assert.InRange(distance, 1.01f * closeCombat, 1.5f * closeCombat));
    }

    /// <summary>The skill gets ready while the fighter strikes its target, away from its own position.</summary>
    [Theory]
    [InlineData(eSkillID.Gigantic,  false)]    // strengthens the fighter
    [InlineData(eSkillID.Blow,      false)]    // strikes the target
    [InlineData(eSkillID.FireHorse, true)]     // flies through all enemies
    public void A_fighter_returns_home_before_it_shoots_and_casts_other_skills_at_once(eSkillID skillID, bool returnsFirst)
    {
        using var field = new Field(eGameType.Dungeon);
        var (fighter, _) = StartAttack(field);
        // Only now is the fighter surely away from home and in the middle of a blow, which is the
        // case that the rule is about.
        field.Play.StepUntil(() => fighter.unitState == ATTACKING, seconds: 5f);

        // The skill is marked as ready by hand and needs no waiting time. Casting it takes the
        // mark away, and the condition below recognizes the cast by that.
        var skill = new SkillData(skillID, fighter, 0) { isReady = true };
        fighter.QueueSkill(skill);
        bool hasReturned = false;
        field.Play.StepUntil(() =>
        {
            // The operator keeps a true value, so a single look at RETURN before the cast is
            // enough, even if the fighter has long been in another state.
            hasReturned |= fighter.unitState == RETURN;
            bool isCast = !skill.isReady;
            return isCast;
        }, seconds: 5f);

        Assert.Equal(returnsFirst, hasReturned);
    }

    [Fact]
    public void A_paused_unit_stands_still_and_hits_nobody()
    {
        using var field = new Field(eGameType.Dungeon);
        var (fighter, target) = StartAttack(field);
        // The fighter is on its way at this moment, so a pause that failed to stop its run would
        // change the position.
        Vector2 position = fighter.GetCurPos();

        Pause(fighter);
        // Without the pause, the fighter would have reached and struck the target well within five
        // seconds.
        field.Play.Step(seconds: 5f);

        Assert.Equal(PAUSE, fighter.unitState);
        Assert.Equal(position, fighter.GetCurPos());
        Assert.True(target.IsMaxHp());
    }

    [Fact]
    public void A_paused_unit_fights_on_when_it_gets_another_state()
    {
        using var field = new Field(eGameType.Dungeon);
        var (fighter, target) = StartAttack(field);
        Pause(fighter);
        field.Play.Step(seconds: 5f);

        // The change of state is what ends the pause. The five seconds before it show that time
        // alone doesn't.
        fighter.SetCurState(IDLE);

        // The target has been unhurt until now, so any loss comes from the fighter after its
        // pause. The test relies on StepUntil to fail if there is none.
        field.Play.StepUntil(() => !target.IsMaxHp(), seconds: 5f);
    }

    /// <summary>Stage 100 pays 2 × log₁.₃ 100 silver, rounded up, and a tenth more because every guild of level 1 adds it.</summary>
    [Theory]
    //          battle             stage  silver
    [InlineData(eGameType.Stage,   100,   40)]
    [InlineData(eGameType.Stage,   1,     0)]
    [InlineData(eGameType.Dungeon, 100,   0)]
    public void A_dead_monster_pays_silver_on_the_stage_ladder(eGameType battle, int stage, long silver)
    {
        // For stage 100, the logarithm is about 17.55, and twice that is 35.1, rounded up to 36. A
        // tenth more makes 39.6, of which 40 are paid. For stage 1 the logarithm is 0, and so is
        // the pay. The dungeon has the stage 100 too, so only the kind of battle makes the
        // difference there.
        using var field = new Field(battle, stage);
        Unit monster = CreateMonsterAmongOthers(field);
        // Starts the count at zero, so that the amount at the end is the pay for this monster
        // alone.
        Own(eAssetType.Silver, 0);

        monster.SetHP(0);
        field.Play.Step(seconds: 3f);

        Assert.Equal(silver, CountOwned(eAssetType.Silver));
    }

    [Fact]
    public void A_dead_monster_counts_until_it_has_faded_away()
    {
        using var field = new Field();
        Unit monster = CreateMonsterAmongOthers(field);

        monster.SetHP(0);

        // The two steps lie on both sides of the end of the fading: the monster is still there
        // after 0.4 seconds and gone after 0.8. A wave must not count as beaten in between, which
        // is why the number is checked both times.
        field.Play.Step(seconds: 0.4f);
        Assert.Equal(DIE, monster.unitState);
        Assert.Equal(2, field.Units.CountUnitsOnField(eUnitTeam.Enemy));
        field.Play.Step(seconds: 0.4f);
        Assert.False(monster.Exists());
        Assert.Equal(1, field.Units.CountUnitsOnField(eUnitTeam.Enemy));
    }

    [Fact]
    public void A_dead_monster_does_not_fade_away_in_a_pause()
    {
        using var field = new Field();
        Unit monster = CreateMonsterAmongOthers(field);
        monster.SetHP(0);
        field.Play.Step(seconds: 0.4f);

        field.Game.SetPause(ePauseReason.Player, pause: true);
        // The monster has already faded for 0.4 seconds, and two more would be far more than
        // enough if time went on for it.
        field.Play.Step(seconds: 2f);

        Assert.Equal(DIE, monster.unitState);
        Assert.True(monster.Exists());
    }

    [Fact]
    public void In_a_fast_game_units_appear_and_fade_away_sooner()
    {
        var usual = MeasureAppearanceAndDeath(gameSpeed: 1.5f);
        var fast = MeasureAppearanceAndDeath(gameSpeed: 5f);

        Assert.InRange(usual.SecondsToAppear, 0.25f, 0.45f);    // long enough to be seen
        Assert.InRange(usual.SecondsToFadeAway, 0.45f, 0.65f);
        // The speed is 5 / 1.5 = 3.3 times as high, but only a factor of more than two is asked
        // for. That leaves room for the length of the steps, by which both measurements are
        // rounded.
        Assert.True(fast.SecondsToAppear < usual.SecondsToAppear / 2f);
        Assert.True(fast.SecondsToFadeAway < usual.SecondsToFadeAway / 2f);
    }

    [Fact]
    public void A_unit_that_a_skill_has_made_larger_gets_its_own_size_back()
    {
        const float growth = 0.2f;
        using var field = new Field(eGameType.Dungeon);
        Unit unit = field.CreateMonster(eUnitTeam.Ally);
        float ownSize = unit.GetScale().X;

        unit.StartGrowth(duration: 3f, growth);
        // After one second the growth still lasts, and after four it is over. The size is read
        // once in each phase.
        field.Play.Step(seconds: 1f);
        float sizeDuringSkill = unit.GetScale().X;
        field.Play.Step(seconds: 3f);

        // The growth is added to the size and not multiplied with it: a unit of size 1 would reach
        // 1.2, and one of size 2 would reach 2.2.
        Assert.Equal(ownSize + growth, sizeDuringSkill, tolerance: 0.001f);
        Assert.Equal(ownSize, unit.GetScale().X, tolerance: 0.001f);
    }

    [Fact]
    public void The_nearest_enemies_are_found_by_where_they_stand_now()
    {
        using var field = new Field();
        var (hero, front, middle, back) = CreateHeroBeforeThreeEnemies(field);

        // Copied into a list of its own, so that neither the move nor the second search can change
        // the first result.
        List<Unit> nearestAtFirst = [.. field.Units.GetNearestEnemies(hero, 2)];
        // Moves the enemy far along the x-axis, behind the two others. A search that went by the
        // positions of the formation would still name it first.
        front.SetCurPos(front.GetCurPos() + new Vector2(9f, 0f));
        List<Unit> nearestNow = [.. field.Units.GetNearestEnemies(hero, 2)];

        Assert.Equal([front, middle], nearestAtFirst);
        Assert.Equal([middle, back], nearestNow);
    }

    [Fact]
    public void An_enemy_is_only_found_within_the_range_of_the_search()
    {
        using var field = new Field();
        var (hero, front, _, _) = CreateHeroBeforeThreeEnemies(field);

        // Measured instead of written as a number, so the test holds for any layout of the field.
        // The searches then end 0.1 before and 0.1 behind the enemy.
        float distance = Vector2.Distance(hero.GetCurPos(), front.GetCurPos());

        Assert.Null(field.Units.GetNearestEnemy(hero, searchRange: distance - 0.1f));
        Assert.Equal(front, field.Units.GetNearestEnemy(hero, searchRange: distance + 0.1f));
        Assert.Equal(front, field.Units.GetNearestEnemy(hero, searchRange: 0f));    // 0 stands for any distance.
    }

    [Fact]
    public void The_neighbours_of_a_unit_are_those_around_it()
    {
        using var field = new Field();
        var (_, front, middle, back) = CreateHeroBeforeThreeEnemies(field);

        // The list contains neither the unit itself nor the hero, who belongs to the other team.
        Assert.Equal([front, back], field.Units.GetNeighbours(middle, 1f));
    }

    [Fact]
    public void A_blast_hits_all_enemies_around_it_but_the_one_who_was_hit_already()
    {
        using var field = new Field();
        var (hero, front, middle, back) = CreateHeroBeforeThreeEnemies(field);

        // The blast goes out from the place of the middle enemy, who is hit as well. The one at
        // the back stands within the range too, as the test above shows, and is missing only
        // because he is passed as already hit.
        List<Unit> hitEnemies = [.. field.Units.GetEnemiesInRange(hero, back, middle.GetCurPos(), 1f)];

        Assert.Equal([front, middle], hitEnemies);
    }

    [Fact]
    public void The_weakest_units_are_those_with_the_least_health()
    {
        using var field = new Field();
        var (_, front, _, back) = CreateHeroBeforeThreeEnemies(field);
        // The weaker of the two is the one created last, so the expected order can come only from
        // their health: 100, 5000, and then 10,000 for the middle one, who is left out.
        back.SetHP(100);
        front.SetHP(5000);

        Assert.Equal([back, front], field.Units.GetWeakestUnits(eUnitTeam.Enemy, 2));
    }

    [Fact]
    public void While_nobody_is_hurt_a_random_unit_counts_as_the_weakest()
    {
        using var field = new Field();
        var (_, _, _, back) = CreateHeroBeforeThreeEnemies(field);

        // Of three enemies, 0.9 × 3 = 2.7 leads to index 2, the one at the back.
        field.Random.QueueValues(0.9f);    // chooses the last one

        Assert.Equal([back], field.Units.GetWeakestUnits(eUnitTeam.Enemy, 1));
    }

    /// <summary>
    /// Chance plays a part only when a single unit is asked for, as in the test above. For two, the
    /// order of creation decides, and no random value needs to be queued.
    /// </summary>
    [Fact]
    public void While_nobody_is_hurt_the_first_two_units_count_as_the_two_weakest()
    {
        using var field = new Field();
        var (_, front, middle, _) = CreateHeroBeforeThreeEnemies(field);

        Assert.Equal([front, middle], field.Units.GetWeakestUnits(eUnitTeam.Enemy, 2));
    }

    [Fact]
    public void When_its_target_has_died_a_unit_turns_to_the_nearest_living_enemy()
    {
        using var field = new Field();
        var (hero, front, middle, _) = CreateHeroBeforeThreeEnemies(field);
        // Sets the target directly, so the test doesn't depend on which enemy the hero would have
        // chosen.
        hero.SetTarget(front, replacesLivingTarget: true);

        front.SetHP(0);

        Assert.True(hero.TryFindTarget());
        Assert.Equal(middle, hero.GetTarget());
    }

    [Fact]
    public void Random_enemies_are_alive_and_all_different()
    {
        using var field = new Field();
        var (hero, front, middle, back) = CreateHeroBeforeThreeEnemies(field);
        // Three enemies are asked for, but only two live. The result has to be shorter then, and
        // neither name the dead one nor repeat another.
        back.SetHP(0);

        List<Unit> enemies = [.. field.Units.GetRandomEnemies(hero, 3)];

        Assert.Equal(2, enemies.Count);
        Assert.Contains(front, enemies);
        Assert.Contains(middle, enemies);
    }

    [Theory]
    //          battle                          enemies
    [InlineData(eGameType.Dungeon,              1)]    // a boss
    [InlineData(eGameType.InfinityDungeon,      9)]    // a boss and a companion at each other position
    [InlineData(eGameType.ResourcesIslandVSCom, 3)]    // the guards of the first island
    [InlineData(eGameType.MaterialDungeon,      6)]    // large monsters, who need more room
    [InlineData(eGameType.Training,             0)]    // The player has chosen no dummies.
    public void Each_battle_has_its_enemies_and_can_be_fought_for_a_while(eGameType battle, int enemies)
    {
        // The order matters: the party has to be set before CreateHeroes, which turns the
        // formation into units. The enemies are created last.
        using var field = new Field(battle, stage: 3);
        Field.SetParty(level: 500);
        field.Units.CreateHeroes(eUnitTeam.Ally);

        CreateEnemiesOf(battle, field);
        // Counted before the fight, because deaths and new enemies would change the number.
        int enemiesAtFirst = field.Units.GetEnemyList().Count;
        field.Play.Step(seconds: 40f);

        Assert.Equal(enemies, enemiesAtFirst);
        Assert.InRange(field.Units.GetAllyList().Count, 0, 9);
        // This is only a rough check that the rules hold together over 40 seconds: no health below
        // zero or above the maximum.
        Assert.All(field.Units.GetUnitList(), unit => Assert.InRange(unit.GetCurHP(), 0, unit.GetMaxHP()));
    }

    /// <summary>With the best booster and artifact, the game is 5.2 times as fast. If steps got longer with fewer frames, heroes would attack less often.</summary>
    [Theory]
    //          frame rate  saves power
    [InlineData(0,          false)]    // low
    [InlineData(1,          true)]     // normal, but even lower while the game saves power
    [InlineData(2,          false)]    // high
    public void A_battle_is_as_fast_with_a_low_frame_rate(int frameRateOption, bool savesPower)
    {
        const float gameSpeed = 5.2f;

        using var field = new Field();
        GameOption.SetOptionValue(eOptionType.GameFPS, frameRateOption);
        // The option is applied explicitly here, before power saving starts and the speed is set,
        // so that the measurement runs under all three.
        DeviceManager.Instance.ApplyFrameRateOption();
        if (savesPower)
            PowerSavingManager.Instance.StartPowerSaving();
        field.Game.SetGameSpeed(gameSpeed);
        field.Play.Step(seconds: 1f);

        // One second has passed since the change of speed and is left out by taking a difference.
        float battleTimeBefore = BulletManager.Instance.ElapsedTime;
        field.Play.Step(seconds: 10f);

        // Ten real seconds have to give 10 × 5.2 = 52 seconds of battle, give or take half a
        // second.
        Assert.Equal(10f * gameSpeed, BulletManager.Instance.ElapsedTime - battleTimeBefore, tolerance: 0.5f);
        // The speed must not come from longer steps: each may last a thirtieth of a second at
        // most, at any frame rate.
        Assert.InRange(field.Play.World.FixedStepTime, 0f, 1f / 30f);
    }

    /// <summary>Nine heroes fight against waves of nine monsters with all their skills.</summary>
    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        ulong[] firstBattle = Fight(seed: 5);
        ulong[] secondBattle = Fight(seed: 5);
        ulong[] battleWithOtherSeed = Fight(seed: 6);

        // Compares the hashes of all steps, so the first index that differs tells at which step
        // two battles part.
        Assert.Equal(firstBattle, secondBattle);
        // The last hash is enough here, since it contains the state of the random source as well
        // as the units.
        Assert.NotEqual(firstBattle[^1], battleWithOtherSeed[^1]);
    }

    /// <summary>Plays a battle, and returns a hash of its state after each step.</summary>
    static ulong[] Fight(ulong seed)
    {
        using var field = new Field(stage: 210, seed: seed);
        Field.SetParty(level: 40);
        field.Units.CreateAllUnits();
        List<ulong> hashes = [];
        // 900 steps of a thirtieth of a second make 30 seconds.
        for (int step = 0; step < 900; step++)
        {
            field.Play.World.Step(Step);
            // The hash starts with the state of the random source. One additional draw thus shows
            // at once, even if no unit has changed yet.
            ulong hash = field.Random.State;
            foreach (Unit unit in field.Units.GetUnitList())
                hash = hash * 1_000_003 + (ulong)GetHash(unit);
            hashes.Add(hash);
        }
        return [.. hashes];
    }

    /// <summary>
    /// Takes the coordinates as raw bits and not as rounded numbers, so even the smallest
    /// difference between two floats shows. The factors keep equal changes of two values from
    /// cancelling each other out.
    /// </summary>
    static long GetHash(Unit unit) =>
        unit.GetCurHP() * 31 + (int)unit.unitState + BitConverter.SingleToInt32Bits(unit.GetCurPos().X) * 17L
            + BitConverter.SingleToInt32Bits(unit.GetCurPos().Y);

    /// <summary>
    /// Tells the damage only as long as nobody heals the unit in between.
    /// </summary>
    static long GetLoss(Unit unit) => unit.GetMaxHP() - unit.GetCurHP();

    /// <summary>Plays until something has happened, for five seconds at most.</summary>
    static float MeasureSecondsUntil(Field field, Func<bool> condition)
    {
        // The condition is tested before the first step, so the result is 0 if it already holds.
        // If it never does, the method returns about 5 without failing, and the caller has to
        // notice that by its limits. The length of a step is read anew each time instead of being
        // taken as constant.
        float seconds = 0f;
        for (; !condition() && seconds < 5f; seconds += field.Play.World.FixedStepTime)
            field.Play.World.Step(field.Play.World.FixedStepTime);
        return seconds;
    }

    static Unit CreateStunnedEnemy(Field field, eUnitPosition position, long health = 10_000, long defence = 0, long magicDefence = 0)
    {
        Unit enemy = field.CreateMonster(eUnitTeam.Enemy, health: health, defence: defence, position: position);
        // Has to come after CreateMonster, which gives the magic defence the same value as the
        // defence. Without the parameter it becomes 0, even if a defence is given.
        enemy.SetStatLongValue(eStatType.MagicDefence, magicDefence);
        enemy.AddBullet(CreateStun());
        return enemy;
    }

    /// <summary>Creates a monster whose death doesn't end the battle.</summary>
    static Unit CreateMonsterAmongOthers(Field field)
    {
        // Both sides need somebody who lives on: this ally, and the second enemy at D.
        field.CreateMonster(eUnitTeam.Ally);
        Unit monster = field.CreateMonster(eUnitTeam.Enemy, eUnitID.Darkwizard);    // His death only ends the battle in the prologue.
        field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.D);
        // The tests measure from the death on, so nobody may still be appearing when they begin.
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        return monster;
    }

    /// <summary>Creates a unit, and three enemies who stand one behind the other.</summary>
    static (Unit Hero, Unit Front, Unit Middle, Unit Back) CreateHeroBeforeThreeEnemies(Field field)
    {
        // The enemies at B, E and H stand at growing distances from the hero. They are also
        // created in this order, and some tests rely on that.
        Unit hero = field.CreateMonster(eUnitTeam.Ally, position: eUnitPosition.E);
        Unit front = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.B);
        Unit middle = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.E);
        Unit back = field.CreateMonster(eUnitTeam.Enemy, position: eUnitPosition.H);
        return (hero, front, middle, back);
    }

    /// <summary>Lets a unit attack once without its skills. If it aims at random, it chooses the enemy that was created first.</summary>
    static void LetFighterAttackOnce(Field field, Unit fighter)
    {
        // Skills would add damage of their own, and the losses could no longer be compared with a
        // single attack.
        fighter.GiveEffect(eSkillEffectType.InterruptSkillCasting);
        // The value 0 leads to the first entry of a choice. A thousand of them are meant to last
        // until the attack is over, however many values other rules draw.
        field.Random.QueueValues(Enumerable.Repeat(0f, 1000).ToArray());    // A dragon's fire is magic then.
        field.Play.StepUntil(() => field.Units.GetEnemyList().Exists(enemy => !enemy.IsMaxHp()), seconds: 6f);
        // The first wound ends the wait above, but an arrow that flies on or fire that spreads may
        // reach others a little later. The time is too short for a second attack.
        field.Play.Step(0.5f);
    }

    /// <summary>
    /// Lets a hero attack about twenty times without his skills. There is an enemy beside his target, and one behind it.
    /// </summary>
    /// <returns>What the target and the others have lost, the one of them who has lost more, and for how many seconds somebody was chilled.</returns>
    static (long LossOfTarget, long LossOfOthers, int ChilledSeconds) FightForAMinute(eUnitID heroID, eItemAbility enchantment)
    {
        using var field = new Field(eGameType.Dungeon);
        Unit hero = field.CreateHero(heroID, level: 500);
        // Keeps the skills from being cast by themselves, so that the losses come from ordinary
        // attacks and the enchantment.
        foreach (SkillData skill in hero.GetSkillList())
            skill.SetAuto(false);
        ItemInfo weapon = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        // The ability is set on the weapon before it goes into the slot, where it replaces
        // whatever the hero wore.
        weapon.itemAbility = enchantment;
        hero.hero!.GetWornItems()[(int)eEquipSlotType.Weapon] = weapon;
        // The order is that of the result: the first is the target, the others stand beside and
        // behind it.
        eUnitPosition[] positions = [eUnitPosition.B, eUnitPosition.A, eUnitPosition.H];
        // The health is so high that nobody dies within the minute. A death would make the hero
        // change his target and mix up the losses.
        Unit[] enemies = [.. positions.Select(position => CreateStunnedEnemy(field, position, health: 1_000_000_000_000))];

        int chilledSeconds = 0;
        for (int second = 0; second < 60; second++)
        {
            field.Play.Step(1f);
            // Looks once a second and counts the second once, however many enemies are chilled.
            if (Array.Exists(enemies, enemy => enemy.HasEffect(eSkillEffectType.Chilling)))
                chilledSeconds++;
        }
        // A splash reaches the enemy beside the target and a piercing arrow the one behind it. The
        // larger loss therefore serves for both weapons.
        return (GetLoss(enemies[0]), Math.Max(GetLoss(enemies[1]), GetLoss(enemies[2])), chilledSeconds);
    }

    static void CreateEnemiesOf(eGameType battle, Field field)
    {
        // Island and dungeon are set for each kind of battle, before the enemies are created from
        // them.
        field.Game.islandLevel = 1;
        field.Game.SetDungeonLevel(new DungeonInfo(eDungeonType.Swamp), 1);
        // A kind of battle without a case gets no enemies, so a new row in the test needs a new
        // case here.
        switch (battle)
        {
            case eGameType.Dungeon: field.Units.CreateBoss(); break;
            case eGameType.InfinityDungeon: field.Units.CreateAllUnitsOfInfinityDungeon(); break;
            case eGameType.ResourcesIslandVSCom: field.Units.CreateAllUnitsOfIsland(); break;
            case eGameType.MaterialDungeon: field.Units.CreateMaterialDungeonMonsters(); break;
            case eGameType.Training: field.Units.CreateTrainingDummies(); break;
        }
    }

    /// <summary>Lets a unit run to an enemy who can't fight back.</summary>
    static (Unit Fighter, Unit Target) StartAttack(Field field)
    {
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        // The target has enough health for several blows, so it can't die while a test watches the
        // fighter.
        Unit target = CreateStunnedEnemy(field, eUnitPosition.B, health: 1_000_000);
        // Returns as soon as the fighter starts to run. The target is still unhurt then, which the
        // callers rely on when they check for the first loss.
        field.Play.StepUntil(() => fighter.unitState == MOVE, seconds: 5f);
        return (fighter, target);
    }
}
