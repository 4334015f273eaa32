/*
 * Tests the battle menu by touching its buttons and rows while the test itself plays the server.
 * ShellPlay provides the game and a server whose connection can be cut, whose requests are
 * recorded and whose answers a test sends or loses by hand. A typical test calls OpenMatches or a
 * helper built on it, sets tickets, nickname or connection, touches something, and reads the
 * window, the message or the row. An answer has to follow the step that makes the game request it,
 * so the menu is opened or the button touched first. The static shortcuts look the menu up again
 * at each use and show its present state.
 */
using System.Text.RegularExpressions;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>The buttons of the battle menu and of its list of matches: what they do, and what they say when they can't do it.</summary>
public sealed class PvPButtonTests : IDisposable
{
    /// <summary>
    /// The tests never compare with this text itself but with what Locale.Text makes of it. The
    /// placeholder takes the stage as formatted text, such as "1,000".
    /// </summary>
    const string ClearStageFirst = "{0} 스테이지를 클리어해야 합니다.";
    const string CanTakePart = "PvP 참여가 가능합니다.";
    const string VictoryNotCounted = "승리를 서버에 기록하지 못했습니다.";
    const string TimeLeft = "남은 시간";

    /// <summary>
    /// The test framework creates a new object of this class for each case, so each case gets a
    /// play of its own, which Dispose ends.
    /// </summary>
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static SceneObject Menu => PvPUI.Instance.Object;
    static SceneObject LevelsOfRaid => PvPUI.Instance.selectDungeonLevel.Object;
    static SceneObject ListOfRaids => Menu.GetComponentsInChildren<RaidMenu>().Single().Object;
    static TabControl Tabs => Menu.GetComponentsInChildren<TabControl>().First();
    /// <summary>
    /// Hidden rows are left out, and the filter runs again at each use: a count taken before a
    /// change has to be kept in a variable.
    /// </summary>
    static IEnumerable<PvPRow> Leagues => Menu.GetComponentsInChildren<PvPRow>().Where(league => league.Object.IsActive);

    public void Dispose() => play.Dispose();

    [Theory]
    //          icon       window
    [InlineData("book",    eWindowType.BattleLog)]
    [InlineData("gift",    eWindowType.PvPReward)]
    [InlineData("ranking", eWindowType.Ranking)]
    [InlineData("hero",    eWindowType.PlayerProfile)]
    [InlineData("target",  eWindowType.Training)]
    public void Each_tool_of_the_battle_menu_opens_its_window(string icon, eWindowType window)
    {
        OpenMatches();

        Menu.Touch(icon);

        Assert.Equal(window, ShownWindow);
    }

    [Theory]
    //          icon       window
    [InlineData("book",    eWindowType.None)]    // the log of battles
    [InlineData("ranking", eWindowType.None)]
    [InlineData("gift",    eWindowType.PvPReward)]
    [InlineData("hero",    eWindowType.PlayerProfile)]
    [InlineData("target",  eWindowType.Training)]
    public void Without_a_connection_only_rankings_and_logs_cant_be_opened(string icon, eWindowType window)
    {
        OpenMatches();
        // Cut after the menu has opened, so that just the touch on the tool meets the missing
        // connection.
        play.Server.Machine.IsOnline = false;

        Menu.Touch(icon);

        Assert.Equal(window, ShownWindow);
        // A tool that opens its window must not complain as well, so the expected message is empty
        // for those three.
        Assert.Equal(window == eWindowType.None ? Locale.Text(Messages.CheckConnection) : "", ShownMessage);
    }

    [Theory]
    [InlineData(ePvPMenu.PvP)]
    [InlineData(ePvPMenu.Raid)]
    [InlineData(ePvPMenu.GuildBattle)]
    public void The_battle_menu_opens_with_the_tab_that_was_used_last(ePvPMenu tab)
    {
        // Guild battles need a guild, so the player joins one before the menu opens. The other two
        // cases do the same without needing it.
        JoinGuild();
        OpenMatches();
        PvPUI.Instance.ShowTab(tab);

        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.PvP);

        // The values of ePvPMenu serve as indices of the tabs, so the order of the two has to stay
        // the same.
        Assert.Equal((int)tab, Tabs.GetActiveIndex());
    }

    [Theory]
    //          tab                   hasUsualTools
    [InlineData(ePvPMenu.PvP,         true)]
    [InlineData(ePvPMenu.Raid,        true)]
    [InlineData(ePvPMenu.GuildBattle, false)]
    public void Guild_battles_have_tools_of_their_own_in_place_of_the_usual_ones(ePvPMenu tab, bool hasUsualTools)
    {
        JoinGuild();
        OpenMatches();

        PvPUI.Instance.ShowTab(tab);

        // The sprite of the training tool stands for the whole set of usual tools.
        Assert.Equal(hasUsualTools, Menu.ShowsSprite("target"));
    }

    [Theory]
    [InlineData("back key")]
    [InlineData("touch on the tab")]
    public void The_levels_of_a_raid_cover_the_tabs_until_the_player_goes_back(string wayBack)
    {
        OpenLevelsOfRaid();
        // Recorded before the player goes back, because the three objects change their state then.
        // It is asserted below together with the state afterwards.
        bool areTabsCovered = LevelsOfRaid.IsActive && !Tabs.Object.IsActive && !ListOfRaids.IsActive;

        if (wayBack == "back key")
            DeviceManager.Instance.HandleBackKey();
        else
            PvPUI.Instance.ShowTab(ePvPMenu.Raid);

        Assert.True(areTabsCovered);
        Assert.False(LevelsOfRaid.IsActive);
        Assert.True(Tabs.Object.IsActive);
        Assert.True(ListOfRaids.IsActive);
    }

    [Fact]
    public void The_back_key_leads_from_the_levels_of_a_raid_to_the_list_of_raids_and_no_further()
    {
        OpenLevelsOfRaid();

        DeviceManager.Instance.HandleBackKey();

        // One press must be used up by the page with the levels. If it went further, the menu
        // would change or a window would open.
        Assert.Equal(eMainMenu.PvP, MainMenu.Instance.GetCurrentMenu());
        Assert.Equal(eWindowType.None, ShownWindow);    // The game doesn't ask whether to quit.
    }

    [Fact]
    public void During_the_mission_for_a_match_the_arrow_points_at_the_league_in_which_the_player_can_fight()
    {
        // Started before the menu opens, so that the arrow is already due when the leagues appear.
        // At stage 30 the player is far below stage 1,000, the limit of the beginners' league.
        MissionProgress.StartMission(eMissionID.BeginnerPvP);

        OpenMatches();
        Wait(seconds: 0.1f);

        Assert.True(SelectArrow.Instance.IsPointingAt(FindLeague(BeginnerDaily).SearchButton));
    }

    [Theory]
    [InlineData("the list of raids")]
    [InlineData("the levels of a raid, which were closed")]
    public void During_the_mission_for_a_match_the_arrow_leads_from_other_tabs_to_the_matches(string place)
    {
        MissionProgress.StartMission(eMissionID.BeginnerPvP);
        OpenMatches();

        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        if (place != "the list of raids")
        {
            PvPUI.Instance.ShowSelectDungeonLevel(Player.dungeonData.GetRaidList()[0]);
            // Removes the arrow that an earlier step may have left, so that the one found at the
            // end must have been set by going back.
            SelectArrow.Instance.Hide();
            DeviceManager.Instance.HandleBackKey();
        }
        // Gives the game a moment to place the arrow after the last change of the page.
        Wait(seconds: 0.1f);

        Assert.True(SelectArrow.Instance.IsPointingAt(Tabs.GetTabObject((int)ePvPMenu.PvP)));
    }

    [Theory]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket)]
    [InlineData(ePvPMenu.PvP, PvPTicket)]
    public void Each_tab_counts_the_tickets_that_its_battles_cost(ePvPMenu tab, eAssetType ticket)
    {
        OpenMatches();
        Own(ticket, 1);
        PvPUI.Instance.ShowTab(tab);
        string textAtFirst = FindTicketCounter().Read();

        Own(ticket, 2);    // A new one comes while the tab is open.
        // The counter follows the amount with some delay while the game runs. The tab isn't opened
        // again, so the counter has to notice the new ticket by itself.
        play.RunBattle(seconds: 0.7f);

        Assert.Equal(Util.GetAssetSprite(ticket), FindTicketCounter().Icon.SpriteName);
        // The text was kept before the second ticket came, because the counter itself shows 2 by
        // now. What follows the slash, the greatest number, is left open.
        Assert.StartsWith("1/", textAtFirst);
        Assert.StartsWith("2/", FindTicketCounter().Read());
    }

    [Theory]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket)]
    [InlineData(ePvPMenu.PvP, PvPTicket)]
    public void A_touch_on_the_counter_explains_the_tickets(ePvPMenu tab, eAssetType ticket)
    {
        OpenMatches();
        Own(ticket, 1);
        PvPUI.Instance.ShowTab(tab);

        Touch(FindTicketCounter());

        // The name tells the two kinds of ticket apart, and the "1/" below shows that the
        // explanation has the present amount too.
        Assert.Contains(Util.GetAssetName(ticket), ToolTip.Instance.Read());
        Assert.Contains("1/", ToolTip.Instance.Read());
    }

    /// <summary>
    /// The first two cases differ in the amount alone, and the third shows that a missing ticket
    /// isn't enough on a tab for matches.
    /// </summary>
    [Theory]
    //          tab               ticket         amount  canBuy
    [InlineData(ePvPMenu.Dungeon, DungeonTicket, 1,      true)]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket, 9,      false)]    // none is missing
    [InlineData(ePvPMenu.PvP,     PvPTicket,     1,      false)]
    public void Only_missing_tickets_for_dungeons_can_be_bought(ePvPMenu tab, eAssetType ticket, int amount, bool canBuy)
    {
        OpenMatches();
        Own(ticket, amount);

        PvPUI.Instance.ShowTab(tab);

        Assert.Equal(canBuy, Menu.ShowsSprite("plus"));
    }

    [Fact]
    public void In_a_league_for_which_the_player_hasnt_come_far_enough_the_search_says_which_stage_he_needs()
    {
        // Stage 999 is one short of the 1,000 that this league asks for, so the test stands right
        // at the limit.
        OpenMatchesWithTicketAndNickname(highestStage: 999);

        Touch(FindLeague(IntermediateDaily).SearchButton);

        Assert.Equal(Locale.Text(ClearStageFirst, "1,000"), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.False(IsScreenLocked);
    }

    [Fact]
    public void Without_a_connection_no_search_for_an_opponent_begins_and_a_message_says_why()
    {
        OpenMatchesWithTicketAndNickname();
        // Stage, nickname and ticket are all in order, so nothing but the connection can stop the
        // search.
        play.Server.Machine.IsOnline = false;

        Touch(FindLeague(Normal).SearchButton);

        Assert.Equal(Locale.Text(Messages.CheckConnection), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.False(IsScreenLocked);
    }

    [Fact]
    public void Without_a_ticket_the_search_for_an_opponent_says_that_one_is_missing()
    {
        OpenMatchesWithTicketAndNickname();
        // Takes away the ticket that the helper has just given, and leaves the other conditions
        // fulfilled.
        Own(PvPTicket, 0);

        Touch(FindLeague(Normal).SearchButton);

        Assert.Equal(eWindowType.NotEnoughAssetConfirm, ShownWindow);
        // The window takes the place of a message here, unlike the refusals for the stage and the
        // connection.
        Assert.Empty(ShownMessage);
        Assert.False(IsScreenLocked);
    }

    [Fact]
    public void Before_his_first_match_the_player_chooses_a_nickname_and_then_reads_that_he_can_take_part()
    {
        OpenMatchesWithTicketAndNickname();
        Player.userSaveData.settingNickname = false;

        Touch(FindLeague(Normal).SearchButton);
        eWindowType firstWindow = ShownWindow;
        // Closes the window as if the player had confirmed his name. Which window it was has to be
        // read before that.
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        Wait(seconds: 0.2f);

        Assert.Equal(eWindowType.SettingUserInfo, firstWindow);
        Assert.Equal(Locale.Text(CanTakePart), ShownMessage);
        Assert.False(IsScreenLocked);
    }

    [Fact]
    public void Until_the_server_has_said_when_the_seasons_end_the_leagues_show_a_dash_in_place_of_the_time_left()
    {
        OpenMatches();
        int leaguesWithDashAtFirst = Leagues.Count(HasDashAsTimeLeft);

        SendSeasons();
        // Opens the list again after the answer, so that the rows are checked as a returning
        // player finds them.
        OpenMatches();

        // With seven rows, for instance, six dashes are expected at first and none after the
        // answer.
        int leaguesWithSeasons = Leagues.Count() - 1;    // Normal matches have none.
        Assert.Equal(leaguesWithSeasons, leaguesWithDashAtFirst);
        Assert.DoesNotContain(Leagues, HasDashAsTimeLeft);

        static bool HasDashAsTimeLeft(PvPRow league) => league.Read().Contains(Phrase.NameAndValue(Locale.Text(TimeLeft), "-"));
    }

    [Fact]
    public void A_button_beside_the_leagues_loads_the_players_ranks()
    {
        OpenMatches();

        Touch(FindRefreshButton());
        // The touch has to come first: it sends the request that this answers.
        SendRankInAllLeagues(12);

        Assert.All(Leagues, league => Assert.Contains(Phrase.Rank(12), league.Read()));
    }

    [Fact]
    public void The_button_that_loads_the_players_ranks_also_requests_the_seasons()
    {
        OpenMatches();
        SendSeasons();
        // Opening the menu has already requested the seasons, so the test counts from here and
        // expects exactly one more.
        int previousRequests = play.Server.CountRequests(eServerAPIType.GetPvPInfo);

        Touch(FindRefreshButton());

        Assert.Equal(previousRequests + 1, play.Server.CountRequests(eServerAPIType.GetPvPInfo));
    }

    [Theory]
    [InlineData("answers")]
    [InlineData("doesn't answer")]
    public void The_players_ranks_can_be_requested_again_after_some_seconds_also_if_the_server_hasnt_answered(string server)
    {
        OpenMatches();

        Touch(FindRefreshButton());
        if (server == "answers")
            play.Server.Answer(eServerAPIType.GetRefreshMyPvPInfo, new MyPvPInfoClass());
        else
            play.Server.LoseAnswer(eServerAPIType.GetRefreshMyPvPInfo);
        // Kept at once, because the message needn't be on the screen any longer after six seconds
        // of waiting.
        string message = ShownMessage;
        Wait(seconds: 4f);
        // Checked after 4 and after 6 seconds in all, so the pause may end anywhere between the
        // two without failing the test.
        bool isEnabledTooEarly = FindRefreshButton().IsEnabled;
        Wait(seconds: 2f);

        Assert.Equal(server == "answers" ? "" : Locale.Text(Messages.Error), message);
        Assert.False(isEnabledTooEarly);
        Assert.True(FindRefreshButton().IsEnabled);
    }

    [Fact]
    public void Without_a_connection_a_message_says_so_and_the_players_ranks_can_be_requested_again_at_once()
    {
        OpenMatches();
        play.Server.Machine.IsOnline = false;

        Touch(FindRefreshButton());

        Assert.Equal(Locale.Text(Messages.CheckConnection), ShownMessage);
        // No wait precedes this: a request that never left must not start the pause that follows a
        // sent one.
        Assert.True(FindRefreshButton().IsEnabled);
    }

    /// <summary>While the player has all tickets that he can have, no new ones come.</summary>
    [Theory]
    //          missingTickets  marked leagues
    [InlineData(0,              new[] { BeginnerDaily })]
    [InlineData(1,              new ePvPType[0])]
    public void A_red_dot_leads_to_the_daily_league_while_the_player_has_all_tickets_for_matches(int missingTickets, ePvPType[] markedLeagues)
    {
        MissionManager.Instance.SkipAllMissions();
        // Keeps dungeon tickets out of the result, since HasMark below is asked of the whole menu
        // and not of a league. Missions are skipped for the same reason.
        Own(DungeonTicket, 0);
        // Counts down from the greatest number instead of naming it: with a limit of 5, one
        // missing ticket would mean 4.
        Own(PvPTicket, Player.userSaveData.GetMaxTicketCount(PvPTicket) - missingTickets);

        OpenMatches();
        Wait(seconds: 1f);

        // The sequences are compared as a whole, so a dot on any further league fails the test as
        // well.
        Assert.Equal(markedLeagues, Leagues.Where(league => league.SearchButton.ShowsMark()).Select(league => league.PvPType));
        Assert.Equal(markedLeagues.Length > 0, PvPUI.Instance.HasMark());
    }

    /// <summary>Each explanation names the reward or the duration, and the stages that decide who can take part.</summary>
    [Theory]
    //          league             numbers
    [InlineData(Normal,            "20,000")]                // gold
    [InlineData(Season,            "7")]                     // days
    [InlineData(BeginnerDaily,     "1,000 24")]              // stage, hours
    [InlineData(IntermediateDaily, "1,000 5,000 24")]        // first stage, last stage, hours
    [InlineData(ExpertDaily,       "5,000 20,000 24")]
    [InlineData(MasterDaily,       "20,000 100,000 24")]
    [InlineData(ProDaily,          "100,000 24")]
    public void Each_league_explains_its_rules(ePvPType league, string numbers)
    {
        OpenMatches();

        FindLeague(league).Touch("question");

        // The pattern takes a digit and all digits and commas after it, so "1,000" stays one
        // number. A text that names stage 1,000 and then 24 hours gives "1,000 24". Each number in
        // the window counts, so an additional one fails the test.
        Assert.Equal(numbers, string.Join(' ', Regex.Matches(WindowText, @"\d[\d,]*")));
    }

    /// <summary>Once a day, the player can show respect to the leader of the season.</summary>
    [Theory]
    //          isHidingAllowed  hasShownRespect  isLeaderShown
    [InlineData(false,           true,            true)]
    [InlineData(true,            true,            false)]
    [InlineData(true,            false,           true)]
    public void An_option_hides_the_leader_of_the_season_after_the_days_respect(bool isHidingAllowed, bool hasShownRespect, bool isLeaderShown)
    {
        GameOption.SetOptionValue(eOptionType.SeasonBestUserDisplay, isHidingAllowed ? 1 : 0);
        // Set before the menu opens. The leader is hidden only if the option is on and the respect
        // is from today; the second and third case differ in this alone.
        Player.userSaveData.respectTime = hasShownRespect ? Util.Now() : "";

        SceneObject leader = OpenMatchesWithLeader();

        Assert.Equal(isLeaderShown, leader.IsActive);
    }

    [Fact]
    public void When_the_player_comes_back_to_the_matches_after_the_days_respect_the_option_hides_the_leader_at_once()
    {
        GameOption.SetOptionValue(eOptionType.SeasonBestUserDisplay, 1);
        SceneObject leader = OpenMatchesWithLeader();
        // The object shows its present state, so the value before the change has to be kept.
        bool isShownBefore = leader.IsActive;

        Player.userSaveData.respectTime = Util.Now();
        // The tab is open already. Showing it again has to decide anew whether the leader is
        // hidden.
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);

        Assert.True(isShownBefore);
        Assert.False(leader.IsActive);
    }

    [Fact]
    public void A_touch_on_the_leader_of_the_season_opens_his_profile()
    {
        SceneObject leader = OpenMatchesWithLeader();

        Touch(leader);

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    [Theory]
    //          reported victory                   request for the new rank
    [InlineData(eServerAPIType.SendPvPWin,         eServerAPIType.GetMyPvPInfo)]
    [InlineData(eServerAPIType.SendGuildBattleWin, eServerAPIType.RequestGuildCurrentBattleInfo)]
    public void When_the_server_has_counted_a_victory_the_game_asks_for_the_new_rank(eServerAPIType victory, eServerAPIType rankRequest)
    {
        // The menu isn't opened in this test, so the additional request has to come from the
        // handling of the result and not from a list that is being shown.
        int previousRequests = play.Server.CountRequests(rankRequest);

        AnswerReport(victory, eServerResult.OK);

        Assert.Equal(previousRequests + 1, play.Server.CountRequests(rankRequest));
        Assert.Empty(ShownMessage);
    }

    /// <summary>The server may have counted the victory although its answer got lost.</summary>
    [Theory]
    //          reported victory                   request for the new rank
    [InlineData(eServerAPIType.SendPvPWin,         eServerAPIType.GetMyPvPInfo)]
    [InlineData(eServerAPIType.SendGuildBattleWin, eServerAPIType.RequestGuildCurrentBattleInfo)]
    public void When_the_server_hasnt_confirmed_a_victory_the_player_is_told_and_the_game_still_asks_for_the_new_rank(
        eServerAPIType victory, eServerAPIType rankRequest)
    {
        int previousRequests = play.Server.CountRequests(rankRequest);

        // Differs from the confirmed victory in the result alone: the request for the rank stays
        // the same, and the message is added.
        AnswerReport(victory, eServerResult.ERROR);

        Assert.Equal(previousRequests + 1, play.Server.CountRequests(rankRequest));
        Assert.Equal(Locale.Text(VictoryNotCounted), ShownMessage);
    }

    [Fact]
    public void The_name_beside_a_guild_battle_opens_the_opposing_guild()
    {
        const int opposingGuild = 9, emblem = 1;
        OpponentInfoUI.Instance.ShowGuild(opposingGuild, emblem, "IvyGate");

        // Single also checks that beside a guild there is exactly one button to touch.
        Touch(OpponentInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().Single());

        Assert.True(OpponentInfoUI.Instance.Object.ShowsSprite(Util.GetGuildIcon(emblem)));
        Assert.Equal(eWindowType.GuildDetailInfo, ShownWindow);
        // The test sends no answer with the guild's details, so the request is what shows which
        // guild was opened. The last one is taken in case others went before.
        ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.RequestGuildDetailInfo));
        Assert.Contains($"\"guildNo\":{opposingGuild}", request.Data);
    }

    static void OpenMatches(int highestStage = 30)
    {
        // The stage is set before the menu opens, so that the leagues are built for it. ShowTab is
        // needed because the menu opens with the tab that was used last.
        Player.SetClearedStageLevel(highestStage);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    /// <summary>Opens the list of leagues for a player who has all that a search for an opponent needs.</summary>
    static void OpenMatchesWithTicketAndNickname(int highestStage = 999)
    {
        // Ticket and nickname are set after opening, since the search looks at them when its
        // button is touched. A test can therefore take one of them away again before its touch.
        OpenMatches(highestStage);
        Player.userSaveData.settingNickname = true;
        Own(PvPTicket, 1);
    }

    /// <summary>
    /// The lock is the loading screen. The tests of refused searches check it because a refusal
    /// must leave the game usable.
    /// </summary>
    static bool IsScreenLocked => LoadingManager.Instance.Object.ActiveSelf;

    /// <summary>Opens the page on which the player chooses how difficult the first raid is.</summary>
    static void OpenLevelsOfRaid()
    {
        OpenMatches(highestStage: 1000);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        // Needs at least one raid in the list, and the tab for raids has to be shown first, since
        // the levels take the place of its list.
        PvPUI.Instance.ShowSelectDungeonLevel(Player.dungeonData.GetRaidList()[0]);
    }

    /// <summary>
    /// Ranks are looked up by the type of match, so the array needs an entry at the index of each
    /// league shown.
    /// </summary>
    void SendRankInAllLeagues(int rank) =>
        play.Server.Answer(eServerAPIType.GetRefreshMyPvPInfo, new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(rank, 9)] });

    /// <summary>Lets the game know how its report of a victory has ended.</summary>
    static void AnswerReport(eServerAPIType victory, eServerResult result)
    {
        // Hands the result straight to the game's handler, without a battle or a sent report. The
        // short wait lets the requests and messages that follow from it appear.
        GameManager.Instance.OnResult(victory, result, "");
        Wait(seconds: 0.2f);
    }

    /// <summary>Opens the list of leagues, above which the server shows the leader of the season.</summary>
    SceneObject OpenMatchesWithLeader()
    {
        // Done before the menu opens, so that no mission plays a part in what the menu shows.
        MissionManager.Instance.SkipAllMissions();
        OpenMatches();
        play.Server.Answer(eServerAPIType.RequestSeasonBestUser, new SeasonBestUserClass { userNo = 5, nickname = "Mirael" });
        // The row is found even while it is hidden, which lets the tests ask for IsActive.
        return Menu.GetComponentsInChildren<SeasonBestRow>().Single().Object;
    }

    /// <summary>Answers for the server that the seasons of all leagues end tomorrow.</summary>
    void SendSeasons() =>
        play.Server.Answer(eServerAPIType.GetPvPInfo, new PvPInfoClass { seasonFinishDate = [.. Enumerable.Repeat(Util.GetAddDayTime(1), 7)] });

    /// <summary>
    /// The player's own guild is number 7, different from the opposing guild 9 in the test of guild
    /// battles.
    /// </summary>
    static void JoinGuild() => Player.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });

    /// <summary>
    /// Throws if the league has no visible row or more than one, so a test can't go on with the
    /// wrong row.
    /// </summary>
    static PvPRow FindLeague(ePvPType type) => Leagues.Single(league => league.PvPType == type);

    /// <summary>
    /// The menu can hold more counters than the one in use, so the hidden ones have to be left out
    /// before Single.
    /// </summary>
    static TicketCounter FindTicketCounter() => Menu.GetComponentsInChildren<TicketCounter>().Single(counter => counter.Object.IsActive);

    /// <summary>
    /// The button is looked up from the first visible league, so it can be found only while the
    /// list of leagues is shown.
    /// </summary>
    static KitButton FindRefreshButton() => Leagues.First().FindButton("refresh");
}
