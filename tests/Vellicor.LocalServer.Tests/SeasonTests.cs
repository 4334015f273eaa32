/*
 * Checks how time is divided into seasons, and how the results of simulated players and guilds
 * grow within them. A test that needs a world starts its own game and takes a Season from the
 * realm of a request context. Tests of results then move game.Clock and build a ranking for that
 * same Season through one of the two helpers at the end, which turn a ranking into plain numbers.
 * The Season has to be taken before the clock moves on, or a later one would be measured. The
 * results are checked against ranges and shares, not exact values.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>The seasons of rankings, and how the simulated players do in them.</summary>
public class SeasonTests
{
    [Theory]
    [InlineData(7)]
    [InlineData(3)]
    public async Task The_seasons_of_a_ranking_are_equally_long_and_follow_each_other_without_a_gap(int daysOfSeason)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Realm realm = game.CreateContext().Realm;

        Season season = Season.GetAt(realm, daysOfSeason, game.Clock.Now.DateTime);
        // The end of a season already belongs to the next one. If it still counted as part of the
        // first, this would return the same season again and the checks of start and number would
        // fail.
        Season nextSeason = Season.GetAt(realm, daysOfSeason, season.End);

        Assert.Equal(season.Start.AddDays(daysOfSeason), season.End);
        Assert.Equal(season.End, nextSeason.Start);
        Assert.Equal(season.Number + 1, nextSeason.Number);
    }

    [Fact]
    public async Task Earlier_and_later_seasons_are_found_by_their_numbers()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Realm realm = game.CreateContext().Realm;

        Season season = Season.GetAt(realm, days: 3, game.Clock.Now.DateTime);
        // Thirty days are ten seasons of three days, so the number has to be bridged over several
        // seasons, forwards and backwards, and not just to a neighbour.
        Season laterSeason = Season.GetAt(realm, days: 3, game.Clock.Now.DateTime.AddDays(30));

        Assert.Equal(laterSeason, season.WithNumber(laterSeason.Number));
        Assert.Equal(season, laterSeason.WithNumber(season.Number));
    }

    /// <summary>The number of the first season leaves room for the five seasons before it, which the game can show.</summary>
    [Fact]
    public async Task The_first_season_of_a_new_world_begins_on_the_monday_before()
    {
        var wednesday = new DateTime(2026, 3, 4);
        await using GameWithServer game = await GameWithServer.StartAsync();
        // The expected Monday is counted from this date, so a different start of the test clock
        // shows up here and not as a puzzling error in the start of the season.
        Assert.Equal(wednesday, game.Clock.Now.Date);

        Season season = Season.GetCurrent(game.CreateContext().Realm, ePvPType.Season);

        Assert.Equal(wednesday.AddDays(-2), season.Start);
        Assert.Equal(5 + 1, season.Number);    // after the five earlier ones
    }

    [Fact]
    public async Task The_main_season_of_matches_lasts_a_week_and_those_of_the_leagues_last_a_day()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Realm realm = game.CreateContext().Realm;

        Season mainSeason = Season.GetCurrent(realm, ePvPType.Season);
        Season seasonOfLeague = Season.GetCurrent(realm, ePvPType.BeginnerDaily);

        Assert.Equal(7, (mainSeason.End - mainSeason.Start).Days);
        Assert.Equal(1, (seasonOfLeague.End - seasonOfLeague.Start).Days);
    }

    [Fact]
    public async Task About_sixty_percent_of_all_simulated_players_take_part_in_the_main_season()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int[] victories = GetVictoriesOfCitizens(game, ePvPType.Season, Season.GetCurrent(game.CreateContext().Realm, ePvPType.Season));

        // The array holds only those who have a rank, so its length is the number of participants.
        // The cast prevents an integer division, which would give 0.
        Assert.InRange((float)victories.Length / game.Citizens.All.Count(), 0.55f, 0.65f);
    }

    [Theory]
    //          ranking               victories of the best
    [InlineData(ePvPType.Season,      120)]
    [InlineData(ePvPType.ExpertDaily, 24)]
    public async Task In_a_season_the_best_simulated_player_wins_many_matches_and_most_others_win_few(ePvPType ranking, int victoriesOfBest)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, ranking);

        // The season was taken before this step and stays the one that is measured, although the
        // clock now lies beyond its end.
        game.Clock.Now += TimeSpan.FromDays(7);    // The season is over.
        int[] victories = GetVictoriesOfCitizens(game, ranking, season);

        // The lower limit is nine tenths in whole numbers: 108 for 120 victories, and 21 for 24,
        // as 216 / 10 is rounded down.
        Assert.InRange(victories.Max(), victoriesOfBest * 9 / 10, victoriesOfBest);
        // A simulated player can have a rank without a single victory, so taking part doesn't
        // depend on winning.
        Assert.Equal(0, victories.Min());
        // More than half of the best possible result counts as many: over 60 victories in the main
        // season, over 12 in the other ranking.
        int playersWithManyVictories = victories.Count(count => count > victoriesOfBest / 2);
        Assert.InRange(playersWithManyVictories, 1, victories.Length / 5);
    }

    [Fact]
    public async Task Simulated_players_win_their_matches_little_by_little_while_the_season_lasts()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, ePvPType.Season);

        // Half of the week, which is Thursday noon for a season that starts on Monday. The offset
        // of zero keeps the clock's DateTime equal to the season's own time.
        game.Clock.Now = new DateTimeOffset(season.Start.AddDays(3.5), TimeSpan.Zero);
        int victoriesInHalfSeason = GetVictoriesOfCitizens(game, ePvPType.Season, season).Max();
        game.Clock.Now = new DateTimeOffset(season.End, TimeSpan.Zero);
        int victoriesInSeason = GetVictoriesOfCitizens(game, ePvPType.Season, season).Max();

        // The best player may be a different one at each time, as only the two maxima are
        // compared. With 110 victories at the end, 44 to 66 are allowed at half-time.
        Assert.InRange(victoriesInHalfSeason, 0.4f * victoriesInSeason, 0.6f * victoriesInSeason);
    }

    /// <summary>Each guild begins with 1000 points. In elite battles, only four members fight, so the ratings differ less.</summary>
    [Theory]
    //          ranking                               worst  best
    [InlineData(eGuildBattleType.RepresentativeHero,  970,   1300)]
    [InlineData(eGuildBattleType.Elite,               970,   1100)]
    public async Task Few_guilds_win_many_battles_of_a_season_and_the_worst_ones_lose_points(eGuildBattleType ranking, int worst, int best)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, ranking);

        game.Clock.Now += TimeSpan.FromDays(7);    // The season is over.
        int[] ratings = GetRatingsOfGuilds(game, ranking, season);

        // The upper limit is 990, below the 1000 points at the start, so the worst guild must have
        // lost some.
        Assert.InRange(ratings.Min(), worst, worst + 20);
        Assert.InRange(ratings.Max(), best - 40, best);
        // The middle between both limits is 1135 for the first ranking and 1035 for the elite
        // battles. Fewer than a quarter of the guilds may lie above it.
        Assert.True(ratings.Count(rating => rating > (worst + best) / 2) < ratings.Length / 4);
    }

    /// <summary>A guild of twenty busy members earns about 1500 points in a week.</summary>
    [Fact]
    public async Task In_a_week_the_busiest_guild_earns_several_times_as_much_experience_as_the_laziest()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, eGuildBattleType.GuildExperience);

        game.Clock.Now += TimeSpan.FromDays(7);    // The season is over.
        int[] experience = GetRatingsOfGuilds(game, eGuildBattleType.GuildExperience, season);

        Assert.InRange(experience.Max(), 1400, 1600);
        // A guild without any experience would fail here too, since the float division by zero
        // gives infinity.
        Assert.InRange((float)experience.Max() / experience.Min(), 3f, 6f);
    }

    [Theory]
    [InlineData(eGuildBattleType.RepresentativeHero)]
    [InlineData(eGuildBattleType.Elite)]
    [InlineData(eGuildBattleType.GuildExperience)]
    public async Task The_best_guild_gets_ahead_little_by_little_while_the_season_lasts(eGuildBattleType ranking)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, ranking);

        // This has to be read before the clock moves on, while the season still lasts.
        int ratingDuringSeason = GetRatingsOfGuilds(game, ranking, season).Max();
        game.Clock.Now += TimeSpan.FromDays(7);
        int ratingAfterSeason = GetRatingsOfGuilds(game, ranking, season).Max();

        Assert.True(ratingDuringSeason < ratingAfterSeason);
    }

    /// <summary>There are many more players than guilds.</summary>
    [Theory]
    //          grade                  last player  last guild
    [InlineData(eRankGrade.Challenger,           1,          1)]
    [InlineData(eRankGrade.Master,              10,          3)]
    [InlineData(eRankGrade.Diamond,             50,          8)]
    [InlineData(eRankGrade.Platinum,           200,         15)]
    [InlineData(eRankGrade.Gold1,              500,         25)]
    [InlineData(eRankGrade.Gold2,             1000,         35)]
    [InlineData(eRankGrade.Silver1,           1500,         50)]
    [InlineData(eRankGrade.Silver2,           2000,         70)]
    [InlineData(eRankGrade.Bronze1,           2600,        100)]
    public void Each_grade_is_given_down_to_a_certain_rank(eRankGrade grade, int lastRankOfPlayers, int lastRankOfGuilds)
    {
        // Better grades have higher enum values, so the next worse one is one less. For Master,
        // rank 10 still gets it and rank 11 gets Diamond.
        eRankGrade nextGrade = grade - 1;

        Assert.Equal(grade, Ranking.GetGrade(lastRankOfPlayers));
        Assert.Equal(nextGrade, Ranking.GetGrade(lastRankOfPlayers + 1));
        Assert.Equal(grade, Tiers.ForGuilds.GetGrade(lastRankOfGuilds));
        Assert.Equal(nextGrade, Tiers.ForGuilds.GetGrade(lastRankOfGuilds + 1));
    }

    /// <summary>How many matches each simulated player has won in a season. Those who take no part are left out.</summary>
    static int[] GetVictoriesOfCitizens(GameWithServer game, ePvPType type, Season season)
    {
        // The context is created anew on each call, after the test has set the clock. The player's
        // own standing is left empty, as only citizens are read from the ranking.
        Ranking ranking = Ranking.CreateByMatches(game.CreateContext(), new Standing(), type, season);
        var places = game.Citizens.All.Select(citizen => ranking.FindCitizen(citizen.UserNo)).Where(place => place.Rank != CommonDefinition.NOT_RANKED);
        // Victories are calculated back from the rating: the points above the start, divided by
        // the points for one win. This holds only while nothing else changes a citizen's rating.
        return [.. places.Select(place => (place.Rating - Standing.StartRating) / CommonDefinition.PVP_WIN_RATING)];
    }

    /// <summary>
    /// Returns one number for each guild of the context, without leaving any out. In the ranking by
    /// experience, the rating is the experience earned.
    /// </summary>
    static int[] GetRatingsOfGuilds(GameWithServer game, eGuildBattleType type, Season season)
    {
        RequestContext context = game.CreateContext();
        GuildRanking ranking = GuildRanking.Create(context, type, season);
        return [.. context.Guilds.Select(guild => ranking.FindGuild(guild.no).Rating)];
    }
}
