using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Starting and closing the game, with a local server that can fail.</summary>
public class JourneyTests
{
    [Fact]
    public void A_party_climbs_is_saved_goes_on_alone_and_then_where_it_stood()
    {
        Headless game = Headless.NewGame(seed: 7);
        game.TouchToStart();
        Assert.Equal((1, true), (GameManager.Instance.GetCurrentStage(), HeroUI.Instance.IsListShown()));

        // A victory shows the gold that it has brought.
        const long firstGold = 1_000;
        Own(eAssetType.Gold, firstGold);
        game.PlayUntil(() => CountOwned(eAssetType.Gold) > firstGold, seconds: 100f);
        string gainedGold = $"+{CountOwned(eAssetType.Gold) - firstGold}";
        Assert.Contains(gainedGold, StageResultBanner.Instance.Object.GetVisibleTexts());

        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, seconds: 900, is3xSpeed: false);
        QuestInfo quest = DataManager.Instance.userData.questData.questList[0];
        quest.Open();
        game.PlayUntil(() => GameManager.Instance.GetCurrentStage() > 7, seconds: 900f);
        Assert.True(DataManager.Instance.userData.heroData.GetHeroList().Max(hero => hero.level) > 1);
        Assert.True(quest.canGetReward);
        KitButton saveButton = UIManager.Instance.Object.FindChild("right")!.Children[3].GetRequiredComponent<KitButton>();
        Assert.True(saveButton.IsEnabled);    // half a minute of battle is over
        int clearedStage = DataManager.Instance.userData.GetHighestStageSinceRebirth(eStageMode.Forest);
        Assert.Equal(7, clearedStage);
        long goldBefore = CountOwned(eAssetType.Gold);
        game.CloseWindow();

        // Together with the time that the start takes, the player is away for an hour.
        using Headless restartedGame = game.StartAgain(hoursLater: 0.997f);
        restartedGame.TouchToStart();
        UserData player = DataManager.Instance.userData;
        Assert.Equal(goldBefore, player.GetAssetAmount(eAssetType.Gold));
        Assert.Equal(clearedStage - 4, GameManager.Instance.GetCurrentStage());
        Assert.Equal(eWindowType.AutoBattleResult, ShownWindow);
        Assert.True(GameManager.Instance.IsPause());

        // The hour pays 120 victories at the first stage. Each brings 23 gold, and new players get twice as much.
        const int expectedGold = 100 + 120 * 2 * 23;
        MailInfo reward = player.GetMailList().Single(mail => mail.title == "자동 전투 보상");
        Assert.Equal(expectedGold, reward.assetList.Single(asset => asset.assetType == eAssetType.Gold).amount);
        Assert.Equal(3, StorageManager.Instance.GetItems().Where(item => item.IsOre()).Sum(item => item.count));

        // The window's button only closes it. The player gets the gold with the mail.
        Window.GetRequiredComponent<AutoBattleResult>().OnClick_Get();
        Assert.Equal(goldBefore, player.GetAssetAmount(eAssetType.Gold));
        player.ClaimMails([reward]);
        Assert.Equal(goldBefore + expectedGold, player.GetAssetAmount(eAssetType.Gold));
        int stage = GameManager.Instance.GetCurrentStage();
        restartedGame.PlayUntil(() => GameManager.Instance.GetCurrentStage() != stage, seconds: 300f);
    }

    /// <summary>The name above the battle, the banner of the defeat and the player's marker on the map all tell the stage to which the party goes back.</summary>
    [Fact]
    public void The_player_sees_where_the_party_fights_after_a_defeat()
    {
        using Headless game = Headless.NewGame(seed: 7);
        game.TouchToStart();
        GameManager manager = GameManager.Instance;
        manager.SetCurrentStage(40);
        manager.FinishStage(eBattleResult.Lose);
        string[] banner = [.. StageResultBanner.Instance.Object.GetComponentsInChildren<Label>().Select(label => label.Text)];
        game.PlayUntil(() => manager.GetCurrentStage() != 40, seconds: 10f);
        int stage = manager.GetCurrentStage();
        Assert.Contains(banner, text => text.Contains($"{stage}", StringComparison.Ordinal));
        Assert.Equal($"STAGE {stage}", UIManager.Instance.StageLabel.Text);
        Assert.Equal(stage - 1, game.World.Root.GetComponentsInChildren<OwnMarker>().Single().stage);    // stands at the stage that is cleared

        // The party was about to go on when the player began anew. It mustn't skip the stage that he begins with.
        manager.FinishStage(eBattleResult.Win);
        manager.RestartStage();
        stage = manager.GetCurrentStage();
        manager.SetPause(ePauseReason.Player, pause: true);
        game.Step(5f);
        Assert.Equal(stage, manager.GetCurrentStage());
    }

    /// <summary>After a short time away there is no reward, so that the gift appears at once.</summary>
    [Theory]
    [InlineData(24.1f, true)]
    [InlineData(0f, false)]
    public void The_gift_of_the_day_follows_the_reward_for_the_time_away(float hoursAway, bool isRewarded)
    {
        Headless game = Headless.NewGame(seed: 7);
        if (isRewarded)
        {
            game.TouchToStart();
            game.CloseWindow();
            game = game.StartAgain(hoursAway);
        }
        using Headless lastGame = game;
        lastGame.TouchToStart();
        if (isRewarded)
            Window.GetRequiredComponent<AutoBattleResult>().OnClick_Get();
        lastGame.PlayUntil(() => WindowManager.Instance.IsTopWindow(eWindowType.AttendanceReward), seconds: 5f);
    }

    /// <summary>The basket of the mine contains the gold for the hour: the first miner has 12 finds with 8 gold each.</summary>
    [Fact]
    public void A_party_that_climbed_in_the_ice_goes_on_there()
    {
        const int clearedStage = 12;
        Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        GameManager.Instance.ChangeLadder(eStageMode.IceKingdom, slidesToNewBackground: true);
        DataManager.Instance.userData.SetHighestStageSinceRebirth(eStageMode.IceKingdom, clearedStage);
        DataManager.Instance.userData.worldMapMinerData.minerList[0].Hire();
        game.CloseWindow();

        using Headless restartedGame = game.StartAgain(hoursLater: 1f);
        restartedGame.TouchToStart();
        Assert.Equal(12 * 8, DataManager.Instance.userData.worldMapMinerData.minerList[0].GoldInBasket);
        long goldBefore = CountOwned(eAssetType.Gold);
        Assert.Equal((eStageMode.IceKingdom, clearedStage - 4), (GameManager.Instance.GetCurrentLadder(), GameManager.Instance.GetCurrentStage()));
        restartedGame.CloseWindow();
        Assert.Equal(goldBefore + 12 * 8, CountOwned(eAssetType.Gold));    // no save contains the basket
    }

    /// <summary>A new player already has a list of items that are never dismantled or sold automatically. The player's changes to the list are saved.</summary>
    [Fact]
    public void The_accounts_settings_are_there_from_the_start_and_after_a_restart()
    {
        Headless game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        Assert.True(DailyQuestNotice.IsWanted && DataManager.Instance.userData.userSaveData.showPrologue);
        Assert.True(Util.IsExcludeItem(eItemID.BlessingJewel, eItemQuality.A));
        DataManager.Instance.excludeItemList.Add(new() { itemID = eItemID.PortionDefence, itemQuality = eItemQuality.C });
        DataManager.Instance.SaveExcludeItemList();
        MissionManager.Instance.SkipAllMissions();
        game.CloseWindow();

        using Headless restartedGame = game.StartAgain(hoursLater: 0f);
        restartedGame.TouchToStart();
        Assert.True(Util.IsExcludeItem(eItemID.PortionDefence, eItemQuality.C));

        // Whoever has done the beginner's missions sees the quest of the day instead.
        restartedGame.PlayUntil(() =>
        {
            CloseWindows();
            return DailyQuestNotice.Instance.IsShown();
        }, seconds: 5f);
    }

    [Fact]
    public void Each_account_on_this_computer_has_its_own_switches()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        StoreInfo offer = player.storeData.FindOffer(eStoreItemID.RandomRuneB)!;
        GetSkill().SetAuto(false);
        DailyQuestNotice.IsWanted = false;
        StoreUI.SetAlarm(offer, isOn: false);
        Assert.Equal((false, false, false), GetSwitches());
        player.userSaveData.no++;
        Assert.Equal((true, true, true), GetSwitches());

        SkillData GetSkill() => new(player.heroData.GetHero(eUnitID.GrandKnight)!, eSkillID.Blow, skillIndex: 0);
        (bool, bool, bool) GetSwitches() => (GetSkill().IsAuto(), DailyQuestNotice.IsWanted, StoreUI.IsAlarmOn(offer));
    }

    /// <summary>One of the first requests fails. The title screen must say so, and its button for another attempt must be enough to start the game.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void A_request_that_fails_at_the_start_is_sent_again(int failingRequest)
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), index => index == failingRequest));
        WaitForFailure(game, seconds: 40f);
        Assert.False(StartManager.Instance.CanGoBackToMainServers());
        FindFailure(game.World)!.OnClick_MainButton();
        game.TouchToStart();
    }

    /// <summary>While the title screen shows a failure, the game checks the connection by itself. When the server answers again, the player needn't click.</summary>
    [Fact]
    public void The_start_goes_on_by_itself_when_the_server_answers_again()
    {
        using Headless game = Headless.NewGame(seed: 1);
        bool isServerBack = false;
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), _ => !isServerBack, eServerAPIType.CheckConnect));
        game.Step(12f);
        Assert.Null(FindFailure(game.World));    // a few lost answers are no reason to worry the player
        WaitForFailure(game, seconds: 40f);
        game.Step(60f);
        isServerBack = true;
        game.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 7f);
        Assert.Null(FindFailure(game.World));
    }

    [Fact]
    public void The_back_key_leads_out_of_the_titles_lists_before_it_asks_to_quit()
    {
        using Headless game = Headless.NewGame(seed: 1);
        StartManager title = StartManager.Instance;
        WaitForTitle(game);
        title.OnClick_AccountRow();
        Assert.False(title.CanGoBackToMainServers());
        PressBack();
        Assert.True(title.CanGoBackToMainServers());
        title.OnClick_BackToSelectMainServer();
        PressBack();
        Assert.True(title.CanGoBackToMainServers());
        PressBack();
        Assert.False(title.CanGoBackToMainServers());
        Assert.False(WindowManager.Instance.IsAnyWindowOpen());
        PressBack();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm));
        WindowManager.Instance.OnClick_Confirm();
        game.Step(0.1f);
        Assert.True(game.IsClosed);

        void PressBack()
        {
            game.Step(0.6f);
            game.World.PressBack();
            game.Step(0.1f);
        }
    }

    /// <summary>The connection is lost after the player has clicked the title screen. It must say so, and one click must be enough when the server is back.</summary>
    /// <param name="failingRequest">The kind of request that fails. Null if all fail.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(eServerAPIType.LoadUserData)]
    [InlineData(eServerAPIType.GetServerTime)]
    public void The_player_is_told_when_the_connection_is_lost_during_the_start(eServerAPIType? failingRequest)
    {
        using Headless game = Headless.NewGame(seed: 1);
        WaitForTitle(game);
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new FailingWeb(server, _ => true, failingRequest));
        StartManager.Instance.OnClick_TouchToStart();
        WaitForFailure(game, seconds: 20f);
        Assert.False(SystemPopupManager.IsShown());
        game.World.SetService(server);
        FindFailure(game.World)!.OnClick_MainButton();
        game.StepUntil(() => GameManager.HasFirstBattleBegun, seconds: 20f);
    }

    /// <summary>The server refuses requests of unknown accounts with the error 409. The account is only created when the player's data are loaded.</summary>
    [Fact]
    public void A_first_start_sends_nothing_that_needs_an_account_before_there_is_one()
    {
        using Headless game = Headless.NewGame(seed: 1);
        var log = new LogKeeper();
        WaitForTitle(game);
        game.World.SetService<ILog>(log);
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), _ => true, eServerAPIType.LoadUserData));
        StartManager.Instance.OnClick_TouchToStart();
        WaitForFailure(game, seconds: 20f);
        Assert.DoesNotContain(log.Lines, line => line.Contains("409", StringComparison.Ordinal));
    }

    /// <summary>If the player could start another battle before the first one of the stage ladder, the start would never end.</summary>
    [Fact]
    public void The_screen_ignores_clicks_until_the_first_battle_has_begun()
    {
        using Headless game = Headless.NewGame(seed: 1);
        List<string> statuses = [];
        game.StepUntil(() =>
        {
            if (statuses.LastOrDefault() != TitleStatus)
                statuses.Add(TitleStatus);
            return StartManager.Instance.CanGoBackToMainServers();
        }, seconds: 20f);
        Assert.Equal(["Connecting", "Loading", ""], statuses);

        StartManager.Instance.OnClick_TouchToStart();
        Assert.Equal("Loading", TitleStatus);
        WaitWhileLoadingBarFills(game);
        game.Step(0.1f);
        IEnumerable<TabButton> otherTabs = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().Where(tab => !tab.IsCurrent);
        Vector2[] tabPositions = [.. otherTabs.Select(tab => tab.Object.GetCanvasBounds().Centre)];
        Assert.False(OpensWithClick(tabPositions[1]));
        game.StepUntil(() => GameManager.HasFirstBattleBegun, seconds: 2f);
        game.PlayUntil(() => !GuideManager.Instance.IsShown() && !WindowManager.Instance.IsAnyWindowOpen(), seconds: 60f);
        Assert.True(OpensWithClick(tabPositions[0]));

        bool OpensWithClick(Vector2 position)
        {
            game.World.Pointer.Press(position);
            game.Step(game.World.FixedStepTime);
            game.World.Pointer.Release();
            game.Step(game.World.FixedStepTime);
            return MainMenu.Instance.GetCurrentMenu() != eMainMenu.Hero;
        }
    }

    /// <summary>What the game waits for, as the title screen says it, without the moving dots. Empty while the game waits for the player.</summary>
    static string TitleStatus
    {
        get
        {
            Label status = StartManager.Instance.Object.GetComponentsInChildren<StatusLine>().Single().Object.GetRequiredComponent<Label>();
            return status.Object.IsActive ? status.Text.TrimEnd('.') : "";
        }
    }

    /// <summary>Waits until the game has begun, and checks that the loading bar never moves back, fills in small steps and is full at the end.</summary>
    static void WaitWhileLoadingBarFills(Headless game)
    {
        const float progressAfterFirstFrame = 0.8f;    // without a window, the object pool is filled within a single frame
        const float largestStep = 0.05f;

        ProgressBar bar = StartManager.Instance.Object.GetComponentsInChildren<ProgressBar>().Single();
        Assert.True(bar.Object.IsActive);
        float progress = progressAfterFirstFrame;
        game.StepUntil(() =>
        {
            if (bar.Value > 0f)
            {
                Assert.InRange(bar.Value, progress, progress + largestStep);
                progress = bar.Value;
            }
            return GameManager.HasGameBegun;
        }, seconds: 4f);
        Assert.Equal(1f, progress);
    }

    /// <summary>There is no player's record yet that could be saved.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(15f)]
    public void The_game_can_be_closed_at_the_title_screen(float secondsAfterStart)
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.Step(secondsAfterStart);
        game.CloseWindow();
    }

    /// <summary>A minimised game can be closed in the taskbar. Its window must open again for the question.</summary>
    [Theory]
    [InlineData(eWindowResult.Cancel, false)]
    [InlineData(eWindowResult.Confirm, true)]
    public void A_game_that_cannot_be_saved_asks_before_it_ends(eWindowResult answer, bool endsUnsaved)
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new NoServer());
        var window = (HeadlessDesktop)game.World.GetService<IWindow>();
        window.IsMinimised = true;
        GameManager.Instance.Quit();
        game.Step(0.1f);
        Assert.True(GameManager.Instance.IsPausedFor(ePauseReason.Quitting) && LoadingManager.Instance.Object.ActiveSelf);
        game.StepUntil(() => WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm), seconds: 12f);
        Assert.False(window.IsClosed);
        Assert.False(window.IsMinimised);
        Assert.True(GameManager.Instance.IsPause());
        WindowManager.Instance.CloseWindow(answer);
        Assert.Equal(endsUnsaved, window.IsClosed);
        if (endsUnsaved)
            return;
        Assert.False(GameManager.Instance.IsPause());
        game.World.SetService(server);
        game.CloseWindow();
    }

    /// <summary>While a notice of the server covers the screen, the game usually isn't saved.</summary>
    [Fact]
    public void A_notice_of_the_server_does_not_keep_the_last_save_from_the_server()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.Notice));
        game.CloseWindow();
        Assert.Equal(eServerResult.OK, DataManager.Instance.lastSaveResult);
    }

    [Fact]
    public void A_computer_that_falls_asleep_during_the_last_save_finds_the_game_saved()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        GameManager.Instance.Quit();
        game.World.Step(600f);
        game.StepUntil(() => game.IsClosed, seconds: 2f);
    }

    /// <summary>While the game closes, a gift arrives and is saved. The server needs four seconds for each answer, and the game needs two answers for a save.</summary>
    [Fact]
    public void A_gift_that_arrives_while_the_game_closes_is_saved_without_a_question()
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        SetConnection(eServerState.Slow);
        GameManager.Instance.Quit();
        game.Step(6f);
        DataManager.Instance.SaveNow();
        game.StepUntil(() => game.IsClosed, seconds: 12f);
    }

    /// <summary>The game would wait half a minute for the answer to an earlier save. It needn't, because the last save contains everything.</summary>
    /// <param name="isConnectionChecked">Whether the answer to the save itself gets lost, and not that to the check before it.</param>
    /// <param name="laterState">How the server answers from then on.</param>
    [Theory]
    [InlineData(false, eServerState.Normal)]
    [InlineData(true, eServerState.Normal)]
    [InlineData(true, eServerState.Slow)]
    public void A_save_without_an_answer_does_not_keep_the_game_from_closing(bool isConnectionChecked, eServerState laterState)
    {
        using Headless game = Headless.NewGame(seed: 1);
        game.TouchToStart();
        var server = new UnreliableServer(game.World, game.World.GetService<IWeb>());
        game.World.SetService<IWeb>(server);
        if (!isConnectionChecked)
            server.State = eServerState.AnswersLost;
        DataManager.Instance.SaveNow();
        server.State = eServerState.AnswersLost;
        game.Step(1f);
        server.State = laterState;
        GameManager.Instance.Quit();
        game.StepUntil(() => game.IsClosed, seconds: 20f);
    }

    /// <summary>Waits until the title screen can be clicked to start the game.</summary>
    static void WaitForTitle(Headless game) => game.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);

    /// <summary>Waits until the title screen shows that a request has failed.</summary>
    static void WaitForFailure(Headless game, float seconds) => game.StepUntil(() => FindFailure(game.World) is not null, seconds);

    static StartFailure? FindFailure(World world) => world.Root.GetComponentsInChildren<StartFailure>().FirstOrDefault(failure => failure.Exists());
}
