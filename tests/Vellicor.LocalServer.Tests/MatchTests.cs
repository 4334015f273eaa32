namespace Vellicor.LocalServer.Tests;

/// <summary>Matches against other players, and what comes of them: ratings, rewards, badges and respect.</summary>
public class MatchTests
{
    /// <summary>The connection breaks after the server has created the match. The game sends the request again by itself.</summary>
    [Fact]
    public async Task A_repeated_request_creates_no_second_match()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();
        game.Connection.State = eServerState.ConnectionCut;
        Task<SearchPvPResultClass> search = game.SearchMatch(ePvPType.Normal);
        game.Connection.State = eServerState.Normal;
        int matchNo = (await search).pvpNo;

        game.Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(1, (await game.GetPvPInfo()).totalBattleLose);
        await game.ReportWin(matchNo);
        MyPvPInfoClass results = await game.GetPvPInfo();
        Assert.Equal((1, 0), (results.totalBattleWin, results.totalBattleLose));
    }

    /// <summary>A match counts as lost until the game reports a win. A repeated report changes nothing.</summary>
    [Fact]
    public async Task A_won_match_counts_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int matchNo = (await game.SearchMatch(ePvPType.BeginnerDaily)).pvpNo;
        game.Clock.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(1, (await game.GetPvPInfo()).totalBattleLose);

        await game.ReportWin(matchNo);
        await game.ReportWin(matchNo);
        MyPvPInfoClass results = await game.GetPvPInfo();
        Assert.Equal((1, 0, 1005), (results.totalBattleWin, results.totalBattleLose, results.rating[(int)ePvPType.BeginnerDaily]));
        Assert.InRange(results.ranking[(int)ePvPType.BeginnerDaily], 1, 2000);
        await game.ExpectRefusal(Api.SendPvPWin, new RequestSendPvPWinClass { pvpNo = 99 });
    }

    /// <summary>As long as no save contains the reward, the same mail comes again.</summary>
    [Fact]
    public async Task A_season_pays_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.WinMatch(ePvPType.BeginnerDaily);
        game.Clock.Now += TimeSpan.FromDays(2);
        Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);
        game.Clock.Now += TimeSpan.FromDays(30);
        MailInfoClass reward = Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);

        await game.Forms.Save(await game.Load(), goods: new() { claims = [reward.claim!] });
        game.Clock.Now += TimeSpan.FromDays(1);
        MailInfoClass[] mails = await game.GetMails();
        Assert.DoesNotContain(mails, GameWithServer.IsMatchReward);
        MailInfoClass welcomeGift = Assert.Single(mails, mail => mail.title == "선물");    // no save names it
        Assert.Equal((eAssetType.Jewel, 300), (welcomeGift.assetList![0].assetType, welcomeGift.assetList[0].amount));
    }

    /// <summary>The game shows these rewards. A daily season pays a fifth of the weekly one, rounded up, and a guild gets an item for 100 points.</summary>
    [Fact]
    public async Task Each_tier_of_a_season_has_its_reward()
    {
        int[] weeklyRewards = [1000, 700, 500, 350, 250, 180, 120, 80, 50, 30];
        int[] dailyRewards = [200, 140, 100, 70, 50, 36, 24, 16, 10, 6];
        (int Points, int Items)[] guildRewards = [(2000, 20), (1500, 15), (1000, 10), (700, 7), (500, 5), (400, 4), (300, 3), (200, 2), (100, 1), (50, 1)];

        await using GameWithServer game = await GameWithServer.StartAsync();
        PvPRewardRanking?[] rankings = (await game.Get<PvPRewardInfoClass>(Api.GetPvPRewardInfo)).rankingList;
        GuildBattleRewardRanking?[] guildRankings = (await game.Get<GuildBattleRewardInfoClass>(Api.GetGuildBattleRewardInfo)).rankingList;
        Assert.Equal((7, 3), (rankings.Length, guildRankings.Length));
        for (int i = 0; i < rankings.Length; i++)
            Assert.Equal((i == 0 ? weeklyRewards : dailyRewards).Select(amount => (amount, amount)), rankings[i]!.rewardItem.Select(reward => (reward!.amount[0], reward.amount[1])));
        foreach (GuildBattleRewardRanking? ranking in guildRankings)
            Assert.Equal(guildRewards, ranking!.rewardItem.Select(reward => (reward!.guildPointAmount, reward.amount[0])));
    }

    /// <summary>The player has lost one match. The next one starts before the end of the season, and is won after it.</summary>
    [Fact]
    public async Task A_season_pays_for_the_rank_that_its_ranking_shows()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 8, 23, 50, 0, TimeSpan.Zero);
        int season = await game.GetSeason(ePvPType.Season);
        await game.SearchMatch(ePvPType.Season);
        game.Clock.Now += TimeSpan.FromMinutes(9);
        await game.GetPvPInfo();    // from now on, the match counts as lost

        int matchNo = (await game.SearchMatch(ePvPType.Season)).pvpNo;
        game.Clock.Now += TimeSpan.FromMinutes(2);
        await game.GetMails();    // the season isn't paid yet, because the match can still be won
        await game.ReportWin(matchNo);
        game.Clock.Now += TimeSpan.FromMinutes(10);
        Assert.InRange((await GetSeasonRanking(game, season)).myRanking!.ranking, 1001, 1500);
        MailInfoClass reward = Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);
        Assert.Equal(80, reward.assetList![0].amount);
    }

    [Fact]
    public async Task A_badge_shows_the_grade_of_the_best_season()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        for (int match = 0; match < 20; match++)
            await game.WinMatch(ePvPType.Season);
        int season = await game.GetSeason(ePvPType.Season);
        game.Clock.BeginNextSeason();
        eRankGrade grade = (await GetSeasonRanking(game, season)).myRanking!.rankGrade;
        Assert.InRange(grade, eRankGrade.Silver2, eRankGrade.Challenger);
        for (int week = 0; week < 9; week++)
        {
            Assert.Equal(grade, (await game.Load()).badgeLevel);
            await game.WinMatch(ePvPType.Season);    // a single victory in a week brings no better grade
            game.Clock.BeginNextSeason();
        }
    }

    /// <summary>
    /// Early on a Monday, one win is enough to lead the season. Citizens pay respect to the leader from eight o'clock on, and never before the player leads.
    /// </summary>
    /// <param name="hour">The hour in which the player takes the lead.</param>
    /// <param name="hoursOfRespect">The hours in which citizens have paid respect until eleven o'clock, the latest first.</param>
    [Theory]
    [InlineData(0, 1, new[] { 10, 9, 8 })]
    [InlineData(8, 12, new[] { 10, 9 })]
    public async Task Respect_is_paid_while_the_player_leads(int hour, int wins, int[] hoursOfRespect)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 9, hour, 59, 0, TimeSpan.Zero);
        for (int match = 0; match < wins; match++)
            await game.WinMatch(ePvPType.Season);
        Assert.Equal(1, (await game.Get<SeasonBestUserClass>(Api.RequestSeasonBestUser)).userNo);
        await game.GetMails();
        Assert.Empty(await GetRespectTimes());

        game.Clock.Now = new(2026, 3, 9, 11, 0, 0, TimeSpan.Zero);
        DateTime[] times = await GetRespectTimes();
        Assert.Equal(hoursOfRespect, times.Select(time => time.Hour));
        // People don't come on the stroke of the hour.
        Assert.DoesNotContain(times, time => (time.Minute, time.Second) == (0, 0));

        async Task<DateTime[]> GetRespectTimes() =>
            [.. (await game.Get<RespectLogClass>(Api.GetRespectLog)).logList!.Select(respect => respect.date!.ToDateTime())];
    }

    /// <summary>A citizen attacks the player every three hours. Strong ones win more often than weak ones.</summary>
    [Fact]
    public async Task Citizens_attack_the_player_at_regular_intervals()
    {
        const double hoursBetweenAttacks = 3.0;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        DateTime start = game.Clock.Now.DateTime;
        game.Clock.Now += TimeSpan.FromHours(40 * hoursBetweenAttacks);
        BattleLogInfoClass[] attacks = (await game.Get<BattleLogDataClass>(Api.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence })).battleLogList!;
        IEnumerable<int> intervals = attacks.Select(attack => (int)((attack.date!.ToDateTime() - start).TotalHours / hoursBetweenAttacks));
        Assert.InRange(attacks.Length, 29, 30);
        Assert.Equal(Enumerable.Range(40 - attacks.Length, attacks.Length).Reverse(), intervals);

        ILookup<eBattleResult, float> strengths = attacks.ToLookup(attack => attack.result, attack => game.Citizens.Find(attack.userNo)!.Value.StrengthFactor);
        Assert.InRange(strengths[eBattleResult.Lose].Average(), strengths[eBattleResult.Win].Average() + 0.1f, 1.3f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    [InlineData(1000)]
    [InlineData(50_000)]
    public async Task Opponents_are_about_as_strong_as_the_player(int highestStage)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage);
        var opponent = new UserData((await game.SearchMatch(ePvPType.Normal)).opponent!);
        float playerStrength = GameWithServer.GetStrength(await game.LoadSave());
        Assert.InRange(opponent.heroData.GetAllocatedHeroList(Formation.AllBattles).Count, 3, 9);
        Assert.InRange(GameWithServer.GetStrength(opponent) / playerStrength, 0.75f, 1.05f);
        // Opponents take part in the ranking themselves.
        Assert.InRange(opponent.userSaveData.GetRanking(ePvPType.Normal), 1, 2000);
    }

    static Task<RankingDataClass> GetSeasonRanking(GameWithServer game, int season) =>
        game.Get<RankingDataClass>(Api.RankingList, new RequestRankingClass { pvpType = ePvPType.Season, seasonCount = season });
}
