using System.Numerics;
using Vellicor.Game.Tests.Battle;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game.Tests;

/// <summary>Single units in the arena of a raid.</summary>
public class RaidUnitTests
{
    /// <summary>The range is the distance from which the boss strikes, in field units. The velocity is in field units per second of battle time.</summary>
    [Theory]
    //          server level range velocity
    [InlineData(20,    10,   1.7f, 1.3f)]
    [InlineData(20,    100,  2.5f, 2f)]
    [InlineData(2,     10,   2.5f, 1.7f)]
    [InlineData(2,     100,  3.5f, 2.5f)]
    public void The_boss_of_a_higher_level_is_faster_and_strikes_from_farther_away(int mainServer, int level, float range, float velocity)
    {
        using var field = new Field(eGameType.Raid, mainServer: mainServer);
        Raid.Instance.level = level;
        field.Units.CreateUnit(eUnitTeam.Enemy, destroy: false);
        Unit boss = Assert.Single(field.Units.GetEnemyList());
        Unit hero = CreateStunnedMonster(field, eUnitTeam.Ally, new Vector2(-3f, 0f));
        Assert.Equal(velocity, boss.GetVelocity(), 0.001f);
        field.Play.StepUntil(() => boss.unitState == ATTACKING, seconds: 10f);
        Assert.InRange(Vector2.Distance(boss.GetCurPos(), hero.GetCurPos()), range - 0.2f, range);
    }

    /// <summary>Each hero notices enemies that are up to two field units beyond the reach of its weapon. This reach is random, but not much.</summary>
    [Theory]
    //          hero              noticed  unnoticed
    [InlineData(eUnitID.Fighter,  3.4f,    4.3f)]
    [InlineData(eUnitID.Archer,   5.9f,    7.6f)]
    [InlineData(eUnitID.Goldmage, 5.4f,    6.3f)]
    public void A_hero_only_notices_enemies_nearby_until_one_hits_it(eUnitID heroID, float noticedDistance, float unnoticedDistance)
    {
        using var field = new Field(eGameType.Raid);
        Unit hero = field.CreateMonster(eUnitTeam.Ally, heroID);
        Unit enemy = CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(unnoticedDistance, 0f));
        field.Play.Step(2f);
        Assert.Null(hero.GetTarget());
        enemy.SetCurPos(new Vector2(noticedDistance, 0f));
        field.Play.Step(0.1f);
        Assert.Equal(enemy, hero.GetTarget());

        hero.SetTarget(null, replacesLivingTarget: true);
        hero.ReceiveHitOrHeal(enemy, eDamageType.PhysicsDamage, 1);
        Assert.Equal(enemy, hero.GetTarget());
    }

    [Theory]
    [InlineData(eGameType.Raid, true)]
    [InlineData(eGameType.Dungeon, false)]
    public void In_a_raid_a_unit_keeps_its_target_until_it_is_dead(eGameType battle, bool isKept)
    {
        using var field = new Field(battle);
        Unit hero = field.CreateMonster(eUnitTeam.Ally);
        Unit firstEnemy = field.CreateMonster(eUnitTeam.Enemy);
        Unit secondEnemy = field.CreateMonster(eUnitTeam.Enemy);
        hero.SetTarget(firstEnemy, replacesLivingTarget: false);
        hero.SetTarget(secondEnemy, replacesLivingTarget: false);
        Assert.Equal(isKept ? firstEnemy : secondEnemy, hero.GetTarget());
        hero.SetTarget(firstEnemy, replacesLivingTarget: true);
        Assert.Equal(firstEnemy, hero.GetTarget());
        firstEnemy.SetHP(0);
        hero.SetTarget(secondEnemy, replacesLivingTarget: false);
        Assert.Equal(secondEnemy, hero.GetTarget());
    }

    [Fact]
    public void Followers_help_their_leader_from_any_distance()
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = CreateStunnedMonster(field, eUnitTeam.Ally, Vector2.Zero);
        Unit follower = field.CreateMonster(eUnitTeam.Ally);
        follower.SetCurPos(new Vector2(-10f, 0f));
        field.Units.SetRaidLeader(leader);
        Unit enemy = CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(3f, 0f));
        field.Play.Step(2f);
        Assert.Null(follower.GetTarget());
        leader.SetTarget(enemy, replacesLivingTarget: true);
        field.Play.Step(0.1f);
        Assert.Equal(enemy, follower.GetTarget());
    }

    [Fact]
    public void A_leader_whom_nobody_steers_walks_to_an_enemy_and_strikes()
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = field.CreateMonster(eUnitTeam.Ally);
        field.Units.SetRaidLeader(leader);
        Unit enemy = CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(3.4f, 0f));
        field.Play.StepUntil(() => !enemy.IsMaxHp(), seconds: 5f);
    }

    [Fact]
    public void The_boss_turns_to_a_hero_who_comes_nearer()
    {
        using var field = new Field(eGameType.Raid);
        Raid.Instance.level = 1;
        field.Units.CreateUnit(eUnitTeam.Enemy, destroy: false);
        Unit boss = field.Units.GetEnemyList()[0];
        Unit farHero = CreateStunnedMonster(field, eUnitTeam.Ally, new Vector2(-8f, 0f));
        Unit nearHero = CreateStunnedMonster(field, eUnitTeam.Ally, new Vector2(-11f, 0f));
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        field.Play.Step(0.5f);
        Assert.Equal((IDLE, farHero), (boss.unitState, boss.GetTarget()));    // The boss waits for a moment before it walks.
        field.Play.Step(0.3f);
        Assert.Equal((MOVE, farHero), (boss.unitState, boss.GetTarget()));
        nearHero.SetCurPos(boss.GetCurPos() + new Vector2(0f, 5f));
        field.Play.Step(0.1f);
        Assert.Equal(nearHero, boss.GetTarget());
    }

    /// <summary>The fighter can't walk to its target while the party waits for another hero. Its sword reaches up to 2.2 field units at first.</summary>
    [Fact]
    public void A_hero_who_has_to_wait_strikes_from_farther_away_after_some_seconds()
    {
        using var field = new Field(eGameType.Raid);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit lateHero = CreateStunnedMonster(field, eUnitTeam.Ally, new Vector2(-11f, 0f));
        CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(3.45f, 0f));
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        lateHero.SetNeedsToFollow(true);
        field.Play.Step(3.5f);
        Assert.Equal(IDLE, fighter.unitState);
        field.Play.StepUntil(() => fighter.unitState == ATTACKING, seconds: 4f);
        Assert.Equal(Vector2.Zero, fighter.GetCurPos());
    }

    [Fact]
    public void Followers_line_up_behind_the_leader_with_those_who_fight_in_front_first()
    {
        using var field = new Field(eGameType.Raid);
        Field.SetParty(level: 10, count: 5);
        Raid.Instance.SetHeroList(DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse));
        field.Units.CreateRaidHeroes();
        field.Units.DestroyAll();
        field.Units.CreateRaidHeroes();    // for the second raid
        Unit[] followers = [.. field.Units.GetAllyList().Where(unit => !unit.IsRaidLeader()).OrderBy(unit => unit.GetJob())];
        Vector2[] expectedOffsets = [new(-0.6f, 0.6f), new(-0.6f, -0.6f), new(-1.2f, 1.2f), new(-1.2f, 0f)];
        Assert.Equal(expectedOffsets, followers.Select(field.Units.GetSlotOffsetOf), AreEqual);

        // The others close the gap that a dead hero leaves.
        followers[0].SetHP(0);
        followers[0].Die(paysReward: false);
        Assert.Equal(expectedOffsets[..3], followers[1..].Select(field.Units.GetSlotOffsetOf), AreEqual);

        static bool AreEqual(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.001f;
    }

    [Fact]
    public void A_follower_catches_up_with_its_leader_from_far_away()
    {
        using var field = new Field(eGameType.Raid);
        field.Units.SetRaidLeader(field.CreateMonster(eUnitTeam.Ally));
        Unit follower = field.CreateMonster(eUnitTeam.Ally);
        follower.SetCurPos(new Vector2(-8f, 0f));
        CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(10f, 0f));
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        follower.SetNeedsToFollow(true);
        field.Play.StepUntil(field.Units.HaveFollowersReachedSlots, seconds: 6f);
        Assert.InRange(follower.GetCurPos().Length(), 0f, 1f);
        Assert.Equal(IDLE, follower.unitState);    // Only then can it fight again.
    }

    /// <summary>The whole party waits for its followers, and others may stand at the place of one of them.</summary>
    [Fact]
    public void A_follower_that_comes_no_nearer_gives_up()
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = field.CreateMonster(eUnitTeam.Ally);
        Unit follower = CreateStunnedMonster(field, eUnitTeam.Ally, new Vector2(-5f, 0f));
        CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(10f, 0f));
        field.Units.SetRaidLeader(leader);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        follower.SetNeedsToFollow(true);
        field.Play.Step(0.5f);
        Assert.False(field.Units.HaveFollowersReachedSlots());
        field.Play.Step(0.8f);
        Assert.True(field.Units.HaveFollowersReachedSlots());
    }

    [Theory]
    [InlineData(eRaidControlType.All, true)]
    [InlineData(eRaidControlType.Single, false)]
    public void The_player_leads_the_whole_party_or_only_one_hero(eRaidControlType control, bool isFollowed)
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = field.CreateMonster(eUnitTeam.Ally);
        Unit follower = field.CreateMonster(eUnitTeam.Ally);
        CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(10f, 0f));
        field.Units.SetRaidLeader(leader);
        field.Play.StepUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        Raid.Instance.raidControlType = control;
        for (float elapsed = 0f; elapsed < 1.5f; elapsed += field.Play.World.FixedStepTime)
        {
            field.Units.StartSteering(new Vector2(-1f, 0f));
            field.Play.World.Step(field.Play.World.FixedStepTime);
        }
        Assert.InRange(leader.GetCurPos().X, -5f, -4f);    // velocity 2, half as fast again while it is steered
        Assert.Equal(isFollowed, follower.GetCurPos().X < -1f);

        field.Units.StopSteering();
        Assert.Equal(IDLE, leader.unitState);
        field.Play.Step(0.1f);
        Assert.InRange(leader.GetCurPos().X, -5f, -4f);
    }

    /// <summary>Of two followers, the one that fights from farther away stays where it is.</summary>
    [Theory]
    //          staying hero      leads  moving hero       distance  is pushed
    [InlineData(eUnitID.Fighter,  true,  eUnitID.Archer,   0.7f,     true)]
    [InlineData(eUnitID.Fighter,  true,  eUnitID.Archer,   0.9f,     false)]
    [InlineData(eUnitID.Archer,   false, eUnitID.Fighter,  0.7f,     true)]
    public void Heroes_who_stand_too_close_are_pushed_aside(eUnitID stayingHero, bool isLeader, eUnitID movingHero, float distance, bool isPushed)
    {
        using var field = new Field(eGameType.Raid);
        Unit staying = field.CreateMonster(eUnitTeam.Ally, stayingHero);
        Unit moving = field.CreateMonster(eUnitTeam.Ally, movingHero);
        CreateStunnedMonster(field, eUnitTeam.Enemy, new Vector2(10f, 0f));
        var position = new Vector2(-1f, 0f);
        staying.SetCurPos(position);
        moving.SetCurPos(position + new Vector2(0f, distance));
        if (isLeader)
            field.Units.SetRaidLeader(staying);
        field.Play.Step(2f);
        Assert.Equal(position, staying.GetCurPos());
        Assert.Equal(isPushed, Vector2.Distance(moving.GetCurPos(), position) > distance + 0.01f);
    }

    /// <summary>The distance between two neighbours is between 0.7 and 1 field units, and changes from minute to minute.</summary>
    [Fact]
    public void A_party_that_walks_to_the_boss_keeps_its_formation()
    {
        const float tolerance = 0.001f;
        float[] minDistancesFromFront = [0f, 0.7f, 1.7f];    // of the front, middle and back column
        float[] maxDistancesFromFront = [0f, 1f, 2f];

        using var field = new Field(eGameType.Raid);
        Field.SetParty(level: 10, count: 9);
        Raid.Instance.SetHeroList(DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse));
        field.Units.CreateRaidHeroes();
        foreach (Unit unit in field.Units.GetAllyList())
        {
            // The positions A, B and C are the front column, from top to bottom.
            int positionIndex = unit.unitPosition - eUnitPosition.A;
            int column = positionIndex / 3;
            int rowAboveMiddle = 1 - positionIndex % 3;
            Vector2 offset = field.Units.GetMovePos(unit, Vector2.Zero, looksLeft: false);
            Assert.InRange(-offset.X, minDistancesFromFront[column] - tolerance, maxDistancesFromFront[column] + tolerance);
            Assert.Equal(rowAboveMiddle, Math.Sign(offset.Y));
            Assert.InRange(MathF.Abs(offset.Y), rowAboveMiddle == 0 ? 0f : 0.7f - tolerance, 1f + tolerance);
        }
    }

    static Unit CreateStunnedMonster(Field field, eUnitTeam team, Vector2 position)
    {
        Unit unit = field.CreateMonster(team);
        unit.SetCurPos(position);
        unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        return unit;
    }
}
