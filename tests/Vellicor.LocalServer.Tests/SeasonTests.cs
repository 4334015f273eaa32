namespace Vellicor.LocalServer.Tests;

/// <summary>Seasons, and how citizens do in their rankings.</summary>
public class SeasonTests
{
    /// <summary>The world was created on a Wednesday. Its seasons count from the Monday before, where those with the number 6 begin.</summary>
    [Fact]
    public async Task Seasons_follow_each_other_from_a_monday_on()
    {
        (int Days, string Time, int Number, string Start, string End)[] seasons =
        [
            (7, "2026-03-04 12:00:00", 6, "2026-03-02 00:00:00", "2026-03-09 00:00:00"),
            (7, "2026-03-09 00:00:00", 7, "2026-03-09 00:00:00", "2026-03-16 00:00:00"),
            (3, "2026-03-04 12:00:00", 6, "2026-03-02 00:00:00", "2026-03-05 00:00:00"),
            (3, "2026-03-12 12:00:00", 9, "2026-03-11 00:00:00", "2026-03-14 00:00:00"),
        ];
        await using GameWithServer game = await GameWithServer.StartAsync();
        Realm realm = game.CreateContext().Realm;
        foreach (var (days, time, number, start, end) in seasons)
        {
            Season season = Season.GetAt(realm, days, time.ToDateTime());
            Assert.Equal(new Season(number, start.ToDateTime(), end.ToDateTime()), season);
            Assert.Equal(season.End, season.WithNumber(number + 1).Start);
            Assert.Equal(season.Start, season.WithNumber(number - 1).End);
        }
        Assert.Equal((8, 6), (Season.GetCurrent(realm, ePvPType.BeginnerDaily).Number, Season.GetCurrent(realm, ePvPType.Season).Number));
    }

    /// <summary>Sixty percent of those who may take part do so. The best of them win 120 matches in a week or 24 on a day, but most win hardly any.</summary>
    /// <param name="winsByNow">The victories of the best citizen on the first noon of the world.</param>
    [Theory]
    [InlineData(ePvPType.Season,     1800,  43, 120)]
    [InlineData(ePvPType.ExpertDaily, 252,  12,  24)]
    public async Task Few_citizens_win_most_of_the_matches(ePvPType type, int participants, int winsByNow, int winsInSeason)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, type);
        CheckRatings(winsByNow);
        game.Clock.Now += TimeSpan.FromDays(20);
        CheckRatings(winsInSeason);

        void CheckRatings(int maxWins)
        {
            Ranking ranking = Ranking.CreateByMatches(game.CreateContext(), new Standing(), type, season);
            int[] wins = [.. game.Citizens.All.Select(citizen => ranking.FindCitizen(citizen.UserNo))
                .Where(place => place.Rank != CommonDefinition.NOT_RANKED).Select(place => (place.Rating - 1000) / 5)];
            Assert.InRange(wins.Length, participants * 9 / 10, participants * 11 / 10);
            Assert.Equal(0, wins.Min());
            Assert.InRange(wins.Max(), maxWins * 9 / 10, maxWins);
            Assert.InRange(wins.Count(count => count > maxWins / 2), 1, wins.Length / 5);
        }
    }

    /// <summary>The guilds of citizens at the end of a season. The worst ones lose 30 points in battles.</summary>
    /// <param name="highestRating">The rating of a guild whose best members have won all of their battles, or the experience of a busy guild.</param>
    [Theory]
    [InlineData(eGuildBattleType.RepresentativeHero, 970, 1300)]
    [InlineData(eGuildBattleType.Elite,              970, 1100)]
    [InlineData(eGuildBattleType.GuildExperience,    320, 1600)]
    public async Task Few_guilds_win_most_of_their_battles(eGuildBattleType type, int lowestRating, int highestRating)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Season season = Season.GetCurrent(game.CreateContext().Realm, type);
        int[] ratingsDuringSeason = GetRatings();
        game.Clock.Now += TimeSpan.FromDays(20);
        int[] ratings = GetRatings();
        Assert.InRange(ratingsDuringSeason.Max(), ratings.Max() / 4, ratings.Max() - 1);
        int spread = highestRating - lowestRating;
        Assert.InRange(ratings.Min(), lowestRating, lowestRating + spread / 20);
        Assert.InRange(ratings.Max(), highestRating - spread / 10, highestRating);
        bool isForBattles = type != eGuildBattleType.GuildExperience;
        Assert.Equal(isForBattles, ratings.Count(rating => rating > lowestRating + spread / 2) < ratings.Length / 4);

        int[] GetRatings()
        {
            RequestContext context = game.CreateContext();
            GuildRanking ranking = GuildRanking.Create(context, type, season);
            return [.. context.Guilds.Select(guild => ranking.FindGuild(guild.no).Rating)];
        }
    }

    /// <param name="lastRank">The last rank among players with this grade.</param>
    /// <param name="lastGuildRank">The last rank among guilds with this grade.</param>
    [Theory]
    [InlineData(eRankGrade.Challenger,    1,   1)]
    [InlineData(eRankGrade.Master,       10,   3)]
    [InlineData(eRankGrade.Diamond,      50,   8)]
    [InlineData(eRankGrade.Platinum,    200,  15)]
    [InlineData(eRankGrade.Gold1,       500,  25)]
    [InlineData(eRankGrade.Gold2,      1000,  35)]
    [InlineData(eRankGrade.Silver1,    1500,  50)]
    [InlineData(eRankGrade.Silver2,    2000,  70)]
    [InlineData(eRankGrade.Bronze1,    2600, 100)]
    public void The_rank_decides_the_grade(eRankGrade grade, int lastRank, int lastGuildRank)
    {
        Assert.Equal((grade, grade), (Ranking.GetGrade(lastRank), Tiers.ForGuilds.GetGrade(lastGuildRank)));
        Assert.Equal((grade - 1, grade - 1), (Ranking.GetGrade(lastRank + 1), Tiers.ForGuilds.GetGrade(lastGuildRank + 1)));
    }
}
