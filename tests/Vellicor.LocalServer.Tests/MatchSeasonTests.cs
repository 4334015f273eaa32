/*
 * Plays matches against the server and moves the clock over the ends of seasons to see what a rank
 * brings. Each test starts its own game with its own server, lets the player win through
 * GameWithServer, sets Clock forward, and then reads the server's mails, rankings or respect log.
 * Time passes only where a test moves the clock, so the order of matches, clock steps and requests
 * decides what the server answers. The helpers at the end bring about common situations, such as a
 * match that runs over the end of a season, and pick single values out of the answers.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>What the player gets for his rank in a season of matches: rewards, a badge and respect. The main season lasts a week, others a day.</summary>
public class MatchSeasonTests
{
    /// <summary>
    /// Reading the mails doesn't use up a reward. Only the save that carries the claim of the mail
    /// does, so a reward isn't lost if the game stops between receiving and saving.
    /// </summary>
    [Fact]
    public async Task The_mail_with_a_seasons_reward_comes_again_until_the_reward_is_saved()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.WinMatch(ePvPType.Season);
        game.Clock.BeginNextSeason();

        // With a filter, Assert.Single ignores other mails, fails on none or several rewards, and
        // returns the one that it found.
        MailInfoClass mail = Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);
        game.Clock.Now += TimeSpan.FromDays(30);
        MailInfoClass sameMail = Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);
        await game.Forms.Save(await game.Load(), goods: new() { claims = [mail.claim!] });

        // The same claim shows that the second mail offers the same reward again and not another
        // one.
        Assert.Equal(mail.claim, sameMail.claim);
        Assert.DoesNotContain(await game.GetMails(), GameWithServer.IsMatchReward);
    }

    [Fact]
    public async Task A_new_player_gets_jewels_as_a_gift()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();

        // There is no filter here, so a second mail of any kind would fail the test too.
        MailInfoClass gift = Assert.Single(await game.GetMails());

        Assert.Equal(eAssetType.Jewel, gift.assetList![0].assetType);
        Assert.Equal(300, gift.assetList[0].amount);
    }

    /// <summary>The tiers divide the players of a ranking, from the best to the last.</summary>
    [Fact]
    public async Task In_each_ranking_of_players_a_better_tier_brings_a_larger_reward()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        foreach (int[] jewelsFromBestTier in await GetJewelsOfRankings(game))
        {
            // The next check compares the list only with itself and would also accept one with too
            // few tiers. That's why the length is checked here.
            Assert.Equal(CommonDefinition.MAX_RANKING_TIER, jewelsFromBestTier.Length);
            // This holds only if each tier brings less than the one before. For example, 50, 30,
            // 30 would become 50, 30 and be too short, and 30, 50 would change its order.
            Assert.Equal(jewelsFromBestTier.Distinct().OrderDescending(), jewelsFromBestTier);
        }
    }

    [Fact]
    public async Task A_season_of_a_day_brings_a_fifth_of_the_reward_for_a_season_of_a_week_rounded_up()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int[][] rankings = await GetJewelsOfRankings(game);

        int[] jewelsOfWeek = rankings[0];
        // Dividing by 5f keeps the fraction until Ceiling rounds it up: 12 jewels for a week
        // become 2.4 and then 3 for a day. A division of integers would give 2.
        Assert.All(rankings[1..], jewelsOfDay => Assert.Equal(jewelsOfWeek.Select(jewels => (int)MathF.Ceiling(jewels / 5f)), jewelsOfDay));
    }

    /// <summary>Each member gets an item for 100 points, but at least one.</summary>
    [Fact]
    public async Task The_better_the_tier_of_a_guild_the_more_points_and_items_it_gets()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        GuildBattleRewardRanking?[] rankings = (await game.Get<GuildBattleRewardInfoClass>(Api.GetGuildBattleRewardInfo)).rankingList;

        foreach (GuildBattleRewardRanking? ranking in rankings)
        {
            int[] pointsFromBestTier = [.. ranking!.rewardItem.Select(reward => reward!.guildPointAmount)];
            int[] itemsFromBestTier = [.. ranking.rewardItem.Select(reward => reward!.amount[0])];
            Assert.Equal(pointsFromBestTier.Distinct().OrderDescending(), pointsFromBestTier);
            // The division of integers drops the rest: 250 points bring 2 items. 99 points would
            // bring 0, so Math.Max raises this to 1.
            Assert.Equal(pointsFromBestTier.Select(points => Math.Max(1, points / 100)), itemsFromBestTier);
        }
    }

    [Fact]
    public async Task The_reward_of_a_season_waits_for_a_match_that_began_before_its_end()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await StartMatchAtEndOfSeason(game);

        // These mails must be fetched before the clock moves on, because the answer depends on the
        // time. It's now a minute after the end of the season, and the second match is still open.
        MailInfoClass[] mailsDuringMatch = await game.GetMails();
        game.Clock.Now += TimeSpan.FromMinutes(10);    // No match takes longer.

        Assert.DoesNotContain(mailsDuringMatch, GameWithServer.IsMatchReward);
        Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);
    }

    [Fact]
    public async Task A_match_won_just_after_the_end_of_the_season_still_improves_the_reward()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // The number is read before the clock passes the end of the season. Both ranks below must
        // come from the season that ended, not from the new one.
        int season = await game.GetSeason(ePvPType.Season);
        int matchNo = await StartMatchAtEndOfSeason(game);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        // The clock shows two minutes past midnight, and the open match isn't reported as won yet.
        // This is the rank that the late victory has to improve.
        int rankBefore = await GetRank(game, season);

        await game.ReportWin(matchNo);
        // Twelve minutes past midnight, the match began 13 minutes ago and can't hold back the
        // reward any more.
        game.Clock.Now += TimeSpan.FromMinutes(10);
        int rank = await GetRank(game, season);
        MailInfoClass reward = Assert.Single(await game.GetMails(), GameWithServer.IsMatchReward);

        // A smaller number is a better rank. The title and the amount of the mail must both follow
        // from the new rank.
        Assert.True(rank < rankBefore);
        Assert.Equal(Util.GetRewardMailTitle(ePvPType.Season, rank), reward.title);
        Assert.Equal(Rewards.GetMatchReward(ePvPType.Season, rank).amount[0], reward.assetList![0].amount);
    }

    /// <summary>The badge stands beside the player's name.</summary>
    [Fact]
    public async Task The_badge_shows_the_grade_of_the_players_best_season_even_after_many_worse_ones()
    {
        const int worseSeasons = 6;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        for (int match = 0; match < 20; match++)
            await game.WinMatch(ePvPType.Season);
        int bestSeason = await game.GetSeason(ePvPType.Season);
        game.Clock.BeginNextSeason();
        // The season is over here, so its number must be given to get its ranking.
        eRankGrade bestGrade = (await GetRanking(game, bestSeason)).myRanking!.rankGrade;

        // One victory in each of these seasons gives the player a rank, but a worse one than the
        // twenty victories before.
        for (int season = 0; season < worseSeasons; season++)
        {
            await game.WinMatch(ePvPType.Season);
            game.Clock.BeginNextSeason();
            await game.Load();
        }
        // Seasons are numbered in sequence. If the best one was number 10, the loop played 11 to
        // 16, and the clock now stands at the start of 17.
        eRankGrade latestGrade = (await GetRanking(game, bestSeason + worseSeasons)).myRanking!.rankGrade;

        // Better grades have higher values. Without a difference between the two grades, the check
        // of the badge would prove nothing.
        Assert.True(latestGrade < bestGrade);
        Assert.Equal(bestGrade, (await game.Load()).badgeLevel);
    }

    /// <summary>Early on a Monday, one victory is enough for the lead.</summary>
    [Fact]
    public async Task Whoever_leads_the_season_gets_respect_in_each_hour_from_eight_oclock_on()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.BeginNextSeason();
        await TakeLead(game);

        game.Clock.Now += TimeSpan.FromHours(11);    // from midnight to eleven o'clock

        // The whole list is compared, so two respects in the same hour would fail as well as a
        // missing one or one before eight.
        Assert.Equal([8, 9, 10], (await GetRespects(game)).Select(time => time.Hour).Order());
    }

    [Fact]
    public async Task Nobody_has_paid_respect_to_the_player_before_he_took_the_lead()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.BeginNextSeason();
        // At nine, the hour from eight to nine has passed without the player in the lead. A server
        // that only looked at the current leader would wrongly fill it.
        game.Clock.Now += TimeSpan.FromHours(9);

        await TakeLead(game);
        DateTime startOfLead = game.Clock.Now.DateTime;
        game.Clock.Now += TimeSpan.FromHours(3);
        DateTime[] respects = await GetRespects(game);

        // The check of all times below would say nothing about an empty log.
        Assert.NotEmpty(respects);
        Assert.All(respects, time => Assert.True(time > startOfLead));
    }

    [Fact]
    public async Task Nobody_pays_respect_on_the_stroke_of_the_hour()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.BeginNextSeason();
        await TakeLead(game);

        game.Clock.Now += TimeSpan.FromHours(15);

        Assert.DoesNotContain(await GetRespects(game), time => time.Minute == 0 && time.Second == 0);
    }

    /// <summary>Wins a match, and begins another one a minute before the end of the main season. Then waits until the season is over.</summary>
    /// <returns>The number of the second match.</returns>
    static async Task<int> StartMatchAtEndOfSeason(GameWithServer game)
    {
        // This victory brings the player into the ranking of the season, so there is a reward even
        // while the second match is open.
        await game.WinMatch(ePvPType.Season);
        // The clock goes to Monday at midnight, back to 23:59 on Sunday for the start of the
        // match, and then to 00:01 on Monday.
        game.Clock.BeginNextSeason();
        game.Clock.Now -= TimeSpan.FromMinutes(1);
        int matchNo = (await game.SearchMatch(ePvPType.Season)).pvpNo;
        game.Clock.Now += TimeSpan.FromMinutes(2);
        return matchNo;
    }

    static async Task TakeLead(GameWithServer game)
    {
        const int maxVictories = 20;
        // The server is asked before each match, so a player who leads already doesn't play at
        // all.
        for (int victories = 0; (await game.Get<SeasonBestUserClass>(Api.RequestSeasonBestUser)).userNo != GameWithServer.PlayerNo; victories++)
        {
            // Ends the test with a failure instead of an endless loop if the player never gets the
            // lead. Both limits are included, so he can win up to 21 matches.
            Assert.InRange(victories, 0, maxVictories);
            await game.WinMatch(ePvPType.Season);
        }
        await game.GetMails();    // The server notes regularly whether he leads.
    }

    /// <summary>The jewels for each tier of each ranking. The main season, which lasts a week, comes first.</summary>
    static async Task<int[][]> GetJewelsOfRankings(GameWithServer game)
    {
        PvPRewardRanking?[] rankings = (await game.Get<PvPRewardInfoClass>(Api.GetPvPRewardInfo)).rankingList;
        // Nothing is sorted here. The tests rely on the order in which the server lists rankings
        // and tiers.
        return [.. rankings.Select(ranking => ranking!.rewardItem.Select(reward => reward!.amount[0]).ToArray())];
    }

    /// <summary>When simulated players have paid respect to the player.</summary>
    static async Task<DateTime[]> GetRespects(GameWithServer game) =>
        [.. (await game.Get<RespectLogClass>(Api.GetRespectLog)).logList!.Select(respect => respect.date!.ToDateTime())];

    static Task<RankingDataClass> GetRanking(GameWithServer game, int season) =>
        game.Get<RankingDataClass>(Api.RankingList, new RequestRankingClass { pvpType = ePvPType.Season, seasonCount = season });

    /// <summary>
    /// Takes the player's own entry from the ranking, whichever players the answer lists besides.
    /// </summary>
    static async Task<int> GetRank(GameWithServer game, int season) => (await GetRanking(game, season)).myRanking!.ranking;
}
