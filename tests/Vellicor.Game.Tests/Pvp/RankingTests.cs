namespace Vellicor.Game.Tests;

/// <summary>The windows with rankings, with the rewards of a season, and with logs about other players.</summary>
public class RankingTests
{
    const string RankingByStages = "스테이지 클리어";
    const string LogOfMatches = "PvP 로그";
    const string LogOfRespect = "경외심 표현 로그";
    const string CurrentSeason = "현재 시즌";

    /// <summary>The place of this ranking among the kinds: behind the one by stages and that of normal matches.</summary>
    const int RankingOfSeason = 2;

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;

    /// <summary>The ranks in the open window. The first is the player's own.</summary>
    static int[] Ranks => [.. Window.GetComponentsInChildren<PersonRow>().Select(row => int.Parse(row.Object.GetVisibleTexts().First().Replace(",", "")))];

    /// <summary>The list with the kinds of rankings, and that with the seasons.</summary>
    static DropDown Kinds => Window.GetComponentsInChildren<DropDown>().First();
    static DropDown Seasons => Window.GetComponentsInChildren<DropDown>().Last();

    [Fact]
    public void The_second_page_of_a_ranking_goes_on_with_the_next_rank_below_the_players_own()
    {
        using var people = new PeoplePlay();
        OpenWindow(eWindowType.Ranking);
        Wait(seconds: 1f);
        int[] firstPage = Ranks;

        Touch(Captions.NextPage);
        Wait(seconds: 1f);

        Assert.Equal(firstPage[0], Ranks[0]);
        Assert.Equal(firstPage[^1] + 1, Ranks[1]);
    }

    [Fact]
    public void A_touch_on_somebody_in_a_ranking_opens_his_profile()
    {
        using var people = new PeoplePlay();
        OpenWindow(eWindowType.Ranking);
        Wait(seconds: 1f);

        Touch(Window.GetComponentsInChildren<PersonRow>().ElementAt(1));

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    /// <summary>Most players learn which season is running on the tab with the matches, but some don't open this tab for days.</summary>
    [Fact]
    public void When_a_season_has_ended_the_game_learns_by_itself_which_one_is_running()
    {
        using var people = new PeoplePlay();
        int runningSeason = KnownSeason;

        LetGameKnowOnlyPreviousSeason();
        int seasonInBetween = KnownSeason;
        Wait(seconds: 3f);

        Assert.Equal(runningSeason - 1, seasonInBetween);
        Assert.Equal(runningSeason, KnownSeason);
    }

    /// <summary>When the last page is full, the game can't know that it is the last.</summary>
    [Fact]
    public void If_the_next_page_of_a_ranking_turns_out_to_be_empty_the_window_returns_to_the_last_one()
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.Ranking);
        SendFullPage(play, nickname: "Mirael");
        bool couldGoOn = Window.FindButton(Captions.NextPage).IsEnabled;

        Touch(Captions.NextPage);
        SendEmptyPage(play);
        SendFullPage(play, nickname: "Mirael");

        Assert.True(couldGoOn);
        Assert.Contains("Mirael", WindowText);
        Assert.False(Window.FindButton(Captions.NextPage).IsEnabled);
    }

    [Fact]
    public void The_player_can_go_back_from_a_page_of_a_ranking_that_couldnt_be_loaded()
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.Ranking);
        SendFullPage(play, nickname: "Mirael");
        Touch(Captions.NextPage);
        play.Server.Answer("", error: "gone");
        string failedPage = Window.GetComponentsInChildren<Pager>().Single().Read();

        Touch(Captions.PreviousPage);
        SendFullPage(play, nickname: "Mirael");

        Assert.Contains("2", failedPage);
        Assert.Contains("Mirael", WindowText);
    }

    [Fact]
    public void The_first_ranking_is_that_of_the_highest_stages_which_has_no_seasons()
    {
        using var play = new ShellPlay();

        OpenWindow(eWindowType.Ranking);

        Assert.Contains(Locale.Text(RankingByStages), Kinds.Read());
        Assert.Single(Window.GetComponentsInChildren<DropDown>(), choice => choice.Object.IsActive);
    }

    /// <summary>The player can look at five seasons: the current one and those before it. A new league doesn't have so many yet.</summary>
    [Theory]
    //          current  seasons
    [InlineData(8,       new[] { 8, 7, 6, 5, 4 })]
    [InlineData(3,       new[] { 3, 2, 1 })]
    public void Earlier_seasons_of_a_league_can_be_chosen(int currentSeason, int[] seasons)
    {
        using var play = new ShellPlay();
        OpenRankingOfSeason(play, currentSeason);
        string seasonAtFirst = Seasons.Read();

        List<int> requestedSeasons = [];
        for (int choice = 0; choice < seasons.Length; choice++)
        {
            Seasons.Changed!(choice);
            requestedSeasons.Add(ReadRequestedSeason(play));
        }

        Assert.Equal(Locale.Text(CurrentSeason), seasonAtFirst);
        Assert.Equal(seasons, requestedSeasons);
        Assert.Equal(seasons.Length, CountChoices(Seasons));
    }

    [Fact]
    public void A_league_that_is_chosen_again_offers_each_season_once()
    {
        using var play = new ShellPlay();
        OpenRankingOfSeason(play, currentSeason: 3);

        Choose(Kinds, index: 0);
        Choose(Kinds, RankingOfSeason);

        Assert.Equal(3, CountChoices(Seasons));
    }

    [Fact]
    public void In_the_first_season_of_a_league_there_is_no_other_to_choose()
    {
        using var play = new ShellPlay();

        OpenRankingOfSeason(play, currentSeason: 1);

        Assert.False(Seasons.Object.IsActive);
    }

    [Fact]
    public void The_window_with_rankings_opens_with_the_one_that_was_shown_last()
    {
        using var play = new ShellPlay();
        OpenRankingOfSeason(play, currentSeason: 3);
        string shownRanking = Kinds.Read();
        CloseWindows();

        OpenWindow(eWindowType.Ranking);

        Assert.NotEqual(Locale.Text(RankingByStages), shownRanking);
        Assert.Equal(shownRanking, Kinds.Read());
    }

    [Fact]
    public void A_ranking_that_is_opened_again_offers_each_kind_once()
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.Ranking);
        CloseWindows();

        OpenWindow(eWindowType.Ranking);

        Assert.Equal(1 + 7, CountChoices(Kinds));    // the stages and seven kinds of matches
    }

    [Fact]
    public void A_log_that_is_opened_again_shows_each_player_once()
    {
        using var play = new ShellPlay();
        OpenLogOfRespect(play);
        CloseWindows();

        OpenLogOfRespect(play);

        Assert.Single(Window.GetComponentsInChildren<PersonRow>());
    }

    /// <summary>On other main servers, players can have the same number as the player.</summary>
    [Fact]
    public void In_a_ranking_the_players_own_row_comes_first_and_only_once()
    {
        const int ownServer = 20;
        using var play = new ShellPlay();
        OpenWindow(eWindowType.Ranking);
        int ownNo = DataManager.GetUserNo();
        var first = new RankingInfoClass { userNo = ownNo + 1, mainServer = ownServer, ranking = 1, rating = 1600 };
        var own = new RankingInfoClass { userNo = ownNo, mainServer = ownServer, ranking = 2, rating = 1500 };
        var sameNumberOnOtherServer = new RankingInfoClass { userNo = ownNo, mainServer = ownServer + 1, ranking = 3 };

        SendRanking(play, own, [first, own, sameNumberOnOtherServer]);

        Assert.Equal([2, 1, 3], Ranks);
        PersonRow[] rows = [.. Window.GetComponentsInChildren<PersonRow>()];
        Assert.Contains("1,500", rows[0].Read());
        Assert.Contains("1,600", rows[1].Read());
    }

    /// <summary>So other windows show the same rank.</summary>
    [Fact]
    public void The_game_remembers_the_players_own_rank_from_the_ranking_by_stages()
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.Ranking);
        var own = new RankingInfoClass { userNo = DataManager.GetUserNo(), mainServer = 20, ranking = 2, rating = 1500, rankGrade = eRankGrade.Challenger };

        SendRanking(play, own, [own]);

        const ePvPType rankingByStages = ePvPType.Max;
        Assert.Equal(2, Player.GetRanking(rankingByStages));
        Assert.Equal(1500, Player.GetRating(rankingByStages));
        Assert.Equal(eRankGrade.Challenger, Player.GetRankGrade(rankingByStages));
    }

    /// <summary>The built-in server always sends two rewards for a rank. Other servers may send any number.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void The_rewards_of_a_season_are_shown_however_many_the_server_sends(int count)
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.PvPReward);

        SendRewardsOfSeason(play, count, jewels: 50);

        Assert.Equal(count, Window.GetVisibleTexts().Count(text => text == Phrase.Amount(eAssetType.Jewel, 50)));
    }

    [Fact]
    public void If_the_rewards_of_a_season_couldnt_be_loaded_they_can_be_requested_again()
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.PvPReward);
        play.Server.LoseAnswer(eServerAPIType.GetPvPRewardInfo);

        Touch(Captions.Retry);
        SendRewardsOfSeason(play, count: 1, jewels: 50);

        Assert.Contains(Phrase.Amount(eAssetType.Jewel, 50), WindowText);
        Assert.DoesNotContain(Locale.Text(Captions.Retry), WindowText);
    }

    [Fact]
    public void The_window_with_rewards_begins_with_the_season_and_not_with_the_league_that_was_chosen_last()
    {
        using var play = new ShellPlay();
        OpenWindow(eWindowType.PvPReward);
        SendRewardsOfSeason(play, count: 1, jewels: 50);
        Choose(Kinds, index: 1);
        string chosenLeague = Kinds.Read();
        CloseWindows();

        OpenWindow(eWindowType.PvPReward);

        Assert.NotEqual(Util.GetPvPName(ePvPType.Season), chosenLeague);
        Assert.Equal(Util.GetPvPName(ePvPType.Season), Kinds.Read());
        Assert.Single(Window.GetVisibleTexts(), Phrase.Amount(eAssetType.Jewel, 50));
    }

    /// <summary>The player chooses another ranking, and changes his mind before the server has answered.</summary>
    [Fact]
    public void The_window_shows_the_ranking_that_was_chosen_last()
    {
        using var people = new PeoplePlay();
        const int rankingByStages = 0;
        OpenWindow(eWindowType.Ranking);

        Kinds.Changed!(RankingOfSeason);
        Kinds.Changed!(rankingByStages);
        Wait(seconds: 1f);

        Assert.Contains(Player.realMaxStageLevel.ToNumberFormat(), Window.GetComponentsInChildren<PersonRow>().First().Read());
        Assert.Equal(Player.realMaxStageLevel, Player.GetRating(ePvPType.Max));    // in the ranking by stages
        Assert.Equal(Ranks.Length, Ranks.Distinct().Count());
    }

    [Theory]
    //          title               window
    [InlineData(LogOfMatches,       eWindowType.BattleLog)]
    [InlineData(LogOfRespect,       eWindowType.RespectLog)]
    [InlineData(Captions.Ranking,   eWindowType.Ranking)]
    public void A_list_of_players_that_couldnt_be_loaded_can_be_requested_again(string title, eWindowType window)
    {
        using var people = new PeoplePlay();
        IWeb server = people.Play.World.GetService<IWeb>();
        people.Play.World.SetService<IWeb>(new NoServer());
        OpenWindow(window);
        Wait(seconds: 0.6f);

        people.Play.World.SetService(server);
        Touch(Captions.Retry);
        Wait(seconds: 0.6f);

        Assert.Contains(Locale.Text(title), WindowText);
        Assert.DoesNotContain(Locale.Text(Messages.Error), WindowText);
        Assert.DoesNotContain(Locale.Text(Captions.Retry), WindowText);
    }

    /// <summary>The season of the beginners' league that runs as far as the game knows.</summary>
    static int KnownSeason => DataManager.Instance.commonData.pvpInfo.GetCurrentSeason(ePvPType.BeginnerDaily);

    /// <summary>Takes the game back to the time before the running season of the beginners' league. The one that it knows has ended an hour ago.</summary>
    static void LetGameKnowOnlyPreviousSeason()
    {
        const int indexOfLeague = (int)ePvPType.BeginnerDaily - 1;
        PvPSeasons seasons = DataManager.Instance.commonData.pvpInfo;
        seasons.seasonCount[indexOfLeague]--;
        seasons.seasonFinishDate[indexOfLeague] = Util.GetAddTime(-3600);
    }

    /// <summary>The season whose ranking the game has requested last.</summary>
    static int ReadRequestedSeason(ShellPlay play) => Json.Read<RequestRankingClass>(play.Server.Requests[^1].Data).seasonCount;

    /// <summary>Opens a list of choices and touches one of them.</summary>
    static void Choose(DropDown dropDown, int index)
    {
        Touch(dropDown);
        Touch(FindChoices().ElementAt(index));
    }

    static int CountChoices(DropDown dropDown)
    {
        Touch(dropDown);
        return FindChoices().Count();
    }

    /// <summary>The texts of the open list, which lies over all windows.</summary>
    static IEnumerable<Panel> FindChoices() => World.Current.Root.GetComponentsInChildren<Panel>().Where(panel => panel.Object.Name == "choice");

    static void OpenRankingOfSeason(ShellPlay play, int currentSeason)
    {
        play.Server.Answer(eServerAPIType.GetPvPInfo, new PvPInfoClass { seasonCount = [.. Enumerable.Repeat(currentSeason, 7)] });
        OpenWindow(eWindowType.Ranking);
        Wait(seconds: 0.6f);
        Choose(Kinds, RankingOfSeason);
        Assert.Equal(ePvPType.Season, Json.Read<RequestRankingClass>(play.Server.Requests[^1].Data).pvpType);
    }

    static void SendRanking(ShellPlay play, RankingInfoClass own, RankingInfoClass[] players) =>
        play.Server.Answer(Json.Write(new RankingDataClass { paging = 30, myRanking = own, rankingList = players }).ToZip());

    /// <summary>Sends a page that has room for one player only.</summary>
    static void SendFullPage(ShellPlay play, string nickname)
    {
        var player = new RankingInfoClass { userNo = 1, ranking = 1, nickName = nickname };
        play.Server.Answer(Json.Write(new RankingDataClass { paging = 1, rankingList = [player] }).ToZip());
        Wait(seconds: 0.6f);
    }

    static void SendEmptyPage(ShellPlay play) => play.Server.Answer(Json.Write(new RankingDataClass { paging = 1, rankingList = [] }).ToZip());

    static void OpenLogOfRespect(ShellPlay play)
    {
        OpenWindow(eWindowType.RespectLog);
        play.Server.Answer(eServerAPIType.GetRespectLog, new RespectLogClass { logList = [new() { userNo = 5, userNickName = "Mirael" }] });
    }

    /// <summary>Sends rewards for the first rank, each of which is the same number of jewels.</summary>
    static void SendRewardsOfSeason(ShellPlay play, int count, int jewels)
    {
        var reward = new PvPRewardAsset { tier = 1, asset = [.. Enumerable.Repeat(eAssetType.Jewel, count)], amount = [.. Enumerable.Repeat(jewels, count)] };
        play.Server.Answer(eServerAPIType.GetPvPRewardInfo, new PvPRewardInfoClass { rankingList = [new PvPRewardRanking { rewardItem = [reward] }] });
        Wait(seconds: 0.6f);
    }
}
