/*
 * Runs the game without a window and checks its start, its absences, its failures and its end.
 * StartGame plays up to the first battle, StartUpToTitle stops at the title screen, and
 * CloseAndStartAgain closes a game and continues it some hours later. Faults are made by
 * exchanging the IWeb service of the world; LoseConnection and QuitWithoutServer return the former
 * one, so that a test can put it back. Values that a restart, a touch or a closing changes are
 * read into locals beforehand.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Whole games with the built-in server: from the title screen to the first battles, to the end of the game and to its next start.</summary>
public class JourneyTests
{
    /// <summary>The caption of the button that ends the game.</summary>
    const string QuitButton = "종료";

    /// <summary>Together with the seconds that the game needs to start, the player is away for an hour then.</summary>
    const float HourWithoutStart = 0.997f;

    /// <summary>
    /// Looked up at each use and not kept, so that after a restart the tests read the instances of
    /// the running game.
    /// </summary>
    static UserData Player => DataManager.Instance.userData;
    static GameManager Manager => GameManager.Instance;
    static StartManager Title => StartManager.Instance;

    /// <summary>Whether the title screen shows the account that will be played, and waits for a touch. It doesn't while a list is open.</summary>
    static bool IsAccountShown => Title.CanGoBackToMainServers();

    /// <summary>The message on the title screen that a request has failed, or null.</summary>
    static StartFailure? Failure => World.Current.Root.GetComponentsInChildren<StartFailure>().FirstOrDefault(failure => failure.Exists());

    /// <summary>What the game waits for, as the title screen says it, without the moving dots. Empty while the game waits for the player.</summary>
    static string TitleStatus
    {
        get
        {
            // Single expects exactly one status line on the title screen. Trimming the dots makes
            // "Loading." and "Loading..." equal, so their movement doesn't look like a new status.
            Label status = Title.Object.GetComponentsInChildren<StatusLine>().Single().Object.GetRequiredComponent<Label>();
            return status.Object.IsActive ? status.Text.TrimEnd('.') : "";
        }
    }

    [Fact]
    public void A_new_player_begins_with_the_first_stage_and_sees_his_heroes()
    {
        using Headless game = StartGame();

        Assert.Equal(1, Manager.GetCurrentStage());
        Assert.True(HeroUI.Instance.IsListShown());
    }

    [Fact]
    public void A_victory_shows_the_gold_that_it_has_brought()
    {
        using Headless game = StartGame();
        Own(eAssetType.Gold, 1000);

        // Stops at the first gain above the 1000 that were set. With 1030 owned, for instance, the
        // banner must contain "+30".
        game.PlayUntil(() => CountOwned(eAssetType.Gold) > 1000, seconds: 100f);

        Assert.Contains($"+{CountOwned(eAssetType.Gold) - 1000}", StageResultBanner.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void With_automatic_level_up_the_heroes_get_stronger_by_themselves_and_climb()
    {
        using Headless game = StartGame();

        ClimbTo(stage: 8, game);

        // One hero above level 1 is enough. Nothing in this test levels a hero by hand; the buff
        // from ClimbTo does it.
        Assert.True(Player.heroData.GetHeroList().Max(hero => hero.level) > 1);
    }

    [Fact]
    public void After_some_battles_the_player_can_save_and_claim_the_silver_of_his_quest()
    {
        using Headless game = StartGame();
        QuestInfo quest = Player.questData.questList[0];
        quest.Open();

        Wait(seconds: 60f);

        Assert.True(quest.canGetReward);
        Assert.True(UIManager.Instance.FindButton("save").IsEnabled);
    }

    [Fact]
    public void At_the_next_start_the_party_begins_four_stages_below_its_best_one()
    {
        // Has no using, because CloseAndStartAgain closes this game and returns the one that takes
        // its place.
        Headless game = StartGame();
        ClimbTo(stage: 8, game);
        // Read before the closing, because the restarted party fights on. A best stage of 8 would
        // mean a start at stage 4.
        int bestStage = Player.GetHighestStageSinceRebirth(eStageMode.Forest);

        using Headless restartedGame = CloseAndStartAgain(game, hoursLater: 1f);

        Assert.Equal(bestStage - 4, Manager.GetCurrentStage());
    }

    [Fact]
    public void A_party_that_fought_in_the_ice_kingdom_goes_on_there_at_the_next_start()
    {
        Headless game = StartGame();
        Manager.ChangeLadder(eStageMode.IceKingdom, slidesToNewBackground: true);
        // Sets the record directly instead of climbing. The next start must use the record of this
        // ladder, 12 - 4 = 8, and not that of the forest.
        Player.SetHighestStageSinceRebirth(eStageMode.IceKingdom, 12);

        using Headless restartedGame = CloseAndStartAgain(game, hoursLater: 1f);

        Assert.Equal(eStageMode.IceKingdom, Manager.GetCurrentLadder());
        Assert.Equal(12 - 4, Manager.GetCurrentStage());
    }

    /// <summary>An hour away pays a victory at the first stage for each half minute.</summary>
    [Fact]
    public void What_a_new_player_gets_for_an_hour_away_comes_by_mail()
    {
        // An hour has 3600 / 30 = 120 half minutes. The 0.997 hours alone are about 3589 seconds
        // and hold only 119; the seconds of the start complete the last one.
        const int goldForReturning = 100, victories = 120;
        using Headless game = CloseAndStartAgain(StartGame(), hoursLater: HourWithoutStart);
        bool isTold = ShownWindow == eWindowType.AutoBattleResult && Manager.IsPause();
        // With no gold left, the later balance is exactly what the mail has brought.
        Own(eAssetType.Gold, 0);

        Touch(Captions.ClaimByMail);    // only closes the window
        long goldBeforeMail = CountOwned(eAssetType.Gold);
        // Single throws if the mail is missing or has come twice. The title is Korean for a reward
        // for automatic battles.
        Player.ClaimMails([Player.GetMailList().Single(mail => mail.title == "자동 전투 보상")]);

        Assert.True(isTold);
        Assert.Equal(0, goldBeforeMail);
        Assert.Equal(goldForReturning + victories * AbsentHour.GoldOfBoostedVictory, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void In_an_hour_away_the_workers_find_three_pieces_of_ore()
    {
        using Headless game = CloseAndStartAgain(StartGame(), hoursLater: HourWithoutStart);

        // Adds up the counts, so it doesn't matter whether the three pieces lie in one stack or in
        // several.
        Assert.Equal(3, StorageManager.Instance.GetItems().Where(item => item.IsOre()).Sum(item => item.count));
    }

    [Fact]
    public void The_gold_in_the_basket_of_the_mine_isnt_lost_when_the_player_closes_the_game()
    {
        // Twelve finds an hour are one in five minutes, so the few seconds of the start don't add
        // a thirteenth.
        const int findsPerHour = 12;
        Headless game = StartGame();
        Player.worldMapMinerData.minerList[0].Hire();
        using Headless restartedGame = CloseAndStartAgain(game, hoursLater: 1f);
        // Fetched anew, because the miner that was hired above belongs to the game that has been
        // closed.
        WorldMapMinerInfo miner = Player.worldMapMinerData.minerList[0];
        // Has to be read before the window is closed, since the closing pays the basket out to the
        // player.
        long goldInBasket = miner.GoldInBasket;
        Own(eAssetType.Gold, 0);

        restartedGame.CloseWindow();

        Assert.Equal(findsPerHour * miner.GetGoldPerFind(), goldInBasket);
        Assert.Equal(goldInBasket, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void After_a_defeat_the_screen_and_the_map_show_the_stage_to_which_the_party_goes_back()
    {
        using Headless game = StartGame();
        Manager.SetCurrentStage(40);

        Manager.FinishStage(eBattleResult.Lose);
        // The banner is read at once, while the stage to which the party goes is known only after
        // it has moved. That's why the comparison comes later.
        string banner = StageResultBanner.Instance.Read();
        game.PlayUntil(() => Manager.GetCurrentStage() != 40, seconds: 10f);

        int newStage = Manager.GetCurrentStage();
        Assert.Contains($"{newStage}", banner);
        Assert.Equal($"STAGE {newStage}", UIManager.Instance.StageLabel.Text);
        // If the party went back to stage 35, the label would say "STAGE 35" and the marker would
        // stand at 34.
        Assert.Equal(newStage - 1, game.World.Root.GetComponentsInChildren<OwnMarker>().Single().stage);    // stands at the stage that is cleared
    }

    /// <summary>After a victory, the party goes on in a moment.</summary>
    [Fact]
    public void Whoever_begins_anew_right_after_a_victory_doesnt_skip_the_stage_with_which_he_begins()
    {
        using Headless game = StartGame();
        Manager.SetCurrentStage(40);
        Manager.FinishStage(eBattleResult.Win);

        // Comes before the party has gone on, so the step that the victory has prepared is still
        // open at this moment.
        Manager.RestartStage();
        int firstStage = Manager.GetCurrentStage();
        // Keeps the party from winning the first stage during the five seconds, which would change
        // the number for a good reason.
        Manager.SetPause(ePauseReason.Player, pause: true);
        Wait(seconds: 5f);

        Assert.Equal(firstStage, Manager.GetCurrentStage());
    }

    [Fact]
    public void At_the_first_start_the_gift_of_the_day_is_offered()
    {
        using Headless game = StartGame();

        // The condition is the whole check: the window has to appear within five seconds.
        game.PlayUntil(() => ShownWindow == eWindowType.AttendanceReward, seconds: 5f);
    }

    [Fact]
    public void After_a_day_away_the_gift_of_the_day_follows_the_reward_for_the_time_away()
    {
        using Headless game = CloseAndStartAgain(StartGame(), hoursLater: 24.1f);
        // Kept before the touch, which closes this window and makes room for the gift.
        eWindowType firstWindow = ShownWindow;

        Touch(Captions.ClaimByMail);

        Assert.Equal(eWindowType.AutoBattleResult, firstWindow);
        game.PlayUntil(() => ShownWindow == eWindowType.AttendanceReward, seconds: 5f);
    }

    [Fact]
    public void From_the_first_start_on_some_precious_items_are_never_dismantled_automatically()
    {
        using Headless game = StartGame();

        Assert.True(Util.IsExcludeItem(eItemID.BlessingJewel, eItemQuality.A));
    }

    [Fact]
    public void An_item_that_the_player_excludes_from_dismantling_is_still_excluded_at_the_next_start()
    {
        Headless game = StartGame();
        DataManager.Instance.excludeItemList.Add(new() { itemID = eItemID.PortionDefence, itemQuality = eItemQuality.C });
        // Changing the list isn't enough for this test; it's stored by this call before the game
        // is closed.
        DataManager.Instance.SaveExcludeItemList();

        using Headless restartedGame = CloseAndStartAgain(game, hoursLater: 0f);

        Assert.True(Util.IsExcludeItem(eItemID.PortionDefence, eItemQuality.C));
    }

    [Fact]
    public void Whoever_has_done_the_beginners_missions_sees_the_quest_of_the_day_in_their_place()
    {
        Headless game = StartGame();
        MissionManager.Instance.SkipAllMissions();

        using Headless restartedGame = CloseAndStartAgain(game, hoursLater: 0f);

        // Windows such as the gift of the day open at the start and could hide the notice, so they
        // are closed at each check.
        restartedGame.PlayUntil(() =>
        {
            CloseWindows();
            return DailyQuestNotice.Instance.IsShown();
        }, seconds: 5f);
    }

    [Fact]
    public void What_the_player_switches_off_with_one_account_stays_on_with_another_one()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StoreInfo offer = Player.storeData.FindOffer(eStoreItemID.RandomRuneB)!;
        GetSkill().SetAuto(false);
        DailyQuestNotice.IsWanted = false;
        StoreUI.SetAlarm(offer, isOn: false);
        // Read before the number of the account changes. If one of the three were still on here,
        // the asserts after the change would prove nothing.
        bool isAnythingOn = GetSkill().IsAuto() || DailyQuestNotice.IsWanted || StoreUI.IsAlarmOn(offer);

        // The player, the hero and the offer remain the same objects. Only the number differs, so
        // the settings must be looked up by it.
        Player.userSaveData.no++;    // the number of the account

        Assert.False(isAnythingOn);
        Assert.True(GetSkill().IsAuto());
        Assert.True(DailyQuestNotice.IsWanted);
        Assert.True(StoreUI.IsAlarmOn(offer));

        // Creates the skill anew at each call, so the answer comes from what is stored and not
        // from a value kept in an earlier object.
        static SkillData GetSkill() => new(Player.heroData.GetHero(eUnitID.GrandKnight)!, eSkillID.Blow, skillIndex: 0);
    }

    [Theory]
    //          request  asks for
    [InlineData(0,       "the server's time")]
    [InlineData(1,       "the main servers")]
    [InlineData(2,       "the address of a main server")]
    [InlineData(4,       "the player's accounts")]
    public void If_a_request_fails_before_the_title_screen_is_ready_the_player_can_try_again(int request, string question)
    {
        using Headless game = Headless.NewGame(seed: 1);
        // Requests are counted from 0, and just the one with the given index fails. The new
        // attempt has a higher index and is answered.
        game.World.SetService<IWeb>(new FailingWeb(game.World.GetService<IWeb>(), index => index == request));
        WaitUntil(() => Failure is not null, seconds: 40f, $"The title screen says that the request for {question} has failed.");
        // Read before the new attempt. The title screen mustn't offer an account while the answer
        // is missing.
        bool isReadyWithoutAnswer = IsAccountShown;

        Failure!.OnClick_MainButton();

        Assert.False(isReadyWithoutAnswer);
        game.TouchToStart();
    }

    [Fact]
    public void A_few_lost_answers_at_the_start_arent_shown_to_the_player()
    {
        using Headless game = Headless.NewGame(seed: 1);
        LoseConnection(eServerAPIType.CheckConnect);

        // Long enough for some lost answers, but short of the time after which the game reports a
        // failure.
        Wait(seconds: 12f);

        Assert.Null(Failure);
    }

    /// <summary>While the title screen shows the failure, the game goes on asking the server.</summary>
    [Fact]
    public void If_the_server_answers_again_after_a_minute_the_start_goes_on_without_a_touch()
    {
        using Headless game = Headless.NewGame(seed: 1);
        IWeb server = LoseConnection(eServerAPIType.CheckConnect);
        WaitUntil(() => Failure is not null, seconds: 40f);
        Wait(seconds: 60f);

        // Putting the server back is all that happens. Nobody touches the failure, so its
        // disappearance must come from the game's own next request.
        game.World.SetService(server);

        WaitUntil(() => IsAccountShown, seconds: 7f);
        Assert.Null(Failure);
    }

    [Fact]
    public void On_the_title_screen_the_back_key_closes_the_list_of_accounts()
    {
        using Headless game = StartUpToTitle();
        Title.OnClick_AccountRow();
        // The property is false while a list is open, which proves that there is something for the
        // back key to close.
        bool isListOpen = !IsAccountShown;

        PressBack(game);

        Assert.True(isListOpen);
        Assert.True(IsAccountShown);
    }

    [Fact]
    public void On_the_title_screen_the_back_key_leads_to_the_main_servers_and_then_asks_whether_to_quit()
    {
        using Headless game = StartUpToTitle();

        // The first press must change the title screen without opening a window; the second one,
        // from the main servers, opens the question.
        PressBack(game);
        bool areMainServersShown = !IsAccountShown;
        eWindowType windowOverMainServers = ShownWindow;
        PressBack(game);
        eWindowType question = ShownWindow;
        Touch(QuitButton);

        Assert.True(areMainServersShown);
        Assert.Equal(eWindowType.None, windowOverMainServers);
        Assert.Equal(eWindowType.SimpleConfirm, question);
        Assert.True(game.IsClosed);
    }

    [Fact]
    public void Whoever_has_opened_the_main_servers_with_their_button_comes_back_with_the_back_key()
    {
        using Headless game = StartUpToTitle();
        // The way into the list decides what the back key does: opened with the button, it leads
        // back to the account instead of to the question whether to quit.
        Title.OnClick_BackToSelectMainServer();

        PressBack(game);

        Assert.True(IsAccountShown);
    }

    /// <param name="lostRequest">The kind of request that isn't answered any more. Null for all.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(eServerAPIType.LoadUserData)]
    [InlineData(eServerAPIType.GetServerTime)]
    public void If_the_connection_breaks_after_the_touch_to_start_one_more_touch_starts_the_game_later(eServerAPIType? lostRequest)
    {
        using Headless game = StartUpToTitle();
        // Replaced only after the title screen is ready, so that the loss hits the requests that
        // follow the touch.
        IWeb server = LoseConnection(lostRequest);
        Title.OnClick_TouchToStart();
        WaitUntil(() => Failure is not null, seconds: 20f);
        bool isFailureCoveredByPopup = SystemPopupManager.IsShown();
        // The server must be back before the button is touched, or the new attempt would fail as
        // well.
        game.World.SetService(server);

        Failure!.OnClick_MainButton();

        Assert.False(isFailureCoveredByPopup);
        WaitUntil(() => GameManager.HasFirstBattleBegun, seconds: 20f);
    }

    /// <summary>The server refuses requests without an account. The account is created when the game loads the player, which fails here.</summary>
    [Fact]
    public void Before_a_new_player_has_an_account_the_game_asks_the_server_for_nothing_that_needs_one()
    {
        using Headless game = StartUpToTitle();
        var log = new LogKeeper();
        // The log has to be exchanged before the touch, because it's searched for refusals of
        // requests that the touch sets off.
        game.World.SetService<ILog>(log);
        LoseConnection(eServerAPIType.LoadUserData);

        Title.OnClick_TouchToStart();
        WaitUntil(() => Failure is not null, seconds: 20f);

        const string refused = "409";
        Assert.DoesNotContain(log.Lines, line => line.Contains(refused, StringComparison.Ordinal));
    }

    [Fact]
    public void The_title_screen_says_what_the_game_waits_for()
    {
        using Headless game = Headless.NewGame(seed: 1);
        List<string> statuses = [];

        WaitUntil(() =>
        {
            // Adds a status only when it differs from the last one, so the list holds the changes
            // and not one entry per check. On the empty list LastOrDefault gives null, and the
            // first status is added.
            if (statuses.LastOrDefault() != TitleStatus)
                statuses.Add(TitleStatus);
            return IsAccountShown;
        }, seconds: 20f);
        Title.OnClick_TouchToStart();

        Assert.Equal(["Connecting", "Loading", ""], statuses);
        // Checked without a wait: the touch itself must bring the status back.
        Assert.Equal("Loading", TitleStatus);
    }

    /// <summary>Without a window, the first four fifths are loaded within a single frame.</summary>
    [Fact]
    public void The_loading_bar_fills_in_small_steps_and_is_full_at_the_end()
    {
        using Headless game = StartUpToTitle();
        ProgressBar bar = Title.Object.GetComponentsInChildren<ProgressBar>().Single();
        // Stands for the part that is loaded in one frame, so the first value recorded has to lie
        // between 0.8 and 0.85.
        List<float> values = [0.8f];

        Title.OnClick_TouchToStart();
        WaitUntil(() =>
        {
            // Skips the time before the bar has begun to fill; a zero after 0.8 would look like a
            // step backwards.
            if (bar.Value > 0f)
                values.Add(bar.Value);
            return GameManager.HasGameBegun;
        }, seconds: 4f);

        // Compares each value with its successor. From 0.80 to 0.85 is allowed, to 0.86 is too
        // large a step, and a fall below 0.80 fails too.
        Assert.All(values.Zip(values.Skip(1)), pair => Assert.InRange(pair.Second, pair.First, pair.First + 0.05f));
        Assert.Equal(1f, values[^1]);
    }

    /// <summary>If the player could start another battle before the first one, the start would never end.</summary>
    [Fact]
    public void The_tabs_of_the_main_screen_cant_be_touched_until_the_first_battle_has_begun()
    {
        using Headless game = StartUpToTitle();
        Title.OnClick_TouchToStart();
        // The game has begun a little before its first battle. The test needs the time between the
        // two, when the main screen is there already.
        WaitUntil(() => GameManager.HasGameBegun, seconds: 4f);
        Wait(seconds: 0.1f);
        Vector2 otherTab = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().First(tab => !tab.IsCurrent).Object.GetCanvasBounds().Centre;

        TouchAtOnce(otherTab);
        eMainMenu tabBeforeBattle = MainMenu.Instance.GetCurrentMenu();
        WaitUntil(() => GameManager.HasFirstBattleBegun, seconds: 2f);
        // The guide and the windows could take the second touch, so they must be gone before it.
        game.PlayUntil(() => !GuideManager.Instance.IsShown() && ShownWindow == eWindowType.None, seconds: 60f);
        // The same place as before, so the different outcome is due to the battle and not to the
        // position.
        TouchAtOnce(otherTab);

        Assert.Equal(eMainMenu.Hero, tabBeforeBattle);
        Assert.NotEqual(eMainMenu.Hero, MainMenu.Instance.GetCurrentMenu());
    }

    /// <summary>There is no player's record yet that could be saved.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(15f)]
    public void The_game_can_be_closed_at_the_title_screen(float secondsAfterStart)
    {
        using Headless game = Headless.NewGame(seed: 1);
        // The short time ends while the game is still connecting, the long one when the account
        // can already be shown.
        Wait(secondsAfterStart);

        game.CloseWindow();

        Assert.True(game.IsClosed);
    }

    /// <summary>A minimised game can be closed in the taskbar.</summary>
    [Fact]
    public void A_game_that_cant_be_saved_opens_its_window_and_asks_before_it_ends()
    {
        using Headless game = StartGame();
        // The cast gives access to the state of the window, which the test sets here and reads
        // after the attempt to quit.
        var window = (HeadlessDesktop)game.World.GetService<IWindow>();
        window.IsMinimised = true;

        QuitWithoutServer(game);

        Assert.False(window.IsMinimised);
        Assert.False(window.IsClosed);
        Assert.True(Manager.IsPause());
    }

    [Fact]
    public void Whoever_ends_a_game_that_cant_be_saved_ends_it_without_a_save()
    {
        using Headless game = StartGame();
        QuitWithoutServer(game);

        // The server is still missing, so a further attempt to save before the end would keep the
        // game open.
        Touch(QuitButton);

        Assert.True(game.IsClosed);
    }

    [Fact]
    public void Whoever_doesnt_want_to_end_a_game_that_cant_be_saved_goes_on_and_can_save_it_later()
    {
        using Headless game = StartGame();
        IWeb server = QuitWithoutServer(game);

        Touch(Captions.Cancel);
        // Both are read before the second closing, which really ends the game.
        bool hasEnded = game.IsClosed;
        bool isPaused = Manager.IsPause();
        // With the old server back, the closing can save. The result OK shows that the cancelled
        // attempt hasn't blocked later saves.
        game.World.SetService(server);
        game.CloseWindow();

        Assert.False(hasEnded);
        Assert.False(isPaused);
        Assert.Equal(eServerResult.OK, DataManager.Instance.lastSaveResult);
    }

    [Fact]
    public void While_the_game_saves_before_its_end_it_stands_still()
    {
        using Headless game = StartGame();
        // Makes the save last long enough to be still under way after the tenth of a second below.
        SetConnection(eServerState.Slow);

        Manager.Quit();
        Wait(seconds: 0.1f);

        Assert.True(Manager.IsPausedFor(ePauseReason.Quitting));
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>Usually the game isn't saved while a notice of the server covers the screen.</summary>
    [Fact]
    public void Whoever_closes_the_game_while_the_server_shows_a_notice_finds_it_saved()
    {
        using Headless game = StartGame();
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.Notice));

        game.CloseWindow();

        Assert.Equal(eServerResult.OK, DataManager.Instance.lastSaveResult);
    }

    [Fact]
    public void If_the_computer_falls_asleep_during_the_last_save_the_game_ends_as_soon_as_it_wakes_up()
    {
        using Headless game = StartGame();
        // Starts the last save without waiting for it, so that the sleep falls into the middle.
        Manager.Quit();

        AbsentHour.Sleep(hours: 1f);

        WaitUntil(() => game.IsClosed, seconds: 2f);
    }

    /// <summary>The gift is saved at once. A slow server needs four seconds for each answer, and the game needs two answers for a save.</summary>
    [Fact]
    public void If_a_gift_arrives_while_the_game_closes_the_player_isnt_asked_although_the_last_save_takes_longer()
    {
        using Headless game = StartGame();
        SetConnection(eServerState.Slow);
        Manager.Quit();
        // The last save needs 2 * 4 = 8 seconds, so it's still running after six.
        Wait(seconds: 6f);

        DataManager.Instance.SaveNow();

        // Even if the second save starts only when the first is done, both end after 16 seconds.
        // The limit is 6 + 12 = 18.
        WaitUntil(() => game.IsClosed, seconds: 12f);
    }

    /// <summary>
    /// The game would wait half a minute for the answer to the earlier save. It needn't, because the last save contains everything. Each save begins with a
    /// request that only checks the connection.
    /// </summary>
    [Theory]
    [InlineData("the check before it", eServerState.Normal)]
    [InlineData("the save itself",     eServerState.Normal)]
    [InlineData("the save itself",     eServerState.Slow)]
    public void A_lost_answer_to_an_earlier_save_doesnt_keep_the_game_from_closing(string lostAnswer, eServerState laterConnection)
    {
        using Headless game = StartGame();
        // Decides which request is hit. If the connection breaks before SaveNow, the check is
        // lost; if it breaks just after it, the check has already been sent and the save that
        // follows is lost.
        if (lostAnswer == "the check before it")
            SetConnection(eServerState.AnswersLost);
        DataManager.Instance.SaveNow();
        SetConnection(eServerState.AnswersLost);
        Wait(seconds: 1f);
        // From here on the server answers again, but the earlier answer stays lost.
        SetConnection(laterConnection);

        Manager.Quit();

        // The limit lies below the half minute that the game would need if it waited for the
        // earlier answer.
        WaitUntil(() => game.IsClosed, seconds: 20f);
    }

    /// <summary>Starts the game for a new player, up to the first battle.</summary>
    static Headless StartGame()
    {
        // The fixed seed gives chance the same start in each run.
        Headless game = Headless.NewGame(seed: 7);
        game.TouchToStart();
        return game;
    }

    /// <summary>Starts the game, up to the title screen that waits for a touch.</summary>
    static Headless StartUpToTitle()
    {
        Headless game = Headless.NewGame(seed: 1);
        WaitUntil(() => IsAccountShown, seconds: 20f);
        return game;
    }

    /// <summary>
    /// The closing comes first, because the next start continues with what it has saved. The caller
    /// takes over the returned game and disposes of it.
    /// </summary>
    static Headless CloseAndStartAgain(Headless game, float hoursLater)
    {
        game.CloseWindow();
        game = game.StartAgain(hoursLater);
        game.TouchToStart();
        return game;
    }

    static void ClimbTo(int stage, Headless game)
    {
        // The buff lasts as long as the longest climb that is allowed below, 900 seconds, so it
        // can't run out on the way.
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, seconds: 900, is3xSpeed: false);
        game.PlayUntil(() => Manager.GetCurrentStage() >= stage, seconds: 900f);
    }

    /// <summary>From now on, requests get no answer.</summary>
    /// <param name="request">The kind of request, or null for all.</param>
    /// <returns>The server that answers.</returns>
    static IWeb LoseConnection(eServerAPIType? request)
    {
        // Must be fetched before the exchange. FailingWeb wraps it, the condition holds for each
        // index, and so the kind of request alone decides what is lost.
        IWeb server = World.Current.GetService<IWeb>();
        World.Current.SetService<IWeb>(new FailingWeb(server, _ => true, request));
        return server;
    }

    /// <summary>Closes the game without a connection, until it asks whether to end without a save.</summary>
    /// <returns>The server that answers.</returns>
    static IWeb QuitWithoutServer(Headless game)
    {
        // NoServer doesn't know the former server, so this reference is what lets a test connect
        // the game again.
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new NoServer());
        Manager.Quit();
        WaitUntil(() => ShownWindow == eWindowType.SimpleConfirm, seconds: 12f);
        return server;
    }

    static void PressBack(Headless game)
    {
        // Separates two presses in a row; the shorter wait after the press lets the game react
        // before the test looks.
        Wait(seconds: 0.6f);
        game.World.PressBack();
        Wait(seconds: 0.1f);
    }
}
