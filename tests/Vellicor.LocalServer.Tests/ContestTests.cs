namespace Vellicor.LocalServer.Tests;

public class ContestTests
{
    /// <summary>Some teams fight better than their numbers say, and others worse.</summary>
    /// <param name="limit">The player wins against opponents who are so many times as strong, more or less.</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.8f)]
    [InlineData(1f)]
    [InlineData(1.25f)]
    [InlineData(1.5f)]
    public void Two_of_three_matches_are_won(float limit)
    {
        const int matches = 2000;
        var chance = new Chance(5);
        List<Match> newestFirst = [];
        for (int no = 0; no < matches; no++)
        {
            bool isWin = Contest.ShareAfter(newestFirst.Take(Contest.Remembered)) * chance.Range(0.9f, 1.1f) < limit;
            newestFirst.Insert(0, new(no, MatchKind.PvP, Type: 0, Season: 1, Opponent: 0, Opened: "", isWin ? eBattleResult.Win : eBattleResult.Lose));
        }
        Assert.InRange(newestFirst.Count(match => match.Result == eBattleResult.Win), matches * 60 / 100, matches * 74 / 100);
    }
}
