namespace Vellicor.Game.Tests;

/// <summary>Tests the windows with rankings and logs.</summary>
public class RankingTests
{
    /// <summary>The ranks in the open window. The first is the player's own.</summary>
    static int[] Ranks
    {
        get
        {
            IEnumerable<PersonRow> rows = Window.GetComponentsInChildren<PersonRow>();
            return [.. rows.Select(row => int.Parse(row.Object.GetComponentsInChildren<Label>().First().Text.Replace(",", "")))];
        }
    }

    [Fact]
    public void The_second_page_goes_on_with_the_next_rank_below_the_players_own()
    {
        using var people = new PeoplePlay();
        OpenWindow(eWindowType.Ranking);
        people.Play.Step(1f);
        int[] firstPage = Ranks;
        people.Click(Captions.NextPage);
        Assert.Equal(firstPage[0], Ranks[0]);
        Assert.Equal(firstPage[^1] + 1, Ranks[1]);

        people.Touch(Window.GetComponentsInChildren<PersonRow>().ElementAt(1).Object);
        Assert.True(PeoplePlay.Windows.IsTopWindow(eWindowType.PlayerProfile));
    }

    /// <summary>The game was open when the last season ended an hour ago, and the player hasn't opened the tab with the matches since.</summary>
    [Fact]
    public void The_game_learns_about_a_new_season_without_a_visit_to_the_matches()
    {
        const ePvPType league = ePvPType.BeginnerDaily;
        const int leagueIndex = (int)league - 1;

        using var people = new PeoplePlay();
        PvPSeasons seasons = PeoplePlay.Data.commonData.pvpInfo;
        int currentSeason = seasons.GetCurrentSeason(league);
        seasons.seasonCount[leagueIndex]--;
        seasons.seasonFinishDate[leagueIndex] = Util.GetAddTime(-3600);
        people.Play.Step(3f);
        Assert.Equal(currentSeason, seasons.GetCurrentSeason(league));
    }

    /// <summary>When the last page is full, the game can't know that it is the last. If the next page turns out to be empty, the game returns and disables the button.</summary>
    [Fact]
    public void An_empty_page_leads_back_to_the_last_full_one()
    {
        using var play = new ShellPlay();
        ShellPlay.Windows.Show(play, eWindowType.Ranking);
        SceneObject window = Window;
        KitButton nextPageButton = window.GetComponentsInChildren<Pager>().Single().Object.GetComponentsInChildren<KitButton>().Last();
        AnswerWithPlayers(1);
        Assert.True(nextPageButton.IsEnabled);

        // The player can also go back from a page that couldn't be loaded.
        nextPageButton.Button.Click();
        play.Server.Answer("", error: "gone");
        Pager pager = window.GetComponentsInChildren<Pager>().Single();
        Assert.Contains("2", pager.Object.GetVisibleTexts());
        pager.Object.GetComponentsInChildren<KitButton>().First().Button.Click();
        AnswerWithPlayers(1);

        nextPageButton.Button.Click();
        AnswerWithPlayers();
        AnswerWithPlayers(1);
        Assert.Equal((1, false), (window.GetComponentsInChildren<PersonRow>().Count(), nextPageButton.IsEnabled));

        void AnswerWithPlayers(params int[] userNos)
        {
            List<RankingInfoClass> players = [.. userNos.Select(userNo => new RankingInfoClass { userNo = userNo, ranking = userNo })];
            play.Server.Answer(Json.Write(new RankingDataClass { paging = 1, rankingList = [.. players] }).ToZip());
        }
    }

    /// <summary>The player can look at five seasons: the current one and those before it. A new league doesn't have so many yet.</summary>
    [Theory]
    [InlineData(8, new[] { 8, 7, 6, 5, 4 })]
    [InlineData(3, new[] { 3, 2, 1 })]
    [InlineData(1, new[] { 1 })]
    public void Earlier_seasons_of_a_league_can_be_chosen(int currentSeason, int[] seasons)
    {
        const int indexOfSeasonRanking = 2;    // behind the ranking by stages and that of normal matches

        using var play = new ShellPlay();
        play.Server.Answer(eServerAPIType.GetPvPInfo, Json.Write(new PvPInfoClass { seasonCount = [.. Enumerable.Repeat(currentSeason, 7)] }).ToZip());
        ShellPlay.Windows.Show(play, eWindowType.Ranking);
        DropDown[] choices = [.. Window.GetComponentsInChildren<DropDown>()];
        Assert.False(choices[1].Object.IsActive);
        Assert.Equal(Locale.Text("스테이지 클리어"), choices[0].Object.GetComponentsInChildren<Label>().First().Text);

        choices[0].Changed!(indexOfSeasonRanking);
        choices[0].Changed!(indexOfSeasonRanking);
        Assert.Equal(currentSeason > 1, choices[1].Object.IsActive);
        Assert.Equal(Locale.Text("현재 시즌"), choices[1].Object.GetComponentsInChildren<Label>().First().Text);
        for (int i = 0; i < seasons.Length; i++)
        {
            choices[1].Changed!(i);
            var request = Json.Read<RequestRankingClass>(play.Server.Requests[^1].Data);
            Assert.Equal((ePvPType.Season, seasons[i]), (request.pvpType, request.seasonCount));
        }
        choices[1].Object.GetRequiredComponent<Button>().Click();
        Assert.Equal(seasons.Length, play.World.Root.GetComponentsInChildren<Panel>().Count(panel => panel.Object.Name == "choice"));
    }

    /// <summary>The player can choose between the ranking by stages and seven kinds of matches. Both windows are opened for the second time.</summary>
    [Fact]
    public void A_window_that_is_opened_again_shows_everything_once()
    {
        const int kinds = 8;

        using var play = new ShellPlay();
        for (int look = 0; look < 2; look++)
        {
            CloseWindows();
            ShellPlay.Windows.Show(play, eWindowType.RespectLog);
            play.Server.Answer(eServerAPIType.GetRespectLog, Json.Write(new RespectLogClass { logList = [new() { userNo = 5, userNickName = "Mirael" }] }).ToZip());
            Assert.Single(Window.GetComponentsInChildren<PersonRow>());
            CloseWindows();
            ShellPlay.Windows.Show(play, eWindowType.Ranking);
        }
        Window.GetComponentsInChildren<DropDown>().First().Object.GetRequiredComponent<Button>().Click();
        Assert.Equal(kinds, play.World.Root.GetComponentsInChildren<Panel>().Count(panel => panel.Object.Name == "choice"));
    }

    /// <summary>On other main servers, players can have the same number as the player.</summary>
    [Fact]
    public void The_players_own_row_comes_first_and_only_once()
    {
        const int ownServer = 20;

        using var play = new ShellPlay();
        ShellPlay.Windows.Show(play, eWindowType.Ranking);
        int ownNo = DataManager.GetUserNo();
        RankingInfoClass own = new() { userNo = ownNo, mainServer = ownServer, ranking = 2, rating = 1500, rankGrade = eRankGrade.Challenger };
        RankingInfoClass[] others =
        [
            new() { userNo = ownNo + 1, mainServer = ownServer, ranking = 1, rating = 1600 }, own, new() { userNo = ownNo, mainServer = ownServer + 1, ranking = 3 },
        ];
        play.Server.Answer(Json.Write(new RankingDataClass { paging = 30, myRanking = own, rankingList = others }).ToZip());
        PersonRow[] rows = [.. Window.GetComponentsInChildren<PersonRow>()];
        Assert.Equal(["2", "1", "3"], rows.Select(row => row.Object.GetComponentsInChildren<Label>().First().Text));
        Assert.Contains("1,500", rows[0].Object.GetVisibleTexts());
        Assert.Contains("1,600", rows[1].Object.GetVisibleTexts());

        // Other windows show the same rank.
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        Assert.Equal((2, 1500, eRankGrade.Challenger), (player.GetRanking(ePvPType.Max), player.GetRating(ePvPType.Max), player.GetRankGrade(ePvPType.Max)));
    }

    /// <summary>The built-in server always sends two rewards for a rank. Other servers may send any number.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void The_rewards_of_a_season_are_shown_however_many_the_server_sends(int count)
    {
        const int jewels = 50;
        using var play = new ShellPlay();
        var reward = new PvPRewardAsset
        {
            tier = 1,
            asset = [.. Enumerable.Repeat(eAssetType.Jewel, count)],
            amount = [.. Enumerable.Repeat(jewels, count)],
        };
        OpenWindow(eWindowType.PvPReward);
        play.Server.Answer(eServerAPIType.GetPvPRewardInfo, "", error: "gone");
        KitButton retryButton = Window.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.Retry));
        retryButton.Button.Click();
        Assert.False(retryButton.Object.IsActive);
        var rewards = new PvPRewardInfoClass { rankingList = [new PvPRewardRanking { rewardItem = [reward] }] };
        play.Server.Answer(eServerAPIType.GetPvPRewardInfo, Json.Write(rewards).ToZip());
        for (int look = 0; look < 2; look++)
        {
            IEnumerable<Label> labels = Window.GetComponentsInChildren<Label>();
            Assert.Equal(count, labels.Count(label => label.Text == Phrase.Amount(eAssetType.Jewel, jewels)));

            // The next look begins with the season again, and not with the league that was chosen last.
            DropDown leagueChoice = Window.GetComponentsInChildren<DropDown>().Single();
            Assert.Equal(Util.GetPvPName(ePvPType.Season), leagueChoice.Object.GetComponentsInChildren<Label>().First().Text);
            leagueChoice.ChosenIndex = 1;
            leagueChoice.Changed!(1);
            CloseWindows();
            OpenWindow(eWindowType.PvPReward);
        }
    }

    /// <summary>The player chooses another ranking, and changes his mind before the server has answered.</summary>
    [Fact]
    public void The_window_shows_the_ranking_that_was_chosen_last()
    {
        using var people = new PeoplePlay();
        OpenWindow(eWindowType.Ranking);
        DropDown rankingChoice = Window.GetComponentsInChildren<DropDown>().First();
        rankingChoice.Changed!(2);
        rankingChoice.Changed!(0);
        people.Play.Step(1f);

        // The first ranking is that of the highest stages, where the player's rating is the highest stage.
        UserSaveData player = PeoplePlay.Data.userData.userSaveData;
        Assert.Equal((player.realMaxStageLevel, -1), (player.GetRating(ePvPType.Max), people.Play.World.Settings.GetInt("20RankingPvPType")));
        Assert.Equal(Ranks.Length, Ranks.Distinct().Count());
    }

    [Theory]
    [InlineData("PvP 로그", eWindowType.BattleLog)]
    [InlineData("경외심 표현 로그", eWindowType.RespectLog)]
    [InlineData("랭킹", eWindowType.Ranking)]
    public void A_list_that_couldnt_be_loaded_can_be_requested_again(string title, eWindowType window)
    {
        using var people = new PeoplePlay();
        IWeb server = people.Play.World.GetService<IWeb>();
        people.Play.World.SetService<IWeb>(new NoServer());
        PeoplePlay.Windows.Show(null, window);
        people.Play.Step(0.5f);

        people.Play.World.SetService(server);
        people.Click(Captions.Retry);
        Assert.Contains(Locale.Text(title), PeoplePlay.WindowText, StringComparison.Ordinal);
        Assert.DoesNotContain(Locale.Text(Messages.Error), PeoplePlay.WindowText, StringComparison.Ordinal);
    }
}
