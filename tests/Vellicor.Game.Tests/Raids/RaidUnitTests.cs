/*
 * Checks how units behave in a raid: the boss's speed and reach, how targets are chosen, steering,
 * following, spacing and the party's formation. Each test opens its own Field, places units
 * through CreateMonster or the helpers at the end, lets time pass and then reads state, position
 * or target. Raid.Instance and World.Current are reached statically rather than through the field,
 * so the helpers set the raid's level or heroes only after a Field exists and before the units are
 * created. Where a test compares two moments, it stores the earlier value in a local and asserts
 * both at the end.
 */
using System.Numerics;
using Vellicor.Game.Tests.Battle;
using static Vellicor.Game.eUnitState;

namespace Vellicor.Game.Tests;

/// <summary>Single units in the arena of a raid. Distances are in field units: a hero is about one unit wide.</summary>
public class RaidUnitTests
{
    /// <summary>
    /// The rows cross two servers with two levels, so each influence shows alone: on server 20 the
    /// levels give 1.3 and 2, and at level 10 the servers 20 and 2 give 1.3 and 1.7.
    /// </summary>
    [Theory]
    //          main server  level  field units per second
    [InlineData(20,          10,    1.3f)]
    [InlineData(20,          100,   2f)]
    [InlineData(2,           10,    1.7f)]
    [InlineData(2,           100,   2.5f)]
    public void The_boss_is_faster_at_a_higher_level_and_on_old_main_servers(int mainServer, int level, float velocity)
    {
        using var field = new Field(eGameType.Raid, mainServer: mainServer);

        Unit boss = CreateBoss(field, level);

        Assert.Equal(velocity, boss.GetVelocity(), tolerance: 0.001f);
    }

    [Theory]
    //          main server  level  distance
    [InlineData(20,          10,    1.7f)]
    [InlineData(20,          100,   2.5f)]
    [InlineData(2,           10,    2.5f)]
    [InlineData(2,           100,   3.5f)]
    public void The_boss_strikes_from_farther_away_at_a_higher_level_and_on_old_main_servers(int mainServer, int level, float distance)
    {
        using var field = new Field(eGameType.Raid, mainServer: mainServer);
        Unit boss = CreateBoss(field, level);
        // The hero can't come closer by himself, so the distance at the first strike depends on
        // the boss's walk alone.
        Unit hero = PlaceHelpless(field, eUnitTeam.Ally, x: -3f);

        WaitUntil(() => boss.unitState == ATTACKING, seconds: 10f);

        // The boss may walk a little past the edge of his reach before he strikes, so a reach of
        // 1.7 accepts 1.5 to 1.7. This works only if he begins beyond his reach; from a nearer
        // start he would strike at a smaller distance.
        Assert.InRange(GetDistance(boss, hero), distance - 0.2f, distance);
    }

    /// <summary>A hero notices enemies up to two field units beyond the reach of his weapon, which differs a little from hero to hero.</summary>
    [Theory]
    //          hero              surely noticed at  surely unnoticed at
    [InlineData(eUnitID.Fighter,  3.4f,              4.3f)]
    [InlineData(eUnitID.Archer,   5.9f,              7.6f)]
    [InlineData(eUnitID.Goldmage, 5.4f,              6.3f)]
    public void A_hero_only_notices_enemies_who_are_near(eUnitID heroID, float noticedDistance, float unnoticedDistance)
    {
        using var field = new Field(eGameType.Raid);
        Unit hero = field.CreateMonster(eUnitTeam.Ally, heroID);
        // The hero stays at the centre, so x is also the distance. For the fighter, 3.4 and 4.3
        // enclose a reach of at least 1.4 and less than 2.3, plus the two units beyond it.
        Unit enemy = PlaceHelpless(field, eUnitTeam.Enemy, x: unnoticedDistance);

        // Long enough for the hero to appear and look around. With a shorter wait, a missing
        // target could merely mean that he wasn't ready yet.
        Wait(seconds: 2f);
        Unit? targetAtFirst = hero.GetTarget();
        enemy.SetCurPos(new Vector2(noticedDistance, 0f));
        Wait(seconds: 0.1f);

        Assert.Null(targetAtFirst);
        Assert.Same(enemy, hero.GetTarget());
    }

    [Fact]
    public void A_hero_who_is_hit_from_far_away_turns_to_the_one_who_has_hit_him()
    {
        using var field = new Field(eGameType.Raid);
        Unit hero = field.CreateMonster(eUnitTeam.Ally);
        Unit farEnemy = PlaceHelpless(field, eUnitTeam.Enemy, x: 10f);

        // The target is read without any time passing, so the hit itself has to set it. At 10
        // units the hero wouldn't notice this enemy on his own.
        hero.ReceiveHitOrHeal(farEnemy, eDamageType.PhysicsDamage, 1);

        Assert.Same(farEnemy, hero.GetTarget());
    }

    [Theory]
    //          battle             keeps it
    [InlineData(eGameType.Raid,    true)]
    [InlineData(eGameType.Dungeon, false)]
    public void In_a_raid_a_unit_keeps_its_target_when_another_enemy_offers_itself(eGameType battle, bool isKept)
    {
        using var field = new Field(battle);
        var (hero, firstEnemy, secondEnemy) = PlaceHeroBeforeTwoEnemies(field);
        // This takes effect although the flag is false, because the hero has no target yet that
        // could be protected.
        hero.SetTarget(firstEnemy, replacesLivingTarget: false);

        // The same call ends differently by battle: the flag protects the living first enemy in a
        // raid, while in a dungeon the newcomer wins all the same.
        hero.SetTarget(secondEnemy, replacesLivingTarget: false);

        Assert.Same(isKept ? firstEnemy : secondEnemy, hero.GetTarget());
    }

    [Fact]
    public void In_a_raid_a_unit_turns_to_another_enemy_when_its_target_is_dead()
    {
        using var field = new Field(eGameType.Raid);
        var (hero, firstEnemy, secondEnemy) = PlaceHeroBeforeTwoEnemies(field);
        hero.SetTarget(firstEnemy, replacesLivingTarget: false);

        // Zero hit points are enough to free the hero for another target; Die isn't called here.
        firstEnemy.SetHP(0);
        hero.SetTarget(secondEnemy, replacesLivingTarget: false);

        Assert.Same(secondEnemy, hero.GetTarget());
    }

    [Fact]
    public void In_a_raid_an_order_can_replace_a_target_that_is_still_alive()
    {
        using var field = new Field(eGameType.Raid);
        var (hero, firstEnemy, secondEnemy) = PlaceHeroBeforeTwoEnemies(field);
        hero.SetTarget(firstEnemy, replacesLivingTarget: false);

        // Only the flag differs from the raid case in which the first enemy is kept, so it alone
        // decides.
        hero.SetTarget(secondEnemy, replacesLivingTarget: true);

        Assert.Same(secondEnemy, hero.GetTarget());
    }

    [Fact]
    public void Followers_help_their_leader_from_any_distance()
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = PlaceHelpless(field, eUnitTeam.Ally, x: 0f);
        Unit follower = field.CreateMonster(eUnitTeam.Ally);
        // The follower is 13 units from the enemy at 3, far more than it could notice, so it can
        // know him only through its leader.
        follower.SetCurPos(new Vector2(-10f, 0f));
        field.Units.SetRaidLeader(leader);
        Unit enemy = PlaceHelpless(field, eUnitTeam.Enemy, x: 3f);

        Wait(seconds: 2f);
        // The leader must have no target of his own until now, or the follower would already have
        // taken it over.
        Unit? targetAtFirst = follower.GetTarget();
        leader.SetTarget(enemy, replacesLivingTarget: true);
        Wait(seconds: 0.1f);

        Assert.Null(targetAtFirst);
        Assert.Same(enemy, follower.GetTarget());
    }

    [Fact]
    public void A_leader_whom_nobody_steers_walks_to_an_enemy_and_strikes()
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = field.CreateMonster(eUnitTeam.Ally);
        field.Units.SetRaidLeader(leader);
        // At 3.4 units a fighter notices the enemy but can't reach him yet, so he has to walk
        // before he can strike.
        Unit enemy = PlaceHelpless(field, eUnitTeam.Enemy, x: 3.4f);

        // Lost hit points prove that a strike has landed; the position checked afterwards proves
        // that the leader has walked to the right.
        WaitUntil(() => !enemy.IsMaxHp(), seconds: 5f);

        Assert.True(leader.GetCurPos().X > 0f);
    }

    [Fact]
    public void The_boss_waits_for_a_moment_before_he_walks_to_a_hero()
    {
        using var field = new Field(eGameType.Raid);
        Unit boss = CreateBoss(field, level: 1);
        Unit hero = PlaceHelpless(field, eUnitTeam.Ally, x: -8f);
        WaitUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);

        // The pause is counted from the moment when all units have appeared. He still stands after
        // 0.5 seconds and walks after 0.8, so it ends between the two.
        Wait(seconds: 0.5f);
        eUnitState stateAtFirst = boss.unitState;
        Wait(seconds: 0.3f);

        Assert.Equal(IDLE, stateAtFirst);
        Assert.Equal(MOVE, boss.unitState);
        Assert.Same(hero, boss.GetTarget());
    }

    [Fact]
    public void The_boss_turns_to_a_hero_who_comes_nearer()
    {
        using var field = new Field(eGameType.Raid);
        Unit boss = CreateBoss(field, level: 1);
        Unit firstHero = PlaceHelpless(field, eUnitTeam.Ally, x: -8f);
        Unit secondHero = PlaceHelpless(field, eUnitTeam.Ally, x: -11f);
        // The boss is caught as he starts to walk, while the first hero is still more than 5 units
        // away. Only then does the second hero, placed 5 units above the boss, count as nearer.
        WaitUntil(() => boss.unitState == MOVE, seconds: 3f);
        Unit? targetAtFirst = boss.GetTarget();

        secondHero.SetCurPos(boss.GetCurPos() + new Vector2(0f, 5f));
        Wait(seconds: 0.1f);

        Assert.Same(firstHero, targetAtFirst);
        Assert.Same(secondHero, boss.GetTarget());
    }

    /// <summary>The fighter can't walk to its target while the party waits for another hero, who never arrives.</summary>
    [Fact]
    public void A_hero_who_has_to_wait_strikes_from_farther_away_after_some_seconds()
    {
        const float justOutOfReach = 3.45f;
        using var field = new Field(eGameType.Raid);
        Unit fighter = field.CreateMonster(eUnitTeam.Ally);
        Unit lateHero = PlaceHelpless(field, eUnitTeam.Ally, x: -11f);
        PlaceHelpless(field, eUnitTeam.Enemy, x: justOutOfReach);
        WaitUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        // The late hero is stunned at -11 and can't arrive, which keeps the party waiting and the
        // fighter on his spot.
        lateHero.SetNeedsToFollow(true);

        Wait(seconds: 3.5f);
        eUnitState stateAtFirst = fighter.unitState;
        // He is still idle after 3.5 seconds and has to strike within the next 4. As the distance
        // stays at 3.45, only a longer reach can make that possible.
        WaitUntil(() => fighter.unitState == ATTACKING, seconds: 4f);

        Assert.Equal(IDLE, stateAtFirst);
        Assert.Equal(Vector2.Zero, fighter.GetCurPos());    // He hasn't moved.
    }

    /// <summary>The first place is above and the second below the leader's line. The other two form the next row.</summary>
    [Fact]
    public void Followers_line_up_behind_the_leader_with_those_who_fight_in_front_first()
    {
        using var field = new Field(eGameType.Raid);

        Unit[] followers = CreateLeaderWithFourFollowers(field);

        // The places are assigned offsets, not positions, so no time has to pass. Each row is 0.6
        // farther back, and the places within a row are 1.2 apart: 0.6 and -0.6, then 1.2 and 0.
        Assert.Equal(
            ["0.6 behind, 0.6 above", "0.6 behind, 0.6 below", "1.2 behind, 1.2 above", "1.2 behind"],
            followers.Select(follower => DescribePlace(field, follower)));
    }

    [Fact]
    public void Followers_close_the_gap_that_a_dead_hero_leaves()
    {
        using var field = new Field(eGameType.Raid);
        Unit[] followers = CreateLeaderWithFourFollowers(field);

        // The first follower had the place above the line. Each of the others moves up by one
        // place, so "1.2 behind" is left empty. No time passes, so the places are dealt out anew
        // within these calls.
        followers[0].SetHP(0);
        followers[0].Die(paysReward: false);

        Assert.Equal(
            ["0.6 behind, 0.6 above", "0.6 behind, 0.6 below", "1.2 behind, 1.2 above"],
            followers[1..].Select(follower => DescribePlace(field, follower)));
    }

    [Fact]
    public void A_follower_catches_up_with_its_leader_from_far_away_before_it_fights_again()
    {
        using var field = new Field(eGameType.Raid);
        field.Units.SetRaidLeader(field.CreateMonster(eUnitTeam.Ally));
        Unit follower = field.CreateMonster(eUnitTeam.Ally);
        follower.SetCurPos(new Vector2(-8f, 0f));
        // At 10 units the enemy is too far away to be noticed from the centre, so the leader stays
        // there and the follower's goal doesn't move.
        PlaceHelpless(field, eUnitTeam.Enemy, x: 10f);
        WaitUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);

        follower.SetNeedsToFollow(true);
        WaitUntil(field.Units.HaveFollowersReachedSlots, seconds: 6f);

        // The leader is still at the centre, so the length is the distance to him. The first place
        // behind a leader, 0.6 back and 0.6 above, is about 0.85 away and fits within 1.
        Assert.InRange(follower.GetCurPos().Length(), 0f, 1f);
        Assert.Equal(IDLE, follower.unitState);    // It can fight now.
    }

    /// <summary>The whole party waits for its followers, and others may stand at the place of one of them.</summary>
    [Fact]
    public void A_follower_that_comes_no_nearer_gives_up()
    {
        using var field = new Field(eGameType.Raid);
        Unit leader = field.CreateMonster(eUnitTeam.Ally);
        // The stun keeps the follower at -5, so its distance from its place can't shrink.
        Unit follower = PlaceHelpless(field, eUnitTeam.Ally, x: -5f);
        PlaceHelpless(field, eUnitTeam.Enemy, x: 10f);
        field.Units.SetRaidLeader(leader);
        WaitUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);

        follower.SetNeedsToFollow(true);
        Wait(seconds: 0.5f);
        bool hasGivenUpAtFirst = field.Units.HaveFollowersReachedSlots();
        Wait(seconds: 0.8f);

        Assert.False(hasGivenUpAtFirst);
        // The method also returns true for a follower who has given up, not only for one who has
        // arrived. Here that happens between 0.5 and 1.3 seconds after the order to follow.
        Assert.True(field.Units.HaveFollowersReachedSlots());
    }

    [Theory]
    //          the player steers          the other hero follows
    [InlineData(eRaidControlType.All,      true)]
    [InlineData(eRaidControlType.Single,   false)]
    public void The_player_leads_the_whole_party_or_only_one_hero(eRaidControlType control, bool isFollowed)
    {
        using var field = new Field(eGameType.Raid);
        var (_, follower) = PlaceLeaderAndFollower(field);
        Raid.Instance.raidControlType = control;

        SteerToLeft(field, seconds: 1.5f);

        // Both heroes start at the centre. One who isn't led along stays near 0, while one who
        // follows for 1.5 seconds gets well past -1.
        Assert.Equal(isFollowed, follower.GetCurPos().X < -1f);
    }

    /// <summary>His usual speed is 2 field units a second.</summary>
    [Fact]
    public void While_the_player_steers_him_a_leader_is_half_as_fast_again()
    {
        const float seconds = 1.5f, usualWay = 2f * seconds;
        using var field = new Field(eGameType.Raid);
        var (leader, _) = PlaceLeaderAndFollower(field);

        SteerToLeft(field, seconds);

        // The usual way is 2 * 1.5 = 3 units and the expected one 4.5. The tolerance accepts 4 to
        // 5, so the usual speed would fail. The sign is turned because left is negative.
        Assert.Equal(1.5f * usualWay, -leader.GetCurPos().X, tolerance: 0.5f);
    }

    [Fact]
    public void A_leader_whom_the_player_no_longer_steers_stops_at_once()
    {
        using var field = new Field(eGameType.Raid);
        var (leader, _) = PlaceLeaderAndFollower(field);
        SteerToLeft(field, seconds: 1.5f);
        Vector2 position = leader.GetCurPos();

        field.Units.StopSteering();
        // Read before any time passes: StopSteering itself has to make him idle, not the next
        // step.
        eUnitState stateAtOnce = leader.unitState;
        Wait(seconds: 0.1f);

        Assert.Equal(IDLE, stateAtOnce);
        Assert.Equal(0f, Vector2.Distance(position, leader.GetCurPos()), tolerance: 0.5f);
    }

    [Theory]
    //          distance  is pushed
    [InlineData(0.7f,     true)]
    [InlineData(0.9f,     false)]
    public void Who_stands_too_close_to_the_leader_is_pushed_aside(float distance, bool isPushed)
    {
        using var field = new Field(eGameType.Raid);
        var (leader, archer) = PlaceSideBySide(field, eUnitID.Fighter, eUnitID.Archer, distance);
        // Leadership outweighs the rule of the next test, by which the archer would stay and the
        // fighter give way.
        field.Units.SetRaidLeader(leader);
        Vector2 positionOfLeader = leader.GetCurPos();

        Wait(seconds: 2f);

        Assert.Equal(positionOfLeader, leader.GetCurPos());
        // The archer counts as pushed only if the gap has grown by more than 0.01, so rounding
        // doesn't matter. The limit lies between 0.7 and 0.9.
        Assert.Equal(isPushed, GetDistance(archer, leader) > distance + 0.01f);
    }

    [Fact]
    public void Of_two_followers_who_stand_too_close_the_one_that_fights_from_farther_away_stays()
    {
        const float tooClose = 0.7f;
        using var field = new Field(eGameType.Raid);
        // Nobody is made leader here, so the reach of the two heroes decides who gives way.
        var (archer, fighter) = PlaceSideBySide(field, eUnitID.Archer, eUnitID.Fighter, tooClose);
        Vector2 positionOfArcher = archer.GetCurPos();

        Wait(seconds: 2f);

        Assert.Equal(positionOfArcher, archer.GetCurPos());
        Assert.True(GetDistance(fighter, archer) > tooClose + 0.01f);
    }

    /// <summary>The formation has three columns of three heroes. Two neighbours are 0.7 to 1 field units apart, which changes from minute to minute.</summary>
    [Theory]
    //          column    its upper hero   its distance from the front
    [InlineData("front",  eUnitPosition.A, 0f,   0f)]
    [InlineData("middle", eUnitPosition.D, 0.7f, 1f)]
    [InlineData("back",   eUnitPosition.G, 1.7f, 2f)]
    public void A_party_that_walks_to_the_boss_keeps_its_formation(string column, eUnitPosition upperHero, float minDistance, float maxDistance)
    {
        const float tolerance = 0.001f;
        using var field = new Field(eGameType.Raid);
        CreateParty(field, count: 9);

        Vector2 upperPlace = GetPlaceInFormation(field, upperHero);
        // Relies on the positions of a column following one another in the enum, from the upper to
        // the lower hero.
        Vector2 middlePlace = GetPlaceInFormation(field, upperHero + 1);
        Vector2 lowerPlace = GetPlaceInFormation(field, upperHero + 2);

        // The party looks to the right, so places behind the front have a negative X. The
        // tolerance keeps rounding from failing a place exactly on a limit.
        Assert.All([upperPlace, middlePlace, lowerPlace], place =>
            Assert.True(-place.X >= minDistance - tolerance && -place.X <= maxDistance + tolerance, $"In the {column} column: {place}"));
        Assert.InRange(upperPlace.Y, 0.7f - tolerance, 1f + tolerance);
        Assert.Equal(0f, middlePlace.Y);
        Assert.InRange(-lowerPlace.Y, 0.7f - tolerance, 1f + tolerance);
    }

    /// <summary>
    /// Call this before any other enemy is placed: Assert.Single fails unless the boss is the only
    /// one. The level has to be set before CreateUnit, which makes the boss from it.
    /// </summary>
    static Unit CreateBoss(Field field, int level)
    {
        Raid.Instance.level = level;
        field.Units.CreateUnit(eUnitTeam.Enemy, destroy: false);
        return Assert.Single(field.Units.GetEnemyList());
    }

    /// <summary>Places a unit that can neither move nor strike.</summary>
    /// <param name="x">The position on the arena's middle line, from its centre to the right.</param>
    static Unit PlaceHelpless(Field field, eUnitTeam team, float x)
    {
        Unit unit = field.CreateMonster(team);
        unit.SetCurPos(new Vector2(x, 0f));
        // The tests count on the stun lasting until they end, up to 10 seconds. It doesn't keep
        // them from moving the unit with SetCurPos or giving it a target with SetTarget.
        unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
        return unit;
    }

    /// <summary>
    /// All three stay where CreateMonster puts them, and the callers let no time pass, so targets
    /// change only through their own SetTarget calls.
    /// </summary>
    static (Unit Hero, Unit FirstEnemy, Unit SecondEnemy) PlaceHeroBeforeTwoEnemies(Field field) =>
        (field.CreateMonster(eUnitTeam.Ally), field.CreateMonster(eUnitTeam.Enemy), field.CreateMonster(eUnitTeam.Enemy));

    /// <summary>
    /// Both heroes start at the centre and have appeared on return, so callers can steer at once.
    /// The enemy is too far away to draw them off.
    /// </summary>
    static (Unit Leader, Unit Follower) PlaceLeaderAndFollower(Field field)
    {
        Unit leader = field.CreateMonster(eUnitTeam.Ally);
        Unit follower = field.CreateMonster(eUnitTeam.Ally);
        PlaceHelpless(field, eUnitTeam.Enemy, x: 10f);
        field.Units.SetRaidLeader(leader);
        WaitUntil(field.Units.HaveAllUnitsAppeared, seconds: 2f);
        return (leader, follower);
    }

    /// <summary>Places two heroes one above the other, far from an enemy.</summary>
    static (Unit Lower, Unit Upper) PlaceSideBySide(Field field, eUnitID lowerHero, eUnitID upperHero, float distance)
    {
        PlaceHelpless(field, eUnitTeam.Enemy, x: 10f);
        Unit lower = field.CreateMonster(eUnitTeam.Ally, lowerHero);
        Unit upper = field.CreateMonster(eUnitTeam.Ally, upperHero);
        lower.SetCurPos(new Vector2(-1f, 0f));
        upper.SetCurPos(new Vector2(-1f, distance));
        return (lower, upper);
    }

    static float GetDistance(Unit unit, Unit other) => Vector2.Distance(unit.GetCurPos(), other.GetCurPos());

    /// <summary>
    /// Steers anew before every fixed step, as a held stick would. It doesn't stop steering at the
    /// end, and the test of StopSteering depends on that.
    /// </summary>
    static void SteerToLeft(Field field, float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += World.Current.FixedStepTime)
        {
            field.Units.StartSteering(new Vector2(-1f, 0f));
            World.Current.Step(World.Current.FixedStepTime);
        }
    }

    /// <summary>
    /// The order matters: SetParty fills the user's data, the raid takes its hero list from there,
    /// and CreateRaidHeroes builds the units from that list.
    /// </summary>
    static void CreateParty(Field field, int count)
    {
        Field.SetParty(level: 10, count);
        Raid.Instance.SetHeroList(DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse));
        field.Units.CreateRaidHeroes();
    }

    /// <summary>Creates the heroes of a second raid, when those of the first have gone.</summary>
    /// <returns>The followers in the order of their jobs.</returns>
    static Unit[] CreateLeaderWithFourFollowers(Field field)
    {
        CreateParty(field, count: 5);
        // The hero list stays in the raid, so the heroes can be created again without CreateParty.
        // Places still held by the first heroes would shift those of the second.
        field.Units.DestroyAll();
        field.Units.CreateRaidHeroes();
        // Five heroes less the leader leave four. Sorting by job, not by place, lets the tests
        // check which job gets which place.
        return [.. field.Units.GetAllyList().Where(unit => !unit.IsRaidLeader()).OrderBy(unit => unit.GetJob())];
    }

    /// <summary>Says where a follower's place is, seen from a leader who looks to the right.</summary>
    static string DescribePlace(Field field, Unit follower)
    {
        // An offset of (-0.6, 0.6) becomes "0.6 behind, 0.6 above", and (-1.2, 0) just "1.2
        // behind".
        Vector2 offset = field.Units.GetSlotOffsetOf(follower);
        string side = offset.Y > 0f ? "above" : "below";
        // On the leader's line the height is left out, and with it the side, which would wrongly
        // say "below". The invariant format keeps the decimal point under any culture.
        string height = MathF.Abs(offset.Y) < 0.001f ? "" : FormattableString.Invariant($", {MathF.Abs(offset.Y):0.###} {side}");
        return FormattableString.Invariant($"{-offset.X:0.###} behind{height}");
    }

    /// <summary>Where a hero stands when the party has reached the centre of the arena, with y going up.</summary>
    static Vector2 GetPlaceInFormation(Field field, eUnitPosition position)
    {
        // Single throws if no hero or more than one holds the position, so the party must be large
        // enough to fill it.
        Unit hero = field.Units.GetAllyList().Single(unit => unit.unitPosition == position);
        // With the centre as the goal, the returned place is also the hero's offset within the
        // formation.
        return field.Units.GetMovePos(hero, Vector2.Zero, looksLeft: false);
    }
}
