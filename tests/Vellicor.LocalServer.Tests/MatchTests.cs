/*
 * Lets the player search for opponents and report victories, and checks how the server counts the
 * results, chooses opponents and simulates attacks on him. Each test starts its own game at a
 * given highest stage. A match begins with SearchMatch, whose answer holds the number that
 * ReportWin needs later, while WinMatch serves where only the victory matters. Attacks come about
 * without any request when the clock moves, and GetAttacks reads them from the log.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Matches of the player against the simulated players of the built-in server.</summary>
public class MatchTests
{
    /// <summary>The game sends the request again by itself.</summary>
    [Fact]
    public async Task If_the_connection_breaks_during_the_search_for_an_opponent_only_one_match_begins()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        game.Connection.State = eServerState.ConnectionCut;
        // The task isn't awaited yet, because the connection must come back while the search is
        // still running.
        Task<SearchPvPResultClass> search = game.SearchMatch(ePvPType.Normal);
        game.Connection.State = eServerState.Normal;
        await search;
        game.Clock.Now += TimeSpan.FromMinutes(1);

        Assert.Equal(1, (await game.GetPvPInfo()).totalBattleLose);    // A match counts as lost until a victory is reported.
    }

    [Fact]
    public async Task A_match_counts_as_lost_until_the_game_reports_the_victory()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int matchNo = (await game.SearchMatch(ePvPType.Normal)).pvpNo;
        game.Clock.Now += TimeSpan.FromMinutes(1);

        MyPvPInfoClass beforeReport = await game.GetPvPInfo();
        await game.ReportWin(matchNo);
        MyPvPInfoClass afterReport = await game.GetPvPInfo();

        // The report changes the result of the same match: one defeat becomes none, and one
        // victory appears. It doesn't add a second result.
        Assert.Equal(1, beforeReport.totalBattleLose);
        Assert.Equal(0, afterReport.totalBattleLose);
        Assert.Equal(1, afterReport.totalBattleWin);
    }

    [Fact]
    public async Task A_victory_that_the_game_reports_twice_counts_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int matchNo = (await game.SearchMatch(ePvPType.BeginnerDaily)).pvpNo;

        await game.ReportWin(matchNo);
        await game.ReportWin(matchNo);
        MyPvPInfoClass results = await game.GetPvPInfo();

        Assert.Equal(1, results.totalBattleWin);
        // The rating must contain the points for one victory only, so the second report may change
        // neither the count nor the rating.
        Assert.Equal(Standing.StartRating + CommonDefinition.PVP_WIN_RATING, results.rating[(int)ePvPType.BeginnerDaily]);
    }

    [Fact]
    public async Task A_victory_in_a_match_that_never_began_is_refused()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int matchNo = (await game.SearchMatch(ePvPType.Normal)).pvpNo;

        // The player has begun only one match, and the next number doesn't belong to it.
        await game.ExpectRefusal(Api.SendPvPWin, new RequestSendPvPWinClass { pvpNo = matchNo + 1 });
    }

    [Fact]
    public async Task The_first_victory_brings_the_player_into_the_ranking()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int rankBefore = (await game.GetPvPInfo()).ranking[(int)ePvPType.Season];

        await game.WinMatch(ePvPType.Season);

        Assert.Equal(CommonDefinition.NOT_RANKED, rankBefore);
        // NOT_RANKED is itself a number, higher than any real rank. The range therefore ends just
        // below it.
        Assert.InRange((await game.GetPvPInfo()).ranking[(int)ePvPType.Season], 1, CommonDefinition.NOT_RANKED - 1);
    }

    [Fact]
    public async Task Every_three_hours_somebody_attacks_the_player()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        DateTime start = game.Clock.Now.DateTime;

        // Three days bring 24 attacks, which still fit into the thirty that the log returns. A
        // longer time would push out the first ones.
        game.Clock.Now += TimeSpan.FromDays(3);
        BattleLogInfoClass[] attacks = await GetAttacks(game);

        // Gives the number of the interval for each attack. One that comes 7.5 hours after the
        // start gives 2.5, and the cast cuts this to 2. Two attacks in one interval, or none,
        // would break the sequence from 0 to 23.
        IEnumerable<int> intervalsWithAttack = attacks.Select(attack => (int)((attack.date!.ToDateTime() - start).TotalHours / 3.0)).Order();
        Assert.Equal(Enumerable.Range(0, 24), intervalsWithAttack);    // Three days have 24 intervals of three hours.
    }

    [Fact]
    public async Task Strong_attackers_win_more_often_against_the_player_than_weak_ones()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(10);

        BattleLogInfoClass[] attacks = await GetAttacks(game);
        // The log tells the result from the player's side, so the winners among the attackers are
        // found by his defeats. Average throws if there are none, so the test needs both results
        // among the latest thirty attacks.
        float strengthOfWinners = attacks.Where(attack => attack.result == eBattleResult.Lose).Average(GetStrengthOfAttacker);    // The player has lost.
        float strengthOfLosers = attacks.Where(attack => attack.result == eBattleResult.Win).Average(GetStrengthOfAttacker);

        Assert.True(strengthOfWinners > 1.1f * strengthOfLosers);

        float GetStrengthOfAttacker(BattleLogInfoClass attack) => game.Citizens.Find(attack.userNo)!.Value.StrengthFactor;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    [InlineData(1000)]
    [InlineData(50_000)]
    public async Task The_first_opponent_is_a_little_weaker_than_the_player_or_as_strong(int highestStage)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage);
        long playerStrength = GameWithServer.GetStrength(await game.LoadSave());

        SaveDataClass opponent = (await game.SearchMatch(ePvPType.Normal)).opponent!;

        // The cast comes before the division, because integers would give 0 for any weaker
        // opponent. For a player with a strength of 1000, the opponent may have 750 to 1050.
        Assert.InRange((float)GameWithServer.GetStrength(opponent) / playerStrength, 0.75f, 1.05f);
    }

    [Fact]
    public async Task An_opponent_has_a_team_of_several_heroes_and_a_place_in_the_ranking()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        var opponent = new UserData((await game.SearchMatch(ePvPType.Normal)).opponent!);

        // UserData is built from the opponent's save, so this reads his team and his rank in the
        // way the game's own classes do.
        Assert.InRange(opponent.heroData.GetAllocatedHeroList(Formation.AllBattles).Count, 3, 9);
        Assert.NotEqual(CommonDefinition.NOT_RANKED, opponent.userSaveData.GetRanking(ePvPType.Normal));
    }

    /// <summary>The latest thirty attacks.</summary>
    static async Task<BattleLogInfoClass[]> GetAttacks(GameWithServer game) =>
        (await game.Get<BattleLogDataClass>(Api.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence })).battleLogList!;
}
