namespace Vellicor.LocalServer.Tests;

public class ContestTests
{
    /// <summary>Some teams fight better than their numbers say, and others worse; and what a player wears and learns changes that.</summary>
    /// <param name="limit">The player wins against opponents who are so many times as strong, more or less.</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.8f)]
    [InlineData(1f)]
    [InlineData(1.25f)]
    public void Matches_are_neither_hopeless_nor_a_matter_of_course(float limit)
    {
        // Whoever is a quarter stronger keeps half of the health, as battles show.
        const float clear = 1.25f, noise = 0.15f, change = 0.2f;
        const int matches = 1000, matchesOfChange = 50, mostDefeats = 4;
        var chance = new RandomSource(5);
        List<Match> newestFirst = [];
        int won = 0, hopeless = 0, easy = 0, defeats = 0;
        for (int no = 0; no < matches; no++)
        {
            float share = MatchDifficulty.GetNextRatio(newestFirst.Take(MatchDifficulty.MatchesConsidered));
            float odds = limit * (1f + change * MathF.Sin((float)no / matchesOfChange)) / (share * chance.Range(1f - noise, 1f + noise));
            bool isWin = odds > 1f;
            newestFirst.Insert(0, new(no, MatchKind.PvP, Type: 0, Season: 1, Opponent: 0, Opened: "", isWin ? eBattleResult.Win : eBattleResult.Lose, share));
            (won, defeats) = isWin ? (won + 1, 0) : (won, defeats + 1);
            hopeless += odds < 1f / clear ? 1 : 0;
            easy += odds > clear ? 1 : 0;
            Assert.InRange(defeats, 0, mostDefeats);
        }
        Assert.InRange(won, matches * 62 / 100, matches * 72 / 100);
        Assert.InRange(hopeless, 0, matches / 10);
        Assert.InRange(easy, 0, matches / 5);
    }
}
