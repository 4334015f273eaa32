/*
 * Plays dungeon battles in a headless game and checks what they leave behind: tickets, opened
 * levels, reward mails, the result banner and the way back to the stage ladder. Each test first
 * calls OpenLevelsOfSwamp, because FindButton searches the list of levels that this method opens.
 * A touch on a button then starts a battle or a sweep, and the waiting methods of DungeonScenes
 * let the game run until a fight, a result or the stage ladder is reached. The tests share no
 * game, but within a test the helpers work on the same singletons and on the field that holds the
 * running game.
 */
using System.Numerics;
using static Vellicor.Game.Tests.DungeonScenes;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Battles in a dungeon of the battle menu, from the touch on its button to the return to the stage ladder.</summary>
public sealed class DungeonBattleTests : IDisposable
{
    /// <summary>Levels that the player's party surely wins or loses.</summary>
    const int EasyLevel = 1, TooHardLevel = 40;

    /// <summary>The tickets that the player has at first.</summary>
    const int Tickets = 5;

    /// <summary>
    /// xUnit creates this class anew for each test case, so each one begins with a new game. The
    /// field isn't readonly, because a test that restarts the game puts the new one here.
    /// </summary>
    Headless play = Headless.NewGame(seed: 11);

    /// <summary>
    /// Looked up at each use, so that after a restart no test goes on with an object of the
    /// previous game.
    /// </summary>
    static GameManager Game => GameManager.Instance;
    /// <summary>
    /// The level in maxClearLevel is the one that is fought for, and those below it are swept. With
    /// 4, a touch on level 4 starts a battle, and a touch on level 3 brings rewards at once.
    /// </summary>
    static DungeonInfo Swamp => DataManager.Instance.userData.dungeonData.GetDungeonList().Find(dungeon => dungeon.dungeonType == eDungeonType.Swamp)!;

    /// <summary>
    /// Ends the game that the field holds at that time, which after a restart is the new one.
    /// </summary>
    public void Dispose() => play.Dispose();

    [Fact]
    public void A_battle_in_a_dungeon_costs_one_ticket_even_if_its_button_is_touched_again_while_the_screen_gets_dark()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);
        // Kept as a point, because the second touch aims at this place on the screen, whatever
        // lies there by then.
        Vector2 button = FindButton(EasyLevel).Object.GetCanvasBounds().Centre;

        Touch(button);
        // The type of the game changes before the fight is ready. WaitForFight also demands that
        // the preparation is over and enemies are there, so the second touch falls into the time
        // between.
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon, seconds: 2f);
        TouchAtOnce(button);
        WaitForFight(eGameType.Dungeon);

        // 5 - 1 = 4. If the second touch were charged too, 3 would be left.
        Assert.Equal(Tickets - 1, CountOwned(DungeonTicket));
    }

    /// <summary>The ticket for the battle is only taken when the battle begins.</summary>
    [Fact]
    public void While_the_screen_gets_dark_before_a_battle_in_a_dungeon_its_ticket_cant_be_used_to_sweep_another_level()
    {
        OpenLevelsOfSwamp(highestLevel: 4);
        // Replaces the five tickets from the setup. With a single one, the battle and a sweep of
        // level 3 would compete for the same ticket.
        Own(DungeonTicket, 1);
        Vector2 buttonOfClearedLevel = FindButton(level: 3).Object.GetCanvasBounds().Centre;

        Touch(FindButton(level: 4));
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.Dungeon, seconds: 2f);
        TouchAtOnce(buttonOfClearedLevel);
        WaitForFight(eGameType.Dungeon);

        // A sweep would have sent its rewards by mail, so an empty list shows that the second
        // touch swept nothing.
        Assert.Empty(MailedRewards);
        Assert.Equal(4, Game.GetDungeonLevel());
    }

    [Fact]
    public void A_victory_in_a_dungeon_opens_the_next_level_and_sends_rewards_by_mail()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);

        StartBattle(EasyLevel);
        WaitForResult();

        // The victory at level 1 makes level 2 the one to fight for.
        Assert.Equal(EasyLevel + 1, Swamp.maxClearLevel);
        Assert.NotEmpty(MailedRewards);
        Assert.Contains(Locale.Text(BattleResultBanner.SentByMailNote), BattleResult.GetVisibleTexts());
    }

    [Fact]
    public void A_defeat_in_a_dungeon_neither_opens_a_level_nor_brings_rewards()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);

        StartBattle(TooHardLevel);
        WaitForResult();

        // A victory would have raised this to 41.
        Assert.Equal(TooHardLevel, Swamp.maxClearLevel);
        Assert.Empty(MailedRewards);
        Assert.DoesNotContain(Locale.Text(BattleResultBanner.SentByMailNote), BattleResult.GetVisibleTexts());
    }

    [Fact]
    public void After_a_defeat_the_game_no_longer_recommends_that_level_of_the_dungeon()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);
        // Read before the battle, because the defeat changes the recommendation. The first
        // assertion needs it to show that the level was recommended at all.
        int recommendedBefore = Swamp.BestLevelForTicket;
        StartBattle(EasyLevel);

        // The party would win at this level, so the defeat has to come from giving up.
        GiveUp();

        Assert.Equal(EasyLevel, recommendedBefore);
        Assert.NotEqual(EasyLevel, Swamp.BestLevelForTicket);
    }

    [Theory]
    [InlineData("victory", EasyLevel)]
    [InlineData("defeat", TooHardLevel)]
    public void Other_players_read_about_a_victory_in_a_dungeon_but_not_about_a_defeat(string result, int level)
    {
        OpenLevelsOfSwamp(highestLevel: level);
        StartBattle(level);
        // Installed only when the fight is running, so that requests from the start of the game
        // and of the battle aren't counted.
        FailingWeb server = CountNewsForOtherPlayers();

        WaitForResult();
        // Leaves a moment for a request that is sent just after the result opens.
        Wait(seconds: 0.1f);

        Assert.Equal(result == "victory" ? 1 : 0, server.RequestCount);
    }

    [Fact]
    public void After_a_dungeon_the_party_goes_on_with_its_stage()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);
        int previousStage = Game.GetCurrentStage();
        StartBattle(EasyLevel);

        WaitForResult();
        // Must be read while the result is shown. Back on the stage ladder, units fill the field
        // again.
        bool isFieldEmpty = UnitManager.Instance.GetUnitList().Count == 0;
        WaitForStageLadder();
        int stage = Game.GetCurrentStage();

        Assert.True(isFieldEmpty);
        Assert.Equal(previousStage, stage);
        // The right stage number alone could also belong to a game that stands still. Only a
        // further stage shows that the party really fights on.
        play.PlayUntil(() => Game.GetCurrentStage() > stage, seconds: 300f);
    }

    [Fact]
    public void A_cleared_level_is_swept_for_a_ticket_while_the_battle_on_the_stage_ladder_continues()
    {
        OpenLevelsOfSwamp(highestLevel: 4);

        Touch(FindButton(level: 3));

        Assert.True(IsResultShown);
        Assert.NotEmpty(MailedRewards);
        Assert.Equal(Tickets - 1, CountOwned(DungeonTicket));
        // The sweep uses the same banner as a finished battle, but neither changes the type of the
        // game nor pauses it.
        Assert.True(IsOnStageLadder);
        Assert.False(Game.IsPause());
    }

    [Fact]
    public void The_rewards_of_a_swept_level_disappear_by_themselves_after_some_seconds()
    {
        OpenLevelsOfSwamp(highestLevel: 4);

        Touch(FindButton(level: 3));
        // Without this check, a banner that never opened would fulfil the wait below at once.
        Assert.True(IsResultShown);

        WaitUntil(() => !IsResultShown, seconds: 7f);
    }

    [Fact]
    public void The_rewards_of_a_swept_level_disappear_with_the_list_of_levels()
    {
        OpenLevelsOfSwamp(highestLevel: 4);
        Touch(FindButton(level: 3));
        bool wasResultShown = IsResultShown;

        PvPUI.Instance.TryGoBack();

        Assert.True(wasResultShown);
        Assert.False(IsResultShown);
    }

    [Fact]
    public void After_a_level_was_swept_the_next_battle_is_still_at_the_level_that_the_player_touches()
    {
        OpenLevelsOfSwamp(highestLevel: 4);
        Touch(FindButton(level: 3));

        // The sweep of level 3 must not leave its level behind for this battle.
        StartBattle(level: 4);

        Assert.Equal(4, Game.GetDungeonLevel());
    }

    [Fact]
    public void A_double_click_sweeps_a_level_once()
    {
        OpenLevelsOfSwamp(highestLevel: 4);
        Vector2 button = FindButton(level: 2).Object.GetCanvasBounds().Centre;

        // Both touches follow each other directly. With Touch, as in the next test, each one would
        // count as a sweep of its own.
        TouchAtOnce(button);
        TouchAtOnce(button);

        Assert.Equal(Tickets - 1, CountOwned(DungeonTicket));
    }

    /// <summary>The rewards of the last time are still shown, and don't lie in front of the button.</summary>
    [Fact]
    public void Each_single_touch_sweeps_a_level_again()
    {
        OpenLevelsOfSwamp(highestLevel: 4);

        Touch(FindButton(level: 2));
        Touch(FindButton(level: 2));
        Touch(FindButton(level: 2));

        // Three touches, three sweeps: 5 - 3 = 2.
        Assert.Equal(Tickets - 3, CountOwned(DungeonTicket));
    }

    /// <summary>The game checks the connection before a battle. All of this can happen meanwhile.</summary>
    [Theory]
    [InlineData("The player closes the list of levels.")]
    [InlineData("The player uses his last ticket elsewhere.")]
    [InlineData("There is no connection.")]
    public void A_battle_in_a_dungeon_that_cant_begin_costs_no_ticket_and_can_be_tried_again(string reason)
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);

        TouchButtonAndLetHappen(EasyLevel, reason);
        // Counted after the event, because in one case the event itself takes the tickets away.
        // The comparison is then 0 with 0, otherwise 5 with 5.
        long ticketsBefore = CountOwned(DungeonTicket);
        // Gives the check of the connection time to end, so that a battle that begins after all
        // would be noticed.
        Wait(seconds: 2f);

        Assert.Equal(ticketsBefore, CountOwned(DungeonTicket));
        Assert.True(IsOnStageLadder);
        Assert.All(PvPUI.Instance.Object.GetComponentsInChildren<DungeonLevelRow>(), level => Assert.False(level.EnterButton.KitButton.IsLocked));
    }

    [Fact]
    public void While_the_game_checks_the_connection_before_a_battle_its_button_is_locked()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);

        // An ordinary touch would let time pass, in which the check could end and unlock the
        // button.
        TouchWithoutWaiting(FindButton(EasyLevel));

        Assert.True(FindButton(EasyLevel).KitButton.IsLocked);
    }

    [Fact]
    public void Without_a_connection_a_message_says_why_the_battle_in_a_dungeon_doesnt_begin()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);
        play.World.SetService<IWeb>(new NoServer());

        Touch(FindButton(EasyLevel));

        Assert.True(WaitForMessage(Messages.CheckConnection));
    }

    [Fact]
    public void The_back_key_asks_whether_the_player_wants_to_give_up_a_dungeon_which_is_a_defeat()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);
        StartBattle(EasyLevel);

        // The key only opens the question. The battle is given up with the touch on OK.
        DeviceManager.Instance.HandleBackKey();
        Touch(Captions.OK);

        Assert.Contains(Locale.Text(Messages.Defeat), BattleResult.GetVisibleTexts());
        Assert.Equal(EasyLevel, Swamp.maxClearLevel);
    }

    [Fact]
    public void Who_leaves_a_dungeon_several_times_at_once_still_comes_back_to_the_stage_ladder()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);
        StartBattle(TooHardLevel);

        GiveUp();
        GiveUp();
        BattleResultBanner.Instance.Close();
        BattleResultBanner.Instance.Close();

        // Shorter than the five seconds after which a result usually closes by itself, so waiting
        // for that would be too late.
        WaitForStageLadder(seconds: 3f);
    }

    /// <summary>Usually the result closes after five seconds.</summary>
    [Fact]
    public void The_result_of_a_dungeon_stays_while_the_player_uses_the_damage_meter()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);
        StartBattle(TooHardLevel);
        bool wasMeterOn = DPSManager.Instance.IsOn;
        GiveUp();
        Wait(seconds: 0.7f);    // The result opens.

        DPSUI.Instance.Touch("pause");
        // Longer than the usual five seconds, so the result is still there only because the meter
        // was touched.
        Wait(seconds: 6f);

        // Shows that the touch reached the meter, as it switches it on or off.
        Assert.NotEqual(wasMeterOn, DPSManager.Instance.IsOn);
        Assert.True(IsResultShown);
    }

    [Fact]
    public void The_damage_meters_exit_button_closes_the_result_of_a_dungeon()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);
        StartBattle(TooHardLevel);
        GiveUp();
        Wait(seconds: 0.7f);    // The result opens.

        DPSUI.Instance.Touch("exit");

        Assert.False(IsResultShown);
    }

    [Fact]
    public void The_result_of_a_dungeon_doesnt_interrupt_a_player_who_writes_in_the_chat()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);
        StartBattle(TooHardLevel);
        InputField message = BeginChatMessage();

        GiveUp();
        // Twice the time after which the result would usually have closed.
        Wait(seconds: 10f);
        Touch(message);

        Assert.True(message.IsFocused);
        Assert.True(IsResultShown);
    }

    [Fact]
    public void When_the_chat_is_closed_the_player_has_some_seconds_for_the_result_of_the_dungeon()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);
        StartBattle(TooHardLevel);
        BeginChatMessage();
        GiveUp();
        Wait(seconds: 10f);

        DeviceManager.Instance.HandleBackKey();    // closes the chat
        // The ten seconds before must not count: the result is still open four seconds after the
        // chat closes, and goes within the next eight.
        Wait(seconds: 4f);
        bool isResultShown = IsResultShown;

        Assert.False(ChatManager.Instance.IsShown());
        Assert.True(isResultShown);
        WaitForStageLadder(seconds: 8f);
    }

    /// <summary>The chat keeps the result open for ten minutes, and half a minute longer after each letter.</summary>
    [Fact]
    public void When_nothing_more_is_written_in_the_chat_the_party_returns_to_the_stage_ladder_after_ten_minutes()
    {
        OpenLevelsOfSwamp(highestLevel: TooHardLevel);
        StartBattle(TooHardLevel);
        InputField message = BeginChatMessage();
        GiveUp();

        // Two seconds before the ten minutes are over, a letter is typed. At about 598 + 25 = 623
        // seconds, only this letter still keeps the result open. Its half minute ends at about
        // 628, within the last wait, which reaches to 631.
        Wait(seconds: 598f);
        message.Type("a");
        Wait(seconds: 25f);
        bool isResultShownAfterLastLetter = IsResultShown;

        Assert.True(isResultShownAfterLastLetter);
        WaitForStageLadder(seconds: 8f);
    }

    /// <summary>With "killed", the game ends during the fight without a chance to save. With "closed", the player closes its window.</summary>
    [Theory]
    //          end         level         nextLevel      rewardMails
    [InlineData("won",      EasyLevel,    EasyLevel + 1, 1)]
    [InlineData("swept",    TooHardLevel, TooHardLevel,  1)]    // the level below
    [InlineData("lost",     TooHardLevel, TooHardLevel,  0)]
    [InlineData("given up", TooHardLevel, TooHardLevel,  0)]
    [InlineData("killed",   TooHardLevel, TooHardLevel,  0)]
    [InlineData("closed",   TooHardLevel, TooHardLevel,  0)]
    public void However_a_dungeon_ends_it_has_cost_a_ticket_and_been_rewarded_once_when_the_player_comes_back(
        string end, int level, int nextLevel, int rewardMails)
    {
        OpenLevelsOfSwamp(highestLevel: level);

        FightInSwamp(level, end);
        // The restart gives no chance to save, so the checks below see only what the game had
        // stored before.
        play = play.StartAgainAtOnce();

        Assert.Equal(Tickets - 1, CountOwned(DungeonTicket));
        Assert.Equal(nextLevel, Swamp.maxClearLevel);
        // Counts mails and not their contents, so that a reward sent a second time after the
        // restart would show as 2.
        Assert.Equal(rewardMails, RewardMails);
        WaitForFight(eGameType.Stage);
    }

    [Fact]
    public void A_training_goes_on_and_measures_damage_until_the_player_leaves()
    {
        OpenLevelsOfSwamp(highestLevel: EasyLevel);
        OpenWindow(eWindowType.Training);
        Touch(Captions.StartTraining);
        WaitForFight(eGameType.Training);

        Wait(seconds: 600f);
        bool isStillTraining = Game.GetCurrentGameType() == eGameType.Training;
        // Read before giving up, while the training still runs.
        long damage = DPSManager.Instance.GetTotal(eMeter.PvP).totalDamage;
        GiveUp();

        Assert.True(isStillTraining);
        Assert.True(damage > 0);
        WaitForStageLadder(seconds: 3f);
    }

    /// <summary>Starts the game for a player whose party is strong enough for the first levels of the swamp, and opens the list of its levels.</summary>
    void OpenLevelsOfSwamp(int highestLevel)
    {
        play.TouchToStart();
        // This window opens by itself after the start. It has to be there before CloseWindows can
        // close it, or it would get in the way later.
        play.PlayUntil(() => ShownWindow == eWindowType.AttendanceReward, seconds: 5f);
        CloseWindows();
        MissionManager.Instance.SkipAllMissions();
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.SetLevel(300));
        // Set before the list is shown at the end, so that its rows match the level and the
        // tickets.
        Swamp.maxClearLevel = highestLevel;
        Own(DungeonTicket, Tickets);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);
    }

    /// <summary>The button of a level. The highest level is fought for, those below are swept.</summary>
    static PriceButton FindButton(int level) => PvPUI.Instance.Object.Find<DungeonLevelRow>(Phrase.ShortLevel(level)).EnterButton;

    /// <summary>
    /// Needs the open list, and the level in Swamp.maxClearLevel. A lower one would be swept, and
    /// the wait for the fight would run out after 15 seconds.
    /// </summary>
    static void StartBattle(int level)
    {
        Touch(FindButton(level));
        WaitForFight(eGameType.Dungeon);
    }

    /// <summary>Touches a button at which even the next frame matters.</summary>
    void TouchWithoutWaiting(Component button)
    {
        // Press and release follow directly, with no waiting afterwards, so the caller sees the
        // state right after the touch.
        play.World.PressOn(button.Object);
        play.World.Pointer.Release();
    }

    /// <summary>Touches the button of a level. Before the battle can begin, something happens.</summary>
    void TouchButtonAndLetHappen(int level, string reason)
    {
        // The connection must be gone before the touch, which starts the check. The other two
        // events come after it, while the check is running. The texts must match those in the
        // test's InlineData exactly, or nothing happens.
        if (reason == "There is no connection.")
            play.World.SetService<IWeb>(new NoServer());
        TouchWithoutWaiting(FindButton(level));
        if (reason == "The player closes the list of levels.")
            PvPUI.Instance.TryGoBack();
        if (reason == "The player uses his last ticket elsewhere.")
            Own(DungeonTicket, 0);
    }

    /// <summary>Lets a battle end as the text says.</summary>
    void FightInSwamp(int level, string end)
    {
        // Only levels below the highest can be swept, so for 40 this touches 39.
        if (end == "swept")
            Touch(FindButton(level - 1));
        else
            StartBattle(level);
        if (end == "given up")
            GiveUp();
        // In these two cases the fight must still be running when the game ends, so no result is
        // awaited.
        if (end is not ("killed" or "closed"))
            WaitForResult();
        Wait(seconds: 0.5f);
        // Nothing is done here for "killed", as the restart in the test itself ends that game.
        if (end == "closed")
            play.CloseWindow();
    }

    /// <summary>
    /// Wraps the web service in use. The condition picks no request to fail, so the wrapper serves
    /// only to count those of the given kind.
    /// </summary>
    FailingWeb CountNewsForOtherPlayers()
    {
        var server = new FailingWeb(play.World.GetService<IWeb>(), _ => false, eServerAPIType.SendEventInfo);
        play.World.SetService<IWeb>(server);
        return server;
    }

    /// <summary>Opens the chat over the battle, and touches the field for a new message.</summary>
    static InputField BeginChatMessage()
    {
        // The chat has to be open first, because the field is searched among the screens that
        // cover the battle, and First throws if there is none.
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: -1);
        InputField message = MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<InputField>().First();
        Touch(message);
        return message;
    }
}
