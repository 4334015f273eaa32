namespace Vellicor.LocalServer.Tests;

/// <summary>How strong the next opponent should be. The server learns it from the player's results.</summary>
public class MatchDifficultyTests
{
    /// <summary>How many times stronger one side is in a match whose end is clear from the start. The winner keeps half of the health then.</summary>
    const float ClearAdvantage = 1.25f;

    /// <summary>How much chance changes the strength of an opponent.</summary>
    const float Noise = 0.15f;

    /// <summary>How much the player's team becomes better and worse over time, because of its gear and skills.</summary>
    const float TeamChange = 0.2f;

    const int MatchCount = 1000;

    /// <param name="Advantages">For each match, how many times stronger the player was than his opponent. He wins if this is more than 1.</param>
    sealed record Career(float[] Advantages)
    {
        public int Victories => Advantages.Count(advantage => advantage > 1f);
        public int HopelessMatches => Advantages.Count(advantage => advantage < 1f / ClearAdvantage);
        public int MatchesWonTooEasily => Advantages.Count(advantage => advantage > ClearAdvantage);
    }

    /// <summary>The power of a team is the number that the player sees. It doesn't tell exactly how well the team fights.</summary>
    public static readonly TheoryData<float> RealStrengths = [0.5f, 0.8f, 1f, 1.25f];

    [Theory]
    //          power  suitable
    [InlineData(890f,  false)]
    [InlineData(910f,  true)]
    [InlineData(1090f, true)]
    [InlineData(1110f, false)]
    public void An_opponent_may_be_a_tenth_stronger_or_weaker_than_wanted(float power, bool isSuitable) =>
        Assert.Equal(isSuitable, MatchDifficulty.IsSuitable(power, wantedPower: 1000f));

    /// <summary>This also holds for a team that fights better or worse than its power tells.</summary>
    /// <param name="realStrength">How well the player's team fights, compared with others of the same power.</param>
    [Theory]
    [MemberData(nameof(RealStrengths))]
    public void The_player_wins_about_two_of_three_matches(float realStrength)
    {
        Career career = PlayMatches(realStrength);

        Assert.InRange((float)career.Victories / MatchCount, 0.62f, 0.72f);
    }

    /// <param name="realStrength">How well the player's team fights, compared with others of the same power.</param>
    [Theory]
    [MemberData(nameof(RealStrengths))]
    public void Few_matches_are_hopeless_or_too_easy(float realStrength)
    {
        Career career = PlayMatches(realStrength);

        Assert.True(career.HopelessMatches < MatchCount / 10);
        Assert.True(career.MatchesWonTooEasily < MatchCount / 5);
    }

    /// <param name="realStrength">How well the player's team fights, compared with others of the same power.</param>
    [Theory]
    [MemberData(nameof(RealStrengths))]
    public void Nobody_loses_more_than_four_matches_in_a_row(float realStrength)
    {
        Career career = PlayMatches(realStrength);

        int defeatsInRow = 0;
        foreach (float advantage in career.Advantages)
        {
            bool isVictory = advantage > 1f;
            defeatsInRow = isVictory ? 0 : defeatsInRow + 1;
            Assert.InRange(defeatsInRow, 0, 4);
        }
    }

    static Career PlayMatches(float realStrength)
    {
        const int matchesPerTeamChange = 50;
        var random = new RandomSource(5);
        List<Match> matchesFromNewest = [];
        float[] advantages = new float[MatchCount];
        for (int matchNo = 0; matchNo < MatchCount; matchNo++)
        {
            float opponentRatio = MatchDifficulty.GetNextPowerRatio(matchesFromNewest.Take(MatchDifficulty.MatchesConsidered));
            float playerStrength = realStrength * (1f + TeamChange * MathF.Sin((float)matchNo / matchesPerTeamChange));
            advantages[matchNo] = playerStrength / (opponentRatio * random.Range(1f - Noise, 1f + Noise));

            eBattleResult result = advantages[matchNo] > 1f ? eBattleResult.Win : eBattleResult.Lose;
            matchesFromNewest.Insert(0, new(matchNo, MatchKind.PvP, Type: 0, SeasonNumber: 1, OpponentNo: 0, StartTime: "", result, opponentRatio));
        }
        return new Career(advantages);
    }
}
