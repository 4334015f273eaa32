using System.Numerics;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Raids, from the choice of the heroes to the return to the stage ladder.</summary>
public class RaidBattleTests
{
    /// <summary>More heroes than exist, so that all of them take part.</summary>
    const int AllHeroes = 100;

    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static UnitManager Units => UnitManager.Instance;
    static WindowManager Windows => WindowManager.Instance;
    static DungeonInfo RaidInfo => Data.userData.dungeonData.GetRaidList()[0];
    static long Tickets => Data.GetAssetAmount(DungeonTicket);
    static IEnumerable<MailInfo> Rewards => Data.userData.mailData.mailList.Where(mail => mail.title == "레이드 보상");
    static int RewardMails => Rewards.Count();
    static IEnumerable<RaidHeroRow> HeroRows => Window.GetComponentsInChildren<RaidHeroRow>();

    /// <summary>Starts a game in which the levels of the raid are open.</summary>
    /// <param name="raidLevel">The highest level of the raid.</param>
    static Headless OpenLevels(int heroes, int heroLevel, int raidLevel)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => Windows.IsTopWindow(eWindowType.AttendanceReward), seconds: 5f);
        Windows.CloseWindow(eWindowResult.Close);
        MissionManager.Instance.SkipAllMissions();
        foreach (Hero hero in Data.userData.heroData.GetHeroList().Take(heroes))
        {
            hero.purchased = true;
            hero.SetLevel(heroLevel);
        }
        RaidInfo.maxClearLevel = raidLevel;
        Data.UpdateAsset(DungeonTicket, 5);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowSelectDungeonLevel(RaidInfo);
        return play;
    }

    /// <summary>Starts a game in which the window for the choice of the heroes is open.</summary>
    static Headless OpenHeroChoice(int heroes, int heroLevel, int raidLevel)
    {
        Headless play = OpenLevels(heroes, heroLevel, raidLevel);
        ChooseLevel(raidLevel);
        return play;
    }

    static void ChooseLevel(int raidLevel)
    {
        Raid.Instance.dungeon = RaidInfo;
        Raid.Instance.level = raidLevel;
        BundleManager.Instance.LoadPicturesAndChooseHeroes();
    }

    /// <summary>Selects all heroes and starts the raid. Returns when the fight has begun.</summary>
    static void StartBattle(Headless play)
    {
        foreach (RaidHeroRow row in HeroRows)
            row.IsSelected = true;
        play.Step(0.6f);    // A window ignores touches right after it has opened.
        ClickButton(play, Captions.StartBattle);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Raid && !Game.IsPause() && Units.GetEnemyList().Count == 1, seconds: 5f);
        play.Step(2.1f);    // until the screen has become bright
    }

    static void ClickButton(Headless play, string caption)
    {
        IEnumerable<KitButton> buttons = Window.GetComponentsInChildren<KitButton>();
        Touch(play, buttons.Single(button => button.HasCaption(caption)).Object.GetCanvasBounds().Centre);
        play.Step(0.05f);
    }

    static void Touch(Headless play, Vector2 position)
    {
        play.World.Pointer.Press(position);
        play.World.Pointer.Release();
    }

    /// <summary>Plays until the result is shown.</summary>
    /// <param name="isSteered">Whether the player leads the party around the boss at first, with pauses in which the heroes fight.</param>
    static void Fight(Headless play, bool isSteered)
    {
        const int moves = 20;
        for (int move = 0; isSteered && move < moves && !BattleResultBanner.Instance.IsShown(); move++)
        {
            play.World.HeldDirection = new Vector2(MathF.Cos(move), MathF.Sin(move));
            play.Step(0.5f);
            play.World.HeldDirection = Vector2.Zero;
            play.Step(2f);
        }
        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 400f);
    }

    [Theory]
    //          level  heroLevel      nextLevel  rewardMails  isSteered
    [InlineData(1,     100_000,       2,         1,           false)]
    [InlineData(1,     100_000,       2,         1,           true)]
    [InlineData(40,    100_000_000,   41,        1,           false)]
    [InlineData(150,   1_000_000_000, 151,       1,           false)]
    [InlineData(400,   10,            400,       0,           false)]
    [InlineData(400,   10,            400,       0,           true)]
    public void A_raid_costs_two_tickets_and_a_victory_brings_rewards(int level, int heroLevel, int nextLevel, int rewardMails, bool isSteered)
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel, level);
        long ticketsBefore = Tickets;
        StartBattle(play);
        Assert.Equal(ticketsBefore - 2, Tickets);
        Fight(play, isSteered);
        Assert.Equal((nextLevel, rewardMails), (RaidInfo.maxClearLevel, RewardMails));

        play.Step(0.7f);    // until the result is completely visible
        SceneObject toast = Toast.Instance.Object.FindChild("toast")!;
        Rect banner = BattleResultBanner.Instance.Object.FindChild("banner")!.GetCanvasBounds();
        Assert.False(toast.IsActive && toast.GetCanvasBounds().Overlaps(banner));

        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        Assert.Equal((false, false), (Raid.Instance.IsRaidRunning(), RaidUI.Instance.Object.IsActive));
        int stage = Game.GetCurrentStage();
        play.PlayUntil(() => Game.GetCurrentStage() != stage, seconds: 300f);
    }

    /// <summary>Usually the result leads back to the ladder after some seconds. It waits while the player reads about a reward.</summary>
    [Fact]
    public void After_a_touch_on_a_reward_the_result_stays_until_the_player_leaves()
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 100_000, raidLevel: 1);
        StartBattle(play);
        Fight(play, isSteered: false);
        play.Step(0.7f);    // until the result is completely visible
        Touch(play, BattleResultBanner.Instance.Object.GetComponentsInChildren<RewardCell>().First().Object.GetCanvasBounds().Centre);
        play.Step(8f);
        Assert.True(BattleResultBanner.Instance.IsShown());

        KitButton exitButton = Captions.FindIconButton(RaidUI.Instance.Object, "close");
        Touch(play, exitButton.Object.GetCanvasBounds().Centre);
        Assert.False(BattleResultBanner.Instance.IsShown());
    }

    [Fact]
    public void A_touch_anywhere_on_a_heros_row_changes_its_switch()
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 10, raidLevel: 1);
        play.Step(0.5f);
        RaidHeroRow row = HeroRows.First();
        bool wasSelected = row.IsSelected;
        AssertCountIsShown();
        foreach (bool isSelected in new[] { !wasSelected, wasSelected })
        {
            Touch(play, row.Object.GetCanvasBounds().Centre);
            play.Step(0.6f);
            Assert.Equal(isSelected, row.IsSelected);
            AssertCountIsShown();
        }

        static void AssertCountIsShown() => Assert.Contains(Window.GetComponentsInChildren<Label>(),
            label => label.Text.Contains($"{HeroRows.Count(row => row.IsSelected)}/"));
    }

    /// <summary>At each level, the party is far too weak at first. It then becomes twice as strong after each defeat, until it wins.</summary>
    [Theory, Trait("Length", "Long")]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_level_can_be_lost_and_won(bool isSteered)
    {
        const int maxDefeats = 12;
        using Headless play = OpenLevels(heroes: 12, heroLevel: 10, raidLevel: 1);
        Data.userData.heroData.GetHeroList().ForEach(hero => hero.grade = 5);
        int strength = 1;
        foreach (int level in (int[])[3, 5, 8, 13, 20, 40, 80, 150, 300, 600, 1000])
        {
            int defeats = 0;
            strength /= 16;
            while (!WinsRaid(play, level, strength, isSteered))
            {
                defeats++;
                Assert.InRange(defeats, 1, maxDefeats);
                strength = Math.Max(1, strength * 2);
            }
            Assert.NotEqual(0, defeats);
        }
    }

    /// <param name="strength">The reinforce level of all heroes.</param>
    static bool WinsRaid(Headless play, int level, int strength, bool isSteered)
    {
        foreach (Hero hero in Data.userData.heroData.GetHeroList())
            hero.reinforceLevel = strength;
        RaidInfo.maxClearLevel = level;
        Data.UpdateAsset(DungeonTicket, 2);
        ChooseLevel(level);
        StartBattle(play);
        Fight(play, isSteered);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage && !Game.IsPause(), seconds: 15f);
        return RaidInfo.maxClearLevel > level;
    }

    [Fact]
    public void A_second_raid_begins_like_the_first_and_keeps_the_chosen_control()
    {
        using Headless play = OpenLevels(heroes: 12, heroLevel: 100_000, raidLevel: 1);
        for (int raid = 1; raid <= 2; raid++)
        {
            ChooseLevel(raid);
            StartBattle(play);
            KitButton controlButton = RaidUI.Instance.Object.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.All));
            bool isFirstRaid = raid == 1;
            Assert.Equal((Data.userData.heroData.GetAllPurchasedHeroList(sort: false).Count, isFirstRaid), (Units.GetAllyList().Count, controlButton.IsChosen));
            Assert.Equal(Units.GetAllyList(), RaidUI.Instance.Object.GetComponentsInChildren<RaidHeroPortrait>().Select(portrait => portrait.Unit));
            if (isFirstRaid)
                controlButton.Button.Click();
            Assert.Equal(eRaidControlType.Single, Raid.Instance.raidControlType);
            play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 400f);
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage && !Game.IsPause(), seconds: 15f);
        }
        Assert.Equal((3, 2), (RaidInfo.maxClearLevel, RewardMails));
    }

    [Fact]
    public void The_raids_tab_shows_the_tickets_as_soon_as_a_raid_is_open()
    {
        using Headless play = OpenLevels(heroes: 4, heroLevel: 10, raidLevel: 1);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        play.Step(1f);
        Assert.Null(AssetUI.Instance.FindCounter(DungeonTicket));
        Data.userData.userSaveData.realMaxStageLevel = 1000;    // The raid requires this stage.
        play.Step(1f);
        Assert.NotNull(AssetUI.Instance.FindCounter(DungeonTicket));
    }

    [Fact]
    public void A_cleared_level_is_swept_while_the_battle_on_the_ladder_continues()
    {
        using Headless play = OpenLevels(heroes: 4, heroLevel: 10, raidLevel: 10);
        Data.userData.userSaveData.realMaxStageLevel = 1000;    // The raid requires this stage.
        long ticketsBefore = Tickets;
        DungeonLevelRow clearedLevel = play.World.Root.GetComponentsInChildren<DungeonLevelRow>().ElementAt(1);
        clearedLevel.EnterButton.KitButton.Button.Click();
        play.Step(1f);
        Assert.Equal((ticketsBefore - 2, 10, eGameType.Stage), (Tickets, RaidInfo.maxClearLevel, Game.GetCurrentGameType()));

        // Level 9 pays 5 + 9 jewels and 2 × 9 pieces of dust. Some equipment may come with it.
        Assert.Equal([14, 18], Assert.Single(Rewards).assetList.Take(2).Select(reward => reward.amount));

        // Each victory is saved at once.
        int saveBefore = WWWManager.Instance.LastSaveNumber;
        Game.RewardRaidVictory(wasSwept: true);
        play.Step(0.5f);
        Assert.NotEqual(saveBefore, WWWManager.Instance.LastSaveNumber);
    }

    /// <summary>At level 100, 8.39 % of the victories bring equipment. A sixth of it are weapons.</summary>
    [Theory]
    //          luck     luck for a weapon  rewards
    [InlineData(0.0838f, 0.16f,             3, true)]
    [InlineData(0.0838f, 0.17f,             3, false)]
    [InlineData(0.084f,  0f,                2, false)]
    public void With_luck_a_raid_also_brings_a_weapon_or_armour(float luck, float weaponLuck, int rewardCount, bool isWeapon)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        Raid.Instance.dungeon = RaidInfo;
        Raid.Instance.level = 100;
        play.World.Random.QueueValues(luck, weaponLuck, 0.7f);    // The last number chooses an ability that heals.
        Game.RewardRaidVictory(wasSwept: true);
        List<AssetInfoClass> rewards = Assert.Single(Rewards).assetList;
        Assert.Equal((rewardCount, 20, 200), (rewards.Count, rewards[0].amount, rewards[1].amount));
        if (rewardCount != 3)
            return;
        ItemInfo equipment = rewards[2].ToItem();
        Assert.Equal((isWeapon, !isWeapon, true), (equipment.IsWeapon(), equipment.IsArmor(), equipment.IsRaidItem()));
        Assert.Equal(isWeapon ? eItemSpecialAbility.HPRecoveryWhenAttack : eItemSpecialAbility.HPRecoveryWhenDamaged, equipment.itemSpecialAbility);
    }

    /// <summary>The player starts a raid while the rewards of a swept level are still shown.</summary>
    [Fact]
    public void The_rewards_of_a_swept_level_disappear_when_a_raid_begins()
    {
        using Headless play = OpenLevels(heroes: 4, heroLevel: 100_000, raidLevel: 10);
        Data.userData.userSaveData.realMaxStageLevel = 1000;    // The raid requires this stage.
        play.Step(0.1f);    // The levels are listed again, with a price in place of the required stage.
        PriceButton[] enterButtons = [.. play.World.Root.GetComponentsInChildren<DungeonLevelRow>().Select(level => level.EnterButton)];
        enterButtons[1].KitButton.Button.Click();
        play.Step(1f);
        Assert.True(BattleResultBanner.Instance.IsShown());

        // The rewards cover the button of the highest level but for its right end.
        Rect highestLevel = enterButtons[0].Object.GetCanvasBounds();
        Touch(play, new Vector2(highestLevel.Right - 20f, highestLevel.Centre.Y));
        play.Step(0.1f);
        StartBattle(play);
        Assert.False(BattleResultBanner.Instance.IsShown());
    }

    [Fact]
    public void Without_a_selected_hero_the_raid_does_not_start_and_costs_nothing()
    {
        using Headless play = OpenHeroChoice(heroes: 4, heroLevel: 10, raidLevel: 1);
        long ticketsBefore = Tickets;
        foreach (RaidHeroRow row in HeroRows)
            row.IsSelected = false;
        ClickButton(play, Captions.StartBattle);
        play.Step(1f);
        Assert.Equal((ticketsBefore, eGameType.Stage, true),
            (Tickets, Game.GetCurrentGameType(), Windows.IsTopWindow(eWindowType.RaidBattleSelectHero)));
    }

    [Fact]
    public void The_selected_heroes_are_stored_for_each_account()
    {
        using Headless play = OpenHeroChoice(heroes: 4, heroLevel: 10, raidLevel: 1);
        foreach (RaidHeroRow row in HeroRows.Skip(1))
            row.IsSelected = false;
        ClickButton(play, Captions.StartBattle);
        List<Hero> heroes = Data.userData.heroData.GetHeroList();
        Assert.Single(heroes, hero => hero.IsSelectedRaidHero());
        Data.userData.userSaveData.no++;    // The game now takes the player for another account on the same machine.
        Assert.DoesNotContain(heroes, hero => hero.IsSelectedRaidHero());
    }

    [Fact]
    public void The_party_follows_its_leader_and_takes_its_formation_when_the_keys_are_released()
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        StartBattle(play);
        Unit leader = Units.GetRaidLeader()!;
        Vector2 positionBefore = leader.GetCurPos();
        play.World.HeldDirection = new Vector2(-1f, 1f);
        play.Step(2f);
        Vector2 movement = leader.GetCurPos() - positionBefore;
        Assert.True(movement.X < -2f && movement.Y > 2f, $"{movement}");
        Assert.All(Units.GetAllyList().Where(unit => unit.IsAlive()), unit => Assert.InRange(Vector2.Distance(unit.GetCurPos(), leader.GetCurPos()), 0f, 9f));

        play.World.HeldDirection = Vector2.Zero;
        play.Step(0.05f);
        Assert.NotEqual(eUnitState.MOVE, leader.unitState);
        play.StepUntil(Units.HaveFollowersReachedSlots, seconds: 4f);

        // Some followers stand elsewhere, because they attack an enemy or others are in their way.
        Unit[] followers = [.. Units.GetAllyList().Where(unit => unit.IsAlive() && unit != leader)];
        Assert.All(followers, follower => Assert.InRange(GetDistanceFromSlot(follower), 0f, 4f));
        Assert.True(followers.Count(follower => GetDistanceFromSlot(follower) < 0.5f) > followers.Length / 2);

        float GetDistanceFromSlot(Unit follower)
        {
            Vector2 slotOffset = Units.GetSlotOffsetOf(follower);
            if (leader.IsFlipped())
                slotOffset.X = -slotOffset.X;
            return Vector2.Distance(follower.GetCurPos() - leader.GetCurPos(), slotOffset);
        }
    }

    [Theory]
    [InlineData(-1f)]
    [InlineData(1f)]
    public void The_leader_looks_in_its_direction_and_the_party_stands_behind_it(float directionX)
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        StartBattle(play);
        Unit leader = Units.GetRaidLeader()!;
        play.World.HeldDirection = new Vector2(directionX, 1f);
        play.Step(1f);
        play.World.HeldDirection = Vector2.UnitY;    // A leader that goes straight up keeps looking to the same side.
        play.Step(0.5f);
        Assert.Equal(directionX < 0f, leader.IsFlipped());
        Assert.Equal([leader], Units.GetAllyList().Where(unit => unit.GetRingColor() != Color.Clear));

        play.World.HeldDirection = Vector2.Zero;
        play.StepUntil(Units.HaveFollowersReachedSlots, seconds: 4f);
        float averageOffset = Units.GetAllyList().Where(unit => unit.IsAlive()).Average(unit => unit.GetCurPos().X - leader.GetCurPos().X);
        Assert.InRange(averageOffset * directionX, -3f, -1f);
    }

    [Fact]
    public void Who_fights_hand_to_hand_walks_up_to_the_boss_before_striking()
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        StartBattle(play);
        Unit boss = Units.GetEnemyList()[0];
        play.StepUntil(() => FindStrikingHeroes().Any(), seconds: 20f);
        Assert.All(FindStrikingHeroes(), hero => Assert.InRange(Vector2.Distance(hero.GetCurPos(), boss.GetCurPos()), 0f, 2.5f));

        static IEnumerable<Unit> FindStrikingHeroes() => Units.GetAllyList().Where(unit => unit.IsMelee() && unit.unitState == eUnitState.ATTACK);
    }

    static bool HasLeaderMarker(RaidHeroPortrait portrait) => portrait.Object.ShowsSprite("slider fill");

    /// <summary>After the leader's death, the player has to release the keys first.</summary>
    [Fact]
    public void The_keys_move_another_hero_after_a_touch_on_its_portrait_or_the_leaders_death()
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 1_000_000, raidLevel: 40);
        StartBattle(play);
        Assert.Contains("100%", RaidUI.Instance.Object.GetVisibleTexts());    // the boss's health
        AssertSkillsAreShown(Units.GetRaidLeader()!);
        RaidHeroPortrait portrait = RaidUI.Instance.Object.GetComponentsInChildren<RaidHeroPortrait>().ElementAt(2);
        Touch(play, portrait.Object.GetCanvasBounds().Centre);
        play.Step(0.1f);
        Unit firstLeader = Units.GetRaidLeader()!;
        Assert.Equal(portrait.Unit, firstLeader);
        AssertSkillsAreShown(firstLeader);
        Sprite coolDown = RaidUI.Instance.Object.GetComponentsInChildren<Sprite>().First(sprite => sprite.SpriteName == "cool-down");
        float coolDownBefore = coolDown.FillAmount;

        play.World.HeldDirection = new Vector2(-1f, 0f);
        play.Step(0.5f);
        Assert.InRange(coolDown.FillAmount, 0.5f * coolDownBefore, 0.999f * coolDownBefore);
        firstLeader.SetHP(0);
        play.Step(0.1f);
        Unit secondLeader = Units.GetRaidLeader()!;
        Vector2 positionOfSecondLeader = secondLeader.GetCurPos();
        play.Step(0.2f);
        Assert.InRange(Vector2.Distance(positionOfSecondLeader, secondLeader.GetCurPos()), 0f, 0.1f);
        play.World.HeldDirection = Vector2.Zero;
        play.Step(0.1f);
        Assert.True(secondLeader != firstLeader && secondLeader.IsAlive());
        AssertSkillsAreShown(secondLeader);
        Assert.False(portrait.Object.GetComponentsInChildren<KitButton>().Single().Button.IsTouchable);

        float positionBefore = secondLeader.GetCurPos().Y;
        play.World.HeldDirection = new Vector2(0f, 1f);
        play.Step(1f);
        Assert.InRange(secondLeader.GetCurPos().Y, positionBefore + 2f, positionBefore + 4f);

        static void AssertSkillsAreShown(Unit leader)
        {
            IEnumerable<string> pictures = RaidUI.Instance.Object.GetComponentsInChildren<Sprite>().Select(sprite => sprite.SpriteName);
            Assert.Empty(leader.hero!.GetAllSkills().Select(skill => skill.icon).Except(pictures));
            Assert.Equal(leader.hero.GetAllSkills().Count, RaidUI.Instance.Object.GetComponentsInChildren<SkillButton>().Count());
            Assert.Equal([leader], RaidUI.Instance.Object.GetComponentsInChildren<RaidHeroPortrait>().Where(HasLeaderMarker).Select(portrait => portrait.Unit));
        }
    }

    [Fact]
    public void A_drag_leads_the_party_until_a_window_opens_and_leaving_is_a_defeat()
    {
        using Headless play = OpenHeroChoice(heroes: 12, heroLevel: 3000, raidLevel: 5);
        StartBattle(play);
        Unit leader = Units.GetRaidLeader()!;
        float positionBefore = leader.GetCurPos().Y;
        SceneObject knob = RaidUI.Instance.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.Object.Parent?.Name == "knob").Object;
        Vector2 knobAtRest = knob.GetCanvasBounds().Centre;
        Assert.Equal(Vector3.Zero, MainMenu.Instance.Object.LocalScale);

        // A drag down moves the leader down, and the stick appears under the finger.
        play.World.Pointer.Press(new Vector2(360f, 700f));
        play.World.Pointer.Move(new Vector2(360f, 800f));
        play.Step(1f);
        Assert.Equal(360f, knob.GetCanvasBounds().Centre.X, 0.1f);
        Assert.InRange(knob.GetCanvasBounds().Centre.Y, 710f, 800f);
        Assert.True(leader.IsAlive());
        Assert.InRange(leader.GetCurPos().Y, positionBefore - 4f, positionBefore - 2f);

        // The question whether to leave stops the leader, although the finger is still pressed.
        DeviceManager.Instance.HandleBackKey();
        Assert.True(Windows.IsTopWindow(eWindowType.SimpleConfirm));
        play.Step(0.1f);
        Vector2 stoppedPosition = leader.GetCurPos();
        Windows.OnClick_Confirm();
        play.Step(0.5f);
        Assert.Equal(stoppedPosition, leader.GetCurPos());
        play.World.Pointer.Release();
        play.Step(0.1f);
        Assert.Equal(knobAtRest, knob.GetCanvasBounds().Centre);

        // The camera stays as it is until the screen is dark.
        Assert.True(BattleResultBanner.Instance.IsShown());
        Camera camera = UIManager.Instance.GetMainCamera();
        (float, Vector2) viewBefore = (camera.OrthographicSize, camera.Centre);
        BattleResultBanner.Instance.Close();
        play.Step(0.2f);
        Assert.Equal(viewBefore, (camera.OrthographicSize, camera.Centre));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 3f);
        Assert.Equal((5, Vector3.One), (RaidInfo.maxClearLevel, MainMenu.Instance.Object.LocalScale));
    }

    [Theory]
    //          heroes     minDistance
    [InlineData(28,        0.25f)]
    [InlineData(AllHeroes, 0.1f)]     // they stand closer in such a crowd
    public void Heroes_keep_their_distance_without_trembling(int heroes, float minDistance)
    {
        const int frames = 240;
        const int maxReversalsPerHero = 2;    // A trembling hero would reverse its direction about two hundred times.

        using Headless play = OpenHeroChoice(heroes, heroLevel: 3000, raidLevel: 5);
        StartBattle(play);
        play.Step(5f);
        Unit[] party = [.. Units.GetAllyList()];
        Vector2[] positions = [.. party.Select(unit => unit.GetCurPos())];
        var lastMovements = new Vector2[party.Length];
        int reversals = 0;
        for (int frame = 0; frame < frames; frame++)
        {
            play.Step(1f / 60f);
            for (int i = 0; i < party.Length; i++)
            {
                Vector2 movement = party[i].GetCurPos() - positions[i];
                positions[i] = party[i].GetCurPos();
                if (movement == Vector2.Zero)
                    continue;
                if (Vector2.Dot(movement, lastMovements[i]) < 0f)
                    reversals++;
                lastMovements[i] = movement;
            }
        }

        Vector2[] livingHeroes = [.. party.Where(unit => unit.IsAlive()).Select(unit => unit.GetCurPos())];
        Assert.InRange(livingHeroes.Length, 10, party.Length);
        Assert.InRange(reversals, 0, maxReversalsPerHero * party.Length);
        foreach (Vector2 position in livingHeroes)
        {
            float nearestDistance = livingHeroes.Where(other => other != position).Min(other => Vector2.Distance(other, position));
            Assert.InRange(nearestDistance, minDistance, 9f);
        }
    }
}
