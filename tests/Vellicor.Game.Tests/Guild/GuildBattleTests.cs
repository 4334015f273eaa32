/*
 * Plays the search for a guild opponent, the battle and its menu page against a simulated server,
 * and compares what the game then shows, stores or has requested. The helpers at the end bring the
 * game to a certain point: SearchOpponent stops with one chosen request still unanswered,
 * OpenBattleMenu causes the page's first requests, and FightGuild builds a match directly and
 * skips the search. A test then answers, refuses or loses the waiting request. Because opening a
 * window or page sends requests of its own, tests that count them take the number beforehand and
 * compare the difference.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;
using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>The search for an opponent, the battle against another guild, and the page of the battle menu that leads there.</summary>
public sealed class GuildBattleTests : GuildWindowPlay
{
    static GuildBattleInfo Seasons => DataManager.Instance.commonData.guildBattleInfo;
    /// <summary>
    /// Null until a match has been set, so a test may read it only after a search has been
    /// completed or a battle started.
    /// </summary>
    static GuildMatch CurrentMatch => GameManager.Instance.guildMatch!;
    static UserData Player => DataManager.Instance.userData;
    static bool IsLoadingSignShown => LoadingManager.Instance.Object.ActiveSelf;

    [Theory]
    //          refused step              message
    [InlineData(CheckDoGuildBattle,       NoTicketIsLeft)]
    [InlineData(SearchGuildBattle,        NoOpponentIsStrongOrWeakEnough)]
    [InlineData(ConsumeGuildBattleTicket, NoTicketIsLeft)]
    public void A_search_that_the_server_refuses_says_why_and_costs_no_ticket(eServerAPIType refusedStep, string message)
    {
        LeadGuild(tickets: 3);
        // The steps before the refused one have been granted, so the refused one is the request
        // that now waits for an answer. The order is check, search, ticket: for the last row, an
        // opponent has already been found when the refusal comes.
        SearchOpponent(until: refusedStep);

        Refuse(refusedStep, reason: "");

        Assert.Contains(Locale.Text(message), LoadedTexts);
        // All three tickets are still there, even in the row where the refused step is the one
        // that takes the ticket.
        Assert.Equal(3, Guild.guildInfo.battleTicketCount);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
    }

    [Fact]
    public void While_the_game_looks_for_an_opponent_the_window_says_so()
    {
        LeadGuild(tickets: 3);

        // The check has been granted and the search itself stays unanswered, which holds the
        // window in the state that is examined here.
        SearchOpponent(until: SearchGuildBattle);

        Assert.Contains(Locale.Text(IsSearchingOpponent), WindowText, StringComparison.Ordinal);
        // A search that has ended offers this button to close its window, so it must be missing
        // while the search goes on.
        Assert.DoesNotContain(Locale.Text(Captions.OK), LoadedTexts);
    }

    [Fact]
    public void After_a_refused_search_the_game_asks_whether_the_player_is_still_in_the_guild()
    {
        LeadGuild(tickets: 3);
        SearchOpponent(until: CheckDoGuildBattle);
        // Counted after the search has been opened, so that requests from founding the guild or
        // opening the window don't add to the one expected after the refusal.
        int earlierRequests = CountRequests(RequestGuildInfo);

        Refuse(CheckDoGuildBattle, reason: "");

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildInfo));
    }

    [Fact]
    public void The_search_for_an_opponent_can_be_closed_only_when_it_has_ended()
    {
        LeadGuild(tickets: 3);
        SearchOpponent(until: CheckDoGuildBattle);

        TryToLeaveSearch();
        // Kept in a variable, because the refusal and the touch that follow close the window
        // before anything is asserted.
        eWindowType windowDuringSearch = ShownWindow;
        Refuse(CheckDoGuildBattle, reason: "");
        Touch(Captions.OK);

        Assert.Equal(eWindowType.SearchGuildBattleProgress, windowDuringSearch);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(2)]    // The news have already subtracted the ticket of this battle.
    public void A_battle_costs_one_of_three_tickets_whatever_news_of_the_guild_arrive_before_it(int ticketsInNews)
    {
        LeadGuild(tickets: 3);
        SearchOpponent(until: ConsumeGuildBattleTicket);

        // Arrives while the request for the ticket is still open. The count has to end at 2 in
        // both rows: 3 becomes 2 through the battle, but a 2 from the news must not become 1,
        // since that ticket would be subtracted twice.
        ReceiveNews(new UserGuildInfo { guildNo = 7, battleTicketCount = ticketsInNews });
        Answer(ConsumeGuildBattleTicket, "OK");

        Assert.Equal(2, Guild.guildInfo.battleTicketCount);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The server may already have taken a ticket for the battle that it has found.</summary>
    [Fact]
    public void When_the_answer_about_a_ticket_was_lost_the_next_battle_is_the_one_that_was_found_before()
    {
        LeadGuild(tickets: 3);
        SearchOpponent(until: ConsumeGuildBattleTicket, opponent: "StormyAnvils");
        LoseAnswerAboutTicket();
        // Includes the check of the first search, so an equal number at the end proves that the
        // second search has sent none.
        int earlierSearches = CountRequests(CheckDoGuildBattle);

        OpenSearch();
        // The second search goes straight to the ticket, so this is the one answer it needs. No
        // opponent is sent again, and the name asserted below can come only from the first search.
        Answer(ConsumeGuildBattleTicket, "OK");

        Assert.Equal("StormyAnvils", CurrentMatch.SearchResult.guildName);
        Assert.Equal(earlierSearches, CountRequests(CheckDoGuildBattle));
    }

    [Fact]
    public void When_the_answer_about_a_ticket_was_lost_the_game_asks_the_server_after_the_next_battle_how_many_are_left()
    {
        LeadGuild(tickets: 3);
        SearchOpponent(until: ConsumeGuildBattleTicket);
        LoseAnswerAboutTicket();
        // Counted after the answer has been lost, so a request that the loss itself might cause
        // isn't mistaken for the one after the battle.
        int earlierRequests = CountRequests(RequestGuildInfo);

        OpenSearch();
        Answer(ConsumeGuildBattleTicket, "OK");

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildInfo));
    }

    [Fact]
    public void The_other_guild_fights_in_the_formation_that_its_master_has_saved()
    {
        // The index is the position. Five of the six members are placed and member 1 is left out,
        // so the result can't be confused with the fallback, in which all six fight in the order 1
        // to 6.
        int[] formation = [6, 0, 5, 4, 0, 3, 2];    // user numbers, and 0 for an empty position

        IEnumerable<int> fighters = MeetGuildWithSixMembers(RepresentativeHero, formation);

        Assert.Equal(formation, fighters);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(new[] { 6, 0, 5, 4, 0, 3, 99 })]    // Member 99 has left, and four are too few.
    public void Without_a_formation_of_five_members_all_members_of_the_other_guild_fight(int[]? savedFormation)
    {
        IEnumerable<int> fighters = MeetGuildWithSixMembers(RepresentativeHero, savedFormation);

        // The fallback takes over nothing of the saved formation: its empty positions are gone
        // too, and the members stand in the order in which the server has sent them.
        Assert.Equal([1, 2, 3, 4, 5, 6], fighters);
    }

    [Fact]
    public void In_an_elite_battle_the_formation_that_the_other_guild_has_saved_doesnt_count()
    {
        // Five members are placed, which would be enough for the formation to count in a battle of
        // representatives. The kind of battle alone makes the difference here.
        int[] formation = [6, 0, 5, 4, 0, 3, 2];    // user numbers, and 0 for an empty position

        IEnumerable<int> fighters = MeetGuildWithSixMembers(Elite, formation);

        Assert.Equal([1, 2, 3, 4, 5, 6], fighters);
    }

    [Fact]
    public void A_guild_battle_names_the_opponent_and_shows_that_all_heroes_have_more_stamina()
    {
        FightGuild("StormyAnvils");

        Assert.Contains("StormyAnvils", OpponentInfoUI.Instance.Object.GetVisibleTexts());
        Assert.Contains(Locale.Text("Guild Battle"), UIManager.Instance.StageLabel.Text, StringComparison.Ordinal);
        Assert.True(BattleHints.Instance.Object.ShowsSprite("heart"));
    }

    [Fact]
    public void The_battlefield_of_a_guild_battle_has_room_for_forty_heroes()
    {
        // Has to be read before the battle, which changes the camera. A larger orthographic size
        // shows more of the field.
        float usualHeight = UIManager.Instance.GetMainCamera().OrthographicSize;

        FightGuild("StormyAnvils");

        Assert.True(UIManager.Instance.GetMainCamera().OrthographicSize > usualHeight);
    }

    [Fact]
    public void In_a_guild_battle_the_player_watches_the_hero_who_represents_him()
    {
        Hero representative = Player.GetHeadHero();
        // Selects somebody else first. Otherwise the representative might already be selected, and
        // the test would pass even if the battle didn't switch to him. The player needs a second
        // hero for this, because First throws if there is none.
        HeroUI.Instance.SelectHero(Player.heroData.GetAllHeroList().First(hero => hero != representative), opensPageIfSelected: false);

        FightGuild("StormyAnvils");

        Assert.Same(representative, HeroUI.Instance.GetSelectedHero());
    }

    [Fact]
    public void In_a_guild_battle_the_damage_meter_lists_the_hero_who_represents_the_player()
    {
        FightGuild("StormyAnvils");

        IEnumerable<Hero> listedHeroes = DPSManager.Instance.GetRanking(eMeter.Guild).Select(row => row.Key);
        // Compares the whole list, so a second row would fail the test as well. FightGuild places
        // nobody but the player in the formation.
        Assert.Equal([Player.GetHeadHero()], listedHeroes);
    }

    [Fact]
    public void When_a_guild_battle_ends_the_enemies_leave_the_field_at_once()
    {
        FightGuild("StormyAnvils");

        // No time passes between the end and the assertion, so enemies that were removed a few
        // frames later would still be found.
        GameManager.Instance.FinishBattle(eBattleResult.Lose);

        Assert.Empty(UnitManager.Instance.GetEnemyList());
    }

    [Fact]
    public void After_a_guild_battle_the_player_returns_to_the_page_from_which_he_has_started_it()
    {
        FightGuild("StormyAnvils");
        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);    // The player looks at another page during the battle.

        GameManager.Instance.FinishBattle(eBattleResult.Lose);
        // The way back to the menu takes some time, unlike the removal of the enemies.
        Wait(seconds: 10f);

        Assert.Equal(eMainMenu.PvP, MainMenu.Instance.GetCurrentMenu());
        // The card is on the page for guild battles. That it is active shows that the game has
        // left the page to which the player switched during the battle.
        Assert.True(FindCardInMenu(RepresentativeHero).Object.IsActive);
    }

    [Fact]
    public void When_the_game_itself_asks_for_the_members_heroes_in_vain_the_player_isnt_bothered()
    {
        OpenBattleMenu();

        // Opening the page has sent this request without a touch on the search, which is why its
        // failure stays silent. The failure after a touch is reported, as another test shows.
        LoseAnswer(RequestGuildArmy);

        Assert.Equal("", ShownMessage);
        Assert.False(IsLoadingSignShown);
    }

    [Fact]
    public void Two_touches_on_the_search_request_the_members_heroes_once()
    {
        OpenBattleMenu();
        // With the heroes already loaded, a touch would have no reason to request them. Losing the
        // first answer makes sure that they are missing and that no request is open.
        LoseAnswer(RequestGuildArmy);
        int earlierRequests = CountRequests(RequestGuildArmy);

        FindCardInMenu(RepresentativeHero).OnClick_Search();
        // Comes while the request of the first touch is still unanswered, and must not send
        // another one.
        FindCardInMenu(RepresentativeHero).OnClick_Search();

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildArmy));
    }

    [Fact]
    public void A_player_who_searches_sees_a_loading_sign_until_the_members_heroes_have_come()
    {
        OpenBattleMenu();
        LoseAnswer(RequestGuildArmy);

        FindCardInMenu(RepresentativeHero).OnClick_Search();
        // Read before the answer, because the sign is gone by the time of the assertions.
        bool isSignShownAtFirst = IsLoadingSignShown;
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        Wait(seconds: 1f);

        Assert.True(isSignShownAtFirst);
        Assert.False(IsLoadingSignShown);
        Assert.True(FindCardInMenu(RepresentativeHero).FindButton(Captions.Search).IsEnabled);
    }

    [Fact]
    public void A_player_who_has_waited_in_vain_for_the_members_heroes_is_told()
    {
        OpenBattleMenu();
        LoseAnswer(RequestGuildArmy);
        FindCardInMenu(RepresentativeHero).OnClick_Search();

        // This is the request that the touch has sent. The one lost before belonged to the opening
        // of the page, and its loss shows no message.
        LoseAnswer(RequestGuildArmy);

        Assert.True(WaitForMessage(Messages.Error));
        Assert.False(IsLoadingSignShown);
    }

    [Fact]
    public void The_members_heroes_become_stronger_so_they_are_loaded_again_every_minute()
    {
        OpenBattleMenu();
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        int earlierRequests = CountRequests(RequestGuildArmy);

        // Sixty steps of one second make up the minute. One additional request is expected, so
        // both a missing repetition and a quicker one fail.
        for (int second = 0; second < 60; second++)
            play.World.Step(1f);

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildArmy));
    }

    [Theory]
    //          season in the news  ranks are requested
    [InlineData(6,                  false)]
    [InlineData(7,                  true)]
    public void When_a_new_season_begins_the_guilds_ranks_are_requested_again(int season, bool isRequested)
    {
        OpenBattleMenu();
        // Gives the game a season to compare with. Without it, even the row with season 6 might
        // look like a change. The number of requests is taken afterwards for the same reason.
        ReceiveSeasons(representatives: 6, elite: 6, experience: 6);
        int earlierRequests = CountRequests(RequestGuildCurrentBattleInfo);

        ReceiveSeasons(representatives: season, elite: 6, experience: 6);

        Assert.Equal(isRequested, CountRequests(RequestGuildCurrentBattleInfo) > earlierRequests);
    }

    [Fact]
    public void Each_kind_of_battle_has_a_season_of_its_own()
    {
        // Three different numbers, so that a season read from the wrong place in the list would be
        // noticed.
        ReceiveSeasons(representatives: 6, elite: 7, experience: 8);

        Assert.Equal(0, Seasons.GetSeasonNumber(Normal));    // These battles have no seasons.
        Assert.Equal(6, Seasons.GetSeasonNumber(RepresentativeHero));
        Assert.Equal(7, Seasons.GetSeasonNumber(Elite));
        Assert.Equal(8, Seasons.GetSeasonNumber(GuildExperience));
    }

    [Fact]
    public void The_seasons_are_requested_every_half_minute()
    {
        // Answers the request that is already open. As long as it waits, no other one is sent, and
        // the half minute would pass without any effect.
        Answer(GetGuildBattleInfo, new GuildBattleInfoClass());
        int earlierRequests = CountRequests(GetGuildBattleInfo);

        LetSeasonsWait(seconds: 29f);
        int requestsBefore = CountRequests(GetGuildBattleInfo) - earlierRequests;
        // Brings the total to 31 seconds. The limit of 30 lies between the two counts, which
        // allows for small errors in the sum of the frames.
        LetSeasonsWait(seconds: 2f);
        int requestsAfter = CountRequests(GetGuildBattleInfo) - earlierRequests;

        Assert.Equal(0, requestsBefore);
        Assert.Equal(1, requestsAfter);
    }

    [Fact]
    public void While_the_server_hasnt_answered_the_seasons_arent_requested_again()
    {
        int earlierRequests = CountRequests(GetGuildBattleInfo);

        // Longer than the interval, so the open request is the one thing that holds back the next.
        LetSeasonsWait(seconds: 31f);

        Assert.Equal(earlierRequests, CountRequests(GetGuildBattleInfo));
    }

    /// <summary>The tickets expire at midnight.</summary>
    [Theory]
    //          tickets  members  finished missions  reminded
    [InlineData(5,       5,       true,              true)]
    [InlineData(4,       5,       true,              false)]    // The player has already fought today.
    [InlineData(5,       4,       true,              false)]    // The guild is too small for a battle.
    [InlineData(5,       5,       false,             false)]    // A beginner has more important things to do.
    public void A_red_dot_reminds_the_player_to_fight_while_he_has_all_tickets_of_the_day(int tickets, int memberCount, bool hasFinishedMissions, bool isReminded)
    {
        if (hasFinishedMissions)
            MissionManager.Instance.SkipAllMissions();
        else
            MissionManager.Instance.UpdateCurrentMission();

        LeadGuild(memberCount, tickets: tickets);

        // The first row fulfils three conditions: all 5 tickets, at least 5 members, and finished
        // missions. Each other row breaks exactly one of them, which is enough to remove the dot.
        Assert.Equal(isReminded, GuildBattleBoard.ShouldFight);
    }

    [Fact]
    public void Each_kind_of_battle_says_when_its_season_ends()
    {
        OpenBattleMenu();

        // Both lists have the same order: representatives, elite, experience. The different dates
        // show whether a card reads the end of another season.
        Receive(new GuildBattleInfoClass { seasonCount = [6, 6, 6], seasonFinishDate = [GetTimeIn(days: 1), GetTimeIn(days: 2), GetTimeIn(days: 3)] });
        Wait(seconds: 1f);

        Assert.Equal(1, ReadRemainingDays(RepresentativeHero));
        Assert.Equal(2, ReadRemainingDays(Elite));
        Assert.Equal(3, ReadRemainingDays(GuildExperience));

        // The additional hour keeps the number of whole days stable while the test waits. Exactly
        // 2 days would have shrunk to 1 day and 23 hours after the first second.
        static string GetTimeIn(int days) => Util.GetAddTime(days * Util.DaySeconds + Util.HourSeconds);

        static int ReadRemainingDays(eGuildBattleType battle)
        {
            // Single throws unless exactly one text on the card states the remaining time.
            string text = FindCardInMenu(battle).Object.GetVisibleTexts().Single(text => text.StartsWith(Locale.Text(RemainingTime), StringComparison.Ordinal));
            // Reads one digit: '3' - '0' is 3. That works up to 9 days, while 10 would be read as
            // 1.
            return text.First(char.IsDigit) - '0';
        }
    }

    [Fact]
    public void A_late_answer_about_the_old_guild_doesnt_bring_its_members_into_the_new_one()
    {
        OpenBattleMenu();
        // The place is noted before the guild changes, because the new guild may cause a request
        // of the same kind. With it, the answer reaches the old request and not merely the latest
        // one.
        int requestOfOldGuild = play.Server.Requests.FindIndex(request => request.IsFor(RequestGuildArmy));
        // The server is addressed directly here, so the answer has to be written and packed by
        // hand.
        string membersOfOldGuild = Json.Write(new GuildArmyInfoClass()).ToZip();

        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 8 });
        play.Server.Answer(membersOfOldGuild, request: requestOfOldGuild);

        Assert.Null(Guild.army.Teams);
    }

    [Fact]
    public void The_player_is_told_when_the_second_of_two_formations_couldnt_be_saved()
    {
        Guild.army.SaveAttackFormation([Mirael]);
        // Sent before the first save has been answered, so that two requests are open at the same
        // time.
        Guild.army.SaveAttackFormation([Olgan]);
        var (firstSave, secondSave) = FindBothSavesOfFormation();

        play.Server.Answer("OK", request: firstSave);
        // The success of the first save must not hide this failure, as the formation saved last is
        // the one that the player wants to keep.
        play.Server.Answer("", error: "gone", request: secondSave);

        Assert.True(WaitForMessage(Messages.Error));
    }

    [Fact]
    public void Ranks_that_couldnt_be_loaded_are_requested_again_each_time_the_page_is_opened()
    {
        OpenBattleMenu();

        // Opening the menu was the first visit, so the count is 1 in the first pass, and each pass
        // ends by opening the page for the next one. With loaded ranks, about one visit in three
        // sends a request. Twenty visits in a row therefore show that a failure leads to a new
        // request reliably and not by luck.
        for (int visit = 1; visit <= 20; visit++)
        {
            Assert.Equal(visit, CountRequests(RequestGuildCurrentBattleInfo));
            LoseAnswer(RequestGuildCurrentBattleInfo);
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        }
    }

    [Fact]
    public void Until_the_server_has_sent_the_guilds_rank_there_is_a_dash_in_its_place()
    {
        OpenBattleMenu();

        // The request for the ranks has been sent but not answered. The expected text is put
        // together by the same Phrase method as in the next test, so the two differ in the value
        // alone.
        Assert.Contains(Phrase.NameAndValue(Locale.Text(CurrentRank), "-"), FindCardInMenu(Elite).Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_guild_that_hasnt_fought_yet_reads_that_it_has_no_rank()
    {
        const int none = CommonDefinition.NOT_RANKED;
        OpenBattleMenu();

        // All entries are the same, so the test doesn't depend on which of them belongs to the
        // elite.
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass { rankRanking = [none, none, none, none] });
        Wait(seconds: 1f);

        Assert.Contains(Phrase.NameAndValue(Locale.Text(CurrentRank), Locale.Text(NotRankedYet)), FindCardInMenu(Elite).Read(), StringComparison.Ordinal);
    }

    /// <summary>The game also requests the ranks every two minutes, so most visits of their page need no request of their own.</summary>
    [Fact]
    public void About_one_in_three_visits_of_the_page_requests_the_guilds_ranks()
    {
        const int visits = 60;
        OpenBattleMenu();
        // The ranks must have been loaded once, because after a failure every visit would send a
        // request.
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        int earlierRequests = CountRequests(RequestGuildCurrentBattleInfo);

        for (int visit = 0; visit < visits; visit++)
        {
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
            // Answers what this visit may have requested, so that the next visit again begins with
            // loaded ranks.
            Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        }

        int requests = CountRequests(RequestGuildCurrentBattleInfo) - earlierRequests;
        // 60 / 3 is 20, so 8 to 32 requests are accepted. The range is wide because the share is
        // meant to be right on average only, but it still excludes a request on nearly every visit
        // or on hardly any.
        Assert.Equal(visits / 3f, requests, tolerance: 12f);
    }

    [Fact]
    public void The_master_needs_no_ticket_to_choose_the_squad_of_the_elite()
    {
        OpenBattleMenu(tickets: 0);
        // The heroes have to be there before the touch, or the search would first wait for them
        // and show the loading sign.
        Answer(RequestGuildArmy, new GuildArmyInfoClass());

        FindCardInMenu(Elite).Touch(Captions.Search);

        Assert.Equal(eWindowType.GuildEliteBattleSelectMember, ShownWindow);
    }

    [Fact]
    public void For_the_squad_of_the_elite_the_master_chooses_among_all_others()
    {
        LeadGuild(memberCount: 5);

        OpenWindow(eWindowType.GuildEliteBattleSelectMember);

        // Of the five members, the master himself isn't offered, because he belongs to the squad
        // anyway.
        Assert.Equal(4, Window.GetComponentsInChildren<PersonRow>().Count());
    }

    [Fact]
    public void The_squad_of_the_elite_consists_of_the_master_and_three_others()
    {
        LeadGuild();
        ChooseSquad("Mirael", "Olgan", "Bram");

        Answer(eServerAPIType.RequestSetGuildBattleEliteSquad, "OK");

        // The order counts in this comparison: the master comes first, then the others as they
        // were chosen. The names are touched in the window, but the squad is stored as user
        // numbers.
        Assert.Equal([DataManager.GetUserNo(), Mirael, Olgan, Bram], Guild.guildInfo.eliteSquad!);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void Two_members_are_too_few_for_the_squad_of_the_elite()
    {
        LeadGuild();

        ChooseSquad("Mirael", "Olgan");

        // The 3 is the number of members that the message asks for. The game checks it itself, so
        // nothing reaches the server.
        Assert.True(WaitForMessage(ChooseEliteMembers, 3));
        Assert.False(HasSent(eServerAPIType.RequestSetGuildBattleEliteSquad));
    }

    [Fact]
    public void A_squad_that_couldnt_be_sent_can_be_confirmed_again()
    {
        LeadGuild();
        ChooseSquad("Mirael", "Olgan", "Bram");

        LoseAnswer(eServerAPIType.RequestSetGuildBattleEliteSquad);

        Assert.True(WaitForMessage(Messages.Error));
        // The window is still open, and its button must have been released again after the
        // failure.
        Assert.True(Window.FindButton(Captions.SetEliteMembers).CanClick);
    }

    [Fact]
    public void A_squad_counts_even_if_the_master_closes_the_window_before_the_server_has_answered()
    {
        LeadGuild();
        ChooseSquad("Mirael", "Olgan", "Bram");

        // The request is already on its way. Its answer has to be applied without the window, and
        // must not bring the window back.
        CloseWindows();
        Answer(eServerAPIType.RequestSetGuildBattleEliteSquad, "OK");

        Assert.Equal(4, Guild.guildInfo.eliteSquad?.Length);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Opens the choice of those who fight with the master, selects some members, and confirms.</summary>
    static void ChooseSquad(params string[] members)
    {
        OpenWindow(eWindowType.GuildEliteBattleSelectMember);
        foreach (string member in members)
            Touch(Window.Find<PersonRow>(member).Object.GetComponentsInChildren<Toggle>().Single());
        // Sends the request if three members are selected, and leaves the answer to the test. With
        // fewer, the window stays and a message appears.
        Touch(Captions.SetEliteMembers);
    }

    /// <summary>Presses the back key, and touches the news of other players, which open a window of their own unless another one is busy.</summary>
    static void TryToLeaveSearch()
    {
        World.Current.PressBack();
        Toast.Instance.OnClick_News();
    }

    /// <summary>Lets a web page come in place of the answer about the ticket, as some networks do it, and closes the search.</summary>
    void LoseAnswerAboutTicket()
    {
        // Needs an open request for the ticket, so the search must have been brought to that step
        // before.
        AnswerWithWebPage(ConsumeGuildBattleTicket);
        CloseWindows();
    }

    /// <returns>The places of the two requests that save the formation among all requests.</returns>
    (int First, int Second) FindBothSavesOfFormation()
    {
        // The requests are listed in the order in which they were sent, so the smaller index
        // belongs to the earlier save.
        int[] saves = [.. play.Server.Requests.Index().Where(request => request.Item.IsFor(SaveGuildBattlePosition)).Select(request => request.Index)];
        // Tells at once if a save is missing or was sent twice. Otherwise the answers could go to
        // the wrong requests.
        Assert.Equal(2, saves.Length);
        return (saves[0], saves[1]);
    }

    /// <summary>Opens the window that searches for an opponent. From then on, it sends one request after the other.</summary>
    static void OpenSearch() => ShellPlay.Windows.Show(null, eWindowType.SearchGuildBattleProgress, RepresentativeHero, eGuildBattleScreen.BattleMenu);

    /// <summary>Opens the search, and lets the server agree to all steps before the given one.</summary>
    void SearchOpponent(eServerAPIType until, string opponent = "StormyAnvils")
    {
        OpenSearch();
        // Returning early leaves the request of this step unanswered, and the test decides what
        // becomes of it. Answering a step makes the window send the next one.
        if (until == CheckDoGuildBattle)
            return;
        Answer(CheckDoGuildBattle, "OK");
        if (until == SearchGuildBattle)
            return;
        // The window now asks for the ticket, and that request stays open. Answering it is what
        // starts the battle.
        Answer(SearchGuildBattle, new SearchGuildBattleResultClass { guildNo = 12, guildName = opponent });
    }

    /// <summary>Finds an opponent whose members have the user numbers 1 to 6.</summary>
    /// <returns>The user numbers of those who fight against the player, by their positions.</returns>
    static IEnumerable<int> MeetGuildWithSixMembers(eGuildBattleType battle, int[]? savedFormation)
    {
        // No server or window takes part: the match is built from the same kind of result that a
        // search brings. Without a saved formation, the whole position object is null and not just
        // its list.
        var opponent = new SearchGuildBattleResultClass
        {
            opponent = [.. Enumerable.Range(1, 6).Select(no => new SaveDataClass { _userSaveData = new UserSaveDataClass { no = no }.ToJson() })],
            opponentPosition = savedFormation is null ? null : new() { positionList = savedFormation },
        };
        // Empty positions are null in the list of enemies and become 0 here, so the result can be
        // compared with a formation number by number.
        return new GuildMatch(battle, opponent, eGuildBattleScreen.GuildHome).GetEnemyList().Select(enemy => enemy?.GetUserNo() ?? 0);
    }

    /// <summary>Starts a battle from the battle menu. The player's hero fights alone.</summary>
    void FightGuild(string name)
    {
        Player.SetHighestStageEver(eStageMode.Forest, 5000);
        GameManager.Instance.InitBG();
        OpenBattleMenu();
        // Answers the request that opening the menu has sent. The player's number is the sole one
        // in the formation, and so his hero has no companions.
        Answer(RequestGuildArmy, new GuildArmyInfoClass { position = new() { positionList = [DataManager.GetUserNo()] } });
        // The enemy is a fresh save, written as JSON and read back in the form in which the server
        // sends other players.
        SaveDataClass enemy = Json.Read<SaveDataClass>(new SaveData().ToJson());
        var opponent = new SearchGuildBattleResultClass { guildNo = 12, guildName = name, opponent = [enemy] };
        // Starts without a search, so no ticket is requested. BattleMenu is the screen to which
        // the game returns after the battle.
        GameManager.Instance.StartGuildBattle(new GuildMatch(RepresentativeHero, opponent, eGuildBattleScreen.BattleMenu));
        // Gives the battle time to begin. The tests look at the field, the camera and the labels
        // right after this method.
        Wait(seconds: 4f);
    }

    /// <summary>Makes the player the master of a guild with five members, and opens the page for guild battles in the battle menu.</summary>
    static void OpenBattleMenu(int tickets = 3)
    {
        // The guild has to exist before the page is shown, since showing it requests the members'
        // heroes and the guild's ranks. The callers rely on both requests being open afterwards.
        LeadGuild(memberCount: 5, tickets: tickets);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
    }

    /// <summary>
    /// Searched anew at each call, by the name of the kind of battle.
    /// </summary>
    static GuildBattleCard FindCardInMenu(eGuildBattleType battle) => PvPUI.Instance.Object.Find<GuildBattleCard>(Util.GetGuildBattleName(battle));

    /// <summary>Lets the server send the numbers of the current seasons.</summary>
    static void ReceiveSeasons(int representatives, int elite, int experience) => Receive(new GuildBattleInfoClass { seasonCount = [representatives, elite, experience] });

    /// <summary>
    /// Hands the seasons straight to the method that receives answers, so no request has to be
    /// open, and none of the server's requests is answered by it.
    /// </summary>
    static void Receive(GuildBattleInfoClass seasons) => Seasons.OnResult(GetGuildBattleInfo, eServerResult.OK, seasons);

    void LetSeasonsWait(float seconds)
    {
        // Updates the seasons alone, one frame's time after the other, while the rest of the game
        // stands still and sends nothing. The loop ends with the first frame that reaches the
        // given time, so it may exceed it by less than one frame.
        for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.DeltaTime)
            Seasons.Update();
    }
}
