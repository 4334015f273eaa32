/*
 * Plays guild battles, experience and seasons against a local server and compares the server's
 * answers with each other. Each test starts a game of its own, moves the game's clock by hand or
 * skips to the end of a season, and then asks for ranks, logs or mails. The order counts: a value
 * from before must be read before the clock moves, and the clock must move before the request that
 * should show the result. Helpers at the end prepare longer starting situations and turn answers
 * into season numbers, ranks and lists.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>The rankings of guilds: what counts for them, and what their seasons bring to the player and to the guild.</summary>
public class GuildRankingTests
{
    /// <summary>The ranking by all experience that guilds have ever earned. It has no seasons.</summary>
    const eGuildBattleType AllTime = eGuildBattleType.Normal;

    /// <summary>All guilds begin a season with the same rating.</summary>
    [Fact]
    public async Task A_guild_gains_rating_by_victories_and_defences_and_loses_some_by_defeats()
    {
        // The rating is recalculated from the log, so the log must reach back to the founding. The
        // helper makes sure of that, and of victories and defeats on both sides.
        await using GameWithServer game = await StartWithFirstDayOfGuildInLog();
        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        GuildBattleLogInfoClass[] attacksByOthers = await game.GetGuildBattleLog(eBattleLogType.Defence);

        // The rating is indexed by the value of the type itself, unlike the season numbers in
        // GetSeason, which stand one place earlier.
        int rating = (await game.GetGuildBattleInfo()).rankRating[(int)eGuildBattleType.RepresentativeHero];

        // Both logs tell the result from the guild's own side, so a successful defence counts like
        // a successful attack. A lost defence costs nothing and appears in neither sum. For
        // example, 4 attacks won, 2 lost and 1 defence won make 5 times the rating of a victory
        // minus 2 times that of a defeat.
        int gained = CommonDefinition.PVP_WIN_RATING * (battles.Count(IsWon) + attacksByOthers.Count(IsWon));
        int lost = CommonDefinition.PVP_LOSE_RATING * battles.Count(IsLost);
        Assert.Equal(Standing.StartRating + gained - lost, rating);
    }

    [Fact]
    public async Task The_numbers_of_won_and_lost_guild_battles_agree_with_the_log()
    {
        await using GameWithServer game = await StartWithFirstDayOfGuildInLog();

        // Only attacks are counted, because the totals that the server names leave out the
        // defences.
        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        GuildCurrentBattleInfoClass results = await game.GetGuildBattleInfo();

        Assert.Equal(battles.Count(IsWon), results.totalWin);
        Assert.Equal(battles.Count(IsLost), results.totalLose);
    }

    [Fact]
    public async Task The_guild_gets_experience_and_as_many_points_for_all_that_its_members_do()
    {
        await using GameWithServer game = await StartWithFirstDayOfGuildInLog();

        GuildExperienceLogClass[] log = await GetExperienceLog(game);
        UserGuildInfo guild = await game.GetGuild();

        // An entry of the log names only its type, and the amount follows from that. The log stops
        // at fifty entries, so the sum is complete only for a guild as young as this one.
        // Experience and points agree as long as nobody has spent any points.
        int earned = log.Sum(entry => CommonDefinition.GetGuildIncreaseExpAmount(entry.guildExpLogType));
        Assert.Equal(earned, guild.guildExperience);
        Assert.Equal(earned, guild.guildPoint);
    }

    [Fact]
    public async Task Each_victory_in_a_guild_battle_brings_experience()
    {
        await using GameWithServer game = await StartWithFirstDayOfGuildInLog();

        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        GuildExperienceLogClass[] log = await GetExperienceLog(game);

        // The log of attacks is enough here: a successful defence brings no entry of this type.
        Assert.Equal(battles.Count(IsWon), log.Count(entry => entry.guildExpLogType == eGuildExperienceLogType.MemberGuildBattleWin));
    }

    [Fact]
    public async Task The_experience_log_names_the_fifty_latest_entries()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        // Eight days bring more than fifty entries, so the length shows where the server cuts the
        // log off. After a shorter time, the log could simply be incomplete.
        game.Clock.Now += TimeSpan.FromDays(8);

        Assert.Equal(50, (await GetExperienceLog(game)).Length);
    }

    [Fact]
    public async Task The_player_isnt_ranked_for_a_match_that_was_never_saved()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.SearchMatch(ePvPType.Season);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        // The rank has to be read before the restart, which throws away what the match has
        // changed.
        int rankAfterMatch = (await game.GetPvPInfo()).ranking[(int)ePvPType.Season];
        await game.RestartWithoutSaving();

        // Without this check, the test would also pass if a match never led to a rank at all.
        Assert.NotEqual(CommonDefinition.NOT_RANKED, rankAfterMatch);
        Assert.Equal(CommonDefinition.NOT_RANKED, (await game.GetPvPInfo()).ranking[(int)ePvPType.Season]);
    }

    [Fact]
    public async Task A_guild_isnt_ranked_for_an_elite_battle_that_was_never_saved()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // An elite battle needs a squad, so this comes before the battle begins.
        await game.ChooseEliteSquad();

        await game.BeginGuildBattle(eGuildBattleType.Elite);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        int rankAfterBattle = await GetRank(game, eGuildBattleType.Elite);
        await game.RestartWithoutSaving();

        // Proves that the battle did count until the restart. Otherwise the next check would say
        // nothing.
        Assert.NotEqual(CommonDefinition.NOT_RANKED, rankAfterBattle);
        Assert.Equal(CommonDefinition.NOT_RANKED, await GetRank(game, eGuildBattleType.Elite));
    }

    /// <summary>When the player comes back after six days, the guild's log is too short to contain the squad's battles of that season.</summary>
    [Fact]
    public async Task An_elite_battle_that_was_never_saved_doesnt_cost_the_guild_its_reward()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // The squad is chosen when one season has just ended, so it belongs to the guild for the
        // whole of the next one. The second skip then stops two hours before the end of that
        // season.
        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        await game.ChooseEliteSquad();

        game.SkipToEndOfSeason(eGuildBattleType.Elite, hoursBefore: 2);
        await game.BeginGuildBattle(eGuildBattleType.Elite);
        // The clock moves before the restart, so the server finds the season already over when it
        // loads a world that knows nothing of the battle.
        game.Clock.Now += TimeSpan.FromDays(6);
        await game.RestartWithoutSaving();

        // Exactly one reward is expected: neither a missing one nor a second one for the same
        // season passes.
        Assert.Single(await game.GetMails(), mail => IsReward(mail, eGuildBattleType.Elite));
    }

    /// <summary>
    /// When the player joins a guild, the server begins to store its results instead of calculating them. Stored guilds stand before others with the same
    /// rating, so the rank can change a little.
    /// </summary>
    [Theory]
    [InlineData(eGuildBattleType.RepresentativeHero)]
    [InlineData(eGuildBattleType.Elite)]
    [InlineData(eGuildBattleType.GuildExperience)]
    public async Task A_guild_keeps_its_ranks_when_the_player_joins_it(eGuildBattleType type)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(16.5);    // Several seasons are over.
        // A season that is already over is compared as well, since joining must not rewrite past
        // results. The days skipped above are needed for the season before the last to exist.
        int season = await GetSeason(game, type), earlierSeason = season - 2;
        // The guild must let everybody in at once, so that the player is a member right after his
        // request. A good one is also sure to be in the list from which the ranks are read.
        int guildNo = await FindBestOpenGuild(game, type);
        int rankBefore = await GetRankInList(game, type, season, guildNo);
        int earlierRankBefore = await GetRankInList(game, type, earlierSeason, guildNo);

        await game.JoinGuild(guildNo);
        await game.GetGuild();

        // Up to eight places of difference are accepted in either direction: a guild on rank 20
        // may be anywhere from 12 to 28 afterwards.
        Assert.Equal(rankBefore, await GetRankInList(game, type, season, guildNo), tolerance: 8f);
        Assert.Equal(earlierRankBefore, await GetRankInList(game, type, earlierSeason, guildNo), tolerance: 8f);
    }

    [Fact]
    public async Task In_the_ranking_of_all_time_the_guild_has_the_place_that_its_experience_earns()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int guildNo = await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(1);

        int rank = await GetRank(game, AllTime);

        // In this ranking, the rating of a row is the guild's experience. The season number has no
        // meaning here, so 0 is passed.
        int[] experienceFromBest = [.. (await GetRanking(game, AllTime, season: 0)).Select(row => row.rating)];
        // Comparing the list with a sorted copy of itself proves its order. Guilds with equal
        // experience may follow each other.
        Assert.Equal(experienceFromBest.OrderDescending(), experienceFromBest);
        // The rank in the guild's own information and its place in the list come from two
        // different requests, which must agree.
        Assert.Equal(rank, await GetRankInList(game, AllTime, season: 0, guildNo));
    }

    /// <summary>There are 150 guilds in all.</summary>
    [Fact]
    public async Task Members_of_a_guild_fight_against_guilds_with_about_as_much_experience()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(1);
        int ownRank = await GetRank(game, AllTime);

        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);

        int[] guildsByExperience = [.. (await GetRanking(game, AllTime, season: 0)).Select(row => row.guildNo)];
        // Assert.All accepts an empty list, so this check is needed to prove that there were
        // battles to look at.
        Assert.NotEmpty(battles);
        // The index counts from 0 and ranks from 1, hence the addition. A guild on rank 60 may
        // only have fought against ranks 40 to 80.
        Assert.All(battles, battle => Assert.InRange(1 + Array.IndexOf(guildsByExperience, battle.guildNo), ownRank - 20, ownRank + 20));
    }

    /// <summary>The other members have gone on fighting without the player.</summary>
    [Fact]
    public async Task A_player_who_was_away_for_four_weeks_gets_a_reward_for_each_season_of_his_guild()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int seasonsBefore = await CountSeasons();

        game.Clock.Now += TimeSpan.FromDays(28);
        // The number of a season grows by one whenever a season ends, so the growth of both
        // numbers together is the number of rewards to expect. If they went from 5 and 3 to 9 and
        // 7, eight seasons would have ended.
        int endedSeasons = await CountSeasons() - seasonsBefore;

        Assert.Equal(endedSeasons, (await game.GetMails()).Count(GameWithServer.IsGuildReward));

        // Without an elite squad, the guild only takes part in these two.
        async Task<int> CountSeasons() =>
            await GetSeason(game, eGuildBattleType.RepresentativeHero) + await GetSeason(game, eGuildBattleType.GuildExperience);
    }

    [Fact]
    public async Task The_end_of_a_season_also_brings_points_to_the_guild()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.SkipToEndOfSeason();
        // The points are read after the skip, so what the members have earned until then is
        // already included. The clock stands still from here on, which leaves the reward as the
        // reason for any increase.
        int pointsBefore = (await game.GetGuild()).guildPoint;

        MailInfoClass[] mails = await game.GetMails();

        Assert.Contains(mails, GameWithServer.IsGuildReward);
        Assert.True((await game.GetGuild()).guildPoint > pointsBefore);
    }

    [Fact]
    public async Task Whoever_joins_a_guild_shortly_before_the_end_of_a_season_is_rewarded_too()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.SkipToEndOfSeason(eGuildBattleType.GuildExperience, hoursBefore: 1);
        await game.JoinOpenGuild();

        // This leads to one hour after the end of the season. That is longer than a last battle
        // can delay the reward.
        game.Clock.Now += TimeSpan.FromHours(2);

        Assert.Single(await game.GetMails(), mail => IsReward(mail, eGuildBattleType.GuildExperience));
    }

    [Fact]
    public async Task The_members_of_a_guild_win_a_little_more_than_half_of_their_battles()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(14);

        GuildCurrentBattleInfoClass results = await game.GetGuildBattleInfo();

        // The cast comes before the division, which would otherwise be one of integers and give 0.
        // For example, 110 victories and 90 defeats make 0.55.
        Assert.InRange((float)results.totalWin / (results.totalWin + results.totalLose), 0.5f, 0.6f);
    }

    [Fact]
    public async Task When_a_season_is_over_its_ranking_can_still_be_read()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int guildNo = (await game.GetGuild()).guildNo;
        // The number must be noted before the season ends, because afterwards the server names the
        // next one.
        int season = await GetSeason(game, eGuildBattleType.GuildExperience);

        game.SkipToEndOfSeason(eGuildBattleType.GuildExperience);
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.GetGuild();

        Assert.Contains(await GetRanking(game, eGuildBattleType.GuildExperience, season), row => row.guildNo == guildNo);
    }

    /// <summary>A guild battle can take up to ten minutes.</summary>
    [Fact]
    public async Task The_reward_of_a_season_waits_until_its_last_battle_cant_be_won_any_more()
    {
        await using GameWithServer game = await StartInGuildBattleAtEndOfSeason();

        MailInfoClass[] mailsDuringBattle = await game.GetMails();
        // The battle was 7 minutes old at the first look and is 17 minutes old at the second, so
        // it can't be won any more.
        game.Clock.Now += TimeSpan.FromMinutes(10);
        MailInfoClass[] mailsAfterBattle = await game.GetMails();

        Assert.DoesNotContain(mailsDuringBattle, GameWithServer.IsGuildReward);
        Assert.Contains(mailsAfterBattle, GameWithServer.IsGuildReward);
    }

    [Fact]
    public async Task Whoever_leaves_his_guild_in_the_last_battle_of_a_season_gets_the_reward_at_once()
    {
        await using GameWithServer game = await StartInGuildBattleAtEndOfSeason();

        // The clock isn't moved here. Leaving alone must settle the season, although its last
        // battle could still go on for three minutes.
        await game.LeaveGuild();

        Assert.Contains(await game.GetMails(), GameWithServer.IsGuildReward);
    }

    [Fact]
    public async Task Whoever_wins_all_elite_battles_leads_his_guild_to_one_of_the_first_places()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // Beginning right after the end of a season gives the squad every day of the next one.
        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        await game.ChooseEliteSquad();

        for (int daysLeft = CommonDefinition.GUILD_ELITE_BATTLE_SEASON_DAY; daysLeft > 0; daysLeft--)
        {
            // Each round begins one hour into a day of the season. With 3 days left, that is 71
            // hours before the end, and on the last day 23 hours, so two rounds are always 24
            // hours apart.
            game.SkipToEndOfSeason(eGuildBattleType.Elite, hoursBefore: 24 * daysLeft - 1);
            await game.WinAllGuildBattlesOfDay(eGuildBattleType.Elite);
        }
        // The rank is read while the season is still running, since GetRank names the present
        // season's rank.
        game.SkipToEndOfSeason(eGuildBattleType.Elite, hoursBefore: 1);

        Assert.InRange(await GetRank(game, eGuildBattleType.Elite), 1, 5);
    }

    [Fact]
    public async Task Members_who_fight_elite_battles_get_a_larger_reward_than_others()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.ChooseEliteSquad();
        await game.WinGuildBattle(eGuildBattleType.Elite);

        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        // The reward may wait for battles that began just before the end, so the mails are read an
        // hour later.
        game.Clock.Now += TimeSpan.FromHours(1);
        MailInfoClass reward = Assert.Single(await game.GetMails(), mail => IsReward(mail, eGuildBattleType.Elite));

        Assert.True(reward.assetList![0].amount > GetRewardOfOthers(reward));
    }

    static bool IsWon(GuildBattleLogInfoClass battle) => battle.result == eBattleResult.Win;
    /// <summary>
    /// Whatever isn't a victory counts as a defeat, so each battle falls into exactly one of the
    /// two groups.
    /// </summary>
    static bool IsLost(GuildBattleLogInfoClass battle) => !IsWon(battle);

    /// <summary>
    /// Compares only the part of the title up to the first colon, which depends on the type. The
    /// rank comes after it, so any rank would do for making the title.
    /// </summary>
    static bool IsReward(MailInfoClass mail, eGuildBattleType type) =>
        mail.title.StartsWith(Util.GetRewardMailTitle(type, rank: 0).Split(':')[0] + ":", StringComparison.Ordinal);

    /// <summary>What members get who haven't fought elite battles themselves. It follows from the guild's rank, which the title of the mail names.</summary>
    static int GetRewardOfOthers(MailInfoClass mail)
    {
        // Finds the rank by making the title for each possible one until it matches the mail's.
        // The range reaches beyond the 150 guilds that exist. Single throws if no rank matches, or
        // if several do.
        int rank = Enumerable.Range(1, 200).Single(rank => mail.title == Util.GetRewardMailTitle(eGuildBattleType.Elite, rank));
        return Rewards.GetGuildBattleReward(rank).amount[0];
    }

    /// <summary>
    /// Starts a game in which the player has founded a guild at the beginning of a season, and has won a battle. Since then, a day has passed, so the logs still
    /// contain all that has ever happened in the guild.
    /// </summary>
    static async Task<GameWithServer> StartWithFirstDayOfGuildInLog()
    {
        GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // The guild is founded at the beginning of a season, so its rating starts from the initial
        // value and contains no earlier results.
        game.SkipToEndOfSeason();
        await game.CreateGuild();
        // A new guild has only its founder. After an hour, enough others have joined for a battle.
        game.Clock.Now += TimeSpan.FromHours(1);
        await game.WinGuildBattle();
        game.Clock.Now += TimeSpan.FromHours(27);

        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        GuildBattleLogInfoClass[] attacksByOthers = await game.GetGuildBattleLog(eBattleLogType.Defence);
        // The tests that use this game count victories and defeats. If one kind were missing, a
        // wrong value for it could go unnoticed, so the game is refused here.
        Assert.True(battles.Any(IsWon) && battles.Any(IsLost) && attacksByOthers.Any(IsWon) && attacksByOthers.Any(IsLost));
        return game;
    }

    /// <summary>Starts a game in which a guild battle has begun some minutes ago. Since then, the season has ended.</summary>
    static async Task<GameWithServer> StartInGuildBattleAtEndOfSeason()
    {
        GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // A tenth of an hour is 6 minutes. The 7 minutes after the start of the battle therefore
        // end one minute after the season, while a battle of up to ten minutes can still be
        // running.
        game.SkipToEndOfSeason(hoursBefore: 0.1);
        await game.BeginGuildBattle();
        game.Clock.Now += TimeSpan.FromMinutes(7);
        return game;
    }

    /// <summary>The number of the present season.</summary>
    static async Task<int> GetSeason(GameWithServer game, eGuildBattleType type) =>
        (await game.Get<GuildBattleInfoClass>(Api.GetGuildBattleInfo)).seasonCount[(int)type - 1];

    /// <summary>The present rank of the player's guild.</summary>
    static async Task<int> GetRank(GameWithServer game, eGuildBattleType type) => (await game.GetGuildBattleInfo()).rankRanking[(int)type];

    /// <summary>The best 150 guilds of a season, which are nearly all.</summary>
    static async Task<List<GuildRankingInfoClass>> GetRanking(GameWithServer game, eGuildBattleType type, int season)
    {
        const int pageCount = 5;
        List<GuildRankingInfoClass> rows = [];
        // Pages are read one after the other, so the position of a row in the result is its place
        // in the ranking. Five pages for 150 guilds mean 30 on each: page 2 begins with place 61.
        for (int page = 0; page < pageCount; page++)
        {
            var request = new RequestGuildRankingClass { battleType = type, seasonCount = season, page = page };
            rows.AddRange((await game.Get<GuildRankingDataClass>(Api.GuildRankingList, request)).rankingList!);
        }
        return rows;
    }

    /// <summary>
    /// Turns the index into a rank: index 11 becomes 12. A guild that isn't in the list gets 0,
    /// because FindIndex then returns -1.
    /// </summary>
    static async Task<int> GetRankInList(GameWithServer game, eGuildBattleType type, int season, int guildNo) =>
        1 + (await GetRanking(game, type, season)).FindIndex(row => row.guildNo == guildNo);

    /// <summary>The best guild of the present season that accepts everybody at once.</summary>
    static async Task<int> FindBestOpenGuild(GameWithServer game, eGuildBattleType type)
    {
        int[] openGuilds = [.. (await game.GetGuildList()).Where(guild => !guild.guildManualJoin).Select(guild => guild.no)];
        // The ranking is ordered from the best, so the first row with an open guild is the one
        // wanted. First throws if no open guild is ranked.
        return (await GetRanking(game, type, await GetSeason(game, type))).First(row => openGuilds.Contains(row.guildNo)).guildNo;
    }

    static async Task<GuildExperienceLogClass[]> GetExperienceLog(GameWithServer game) =>
        (await game.Get<GuildExperienceLogDataClass>(Api.RequestGuildExperienceLog, "{}")).logList!;
}
