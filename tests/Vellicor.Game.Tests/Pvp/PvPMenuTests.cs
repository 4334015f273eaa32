using Vellicor.Testing;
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

    /// <summary>The first answer gets lost. The second still describes the old season, because the server's clock is a little behind.</summary>
    [Fact]
    public void The_game_requests_the_next_season_until_the_server_sends_it()
    {
        const int maxSecondsBetweenRequests = 65;

        using var play = new ShellPlay();
        string oldSeason = CreateSeason(remainingSeconds: 30);
        string nextSeason = CreateSeason(remainingSeconds: 900);
        Answer(play, eServerAPIType.GetPvPInfo, oldSeason);
        int requests = CountRequests();
        play.Step(30f);
        foreach (string? answer in (ReadOnlySpan<string?>)[null, oldSeason, nextSeason])
        {
            for (int second = 0; second < maxSecondsBetweenRequests && CountRequests() == requests; second++)
                play.Step(1f);
            requests++;
            Assert.Equal(requests, CountRequests());
            Answer(play, eServerAPIType.GetPvPInfo, answer ?? "", answer is null ? "gone" : null);
            play.Step(10f);
            Assert.Equal(requests, CountRequests());    // the server gets some time
        }
        play.Step(maxSecondsBetweenRequests);
        Assert.Equal(requests, CountRequests());

        int CountRequests() => play.Server.CountRequests(eServerAPIType.GetPvPInfo);

        static string CreateSeason(int remainingSeconds) =>
            Json.Write(new PvPInfoClass { seasonFinishDate = RepeatForLeagues(Util.GetAddTime(remainingSeconds)) }).ToZip();
    }

    /// <summary>The season of the daily leagues ends while the player looks at the list. The long season goes on.</summary>
    [Fact]
    public void The_players_rank_in_a_league_disappears_with_the_leagues_season()
    {
        const int rank = 3;

        using var play = new ShellPlay();
        OpenMatches(highestStage: 30);
        Answer(play, eServerAPIType.GetPvPInfo, CreateSeasons(dailySeason: 8));
        Data.userData.userSaveData.SetMyPvPInfo(new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(rank, 9)] });
        int requests = play.Server.CountRequests(eServerAPIType.GetMyPvPInfo);

        Data.commonData.pvpInfo.RequestSeasons();
        Answer(play, eServerAPIType.GetPvPInfo, CreateSeasons(dailySeason: 9));
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        Assert.Equal([Phrase.Rank(rank), Phrase.Rank(rank), "-"], Leagues.Take(3).Select(GetShownRank));
        Assert.Equal(requests + 1, play.Server.CountRequests(eServerAPIType.GetMyPvPInfo));

        // A new rank appears while the list is open.
        Data.userData.userSaveData.SetMyPvPInfo(new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(rank + 1, 9)] });
        play.RunBattle(seconds: 1f);
        Assert.Equal(Phrase.Rank(rank + 1), GetShownRank(Leagues.First()));

        static string CreateSeasons(int dailySeason) =>
            Json.Write(new PvPInfoClass { seasonCount = [2, dailySeason, dailySeason, dailySeason, 1, dailySeason, dailySeason] }).ToZip();

        // The second label begins with a line such as "Rank: 3".
        static string GetShownRank(PvPRow league)
        {
            string firstLine = league.Object.GetComponentsInChildren<Label>().ElementAt(1).Text.Split('\n')[0];
            return firstLine.Split(": ")[1];
        }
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
        string toast = ShellPlay.ShownToast;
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
            MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
            MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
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
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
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
        Assert.Equal(!isRefused, ShellPlay.ShownToast == Toast.GetMessage(eToastMessage.NeedToConnect));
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
        ShellPlay.Windows.CloseAll();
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
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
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
}
