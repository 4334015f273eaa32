namespace Vellicor.LocalServer;

/// <summary>How strong opponents have to be for a contest, measured by the player's side.</summary>
static class MatchDifficulty
{
    /// <summary>Among so many matches the last one of a kind is looked for: else those of the season would pay for the wins of the day.</summary>
    public const int MatchesConsidered = 40;

    /// <summary>The first opponent is a little weaker; what follows is never hopeless and never a matter of course.</summary>
    const float First = 0.9f, Least = 0.15f;
    public const float MaxRatio = 1.6f;

    /// <summary>So two of three are won, however well the numbers say who is stronger.</summary>
    const float AfterWin = 1.05f, AfterDefeat = 0.92f;

    /// <summary>Each win makes the next opponent a little stronger. A defeat makes them weaker, and the more the longer a row gets.</summary>
    public static float GetNextRatio(IEnumerable<Match> newestFirst)
    {
        List<Match> ended = [.. newestFirst.Where(match => match.Result is not null)];
        if (ended.Count == 0)
            return First;
        int defeats = ended.TakeWhile(match => match.Result == eBattleResult.Lose).Count();
        return Math.Clamp(ended[0].PowerRatio * (defeats == 0 ? AfterWin : MathF.Pow(AfterDefeat, defeats)), Least, MaxRatio);
    }
}
