namespace Vellicor.LocalServer;

/// <summary>
/// Chooses how strong the next opponent should be. The difficulty follows the player's results, so that the player wins about two of three matches. This works
/// even if the power of a team doesn't tell exactly who would win.
/// </summary>
static class MatchDifficulty
{
    /// <summary>
    /// How many of the newest matches are read, to find those of the same kind among them. Matches for a ranking of the day and for the season are different
    /// kinds: wins in one ranking must not make the other harder.
    /// </summary>
    public const int MatchesConsidered = 40;

    /// <summary>The power of the first opponent, compared with the player's.</summary>
    const float FirstPowerRatio = 0.9f;

    const float MinPowerRatio = 0.15f;
    public const float MaxPowerRatio = 1.6f;

    /// <summary>
    /// An opponent is suitable whose power, divided by the wanted power, is at least this value and at most <see cref="MaxSuitableRatio"/>.
    /// </summary>
    const float MinSuitableRatio = 0.9f;
    const float MaxSuitableRatio = 1.1f;

    /// <summary>After a win, the next opponent's power is multiplied by this.</summary>
    const float FactorAfterWin = 1.05f;

    /// <summary>
    /// After a defeat, the next opponent's power is multiplied by this: once after a first defeat, twice after a second one in a row, and so on.
    /// </summary>
    const float FactorAfterDefeat = 0.92f;

    /// <summary>The power that the next opponent should have, compared with the player's.</summary>
    public static float GetNextPowerRatio(IEnumerable<Match> matchesFromNewest)
    {
        List<Match> endedMatches = [.. matchesFromNewest.Where(match => match.Result is not null)];
        if (endedMatches.Count == 0)
            return FirstPowerRatio;

        float lastPowerRatio = endedMatches[0].PowerRatio;
        int defeatsInRow = endedMatches.TakeWhile(match => match.Result == eBattleResult.Lose).Count();
        float factor = defeatsInRow == 0 ? FactorAfterWin : MathF.Pow(FactorAfterDefeat, defeatsInRow);
        return Math.Clamp(lastPowerRatio * factor, MinPowerRatio, MaxPowerRatio);
    }

    /// <summary>Whether an opponent's power is near enough to the wanted power.</summary>
    public static bool IsSuitable(float power, float wantedPower) =>
        power >= wantedPower * MinSuitableRatio && power <= wantedPower * MaxSuitableRatio;
}
