using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the tab with the matches against other players: the list of leagues, its requests to the server, and the search for an opponent.</summary>
public class PvPMenuTests
{
    static DataManager Data => DataManager.Instance;

    /// <summary>The visible rows of the list. Each is a league with a button that searches for an opponent.</summary>
    static IEnumerable<PvPRow> Leagues => PvPUI.Instance.Object.GetComponentsInChildren<PvPRow>().Where(league => league.Object.IsActive);

    [Theory]
    [InlineData(999, BeginnerDaily, new[] { Normal, Season, BeginnerDaily, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily })]
    [InlineData(1000, IntermediateDaily, new[] { Normal, Season, IntermediateDaily, ExpertDaily, MasterDaily, ProDaily })]
    [InlineData(19_999, ExpertDaily, new[] { Normal, Season, ExpertDaily, MasterDaily, ProDaily })]
    [InlineData(100_000, ProDaily, new[] { Normal, Season, ProDaily })]
    public void The_highest_stage_decides_in_which_daily_league_the_player_can_fight(int highestStage, ePvPType openDailyLeague, ePvPType[] visibleLeagues)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        OpenMatches(highestStage);
        Assert.Equal(visibleLeagues, Leagues.Select(league => league.PvPType));
        Assert.Equal([Normal, Season, openDailyLeague], Leagues.Where(CanSearch).Select(league => league.PvPType));

        // The server hasn't sent the player's ranks yet.
        string unknownRank = Phrase.NameAndValue(Locale.Text("현재 내 순위"), "-");
        Assert.All(Leagues, league => Assert.Contains(
            league.Object.GetComponentsInChildren<Label>(), label => label.Text.StartsWith(unknownRank, StringComparison.Ordinal)));

        IEnumerable<PvPRow> leaguesWithSeason = Leagues.Where(league =>
            league.Object.GetComponentsInChildren<Label>().Any(label => label.Text.Contains(Locale.Text("남은 시간"), StringComparison.Ordinal)));
        Assert.Equal(visibleLeagues.Except([Normal]), leaguesWithSeason.Select(league => league.PvPType));

        // Between two seasons, only the daily leagues are closed.
        Data.commonData.pvpInfo.seasonFinishDate = RepeatForLeagues(Util.GetAddTime(-5));
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        Assert.Equal([Normal, Season], Leagues.Where(CanSearch).Select(league => league.PvPType));

        // A league names the stage that it needs until the player has cleared it. Then it shows the price of a match.
        OpenMatches(highestStage: 100_000);
        Assert.All(Leagues, league => Assert.Equal(["1"], league.SearchButton.GetVisibleTexts().Except([Locale.Text(Captions.SearchPvP)])));
    }

    /// <summary>The game requests the player's ranks after each half minute for which the list was visible, and the season's leader each time it is opened.</summary>
    [Fact]
    public void Switching_between_the_tabs_causes_few_requests_and_keeps_the_scroll_position()
    {
        const float scrollPosition = 90f;

        using var play = new ShellPlay();
        MissionManager.Instance.SkipAllMissions();
        OpenMatches(highestStage: 30);
        AnswerWithLeader(5, "Mirael");
        PvPMenu menu = PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single();
        ScrollPanel list = menu.Object.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(scrollPosition);
        for (int i = 0; i < 5; i++)
        {
            PvPUI.Instance.ShowTab(ePvPMenu.Raid);
            play.RunBattle(seconds: 20f);
            PvPUI.Instance.ShowTab(ePvPMenu.PvP);
            play.RunBattle(seconds: 5f);
        }
        Assert.Equal((1, 6), (play.Server.CountRequests(eServerAPIType.GetMyPvPInfo), play.Server.CountRequests(eServerAPIType.RequestSeasonBestUser)));
        Assert.Equal(scrollPosition, list.Offset);

        AnswerWithLeader(6, "Olgan");
        Assert.Contains("Olgan", list.Object.GetVisibleTexts());
        play.RunBattle(seconds: 10f);
        Assert.Equal(2, play.Server.CountRequests(eServerAPIType.GetMyPvPInfo));

        void AnswerWithLeader(int userNo, string nickname) =>
            Answer(play, eServerAPIType.RequestSeasonBestUser, Json.Write(new SeasonBestUserClass { userNo = userNo, nickname = nickname }).ToZip());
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

    /// <summary>A guild's master can admit or dismiss the player at any time, also while the player looks at the tabs.</summary>
    [Fact]
    public void Only_members_of_a_guild_can_choose_its_battles()
    {
        const int matchTab = 0;
        const int guildTab = 3;

        using var play = new ShellPlay();
        TabControl tabs = PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First();
        OpenAsMember(guildNo: 7);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        Assert.Equal((guildTab, true), (tabs.GetActiveIndex(), CanChooseGuildTab()));

        OpenAsMember(guildNo: 0);
        Assert.Equal((matchTab, false), (tabs.GetActiveIndex(), CanChooseGuildTab()));
        tabs.GetTabObject(guildTab).GetRequiredComponent<Button>().Click();
        string toast = ShownMessage;
        Assert.Equal((matchTab, Locale.Text("길드에 먼저 가입하세요.")), (tabs.GetActiveIndex(), toast));

        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 8 });
        play.RunBattle(0.7f);
        Assert.True(CanChooseGuildTab());
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        Data.userData.userGuildData.Leave();
        play.RunBattle(0.7f);
        Assert.Equal((matchTab, false), (tabs.GetActiveIndex(), CanChooseGuildTab()));

        bool CanChooseGuildTab() => tabs.GetTabObject(guildTab).GetRequiredComponent<Button>().CanClick;

        // Guild 0 means that the player is in no guild.
        static void OpenAsMember(int guildNo)
        {
            Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = guildNo });
            OpenTab(eMainMenu.Hero);
            OpenTab(eMainMenu.PvP);
        }
    }

    /// <summary>Without a ticket, the buttons are grey but work: a touch explains where tickets come from.</summary>
    [Theory]
    [InlineData(ePvPMenu.PvP, 0, "button secondary")]
    [InlineData(ePvPMenu.PvP, 1, "button price")]
    [InlineData(ePvPMenu.GuildBattle, 0, "button secondary")]
    [InlineData(ePvPMenu.GuildBattle, 1, "button price")]
    public void The_buttons_that_search_for_an_opponent_are_green_while_the_player_has_a_ticket(ePvPMenu tab, int tickets, string expectedKind)
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.PvPTicket, tickets - Data.GetAssetAmount(eAssetType.PvPTicket));
        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, battleTicketCount = tickets });
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(tab);
        play.Step(0.1f);

        string[] captions = [Locale.Text(Captions.SearchPvP), Locale.Text(Captions.Search)];
        IEnumerable<KitButton> buttons = PvPUI.Instance.Object.GetComponentsInChildren<KitButton>();
        KitButton[] searchButtons = [.. buttons.Where(button => button.Object.IsActive && captions.Contains(button.Caption?.Text))];
        Assert.InRange(searchButtons.Length, 2, 7);
        Assert.All(searchButtons, button => Assert.Equal(expectedKind, button.BackgroundName));
        PriceButton[] openBattles = [.. searchButtons.Where(button => button.IsEnabled).Select(button => button.Object.GetRequiredComponent<PriceButton>())];
        Assert.All(openBattles, battle => Assert.Equal(1, battle.Price));
        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.HonorPoint));
    }

    /// <summary>When the server refuses the search, a window says why. When the server can't be reached, the game says so elsewhere.</summary>
    [Theory]
    [InlineData("409", true)]
    [InlineData("offline", false)]
    public void After_a_failed_search_the_player_can_search_again(string error, bool isRefused)
    {
        using ShellPlay play = SearchUntilRequest();
        Assert.DoesNotContain(Leagues, CanSearch);
        Answer(play, eServerAPIType.SearchPvP, "", error);
        Assert.Equal((isRefused, false), (ShellPlay.Windows.IsTopWindow(eWindowType.SimpleOK), LoadingManager.Instance.Object.ActiveSelf));
        Assert.Equal(!isRefused, ShownMessage == Toast.GetMessage(eToastMessage.NeedToConnect));
        Assert.Contains(Leagues, CanSearch);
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
        Quitting.Instance.Start();
        play.Step(0.2f);
        Answer(play, eServerAPIType.JustCheckConnect, "OK");
        Answer(play, eServerAPIType.SaveUserData, "", "offline");
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.SimpleConfirm));
        CloseWindows();
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);

        Answer(play, eServerAPIType.SearchPvP, "", "offline");
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>Before a search, the game saves the player, and would wait a minute for the server's answer to that.</summary>
    [Fact]
    public void A_search_locks_the_screen_only_for_some_seconds_when_the_server_doesnt_answer()
    {
        using ShellPlay play = StartSearch();
        Assert.True(LoadingManager.Instance.Object.ActiveSelf);
        play.Step(6f);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Contains(Leagues, CanSearch);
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
        play.GiveAsset(eAssetType.PvPTicket, 1);
        Leagues.First().SearchButton.GetRequiredComponent<Button>().Click();
        play.Step(0.2f);
        return play;
    }

    /// <summary>Creates a list with the same end of the season for all seven leagues.</summary>
    static string[] RepeatForLeagues(string finishDate) => [.. Enumerable.Repeat(finishDate, 7)];

    static void Answer(ShellPlay play, eServerAPIType mode, string text, string? error = null)
    {
        play.Server.Answer(mode, text, error);
        play.Step(0.2f);
    }

    /// <summary>Starts the game, and waits until it asks for the season after the one that has just ended.</summary>
    static ShellPlay StartAtEndOfSeason()
    {
        var play = new ShellPlay();
        SendSeason(play, remainingSeconds: 30);
        play.Step(30f);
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
            play.Step(1f);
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
