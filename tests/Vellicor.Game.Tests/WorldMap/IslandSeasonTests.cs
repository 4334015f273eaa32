namespace Vellicor.Game.Tests;

/// <summary>Whole seasons of the islands, played against the local server by touches in the windows, with absences and restarts in between.</summary>
public partial class IslandSeasonTests
{
    static UserData User => DataManager.Instance.userData;
    static DateTime Now => Util.GetNowDateTime();

    static int BattleTickets => User.userSaveData.islandTicket;
    static int TicketsForLeaving => User.GetTotalIslandTicketCount(eIslandTicketType.Participant);
    static int BoxesInStorage => User.islandStorageData.GetBoxesFromNewest().Count;
    static int ShieldHours => (int)MathF.Round(Util.GetDiffSec(User.userSaveData.islandShieldTime, Util.Now()) / 3600f);

    /// <summary>The level of the island on which the player holds a place, or null.</summary>
    static int? OwnIsland => User.islandData.HasMyIsland() ? User.islandData.GetMyIslandInfo().islandLevel : null;

    [Fact]
    public void The_first_victory_over_the_monsters_of_an_island_brings_a_place_there_and_a_shield()
    {
        using Headless play = StartInSeason();
        int ticketsBefore = BattleTickets;

        string message = WinAgainstMonsters(islandLevel: 2);

        Assert.Equal(2, OwnIsland);
        Assert.Equal(12, ShieldHours);
        Assert.Equal(ticketsBefore - 1, BattleTickets);
        Assert.Contains(FreeShield, message);
    }

    [Fact]
    public void Other_players_see_how_long_the_shield_lasts_that_the_player_has_won_and_extended()
    {
        using Headless play = StartInSeason(ownIsland: 2);
        string shieldOfVictory = User.userSaveData.islandShieldTime;
        string shieldThatOthersSee = ReadShieldAsOthers(play, island: 2);

        User.userSaveData.AddShieldTime(24);
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);

        Assert.Equal(shieldOfVictory, shieldThatOthersSee);
        Assert.Equal(User.userSaveData.islandShieldTime, ReadShieldAsOthers(play, island: 2));
    }

    /// <summary>Under his shield, nobody can take the island from the player.</summary>
    [Fact]
    public void While_the_game_is_closed_the_island_yields_a_box_for_each_full_hour()
    {
        Headless play = StartInSeason(ownIsland: 2);

        play = Restart(play, hoursLater: 5.5f);

        Assert.Equal(2, OwnIsland);
        Assert.Equal(5, BoxesInStorage);
        play.Dispose();
    }

    [Fact]
    public void During_a_long_absence_the_islands_storage_fills_up()
    {
        Headless play = StartInSeason(ownIsland: 2);

        play = Restart(play, hoursLater: 72f);

        Assert.Equal(User.GetIslandStorageMaxRowCount(), BoxesInStorage);
        AssertPlayerHasIslandUnlessSomebodyHasTakenIt();
        play.Dispose();
    }

    [Fact]
    public void A_victory_over_another_player_brings_his_place_but_no_second_shield()
    {
        using Headless play = StartInSeason(ownIsland: 2);
        int ticketsBefore = BattleTickets;

        StartBattleWithPlayer(islandLevel: 1);
        string message = WinBattle();

        Assert.Equal(1, OwnIsland);
        Assert.Equal(ticketsBefore - 1, BattleTickets);
        Assert.DoesNotContain(Shield, message);
    }

    [Fact]
    public void A_battle_for_an_island_shows_which_one_it_is()
    {
        using Headless play = StartInSeason();

        StartBattleWithPlayer(islandLevel: 1);
        Wait(seconds: 0.1f);

        Assert.Equal(Locale.Text("Resource Island {0}", 1), UIManager.Instance.StageLabel.Text);
    }

    /// <summary>The player's profile has a page for each of his teams.</summary>
    [Fact]
    public void During_a_battle_for_an_island_a_touch_on_the_opponent_shows_his_island_team()
    {
        using Headless play = StartInSeason();
        StartBattleWithPlayer(islandLevel: 1);
        Wait(seconds: 0.1f);

        OpponentInfoUI.Instance.Object.GetComponentsInChildren<Button>().First().Click();

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
        Assert.Contains(Locale.Text("자원섬"), WindowText);    // "Islands"
    }

    [Fact]
    public void A_badge_beside_a_battle_for_an_island_says_that_everybody_has_more_health_there()
    {
        using Headless play = StartInSeason();

        StartBattleWithPlayer(islandLevel: 1);
        Wait(seconds: 0.1f);

        Assert.True(BattleHints.Instance.Object.ShowsSprite("heart"));
    }

    [Fact]
    public void Leaving_the_season_costs_a_ticket_and_the_island()
    {
        using Headless play = StartInSeason(ownIsland: 2);
        int ticketsBefore = TicketsForLeaving;

        LeaveSeason();

        Assert.False(User.IsParticipantIslandNow());
        Assert.Null(OwnIsland);
        Assert.Equal(ticketsBefore - 1, TicketsForLeaving);
    }

    [Fact]
    public void The_next_season_begins_without_the_player_who_can_join_it()
    {
        Headless play = StartInSeason(ownIsland: 2);
        int season = User.islandData.GetCurrentSeason();

        play = Restart(play, hoursLater: 7 * 24f);
        bool takesPartAtFirst = User.IsParticipantIslandNow();
        bool isCalledByRedDots = User.islandData.ShouldJoinSeason;
        JoinSeason();

        Assert.Equal(season + 1, User.islandData.GetCurrentSeason());
        Assert.False(takesPartAtFirst);
        Assert.True(isCalledByRedDots);
        Assert.True(User.IsParticipantIslandNow());
        play.Dispose();
    }

    [Fact]
    public void Nobody_is_told_any_more_about_an_island_that_was_lost_in_the_season_before()
    {
        Headless play = LoseIsland();

        play = Restart(play, hoursLater: 7 * 24f);
        JoinSeason();
        Wait(2 * SecondsUntilNews);

        Assert.False(LostIslandNotice.Instance.IsShown());
        play.Dispose();
    }

    [Fact]
    public void The_notice_of_a_lost_island_stays_until_the_player_has_another()
    {
        using Headless play = LoseIsland();
        WaitUntil(LostIslandNotice.Instance.IsShown, 2 * SecondsUntilNews);

        WinAgainstMonsters(islandLevel: 3);
        Wait(seconds: 2f);
        bool isShownAtOnce = LostIslandNotice.Instance.IsShown();
        Wait(2 * SecondsUntilNews);

        Assert.False(isShownAtOnce);
        Assert.False(LostIslandNotice.Instance.IsShown());
    }

    /// <summary>The game is killed at the beginning of a battle, after the server has taken the ticket.</summary>
    [Theory]
    //          saved  lost tickets
    [InlineData(true,  1)]
    [InlineData(false, 0)]
    public void A_battle_for_an_island_only_costs_a_ticket_if_the_game_could_save_its_beginning(bool isSaved, int lostTickets)
    {
        Headless play = StartInSeason();
        int ticketsBefore = BattleTickets;
        if (!isSaved)
            BreakRequests(play, eServerAPIType.SaveUserData);

        StartBattleWithMonsters(islandLevel: 2);
        Wait(seconds: 4f);
        int ticketsInBattle = BattleTickets;
        play = KillAndRestart(play, hoursLater: 0.1f);

        Assert.Equal(ticketsBefore - 1, ticketsInBattle);
        Assert.Equal(ticketsBefore - lostTickets, BattleTickets);
        play.Dispose();
    }

    /// <summary>The server can't be reached when the battle is won, so the game asks whether to report the victory again.</summary>
    [Fact]
    public void A_victory_that_couldnt_be_reported_brings_the_island_when_the_player_tries_again()
    {
        using Headless play = StartInSeason();
        IWeb server = play.World.GetService<IWeb>();
        WinBattleWithoutServer(play);

        play.World.SetService(server);    // It can be reached again.
        Touch(Captions.OK);
        WaitUntil(() => OwnIsland is not null, seconds: 12f);
        CloseResultAndReturnToStage();

        Assert.Equal(2, OwnIsland);
    }

    [Fact]
    public void The_question_whether_to_report_a_victory_again_comes_back_after_another_question()
    {
        using Headless play = StartInSeason();
        WinBattleWithoutServer(play);
        string question = WindowText;

        OpenWindow(eWindowType.SimpleConfirm, "Leave without saving?");
        Touch(Captions.Cancel);
        WaitUntil(() => ShownWindow == eWindowType.SimpleConfirm, seconds: 12f);

        Assert.Equal(question, WindowText);
    }

    /// <summary>The server has allowed the first battle and taken a ticket for it, but the game doesn't know.</summary>
    [Fact]
    public void A_battle_that_couldnt_begin_can_still_be_fought_after_a_victory_on_another_island()
    {
        using Headless play = StartInSeason();
        FaultyServer server = LoseAnswer(play, eServerAPIType.CheckIslandCanFightWithMonster, () => StartBattleWithMonsters(islandLevel: 2));
        server.Repair();

        WinAgainstMonsters(islandLevel: 1);
        int? firstIsland = OwnIsland;
        WinAgainstMonsters(islandLevel: 2);

        Assert.Equal(1, firstIsland);
        Assert.Equal(2, OwnIsland);
    }

    /// <summary>The server has let the player join the old season, but the game doesn't know. It mustn't repeat this request in the next one.</summary>
    [Fact]
    public void A_lost_answer_at_the_end_of_a_season_doesnt_keep_the_player_from_joining_the_next()
    {
        Headless play = StartBeforeSeasonEnd(minutes: 1);
        FaultyServer server = LoseAnswer(play, eServerAPIType.DoIslandParticipant, JoinSeason);
        bool takesPartInOldSeason = User.IsParticipantIslandNow();
        server.Repair();

        WaitForNextSeason();
        JoinSeason();
        play = Restart(play, hoursLater: 0.1f);

        Assert.False(takesPartInOldSeason);
        Assert.True(User.IsParticipantIslandNow());
        play.Dispose();
    }

    /// <summary>The battle begins in time and is won after midnight. No other player has taken the place.</summary>
    [Fact]
    public void A_victory_after_the_end_of_the_season_doesnt_count()
    {
        using Headless play = StartBeforeSeasonEnd(minutes: 1);
        JoinSeason();
        WaitFor(SeasonEnd.AddSeconds(-6));

        StartBattleWithMonsters(islandLevel: 2);
        WaitFor(SeasonEnd);
        KillEnemies();
        WaitUntil(() => ShownWindow == eWindowType.SimpleOK, seconds: 12f);

        Assert.Contains(Locale.Text(Messages.SeasonIsOver), WindowText);
        Assert.Null(OwnIsland);
    }

    /// <summary>The server knows that the player has joined and has an island, but the game is killed before it can save this.</summary>
    [Fact]
    public void An_island_yields_although_the_game_was_killed_before_a_save()
    {
        Headless play = StartWithTickets();
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);
        BreakRequests(play, eServerAPIType.SaveUserData);
        JoinSeason();
        WinAgainstMonsters(islandLevel: 2);

        play = KillAndRestart(play, hoursLater: 2.5f);

        Assert.True(User.IsParticipantIslandNow());
        Assert.Equal(2, OwnIsland);
        Assert.Equal(2, BoxesInStorage);
        play.Dispose();
    }

    /// <summary>
    /// The test keeps a ledger: it calculates from the times of all victories and attacks what the player must have. The player opens the game every seven hours,
    /// empties the storage, and fights for another island if the last one was lost. Every tenth time, he leaves the season.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void For_two_weeks_the_player_always_has_the_boxes_the_tickets_and_the_shield_that_he_has_earned()
    {
        Headless play = StartWithTickets();
        var ledger = new IslandLedger();
        DateTime end = Now.AddDays(14);

        for (int visit = 1; Now < end; visit++)
        {
            AssertStorageAndTicketsAreAsIn(ledger);
            EmptyStorage();
            TakeIslandOrLeaveSeason(ledger, leavesSeason: visit % 10 == 0);
            Assert.Equal(ledger.ShieldEnd, User.userSaveData.islandShieldTime.ToDateTime(), TimeSpan.FromMinutes(1));
            play = Restart(play, hoursLater: 7f);
        }

        Assert.Equal(3, ledger.SeasonCount);    // The third has just begun.
        Assert.InRange(ledger.VictoryCount, 4, 40);
        Assert.InRange(ledger.BoxCount, 100, 14 * 24);
        play.Dispose();
    }
}
