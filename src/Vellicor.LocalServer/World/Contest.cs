namespace Vellicor.LocalServer;

/// <summary>How strong opponents have to be for a contest, measured by the player's side.</summary>
static class Contest
{
    /// <summary>So many matches decide.</summary>
    public const int Remembered = 20;

    /// <summary>The first opponent is a little weaker; what follows is never hopeless and never a matter of course.</summary>
    const float First = 0.9f, Step = 1.04f, Least = 0.15f;
    public const float Most = 1.6f;

    /// <summary>A defeat takes back what this many wins have added: so two of three are won, however well the numbers say who is stronger.</summary>
    const int WinsForDefeat = 4;

    /// <summary>Each win makes the next opponent stronger, each defeat weaker, and the more the longer a row gets.</summary>
    public static float ShareAfter(IEnumerable<Match> newestFirst)
    {
        int steps = 0, row = 0;
        foreach (Match match in newestFirst.Where(match => match.Result is not null).Reverse())
        {
            bool isWin = match.Result == eBattleResult.Win;
            row = isWin ? Math.Max(row, 0) + 1 : Math.Min(row, 0) - 1;
            steps += isWin ? row : row * WinsForDefeat;
        }
        return Math.Clamp(First * MathF.Pow(Step, steps), Least, Most);
    }
}
