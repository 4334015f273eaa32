namespace Vellicor.LocalServer.Tests;

public class MatchDifficultyTests
{
    /// <summary>How many times stronger one side is in a match whose end is clear from the start. The winner keeps half of the health then.</summary>
    const float ClearAdvantage = 1.25f;

    /// <summary>How much chance changes the strength of an opponent.</summary>
    const float Noise = 0.15f;

    /// <summary>How much the player's team becomes better and worse over time, because of its gear and skills.</summary>
    const float TeamChange = 0.2f;

    [Theory]
    [InlineData(890f, false)]
    [InlineData(910f, true)]
    [InlineData(1090f, true)]
    [InlineData(1110f, false)]
    public void An_opponent_may_be_a_tenth_stronger_or_weaker_than_wanted(float power, bool isSuitable) =>
        Assert.Equal(isSuitable, MatchDifficulty.IsSuitable(power, wantedPower: 1000f));

    /// <summary>Some teams fight better than their power tells, and others worse. Both win about two of three matches.</summary>
    /// <param name="realStrength">How strong the player's team really is, compared with its power.</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.8f)]
    [InlineData(1f)]
    [InlineData(1.25f)]
    public void Matches_are_neither_hopeless_nor_too_easy(float realStrength)
    {
        const int matchCount = 1000, matchesPerTeamChange = 50, maxDefeatsInRow = 4;
        var random = new RandomSource(5);
        List<Match> matchesFromNewest = [];
        int wins = 0, hopelessMatches = 0, easyMatches = 0, defeatsInRow = 0;
        for (int matchNo = 0; matchNo < matchCount; matchNo++)
        {
            float opponentRatio = MatchDifficulty.GetNextPowerRatio(matchesFromNewest.Take(MatchDifficulty.MatchesConsidered));
            float playerStrength = realStrength * (1f + TeamChange * MathF.Sin((float)matchNo / matchesPerTeamChange));
            float advantage = playerStrength / (opponentRatio * random.Range(1f - Noise, 1f + Noise));
            bool isWin = advantage > 1f;
            eBattleResult result = isWin ? eBattleResult.Win : eBattleResult.Lose;
            matchesFromNewest.Insert(0, new(matchNo, MatchKind.PvP, Type: 0, SeasonNumber: 1, OpponentNo: 0, StartTime: "", result, opponentRatio));

            if (isWin)
                wins++;
            defeatsInRow = isWin ? 0 : defeatsInRow + 1;
            if (advantage < 1f / ClearAdvantage)
                hopelessMatches++;
            if (advantage > ClearAdvantage)
                easyMatches++;
            Assert.InRange(defeatsInRow, 0, maxDefeatsInRow);
        }
        Assert.InRange(wins, matchCount * 62 / 100, matchCount * 72 / 100);
        Assert.InRange(hopelessMatches, 0, matchCount / 10);
        Assert.InRange(easyMatches, 0, matchCount / 5);
    }
}
