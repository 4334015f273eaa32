using System.Numerics;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Raids, from the choice of the heroes to the return to the stage ladder.</summary>
public class RaidBattleTests
{
    /// <summary>More heroes than exist, so that all of them take part.</summary>
    const int AllHeroes = 100;

    /// <summary>Levels with which twelve heroes surely win at the raid's first level, stand for minutes against a boss, and surely lose.</summary>
    const int Strong = 100_000, Steadfast = 1_000_000, Weak = 10;

    static readonly Vector2 left = -Vector2.UnitX, right = Vector2.UnitX, up = Vector2.UnitY;

    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static UnitManager Units => UnitManager.Instance;
    static DungeonInfo RaidInfo => Data.userData.dungeonData.GetRaidList()[0];
    static int HighestLevel => RaidInfo.maxClearLevel;
    static long Tickets => CountOwned(DungeonTicket);
    static IEnumerable<MailInfo> Rewards => Data.userData.mailData.mailList.Where(mail => mail.title == "레이드 보상");
    static RaidHeroRow[] HeroRows => [.. Window.GetComponentsInChildren<RaidHeroRow>()];
    static Unit Leader => Units.GetRaidLeader()!;
    static Unit[] LivingHeroes => [.. Units.GetAllyList().Where(unit => unit.IsAlive())];
    static bool IsOnLadder => Game.GetCurrentGameType() == eGameType.Stage;
    static bool IsResultShown => BattleResultBanner.Instance.IsShown();

    [Fact]
    public void A_raid_costs_two_tickets()
    {
        using Headless play = ChooseHeroes(heroLevel: Weak);
        long ticketsBefore = Tickets;

        StartBattle();

        Assert.Equal(ticketsBefore - 2, Tickets);
    }

    /// <summary>Some players lead the party around the boss, and others let it fight by itself.</summary>
    [Theory]
    //          level  hero level     leads
    [InlineData(1,     Strong,        false)]
    [InlineData(1,     Strong,        true)]
    [InlineData(40,    100_000_000,   false)]
    [InlineData(150,   1_000_000_000, false)]
    public void A_strong_party_wins_a_raid_which_brings_a_reward_and_opens_the_next_level(int level, int heroLevel, bool leadsParty)
    {
        using Headless play = StartRaid(heroLevel, level);

        FightToTheEnd(leadsParty);

        Assert.Single(Rewards);
        Assert.Equal(level + 1, HighestLevel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_weak_party_loses_a_raid_which_brings_nothing(bool leadsParty)
    {
        using Headless play = StartRaid(heroLevel: Weak, level: 400);

        FightToTheEnd(leadsParty);

        Assert.Empty(Rewards);
        Assert.Equal(400, HighestLevel);
    }

    [Theory]
    //          hero level  level
    [InlineData(Strong,     1)]      // The party wins.
    [InlineData(Weak,       400)]    // It loses.
    public void After_a_raid_the_party_returns_to_its_stages_and_goes_on_there(int heroLevel, int level)
    {
        using Headless play = StartRaid(heroLevel, level);
        FightToTheEnd();

        WaitUntil(() => IsOnLadder, seconds: 8f);
        int stage = Game.GetCurrentStage();
        bool isRaidShown = Raid.Instance.IsRaidRunning() || RaidUI.Instance.Object.IsActive;
        play.PlayUntil(() => Game.GetCurrentStage() != stage, seconds: 300f);

        Assert.False(isRaidShown);
    }

    [Fact]
    public void No_short_message_covers_the_result_of_a_raid()
    {
        using Headless play = StartRaid(heroLevel: Strong);

        FightToTheEnd();

        SceneObject message = Toast.Instance.Object.FindChild("toast")!;
        Rect result = BattleResultBanner.Instance.Object.FindChild("banner")!.GetCanvasBounds();
        Assert.False(message.IsActive && message.GetCanvasBounds().Overlaps(result));
    }

    /// <summary>Usually the result leads back to the stages after some seconds. It waits while the player reads about a reward.</summary>
    [Fact]
    public void After_a_touch_on_a_reward_the_result_stays_until_the_player_leaves()
    {
        using Headless play = StartRaid(heroLevel: Strong);
        FightToTheEnd();

        Touch(BattleResultBanner.Instance.Object.GetComponentsInChildren<RewardCell>().First());
        Wait(seconds: 8f);
        bool isShownAfterSomeSeconds = IsResultShown;
        RaidUI.Instance.Touch("close");

        Assert.True(isShownAfterSomeSeconds);
        Assert.False(IsResultShown);
    }

    [Fact]
    public void A_touch_anywhere_on_a_heros_row_chooses_him_or_leaves_him_at_home()
    {
        using Headless play = ChooseHeroes(heroLevel: Weak);
        RaidHeroRow row = HeroRows[0];
        bool isChosenAtFirst = row.IsSelected;

        Touch(row);
        bool isChosenAfterOneTouch = row.IsSelected;
        Touch(row);

        Assert.Equal(!isChosenAtFirst, isChosenAfterOneTouch);
        Assert.Equal(isChosenAtFirst, row.IsSelected);
    }

    [Fact]
    public void The_window_counts_the_chosen_heroes()
    {
        using Headless play = ChooseHeroes(heroLevel: Weak);
        int chosenHeroes = HeroRows.Count(row => row.IsSelected);
        string textAtFirst = WindowText;

        Touch(HeroRows.First(row => row.IsSelected));

        Assert.Contains($"{chosenHeroes}/{RaidBattleSelectHero.MaxHeroes}", textAtFirst);
        Assert.Contains($"{chosenHeroes - 1}/{RaidBattleSelectHero.MaxHeroes}", WindowText);
    }

    /// <summary>At each level, the party is far too weak at first. It then becomes twice as strong after each defeat, until it wins.</summary>
    [Theory, Trait("Length", "Long")]
    //          leads the party around the boss
    [InlineData(false)]
    [InlineData(true)]
    public void Each_level_of_the_raid_can_be_lost_and_won(bool leadsParty)
    {
        const int maxDefeats = 12;
        using Headless play = OpenLevels(heroLevel: Weak);
        Data.userData.heroData.GetHeroList().ForEach(hero => hero.grade = 5);

        int strength = 1;
        foreach (int level in (int[])[3, 5, 8, 13, 20, 40, 80, 150, 300, 600, 1000])
        {
            int defeats = 0;
            strength /= 16;    // too little for this level, because it was hardly enough for the one before
            while (!WinsRaid(level, strength, leadsParty))
            {
                defeats++;
                strength = Math.Max(1, strength * 2);
                Assert.True(defeats <= maxDefeats, $"Level {level} can't be won.");
            }
            Assert.True(defeats > 0, $"Level {level} can't be lost.");
        }
    }

    [Fact]
    public void In_a_second_raid_all_heroes_fight_again()
    {
        using Headless play = StartRaid(heroLevel: Strong);
        int heroes = Units.GetAllyList().Count;
        FightToTheEnd();
        WaitForStages();

        ChooseLevel(2);
        StartBattle();

        Assert.Equal(heroes, LivingHeroes.Length);
        Assert.Equal(LivingHeroes, RaidUI.Instance.Object.GetComponentsInChildren<RaidHeroPortrait>().Select(portrait => portrait.Unit));
    }

    /// <summary>A button decides whether the whole party follows the player, which it does at first, or only one hero.</summary>
    [Fact]
    public void A_player_who_has_led_a_single_hero_does_so_in_the_next_raid_too()
    {
        using Headless play = StartRaid(heroLevel: Strong);
        bool ledWholePartyAtFirst = ControlButton.IsChosen;
        Touch(ControlButton);
        FightToTheEnd();
        WaitForStages();

        ChooseLevel(2);
        StartBattle();

        Assert.True(ledWholePartyAtFirst);
        Assert.False(ControlButton.IsChosen);
        Assert.Equal(eRaidControlType.Single, Raid.Instance.raidControlType);
    }

    [Fact]
    public void The_raids_tab_shows_the_tickets_as_soon_as_a_raid_is_open()
    {
        using Headless play = OpenLevels(heroLevel: Weak, hasReachedRaid: false);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        Wait(seconds: 1f);
        bool areTicketsShownAtFirst = AssetUI.Instance.FindCounter(DungeonTicket) is not null;

        ReachStageOfRaid();
        Wait(seconds: 1f);

        Assert.False(areTicketsShownAtFirst);
        Assert.NotNull(AssetUI.Instance.FindCounter(DungeonTicket));
    }

    [Fact]
    public void A_cleared_level_is_won_without_a_battle_for_two_tickets()
    {
        using Headless play = OpenLevels(heroLevel: Weak, highestLevel: 10);
        long ticketsBefore = Tickets;

        TouchLevel(9);
        Wait(seconds: 1f);

        Assert.Equal(ticketsBefore - 2, Tickets);
        Assert.Single(Rewards);
        Assert.True(IsOnLadder);
        Assert.Equal(10, HighestLevel);
    }

    /// <summary>Each level brings a jewel more than the one before, up to 20 of them, and two pieces of dust more. Gear may come with them.</summary>
    [Theory]
    //          level  jewels  dust
    [InlineData(9,     14,     18)]
    [InlineData(100,   20,     200)]
    public void A_victory_in_a_raid_always_brings_jewels_and_dust_for_heroes(int level, int jewels, int dust)
    {
        using Headless play = Headless.NewPlayer(seed: 1);

        WinWithoutBattle(level);

        AssetInfoClass[] rewards = [.. Assert.Single(Rewards).assetList];
        Assert.Equal(jewels, rewards.Single(reward => reward.assetType == Jewel).amount);
        Assert.Equal(dust, rewards.Single(reward => reward.itemID == eItemID.DustOfSoul).amount);
    }

    [Fact]
    public void Each_victory_in_a_raid_is_saved_at_once()
    {
        using Headless play = OpenLevels(heroLevel: Weak);
        int lastSave = WWWManager.Instance.LastSaveNumber;

        WinWithoutBattle(level: 1);
        Wait(seconds: 0.5f);

        Assert.NotEqual(lastSave, WWWManager.Instance.LastSaveNumber);
    }

    /// <summary>The game draws two numbers. At level 100, there is gear if the first is below 0.0839, and it is a weapon if the second is below 1/6.</summary>
    [Theory]
    //          first    second  gear
    [InlineData(0.0838f, 0.16f,  "weapon")]
    [InlineData(0.0838f, 0.17f,  "armour")]
    [InlineData(0.084f,  0f,     "none")]
    public void With_luck_a_raid_also_brings_a_weapon_or_armour(float firstNumber, float secondNumber, string gear)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        play.World.Random.QueueValues(firstNumber, secondNumber);

        WinWithoutBattle(level: 100);

        Assert.Equal(gear, DescribeGear(FindGearInRewards()));
    }

    [Theory]
    [InlineData("weapon", eItemSpecialAbility.HPRecoveryWhenAttack)]
    [InlineData("armour", eItemSpecialAbility.HPRecoveryWhenDamaged)]
    public void Weapons_from_a_raid_can_heal_a_hero_who_strikes_and_armour_one_who_is_hit(string gear, eItemSpecialAbility ability)
    {
        using Headless play = Headless.NewPlayer(seed: 1);

        ItemInfo foundGear = FindGearThatHeals(play, gear);

        Assert.Equal(gear, DescribeGear(foundGear));
        Assert.True(foundGear.IsRaidItem());
        Assert.Equal(ability, foundGear.itemSpecialAbility);
    }

    /// <summary>The rewards cover the button of the highest level but for its right end.</summary>
    [Fact]
    public void The_rewards_of_a_level_that_was_won_without_a_battle_disappear_when_a_raid_begins()
    {
        using Headless play = OpenLevels(heroLevel: Strong, highestLevel: 10);
        Rect buttonOfHighestLevel = FindLevel(10).EnterButton.Object.GetCanvasBounds();
        TouchLevel(9);
        Wait(seconds: 1f);
        bool areRewardsShown = IsResultShown;

        Touch(new Vector2(buttonOfHighestLevel.Right - 20f, buttonOfHighestLevel.Centre.Y));
        Wait(seconds: 0.1f);
        StartBattle();

        Assert.True(areRewardsShown);
        Assert.False(IsResultShown);
    }

    [Fact]
    public void Without_a_chosen_hero_the_raid_does_not_start_and_costs_nothing()
    {
        using Headless play = ChooseHeroes(heroLevel: Weak);
        long ticketsBefore = Tickets;

        ChooseOnly();
        Touch(Captions.StartBattle);
        Wait(seconds: 1f);

        Assert.Equal(eWindowType.RaidBattleSelectHero, ShownWindow);
        Assert.Equal(ticketsBefore, Tickets);
        Assert.True(IsOnLadder);
    }

    [Fact]
    public void The_chosen_heroes_are_remembered_for_each_account()
    {
        using Headless play = ChooseHeroes(heroLevel: Weak);
        Hero chosenHero = HeroRows[0].Hero;

        ChooseOnly(chosenHero);
        Touch(Captions.StartBattle);
        Hero[] rememberedHeroes = FindRememberedHeroes();
        Data.userData.userSaveData.no++;    // another account on the same machine

        Assert.Equal([chosenHero], rememberedHeroes);
        Assert.Empty(FindRememberedHeroes());
    }

    [Fact]
    public void The_party_follows_its_leader_in_the_direction_of_the_pressed_keys()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        Vector2 start = Leader.GetCurPos();

        Steer(left + up);
        Wait(seconds: 2f);

        Vector2 movement = Leader.GetCurPos() - start;
        Assert.True(movement.X < -2f && movement.Y > 2f, $"{movement}");
        Assert.All(LivingHeroes, hero => Assert.InRange(Vector2.Distance(hero.GetCurPos(), Leader.GetCurPos()), 0f, 9f));
    }

    /// <summary>Some heroes stand elsewhere, because they attack an enemy or others are in their way.</summary>
    [Fact]
    public void When_the_keys_are_released_the_leader_stops_and_most_heroes_take_their_place_in_the_formation()
    {
        const float near = 4f, atTheirPlace = 0.5f;
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        Steer(left + up);
        Wait(seconds: 2f);

        ReleaseKeys();
        Wait(seconds: 0.05f);
        eUnitState leaderAtOnce = Leader.unitState;
        WaitUntil(Units.HaveFollowersReachedSlots, seconds: 4f);

        float[] distancesFromPlace = [.. LivingHeroes.Where(hero => hero != Leader).Select(GetDistanceFromPlaceInFormation)];
        Assert.NotEqual(eUnitState.MOVE, leaderAtOnce);
        Assert.All(distancesFromPlace, distance => Assert.InRange(distance, 0f, near));
        Assert.True(distancesFromPlace.Count(distance => distance < atTheirPlace) > distancesFromPlace.Length / 2);
    }

    /// <summary>A leader who then goes straight up keeps looking to the same side.</summary>
    [Theory]
    [InlineData(-1)]    // left
    [InlineData(1)]     // right
    public void The_leader_looks_to_the_side_to_which_he_has_walked_and_the_party_stands_behind_him(int side)
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);

        Steer(side * right + up);
        Wait(seconds: 1f);
        Steer(up);
        Wait(seconds: 0.5f);
        int lookingSide = Leader.IsFlipped() ? -1 : 1;
        ReleaseKeys();
        WaitUntil(Units.HaveFollowersReachedSlots, seconds: 4f);

        float middleOfParty = LivingHeroes.Average(hero => hero.GetCurPos().X);
        float distanceBehindLeader = side * (Leader.GetCurPos().X - middleOfParty);
        Assert.Equal(side, lookingSide);
        Assert.InRange(distanceBehindLeader, 1f, 3f);
    }

    [Fact]
    public void Only_the_leader_has_a_ring()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);

        Assert.Equal([Leader], Units.GetAllyList().Where(unit => unit.GetRingColor() != Color.Clear));
    }

    [Fact]
    public void Who_fights_hand_to_hand_walks_up_to_the_boss_before_striking()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        Unit boss = Units.GetEnemyList()[0];

        WaitUntil(() => FindStrikingHeroes().Any(), seconds: 20f);

        Assert.All(FindStrikingHeroes(), hero => Assert.InRange(Vector2.Distance(hero.GetCurPos(), boss.GetCurPos()), 0f, 2.5f));

        static IEnumerable<Unit> FindStrikingHeroes() => Units.GetAllyList().Where(unit => unit.IsMelee() && unit.unitState == eUnitState.ATTACK);
    }

    [Fact]
    public void At_the_beginning_the_boss_has_his_full_health()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);

        Assert.Contains("100%", RaidUI.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void A_touch_on_a_portrait_makes_this_hero_the_leader_and_shows_his_skills()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        Unit otherHero = Units.GetAllyList()[2];

        Touch(FindPortrait(otherHero));

        Assert.Same(otherHero, Leader);
        Assert.Equal([otherHero], FindPortraitsWithLeaderMarker());
        AssertSkillsAreShown(otherHero);
    }

    [Fact]
    public void While_the_player_leads_the_party_the_skills_of_the_leader_cool_down()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        float remainingBefore = FirstCoolDown.FillAmount;

        Steer(left);
        Wait(seconds: 0.5f);

        float remaining = FirstCoolDown.FillAmount;
        Assert.True(remaining < 0.999f * remainingBefore);
        Assert.True(remaining > 0.5f * remainingBefore);    // Half a second is only a small part of it.
    }

    [Fact]
    public void When_the_leader_dies_another_hero_takes_his_place_and_his_portrait_cannot_be_touched_any_more()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        Unit firstLeader = Leader;

        firstLeader.SetHP(0);
        Wait(seconds: 0.1f);

        Assert.NotSame(firstLeader, Leader);
        Assert.True(Leader.IsAlive());
        Assert.Equal([Leader], FindPortraitsWithLeaderMarker());
        AssertSkillsAreShown(Leader);
        Assert.False(FindPortrait(firstLeader).GetComponentsInChildren<KitButton>().Single().Button.IsTouchable);
    }

    /// <summary>Otherwise the new leader would run where the player wanted to send the dead one.</summary>
    [Fact]
    public void After_the_death_of_the_leader_the_keys_move_the_next_one_only_when_they_are_pressed_anew()
    {
        using Headless play = StartRaid(heroLevel: Steadfast, level: 40);
        Steer(left);
        Wait(seconds: 0.5f);
        Leader.SetHP(0);
        Wait(seconds: 0.1f);

        float distanceWithSameKeys = MeasureWayOfLeader(seconds: 0.2f);
        ReleaseKeys();
        Wait(seconds: 0.1f);
        Steer(up);
        float distanceWithNewKeys = MeasureWayOfLeader(seconds: 1f);

        Assert.InRange(distanceWithSameKeys, 0f, 0.1f);
        Assert.InRange(distanceWithNewKeys, 2f, 4f);
    }

    [Fact]
    public void A_drag_over_the_arena_leads_the_party_and_shows_a_stick_under_the_finger()
    {
        using Headless play = StartRaid(heroLevel: 3000, level: 5);
        Vector2 start = Leader.GetCurPos();
        var finger = new Vector2(360f, 700f);

        DragDown(from: finger);
        Wait(seconds: 1f);

        Assert.InRange(Leader.GetCurPos().Y - start.Y, -4f, -2f);
        Assert.Equal(finger.X, Stick.X, tolerance: 0.1f);
        Assert.InRange(Stick.Y, finger.Y + 10f, finger.Y + 100f);    // It leans down, too.
    }

    [Fact]
    public void When_the_finger_is_lifted_the_stick_returns_to_its_place()
    {
        using Headless play = StartRaid(heroLevel: 3000, level: 5);
        Vector2 placeOfStick = Stick;
        DragDown(from: new Vector2(360f, 700f));
        Wait(seconds: 1f);

        play.World.Pointer.Release();
        Wait(seconds: 0.1f);

        Assert.Equal(placeOfStick, Stick);
    }

    /// <summary>The finger is still pressed.</summary>
    [Fact]
    public void The_question_whether_to_leave_a_raid_stops_the_leader()
    {
        using Headless play = StartRaid(heroLevel: 3000, level: 5);
        DragDown(from: new Vector2(360f, 700f));
        Wait(seconds: 1f);

        DeviceManager.Instance.HandleBackKey();
        Wait(seconds: 0.1f);
        eWindowType question = ShownWindow;
        float distance = MeasureWayOfLeader(seconds: 0.5f);

        Assert.Equal(eWindowType.SimpleConfirm, question);
        Assert.Equal(0f, distance);
    }

    [Fact]
    public void Leaving_a_raid_is_a_defeat()
    {
        using Headless play = StartRaid(heroLevel: Strong, level: 5);

        LeaveRaid();
        bool isResultShown = IsResultShown;
        WaitUntil(() => IsOnLadder, seconds: 10f);

        Assert.True(isResultShown);
        Assert.Empty(Rewards);
        Assert.Equal(5, HighestLevel);
    }

    [Fact]
    public void After_a_raid_the_view_of_the_arena_stays_until_the_screen_is_dark()
    {
        using Headless play = StartRaid(heroLevel: 3000, level: 5);
        Wait(seconds: 1f);    // until the camera has come near
        LeaveRaid();
        Camera camera = UIManager.Instance.GetMainCamera();
        float sizeBefore = camera.OrthographicSize;
        Vector2 centreBefore = camera.Centre;

        BattleResultBanner.Instance.Close();
        Wait(seconds: 0.2f);

        Assert.Equal(sizeBefore, camera.OrthographicSize);
        Assert.Equal(centreBefore, camera.Centre);
    }

    [Fact]
    public void The_main_menu_is_hidden_during_a_raid()
    {
        using Headless play = StartRaid(heroLevel: 3000, level: 5);
        Vector3 sizeInRaid = MainMenu.Instance.Object.LocalScale;

        LeaveRaid();
        WaitUntil(() => IsOnLadder, seconds: 10f);

        Assert.Equal(Vector3.Zero, sizeInRaid);
        Assert.Equal(Vector3.One, MainMenu.Instance.Object.LocalScale);
    }

    /// <summary>A trembling hero would turn round about fifty times a second.</summary>
    [Theory]
    //          heroes     distance
    [InlineData(28,        0.25f)]
    [InlineData(AllHeroes, 0.1f)]     // They stand closer in such a crowd.
    public void Heroes_keep_their_distance_without_trembling(int heroes, float minDistance)
    {
        const float maxDistance = 9f, maxTurnsPerHero = 2f;
        using Headless play = StartRaid(heroLevel: 3000, level: 5, heroes);
        Wait(seconds: 5f);

        float turnsPerHero = CountTurnsPerHero(seconds: 4f);

        Assert.InRange(LivingHeroes.Length, 10, heroes);
        Assert.InRange(turnsPerHero, 0f, maxTurnsPerHero);
        Assert.All(LivingHeroes, hero => Assert.InRange(GetDistanceToNearestHero(hero), minDistance, maxDistance));
    }

    static KitButton ControlButton => RaidUI.Instance.Object.FindButton(Captions.All);

    /// <summary>The part of the leader's first skill that isn't ready yet.</summary>
    static Sprite FirstCoolDown => RaidUI.Instance.Object.GetComponentsInChildren<Sprite>().First(sprite => sprite.SpriteName == "cool-down");

    /// <summary>The position of the stick's knob on the screen.</summary>
    static Vector2 Stick => RaidUI.Instance.Object.GetComponentsInChildren<Sprite>()
        .Single(sprite => sprite.Object.Parent?.Name == "knob").Object.GetCanvasBounds().Centre;

    /// <summary>Starts a game in which the list with the levels of the raid is open.</summary>
    /// <param name="hasReachedRaid">Whether the player has cleared the stage that the raid requires.</param>
    static Headless OpenLevels(int heroLevel, int highestLevel = 1, int heroes = 12, bool hasReachedRaid = true)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => ShownWindow == eWindowType.AttendanceReward, seconds: 5f);
        CloseWindows();
        MissionManager.Instance.SkipAllMissions();
        foreach (Hero hero in Data.userData.heroData.GetHeroList().Take(heroes))
        {
            hero.purchased = true;
            hero.SetLevel(heroLevel);
        }
        RaidInfo.maxClearLevel = highestLevel;
        Own(DungeonTicket, 5);
        if (hasReachedRaid)
            ReachStageOfRaid();
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowSelectDungeonLevel(RaidInfo);
        return play;
    }

    static void ReachStageOfRaid() => Data.userData.userSaveData.realMaxStageLevel = 1000;

    /// <summary>Starts a game in which the window for the choice of the heroes is open.</summary>
    static Headless ChooseHeroes(int heroLevel, int level = 1, int heroes = 12)
    {
        Headless play = OpenLevels(heroLevel, level, heroes);
        ChooseLevel(level);
        Wait(seconds: 0.6f);    // A window ignores touches right after it has opened.
        return play;
    }

    /// <summary>Starts a game in which the party has just begun to fight against the boss of a raid.</summary>
    static Headless StartRaid(int heroLevel, int level = 1, int heroes = 12)
    {
        Headless play = ChooseHeroes(heroLevel, level, heroes);
        StartBattle();
        return play;
    }

    static void ChooseLevel(int level)
    {
        Raid.Instance.dungeon = RaidInfo;
        Raid.Instance.level = level;
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
    }

    static DungeonLevelRow FindLevel(int level) => World.Current.Root.Find<DungeonLevelRow>($"{Phrase.ShortLevel(level)} ");

    static void TouchLevel(int level) => FindLevel(level).EnterButton.KitButton.Button.Click();

    /// <summary>Chooses these heroes in the open window, and no others.</summary>
    static void ChooseOnly(params Hero[] heroes)
    {
        foreach (RaidHeroRow row in HeroRows)
            row.IsSelected = heroes.Contains(row.Hero);
    }

    static Hero[] FindRememberedHeroes() => [.. Data.userData.heroData.GetHeroList().Where(hero => hero.IsSelectedRaidHero())];

    /// <summary>Chooses all heroes and starts the raid. Returns when the fight has begun.</summary>
    static void StartBattle()
    {
        ChooseOnly([.. HeroRows.Select(row => row.Hero)]);
        Wait(seconds: 0.6f);    // A window ignores touches right after it has opened.
        Touch(Captions.StartBattle);
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.Raid && !Game.IsPause() && Units.GetEnemyList().Count == 1, seconds: 5f);
        Wait(seconds: 2.1f);    // until the screen has become bright
    }

    /// <summary>Plays until the result is completely visible.</summary>
    /// <param name="leadsParty">Whether the player leads the party around the boss at first, with pauses in which the heroes fight.</param>
    static void FightToTheEnd(bool leadsParty = false)
    {
        const int moves = 20;
        for (int move = 0; leadsParty && move < moves && !IsResultShown; move++)
        {
            Steer(new Vector2(MathF.Cos(move), MathF.Sin(move)));
            Wait(seconds: 0.5f);
            ReleaseKeys();
            Wait(seconds: 2f);
        }
        WaitUntil(() => IsResultShown, seconds: 400f);
        Wait(seconds: 0.7f);
    }

    static void WaitForStages() => WaitUntil(() => IsOnLadder && !Game.IsPause(), seconds: 15f);

    /// <param name="strength">The reinforce level of all heroes.</param>
    static bool WinsRaid(int level, int strength, bool leadsParty)
    {
        foreach (Hero hero in Data.userData.heroData.GetHeroList())
            hero.reinforceLevel = strength;
        RaidInfo.maxClearLevel = level;
        Own(DungeonTicket, 2);
        ChooseLevel(level);
        StartBattle();
        FightToTheEnd(leadsParty);
        WaitForStages();
        return HighestLevel > level;
    }

    /// <summary>Gives the player what he gets for a victory at a level.</summary>
    static void WinWithoutBattle(int level)
    {
        Raid.Instance.dungeon = RaidInfo;
        Raid.Instance.level = level;
        Game.RewardRaidVictory(wasSwept: true);
    }

    static ItemInfo? FindGearInRewards() => Assert.Single(Rewards).assetList
        .Where(reward => reward.assetType == Item)
        .Select(reward => reward.ToItem())
        .SingleOrDefault(item => item.IsWeapon() || item.IsArmor());

    /// <summary>Lets the player win a raid with so much luck that it brings gear with an ability that heals.</summary>
    /// <param name="gear">"weapon" or "armour".</param>
    static ItemInfo FindGearThatHeals(Headless play, string gear)
    {
        const float bringsGear = 0f, heals = 0.7f;
        float choosesKind = gear == "weapon" ? 0f : 0.99f;
        play.World.Random.QueueValues(bringsGear, choosesKind, heals);
        WinWithoutBattle(level: 100);
        return FindGearInRewards()!;
    }

    static string DescribeGear(ItemInfo? gear)
    {
        if (gear is null)
            return "none";
        return gear.IsWeapon() ? "weapon" : "armour";
    }

    /// <summary>Presses the arrow keys.</summary>
    static void Steer(Vector2 direction) => World.Current.HeldDirection = direction;

    static void ReleaseKeys() => World.Current.HeldDirection = Vector2.Zero;

    /// <summary>Presses a finger on the arena and moves it down, without lifting it.</summary>
    static void DragDown(Vector2 from)
    {
        World.Current.Pointer.Press(from);
        World.Current.Pointer.Move(from + new Vector2(0f, 100f));
    }

    static float MeasureWayOfLeader(float seconds)
    {
        Unit leader = Leader;
        Vector2 start = leader.GetCurPos();
        Wait(seconds);
        return Vector2.Distance(start, leader.GetCurPos());
    }

    /// <summary>Leaves the raid with the back key, and waits for the result.</summary>
    static void LeaveRaid()
    {
        DeviceManager.Instance.HandleBackKey();
        WindowManager.Instance.OnClick_Confirm();
        Wait(seconds: 0.6f);
    }

    static float GetDistanceFromPlaceInFormation(Unit hero)
    {
        Vector2 offset = Units.GetSlotOffsetOf(hero);
        if (Leader.IsFlipped())
            offset.X = -offset.X;
        return Vector2.Distance(hero.GetCurPos() - Leader.GetCurPos(), offset);
    }

    static SceneObject FindPortrait(Unit hero) =>
        RaidUI.Instance.Object.GetComponentsInChildren<RaidHeroPortrait>().Single(portrait => portrait.Unit == hero).Object;

    static IEnumerable<Unit> FindPortraitsWithLeaderMarker() => RaidUI.Instance.Object.GetComponentsInChildren<RaidHeroPortrait>()
        .Where(portrait => portrait.Object.ShowsSprite("slider fill"))
        .Select(portrait => portrait.Unit);

    /// <summary>Checks that the screen shows a button for each skill of a hero, and for no others.</summary>
    static void AssertSkillsAreShown(Unit hero)
    {
        List<SkillData> skills = hero.hero!.GetAllSkills();
        Assert.All(skills, skill => Assert.True(RaidUI.Instance.Object.ShowsSprite(skill.icon), skill.icon));
        Assert.Equal(skills.Count, RaidUI.Instance.Object.GetComponentsInChildren<SkillButton>().Count());
    }

    /// <summary>Counts how often a hero suddenly walks in the opposite direction, on average.</summary>
    static float CountTurnsPerHero(float seconds)
    {
        Unit[] party = [.. Units.GetAllyList()];
        Vector2[] positions = [.. party.Select(unit => unit.GetCurPos())];
        var lastMovements = new Vector2[party.Length];
        int turns = 0;
        for (float elapsed = 0f; elapsed < seconds; elapsed += World.Current.FixedStepTime)
        {
            Wait(World.Current.FixedStepTime);
            for (int i = 0; i < party.Length; i++)
            {
                Vector2 movement = party[i].GetCurPos() - positions[i];
                positions[i] = party[i].GetCurPos();
                if (movement == Vector2.Zero)
                    continue;
                if (Vector2.Dot(movement, lastMovements[i]) < 0f)
                    turns++;
                lastMovements[i] = movement;
            }
        }
        return (float)turns / party.Length;
    }

    static float GetDistanceToNearestHero(Unit hero) =>
        LivingHeroes.Where(other => other != hero).Min(other => Vector2.Distance(other.GetCurPos(), hero.GetCurPos()));
}
