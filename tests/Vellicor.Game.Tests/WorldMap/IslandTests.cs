/*
 * Plays a season of the island battles, with the test in the server's role, and checks the save,
 * the windows, the messages and the number of requests. A test usually sets up the player, lets a
 * description of the season arrive through ReceiveSeason, then opens the sea or a window and
 * touches a button. Answers reach the game in two ways: Play.Server answers a request that a
 * button has sent, while FinishChangeOfParticipation and OnResult are called directly and bypass
 * the windows. State lives in shared objects such as Save, User and WorldMap.Instance, so the
 * order of steps matters, and values are read into locals before a later step changes them.
 */
namespace Vellicor.Game.Tests;

/// <summary>The sea with its buttons, and how the player joins and leaves the islands' season.</summary>
public sealed class IslandTests : IslandPlay
{
    const eServerAPIType AskForSeason = eServerAPIType.GetIslandInfo, JoinOrLeave = eServerAPIType.DoIslandParticipant;

    /// <summary>Minutes</summary>
    const int Hour = 60, Day = 24 * Hour;

    /// <summary>
    /// HasJoined and HasLeft go through Locale.Text before they are compared with the shown
    /// message, whereas BuyInStore is compared as it stands.
    /// </summary>
    const string HasJoined = "자원섬 점령전에 참가되었습니다.";
    const string HasLeft = "자원섬 점령전 참가가 취소되었습니다.";
    const string BuyInStore = "상점을 통해 구매할 수 있습니다.";

    // Captions of rows and buttons
    const string Needed = "필요량";
    const string Owned = "보유량";
    const string LeaveIslandBattles = "점령전 참가 취소";
    const string GoToFormation = "영웅 편성 메뉴 바로가기";
    const string BuyTickets = "구매";

    // What the explanation of the tickets counts
    const string FreeTickets = "기본 제공 티켓 수";
    const string PurchasedTickets = "추가 구매 티켓 수";
    const string AllTickets = "총 보유 티켓 수";

    [Fact]
    public void A_new_season_begins_without_the_player()
    {
        TakePart();
        ReceiveSeason(season: Season);
        // Read now, because the next description of a season overwrites it. Without this check,
        // the test would also pass if the arrival of the same season ended the participation.
        bool takesPartInSameSeason = Save.participateIsland;

        ReceiveSeason(season: Season + 1);

        Assert.True(takesPartInSameSeason);
        Assert.False(Save.participateIsland);
    }

    [Fact]
    public void Red_dots_lead_a_player_of_the_last_season_to_the_button_with_which_he_joins_the_next_one()
    {
        // The button for joining refuses a player with unfinished missions, so the chain of
        // touches below would break off at the sea.
        MissionManager.Instance.SkipAllMissions();
        // Without a hero on the islands, the button of the window for joining is disabled and the
        // last touch would achieve nothing.
        FirstHero.islandPosition = eUnitPosition.A;
        TakePart();
        ReceiveSeason(season: Season + 1);
        // The mark of a tab appears only after this delay, and it has to be read before the tab is
        // opened.
        Wait(TabMarks.MarkDelay);
        bool isTabMarked = TabMarks.IsMarked(eMainMenu.WorldMap);

        OpenTab(eMainMenu.WorldMap);
        // The touches alternate between the map and the window that the previous touch has opened.
        // TouchRedDot accepts exactly one marked button in the given part, so a missing or a
        // second red dot fails the test at that step.
        TouchRedDot(WorldMap.Instance.TabContent);    // the list of regions
        TouchRedDot(Window);                          // the islands
        TouchRedDot(WorldMap.Instance.TabContent);    // the button for joining
        TouchRedDot(Window);                          // the team
        AnswerThatPlayerHasJoined();

        Assert.True(isTabMarked);
        Assert.True(Save.participateIsland);
        Assert.False(WorldMap.Instance.HasMark(eMapRegion.Island));
    }

    [Fact]
    public void A_player_who_has_left_a_season_before_its_end_gets_no_red_dot_for_the_next_one()
    {
        // Only the next step distinguishes this player from the one in the test above, who stays
        // until the end and does get a red dot.
        TakePart();
        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: false, usedPurchasedTicket: false);

        ReceiveSeason(season: Season + 1);

        Assert.False(WorldMap.Instance.HasMark(eMapRegion.Island));
    }

    /// <summary>Once a minute, a message of the server names the season. The description of the season comes less often.</summary>
    [Theory]
    //          season      takes part
    [InlineData(Season,     true)]
    [InlineData(Season + 1, false)]
    public void The_player_also_leaves_a_season_when_a_message_of_the_server_names_the_next_one(int namedSeason, bool takesPart)
    {
        TakePart();

        // Naming the season that the game already knows must change nothing. Only another number,
        // here Season + 1, ends the participation.
        User.islandData.LeaveEndedSeason(namedSeason);

        Assert.Equal(takesPart, Save.participateIsland);
    }

    [Fact]
    public void Every_three_minutes_the_game_asks_for_the_season()
    {
        ReceiveSeason();
        int earlierRequests = CountRequests(AskForSeason);

        // Three minutes are 180 seconds. After 175 there must be no new request, and the 6 further
        // seconds reach 181, just past the limit, where exactly one is due.
        Wait(seconds: 175f);
        int requestsBeforeThreeMinutes = CountRequests(AskForSeason);
        Wait(seconds: 6f);

        Assert.Equal(earlierRequests, requestsBeforeThreeMinutes);
        Assert.Equal(earlierRequests + 1, CountRequests(AskForSeason));
    }

    [Fact]
    public void When_the_season_ends_the_game_asks_at_once_for_the_next_one()
    {
        ReceiveSeason(endsInDays: 1);
        Wait(seconds: 20f);
        // Counted after the wait, so that requests from the first 20 seconds don't mix with the
        // one that the end of the season causes.
        int earlierRequests = CountRequests(AskForSeason);

        SkipTime(days: 1);
        // Three seconds are far less than the regular three minutes, so the game must have noticed
        // the end of the season itself.
        Wait(seconds: 3f);

        Assert.Equal(earlierRequests + 1, CountRequests(AskForSeason));
    }

    /// <summary>The server's clock may be a little behind.</summary>
    [Fact]
    public void While_the_server_still_describes_the_season_that_has_ended_the_game_pauses_between_two_requests()
    {
        ReceiveSeason(endsInDays: 0);
        Wait(seconds: 12f);
        int earlierRequests = CountRequests(AskForSeason);

        // The answer describes the ended season once more. If the game asked again at once after
        // such an answer, it would flood the server until the clocks agree.
        ReceiveSeason(endsInDays: 0);
        Wait(seconds: 5f);

        Assert.Equal(earlierRequests, CountRequests(AskForSeason));
    }

    [Fact]
    public void When_a_message_of_the_server_names_another_season_the_game_asks_for_it()
    {
        ReceiveSeason(season: Season);
        int earlierRequests = CountRequests(AskForSeason);

        User.islandData.LeaveEndedSeason(currentSeason: Season + 1);

        // There is no wait before this check: the request must leave during the call of
        // LeaveEndedSeason, not at the next regular time.
        Assert.Equal(earlierRequests + 1, CountRequests(AskForSeason));
    }

    /// <summary>The gate may lie in a part of the forest that the player doesn't see.</summary>
    [Theory]
    //          cleared stage                          has mark
    [InlineData(WorldMap.INFINITY_DUNGEON_STAGE - 1,   false)]
    [InlineData(WorldMap.INFINITY_DUNGEON_STAGE,       true)]
    public void In_the_forest_the_list_of_regions_leads_to_the_gate_of_the_infinity_dungeon_once_it_is_open(int clearedStage, bool hasMark)
    {
        // The player already looks at the forest, so the mark must depend on the gate and not on
        // whether the region is shown.
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);

        // The stage with the gate counts as soon as it is cleared itself. One stage less keeps the
        // mark away.
        User.SetHighestStageEver(eStageMode.Forest, clearedStage);

        Assert.Equal(hasMark, WorldMap.Instance.ShouldMarkRegionList());
    }

    [Fact]
    public void Only_the_title_of_the_sea_names_the_remaining_time_of_the_season()
    {
        ReceiveSeason(endsInDays: 6.5);

        ShowSea();
        // Copied into an array before the region changes, because TextsOnScreen is read again
        // below for the forest.
        string[] textsOfSea = [.. TextsOnScreen];
        WorldMap.Instance.ShowRegion(eMapRegion.Forest);

        Assert.Contains(textsOfSea, IsTimeOfSeason);
        Assert.DoesNotContain(TextsOnScreen, IsTimeOfSeason);

        // Both parts must stand in the same text. 6.5 days are 6 days and 12 hours, and a time
        // without the word for the season, such as that of a shield, doesn't count.
        static bool IsTimeOfSeason(string text) => text.Contains(Locale.Text("시즌")) && text.Contains("6일 12시간");    // 6 days 12 hours
    }

    [Theory]
    //          minutes                text
    [InlineData(6 * Day + 15 * Hour,   "6일 15시간")]    // 6 days 15 hours
    [InlineData(20,                    "20분")]          // 20 minutes
    [InlineData(-1,                    "종료")]          // over
    public void The_season_shows_its_remaining_time(int minutes, string text)
    {
        // Without the cast, whole numbers would be divided: 20 / 1440 and -1 / 1440 would both
        // give 0, and 9540 / 1440 would give 6 instead of 6.625, which is 6 days and 15 hours.
        ReceiveSeason(endsInDays: (double)minutes / Day);

        Assert.Equal(text, User.islandData.GetRemainingTimeText());
    }

    [Fact]
    public void Before_the_server_has_told_of_the_season_there_is_a_dash_in_place_of_its_time()
    {
        // No ReceiveSeason comes before this, so the game has no end of a season from which it
        // could calculate.
        Assert.Equal("-", User.islandData.GetRemainingTimeText());
    }

    [Theory]
    //          takes part  button                      window
    [InlineData(false,      Captions.JoinIslandBattles, eWindowType.IslandBattleFormation)]
    [InlineData(true,       LeaveIslandBattles,         eWindowType.NeedIslandParticipantTicket)]
    public void A_button_over_the_sea_leads_to_the_window_in_which_the_player_joins_or_leaves_the_season(bool takesPart, string button, eWindowType window)
    {
        MissionManager.Instance.SkipAllMissions();
        // Set before the sea is shown, because the participation decides which of the two captions
        // the button has.
        Save.participateIsland = takesPart;
        ReceiveSeason();
        ShowSea();

        TouchOnMap(button);

        Assert.Equal(window, ShownWindow);
    }

    [Fact]
    public void A_beginner_cant_join_the_season_before_he_has_finished_the_missions()
    {
        // The missions are deliberately not skipped here. The season itself is running, so they
        // are the only obstacle.
        ReceiveSeason();
        ShowSea();

        TouchOnMap(Captions.JoinIslandBattles);

        Assert.Equal(Messages.FinishMissionsFirst, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void After_the_end_of_the_season_nobody_can_join_it()
    {
        // With the missions out of the way, the refusal can come only from the end of the season.
        MissionManager.Instance.SkipAllMissions();
        ReceiveSeason(endsInDays: 0);
        ShowSea();

        TouchOnMap(Captions.JoinIslandBattles);

        Assert.Equal(Messages.SeasonIsOver, ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The season ends while the window is open. The server would let the player join or leave the next season instead.</summary>
    [Theory]
    //          takes part  window                                   button
    [InlineData(false,      eWindowType.IslandBattleFormation,       Captions.ConfirmHeroesOfSeason)]
    [InlineData(true,       eWindowType.NeedIslandParticipantTicket, Captions.CancelIslandBattles)]
    public void Nobody_joins_or_leaves_a_season_that_has_ended(bool takesPart, eWindowType window, string button)
    {
        Save.participateIsland = takesPart;
        // The ticket for leaving and the hero for joining remove the other reasons for a refusal,
        // so that both rows of the data test only the end of the season.
        Save.islandParticipantTicket = 1;
        FirstHero.islandPosition = eUnitPosition.A;
        ReceiveSeason(endsInDays: 0);
        // Opened directly, because the button over the sea already turns the player away once the
        // season is over.
        OpenWindow(window);

        Touch(button);

        Assert.Equal(Messages.SeasonIsOver, ShownMessage);
        Assert.Equal(0, CountRequests(JoinOrLeave));
    }

    [Fact]
    public void Without_an_island_team_the_window_for_joining_says_so()
    {
        OpenWindow(eWindowType.IslandBattleFormation);

        Assert.Contains(Messages.NoHeroesOnIslands, WindowText);
        Assert.False(Window.FindButton(Captions.ConfirmHeroesOfSeason).IsEnabled);
    }

    /// <summary>Once he has joined, his heroes are bound until the season ends.</summary>
    [Theory]
    //          reinforcement  is warned
    [InlineData(0,             true)]
    [InlineData(10_000,        false)]
    public void The_window_for_joining_says_when_the_team_is_too_weak_for_the_monsters_of_all_islands(int reinforcement, bool isWarned)
    {
        FirstHero.islandPosition = eUnitPosition.A;
        FirstHero.reinforceLevel = reinforcement;

        OpenWindow(eWindowType.IslandBattleFormation);

        // The warning is recognized by the power of the guards on the island of level 1, formatted
        // as in the window. A hero with a reinforcement of 10,000 is strong enough, so this number
        // must be missing.
        string powerOfWeakestMonsters = User.islandData.GetIslandInfo(1)!.GuardPower.ToAbbFormat();
        Assert.Equal(isWarned, WindowText.Contains(powerOfWeakestMonsters));
    }

    [Fact]
    public void The_window_for_joining_shows_each_hero_of_the_island_team_once()
    {
        List<Hero> team = ChooseIslandTeamOfNine();
        // The window is opened twice, because rows left over from the first time would show the
        // heroes' names again.
        OpenWindow(eWindowType.IslandBattleFormation);
        CloseWindows();

        OpenWindow(eWindowType.IslandBattleFormation);

        // With an expected value, Assert.Single allows other texts but demands that this name
        // occurs exactly once. The nine names must therefore differ from each other.
        Assert.All(team, hero => Assert.Single(Window.GetVisibleTexts(), hero.GetHeroName()));
        Assert.DoesNotContain(Messages.NoHeroesOnIslands, WindowText);
    }

    [Fact]
    public void A_button_in_the_window_for_joining_leads_to_the_formation_of_the_island_team()
    {
        OpenWindow(eWindowType.IslandBattleFormation);

        Touch(GoToFormation);
        Wait(seconds: 0.2f);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(eTeamType.Island, GetTeamOfOpenFormation());
    }

    [Fact]
    public void The_heroes_of_the_island_team_are_locked_until_the_season_ends()
    {
        ReceiveSeason();
        FirstHero.islandPosition = eUnitPosition.A;

        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: true, usedPurchasedTicket: false);
        // Counted before the next season arrives, since that releases the heroes. One hero has a
        // place on the islands, so one lock is expected.
        int locksDuringSeason = CountLockedHeroes();
        ReceiveSeason(season: Season + 1);

        Assert.Equal(1, locksDuringSeason);
        Assert.Equal(0, CountLockedHeroes());
    }

    /// <summary>
    /// The player loses patience, closes the window, and tries again. The server has a single request for joining and leaving, so a second one would undo the
    /// first.
    /// </summary>
    [Fact]
    public void A_player_who_touches_join_twice_before_the_slow_server_answers_joins_once()
    {
        ReceiveSeason();

        TouchJoin();
        CloseWindows();
        // The first request is still open here, so this touch must send nothing. A single answer
        // then completes the joining.
        TouchJoin();
        AnswerThatPlayerHasJoined();

        Assert.Equal(1, CountRequests(JoinOrLeave));
        Assert.True(Save.participateIsland);
        Assert.Equal(Locale.Text(HasJoined), ShownMessage);
    }

    [Fact]
    public void A_late_answer_to_join_closes_no_other_window()
    {
        ReceiveSeason();
        TouchJoin();
        CloseWindows();
        // Emptied after the window for joining has been closed on purpose, so that the list holds
        // only what the late answer closes.
        Play.ClosedWindows.Clear();
        ShellPlay.Windows.Show(Play, eWindowType.SimpleConfirm, "Leave?");

        AnswerThatPlayerHasJoined();

        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        // The shown window alone wouldn't reveal that the answer had tried to close something
        // else, so the list is checked too.
        Assert.Empty(Play.ClosedWindows);
    }

    [Fact]
    public void The_player_is_told_when_he_has_left_the_season()
    {
        TakePart();

        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: false, usedPurchasedTicket: false);

        Assert.Equal(Locale.Text(HasLeft), ShownMessage);
    }

    [Fact]
    public void A_refused_request_to_join_can_be_repeated()
    {
        ReceiveSeason();
        TouchJoin();
        // Read while the request is open. The sign for loading must appear with the request and
        // vanish after a refusal as well, or the player couldn't touch the button again.
        bool isBusy = LoadingManager.Instance.Object.IsActive;

        Play.Server.Answer(JoinOrLeave, "", error: "409");
        // Kept in a local, because the successful second attempt replaces this message with its
        // own.
        string message = ShownMessage;
        bool isBusyAfterwards = LoadingManager.Instance.Object.IsActive;
        // The window isn't opened again: a refusal has to leave it open with its button usable.
        Touch(Captions.ConfirmHeroesOfSeason);
        AnswerThatPlayerHasJoined();

        Assert.True(isBusy);
        Assert.False(isBusyAfterwards);
        Assert.Equal(Messages.Error, message);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(Save.participateIsland);
    }

    [Fact]
    public void After_joining_the_game_asks_for_the_islands_because_they_may_have_changed()
    {
        ReceiveSeason();
        TouchJoin();
        // Counted after the touch, so that the difference of one comes from the answer alone.
        int earlierRequests = CountRequests(AskForSeason);

        AnswerThatPlayerHasJoined();

        Assert.Equal(earlierRequests + 1, CountRequests(AskForSeason));
    }

    /// <summary>He has joined in another way while the window was open. A request would undo this.</summary>
    [Fact]
    public void A_player_who_already_takes_part_only_closes_the_window_with_its_button()
    {
        FirstHero.islandPosition = eUnitPosition.A;
        ReceiveSeason();
        OpenWindow(eWindowType.IslandBattleFormation);
        // Set only after the window has opened, so the button must check the participation when it
        // is touched and not rely on what was true at the opening.
        Save.participateIsland = true;

        Touch(Captions.ConfirmHeroesOfSeason);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(0, CountRequests(JoinOrLeave));
    }

    [Fact]
    public void Leaving_a_season_costs_a_free_ticket()
    {
        // One of the two free tickets is taken, and the purchased one stays.
        LeaveSeason(freeTickets: 2, purchasedTickets: 1, hasUsedPurchasedTicket: false);

        Assert.Equal(1, Save.islandParticipantTicket);
        Assert.Equal(1, Save.islandParticipantTicketPurchase);
    }

    /// <summary>The server has sent the new number of free tickets before its answer to the player's request.</summary>
    [Fact]
    public void A_free_ticket_for_leaving_a_season_isnt_taken_twice()
    {
        // The number is already 0 when the answer arrives. It must stay there instead of falling
        // to -1, and the purchased ticket must not be taken in its place.
        LeaveSeason(freeTickets: 0, purchasedTickets: 1, hasUsedPurchasedTicket: false);

        Assert.Equal(0, Save.islandParticipantTicket);
        Assert.Equal(1, Save.islandParticipantTicketPurchase);
    }

    /// <summary>The server takes a free ticket as long as there is one.</summary>
    [Fact]
    public void If_leaving_a_season_has_cost_a_purchased_ticket_the_player_has_no_free_one_left()
    {
        // The game still believes in one free ticket, but the server has used a purchased one. The
        // free number is corrected from 1 to 0, and the purchased one falls from 2 to 1.
        LeaveSeason(freeTickets: 1, purchasedTickets: 2, hasUsedPurchasedTicket: true);

        Assert.Equal(0, Save.islandParticipantTicket);
        Assert.Equal(1, Save.islandParticipantTicketPurchase);
    }

    [Fact]
    public void The_window_for_leaving_a_season_shows_the_needed_ticket_and_those_that_the_player_has()
    {
        Save.islandParticipantTicket = 3;

        OpenWindow(eWindowType.NeedIslandParticipantTicket);

        Assert.Equal("1", ReadAmount(Needed));
        Assert.Equal("3", ReadAmount(Owned));
    }

    [Fact]
    public void The_window_for_leaving_a_season_says_where_tickets_can_be_bought()
    {
        OpenWindow(eWindowType.NeedIslandParticipantTicket);

        Touch(BuyTickets);

        Assert.Equal(BuyInStore, ShownMessage);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_map_shows_how_long_the_players_shield_lasts_whether_or_not_he_has_an_island(bool hasIsland)
    {
        TakePart(ownIsland: hasIsland ? 3 : 0);
        Save.AddShieldTime(9);
        ShowSea();
        string timeAtFirst = ReadBesideIcon("magic shield");

        // 9 hours less 119 minutes leave 7 hours and 1 minute. The wait of 2.5 seconds lets the
        // map refresh its text and stays within that spare minute, so "7h" is certain.
        SkipTime(minutes: 119);    // nearly two hours
        Wait(seconds: 2.5f);

        Assert.Equal("9h", timeAtFirst);
        Assert.Equal("7h", ReadBesideIcon("magic shield"));
    }

    [Fact]
    public void Without_a_shield_there_is_a_dash_beside_its_picture()
    {
        ShowSea();

        Assert.Equal("-", ReadBesideIcon("magic shield"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_player_with_an_island_reads_on_the_map_when_it_yields_the_next_box(bool hasIsland)
    {
        TakePart(ownIsland: hasIsland ? 3 : 0);
        // GetAddTime counts in seconds, so the last box came 30 minutes ago. A box takes an hour,
        // which leaves the 30 minutes expected below. The time is also set without an island,
        // where it must not appear.
        Save.islandLastGetItemTime = Util.GetAddTime(-30 * 60);

        ShowSea();

        Assert.Equal(hasIsland, TextsOnScreen.Contains(Locale.Text("{0}분", 30)));
    }

    /// <summary>Near the lower edge of the view, buttons push the name up to the height of the pin's tip.</summary>
    [Fact]
    public void The_pin_never_covers_the_name_of_the_players_island()
    {
        TakePart(ownIsland: 3);
        ShowSea();
        var (pin, name) = FindPinAndNameOfOwnIsland();
        MapScroll sea = Play.World.Root.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);
        // MoveTo takes a position and not a step, so each distance is added to this fixed start.
        float start = sea.MiddleY;

        for (float distance = 0f; distance <= 300f; distance += 10f)
        {
            sea.MoveTo(start + distance);
            Wait(seconds: 0.1f);

            // Equal heights are allowed, since the name may be pushed up as far as the tip of the
            // pin but no further.
            Assert.True(pin.Y <= name.Y, $"The pin covers the name when the sea has moved by {distance}.");
        }
    }

    [Fact]
    public void A_touch_of_the_shields_picture_explains_where_to_buy_one()
    {
        ShowSea();

        Touch(FindIconOnMap("magic shield"));

        Assert.Equal(eWindowType.SimpleOK, ShownWindow);
    }

    [Fact]
    public void The_counter_of_tickets_shows_how_many_are_free_and_in_brackets_how_many_were_bought()
    {
        Save.islandTicket = 3;
        Save.islandTicketPurchase = 4;

        ShowSea();

        Assert.Contains($"3{InGreen("(4)")}", TextsOnScreen);
    }

    [Fact]
    public void A_touch_of_the_counter_of_tickets_explains_its_numbers()
    {
        Save.islandTicket = 3;
        Save.islandTicketPurchase = 4;
        ShowSea();

        WorldMapIsland.Instance.OnClick_BattleTicketInfo();

        Assert.Contains($"{FreeTickets}: 3", WindowText);
        Assert.Contains($"{PurchasedTickets}: {InGreen("4")}", WindowText);
        Assert.Contains($"{AllTickets}: 7", WindowText);
    }

    [Fact]
    public void The_sea_shows_its_texts_before_the_server_has_answered()
    {
        // Nothing has arrived from the server yet, so the texts must come from what the game knows
        // by itself. The 12 hours below depend on a game clock that stands half a day before
        // midnight.
        ShowSea();

        Assert.Contains(Phrase.Level(1), TextsOnScreen);
        Assert.Contains(Locale.Text(Captions.JoinIslandBattles), TextsOnScreen);
        Assert.Contains(Locale.Text("자원섬 티켓 리셋: {0} 남음", Locale.Text("{0}시간", 12)), TextsOnScreen);    // There are new tickets at midnight.
    }

    [Fact]
    public void Each_island_shows_how_many_of_its_places_are_taken()
    {
        ShowSea();
        var answer = new IslandAllInfoClass { season = Season, islandList = [new IslandInfoClass { currentUserCount = 4, maximumUserCount = 10 }] };

        // The sea is already open, so the answer must refresh the texts on it. It goes straight to
        // the handler, without a request.
        User.islandData.OnResult(AskForSeason, eServerResult.OK, answer);

        Assert.Contains(Phrase.WithNote(Phrase.Level(1), "4/10"), TextsOnScreen);
    }

    /// <summary>
    /// Wraps the text in the colour tags of the labels, so "(4)" becomes "[13FF00](4)[-]". Expected
    /// texts need the tags because the texts on the screen are compared with them included.
    /// </summary>
    static string InGreen(string text) => $"[13FF00]{text}[-]";

    /// <summary>Lets the server answer that the player has left the season.</summary>
    /// <param name="freeTickets">What the game knows before this answer.</param>
    static void LeaveSeason(int freeTickets, int purchasedTickets, bool hasUsedPurchasedTicket)
    {
        TakePart();
        Save.islandParticipantTicket = freeTickets;
        Save.islandParticipantTicketPurchase = purchasedTickets;
        // Stands for the server's answer without a window or a request. The tickets must be set
        // before, because this call reduces them.
        WorldMapIsland.Instance.FinishChangeOfParticipation(participant: false, hasUsedPurchasedTicket);
    }

    static List<Hero> ChooseIslandTeamOfNine()
    {
        List<Hero> team = [.. User.heroData.GetHeroList().Take(9)];
        foreach (var (index, hero) in team.Index())
        {
            hero.purchased = true;
            // Index starts at 0, so the heroes get the values 1 to 9 and no two share a position.
            hero.islandPosition = (eUnitPosition)(index + 1);
        }
        return team;
    }

    static eTeamType GetTeamOfOpenFormation()
    {
        SceneObject formation = HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementUI>().Single(team => team.Object.IsActive).Object;
        // The index of the active tab is read as the team, so the tabs must stand in the order of
        // the values of eTeamType.
        return (eTeamType)formation.GetComponentsInChildren<TabControl>().First().GetActiveIndex();
    }

    /// <summary>
    /// Counts pictures and not heroes, which is the same only as long as a locked hero has exactly
    /// one lock beneath HeroInfoUI.
    /// </summary>
    static int CountLockedHeroes() => HeroInfoUI.Instance.Object.GetComponentsInChildren<Sprite>().Count(sprite => sprite.SpriteName == "lock");

    /// <summary>Opens the window for joining the season, and touches its button.</summary>
    static void TouchJoin()
    {
        // A hero on the islands enables the button. The callers must let a running season arrive
        // first, since an ended one would be refused without a request.
        FirstHero.islandPosition = eUnitPosition.A;
        OpenWindow(eWindowType.IslandBattleFormation);
        Touch(Captions.ConfirmHeroesOfSeason);
    }

    void AnswerThatPlayerHasJoined()
    {
        Play.Server.Answer(JoinOrLeave, new IslandParticipantResult { participant = true });
        Wait(seconds: 0.2f);
    }

    static void TouchRedDot(SceneObject part)
    {
        Wait(seconds: 0.5f);
        // Single throws if no button or more than one is marked, so this also checks that the red
        // dot is unambiguous.
        Touch(part.GetComponentsInChildren<KitButton>().Single(button => button.Object.ShowsMark()));
    }

    /// <summary>Reads the number in a row of the open window.</summary>
    static string ReadAmount(string caption) => Window.Find<AmountRow>(caption).Object.GetVisibleTexts().Last();

    /// <summary>
    /// The name of the sprite must be unique on the map of the islands, or Single throws.
    /// </summary>
    static SceneObject FindIconOnMap(string icon) =>
        WorldMapIsland.Instance.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == icon).Object;

    /// <summary>
    /// Picture and text share a parent, so the text is found through the picture and needs no name
    /// of its own.
    /// </summary>
    static string ReadBesideIcon(string icon) => FindIconOnMap(icon).Parent!.Read();

    (SceneObject Pin, SceneObject Name) FindPinAndNameOfOwnIsland()
    {
        Sprite pin = Play.World.Root.GetComponentsInChildren<Sprite>()
            .Single(sprite => sprite.SpriteName.StartsWith("own ", StringComparison.Ordinal) && sprite.Object.IsActive);
        // The name is the only label beside the pin under the same parent. A second label there
        // would make Single throw.
        return (pin.Object, pin.Object.Parent!.GetComponentsInChildren<Label>().Single().Object);
    }
}
