using System.Diagnostics;

namespace Vellicor.Testing;

/// <summary>A fault of the game, and the actions that lead to it.</summary>
/// <param name="Player">The name of the saved player from whom the game was continued.</param>
public sealed record Finding(string Player, ulong Seed, Exception Exception, IReadOnlyList<PlayerAction> Actions)
{
    /// <summary>A name that is the same for the same fault, even if it concerns another item or battle.</summary>
    public string Name { get; } = GetName(Exception);

    /// <summary>
    /// For a broken rule, the name is the part of the message before the colon, without digits. For all other exceptions it is the type and the method
    /// of the game that has thrown it.
    /// </summary>
    public static string GetName(Exception exception)
    {
        if (exception is GameFaultException)
            return string.Concat(exception.Message.TakeWhile(letter => letter != ':').Where(letter => !char.IsDigit(letter)));
        string? gameMethod = exception.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains("Vellicor.Game.", StringComparison.Ordinal));
        return $"{exception.GetType().Name} {gameMethod?.Trim()}";
    }

    public override string ToString() => $"{Exception}\n{Player}, seed {Seed}:\n{string.Join(",\n", Actions)}\n";
}

/// <summary>Searches for faults of the game with random actions, and finds out which of the actions are necessary for a fault.</summary>
/// <param name="entrances">The battles and screens that can be entered from the stage ladder, see <see cref="ActionRunner"/>.</param>
/// <param name="statistics">Collects what happened in all games together.</param>
public sealed class RandomPlaySearch(SavedPlayer player, IReadOnlyDictionary<string, Action<Headless>> entrances, PlayStatistics statistics)
{
    /// <summary>The number of actions from one <see cref="HomeCheck"/> to the next.</summary>
    const int ActionsPerRound = 100;

    static readonly TimeSpan maxShorteningTime = TimeSpan.FromMinutes(5.0);

    /// <summary>Runs random actions until something goes wrong.</summary>
    /// <returns>The fault, or null when there was none.</returns>
    public Finding? PlayRandomly(ulong seed, RandomPlayer randomPlayer, int rounds)
    {
        List<PlayerAction> actions = [];
        Exception? exception = Play(seed, runner =>
        {
            for (int i = 1; i <= rounds * ActionsPerRound; i++)
            {
                bool isEndOfRound = i % ActionsPerRound == 0;
                PlayerAction action = isEndOfRound ? new(eActionType.CheckAtHome) : randomPlayer.ChooseAction(runner.World);
                actions.Add(action);
                runner.Run(action);
            }
        }, statistics);
        return exception is null ? null : new Finding(player.Name, seed, exception, actions);
    }

    /// <summary>Runs the given actions.</summary>
    /// <returns>The exception that ended them, or null when there was none.</returns>
    public Exception? Repeat(ulong seed, IEnumerable<PlayerAction> actions) => Play(seed, runner =>
    {
        foreach (PlayerAction action in actions)
            runner.Run(action);
    });

    Exception? Play(ulong seed, Action<ActionRunner> runActions, PlayStatistics? statistics = null)
    {
        using var runner = new ActionRunner(player.Continue(seed), entrances);
        try
        {
            runActions(runner);
            return null;
        }
        catch (Exception exception)    // Any exception is a fault of the game.
        {
            return exception;
        }
        finally
        {
            if (statistics is not null)
            {
                lock (statistics)
                    statistics.Add(runner.Statistics);
            }
        }
    }

    /// <summary>Leaves out as many actions as possible: first large parts of the list, then smaller ones, as long as the same fault happens.</summary>
    public Finding Shorten(Finding finding)
    {
        long start = Stopwatch.GetTimestamp();
        for (int partLength = finding.Actions.Count / 2; partLength > 0; partLength /= 2)
        {
            for (int index = finding.Actions.Count - partLength; index >= 0; index -= partLength)
            {
                if (Stopwatch.GetElapsedTime(start) >= maxShorteningTime)
                    return finding;
                finding = TryWithout(finding, index, partLength) ?? finding;
            }
        }
        return finding;
    }

    /// <summary>Repeats the actions without some of them. Returns null when the fault doesn't happen then.</summary>
    Finding? TryWithout(Finding finding, int index, int count)
    {
        PlayerAction[] remainingActions = [.. finding.Actions.Take(index), .. finding.Actions.Skip(index + count)];
        Exception? exception = Repeat(finding.Seed, remainingActions);
        if (exception is null || Finding.GetName(exception) != finding.Name)
            return null;
        return finding with { Exception = exception, Actions = remainingActions };
    }
}
