using System.Collections;

namespace Vellicor.Game.Tests;

/// <summary>
/// Entering a battle from the stage ladder, fighting its waves and returning. The tests add a kind of battle of their own, which has three waves of one enemy.
/// </summary>
public class ModeTests
{
    const int WaveCount = 3;

    sealed class BattleState
    {
        /// <summary>The number of the current wave, which begins at 1.</summary>
        public int Wave { get; set; }

        /// <summary>What has happened so far: the results of the waves, and the end of the battle.</summary>
        public List<string> Events { get; } = [];
    }

    static BattleState State => World.Current.GetSharedState<BattleState>();

    static List<string> Events => State.Events;

    [BattleMode(eGameType.InfinityDungeon)]
    static BattleMode CreateMode() => new(StartBattle, EndWave)
    {
        Menu = eMainMenu.Hero,
        OnLeave = () => Events.Add("leave"),
        OnQuit = () => Events.Add("quit"),
        OnReturned = () => Events.Add("return"),
    };

    static IEnumerator StartBattle() => GameManager.Instance.coPrepareBattle(
        setScene: () =>
        {
            State.Wave = 1;
            GameManager.Instance.SetModeScene("", "guild_pvp01", eBGTheme.None);
        },
        createTeams: () => UnitManager.Instance.CreateUnit(eUnitTeam.Ally, destroy: false),
        begin: () => GameManager.Instance.StartWave(CreateEnemies));

    static void CreateEnemies() =>
        UnitManager.Instance.CreateUnit(eUnitTeam.Enemy, eUnitID.Dummy, eUnitPosition.E, null, eUnitRank.Normal, group: -1);

    static void EndWave(eBattleResult result)
    {
        Events.Add($"{State.Wave} {result}");
        bool hasNextWave = result == eBattleResult.Win && State.Wave < WaveCount;
        if (!hasNextWave)
        {
            GameManager.Instance.StopBattle();
            return;
        }
        State.Wave++;
        GameManager.Instance.StartWave(CreateEnemies);
    }

    /// <summary>Starts a game and enters the battle. The heroes and enemies of the stage ladder must be gone.</summary>
    static Headless EnterBattle()
    {
        Headless game = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        game.TouchToStart();
        game.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        Assert.Empty(UnitManager.Instance.GetUnitList());
        return game;
    }

    static void KillAll(eUnitTeam team)
    {
        foreach (Unit unit in UnitManager.Instance.GetUnitList().Where(unit => unit.team == team).ToList())
            unit.DieAtOnce();
    }

    static bool IsFighting() =>
        !GameManager.Instance.IsBattleOver() && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.HaveAllUnitsAppeared();

    [Theory]
    [InlineData(3, "1 Win", "2 Win", "3 Win")]
    [InlineData(1, "1 Win", "2 Lose")]
    public void Waves_follow_one_another_until_a_side_has_lost(int wonWaves, params string[] expectedEvents)
    {
        using Headless game = EnterBattle();
        GameManager manager = GameManager.Instance;
        for (int wave = 0; wave < expectedEvents.Length; wave++)
        {
            game.StepUntil(IsFighting, 5f);
            game.Step(0.5f);
            KillAll(wave < wonWaves ? eUnitTeam.Enemy : eUnitTeam.Ally);
            game.StepUntil(() => Events.Count > wave, 2f);
        }
        Assert.Equal(expectedEvents, Events);
        Assert.True(manager.IsBattleOver());
        ReturnToLadder(game);
    }

    /// <summary>The player gives up before the first or the second wave has appeared. Then no enemies may appear any more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_can_be_left_at_any_moment(bool isBeforeFirstWave)
    {
        using Headless game = EnterBattle();
        game.StepUntil(() => isBeforeFirstWave ? State.Wave == 1 : IsFighting(), 5f);
        KillAll(eUnitTeam.Enemy);
        game.StepUntil(() => isBeforeFirstWave || Events.Count > 0, 2f);
        GameManager.Instance.GiveUp();
        game.Step(5f);
        Assert.True(GameManager.Instance.IsBattleOver());
        Assert.Empty(UnitManager.Instance.GetEnemyList());
        ReturnToLadder(game);
    }

    /// <summary>While the screen fades to black, the battle can't be given up yet. The back key must do nothing.</summary>
    [Fact]
    public void A_battle_can_only_be_given_up_after_it_has_begun()
    {
        using Headless game = EnterBattle();
        game.Step(0.2f);
        GameManager.Instance.GiveUp();
        DeviceManager.Instance.HandleBackKey();
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
        game.StepUntil(IsFighting, 5f);
        GameManager.Instance.GiveUp();
        Assert.Equal(["1 Lose"], Events);
        ReturnToLadder(game);
    }

    /// <summary>The chat can be opened during a battle. After it was closed, the battle must be shown again, and not the list of heroes.</summary>
    [Fact]
    public void Opening_the_chat_changes_nothing_in_a_battle()
    {
        using Headless game = EnterBattle();
        game.StepUntil(IsFighting, 5f);
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: -1);
        game.Step(1f);
        DeviceManager.Instance.HandleBackKey();
        game.Step(1f);
        Assert.False(ChatManager.Instance.IsShown() || WindowManager.Instance.IsAnyWindowOpen() || HeroUI.Instance.IsListShown());
        Assert.True(DPSUI.Instance.IsShown());
        OpenTab(eMainMenu.Store);
        Assert.Equal(eMainMenu.Hero, MainMenu.Instance.GetCurrentMenu());

        DeviceManager.Instance.HandleBackKey();
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        Assert.Equal(["1 Lose"], Events);
        ReturnToLadder(game);
        Assert.True(HeroUI.Instance.IsListShown());
    }

    /// <summary>Returns to the stage ladder, and waits until the party has reached another stage.</summary>
    static void ReturnToLadder(Headless game)
    {
        GameManager manager = GameManager.Instance;
        Events.Clear();
        manager.ReturnToLadder();
        game.Step(5f);
        Assert.Equal(["leave", "return"], Events);
        Assert.Equal(eGameType.Stage, manager.GetCurrentGameType());
        int stage = manager.GetCurrentStage();
        game.PlayUntil(() => manager.GetCurrentStage() != stage, seconds: 300f);
    }

    [Fact]
    public void The_guide_waits_until_the_player_is_back_and_has_left_the_chat()
    {
        using Headless game = EnterBattle();
        MissionManager.Instance.ExplainCurrentMission();
        game.Step(5f);
        Assert.False(GuideManager.Instance.IsShown());
        GameManager.Instance.ReturnToLadder();
        game.StepUntil(() =>
        {
            CloseWindows();
            return GuideManager.Instance.IsShown();
        }, seconds: 8f);
        GuideManager.Instance.Hide();
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        MissionManager.Instance.ExplainCurrentMission();
        game.Step(2f);
        Assert.False(GuideManager.Instance.IsShown());
        ChatManager.Instance.OnClick_Close();
        game.Step(2f);
        Assert.True(GuideManager.Instance.IsShown());
    }

    /// <summary>The guide welcomes new players when the party has earned the silver for the first quest. This player enters another battle before that.</summary>
    [Fact]
    public void A_new_player_who_starts_with_another_battle_is_welcomed_afterwards()
    {
        using Headless game = EnterBattle();
        game.StepUntil(IsFighting, seconds: 5f);
        GameManager.Instance.ReturnToLadder();
        game.StepUntil(() =>
        {
            CloseWindows();
            return GuideManager.Instance.IsShown();
        }, seconds: 60f);
    }

    /// <summary>The player has paused the game before entering a battle. That must end the pause, because some battles don't show the switch for it.</summary>
    [Theory]
    [InlineData(eGameType.InfinityDungeon, true)]
    [InlineData(eGameType.TestMatch, false)]
    public void Entering_a_battle_ends_the_pause(eGameType gameType, bool hasSwitch)
    {
        using Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        game.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        PauseSwitch pauseSwitch = World.Current.Root.GetComponentsInChildren<PauseSwitch>().Single();
        pauseSwitch.OnClick_Pause();
        Assert.Equal(UIManager.GetPauseText(true), ShownMessage);
        OpenWindow(eWindowType.Setting);
        GameManager.Instance.EnterBattle(gameType);
        Assert.False(UIManager.Instance.IsPaused() || WindowManager.Instance.IsAnyWindowOpen());
        Assert.Equal(hasSwitch, pauseSwitch.Object.IsActive);
    }

    [Fact]
    public void The_potions_beside_a_battle_take_the_place_of_those_before()
    {
        using var play = new ShellPlay();
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        BattleHints.Instance.ShowPotions(potion, potion, potion);
        play.Step(0.1f);
        BattleHints.Instance.ShowPotions(potion, potion);
        play.Step(0.1f);
        IEnumerable<PotionIcon> icons = BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>();
        Assert.Equal((2, 2), (icons.Count(), icons.DistinctBy(icon => icon.Object.Position).Count()));
    }

    [Fact]
    public void The_badges_beside_a_battle_stand_one_below_the_other()
    {
        using var play = new ShellPlay();
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 1500);
        BattleHints.Instance.ShowBadges(show: true);
        BattleHints.Instance.SetBadge(eBuffInfo.PvPStamina, show: true);
        BattleHints.Instance.SetBadge(eBuffInfo.EnemyHeroStatBuff, show: true);
        play.Step(0.1f);
        KitButton[] badges = [.. BattleHints.Instance.Object.GetComponentsInChildren<KitButton>().Where(badge => badge.Object.IsActive)];
        Assert.Equal((2, 2), (badges.Length, badges.DistinctBy(badge => badge.Object.Position).Count()));
    }

    /// <summary>Some battles hand out their rewards then.</summary>
    [Fact]
    public void A_battle_is_told_when_the_game_closes()
    {
        using Headless game = EnterBattle();
        game.StepUntil(IsFighting, 5f);
        game.CloseWindow();
        Assert.Equal(["quit"], Events);
    }

    [Fact]
    public void News_of_other_players_wait_while_the_screen_is_black()
    {
        using Headless game = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        game.TouchToStart();
        game.PlayUntil(() => WindowManager.Instance.IsTopWindow(eWindowType.AttendanceReward), seconds: 5f);
        CloseWindows();
        Toast.Instance.Show(eToastType.EventMessage, new string('m', 200), userNo: 7, waitForHideTime: 0f);
        game.Step(0.5f);
        Assert.True(Toast.Instance.IsNewsLineShown());
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        game.Step(0.3f);
        Assert.False(Toast.Instance.IsNewsLineShown());
        game.StepUntil(Toast.Instance.IsNewsLineShown, 5f);
    }

    /// <summary>The open menu covers the name of the stage, so that is hidden. The battle closes the menu and must show its own name there.</summary>
    [Fact]
    public void A_menu_that_was_left_open_doesnt_hide_the_name_of_a_battle()
    {
        using Headless game = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        game.TouchToStart();
        game.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        Panel namePanel = UIManager.Instance.StageLabel.Object.GetComponentInParents<Panel>()!;
        UIManager.Instance.OnClick_Menu();
        game.Step(1f);
        DPSInfo shownDamage = DPSManager.Instance.GetTotal(eMeter.Dungeon);
        shownDamage.physicsDamage = 100;    // of an earlier battle
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        game.StepUntil(() => State.Wave == 1, 5f);
        Assert.Equal((0, "guild_pvp01"), (shownDamage.totalDamage, GameManager.Instance.bgCurrent));
        game.StepUntil(IsFighting, 5f);
        Assert.Equal(1f, namePanel.Alpha);

        // Some battles show a larger part of the battlefield, and potions beside it.
        float usualSize = UIManager.Instance.GetMainCamera().OrthographicSize;
        UIManager.Instance.ShowWideBattlefield();
        BattleHints.Instance.ShowPotions(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        ReturnToLadder(game);
        Assert.Equal((0f, usualSize), (namePanel.Alpha, UIManager.Instance.GetMainCamera().OrthographicSize));
        Assert.Empty(BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>());
    }

    /// <summary>In matches, heroes get more health when the player has cleared more than a thousand stages. Only then a badge shows it.</summary>
    [Theory]
    [InlineData(1000, null)]
    [InlineData(1001, "+400%")]
    [InlineData(1554, "+418%")]
    public void A_badge_shows_additional_health(int clearedStage, string? expectedText)
    {
        using Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        DataManager data = DataManager.Instance;
        data.userData.SetHighestStageEver(eStageMode.Forest, clearedStage);
        data.otherUserData = data.userData;
        GameManager.Instance.StartPracticeMatch();
        game.StepUntil(IsFighting, 5f);
        Label? badge = BattleHints.Instance.Object.GetComponentsInChildren<Label>().SingleOrDefault(label => label.Object.IsActive);
        Assert.Equal(expectedText, badge?.Text);
        if (badge is null)
            return;

        // A touch explains the badge.
        badge.Object.GetComponentInParents<KitButton>()!.Button.Click();
        IEnumerable<Label> explanation = Window.GetComponentsInChildren<Label>();
        Assert.Contains(explanation, label => label.Text.Contains(expectedText!.Trim('+', '%'), StringComparison.Ordinal));

        // On the stage ladder, there are no badges.
        CloseWindows();
        GameManager.Instance.ReturnToLadder();
        game.StepUntil(() => GameManager.Instance.IsOnLadder, 5f);
        Assert.DoesNotContain(BattleHints.Instance.Object.GetComponentsInChildren<Label>(), label => label.Object.IsActive);
        BattleHints.Instance.ShowBadges(show: true);    // as at the start of the next battle, which may have other effects
        Assert.DoesNotContain(BattleHints.Instance.Object.GetComponentsInChildren<Label>(), label => label.Object.IsActive);
    }

    /// <summary>After a battle against another player, the heroes of both sides stay visible behind the result. Monsters disappear at once.</summary>
    [Theory]
    [InlineData(eGameType.ResourcesIslandVSCom, false)]
    [InlineData(eGameType.ResourcesIslandVsPlayer, true)]
    public void Only_monsters_leave_an_island_at_once(eGameType gameType, bool staysVisible)
    {
        using Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        DataManager.Instance.otherUserData = DataManager.Instance.userData;
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetHeroList())
            hero.islandPosition = hero.allPosition;
        if (gameType == eGameType.ResourcesIslandVSCom)
            GameManager.Instance.StartIslandBattleVsMonsters(level: 2, usedPurchasedTicket: false);
        else
            GameManager.Instance.StartIslandBattleVsPlayer(islandLevel: 2, 1, 1, usedPurchasedTicket: false);
        game.StepUntil(() => GameManager.Instance.IsBattleModeRunning && UnitManager.Instance.GetUnitList().Count > 0, 5f);
        Assert.Equal("Resource Island 2", UIManager.Instance.StageLabel.Text);
        GameManager.Instance.GiveUp();
        Assert.Equal(staysVisible, UnitManager.Instance.GetUnitList().Count > 0);
    }

    [Fact]
    public void A_booster_ends_also_in_another_battle()
    {
        using Headless game = EnterBattle();
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, seconds: 20, is3xSpeed: false);
        float boostedSpeed = GameManager.Instance.GetGameSpeed();
        game.Step(30f);
        Assert.NotEqual(boostedSpeed, GameManager.Instance.GetGameSpeed());
    }
}
