using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>The tab with the matches against other players: the list of leagues, its requests to the server, and the search for an opponent.</summary>
public class PvPMenuTests
{
    const string OwnRank = "현재 내 순위";
    const string TimeLeft = "남은 시간";

    static DataManager Data => DataManager.Instance;
    static TabControl Tabs => PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First();

    /// <summary>The visible rows of the list. Each is a league with a button that searches for an opponent.</summary>
    static IEnumerable<PvPRow> Leagues => PvPUI.Instance.Object.GetComponentsInChildren<PvPRow>().Where(league => league.Object.IsActive);

    /// <summary>Leagues for players who haven't come so far aren't shown any more.</summary>
    [Theory]
    //          stage    league in which the player can fight, and the leagues above it
    [InlineData(999,     BeginnerDaily, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily)]
    [InlineData(1000,    IntermediateDaily, ExpertDaily, MasterDaily, ProDaily)]
    [InlineData(19_999,  ExpertDaily, MasterDaily, ProDaily)]
    [InlineData(100_000, ProDaily)]
    public void The_highest_stage_decides_in_which_daily_league_the_player_can_fight(int highestStage, ePvPType openLeague, params ePvPType[] higherLeagues)
    {
        using var play = new ShellPlay();

        OpenMatches(highestStage);

        Assert.Equal([Normal, Season, openLeague, .. higherLeagues], Leagues.Select(league => league.PvPType));
        Assert.Equal([Normal, Season, openLeague], Leagues.Where(CanSearch).Select(league => league.PvPType));
    }

    [Fact]
    public void Until_the_server_has_sent_the_players_ranks_each_league_shows_a_dash()
    {
        using var play = new ShellPlay();

        OpenMatches(highestStage: 30);

        Assert.All(Leagues, league => Assert.Contains(Phrase.NameAndValue(Locale.Text(OwnRank), "-"), league.Read()));
    }

    [Fact]
    public void All_leagues_but_the_normal_one_say_how_long_their_season_lasts()
    {
        using var play = new ShellPlay();

        OpenMatches(highestStage: 30);

        Assert.Equal([Normal], Leagues.Where(league => !league.Read().Contains(Locale.Text(TimeLeft))).Select(league => league.PvPType));
    }

    [Fact]
    public void Between_two_seasons_only_the_daily_leagues_are_closed()
    {
        using var play = new ShellPlay();
        OpenMatches(highestStage: 30);

        Data.commonData.pvpInfo.seasonFinishDate = RepeatForLeagues(Util.GetAddTime(-5));
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);

        Assert.Equal([Normal, Season], Leagues.Where(CanSearch).Select(league => league.PvPType));
    }

    [Fact]
    public void A_league_names_the_stage_that_it_needs_until_the_player_has_cleared_it_and_then_the_price_of_a_match()
    {
        using var play = new ShellPlay();
        OpenMatches(highestStage: 99_999);
        string buttonBefore = FindLeague(ProDaily).SearchButton.Read();

        OpenMatches(highestStage: 100_000);

        Assert.Contains("100,000", buttonBefore);
        Assert.Equal(["1"], FindLeague(ProDaily).SearchButton.GetVisibleTexts().Except([Locale.Text(Captions.SearchPvP)]));    // a ticket
    }

    /// <summary>The time that he spends on other tabs doesn't count.</summary>
    [Fact]
    public void While_the_player_looks_at_the_matches_the_game_asks_for_his_ranks_every_half_minute()
    {
        using var play = new ShellPlay();
        OpenMatches(highestStage: 30);

        ChangeTabs(play, times: 5, secondsAtMatches: 5f);    // 25 seconds in all
        int requestsInFirstHalfMinute = play.Server.CountRequests(eServerAPIType.GetMyPvPInfo);
        play.RunBattle(seconds: 10f);

        Assert.Equal(1, requestsInFirstHalfMinute);
        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.GetMyPvPInfo));
    }

    [Fact]
    public void Each_look_at_the_matches_shows_the_present_leader_of_the_season()
    {
        using var play = new ShellPlay();
        MissionManager.Instance.SkipAllMissions();
        OpenMatches(highestStage: 30);
        SendLeader(play, "Mirael");

        ChangeTabs(play, times: 1, secondsAtMatches: 5f);
        SendLeader(play, "Olgan");

        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.RequestSeasonBestUser));
        Assert.Contains("Olgan", PvPUI.Instance.Read());
        Assert.DoesNotContain("Mirael", PvPUI.Instance.Read());
    }

    [Fact]
    public void When_the_player_comes_back_to_the_matches_the_list_is_where_he_left_it()
    {
        using var play = new ShellPlay();
        OpenMatches(highestStage: 30);
        ScrollPanel list = PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single().Object.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(90f);

        ChangeTabs(play, times: 1, secondsAtMatches: 5f);

        Assert.Equal(90f, list.Offset);
    }

    /// <summary>The answer gets lost, or it still describes the old season, because the server's clock is a little behind.</summary>
    [Theory]
    [InlineData("lost")]
    [InlineData("old season")]
    public void If_the_next_season_hasnt_come_the_game_asks_for_it_again_after_a_pause(string answer)
    {
        using ShellPlay play = StartAtEndOfSeason();

        if (answer == "lost")
            Answer(play, eServerAPIType.GetPvPInfo, "", error: "gone");
        else
            SendSeason(play, remainingSeconds: 0);

        Assert.False(AsksForSeason(play, withinSeconds: 10));
        Assert.True(AsksForSeason(play, withinSeconds: 65));
    }

    [Fact]
    public void As_soon_as_the_game_knows_the_next_season_it_stops_asking()
    {
        using ShellPlay play = StartAtEndOfSeason();

        SendSeason(play, remainingSeconds: 900);

        Assert.False(AsksForSeason(play, withinSeconds: 75));
    }

    /// <summary>The daily leagues begin anew, the long season goes on.</summary>
    [Fact]
    public void The_players_rank_in_a_league_disappears_with_the_leagues_season()
    {
        using ShellPlay play = OpenMatchesWithRank(3);

        BeginNextDailySeason(play);

        Assert.Equal("-", GetShownRank(BeginnerDaily));
        Assert.Equal(Phrase.Rank(3), GetShownRank(Season));
        Assert.Equal(Phrase.Rank(3), GetShownRank(Normal));    // has no seasons
    }

    [Fact]
    public void When_a_season_begins_the_game_asks_once_for_the_players_new_ranks()
    {
        using ShellPlay play = OpenMatchesWithRank(3);
        int previousRequests = play.Server.CountRequests(eServerAPIType.GetMyPvPInfo);

        BeginNextDailySeason(play);

        Assert.Equal(previousRequests + 1, play.Server.CountRequests(eServerAPIType.GetMyPvPInfo));
    }

    [Fact]
    public void A_new_rank_appears_while_the_player_looks_at_the_list()
    {
        using ShellPlay play = OpenMatchesWithRank(3);

        ReceiveRank(4);
        play.RunBattle(seconds: 1f);

        Assert.Equal(Phrase.Rank(4), GetShownRank(Normal));
    }

    [Theory]
    //          isMember  opened tab
    [InlineData(true,     ePvPMenu.GuildBattle)]
    [InlineData(false,    ePvPMenu.PvP)]
    public void Only_members_of_a_guild_can_choose_its_battles(bool isMember, ePvPMenu openedTab)
    {
        using var play = new ShellPlay();
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = isMember ? 7 : 0 });
        OpenMatches(highestStage: 30);

        Touch(Tabs.GetTabObject((int)ePvPMenu.GuildBattle));

        Assert.Equal((int)openedTab, Tabs.GetActiveIndex());
        Assert.Equal(isMember ? "" : Locale.Text(Messages.JoinGuildFirst), ShownMessage);
    }

    /// <summary>The guild's master can admit him at any time.</summary>
    [Fact]
    public void A_player_who_is_admitted_to_a_guild_while_he_looks_at_the_matches_can_choose_its_battles()
    {
        using var play = new ShellPlay();
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 0 });
        OpenMatches(highestStage: 30);
        bool couldChooseBefore = CanChooseGuildBattles();

        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 8 });
        play.RunBattle(seconds: 0.7f);

        Assert.False(couldChooseBefore);
        Assert.True(CanChooseGuildBattles());
    }

    /// <summary>The guild's master can dismiss him at any time.</summary>
    [Fact]
    public void A_player_who_has_to_leave_his_guild_while_he_looks_at_its_battles_is_led_to_another_tab()
    {
        using var play = new ShellPlay();
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        OpenMatches(highestStage: 30);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);

        Data.userData.userGuildData.Leave();
        play.RunBattle(seconds: 0.7f);

        Assert.NotEqual((int)ePvPMenu.GuildBattle, Tabs.GetActiveIndex());
        Assert.False(CanChooseGuildBattles());
    }

    [Fact]
    public void A_player_who_has_left_his_guild_since_he_looked_at_its_battles_comes_back_to_another_tab()
    {
        using var play = new ShellPlay();
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        OpenMatches(highestStage: 30);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        OpenTab(eMainMenu.Hero);

        Data.userData.userGuildData.Leave();
        OpenTab(eMainMenu.PvP);

        Assert.NotEqual((int)ePvPMenu.GuildBattle, Tabs.GetActiveIndex());
    }

    /// <summary>Without a ticket, the buttons are grey but work: a touch explains where tickets come from.</summary>
    [Theory]
    //          tab                   tickets  colour
    [InlineData(ePvPMenu.PvP,         0,       "grey")]
    [InlineData(ePvPMenu.PvP,         1,       "green")]
    [InlineData(ePvPMenu.GuildBattle, 0,       "grey")]
    [InlineData(ePvPMenu.GuildBattle, 1,       "green")]
    public void The_buttons_that_search_for_an_opponent_are_green_while_the_player_has_a_ticket(ePvPMenu tab, int tickets, string colour)
    {
        using var play = new ShellPlay();
        Own(eAssetType.PvPTicket, tickets);
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, battleTicketCount = tickets });
        OpenTab(eMainMenu.PvP);

        PvPUI.Instance.ShowTab(tab);
        Wait(seconds: 0.1f);

        KitButton[] searchButtons = FindSearchButtons();
        Assert.NotEmpty(searchButtons);
        Assert.All(searchButtons, button => Assert.Equal(colour == "green" ? "button price" : "button secondary", button.BackgroundName));
    }

    [Fact]
    public void A_match_costs_one_ticket_in_each_league_in_which_the_player_can_fight()
    {
        using var play = new ShellPlay();
        Own(eAssetType.PvPTicket, 1);

        OpenMatches(highestStage: 30);

        KitButton[] openLeagues = [.. FindSearchButtons().Where(button => button.IsEnabled)];
        Assert.NotEmpty(openLeagues);
        Assert.All(openLeagues, button => Assert.Equal(1, button.Object.GetRequiredComponent<PriceButton>().Price));
    }

    [Theory]
    [InlineData(ePvPMenu.PvP)]
    [InlineData(ePvPMenu.GuildBattle)]
    public void Above_the_matches_the_player_sees_the_honour_that_he_can_win_there(ePvPMenu tab)
    {
        using var play = new ShellPlay();
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        OpenTab(eMainMenu.PvP);

        PvPUI.Instance.ShowTab(tab);
        Wait(seconds: 0.1f);

        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.HonorPoint));
    }

    [Theory]
    //          answer            window                  message
    [InlineData("refuses",        eWindowType.SimpleOK,   "")]    // The window says why.
    [InlineData("isn't reached",  eWindowType.None,       Messages.CheckConnection)]
    public void After_a_failed_search_the_player_can_search_again(string server, eWindowType window, string message)
    {
        using ShellPlay play = SearchUntilRequest();
        bool couldSearchMeanwhile = Leagues.Any(CanSearch);

        Answer(play, eServerAPIType.SearchPvP, "", error: server == "refuses" ? "409" : "offline");

        Assert.False(couldSearchMeanwhile);
        Assert.Contains(Leagues, CanSearch);
        Assert.False(IsScreenLocked());
        Assert.Equal(window, ShownWindow);
        Assert.Equal(message.Length == 0 ? "" : Locale.Text(message), ShownMessage);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
    }

    /// <summary>
    /// The server counts a match that nobody fights as lost. So the screen stays locked until the server has answered the search,
    /// even when the player tries to quit the game meanwhile and that fails.
    /// </summary>
    [Fact]
    public void The_screen_stays_locked_during_a_search_when_quitting_has_failed()
    {
        using ShellPlay play = SearchUntilRequest();

        QuitWithoutSuccess(play);
        bool isLockedAfterwards = IsScreenLocked();
        Answer(play, eServerAPIType.SearchPvP, "", error: "offline");

        Assert.True(isLockedAfterwards);
        Assert.False(IsScreenLocked());
    }

    /// <summary>Before a search, the game saves the player, and would wait a minute for the server's answer to that.</summary>
    [Fact]
    public void A_search_locks_the_screen_only_for_some_seconds_when_the_server_doesnt_answer()
    {
        using ShellPlay play = StartSearch();
        bool isLockedAtFirst = IsScreenLocked();

        Wait(seconds: 6f);

        Assert.True(isLockedAtFirst);
        Assert.False(IsScreenLocked());
        Assert.Contains(Leagues, CanSearch);
    }

    static bool CanChooseGuildBattles() => Tabs.GetTabObject((int)ePvPMenu.GuildBattle).GetRequiredComponent<Button>().CanClick;

    static bool IsScreenLocked() => LoadingManager.Instance.Object.ActiveSelf;

    static PvPRow FindLeague(ePvPType type) => Leagues.Single(league => league.PvPType == type);

    /// <summary>The buttons of the leagues, or those of the guild's battles.</summary>
    static KitButton[] FindSearchButtons()
    {
        IEnumerable<KitButton> buttons = PvPUI.Instance.Object.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive);
        return [.. buttons.Where(button => button.HasCaption(Captions.SearchPvP) || button.HasCaption(Captions.Search))];
    }

    /// <summary>Looks at the raids for twenty seconds and then at the matches again.</summary>
    static void ChangeTabs(ShellPlay play, int times, float secondsAtMatches)
    {
        for (int i = 0; i < times; i++)
        {
            PvPUI.Instance.ShowTab(ePvPMenu.Raid);
            play.RunBattle(seconds: 20f);
            PvPUI.Instance.ShowTab(ePvPMenu.PvP);
            play.RunBattle(secondsAtMatches);
        }
    }

    static void SendLeader(ShellPlay play, string nickname) =>
        play.Server.Answer(eServerAPIType.RequestSeasonBestUser, new SeasonBestUserClass { userNo = nickname.Length, nickname = nickname });

    /// <summary>The game saves before it ends. The server can't be reached for that, so a window asks what to do.</summary>
    static void QuitWithoutSuccess(ShellPlay play)
    {
        Quitting.Instance.Start();
        Wait(seconds: 0.2f);
        Answer(play, eServerAPIType.JustCheckConnect, "OK");
        Answer(play, eServerAPIType.SaveUserData, "", error: "offline");
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        CloseWindows();
    }

    static void OpenMatches(int highestStage)
    {
        Data.userData.SetClearedStageLevel(highestStage);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    static bool CanSearch(PvPRow league) => league.SearchButton.GetRequiredComponent<KitButton>().Button.CanClick;

    /// <summary>Starts a search, and answers for the server until the game has saved the player and requests an opponent.</summary>
    static ShellPlay SearchUntilRequest()
    {
        ShellPlay play = StartSearch();

        // The search checks the connection, and then the save does so again.
        Answer(play, eServerAPIType.JustCheckConnect, "OK");
        Answer(play, eServerAPIType.JustCheckConnect, "OK");
        Answer(play, eServerAPIType.SaveUserData, "OK");
        return play;
    }

    static ShellPlay StartSearch()
    {
        var play = new ShellPlay();
        OpenMatches(highestStage: 30);
        Data.userData.loadingState = eLoadingDataResult.Done;
        Data.userData.userSaveData.settingNickname = true;
        Own(eAssetType.PvPTicket, 1);
        Touch(Leagues.First().SearchButton);
        Wait(seconds: 0.2f);
        return play;
    }

    /// <summary>Creates a list with the same end of the season for all seven leagues.</summary>
    static string[] RepeatForLeagues(string finishDate) => [.. Enumerable.Repeat(finishDate, 7)];

    static void Answer(ShellPlay play, eServerAPIType mode, string text, string? error = null)
    {
        play.Server.Answer(mode, text, error);
        Wait(seconds: 0.2f);
    }

    /// <summary>Starts the game, and waits until it asks for the season after the one that has just ended.</summary>
    static ShellPlay StartAtEndOfSeason()
    {
        var play = new ShellPlay();
        SendSeason(play, remainingSeconds: 30);
        Wait(seconds: 30f);
        Assert.True(AsksForSeason(play, withinSeconds: 65));
        return play;
    }

    static void SendSeason(ShellPlay play, int remainingSeconds)
    {
        string[] ends = RepeatForLeagues(Util.GetAddTime(remainingSeconds));
        Answer(play, eServerAPIType.GetPvPInfo, Json.Write(new PvPInfoClass { seasonFinishDate = ends }).ToZip());
    }

    /// <summary>Waits until the game asks the server for the season, or until the time is over.</summary>
    static bool AsksForSeason(ShellPlay play, int withinSeconds)
    {
        int previousRequests = play.Server.CountRequests(eServerAPIType.GetPvPInfo);
        for (int second = 0; second < withinSeconds; second++)
        {
            Wait(seconds: 1f);
            if (play.Server.CountRequests(eServerAPIType.GetPvPInfo) > previousRequests)
                return true;
        }
        return false;
    }

    /// <summary>Opens the list of leagues for a player who has the same rank in all of them.</summary>
    static ShellPlay OpenMatchesWithRank(int rank)
    {
        var play = new ShellPlay();
        OpenMatches(highestStage: 30);
        SendSeasonNumbers(play, dailySeason: 8);
        ReceiveRank(rank);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        return play;
    }

    static void ReceiveRank(int rank) => Data.userData.userSaveData.SetMyPvPInfo(new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(rank, 9)] });

    static void BeginNextDailySeason(ShellPlay play)
    {
        Data.commonData.pvpInfo.RequestSeasons();
        SendSeasonNumbers(play, dailySeason: 9);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    static void SendSeasonNumbers(ShellPlay play, int dailySeason)
    {
        int[] numbers = [2, dailySeason, dailySeason, dailySeason, 1, dailySeason, dailySeason];
        Answer(play, eServerAPIType.GetPvPInfo, Json.Write(new PvPInfoClass { seasonCount = numbers }).ToZip());
    }

    /// <summary>Reads the rank from a line such as "Rank: 3" above the league's other facts.</summary>
    static string GetShownRank(ePvPType league)
    {
        SceneObject row = Leagues.Single(row => row.PvPType == league).Object;
        string firstLine = row.GetComponentsInChildren<Label>().ElementAt(1).Text.Split('\n')[0];
        return firstLine.Split(": ")[1];
    }
}
